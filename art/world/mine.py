"""Models that only the mine has: rock walls with things to see, pit frames over the track, carts and crystals."""
from math import cos, degrees, sin
from random import Random

from model import Box, Model, Node, thing
from shape import Part, ball, block, curve, disc, extrude, lathe, loft, merge, pane, plate, tube
from vehicles import lamps, wheels


def crystals(seed, size=1.0):
    rng = Random(seed)
    return merge(lathe([(.9, -1), (1.15, height * .68), (0, height)], "crystal", 6).shade(0, 1).scale(size * rng.uniform(.8, 1.3))
                 .rotate(x=rng.uniform(-34, 34), y=rng.uniform(-38, 38), z=rng.uniform(0, 60))
                 .move(rng.uniform(-1.6, 1.6) * size, rng.uniform(-1.2, 1.2) * size) for height in (7, 5.4, 4.4, 3.4))


def grotto():
    """Crystals as high as a house."""
    big = crystals(3, 3.4).move(-5, -2, 1) + crystals(8, 2.6).move(8, -1, 1) + crystals(5, 1.7).move(1, -6, 0)
    return big \
        + merge(crystals(seed, 1.5).rotate(x=lean).move(x, 4, z)
                for seed, x, z, lean in ((11, -12, 40, 50), (12, 10, 52, 60), (13, 0, 34, 40)))


def gallery():
    """A cabin on props that leans against the rock."""
    props = merge(block((1.8, 1.8, 22), "timber", .3).rotate(y=4).move(-9, y) for y in (-5, 4)).both_sides()
    deck = merge(block((24, 3.6, 1.3), "plank", .3).shade(.3, .8).move(0, y, 21) for y in (-6, -2, 2, 6))
    cabin = block((17, 11, 14), "timber", 1, 1.04).shade(.1, .9).move(0, 1, 22.3)
    cover = block((21, 15, 3), "iron", 1, .8).rotate(x=-6).move(0, 1, 36)
    light = (pane(4.6, 6.4, "leather", .8, .8) + pane(3.2, 5, "window", 1.1, .6, .2, 1).move(z=.7)).move(4.4, -4.6, 26).both_sides()
    rail = tube([(-12, -7.5, 26.4), (12, -7.5, 26.4)], .4, "plank", 5, side=(0, 1, 0)) \
        + merge(tube([(x, -7.5, 22), (x, -7.5, 26.8)], .4, "plank", 5) for x in (-12, 0, 12))
    return props + deck + cabin + cover + light + ladder(25).move(-9.5, -7.6) + rail


def ladder(height):
    return merge(tube([(x, 0, 0), (x, 1.5, height)], .4, "plank", 5) for x in (-1.5, 1.5)) \
        + merge(tube([(-1.5, z * 1.5 / height, z), (1.5, z * 1.5 / height, z)], .3, "plank", 4, side=(0, 1, 0))
                for z in range(3, round(height) - 1, 4))


def wheel(radius, paddles=10):
    """A water wheel, whose rim is parallel to the track."""
    rim = merge(lathe([(radius - 2, -.7), (radius, -.7), (radius, .7), (radius - 2, .7), (radius - 2, -.7)], "timber", 20,
                      caps=(False, False)).rotate(y=90).move(x) for x in (-3, 3))
    spokes = merge(block((1.6, 1.6, radius * 2 - 2), "plank").move(z=1 - radius).rotate(x=45 * i) for i in range(4))
    boards = merge(block((7, .8, 4.4), "plank").move(0, 0, radius - 2).rotate(x=360 * i / paddles) for i in range(paddles))
    return rim.shade(.2, .9) + spokes + boards.shade(.3, .9) + lathe([(1.8, -5), (1.8, 5)], "iron", 8).rotate(y=90)


