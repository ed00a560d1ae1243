"""More hats, hair and beards. They give a figure its silhouette, so no two of them have the same shape."""
from math import cos, pi, radians, sin

from mathutils import Vector

from heads import brim_hat, cap, curved_decal, decal, face_y, fringe, hair_weights, helmet, oval, surface
from shape import Part, ball, block, curve, disc, lathe, loft, merge, plate, ring, tube


def crown(profile, colour, sides=14, depth=.95):
    """A round hat that is open below. `profile` is as in shape.lathe."""
    return lathe(profile, colour, sides, depth=depth, caps=(False, True))


def visor(colour, z=1.15, reach=1.7):
    arc = [radians(a) for a in range(205, 336, 13)]
    inner, outer = [(2.66 * cos(a), 2.5 * sin(a), z) for a in arc], [(2.9 * cos(a), (2.5 + reach) * sin(a) + .1 * reach,
                                                                      z - .4 * reach * -sin(a)) for a in arc]
    return loft([[(x, y, h - .14) for x, y, h in inner], [(x, y, h - .14) for x, y, h in outer], outer, inner], colour, (False, False))


def peaked_cap(cloth, band, badge="brass"):
    top = crown([(2.78, .9), (2.82, 1.7), (2.86, 1.72), (3.5, 2.9), (3.3, 3.3), (0, 3.5)], lambda row, _: band if row == 0 else cloth, 16)
    return (top.shade(.2, .95) + visor("ink", 1.1, 1.3) + disc(.42, .2, badge, 9).move(0, -2.95, 1.9)).rotate(x=-8)


def top_hat(felt, band):
    return (crown([(2.4, 1.5), (4.1, 1.5), (4.15, 1.8), (2.45, 1.95), (2.42, 2.9), (2.3, 5.9), (2.5, 6.2), (0, 6.2)],
                  lambda row, _: band if row == 3 else felt, 16)).shade(.2, .95).rotate(x=-7, y=6)


def fire_helmet(shell, badge):
    dome = crown([(2.75, 1.2), (2.75, 1.6), (2.5, 3.1), (1.6, 4.1), (0, 4.4)], shell, 14)
    rim = loft([[(x * width, y * (behind if y > 0 else before), z - (.7 * y if y > 0 and width > 3 else 0)) for x, y in ring(1, 1, 16)]
                for width, before, behind, z in ((2.7, 2.6, 2.6, 1.1), (3.5, 3.4, 3.9, .9), (3.5, 3.4, 3.9, 1.1), (2.7, 2.6, 2.6, 1.3))],
               shell, (False, False))
    ridge = tube(curve([(0, -2.6, 2.2), (0, -1.4, 4.2), (0, .6, 4.6), (0, 2.5, 2.6)], 8), .32, badge, 5)
    shield = plate([(-.8, 0), (.8, 0), (.9, 1.5), (0, 2.0), (-.9, 1.5)], .2, badge).rotate(x=80).move(0, -2.7, 1.9)
    return (dome.shade(.2, 1) + rim.shade(.4, .9) + ridge + shield).rotate(x=-6)


def miner_helmet(shell, lamp):
    dome = crown([(3.1, 1.0), (3.15, 1.25), (2.75, 1.4), (2.6, 2.8), (1.6, 3.7), (0, 4.0)], shell, 14).shade(.2, 1)
    return (dome + disc(.95, .7, "brass", 11).move(0, -2.5, 2.5) + disc(.68, .85, lamp, 10).move(0, -2.5, 2.5)).rotate(x=-8)


def beret(cloth, _=""):
    return (crown([(2.5, 1.3), (3.3, 1.9), (3.35, 2.5), (2.2, 3.2), (0, 3.35)], cloth, 14)
            + tube([(0, 0, 3.2), (.2, 0, 3.9)], .16, cloth, 5)).shade(.2, .95).rotate(x=-6, y=16).move(.3)


