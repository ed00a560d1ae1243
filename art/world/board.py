"""Builds boards from descriptions: an outline, a bend, a painted deck, and things that are mounted on it. Boards float on
two rings of light.

The nose points to -Y. Positions on the deck are (x, y), and the middle of the board is at (0, 0).
"""
import json
import os
from dataclasses import dataclass
from math import cos, pi, sin

import palette
from shape import ball, block, build, curve, lathe, loft, merge, plate, ring, tube

LENGTH, WIDTH, ROWS = 15.0, 5.4, 12          # the size of a board without scaling, and the number of sections along it

# The widths from nose to tail, as fractions of WIDE. They are closer together near the ends, so that these can be round.
OUTLINES = {
    "plank": (.12, .68, .98, 1, 1, 1, .98, .68, .12),
    "drop": (.04, .34, .72, .96, 1, .92, .76, .58, .30),
    "leaf": (.02, .30, .74, 1, 1, .80, .46, .18, .02),
    "fish": (.05, .42, .82, 1, .92, .64, .40, .72, .95),
    "tray": (.55, .92, 1, 1, 1, 1, 1, .92, .55),
    "violin": (.10, .52, .76, .62, .54, .78, 1, .74, .12),
    "bar": (1, 1, 1, 1, 1, 1, 1, 1, 1),
    "iron": (.06, .46, .80, .96, 1, 1, 1, 1, .94),
    "loaf": (.10, .58, .86, .97, 1, .97, .86, .58, .10),
    "pencil": (.04, .40, .92, 1, 1, 1, 1, 1, .96),
    "keyhole": (.30, .86, 1, .72, .42, .50, .66, .84, .94),
    "canoe": (.02, .34, .74, .96, 1, .96, .74, .34, .02),
    "pennant": (1, .97, .88, .76, .62, .48, .32, .14, .02),
    "wedge": (.02, .10, .26, .42, .56, .70, .84, .95, 1),
    "guitar": (.26, .26, .24, .26, .78, .64, .98, .96, .30),
    "round": (.10, .52, .83, .97, 1, .97, .83, .52, .10),
    "shark": (.03, .40, .78, 1, .96, .74, .46, .26, .98),
    "manta": (.16, .40, .86, 1, .62, .26, .12, .07, .04),
    "snout": (.30, .42, .44, .52, .96, 1, .86, .50, .08),
    "hand": (.04, .62, .30, .20, .24, .30, .42, .96, .30),
    "trumpet": (.24, .20, .20, .24, .26, .30, .40, .66, 1),
    "bottle": (.34, .40, .62, .94, 1, 1, 1, .94, .60),
    "cloud": (.30, .78, .66, .94, .82, 1, .78, .84, .30),
    "comet": (.20, .74, 1, .92, .72, .56, .42, .26, .06),
    "bolt": (.05, .44, .66, .70, .62, .70, .60, .40, .04),
    "ticket": (1, 1, 1, .82, .74, .82, 1, 1, 1),
    "fly": (.16, .34, .30, .22, .18, .16, .14, .12, .06),
    "crown": (1, .98, .94, .90, .86, .84, .84, .86, .90),
}


@dataclass
class Board:
    name: str
    outline: str = "plank"
    length: float = 1.0
    width: float = 1.0
    bend: float = 1.2                  # how far nose and tail rise
    deck: str = "teal"
    paint: str = "cream"
    edge: str = "brass"
    pattern: str = "plain"             # a name of PATTERNS
    light: str = "lamp"                # the colour of the rings on which it floats
    mounts: tuple = ()                 # (kind, settings...) of MOUNTS
    sway: tuple = (0, 0)               # how far its middle line is to the side, from nose to tail
    thickness: float = 1.0


