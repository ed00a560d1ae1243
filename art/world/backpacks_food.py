"""Backpacks with food and drink, and those of the animals."""
from math import cos, pi, sin

from backpacks import face_player, put_on_back, upright
from shape import ball, block, curve, disc, lathe, loft, merge, ring, tube


def crate(wood, width=4.2, depth=2.6, height=3.0):
    """An open box of slats, whose floor is at 0."""
    slats = merge(block((width, .25, height * .38), wood, .06).move(0, side * depth / 2, height * .08 + i * height * .5) for side in (-1, 1)
                  for i in (0, 1))
    ends = merge(block((.25, depth, height * .38), wood, .06).move(side * width / 2, 0, height * .08 + i * height * .5) for side in (-1, 1)
                 for i in (0, 1))
    posts = merge(block((.4, .4, height), wood, .05).move(x * (width / 2 - .2), y * (depth / 2 - .2)) for x in (-1, 1) for y in (-1, 1))
    return (slats + ends).shade(.25, .9) + posts.shade(.1, .6) + block((width - .3, depth - .3, height * .7), "leather")


def fish(scales, belly):
    """A fish across the back, from hip to shoulder."""
    stations = [(-4.3, .25), (-3.2, .8), (-1.4, 1.55), (.6, 1.85), (2.4, 1.5), (3.9, .85), (4.9, .3)]
    body = loft([[(x, y, z) for x, y in ring(w, w * .62, 12)] for z, w in stations],
                lambda _, side: belly if side in (11, 0) else scales).shade(.1, .95)
    tail = upright([(0, 4.4), (1.9, 7.0), (.5, 6.3), (0, 6.6), (-.5, 6.3), (-1.9, 7.0)], .3, scales).move(y=-.15)
    fins = upright([(-1.5, 1.6), (-3.0, .8), (-2.6, -1.0), (-1.5, -.8)], .25, scales) \
        + upright([(1.5, .6), (2.5, -.4), (1.4, -.6)], .25, belly)
    eye = face_player(disc(.5, .2, "cream", 10) + disc(.26, .28, "ink", 8)).move(-.1, .66, -2.7)
    gill = tube(curve([(-1.0, .86, -1.8), (0, 1.1, -1.4), (1.0, .86, -1.8)], 6), .1, "navy", 4, side=(0, 1, 0))
    return put_on_back((body + tail + fins + eye + gill).rotate(y=28).move(-.3, 1.3, 8.2), "leather", 9)


def ice_cone(scoop, second):
    """An ice-cream cone on the back, with three scoops above the head."""
    cone = lathe([(.1, 3.6), (1.1, 6.6), (2.1, 9.6), (2.3, 9.6), (2.3, 10.2)], lambda row, side: ("kraft", "brass")[(row + side) % 2],
                 12).shade(.1, .95)
    balls = ball((4.6, 4.2, 3.9), scoop, 12, 7).move(0, 0, 11.2) + ball((3.8, 3.6, 3.4), second, 11, 7).move(.3, 0, 13.8) \
        + ball((2.9, 2.8, 2.7), "cream", 10, 6).move(-.1, 0, 15.9)
    drips = merge(ball((1.0, 1.0, 1.7), scoop, 7, 5).move(2.0 * cos(a), 1.8 * sin(a), 9.7) for a in (.4, 1.5, 2.5, 3.8, 5.2))
    return put_on_back((cone + balls.shade(.2, 1) + drips + ball(1.0, "raspberry", 8, 5).move(-.1, 0, 17.4)).move(0, 2.1, -.4), "leather", 6)


def milk_churn(metal, rim):
    churn = lathe([(1.9, 4.2), (2.1, 4.4), (2.15, 8.4), (1.6, 9.6), (1.15, 10.2), (1.15, 11.0), (1.6, 11.3), (1.6, 11.7), (0, 12.0)],
                  lambda row, _: rim if row in (0, 5, 6) else metal, 14).shade(.05, 1)
    bands = merge(lathe([(2.17, z), (2.32, z + .1), (2.32, z + .4), (2.17, z + .5)], rim, 14, caps=(False, False)) for z in (5.2, 7.8))
    ears = tube(curve([(1.4, 0, 9.8), (2.7, 0, 9.8), (2.6, 0, 8.4), (2.05, 0, 8.2)], 7), .22, rim, 6, side=(0, 1, 0)).both_sides()
    return put_on_back((churn + bands + ears).move(y=2.0), "leather")