def knight_helmet(metal, plume):
    """A helmet that is open in front, with a plume."""
    shell, edge = helmet((6.5, 6.4, 6.2), [(x, z - .25) for x, z in ring(2.3, 1.95, 18, 2.8)], metal, "iron")
    rim = tube(edge, .22, "brass", 5, side=(0, 1, 0), caps=(False, False))
    feather = tube(curve([(0, .2, 2.7), (0, .6, 4.9), (0, 2.4, 5.9), (0, 4.6, 4.4), (0, 5.2, 2.2)], 9),
                   [.2, .6, .95, 1.15, 1.25, 1.25, 1.15, .95, .6, .05], plume, 7, .5)
    ridge = tube(curve([(0, -2.7, 1.9), (0, -1.4, 2.9), (0, 1.2, 3.0), (0, 2.9, 1.0)], 7), .2, "brass", 4)
    return shell + rim + feather.shade(.2, 1) + ridge \
        + merge(disc(.5, .3, "brass", 8).rotate(z=90 * side).move(3.1 * side, 0, 0) for side in (-1, 1))


def tricorn(felt, trim):
    """A hat with three corners, one of them at the back."""
    def level(radius, lift, z):
        return [((radius + lift * .8 * cos(3 * a)) * cos(a), (radius + lift * .8 * cos(3 * a)) * sin(a) * .95,
                 z + lift * (.9 - 1.1 * cos(3 * a))) for a in (2 * pi * i / 24 + pi / 2 for i in range(24))]
    brim = loft([level(2.6, 0, 1.3), level(3.7, .9, 1.2), level(3.62, .9, 1.42), level(2.5, 0, 1.6)],
                lambda row, _: trim if row == 1 else felt, (False, False))
    return (brim.shade(.3, .95) + crown([(2.6, 1.3), (2.4, 2.8), (1.6, 3.5), (0, 3.7)], felt, 12).shade(.3, .9)).rotate(x=-5)


def turban(cloth, gem):
    folds = merge(tube([(r * cos(a), r * .93 * sin(a), z + .5 * sin(a + angle)) for a in (2 * pi * i / 14 for i in range(16))], .85, cloth,
                       7, side=(0, 0, 1), caps=(False, False)) for r, z, angle in ((2.45, 1.5, 0), (2.35, 2.25, 2), (1.75, 3.2, 4)))
    return (folds + ball((2.8, 2.6, 1.6), cloth, 10, 5).move(0, 0, 3.9)).shade(.1, 1) + ball((.9, .5, 1.1), gem, 7, 5).move(0, -3.0, 2.5) \
        + tube(curve([(0, -2.9, 3.0), (.1, -2.7, 4.4), (.9, -2.2, 5.3)], 5), [.1, .35, .42, .35, .2, .05], "cream", 5, .4)


def sailor_hat(cloth, ribbon):
    top = crown([(2.65, 1.1), (2.8, 1.2), (3.1, 2.5), (3.0, 2.6), (2.5, 1.9), (0, 3.4)], cloth, 14).shade(.3, 1) \
        + lathe([(2.72, 1.0), (2.86, 1.6)], ribbon, 14, depth=.95, caps=(False, False))
    tails = merge(tube([(x, 2.6, 1.2), (x * 1.8, 3.4, -.4), (x * 2.6, 3.6, -2.2)], [.2, .42, .5], ribbon, 5, .25) for x in (-.4, .4))
    return (top + tails).rotate(x=-8, y=-5)


def beanie(wool, pompom):
    knit = lathe([(3.0, .6), (3.12, .8), (3.12, 1.7), (2.8, 1.8), (2.7, 2.6), (1.9, 3.6), (.4, 4.1)],
                 lambda row, _: pompom if row < 3 else wool, 14, depth=.96, caps=(False, True))
    return (knit.shade(.2, .95) + ball(2.3, pompom, 9, 6).shade(.2, 1).move(0, .1, 4.8)).rotate(x=-7)


