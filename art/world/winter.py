"""Models that only the old town in winter has: firs, snowmen, market stalls and garlands."""
from math import cos, sin

from model import Box, Model, thing
from obstacles import cross
from shape import ball, block, curve, extrude, lathe, merge, pane, tube

SNOW = "white_wash"


def fir():
    """A fir with snow and lights."""
    tiers = ((6.4, 4, 10), (5.2, 11, 9), (3.8, 17.5, 9))
    tree = merge(lathe([(0, z + .6), (radius, z), (radius * .66, z + height * .34), (0, z + height)], lambda row, _: ("bottle", "hedge", SNOW)[row],
                       9).shade(.2, 1) for radius, z, height in tiers)
    lights = merge(ball(1.4, ("window", "ember", "raspberry")[i % 3], 5, 3).move(radius * .92 * cos(i * 1.26 + z), radius * .92 * sin(i * 1.26 + z), z + 1)
                   for radius, z, _ in tiers for i in range(5))
    return lathe([(1.2, 0), (1, 5)], "leather", 6) + tree + lights + ball(2.4, "lamp", 6, 4).move(z=27)


def snowman(scarf="teal"):
    body = merge(ball((size, size, size * .9), SNOW, 10, 6).shade(.35, 1).move(z=z) for size, z in ((8.4, 3.4), (6.4, 9), (4.8, 13.4)))
    face = ball(.7, "ink", 5, 3).move(.9, -2.1, 14).both_sides() + lathe([(.5, 0), (0, 2.6)], "marmalade", 5).rotate(x=90).move(0, -2.2, 13.3)
    hat = lathe([(2.9, 15), (2.9, 15.5), (1.8, 15.5), (2, 18.4), (0, 18.4)], "aubergine", 9).rotate(y=7, about=(0, 0, 15))
    wrap = lathe([(2.3, 10.9), (2.9, 11.5), (2.2, 12.2)], scarf, 9, caps=(False, False)) + block((1.4, .6, 4), scarf).move(1.4, -3, 7.6)
    arms = tube([(2.6, 0, 9.6), (5, 0, 11), (6, 0, 13.4)], .3, "leather", 4, side=(0, 1, 0)).both_sides()
    return body + face + hat + wrap + arms


def big_snowman():
    """A snowman that blocks a lane. It has a dark coat and a cross, like all obstacles that players run around."""
    coat = lathe([(6.6, 0), (7.8, 1.6), (7.4, 6), (5.4, 10.6), (3.2, 13)], "plum", 12, depth=.62).shade(.1, .9)
    return snowman("cream").scale(1.15) + coat + cross(8).move(0, -5, 5.6)


def stall():
    """A market stall with snow on its roof."""
    hut = block((11, 6, 6), "timber", .3).shade(.1, .8) + block((11.4, 1, 13), "leather").move(0, 2.6) + pane(9.6, 6, "window", .4, .3, rounded=False).move(0, 2, 6.4)
    posts = block((.8, .8, 13), "plank").move(5, -2.8).both_sides()
    roof = extrude([(-7.4, 0), (7.4, 0), (7.4, 1.2), (0, 6), (-7.4, 1.2)], [(-4.6, 1, 1, 0), (4, 1, 1, 0)], "raspberry").move(z=12.6) \
        + extrude([(-7.8, 1.2), (0, 6), (7.8, 1.2), (7.6, 2.6), (0, 7.8), (-7.6, 2.6)], [(-5, 1, 1, 0), (4.2, 1, 1, 0)], SNOW).shade(.5, 1).move(z=12.6)
    goods = merge(ball(1.8, colour, 5, 3).move(x, -1.6, 6.8) for x, colour in ((-3.4, "marmalade"), (-1, "raspberry"), (1.4, "lemon"), (3.6, "marmalade")))
    return hut + posts + roof + goods + merge(ball(1.3, "lamp", 5, 3).move(x, -4.8, 12.2) for x in (-6, -3, 0, 3, 6))


def sledge():
    """A sledge with parcels."""
    runners = tube(curve([(5, 2, .4), (-3, 2, .4), (-6, 2, 1.4), (-5.4, 2, 3.6)], 6), .4, "brass", 5, side=(0, 1, 0))
    parcels = merge((block((size, size, size), colour, .3) + block((.7, size + .2, size + .1), "cream")).rotate(z=angle).move(x, 0, z)
                    for size, colour, angle, x, z in ((4, "raspberry", 8, -1.6, 3), (3.4, "teal", -12, 2.6, 3), (2.8, "grape", 20, 0, 7)))
    return runners + runners.copy().move(y=-4) + block((10, 5, 1), "plank", .2).move(z=2) + parcels + ball((13, 8, 2), SNOW, 8, 3)


def garland(span=84, sag=8, height=44):
    """A garland of fir twigs and coloured balls, from house to house."""
    path = curve([(-span / 2, 0, height), (0, 0, height - sag), (span / 2, 0, height)], 14)
    return tube(path, 1.2, "hedge", 5, side=(0, 1, 0)).shade(.2, .9) \
        + merge(ball(2.6, ("window", "raspberry")[i % 2], 6, 4).move(p.x, -.6, p.z - 2) for i, p in enumerate(path[1:-1]))


MODELS = {**{make.__name__: Model(make, 900) for make in (fir, snowman, stall, sledge, garland)},
          "big_snowman": thing(big_snowman, 1000, (Box((0, 0, 9.5), (16, 8, 19), "HitBarrier", "blocker_standard"),))}
