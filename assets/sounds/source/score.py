"""Turns the readable scores in music/ into MIDI. README.md explains how a score is written."""
import re
import struct
import zlib

TICKS = 480  # of one beat

INSTRUMENTS = {name: number for number, name in enumerate("""
piano bright-piano electric-grand honky-tonk rhodes dx-piano harpsichord clavinet
celesta glockenspiel music-box vibraphone marimba xylophone tubular-bells dulcimer
drawbar-organ percussive-organ rock-organ church-organ reed-organ accordion harmonica bandoneon
nylon-guitar steel-guitar jazz-guitar clean-guitar muted-guitar overdriven-guitar distorted-guitar harmonics
acoustic-bass finger-bass picked-bass fretless-bass slap-bass slap-bass-2 synth-bass synth-bass-2
violin viola cello contrabass tremolo-strings pizzicato harp timpani
strings slow-strings synth-strings synth-strings-2 choir voice synth-voice orchestra-hit
trumpet trombone tuba muted-trumpet horn brass synth-brass synth-brass-2
soprano-sax alto-sax tenor-sax baritone-sax oboe english-horn bassoon clarinet
piccolo flute recorder pan-flute bottle shakuhachi whistle ocarina
square-lead saw-lead calliope chiff-lead charang voice-lead fifths-lead bass-lead
new-age-pad warm-pad polysynth-pad choir-pad bowed-pad metallic-pad halo-pad sweep-pad
rain soundtrack crystal atmosphere brightness goblins echoes sci-fi
sitar banjo shamisen koto kalimba bagpipe fiddle shanai
tinkle-bell agogo steel-drums woodblock taiko melodic-tom synth-drum reverse-cymbal
""".split())}

# Milliseconds from a player's start to what the ear takes for the beat: these begin as much earlier.
SLOW = dict(violin=60, fiddle=60, cello=70, pizzicato=45, strings=45, choir=70, trombone=40, flute=30, piccolo=25,
            accordion=25, bandoneon=20, recorder=20, clarinet=20, contrabass=20, horn=15, tuba=10) | {
    "tremolo-strings": 50, "slow-strings": 110, "synth-strings": 20, "warm-pad": 140}

DRUMS = {
    "kick": 36, "rim": 37, "snare": 38, "clap": 39, "brush-slap": 39, "brush-swirl": 40, "low-tom": 43, "hat": 42,
    "pedal-hat": 44, "open-hat": 46, "mid-tom": 47, "crash": 49, "high-tom": 50, "ride": 51, "tambourine": 54,
    "splash": 55, "cowbell": 56, "bongo": 60, "low-bongo": 61, "conga": 63, "low-conga": 64, "timbale": 65,
    "agogo": 67, "cabasa": 69, "maracas": 70, "guiro": 73, "claves": 75, "high-block": 76, "low-block": 77,
    "mute-triangle": 80, "triangle": 81, "shaker": 82, "sleigh-bell": 83, "bell-tree": 84, "castanets": 85,
}
KITS = {"standard": 0, "room": 8, "power": 16, "electronic": 24, "jazz": 32, "brush": 40, "orchestra": 48}

CHORDS = {  # semitones over the root; those worth hearing when the bass has the root stand in VOICED
    "": (0, 4, 7), "m": (0, 3, 7), "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "69": (0, 4, 7, 9, 14), "7": (0, 4, 7, 10),
    "maj7": (0, 4, 7, 11), "m7": (0, 3, 7, 10), "9": (0, 4, 7, 10, 14), "maj9": (0, 4, 7, 11, 14),
    "m9": (0, 3, 7, 10, 14), "13": (0, 4, 7, 10, 14, 21), "7b9": (0, 4, 7, 10, 13), "dim": (0, 3, 6),
    "dim7": (0, 3, 6, 9), "m7b5": (0, 3, 6, 10), "aug": (0, 4, 8), "7#5": (0, 4, 8, 10), "sus4": (0, 5, 7),
    "sus2": (0, 2, 7), "7sus4": (0, 5, 7, 10), "9sus4": (0, 5, 7, 10, 14), "add9": (0, 4, 7, 14), "5": (0, 7, 12),
    "madd9": (0, 3, 7, 14),
}
VOICED = {"69": (4, 9, 14), "9": (4, 10, 14), "maj9": (4, 11, 14), "m9": (3, 10, 14), "13": (4, 10, 21), "7b9": (4, 10, 13),
          "9sus4": (5, 10, 14), "add9": (4, 7, 14), "madd9": (3, 7, 14)}
LETTERS = {"c": 0, "d": 2, "e": 4, "f": 5, "g": 7, "a": 9, "b": 11}


def pitch(name):
    """c4 is middle C, 60."""
    match = re.fullmatch(r"([a-g])(#|b)?(-?\d)", name)
    if not match:
        raise ValueError(f"not a note: {name}")
    letter, sign, octave = match.groups()
    return LETTERS[letter] + {"#": 1, "b": -1, None: 0}[sign] + 12 * (int(octave) + 1)


