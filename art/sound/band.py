"""The street band: plays written notes on the instruments of a SoundFont.

A bar is a row of equal steps:   "A4 B4 D5 . F5 - E5 ."   is eight of them.
    A4   a note; F is F sharp, and C does not exist       .   rest       -   hold
    x    the chord of the bar, or a drum                  1 2 3...   one tone of that chord, counted upwards
    !    after any of these: louder                       ,   after any of these: softer
Bars are separated by |. A part with fewer bars than its section is repeated.
"""
import os
import struct
import subprocess
import tempfile
import zlib
from concurrent.futures import ThreadPoolExecutor

import numpy as np
from scipy.io import wavfile

import base

FILES = subprocess.run(["dpkg", "-L", "fluid-soundfont-gm"], capture_output=True, text=True, check=True).stdout
FONT = next(line for line in FILES.splitlines() if line.endswith("GM.sf2"))

CHORDS = {"D": "DFA", "Bm": "BDF", "G": "GBD", "Em": "EGB", "A": "ADE",  # A without its third, which would be C sharp
          "D6": "DFAB", "Bm7": "BDFA", "G6": "GBDE", "Em7": "EGBD", "A7": "ADEG"}

# name: (program, bank)
INSTRUMENTS = {
    "celesta": (8, 0), "glockenspiel": (9, 0), "music box": (10, 0), "vibraphone": (11, 0), "marimba": (12, 0),
    "xylophone": (13, 0), "accordion": (21, 0), "musette": (21, 8), "harmonica": (22, 0), "guitar": (24, 0),
    "ukulele": (24, 8), "mandolin": (25, 16), "bass": (32, 0), "violin": (40, 0), "pizzicato": (45, 0),
    "harp": (46, 0), "strings": (48, 0), "trumpet": (56, 0), "trombone": (57, 0), "tuba": (58, 0),
    "muted trumpet": (59, 0), "horn": (60, 0), "oboe": (68, 0), "bassoon": (70, 0), "clarinet": (71, 0),
    "piccolo": (72, 0), "flute": (73, 0), "whistle": (78, 0), "ocarina": (79, 0), "banjo": (105, 0),
}
# name: (kit, key)
DRUMS = {
    "kick": (40, 36), "brush": (40, 38), "slap": (40, 39), "snare": (48, 38), "clap": (0, 39), "tambourine": (0, 54),
    "shaker": (0, 82), "tick": (0, 76), "tock": (0, 77), "triangle": (0, 81), "cymbal": (40, 49), "bass drum": (48, 35),
}
BREATH = {"accordion", "musette", "trumpet", "muted trumpet", "trombone", "tuba", "clarinet", "bassoon", "oboe"}


def closing(bar, last, bars=8):
    """Repeat a bar, and close the phrase with another one."""
    return " | ".join([bar] * (bars - 1) + [last])


def keys_of(sign, chord, lowest):
    """The keys that a sign stands for. The notes of a chord start at the key `lowest`; for drums, that is None."""
    if lowest is None:
        return [None]  # a drum
    if sign != "x" and not sign.isdigit():
        return [base.key_number(sign)]
    chord, _, bass = chord.partition("/")
    if chord not in CHORDS:
        raise ValueError(f"there is no chord {chord}: there are {', '.join(CHORDS)}")
    tones = [base.KEY[tone] for tone in CHORDS[chord]]
    if sign == "x":
        return sorted(lowest + (tone - lowest) % 12 for tone in tones)
    first = lowest + (base.KEY[bass or CHORDS[chord][0]] - lowest) % 12
    return [[first, *(key for key in range(first + 1, first + 37) if key % 12 in tones)][int(sign) - 1]]


def parse(text, chords, lowest):
    """Turn written bars into notes: [bar, position in the bar, length in bars, keys, velocity]."""
    notes, bars = [], [bar.split() for bar in text.split("|")]
    for bar_index, chord in enumerate(chords):
        steps = bars[bar_index % len(bars)]
        for position, step in enumerate(steps):
            sign, velocity = step.rstrip("!,"), 1 + 0.25 * step.count("!") - 0.25 * step.count(",")
            if sign == "-":
                notes[-1][2] += 1 / len(steps)
            elif sign != ".":
                notes.append([bar_index, position / len(steps), 1 / len(steps), keys_of(sign, chord, lowest), velocity])
    return notes


def midi(events):
    """A MIDI file with these events, given as (time in milliseconds, bytes). One tick is one millisecond."""
    body, now = b"", 0
    for time, event in events + [(events[-1][0] + 500, b"\xff\x2f\x00")]:
        ticks, wait = time - now, [time - now & 127]
        while ticks := ticks >> 7:
            wait.insert(0, ticks & 127 | 128)
        body, now = body + bytes(wait) + event, time
    return b"MThd" + struct.pack(">IHHH", 6, 0, 1, 500) + b"MTrk" + struct.pack(">I", len(body)) + body