def pumpkin_crate(skin, stalk):
    ribs = merge(ball((2.1, 2.9, 3.4), skin, 7, 5).move(1.05).rotate(z=i * 60) for i in range(6)).shade(.1, .95)
    stem = tube([(0, 0, 1.5), (.1, .2, 2.0), (.7, .6, 2.2)], [.4, .28, .3], stalk, 6)
    small = ball((2.1, 2.1, 1.7), "lemon", 9, 5).shade(.2, 1)
    return put_on_back((crate("plank", 4.8, 2.9).move(z=4.6) + (ribs + stem).rotate(x=-10, y=-8).move(-.5, 0, 8.6)
                        + small.move(1.9, .3, 8.1)).move(y=1.7), "leather")


def fruit_crate(apple, pear):
    """A crate of fruit and vegetables, with a pineapple on top."""
    heap = merge(ball(1.8, colour, 7, 5).move(x, y, z) for x, y, z, colour in (
        (-2.0, .3, 7.8, apple), (-.5, .6, 7.9, "marmalade"), (1.0, .6, 7.8, apple), (-1.2, .3, 9.1, pear), (1.7, .2, 9.0, "marmalade")))
    pineapple = ball((2.1, 2.0, 3.0), "brass", 8, 6).move(.2, .2, 10.6) \
        + merge(tube([(.2, .2, 11.8), (.2 + x * .6, .2, 13.2), (.2 + x * 1.5, .2, 14.4)], [.3, .42, .04], "leaf", 5, .4, side=(0, 1, 0))
                for x in (-1.1, -.4, .4, 1.1))
    leeks = merge(tube([(x, 0, 6.5), (x * 1.2, 0, 10.6), (x * 1.6, 0, 13.2)], [.4, .42, .7], "pistachio", 6, .6, side=(0, 1, 0))
                  for x in (2.4, 3.0))
    bananas = merge(tube(curve([(-2.2, .4, 8.2), (-3.4 - .2 * i, .4 + .3 * i, 9.4), (-3.2 - .2 * i, .4 + .3 * i, 11.0)], 4),
                         [.2, .46, .5, .42, .1], "lemon", 6) for i in (-1, 0, 1))
    return put_on_back((crate("timber", 5.8, 2.8).move(z=4.6) + (heap + pineapple).shade(.1, .95) + bananas + leeks).move(y=1.7), "leather", 5)


def honey_pot(clay, honey):
    pot = lathe([(1.3, 4.3), (2.3, 5.4), (2.6, 7.0), (2.2, 8.6), (1.7, 9.1), (2.1, 9.4), (2.1, 9.9), (1.7, 9.9), (0, 9.7)],
                lambda row, _: honey if row > 6 else clay, 13).shade(.1, .95)
    drips = merge(ball((.9, .8, 2.0), honey, 7, 5).move(2.0 * cos(a), 2.0 * sin(a), 9.1) for a in (.5, 1.2, 2.1, 2.8))
    dipper = tube([(.4, 0, 9.5), (1.6, 0, 13.4)], .2, "plank", 5) \
        + merge(lathe([(.5, -.2), (.75, 0), (.5, .2)], "plank", 8).rotate(y=17).move(1.6 + .14 * i, 0, 13.4 + .45 * i) for i in range(4))
    return put_on_back((pot + drips + dipper).move(y=2.3), "leather")


