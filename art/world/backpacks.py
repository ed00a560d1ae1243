"""Backpacks: the things that figures carry on their backs. Players look at them during the whole run."""

import skeleton
from shape import ball, block, curve, disc, lathe, merge, plate, tube

BACK = 1.25                                  # how far behind the spine a backpack starts


def put_on_back(pack, straps="", tilt=0):
    """Puts a backpack on the back, with straps if `straps` has a colour. `tilt` leans tall ones away from the hat."""
    pack = pack.move(y=BACK).rotate(x=-tilt, about=(0, BACK, 5)).bind_to("pack")
    if straps:
        path = [(.9, 1.2, 8.1), (.95, .1, 8.62), (1.0, -1.1, 7.8), (1.05, -1.42, 6.8), (1.45, -1.05, 5.9), (1.78, .1, 5.5), (1.4, 1.4, 5.4)]
        pack += tube(curve(path, 10), .2, straps, 6, .5).bind_to("chest").both_sides()
    return pack


def upright(shape, thickness, colour, bevel=0.0):
    """A flat, upright shape with corners (x, z), whose front is at the back of the figure."""
    return plate(shape, thickness, colour, bevel).rotate(x=90).move(y=thickness)


def face_player(part):
    """Rotates a part that faces forward, so that it faces the player."""
    return part.rotate(z=180)


def parcel(paper, string):
    box = block((3.6, 2.1, 3.7), paper, .22, segments=2).shade(.2, .85)
    cord = block((.36, 2.2, 3.8), string, .06).move(z=-.05) + block((3.7, 2.2, .36), string, .06).move(z=1.9)
    loop = curve([(0, 0, 0), (.7, .1, .55), (1.15, .1, .1), (0, 0, 0)], 6)
    bow = tube(loop, [.1, .2, .24, .24, .2, .14, .1], string, 6, .6, side=(0, 1, 0)).both_sides().scale(1.1).move(-.25, 1.15, 2.0)
    stamp = plate([(-.5, -.6), (.5, -.6), (.5, .6), (-.5, .6)], .06, "cream").rotate(x=-90).rotate(y=-8).move(1.0, 1.1, 2.9)
    return put_on_back((box + cord + bow + stamp).rotate(y=-4).move(0, 1.0, 5.1), "leather")


def bread(basket, crust):
    """A basket with long loaves, which stick out above the shoulders."""
    weave = lathe([(1.5, 4.6), (1.75, 5.6), (1.95, 6.8), (2.15, 8.0), (2.3, 8.2), (2.3, 8.7), (2.0, 8.7), (1.7, 7.4)], basket, 12, 2.6, .8)

    def loaf(x, y, height):
        path = curve([(x, y, 6.2), (x * 1.5, y + .2, 10), (x * 2.0, y + .3, 13 + height)], 8)
        cuts = merge(ball((.95, .5, .42), "cream", 6, 4).rotate(y=30).move(p.x, p.y + .55, p.z) for p in path[4:8])
        return tube(path, [.7, .85, .92, .92, .92, .92, .88, .74, .3], crust, 9).shade(.2, .9) + cuts
    return put_on_back(weave.shade(.1, .9).move(y=1.3) + loaf(-1.0, 1.2, .6) + loaf(.15, 1.7, 1.6) + loaf(1.15, 1.1, -.4), "leather", 18)


def hive(straw, hole):
    """A beehive made of straw, with three bees around it."""
    widths = (2.0, 2.2, 2.35, 2.45, 2.45, 2.4, 2.3, 2.15, 1.95, 1.65, 1.3, .8)
    coils = [(width * (1 if i % 2 else .88), 4.9 + .48 * i) for i, width in enumerate(widths)] + [(0, 10.5)]
    dome = lathe(coils, straw, 14).shade(.1, .95).move(y=1.6) + disc(.62, .16, hole).rotate(z=180).move(0, 4.0, 6.4)
    bee = ball((.85, 1.2, .8), "straw", 8, 5) + lathe([(.44, 0), (.44, .3)], "ink", 8, caps=(False, False)).rotate(x=90).move(y=.15) \
        + ball((1.3, .5, .2), "white", 6, 4).move(0, -.1, .5)
    return put_on_back(merge([dome, *(bee.copy().rotate(z=angle).move(*position) for angle, position in
                                      ((0, (3.4, 4.0, 10.2)), (40, (-3.3, 4.4, 8.4)), (80, (2.4, 5.2, 5.6))))]), "leather")


def tanks(paint, metal):
    profile = [(0, 4.7), (.8, 4.9), (1.05, 5.4), (1.05, 8.6), (.8, 9.2), (.4, 9.4), (.35, 10), (0, 10.1)]
    bottle = lathe(profile, lambda row, _: metal if row > 2 else paint, 12).shade(.1, .95).move(1.12, 1.1)
    return put_on_back(bottle.both_sides() + block((4.6, .6, .8), metal, .2).move(0, 2.1, 6.6))


