"""Backpacks: the tools of many trades, larger than life."""
from math import cos, pi, sin

from backpacks import face_player, put_on_back, upright
from shape import Part, ball, block, curve, disc, lathe, loft, merge, pane, plate, tube


def hoop(radius, thickness, colour, sides=5, count=20, middle=(0, 0, 0)):
    """A ring that faces the player."""
    return tube([(middle[0] + radius * cos(2 * pi * i / count), middle[1], middle[2] + radius * sin(2 * pi * i / count))
                 for i in range(count + 1)], thickness, colour, sides, side=(0, 1, 0), caps=(False, False))


def street_lamp(iron, light):
    pole = lathe([(.55, 2.8), (.55, 3.4), (.28, 3.8), (.24, 12.2), (.6, 12.5), (.3, 12.9)], iron, 8).shade(.1, .9)
    glass = lathe([(.75, 13.0), (1.5, 15.6)], light, 6, caps=(False, False)).shade(.5, 1)
    cap = lathe([(1.85, 15.5), (1.2, 16.6), (.4, 17.1), (.3, 17.6), (0, 17.9)], iron, 6)
    bars = merge(tube([(.78 * cos(pi * i / 3), .78 * sin(pi * i / 3), 13), (1.55 * cos(pi * i / 3), 1.55 * sin(pi * i / 3), 15.6)], .12,
                      iron, 4) for i in range(6))
    arm = tube([(-1.5, 0, 11.2), (1.5, 0, 11.2)], .18, iron, 5, side=(0, 1, 0)) + ball(.6, iron, 6, 4).move(1.6, 0, 11.2).both_sides()
    return put_on_back((pole + glass + cap + bars + arm).rotate(y=-15, about=(0, 0, 6)).move(.3, 1.7, 0), "leather", 24)


def pendulum_clock(wood, dial):
    case = block((3.7, 1.7, 8.6), wood, .2).shade(.1, .95).move(0, 0, 3.6)
    roof = upright([(-2.4, 12.0), (2.4, 12.0), (1.5, 13.0), (.5, 13.4), (0, 14.4), (-.5, 13.4), (-1.5, 13.0)], 2.0, "leather",
                   .15).move(y=-1)
    face = face_player(disc(1.6, .25, dial) + block((.22, .12, 1.2), "ink").move(0, -.32) + block((.2, .12, .9), "ink").rotate(y=70).move(0, -.32)
                       + ball(.4, "ink", 6, 4).move(0, -.3)).move(0, .85, 10.2)
    window = face_player(pane(2.2, 3.9, "aubergine", .12, .5)).move(0, .85, 4.2)
    swing = (tube([(0, 1.05, 8.0), (.6, 1.05, 5.6)], .09, "brass", 4) + face_player(disc(.7, .2, "brass", 10)).move(.7, 1.0, 5.2))
    return put_on_back((case + roof + face + window + swing).rotate(y=4, about=(0, 0, 7)).move(y=1.3), "leather", 9)


def rope_and_pick(rope, steel):
    coil = merge(hoop(r, .36, rope, 6, 18, (0, .9 + .3 * (i % 2), 6.9)) for i, r in enumerate((2.55, 2.0, 2.75))) \
        + merge(block((.7, 1.5, 1.1), "raspberry", .15).rotate(y=a).move(x, 1.1, z) for a, x, z in ((0, 0, 8.9), (0, 0, 3.9)))
    shaft = tube([(2.6, .2, 3.6), (-2.4, .2, 13.2)], .3, "timber", 6)
    head = tube(curve([(-5.4, .2, 10.6), (-3.9, .2, 12.6), (-2.4, .2, 13.4), (-.6, .2, 14.2), (.8, .2, 13.9)], 9),
                [.08, .3, .42, .5, .55, .55, .5, .5, .5, .6], steel, 6, .7, side=(0, 1, 0))
    return put_on_back((coil.shade(.1, .95) + shaft + head).move(y=.5), "leather", 14)