def noodle_bowl(china, rim):
    bowl = lathe([(1.3, 4.6), (1.4, 5.2), (2.6, 6.4), (3.3, 8.4), (3.45, 8.4), (3.45, 8.8), (3.1, 8.8), (0, 8.4)],
                 lambda row, _: rim if row in (4, 5) else "lemon" if row > 5 else china, 16, depth=.72).shade(.1, .95)
    loops = merge(tube(curve([(x - 1.2, y, 8.4), (x - .6, y, 9.4), (x + .5, y, 9.5), (x + 1.2, y, 8.4)], 6), .24, "lemon", 5)
                  for x, y in ((-1.2, .3), (.1, -.4), (1.1, .5), (-.2, 1.0)))
    egg = ball((1.6, .9, 1.6), "cream", 8, 5).move(-1.5, 1.0, 9.5) + ball((.8, .5, .8), "marmalade", 7, 4).move(-1.5, 1.4, 9.5)
    sticks = merge(tube([(.6 + .7 * i, .4, 8.6), (2.2 + 1.5 * i, .4, 15.4)], [.16, .2], "raspberry", 5) for i in (0, 1))
    return put_on_back((bowl + loops + egg + sticks).move(y=2.0), "leather")


def coffee_pot(metal, handle):
    """A coffee pot with eight sides, and steam at its spout."""
    pot = lathe([(2.1, 4.3), (2.2, 4.6), (1.7, 7.4), (1.45, 7.6), (1.45, 8.0), (1.6, 8.2), (2.2, 11.2), (2.25, 11.4), (.6, 12.6),
                 (.35, 12.7)], metal, 8).shade(.05, 1)
    knob = ball(.9, handle, 7, 5).move(0, 0, 13.0)
    spout = tube([(-1.7, 0, 10.2), (-2.8, 0, 11.5)], [.6, .25], metal, 6, side=(0, 1, 0))
    grip = tube(curve([(2.0, 0, 11.2), (3.7, 0, 11.0), (3.6, 0, 9.4), (3.0, 0, 8.2)], 7), .35, handle, 6, side=(0, 1, 0))
    steam = tube(curve([(-2.9, 0, 12.2), (-3.5, 0, 13.2), (-2.8, 0, 14.2), (-3.3, 0, 15.3)], 7), [.1, .3, .4, .4, .35, .25, .15, .05],
                 "white", 6, side=(0, 1, 0))
    return put_on_back((pot + knob + spout + grip + steam).scale(1.14).move(0, 2.3, -.4), "leather")


def cheese(rind, inside):
    """A wheel of cheese with one slice missing."""
    edge = [(4.3 * cos(a), 4.3 * sin(a)) for a in (pi * (.62 + 1.68 * i / 17) for i in range(18))]
    wheel = upright([(0, 0), *edge], 2.0, inside, .25).paint(lambda c: rind if c.xz.length > 3.9 else None).shade(.1, .95)
    holes = merge(face_player(disc(r, .1, "brass", 9)).move(x, 2.0, z)
                  for x, z, r in ((-1.6, 1.2, .55), (-2.2, -1.0, .38), (-.4, -2.0, .6), (1.6, -1.5, .42), (-.3, 2.6, .36)))
    return put_on_back((wheel + holes).rotate(y=-6).move(0, 1.0, 9.0), "leather", 9)


def candle(wax, flame):
    drops = merge(ball((.9, .9, 1.9 + .5 * (i % 2)), wax, 7, 5).move(1.45 * cos(a), 1.45 * sin(a), 11.6 - .5 * (i % 3))
                  for i, a in enumerate((.2, 1.3, 2.2, 3.4, 4.6, 5.6)))
    stick = lathe([(2.6, 4.2), (2.7, 4.6), (2.5, 5.0), (1.5, 5.0)], "brass", 12, caps=(True, False)) \
        + lathe([(1.5, 4.8), (1.5, 12.0), (1.2, 12.3), (0, 12.0)], wax, 12).shade(.1, 1)
    fire = lathe([(.1, 12.7), (.75, 13.6), (.65, 14.4), (0, 16.2)], flame, 9) \
        + lathe([(.05, 12.9), (.4, 13.5), (0, 14.6)], "lamp", 7).move(0, .5)
    ring_ = tube(curve([(2.4, 0, 4.6), (4.0, 0, 5.0), (3.9, 0, 6.2), (2.9, 0, 6.2)], 7), .22, "brass", 5, side=(0, 1, 0))
    return put_on_back((stick + drops + fire + ring_ + tube([(0, 0, 12), (0, 0, 13)], .12, "ink", 4)).move(y=2.0), "leather", 8)


