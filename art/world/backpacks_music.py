"""Backpacks: musical instruments, toys, and what artists carry."""
from math import cos, pi, sin

from backpacks import face_player, put_on_back, upright
from backpacks_tools import hoop
from shape import Part, ball, block, curve, disc, lathe, loft, merge, plate, ring, symmetric_outline, tube


def cello(case, trim):
    half = [(0, -4.6), (1.5, -4.4), (2.3, -3.2), (2.1, -1.9), (1.45, -1.0), (1.55, .1), (1.75, 1.0), (1.2, 2.0), (.75, 2.6), (.7, 5.2),
            (1.0, 6.0), (.7, 7.0), (0, 7.2)]
    shape = symmetric_outline(half)
    body = upright(shape, 1.7, case, .3).shade(.1, .95)
    band = upright([(x * 1.05, z * 1.03) for x, z in shape], .3, trim).move(y=.7)
    locks = merge(block((.5, .3, .7), trim, .08).move(1.9, 1.5, z) for z in (-3.4, .3))
    handle = tube(curve([(-.5, 1.7, -1.6), (-.5, 2.2, -1.1), (-.5, 2.2, -.1), (-.5, 1.7, .4)], 6), .17, trim, 5)
    return put_on_back((body + band + locks + handle).rotate(y=14).move(.3, .5, 8.4), trim, 13)


def bass_drum(shell, skin):
    drum = lathe([(3.5, 0), (3.5, 2.0)], shell, 18, caps=(False, False)) \
        + lathe([(3.55, -.1), (3.85, 0), (3.85, .45), (3.55, .5)], skin, 18, caps=(False, False)) \
        + lathe([(3.55, 1.6), (3.85, 1.65), (3.85, 2.1), (3.4, 2.15), (0, 2.15)], lambda row, _: "cream" if row > 2 else skin, 18,
                caps=(False, False))
    star = plate([(r * cos(pi * i / 5 + pi / 2), r * sin(pi * i / 5 + pi / 2)) for i in range(10) for r in [(1.9, .85)[i % 2]]], .12,
                 shell).move(z=2.15)
    sticks = merge(tube([(side * 2.2, .4, -3.6), (side * -.7, .5, 5.2)], .17, "plank", 5)
                   + ball(.9, "cream", 7, 5).move(side * -.7, .5, 5.4) for side in (-1, 1))
    return put_on_back((drum.shade(.2, .9) + star).rotate(x=-90).move(0, .5, 7.4) + sticks.move(0, 0, 7.4), "leather")


def harp(wood, strings):
    frame = tube(curve([(-2.4, 1, 4.4), (-2.6, 1, 9), (-2.5, 1, 13.6), (-1.0, 1, 14.6), (.4, 1, 12.6), (1.9, 1, 12.0), (2.7, 1, 12.6)], 18),
                 .42, wood, 7, side=(0, 1, 0))
    belly = tube([(2.8, 1, 12.4), (.2, 1.2, 7.4), (-2.3, 1.1, 4.4)], [.4, .75, .9], wood, 7, side=(0, 1, 0))
    cords = merge(tube([(x, 1.1, top), (x, 1.2, 7.6 + x * 1.9)], .07, strings, 4)
                  for x, top in ((-1.7, 13.9), (-1.0, 14.2), (-.3, 13.4), (.4, 12.3), (1.1, 12.0), (1.8, 11.8)))
    knob = ball(1.3, wood, 8, 5).move(-2.5, 1, 14.3)
    return put_on_back((frame + belly + knob).shade(.1, 1) + cords, "leather", 20)


def accordion(case, keys):
    """An accordion that is open like a fan above the shoulders."""
    folds = []
    for i in range(13):
        a = pi * (.12 + .76 * i / 12)
        r, thickness = (5.2, 1.5) if i % 2 else (4.5, 1.2)
        folds.append([(x, y, z) for x, y, z in ((2.1 * cos(a), 1 - thickness, 2.1 * sin(a)), (2.1 * cos(a), 1 + thickness, 2.1 * sin(a)),
                                                (r * cos(a), 1 + thickness, r * sin(a)), (r * cos(a), 1 - thickness, r * sin(a)))][::-1])
    bellows = loft(folds, lambda row, _: (keys, "raspberry")[row % 2]).shade(.1, .95)
    ends = merge(block((3.7, 3.2, .9), case, .25).rotate(y=angle).move(x, 1.1, z) for angle, x, z in ((-68, 3.3, .6), (68, -3.3, .6)))
    buttons = merge(ball(.5, keys, 6, 4).move(side * (2.3 + .75 * i), 2.7, 1.5 + .3 * i) for side in (-1, 1) for i in range(3))
    return put_on_back((bellows + ends.shade(.2, .9) + buttons).move(0, .3, 6.4), "leather")