def witch_hat(felt, band):
    path = [(0, 0, 1.4), (0, 0, 3.2), (.3, .4, 5.4), (1.2, 1.4, 7.0), (2.6, 2.2, 7.4)]
    cone = tube(curve(path, 9), [2.6, 2.2, 1.85, 1.5, 1.2, .95, .7, .5, .3, .06], lambda row, _: band if row == 0 else felt, 12,
                caps=(False, True))
    return (cone.shade(.2, 1) + lathe([(2.4, 1.5), (4.6, 1.0), (4.75, 1.2), (2.5, 1.8)], felt, 18,
                                      caps=(False, False)).shade(.3, .9)).rotate(x=-6, y=-5)


def mortarboard(cloth, tassel):
    board = block((6.2, 6.2, .35), cloth, .08).rotate(z=45).move(0, 0, 2.9)
    cord = tube(curve([(0, 0, 3.35), (2.2, .8, 3.35), (3.9, 1.2, 3.2), (4.1, 1.2, 1.8)], 7), .1, tassel, 4) \
        + tube([(4.1, 1.2, 1.9), (4.15, 1.2, .5)], [.2, .45], tassel, 6)
    return (crown([(2.65, .9), (2.6, 2.9)], cloth, 12).shade(.2, .7) + board.shade(.5, .95) + cord).rotate(x=-6, y=-4)


def bowler(felt, band):
    return (crown([(2.5, 1.2), (3.5, 1.1), (3.8, 1.6), (3.7, 1.75), (2.55, 1.55), (2.5, 2.2), (2.35, 3.3), (1.5, 4.1), (0, 4.3)],
                  lambda row, _: band if row == 4 else felt, 15)).shade(.2, .95).rotate(x=-8, y=5)


def aviator(leather, glass):
    """A cap with ear flaps, and goggles on the brow."""
    hood = cap(leather, brow=30, ear=-32, nape=-50, thickness=.3, tips=0, locks=9)
    goggles = merge(disc(1.0, .45, "brass", 11).move(x, -2.45, 1.85)
                    + disc(.74, .5, glass, 10).move(x, -2.5, 1.85) for x in (-1.12, 1.12))
    strap = loft([[surface(18 * i, h, .42) for i in range(20)] for h in (26, 36)], "ink", (False, False))
    return hood + goggles.rotate(x=-16) + strap


def kerchief(cloth, dots):
    scarf = cap(cloth, brow=34, ear=0, nape=-38, thickness=.28, tips=0, locks=9)
    knot = ball(1.0, cloth, 7, 5).move(0, 2.9, -1.2) + merge(tube([(0, 2.9, -1.2), (side * 1.2, 3.5, -1.6), (side * 1.9, 3.7, -2.7)],
                                                                  [.25, .65, .1], cloth, 6, .35) for side in (-1, 1))
    return scarf + knot.shade(.2, .9) + merge(ball((.62, .62, .62), dots, 6, 4).move(*surface(a, h, .1))
                                              for a, h in ((110, 20), (150, 42), (190, 14), (230, 40), (262, 16), (160, 0), (210, 66),
                                                           (60, 52), (-60, 52)))


def nightcap(cloth, pompom):
    path = [(0, 0, 1.6), (0, .2, 3.4), (-1.0, .8, 5.2), (-3.0, 1.6, 5.2), (-4.3, 2.0, 3.4)]
    sock = tube(curve(path, 9), [2.65, 2.45, 2.1, 1.8, 1.5, 1.2, .95, .75, .55, .4], lambda row, _: (cloth, "cream")[row % 2], 12,
                caps=(False, True), side=(0, 1, 0))
    return (sock.shade(.2, 1) + lathe([(2.75, .9), (3.0, 1.2), (3.0, 1.7), (2.7, 1.9)], "cream", 14, depth=.95, caps=(False, False))
            + ball(1.6, pompom, 8, 6).move(-4.4, 2.0, 2.8)).rotate(x=-5)


