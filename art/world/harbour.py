"""Models that only the harbour at night has: cranes, cargo, tugs, beacons and a gantry over the lanes."""
from random import Random

from model import Box, Model, thing
from obstacles import cross
from shape import ball, block, disc, lathe, merge, pane, tube
from water import boat_hull


def container(colour, length=15, width=7, height=7):
    ribs = merge(block((.6, width + .4, height - 1), colour).shade(.1, .5).move(length * (i / 4 - .5) * .84, 0, .5) for i in range(5))
    return block((length, width, height), colour, .3).shade(.3, .9) + ribs


def crane():
    """A crane whose jib reaches over the track, higher than any jump. Close to the camera, it dissolves."""
    legs = merge(tube([(x, y, -3), (x * .5, y * .5, 46)], .7, "marmalade", 4) for x in (-4, 4) for y in (-2.6, 2.6))
    braces = merge(tube([(-side * (4 - z / 23), 0, z), (side * (4 - (z + 9) / 23), 0, z + 9)], .45, "marmalade", 4, side=(0, 1, 0))
                   for side, z in zip((1, -1, 1, -1, 1), range(0, 45, 9)))
    cabin = block((8, 9, 8), "cream", .8).shade(.2, .9).move(z=46) + block((8.4, 5, 3.4), "window").move(0, -2.4, 49)
    jib = tube([(0, 6, 53), (0, -24, 66)], [1.3, .7], "marmalade", 4) + tube([(0, 3, 54), (0, 2, 64), (0, -24, 66)], .25, "cream", 3)
    load = tube([(0, -22, 65), (0, -22, 58)], .25, "cream", 3) + container("teal", 10, 5, 5).move(0, -22, 53)
    return legs.shade(.2, .9) + braces + cabin + jib + load + ball(2.2, "ember", 6, 4).move(0, -24, 67.4) + block((11, 8, 4), "iron", .5).move(z=-2)


def cargo():
    rng = Random(3)
    return block((30, 9, 3), "iron", .5).move(z=-1) + merge(container(colour, 13).rotate(z=rng.uniform(-3, 3)).move(x, 0, z) for colour, x, z in (
        ("teal", -7, 2), ("raspberry", 7, 2), ("marmalade", -1, 9), ("grape", 1, 16))) + ball(2.4, "lamp", 6, 4).move(6, -2, 24.2)


def tug():
    """A small tugboat with its lights on."""
    house = block((5.6, 7, 7), "cream", .6).shade(.2, .9).move(0, 0, 2.6) + block((6, 5, 2.4), "window").move(0, -1.2, 6.2) \
        + block((6.6, 8, .8), "raspberry", .2).move(z=9.6)
    funnel = lathe([(1.5, 3), (1.5, 12), (1.5, 13.4), (1.6, 15)], lambda row, _: ("marmalade", "cream", "ink")[row], 8).move(0, 4.6)
    mast = tube([(0, -2, 10), (0, -2, 18)], .25, "cream", 4) + ball(1.8, "lamp", 6, 4).move(0, -2, 18.6)
    return (boat_hull("raspberry", "ink").scale(1, 1.3, 1.1) + house + funnel + mast).rotate(z=90)


def beacon():
    """A lamp on a post, and its reflection in the water."""
    pile = lathe([(1.5, -3), (1.3, 8), (.6, 9), (.5, 19)], "iron", 6).shade(.2, .9)
    lamp = ball(4.4, "lamp", 8, 5).move(z=21) + lathe([(2.8, 22.2), (0, 24.8)], "iron", 8)
    return pile + lamp + merge(block((1, length, .05), "window").shade(.3, .3).move(x, 0, .05) for x, length in ((-8, 2), (-5.4, 3.6), (-3, 5), (3, 5), (5.4, 3.6), (8, 2)))


def gantry():
    """A gantry from quay to quay, with floodlights."""
    legs = (block((3, 5, 54), "teal", .4).move(36, 0, -3) + tube([(36, 0, 38), (26, 0, 50)], .9, "teal", 4, side=(0, 1, 0))).shade(.1, .9).both_sides()
    beam = block((80, 4, 1.6), "teal").move(z=49) + block((80, 4, 1.6), "teal").move(z=56) \
        + merge(tube([(x, 0, 50 + 6 * (i % 2)), (x + 8, 0, 56 - 6 * (i % 2))], .6, "teal", 4, side=(0, 1, 0)) for i, x in enumerate(range(-40, 40, 8)))
    lights = merge(disc(2.8, 1.6, "iron", 8).move(x, -2, 47) + disc(2.2, 2, "lamp", 8).move(x, -2, 47) for x in (-24, -8, 8, 24))
    return legs + beam.shade(.4, .9) + lights


def crates():
    """Crates that block a lane, with a cross on them."""
    return container("plum", 16, 8, 9.6) + container("aubergine", 14, 7.4, 9).rotate(z=4).move(z=9.6) + cross().move(0, -4.4, 13.6) \
        + pane(3, 2, "window", .4, .3, rounded=False).move(5.4, -4.2, 5).both_sides()


MODELS = {**{make.__name__: Model(make, 900) for make in (cargo, tug, beacon, gantry)}, "crane": Model(crane, 900, material="overhead"),
          "crates": thing(crates, 800, (Box((0, 0, 9.3), (17, 8, 18.6), "HitBarrier", "blocker_standard"),))}
