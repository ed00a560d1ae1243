"""Things along one lane: platforms, walls to run along, underpasses, fences and dead ends.

They begin at the origin, and continue along the track.
"""
from math import atan2, cos, degrees, sin

from model import Box, Model, thing
from obstacles import arrow, cross
from shape import ball, block, extrude, loft, merge, plate, tube
from track import LANE, TILE


def bar(width, height, colour, x=0.0, z=0.0, start=0, stop=TILE, low=.2, light=.8, step=10):
    """A beam along the track."""
    cuts = [start + i * step for i in range(round((stop - start) / step) + 1)]
    heights = [z, z + 4, z + height - 4, z + height] if height > 12 else [z, z + height]  # keeps creases near the edges
    line = [(x - width / 2, h) for h in heights] + [(x + width / 2, h) for h in reversed(heights)]
    return loft([[(px, y, h) for px, h in line] for y in cuts], colour).shade(low, light)


def slope_box(start, stop, z0, z1, width=3 * LANE, tag="Ground"):
    """A floor from height z0 at `start` to z1 at `stop`."""
    length = ((stop - start) ** 2 + (z1 - z0) ** 2) ** .5
    angle = atan2(z1 - z0, stop - start)
    return Box((0, round((start + stop) / 2 + sin(angle), 2), round((z0 + z1) / 2 - cos(angle), 2)), (width, round(length, 2), 2), tag, "slope",
               slope=round(degrees(angle), 2))


def platform(c, length=60):
    """A platform in a lane, 8 high, with a slope to run up."""
    top = bar(17.6, 8, c["trim"], 0, 0, 20, 20 + length, .1, .8) + bar(15, .4, c["step"], 0, 7.9, 20, 20 + length, .5, .7) \
        + merge(bar(.9, .5, "cream", x, 8, 20, 20 + length, .7, .9) for x in (-8, 8))
    ramp = extrude([(-8.8, 0), (8.8, 0), (8.8, 8), (-8.8, 8)], [(0, 1, .04, 0), (10, 1, .52, 0), (20, 1, 1, 0)], c["trim"]).shade(.2, .8)
    arrows = merge(arrow("cream", 1.1, up=True).rotate(x=-68).move(0, y, y * .4 + .35) for y in (6, 14))
    return top + ramp + arrows


def run_wall(c, side, length=80):
    """A wall to run along. The origin is in the middle of the lane next to it. `side` is 1 on the runner's right."""
    x = 12
    body = bar(4, 30, c["walls"][0], x, 0, 0, length, .1, .8) + bar(5.6, 2, c["trim"], x, 30, 0, length, .5, .9) \
        + bar(5, 3, c["trim"], x, 0, -.1, length - .1, .2, .6)
    board = bar(.6, 10, "teal", x - 2.1, 10, 4, length - 6, .3, .8) + bar(.9, .9, "cream", x - 2.2, 20, 4, length - 6, .5, .9) \
        + bar(.9, .9, "cream", x - 2.2, 9.2, 4, length - 6, .5, .9)
    arrows = merge(plate([(-3, -3.4), (-.6, -3.4), (2.6, 0), (-.6, 3.4), (-3, 3.4), (.2, 0)], .4,
                         "cream").rotate(x=90).rotate(z=90).move(x - 2.6, y, 15) for y in range(12, length - 8, 14))
    feet = merge(block((7, 4, 3.4), c["trim"], .5).shade(.2, .7).move(x, y) for y in (4, length - 4))
    lamps = merge(ball(3, "lamp", 8, 5).move(x, y, 33.4) for y in (4, length - 4))
    part = body + board + arrows + feet + lamps
    return part if side > 0 else part.mirrored()