def unicycle(tyre, seat):
    """A unicycle with its wheel tied to the back and its saddle above the shoulder."""
    spokes = merge(tube([(0, 0, 0), (2.7 * cos(pi * i / 5), 0, 2.7 * sin(pi * i / 5))], .09, "silver", 4, side=(0, 1, 0))
                   for i in range(10))
    hub = lathe([(.5, -.6), (.5, .6)], "silver", 8).rotate(x=90)
    fork = tube([(0, .75, 0), (0, .75, 3.8), (0, 0, 4.4), (0, 0, 6.0)], .26, seat, 6) \
        + tube([(0, -.75, 0), (0, -.75, 3.8), (0, 0, 4.4)], .26, seat, 6)
    saddle = ball((3.0, 1.5, 1.1), seat, 10, 5).move(0, 0, 6.3)
    wheel = hoop(3.1, .42, tyre, 7).shade(.2, .9) + hoop(2.65, .16, "silver")
    belt = block((5.2, .4, .55), "leather", .1).move(0, -.4, -1.8) + block((1.0, 1.2, .9), "leather", .15).move(2.55, 0, -2.0).both_sides()
    return put_on_back((wheel + spokes + hub + (fork + saddle).rotate(y=30) + belt).move(-.3, .65, 6.5), "leather", 19)


def clubs(paint, trim):
    """Four juggling clubs in a quiver, spread like a fan."""
    profile = [(.26, 0), (.3, .3), (.22, .5), (.26, 2.6), (.85, 4.6), (.95, 5.3), (.5, 6.2), (0, 6.3)]
    club = lathe(profile, lambda row, _: trim if row in (0, 1, 4) else paint, 9).shade(.2, 1)
    quiver = lathe([(1.1, 4.4), (1.5, 4.6), (1.9, 8.4), (2.1, 8.4), (2.1, 9.0), (1.7, 9.0)], "leather", 10, depth=.7).shade(.1, .8)
    return put_on_back(quiver.move(y=1.1) + merge(club.copy().rotate(y=angle).move(x, 1.1 + .3 * (i % 2), 8.0)
                                                  for i, (angle, x) in enumerate(((-30, -1.0), (-9, -.35), (12, .4), (33, 1.1)))), "leather", 20)


def marionette(wood, coat):
    """A little puppet on strings."""
    cross = block((5.2, .5, .5), wood, .1).move(0, 0, 13.4) + block((.5, 3.2, .5), wood, .1).move(0, 0, 13.4)
    strings = merge(tube([(x, 0, 13.5), (a, b, z)], .05, "cream", 3)
                    for x, a, b, z in ((-2.4, -2.0, .3, 8.0), (2.4, 2.0, .3, 9.3), (0, 0, .2, 11.0)))
    head = ball(2.1, "peach", 9, 6).move(0, .2, 10.0) + lathe([(1.2, 10.5), (.9, 11.0), (0, 12.0)], "raspberry", 9).move(0, .2) \
        + ball(.4, "raspberry", 6, 4).move(0, 1.25, 9.9)
    suit = lathe([(1.2, 6.4), (.9, 7.6), (.5, 9.0)], coat, 9)
    limbs = merge(tube([a, b, c], [.3, .3, .26], coat, 5)
                  + ball(.8, "peach", 6, 4).move(*c) for a, b, c in (((-.5, .2, 8.6), (-1.5, .3, 8.6), (-2.0, .3, 7.8)),
                                                                     ((.5, .2, 8.6), (1.4, .3, 8.2), (2.0, .3, 9.1)),
                                                                     ((-.5, .2, 6.6), (-1.0, .3, 5.6), (-.8, .3, 4.4)),
                                                                     ((.5, .2, 6.6), (1.4, .3, 6.0), (1.2, .3, 4.9))))
    return put_on_back((cross + strings + head + (suit + limbs).shade(.1, .95)).move(0, 1.7, .2), "leather", 18)


