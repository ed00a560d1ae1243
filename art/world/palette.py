"""All colours of the world, by name, and the small texture that has them all.

Each colour is a strip of the texture, from a dark end (towards plum) to a light end (towards cream). A face of a model
uses one strip, and the tone of each of its points is a height on that strip. So one texture gives every surface a
painted gradient.
"""
import struct
import zlib

# Add new colours at the end: exported models refer to a colour by its index here.
COLOURS = {
    # skin and hair
    "porcelain": "#FFD9BF", "peach": "#F6BB94", "honey": "#DE9A68", "amber": "#BC7748", "chestnut": "#8F5437",
    "umber": "#653B2B", "blush": "#F2897B", "lip": "#B8424F", "soot": "#33263A", "cocoa": "#633D30",
    "ginger": "#D9672F", "straw": "#E3B46B", "silver": "#BFB4BC",
    # cloth, paint and paper
    "cream": "#FFEED0", "paper": "#F6E6C6", "kraft": "#C8955F", "leather": "#8E5636", "raspberry": "#DB3566",
    "rose": "#F49AA2", "marmalade": "#F28432", "brick": "#B5503C", "grape": "#84469A", "lilac": "#AC8CD6",
    "navy": "#33417C", "sky": "#7CC7EC", "teal": "#178C8E", "mint": "#6FD6BC", "moss": "#7C9A48",
    "bottle": "#1D5F55", "pistachio": "#BFD98B", "brass": "#D39A4A", "steel": "#8C93AE", "iron": "#545069",
    # obstacles: jump over coral, roll under blue, run around plum
    "coral": "#F4593F", "blue": "#2F86DD", "plum": "#5E2F63", "aubergine": "#41264D",
    # pickups: nothing else is gold, and nothing else is magenta
    "gold": "#FFC820", "gold_rim": "#F79A12", "magenta": "#F32FA5",
    # ground, houses and plants
    "path": "#EFCFA6", "lawn": "#A8B858", "lawn_mown": "#BBC768", "kerb": "#F0D9B8", "pavement": "#D9B79C",
    "apricot": "#F8B47C", "sage": "#A3BF97", "lemon": "#F9E29A", "terracotta": "#D9714E", "slate": "#4B7286",
    "leaf": "#7FA54A", "hedge": "#4F8A55", "rock": "#6B4E77", "rock_warm": "#93607A", "timber": "#B0713F",
    "plank": "#D39C68", "driftwood": "#D3D6C6", "driftwood_old": "#B9C4BC", "lagoon": "#2CB7B4", "shell": "#FFE3D6",
    "white_wash": "#FFF6EA",
    # the horizon
    "haze": "#E8A48C", "haze_far": "#F6C19B", "dusk": "#5A2E68", "dusk_far": "#7C3F74", "mist": "#9FD3CF",
    "cloud": "#FFF1DC",
    # things that glow
    "lamp": "#FFF2C2", "window": "#FFD37A", "ember": "#FF8B3A", "crystal": "#63F0DC", "white": "#FFFFFF",
    "ink": "#2A1C33", "cascade": "#8FDCE8",
}

# How much a colour glows without the sun: with 1, it always has its full brightness.
EMISSION = {"lamp": 1, "window": .85, "ember": 1, "crystal": .85, "gold": .8, "gold_rim": .7, "magenta": .5, "white": .8,
            "ink": .3, "cascade": .55}

# Other colours for a city's models. Each entry has a palette and a material of the same name. A value without "#" is
# the name of another colour, which is used with its emission.
PALETTE_SWAPS = {
    "winter": {"lawn": "#C9D6EE", "lawn_mown": "#DCE6F6", "path": "#AEB4D6", "pavement": "#EEF2FC", "kerb": "#FAFAFF", "leaf": "#E4EEF8",
               "brick": "#F4F6FF", "terracotta": "#E8EEFC", "slate": "#D2E0F6", "hedge": "#F0F6FA", "steel": "#6A7096",
               "apricot": "#E8956A", "rose": "#D9788E", "sage": "#6FA08E", "lemon": "#EDC677", "cream": "#F2DCC0"},
    "harbour": {"lagoon": "#1E3C80", "sky": "window", "driftwood": "#B4A6A8", "driftwood_old": "#9C90A0", "rose": "#9A5A86",
                "lemon": "#A88E78", "shell": "#7C7CAE", "mint": "#4A86A8", "apricot": "#A8685E", "white_wash": "#B0B0D8",
                "terracotta": "#70405E", "teal": "#1C5878", "slate": "#34467A", "path": "#6A6488", "hedge": "#2C5A62", "plank": "#8E6A62"}}

STRIP_WIDTH, STRIP_COUNT, STRIP_HEIGHT = 4, 96, 32  # the width of a strip in pixels, the number of strips, and their height
PLUM, CREAM = (.29, .12, .36), (1, .95, .80)


def rgb(code):
    return tuple(int(code[i:i + 2], 16) / 255 for i in (1, 3, 5))


def mix(a, b, fraction):
    return tuple(x + (y - x) * fraction for x, y in zip(a, b))


def uv(colour, tone):
    """Returns the texture coordinates of a colour. Tone 0 is the dark end of its strip, 1 the light end."""
    return (list(COLOURS).index(colour) + .5) / STRIP_COUNT, (.5 + min(max(tone, 0), 1) * (STRIP_HEIGHT - 1)) / STRIP_HEIGHT


def strip_colour(colour, tone):
    base = rgb(COLOURS.get(colour, colour))
    if tone < .5:
        deep = mix(tuple(c * .74 for c in base), PLUM, .16)
        return mix(deep, base, tone * 2)
    return mix(base, CREAM, .34 * (tone * 2 - 1))


def write(path, swap=""):
    """Writes the palette as a PNG file. Its alpha is how much the sun matters."""
    rows = []
    for y in reversed(range(STRIP_HEIGHT)):
        row = bytearray([0])
        for name in list(COLOURS) + ["white"] * (STRIP_COUNT - len(COLOURS)):
            name = PALETTE_SWAPS.get(swap, {}).get(name, name)
            pixel = [*strip_colour(name, y / (STRIP_HEIGHT - 1)), 1 - EMISSION.get(name, 0)]
            row += bytes(round(c * 255) for c in pixel) * STRIP_WIDTH
        rows.append(bytes(row))

    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    header = struct.pack(">IIBBBBB", STRIP_COUNT * STRIP_WIDTH, STRIP_HEIGHT, 8, 6, 0, 0, 0)
    with open(path, "wb") as file:
        file.write(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header)
                   + chunk(b"IDAT", zlib.compress(b"".join(rows), 9)) + chunk(b"IEND", b""))
