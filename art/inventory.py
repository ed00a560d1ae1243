"""Measures the total size of the baked files, and finds those that nothing uses."""
import json
import os
import re
import struct

from changes import CONTENT

TOP = os.path.dirname(CONTENT)
MAX_BYTES = 80_000_000                            # bytes
BAKED = (".glb", ".png", ".jpg", ".ogg")


def files(folder, extensions):
    for parent, _, names in sorted(os.walk(folder)):
        yield from (os.path.join(parent, name) for name in sorted(names) if name.endswith(extensions))


def source_files():
    """Yields all files that can name a baked file: content, and code except tests."""
    yield from (path for path in files(CONTENT, (".json", ".txt")) if not path.endswith("sprites/sprites.json"))
    for folder in ("engine", "game"):
        yield from files(os.path.join(TOP, folder), (".h", ".cpp"))


def quoted_names():
    """Returns all words in quotes, and a pattern for names that code puts together."""
    words, patterns = set(), [r"[A-Z]{2}@2x"]                                     # flags, by the country's code
    for path in source_files():
        with open(path, encoding="utf-8") as file:
            text = file.read().replace("\\", "")                                 # tables have strings that contain JSON
        words |= set(re.findall(r'(?<=")[\w/#{}:. -]+(?=")', text))
        if path.endswith(".txt"):
            words |= set(re.findall(r"\[ATLAS_\w+\] (\w+)", text))          # each language may have sprites of its own
        for start in re.findall(r'"(\w{2,})" \+ Text\(', text):                  # "board_" + Text(type), "score" + Text(2)
            patterns.append(start + (r"\w+" if start.endswith("_") else r"\d+"))
    for word in words:
        if re.fullmatch(r"\w{2,}[\w/]*[{]\d[\w:]*[}]\w*", word, re.ASCII):
            patterns.append(re.sub(r"\\[{]\d.*?\\[}]", r"\\w+", re.escape(word)))
    return words, re.compile("|".join(patterns) or "$^")


def unused():
    words, pattern = quoted_names()
    paths = {word.partition("#")[0] for word in words} | {"models/palette", "icon"}
    for path in files(CONTENT, BAKED):
        name = os.path.splitext(os.path.relpath(path, CONTENT))[0]
        base_name = re.sub(r"_\d$", "", name) if name.startswith("models/figures/") else name.removesuffix("_far")  # without variants
        if not name.startswith(("sprites/", "standins/")) and base_name not in paths and not pattern.fullmatch(name):
            yield name
    with open(os.path.join(CONTENT, "sprites/sprites.json"), encoding="utf-8") as file:
        sprites = json.load(file)
    drawings = {}
    for name, sprite in sprites.items():                                  # a drawing can have several names
        drawings.setdefault((sprite["page"], *sprite["place"]), []).append(name)
    for names in drawings.values():
        base_name = [re.sub("_(down|large|open)(?=_|$)", "", name) for name in names]  # states of a sprite, which the engine finds by itself
        if not any(each in words or pattern.fullmatch(each) for each in names + base_name):
            yield f"sprites#{names[0]}"


def texture_bytes(path):
    """Returns the size of a texture in the memory of the graphics card."""
    with open(path, "rb") as file:
        width, height = struct.unpack(">II", file.read(24)[16:])
    return width * height * 4


def report():
    total = sum(os.path.getsize(path) for path in files(CONTENT, BAKED))
    print(f"{'texture':32}{'bytes as drawn':>16}{'bytes':>10}")
    for path in files(CONTENT, ".png"):
        print(f"{os.path.relpath(path, CONTENT):32}{texture_bytes(path):16}{os.path.getsize(path):10}")
    print(f"all baked files together {total / 1e6:.1f} MB of {MAX_BYTES / 1e6:.0f}", "  too many" * (total > MAX_BYTES))
    unused_names = list(unused())
    print("\n  ".join([f"nothing uses these {len(unused_names)}", *unused_names]))
    return total <= MAX_BYTES


if __name__ == "__main__":
    report()
