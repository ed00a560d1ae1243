"""Things on the pavements of the town, and the stage of the menu."""
from math import cos, pi, sin
from random import Random

from model import Model, merge_nodes
from shape import Part, ball, block, curve, lathe, loft, merge, pane, plate, tube
from wildlife import pigeon

# ---------------------------------------------------------------- the pavement


def lamp(c):
    """A street lamp, whose arm points to its right."""
    pole = lathe([(1.7, 0), (1.7, 1), (.9, 1.8), (.55, 3), (.5, 24)], c["door"], 8).shade(.1, .7)
    arm = tube(curve([(0, 0, 23), (-.3, 0, 27), (-4, 0, 28.4), (-7, 0, 26.6)], 6), .5, c["door"], 6, side=(0, 1, 0))
    shade = lathe([(2.7, 0), (2.8, .4), (1.0, 2.6), (.5, 3.2), (0, 3.3)], c["door"], 10) + ball(3.0, "lamp", 8, 5).move(z=-.2)
    return pole + arm + shade.move(-7, 0, 23.4)


def tree(c, seed=1):
    """A round crown in a tub."""
    rng = Random(seed)
    trunk = tube(curve([(0, 0, 3), (.5, 0, 8), (-.2, 0, 15)], 4), [1.1, .9, .8, .8, .7], "leather", 7).shade(.1, .6)
    crown = merge(ball((size, size, size * .9), c["leaf"], 9, 6).move(x, y, z) for x, y, z, size in
                  ((0, 0, 20, rng.uniform(10, 13)), (rng.uniform(2.5, 4.4), 1, rng.uniform(16, 19), 8.5),
                   (rng.uniform(-4.4, -2.5), -1, rng.uniform(15, 19), 9),
                   (rng.uniform(-2, 2), -1, 24.5, rng.uniform(6, 9))))
    tub = lathe([(2.9, 0), (3.4, 4), (3.7, 4), (3.7, 5), (2.9, 5), (2.6, 4.2), (0, 4.2)], "terracotta", 12)
    return trunk + crown.shade(0, 1) + tub.shade(.2, .9)


def bunting(span=84, sag=9, height=46):
    """Flags from house to house."""
    rng, path = Random(2), curve([(-span / 2, 0, height), (0, 0, height - sag), (span / 2, 0, height)], 18)
    colours = ("raspberry", "cream", "teal", "marmalade", "cream", "lilac")
    flags = merge(plate([(-1.9, 0), (0, -5.2), (1.9, 0)], .2, colours[i % 6]).rotate(x=90 + rng.uniform(-12, 12)).move(*p)
                  for i, p in enumerate(path[1:-1]))
    return tube(path, .22, "cream", 4, side=(0, 1, 0)) + flags.shade(.3, .8)


def lanterns(span=84, sag=8, height=45):
    """Paper lanterns from house to house."""
    path = curve([(-span / 2, 0, height), (0, 0, height - sag), (span / 2, 0, height)], 10)
    return tube(path, .22, "cream", 4, side=(0, 1, 0)) \
        + merge(ball((4, 4, 4.6), ("window", "ember", "lamp")[i % 3], 7, 4).shade(.3, 1).move(p.x, 0, p.z - 2.4) for i, p in enumerate(path[1:-1]))


def luggage(seed=1):
    """Parcels and cases waiting for the next train."""
    rng, pile = Random(seed), Part()
    for width, depth, height, paint, band, position in (
            (8, 6, 5.4, "leather", "brass", (0, 0, 0)), (5.4, 5, 4.2, "kraft", "raspberry", (-.9, .2, 5.4)),
            (3.4, 3.2, 3, "sage", "cream", (-.2, 0, 9.6)), (4, 3.6, 3.4, "rose", "cream", (6.3, -.6, 0))):
        case = block((width, depth, height), paint, .4, segments=2).shade(.15, .95)
        bands = block((.7, depth + .2, height + .15), band, .1) + block((width + .2, .7, height + .15), band, .1)
        pile += (case + bands).rotate(z=rng.uniform(-14, 14)).move(*position)
    return pile


