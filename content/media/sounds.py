#!/usr/bin/env python3
"""Plays the scores below into the sounds of the questions: python3 sounds.py [name...], here.

Needs fluidsynth with the FluidR3 sound font, sox and ffmpeg. All melodies are in the public domain.
A score reads "C4:1 E4+G4:.5 r:1": pitches, or a rest, and their length in beats.
"""
import array, math, os, re, struct, subprocess, wave
from studio import RAW, WORK, finish, wanted

FONT = os.environ.get('SOUND_FONT', '/usr/share/sounds/sf2/FluidR3_GM.sf2')
SCORE = os.path.join(WORK, 'score.mid')
STEPS = {'C': 0, 'D': 2, 'E': 4, 'F': 5, 'G': 7, 'A': 9, 'B': 11}


def pitch(name):
    letter, sign, octave = re.match(r'([A-G])([#b]?)(-?\d)', name).groups()
    return 12 * (int(octave) + 1) + STEPS[letter] + {'#': 1, 'b': -1, '': 0}[sign]


def length(ticks):
    data = [ticks & 127]
    while ticks := ticks >> 7:
        data.insert(0, ticks & 127 | 128)
    return bytes(data)


def track(events, head=b''):
    data, last = head, 0
    for tick, _, message in sorted(events, key=lambda event: event[:2]):
        data += length(tick - last) + message
        last = tick
    data += length(480) + b'\xff\x2f\0'
    return b'MTrk' + struct.pack('>I', len(data)) + data


def perform(name, tracks, bpm):
    if not wanted(name):
        return
    tempo = b'\0\xff\x51\3' + struct.pack('>I', int(6e7 / bpm))[1:]
    data = [track(events, tempo if number == 0 else b'') for number, events in enumerate(tracks)]
    with open(SCORE, 'wb') as file:
        file.write(b'MThd' + struct.pack('>IHHH', 6, 1, len(data), 480) + b''.join(data))
    subprocess.run(['fluidsynth', '-ni', '-g', '0.7', '-r', '44100', '-F', RAW, FONT, SCORE], check=True, capture_output=True)
    finish(name)


def render(name, *parts, bpm):
    """A part is (instrument of General MIDI, score, loudness, share of its length that a note sounds)."""
    tracks = []
    for channel, part in enumerate(parts):
        program, score, loudness, sounding = part if len(part) == 4 else (*part, 90, .95)
        events, beat = [(0, 0, bytes([0xC0 | channel, program]))], 0
        for token in score.split():
            notes, beats = token.split(':')
            for note in [] if notes == 'r' else notes.split('+'):
                events.append((int(beat * 480), 2, bytes([0x90 | channel, pitch(note), loudness])))
                events.append((int((beat + float(beats) * sounding) * 480), 1, bytes([0x80 | channel, pitch(note), 0])))
            beat += float(beats)
        tracks.append(events)
    perform(name, tracks, bpm)


def gallop(name, bars=18):
    """Hooves on the wood blocks of the drum kit, coming nearer and going away."""
    events = []
    for bar in range(bars):
        loudness = int(45 + 75 * math.sin(math.pi * (bar + .5) / bars))
        for offset, block, accent in ((0, 77, 0), (.25, 76, 0), (.5, 77, 12)):
            events.append((int((bar + offset) * 480), 2, bytes([0x99, block, min(127, loudness + accent)])))
            events.append((int((bar + offset + .1) * 480), 1, bytes([0x89, block, 0])))
    perform(name, [events], bpm=128)


def morse(name, signs, unit=.11, pitch_hz=640):
    if not wanted(name):
        return
    samples = array.array('h')
    for sign in signs:
        for on, seconds in ((0, 2 * unit),) if sign == ' ' else ((1, unit if sign == '.' else 3 * unit), (0, unit)):
            count = int(44100 * seconds)
            samples.extend(int(on * 14000 * min(1, i / 200, (count - i) / 200) * math.sin(2 * math.pi * pitch_hz * i / 44100)) for i in range(count))
    with wave.open(RAW, 'wb') as file:
        file.setparams((1, 2, 44100, 0, 'NONE', ''))
        file.writeframes(samples.tobytes())
    finish(name)


