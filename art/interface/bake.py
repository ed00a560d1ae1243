"""Bakes all sprites of the interface into atlas pages and one list: python3 bake.py [folder]

Takes the drawings of icons.py and widgets.py and every SVG and PNG file below pictures/, which is drawn at twice its
size in units. Writes interface.png and large.png with premultiplied colour, and sprites.json, the same bytes each time.
Needs rsvg-convert (librsvg2-bin), python3-pil and python3-numpy.
"""
import io
import json
import re
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy
from PIL import Image

from draw import Sprite, box, disc
from icons import ICONS
from widgets import WIDGETS

HERE = Path(__file__).resolve().parent
SCALE = 2                # pixels for each unit
EDGE = 4                 # pixels around each sprite that repeat its outermost ones: neighbours never shine in, even when
                         # it is drawn at a quarter of its size
WIDTH = 2048
LARGE = 250_000          # with more pixels a sprite goes to the page that only celebrations need
MAGNIFIED = {"_large": 3}   # what is shown much larger than it is drawn, by the end of its name

# Second names of a picture, for tables and code.
ALSO = {}


def fillings():
    """Plain areas, and whole lines of the perforation, because nothing is repeated on the screen."""
    white = Sprite(8, 8, (3, 3, 3, 3)).add(box(0, 0, 8, 8, fill="#fff"))
    dusk = Sprite(8, 200).add(box(0, 0, 8, 200, fill="url(#dusk)"))
    colours = zip((0, .34, .72, 1), ("#4A2756", "#8F3F6C", "#E8745A", "#FFC08A"))
    dusk.defs.append('<linearGradient id="dusk" x2="0" y2="1">' + "".join(f'<stop offset="{at}" stop-color="{colour}"/>' for at, colour in colours) + "</linearGradient>")
    holes = dict(fill="#DDB382")
    return {"white": white, "dusk": dusk, "round": Sprite(64, 64, (31, 31, 31, 31)).add(disc(32, 32, 32, fill="#fff")),
            "perforation": Sprite(600, 8).add(*(box(x + 4, 0, 12, 8, 4, **holes) for x in range(0, 600, 20))),
            "perforation_v": Sprite(8, 140).add(*(box(0, y + 4, 8, 12, 4, **holes) for y in range(0, 140, 20)))}


def icons():
    """Chests are also shown large; there a full line would look coarse."""
    for name, draw in ICONS.items():
        for suffix, weight in (("", 1), ("_large", .5)) if name.startswith("chest") else (("", 1),):
            sprite = Sprite(weight=weight)
            draw(sprite)
            yield name + suffix, sprite


def drawings():
    """All sprites as (name, SVG text or PNG file)."""
    yield from ((name, sprite.text()) for name, sprite in [*icons(), *{**WIDGETS, **fillings()}.items()])
    for file in sorted((HERE / "pictures").rglob("*")):
        if file.suffix in (".svg", ".png"):
            yield file.stem, file.read_text() if file.suffix == ".svg" else file


def magnified(name):
    return next((factor for end, factor in MAGNIFIED.items() if name.endswith(end)), 1)


def render(name, drawing):
    """Its pixels with premultiplied colour."""
    if isinstance(drawing, Path):
        picture = Image.open(drawing)
    else:
        png = subprocess.run(["rsvg-convert", "--zoom", str(SCALE * magnified(name))], input=drawing.encode(), capture_output=True, check=True).stdout
        picture = Image.open(io.BytesIO(png))
    pixels = numpy.asarray(picture.convert("RGBA")).astype(numpy.uint16)
    pixels[..., :3] = (pixels[..., :3] * pixels[..., 3:] + 127) // 255
    return pixels.astype(numpy.uint8)


def cut(name, drawing):
    """One entry of the list: sizes in units, margins and borders as left, top, right, bottom."""
    pixels = render(name, drawing)
    height, width = pixels.shape[:2]
    rows, columns = (numpy.flatnonzero(pixels[..., 3].any(axis=axis)) for axis in (1, 0))
    if not len(rows):
        sys.exit(f"{name} is empty")
    left, top, right, bottom = columns[0], rows[0], columns[-1] + 1, rows[-1] + 1
    entry = {"size": [width / SCALE, height / SCALE],
             "margins": [int(side) / SCALE for side in (left, top, width - right, height - bottom)]}
    slices = isinstance(drawing, str) and re.search(r'data-slice="(.+?)"', drawing)
    if slices:
        above, after, below, before = (float(side) for side in slices[1].split())
        entry["borders"] = [before, above, after, below]
    return entry, pixels[top:bottom, left:right]


def pack(sprites):
    """Places them row by row, the highest first; returns the page and sets each entry's place."""
    x = y = row = 0
    places = []
    for name, (entry, pixels) in sorted(sprites.items(), key=lambda item: (-item[1][1].shape[0], -item[1][1].shape[1], item[0])):
        height, width = (-(-(side + 2 * EDGE) // EDGE) * EDGE for side in pixels.shape[:2])
        if x + width > WIDTH:
            x, y, row = 0, y + row, 0
        places.append((x, y, pixels))
        entry["place"] = [x + EDGE, y + EDGE, pixels.shape[1], pixels.shape[0]]
        x, row = x + width, max(row, height)
    page = numpy.zeros((y + row, WIDTH, 4), numpy.uint8)
    for x, y, pixels in places:
        framed = numpy.pad(pixels, ((EDGE, EDGE), (EDGE, EDGE), (0, 0)), "edge")
        page[y:y + framed.shape[0], x:x + framed.shape[1]] = framed
    return page


def main(folder=HERE.parent.parent / "content/sprites"):
    folder = Path(folder)
    folder.mkdir(parents=True, exist_ok=True)
    named = list(drawings())
    names = [name for name, _ in named] + [name for names in ALSO.values() for name in names]
    twice = sorted({name for name in names if names.count(name) > 1})
    if twice:
        sys.exit("More than one sprite is called " + ", ".join(twice))
    with ThreadPoolExecutor() as pool:
        sprites = dict(zip((name for name, _ in named), pool.map(lambda each: cut(*each), named)))

    entries = {}
    for page in ("interface", "large"):
        group = {name: sprite for name, sprite in sprites.items() if (sprite[1].size // 4 > LARGE) == (page == "large")}
        if not group:
            continue
        Image.fromarray(pack(group)).save(folder / f"{page}.png", compress_level=9)
        for name, (entry, _) in group.items():
            entries[name] = {"page": page, **entry}
            entries.update({other: entries[name] for other in ALSO.get(name, ())})
    lines = (f'  {json.dumps(name)}: {re.sub(r"[.]0(?=[],])", "", json.dumps(entries[name]))}' for name in sorted(entries))
    (folder / "sprites.json").write_text("{\n" + ",\n".join(lines) + "\n}\n")


if __name__ == "__main__":
    main(*sys.argv[1:])
