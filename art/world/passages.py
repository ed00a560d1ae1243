"""Tunnels, and the stairs to the hall below the street.

All of them begin at the origin, at the height of the street, and continue along the track.
"""
from math import copysign, cos, pi, sin
from random import Random

from mathutils import Vector

from houses import WINDOWS, awning, remove_back_faces
from lanes import bar, slope_box
from model import Box, Model, Node
from obstacles import arrow
from shape import Part, ball, block, disc, extrude, lathe, loft, merge, pane, plate, tube
from track import LANE, TILE, ground, strip

DEPTH, STAIRS = 40, 80                       # the depth of the hall, the length of the stairs


# ---------------------------------------------------------------- tunnels

def opening(wider=0, steps=12):
    """The outline of a tunnel's vault, from right to left. All lanes have room for jumps in super shoes."""
    radius, rise = 33 + wider, 22 + wider * .6
    curved = [(copysign(radius * abs(cos(pi * i / steps)) ** .5, steps / 2 - i), 33 + rise * abs(sin(pi * i / steps)) ** .5)
              for i in range(steps + 1)]
    return [(radius, -2), *curved, (-radius, -2)]


def bore(c):
    """A vault over all three lanes, 40 units long, with a rib."""
    inner = opening()
    vault = loft([[(x, y, z) for x, z in inner] for y in (0, 10, 20, 30, 40)], "plum", (False, False)).shade(.1, .6)
    rib = loft([[(x * share, y, z * share) for x, z in inner] for y, share in ((17, 1), (17, .965), (23, .965), (23, 1))], c["trim"],
               (False, False)).shade(0, .5)
    return vault + rib


def lamp(c):
    """A lamp that hangs from the rib, so low that the camera passes through it."""
    top = max(z for _, z in opening()) * .95
    return (lathe([(1.6, -3.4), (2.2, -2.8), (1, -.2), (0, 0)], "iron", 8) + ball(3.4, "lamp", 8, 5).move(z=-4)).move(0, 20, top - .5)


def mouth(c):
    """The stones around the entrance, which is a little narrower than the vault behind it."""
    inner, outer = opening(-.5), opening(9)
    stones = loft([[(ix, -3, iz), (ox, -3, oz), (ox, 4, oz), (ix, 4, iz)] for (ix, iz), (ox, oz) in zip(inner, outer)],
                  lambda row, _: (c["trim"], c["walls"][0])[row % 2]).shade(.2, .9)
    return stones + block((9, 9, 10), c["trim"], 1, 1.2).shade(.3, 1).move(0, 0, max(z for _, z in inner) - 1.5)


def gatehouse(c):
    """A house above the street. Runners who fly pass above it."""
    rng, line = Random(4), [(-58, -2), (-40, -2), *reversed(opening(7)[1:-1]), (40, -2), (58, -2)]
    wall = Part([(x, 0, low + (73 - low) * share) for x, low in line for share in (0, .3, .7, 1)],
                [([4 * i + k, 4 * i + 4 + k, 4 * i + 5 + k, 4 * i + 1 + k], c["walls"][2]) for i in range(len(line) - 1) for k in range(3)])
    belts = merge(block((width, 7, height), c["trim"], .6).shade(.3, .9).move(0, 2, z) for width, height, z in ((118, 2, 60), (122, 3, 73)))
    lights = merge(WINDOWS[kind](c, "slate", rng, False).move(x, -.2, z) for kind, z, xs in
                   (("arch", 62.4, (-42, -26, -9, 9, 26, 42)), ("shutter", 30, (-49, 49))) for x in xs)
    cover = extrude([(-12, 0), (12, 0), (11, 3), (2, 17), (-2, 17), (-11, 3)], [(x, 1, 1, 0) for x in (-60, 60)],
                    c["roofs"][1]).rotate(z=90).shade(.15, .95).move(0, 9, 74.6)
    tower = lathe([(11, -2), (11, 92), (12.4, 94), (12.4, 97)], c["walls"][0], 12).shade(.1, .9) \
        + lathe([(13.6, 97), (8, 112), (1, 126), (0, 127)], c["roofs"][0], 12).shade(.1, 1) \
        + ball(3, "brass", 8, 5).move(z=127) + merge(WINDOWS["porthole"](c, "", rng, False).move(0, -10.4, z) for z in (36, 76))
    clothes = merge(awning(cloth, 15).move(x, -.6, 60.4) for x, cloth in ((-26, "grape"), (0, "teal"), (26, "marmalade")))
    return remove_back_faces(wall.shade(.2, .9) + belts + lights + clothes + cover + tower.move(58, 5).both_sides())