MUSIC = 'sound-and-music/'
render(MUSIC + 'piano',
       (0, 'C4+E4+G4:1 C5:.5 B4:.5 A4:.5 G4:.5 F4+A4:1 D4+F4:1 G4+B4:1 C4+E4+G4+C5:2'),
       bpm=110)
render(MUSIC + 'trumpet',
       (56, 'G4:.5 G4:.25 G4:.25 C5:1 E5:1 G5:1.5 E5:.5 G5:2 E5:.5 C5:.5 G4:1 C5:2', 100, .85),
       bpm=116)
render(MUSIC + 'twinkle',
       (10, 'C5:1 C5:1 G5:1 G5:1 A5:1 A5:1 G5:2 F5:1 F5:1 E5:1 E5:1 D5:1 D5:1 C5:2'),
       (46, 'C4:2 E4:2 F4:2 E4:2 D4:2 C4:2 G3:2 C4:2', 60, .95),
       bpm=120)
render(MUSIC + 'jingle-bells',
       (11, 'E5:1 E5:1 E5:2 E5:1 E5:1 E5:2 E5:1 G5:1 C5:1.5 D5:.5 E5:4 F5:1 F5:1 F5:1.5 F5:.5 F5:1 E5:1 E5:1 E5:.5 E5:.5 E5:1 D5:1 D5:1 E5:1 D5:2 G5:2'),
       (24, 'C3+G3:2 ' * 8 + 'F3+C4:4 C3+G3:4 D3+A3:4 G3+D4:4', 60, .8),
       bpm=190)
render(MUSIC + 'cuckoo',
       (73, 'G5:.6 E5:1.2 r:.7 G5:.6 E5:1.2 r:.7 G5:.6 E5:1.2', 100, .7),
       bpm=100)
faster = ' '.join(f"{'C5 E5 G5 E5'.split()[i % 4]}:{1.2 * .885 ** i:.3f}" for i in range(20))
render(MUSIC + 'faster',
       (12, faster + ' C5:.5', 100, .9),
       bpm=110)
render(MUSIC + 'harp',
       (46, ' '.join(f'{n}:.22' for n in 'C3 G3 C4 D4 E4 G4 C5 D5 E5 G5 C6 G5 E5 D5 C5 G4 F3 C4 F4 G4 A4 C5 F5 G5 A5 C6 A5 G5 F5 C5'.split()) + ' C5+E5+G5+C6:3'),
       bpm=100)
render(MUSIC + 'saxophone',
       (65, 'r:.1 E4:.66 G4:.34 A4:.66 Bb4:.34 B4:.66 D5:.34 E5:1.66 D5:.34 B4:.66 A4:.34 G4:.66 E4:.34 G4:.3 E4:2', 105, .97),
       (32, 'E2:1 G2:1 A2:1 B2:1 E2:1 G2:1 A2:1 B2:1 E2:2', 80, .9),
       bpm=112)
render(MUSIC + 'ode-to-joy',
       (48, 'E5:1 E5:1 F5:1 G5:1 G5:1 F5:1 E5:1 D5:1 C5:1 C5:1 D5:1 E5:1 E5:1.5 D5:.5 D5:2 E5:1 E5:1 F5:1 G5:1 G5:1 F5:1 E5:1 D5:1 C5:1 C5:1 D5:1 E5:1 D5:1.5 C5:.5 C5:2'),
       (42, 'C3:4 G3:4 C3:4 G3:4 C3:4 G3:4 C3:4 G3:2 C3:2', 85, 1),
       bpm=138)
render(MUSIC + 'toccata',
       (19, 'A5+A4:.3 G5+G4:.3 A5+A4:2.4 r:.5 G5+G4:.25 F5+F4:.25 E5+E4:.25 D5+D4:.25 C#5+C#4:1.2 D5+D4:2 r:.8 A4+A3:.3 G4+G3:.3 A4+A3:2 r:.4 E4+E3:.5 F4+F3:.5 C#4+C#3:.8 D4+D3:2'),
       bpm=90)