def water_wheel():
    flume = block((6, 26, 1), "plank", .2).rotate(x=-5).move(0, 6, 43) \
        + block((.8, 26, 2.6), "timber", .2).rotate(x=-5).move(3, 6, 43.6).both_sides()
    stream = loft([[(x, y, z) for x, y, z in ((-2, a, b), (-2, a + .6, b - .3), (2, a + .6, b - .3), (2, a, b))]
                   for a, b in ((-6.8, 45), (-9, 43), (-11, 38), (-12, 28), (-12.4, 2))], "cascade").shade(.5, 1)
    props = block((2, 2, 26), "timber", .3).rotate(y=-7).move(7, .6).both_sides()
    return wheel(14).move(0, .6, 22) + flume + stream + props + block((14, 8, 1.2), "cascade", .3).shade(.4, .7).move(0, -11)


def chute():
    """A chute with ore, which leads down to the track."""
    trough = (block((9, 42, 1.2), "plank", .3).shade(.3, .9)
              + block((1, 42, 4), "timber", .2).move(4.6).both_sides().shade(.3, .9)).rotate(x=-38).move(0, 8, 26)
    rng = Random(4)
    ore = merge(block((size, size, size), rng.choice(("rock_warm", "iron", "crystal")),
                      size * .2).rotate(x=rng.uniform(0, 90), y=rng.uniform(0, 90)).move(x, y, z)
                for size, x, y, z in [(rng.uniform(2, 3.6), rng.uniform(-3, 3), y, 27 + (y - 8) * .78) for y in (-4, 0, 4, 9, 14, 19)]
                + [(rng.uniform(2.4, 4.4), rng.uniform(-6, 6), rng.uniform(-11, -6), .5) for _ in range(7)])
    props = merge(tube([(5.4, y, 0), (5.4, y, z)], .9, "timber", 6) for y, z in ((-4, 16), (8, 25))).both_sides()
    return trough + ore + props + lantern().move(6.4, -4.4, 17)


def adit():
    """The mouth of another mine."""
    dark = pane(17, 22, "ink", .5, .4, 0, .3, rounded=False).move(0, 4)
    posts = block((3, 5, 24), "timber", .5, .94).rotate(y=-5).shade(.1, .9).move(9.6, 2).both_sides() \
        + block((27, 6, 3.6), "timber", .6).shade(.4, .95).move(0, 1.6, 23)
    sign = block((12, .8, 5), "plank", .3).rotate(y=4).move(0, -1.6, 27.6) \
        + (block((8, .5, 1.4), "cream").rotate(y=34) + block((8, .5, 1.4), "cream").rotate(y=-34)).move(0, -2.2, 30)
    rails_out = tube([(2.6, 6, .6), (2.6, -9, .6)], .5, "steel", 5).both_sides() \
        + merge(block((9, 2, .6), "timber").move(0, y) for y in (-8, -4, 0))
    return dark + posts + sign + rails_out + (lantern().move(9.4, -2, 24)).both_sides()


def hoist():
    """An arm that swings crates over the pit."""
    mast = block((3, 3, 52), "timber", .5).shade(.1, .9).move(-6, 0) + tube([(-6, 0, 40), (-6, -10, 52)], 1.1, "timber", 6) \
        + tube([(-6, 0, 50), (-6, -12, 53)], .9, "plank", 6)
    rope = tube([(-6, -10, 52), (-6, -10, 35)], .3, "cream", 4) + tube([(-6, -10, 52), (-6, 0, 51), (-6, 4, 30)], .25, "cream", 4)
    crate = block((8, 8, 7), "plank", .5).shade(.2, .9).rotate(z=20).move(-6, -10, 26) \
        + merge(block((8.6, 8.6, 1), "leather", .2).rotate(z=20).move(-6, -10, z) for z in (27, 31))
    winch = lathe([(3, -4), (3, -3), (1.6, -3), (1.6, 3), (3, 3), (3, 4)], "iron", 10).rotate(y=90).move(5, -2, 6) \
        + block((12, 6, 2), "timber", .4).move(5, -2)
    return mast + rope + crate + winch + barrels().move(12, -5)