def pipes(copper, wheel):
    """Three water pipes side by side, like those of an organ. One of them drips."""
    def pipe(path):
        ends = merge(lathe([(.62, -.25), (.75, -.2), (.75, .2), (.62, .25)], "brass", 9).move(*p) for p in (path[0], path[1]))
        return tube(curve(path, 8), .46, copper, 8, side=(0, 1, 0)) + ends
    left, middle = pipe([(-1.8, 0, 4), (-1.8, 0, 9), (-1.9, 0, 11.4), (-3.2, 0, 12.2)]), pipe([(0, .3, 3.6), (0, .3, 9), (0, .3, 12),
                                                                                               (0, .3, 14.4)])
    right = pipe([(1.8, 0, 4), (1.8, 0, 8), (1.9, 0, 10), (3.3, 0, 10.4)])
    tap = lathe([(.7, 14.2), (.8, 14.4), (.8, 15.0), (.3, 15.2), (.3, 16.2)], "brass", 9).move(0, .3) \
        + (hoop(1.25, .2, wheel, 5, 12) + tube([(-1.2, 0, 0), (1.2, 0, 0)], .17, wheel, 4, side=(0, 1, 0))
           + tube([(0, 0, -1.2), (0, 0, 1.2)], .17, wheel, 4)).rotate(x=62).move(0, .3, 16.2)
    drop = lathe([(0, 0), (.4, .4), (.3, .8), (0, 1.5)], "sky", 7).move(3.5, 0, 8.2) \
        + lathe([(.62, -.2), (.7, 0), (.62, .2)], "brass", 8).rotate(y=90).move(3.2, 0, 10.4)
    clamp = block((5.0, .6, .7), "iron", .15).move(0, -.3, 6.2)
    return put_on_back((left + middle + right + clamp).shade(.1, .95).move(y=1.2) + (tap + drop).move(y=1.2), "leather", 14)


def books(*colours):
    """A crooked tower of books."""
    pile, z = Part(), 4.4
    for i, (width, height, angle, shift) in enumerate(((4.6, 1.4, 4, 0), (3.9, 1.1, -8, .4), (4.9, 1.5, 3, -.3), (3.6, 1.1, 14, .5),
                                                       (4.4, 1.4, -5, -.2), (3.3, 1.2, 9, .6), (4.4, 1.1, -14, -.1), (3.0, 1.2, 6, .8),
                                                       (3.7, 1.0, -9, .2), (2.6, 1.1, 12, -.3))):
        cover = colours[i % len(colours)]
        spine = block((width, .35, height), cover, .08).move(0, 1.25)
        pile += (block((width, 2.7, .2), cover) + block((width, 2.7, .2), cover).move(z=height - .2)
                 + block((width - .3, 2.3, height - .3), "paper").move(0, -.1, .15) + spine
                 + block((.4, .1, height * .6), "cream").move(width * .3, 1.45, height * .2)).rotate(z=angle).move(shift, 0, z)
        z += height
    return put_on_back(pile.shade(.2, .95).move(y=1.7), "leather", 9)


def chimney_brush(bristle, rod):
    """A round brush behind the head, like a black sun."""
    spikes = merge(tube([(1.0 * cos(a), 0, 1.0 * sin(a)), (3.6 * cos(a), .25 * (-1) ** i, 3.6 * sin(a))], [.42, .13], bristle, 5,
                        side=(0, 1, 0)) for i, a in enumerate(2 * pi * i / 18 for i in range(18)))
    hub = face_player(disc(1.2, .85, "iron", 10)).move(y=-.35)
    pole = tube([(0, -.2, 0), (4.4, -.2, 9.2)], .24, rod, 6) \
        + merge(lathe([(.35, 0), (.35, .5)], "brass", 7).rotate(y=26).move(x, -.2, z) for x, z in ((2.2, 4.5), (4.0, 8.3)))
    return put_on_back((spikes + hub + pole).move(-.3, 1.2, 7.6), "leather", 16)


