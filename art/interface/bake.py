"""Bakes the interface's sprites into atlas pages and sprites.json: /usr/bin/python3 art/interface/bake.py [NAME…]

The sprites are drawn by icons.py, widgets.py, ranks.py and packs.py. Portraits come from art/world/portraits.py if it
has just drawn them; all others are copied from their current pages. Nothing is written unless something has changed or
a sprite is named.

The pages have premultiplied colours. The same drawings always give the same bytes.
Needs rsvg-convert (librsvg2-bin), python3-pil and python3-numpy.
"""
import io
import json
import os
import re
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy
from PIL import Image

sys.path.append(os.path.join(os.path.dirname(os.path.abspath(__file__)), ".."))
import changes
from draw import Sprite, box, disc
from icons import ICONS
from packs import PACKS
from ranks import RANKS
from widgets import WIDGETS

ART = Path(__file__).resolve().parent.parent
SPRITES = ART.parent / "content/sprites"
PORTRAITS = ART.parent / "build/art/portraits"   # portraits that aren't on a page yet
SCALE = 2                # pixels for each unit
# Each sprite has a border of this many pixels, which repeats its outermost ones. So its neighbours on the page never
# show, even if it is drawn at a quarter of its size.
PADDING = 4
WIDTH = 2048
MAX_HEIGHT = 4096        # pixels; every phone supports textures of this height
LARGE = 250_000          # sprites with more pixels go to the page "large", which is rarely needed
SOLD = "coins_", "keys_"    # sprites whose names begin like this are on the packs' page, as the shop sells them
MAGNIFIED = {"_large": 3}   # sprites whose names end like this are this many times larger than their drawings

# The faces that stand for players in lists, from the first to the 24th. Each player gets one at random. They aren't with
# the other faces, because the menu shows one of them.
HEADS = """courier baker diver gardener fox stargazer tubist beekeeper lamplighter clockmaker fishmonger painter mountaineer
           librarian astronaut knight magician pirate penguin cat robot owl frog panda""".split()

# The loading screen has its own copies of these sprites, such as "loading_panel". They are on a small page, which is
# loaded long before the others.
LOADING = "panel", "bar", "bar_buy", "mail", "star"

# Further names of sprites, for tables and code:
ALIASES = {"board_postcart": ("board_normal",)} | {f"face_{name}": (f"tx_icon{number:02}",) for number, name in enumerate(HEADS, 1)}
# for the screens of runners, boards and bonds
ALIASES |= {f"button_{tone}{state}": (f"button_{colour}{state}",) for state in ("", "_down")
            for tone, colour in (("go", "green"), ("buy", "yellow"), ("locked", "gray"), ("plum", "cla"))}
ALIASES |= {"inset": ("Character_Btn_Selected",), "springshoes": ("board_skill_icon_jump",), "dot": ("bond_point1",), "dot_on": ("bond_point2",)}
ALIASES |= {"chest_wood": ("A_box_ingame",), "chest_gold": ("A_box_ingame_super",)}
# for the collections
ALIASES |= {f"icon_{name}": (f"small_icon_{name}",) for name in ("Bracelet", "Headset", "Lollipop")}
# for the products in the shop
PRODUCTS = {"coin": "jinbi", "coins_few": "jinbi1", "coins_many": "jinbi2", "coins_parcel": "jinbi3",
            "coins_mailbag": "jinbi4", "coins_chest": "jinbi5", "coins_treasure": "jinbi6",
            "key": "diamond", "keys_few": "diamond1", "keys_many": "diamond2", "keys_parcel": "diamond3", "keys_mailbag": "diamond4",
            "keys_chest": "diamond5", "keys_treasure": "diamond6", "heart": "fb_icon_big", "gift": "buzhidao", "no_ads": "RemoveAd",
            "face_milkmaid": "samira", "face_magician": "speed", "face_pirate": "lunaver", "face_sweep": "slamdunk",
            "board_baguette": "starlightBoard"}
# for the rankings and their rewards
REWARDS = {"medal_1": "Rank_icon_place_first score_1", "medal_2": "Rank_icon_place_second score_2", "medal_3": "Rank_icon_place_third score_3",
           "chest_gold": "score_reward_1", "chest_silver": "score_reward_2", "chest_wood": "score_reward_3 normal_box",
           "gift": "score_reward_4", "coin": "box_icon_coin"}
# for the pages that explain a mode, and for the buttons that lead to other games
HOW_TO_PLAY = {"medal": "icon_score1", "coins_many": "icon_score2", "rank": "icon_score3", "rush": "icon_crazy1", "character": "icon_crazy3",
               "team": "icon_team1", "clock": "icon_team2", "star": "icon_team3", "trophy": "icon_team4"}
PROMOTIONS = {f"chip_{tone}{state}": f"promotion_download_btn{number}{state}" for state in ("", "_down")
              for number, tone in enumerate(("go", "buy", "video", "danger"), 1)}