class Chord:
    def __init__(self, text):
        match = re.fullmatch(r"([A-G])(#|b)?([^/]*)(?:/([A-G])(#|b)?)?", text)
        if not match or match[3] not in CHORDS:
            raise ValueError(f"not a chord: {text}")
        sign = {"#": 1, "b": -1, None: 0}
        self.text, self.quality = text, match[3]
        self.root = (LETTERS[match[1].lower()] + sign[match[2]]) % 12
        self.bass = (LETTERS[match[4].lower()] + sign[match[5]]) % 12 if match[4] else self.root
        self.tones = {(self.root + step) % 12 for step in CHORDS[self.quality]}

    def degree(self, *wanted):
        """The first of the wanted steps that the chord has, as a pitch class."""
        return (self.root + next((s for s in wanted if s in CHORDS[self.quality]), 0)) % 12

    def voicing(self, before, centre):
        """The close position that moves least from the chord before: what a pianist's hand would do."""
        classes = sorted({(self.root + step) % 12 for step in VOICED.get(self.quality, CHORDS[self.quality])})
        best = None
        for turn in range(len(classes)):
            for octave in range(2, 7):
                notes = [classes[turn] + 12 * octave]
                for step in range(1, len(classes)):
                    above = classes[(turn + step) % len(classes)]
                    notes.append(notes[-1] + (above - notes[-1]) % 12)
                middle = abs(sum(notes) / len(notes) - centre)
                moved = abs(sum(notes) / len(notes) - sum(before) / len(before)) if before else 0
                cost = middle + moved
                if best is None or cost < best[0]:
                    best = (cost, notes)
        return best[1]


class Part:
    def __init__(self, name, text):
        words = text.split()
        self.name, self.instrument = name, words[0]
        self.settings = dict(level=-6, pan=0, room=40, around=64, low=28, length=1.0)
        for setting, value in zip(words[1::2], words[2::2]):
            if setting not in self.settings:
                raise ValueError(f"{name}: no setting '{setting}'")
            self.settings[setting] = float(value)
        self.is_drum = self.instrument in DRUMS
        if not self.is_drum and self.instrument not in INSTRUMENTS:
            raise ValueError(f"{name}: no instrument '{self.instrument}'")
        self.bars = {}


