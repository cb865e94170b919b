#!/usr/bin/env python3
"""Makes the noises of the questions out of nothing: python3 noises.py [name...], here. Needs numpy, sox and ffmpeg."""
import wave
import numpy as np
from studio import RAW, finish, wanted

RATE = 44100
RANDOM = np.random.default_rng()


def time(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def hiss(seconds, low, high):
    """Noise between two pitches, its loudness even."""
    spectrum = np.fft.rfft(RANDOM.standard_normal(len(time(seconds))))
    pitch = np.fft.rfftfreq(len(time(seconds)), 1 / RATE)
    noise = np.fft.irfft(spectrum / (1 + (low / (pitch + 1)) ** 4 + (pitch / high) ** 4), len(time(seconds)))
    return noise / np.std(noise) / 3


def tone(pitch, seconds=None):
    """A pitch in hertz, or one for every sample."""
    pitch = np.full(len(time(seconds)), pitch) if seconds else pitch
    return np.sin(2 * np.pi * np.cumsum(pitch) / RATE)


def knock(fading, *pitches):
    """Something hard is hit: its pitches ring out within some times `fading` seconds."""
    t = time(fading * 7)
    return sum(np.sin(2 * np.pi * pitch * t) for pitch in pitches) / len(pitches) * np.exp(-t / fading)


def burst(fading, low, high):
    return hiss(fading * 7, low, high) * np.exp(-time(fading * 7) / fading)


def curve(seconds, *points):
    """A line through (moment, value)."""
    return np.interp(time(seconds), *zip(*points))


def scene(seconds, *events):
    """Puts every (moment, sound, loudness) in its place."""
    track = np.zeros(len(time(seconds)))
    for moment, sound, loudness in events:
        start = int(moment * RATE)
        sound = sound[:max(0, len(track) - start)]
        track[start:start + len(sound)] += loudness * sound
    return track


def record(name, make):
    if not wanted(name):
        return
    RANDOM.bit_generator.state = np.random.default_rng(7).bit_generator.state  # the same noise, whichever others are made
    sound = make()
    sound = np.tanh(sound / np.abs(sound).max() * 2.5)  # rounds off the peaks, so that clicks are heard beside the steady noises
    loudness = 20 * np.log10(np.std(sound) / np.abs(sound).max())
    with wave.open(RAW, 'wb') as file:
        file.setparams((1, 2, RATE, 0, 'NONE', ''))
        file.writeframes((sound / np.abs(sound).max() * 30000).astype('<i2').tobytes())
    finish(name, peak=min(-2, -20 - loudness))


def popcorn():
    moments = np.concatenate([RANDOM.uniform(.6, 9, 12), RANDOM.normal(5, 1.3, 60).clip(.5, 9)])
    pops = [(moment, scene(.2, (0, burst(.007, 400, 5000), 1), (0, knock(.007, RANDOM.uniform(450, 900)), .5)), RANDOM.uniform(.3, 1)) for moment in moments]
    return scene(9.5, (0, hiss(9.5, 3000, 9000), .04), *pops)


def kettle():
    steam = hiss(8, 700, 5000) * curve(8, (0, .05), (2.5, .4), (8, .3))
    pitch = curve(8, (0, 1500), (2, 1500), (4, 2350), (8, 2500)) * (1 + .006 * tone(9, 8))
    whistle = (tone(pitch) + .3 * tone(2 * pitch)) * curve(8, (0, 0), (2, 0), (3.6, 1), (7.6, 1), (8, 0))
    return steam + whistle


def table_tennis():
    def bat(): return scene(.1, (0, knock(.014, 820, 1300), 1), (0, burst(.005, 600, 4000), .5))
    def table(): return knock(.012, 1750, 2600)
    hits = [event for rally in range(9) for event in ((rally * .62 + .1, bat(), 1), (rally * .62 + .38, table(), .6))]
    # The last ball is missed and bounces away.
    bounce, moment = .42, 5.95
    while bounce > .02:
        hits.append((moment, table(), .2 + bounce))
        moment, bounce = moment + bounce, bounce * .84
    return scene(8.5, *hits)


def typewriter():
    def key(): return scene(.12, (0, burst(.004, 1200, 8000), 1), (0, knock(.012, RANDOM.uniform(260, 330), 900), .7), (.045, burst(.003, 900, 5000), .3))
    events, moment = [], .1
    for line in range(2):
        for _ in range(20):
            events.append((moment, key(), RANDOM.uniform(.7, 1)))
            moment += RANDOM.choice((.1, .12, .15, .24))
        events.append((moment, knock(.35, 2350, 4720, 6100), .7))
        # The carriage goes back along its teeth, and stops.
        events += [(moment + .45 + tooth * .012, burst(.0015, 2000, 8000), .25) for tooth in range(40)]
        events.append((moment + .95, scene(.3, (0, knock(.03, 140, 210), 1.2), (0, burst(.01, 500, 4000), .7)), 1))
        moment += 1.3
    return scene(moment + .2, *events)


def fire_engine():
    high = np.floor(time(9) / .72) % 2
    pitch = np.where(high, 585, 435) * curve(9, (0, 1.05), (4.2, 1.05), (5.2, .95), (9, .95))
    horn = sum(tone(pitch * part) / part for part in range(1, 8))
    return horn * curve(9, (0, .1), (4.7, 1), (9, .06)) + hiss(9, 40, 300) * curve(9, (0, .02), (4.7, .8), (9, .02))


def sputnik():
    beep = tone(1420, .3) * curve(.3, (0, 0), (.01, 1), (.29, 1), (.3, 0))
    return scene(8.5, (0, hiss(8.5, 500, 2600), .12), *((.3 + number * .6, beep, .8 - .25 * np.sin(number / 2)) for number in range(13)))


def steam_train():
    events, moment = [], .2
    for puff in range(34):
        gap = max(.17, .62 * .94 ** puff)
        events.append((moment, burst(min(.09, gap / 3), 150, 2600), 1 if puff % 4 == 0 else .65))
        moment += gap
    whistle = sum(tone(pitch * curve(1.5, (0, .94), (.15, 1), (1.3, 1), (1.5, .95))) for pitch in (622, 740, 932)) / 3 + hiss(1.5, 600, 3000) * .15
    whistle *= curve(1.5, (0, 0), (.08, 1), (1.2, 1), (1.5, 0))
    return scene(moment + .3, (0, hiss(moment, 2000, 7000), .03), (4, whistle, .7), (5.8, whistle, .7), *events)


def geiger_counter():
    moments = np.concatenate([RANDOM.uniform(0, 8, 25), RANDOM.normal(5, .9, 170).clip(0, 8)])
    return scene(8.2, *((moment, burst(.0012, 1500, 7000), 1) for moment in moments))


def seaside():
    def wave_on_sand(): return hiss(5, 250, 5000) * curve(5, (0, 0), (1.6, .35), (2, 1), (2.6, .6), (5, 0)) + hiss(5, 60, 400) * curve(5, (0, 0), (1.9, 1), (3, 0), (5, 0))
    def gull(): return (lambda pitch: sum(tone(pitch * part) / part for part in range(1, 5)))(curve(.42, (0, 900), (.08, 1500), (.42, 950))) * curve(.42, (0, 0), (.06, 1), (.3, .7), (.42, 0))
    return scene(11, *((start, wave_on_sand(), 1) for start in (-0, 3.2, 6)), *((moment, gull(), .28) for moment in (1.2, 1.7, 2.15, 2.55, 7, 7.5, 7.95)))


def thunderstorm():
    rain = hiss(10, 900, 7000) * .18 + scene(10, *((moment, burst(.002, 1500, 6000), RANDOM.uniform(.1, .5)) for moment in RANDOM.uniform(0, 10, 500)))

    def thunder(seconds):
        rolling = np.interp(time(seconds), np.linspace(0, seconds, 14), RANDOM.uniform(.3, 1, 14))
        return hiss(seconds, 60, 380) * rolling * np.exp(-time(seconds) / seconds * 3) * 3 + hiss(seconds, 150, 1500) * np.exp(-time(seconds) / .25)
    return scene(10, (0, rain, .6), (1.5, thunder(4.5), 1), (6, thunder(4), .7))


def telephone():
    def ring(): return scene(1.6, *((strike * .045, knock(.12, *((1180, 2950, 4600) if strike % 2 else (1420, 3500, 5300))), 1) for strike in range(24)))
    return scene(8.6, *((start, ring(), 1) for start in (0, 2.8, 5.6)))


def bee():
    pitch = 225 * np.interp(time(8), np.linspace(0, 8, 33), RANDOM.uniform(.95, 1.06, 33)) * curve(8, (0, 1.04), (4, 1.04), (4.8, .95), (8, .95))
    return sum(tone(pitch * part) * (1 / part if part % 2 else 1.4 / part) for part in range(1, 16)) * curve(8, (0, .05), (2, .5), (3, .35), (4.4, 1), (6, .3), (8, .03))


def woodpecker():
    def drumming(): return scene(1.6, *((strike * .052, knock(.018, 640, 1010, 1630), .5 + .5 * np.sin((strike + 2) / 5)) for strike in range(14)))
    def wood(): return sum(scene(2, (delay, drumming(), loudness)) for delay, loudness in ((0, 1), (.09, .16), (.17, .1), (.29, .06)))
    return scene(8, *((start, wood(), 1) for start in (.1, 2.7, 5.3)))


def owl():
    def hoot(seconds, trembling=0):
        pitch = curve(seconds, (0, 740), (seconds * .25, 830), (seconds * .7, 820), (seconds, 730)) * (1 + .012 * trembling * tone(11, seconds))
        breath = curve(seconds, (0, 0), (.06, 1), (seconds * .7, .9), (seconds, 0)) * (1 - trembling * (.35 + .35 * tone(11, seconds)))
        return (tone(pitch) + .12 * tone(2 * pitch) + .05 * hiss(seconds, 600, 1400)) * breath
    call = scene(4.2, (0, hoot(.75), 1), (1.7, hoot(.16), .5), (2.1, hoot(1.6, trembling=1), 1))
    return scene(9.2, (0, call, 1), (.21, call, .12), (4.9, call, .9), (5.11, call, .1))


record('food-and-kitchen/popcorn', popcorn)
record('food-and-kitchen/kettle', kettle)
record('sport-and-games/table-tennis', table_tennis)
record('breaking-news/typewriter', typewriter)
record('breaking-news/fire-engine', fire_engine)
record('breaking-news/sputnik', sputnik)
record('science-and-inventions/steam-train', steam_train)
record('science-and-inventions/geiger-counter', geiger_counter)
record('our-planet/seaside', seaside)
record('pub-quiz/thunderstorm', thunderstorm)
record('pub-quiz/telephone', telephone)
record('animals-and-nature/bee', bee)
record('animals-and-nature/woodpecker', woodpecker)
record('animals-and-nature/owl', owl)