def hose_reel(hose, metal):
    turns = merge(hoop(r, .42, hose, 6, 18, (0, 1.3 + y, 7.4)) for r, y in ((1.3, 0), (2.1, .1), (2.9, 0)))
    wheel = face_player(disc(.9, .6, metal, 10)).move(0, 1.4, 7.4) \
        + merge(block((.4, .4, 7.0), metal, .1).move(z=-3.5).rotate(y=60 * i).move(0, .7, 7.4) for i in range(3)) \
        + hoop(3.6, .26, metal, 5, 18, (0, .6, 7.4))
    nozzle = tube(curve([(2.9, 1.4, 7.6), (3.4, 1.4, 10), (2.6, 1.4, 12)], 6), .36, hose, 6) \
        + lathe([(.45, 0), (.55, .3), (.3, 2.6), (.42, 2.7), (.42, 3.0), (0, 3.0)], "brass", 9).rotate(y=-20).move(2.5, 1.4, 11.8)
    return put_on_back((turns + wheel).shade(.1, .95).move(y=.2) + nozzle.move(y=.2), "leather")


def signal(paint, rim):
    """A railway signal with a round board and a lamp."""
    pole = lathe([(.3, 3.2), (.3, 11)],
                 "silver", 7) + merge(lathe([(.34, z), (.34, z + 1.0)], paint, 7, caps=(False, False)) for z in (4.4, 6.4, 8.4))
    line_clear = disc(2.5, .1, "moss", 18) + disc(1.7, .16, rim, 18) + disc(1.1, .22, "moss", 14)
    board = (face_player(disc(3.1, .4, rim, 18) + disc(2.5, .4, paint, 18).move(y=-.1)
                         + pane(3.4, .9, rim, .1, .2).move(0, -.5, -.45)) + line_clear).move(0, .2, 13.0)
    lamp = lathe([(.6, 0), (.75, .2), (.7, 1.3), (.3, 1.7), (0, 1.8)], "iron", 8).move(1.9, .2, 8.8) \
        + face_player(disc(.5, .2, "ember", 8)).move(1.9, .85, 9.6) + tube([(0, .2, 9.4), (1.9, .2, 9.4)], .16, "iron", 4, side=(0, 1, 0))
    return put_on_back((pole + board + lamp).rotate(y=-13, about=(0, 0, 6)).move(-.9, 1.6), "leather", 17)


def hammer(steel, shaft):
    handle = tube([(2.5, 0, 3.2), (-2.2, 0, 13.0)], [.42, .36], shaft, 8)
    head = lathe([(1.3, -3.0), (1.6, -2.8), (1.6, -2.0), (1.25, -1.7), (1.25, 1.2), (1.5, 1.5), (1.5, 2.3), (1.2, 2.6)], steel,
                 8).rotate(y=90 - 26).move(-2.3, 0, 13.2)
    return put_on_back((handle + head.shade(.05, 1) + lathe([(.5, 0), (.5, 1.4)], "leather", 8).rotate(y=-26).move(2.3, 0, 3.7)).move(y=1.5),
                       "leather", 14)


def wrench_and_gear(steel, brass):
    teeth = [(r * cos(a), r * sin(a)) for i in range(10)
             for r, a in ((2.3, pi * (i / 5 - .04)), (2.95, pi * (i / 5 + .015)), (2.95, pi * (i / 5 + .085)), (2.3, pi * (i / 5 + .14)))]
    gear = upright(teeth, .9, brass, .1).shade(.2, .95) + face_player(disc(1.1, .2, "aubergine", 10)).move(0, .9)
    jaw = [(-.65, -5.4), (.65, -5.4), (.6, 3.4), (1.5, 4.3), (1.5, 6.4), (.62, 6.9), (.62, 5.2), (0, 4.7), (-.62, 5.2), (-.62, 6.9),
           (-1.5, 6.4), (-1.5, 4.3), (-.6, 3.4)]
    spanner = upright(jaw[:3] + jaw[-1:],
                      .6, steel) + upright([(-.6, 3.4), (.6, 3.4), (1.5, 4.3), (.62, 5.2), (0, 4.7), (-.62, 5.2), (-1.5, 4.3)], .7, steel) \
        + upright([(.62, 5.2), (1.5, 4.3), (1.5, 6.4), (.62, 6.9)], .7, steel).both_sides()
    return put_on_back(spanner.shade(.1, 1).rotate(y=-34).move(-.2, .2, 8.4) + gear.move(.6, 1.0, 6.9), "leather", 14)