class Score:
    def __init__(self, text):
        self.head = dict(name="", tempo="110", beats="4", swing="0.5", kit="brush", loudness="-20")
        self.parts, self.chords, part = [], {}, None
        for number, line in enumerate(text.split("\n"), 1):
            line = line.split("//")[0].rstrip()
            if not line.strip():
                continue
            key, _, value = (piece.strip() for piece in line.partition(":"))
            try:
                if not line[0].isspace():
                    if key == "chords":
                        part = None
                    elif key in self.head:
                        self.head[key] = value
                    else:
                        part = Part(key, value)
                        self.parts.append(part)
                else:
                    self._place(part.bars if part else self.chords, key, value)
            except (ValueError, IndexError) as error:
                raise ValueError(f"line {number}: {error}") from error
        self.beats, self.swing = int(self.head["beats"]), float(self.head["swing"])
        self.length = max(self.chords)
        self._chord_events = []
        for bar in range(1, self.length + 1):
            names = self.chords[bar]
            for index, name in enumerate(names):
                if name != "-":
                    self._chord_events.append(((bar - 1 + index / len(names)) * self.beats, Chord(name)))

    @staticmethod
    def _place(bars, where, text):
        """'5: a | b' writes bars 5 and 6; '1-8: a | b' repeats the two until bar 8."""
        first, _, last = where.partition("-")
        written = []
        for bar in text.split("|"):
            tokens = bar.split()
            written.append(written[-1] if tokens == ["%"] else tokens)
        first = int(first)
        count = int(last) - first + 1 if last else len(written)
        for index in range(count):
            bars[first + index] = written[index % len(written)]

    def chord_at(self, beat):
        return next(c for at, c in reversed(self._chord_events) if at <= beat + 1e-6)

    def chord_after(self, beat):
        return next((c for at, c in self._chord_events if at > beat + 1e-6), self._chord_events[0][1])

    def _swung(self, beat):
        whole, part = divmod(beat, 1)
        return whole + (part * 2 * self.swing if part < 0.5 else self.swing + (part - 0.5) * 2 * (1 - self.swing))

    def _figure(self, part, token, beat, voicings):
        """A token that is no note name is a place in the chord of its moment."""
        chord = self.chord_at(beat)
        low = int(part.settings["low"])
        from_low = lambda tone: low + (tone - low) % 12
        root = from_low(chord.bass)
        if token == "R":
            return [root]
        if token == "O":
            return [root + 12]
        if token in "FT":
            tone = from_low(chord.degree(7, 6, 8) if token == "F" else chord.degree(4, 3, 5, 2))
            return [tone if tone > root or token == "F" else tone + 12]
        if token == "A":  # leads into the next chord from a semitone below
            return [from_low(self.chord_after(beat).bass) - 1]
        notes = voicings[chord]
        if token == "*":
            return notes
        octave, place = divmod(int(token) - 1, len(notes))
        return [notes[place] + 12 * octave]

    def notes(self, part):
        """(start beat, beats, pitches, velocity) in the order of time."""
        voicings, before = {}, None
        for _, chord in self._chord_events:
            before = voicings[chord] = chord.voicing(before, part.settings["around"])
        found = []
        for bar in sorted(b for b in part.bars if b <= self.length):
            tokens = part.bars[bar]
            step = self.beats / len(tokens)
            for index, token in enumerate(tokens):
                beat = (bar - 1) * self.beats + index * step
                if token == ".":
                    found.append(None)
                elif token == "-":
                    if found and found[-1]:
                        found[-1][1] += step
                else:
                    accent = token.count("!") * 16 - token.count("?") * 22
                    short = "'" in token
                    token = token.strip("!?'")
                    if part.is_drum:
                        pitches = [DRUMS[part.instrument]]
                    else:
                        pitches = [p for name in token.split("+") for p in
                                   ([pitch(name)] if name[0] in LETTERS else self._figure(part, name, beat, voicings))]
                    found.append([beat, step * (0.5 if short else 1), pitches, 84 + accent])
        return [tuple(note) for note in found if note]

    def clashes(self):
        """Written notes on a beat that fight their chord: a semitone over one of its tones, or its other third or seventh."""
        for part in self.parts:
            if part.is_drum or not any(t[0] in LETTERS for bar in part.bars.values() for t in bar):
                continue
            for beat, length, pitches, _ in self.notes(part):
                chord = self.chord_at(beat)
                wrong = {(tone + 1) % 12 for tone in chord.tones}
                steps = CHORDS[chord.quality]
                wrong |= {(chord.root + other) % 12 for own, other in ((3, 4), (4, 3), (10, 11), (11, 10)) if own in steps}
                for note in pitches:
                    if (length >= 1 or beat % 1 == 0 and length >= 0.5) and note % 12 in wrong - chord.tones:
                        yield f"{part.name}, bar {int(beat // self.beats) + 1}, beat {beat % self.beats + 1:g}: " \
                              f"{'c c# d eb e f f# g g# a bb b'.split()[note % 12]} over {chord.text}"

    def midi(self, part, lead, microseconds):
        """One part alone: its last bars, as many as asked, and then the whole."""
        channel = 9 if part.is_drum else 0
        program = KITS[self.head["kit"]] if part.is_drum else INSTRUMENTS[part.instrument]
        settings = part.settings
        events = [(0, 0, bytes([0xC0 | channel, program])), (0, 1, bytes([0xB0 | channel, 7, 100])),
                  (0, 1, bytes([0xB0 | channel, 10, max(0, min(127, int(64 + settings["pan"] * 1.27)))])),
                  (0, 1, bytes([0xB0 | channel, 91, int(settings["room"])]))]
        for beat, length, pitches, velocity in self.notes(part):
            # A hand is never quite even; the same note is uneven in the same way on every pass and every render.
            chance = zlib.crc32(f"{part.name}{beat:.3f}".encode())
            late, softer = chance % (4 if part.is_drum else 7), (chance >> 8) % 11
            velocity = max(1, min(127, velocity - softer))
            for offset in ((lead - self.length) * self.beats, lead * self.beats):
                if offset + beat < 0:
                    continue
                start = int((offset + self._swung(beat)) * TICKS) + late
                end = int((offset + self._swung(beat + length * settings["length"])) * TICKS) - 4
                for index, note in enumerate(pitches):
                    strum = index * 3
                    events += [(start + strum, 3, bytes([0x90 | channel, note, velocity])),
                               (max(end, start + strum + 10), 2, bytes([0x80 | channel, note, 0]))]
        return midi_file(TICKS, event(0, b"\xff\x51\x03" + struct.pack(">I", microseconds)[1:]) + track(events))


def event(delta, data):
    digits = [delta & 0x7F]
    while delta := delta >> 7:
        digits.append(delta & 0x7F | 0x80)
    return bytes(reversed(digits)) + data


def track(events):
    written, now = b"", 0
    for at, _, data in sorted(events, key=lambda e: e[:2]):
        written += event(at - now, data)
        now = at
    return written


def midi_file(division, events):
    body = events + event(0, b"\xff\x2f\x00")
    return b"MThd" + struct.pack(">IHHH", 6, 0, 1, division) + b"MTrk" + struct.pack(">I", len(body)) + body
