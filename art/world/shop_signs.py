"""Shop signs. Each is about 7 high, has its middle at the origin, and can be seen from both sides (±X)."""
from math import cos, pi, sin

from shape import ball, block, curve, disc, lathe, merge, plate, ring, tube


def pretzel():
    path = [(0, -1.2, -2.6), (0, 1.4, -.6), (0, 2.7, 1.8), (0, 1.2, 3), (0, 0, 1.2), (0, -1.2, 3), (0, -2.7, 1.8), (0, -1.4, -.6),
            (0, 1.2, -2.6)]
    return tube(curve(path, 22), [.5] + [.85] * 21 + [.5], "ginger", 6).shade(.2, 1)


def teapot():
    belly = lathe([(1.7, -2.6), (2.9, -1.4), (3.1, .2), (2.3, 1.8), (1.2, 2.2)], "teal", 12) \
        + lathe([(1.5, 2.1), (1.1, 2.8), (.3, 3), (.6, 3.6), (0, 4)], "cream", 10)
    spout = tube(curve([(0, -2.4, -.8), (0, -4, .2), (0, -4.6, 2)], 4), [.9, .7, .6, .5, .5], "teal", 7)
    handle = tube(curve([(0, 2.4, 1), (0, 4.6, 1), (0, 4.2, -1.2), (0, 2.6, -1.4)], 8), .5, "cream", 6)
    return (belly + spout + handle).shade(.15, 1)


def book():
    def half():
        return block((.8, 4, 5.4), "raspberry", .2).move(0, 2.1, -2.7) + block((1.5, 3.6, 4.8), "paper").move(0, 1.9, -2.4)
    return (half() + half().rotate(z=180)).shade(.3, 1) + block((1.7, 1, 5.7), "brass", .2).move(z=-2.85)


def clock():
    face = disc(3.4, .6, "brass", 16).move(y=-.5) + disc(2.9, .8, "lamp", 16).move(y=-.6)
    hands = block((.5, .3, 2.2), "ink").move(0, -1.6) + block((.5, .3, 1.7), "ink").rotate(y=110).move(0, -1.6)
    return (face + hands + (face + hands).rotate(z=180)).rotate(z=90)


def key():
    bow = tube([(0, 1.5 * cos(pi * i / 6), 2 + 1.5 * sin(pi * i / 6)) for i in range(13)], .55, "brass", 6, caps=(False, False))
    return (bow + block((1, 1, 5), "brass", .2).move(z=-4) + block((.9, 2, .9), "brass").move(0, 1.2, -3.8)
            + block((.9, 1.5, .9), "brass").move(0, 1, -2.2)).shade(.2, 1)


def fish():
    body = ball((1.8, 6.6, 3.4), "slate", 10, 7).shade(0, 1).paint(lambda p: "silver" if p.z < -.3 else None)
    tail = plate([(0, 0), (2.4, 2), (1.8, 0), (2.4, -2)], .5, "slate").rotate(x=90).rotate(z=90).move(.25, 2.6)
    eye = ball(.9, "cream", 6, 4) + ball(.5, "ink", 5, 3).move(.3)
    return body + tail + eye.move(.7, -1.9, .5).both_sides()


def boot():
    leg = block((2.2, 2.6, 5), "leather", .6).move(0, .8, -2) + block((2.6, 3, 1), "brass", .2).move(0, .8, 2.6)
    return (leg + ball((2.4, 4.6, 2.6), "leather", 8, 5).move(0, -.8, -1.9)
            + block((2.4, 5.4, .7), "cocoa", .2).move(0, -.5, -3.4)).shade(.2, .9)


def flower():
    petal = ball((1, 2.3, 2.3), "rose", 6, 4).shade(.2, 1)
    head = merge(petal.copy().move(0, 2 * cos(pi * i / 3), 2 * sin(pi * i / 3)) for i in range(6))
    return head + ball((1.8, 2.4, 2.4), "straw", 8, 5)


def hat():
    return lathe([(3.6, -2), (3.7, -1.6), (2.2, -1.4)], "navy", 14) \
        + lathe([(2.15, -1.5), (2.2, -.4)], "raspberry", 14, caps=(False, False)) \
        + lathe([(2.1, -.4), (2.5, 2.8), (0, 2.9)], "navy", 14).shade(.1, 1)


def horn():
    """A post horn."""
    coil = tube([(0, 1.9 * cos(pi * i / 7), 1.9 * sin(pi * i / 7)) for i in range(15)], .45, "brass", 6, caps=(False, False))
    bell = tube([(0, -.4, -1.9), (0, -2.8, -1.9), (0, -4, -1.9), (0, -4.8, -1.9)], [.4, .5, 1, 1.9], "brass", 9)
    return (coil + bell + tube([(0, 0, -1.9), (0, 2.8, -1.9)], .4, "brass", 6)).shade(.3, 1)