def butterfly_net(net, wings):
    pole = tube([(2.2, 0, 3.0), (-1.4, 0, 11.2)], .24, "plank", 6)
    hole = hoop(2.6, .24, "brass", 5, 18)
    bag = loft([[(2.5 * s * cos(2 * pi * i / 14), .2 + 1.3 * k + .3 * k * k, 2.5 * s * sin(2 * pi * i / 14) - .5 * k * k)
                 for i in range(14)] for k, s in ((0, 1), (1, .92), (1.8, .66), (2.4, .25))], net, (False, True)).shade(.3, 1)
    wing = plate([(0, 0), (1.5, 1.3), (1.7, .1), (.9, -.4), (1.2, -1.3), (.3, -1.0)], .1, wings).rotate(x=90, z=24)
    fly = wing.both_sides() + tube([(0, 0, -.9), (0, 0, .9)], .17, "ink", 5)
    return put_on_back((pole + (hole + bag).rotate(y=-24).move(-2.3, 0, 13.4) + fly.rotate(y=20).move(2.9, .4, 12.6)).move(y=1.3), "leather", 20)


def flask(glass, drink):
    """A flask on a stand, with a drink that boils."""
    bulb = ball(5.6, drink, 14, 8).shade(.2, 1)
    neck = lathe([(1.0, 2.4), (.8, 3.2), (.8, 5.2), (1.2, 5.5), (1.2, 5.9), (.8, 5.9)], glass, 10).shade(.4, 1)
    cork = lathe([(.75, 5.8), (.95, 6.9), (0, 6.9)], "kraft", 9)
    bubbles = merge(ball(size, "lamp", 6, 4).move(x, y, z)
                    for x, y, z, size in ((-1.3, 2.35, .7, .9), (.6, 2.7, -.3, .7), (1.4, 2.3, 1.0, .6), (-.3, 2.75, 1.0, .45)))
    stand = merge(tube([(2.5 * cos(a), 2.5 * sin(a), -1.3), (2.7 * cos(a), 2.7 * sin(a), -3.4)], .2, "brass", 4) for a in (.6, 2.5, 4.7)) \
        + tube([(2.5 * cos(pi * i / 7), 2.5 * sin(pi * i / 7), -1.3) for i in range(15)], .22, "brass", 5, side=(0, 0, 1),
               caps=(False, False))
    return put_on_back((bulb + neck + cork + bubbles + stand).move(0, 2.7, 8.0), "leather")


def broom_and_cauldron(iron, brew):
    pot = lathe([(.8, 0), (2.2, .9), (2.7, 2.4), (2.3, 3.8), (2.1, 4.0), (2.6, 4.3), (2.6, 4.7), (2.1, 4.7), (0, 4.5)],
                lambda row, _: brew if row > 6 else iron, 13).shade(.1, .95)
    froth = merge(ball(size, brew, 7, 5).move(x, y, 4.8) for x, y, size in ((-.9, .6, 1.4), (.7, .9, 1.1), (.3, -.5, 1.6), (1.3, 0, .8)))
    shaft = tube([(-3.2, -1.0, 3.0), (2.4, -1.0, 14.0)], .24, "timber", 6)
    twigs = merge(tube([(2.3 + .1 * i, -1.0, 13.6), (3.3 + .62 * i, -1.0 + .3 * (i % 2), 17.4 - .3 * abs(i))], [.3, .3], "straw", 5)
                  for i in (-3, -2, -1, 0, 1, 2)) + lathe([(.7, 0), (.75, .5)], "raspberry", 8).rotate(y=27).move(2.5, -1, 14)
    return put_on_back((pot + froth).move(0, .8, 4.5).move(y=1.4) + (shaft + twigs).rotate(x=-12, about=(0, -1, 3)).move(y=1.8), "leather", 10)


