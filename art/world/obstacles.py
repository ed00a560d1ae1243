"""Obstacles. Their colour and shape show players what to do.

coral, low and wide     jump over
blue, high and open     roll under
both                    either
plum, dark and solid    run around
"""
from math import cos, pi, sin
from random import Random

from model import Box, thing
from shape import ball, block, curve, disc, lathe, loft, merge, pane, plate, tube


def stripes(width, height, thickness, a, b, slant, count=6):
    """A plank with slanted stripes."""
    rings = []
    for i in range(count + 1):
        x, lean = width * (i / count - .5), slant if 0 < i < count else 0
        rings.append([(x - lean, -thickness / 2, 0), (x - lean, thickness / 2, 0), (x + lean, thickness / 2, height), (x + lean, -thickness / 2, height)])
    return loft(rings, lambda row, _: (a, b)[row % 2])


def arrow(colour, size=1.0, up=False):
    """A chevron that faces forward. It points down, or up if `up` is set."""
    part = plate([(x * size, y * size) for x, y in ((-2.6, 2.2), (-2.6, .2), (0, -2), (2.6, .2), (2.6, 2.2), (0, .2))], .5,
                 colour).rotate(x=90)
    return part.rotate(y=180) if up else part


def slat(width, height, colour, thickness=.6):
    return block((width, thickness, height), colour, min(height, thickness) * .25)


# ---------------------------------------------------------------- jump

def hurdle():
    """A hurdle, 7 high."""
    post = lathe([(1.9, 0), (1.9, .8), (1.0, 1.2), (1.0, 7.6), (1.35, 7.8), (1.35, 8.5), (0, 9.0)], "cream", 10).move(7.3)
    return post.both_sides() + stripes(17.6, 3.2, 1.5, "coral", "cream", 1.6).move(0, -.9, 4.0).shade(.35, .95) \
        + stripes(17.6, 1.5, 1.1, "cream", "coral", .8).move(0, -.8, 1.4).shade(.2, .7)


def fruit_crates():
    """Two crates of fruit, as high as a hurdle."""
    rng = Random(4)

    def crate(fruit):
        sides = merge(block((8, .6, 2), colour).move(0, y, z) for y in (-2.8, 2.8)
                      for z, colour in ((.3, "coral"), (2.7, "cream"), (5.1, "coral")))
        ends = block((.7, 5.8, 6.8), "coral", .15).move(3.9, 0, .2).both_sides()
        heap = merge(ball(2.3, fruit, 5, 3).shade(.2, 1).move(x, y, 6.5 + rng.uniform(-.3, .4)) for x in (-2.7, -.9, .9, 2.7)
                     for y in (-1.4, 1.2))
        return (sides + ends).shade(.25, .95) + heap + block((7.4, 5, .5), "leather").move(z=5)
    return crate("pistachio").rotate(z=3).move(-4.4) + crate("lemon").rotate(z=-4).move(4.4, .4)


def flower_bed(seed=1):
    """A tub of flowers, as high as a hurdle. A runner who touches it only stumbles."""
    rng = Random(seed)
    tub = block((16, 6, 4.4), "coral", .8, 1.04).shade(.2, .8) + block((17, 7, 1.3), "cream", .4).move(z=4)
    bush = merge(ball((4.6, 4.6, 3.6), "hedge", 8, 4).shade(.1, .9).move(x, rng.uniform(-.5, .5), 6.2) for x in (-5.6, -2, 2, 5.6))
    heads = merge(ball(1.5, rng.choice(("rose", "cream", "lilac")), 5, 3)
                  .move(rng.uniform(-7, 7), rng.uniform(-2.4, 1), rng.uniform(7.3, 8.3)) for _ in range(12))
    return tub + bush + heads


