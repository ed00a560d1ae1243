"""Builds houses from descriptions. Each fills a plot that is 40 wide, has its front at the origin, and shows its trade."""
from dataclasses import dataclass
from math import cos, pi, sin
from random import Random

from mathutils import Vector

from model import Model
from shape import Part, ball, block, disc, extrude, lathe, loft, merge, pane, plate
from shop_signs import hanging_sign, roof_sign

PLOT, HALF, DEPTH, GROUND, STOREY = 40, 19.4, 24, 19, 15


@dataclass
class House:
    wall: str
    roof: str                          # a name of ROOFS
    tiles: str = "brick"
    floors: int = 2                    # above the shop
    windows: tuple = ("sash",)         # names of WINDOWS, from the first floor up; the last one is used for the rest
    shop: str = "shop"                 # a name of SHOPS
    cloth: str = "grape"               # the colour of awnings and shutters
    sign: str = ""                     # a name of shop_signs.SIGNS, on a bracket over the pavement
    roof_sign: str = ""                # the same, but as large as a room and on the roof
    width: float = PLOT - 1
    bay: bool = False                  # the middle windows are in a bay
    seed: int = 1


def remove_back_faces(part):
    """Removes the faces that face away from the street."""
    def away(face):
        points = [part.points[i] for i in face]
        area = sum((a.cross(b) for a, b in zip(points, points[1:] + points[:1])), Vector())
        return area.y > .95 * area.length
    part.faces = [(face, colour) for face, colour in part.faces if not away(face)]
    return part


def front(width, height, colour, out, corner=1.2, top=None):
    """A flat face in front of a wall, without sides. If its upper edge isn't straight, `top` has the points (x, z)."""
    x = width / 2
    line = [(-x, 0), (x, 0)] + (top or [(x, height - corner), (x - corner, height), (corner - x, height), (-x, height - corner)])
    return Part([(px, -out, pz) for px, pz in line], [(list(range(len(line))), colour)]).shade(.25, 1)


# ---------------------------------------------------------------- windows, 7 to 8 wide, on a sill at the origin

def glass(c, rng):
    return c["glass"][rng.random() < .4]


def flowers(rng, width=7.4):
    bloom = rng.choice(("rose", "raspberry", "cream", "lilac"))
    positions = [width * (i / 3 - .5) * .8 for i in range(4)]
    return block((width, 2.2, 1.6), "terracotta").shade(.3, .8).move(0, -1.5, .2) \
        + merge(ball(2.5, colour, 4, 3).shade(.2, 1).move(x, -1.6, 2.2) for x, colour in zip(positions, ("hedge", bloom, "hedge", bloom)))


def sash(c, cloth, rng, far):
    window = front(5.8, 9, glass(c, rng), 1).move(z=.8)
    if far:
        return window + front(7.6, 10.8, c["trim"], .7, 1.6)
    window += pane(7.6, 10.8, c["trim"], .7, 1.6, rounded=False) + block((5.4, .4, .5), c["trim"]).move(0, -1.2, 5.6) \
        + block((8.8, 1.8, 1.2), c["trim"]).move(0, -.8, -.8)
    return window + flowers(rng) if rng.random() < .3 else window


def shuttered(c, cloth, rng, far):
    wings = block((2.6, .9, 9.4), cloth).shade(.3, .9).move(4.2, -.4, .5).both_sides()
    window = front(5.4, 9, glass(c, rng), .8, .3).move(z=.7) + wings
    if far:
        return window
    window += block((9.6, 1.6, 1), c["trim"]).move(0, -.7, -.5) + block((8, 1.2, 1.2), c["trim"]).move(0, -.5, 10)
    return window + flowers(rng) if rng.random() < .5 else window


def arched(c, cloth, rng, far):
    def arch(width, height):
        return [(width / 2 * cos(pi * i / 5), height - width / 2 + width / 2 * sin(pi * i / 5)) for i in range(6)]
    window = front(5.4, 10, glass(c, rng), 1, top=arch(5.4, 10))
    if far:
        return window + front(7.6, 11.4, c["trim"], .7, top=arch(7.6, 11.4)).move(z=-.2)
    return window + plate([(-3.8, 0), (3.8, 0), *arch(7.6, 11.4)], .7, c["trim"]).rotate(x=90).shade(.25, 1).move(z=-.2) \
        + block((8.6, 1.8, 1.1), c["trim"]).move(0, -.7, -.8) + block((.5, .4, 9), c["trim"]).move(0, -1.2, 0)


