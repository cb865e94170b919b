#!/usr/bin/python3
"""Renders the game's sounds and music, checks them and writes their catalogues.

render.py               everything
render.py start dice    only the files whose names contain one of the words
"""
import json
import pathlib
import sys
from concurrent.futures import ProcessPoolExecutor

import numpy

import recipe
import score
import sound

HERE = pathlib.Path(__file__).resolve().parent
ASSETS = HERE.parent.parent
SOUNDS, WINNERS = ASSETS / "catalogues/SoundsCatalogue.json", ASSETS / "catalogues/winning-music.json"


def entry(name, clip, scale, samples):
    return {"Name": name, "Clip": clip, "Scale": scale, "Length": round(len(samples) / sound.RATE, 3)}


def looped(played, start, length):
    """The piece without the bars that led into it: what they left ringing is in its beginning."""
    join = sound.RATE // 20
    played = numpy.pad(played, ((0, max(0, start + length - len(played))), (0, 0)))
    loop = played[start:start + length].copy()
    towards = numpy.linspace(0, 1, join)[:, None]
    loop[-join:] = loop[-join:] * (1 - towards) + played[start - join:start] * towards
    return loop


def render_music(path):
    """Each part is played alone and set to its written level, so that no instrument drowns another."""
    try:
        piece = score.Score(path.read_text(encoding="utf-8"))
        beats = piece.length * piece.beats
        length = sound.fast_size(int(beats * 60 / float(piece.head["tempo"]) * sound.RATE))  # a hair slower than written
        lead = min(piece.length, 4)
        loop = numpy.zeros((length, 2))
        for part in piece.parts:
            played = sound.play(piece.midi(part, lead, round(length / sound.RATE / beats * 1e6)))
            played = looped(played, length * lead // piece.length, length)
            played = numpy.roll(played, -score.SLOW.get(part.instrument, 0) * sound.RATE // 1000, axis=0)
            loop += played * 10 ** ((part.settings["level"] - 20 - sound.loudness(played)) / 20)
    except ValueError as error:
        raise SystemExit(f"{path.name}: {error}")

    # Mallets and plucked strings alone would sound like the next room: dark pieces get some light, by their own measure.
    spectrum, hertz = numpy.abs(numpy.fft.rfft(loop.mean(axis=1))) ** 2, numpy.fft.rfftfreq(length, 1 / sound.RATE)
    presence = sound.decibels(spectrum[(hertz > 2000) & (hertz < 5000)].sum() / spectrum.sum())
    light = 10 ** (min(6, max(0, (-13 - presence) * 0.6)) / 20) - 1

    def tone(hertz):  # and no rumble in any
        return (hertz / 32) ** 2 / (1 + (hertz / 32) ** 2) * (1 + light * (hertz / 1800) ** 2 / (1 + (hertz / 1800) ** 2))
    loop = sound.filtered(loop, tone, wraps=True)
    for _ in range(2):
        loop *= 10 ** ((float(piece.head["loudness"]) - sound.loudness(loop)) / 20)
        loop = sound.limited(loop, 0.7, wraps=True)
    # Music fades in over half a second. The file starts with its last beat, so that the first bar is heard whole.
    loop = numpy.roll(loop, length // beats, axis=0)
    clip = f"music/{path.stem}.ogg"
    sound.write(ASSETS / clip, loop, quality=2.5)
    return piece, entry(piece.head["name"], clip, 1.0, loop)


def render_effect(item):
    samples, scale = recipe.make(item)
    clip = f"sounds/{item.file}.ogg"
    sound.write(ASSETS / clip, samples, quality=4)
    return entry(item.name, clip, scale, samples)


def faults(made, is_music):
    """What an ear would complain about, found in the file as it will be decoded."""
    samples = sound.read(ASSETS / made["Clip"], 2 if is_music else 1)
    level = numpy.abs(samples).max(axis=1) if is_music else numpy.abs(samples)
    peak = level.max()
    if abs(len(samples) / sound.RATE - made["Length"]) > 0.002:
        yield f"is {len(samples) / sound.RATE:.3f} s long"
    if peak > 0.95:
        yield f"peaks at {peak:.2f}"
    if is_music:
        steps = numpy.abs(numpy.diff(samples, axis=0)).max(axis=1)
        seam = numpy.abs(samples[0] - samples[-1]).max()
        if seam > max(0.02, numpy.percentile(steps, 99.9)):
            yield f"clicks at the seam ({seam:.3f})"
        if abs(sound.loudness(samples) + 20) > 3.5:
            yield f"has {sound.loudness(samples):.1f} LUFS"
        quiet = level < 0.001
        if quiet.mean() > 0.05:
            yield f"is silent for {quiet.mean():.0%}"
    else:
        if numpy.argmax(level > peak * 0.02) > 0.01 * sound.RATE:
            yield "begins with silence"
        if level[:8].max() > 0.05 or level[-8:].max() > 0.02:
            yield "clicks at an end"


def main(words):
    wanted = lambda name: not words or any(word in name for word in words)
    for folder in ("music", "catalogues"):
        (ASSETS / folder).mkdir(exist_ok=True)
    old = json.loads(SOUNDS.read_text()) if SOUNDS.exists() else {"Sounds": [], "BackgroundMusic": []}
    known = {e["Clip"]: e for part in old.values() for e in part}
    if WINNERS.exists():
        known |= {e["Clip"]: e for e in json.loads(WINNERS.read_text()).values()}

    scores = sorted((HERE / "music").glob("*.txt"))
    effects = recipe.read(HERE / "effects.txt")
    with ProcessPoolExecutor(6) as pool:
        music = list(pool.map(render_music, [p for p in scores if wanted(p.stem)]))
        made = list(pool.map(render_effect, [e for e in effects if wanted(e.file)]))
    for piece, result in music:
        for clash in piece.clashes():
            print(f"  {result['Clip']}: {clash}")
    for result in [r for _, r in music] + made:
        known[result["Clip"]] = result
        for fault in faults(result, result["Clip"].startswith("music/")):
            print(f"! {result['Clip']} {fault}")

    in_order = [known[clip] for clip in (f"music/{p.stem}.ogg" for p in scores) if clip in known]
    winner = lambda e: e["Clip"].startswith("music/winner-")
    catalogue = {"Sounds": [known[f"sounds/{e.file}.ogg"] for e in effects if f"sounds/{e.file}.ogg" in known],
                 "BackgroundMusic": [e for e in in_order if not winner(e)]}
    lines = lambda entries: ",\n".join("    " + json.dumps(e) for e in entries)
    SOUNDS.write_text("{\n" + ",\n".join(f'  "{part}": [\n{lines(e)}\n  ]' for part, e in catalogue.items()) + "\n}\n")
    WINNERS.write_text("{\n" + ",\n".join(f'  "{e["Name"]}": {json.dumps(e)}' for e in in_order if winner(e)) + "\n}\n")
    print(f"{len(music)} pieces of music and {len(made)} effects rendered")


if __name__ == "__main__":
    main(sys.argv[1:])