def bush():
    """A hedge behind a low fence. The runner can run through both."""
    rng = Random(2)
    leaves = merge(ball((size, size, size * .9), "leaf", 8, 5).shade(0, 1).move(x, rng.uniform(-.4, 1.2), z)
                   for x, z, size in ((-5.4, 3, 6.4), (0, 3.4, 7.4), (5.4, 3, 6.2), (-2.6, 5, 5), (2.9, 4.9, 5.2)))
    fence = merge(plate([(-.9, 0), (.9, 0), (.9, 3.6), (0, 4.6), (-.9, 3.6)], .5,
                        ("coral", "cream")[i % 2]).rotate(x=90).move((i - 3) * 2.5, -3.2) for i in range(7))
    return leaves + fence.shade(.3, .95) + slat(17.4, .8, "cream").move(0, -2.9, 1.4)


# ---------------------------------------------------------------- roll

def pole(x, height):
    return lathe([(1.5, 0), (1.5, 1), (.6, 1.5), (.6, height), (1.2, height + .4), (1.2, height + 1.4), (0, height + 2.2)], "cream", 8).move(x)


def gate():
    """An awning on thin posts, open up to 10."""
    beam = block((18.4, 3.2, 7.4), "blue", .8).shade(.35, .85).move(z=13.6)
    scallop = [(-1.56, 0), (1.56, 0)] + [(1.56 * cos(pi * a / 6), -2.6 * sin(pi * a / 6) - 1.4) for a in range(7)]
    fringe = merge(plate(scallop, .8, ("cream", "blue")[i % 2]).rotate(x=90).move(-7.8 + 3.12 * i, -1.2, 14) for i in range(6))
    return (pole(8.6, 21.2) + arrow("cream").move(4.6, -1.5, 17.3)).both_sides() + beam + fringe.shade(.4, .8)


def washing():
    """Sheets on a line, which hang down to 10."""
    def sheet(width, low, colour):
        cuts = [(x, .7 * sin(x * 1.3)) for x in [width * (i / 6 - .5) for i in range(7)]]
        return loft([[(x, y - .25, 0), (x, y * 2 - .3, -low), (x, y * 2 + .3, -low), (x, y + .25, 0)] for x, y in cuts],
                    colour).shade(.3, .95)
    line = tube(curve([(-8.6, 0, 21.6), (0, 0, 20.8), (8.6, 0, 21.6)], 6), .28, "cream", 5, side=(0, 1, 0))
    sheets = sheet(9.4, 9.8, "blue").move(-3.2, 0, 21) + sheet(5.4, 10.4, "blue").move(4.9, 0, 21.2)
    pegs = merge(block((.5, 1.4, 1.5), "coral" if i < 0 else "cream").move(x, 0, 20.4) for i, x in enumerate((-7.2, -3.2, .8, 2.9, 6.9)))
    return pole(8.6, 21.2).both_sides() + line + sheets + pegs + arrow("cream", 1.25).move(-3.2, -1.6, 16) \
        + arrow("cream", .8).move(4.9, -1.5, 16)


# ---------------------------------------------------------------- either

def bar():
    """A bar that is higher than a hurdle and lower than a gate. The runner can jump over it or roll under it."""
    post = lathe([(1.7, 0), (1.7, .9), (.8, 1.4), (.8, 15.6), (1.3, 15.9), (1.3, 16.7), (0, 17.4)], "cream", 8).move(8.2)
    return post.both_sides() + stripes(17.6, 2.6, 1.8, "coral", "cream", 1.3).move(0, -.7, 12.6).shade(.4, .95) \
        + block((17.4, 1.7, 2.4), "blue", .4).shade(.3, .8).move(0, -.7, 10.2) \
        + merge(arrow("cream", .55).move(x, -1.5, 11.4) for x in (-5.4, 0, 5.4)) \
        + merge(arrow("coral", .62, up=True).move(x, -.6, 16.4) for x in (-3.6, 3.6))


# ---------------------------------------------------------------- run around

def cross(size=11):
    """The sign for obstacles that the runner can get neither over nor under."""
    return slat(size, 2.2, "cream").move(0, -.1, -1.1).rotate(y=32) + slat(size, 2.2, "cream").move(z=-1.1).rotate(y=-32)


