"""What players see from the air: the land behind the houses, the side streets, and the tops of tunnels.

It is far from the camera, and there is a lot of it, so it has very few faces.
"""
from random import Random

from model import Model
from shape import Part, ball, block, hull, lathe, total
from track import TILE

NEAR, FAR = 54, 400                          # distances from the middle of the track; the widest screen shows 350


def flat(left, right, start, stop, colour, z, tone=.5):
    return Part([(left, start, z), (right, start, z), (right, stop, z), (left, stop, z)], [([0, 1, 2, 3], colour)]).shade(tone, tone)


def cottage(c, pick, tallest):
    """Four walls, a roof, and windows at both ends."""
    wide, deep, high = pick.uniform(22, 32), pick.uniform(20, 27), pick.uniform(20, tallest)
    walls = block((wide, deep, high), pick.choice(c["walls"])).shade(.1, .9)
    roof = hull([(-wide * .56, 0), (wide * .56, 0), (0, pick.uniform(9, 15))], [(-deep * .55, 1, 1, 0), (deep * .55, 1, 1, 0)],
                pick.choice(c["roofs"])).shade(.15, .95).move(z=high)
    lights = total(Part([(x - 2.4, -deep / 2 - .3, z), (x + 2.4, -deep / 2 - .3, z), (x + 2.4, -deep / 2 - .3, z + 7), (x - 2.4, -deep / 2 - .3, z + 7)],
                        [([0, 1, 2, 3], pick.choice(c["glass"]))]) for x in (-wide / 4, wide / 4) for z in (high - 11,))
    return walls + roof + lights + lights.copy().turn(z=180)


def grove(c, pick):
    return total(ball((size, size, size * 1.1), c["leaf"], 5, 3).shade(0, 1).move(x, pick.uniform(-8, 8), size * .6)
                 for x in (-8, 8) for size in [pick.uniform(17, 25)])


def sail(pick):
    cloth = lathe([(5, 3), (0, 24)], pick.choice(("cream", "marmalade", "lilac")), 3).shade(.4, 1).scale(1, .3, 1)
    return (block((16, 6, 3), "leather", 0, 1.2) + cloth).turn(z=pick.uniform(-40, 40))


def outskirts(c, seed):
    """Both sides of one tile. They are centred on the origin, so that the tile can also be turned by 180 degrees."""
    pick, on_water = Random(seed), c["ground"] == "lagoon"
    parts = [flat(side * NEAR, side * FAR, -TILE / 2, TILE / 2, c["beside"], -1.4) if side > 0 else
             flat(-FAR, -NEAR, -TILE / 2, TILE / 2, c["beside"], -1.4) for side in (-1, 1)]
    for side in (-1, 1):
        for x in range(126 if on_water else 92, FAR - 40, 44):
            luck = pick.random()
            if on_water:
                thing = cottage(c, pick, 40) + block((38, 34, 3), "path").move(z=-1) if luck < .4 else sail(pick) if luck < .6 else Part()
            else:
                thing = cottage(c, pick, 52) if luck < .72 else grove(c, pick) + flat(-20, 20, -18, 18, c["bed"], -1)
            parts.append(thing.move(side * (x + pick.uniform(-4, 4)), pick.uniform(-3, 3)))
    return total(parts)


def crossing(c):
    """A side street on both sides of one tile. In the town, it has rails."""
    if c["ground"] == "lagoon":
        return flat(NEAR, FAR, 0, TILE, c["beside"], -1.4).both_sides()
    street = flat(NEAR, FAR, 0, TILE, c["beside"], 1.4) + flat(30, FAR, 11, 29, c["ground"], 1.8)
    rails = total(block((2 * FAR, 1.3, .6), c["rail"]).shade(.4, 1).move(0, y) + block((FAR - 30, 1.3, .6), c["rail"]).shade(.4, 1)
                  .move(FAR / 2 + 15, y, 1.8).both_sides() for y in (15, 25))
    return street.both_sides() + rails


def tunnel_roof(c):
    """A garden on top of one tile of tunnel."""
    hedges = total(ball(9, c["leaf"], 6, 4).shade(.1, 1).move(x, y, 59) for x, y in ((-26, 12), (24, 30)))
    return flat(-45, 45, 0, TILE, c["leaf"], 56, .7) + flat(-8, 8, 0, TILE, "path", 56.3) + hedges


def models(c):
    return {**{f"outskirts_{n}": Model(lambda n=n: outskirts(c, n), 600, reach=0) for n in range(3)},
            "crossing": Model(lambda: crossing(c), 200, reach=0), "tunnel_roof": Model(lambda: tunnel_roof(c), 200, reach=0)}
