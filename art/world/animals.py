"""The heads of animals, the dragon, the snowman and the scarecrow: ears, snouts and masks on the common head. For their
faces, BEAST leaves out the face's own nose, ears and mouth."""

from heads import curved_decal, face_y, stroke, surface
from shape import Part, ball, curve, loft, merge, plate, ring, symmetric_outline, tube


def pointed_ear(fur, inner, width=1.25, height=2.6):
    ear = loft([[(x, y, 0) for x, y in ring(width, .5, 8)], [(x + .1, y, height * .45) for x, y in ring(width * .7, .42, 8)], [(.3, 0, height)]],
               fur)
    return ear + Part([(-width * .45, -.6, .3), (width * .6, -.6, .3), (.28, -.3, height * .68)], [([0, 1, 2], inner)])


def round_ear(fur, inner, size=2.2):
    return ball((size, 1.1, size), fur, 10, 7) + ball((size * .6, .5, size * .6), inner, 8, 5).move(0, -.42, 0)


def snout(fur, nose, size=(2.3, 1.9, 1.6), z=-1.05, tip=(.85, .6, .55)):
    return ball(size, fur, 11, 7).move(0, -2.2, z) + ball(tip, nose, 8, 5).move(0, -2.2 - size[1] / 2, z + size[2] * .28)


def buck_teeth(y, z):
    """Two teeth that stick out below the upper lip."""
    return merge(ball((.36, .22, .8), "white", 6, 4, 3).move(x, y, z) for x in (-.19, .19))


def smile(z=-1.9, y=-2.95):
    return tube(curve([(-.6, y + .25, z + .15), (0, y, z), (.6, y + .25, z + .15)], 5), .07, "ink", 4, side=(0, 1, 0))


def cat(fur, inner):
    whiskers = merge(tube([(1.1, -2.5, -1.1), (3.4, -2.0, -1.0 + .5 * i)], .05, "white", 3, side=(0, 0, 1))
                     for i in (-1, 0, 1)).both_sides()
    stripes = merge(stroke([(x, 2.1), (x * .9, 1.2)], .34, inner, .04) for x in (-.8, 0, .8))
    return pointed_ear(fur, "rose", 1.35, 2.8).rotate(y=16).move(1.5, .1, 1.8).both_sides() \
        + snout("cream", "rose", (1.9, 1.3, 1.2), -1.15, (.6, .4, .4)) + whiskers + stripes


def rabbit(fur, inner):
    def ear(bend):
        path = curve([(0, 0, 0), (.3, 0, 2.4), (.6 + bend, .1, 4.6), (.7 + 2.6 * bend, .1, 5.8 - 2.2 * bend)], 7)
        return tube(path, [.3, .42, .5, .52, .5, .42, .3, .08], fur, 8, 1.9, side=(0, 1, 0)) \
            + tube([(p.x, p.y - .42, p.z) for p in path[1:-1]], [.06, .13, .15, .15, .12, .03], inner, 6, 3.3, side=(0, 1, 0))
    return ear(0).move(.8, .3, 1.9) + ear(.75).mirrored().move(-.8, .3, 1.9) \
        + snout("cream", "rose", (1.9, 1.3, 1.2), -1.15, (.55, .4, .4)) + buck_teeth(-2.5, -1.8)


def bear(fur, muzzle):
    return round_ear(fur, muzzle).move(2.1, .2, 2.1).both_sides() + snout(muzzle, "ink") + smile()


def panda(fur, dark):
    patches = curved_decal(1.2, -.25, 1.6, 1.9, dark, .035).shade(.4, .6).both_sides()
    return round_ear(dark, dark, 2.3).move(2.2, .2, 2.1).both_sides() + patches + snout(fur, "ink", (1.9, 1.4, 1.2), -1.1, (.75, .5, .45)) \
        + smile(-1.75, -2.8)


def penguin(feathers, beak):
    """A white face under a dark hood."""
    hood = [curved_decal(x, -.35, 2.3, 2.8, "cream", lift) for x, lift in ((-.95, .035), (.95, .04))]
    bill = loft([[(x, -2.2, z - .95) for x, z in ring(.85, .5, 8)], [(x, -2.9, z - .95) for x, z in ring(.65, .36, 8)], [(0, -3.7, -1.15)]],
                beak)
    tuft = merge(tube([(0, .2 * i, 2.3), (.3 * i, .4, 3.2), (.8 * i, .9, 3.9)], [.3, .3, .04], feathers, 5) for i in (-1, 0, 1))
    return merge(hood).shade(.5, .9) + bill + tuft


def frog(skin, light):
    """The eyes are high up, so the head has a bump for each."""
    hills = ball((2.3, 2.2, 2.1), skin, 10, 7).move(1.35, -.9, 2.35)
    mouth = stroke([(-1.7, -.95), (-.9, -1.35), (0, -1.45), (.9, -1.35), (1.7, -.95)], .2, "bottle", .06)
    throat = curved_decal(0, -1.85, 2.9, .8, light, .035)
    return hills.both_sides().shade(.3, 1) + mouth + throat \
        + merge(ball((.24, .2, .2), "bottle", 5, 4).move(x, -2.42, -.6) for x in (-.25, .25))


