"""Sound as arrays of samples: playing MIDI, filtering, measuring, limiting and writing files."""
import os
import subprocess
import tempfile

import numpy

RATE = 44100
SOUND_FONT = os.environ.get("SOUND_FONT", "/usr/share/sounds/sf2/FluidR3_GM.sf2")


def play(midi, room=0.45, wet=0.5):
    """The instruments' performance of a MIDI file, as (samples, 2)."""
    with tempfile.TemporaryDirectory() as folder:
        source, target = os.path.join(folder, "score.mid"), os.path.join(folder, "sound.raw")
        with open(source, "wb") as file:
            file.write(midi)
        settings = {"synth.dynamic-sample-loading": 1, "synth.polyphony": 512, "synth.reverb.room-size": room,
                    "synth.reverb.damp": 0.35, "synth.reverb.width": 0.8, "synth.reverb.level": wet,
                    "synth.chorus.active": 0}
        options = [word for name, value in settings.items() for word in ("-o", f"{name}={value}")]
        subprocess.run(["fluidsynth", "-ni", "-q", "-g", "0.3", "-r", str(RATE), *options, "-F", target, "-T", "raw",
                        "-O", "float", SOUND_FONT, source], check=True, stdout=subprocess.DEVNULL)
        return numpy.fromfile(target, dtype="<f4").astype(float).reshape(-1, 2)


def fast_size(count):
    """The next size that a Fourier transform takes in its stride: 2, 3 and 5 are its only factors. A multiple of 64."""
    size = -(-count // 64)
    while True:
        rest = size
        for factor in (2, 3, 5):
            while rest % factor == 0:
                rest //= factor
        if rest == 1:
            return size * 64
        size += 1


def filtered(samples, response, wraps=False):
    """Applies a frequency response (a function of Hz). A loop is filtered as the circle that it is."""
    count = len(samples)
    size = count if wraps else fast_size(count + RATE // 4)
    spectrum = numpy.fft.rfft(samples, size, axis=0)
    gains = response(numpy.fft.rfftfreq(size, 1 / RATE))
    return numpy.fft.irfft(spectrum * (gains[:, None] if samples.ndim == 2 else gains), size, axis=0)[:count]


def _biquad(b, a):
    def response(hertz):
        z = numpy.exp(-2j * numpy.pi * hertz / RATE)
        return (b[0] + b[1] * z + b[2] * z * z) / (a[0] + a[1] * z + a[2] * z * z)
    return response


def _ear(hertz):
    """The weighting of ITU-R BS.1770 (its coefficients are for 48 kHz; at 44.1 kHz they are a tenth of a dB off)."""
    shelf = _biquad((1.53512485958697, -2.69169618940638, 1.19839281085285), (1, -1.69065929318241, 0.73248077421585))
    high = _biquad((1, -2, 1), (1, -1.99004745483398, 0.99007225036621))
    return shelf(hertz) * high(hertz)


def _powers(samples):
    """The heard power in windows of 0.4 s. Summed from short spectra: for one number, a filter would be a waste."""
    block = 1024
    count = len(samples) // block
    weights = numpy.abs(_ear(numpy.fft.rfftfreq(block, 1 / RATE))) ** 2 * 2 / block ** 2
    channels = samples.T if samples.ndim == 2 else [samples]
    power = sum((numpy.abs(numpy.fft.rfft(c[:count * block].reshape(count, block))) ** 2 * weights).sum(axis=1)
                for c in channels)
    window = round(0.4 * RATE / block)
    return numpy.convolve(power, numpy.ones(window) / window, mode="valid")


def decibels(power):
    return 10 * numpy.log10(numpy.maximum(power, 1e-12))


def loudness(samples):
    """Integrated loudness in LUFS."""
    blocks = _powers(samples)
    blocks = blocks[decibels(blocks) - 0.691 > -70]
    blocks = blocks[decibels(blocks) > decibels(blocks.mean()) - 10]
    return decibels(blocks.mean()) - 0.691


def loudest_moment(samples):
    """The loudest 0.4 seconds in LUFS; a shorter sound seems softer to the ear, and measures so.
    One channel counts as the two loudspeakers that will play it."""
    padded = numpy.concatenate([numpy.zeros(RATE // 5), samples, numpy.zeros(RATE // 2)])
    return decibels(_powers(padded).max() * 2) - 0.691


def limited(samples, ceiling, wraps=False):
    """Holds peaks under the ceiling by turning the volume down smoothly around them."""
    peaks = numpy.abs(samples).max(axis=1) if samples.ndim == 2 else numpy.abs(samples)
    if peaks.max() <= ceiling:
        return samples
    reach = int(0.004 * RATE)
    edge = "wrap" if wraps else "edge"
    needed = numpy.minimum(1, ceiling / numpy.maximum(peaks, 1e-9))
    padded = numpy.pad(needed, 2 * reach, mode=edge)
    lowest = numpy.lib.stride_tricks.sliding_window_view(padded, 2 * reach + 1).min(axis=1)
    window = numpy.hanning(2 * reach + 3)[1:-1]
    gain = numpy.convolve(lowest, window / window.sum(), mode="valid")
    return samples * (gain[:, None] if samples.ndim == 2 else gain)


def write(path, samples, quality):
    """Ogg Vorbis; the same samples give the same bytes."""
    channels = 1 if samples.ndim == 1 else samples.shape[1]
    subprocess.run(["ffmpeg", "-v", "error", "-y", "-f", "f32le", "-ar", str(RATE), "-ac", str(channels), "-i", "-",
                    "-map_metadata", "-1", "-fflags", "+bitexact", "-flags:a", "+bitexact", "-serial_offset", "1",
                    "-c:a", "libvorbis", "-q:a", str(quality), path],
                   input=samples.astype("<f4").tobytes(), check=True)


def read(path, channels):
    raw = subprocess.run(["sox", path, "-t", "f32", "-"], check=True, stdout=subprocess.PIPE).stdout
    samples = numpy.frombuffer(raw, dtype="<f4").astype(float)
    return samples.reshape(-1, channels) if channels > 1 else samples