def barrels():
    one = lathe([(2.2, 0), (2.55, 1.6), (2.7, 2.4), (2.9, 3.6), (2.7, 4.8), (2.55, 5.6), (2.2, 7), (0, 6.6)],
                lambda row, _: "iron" if row in (1, 4) else "leather", 9).shade(.1, .9)
    return one + one.copy().move(5.6, 1.4) + one.copy().rotate(x=90).move(2.6, 5.4, 9.4)


def scaffold():
    """Three floors of planks and ladders."""
    posts = merge(tube([(x, y, 0), (x, y, 56)], .9, "timber", 6) for x in (-13, 0, 13) for y in (-4, 5))
    decks = merge(block((30, 11, 1.2), "plank", .2).shade(.3, .9).move(0, .5, z) for z in (17, 34, 51))
    ladders = ladder(18).move(-7, -5) + ladder(18).move(7, -5, 17) + ladder(18).move(-7, -5, 34)
    return posts + decks + ladders + barrels().scale(.9).move(-2, 0, 18) + lantern().move(13, -5, 33) + lantern().move(-13, -5, 50) \
        + tube([(-13, -5, 24), (13, -5, 31)], .5, "plank", 5, side=(0, 1, 0))


def mushrooms():
    """Giant mushrooms with spots that shine."""
    def one(height, width, cap):
        stalk = tube(curve([(0, 0, -1), (height * .06, 0, height * .5), (0, 0, height)], 4),
                     [width * .17, width * .13, width * .11, width * .11, width * .13], "cream", 7).shade(.1, .9)
        top = lathe([(width * .12, -.4), (width * .5, 0), (width * .48, width * .14), (width * .3, width * .3), (0, width * .36)], cap,
                    12).shade(.1, 1).move(z=height)
        spots = merge(ball(width * .1, "lamp", 6, 3).move(width * .33 * cos(a), width * .33 * sin(a), height + width * .25)
                      for a in (.4, 1.9, 3.5, 4.8))
        return top + stalk + spots
    return merge(one(height, width, cap).rotate(y=lean).move(x, y) for height, width, cap, lean, x, y in
                 ((30, 20, "grape", 4, -8, 0), (21, 15, "raspberry", -8, 8, -2), (12, 10, "teal", 6, 0, -7), (8, 7, "grape", -10, 14, -7),
                  (7, 6, "teal", 12, -15, -6)))


def waterfall():
    """A waterfall with foam, and crystals next to it."""
    steps = [(6, 4, 66), (7, 1, 62), (8, -1, 50), (8.6, -1.6, 34), (9.6, -2.2, 30), (10, -6, 27), (10.4, -7.4, 16), (11.6, -8, 2),
             (12, -8.6, -1)]
    fall = loft([[(-w, y, z), (0, y - 1.4, z), (w, y, z), (w, y + 2, z), (-w, y + 2, z)] for w, y, z in reversed(steps)],
                lambda _, side: ("cascade", "sky", "cascade", "sky", "cascade")[side]).shade(.45, 1)
    foam = merge(ball((size, size * .7, size * .6), "cream", 7, 4).move(x, y, z) for x, y, z, size in
                 ((-9, -10, .4, 6), (-3, -11, .2, 7), (4, -11, .4, 6.4), (9.6, -9.6, .4, 5), (-6, -5, 28, 5), (3, -5.4, 28, 6)))
    return fall + foam + crystals(4, 1.4).move(15, -7)


def fossil():
    """A fossil: a curled shell as large as a gate."""
    path, radii = [], []
    for i in range(27):
        a = i * .5
        radius = 2 + a * 1.22
        path.append((radius * cos(a), 0, radius * sin(a)))
        radii.append(1 + a * .36)
    shell = tube(path, radii, "cream", 7, side=(0, 1, 0)).shade(.4, .9)
    ribs = merge(ball((1.5, 3, radii[i] * 2.2), "paper", 5, 4).rotate(y=90 - degrees(i * .5)).move(path[i][0], -radii[i] * .85, path[i][2])
                 for i in range(8, 27, 2))
    return (shell + ribs).move(0, -3, 24) + ladder(16).move(15, -8) + lantern().move(-16, -7, 26) \
        + tube([(-16, -7, 0), (-16, -7, 26)], .7, "timber", 5)