def french(c, cloth, rng, far):
    """A door to a balcony."""
    window = front(6, 11.6, glass(c, rng), .6, .8).move(z=-.8)
    slab = block((9.6, 4, 1), c["trim"]).shade(.3, .9).move(0, -2, -1.8)
    if far:
        return window + slab + block((9.2, .3, 4), c["trim"]).move(0, -3.6, -.8)
    bars = merge(block((1.1, .8, 4.2), c["trim"]).move(x, -3.4, -.8) for x in (-4.2, 0, 4.2))
    rail = block((9.6, 1.1, .8), c["trim"]).move(0, -3.4, 3) + block((.8, 3.4, .8), c["trim"]).move(4.3, -1.8, 3).both_sides()
    plant = ball((3, 2.4, 3), "hedge", 5, 3).shade(.1, 1).move(rng.choice((-2.6, 2.6)), -2.4, 1) if rng.random() < .5 else Part()
    return window + slab + bars + rail + plant


def porthole(c, cloth, rng, far):
    sides = 8 if far else 12
    window = disc(3.1, .9, glass(c, rng), sides).move(z=5) + disc(4.2, .6, c["trim"], sides).move(z=5)
    return window if far else window + block((.5, .3, 5.6), c["trim"]).move(0, -1, 2.2)


WINDOWS = {"sash": sash, "shutter": shuttered, "arch": arched, "french": french, "porthole": porthole}


# ---------------------------------------------------------------- ground floors, with lights in all of them

def awning(cloth, width):
    """Striped cloth, whose lower edge hangs down."""
    count = 8 if width > 14 else 5
    cuts = [[(x, 0, 4.2), (x, -7.5, .4), (x, -7.5, -1.4), (x, 0, 3.4)] for x in [width * (i / count - .5) for i in range(count + 1)]]
    return loft(cuts, lambda row, _: (cloth, "cream")[row % 2]).shade(.4, .9)


def door(c, far, width=6.4):
    leaf = front(width - 1.4, 12.4, c["door"], 1.2, 2)
    return leaf if far else leaf + pane(width + .8, 14.2, c["trim"], .9, 2.4, rounded=False) \
        + front(width - 3.4, 4, "window", 1.5, .8).move(z=6.6) + ball(.9, "brass", 5, 3).move(width * .26, -1.5, 5.4)


def shop_window(c, width, far):
    lit = front(width - 1.8, 9.6, "window", 1, .8).move(z=3.6)
    return lit if far else lit + pane(width, 11.4, c["trim"], .7, 1.2, rounded=False).move(z=2.7) \
        + block((width + .6, 1.8, 2.4), c["door"], .3).move(0, -.6, .4) \
        + merge(block((.5, .4, 9.6), c["trim"]).move(x, -1.1, 3.6) for x in ((-width / 6, width / 6) if width > 12 else (0,)))


def shop(c, house, far):
    return door(c, far).move(-house.width * .33, -.2, 1) + shop_window(c, house.width * .54, far).move(house.width * .13, -.2) \
        + awning(house.cloth, house.width * .6).move(house.width * .13, -.4, 14)


def arcade(c, house, far):
    """Columns with lit arches between them."""
    span, arches = house.width / 3, Part()
    for i in range(3):
        lit = arched(c, "", Random(0), True).scale(1.5, 1, 1.42)
        arches += lit.paint(lambda p: "window" if i != 1 else c["door"]).move((i - 1) * span, -.2, .8)
    columns = merge(block((2.6, 2.6, 15.4), c["trim"], 0 if far else .6).shade(.2, .9).move((i - 1.5) * span * .97, -.8) for i in range(4))
    return arches + columns + block((house.width, 3, 1.8), c["trim"]).move(0, -.8, 15.4)