def video_box():
    """A television like a parcel, with a bow as an aerial. It is blue, like everything that a video pays for."""
    case = block((5, 4, 4.2), "blue", .5, segments=2).shade(.2, .95).move(z=.35)
    feet = block((.9, 3, .5), "navy", .12).move(1.5).both_sides()
    screen = pane(4, 3.1, "cream", .25, .6).move(0, -1.95, .9)
    play = plate([(-.6, -.9), (1, 0), (-.6, .9)], .2, "coral").rotate(x=90).move(0, -2.15, 2.45)
    ribbon = block((.8, 3.3, .2), "coral", .05).move(z=4.5) + ball((1, 1, .9), "coral", 8, 5).move(z=4.9)
    loop = tube(curve([(0, 0, 4.8), (.9, 0, 6.2), (2.1, 0, 5.9), (0, 0, 4.7)], 7), .32, "coral", 5, side=(0, 1, 0))
    return case + feet + screen + play + ribbon + loop.both_sides()


def bench(c):
    slats = merge(block((10, 1.1, .7), "plank", .15).move(0, y, z) for y, z in ((-1.6, 4), (0, 4), (1.6, 4), (2.6, 6), (3, 7.6)))
    return slats.shade(.3, .9) \
        + merge(block((.9, 4.6, 4), c["door"]).move(x, .3) + block((.9, .9, 5), c["door"]).rotate(x=-12).move(x, 2.6, 3.6) for x in (-4, 4))


def post_box(c):
    """A teal post box. It isn't red, because red things are for jumping over."""
    body = lathe([(2.4, 0), (2.4, 1), (2.1, 1.2), (2.1, 9), (2.6, 9.6), (2.4, 10.6), (0, 11.6)], "teal", 12).shade(.1, .9)
    return body + block((2.6, .5, .7), "ink").move(0, -2, 7.8) + pane(2, 2.4, "cream", .4, .3, rounded=False).move(0, -1.9, 4.4)


def advertising(c):
    """A column with posters."""
    column = lathe([(3.6, 0), (3.6, 1.6), (3.1, 2), (3.1, 15), (3.9, 15.6), (3.9, 16.6)], c["door"], 14).shade(.2, .9) \
        + lathe([(3.8, 16.6), (2.4, 19), (.6, 20.4), (0, 22)], "slate", 14).shade(.2, 1)
    rng = Random(5)
    posters = merge((pane(3.6, 5, colour, .4, .2, .3, 1, rounded=False)
                     + pane(2, 1, "cream", .6, .2, rounded=False).move(z=3.2)).move(0, -2.9, rng.uniform(3, 8.6)).rotate(z=60 * i)
                    for i, colour in enumerate(("raspberry", "lemon", "grape", "mint", "marmalade", "sky")))
    return column + posters