def glass_bubble(glow, pipe):
    """A bubble of hot glass at the end of its pipe."""
    tube_ = tube([(2.7, 0, 3.2), (-.9, 0, 11.4)], .24, pipe, 6) + lathe([(.34, 0), (.34, 1.6)], "timber", 7).rotate(y=-24).move(2.5, 0, 3.7)
    neck = lathe([(.35, 0), (.7, .9), (1.5, 1.7)], "ember", 10, caps=(False, False)).rotate(y=-24).move(-.9, 0, 11.2)
    bubble = ball((5.4, 5.0, 5.6), glow, 14, 9).shade(.1, 1) + ball((1.1, .3, 1.6), "white", 7, 4).rotate(y=-30).move(1.1, 2.35, 1.1)
    return put_on_back((tube_ + neck + bubble.move(-2.1, 0, 14.4)).move(.4, 2.0), "leather", 14)


def bell(bronze, yoke):
    cup = lathe([(3.1, 0), (3.2, .3), (2.6, 1.1), (2.05, 3.0), (1.9, 4.4), (1.3, 5.2), (0, 5.4)], bronze, 15).shade(.05, 1) \
        + lathe([(2.75, .95), (2.85, 1.2), (2.6, 1.4)], "leather", 15, caps=(False, False))
    clapper = tube([(0, 0, 1.5), (.5, 0, -.6)], .2, "iron", 5) + ball(1.3, "iron", 8, 5).move(.55, 0, -.8)
    beam = block((5.6, 1.0, 1.3), yoke, .2).move(0, 0, 5.6) + block((.7, .7, 1.0), "iron").move(0, 0, 5.0)
    return put_on_back((cup + clapper + beam).scale(1.16).rotate(y=13, about=(0, 0, 6)).move(0, 2.8, 4.8), "leather", 10)


def loom(frame, cloth):
    posts = block((.6, .7, 10.6), frame, .1).move(2.7, 0, 3.6).both_sides() \
        + merge(tube([(-3.1, 0, z), (3.1, 0, z)], .42, frame, 7, side=(0, 1, 0)) for z in (4.6, 13.6))
    warp = merge(tube([(x * .42, .1, 4.6), (x * .42, .1, 13.6)], .05, "cream", 3) for x in range(-5, 6))
    rows = (cloth, "cream", "raspberry", cloth, "teal", "cream", cloth)
    weave = merge(upright([(-2.3, 4.9 + .72 * i), (2.3, 4.9 + .72 * i), (2.3, 5.62 + .72 * i), (-2.3, 5.62 + .72 * i)], .3, colour)
                  for i, colour in enumerate(rows))
    shuttle = tube([(-1.2, .4, 10.6), (.2, .5, 10.7), (1.6, .4, 10.6)], [.08, .34, .08], "timber", 6, side=(0, 1, 0))
    return put_on_back((posts.shade(.2, .9) + warp + weave + shuttle).move(y=1.4), "leather", 27)


def logs(bark, cut):
    log = lathe([(.95, -4.3), (1.0, -4.2), (1.0, 4.2), (.95, 4.3)], bark,
                10).rotate(y=90).paint(lambda c: cut if abs(c.x) > 4.24 else None).shade(.2, .9)
    pile = merge(log.copy().rotate(z=angle).move(x, y, z)
                 for x, y, z, angle in ((0, 0, 5.2, 2), (.4, 1.7, 5.3, -3), (-.4, .9, 6.9, 4), (.3, .1, 8.5, -4), (-.2, 1.5, 8.5, 3)))
    axe = tube([(-2.4, 2.4, 5.0), (2.0, 2.4, 13.2)], .24, "plank", 6) \
        + upright([(0, -.8), (1.6, -1.5), (2.1, 0), (1.6, 1.5), (0, .8), (-.6, .6), (-.6, -.6)], .5, "steel", .08).rotate(y=28).move(1.8, 2.1,
                                                                                                                                     12.6)
    return put_on_back((pile + axe).move(y=1.0), "leather", 5)