def scissors():
    blade = plate([(-.5, -3.6), (.5, .6), (-.4, .9)], .5, "silver").rotate(x=90).rotate(z=90)
    eye = tube([(0, 1.2 * cos(pi * i / 5), 2.2 + 1.2 * sin(pi * i / 5)) for i in range(11)], .45, "raspberry", 5, caps=(False, False))
    half = (blade + eye.move(0, .9)).rotate(x=20)
    return (half + half.copy().rotate(z=90).mirrored().rotate(z=-90).move(.3)).shade(.3, 1)


def cup():
    body = lathe([(1.2, -2), (2.2, -1.2), (2.6, 1.6), (2.3, 1.6), (2.1, 1), (0, 1)],
                 lambda row, _: ("mint", "mint", "cream", "cream", "cocoa")[min(row, 4)], 12)
    handle = tube(curve([(0, 2.2, 1), (0, 4, .8), (0, 3.4, -1), (0, 1.9, -1.1)], 6), .4, "cream", 6)
    steam = tube(curve([(0, 0, 2), (0, .7, 3), (0, -.5, 4), (0, .2, 5)], 5), [.35, .5, .5, .4, .1, .05], "cream", 5)
    return (body + handle + lathe([(2.9, -2.4), (3.4, -2), (0, -2)], "cream", 12)).shade(.3, 1) + steam


def umbrella():
    cloth = lathe([(4, -.2), (3.2, 1.6), (1.6, 2.8), (0, 3.2)], lambda _, side: ("grape", "cream")[side // 2 % 2], 12,
                  caps=(False, False)).shade(.2, 1)
    return cloth + tube(curve([(0, 0, 3.8), (0, 0, 0), (0, 0, -3), (0, .8, -3.8), (0, 1.5, -3)], 8), .3, "leather", 5)


def violin():
    def part(radius, z):
        return disc(radius, .7, "terracotta", 12).move(y=-.1, z=z)
    front = part(1.9, -2) + part(1.5, .4) + block((.8, .6, 5), "cocoa").move(0, -.6, .4) \
        + block((2, .3, 4.4), "cream").scale(.2, 1, 1).move(0, -1, -2)
    return (front + front.copy().rotate(z=180)).rotate(z=90).shade(.2, 1)


def cheese():
    wedge = plate([(-3.4, 0), (3.2, -1.7), (3.2, 1.7)], 2.8, "lemon").rotate(z=90).move(z=-1.4).shade(.2, 1)
    holes = merge(ball(size, "marmalade", 6, 4).move(x, y, z)
                  for x, y, z, size in ((1.1, 1.2, .3, 1.1), (.7, -.2, -.5, .8), (-1.2, 1.5, -.3, 1), (-.5, -.6, .5, .7)))
    return wedge + holes


def lantern():
    return lathe([(1.6, -2.6), (2, -2.2)], "iron", 8) + lathe([(1.7, -2.2), (2.1, 1.4)], "lamp", 8, caps=(False, False)) \
        + lathe([(2.6, 1.2), (1.2, 2.8), (.4, 3.4), (0, 3.6)], "iron", 8)


def palette():
    board = plate([(x * 3.6, y * 2.8) for x, y in ring(1, 1, 12)], .6, "plank").rotate(x=90).rotate(z=90).move(.3)
    dots = merge(ball(1.2, colour, 6, 3).move(0, 2.3 * cos(i), 1.7 * sin(i)).scale(1.1, 1, 1)
                 for i, colour in enumerate(("raspberry", "teal", "lemon", "grape", "marmalade")))
    return (board + dots).shade(.3, 1)


SIGNS = {make.__name__: make for make in (
    pretzel, teapot, book, clock, key, fish, boot, flower, hat, horn, scissors, cup, umbrella, violin, cheese, lantern, palette)}


def hanging_sign(c, name):
    """A sign on a bracket over the pavement. The origin is on the wall."""
    arm = tube([(0, 0, 5.4), (0, -9.6, 5.4)], .4, c["door"], 5) \
        + tube(curve([(0, 0, 1.6), (0, -3.6, 2), (0, -5, 5.2)], 4), .3, c["door"], 5)
    return arm + SIGNS[name]().scale(1.05).move(0, -6.4, 0)


def roof_sign(c, name, size=2.0):
    """A sign as large as a room, on a pole on the roof."""
    return lathe([(3, -4), (2.6, 1), (1, 2), (.7, 8)], c["trim"], 10).shade(.2, .9) + SIGNS[name]().scale(size).move(z=4 + size * 3.6)
