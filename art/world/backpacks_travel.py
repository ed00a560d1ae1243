"""Backpacks for travel and sport, backpacks that fit into none of the other files, and tails."""
from math import cos, pi, sin

import skeleton
from backpacks import face_player, put_on_back, upright
from backpacks_tools import hoop
from shape import ball, block, curve, disc, lathe, loft, merge, symmetric_outline, tube


def life_support(case, pennant):
    box = block((4.3, 1.9, 5.2), case, .45, segments=2).shade(.1, .95).move(0, 0, 4.2)
    panel = face_player(block((2.9, .2, 1.5), "slate", .08)).move(0, 1.0, 7.1) \
        + merge(face_player(disc(.3, .15, colour, 8)).move(x, 1.1, 7.8) for x, colour in ((-.9, "raspberry"), (0, "lamp"), (.9, "mint")))
    bottles = lathe([(.3, 4.0), (.62, 4.4), (.62, 7.4), (.3, 7.9)], "marmalade", 9).move(1.2, 1.2).both_sides().scale(1, 1, .62).move(z=1.9)
    hoses = tube(curve([(1.9, -.2, 8.6), (2.7, -.6, 9.6), (2.2, -1.4, 10.4)], 6), .26, "silver", 6).both_sides()
    mast = tube([(-1.6, 0, 9.2), (-1.9, .2, 16.2)], .13, "steel", 5) + ball(.6, "raspberry", 7, 5).move(-1.9, .2, 16.4)
    flag = loft([[(-1.85 + x, .2 + .3 * sin(x * 1.8), 14.0 + x * .12), (-1.85 + x, .2 + .3 * sin(x * 1.8), 16.0 - x * .34)]
                 for x in (0, .9, 1.8, 2.7, 3.6)], pennant, (False, False))
    return put_on_back((box + panel + bottles + hoses + mast + flag).move(y=1.0))