def magic_hat(felt, band):
    """A large top hat with a rabbit in it, and a magic wand."""
    hat = lathe([(2.1, 4.4), (2.2, 4.6), (2.0, 8.6), (2.05, 8.9), (3.5, 9.3), (3.5, 9.6), (2.0, 9.2), (1.9, 8.4), (0, 8.4)],
                lambda row, _: band if row == 0 else felt, 14, depth=.8, caps=(True, False))
    ribbon = lathe([(2.16, 7.4), (2.12, 8.4)], band, 14, depth=.82, caps=(False, False))
    face = ball((2.3, 2.0, 2.2), "cream", 10, 6).move(0, 0, 10.4) \
        + face_player(ball((.45, .4, .35), "rose", 6, 4).move(0, -1.0, 10.5)
                      + (ball((.36, .3, .5), "ink", 6, 4).move(.5, -.9, 10.8)).both_sides())
    ear = tube(curve([(.5, 0, 11.0), (.8, .3, 12.0), (1.2, .7, 11.7), (1.25, .9, 10.6)], 6), [.3, .4, .5, .55, .55, .45, .1], "cream", 7, .5,
               side=(0, 1, 0))
    wand = tube([(-2.6, -.3, 8.0), (-4.4, -.3, 13.2)], .16, "ink", 5) + tube([(-4.2, -.3, 12.6), (-4.4, -.3, 13.2)], .19, "cream", 5)
    return put_on_back((hat.shade(.1, .9) + ribbon + face + ear.both_sides().shade(.4, 1) + wand).move(y=1.7), "leather", 20)


def kite(cloth, cross):
    """A diamond-shaped kite with a tail."""
    corners = ((0, 16.2), (4.1, 11.6), (0, 4.6), (-4.1, 11.6))
    middle = (0, 1.3, 11.6)
    sail = Part([middle, *((x, .8, z) for x, z in corners)],
                [([0, i + 1, (i + 1) % 4 + 1], (cloth, cross)[i % 2]) for i in range(4)]).shade(.2, 1)
    back = Part([(0, 1.2, 11.6), *((x, .7, z) for x, z in corners)],
                [([0, (i + 1) % 4 + 1, i + 1], (cloth, cross)[i % 2]) for i in range(4)])
    sticks = tube([(0, 1.2, 4.6), (0, 1.4, 11.6), (0, .9, 16.2)], .14, "leather", 5) \
        + tube([(-4.1, .9, 11.6), (0, 1.4, 11.6), (4.1, .9, 11.6)], .14, "leather", 5, side=(0, 1, 0))
    bows = merge(plate([(-.7, -.4), (0, 0), (-.7, .4)], .1, colour).rotate(x=90).both_sides().move(.35 * sin(i * 2), 1.2 + .2 * i,
                                                                                                   4.0 - .9 * i)
                 for i, colour in enumerate((cross, cloth, cross)))
    string = tube(curve([(0, 1, 4.6), (.3, 1.4, 3.4), (-.2, 1.8, 1.8)], 5), .07, "cream", 4)
    return put_on_back((sail + back + sticks + bows + string).rotate(y=-12, about=(0, 0, 8)).move(y=.9), "leather", 20)


def rocking_horse(coat, mane):
    body = tube(curve([(-2.2, 0, 8.2), (-.6, 0, 7.9), (1.2, 0, 8.2)], 6), [.9, 1.15, 1.15, 1.1, 1.2, 1.2, .8], coat, 8, side=(0, 1, 0))
    neck = tube([(1.2, 0, 8.4), (2.2, 0, 10.2), (2.4, 0, 11.4)], [1.0, .75, .7], coat, 8, side=(0, 1, 0)) \
        + tube([(2.0, 0, 11.6), (3.0, 0, 11.1), (3.9, 0, 10.4)], [.75, .7, .45], coat, 8, side=(0, 1, 0))
    ears = tube([(2.0, .4, 12.0), (1.9, .5, 12.9)], [.3, .04], coat, 5)
    hair = merge(ball((1.0, .8, 1.0), mane, 7, 5).move(*p) for p in ((1.6, 0, 12.1), (1.2, 0, 11.2), (.8, 0, 10.2), (.5, 0, 9.4))) \
        + tube(curve([(-2.6, 0, 8.6), (-3.7, 0, 8.4), (-3.9, 0, 6.8)], 5), [.3, .6, .7, .6, .4, .05], mane, 6, side=(0, 1, 0))
    legs = merge(tube([(x, y, 7.6), (x * 1.35, y * 1.2, 5.2)], [.5, .36], coat, 6) for x in (-1.6, 1.3) for y in (-.6, .6))
    runner = merge(tube(curve([(-4.0, y, 6.0), (-2, y, 4.8), (1.5, y, 4.7), (3.8, y, 6.0)], 8), .28, "raspberry", 5, side=(0, 1, 0))
                   for y in (-.8, .8))
    saddle = ball((1.9, 2.5, 1.0), "raspberry", 8, 5).move(-.3, 0, 9.0)
    eye = ball(.35, "ink", 6, 4).move(2.6, .72, 11.5)
    return put_on_back((merge([body, neck, ears, hair, legs]).shade(.1, .95) + runner + saddle + eye).move(0, 2.0, 0), "leather", 28)


