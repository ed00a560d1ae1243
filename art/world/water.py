"""Models that only the water city has: houses on stilts, boats, moorings, a bridge and rafts."""
from math import cos, pi
from random import Random

from houses import HALF, House, house
from model import Box, Model, Node, thing
from obstacles import arrow
from shape import Part, ball, block, curve, extrude, lathe, loft, merge, pane, plate, ring, symmetric_outline, tube
from vehicles import BUS, lamps, vehicle_box, windows


def mooring(paint):
    """A striped pole with a lantern."""
    profile = [(.9, -4)] + [(.9, i * 3.5) for i in range(7)] + [(1.4, 21.4), (0, 22.2)]
    pole = lathe(profile, lambda row, _: (paint, "cream")[row % 2], 6, caps=(False, False))
    return pole.shade(.3, .9) + ball(2.6, "lamp", 7, 4).move(z=23.6) + lathe([(1.5, 24.6), (0, 26.2)], paint, 7)


def nets(c, rng):
    """Fishing nets on a frame."""
    frame = merge(tube([(x, 0, 0), (x, 0, 13)], .5, "timber", 5) for x in (-7, 0, 7)) \
        + tube([(-8, 0, 12.4), (8, 0, 12.4)], .45, "timber", 5, side=(0, 1, 0))
    mesh = merge(tube([(x, .3, 12), (x + 1.8, -.3, 7), (x + 3.6, -.5, 5), (x + 5.4, -.3, 7), (x + 7, .3, 12)], .25, "cream", 3,
                      side=(0, 1, 0)) for x in (-7, -4.6, -2.2, 0))
    return frame + mesh \
        + merge(ball(1.5, colour, 5, 3).move(x, -.4, 11.6)
                for x, colour in ((-6, "marmalade"), (-2, "teal"), (2.4, "marmalade"), (6, "teal")))