def drill():
    """A drilling machine."""
    nose = lathe([(0, 0), (3, 5), (2.4, 5.4), (5.4, 10), (4.8, 10.6), (8, 15.4), (7, 16)], "brass",
                 12).shade(.2, 1).rotate(x=90).move(0, 10, 10)
    body = block((15, 16, 15), "aubergine", 2, .92).shade(.1, .9).move(0, -1, 3) \
        + lathe([(2, 0), (2, 8), (2.8, 9)], "iron", 8).move(4, 2, 17)
    tracks = block((4, 20, 6), "iron", 2).shade(.1, .8).move(8.4, -1).both_sides()
    cabin = pane(8, 6, "window", .8, 1, .2, 1).move(0, -8.8, 9) + disc(1.8, 1, "lamp", 10).move(5, -8.6, 6).both_sides()
    return nose.rotate(z=180).move(0, 2) + body + tracks + cabin + crystals(9, 1.2).move(14, -6)


def idol():
    """A large face that is carved out of rock."""
    head = block((20, 12, 30), "rock_warm", 3, .84).shade(.1, 1).move(0, 0, 2)
    eye = disc(2.6, 1, "ember", 8).move(4.4, -5.4, 22) + block((7, 3, 2.6), "rock", .8).rotate(y=14).move(4.6, -5.6, 25)
    mouth = pane(9, 6, "ink", .5, 1.4, 0, .2, rounded=False).move(0, -6.4, 6.4) \
        + merge(block((1.6, 1.4, 1.9), "rock").move(x, -6.4, z) for x, z in ((-2.6, 10.4), (0, 10.4), (2.6, 10.4), (-1.3, 6.4), (1.3, 6.4)))
    nose = block((4, 4, 9), "rock", 1, .7).move(0, -6.6, 13)
    return head + eye.both_sides() + mouth + nose + crystals(6, 1.3).move(13, -5) + lantern_post().move(-14, -6)


def camp():
    """A tent, a fire and something in the pot."""
    tent = extrude([(-9, 0), (9, 0), (0, 15)], [(-8, 1, 1, 0), (0, 1, .96, 0), (8, 1, 1, 0)], "plank").shade(.2, 1) \
        + extrude([(-4.6, 0), (4.6, 0), (0, 11)], [(-8.4, 1, 1, 0), (-8.1, 1, 1, 0)], "window").shade(.1, 1)
    logs = merge(tube([(3 * cos(a), 3 * sin(a), 0), (0, 0, 1.6)], .6, "timber", 5) for a in (0, 2.1, 4.2))
    fire = lathe([(1.4, .8), (1.7, 2), (0, 6)], "ember", 7) + lathe([(.8, 1), (.9, 2), (0, 4.4)], "lamp", 6).move(0, -.8)
    pot = ball((4, 4, 3.2), "iron", 9, 5).move(z=7.4) \
        + merge(tube([(3.4 * cos(a), 3.4 * sin(a), 0), (0, 0, 12)], .3, "timber", 4) for a in (1, 3.1, 5.2))
    return tent.rotate(z=16).move(5, 0) + (logs + fire + pot).move(-10, -6) + barrels().scale(.7).move(14, -8)


def lift():
    """Two cages on one rope."""
    frame = merge(block((1.8, 1.8, 60), "timber", .4).shade(.1, .9).move(x, y) for x in (-12, 0, 12) for y in (-4,)) \
        + block((28, 3, 3), "timber", .5).move(0, -4, 59)
    sheave = lathe([(5, -.8), (4.4, 0), (5, .8), (3.8, .8), (3.8, -.8), (5, -.8)], "iron", 14,
                   caps=(False, False)).rotate(x=90).move(0, -4, 66)

    def cage(x, z):
        bars = merge(block((.6, .6, 12), "brass").move(px, py, 1) for px in (-3.6, 3.6) for py in (-3, 3))
        return (block((9, 8, 1.2), "plank", .2) + bars + block((9.4, 8.4, 2.4), "iron", .6, .8).move(z=13)
                + tube([(0, 0, 15), (0, 0, 64 - z)], .25, "cream", 4)).move(x, -5, z)
    return frame + sheave + cage(-6, 24) + cage(6, 3) + lantern().move(12, -6, 40)