# for the word of the day and the week's collectibles
WORDS = {"chest_silver": "sliver_box"} | {f"weekly_{number}": f"Exchange_icon{number:02}" for number in range(1, 7)}
for names in WORDS, PRODUCTS, REWARDS, HOW_TO_PLAY, PROMOTIONS:
    ALIASES |= {name: ALIASES.get(name, ()) + tuple(more.split()) for name, more in names.items()}


def plain_areas():
    """Returns plain areas, and a long line of perforation, because the game doesn't tile sprites."""
    white = Sprite(8, 8, (3, 3, 3, 3)).add(box(0, 0, 8, 8, fill="#fff"))
    dusk = Sprite(8, 200).add(box(0, 0, 8, 200, fill="url(#dusk)"))
    colours = zip((0, .34, .72, 1), ("#4A2756", "#8F3F6C", "#E8745A", "#FFC08A"))
    dusk.defs.append('<linearGradient id="dusk" x2="0" y2="1">' + "".join(f'<stop offset="{at}" stop-color="{colour}"/>' for at, colour in colours) + "</linearGradient>")
    return {"white": white, "dusk": dusk, "round": Sprite(64, 64, (31, 31, 31, 31)).add(disc(32, 32, 32, fill="#fff")),
            "perforation": Sprite(600, 8).add(*(box(x + 4, 0, 12, 8, 4, fill="#DDB382") for x in range(0, 600, 20)))}


def icons():
    """Yields all icons. Chests have a large version, too, whose outlines are thinner so that they don't look coarse."""
    for name, draw in ICONS.items():
        for suffix, weight in (("", 1), ("_large", .5)) if name.startswith("chest") else (("", 1),):
            sprite = Sprite(weight=weight)
            try:
                draw(sprite)
            except Exception as error:
                raise SystemExit(f"The icon {name}: {type(error).__name__} {error}") from error
            yield name + suffix, sprite


def drawings():
    """Returns all sprites but the portraits, as (name, SVG text)."""
    return [(name, sprite.svg()) for name, sprite in [*icons(), *{**WIDGETS, **RANKS, **PACKS, **plain_areas()}.items()]]


def magnification(name):
    return next((factor for end, factor in MAGNIFIED.items() if name.endswith(end)), 1)


def render(name, drawing):
    """Returns the pixels of a drawing, which is SVG text or a PNG file. Their colours are premultiplied."""
    if isinstance(drawing, str):
        drawing = io.BytesIO(subprocess.run(["rsvg-convert", "--zoom", str(SCALE * magnification(name))], input=drawing.encode(), capture_output=True,
                                            check=True).stdout)
    pixels = numpy.asarray(Image.open(drawing).convert("RGBA")).astype(numpy.uint16)
    pixels[..., :3] = (pixels[..., :3] * pixels[..., 3:] + 127) // 255
    return pixels.astype(numpy.uint8)


def trim(name, drawing):
    """Returns a sprite's entry in sprites.json, and its pixels without the clear margins.

    Sizes are in units. Margins and borders are in the order left, top, right, bottom.
    """
    pixels = render(name, drawing)
    height, width = pixels.shape[:2]
    rows, columns = (numpy.flatnonzero(pixels[..., 3].any(axis=axis)) for axis in (1, 0))
    if not len(rows):
        sys.exit(f"{name} is empty")
    left, top, right, bottom = columns[0], rows[0], columns[-1] + 1, rows[-1] + 1
    if right - left + 2 * PADDING > WIDTH or bottom - top + 2 * PADDING > MAX_HEIGHT:
        sys.exit(f"{name} is larger than a page")
    entry = {"size": [width / SCALE, height / SCALE],
             "margins": [int(side) / SCALE for side in (left, top, width - right, height - bottom)]}
    slices = isinstance(drawing, str) and re.search(r'data-slice="(.+?)"', drawing)
    if slices:
        slice_top, slice_right, slice_bottom, slice_left = (float(side) for side in slices[1].split())
        entry["borders"] = [slice_left, slice_top, slice_right, slice_bottom]
    return entry, pixels[top:bottom, left:right]