def gateway(c, house, far):
    """A dark passage to a yard, with a lamp."""
    def arch(radius, height):
        return [(-radius, 0), (radius, 0)] + [(radius * cos(pi * i / 8), height + radius * sin(pi * i / 8)) for i in range(9)]
    passage = plate(arch(7.2, 8.4), .6, "aubergine").rotate(x=90).shade(.05, .5) + plate(arch(8.8, 8.4), .3, c["trim"]).rotate(x=90).shade(.3, .9)
    wings = shop_window(c, 8.6, far).move(house.width * .36).both_sides()
    return passage.move(y=-.2) + wings.move(y=-.2) + (Part() if far else ball(2.6, "lamp", 8, 5).move(0, -1.8, 13))


def workshop(c, house, far):
    """Two wide gates, one of them open."""
    gate = pane(11, 13.4, house.cloth, .9, .3, .2, .9, rounded=False).move(-house.width * .24) \
        + pane(11, 13.4, "window", .7, .3, .2, 1, rounded=False).move(house.width * .22)
    if far:
        return gate
    braces = merge(block((10.4, .5, 1.1), c["trim"]).rotate(y=angle).move(-house.width * .24, -1.1, z)
                   for z, angle in ((2, 0), (6.2, 26), (11, 0)))
    return gate + braces + block((house.width * .9, 2, 1.8), c["trim"]).move(0, -.6, 14.4)


def theatre(c, house, far):
    """Doors under a canopy with lamps."""
    doors = merge(front(6.2, 11.4, colour, .3, .6).move(x, 0, 1)
                  for x, colour in ((-10.5, "window"), (-3.5, house.cloth), (3.5, house.cloth), (10.5, "window")))
    canopy = block((house.width * .86, 8, 4.4), house.cloth, 0 if far else .5).shade(.3, .9).move(0, -4, 13) \
        + block((house.width * .88, 8.4, .9), c["trim"]).move(0, -4, 17)
    return doors + canopy if far else doors + canopy + merge(ball(1.5, "lamp", 6, 3).move(x, -8.2, 15.2) for x in range(-15, 16, 5))


SHOPS = {"theatre": theatre, "shop": shop, "arcade": arcade, "gateway": gateway, "workshop": workshop}


# ---------------------------------------------------------------- roofs: the origin is on top of the walls

def ridge(c, house, far):
    """A roof that slopes down to the street."""
    gable = [(-DEPTH * .6, 0), (DEPTH * .6, 0), (DEPTH * .5, 2.6), (1.5, 14), (-1.5, 14), (-DEPTH * .5, 2.6)]
    slope = extrude(gable, [(-house.width * .53, 1, 1, 0), (house.width * .53, 1, 1, 0)], house.tiles).rotate(z=90).shade(.15, .95)
    return slope if house.width < 30 else slope + dormer(c, house, far).move(house.width * .2, -DEPTH * .32, 2.4).both_sides()


def dormer(c, house, far):
    window = front(4, 4.8, "window", .8, .4).move(z=.7) + (Part() if far else pane(5.6, 6.4, c["trim"], .5, .6, rounded=False))
    return block((5.6, 9, 6), c["trim"]).move(0, 4.6) + window \
        + block((7.4, 10.4, 2.6), house.tiles, 0 if far else .5, .6).shade(.3, .9).move(0, 4.2, 5.8)


def front_gable(c, house, far):
    """A roof with a gable in front."""
    half = house.width / 2
    wall = plate([(-half, 0), (half, 0), (1.2, half * .86), (-1.2, half * .86)], DEPTH * .92,
                 house.wall).rotate(x=90).move(y=DEPTH * .46).shade(.5, 1)
    cover = [(half * 1.1, -1.6), (0, half * .94), (-half * 1.1, -1.6), (-half * 1.1, .6), (0, half * 1.02 + 1.6), (half * 1.1, .6)]
    roof = extrude(cover, [(-DEPTH * .56, 1, 1, 0), (DEPTH * .56, 1, 1, 0)], house.tiles).shade(.1, .95)
    return wall + roof + porthole(c, "", Random(house.seed), far).move(0, -DEPTH * .46, half * .14)