def high_line():
    """Another track on high trestles, with a cart on it."""
    trestles = merge(block((1.6, 1.6, 30), "timber", .3).rotate(x=lean).shade(.1, .9).move(x, y) for x in (-17, -6, 6, 17)
                     for lean, y in ((6, -9), (-6, 1)))
    deck = block((40, 9, 1.4), "timber", .3).shade(.3, .9).move(0, -4, 30) \
        + merge(tube([(-20, y, 32), (20, y, 32)], .5, "steel", 5, side=(0, 1, 0)) for y in (-6.4, -1.6))
    return trestles + deck + parked_cart().scale(1.5).rotate(z=80).move(4, -4, 31.6) + lantern().move(-12, -8, 30.2)


FEATURES = (gallery, grotto, water_wheel, chute, adit, hoist, scaffold, mushrooms, waterfall, fossil, drill, None, idol, camp, lift,
            high_line)


def rock_wall(number):
    """A rock wall, 40 units long, with boulders and one of FEATURES in front."""
    rng, feature = Random(number), FEATURES[number]
    parts = []
    for i in range(3):
        size = rng.uniform(17, 25), rng.uniform(20, 28), rng.uniform(58, 100)
        parts.append(block(size, rng.choice(("rock", "rock", "rock_warm")), 3.4, rng.uniform(.66, .86)).shade(0, .95)
                     .rotate(z=rng.uniform(-14, 14), y=rng.uniform(-5, 5)).move((i - 1) * 15, 18 + rng.uniform(-2, 4), -4))
    for i in range(2 if feature else 5):
        size = rng.uniform(9, 15), rng.uniform(8, 11), rng.uniform(7, 13 if feature else 26)
        parts.append(block(size, rng.choice(("rock_warm", "rock")), 2.2, rng.uniform(.6, .8)).shade(.1, 1)
                     .rotate(z=rng.uniform(-30, 30)).move((-17, 17)[i] if feature else i * 9 - 18, rng.uniform(-1, 4), -2))
    return merge(parts) + (feature() if feature else crystals(number, 1.5).move(-9, -6, 1) + crystals(number + 1, 1.1).move(12, -6))


def lantern():
    """A lantern that hangs from its origin."""
    cage = lathe([(1.2, 0), (1.7, .4), (1.7, .8)], "iron", 8) + lathe([(1.8, 3.3), (.5, 4.6), (.3, 5.2), (0, 5.2)], "iron", 8)
    glass = lathe([(1.35, .8), (1.5, 2.0), (1.2, 3.4)], "ember", 8, caps=(False, False))
    return (cage + glass + tube([(0, 0, 5), (0, 0, 8)], .2, "iron", 4)).move(z=-8)


def pit_frame():
    """Props and a beam across all lanes, with lanterns."""
    post = block((4, 4, 50), "timber", .7).rotate(y=-3).move(34) + block((2.6, 2.6, 17), "timber", .5).rotate(y=-45).move(33, 0, 34)
    beam = block((78, 4.4, 4.6), "timber", .8).shade(.3, .9).move(z=47) + block((70, 3, 1.6), "plank", .4).move(z=51.4)
    return post.shade(.1, .8).both_sides() + beam \
        + merge(lantern().move(x, -.5, z) + tube([(x, -.5, z), (x, -.5, 48)], .2, "iron", 4) for x, z in ((-21, 46.5), (1, 44), (22, 46)))