def bonnet(cloth, ribbon):
    frill = merge(ball((1.5, 1.1, 1.2), cloth, 6, 4).move(*surface(a, 24 + 32 * cos(radians(a)) ** 2 * (1 if abs(a) < 90 else 0) - 22, .35))
                  for a in range(-100, 101, 22))
    return cap(cloth, brow=42, ear=-6, nape=-40, thickness=.5, tips=0, locks=9) + frill.shade(.4, 1) \
        + loft([[surface(18 * i + 90, h + 20 * (1 if i < 11 else 1), .62) for i in range(11)] for h in (0, 9)], ribbon, (False, False))


def jester(left, right):
    """Two horns with a bell on each."""
    horn = tube(curve([(.9, 0, 1.6), (2.4, 0, 4.6), (4.6, 0, 4.8), (5.2, 0, 2.4)], 9), [1.9, 1.8, 1.6, 1.4, 1.2, 1.0, .8, .6, .4, .2], left,
                9, side=(0, 1, 0)) + ball(1.1, "brass", 8, 6).move(5.2, 0, 1.9)
    other = horn.mirrored()
    other.faces = [(face, right if colour == left else colour) for face, colour in other.faces]
    return (horn + other).shade(.2, 1) + lathe([(2.7, .9), (2.95, 1.2), (2.95, 1.8), (2.5, 2.1)], "cream", 14, depth=.95,
                                               caps=(False, False))


def southwester(oilskin, _=""):
    """A rain hat, whose brim slopes down at the back."""
    rim = loft([[(x * r, y * (r + (back if y > 0 else 0)), z - drop * (y if y > 0 else -.15 * y)) for x, y in ring(1, 1, 18)]
                for r, back, z, drop in ((2.6, 0, 1.2, 0), (3.6, .2, .8, 2.1), (3.7, .2, 1.0, 2.1), (2.6, 0, 1.4, 0))], oilskin, (False, False))
    return (crown([(2.62, 1.3), (2.5, 2.9), (1.6, 3.8), (0, 4.0)], oilskin, 12).shade(.3, 1) + rim.shade(.3, .9)).rotate(x=-5)


def pith_helmet(cloth, band):
    return (crown([(2.7, 1.4), (4.0, .6), (4.1, .8), (2.85, 1.7), (2.8, 2.3), (2.4, 3.7), (1.3, 4.6), (.35, 4.8), (.35, 5.2), (0, 5.3)],
                  lambda row, _: band if row == 3 else cloth, 15)).shade(.2, 1).rotate(x=-6)


def scout_hat(felt, band):
    return brim_hat(felt, band) + lathe([(2.1, 3.0), (1.2, 4.2), (0, 4.7)], felt, 8).shade(.5, 1).rotate(x=-5)


def wreath(leaf, flower):
    ring_ = [surface(360 * i / 14, 34, .35) for i in range(14)]
    return merge(tube([p, p + Vector((p.x * .1, p.y * .1, .9)), p + Vector((p.x * .3, p.y * .3, 1.5))], [.2, .55, .05], leaf, 5, .4)
                 for p in ring_) + merge(ball((1.3, 1.3, 1.2), flower if i % 4 else "lemon", 7, 5).move(*p)
                                         for i, p in enumerate(ring_) if i % 2 == 0)


def earmuffs(band, fluff):
    return tube([(2.9 * cos(a), 0, 2.9 * sin(a)) for a in (pi * i / 10 for i in range(11))], .26, band, 6, side=(0, 1, 0)) \
        + ball((1.5, 2.5, 2.5), fluff, 9, 6).move(3.0, 0, -.2).both_sides().shade(.2, 1)