# Functions from (section from nose to tail, 0 to 11; strip across, 0 to 5) to a colour: 0 is `deck`, 1 is `paint`, 2 is
# `edge`.
PATTERNS = {
    "plain": lambda along, across: 0,
    "stripe": lambda along, across: across in (2, 3),
    "rails": lambda along, across: across in (1, 4),
    "bands": lambda along, across: along % 4 < 2,
    "halves": lambda along, across: along < 6,
    "sides": lambda along, across: across < 3,
    "chequer": lambda along, across: (along // 2 + across) % 2 == 0,
    "arrow": lambda along, across: (along + abs(across * 2 - 5) // 2) % 5 < 2,
    "tip": lambda along, across: along < 3 or along > 8,
    "nose": lambda along, across: 2 * (along < 2) or (along < 4),
    "tail": lambda along, across: along > 8,
    "frame": lambda along, across: along in (0, 11) or across in (0, 5),
    "grid": lambda along, across: along % 2 == 0 or across in (0, 5),
    "ticks": lambda along, across: across == 0 or (across == 1 and along % 2),
    "pencil": lambda along, across: 2 * (along < 1) or (along < 3) or (across in (1, 4) and along < 11),
    "rind": lambda along, across: 2 * (across in (0, 5)) or along in (0, 11),
    "quill": lambda along, across: across in (2, 3) and along > 2 or 2 * (along % 3 == 2),
}


def centre(b, fraction):
    """How far to the side the board's middle line is. `fraction` is 0 at the nose and 1 at the tail."""
    position = fraction * (len(b.sway) - 1)
    i = min(int(position), len(b.sway) - 2)
    return b.sway[i] + (b.sway[i + 1] - b.sway[i]) * (position - i)


def rise(b, y):
    """The height of the deck at `y`."""
    return b.bend * abs(2 * y / LENGTH / b.length) ** 2.6 + .86 * b.thickness


def hull(b):
    """The board itself: a skin over 13 cross-sections, which have six strips of deck, the edges and the belly."""
    widths = [p.x for p in curve([(w, 0, 0) for w in OUTLINES[b.outline]], ROWS)]
    rings = []
    for i, width in enumerate(widths):
        half, y = max(width, .04) * WIDTH / 2 * b.width, -cos(pi * i / ROWS) / 2 * LENGTH * b.length
        up, x = rise(b, y), centre(b, i / ROWS)
        deck = [(x + half * (1 - k / 3), y, up) for k in range(7)]
        edge = half + .16 * min(1, width * 4)
        rings.append(deck + [(x - edge, y, up - .31 * b.thickness), (x - half * .82, y, up - .86 * b.thickness),
                             (x + half * .82, y, up - .86 * b.thickness), (x + edge, y, up - .31 * b.thickness)])

    def colour(row, side):
        return (b.deck, b.paint, b.edge)[int(PATTERNS[b.pattern](row, 10 - side))] if side > 4 else b.edge
    return loft([points[:1] + points[:0:-1] for points in rings], colour).shade(.45, .85)


def rings_of_light(b):
    light = lathe([(.9, -.5), (1.35, -.9), (1.9, -.5), (1.5, -.1), (.9, -.5)], b.light, 10, caps=(False, False))
    return merge(light.copy().move(centre(b, .5 + side * .26), side * LENGTH * b.length * .26) for side in (-1, 1))


# ---------------------------------------------------------------- mounts: each takes the board and its settings

def on_deck(b, part, x, y):
    return part.move(x, y, rise(b, y))


def dots(b, colour, size, *positions):
    """Low round things, such as slices, seeds, nails and jewels."""
    return merge(on_deck(b, lathe([(size / 2, -.1), (size * .44, size * .14), (0, size * .18)], colour, 8 if size > 1 else 6,
                                  caps=(False, False)).shade(.3, 1), x, y) for x, y in positions)


def balls(b, colour, size, *positions):
    return merge(on_deck(b, ball(size, colour, 6, 4).shade(.2, 1), x, y) for x, y in positions)


def bars(b, colour, size, *positions):
    """Blocks on the deck, such as strings, lines, keys and squares."""
    return merge(on_deck(b, block(size, colour).shade(.4, .9), x, y) for x, y in positions)


def shape_on(b, colour, shape, x, y, thickness=.35):
    return on_deck(b, plate(shape, thickness, colour).shade(.4, 1), x, y)


def star(b, colour, size, x=0, y=0):
    return shape_on(b, colour, [(r * size * sin(pi * i / 5), -r * size * cos(pi * i / 5)) for i in range(10) for r in [(1, .45)[i % 2]]], x,
                    y)


def fins(b, colour):
    return plate([(0, 0), (2.6, 0), (3.1, 2.4), (2.2, 2.2)], .4, colour, .1).rotate(x=90, z=90).move(1.3, 3.4, 1.4).both_sides()


def dorsal(b, colour, y=0, size=1.0):
    return on_deck(b, plate([(-1.8 * size, 0), (1.6 * size, 0), (2.4 * size, 3.4 * size), (.6 * size, 2.4 * size)], .5, colour,
                            .1).rotate(x=90, z=90).move(.25), 0, y)


def mast(b, cloth):
    """A toy sail at the nose."""
    sail = [[(x, y, z) for x, y in ((.06, -5.4 + .1 * i), (.06, -1.2 - .95 * i), (-.06, -1.2 - .95 * i), (-.06, -5.4 + .1 * i))]
            for i in range(5) for z in [2.4 + i * 1.5]]
    return tube([(0, -5.5, 1), (0, -5.3, 9)], .2, "leather", 6) + loft(sail, lambda row, _: (cloth, "cream")[row % 2])


def horn(b, metal):
    return lathe([(.25, 0), (.4, 1.2), (1.2, 2.2), (1.0, 2.1), (0, 1.2)], metal, 10).rotate(x=62).move(1.1, -5.4, 1.6)


def eyes(b, colour, y=-4.6, x=1.0, size=1.5):
    eye = ball((size, size, size * .5), colour, 8, 4) + ball((size * .5, size * .5, size * .4), "ink", 6, 4).move(.1, -.2, size * .17)
    return on_deck(b, eye, x, y).both_sides()


def wings(b, colour, y, length, width, sweep=0.0, lift=.3, below=0.0):
    """Flat wings on both sides. `below` lowers them, for wings that grow out of the board's edge."""
    return on_deck(b, plate([(.4, -width / 2), (length * .8, -width * .4 + sweep), (length, sweep), (length * .8, width * .4 + sweep), (.4, width / 2)],
                            .3, colour).rotate(y=-lift * 30), 0, y).move(z=-below).both_sides()


def flame(b, colour="ember"):
    return merge(lathe([(.9 * size, 0), (1.1 * size, 1 * size), (0, 3.4 * size)], colour,
                       7).rotate(x=-90).move(x, LENGTH * b.length / 2 - .3, rise(b, 7) - .4) for x, size in ((0, 1.1), (-1.3, .7), (1.3, .7)))


def roll(b, colour, y, radius=1.1):
    """Something rolled up across the deck."""
    return on_deck(b, lathe([(radius, -2.6 * b.width), (radius, 2.6 * b.width)], colour, 8).rotate(y=90).shade(.2, 1), 0, y).move(z=radius * .7)


def stick(b, colour, a, c, thickness=.3, tip=""):
    """A paddle, a quill or a drumstick that lies on the deck."""
    rod = tube([(a[0], a[1], rise(b, a[1]) + .5), (c[0], c[1], rise(b, c[1]) + .5)], thickness, colour, 5, side=(0, 0, 1))
    return rod + ball((2, 2.6, .6), tip, 7, 4).move(c[0], c[1], rise(b, c[1]) + .5) if tip else rod


def pillow(b, colour):
    return on_deck(b, ball((4.8, 2.6, 1.5), colour, 10, 5, 3).shade(.3, 1), 0, -4.8).move(z=.5)


def teeth(b, colour, count=13):
    """The teeth of a comb, which point to the side."""
    return merge(on_deck(b, block((4, .55, .8), colour).shade(.4, .9), -.7, (i - (count - 1) / 2) * LENGTH * b.length * .9 / count).move(z=-.8)
                 for i in range(count))


def runners(b, colour):
    """The runners of a sled, which curl up in front."""
    path = curve([(0, 7, -.4), (0, -4, -.4), (0, -7.6, .4), (0, -8.6, 2.2), (0, -7.6, 3.2)], 7)
    return tube(path, .45, colour, 5).move(2.2, 0, .2).both_sides()


def points(b, colour, jewel):
    """The points of a crown, at the nose."""
    spikes = merge(plate([(-1.1, 0), (1.1, 0), (0, -2.8)], .9, colour).move(x, -7.2 * b.length, rise(b, -7.2) - .9)
                   + ball(1.1, jewel, 6, 4).move(x, -7.2 * b.length - 2.9, rise(b, -7.2) - .4)
                   for x in (-2, 0, 2))
    return spikes


MOUNTS = {make.__name__: make for make in (dots, balls, bars, star, fins, dorsal, mast, horn, eyes, wings, flame, roll, stick, pillow,
                                           teeth, runners, points)}
MOUNTS["shape"] = shape_on


# ---------------------------------------------------------------- the boards, in the order of HelmType

def grid(xs, ys):
    return [(x, y) for x in xs for y in ys]


BOARDS = (
    Board("postcart", "plank", deck="kraft", paint="cream", edge="raspberry", pattern="rails"),
    Board("seadrop", "drop", deck="teal", paint="cream", edge="navy", pattern="stripe", mounts=(("fins", "coral"),)),
    Board("leaf", "leaf", length=1.06, width=1.1, bend=2.0, deck="marmalade", paint="brick", edge="lemon", pattern="arrow"),
    Board("mackerel", "fish", deck="slate", paint="mint", edge="silver", pattern="bands", mounts=(("eyes", "cream"),)),
    Board("tea_tray", "tray", length=.84, width=1.2, bend=.7, deck="plum", paint="rose", edge="brass", pattern="tip"),
    Board("fiddle", "violin", width=1.15, bend=.5, deck="terracotta", paint="marmalade", edge="leather", pattern="stripe"),
    Board("racer", "drop", length=1.08, width=.9, deck="coral", paint="cream", edge="navy", pattern="chequer", mounts=(("horn", "brass"),)),
    Board("dinghy", "plank", bend=1.8, deck="plank", paint="timber", edge="blue", pattern="bands", mounts=(("mast", "coral"),)),
    Board("ironing_board", "iron", length=1.1, width=.95, bend=.2, deck="mint", paint="cream", edge="steel", pattern="bands",
          mounts=(("shape", "steel", [(-1, 1.4), (1, 1.4), (.9, -.4), (0, -1.6), (-.9, -.4)], 0, -4.2, .9),
                  ("stick", "raspberry", (0, -4.8), (0, -3.2), .35))),
    Board("plank", "bar", length=1.05, width=.72, bend=.2, deck="plank", paint="kraft", edge="timber", pattern="stripe",
          mounts=(("dots", "iron", .7, *grid((-1.2, 1.2), (-7, 7))), ("dots", "leather", 1.3, (.6, -2.6), (-.7, 3)))),
    Board("baguette", "loaf", length=1.14, width=.84, bend=.8, deck="ginger", paint="straw", edge="amber", pattern="bands", thickness=1.7,
          mounts=(("shape", "straw", [(-1.6, -.8), (1.6, .1), (1.6, .8), (-1.6, -.1)], 0, -3.8),
                  ("shape", "straw", [(-1.6, -.8), (1.6, .1), (1.6, .8), (-1.6, -.1)], 0, 0),
                  ("shape", "straw", [(-1.6, -.8), (1.6, .1), (1.6, .8), (-1.6, -.1)], 0, 3.8))),
    Board("pencil", "pencil", length=1.2, width=.62, bend=.1, deck="marmalade", paint="straw", edge="ink", pattern="pencil", thickness=1.4,
          mounts=(("bars", "silver", (3.5, 1.4, .25), (0, 6.6)), ("bars", "rose", (3.1, 1.5, .5), (0, 8.1)))),
    Board("keyhole", "keyhole", width=1.1, bend=.4, deck="brass", paint="straw", edge="leather", pattern="frame",
          mounts=(("dots", "ink", 2.6, (0, -3.6)), ("shape", "ink", [(-.5, 0), (.5, 0), (1.1, 4.4), (-1.1, 4.4)], 0, -3.2, .2))),
    Board("feather", "leaf", length=1.16, width=.82, bend=2.4, deck="cream", paint="sky", edge="lilac", pattern="quill",
          mounts=(("stick", "white", (0, -5), (0, 9.4), .24),)),
    Board("ladder", "bar", length=1.08, width=.86, bend=0, deck="ink", paint="ink", edge="soot", thickness=.3,
          mounts=(("bars", "raspberry", (.9, 16, 1.1), (-2.2, 0), (2.2, 0)),
                  ("bars", "cream", (4.4, 1, .9), *grid((0,), (-6.6, -4, -1.3, 1.3, 4, 6.6))))),
    Board("canoe", "canoe", length=1.16, width=.9, bend=3.0, deck="leather", paint="plank", edge="bottle", pattern="bands",
          mounts=(("stick", "plank", (-1.6, 5.4), (1.2, -3.4), .25, "cream"),)),
    Board("sled", "bar", length=.88, width=.92, bend=0, deck="raspberry", paint="cream", edge="brick", pattern="rails",
          mounts=(("runners", "steel"),)),
    Board("pennant", "pennant", length=1.16, width=1.36, bend=.9, deck="grape", paint="cream", edge="lilac", pattern="frame", light="crystal",
          mounts=(("star", "cream", 1.7, 0, -3.8), ("stick", "brass", (-4.2, -7.8), (4.2, -7.8), .4))),
    Board("rail", "bar", length=1.1, width=.34, bend=.2, deck="steel", paint="silver", edge="iron", pattern="stripe",
          mounts=(("bars", "timber", (6, 1.7, .6), *grid((0,), (-6.2, -3.1, 0, 3.1, 6.2))),
                  ("bars", "silver", (.6, 16, .9), (-1.5, 0), (1.5, 0)))),
    Board("door", "bar", length=1.0, width=1.02, bend=.1, deck="bottle", paint="teal", edge="hedge", pattern="frame",
          mounts=(("bars", "teal", (1.7, 4.4, .35), *grid((-1.2, 1.2), (-3.6, 3.6))), ("balls", "brass", 1.1, (2, .2)),
                  ("bars", "brass", (2, .6, .4), (0, 0)))),
    Board("guitar", "guitar", length=1.14, width=1.16, bend=.2, deck="marmalade", paint="ginger", edge="cocoa", pattern="tail",
          mounts=(("dots", "ink", 2.2, (0, 2.6)), ("bars", "cream", (.16, 11.4, .4), (-.35, -1.4), (0, -1.4), (.35, -1.4)),
                  ("bars", "cocoa", (2.2, .6, .5), (0, 4.6)))),
    Board("piano_lid", "drop", width=1.25, bend=.3, deck="navy", paint="navy", edge="ink", sway=(-.5, -.2, .1, 0, 0),
          mounts=(("bars", "white", (5.6, 2.4, .35), (0, 5.2)),
                  ("bars", "ink", (.36, 1.5, .7), *grid((-2.2, -1.5, -.3, .4, 1.1, 2.2), (4.8,))))),
    Board("chocolate", "bar", length=.98, width=.96, bend=.1, deck="cocoa", paint="umber", edge="umber", pattern="grid",
          mounts=(("bars", "chestnut", (1.9, 1.9, .6), *grid((-1.2, 1.2), (-5.8, -3.4, -1, 1.4))),
                  ("bars", "silver", (5.5, 1.2, .6), (0, 3.6)), ("bars", "raspberry", (5.6, 3.6, .5), (0, 5.8)))),
    Board("banana", "canoe", length=1.14, width=.82, bend=1.7, deck="lemon", paint="straw", edge="straw", pattern="rails",
          sway=(1.8, .4, -.7, -.9, -.7, .4, 1.8), thickness=1.3,
          mounts=(("balls", "cocoa", 1.1, (1.7, -8.4), (1.7, 8.4)),)),
    Board("rocket", "iron", length=1.06, width=.86, bend=.5, deck="cream", paint="coral", edge="steel", pattern="nose",
          mounts=(("wings", "coral", 5.6, 4.2, 3.2, 1.4, 0), ("dots", "sky", 1.9, (0, -1.6)), ("flame",))),
    Board("paper_plane", "wedge", length=1.1, width=1.5, bend=.2, deck="white_wash", paint="sky", edge="navy", pattern="frame",
          mounts=(("bars", "paper", (.5, 12, 1.3), (0, 1.4)), ("bars", "sky", (.3, 9, .2), (-1.3, 3), (1.3, 3)))),
    Board("ruler", "bar", length=1.2, width=.6, bend=0, deck="straw", paint="cocoa", edge="plank", pattern="ticks",
          mounts=(("dots", "cream", 1.3, (.3, 8)), ("bars", "cocoa", (1.1, .2, .1), *grid((-.2,), (-6, -3, 0, 3, 6))))),
    Board("mattress", "tray", length=.96, width=1.12, bend=.4, deck="white_wash", paint="sky", edge="slate", pattern="rails", thickness=1.9,
          mounts=(("pillow", "rose"), ("dots", "slate", .7, *grid((-1.3, 1.3), (-1.6, 1.6, 4.8))))),
    Board("drumhead", "round", length=.72, width=1.92, bend=.1, deck="cream", paint="raspberry", edge="raspberry", pattern="frame",
          light="ember", thickness=1.5,
          mounts=(("star", "raspberry", 2.4), ("stick", "plank", (-2.6, 4.4), (1.4, -3.6), .25, "cream"),
                  ("stick", "plank", (2.6, 4.4), (-1.4, -3.6), .25, "cream"))),
    Board("turtle", "round", length=.86, width=1.35, bend=.2, deck="bottle", paint="teal", edge="cream", pattern="frame", thickness=1.5,
          mounts=(("wings", "mint", -3.4, 6.2, 2.6, 1.8, 0, .9), ("wings", "mint", 3.6, 5, 2.2, 1.4, 0, .9),
                  ("balls", "mint", 3.2, (0, -7)), ("dots", "mint", 2, (0, -3.4), (-1.7, -.9), (1.7, -.9), (0, 1.4)))),
    Board("shark", "shark", length=1.1, width=1.0, bend=.9, deck="slate", paint="navy", edge="white", pattern="stripe",
          mounts=(("dorsal", "navy", .6, 1.15), ("eyes", "white", -5.2, 1.3, 1.2), ("wings", "navy", -1.2, 5, 2.4, 2.2, 0, .7))),
    Board("manta", "manta", length=1.1, width=1.9, bend=1.0, deck="navy", paint="sky", edge="white", pattern="tip",
          mounts=(("eyes", "cream", -6, 1.3, 1.2), ("dots", "sky", 1, *grid((-2.2, 2.2), (-3, -1.2))))),
    Board("gator", "snout", length=1.14, width=1.0, bend=.8, deck="bottle", paint="hedge", edge="cream", pattern="stripe",
          mounts=(("eyes", "lamp", -2.4, 1.1, 1.4), ("dots", "hedge", 1.8, (0, 1.6)),
                  ("bars", "white", (.4, .4, .7), *grid((-1.2, 1.2), (-6.2, -4.6))))),
    Board("melon", "loaf", length=.94, width=1.2, bend=1.3, deck="raspberry", paint="white_wash", edge="hedge", pattern="rind",
          mounts=(("dots", "ink", .7, (-.9, -4), (.9, -3), (-.5, -1), (1, .6), (-1, 2.2), (.5, 4)),)),
    Board("pizza", "wedge", length=.98, width=1.5, bend=.5, deck="lemon", paint="ginger", edge="amber", pattern="tail",
          mounts=(("dots", "brick", 1.7, (0, -2.6), (-1.2, .6), (1.3, 2), (-.6, 3.6)),
                  ("dots", "hedge", .8, (.5, -.4), (-1.9, 3), (2.2, 4)), ("roll", "ginger", 6.8, .9))),
    Board("sardine_tin", "tray", length=.88, width=1.1, bend=0, deck="silver", paint="marmalade", edge="brick", pattern="frame", thickness=1.4,
          mounts=(("roll", "steel", -5.8, 1),
                  ("shape", "slate", [(-.7, -3.4), (.7, -3.4), (.7, 2.4), (0, 3), (.9, 4.2), (-.9, 4.2), (0, 3), (-.7, 2.4)], -1.4, .6),
                  ("shape", "teal", [(-.7, -3.4), (.7, -3.4), (.7, 2.4), (0, 3), (.9, 4.2), (-.9, 4.2), (0, 3), (-.7, 2.4)], 1.4, .6))),
    Board("clock_hand", "hand", length=1.18, width=1.0, bend=.3, deck="aubergine", paint="grape", edge="brass", pattern="stripe",
          mounts=(("dots", "brass", 2.8, (0, 5.6)), ("dots", "lamp", 1.2, (0, 5.6)))),
    Board("comb", "bar", length=1.04, width=.4, bend=.2, deck="lilac", paint="cream", edge="grape", pattern="stripe", sway=(1.9, 1.9),
          mounts=(("teeth", "lilac"),)),
    Board("trumpet", "trumpet", length=1.14, width=1.3, bend=.2, deck="brass", paint="straw", edge="leather", pattern="stripe", thickness=1.5,
          mounts=(("balls", "cream", 1.1, (0, -3.2), (0, -1.6), (0, 0)),
                  ("shape", "leather", [(x, y * .4) for x, y in ring(2.6, 2.6, 10)], 0, 7.2))),
    Board("lantern", "bottle", width=1.0, bend=.3, deck="lamp", paint="iron", edge="iron", pattern="tip", light="ember",
          mounts=(("bars", "iron", (.4, 8, .4), (-1.3, .6), (1.3, .6)), ("balls", "ember", 2, (0, 1)))),
    Board("cloud", "cloud", width=1.35, bend=.4, deck="cloud", paint="sky", edge="lilac", pattern="frame", thickness=1.7, light="sky",
          mounts=(("balls", "white", 3, (-2.2, -3.2), (2.3, -1.4), (-2.4, 2), (2, 4.4)),)),
    Board("comet", "comet", length=1.16, width=1.1, bend=.5, deck="lamp", paint="crystal", edge="teal", pattern="tail", light="crystal",
          mounts=(("star", "teal", 1.9, 0, -4), ("wings", "crystal", 4.6, 2.6, 1.4, 4.4, 0))),
    Board("lightning", "bolt", length=1.16, width=1.15, bend=.3, deck="lemon", paint="marmalade", edge="marmalade", pattern="frame",
          sway=(-2, .5, 1.9, -1.7, -.3, 1.8), light="lamp"),
    Board("book", "bar", length=.84, width=1.36, bend=.1, deck="paper", paint="paper", edge="raspberry",
          mounts=(("bars", "leather", (.3, 12.4, .2), (0, 0)),
                  ("bars", "pavement", (2.4, .35, .1), *grid((-1.8, 1.8), (-4, -2.4, -.8, .8, 2.4))),
                  ("bars", "teal", (.6, 15, .25), (1, 1)))),
    Board("newspaper", "bar", length=.98, width=1.1, bend=.6, deck="peach", paint="peach", edge="brick",
          mounts=(("bars", "ink", (4.6, .9, .12), (0, -5.6)), ("bars", "slate", (2, 3, .12), (-1.3, -2.8)),
                  ("bars", "slate", (1.9, .3, .1), *grid((1.4,), (-3.8, -2.8, -1.8))),
                  ("bars", "slate", (1.9, .3, .1), *grid((-1.3, 1.4), (0, 1.2, 2.4, 3.6))), ("roll", "peach", 6.4, .8))),
    Board("envelope", "bar", length=.86, width=1.3, bend=.2, deck="white_wash", paint="cream", edge="navy",
          mounts=(("shape", "paper", [(-3.3, -6.2), (3.3, -6.2), (0, .4)], 0, 0, .3), ("dots", "raspberry", 2.2, (0, .2)),
                  ("bars", "raspberry", (1, .6, .15), *grid((-2.9, 2.9), (-4, -1.2, 1.6, 4.4))),
                  ("bars", "navy", (1, .6, .15), *grid((-2.9, 2.9), (-5.4, -2.6, .2, 3, 5.8))))),
    Board("ticket", "ticket", width=1.1, bend=.5, deck="teal", paint="cream", edge="bottle", pattern="frame",
          mounts=(("star", "cream", 1.9, 0, -2.6), ("bars", "cream", (.5, .3, .15), *grid((-1.8, -.6, .6, 1.8), (3,))))),
    Board("waffle", "tray", length=.86, width=1.24, bend=.1, deck="straw", paint="ginger", edge="amber", pattern="grid", thickness=1.4,
          mounts=(("bars", "ginger", (.5, 11.4, .4), (-1.1, 0), (1.1, 0)), ("bars", "lemon", (2, 2, 1), (.3, -.4)),
                  ("shape", "amber", [(x * 2.4, y * 3) for x, y in ring(1, 1, 9, 1.6)], .2, -.2, .3))),
    Board("dragonfly", "fly", length=1.2, width=1.2, bend=.5, deck="teal", paint="mint", edge="bottle", pattern="bands",
          mounts=(("wings", "sky", -3.8, 7.6, 2.2, -.8, .2), ("wings", "mint", -1.4, 6.8, 2.2, 1.2, .2),
                  ("balls", "raspberry", 1.9, (-.9, -8), (.9, -8)))),
    Board("crown", "crown", length=.9, width=1.2, bend=.4, deck="brass", paint="raspberry", edge="leather", pattern="tail",
          mounts=(("points", "brass", "raspberry"), ("dots", "teal", 1.5, (-1.8, 1.6), (1.8, 1.6)), ("dots", "raspberry", 2, (0, 1)))),
)


def leave_a_trail():
    """Returns the names of the boards that leave a trail in the game."""
    with open(os.path.join(os.path.dirname(__file__), "../../content/Text/Helm.json")) as file:
        rows = [json.loads(row) for row in json.load(file).values()]
    return {row["helmModelName"].removeprefix("boards/") for row in rows if row.get("effect")}


def template(b):
    """Returns the board's template for the game. A trail is two broad bands in the colour of the board's light."""
    if b.name not in leave_a_trail():
        return {"template": f"models/boards/{b.name}"}
    aside, tail, colour = round(b.width * WIDTH * .3, 2), round(-LENGTH * b.length * .42, 2), palette.COLOURS[b.light][1:]
    bands = {side: {"position": [x, 1.2, tail], "Trail": {"materials": ["materials/fire"], "time": .3, "width": [[0, 2.4], [1, .4]],
                                                          "colors": [[0, f"{colour}F0"], [.5, f"{colour}A0"], [1, f"{colour}00"]]}}
             for side, x in (("left", -aside), ("right", aside))}
    return {"template": f"models/boards/{b.name}", "children": bands}


def shape(b, glides=True):
    part = hull(b) + rings_of_light(b) if glides else hull(b)
    for kind, *settings in b.mounts:
        part += MOUNTS[kind](b, *settings)
    return part.move(z=1.0)


def board(b, material):
    return build(b.name, shape(b), material, occlusion_distance=2, on_ground=False)