def underpass(length=60):
    """A scaffold over one lane. It is too low to jump below it, and the runner can run on top. Its deck has gaps,
    because the camera looks down through it."""
    posts = merge(tube([(8.4, y, 0), (8.4, y, 19)], .7, "plum", 6) for y in range(1, length + 1, 14)).both_sides()
    deck = merge(block((18.4, 1.5, .8), ("plank", "kraft")[i % 2], .2).shade(.4, .9).move(0, i * 7.5 + 7.5, 19.2) for i in range(length * 2 // 15)) \
        + bar(1.4, 1.1, "plank", 8.5, 18.8, 0, length, .4, .9).both_sides()
    front = block((18.6, 1.2, 3.4), "plum", .3).shade(.3, .9).move(0, -.2, 15.6) \
        + merge(arrow("cream", .62).move(x, -.9, 17.3) for x in (-5.4, 0, 5.4))
    return posts + deck + front


def funnel(side):
    """Boards that lead from an outer lane to the middle one. `side` is 1 for the right lane."""
    board = block((22, 1.6, 8), "plum", .4).shade(.2, .9).move(z=2) + block((22.4, 2, 1.2), "cream", .3).move(z=9.8)
    arrows = merge(arrow("cream", 1.15).rotate(y=90).move(x, -1, 6) for x in (-6, 0, 6))
    feet = merge(block((1.6, 4, 2.4), "aubergine", .3).move(x) for x in (-9, 9))
    part = (board + arrows + feet).rotate(z=-38)
    lamps = merge(ball(2.2, "ember", 6, 4).move(x, y, 12) for x, y in ((-8, 6.4), (8, -6.4)))
    return part + lamps if side > 0 else (part + lamps).mirrored()


def one_way(length=40):
    """Fences on both sides of a lane, so that the runner can't leave it."""
    rails = bar(.8, 1.2, "cream", 9.6, 7, 0, length, .4, .9) + bar(.8, 1.2, "plum", 9.6, 3.6, 0, length, .3, .8)
    return (rails + merge(block((1.6, 1.6, 9.4), "plum", .3, .8).shade(.2, .9).move(9.6, y) for y in range(2, length, 12))).both_sides()


def dead_end():
    """A brick wall across one lane. It is too high to get over."""
    rows = merge(block((width, 4, 3.6), ("plum", "aubergine")[(row + i) % 2], .4).shade(.2, .9).move(x, 0, row * 3.8)
                 for row in range(9)
                 for i, (x, width) in enumerate(((-5, 9.6), (5, 9.6)) if row % 2 else ((-7.6, 4.6), (0, 9.8), (7.6, 4.6))))
    return rows + block((21.4, 5.4, 2), "cream", .5).shade(.4, .9).move(z=34.2) + cross(16).scale(1, 1, 1.2).move(0, -2.4, 18)


# ---------------------------------------------------------------- the models, with their colliders

def models(c):
    """Returns the models that have the colours of a city."""
    def wall(side):
        return Model(lambda: run_wall(c, side), 900, (Box((side * 1.5, 40, 17), (17, 80, 34), "", "wall", trigger=True),), occlusion_distance=10)
    return {"platform": Model(lambda: platform(c), 500, (Box((0, 50, 4), (17.6, 60, 8), "Station", "platform"),
                                                         slope_box(0, 20, 0, 8, 17.6, "Station")), occlusion_distance=10),
            "wall_right": wall(1), "wall_left": wall(-1)}


def side(tag):
    return Box((0, 0, 6), (18, 3, 12), tag, "side")


MODELS = {
    "underpass": thing(underpass, 1500, (Box((0, 30, 19.4), (18.4, 60, 1.2), "Ground", "underpass"),
                                         Box((0, 30, 9), (17, 60, 18), "Underpass", "underpass", trigger=True))),
    "funnel_left": thing(lambda: funnel(-1), 800, (side("HitLeftBoundSide"),)),
    "funnel_right": thing(lambda: funnel(1), 800, (side("HitRightBoundSide"),)),
    "one_way": Model(one_way, 800, (Box((0, 20, 10), (17, 40, 20), "OneWay", "one_way", trigger=True),)),
    "dead_end": thing(dead_end, 1500, (Box((0, 0, 18), (20, 5, 36), "HitB1Wall", "HitB1Wall", trigger=True),)),
}