# ---------------------------------------------------------------- what animals carry

def yarn(wool, needles):
    strands = merge(tube([(2.55 * cos(pi * i / 7), 2.55 * sin(pi * i / 7), 0) for i in range(15)], .3, wool, 5, side=(0, 0, 1),
                         caps=(False, False)).rotate(x=angle, y=tilt) for angle, tilt in ((0, 0), (24, 8), (-22, 14), (70, 30), (90, -20),
                                                                                          (50, -50)))
    core = ball(5.1, wool, 12, 8)
    sticks = merge(tube([(-side * 3.3, 0, -2.4), (side * 3.3, 0, 4.6)], .17, needles, 5)
                   + ball(.8, needles, 7, 5).move(side * 3.4, 0, 4.8) for side in (-1, 1))
    end = tube(curve([(1.8, 1.6, -1.8), (2.8, 1.8, -3.0), (1.6, 2.0, -3.8), (2.6, 2.2, -5)], 8), .17, wool, 5)
    return put_on_back((core.shade(.1, .95) + strands + sticks + end).move(0, 2.6, 7.6), "leather")


def carrots(root, leaf):
    carrot = lathe([(.05, 0), (.5, 1.6), (.85, 4.2), (.8, 4.8), (0, 5.0)], root, 8).shade(.1, .95)
    green = merge(tube(curve([(0, 0, 4.8), (x * .5, y, 6.4), (x, y * 2, 8.2)], 4), [.14, .4, .5, .42, .05], leaf, 5, .4)
                  for x, y in ((-.9, 0), (0, .4), (.9, 0)))
    bundle = merge((carrot.copy() + green.copy()).rotate(y=angle).move(x, y, 3.8)
                   for angle, x, y in ((-16, -1.2, 0), (-4, -.4, .7), (8, .6, .2), (20, 1.5, .6)))
    return put_on_back((bundle + lathe([(2.0, 6.6), (2.15, 6.9), (2.0, 7.2)], "raspberry", 12, depth=.6,
                                       caps=(False, False)).move(.2, .4)).move(y=1.1), "leather")


def bamboo(cane, leaf):
    def stalk(x, lean, height):
        joints = [(.42 if i % 3 else .55, 3.8 + .7 * i) for i in range(int(height / .7))]
        leaves = merge(tube([(0, 0, z), (side * 1.2, .2, z + .6), (side * 2.3, .3, z + .1)], [.08, .42, .04], leaf, 5, .3, side=(0, 1, 0))
                       for z, side in ((height * .62 + 3, 1), (height * .8 + 3, -1), (height + 2.8, 1), (height + 3, -1)))
        return (lathe(joints, lambda row, _: "moss" if row % 3 == 0 else cane, 7).shade(.1, 1)
                + leaves.shade(.3, 1)).rotate(y=lean, about=(0, 0, 4)).move(x)
    ties = merge(lathe([(1.9, z), (2.0, z + .2), (1.9, z + .4)], "kraft", 10, depth=.45, caps=(False, False)) for z in (5.4, 7.6))
    return put_on_back((stalk(-1.2, -9, 11) + stalk(0, 2, 12.6).move(y=.5) + stalk(1.2, 12, 10) + ties).move(y=1.0), "leather", 12)