def pack(sprites):
    """Places sprites on a page, row by row, the highest first. Returns the page, and sets the `place` of each entry."""
    x = y = row = 0
    positions = []
    for name, (entry, pixels) in sorted(sprites.items(), key=lambda item: (-item[1][1].shape[0], -item[1][1].shape[1], item[0])):
        height, width = (-(-(side + 2 * PADDING) // PADDING) * PADDING for side in pixels.shape[:2])
        if x + width > WIDTH:
            x, y, row = 0, y + row, 0
        positions.append((x, y, pixels))
        entry["place"] = [x + PADDING, y + PADDING, pixels.shape[1], pixels.shape[0]]
        x, row = x + width, max(row, height)
    page = numpy.zeros((y + row, WIDTH, 4), numpy.uint8)
    for x, y, pixels in positions:
        framed = numpy.pad(pixels, ((PADDING, PADDING), (PADDING, PADDING), (0, 0)), "edge")
        page[y:y + framed.shape[0], x:x + framed.shape[1]] = framed
    return page


def portraits():
    """Returns two dicts by portrait: one has the page, the entry and the pixels, the other has the recipe hash."""
    index = SPRITES / "sprites.json"
    old_sprites = json.loads(index.read_text()) if index.exists() else {}
    new_list = PORTRAITS / "list.json"
    hashes = json.loads(new_list.read_text()) if new_list.exists() else \
        {file.partition("#")[2]: recipe_hash for file, recipe_hash in changes.read_hashes().items() if "#" in file}
    pages, found = {}, {}
    for name, recipe_hash in hashes.items():
        if (PORTRAITS / f"{name}.png").exists():
            entry, pixels = trim(name, PORTRAITS / f"{name}.png")
        elif name in old_sprites:
            page, entry = old_sprites[name]["page"], {key: value for key, value in old_sprites[name].items() if key not in ("page", "place")}
            if page not in pages:
                pages[page] = numpy.asarray(Image.open(SPRITES / f"{page}.png"))
            left, top, width, height = old_sprites[name]["place"]
            pixels = pages[page][top:top + height, left:left + width]
        else:
            sys.exit(f"{name} isn't drawn yet: art/bake sprites does it")
        kind = "heads" if name.removeprefix("face_") in HEADS else "boards" if name.startswith("board_") else "outfits" if name[-1].isdigit() else "faces"
        found[name] = kind, entry, pixels
    return found, hashes


def write(file, data):
    """Writes a file completely or not at all."""
    temporary = file.with_suffix(".half")
    temporary.write_bytes(data)
    temporary.replace(file)


def main(wanted):
    SPRITES.mkdir(parents=True, exist_ok=True)
    faces, portrait_hashes = portraits()
    new_hash = changes.recipe_hash("interface", ("bake",), portrait_hashes)
    if not wanted and not changes.changed("sprites/sprites.json", new_hash) and not list(PORTRAITS.glob("*.png")):
        return
    drawn = drawings()
    with ThreadPoolExecutor(3) as pool:
        trimmed = list(pool.map(lambda each: trim(*each), drawn))
    # Most popups show the rays, so these are on the heads' page, which the menu needs anyway.
    sprites = [(name, "ranks" if name in RANKS else "packs" if name in PACKS or name.startswith(SOLD) else "heads" if name == "rays" else "large" if pixels.size // 4 > LARGE else "interface", entry, pixels) for (name, _), (entry, pixels) in zip(drawn, trimmed)]
    sprites += [(f"loading_{name}", "loading", dict(entry), pixels) for name, _, entry, pixels in sprites if name in LOADING]
    sprites += [(name, *sprite) for name, sprite in faces.items()]
    names = [name for name, *_ in sprites] + [name for names in ALIASES.values() for name in names]
    duplicates = sorted({name for name in names if names.count(name) > 1})
    if duplicates:
        sys.exit("More than one sprite is called " + ", ".join(duplicates))
    unknown = [name for name in wanted if name not in names]
    if unknown:
        sys.exit("There is no sprite " + ", ".join(unknown))

    entries, pages = {}, {}
    for page in sorted({page for _, page, _, _ in sprites}):
        pages[page] = pack({name: (entry, pixels) for name, on, entry, pixels in sprites if on == page})
        if len(pages[page]) > MAX_HEIGHT:
            sys.exit(f"The page {page} would be {len(pages[page])} pixels high; {MAX_HEIGHT} is the most: give some of its sprites a page of their own")
    for name, page, entry, _ in sprites:
        entries |= {each: {"page": page, **entry} for each in (name, *ALIASES.get(name, ()))}
    for page, pixels in pages.items():
        file = SPRITES / f"{page}.png"
        if file.exists() and numpy.array_equal(numpy.asarray(Image.open(file)), pixels):
            continue                         # compressing an unchanged page again would take most of the time
        png = io.BytesIO()
        Image.fromarray(pixels).save(png, "PNG", compress_level=9)
        write(file, png.getvalue())
    lines = (f'  {json.dumps(name)}: {re.sub(r"[.]0(?=[],])", "", json.dumps(entries[name]))}' for name in sorted(entries))
    write(SPRITES / "sprites.json", ("{\n" + ",\n".join(lines) + "\n}\n").encode())
    changes.store_hashes({f"sprites#{name}": recipe_hash for name, recipe_hash in portrait_hashes.items()} | {"sprites/sprites.json": new_hash})
    for file in PORTRAITS.glob("*"):
        file.unlink()


if __name__ == "__main__":
    main(sys.argv[1:])