def owl(feathers, beak):
    rings = merge(curved_decal(x, -.2, 2.15, 2.3, "cream", .035) for x in (-1.12, 1.12)).shade(.4, .9)
    tuft = tube([(1.5, 0, 1.8), (2.3, .1, 3.0), (3.1, .3, 4.4)], [.8, .65, .05], feathers, 7, .6, side=(0, 1, 0))
    bill = tube([(0, -2.3, -.4), (0, -3.0, -.8), (0, -2.9, -1.5)], [.42, .36, .05], beak, 7)
    brow = tube(curve([(0, -2.55, .5), (1.2, -2.5, 1.25), (2.6, -1.7, 2.0)], 5), [.24, .34, .38, .34, .24, .05], feathers, 6,
                side=(0, 1, 0))
    return (tuft + brow).both_sides().shade(.2, 1) + rings + bill


def raccoon(fur, patch):
    band = curved_decal(1.25, -.35, 2.2, 1.6, patch, .035).both_sides()
    ruff = merge(tube([surface(86, h, -.3), surface(90, h - 6, .7), surface(95, h - 14, 1.4)], [.8, .65, .05], fur, 6, .5, side=(0, 1, 0))
                 for h in (-8, -28)).both_sides()
    return round_ear(fur, "cream", 1.9).move(2.0, .1, 2.1).both_sides() + band + ruff \
        + snout("cream", "ink", (1.9, 1.8, 1.3), -1.15, (.7, .5, .5)) + smile(-1.8, -2.9)


def mole(fur, nose):
    """A long snout, whiskers and small ears."""
    trunk = tube([(0, -1.9, -.9), (0, -3.0, -.9), (0, -4.0, -.6)], [1.15, .8, .5], fur, 9) \
        + ball((1.1, .9, 1.0), nose, 9, 6).move(0, -4.3, -.5)
    whiskers = merge(tube([(.6, -3.2, -.9), (2.2, -3.4, -1.3 + .5 * i)], .05, "cream", 3, side=(0, 0, 1)) for i in (0, 1, 2)).both_sides()
    return trunk.shade(.3, .9) + whiskers + ball((1.0, .6, 1.0), fur, 7, 5).move(2.5, .2, 1.0).both_sides() \
        + buck_teeth(-2.5, -1.85) + curved_decal(1.12, -.2, 1.35, 1.35, "silver", .035).shade(.3, .6).both_sides()


def dragon(scales, mane):
    """A new year's mask, with horns, eyebrows like wings, and a large jaw."""
    horn = tube(curve([(1.3, .6, 2.0), (2.2, 1.0, 3.8), (1.8, 1.4, 5.4)], 6), [.55, .52, .46, .4, .3, .2, .05], "lemon", 7, side=(0, 1, 0))
    fan = merge(tube([surface(a, h, -.2), surface(a + 4, h, 1.4), surface(a + 8, h + 4, 2.5)], [.75, .7, .05], (mane, "lemon")[i % 2], 6,
                     .4, side=(0, 1, 0)) for i, (a, h) in enumerate(((82, 34), (88, 12), (92, -10), (92, -30))))
    brow = tube(curve([(.5, -2.75, .75), (1.3, -2.8, 1.3), (2.7, -2.1, 2.2)], 5), [.25, .42, .45, .38, .25, .05], "cream", 6,
                side=(0, 1, 0))
    jaw = ball((3.4, 2.0, 1.5), scales, 11, 7).move(0, -2.3, -1.0) \
        + merge(ball((.5, .4, .5), scales, 6, 4).move(x, -3.25, -.5) for x in (-.5, .5)) + block_teeth()
    whisker = tube(curve([(1.3, -2.9, -1.0), (2.8, -3.0, -.8), (3.6, -2.4, -2.2)], 6), [.16] * 6 + [.04], "lemon", 5, side=(0, 0, 1))
    return (horn + fan + brow + whisker).both_sides().shade(.1, 1) + jaw


def block_teeth():
    return merge(ball((.42, .3, .5), "white", 5, 4).move(x, -3.05 + .12 * abs(x), -1.75) for x in (-1.1, -.55, 0, .55, 1.1))


def snowman(_, carrot):
    nose = tube([(0, -2.3, -.7), (.1, -3.4, -.75), (0, -4.6, -.6)], [.46, .34, .05], carrot, 8)
    return nose + merge(ball(.36, "ink", 6, 4).move(x, face_y(x, z) - .05, z)
                        for x, z in ((-1.0, -1.15), (-.55, -1.42), (0, -1.52), (.55, -1.42), (1.0, -1.15)))


def scarecrow(_, thread):
    """A sack with a smile that is sewn on."""
    mouth = stroke([(-1.2, -1.1), (0, -1.5), (1.2, -1.1)], .13, thread) \
        + merge(stroke([(x, z + .24), (x, z - .24)], .12, thread)
                for x, z in ((-1.0, -1.2), (-.5, -1.4), (0, -1.5), (.5, -1.4), (1.0, -1.2)))
    nose = plate(symmetric_outline([(0, 0), (.42, 0), (0, .62)]), .12, "raspberry").rotate(x=90).move(0, -2.42, -.85)
    sack = merge(tube([surface(a, -48, .1), surface(a, -62, 1.0)], [.8, .5], "kraft", 6, .4) for a in range(0, 360, 40))
    return mouth + nose + sack


HAIR = {"cat": cat, "rabbit": rabbit, "bear": bear, "panda": panda, "penguin": penguin, "frog": frog, "owl": owl, "raccoon": raccoon,
        "mole": mole, "dragon": dragon, "snowman": snowman, "scarecrow": scarecrow}