def gable_wall(c, house, line, far):
    """A front wall that rises above the roof. `line` is the right half of its edge, from the eaves up."""
    shape = [(x * house.width / 2, z) for x, z in line]
    shape = [(shape[0][0], 0)] + shape + [(-x, z) for x, z in reversed(shape)] + [(-shape[0][0], 0)]
    wall = plate(shape, 2.4, house.wall).rotate(x=90).move(y=-DEPTH * .45).shade(.5, 1)
    rim = plate([(x * 1.04, z + .9 if z else z) for x, z in shape], 1.2, c["trim"]).rotate(x=90).move(y=-DEPTH * .45 + .9).shade(.4, .9)
    height = max(z for _, z in line)
    back = [(-house.width * .5, 0), (house.width * .5, 0), (1, height * .8), (-1, height * .8)]
    roof = extrude(back, [(-DEPTH * .42, 1, 1, 0), (DEPTH * .54, 1, 1, 0)], house.tiles).shade(.1, .95)
    return wall + rim + roof + porthole(c, "", Random(house.seed), far).move(0, -DEPTH * .55, height * .26)


def stepped(c, house, far):
    return gable_wall(c, house, [(1, 3), (.8, 3), (.8, 7.5), (.56, 7.5), (.56, 12), (.32, 12), (.32, 16.5)], far)


def bell(c, house, far):
    return gable_wall(c, house, [(1, 2), (.9, 4.4), (.7, 5.4), (.56, 8), (.48, 12), (.3, 15.6), (.1, 17)], far)


def mansard(c, house, far):
    slope = block((house.width, DEPTH, 12), house.tiles, 1.8, .78).shade(.1, .95) \
        + block((house.width * .82, DEPTH * .82, 1.4), c["trim"]).shade(.4, .9).move(z=11.6)
    return slope + merge(dormer(c, house, far).move(x, -DEPTH * .48, 1.6) for x in (-house.width * .3, 0, house.width * .3))


def terrace(c, house, far):
    """A flat roof with plants behind a parapet."""
    edge = merge(block((house.width, 1.6, 4), house.wall).shade(.6, 1).move(0, y) for y in (-DEPTH / 2 + .8, DEPTH / 2 - .8)) \
        + block((1.6, DEPTH - 3.2, 4), house.wall).shade(.6, 1).move(house.width / 2 - .8).both_sides() \
        + block((house.width + 1, 2.6, 1), c["trim"]).shade(.5, .9).move(0, -DEPTH / 2 + .8, 3.8)
    rng = Random(house.seed)
    green = merge(ball((rng.uniform(4, 6.4),) * 3, c["leaf"], 6, 4).shade(.1, 1).move(x, -DEPTH * .34, 4.6) for x in (-13, -7, 8, 13))
    return edge + green


def turret(c, house, far):
    """A roof that slopes down to the street, and a round room at the corner with a pointed roof."""
    sides, low = 6 if far else 10, -STOREY * house.floors + 1
    corner = lathe([(1, low - 4), (5.6, low), (5.6, 9), (6.6, 9.6), (6.6, 11)], house.wall, sides).shade(.2, 1) \
        + lathe([(7.2, 10.6), (3.6, 19), (.5, 27), (0, 28)], house.tiles, sides).shade(.1, 1)
    lights = merge(front(2.8, 6.4, "window", 5.7, .8).rotate(z=angle).move(z=z) for z in range(low + 3, 6, STOREY) for angle in (-38, 22))
    return ridge(c, house, far) + (corner + lights).move(house.width * .42, -DEPTH * .46)


def sawtooth(c, house, far):
    """Three slopes with skylights, as on a factory."""
    span = house.width / 3
    tooth = extrude([(-span / 2, 0), (span / 2, 0), (-span / 2 + 1, 9)], [(-DEPTH * .52, 1, 1, 0), (DEPTH * .52, 1, 1, 0)],
                    house.tiles).shade(.2, .95)
    skylight = Part([(-span / 2 - .1 + x, y, z) for x, y, z in ((0, -DEPTH * .44, 1.4), (.8, -DEPTH * .44, 7.6), (.8, DEPTH * .44, 7.6),
                                                                (0, DEPTH * .44, 1.4))], [([0, 1, 2, 3], "window")])
    return merge((tooth.copy() + skylight.copy()).move((i - 1) * span) for i in range(3))


