"""What all sounds share: sample rate, musical key, reverb, loudness, and reading and writing files."""
import os
import shutil
import subprocess
import tempfile

import numpy as np
from scipy import signal
from scipy.io import wavfile

RATE = 48000
KEY = {"D": 2, "E": 4, "F": 6, "G": 7, "A": 9, "B": 11}  # F stands for F sharp; there is no C


def key_number(note):
    """'A4' -> 69. Raises ValueError for a note outside the key, so that no sound can use it."""
    if note[0] not in KEY:
        raise ValueError(f"there is no note {note}: the key of all sounds has {', '.join(KEY)}, where F stands for F sharp")
    return 12 * (int(note[1:]) + 1) + KEY[note[0]]


def hertz(note):
    """Pitch of a note name; numbers pass through."""
    return 440 * 2 ** ((key_number(note) - 69) / 12) if isinstance(note, str) else float(note)


def sample_times(seconds):
    """The time of each sample, in seconds."""
    return np.arange(int(seconds * RATE)) / RATE


def gain(db):
    """The factor for a change in dB."""
    return 10 ** (db / 20)


def passband(sound, low=None, high=None, order=2):
    """Keep the frequencies between `low` and `high` Hz."""
    for edge, kind in ((low, "highpass"), (high, "lowpass")):
        if edge:
            sound = signal.sosfilt(signal.butter(order, edge, kind, fs=RATE, output="sos"), sound, axis=0)
    return sound


def overlay(pieces):
    """Mix sounds, given as (start in seconds, sound)."""
    size = max(int(start * RATE) + len(sound) for start, sound in pieces)
    out = np.zeros((size,) + pieces[0][1].shape[1:])
    for start, sound in pieces:
        first = int(start * RATE)
        out[first:first + len(sound)] += sound
    return out


def crossfade_loop(sound, fraction=0.25):
    """Blend the end of a sound into its beginning, so that it repeats seamlessly. That shortens it by `fraction`."""
    size = int(len(sound) * fraction)
    phase = np.linspace(0, np.pi / 2, size)
    return np.concatenate([sound[:size] * np.sin(phase) + sound[-size:] * np.cos(phase), sound[size:-size]])


def reverb(sound, seconds, wet_gain):
    """Add the stereo reverb of a small street, which fades within `seconds`."""
    rng = np.random.default_rng(5)
    time = sample_times(seconds)
    echo = rng.standard_normal((len(time), 2)) * gain(-60 * time / seconds)[:, None]
    echo *= np.minimum(time / 0.012, 1)[:, None]
    echo = passband(echo, 250, 5000, 1)
    echo /= np.sqrt((echo ** 2).sum(axis=0))
    dry = sound if sound.ndim == 2 else np.stack([sound, sound], axis=1)
    wet = signal.fftconvolve(dry, echo, axes=0)
    wet[:len(dry)] += dry / wet_gain
    return wet * wet_gain


def k_weighted(sound):
    """Weight a sound by how well the ear hears its frequencies (ITU-R BS.1770, for 48 kHz)."""
    shelf = [1.53512485958697, -2.69169618940638, 1.19839281085285], [1, -1.69065929318241, 0.73248077421585]
    rumble = [1, -2, 1], [1, -1.99004745483398, 0.99007225036621]
    return signal.lfilter(*rumble, signal.lfilter(*shelf, sound, axis=0), axis=0)


def momentary_loudness(sound, window=0.4, hop=0.1):
    """The loudness of each window of 0.4 s, in LUFS."""
    power = k_weighted(sound) ** 2
    power = power.sum(axis=1) if power.ndim == 2 else power
    size, step = int(window * RATE), int(hop * RATE)
    energy = np.concatenate([[0], np.cumsum(np.concatenate([power, np.zeros(size)]))])
    starts = np.arange(0, max(len(power) - size, 0) + step, step)
    return -0.691 + 10 * np.log10((energy[starts + size] - energy[starts]) / size + 1e-12)


def loudness(sound):
    """Integrated loudness of music in LUFS."""
    blocks = momentary_loudness(sound)
    mean = lambda chosen: 10 * np.log10(np.mean(10 ** (chosen / 10)))
    blocks = blocks[blocks > -70]
    return mean(blocks[blocks > mean(blocks) - 10]) if len(blocks) else -99.0


def max_loudness(sound):
    """The loudest moment of an effect in LUFS."""
    return momentary_loudness(sound, hop=0.01).max()


def peak(sound):
    """The highest peak in dB, even if it is between two samples."""
    return 20 * np.log10(np.abs(signal.resample_poly(sound, 4, 1, axis=0)).max() + 1e-9)


def master(sound, target, measure, ceiling=-3):
    """Bring a sound to its target loudness. A soft limiter rounds off peaks above the ceiling, in dB."""
    limit = gain(ceiling - 0.5)
    knee = 0.7 * limit
    louder = sound * gain(target - measure(sound))
    for _ in range(4):
        excess = np.maximum(np.abs(louder) - knee, 0)
        tamed = np.sign(louder) * (np.abs(louder) - excess + (limit - knee) * np.tanh(excess / (limit - knee)))
        louder = louder * gain(min(target - measure(tamed), 2))
    return tamed


def write(path, sound, quality, **tags):
    """Write OGG Vorbis, whole or not at all. The same sound always gives the same file."""
    if np.abs(sound).max() >= 1:
        raise ValueError("it clips")
    with tempfile.TemporaryDirectory() as folder:
        wave = os.path.join(folder, "sound.wav")
        wavfile.write(wave, RATE, np.round(sound * 32767).astype(np.int16))
        comments = [part for tag, value in tags.items() for part in ("-c", f"{tag}={value}")]
        os.makedirs(os.path.dirname(path), exist_ok=True)
        subprocess.run(["oggenc", "-Q", "-s", "1", "-q", str(quality), *comments, "-o", wave + ".ogg", wave], check=True)
        shutil.move(wave + ".ogg", path)


def read(path):
    """The sound of a file, and the sample at which its loop starts, or 0 if it has no loop."""
    with tempfile.TemporaryDirectory() as folder:
        wave = os.path.join(folder, "sound.wav")
        subprocess.run(["oggdec", "-Q", "-o", wave, path], check=True)
        tags = subprocess.run(["vorbiscomment", "-l", path], check=True, capture_output=True, text=True).stdout
        starts = [line.partition("=")[2] for line in tags.splitlines() if line.startswith("LOOPSTART=")]
        return wavfile.read(wave)[1] / 32768, int(starts[0]) if starts else 0