def bucket(tin, rim):
    """A bucket, upside down."""
    return (crown([(2.9, 1.3), (2.95, 1.6), (2.8, 1.7), (2.25, 4.9), (0, 4.9)], lambda row, _: rim if row == 0 else tin, 14)
            + tube(curve([(2.7, 0, 2.0), (3.1, -2.4, 1.6), (0, -4.1, 1.9), (-3.1, -2.4, 1.6), (-2.7, 0, 2.0)], 12), .12, rim, 4,
                   side=(0, 0, 1))).shade(.1, 1).rotate(x=-7, y=11)


def box_head(metal, trim):
    """A tin box around the head, open at the face, with an aerial."""
    shell = ball((6.3, 5.9, 5.7), metal, 20, 12, 7)
    shell.faces = [(f, colour) for f, colour in shell.faces
                   if not all(shell.points[i].y < -2.2 and abs(shell.points[i].x) < 2.5 and abs(shell.points[i].z) < 2.3 for i in f)]
    frame = tube([(2.45 * x, -2.75, 2.1 * z) for x, z in ring(1, 1, 16, 6)] + [(2.45, -2.75, 0)], .24, trim, 5, side=(0, 1, 0),
                 caps=(False, False))
    bolts = lathe([(.9, 0), (.9, .6), (.5, .7), (.5, 1.2), (0, 1.2)], trim, 9).rotate(y=90).move(3.0, 0, 0).both_sides()
    aerial = tube(curve([(0, 0, 2.7), (0, 0, 4.2), (.5, 0, 5.4)], 4), .15, trim, 5) + ball(1.2, "ember", 8, 6).move(.5, 0, 5.9) \
        + lathe([(.9, 2.7), (.6, 3.2)], trim, 9)
    return shell.shade(.1, 1) + frame + bolts + aerial


def space_helmet(shell, trim):
    """A round helmet with a large window and a wide collar."""
    bowl, edge = helmet((7.0, 6.8, 6.8), [(x, z - .1) for x, z in ring(2.8, 2.45, 20, 2.5)], shell, trim)
    pods = lathe([(1.2, 0), (1.2, .7), (.8, 1.0), (0, 1.0)], trim, 10).rotate(y=90).move(3.0, .7, .1).both_sides()
    return bowl + tube(edge, .2, trim, 5, side=(0, 1, 0), caps=(False, False)) + pods + lathe([(2.9, -3.4), (3.4, -3.1), (3.4, -2.5), (2.9, -2.3)], trim, 16, caps=(False, False)) \
        + loft([[surface(a, h, .95) for a in range(120, 241, 15)] for h in (38, 50)], "marmalade", (False, False))


HATS = {"peaked_cap": peaked_cap, "top_hat": top_hat, "fire_helmet": fire_helmet, "miner_helmet": miner_helmet, "beret": beret,
        "knight_helmet": knight_helmet, "tricorn": tricorn, "turban": turban, "sailor_hat": sailor_hat, "beanie": beanie,
        "witch_hat": witch_hat, "mortarboard": mortarboard, "bowler": bowler, "aviator": aviator, "kerchief": kerchief,
        "nightcap": nightcap, "bonnet": bonnet, "jester": jester, "southwester": southwester, "pith_helmet": pith_helmet,
        "scout_hat": scout_hat, "wreath": wreath, "earmuffs": earmuffs, "bucket": bucket, "box_head": box_head,
        "space_helmet": space_helmet}


# ---------------------------------------------------------------- hair

def puffs(colour, ribbon="rose"):
    ball_ = ball(2.7, colour, 10, 7).move(2.1, .4, 2.9) \
        + tube([(1.5 + .9 * cos(a), .3 + .9 * sin(a), 1.9) for a in (2 * pi * i / 8 for i in range(9))], .2, ribbon, 5, side=(0, 0, 1),
               caps=(False, False)).rotate(y=25, about=(1.5, 0, 1.9))
    return cap(colour, brow=32, ear=0, nape=-44, thickness=.28, tips=0) + fringe(colour, (-34, 22), (30, 22)) + ball_.both_sides().shade(.2, 1)