def greenhouse(c, house, far):
    """A flat roof with a greenhouse."""
    glass = block((26, 13, 8), "mint").shade(.4, .9) \
        + extrude([(-8, 0), (8, 0), (0, 6)], [(-14, 1, 1, 0), (14, 1, 1, 0)], "mint").rotate(z=90).shade(.5, 1).move(z=8)
    ribs = merge(block((.7, 13.6, 8.2), c["trim"]).move(x) for x in (-13, -6.5, 0, 6.5, 13)) + block((27, 14, .9), c["trim"]).move(z=7.8)
    return terrace(c, house, far) + glass.move(0, 2, .4) + (Part() if far else ribs.move(0, 2, .4))


def dome(c, house, far):
    sides = 8 if far else 12
    base = lathe([(11, 0), (11, 4), (10, 4.4)], house.wall, sides).shade(.5, 1) \
        + lathe([(11.8, 3.6), (11.8, 4.8), (10, 5)], c["trim"], sides)
    cap = lathe([(10.4, 4.6), (10.9, 8), (9, 13), (5, 16.6), (1.6, 18.4), (1.3, 20), (1.6, 21), (0, 24)], house.tiles, sides).shade(.05, 1)
    return base + cap + block((house.width, DEPTH, 1.4), c["trim"]).shade(.4, .8)


ROOFS = {"ridge": ridge, "gable": front_gable, "step": stepped, "bell": bell, "mansard": mansard, "terrace": terrace, "dome": dome,
         "turret": turret, "sawtooth": sawtooth, "greenhouse": greenhouse}


# ---------------------------------------------------------------- the whole

def chimney(rng):
    pots = merge(lathe([(.9, 0), (.7, 2.4), (.9, 2.6)], "terracotta", 6).move(x, 0, 12) for x in (-1.1, 1.1))
    return block((4.6, 3.6, 12), "brick", .4).shade(.1, .9) + pots


def storeys(c, house, far):
    """Walls with their windows."""
    height = GROUND + STOREY * house.floors
    walls = block((house.width, DEPTH, height), house.wall, 1.2, 1.03).shade(.1, .9).move(y=DEPTH / 2)
    belts = [(1.2, 3.6, 0), (.8, 1.4, 17.2), (2.2, 2.2, height - 1.4)]
    walls += merge(block((house.width + more, DEPTH + more, thickness), c["trim"]).shade(.2, .8).move(0, DEPTH / 2, z) for more, thickness, z in belts)
    count = 3 if house.width > 30 else 2 if house.width > 18 else 1
    for floor in range(house.floors):
        kind, z = house.windows[min(floor, len(house.windows) - 1)], GROUND + 2.4 + STOREY * floor
        out = .35 + .36 * z / height
        for i in range(count):
            rng = Random(house.seed * 100 + floor * 10 + i)            # the same windows are lit in both versions
            window = WINDOWS[kind](c, house.cloth, rng, far)
            if house.bay and i == 1:
                window = block((10.6, 3.4, STOREY - 1), house.wall).shade(.3, .9).move(0, -1.4, -2) + window.move(y=-3)
            walls += window.move((i - (count - 1) / 2) * house.width / (count + .1), -out, z)
    return walls


def house(c, record, far=False):
    """Builds a house from a House, or two houses on one plot from a pair of them."""
    if isinstance(record, tuple):
        return merge(house(c, half, far).move(side * PLOT / 4) for half, side in zip(record, (-1, 1)))
    height = GROUND + STOREY * record.floors
    parts = [storeys(c, record, far), SHOPS[record.shop](c, record, far),
             ROOFS[record.roof](c, record, far).move(0, DEPTH / 2, height + .6)]
    if record.roof in ("ridge", "gable", "step", "bell", "mansard", "turret"):
        parts.append(chimney(Random(record.seed)).move(record.width * (.36 if record.seed % 2 else -.34), DEPTH * .7, height + 3))
    if record.sign:
        parts.append(hanging_sign(c, record.sign).move(-record.width * .47 if record.seed % 2 else record.width * .47, 0, 21))
    if record.roof_sign:
        parts.append(roof_sign(c, record.roof_sign).move(0, DEPTH * .3, height + 10))
    return remove_back_faces(merge(parts))


