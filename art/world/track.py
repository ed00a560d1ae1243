"""The ground of the run: three lanes, in the materials of the city.

Things stand on the ground at the origin and face -Y. The track runs along Y. `c` is always a city from CITIES.
"""
from random import Random

from model import Box, Model
from shape import ball, block, loft, merge, plate, tube

LANE, TILE = 20, 40                          # distance between lanes, length of a slab of ground


def strip(x, width, height, colour, start=0, stop=TILE, slope=0.0, low=.2, light=.8):
    """A long low bar along the track, cut every 10 units so that it can follow the bend of the world."""
    count, half = max(1, round((stop - start) / 10)), width / 2
    cuts = [start + (stop - start) * i / count for i in range(count + 1)]
    return loft([[(x - half, y, 0), (x - half + slope, y, height), (x + half - slope, y, height), (x + half, y, 0)] for y in cuts],
                colour, (False, False)).shade(low, light)


def rails(c, x, height):
    return strip(x - 5, 1.3, height, c["rail"], slope=.2, low=.4, light=1) + strip(x + 5, 1.3, height, c["rail"], slope=.2, low=.4, light=1)


def tuft(rng):
    grass = merge(tube([(0, 0, 0), (tilt, 0, 1.7)], [.34, .02], "lawn_mown", 3, caps=(False, False)) for tilt in (-1, .1, 1.1)).shade(.5, 1)
    if rng.random() < .4:
        grass += ball(1.1, rng.choice(("cream", "rose", "lilac")), 5, 3).shade(.6, 1).move(z=1.8)
    return grass


def lawn(c, x):
    """Rails in mown grass, whose bands make the speed visible."""
    rng = Random(x)
    bands = [strip(x, 17, .7, c["mown"] if i % 2 else c["bed"], i * 10, i * 10 + 10, .7, .45, .6) for i in range(4)]
    tufts = [tuft(rng).move(x + rng.choice((-1, 1)) * rng.uniform(6.8, 8), rng.uniform(1, 39), .5) for _ in range(8)]
    return merge(bands + tufts) + rails(c, x, 1.1)


def sleepers(c, x):
    """Rails on sleepers.

    At top speed, the ground moves by 4 in each frame. If the sleepers were closer together, they would seem to stand
    still or to run backwards.
    """
    gap = TILE / 3
    ties = merge(block((15, 5.4, .9), c["mown"], c.get("soft", .3)).shade(.2, .8).move(x, (i + .5) * gap) for i in range(3))
    # Cut at each sleeper and between them, or the shade would differ from gap to gap.
    bed = merge(strip(x, 17, .35, c["bed"], i * gap / 2, (i + 1) * gap / 2, 1.2, .3, .6) for i in range(6))
    return bed + ties + rails(c, x, 1.4)


def planks(c, x):
    """The boards of a pier, which are all slightly different."""
    return merge(block((17.6, 4.6, 1.2), c["bed"] if i % 4 else c["mown"], .25).shade(.2, .7 + .06 * (i % 3))
                 .rotate(z=(i % 3 - 1) * .7).move(x, i * 5 + 2.5) for i in range(8))


SURFACE_HEIGHT = {"lawn": .7, "sleepers": .9, "planks": 1.2}
LANES = {"lawn": lawn, "sleepers": sleepers, "planks": planks}


def ripples():
    rng, shape = Random(5), [(-4, 0), (0, .45), (4, 0), (0, -.1)]
    spots = [(side * rng.uniform(34, 52), rng.uniform(2, 38), rng.uniform(.5, 1.2)) for side in (-1, 1) for _ in range(9)]
    spots += [(side * 10, 6 + 9 * i, .27) for side in (-1, 1) for i in range(4)]
    return merge(plate(shape, .05, "mint").shade(.8, .8).scale(size).move(x, y, .2) for x, y, size in spots)


def sides(c, open_sides):
    """Kerbs and pavements, or open ground."""
    if c["kerb"]:
        return [part for side in (-1, 1) for part in (
            strip(side * 29, 4, .02, c["ground"], slope=1.3, low=.5, light=.5),
            strip(side * 32, 4, 2.4, c["kerb"], slope=.4, light=.9), strip(side * 44, 20, 2.2, c["beside"], low=.4, light=.65))]
    return [strip(side * 59, 62, .02, c["beside"], low=.5, light=.5) for side in (-1, 1)] if open_sides else []


def ground(c, open_sides=True, gaps=()):
    """A slab of ground: three lanes at height 0, and kerbs or open ground at the sides. Lanes in `gaps` are missing."""
    parts = [strip(side * 10, 6, .02, c["ground"], slope=1.9, low=.5, light=.5) for side in (-1, 1)]
    parts += [strip(x, 17.4, .02, c["ground"], -1, TILE + 1, low=.5, light=.5) if x in gaps else LANES[c["lanes"]](c, x)
              for x in (-LANE, 0, LANE)]
    parts += sides(c, open_sides)
    return merge(parts + [ripples()] if c["ground"] == "lagoon" and open_sides else parts).move(z=-SURFACE_HEIGHT[c["lanes"]])


def ground_far(c):
    """A simpler version for the distance, with the same heights but fewer details."""
    top, width = SURFACE_HEIGHT[c["lanes"]], 17.6 if c["lanes"] == "planks" else 16
    colours = {"lawn": (c["bed"], c["mown"]), "sleepers": (c["mown"], c["bed"]), "planks": (c["bed"], c["bed"])}[c["lanes"]]
    parts = [strip(side * 10, 6, .02, c["ground"], slope=1.9, low=.5, light=.5) for side in (-1, 1)]
    for x in (-LANE, 0, LANE):
        parts += [strip(x, width, top, colours[i % 2], i * 10, i * 10 + 10, low=.55, light=.55) for i in range(4)]
        parts += [rails(c, x, top + .4)] if c["lanes"] != "planks" else []
    return merge(parts + sides(c, True)).move(z=-top)


def ground_boxes(gaps=(), depth=1.2):
    """Returns the colliders: lanes to stand on, and water in place of missing lanes. The water's surface is its top."""
    boxes = [Box((x, TILE / 2, -1), (LANE, TILE, 2), "Ground", "ground") for x in (-LANE, 0, LANE) if x not in gaps] if gaps else \
        [Box((0, TILE / 2, -1), (3 * LANE, TILE, 2), "Ground", "ground")]
    return (*boxes, *(Box((x, TILE / 2, -depth - 5), (LANE, TILE, 10), "FallIntoWater", "water", trigger=True) for x in gaps))


def models(c):
    """Returns the ground of a city. If the city has water, there are also versions with missing lanes."""
    def piece(gaps=()):
        return Model(lambda: ground(c, gaps=gaps), 1500, ground_boxes(gaps), occlusion_distance=1.5, on_ground=False)
    pieces = {"ground": piece(), "ground_far": Model(lambda: ground_far(c), 600, occlusion_distance=0)}
    if c["ground"] == "lagoon":
        positions = {"left": -LANE, "middle": 0, "right": LANE}
        pieces |= {f"gap_{name}": piece((x,)) for name, x in positions.items()}
        pieces |= {"gap_left_two": piece((-LANE, 0)), "gap_sides": piece((-LANE, LANE)), "gap_all": piece((-LANE, 0, LANE))}
    return pieces
