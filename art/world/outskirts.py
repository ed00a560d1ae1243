"""What players see from the air: the land behind the houses, the side streets, and the tops of tunnels.

It is far from the camera, and there is a lot of it, so it has very few faces.
"""
from random import Random

from model import Model
from shape import Part, ball, block, extrude, lathe, merge
from track import TILE

NEAR, FAR = 54, 400                          # distances from the middle of the track; the widest screen shows 350


def quad(left, right, start, stop, colour, z, tone=.5):
    return Part([(left, start, z), (right, start, z), (right, stop, z), (left, stop, z)], [([0, 1, 2, 3], colour)]).shade(tone, tone)


def cottage(c, rng, tallest):
    """Four walls, a roof, and windows at both ends."""
    width, depth, height = rng.uniform(22, 32), rng.uniform(20, 27), rng.uniform(20, tallest)
    walls = block((width, depth, height), rng.choice(c["walls"])).shade(.1, .9)
    roof = extrude([(-width * .56, 0), (width * .56, 0), (0, rng.uniform(9, 15))], [(-depth * .55, 1, 1, 0), (depth * .55, 1, 1, 0)],
                   rng.choice(c["roofs"])).shade(.15, .95).move(z=height)
    lights = merge(Part([(x - 2.4, -depth / 2 - .3, z), (x + 2.4, -depth / 2 - .3, z), (x + 2.4, -depth / 2 - .3, z + 7), (x - 2.4, -depth / 2 - .3, z + 7)],
                        [([0, 1, 2, 3], rng.choice(c["glass"]))]) for x in (-width / 4, width / 4) for z in (height - 11,))
    return walls + roof + lights + lights.copy().rotate(z=180)


def grove(c, rng):
    return merge(ball((size, size, size * 1.1), c["leaf"], 5, 3).shade(0, 1).move(x, rng.uniform(-8, 8), size * .6)
                 for x in (-8, 8) for size in [rng.uniform(17, 25)])


def sail(rng):
    cloth = lathe([(5, 3), (0, 24)], rng.choice(("cream", "marmalade", "lilac")), 3).shade(.4, 1).scale(1, .3, 1)
    return (block((16, 6, 3), "leather", 0, 1.2) + cloth).rotate(z=rng.uniform(-40, 40))


def outskirts(c, seed):
    """Both sides of one tile. They are centred on the origin, so that the tile can also be turned by 180 degrees."""
    rng, on_water = Random(seed), c["ground"] == "lagoon"
    parts = [quad(side * NEAR, side * FAR, -TILE / 2, TILE / 2, c["beside"], -1.4) if side > 0 else
             quad(-FAR, -NEAR, -TILE / 2, TILE / 2, c["beside"], -1.4) for side in (-1, 1)]
    for side in (-1, 1):
        for x in range(126 if on_water else 92, FAR - 40, 44):
            chance = rng.random()
            if on_water:
                thing = cottage(c, rng, 40) + block((38, 34, 3), "path").move(z=-1) if chance < .4 else sail(rng) if chance < .6 else Part()
            else:
                thing = cottage(c, rng, 52) if chance < .72 else grove(c, rng) + quad(-20, 20, -18, 18, c["bed"], -1)
            parts.append(thing.move(side * (x + rng.uniform(-4, 4)), rng.uniform(-3, 3)))
    return merge(parts)


def crossing(c):
    """A side street on both sides of one tile. In the town, it has rails."""
    if c["ground"] == "lagoon":
        return quad(NEAR, FAR, 0, TILE, c["beside"], -1.4).both_sides()
    street = quad(NEAR, FAR, 0, TILE, c["beside"], 1.4) + quad(30, FAR, 11, 29, c["ground"], 1.8)
    rails = merge(block((2 * FAR, 1.3, .6), c["rail"]).shade(.4, 1).move(0, y) + block((FAR - 30, 1.3, .6), c["rail"]).shade(.4, 1)
                  .move(FAR / 2 + 15, y, 1.8).both_sides() for y in (15, 25))
    return street.both_sides() + rails


def tunnel_roof(c):
    """A garden on top of one tile of tunnel."""
    hedges = merge(ball(9, c["leaf"], 6, 4).shade(.1, 1).move(x, y, 59) for x, y in ((-26, 12), (24, 30)))
    return quad(-45, 45, 0, TILE, c["leaf"], 56, .7) + quad(-8, 8, 0, TILE, "path", 56.3) + hedges


def models(c):
    return {**{f"outskirts_{n}": Model(lambda n=n: outskirts(c, n), 600, occlusion_distance=0) for n in range(3)},
            "crossing": Model(lambda: crossing(c), 200, occlusion_distance=0), "tunnel_roof": Model(lambda: tunnel_roof(c), 200, occlusion_distance=0)}