def ice_block(ice, tongs):
    """A block of ice, with a herring frozen in it."""
    cube = block((4.8, 2.8, 5.0), ice, .35).shade(.3, 1)
    glints = merge(upright([(0, 0), (.5, 0), (1.5, 1.9), (1.0, 1.9)], .06, "white").move(x, 1.42, z)
                   for x, z in ((-1.9, 2.5), (-1.1, 2.5), (.9, .5)))
    herring = face_player(disc(.1, .1, "slate", 8)) \
        + upright([(-1.4, 0), (-.4, .7), (.7, .35), (1.5, .9), (1.5, -.7), (.7, -.3), (-.4, -.7)], .1, "slate").move(0, 1.4, 1.7)
    hook = tube(curve([(2.6, 0, 2.8), (3.2, 0, 4.4), (1.6, 0, 6.6), (0, 0, 7.2)], 8), .22, tongs, 5, side=(0, 1, 0)).both_sides() \
        + tube([(1.0, 0, 8.2), (-1.0, 0, 8.2)], .25, "timber", 5, side=(0, 1, 0)) \
        + tube([(0, 0, 7.0), (1.0, 0, 8.2)], .18, tongs, 5, side=(0, 1, 0)).both_sides()
    return put_on_back((cube + glints + herring + hook).rotate(y=5).move(0, 1.8, 5.0), "leather")


def lamb(wool, face):
    """A lamb around the shepherd's neck."""
    curls = merge(ball(1.9, wool, 7, 5).move(x, y, z) for x, y, z in ((-2.2, .4, 8.6), (-1.1, 1.1, 8.9), (.2, 1.3, 9.0), (1.4, 1.1, 8.8),
                                                                      (2.3, .5, 8.5), (-1.6, 1.4, 7.7), (-.3, 1.8, 7.8), (1.0, 1.6, 7.7),
                                                                      (2.0, 1.2, 7.6), (-.6, 1.5, 9.1), (.8, 1.5, 9.1))).shade(.1, 1)
    head = ball((1.9, 1.8, 2.1), face, 9, 6).move(3.6, .4, 9.5) + ball((1.5, 1.4, 1.0), wool, 7, 5).move(3.5, .4, 10.6) \
        + merge(ball((1.3, .4, .6), face, 6, 4).rotate(y=20 * side).move(3.6 + 1.1 * side, .5, 9.9) for side in (-1, 1)) \
        + merge(ball(.35, "ink", 5, 4).move(3.6 + side * .5, 1.25, 9.7) for side in (-1, 1))
    legs = merge(tube([(x, y, 7.6), (x * 1.1, y + .2, 5.6)], [.34, .26], face, 5)
                 + ball((.6, .6, .5), "ink", 5, 4).move(x * 1.1, y + .2, 5.4)
                 for x, y in ((-2.1, 1.0), (-1.2, 1.5), (1.4, 1.5), (2.2, 1.0)))
    return put_on_back((curls + head + legs).scale(1.24).move(0, .5, -1.5))


def lily(leaf, flower):
    """The leaf of a water lily, above the head like an umbrella."""
    rim = [(4.9 * cos(a), 4.4 * sin(a), .35 * cos(3 * a)) for a in (pi * (.06 + 1.88 * i / 17) for i in range(18))]
    top = loft([rim, [(x * .55, y * .55, .75) for x, y, _ in rim], [(0, 0, 1.0)]], leaf, (False, False)) \
        + loft([[(0, 0, .8)], [(x * .98, y * .98, z - .12) for x, y, z in rim]], "hedge", (False, False))
    stem = tube(curve([(-.4, 0, 3.4), (.5, .2, 9), (0, .3, 16.3)], 8), .27, "moss", 6)
    petal = tube([(0, 0, 0), (.7, 0, .9), (.9, 0, 2.0)], [.3, .5, .04], flower, 5, .5, side=(0, 1, 0))
    bloom = merge(petal.copy().rotate(z=60 * i) for i in range(6)) + ball(.8, "lemon", 6, 4).move(0, 0, .6)
    return put_on_back((top.shade(.3, 1).rotate(x=14, y=-8).move(0, -.3, 16) + stem + bloom.move(2.2, .4, 16.6)).move(y=1.9), "leather")


PACKS = {"fish": fish, "ice_cone": ice_cone, "milk_churn": milk_churn, "pumpkin_crate": pumpkin_crate, "fruit_crate": fruit_crate,
         "honey_pot": honey_pot, "noodle_bowl": noodle_bowl, "coffee_pot": coffee_pot, "cheese": cheese, "candle": candle, "yarn": yarn,
         "carrots": carrots, "bamboo": bamboo, "ice_block": ice_block, "lamb": lamb, "lily": lily}
