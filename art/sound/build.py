"""Make sounds and measure them: /usr/bin/python3 art/sound/build.py [--report] [names...]

Without names, it makes the sounds whose recipes have changed. With --report, it only measures the existing files.
"""
import importlib
import inspect
import json
import os
import pkgutil
import re
import sys
import zlib

import numpy as np

sys.path.append(os.path.join(os.path.dirname(os.path.abspath(__file__)), ".."))
import band
import base
import changes
import tunes
import voices
from effects import EFFECTS, FAMILIES

FOLDER = os.path.join(changes.CONTENT, "sounds")
TUNES = [module.name for module in pkgutil.iter_modules(tunes.__path__)]


def make_effect(name):
    """Mix the layers, add the reverb, fade out, and set the loudness."""
    voices.seed_random(zlib.crc32(name.encode()))
    family, *layers = EFFECTS[name]
    loudness, max_seconds, wet_gain = FAMILIES[family]
    sound = base.overlay([(start, voice(*how) * base.gain(db)) for start, db, voice, *how in layers])
    sound = base.passband(sound, 60)
    if family == "loop":
        sound = base.crossfade_loop(sound)
    else:
        if wet_gain:
            sound = base.reverb(sound, 0.9, wet_gain)
        heard = np.abs(sound).reshape(len(sound), -1).max(axis=1) > np.abs(sound).max() * base.gain(-55)
        size = min(np.nonzero(heard)[0][-1] + 1, int(max_seconds * base.RATE))
        fade = np.minimum(np.arange(size)[::-1] / (0.15 * size), 1) ** 2
        sound = (sound[:size].T * fade).T
    return base.master(sound, loudness, base.max_loudness)


def make_tune(name):
    parts, start = band.stems(importlib.import_module("tunes." + name))
    return band.mix(parts), start


def coin_above(music):
    """How many dB a coin is above the louder moments of a tune, in the range of frequencies that coins use."""
    power = [base.passband(sound, 1100, 3000, 4) ** 2 for sound in (make_effect("coin"), music.mean(axis=1) * 2 ** .5)]
    size = int(0.08 * base.RATE)
    powers = power[1][:len(music) // size * size].reshape(-1, size).mean(axis=1)
    return 10 * np.log10(power[0][:size].mean() / np.percentile(powers, 90))


def has_varied_pitch(name):
    """Whether the game varies the pitch of a sound."""
    with open(os.path.join(changes.CONTENT, "run/Sounds.json"), encoding="utf-8") as file:
        sounds = json.load(file)["AudioPlayer"]["sounds"]
    return name == "train_pass" or any(each["Clip"] == f"sounds/{name}" and each["minPitch"] < each["maxPitch"] for each in sounds)


def bake(name):
    """Write a sound. Returns a line of measurements."""
    path = os.path.join(FOLDER, name + ".ogg")
    if name in EFFECTS:
        if has_varied_pitch(name) and re.search(r"'([^']* )?[A-G]\d", repr(EFFECTS[name])):
            raise ValueError("it has notes, and would be out of tune: the game varies its pitch")
        sound, measure = make_effect(name), base.max_loudness
        remark = f"{measure(base.passband(sound, 400, order=4)) - measure(sound):5.1f} dB on a small loudspeaker"
        base.write(path, sound, 5)
    else:
        (sound, start), measure = make_tune(name), base.loudness
        remark = f"{coin_above(sound):5.1f} dB below a coin, loops from {start / base.RATE:.2f} s"
        base.write(path, sound, 4, LOOPSTART=start)
    return (f"{name:18}{len(sound) / base.RATE:6.2f} s {measure(sound):6.1f} LUFS, peak {base.peak(sound):5.1f} dB,"
            f" {remark}")


def recipe_hash(name):
    if name in EFFECTS:
        return changes.recipe_hash("sound", ("voices", "band"), EFFECTS[name], FAMILIES[EFFECTS[name][0]],
                                   changes.normalized_source(inspect.getsource(make_effect)))
    return changes.recipe_hash("sound", ("band", f"tunes.{name}"))


def seam(sound, start):
    """How much the end of a loop differs from the moment before its start, in dB. At -20, the jump is inaudible."""
    size = base.RATE // 20
    before, end = sound[start - size:start], sound[-size:]
    return 10 * np.log10(((end - before) ** 2).mean() / ((before ** 2).mean() + 1e-12) + 1e-9)


def report(names):
    """Measure the existing files. Returns a line for each one that is missing or too loud."""
    errors = []
    print(f"{'sound':18}{'seconds':>9}{'LUFS':>8}{'peak':>7}  loop")
    for name in (*EFFECTS, *TUNES):
        path = os.path.join(FOLDER, name + ".ogg")
        if names and name not in names:
            continue
        if not os.path.exists(path):
            errors.append(f"{name}: is missing")
            continue
        sound, start = base.read(path)
        loudness, peak = (base.max_loudness if name in EFFECTS else base.loudness)(sound), base.peak(sound)
        loop = f"from {start / base.RATE:.2f} s, seam {seam(sound, start):.0f} dB" if start else \
            "whole" if name in EFFECTS and EFFECTS[name][0] == "loop" else ""
        print(f"{name:18}{len(sound) / base.RATE:9.2f}{loudness:8.1f}{peak:7.1f}  {loop}")
        if peak > -2:
            errors.append(f"{name}: its peak is {peak:.1f} dB, which clips on some phones")
    return errors


def main(names):
    """Make the sounds. Returns a line for each recipe that is broken. The file of a broken recipe stays as it was."""
    errors = [f"{name}: there is no such effect or tune" for name in names if name not in (*EFFECTS, *TUNES)]
    for name in (*EFFECTS, *TUNES):
        if names and name not in names:
            continue
        try:
            path, new_hash = f"sounds/{name}.ogg", recipe_hash(name)
            if names or changes.changed(path, new_hash):
                print(bake(name), flush=True)
                changes.store_hashes({path: new_hash})
        except ValueError as error:
            errors.append(f"{name}: {error}")
        except Exception as error:                         # a bug in the recipe
            errors.append(f"{name}: {type(error).__name__} {error}")
    return errors


if __name__ == "__main__":
    words = [word for word in sys.argv[1:] if word != "--report"]
    errors = (main if len(words) == len(sys.argv) - 1 else report)(words)
    print("\n".join(errors), file=sys.stderr)
    sys.exit(1 if errors else 0)