def blocker():
    """Trunks piled higher than a jump."""
    def trunk(width, depth, height, paint, straps):
        return merge([block((width, depth, height), paint, .9).shade(.25, .95),
                      *(block((1.4, depth + .4, height + .3), "brass", .3).move(x) for x in straps)])
    return trunk(15.5, 7, 9.4, "aubergine", (-5, 5)) + trunk(13.2, 6.4, 8.2, "plum", (-3.8, 4.6)).rotate(z=5).move(.4, 0, 9.3) \
        + cross().move(0, -3.8, 13.2)


def wardrobe():
    """A wardrobe that blocks a lane."""
    body = block((15, 7, 18.6), "plum", .6).shade(.15, .9).move(z=1.4) + block((16.6, 8.4, 1.8), "aubergine", .5).shade(.4, .9).move(z=19.8)
    doors = pane(6.6, 14.6, "aubergine", .5, .8, .2, .9, rounded=False).move(3.5, -3.6, 3.4).both_sides()
    feet = ball(2.6, "brass", 6, 4).move(5.8, -2, 1.2).both_sides() + ball(1.1, "brass", 6, 4).move(.9, -4.4, 8).both_sides()
    rope = block((15.6, 7.6, .9), "cream", .2).move(z=6.2)
    return body + doors + feet + rope + cross().move(0, -4.3, 13.4)


def barrels():
    rng = Random(5)

    def barrel(paint):
        profile = [(2.9, 0), (3.35, 1.4), (3.55, 2.4), (3.8, 4.6), (3.55, 6.8), (3.4, 7.8), (2.9, 9.2), (0, 8.6)]
        return lathe(profile, lambda row, _: "brass" if row in (1, 4) else paint, 10).shade(.15, .95)
    low = merge(barrel(("plum", "aubergine")[i % 2]).move(x, y) for i, (x, y) in enumerate(((-4.2, 0), (4.2, .4))))
    return low + barrel("plum").rotate(z=rng.uniform(0, 90)).move(0, .2, 9.3) + cross(9).move(0, -4.2, 13.6)


def light_signal():
    """A light signal on a mast."""
    mast = lathe([(2, 0), (2, 1), (1, 1.8), (.7, 3), (.7, 27)], "plum", 8).shade(.1, .8)
    head = block((4.4, 2.4, 9), "aubergine", .7).shade(.2, .9).move(0, -.6, 17)
    eyes = merge(disc(1.35, .6, colour, 10).move(0, -1.8, z) + disc(1.7, .3, "plum", 10).move(0, -1.75, z)
                 for colour, z in (("ember", 23.4), ("lamp", 19.8)))
    hood = merge(plate([(-1.8, 0), (1.8, 0), (1.4, 1.6), (-1.4, 1.6)], .3, "plum").rotate(x=180).move(0, -1.8, z) for z in (25.2, 21.6))
    return mast + head + eyes + hood + lathe([(1, 27), (1.3, 28), (0, 29)], "brass", 8)


def power_box():
    """A power box. A runner who bumps into it gets a shock."""
    body = block((9, 6, 11), "bottle", .8).shade(.1, .9).move(z=1) + block((10.2, 7, 1.4), "plum", .4).shade(.4, .9).move(z=11.8) \
        + block((8, 5, 1), "iron")
    bolt = plate([(.6, 3.4), (-1.8, -.4), (-.3, -.4), (-.8, -3.4), (1.8, .8), (.3, .8), (1.6, 3.4)], .4,
                 "cream").rotate(x=90).move(0, -3, 6.6)
    vents = merge(block((5.4, .4, .5), "iron").move(0, -3, z) for z in (1.9, 2.8))
    coil = merge(lathe([(1.1, 0), (1.4, .5), (1.1, 1)], "cream", 8).move(x, 0, 13.2 + i) for x in (-2.4, 2.4) for i in range(2))
    return body + bolt + vents + coil + ball(1.4, "ember", 6, 4).move(-2.4, 0, 15.6) + ball(1.4, "ember", 6, 4).move(2.4, 0, 15.6)