def spikes(colour):
    """Hair that stands on end, as after a bang."""
    tufts = merge(tube([surface(a, h, -.2), surface(a, h + 6, 1.3), surface(a, h + 12, length)], [.85, .6, .04], colour, 6, .7)
                  for a, h, length in ((0, 62, 2.6), (60, 50, 2.6), (-60, 50, 2.6), (110, 30, 2.4), (-110, 30, 2.4), (150, 50, 2.9),
                                       (-150, 50, 2.9), (180, 20, 2.3), (90, 74, 3.1), (-90, 74, 3.1), (180, 76, 3.2), (140, 8, 1.9),
                                       (-140, 8, 1.9)))
    return cap(colour, thickness=.25) + fringe(colour, (-30, 24), (24, 22)) + tufts.shade(.1, 1)


def tufts(colour):
    """Bald on top, with tufts of hair at the sides."""
    sides = merge(ball((1.5, 1.9, 1.7), colour, 7, 5).move(*surface(a, h, .35))
                  for a, h in ((82, 8), (100, -8), (104, 14), (124, 2), (122, -16), (148, -8), (172, -12)))
    return sides.both_sides().shade(.2, 1)


def wild(colour):
    """Hair that sticks out in all directions."""
    return merge(tube([surface(a, h, 0), surface(a * 1.04, h + 4, 1.3), surface(a * 1.1, h + 16, 2.5)], [.8, .85, .05], colour, 6, .6)
                 for a, h in ((78, 20), (96, 4), (100, 30), (124, 14), (120, -10), (150, 2), (150, 30), (-78, 20), (-96, 4), (-100, 30),
                              (-124, 14), (-120, -10), (-150, 2), (-150, 30), (180, 16), (180, -12))).shade(.1, 1) \
        + cap(colour, brow=52, ear=14, nape=-34, thickness=.2, tips=3)


def mohawk(colour):
    comb = merge(tube([(0, y * .6, z * .6), (0, y * 1.1, z * 1.1), (0, y * 1.25, z + 1.2), (0, y * 1.5 + .3, z + 2.4)], [.4, .62, .62, .05],
                      colour, 6, 1.3)
                 for y, z in ((-1.7, 1.6), (-.9, 2.1), (0, 2.3), (.9, 2.1), (1.7, 1.5), (2.2, .5), (2.3, -.6)))
    return comb.shade(.1, 1)


def topknot(colour, tie="raspberry"):
    return cap(colour, brow=38, ear=12, nape=-34, thickness=.2, tips=0) + ball((1.5, 1.5, 1.7), colour, 9, 6).move(0, .5, 3.4) \
        + lathe([(.55, 2.4), (.7, 2.6), (.55, 2.8)], tie, 9, caps=(False, False)).move(0, .5)


def dreads(colour, bead="brass"):
    """Thick locks that swing over ears and neck."""
    ropes = merge(tube([surface(a, 34, .1), surface(a, 4, .8), surface(a * 1.01, -32, 1.35), surface(a * 1.02, -52, 1.9)],
                       [.5, .5, .46, .3], colour, 5) for a in (78, 98, 118, 138, 158, 180, 202, 222, 242, 262, 282))
    return cap(colour, brow=34, ear=8, nape=-20, thickness=.35, tips=0) + ropes.shade(0, .9) \
        + merge(ball(.75, bead, 6, 4).move(*surface(a, -50, 1.8)) for a in (98, 138, 180, 222, 262)) + fringe(colour, (-40, 20), (30, 22))