def cliff(c):
    """Rocks on top of a vault."""
    rng = Random(6)
    rocks = merge(block((size, size * .8, height), rng.choice((c["hill"], c["hill"], c["bed"])), size * .14,
                        rng.uniform(.6, .85)).shade(0, .95)
                  .rotate(z=rng.uniform(-20, 20), y=rng.uniform(-6, 6)).move(x, 12, z)
                  for x, z, size, height in ((48, -4, 24, 71), (66, -4, 30, 88), (90, -4, 32, 110), (30, 57, 28, 34), (4, 60, 34, 40),
                                             (-28, 58, 30, 32),
                                             (-48, -4, 24, 77), (-68, -4, 30, 94), (-92, -4, 32, 104), (46, 61, 26, 50), (-46, 63, 24, 46)))
    return rocks + merge(ball(3.4, "ember", 8, 5).move(x, -4, 30) + block((4, 4, 1.4), "iron").move(x, -4, 28) for x in (-46, 46))


def tunnel(c):
    """The entrance of a tunnel, the house or rocks on top of it, and the first 40 units of the vault."""
    return mouth(c) + (cliff if c["lanes"] == "sleepers" else gatehouse)(c) + bore(c)


# ---------------------------------------------------------------- below the street

def steps(c, direction):
    """Stairs across all lanes, with a carpet in each lane. `direction` is 1 for stairs up, and -1 for stairs down."""
    count, parts = 20, []
    tread, height = STAIRS / count, DEPTH / count
    for left, right, colour in ((-31, -28, c["trim"]), (-28, -12, c["step"]), (-12, -8, c["trim"]), (-8, 8, c["step"]), (8, 12, c["trim"]),
                                (12, 28, c["step"]), (28, 31, c["trim"])):
        line = []
        for i in range(count):
            z = -height * (i + .5) if direction < 0 else height * (i + .5) - DEPTH
            line += [(i * tread, z), ((i + 1) * tread, z)]
        part = Part([(x, y, z) for y, z in line for x in (left, right)],
                    [([2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2], colour) for i in range(len(line) - 1)])
        part.tones = [.42 + .2 * (i // 4 % 2) for i in range(len(part.points))]
        parts.append(part)
    sills = merge(block((62, 2, 8), c["trim"]).move(0, y, z - 8.02)
                  for y, z in (((1, -1),) if direction < 0 else ((1, 1 - DEPTH), (STAIRS, 0))))
    return merge(parts) + sills


def slope(c, direction):
    """A slope with rails, in place of stairs."""
    start = 0 if direction < 0 else -DEPTH
    tile = ground({**c, "kerb": "", "soft": 0}, open_sides=False) + strip(30, 4, 2, c["bed"], low=.1, light=.3).move(z=-2).both_sides()
    return (tile + tile.copy().move(y=TILE)).map_points(lambda p: (p.x, p.y, p.z + start + direction * p.y * DEPTH / STAIRS))


def cutting(c, direction):
    """The walls on both sides of the stairs, with a handrail at street level, and the pavements behind them."""
    floor = [(y, -DEPTH * (y / STAIRS if direction < 0 else 1 - y / STAIRS) - 3) for y in range(0, STAIRS + 1, 10)]
    low = loft([[(31, y, z), (31, y, 1.6), (33.4, y, 1.6), (33.4, y, z)] for y, z in floor], c["walls"][0])
    cap = bar(4, 1.4, c["trim"], 32.2, 1.4, 0, STAIRS, .5, .9)
    posts = merge(block((1.2, 1.2, 5), c["door"]).move(32.2, y, 2.8) for y in range(5, STAIRS, 10))
    rail = bar(1, 1, c["door"], 32.2, 7.4, 0, STAIRS, .4, .9, 20)
    beside = strip(44, 20, 1.5, c["beside"], 0, STAIRS, low=.4, light=.65)
    return (low.shade(0, .9) + cap + posts + rail + beside).both_sides()


def portico(c):
    """The front of the station above the stairs down, with a door as high as the hall."""
    rng = Random(2)
    wing = pane(23, 40, c["walls"][1], 3, .2, .1, .9, rounded=False).move(45, 1, 4) \
        + block((26, 8, 4), c["trim"], .8).shade(.4, .9).move(46, 0, 43) \
        + merge(WINDOWS["arch"](c, "", rng, False).scale(1.3).move(x, -2.2, 22) for x in (40, 51)) + awning("grape", 19).move(45.5, -2, 17)
    rim = [(-34, 46), (-29, 58), (-12, 61), (0, 71), (12, 61), (29, 58), (34, 46)]
    gable = plate([(-33, 29), (33, 29), (33, 46), *[(x * .97, z - 1) for x, z in reversed(rim)], (-33, 46)][:-1], 4,
                  c["walls"][0]).rotate(x=90).move(0, 2).shade(.3, .95)
    edge = tube([(x, -2.4, z) for x, z in rim], 1.5, c["trim"], 6, side=(0, 1, 0)).shade(.5, .9)
    sign = block((66, 6, 7), c["door"], .8).shade(.3, .9).move(0, -2, 29) \
        + merge(arrow("cream", 1.3).move(x, -5.2, 32.6) for x in (-22, 0, 22))
    clock = disc(9, 1.5, "brass", 20).move(0, -2, 48) + disc(7.8, 2, "lamp", 20).move(0, -2, 48) \
        + block((1.2, .6, 6.2), "ink").move(0, -4.2, 48) + block((1.2, .6, 5), "ink").rotate(y=118).move(0, -4.2, 48)
    lights = merge(WINDOWS["arch"](c, "", rng, False).scale(1.3).move(x, -2.2, 40) for x in (-20, 20))
    column = lathe([(3.4, 1), (2.6, 4), (2.3, 41), (3.4, 46)], c["trim"], 10).shade(.2, .9).move(34.5, -4)
    flag = tube([(0, 0, 0), (0, 0, 16)], .4, "brass", 5) + plate([(0, 0), (9, 2.4), (0, 5)], .3, "raspberry").rotate(x=90).move(.4, 0, 10)
    return (wing + column).both_sides() + gable + edge + sign + clock + lights + flag.move(0, 0, 71)


def way_down(c):
    """The way from the street down to the hall."""
    return (slope if c["lanes"] == "sleepers" else steps)(c, -1) + cutting(c, -1) + portico(c).move(0, STAIRS)


def way_up(c):
    """The way from the hall up to the street. The platforms of the hall end here."""
    ends = merge(block((19, 2, height), c["walls"][1]).shade(low, low + .3).move(42.5, .9, z)
                 for height, z, low in ((20, -DEPTH, .2), (27, 20 - DEPTH, .5)))
    return ends.both_sides() + (slope if c["lanes"] == "sleepers" else steps)(c, 1) + cutting(c, 1)


POSTERS = ("teal", "grape", "marmalade", "raspberry", "lilac", "moss")


def hall_colours(c):
    """Returns the colours of a city for its hall, where the lanes have sleepers in place of grass."""
    return {**c, "kerb": "", "lanes": "sleepers", "bed": "pavement", "mown": "leather", "ground": "kraft", "rail": "steel",
            "soft": 0} if c["lanes"] == "lawn" else {**c, "kerb": "", "soft": 0}


def split_vault(part, middle):
    """Splits the faces of a vault into outer and inner ones. `middle` is the height of the vault's middle."""
    def looks_in(face):
        a, b, *_, d = (part.points[i] for i in face)
        return (b - a).cross(d - a).normalized().dot(a - Vector((0, a.y, middle))) < -1
    halves = part.copy(), part.copy()
    for half, inner in zip(halves, (False, True)):
        half.faces = [each for each in part.faces if looks_in(each[0]) == inner]
    return halves


def hall(c, seed=1):
    """A hall, 40 units long: lanes, platforms, walls with posters, and a vault that is high enough for jumps."""
    rng = Random(seed)
    lanes = ground(hall_colours(c), open_sides=False) + strip(30.5, 5, 2, c["walls"][1], low=.1, light=.1).move(z=-2).both_sides()
    platform = bar(17, 7, c["trim"], 41, 0, low=.1, light=.7) + bar(1.6, .4, "cream", 33.6, 7, low=.6, light=.9)
    wall = bar(2, 40, c["walls"][1], 50.5, 0, low=0, light=.8) + bar(2.4, 3, c["door"], 50.3, 9, low=.4, light=.7) \
        + bar(2.4, 1.4, c["trim"], 50.3, 30, low=.4, light=.7)
    side_line = [(50, 34), (37, 41), (36, 61), (28, 68), (15, 71.5)]
    vault = [*side_line, (0, 72.6), *((-x, z) for x, z in reversed(side_line))]

    def band(ys, inner, outer, colour):
        """The shape between the vault's outline in two sizes."""
        line = [(x * size, 40 + (z - 40) * size) for size, points in ((inner, vault), (outer, vault[::-1])) for x, z in points]
        return loft([[(x, y, z) for x, z in line] for y in ys], colour, (len(ys) < 3,) * 2)
    roof = len(vault)  # from this index on, the sides are seen from above
    above, ceiling = split_vault(band((0, 10, 20, 30, 40), 1, 1.05, lambda _, part: c["roofs"][1] if part >= roof else c["walls"][0]).shade(.2, .5)
                                 + merge(band((y, y + 2.4), .955, 1.07, c["trim"]).shade(.1, .5) for y in (6.8, 26.8)), 40)
    column = lathe([(2.4, 7), (1.8, 9), (1.7, 36), (3, 42)], c["door"], 8).shade(.1, .8).move(35, 8)

    def side(mirror):
        posters = merge((pane(width + 1.4, 12.4, "brass", .5, .2, rounded=False)
                         + pane(width, 11, rng.choice(POSTERS), .8, .2, .3, 1, rounded=False).move(z=.7)
                         + disc(width * .28, 1, "cream", 8).move(z=7)).rotate(z=-90).move(49.4, y, 14) for y, width in ((12, 9), (30, 11)))
        bench = block((3.4, 12, 1), "plank", .2).move(45, 22, 10.4) + block((.8, 12, 4), "plank", .2).move(47, 22, 11.4) \
            + block((2.6, 1, 3.6), "iron").move(45, 18, 7) + block((2.6, 1, 3.6), "iron").move(45, 26, 7)
        window = (pane(12.6, 15, c["trim"], .5, 2, rounded=False) + pane(10, 12.4, "lamp", .8, 1.6, .5, 1, rounded=False).move(0, 0, 1.3)) \
            .rotate(z=-90).move(36.2, 18, 44)
        half = platform + wall + column + posters + window + (bench if rng.random() < .6 else Part())
        return half.mirrored() if mirror else half
    lamp = lathe([(3.4, 36), (1.2, 38.4), (0, 38.6)], c["door"], 10) + tube([(0, 0, 38), (0, 0, 56)], .4, "iron", 5) \
        + ball(3.6, "lamp", 8, 5).move(z=35.8)
    lamps = merge(lamp.copy().move(x, 20, 13) for x in (-27, 27))
    return {"hall": Node((lanes + side(False) + side(True) + ceiling + lamps).move(z=-DEPTH)),
            "roof": Node(above.move(z=-DEPTH), material="overhead")}         # or it would hide a runner who flies out


def brick():
    """A brick of the hall's ceiling, for the particles when a runner flies through it. They set its size."""
    return block((1, .62, .44), "brick", .08).shade(.35, .9).rotate(x=8, z=14)


MODELS = {"brick": Model(brick, 60, occlusion_distance=0, on_ground=False)}


def passage(make, boxes=(), triangles=3000):
    return Model(make, triangles, boxes, occlusion_distance=10, on_ground=False)


def tunnels(c):
    return {"tunnel": passage(lambda: tunnel(c)), "tunnel_bore": passage(lambda: bore(c), triangles=600),
            "tunnel_lamp": passage(lambda: lamp(c), triangles=200)}


def halls(c):
    """Returns the hall below the street, and the ways down and up."""
    def stairs(name, top, bottom):
        return slope_box(0, STAIRS, top, bottom), Box((0, STAIRS / 2, -8), (62, STAIRS, 64), "", name, trigger=True)
    room = (Box((0, TILE / 2, -DEPTH - 1), (3 * LANE, TILE, 2), "Ground", "ground"),
            Box((0, TILE / 2, -DEPTH + 35), (100, TILE, 70), "Lomtra", "hall", trigger=True))
    return {"way_down": passage(lambda: way_down(c), stairs("stairs_down", 0, -DEPTH), 3300),
            "way_up": passage(lambda: way_up(c), stairs("stairs_up", -DEPTH, 0)),
            "hall": passage(lambda: hall(c), room), "hall_2": passage(lambda: hall(c, 6), room)}