TOWN = (
    House("apricot", "ridge", "brick", 2, ("sash",), sign="pretzel", cloth="marmalade", seed=1),
    House("cream", "step", "slate", 2, ("arch", "sash"), "arcade", sign="book", cloth="teal", seed=2),
    House("rose", "mansard", "slate", 2, ("french", "sash"), cloth="grape", sign="cup", seed=3),
    House("sage", "gable", "terracotta", 2, ("shutter",), "workshop", cloth="slate", sign="boot", seed=4),
    House("lemon", "dome", "teal", 2, ("arch",), "arcade", sign="horn", cloth="navy", seed=5),
    House("apricot", "bell", "brick", 2, ("shutter", "arch"), cloth="moss", sign="flower", seed=6),
    House("rose", "terrace", "brick", 3, ("french",), cloth="lilac", sign="umbrella", seed=7),
    House("cream", "ridge", "terracotta", 1, ("sash",), "gateway", cloth="grape", roof_sign="teapot", seed=8),
    House("sage", "mansard", "brick", 3, ("sash",), cloth="raspberry", sign="hat", bay=True, seed=9),
    House("lemon", "step", "brick", 2, ("shutter",), cloth="terracotta", sign="cheese", seed=10),
    House("apricot", "gable", "slate", 3, ("french", "sash"), cloth="lilac", sign="scissors", seed=11),
    House("cream", "mansard", "terracotta", 2, ("arch", "sash"), "workshop", cloth="teal", sign="violin", seed=12),
    House("sage", "terrace", "slate", 1, ("arch",), "arcade", roof_sign="clock", seed=13),
    House("rose", "bell", "slate", 3, ("sash",), "gateway", cloth="teal", sign="lantern", seed=14),
    (House("apricot", "step", "slate", 2, ("sash",), cloth="teal", width=HALF, seed=15),
     House("sage", "bell", "brick", 2, ("sash",), cloth="marmalade", sign="key", width=HALF, seed=17)),
    House("cream", "turret", "slate", 2, ("sash", "arch"), cloth="grape", sign="palette", seed=18),
    House("lemon", "sawtooth", "terracotta", 1, ("sash",), "workshop", cloth="bottle", sign="lantern", seed=19),
    House("rose", "greenhouse", "brick", 2, ("arch",), cloth="moss", sign="flower", seed=20),
    (House("lemon", "gable", "brick", 2, ("shutter",), cloth="lilac", sign="cup", width=HALF, seed=21),
     House("rose", "step", "slate", 1, ("sash",), "shop", cloth="navy", width=HALF, seed=22)),
    House("apricot", "mansard", "slate", 2, ("arch", "sash"), "theatre", cloth="raspberry", seed=23),
    House("sage", "ridge", "brick", 3, ("sash", "shutter"), cloth="slate", sign="fish", seed=24),
    (House("cream", "bell", "terracotta", 3, ("sash",), cloth="raspberry", sign="hat", width=HALF, seed=25),
     House("apricot", "ridge", "slate", 1, ("french", "sash"), cloth="moss", width=HALF, seed=26)),
    House("lemon", "turret", "terracotta", 2, ("shutter", "sash"), "arcade", cloth="sage", sign="umbrella", seed=27),
    House("cream", "gable", "brick", 2, ("arch",), "gateway", cloth="grape", sign="horn", seed=29),
)


def models(c, records, build=house):
    """Returns the houses of a city. Each has a simpler version, which is shown from afar."""
    return {f"house_{number}{far}": Model(lambda record=record, far=far: build(c, record, bool(far)), 1200 if far else 1900, occlusion_distance=14)
            for number, record in enumerate(records) for far in ("", "_far")}