def cart():
    """A full cart that blocks a lane. It is dark and has two lamps, like all vehicles."""
    colours = ("aubergine", "brass", "brass", "brass", "iron", "iron")
    profile = [(5.6, 3), (7.6, 12), (8.2, 12.2), (8.2, 13.4), (7.2, 13.4), (6.6, 11.4), (0, 11.4)]
    tub = lathe(profile, lambda row, _: colours[row], 16, 5, 1.15)
    stones = merge(ball((5, 5, 4), "rock_warm", 7, 5).move(x, y, 11.6) for x, y in ((-3.6, 3), (3.4, -3), (0, .5), (-3, -4)))
    load = crystals(3, 1.5).move(-2, 0, 11) + crystals(5, 1.3).move(2.6, 1.5, 11) + stones
    return tub.shade(.1, .9) + load + wheels((-5, 5), 5.4, 2.3) + lamps(3.6, 8, 1.4).move(y=-8)


def mine_car():
    """The mine car, on whose floor the runner stands. It has tail lights and a number at the back."""
    tub = lathe([(5, 0), (6.6, 8), (7.2, 8.2), (7.2, 9.4), (6.3, 9.4), (4.9, .8), (0, .8)],
                lambda row, _: ("aubergine", "brass", "brass", "brass", "iron", "iron")[row], 16, 5, 1.2)
    number = (disc(2.5, .5, "cream", 12) + block((1, .4, 3), "ink").move(0, -.6, -1.5)).rotate(z=180).move(0, 7.4, 4.6)
    tail = disc(.9, .7, "ember", 8).rotate(z=180).move(4.2, 7.6, 5.4).both_sides()
    return tub.shade(.15, .95) + number + tail + wheels((-5, 5), 5, 2).move(z=-1.6) + lamps(3.4, 5.4, 1.3).move(y=-7.6)


def powder():
    """Barrels of gunpowder with a burning fuse. In the clip `boom`, they fly apart."""
    barrel = lathe([(2.4, 0), (2.85, 1.2), (3.05, 2.2), (3.2, 4), (3.05, 5.8), (2.9, 6.8), (2.4, 8), (0, 7.6)],
                   lambda row, _: "brass" if row in (1, 4) else "plum", 10).shade(.15, .95)
    mark = disc(1.7, .3, "cream", 9).move(0, -3.1, 4) + ball((1.3, .4, 1.3), "ink", 6, 3).move(0, -3.5, 4)
    positions = {"barrel_1": (-3.6, .4, 0), "barrel_2": (3.6, 0, 0), "barrel_3": (0, .6, 8.2)}
    fuse = tube(curve([(0, 0, 7.8), (.6, 0, 9.4), (-.3, 0, 10.4)], 4), .25, "cream", 4) + ball(1, "ember", 6, 4).move(-.3, 0, 10.8)
    return {name: Node(barrel + mark + (fuse if position[2] else Part()), position) for name, position in positions.items()}


BOOM = {"boom": {name: [(0, (0, 0, 0), (0, 0, 0)), (.1, (0, 0, 0), (0, 0, -.6)), (.4, (160, side * 120, 0), (side * 9, 3, 16)),
                        (.8, (320, side * 260, 0), (side * 18, 6, 18)), (1.2, (480, side * 400, 0), (side * 26, 9, -8))] for name, side in
                 (("barrel_1", -1), ("barrel_2", 1), ("barrel_3", .2))}}


def debris():
    """What is left of the barrels after the explosion."""
    rng = Random(6)
    return merge(block((rng.uniform(5, 9), 1.6, .8), rng.choice(("plum", "plank", "timber")),
                       .15).rotate(x=rng.uniform(-20, 20), y=rng.uniform(-25, 25), z=rng.uniform(0, 180))
                 .move(rng.uniform(-4, 4), rng.uniform(-4, 4), rng.uniform(.3, 2.4)) for _ in range(9)) \
        + lathe([(3.1, 0), (3.3, .2), (3.3, 1), (3.1, 1), (3.1, 0)], "brass", 10, caps=(False, False)).rotate(x=24).move(2, -2, 1.2)


# ---------------------------------------------------------------- next to the rails