def telescope(paint, metal):
    """A telescope across the back, from hip to shoulder."""
    profile = [(.55, -4.6), (.75, -4.4), (.75, -3.7), (.62, -3.6), (.62, -1.4), (.85, -1.3), (.85, 1.4), (1.12, 1.5), (1.12, 4.4),
               (1.3, 4.5), (1.3, 5.1), (1.0, 5.1), (1.0, 4.8), (0, 4.8)]
    pipe = lathe(profile, lambda row, _: "sky" if row > 11 else metal if row in (0, 1, 4, 6, 8, 9, 10) else paint, 12)
    return put_on_back(pipe.shade(.2, .9).rotate(y=42).move(.2, 1.0, 7.2), metal)


def tuba(metal, rim="cream"):
    """A tuba, whose bell is behind the head like a second sun."""
    bell = lathe([(.7, 0), (.8, 2), (1.1, 4), (1.8, 5.4), (3.1, 6.4), (3.4, 6.5), (3.0, 6.3), (1.5, 4.9), (0, 3.4)],
                 lambda row, _: rim if row == 4 else metal, 16)
    bow = tube(curve([(0, 0, .2), (-.2, 0, -1.6), (1.4, 0, -2.9), (2.9, 0, -1.7), (2.9, 0, 1.4), (1.7, 0, 2.6)], 12),
               [.75] * 4 + [.66] * 4 + [.5] * 4 + [.4], metal, 8, side=(0, 1, 0))
    coil = tube(curve([(1.7, .5, 2.4), (.4, .8, 1.2), (.4, .8, -.6), (1.6, .8, -1.4), (2.4, .6, -.2)], 10), .3, metal, 6, side=(0, 1, 0))
    return put_on_back((bell.shade(.15, 1) + bow.shade(.1, .9) + coil).rotate(x=-10, y=-10).move(-1.2, 1.4, 7.2), "leather", 36)


def flower_pot(clay, petals):
    """A sunflower that is taller than its gardener."""
    pot = lathe([(1.3, 4.9), (1.75, 7.4), (2.05, 7.4), (2.05, 8.2), (1.75, 8.2), (1.7, 7.9), (0, 7.9)],
                lambda row, _: "leather" if row > 4 else clay, 12).shade(.1, .9).move(y=1.5)
    stem = tube(curve([(0, 1.5, 7.8), (.5, 1.9, 11), (-.3, 1.8, 14.6)], 6), .3, "leaf", 6)
    leaf = tube([(0, 0, 0), (1.4, .2, .9), (2.8, .3, .5)], [.1, .75, .05], "leaf", 6, .25, side=(0, 1, 0)).shade(.2, .9)
    petal = tube([(0, 0, 1.0), (0, .1, 2.0), (0, 0, 3.0)], [.35, .62, .08], petals, 6, .35)
    flower = merge(petal.copy().rotate(y=30 * i) for i in range(12)) + ball((2.6, 1.3, 2.6), "cocoa", 12, 6)
    leaves = leaf.mirrored().move(.3, 1.9, 11.4) + leaf.move(.3, 1.9, 10)
    return put_on_back(pot + stem + leaves + flower.rotate(x=14, z=6).move(-.3, 2.0, 15.2), "leather", 16)


def umbrella(cloth, handle):
    profile = [(.12, -4.4), (.3, -3.9), (.95, -1.5), (1.05, 1.5), (.62, 2.5), (.2, 2.8)]
    folds = lathe(profile, lambda _, side: ("cream", cloth)[side % 2], 12)
    grip = tube(curve([(0, 0, 2.6), (0, 0, 4.4), (.5, 0, 5.2), (1.2, 0, 4.9), (1.3, 0, 4.2)], 8), .24, handle, 6, side=(0, 1, 0))
    return put_on_back((folds.shade(.1, .9) + grip).rotate(y=-38).move(-.2, .7, 7.4), handle)


def tail(colour, tip):
    """A bushy tail, which has bones of its own."""
    path = curve([(0, 1.0, 4.5), (0, 2.6, 3.8), (0, 4.2, 4.6), (0, 5.0, 6.6), (0, 4.8, 8.2)], 10)
    radii = [.4, .6, .85, 1.1, 1.3, 1.4, 1.4, 1.25, 1.0, .6, .06]
    return tube(path, radii, lambda row, _: tip if row > 6 else colour, 10).set_weights(skeleton.weights_along("hips", "tail1", "tail2"))


PACKS = {"parcel": parcel, "bread": bread, "hive": hive, "tanks": tanks, "telescope": telescope, "tuba": tuba,
         "flower_pot": flower_pot, "umbrella": umbrella, "tail": tail}