# ---------------------------------------------------------------- kicked aside

def dustbin():
    """A dustbin, which flies off when the runner touches it."""
    body = lathe([(2.4, 0), (3, 6.6), (3.3, 6.8), (3.3, 7.4), (0, 7.4)], "steel", 12).shade(.1, .9)
    lid = lathe([(3.5, 0), (3.4, .8), (1.6, 1.8), (.6, 2), (.6, 2.6), (0, 2.7)], "silver", 12).shade(.3, 1).rotate(x=-9).move(0, .3, 7.6)
    return body + lid + merge(block((.5, .4, 5), "iron").move(0, -2.9, .8).rotate(z=60 * i) for i in range(6)) \
        + ball(1.6, "pistachio", 6, 4).move(1.8, -2, 7.8)


def toy_ball():
    return ball(5, "cream", 12, 8).paint(lambda p: ("teal", None)[int((p.x > 0) == (p.y > 0))]).shade(.15, 1).rotate(x=24, y=18).move(z=2.5)


# ---------------------------------------------------------------- the models, with their colliders

def pass_trigger(tag, low, high, depth=10):
    """The space above or below an obstacle. When the runner is in it, the obstacle counts as passed."""
    return Box((0, 0, (low + high) / 2), (17, depth, high - low), tag, "collider", trigger=True, layer="Default")


def solid_box(name, low, high, depth, tag="HitBarrier", width=17):
    return Box((0, 0, (low + high) / 2), (width, depth, high - low), tag, name)


def trigger_box(name, width, height, depth):
    return Box((0, 0, height / 2), (width, depth, height), "", name, trigger=True)


# A runner only trips over a box that begins at the ground. So the box of a hurdle begins at the height of its plank.
MODELS = {
    "hurdle": thing(hurdle, boxes=(solid_box("blocker_jump", 4, 7.2, 2), pass_trigger("JumpBarrier", 7.5, 40))),
    "fruit_crates": thing(fruit_crates, boxes=(solid_box("blocker_jump", 4, 7.2, 6), pass_trigger("JumpBarrier", 7.5, 40))),
    "flower_bed": thing(flower_bed, boxes=(solid_box("flower_bed", 0, 6, 6, "HitFlowerBed"),)),
    "flower_bed_2": thing(lambda: flower_bed(7), boxes=(solid_box("flower_bed", 0, 6, 6, "HitFlowerBed"),)),
    "bush": thing(bush, boxes=(trigger_box("bush", 16, 6, 5),)),
    "gate": thing(gate, boxes=(solid_box("blocker_roll", 10.2, 21, 3.4), pass_trigger("RollBarrier", 0, 10))),
    "washing": thing(washing, boxes=(solid_box("blocker_roll", 10.2, 21, 2), pass_trigger("RollBarrier", 0, 10))),
    "bar": thing(bar, boxes=(solid_box("blocker_standard", 10.2, 15, 2), pass_trigger("RollBarrier", 0, 10), pass_trigger("JumpHighBarrier", 15.5, 40))),
    "blocker": thing(blocker, boxes=(solid_box("blocker_standard", 0, 17.5, 7),)),
    "wardrobe": thing(wardrobe, boxes=(solid_box("blocker_standard", 0, 21.5, 8),)),
    "barrels": thing(barrels, boxes=(solid_box("blocker_standard", 0, 18.5, 7.5),)),
    "dustbin": thing(dustbin, boxes=(trigger_box("dustbin", 6, 9, 6),)), "toy_ball": thing(toy_ball, boxes=(trigger_box("toy_ball", 5, 5, 5),)),
    "light_signal": thing(light_signal, boxes=(trigger_box("lightSignal", 4, 28, 3),)),
    "power_box": thing(power_box, boxes=(trigger_box("powerbox", 9, 12, 6),)),
}