def parasol(c, cloth="marmalade"):
    """A parasol, with a table for two."""
    shade = lathe([(6, 12.4), (3.4, 14.6), (0, 16)], lambda _, side: (cloth, "cream")[side // 2 % 2], 12, caps=(False, False)).shade(.3, 1)
    return shade + tube([(0, 0, 0), (0, 0, 15)], .4, "plank", 5) + lathe([(2.8, 5.4), (2.8, 6), (0, 6)], c["trim"], 10) \
        + merge(lathe([(1.3, 0), (1.1, 3.4), (1.6, 3.6), (0, 3.8)], cloth, 7).move(x, y) for x, y in ((-4.6, -.6), (4.4, .8))) \
        + lathe([(.5, 6), (.7, 7), (0, 7)], "cream", 6).move(1.1, .8)


def flower_cart(c):
    rng = Random(2)
    cart = block((10, 5, 2.6), "plank", .3).shade(.2, .9).move(z=3.6) \
        + merge(lathe([(2.3, -.4), (2.3, .4)], "leather", 10).rotate(y=90).move(x, .4, 2.3) for x in (-5.4, 5.4)) \
        + tube([(4, -2, 5), (5, -6, 5.6)], .35, "plank", 5).both_sides()
    pots = merge(ball(2.5, rng.choice(("rose", "raspberry", "lemon", "lilac", "cream")), 5, 3).shade(.2, 1).move(x, y, 7.2)
                 for x in (-3.6, -1.2, 1.2, 3.6) for y in (-1.1, 1.2))
    cover = loft([[(x, -3.4, 14), (x, 3.4, 15.4), (x, 3.4, 15), (x, -3.4, 13.6)] for x in (6, 3.6, 1.2, -1.2, -3.6, -6)],
                 lambda row, _: ("rose", "cream")[row % 2]).shade(.4, .9)
    return cart + pots + cover + merge(tube([(x, y, 6), (x, y, z)], .3, "plank", 4) for x in (-5, 5) for y, z in ((-2.2, 14), (2.2, 15)))


def bicycle(c):
    """A bicycle with a basket."""
    wheel = tube([(0, 2.6 * cos(pi * i / 7), 2.6 + 2.6 * sin(pi * i / 7)) for i in range(15)], .28, "ink", 4, caps=(False, False))
    frame = merge(tube([(0, *a), (0, *b)], .3, "grape", 5)
                  for a, b in (((-3.6, 2.6), (-2.4, 6.6)), ((-2.4, 6), (2, 5.6)), ((-2.8, 5), (.6, 2.4)), ((.6, 2.4), (2, 6.4)),
                               ((.6, 2.4), (3.6, 2.6)), ((3.6, 2.6), (2, 5.6))))
    basket = block((2.4, 2, 2), "kraft", .3, 1.15).move(0, -4.2, 5) + ball(1.8, "rose", 5, 3).move(0, -4.2, 7.2)
    return (wheel.copy().move(0, -3.6) + wheel.move(0, 3.6) + frame + basket + block((1, 2.2, .7), "leather", .2).move(0, 2.2, 6.6)
            + tube([(-1.8, -2, 7.2), (0, -2.6, 7), (1.8, -2, 7.2)], .25, "steel", 4, side=(0, 1, 0))).rotate(z=8, y=6)


def fountain(c):
    """A round fountain."""
    basin = lathe([(6.4, 0), (6.6, 3), (7, 3.2), (7, 4), (5.8, 4), (5.6, 3)], c["trim"], 14).shade(.1, .9) \
        + lathe([(5.7, 3.2), (0, 3.2)], "cascade", 14, caps=(False, False)).shade(.8, 1)
    return basin + lathe([(1.4, 3), (1, 5), (1, 9), (3.4, 10.4), (3.4, 11), (0, 10.6)], c["trim"], 10).shade(.2, .9) \
        + ball((2, 2, 3), "cascade", 7, 5).shade(.5, 1).move(z=12)


def cypress(c):
    tub = lathe([(2.6, 0), (3, 3.6), (3.3, 3.6), (3.3, 4.6), (0, 4.4)], "terracotta", 10).shade(.2, .9)
    return tub + lathe([(1.6, 4.2), (3.4, 8), (3.2, 14), (2.2, 21), (0, 28)], c["leaf"], 9).shade(0, 1)


def blossom(c):
    """A tree in bloom."""
    rng = Random(9)
    trunk = tube(curve([(0, 0, 0), (.8, 0, 7), (-.4, 0, 14)], 4), [1.4, 1, .9, .9, .8], "leather", 7).shade(.1, .6)
    return trunk + merge(ball((size, size, size * .8), "rose", 9, 6).shade(.15, 1).move(x, rng.uniform(-1, 1), z)
                         for x, z, size in ((0, 19, 12), (5, 16.4, 8.6), (-5, 17, 9), (.6, 23.4, 9)))


def pigeons(c):
    """Three pigeons around some crumbs."""
    crumbs = merge(ball(.5, "straw", 4, 3).move(x, y, .1) for x, y in ((-.6, -.4), (.8, .2), (.1, 1.1)))
    return crumbs \
        + merge(merge_nodes(pigeon()).rotate(z=angle).scale(1.25).move(x, y) for angle, x, y in ((40, -2.4, 1), (-70, 2.6, .4), (160, .4, -3)))


# ---------------------------------------------------------------- places

def turntable(c):
    """The stage of the menu: a turntable for wagons."""
    colours = ("brass", "brass", "iron", c["trim"], c["trim"])
    table = lathe([(9.7, 0), (9.9, .9), (9.4, 1.3), (8.9, 1.3), (8.8, 2.0), (0, 2.0)], lambda row, _: colours[row], 32).shade(.3, .8)
    rails = block((1.0, 13.5, .5), c["rail"], .15).move(5, 0, 2).both_sides()
    boards = merge(block((8.6, 1.9, .35), "plank", .12).shade(.4, .8).move(0, 2.1 * i, 2) for i in range(-3, 4))
    return table + rails + boards


def model(make, triangles=900, **more):
    return Model(make, triangles, **{"occlusion_distance": 8, **more})


def models(c):
    """Returns the things on the pavements. They are at most 10 wide, so that they fit between kerb and houses."""
    things = {make.__name__: make for make in (lamp, bench, post_box, advertising, parasol, flower_cart, bicycle, fountain, cypress,
                                               blossom)}
    return {**{name: model(lambda make=make: make(c)) for name, make in things.items()},
            **{name: model(lambda seed=seed: tree(c, seed)) for name, seed in (("tree", 1), ("tree_2", 4), ("tree_3", 6))},
            "pigeons": model(lambda: pigeons(c), 1200), "parasol_2": model(lambda: parasol(c, "grape")),
            "bunting": model(bunting), "lanterns": model(lanterns)}