def camera(box, brass):
    """A bellows camera that faces the player. Its tripod points up."""
    bellows = loft([[(x, y, z + 7) for x, z in ring(w, w, 4, 8)]
                    for y, w in ((.2, 1.5), (.5, 1.2), (.8, 1.5), (1.1, 1.15), (1.4, 1.4), (1.7, 1.0))][::-1],
                   lambda row, _: ("raspberry", "brick")[row % 2])
    lens = face_player(disc(.95, .9, brass) + disc(.62, 1.0, "navy") + ball(.4, "white", 6, 4).move(.2, -1.0, .2)).move(0, 1.7, 7)
    case = block((4.0, 1.3, 4.2), box, .25).shade(.2, .9).move(0, -.2, 4.9)
    legs = merge(tube([(x * .3, .4, 9), (x, 3.2, 14.8)], [.3, .2], "plank", 5)
                 + ball(.6, brass, 6, 4).move(x, 3.2, 14.8) for x in (-2.6, 0, 2.6))
    return put_on_back((bellows + lens + case + legs).move(y=.9), "leather", 10)


def easel(canvas, wood):
    frame = block((5.6, .4, 4.8), wood, .1).move(0, .4, 6.8)
    picture = upright([(-2.5, 7.1), (2.5, 7.1), (2.5, 11.3), (-2.5, 11.3)], .1, "sky").move(y=.65)
    hills = upright([(-2.5, 7.1), (2.5, 7.1), (2.5, 8.6), (1.2, 9.3), (-.4, 8.4), (-1.6, 9.0), (-2.5, 8.3)], .1, "moss").move(y=.75)
    sun = face_player(disc(.7, .1, canvas, 10)).move(1.2, .78, 10.2)
    legs = tube([(-2.3, .1, 3.2), (-.8, 0, 11.9)], .24, wood, 5).both_sides()
    brush = merge(tube([(x, .3, 4.6), (x * 1.2, .3, 2.9)], .13, "leather", 4)
                  + ball((.45, .45, .8), colour, 6, 4).move(x * 1.24, .3, 2.7)
                  for x, colour in ((-1.2, "raspberry"), (0, "teal"), (1.2, "marmalade")))
    return put_on_back((frame + picture + hills + sun + legs + brush).move(y=1.0), "leather", 20)


def spool(wood, thread):
    """A spool of thread as large as a barrel, with a needle."""
    reel = lathe([(2.5, -3.0), (2.7, -2.8), (2.7, -2.4), (1.5, -2.1)] + [(1.9 + .1 * (i % 2), -2.0 + .5 * i) for i in range(9)]
                 + [(1.5, 2.1), (2.7, 2.4), (2.7, 2.8), (2.5, 3.0)], lambda row, _: thread if 3 < row < 12 else wood, 14)
    needle = tube([(-3.6, 2.2, 4.0), (3.3, 2.2, 12.4)], [.08, .17], "silver", 5) \
        + tube([(3.3 + .35 * cos(pi * i / 4), 2.2, 12.9 + .6 * sin(pi * i / 4)) for i in range(9)], .1, "silver", 4, side=(0, 1, 0),
               caps=(False, False))
    end = tube(curve([(3.3, 2.2, 12.9), (4.4, 2.2, 11.6), (3.6, 2.3, 9.4), (1.6, 2.4, 8.6)], 8), .1, thread, 4, side=(0, 1, 0))
    return put_on_back(reel.shade(.1, .95).rotate(y=90).move(0, 1.9, 7.2) + needle.move(y=1.9) + end.move(y=1.7), "leather")


PACKS = {"cello": cello, "bass_drum": bass_drum, "harp": harp, "accordion": accordion, "unicycle": unicycle, "clubs": clubs,
         "marionette": marionette, "magic_hat": magic_hat, "kite": kite, "rocking_horse": rocking_horse, "camera": camera, "easel": easel,
         "spool": spool}