def lamp_and_pick(steel, light):
    """A miner's lamp and a pickaxe."""
    shaft = tube([(2.6, 0, 3.4), (-1.8, 0, 12.4)], .3, "timber", 6)
    head = tube(curve([(-5.0, 0, 9.6), (-3.2, 0, 12.2), (-1.8, 0, 12.8), (0, 0, 13.6), (2.6, 0, 13.0)], 9),
                [.06, .26, .4, .5, .55, .55, .5, .4, .26, .06], steel, 6, .7, side=(0, 1, 0))
    cage = lathe([(1.4, 0), (1.5, .4), (1.2, .5)], "brass", 9) \
        + lathe([(1.05, .4), (1.25, 1.6), (1.05, 2.8)], light, 9, caps=(False, False)).shade(.6, 1) \
        + lathe([(1.5, 2.7), (1.1, 3.4), (.3, 3.9), (0, 4.0)], "brass", 9) \
        + merge(tube([(1.3 * cos(a), 1.3 * sin(a), .3), (1.4 * cos(a), 1.4 * sin(a), 1.6), (1.3 * cos(a), 1.3 * sin(a), 2.9)], .1, "brass",
                     4) for a in (.5, 1.6, 2.7, 4.2, 5.3))
    return put_on_back((shaft + head).move(y=1.1) + cage.move(.9, 2.6, 4.6), "leather", 12)


def propeller(blade, engine):
    """An engine with a propeller above the head."""
    case = lathe([(1.2, 4.4), (2.0, 4.9), (2.1, 7.9), (1.4, 8.8), (.5, 9.2)], engine, 10, depth=.8).shade(.1, .95)
    stripes = merge(lathe([(2.1, z), (2.25, z + .1), (2.25, z + .4), (2.1, z + .5)], "brass", 10, depth=.82, caps=(False, False))
                    for z in (5.4, 7.0))
    shaft = tube([(0, 0, 9), (0, .4, 17.2)], .26, "steel", 6)
    wing = loft([[(x, y * w, .5 * y * w * (1 if x > 0 else -1) * .5) for y in (-1, 1)]
                 + [(x, w, .34 * w), (x, -w, -.12 * w)] for x, w in ((.3, .35), (2.2, .8), (4.6, .95), (5.6, .5))], blade)
    rotor = wing.both_sides() + lathe([(.7, -.4), (.7, .3), (0, 1.1)], "raspberry", 9)
    pipe = tube(curve([(1.7, .8, 6), (3.0, .9, 6.4), (3.1, .9, 8.2)], 6), .32, "steel", 6).both_sides()
    return put_on_back((case + stripes + shaft + rotor.rotate(z=16).move(0, .4, 17.2) + pipe).move(y=1.8), "leather", 8)


def anchor(iron, rope):
    shank = tube([(0, 0, 4.2), (0, 0, 12.6)], [.5, .38], iron, 8)
    arms = tube(curve([(-3.9, 0, 7.2), (-2.9, 0, 5.0), (0, 0, 3.9), (2.9, 0, 5.0), (3.9, 0, 7.2)], 14), [.2] + [.5] * 13 + [.2], iron, 8,
                side=(0, 1, 0))
    flukes = upright([(2.7, 6.6), (4.9, 6.3), (3.9, 8.7)], .6, iron, .08).move(y=-.3).both_sides()
    stock = tube([(-2.2, 0, 11.2), (2.2, 0, 11.2)], .34, "timber", 7, side=(0, 1, 0)) + hoop(.95, .25, iron, 6, 12, (0, 0, 13.5))
    cord = tube(curve([(0, .3, 13.0), (1.4, .8, 11.8), (-1.2, .8, 9.8), (1.2, .8, 8.0), (-.2, .8, 6.4)], 14), .24, rope, 5, side=(0, 1, 0))
    return put_on_back((merge([shank, arms, flukes, stock]).shade(.1, .95) + cord).rotate(y=7, about=(0, 0, 8)).move(y=1.3), "leather", 9)


PACKS = {"street_lamp": street_lamp, "pendulum_clock": pendulum_clock, "rope_and_pick": rope_and_pick, "pipes": pipes, "books": books,
         "chimney_brush": chimney_brush, "hose_reel": hose_reel, "signal": signal, "hammer": hammer, "wrench_and_gear": wrench_and_gear,
         "butterfly_net": butterfly_net, "flask": flask, "broom_and_cauldron": broom_and_cauldron, "glass_bubble": glass_bubble,
         "bell": bell, "loom": loom, "logs": logs, "lamp_and_pick": lamp_and_pick, "propeller": propeller, "anchor": anchor}