def cafe(c, rng):
    """A parasol, a table, two stools."""
    cloth = rng.choice(("marmalade", "grape", "teal"))
    shade = lathe([(6, 11.4), (3.4, 13.6), (0, 15)], lambda _, side: (cloth, "cream")[side // 2 % 2], 12, caps=(False, False)).shade(.3, 1)
    return shade + tube([(0, 0, 0), (0, 0, 14)], .4, "plank", 5) + lathe([(2.8, 5), (2.8, 5.7), (0, 5.7)], c["trim"], 10) \
        + merge(lathe([(1.3, 0), (1.1, 3.2), (1.6, 3.4), (0, 3.6)], cloth, 7).move(x, y) for x, y in ((-4.6, -.4), (4.4, .6)))


def lobster_pots(c, rng):
    pot = merge(lathe([(2.6, y), (2.6, y + .7)], "plank", 7, caps=(False, False)).rotate(x=90).move(0, 0, 2.6) for y in (-2.6, 0, 2)) \
        + block((3.6, 6, 3.8), "kraft").move(z=.7)
    return pot.copy().move(-6) + pot.copy().rotate(z=24).move(0, .6) + pot.rotate(z=80).move(-3.4, 0, 4.6) + barrel().move(7, 0)


def buoy():
    """A buoy with a lamp."""
    return (lathe([(0, -2), (2.6, -.6), (2.8, .8), (1.6, 1.4), (.5, 7), (0, 7)],
                  lambda row, _: ("grape", "grape", "cream", "grape", "cream")[row], 12).shade(.2, 1)
            + ball(1.6, "lamp", 7, 5).move(z=7.6)).rotate(x=6, y=8)


def swan():
    """A white swan."""
    body = ball((4.2, 7, 3.4), "white", 10, 6).move(z=1) + tube([(0, 2.6, 1.8), (0, 4.4, 3)], [1.4, .2], "white", 7)
    neck = tube(curve([(0, -2.4, 1.8), (0, -4, 4), (0, -3, 6.4), (0, -4, 7.8)], 7), [1, .8, .7, .6, .55, .55, .6, .7], "white", 7)
    wing = ball((1.2, 5, 2.6), "cream", 8, 5).rotate(x=-14, z=6).move(1.8, .6, 1.8)
    return (body + neck + ball((1.5, 1.9, 1.4), "white", 8, 5).move(0, -4.3, 8)).shade(.4, 1) + wing.both_sides() \
        + lathe([(.45, 0), (0, 1.6)], "marmalade", 6).rotate(x=100).move(0, -5, 7.8)


def barrel():
    return lathe([(1.8, 0), (2.4, 2.4), (2.4, 3.8), (1.8, 6), (1.5, 6), (0, 5.6)], "teal", 9).shade(.1, .9)


def flower_boat(c, rng):
    """A boat full of flowers."""
    blooms = merge(ball(2.2, rng.choice(("rose", "raspberry", "lemon", "lilac")), 5, 3).move(rng.uniform(-2.4, 2.4), y, 3.4)
                   for y in (-4, -2, 0, 2, 4) for _ in (0, 1))
    return at_landing_stage(boat_hull("cream", "teal") + blooms)


def boat_hull(paint, rim):
    """The hull of a boat. The surface of the water is at the origin."""
    section = symmetric_outline([(0, -1.4), (2.6, -.9), (4.2, 1.6), (4.6, 3.6), (4.0, 3.6), (3.5, 1.8), (0, 1.3)])
    stations = [(-9, .08, 1.8), (-7, .52, 1.0), (-3, .92, .3), (1, 1, 0), (5, .92, .2), (7.6, .66, .6), (8, .6, .7)]
    colours = {2: rim, 3: rim, 4: "plank", 5: "plank", 6: "plank", 7: "plank", 8: rim, 9: rim}
    return loft([[(x * w, -y, z + up) for x, z in section] for y, w, up in stations],
                lambda _, side: colours.get(side, paint)).shade(.1, .9)


def at_landing_stage(boat):
    """Makes a boat smaller, and puts it on the narrow water between the landing stage and the lanes."""
    return boat.scale(.7).rotate(z=90).move(0, -5.6, -9.4)


def moored(c, rng):
    return at_landing_stage(boat_hull(rng.choice(("raspberry", "teal", "grape")), "cream").rotate(z=rng.uniform(-4, 4)))


FRONTS = (moored, cafe, nets, lobster_pots, flower_boat)

CANAL = (
    House("rose", "terrace", "terracotta", 2, ("arch",), "arcade", sign="fish", seed=1),
    House("lemon", "ridge", "terracotta", 2, ("shutter",), cloth="mint", sign="lantern", seed=2),
    House("shell", "dome", "teal", 2, ("arch", "arch"), "arcade", sign="horn", seed=3),
    House("mint", "gable", "terracotta", 2, ("french", "shutter"), "workshop", cloth="slate", seed=4),
    House("apricot", "bell", "slate", 2, ("arch",), cloth="grape", sign="pretzel", seed=5),
    House("rose", "ridge", "teal", 1, ("shutter",), "gateway", cloth="sage", roof_sign="fish", seed=6),
    House("shell", "terrace", "teal", 2, ("french", "arch"), cloth="marmalade", sign="cup", seed=7),
    House("lemon", "step", "terracotta", 2, ("shutter",), cloth="sage", sign="violin", seed=8),
    House("mint", "terrace", "teal", 1, ("arch",), "workshop", cloth="teal", roof_sign="umbrella", seed=9),
    House("apricot", "mansard", "teal", 2, ("sash", "arch"), "arcade", sign="clock", seed=10),
    House("rose", "gable", "slate", 3, ("shutter", "arch"), cloth="sage", sign="umbrella", seed=11),
    House("shell", "ridge", "terracotta", 2, ("french", "arch"), "workshop", cloth="grape", sign="palette", seed=12),
    (House("apricot", "ridge", "teal", 2, ("sash",), cloth="navy", width=HALF, seed=13),
     House("mint", "bell", "terracotta", 2, ("arch",), cloth="marmalade", width=HALF, seed=14)),
    House("lemon", "turret", "teal", 2, ("arch",), cloth="grape", sign="boot", seed=15),
    House("shell", "greenhouse", "terracotta", 1, ("arch",), "arcade", cloth="teal", sign="flower", seed=16),
    (House("rose", "step", "terracotta", 2, ("sash",), cloth="teal", width=HALF, seed=17),
     House("lemon", "gable", "teal", 1, ("arch",), cloth="grape", width=HALF, seed=18)),
    House("mint", "dome", "terracotta", 1, ("arch",), "theatre", cloth="navy", seed=19),
    House("apricot", "sawtooth", "slate", 1, ("sash",), "workshop", cloth="teal", sign="fish", seed=20),
)


def stilt_house(c, record, far=False):
    """A house of the town on posts, with a landing stage, a mooring and a trade on the water."""
    seed = record[0].seed if isinstance(record, tuple) else record.seed
    rng = Random(seed)
    posts = merge(tube([(x, y, -4), (x, y, 9)], 1.5, "timber", 4 if far else 5, caps=(False, False)) for x in (-14, 0, 14) for y in (2, 22))
    stage = merge(block((39, 5, 1.4), "plank").shade(.3, .8).move(0, y, 7) for y in (-5.5, -.1))
    if far:
        return house(c, record, True).move(z=7.5) + posts + stage
    front = FRONTS[seed % len(FRONTS)](c, rng).move(rng.uniform(-4, 4), -5, 8.4)
    return house(c, record).move(z=7.5) + posts + stage + front \
        + mooring(rng.choice(("grape", "teal", "navy"))).move(rng.choice((-17, 17)), -9)


def footbridge(c):
    """A footbridge that arches over the lanes."""
    def height(x):
        return 34 + 15 * cos(x / 46 * pi / 2)
    xs = [-46 + 92 * i / 14 for i in range(15)]
    deck = loft([[(x, -5, height(x) - 3), (x, 5, height(x) - 3), (x, 5, height(x)), (x, -5, height(x))] for x in xs], c["trim"]).shade(.3, .9)
    rails = merge(tube([(x, y, height(x) + 5) for x in xs], .6, "cream", 6, side=(0, 1, 0)) for y in (-4.6, 4.6)) \
        + merge(tube([(x, y, height(x)), (x, y, height(x) + 5)], .45, "cream", 5) for x in xs for y in (-4.6, 4.6))
    piers = block((9, 12, 36), c["walls"][0], 1, .9).shade(.1, .8).move(44).both_sides()
    return deck + rails + piers + merge(ball(2.4, "lamp", 8, 6).move(xs[i], -4.6, height(xs[i]) + 6.8) for i in (3, 7, 11))


def boat(paint="teal", sail="marmalade"):
    """A short, broad sailing boat."""
    cloth = [[(0, -.4, z), (.9, 3 - i * .2, z - .2), (0, 8.4 - i * 1.5, z - .4), (-.1, 3 - i * .2, z - .2)]
             for i in range(6) for z in [5 + i * 3]]
    mast = tube([(0, -1, 1), (0, -.8, 22)], .4, "leather", 6)
    return (boat_hull(paint, "cream").rotate(z=180) + mast + loft(cloth, lambda row, _: (sail, "cream")[row % 2]).shade(.5, 1)).scale(.7)


def raft():
    logs = merge(tube([(x, -9 + abs(x) * .12, .6), (x, 9 - abs(x) * .2, .6)], 1.5, "timber", 8).shade(.1, .9) for x in (-6, -3, 0, 3, 6))
    ropes = merge(tube([(-7.4, y, 1.9), (7.4, y, 1.9)], .45, "cream", 5, side=(0, 1, 0)) for y in (-5.5, 5.5))
    flag = tube([(5, 6, 1), (5, 6, 12)], .35, "leather", 5) + plate([(0, 0), (5, 1.6), (0, 3.4)], .2, "lilac").rotate(x=90).move(5.2, 6, 8)
    return logs + ropes + flag


def water_board():
    """A broad float with a flag, which carries the runner across water. The node `float` moves along with the runner."""
    deck = plate([(x * 7, y * 11) for x, y in ring(1, 1, 18, 3)], 1.6, "white", .4).move(z=.4).shade(.4, 1)
    line = ring(7.2, 11.2, 18, 3)
    rim = tube([(x, y, .9) for x, y in line + line[:1]], .9, "magenta", 6, side=(0, 0, 1), caps=(False, False))
    marks = merge(arrow("magenta", 1.3, up=True).rotate(x=-90).move(0, y, 2.2) for y in (-4, 1, 6))
    flag = tube([(5.4, 8, 1), (5.4, 8, 13)], .35, "white", 5) \
        + plate([(0, 0), (5, 1.6), (0, 3.4)], .2, "magenta").rotate(x=90).move(5.6, 8, 9)
    return {"float": Node(deck + rim.shade(.3, 1) + marks + flag)}


def houseboat(paint="bottle", mask="cream"):
    """A houseboat in a lane, with a flat roof at 20."""
    section = symmetric_outline([(0, -2), (5.4, -2), (7.6, 1), (8.2, 4.4), (8.2, 5.6), (0, 5.6)])
    body = extrude(section, [(-25, .66, 1, 1.2), (-23, .92, 1, .6), (-18, 1, 1, 0), (-10, 1, 1, 0), (0, 1, 1, 0), (10, 1, 1, 0), (20, 1, 1, 0),
                             (28, .92, 1, .2)], paint).shade(.05, .8)
    body.paint(lambda p: mask if p.z > 4.3 else None)
    cabin = merge(block((14.4, 12.4, 13), paint, .5).shade(.2, .9).move(0, y, 5.4) for y in (-15.5, -3.2, 9.1, 21.4))
    cover = merge(block((16.6, 12.4, 1.8), mask, .5).shade(.5, .95).move(0, y, 18.2) for y in (-15.5, -3.2, 9.1, 21.4))
    face = pane(10.6, 6, "navy", .7, 1.4, .1, 1).move(0, -21.6, 9.6) + lamps(4.6, 7.4, 1.4).move(y=-21.7)
    pots = ball((2.6, 2.6, 2.4), "rose", 6, 4).move(6.5, -23.2, 7.6).both_sides()
    return body + cabin + cover + face + pots + windows((-14, -4, 6, 16), 7.2, 9.4, 6, 5.4)


def lilies(seed):
    rng, pads = Random(seed), Part()
    for _ in range(4):
        size, position = rng.uniform(1.6, 2.8), (rng.uniform(-5, 5), rng.uniform(-8, 8), .15)
        pad = lathe([(size, 0), (size, .2), (0, .2)], "hedge", 10).shade(.6, .9)
        if rng.random() < .5:
            petal = tube([(0, 0, .2), (.5, 0, .8), (.7, 0, 1.5)], [.2, .34, .04], "rose", 5, .5, side=(0, 1, 0))
            pad += merge(petal.copy().rotate(z=60 * i) for i in range(6))
        pads += pad.move(*position)
    return pads


MODELS = {
    "raft": thing(raft, 800, (Box((0, 0, 1), (15, 18, 2.4), "Ground", "raft"), Box((0, 0, 5), (15, 18, 8), "", "raft", trigger=True))),
    "water_board": thing(water_board, 800, (Box((0, 0, 5), (14, 22, 8), "", "water_board", trigger=True),
                                            Box((0, 0, 1), (14, 22, 2), "Ground", "float"))),
    "houseboat": thing(houseboat, 1500, (vehicle_box("HitBus", "houseboat", BUS, 50),)),
}


def models(c):
    def model(make, triangles=900):
        return Model(make, triangles, occlusion_distance=8)
    return {"bridge": Model(lambda: footbridge(c), 1900, occlusion_distance=14), "boat": model(boat),
            "boat_2": model(lambda: boat("raspberry", "lilac")), "boat_3": model(lambda: boat("grape", "lemon")),
            **{name: model(lambda paint=paint: mooring(paint)) for name, paint in (("mooring", "grape"), ("mooring_2", "teal"))},
            **{name: model(lambda seed=seed: lilies(seed)) for name, seed in (("lilies", 1), ("lilies_2", 2), ("lilies_3", 5))},
            "buoy": model(buoy), "swan": model(swan)}