def ponytail(colour, ribbon="raspberry"):
    """A ponytail high on the head, which swings freely."""
    tail = tube(curve([(0, 2.0, 1.9), (0, 3.6, 2.3), (0, 4.4, .4), (0, 4.0, -2.6), (0, 3.6, -5.0)], 9),
                [.6, .8, 1.05, 1.2, 1.25, 1.2, 1.1, .9, .6, .06], colour, 9).shade(0, .9).set_weights(hair_weights(1))
    tie = lathe([(.8, -.3), (1.0, 0), (.8, .3)], ribbon, 10, caps=(False, False)).rotate(x=-72).move(0, 2.9, 2.3)
    return cap(colour, brow=34, ear=4, nape=-36, thickness=.24, tips=0) + fringe(colour, (-38, 20), (28, 22)) + tail + tie


def long(colour):
    """Hair that falls over the shoulders."""
    around = range(66, 295, 19)
    rows = [[surface(a, h, lift) for a in around] for h, lift in ((60, .3), (25, .5), (-12, .7))] \
        + [[Vector((surface(a, -12).x * width, surface(a, -12).y * depth + .2, z)) for a in around]
           for width, depth, z in ((1.28, 1.16, -2.2), (1.34, 1.12, -3.8), (1.22, 1.04, -4.9))]
    fall = Part([p for row in rows for p in row],
                [([i + k, i + k + len(around), i + k + 1 + len(around), i + k + 1], colour)
                 for i in range(0, len(around) * (len(rows) - 1), len(around)) for k in range(len(around) - 1)])
    inside = fall.copy()
    inside.faces = [(face[::-1], colour) for face, _ in fall.faces]
    return cap(colour, ear=-20, nape=-40, thickness=.4, tips=2) + (fall + inside).shade(0, .85).set_weights(hair_weights(.12)) \
        + fringe(colour, (-46, 10), (-20, 21), (16, 21), (46, 10))


def straw(colour):
    """Hair like straw, which sticks out below a hat."""
    return merge(tube([surface(a, 10, 0), surface(a * 1.02, -14, 1.1), surface(a * 1.05, -30, 1.9 + .3 * (i % 2))], [.4, .36, .1], colour,
                      5, .6) for i, a in enumerate(range(64, 300, 17))).shade(.2, 1)


HAIR = {"puffs": puffs, "spikes": spikes, "tufts": tufts, "wild": wild, "mohawk": mohawk, "topknot": topknot, "dreads": dreads,
        "long": long, "ponytail": ponytail, "straw": straw}


# ---------------------------------------------------------------- faces

def beard(colour, longer=""):
    """A full beard. If `longer` isn't empty, it reaches the chest."""
    low = -5.0 if longer else -3.2
    mass = loft([[(x * w, face_y(0, -1.2) * d + y * .5, z) for x, y in ring(1, 1, 10)]
                 for w, d, z in ((.2, .92, low), (1.0, .9, low + .3), (2.0, .86, -2.6), (2.5, .72, -1.7), (2.35, .62, -.95))], colour,
                (True, False))
    lips = decal(oval(0, -1.35, .9, .3, 8), "lip", .62)
    return mass.shade(0, .95) + tube([(0, -2.72, -1.0), (.7, -2.8, -1.0), (1.5, -2.5, -1.3)], [.3, .34, .08], colour, 6,
                                     side=(0, 1, 0)).both_sides() + lips


def goatee(colour):
    return tube([(0, -1.7, -1.75), (0, -2.2, -2.4), (0, -2.5, -3.5)], [.62, .5, .05], colour, 7)


def eyepatch(leather):
    strap = loft([[surface(a, h, .16) for a in range(-60, 301, 20)] for h in (14, 19)], leather, (False, False))
    return curved_decal(1.12, -.1, 1.6, 1.7, leather, .17) + strap


def freckles(colour):
    return merge(decal(oval(x, z, .15, .13, 6), colour, .06)
                 for x, z in ((1.5, -.85), (1.85, -.95), (1.66, -1.15), (-1.5, -.85), (-1.85, -.95), (-1.66, -1.15)))


EXTRAS = {"beard": beard, "goatee": goatee, "eyepatch": eyepatch, "freckles": freckles}