def shield(field, cross):
    def colour(row, side):
        return ("timber", "silver", "silver")[row] if row < 3 else (field, cross)[side // 4 % 2]
    front = lathe([(0, .5), (3.4, -.1), (3.95, -.2), (3.95, .1), (3.6, .3), (2.5, 1.0), (1.2, 1.4), (0, 1.5)], colour,
                  16).rotate(x=-90).shade(.1, .95)
    boss = lathe([(1.1, 1.2), (.9, 1.8), (0, 2.2)], "silver", 10).rotate(x=-90)
    nails = merge(ball(.45, "brass", 6, 4).move(3.1 * cos(pi * i / 4 + .4), .85, 3.1 * sin(pi * i / 4 + .4)) for i in range(8))
    return put_on_back((front + boss + nails).move(0, .6, 7.6), "leather")


def parrot_cage(wire, bird):
    bars = merge(tube(curve([(2.2 * cos(a), 2.0 * sin(a), 5.0), (2.3 * cos(a), 2.1 * sin(a), 9.4), (1.5 * cos(a), 1.4 * sin(a), 11.6),
                             (0, 0, 12.6)], 5), .11, wire, 4, side=(sin(a), -cos(a), 0)) for a in (2 * pi * i / 9 for i in range(9)))
    base = lathe([(2.4, 4.4), (2.5, 4.6), (2.5, 5.1), (2.2, 5.2), (0, 5.2)], "timber", 12) \
        + lathe([(2.35, 8.2), (2.45, 8.35), (2.35, 8.5)], wire, 12, caps=(False, False)) + hoop(.6, .16, wire, 4, 8, (0, 0, 13.2))
    body = ball((1.7, 1.7, 3.0), bird, 9, 6).rotate(x=14).move(0, 0, 7.6) + ball((1.6, 1.6, 1.6), bird, 8, 6).move(0, .2, 9.6) \
        + tube([(0, -.3, 6.6), (0, .4, 4.9)], [.5, .2], "lemon", 6, .4) \
        + tube([(0, .8, 9.7), (0, 1.5, 9.5), (0, 1.5, 8.9)], [.4, .3, .05], "brass", 5) \
        + merge(ball((.5, 1.3, 2.2), "teal", 6, 4).rotate(x=12).move(side * .85, 0, 7.5) for side in (-1, 1)) \
        + ball(.4, "ink", 5, 4).move(.55, .75, 9.9).both_sides() + tube([(0, .2, 10.2), (0, -.3, 11.2)], [.3, .05], "marmalade", 5)
    return put_on_back((bars + base + body.shade(.1, 1)).rotate(y=5, about=(0, 0, 8)).move(y=2.1), "leather", 22)


def carpet(wool, pattern):
    """A rolled-up carpet that is almost as long as its seller is tall."""
    roll = lathe([(1.25, -6.2), (1.3, -6.0)] + [(1.32, -6.0 + 1.0 * i) for i in range(1, 12)] + [(1.3, 6.0), (1.25, 6.2)],
                 lambda row, _: (wool, pattern, wool, "cream")[row % 4], 12)
    spiral = merge(face_player(disc(r, .1, colour, 10)) for r, colour in ((1.0, "cream"), (.7, wool), (.35, "cream")))
    ends = spiral.copy().rotate(x=-90).move(z=6.1) + spiral.copy().rotate(x=90).move(z=-6.1)
    fringe = merge(tube([(1.25 * cos(a), 1.25 * sin(a), side * 6.0), (1.4 * cos(a), 1.4 * sin(a), side * 6.9)], [.14, .05], "cream", 4)
                   for a in (2 * pi * i / 9 for i in range(9)) for side in (-1, 1))
    ropes = merge(lathe([(1.38, z), (1.5, z + .15), (1.38, z + .3)], "leather", 12, caps=(False, False)) for z in (-3, 2.8))
    return put_on_back((roll.shade(.2, .95) + ends + fringe + ropes).rotate(y=30).move(-.4, 1.7, 9.0), "leather", 10)


def balloon(silk, stripe):
    ballon = lathe([(.5, 0), (1.6, 1.1), (2.9, 3.1), (3.2, 4.9), (2.5, 6.9), (1.2, 7.9), (0, 8.2)],
                   lambda _, side: (silk, stripe)[side // 2 % 2], 16).shade(.1, 1).move(0, 0, 11.6)
    basket = lathe([(1.5, 4.6), (1.75, 7.4), (1.95, 7.4), (1.95, 7.9), (1.6, 7.9), (0, 7.0)],
                   lambda row, _: "leather" if row in (1, 2, 3) else "plank", 12, 3.5, .8).shade(.1, .9)
    ropes = merge(tube([(x, y, 7.8), (x * .5, y * .5, 11.8)], .08, "cream", 3) for x in (-1.4, 1.4) for y in (-1, 1))
    sacks = merge(ball((.9, .9, 1.3), "kraft", 7, 5).move(x, 1.3, 6.3) for x in (-1.2, 0, 1.2))
    return put_on_back((ballon + basket + ropes + sacks).move(y=1.9), "leather", 8)


def skis(paint, trim):
    def ski(angle):
        path = [(0, 0, -6.4), (0, 0, 5.4), (0, .25, 6.6), (0, .9, 7.6)]
        return (tube(path, [.62, .68, .58, .12], paint, 6, .22) + block((1.2, .7, 1.3), trim, .1).move(0, .1, -.8)
                + block((1.34, .34, .7), trim).move(0, 0, 3.6)).rotate(y=angle)
    pole = tube([(0, 0, -5.0), (0, 0, 5.0)], .12, "steel", 5) \
        + lathe([(.7, -4.4), (.75, -4.25), (.7, -4.1)], "ink", 8, caps=(False, False)) + lathe([(.24, 4.0), (.3, 5.2)], "ink", 6)
    return put_on_back((ski(24) + ski(-24).move(y=.5) + pole.copy().rotate(y=42).move(y=-.2)
                        + pole.copy().rotate(y=-42).move(y=-.2)).shade(.1, 1).move(0, .9, 9.0), "leather", 16)


def surfboard(foam, stripe):
    half = [(0, -6.6), (1.1, -6.0), (1.9, -3.8), (2.15, -.6), (1.9, 2.8), (1.1, 5.6), (.4, 6.9), (0, 7.2)]
    shape = symmetric_outline(half)
    board = upright(shape, .55, foam, .12).shade(.2, 1)
    line = upright([(-.22, -6.3), (.22, -6.3), (.22, 6.8), (-.22, 6.8)], .08, stripe).move(y=.54) \
        + upright([(-1.85, .6), (1.85, -1.6), (1.9, -.4), (-1.85, 1.8)], .1, stripe).move(y=.52) \
        + upright([(-1.8, 2.4), (1.9, .2), (1.88, .8), (-1.8, 3.0)], .1, "lemon").move(y=.55)
    fins = merge(upright([(0, 0), (.2, 0), (.2, 1.5), (0, 1.2)], 1.1, stripe).move(x, .5, -5.0) for x in (-1, 0, 1))
    return put_on_back((board + line + fins).rotate(y=-17).move(.1, 1.5, 9.4), "leather", 15)


def winding_key(metal, hub):
    """A winding key, like that of a clockwork toy."""
    wing = tube(curve([(.2, 0, .3), (1.4, 0, 2.0), (3.2, 0, 1.9), (3.9, 0, 0), (3.2, 0, -1.9), (1.4, 0, -2.0), (.2, 0, -.3)], 18), .48,
                metal, 7, side=(0, 1, 0))
    shaft = lathe([(.7, 0), (.7, 2.2), (.95, 2.3), (.95, 3.2), (.5, 3.3)], hub, 10).rotate(x=-90)
    plate_ = face_player(disc(1.7, .3, hub, 12)).move(y=.2) \
        + merge(ball(.4, metal, 6, 4).move(1.3 * cos(a), .5, 1.3 * sin(a)) for a in (.8, 2.36, 3.9, 5.5))
    return put_on_back((wing.both_sides().rotate(y=24).move(y=2.8).shade(.1, 1) + shaft + plate_).move(0, -.1, 7.2))


def bouquet(paper, *flowers):
    cone = lathe([(.3, 3.2), (1.4, 6.6), (2.5, 9.6)], paper, 12, caps=(True, False), depth=.8).shade(.1, 1) \
        + lathe([(2.4, 9.4), (3.1, 10.3)], paper, 12, caps=(False, False), depth=.8) \
        + lathe([(1.15, 5.6), (1.3, 5.9), (1.3, 6.2)], "raspberry", 12, caps=(False, False), depth=.8)
    positions = ((-2.2, 0, 10.8), (0, .8, 10.7), (2.2, 0, 10.9), (-1.3, .3, 12.4), (1.2, .4, 12.6), (0, 0, 14.1), (-2.6, -.3, 12.9),
                 (2.6, -.3, 13.1))

    def flower(i, x, y, z):
        colour = flowers[i % len(flowers)]
        petals = upright([(r * cos(pi * k / 5), r * sin(pi * k / 5)) for k in range(10) for r in [(1.35, .8)[k % 2]]], .5, colour,
                         .12).move(y=-.2)
        return (petals + ball((.95, .9, .95), "lemon" if colour != "lemon" else "cocoa", 6, 4).move(0, .35)).move(x, y + .5, z)
    leaves = merge(tube([(x * .3, 0, 9.6), (x * .8, .1, 11.8), (x, 0, 13.6)], [.2, .7, .05], "leaf", 5, .3, side=(0, 1, 0))
                   for x in (-3.4, -1.2, 1.6, 3.5))
    return put_on_back((cone + merge(flower(i, *position) for i, position in enumerate(positions)) + leaves).move(y=1.9), "leather")


def weathercock(metal, cloud):
    """A weathercock above a thundercloud."""
    puff = merge(ball(size, cloud, 9, 6).move(x, y, z)
                 for x, y, z, size in ((-2.0, 0, 6.0, 2.9), (0, .5, 6.5, 3.7), (2.0, 0, 6.0, 3.0), (-.9, .3, 5.2, 2.7),
                                       (1.0, .4, 5.2, 2.8))).shade(.1, 1)
    bolt = upright([(0, 0), (.9, 0), (.3, -1.2), (1.1, -1.2), (-.5, -3.6), (-.1, -1.8), (-.8, -1.8)], .3, "lamp").move(.2, 1.7, 4.8)
    pole = tube([(0, 0, 6), (0, 0, 13.2)], .18, metal, 5) + tube([(-2.6, 0, 12.0), (2.6, 0, 12.0)], .15, metal, 5, side=(0, 1, 0)) \
        + upright([(2.4, 11.3), (3.8, 12.0), (2.4, 12.7)], .2, metal) + upright([(-2.4, 12.0), (-3.5, 12.7), (-3.5, 11.3)], .2, metal)
    cock = upright([(-.9, 13.1), (.7, 13.1), (1.5, 14.2), (1.7, 15.5), (1.1, 15.4), (.5, 14.5), (-.4, 14.4), (-1.0, 15.0), (-1.9, 15.6),
                    (-2.6, 15.0), (-2.4, 13.9), (-1.7, 13.5)], .35, metal).move(y=-.15) \
        + upright([(1.2, 15.4), (1.8, 15.4), (1.9, 16.3), (1.5, 15.9), (1.3, 16.4), (1.0, 15.9)], .4, "raspberry").move(y=-.17) \
        + upright([(1.7, 14.9), (2.4, 14.7), (1.7, 15.3)], .3, "lemon")
    return put_on_back((puff + bolt + pole + cock).move(y=1.7), "leather", 14)


def amphora(clay, figure):
    jar = lathe([(.5, 3.2), (.9, 3.6), (2.3, 6.6), (2.6, 8.6), (1.9, 10.4), (1.0, 11.2), (.95, 12.8), (1.5, 13.2), (1.5, 13.6), (0, 13.3)],
                lambda row, _: figure if row in (0, 3, 6) else clay, 14).shade(.1, 1)
    ears = tube(curve([(1.0, 0, 12.6), (2.6, 0, 12.8), (3.0, 0, 11.0), (2.2, 0, 9.8)], 8), .33, clay, 6, side=(0, 1, 0)).both_sides()
    waves = merge(upright([(-.5, 0), (.5, 0), (.5, .5), (-.1, .5)], .1, figure).rotate(z=-a).move(2.52 * sin(a * pi / 180),
                                                                                                  2.5 * cos(a * pi / 180),
                                                                                                  7.6) for a in range(-75, 76, 25))
    return put_on_back((jar + ears + waves).rotate(y=-7, about=(0, 0, 7)).move(y=1.9), "leather", 14)


def vase(glaze, paint):
    """A vase with flowering twigs."""
    pot = lathe([(1.5, 4.2), (1.7, 4.5), (2.9, 6.4), (2.9, 7.6), (1.6, 9.2), (.9, 10.0), (.85, 10.9), (2.1, 12.6), (2.2, 12.6), (2.0, 12.2),
                 (0, 11.0)], lambda row, _: (paint, glaze, "cream", glaze, paint, glaze, glaze, paint, glaze, "leather")[min(row, 9)],
                15).shade(.1, 1)
    twigs = merge(tube(curve([(0, 0, 11), (x * .5, 0, 14), (x, 0, 16.4)], 5), [.12, .12, .11, .1, .09, .05], "timber", 4)
                  + merge(ball(.9, "rose", 6, 4).move(x * share, .2, 11 + 5.4 * share ** .9) for share in (.45, .7, 1))
                  for x in (-2.2, .2, 2.4))
    return put_on_back((pot + twigs).move(y=2.1), "leather")


def tent(canvas, straps):
    roll = lathe([(1.2, -3.9), (1.5, -3.8), (1.55, 3.8), (1.25, 3.9)], canvas, 12).rotate(y=90).shade(.1, .95).move(0, 0, 9.5) \
        + merge(face_player(disc(r, out, c, 10)).rotate(z=side * 90).move(-side * (3.9 + .02), 0, 9.5)
                for r, out, c in ((1.0, .08, "cream"), (.6, .12, canvas)) for side in (-1, 1))
    belts = merge(lathe([(1.6, -.25), (1.72, -.2), (1.72, .2), (1.6, .25)], straps, 12, caps=(False, False)).rotate(y=90).move(x, 0, 9.5)
                  for x in (-2.3, 2.3))
    sack = block((3.7, 2.0, 4.4), "moss", .45, .9, segments=2).shade(.1, .9).move(0, 0, 4.4) \
        + block((3.9, 2.2, .9), straps, .15).move(0, 0, 7.6) + block((2.3, .5, 1.8), "moss", .2).move(0, 1.1, 4.9) \
        + block((.5, .3, .8), "brass", .06).move(0, 1.45, 6.2)
    poles = merge(tube([(x, .6, 8.4), (x * 1.14, 2.8, 13.4)], .17, "plank", 5) for x in (-1.7, -1.3))
    pan = face_player(disc(1.2, .5, "iron", 11)).move(2.5, .6, 6.6) + block((.4, .3, 1.7), "iron", .05).move(2.5, .6, 7.6)
    return put_on_back((roll + belts + sack + poles + pan).move(y=1.2), "leather", 12)


def rockets(body, nose, third="mint"):
    def rocket(colour, angle, x, y, up):
        tube_ = lathe([(.2, 0), (.95, 0), (.95, 3.6), (1.25, 3.7), (0, 5.9)],
                      lambda row, _: "leather" if row == 0 else nose if row > 2 else colour, 9).shade(.2, 1)
        band = lathe([(.97, 1.0), (1.04, 1.1), (1.04, 1.6), (.97, 1.7)], "cream", 9, caps=(False, False))
        stick = tube([(.7, -.6, -5.0), (.7, -.6, 3)], .14, "plank", 4)
        fuse = tube(curve([(0, 0, 0), (-.2, 0, -.8), (.3, 0, -1.5)], 4), .09, "cream", 4) + ball(.8, "lamp", 6, 4).move(.3, 0, -1.7)
        return (tube_ + band + stick + fuse).rotate(y=angle).move(x, y, up)
    quiver = block((3.6, 1.6, 3.4), "leather", .3, 1.1).shade(.1, .9).move(0, 0, 4.2)
    return put_on_back((rocket(body, -15, -1.5, 0, 9.2) + rocket(third, 2, .1, .5, 10.9)
                        + rocket(nose if nose != body else "teal", 17, 1.7, 0, 8.9) + quiver).move(y=1.5), "leather", 26)


def globe(sea, land):
    def colour(row, side):
        return land if (row * 5 + side * 3 + side // 4) % 7 < 3 and 0 < row < 8 else sea
    world = ball(6.0, sea, 16, 9)
    world.faces = [(face, colour(i // 16, i % 16)) for i, (face, _) in enumerate(world.faces)]
    arc = tube([(3.5 * cos(a), 0, 3.5 * sin(a)) for a in (pi * (-.5 + i / 12) for i in range(13))], .27, "brass", 6, side=(0, 1, 0))
    ends = ball(.9, "brass", 7, 5).move(0, 0, 3.5) + ball(.9, "brass", 7, 5).move(0, 0, -3.5)
    foot = lathe([(2.0, -5.0), (2.1, -4.7), (.6, -4.3), (.4, -3.4)], "timber", 12)
    return put_on_back(((world.shade(.1, 1) + arc + ends).rotate(y=-22) + foot).move(0, 2.6, 9.2), "leather")


def punching_bag(hide, band):
    bag = lathe([(1.5, 3.4), (1.9, 3.8), (2.0, 5.0), (2.0, 11.0), (1.8, 11.8), (1.4, 12.0)], hide, 13).shade(.1, 1) \
        + merge(lathe([(2.02, z), (2.14, z + .1), (2.14, z + .8), (2.02, z + .9)], band, 13, caps=(False, False)) for z in (4.6, 10.2))
    chains = merge(tube([(1.4 * cos(a), 1.4 * sin(a), 12), (0, 0, 14.4)], .12, "steel", 4) for a in (.5, 2.6, 4.7)) \
        + hoop(.7, .18, "steel", 5, 10, (0, 0, 15.0))
    dent = face_player(disc(.8, .06, band, 10)).move(-.3, 2.0, 7.6)
    gloves = merge(tube([(0, 0, 14.2), (side * 2.4, 0, 13.4), (side * 3.0, .2, 11.8)], .1, "cream", 4, side=(0, 1, 0))
                   + ball((2.3, 2.0, 2.7), "raspberry", 9, 6).move(side * 3.1, .3, 10.4)
                   + ball((.9, 1.0, 1.5), "raspberry", 6, 4).move(side * 1.95, .5, 10.7)
                   + lathe([(.75, 11.5), (.85, 12.1)], "cream", 8).move(side * 3.1, .3) for side in (-1, 1))
    return put_on_back((bag + chains + dent + gloves).rotate(y=-9, about=(0, 0, 7)).move(y=2.1), "leather")


def racket(frame, strings):
    oval = [(2.9 * cos(2 * pi * i / 20), 0, 3.6 * sin(2 * pi * i / 20)) for i in range(21)]
    rim = tube(oval, .36, frame, 6, side=(0, 1, 0), caps=(False, False))
    net = merge(tube([(x, 0, -3.6 * (1 - (x / 2.9) ** 2) ** .5), (x, 0, 3.6 * (1 - (x / 2.9) ** 2) ** .5)], .06, strings, 3)
                for x in (-2.1, -1.4, -.7, 0, .7, 1.4, 2.1)) \
        + merge(tube([(-2.9 * (1 - (z / 3.6) ** 2) ** .5, 0, z), (2.9 * (1 - (z / 3.6) ** 2) ** .5, 0, z)], .06, strings, 3, side=(0, 1, 0))
                for z in (-2.4, -1.6, -.8, 0, .8, 1.6, 2.4))
    throat = tube([(1.5, 0, -3.1), (0, 0, -5.0)], .26, frame, 5).both_sides()
    grip = lathe([(.4, -9.8), (.48, -9.6), (.38, -5.4), (.38, -4.7)], lambda row, _: "leather" if row < 2 else frame, 8)
    balls = merge(ball(1.7, "lemon", 9, 6).move(x, .9, z) for x, z in ((2.5, -6.2), (.9, -7.0), (2.3, -7.9)))
    return put_on_back((rim + net + throat + grip + balls).rotate(y=-35).move(-3.4, .9, 11.8), "leather", 12)


def ball_net(leather, patch):
    def football(x, y, z):
        spots = merge(ball((1.0, 1.0, 1.0), patch, 5, 4).move(1.35 * cos(a) * cos(b), 1.35 * sin(a) * cos(b), 1.35 * sin(b))
                      for a, b in ((.5, -.1), (1.7, .1), (2.8, -.1), (1.2, 1.0), (2.0, -.9)))
        return (ball(3.4, leather, 9, 6) + spots).move(x, y, z)
    balls = football(-1.7, .2, 5.9) + football(1.7, .2, 6.1) + football(0, .5, 8.9) + football(.1, -.1, 11.9).scale(1)
    cords = merge(tube(curve([(3.6 * cos(a), .2 + 1.9 * sin(a), 5.4), (2.9 * cos(a), .3 + 2.1 * sin(a), 8.6),
                              (1.9 * cos(a), .2 + 1.9 * sin(a), 12.2), (.2, 0, 14.6)], 6), .1, "cream", 4)
                  for a in (pi * i / 6 for i in range(7)))
    return put_on_back((balls.shade(.1, 1) + cords + tube([(.2, 0, 14.4), (.6, 0, 16)], [.24, .1], "cream",
                                                          5)).scale(1, 1, .92).move(0, 1.9, .4), "leather", 14)


def night_lantern(paper, moon):
    """A paper lantern on a pole, with a moon on it."""
    pole = tube(curve([(-2.5, 0, 3.2), (-1.8, 0, 11), (-.6, 0, 15.6), (1.5, 0, 16.2)], 9), .22, "timber", 5, side=(0, 1, 0))
    shade = lathe([(.9, 8.4), (2.4, 9.6), (2.9, 11.6), (2.4, 13.6), (.9, 14.8)], paper, 12, caps=(False, False)).shade(.2, 1) \
        + merge(lathe([(r, z), (r + .12, z + .1), (r, z + .2)], "leather", 12, caps=(False, False))
                for r, z in ((2.42, 9.6), (2.9, 11.5), (2.42, 13.5))) + lathe([(1.0, 8.1), (1.0, 8.5)], "leather", 10) \
        + lathe([(1.0, 14.7), (1.0, 15.1)], "leather", 10) + tube([(0, 0, 15), (0, 0, 16.2)], .1, "ink", 4)
    crescent = upright([(.9, 1.3), (-.3, 1.5), (-1.3, .6), (-1.3, -.6), (-.3, -1.5), (.9, -1.3), (0, -.8), (-.4, 0), (0, .8)], .2,
                       moon).move(0, 2.85, 11.6)
    tassel = tube([(0, 0, 8.2), (0, 0, 6.0)], [.2, .45], "raspberry", 6)
    return put_on_back(((shade + crescent + tassel).move(1.4) + pole).move(y=2.2), "leather", 10)


def bin_lid(metal, handle):
    lid = lathe([(3.9, -.5), (4.1, -.4), (4.1, .2), (3.7, .4), (3.2, .7), (2.9, .5), (2.2, 1.0), (1.9, .8), (1.0, 1.2), (0, 1.3)], metal,
                18).rotate(x=-90).shade(.1, 1)
    grip = tube(curve([(-1.1, 1.1, 0), (-1.0, 2.2, 0), (1.0, 2.2, 0), (1.1, 1.1, 0)], 7), .3, handle, 6, side=(0, 0, 1)).rotate(y=64)
    fishbone = upright([(-1.6, -.12), (1.2, -.12), (1.2, .12), (-1.6, .12)], .12, "cream") \
        + merge(upright([(x - .1, -h), (x + .1, -h), (x + .1, h), (x - .1, h)], .12, "cream")
                for x, h in ((-.9, .5), (-.2, .65), (.5, .5))) + upright([(1.1, -.6), (2.0, 0), (1.1, .6)], .12, "cream") \
        + upright([(-1.5, 0), (-2.2, .6), (-2.2, -.6)], .12, "cream")
    return put_on_back((lid + grip + fishbone.rotate(y=24).move(.2, 1.05, 2.1)).rotate(x=8, z=-10).move(-1.3, 1.4, 8.0), "leather", 16)


def skates(boot, blade):
    """A pair of ice skates, tied together by their laces."""
    shoe = block((1.7, 3.0, 1.4), boot, .35, segments=2) + block((1.6, 1.6, 3.0), boot, .35, segments=2).move(0, .65) \
        + block((.25, 3.5, 1.0), blade, .06).move(0, 0, -1.3) + block((.4, .5, .6), blade).move(0, -.9, -.6) \
        + block((.4, .5, .6), blade).move(0, .9, -.6) + block((1.8, 1.8, .5), "cream", .15).move(0, .65, 2.8) \
        + merge(block((1.0, .2, .2), "cream").move(0, -.25, 1.4 + .5 * i) for i in range(3))
    pair = shoe.copy().rotate(z=90, y=16).move(-2.1, 1.2, 4.9) + shoe.copy().rotate(z=-90, y=-14).move(2.1, 1.7, 6.6)
    laces = tube(curve([(-1.6, 1.1, 7.4), (-.6, .9, 9.4), (.6, .9, 9.6), (1.7, 1.4, 8.8)], 8), .13, "cream", 4, side=(0, 1, 0))
    return put_on_back((pair.shade(.2, 1) + laces).move(y=.4))


def crow(feather, beak):
    """A crow on the pole of its scarecrow."""
    pole = tube([(0, 0, 3.4), (.2, 0, 12.0)], .34, "timber", 6) + tube([(-4.2, 0, 9.2), (4.2, 0, 9.8)], .3, "timber", 6, side=(0, 1, 0))
    rags = merge(upright([(-.6, 0), (.6, 0), (.7, -1.9), (.1, -1.2), (-.5, -2.2)], .12, colour).move(x, .1, 9.4 + .07 * x)
                 for x, colour in ((-3.0, "raspberry"), (-1.7, "straw"), (2.0, "teal"), (3.2, "straw")))
    bird = tube(curve([(-2.6, .2, 12.4), (-.8, .1, 13.2), (.8, 0, 13.9), (1.4, 0, 15.2)], 8), [.14, .6, 1.0, 1.3, 1.45, 1.4, 1.2, 1.05, .7],
                feather, 9, side=(0, 1, 0)) + ball(2.2, feather, 9, 6).move(1.5, 0, 15.6)
    parts = tube([(2.3, 0, 15.6), (4.0, 0, 15.2)], [.5, .05], beak, 6, side=(0, 1, 0)) + ball(.5, "lamp", 6, 4).move(1.9, .9, 16.0) \
        + ball(.24, "ink", 5, 4).move(2.0, 1.1, 16.0) + merge(tube([(x, 0, 12.8), (x, 0, 11.9)], .14, beak, 4) for x in (0, .6)) \
        + tube([(.7, .9, 14.2), (-.8, 1.2, 13.0), (-2.2, .9, 12.0)], [.5, .8, .1], "iron", 6, .4, side=(0, 0, 1))
    return put_on_back((pole + rags + bird.shade(.1, 1) + parts).move(-.3, 1.4), "leather", 14)


# ---------------------------------------------------------------- tails

def on_tail(path, radii, colour):
    return tube(curve(path, len(radii) - 1), radii, colour, 9).set_weights(skeleton.weights_along("hips", "tail1", "tail2"))


def striped_tail(fur, stripe):
    return on_tail([(0, 1.0, 4.5), (.8, 2.6, 3.8), (2.6, 3.9, 4.2), (4.2, 4.4, 6.2), (4.3, 4.2, 8.6)],
                   [.4, .7, 1.0, 1.2, 1.3, 1.35, 1.35, 1.3, 1.2, 1.0, .7, .06], lambda row, _: (fur, stripe)[row % 2])


def thin_tail(fur, tip):
    return on_tail([(0, 1.0, 4.5), (0, 2.8, 3.9), (.3, 4.4, 5.2), (.2, 4.6, 7.6), (-.9, 4.6, 9.0)],
                   [.36, .4, .42, .42, .42, .42, .42, .44, .46, .5, .3], lambda row, _: tip if row > 7 else fur)


def bobtail(fur):
    return ball(1.9, fur, 9, 6).shade(.2, 1).move(0, 1.9, 4.5).bind_to("tail1")


def dragon_tail(scales, fins):
    """A tail made of silk over hoops, which has bones of its own."""
    path = [(0, 1.0, 4.6), (0, 3.0, 3.9), (0, 4.8, 5.0), (0, 5.6, 7.6), (0, 4.6, 9.6)]
    body = tube(curve(path, 14), [.9, 1.15, 1.35, 1.3, 1.45, 1.3, 1.4, 1.2, 1.3, 1.05, 1.1, .85, .8, .5, .06],
                lambda row, _: (scales, "lemon")[row % 2], 10)
    points = curve(path, 14)
    plates = merge(tube([p, p + (points[i + 1] - points[i - 1]).normalized().cross((-1, 0, 0)) * -2.4], [.75, .05], fins, 5, .35)
                   for i, p in enumerate(points[:-1]) if i % 2)
    return (body + plates).set_weights(skeleton.weights_along("hips", "tail1", "tail2"))


def dragon_crest(silk, fins):
    """Three flags down the back, and two on poles above the shoulders."""
    flags = merge(upright([(-.2, 0), (.2, 0), (1.9 - .2 * i, 1.7), (0, 2.9 - .2 * i), (-1.9 + .2 * i, 1.7)], .3,
                          (silk, fins)[i % 2]).move(0, .3 + .25 * i, 8.2 - 1.35 * i) for i in range(3))
    poles = merge(tube([(side * 1.4, .2, 4.4), (side * 3.4, .4, 14.0)], .16, "lemon", 5)
                  + upright([(0, 0), (side * 2.4, -.9), (0, -2.6)], .14, (silk, fins)[side > 0]).move(side * 3.35, .4, 13.8)
                  for side in (-1, 1))
    return put_on_back((flags + poles).move(y=.9), "leather")


PACKS = {"life_support": life_support, "shield": shield, "parrot_cage": parrot_cage, "carpet": carpet, "balloon": balloon, "skis": skis,
         "surfboard": surfboard, "winding_key": winding_key, "bouquet": bouquet, "weathercock": weathercock, "amphora": amphora,
         "vase": vase, "tent": tent, "rockets": rockets, "globe": globe, "punching_bag": punching_bag, "racket": racket,
         "ball_net": ball_net, "night_lantern": night_lantern, "bin_lid": bin_lid, "skates": skates, "crow": crow,
         "striped_tail": striped_tail, "thin_tail": thin_tail, "bobtail": bobtail, "dragon_tail": dragon_tail, "dragon_crest": dragon_crest}
