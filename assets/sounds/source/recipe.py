"""Reads effects.txt and makes its short sounds. README.md explains how a recipe is written."""
import re
import struct

import numpy

import score
import sound

# The loudest moment of each kind in LUFS: what the hand does is softer than what the game has to say.
KINDS = {"tap": -23.5, "move": -22, "event": -19.5, "result": -17, "big": -16}
PEAK = 10 ** (-6 / 20)


class Recipe:
    def __init__(self, name, file, kind, settings):
        self.name, self.file, self.kind = name, file, kind
        self.settings = {"room": 0.3, "wet": 0.35, "length": 0, "fade": 0.03, "level": 0, **settings}
        self.lines = []


def read(path):
    recipes = []
    with open(path, encoding="utf-8") as file:
        for number, line in enumerate(file, 1):
            line = line.split("//")[0].strip()
            if not line:
                continue
            if heading := re.fullmatch(r"\[(.*)\] ([a-z0-9-]+) (\w+)(.*)", line):
                words = heading[4].split()
                recipes.append(Recipe(heading[1], heading[2], heading[3],
                                      {k: float(v) for k, v in zip(words[::2], words[1::2])}))
            else:
                maker, _, what = line.partition(":")
                if not what:
                    raise ValueError(f"{path}, line {number}: a recipe's line is 'instrument volume: notes'")
                recipes[-1].lines.append((maker.split(), what.split()))
    return recipes


def _strokes(token):
    """c5@0.2+0.3*4/0.1~1.2: note, start, length, times, gap, and what each gap is of the one before."""
    match = re.fullmatch(r"([^@!?]+)([!?]*)@([\d.]+)(?:\+([\d.]+))?(?:\*(\d+)/([\d.]+)(?:~([\d.]+))?)?", token)
    if not match:
        raise ValueError(f"not a stroke: {token}")
    names, accent, start, length, times, gap, growth = match.groups()
    start, gap = float(start), float(gap or 0)
    for turn in range(int(times or 1)):
        yield names.split("+"), accent.count("!") * 16 - accent.count("?") * 25 - turn % 2 * 8, start, float(length or 0.3)
        start += gap
        gap *= float(growth or 1)


def _instruments(recipe):
    events, channels = [], iter([c for c in range(16) if c != 9])
    for (instrument, *volume), strokes in recipe.lines:
        if instrument in ("air", "tone"):
            continue
        drum = instrument in score.KITS
        channel = 9 if drum else next(channels)
        program = score.KITS[instrument] if drum else score.INSTRUMENTS[instrument]
        events += [(0, 0, bytes([0xC0 | channel, program])), (0, 1, bytes([0xB0 | channel, 91, 50])),
                   (0, 1, bytes([0xB0 | channel, 7, int(volume[0]) if volume else 100]))]
        early = score.SLOW.get(instrument, 0) / 1000
        for token in strokes:
            for names, accent, start, length in _strokes(token):
                length += min(early, start)
                start -= min(early, start)
                for name in names:
                    note = score.DRUMS[name] if drum else score.pitch(name)
                    velocity = max(1, min(127, 92 + accent))
                    events += [(int(start * 1000) + 20, 3, bytes([0x90 | channel, note, velocity])),
                               (int((start + length) * 1000) + 20, 2, bytes([0x80 | channel, note, 0]))]
    if not events:
        return numpy.zeros(0)
    second = score.event(0, b"\xff\x51\x03" + struct.pack(">I", 1000000)[1:])
    played = sound.play(score.midi_file(1000, second + score.track(events)),
                        recipe.settings["room"], recipe.settings["wet"]).mean(axis=1)[int(0.02 * sound.RATE):]
    loudest = max(float((volume or [100])[0]) for (maker, *volume), _ in recipe.lines if maker not in ("air", "tone"))
    return played / numpy.abs(played).max() * loudest / 100


def _made(maker, words):
    """'air' is breath: noise through a moving band. 'tone' is a soft gliding whistle or thump."""
    setting = dict(at=0, length=0.3, to=0, level=0.3, swell=0.3, width=1.0, wobble=0, rate=6)
    setting["from"] = 800
    setting.update({k: float(v) for k, v in zip(words[::2], words[1::2])})
    count = int(setting["length"] * sound.RATE)
    time = numpy.arange(count) / count
    low, high = setting["from"], setting["to"] or setting["from"]
    pitch = low * (high / low) ** time
    if setting["wobble"]:
        pitch = pitch * (1 + setting["wobble"] * numpy.sin(2 * numpy.pi * setting["rate"] * time * setting["length"]))
    phase = numpy.cumsum(2 * numpy.pi * pitch / sound.RATE)
    if maker == "tone":
        wave = numpy.sin(phase) + 0.18 * numpy.sin(2 * phase) + 0.06 * numpy.sin(3 * phase)
    else:  # slow noise carried by a gliding tone stands in a band around that tone
        noise = numpy.random.default_rng(int(low + high + count)).standard_normal((2, count))
        band = (low * high) ** 0.5 * setting["width"] / 2
        noise = [sound.filtered(n, lambda hertz: 1 / (1 + (hertz / band) ** 4)) for n in noise]
        wave = noise[0] * numpy.cos(phase) + noise[1] * numpy.sin(phase)
        wave = wave / (numpy.abs(wave).max() + 1e-9)
    swell = max(setting["swell"], 0.004 / setting["length"])
    rise = numpy.clip(time / swell, 0, 1)
    fall = numpy.clip((1 - time) / (1 - swell), 0, 1) if swell < 1 else 1
    shape = numpy.sin(rise * numpy.pi / 2) ** 2 * fall ** 1.8
    return int(setting["at"] * sound.RATE), wave * shape * setting["level"]


def make(recipe):
    """The samples, one channel, and the volume at which they suit their kind."""
    layers = [(0, _instruments(recipe))]
    layers += [_made(maker[0], words) for maker, words in recipe.lines if maker[0] in ("air", "tone")]
    mixed = numpy.zeros(max(start + len(layer) for start, layer in layers))
    for start, layer in layers:
        mixed[start:start + len(layer)] += layer
    mixed = sound.filtered(mixed, lambda hertz: (hertz / 55) ** 2 / (1 + (hertz / 55) ** 2) / (1 + (hertz / 15000) ** 4))

    audible = numpy.abs(mixed) > numpy.abs(mixed).max() * 0.004
    first = max(0, int(numpy.argmax(numpy.abs(mixed) > numpy.abs(mixed).max() * 0.02)) - int(0.002 * sound.RATE))
    last = len(mixed) - int(numpy.argmax(audible[::-1]))
    if recipe.settings["length"]:
        last = first + int(recipe.settings["length"] * sound.RATE)
    samples = mixed[first:last]
    samples = numpy.pad(samples, (0, last - first - len(samples)))
    enter, leave = int(0.0015 * sound.RATE), min(len(samples) // 3, int(recipe.settings["fade"] * sound.RATE))
    samples[:enter] *= numpy.sin(numpy.linspace(0, numpy.pi / 2, enter)) ** 2
    samples[-leave:] *= numpy.cos(numpy.linspace(0, numpy.pi / 2, leave)) ** 2

    samples *= PEAK / numpy.abs(samples).max()
    wanted = KINDS[recipe.kind] + recipe.settings["level"]
    missing = wanted - sound.loudest_moment(samples)
    if missing > 0:  # a short knock has high peaks for its loudness
        samples = sound.limited(samples * 10 ** (min(missing, 5) / 20), PEAK)
    scale = min(1, 10 ** ((wanted - sound.loudest_moment(samples)) / 20))
    return samples, round(float(scale), 2)