def lantern_post():
    return block((1.8, 1.8, 20), "timber", .4).shade(.1, .9) + tube([(0, 0, 19), (-5, 0, 20.6)], .6, "timber", 5, side=(0, 1, 0)) \
        + lantern().move(-4.6, 0, 20.2) \
        + merge(ball(size, "rock", 5, 3).move(x, y, .4) for x, y, size in ((1.6, 1, 2.6), (-1.4, -1.2, 2.2)))


def ore_heap():
    rng = Random(7)
    return merge(block((size, size, size), rng.choice(("rock_warm", "rock", "iron", "crystal")),
                       size * .2).rotate(x=rng.uniform(0, 90), y=rng.uniform(0, 90))
                 .move(rng.uniform(-4, 4), rng.uniform(-2, 2), z) for z in (0, 0, 0, .4, 1.4, 2.2, 3.2)
                 for size in [rng.uniform(2.2, 3.8) - z * .3]) \
        + tube([(3, -1, 1), (5.4, -2.4, 8)], .35, "plank", 5)


def signpost():
    """A signpost with three arms."""
    arms = merge(plate([(0, -1.3), (6.4, -1.3), (7.8, 0), (6.4, 1.3), (0, 1.3)], .5, colour).rotate(x=90, z=angle).move(0, 0, z)
                 for colour, z, angle in (("plank", 14, 8), ("kraft", 10.6, 172), ("plank", 7.4, -14)))
    return block((1.4, 1.4, 17), "timber", .3).shade(.1, .9) + arms.shade(.3, .9)


def parked_cart():
    """An old cart next to the track, full of mushrooms."""
    caps = merge((lathe([(.5, 0), (.5, 2)], "cream", 6) + lathe([(1.9, 2), (1.5, 3), (0, 3.6)], colour, 8)).move(x, y, 8)
                 for x, y, colour in ((-2, 1, "grape"), (1.6, -1, "teal"), (.4, 2.4, "raspberry")))
    tub = lathe([(3.6, 2), (4.6, 8.4), (5, 8.6), (5, 9.4), (0, 8.4)], "iron", 12, 5).shade(.1, .8)
    return (tub + caps + wheels((-2.6, 2.6), 3.2, 1.7, sides=8)).rotate(z=12, y=-6)


def brink():
    """The far side of a chasm, where the rails continue: a trestle in front of rock. All of it is below the origin."""
    rng = Random(2)
    rock = merge(block((30, 30, 96), rng.choice(("rock", "rock_warm")), 3, .94).shade(0, .9).rotate(z=rng.uniform(-12, 12)).move(x, 20, -99)
                 for x in range(-52, 53, 26))
    posts = merge(block((2.6, 2.6, 96), "timber", .4).shade(0, .9).move(x, 1, -98) for x in (-28, -10, 10, 28))
    beams = merge(block((64, 2, 2.6), "plank", .4).shade(.3, .9).move(0, -.6, z) for z in (-4, -30, -56))
    return rock + posts + beams + merge(lantern().move(x, -3, -4) for x in (-19, 0, 19))


def daylight():
    """The daylight that fills the mouth of a tunnel."""
    part = pane(70, 46, "lamp", .1, 6, rounded=False)
    part.tones = [1] * len(part.points)
    return part


MODELS = {
    "cart": thing(cart, 1500, (Box((0, 0, 7), (16, 18, 14), "HitCar", "cart"),)),
    "mine_car": thing(mine_car, 1500, faces_ahead=True), "debris": thing(debris, 600),
    "powder": thing(powder, 800, (Box((0, 0, 8), (14, 7, 16), "HitBarrier", "blocker_standard"),), clips=BOOM),
}


def models(c):
    def model(make, triangles=1900):
        return Model(make, triangles, occlusion_distance=14)
    return {**{f"rock_{n}": model(lambda n=n: rock_wall(n)) for n in range(len(FEATURES))}, "frame": model(pit_frame),
            "brink": model(brink), "daylight": Model(daylight, 100, material="glow"),
            **{make.__name__: model(make, 900) for make in (lantern_post, ore_heap, signpost, parked_cart, barrels)}}