def play(instrument, notes, seconds):
    """The mono sound of notes, given as (start and length in seconds, key, velocity from 0 to 1)."""
    drum = instrument in DRUMS
    program, bank_or_key = DRUMS[instrument] if drum else INSTRUMENTS[instrument]
    channel, events = 9 if drum else 0, []
    for start, length, key, velocity in notes:
        key, start, size = bank_or_key if drum else key, round(start * 1000), max(round(length * 1000), 30)
        events += [(start, 2, bytes([0x90 | channel, key, int(np.clip(velocity * 100, 1, 127))])),
                   (start + size, 1, bytes([0x90 | channel, key, 0]))]
        if instrument in BREATH:  # a long note gets a little louder, then softer
            events += [(start + now, 0, bytes([0xB0, 11, round(np.interp(now, [0, 150, 900], [112, 127, 84]))]))
                       for now in range(0, size, 25)]
    setup = [(0, bytes([0xB0 | channel, 0, 0 if drum else bank_or_key])), (0, bytes([0xC0 | channel, program]))]
    with tempfile.TemporaryDirectory() as folder:
        score, wave = os.path.join(folder, "notes.mid"), os.path.join(folder, "sound.wav")
        with open(score, "wb") as file:
            file.write(midi(setup + [(time, event) for time, _, event in sorted(events)]))
        subprocess.run(["fluidsynth", "-niq", "-R", "0", "-C", "0", "-g", "0.3", "-r", str(base.RATE), "-O", "s24",
                        "-T", "wav", "-F", wave, FONT, score], check=True, capture_output=True)
        sound = wavfile.read(wave)[1] / 2 ** 31
    out = np.zeros(round(seconds * base.RATE))
    out[:len(sound)] = sound[:len(out)].mean(axis=1)
    return out


def played(step, notes, instrument):
    """A voice for effects: the band plays one row of steps, each `step` seconds long."""
    bar = len(notes.split()) * step
    row = [(position * bar, length * bar, keys[0], 0.8 * velocity)
           for _, position, length, keys, velocity in parse(notes, ["D"], None if instrument in DRUMS else 57)]
    sound = play(instrument, row, row[-1][0] + row[-1][1] + 0.6)
    sound *= np.minimum(np.arange(len(sound))[::-1] / (0.5 * base.RATE), 1)
    return sound / np.abs(sound).max()


def stems(tune):
    """Play each part of a tune separately. Returns {part: sound} and the sample to which the game jumps back.

    The file has the intro, the loop, and the first two bars of the loop once more. At its end, the game jumps back to
    the point after the first two bars. The echo of the intro has faded by then, so the jump can't be heard.
    """
    beat = round(60 / tune.TEMPO / 0.004) * 0.004  # a whole number of samples, so that all repetitions are the same
    bar, repeated = beat * tune.BEATS, 2
    order = [tune.INTRO, *tune.LOOP, tune.LOOP[0]]
    sizes = [len(section["chords"].split()) for section in order]
    total_bars = sum(sizes[:-1]) + repeated

    def stem(part):
        instrument, loudness, pan, lowest = tune.BAND[part]
        notes, first = [], 0
        for section, size in zip(order, sizes):
            rng = np.random.default_rng(zlib.crc32(f"{part}{order.index(section)}".encode()))
            for bar_index, position, length, keys, velocity in parse(section.get(part, "."), section["chords"].split(), lowest):
                on_beat = position * tune.BEATS % 1 < 0.01
                velocity *= 0.70 + 0.08 * on_beat + 0.06 * (position == 0) + rng.uniform(-.04, .04)
                velocity += 0.07 * np.sin(np.pi * (bar_index % 4 + position) / 4)  # louder towards the middle of every four bars
                velocity *= section.get("velocity", 1)  # above 1 in sections with few instruments
                start = (first + bar_index + position) * bar + rng.uniform(0, 0.008)
                if first + bar_index < total_bars:
                    notes += [(start + 0.012 * string, length * bar * 0.93, key, velocity)
                              for string, key in enumerate(keys)]
            first += size
        sound = play(instrument, notes, total_bars * bar)
        angle = (pan + 1) * np.pi / 4
        return sound[:, None] * base.gain(loudness - base.loudness(sound)) * np.array([np.cos(angle), np.sin(angle)])

    with ThreadPoolExecutor(3) as pool:
        return dict(zip(tune.BAND, pool.map(stem, tune.BAND))), round((sizes[0] + repeated) * bar * base.RATE)


def mix(parts):
    """Mix the parts, add the reverb of a street, and set the loudness."""
    dry = sum(parts.values())
    return base.master(base.passband(base.reverb(dry, 0.8, 0.2)[:len(dry)], 45), -20, base.loudness)