render(MUSIC + 'bridal-chorus',
       (19, 'C4:1 F4:.75 F4:.25 F4:2 C4:1 G4:.75 E4:.25 F4:2 C4:1 F4:.75 Bb4:.25 Bb4:1 A4:.75 G4:.25 F4:1 E4:.75 F4:.25 G4:2'),
       (19, 'r:1 F3+A3:3 C3+Bb3:2 F3+A3:2 F3+A3:2 Bb2+D3+F3:2 F3+A3:2 C3+E3+G3:2', 70, .95),
       bpm=96)
render(MUSIC + 'beethoven-fifth',
       (48, 'r:.5 G4+G3:.5 G4+G3:.5 G4+G3:.5 Eb4+Eb3:3 r:.5 F4+F3:.5 F4+F3:.5 F4+F3:.5 D4+D3:4', 118, .9),
       (42, 'r:.5 G2:.5 G2:.5 G2:.5 Eb2:3 r:.5 F2:.5 F2:.5 F2:.5 D2:4', 118, .9),
       bpm=190)
render(MUSIC + 'nachtmusik',
       (48, 'G4+B4+G5:1 r:.5 D5:.5 G5:1 r:.5 D5:.5 G5:.5 D5:.5 G5:.5 B5:.5 D6:1 r:1 C6:1 r:.5 A5:.5 C6:1 r:.5 A5:.5 C6:.5 A5:.5 F#5:.5 A5:.5 D5:1', 110, .8),
       (48, 'G3:1 r:.5 D4:.5 G4:1 r:.5 D4:.5 G4:.5 D4:.5 G4:.5 B4:.5 D5:1 r:1 C5:1 r:.5 A4:.5 C5:1 r:.5 A4:.5 C5:.5 A4:.5 F#4:.5 A4:.5 D4:1', 80, .8),
       bpm=136)
hall = 'B2:.5 C#3:.5 D3:.5 E3:.5 F#3:.5 D3:.5 F#3:1 F3:.5 C#3:.5 F3:1 E3:.5 C3:.5 E3:1 B2:.5 C#3:.5 D3:.5 E3:.5 F#3:.5 D3:.5 F#3:.5 B3:.5 A3:.5 F#3:.5 D3:.5 F#3:.5 A3:2'
render(MUSIC + 'mountain-king',
       (70, hall, 100, .55),
       (45, hall, 100, .55),
       bpm=144)
render(MUSIC + 'greensleeves',
       (24, 'A4:1 C5:2 D5:1 E5:1.5 F5:.5 E5:1 D5:2 B4:1 G4:1.5 A4:.5 B4:1 C5:2 A4:1 A4:1.5 G#4:.5 A4:1 B4:2 G#4:1 E4:3', 100, 1),
       (24, 'r:1 A2+E3:3 A2+E3:3 G2+D3:3 G2+D3:3 A2+E3:3 A2+E3:3 E2+B2:3 E2+B2:3', 70, 1),
       bpm=140)
render(MUSIC + 'can-can',
       (48, 'C5:2 D5:.5 F5:.5 E5:.5 D5:.5 G5:1 G5:1 G5:.5 A5:.5 E5:.5 F5:.5 D5:1 D5:1 D5:.5 F5:.5 E5:.5 D5:.5 C5:.5 C6:.5 B5:.5 A5:.5 G5:.5 F5:.5 E5:.5 D5:.5 C5:2', 105, .8),
       (58, 'C3:1 G3:1 ' * 2 + 'C3:1 G3:1 C3:1 G3:1 G2:1 D3:1 G2:1 D3:1 C3:1 G3:1 G2:1 G2:1 C3:2', 80, .6),
       bpm=172)
render(MUSIC + 'sitar',
       (104, 'D4:1 F4:.5 G4:.5 A4:1.5 G4:.25 A4:.25 C5:1 A4:.5 G4:.5 F4:.5 D4:.5 C4:.5 D4:2', 105, 1),
       (104, 'D3+A3:4 D3+A3:4 D3+A3:2', 60, 1),
       bpm=92)
render(MUSIC + 'swan-lake',
       (68, 'F#5:2 B4:.5 C#5:.5 D5:.5 E5:.5 F#5:1.5 D5:.5 F#5:1.5 D5:.5 F#5:1.5 B4:.5 D5:.5 B4:.5 G4:.5 D5:.5 B4:3', 100, 1),
       (46, ('B2:.25 F#3:.25 B3:.25 D4:.25 ' * 14), 50, 1),
       bpm=84)
render(MUSIC + 'violin',
       (40, 'G4:1 A4:1 B4:1 G4:1 G4:1 A4:1 B4:1 G4:1 B4:1 C5:1 D5:2 B4:1 C5:1 D5:2', 100, .97),
       bpm=140)
render(MUSIC + 'drum',
       (117, 'C4:1 C4:.5 C4:.5 C4:1 C4:1 C4:.5 C4:.5 C4:.5 C4:.5 C4:1 r:1 C4:1 C4:.5 C4:.5 C4:1 C4:1 C4:.25 C4:.25 C4:.25 C4:.25 C4:.5 C4:.5 C4:2', 115, .9),
       bpm=116)
render(MUSIC + 'fur-elise',
       (0, 'E5:.5 D#5:.5 ' + 'E5:.5 D#5:.5 E5:.5 B4:.5 D5:.5 C5:.5 A4:1 r:.5 C4:.5 E4:.5 A4:.5 B4:1 r:.5 '
           + 'E4:.5 G#4:.5 B4:.5 C5:1 r:.5 E4:.5 E5:.5 D#5:.5 E5:.5 D#5:.5 E5:.5 B4:.5 D5:.5 C5:.5 A4:1 r:.5 C4:.5 E4:.5 A4:.5 B4:1 r:.5 E4:.5 C5:.5 B4:.5 A4:2', 88, 1),
       (0, 'r:4 A2:.5 E3:.5 A3:2 E2:.5 E3:.5 G#3:2 A2:.5 E3:.5 A3:2 r:3 A2:.5 E3:.5 A3:2 E2:.5 E3:.5 G#3:2 A2:.5 E3:.5 A3:1', 66, 1),
       bpm=142)
render(MUSIC + 'blue-danube',
       (48, 'D4:1 D4:1 F#4:1 A4:1 A4:2 A5+F#5:1 A5+F#5:1 r:1 F#5+D5:1 F#5+D5:1 r:1 D4:1 D4:1 F#4:1 A4:1 A4:2 A5+G5:1 A5+G5:1 r:1 G5+E5:1 G5+E5:1', 105, .9),
       (48, 'r:1 D3:1 F#3+A3:1 F#3+A3:1 D3:1 F#3+A3:1 F#3+A3:1 D3:1 F#3+A3:1 F#3+A3:1 D3:1 F#3+A3:1 r:1 D3:1 F#3+A3:1 F#3+A3:1 D3:1 F#3+A3:1 F#3+A3:1 A2:1 E3+G3:1 E3+G3:1 A2:1', 72, .6),
       bpm=164)
render(MUSIC + 'vivaldi-spring',
       (48, 'E5:.5 G#5:.5 G#5:.5 G#5:.5 F#5:.25 E5:.25 B5:1.5 B5:.25 A5:.25 G#5:.5 G#5:.5 G#5:.5 F#5:.25 E5:.25 B5:1.5 ', 108, .85),
       (48, 'r:.5 E3+B3+E4:2 E3+B3+E4:2 E3+B3+E4:2 E3+B3+E4:1.5', 78, .9),
       (6, 'r:.5 E3:.5 B3:.5 E4:.5 B3:.5 E3:.5 B3:.5 E4:.5 B3:.5 E3:.5 B3:.5 E4:.5 B3:.5 E3+E4:1.5', 60, .9),
       bpm=104)
morse(MUSIC + 'morse-sos', '... --- ...')
render('animals-and-nature/cuckoo-call',
       (79, 'F#5:.45 D5:.9 r:.9 F#5:.45 D5:.9 r:.9 F#5:.45 D5:.9 r:.9 F#5:.45 D5:.9', 95, .62),
       (123, 'r:1 C5:1.6 r:2 E5:1.4 r:1', 34, 1),
       bpm=72)
gallop('animals-and-nature/horse')
render('breaking-news/big-ben',
       (14, 'B3:1 F#4:1 G#4:1 E4:2.5 G#4:1 E4:1 F#4:1 B3:3.5 E3:4 E3:4', 110, 1),
       (14, 'r:13 E2:4 E2:4', 100, 1),
       bpm=120)
