"""The inside of the great station: a chequered floor, crowded platforms, glass vaults, clocks, and the express."""
from dataclasses import replace
from math import cos, radians, sin
from random import Random

import obstacles
import track
import vehicles
from houses import front, remove_back_faces
from model import Model, Node
from obstacles import arrow, cross, pole
from outskirts import FAR, quad
from shape import Part, ball, block, curve, disc, extrude, lathe, loft, merge, pane, plate, ring, tube
from street import luggage
from track import LANE, TILE, strip

HALF, EAVES, RISE = 50, 44, 42               # the vault's half width, lower edge and rise; runners fly above it
GLAZED = 56                                  # degrees from the eaves; above that, it is open for runners who take off
IRON = "teal"


def on_vault(degrees, inset=0.0):
    """Returns the point (x, z) of the vault's cross-section at this angle."""
    return (HALF - inset) * cos(radians(degrees)), EAVES + (RISE - inset) * sin(radians(degrees))


def iron_bar(points, radius, colour):
    """An iron bar through points (x, z)."""
    return tube([(x, 0, z) for x, z in points], radius, colour, 4, side=(0, 1, 0), caps=(False, False))


def dial(radius, marks=12):
    """The lit face of a clock, which always shows five to twelve."""
    def hand(width, length, angle, out, start=0.0):
        return front(width * radius, length * radius, "ink", out, 0, [(width * radius * .3, length * radius), (-width * radius * .3, length * radius)]) \
            .move(z=start * radius).rotate(y=angle)
    face = Part([(x, -1.3, z) for x, z in ring(radius * .84, radius * .84, 16)], [(list(range(16)), "lamp")]).shade(.5, 1)
    rim = lathe([(radius, 0), (radius, 1.2), (0, 1.2)], "brass", 16, caps=(False, False)).rotate(x=90)
    return rim + face + hand(.16, .6, -3, 1.6, -.1) + hand(.12, .8, -32, 1.7, -.1) \
        + merge(hand(.07, .13, 360 * i / marks, 1.5, .66) for i in range(marks))


def clock(radius, marks=12):
    """A clock with a face in front and one at the back."""
    return dial(radius, marks) + dial(radius, marks).rotate(z=180)


# ---------------------------------------------------------------- the hall

def ground(c):
    """Diamonds of marble between bands of green."""
    def diamond(x, y):
        return Part([(x, y, .8), (x + 4.4, y + 5, .8), (x, y + 10, .8), (x - 4.4, y + 5, .8)], [([0, 1, 2, 3], c["mown"])]).shade(.52, .52)
    lanes = merge(strip(x, 18, .7, c["bed"], slope=.2, low=.5, light=.5)
                  + merge(diamond(x + side, y) for side in (-4.4, 4.4) for y in range(0, TILE, 10)) for x in (-LANE, 0, LANE))
    between = merge(strip(x, 4, .3, c["ground"], low=.5, light=.5) for x in (-10, 10))
    return (lanes + between + merge(track.sides(c, True))).move(z=-.7)


def glazing(colours):
    """The glass vault above one bay, which is visible from below and from above."""
    def at(x, degrees, inset=0.0):
        across, z = on_vault(degrees, inset)
        return x, across - HALF, z
    steps = [GLAZED * i / 4 for i in range(5)]
    quads = [([at(x, low), at(x + 10, low), at(x + 10, high), at(x, high)], colours[(row + x // 10) % len(colours)])
             for row, (low, high) in enumerate(zip(steps, steps[1:])) for x in range(-20, 20, 10)]
    glass = merge(Part(points[::order], [([0, 1, 2, 3], colour)]) for points, colour in quads for order in (1, -1)).shade(.35, .9)
    bars = merge(tube([at(x, step) for step in steps], radius, IRON, 4, caps=(False, False)) for x, radius in ((-20, 1.3), (0, .6)))
    purlins = merge(tube([at(x, step) for x in range(-20, 21, 10)], .8, IRON, 3, side=(0, 0, 1), caps=(False, False)) for step in steps[2::2])
    return glass + bars + purlins


def arched(width, height, colour, out):
    half = width / 2
    return front(width, height, colour, out, top=[(half * cos(radians(a)), height - half + half * sin(radians(a))) for a in range(0, 181, 30)])


def bay(c, wall, cloth, glass, sign):
    """A pier, a shop under its awning, a high window, and the glass above them."""
    masonry = block((TILE, 4, EAVES), wall).shade(.1, .8).move(y=2) + block((TILE + .2, 5, 2.2), c["trim"]).move(0, 0, EAVES - 2)
    pier = lathe([(3, 0), (3, 6), (1.9, 7.5), (1.7, EAVES - 7), (3.6, EAVES - 2), (3.6, EAVES)], IRON, 8, caps=(False, False)) \
        .paint(lambda p: "brass" if 6 < p.z < 8 or p.z > EAVES - 7 else None).shade(.2, .9).move(-20, -2)
    window = arched(26, 21, c["trim"], .3).move(z=20) + arched(22, 18, "window", .6).move(z=21) \
        + merge(front(.9, 16, IRON, .9, .1).move(x, 0, 21) for x in (-4, 4))
    awning = loft([[(x, -6, 14), (x, 0, 18.5), (x, 0, 15.5), (x, -6, 12.6)] for x in range(14, -15, -4)],
                  lambda row, _: (cloth, "cream")[row % 2]).shade(.4, .9)
    shop = front(26, 10, "window", .4).move(z=4) + block((27, 3, 5), "leather").move(y=-1.5)
    return remove_back_faces(masonry) + pier + window + awning + shop + sign().rotate(z=90).move(-20, -10, 31) + glazing(glass) \
        + tube([(-20, -2, 37), (-20, -15, 37)], .5, "brass", 4)


def banner(colour):
    def make():
        cloth = plate([(-4, 6), (-4, -8), (0, -12), (4, -8), (4, 6)], .6, colour).rotate(x=90).move(y=.3).shade(.2, .9)
        badge = disc(2.4, .8, "cream", 8)
        return cloth + badge + badge.copy().rotate(z=180)
    return make


def small_clock():
    return clock(5.4, 4)


AMBER, JADE = ("window", "lamp"), ("crystal", "lamp", "window")
BAYS = (("brick", "bottle", AMBER, small_clock), ("cream", "raspberry", AMBER, banner("raspberry")),
        ("brick", "marmalade", JADE, banner("marmalade")), ("brick", "grape", AMBER, banner("raspberry")),
        ("cream", "teal", JADE, small_clock), ("brick", "raspberry", AMBER, banner("grape")))


def rib():
    """A lattice arch from eaves to eaves, with lamps."""
    angles = range(0, 181, 12)
    lattice = iron_bar([on_vault(a, 5 * (i % 2)) for i, a in enumerate(range(0, 181, 6))], .5, "brass")
    lamps = merge(ball(3.4, "lamp", 6, 4).move(x, 0, z) for x, z in (on_vault(a, 7.5) for a in (30, 54, 126, 150)))
    return (iron_bar([on_vault(a) for a in angles], 1.3, IRON) + iron_bar([on_vault(a, 5) for a in angles], .9, IRON)).shade(.3, .9) + lattice + lamps


def bare_rib():
    return iron_bar([on_vault(a) for a in range(0, 181, 12)], 1.3, IRON)


def great_clock():
    """A large clock at the top of its own arch, behind the stage."""
    scrolls = iron_bar([(11 + 4.5 * cos(a / 2) * (1 - a / 22) + 4, 73 + 4.5 * sin(a / 2) * (1 - a / 22)) for a in range(16)], .6, "brass")
    return bare_rib() + clock(12).move(z=76) + scrolls.both_sides()


def over_the_platforms(make):
    """An arch with a thing on each side. Over the lanes, the camera would hit it when the runner takes off."""
    return bare_rib() + merge(make().move(x, 0, 56) + iron_bar([(x, 62), (x, 75)], .7, "brass") for x in (-33, 33))


def clocks():
    return over_the_platforms(lambda: clock(9.5, 4))


def departures():
    """Two departure boards."""
    rng = Random(2)

    def board():
        lines = merge(front(width, 1.8, colour, 1.3, .1).move(x, 0, row * 3.2 - 5.7) for row in range(4)
                      for x, width, colour in ((-3, rng.uniform(6, 10), "window"), (5.5, 4, rng.choice(("ember", "crystal")))))
        frame = merge(block((20, 2.6, 1.3), "brass").move(z=z) for z in (-8.3, 7))
        return block((19, 2, 15), "ink", .5).move(z=-7.5) + frame + lines + lines.copy().rotate(z=180)
    return over_the_platforms(board)


def sunbeams():
    """Sunbeams that fall from the top of the vault onto a platform. They stay out of the camera's way."""
    def beam(y):
        sheet = Part([(x + width * k, y, z) for x, width, z in ((14, 4, 86), (30, 6.4, 44), (46, 8.8, 2)) for k in (-1, 0, 1)],
                     [([i, i + 3, i + 4, i + 1], "window") for i in (0, 1, 3, 4)])
        sheet.tones = [0, .6, 0, 0, .45, 0, 0, .1, 0]
        return sheet
    return {"beams": Node(beam(0) + beam(22).move(x=5), material="glow")}


def roofs(c):
    """The roofs of the neighbouring halls, which runners see when they fly."""
    def hall(x):
        section = [(x + 44 * cos(radians(a)), EAVES + 26 * sin(radians(a))) for a in range(0, 181, 30)]
        return loft([[(px, y, z) for px, z in reversed(section)] for y in (-20, -17, -7, 7, 20)],
                    lambda row, side: IRON if row == 0 else ("mint", "window", "cascade")[min(side, 5 - side) % 3], (False, False)).shade(.3, .9)
    return (merge(hall(x) for x in (98, 190, 282)) + quad(HALF, FAR, -TILE / 2, TILE / 2, "bottle", EAVES)).both_sides()


# ---------------------------------------------------------------- on the platforms

def traveller(rng):
    coat, hat = rng.choice(("raspberry", "marmalade", "grape", "navy", "lemon", "mint", "lilac")), rng.choice(("soot", "leather", "cream"))
    body = lathe([(2.5, 0), (2.7, 3), (1.5, 8.4)], coat, 6, caps=(False, False)).shade(.1, .9)
    head = ball(4.6, rng.choice(("peach", "honey", "chestnut", "porcelain")), 6, 4).move(z=10.2)
    top = lathe([(3.2, 11.5), (1.9, 11.9), (1.8, rng.uniform(13.2, 15.4))], hat, 6)
    case = block((1.4, 3.6, 2.8), rng.choice(("leather", "kraft"))).move(3.2, 0, 1.6)
    return (body + head + top + case).scale(rng.uniform(.8, 1.08)).rotate(z=rng.uniform(0, 360))


def crowd(seed):
    rng = Random(seed)
    return merge(traveller(rng).move(x + rng.uniform(-1, 1), y) for x, y in ((-10, -1), (-4, 3), (1, -2), (7, 2.5), (11, -1.5)))


def globes():
    post = lathe([(1.8, 0), (1.6, 2), (.6, 3.4), (.5, 21)], "bottle", 6, caps=(False, False)).shade(.2, .9)
    arm = tube(curve([(0, 0, 16), (0, 3, 15.4), (0, 4.4, 18)], 3), .4, "brass", 4) + ball(3.6, "lamp", 7, 4).move(0, 4.4, 19.4)
    return post + arm + arm.copy().rotate(z=180) + ball(4.4, "lamp", 7, 5).move(z=23)


def palm():
    tub = lathe([(2.4, 0), (3.4, 4.4), (2.8, 4.6), (0, 4)], "brass", 8)
    frond = tube(curve([(0, 0, 17), (3.4, 0, 20.4), (7, 0, 19.4), (9, 0, 15)], 4), [.4, 1.6, 2, 1.4, .1], "leaf", 4, .2, (0, 1, 0)).shade(.2, 1)
    return tub + tube([(0, 0, 4), (.5, 0, 11), (0, 0, 17.4)], .8, "timber", 5) + merge(frond.copy().rotate(z=60 * i + 15) for i in range(6))


# ---------------------------------------------------------------- in the lanes

def suitcases():
    """A row of suitcases, as high as a hurdle."""
    def case(width, height):
        return block((width, 3, height), "coral", .6).shade(.3, .95) + block((1, 3.3, height + .15), "cream").move(width * .27).both_sides() \
            + iron_bar([(-1, height), (-.8, height + 1), (.8, height + 1), (1, height)], .3, "leather")
    return case(6.4, 6.6).rotate(z=6).move(-5.6) + case(4.4, 5.8).move(.1, -.3) + case(6.2, 6.8).rotate(z=-5).move(5.6)


def platform_sign():
    """A sign to roll under: it is open up to 10."""
    board = block((18.4, 2.4, 8.6), "blue", .7).shade(.35, .85).move(z=11.4) + block((18.8, 2.8, 1), "cream", .3).move(z=10.8)
    return (pole(8.6, 20) + arrow("cream", 1.1).move(4.6, -1.2, 15.6)).both_sides() + board + dial(3.2, 4).move(0, -.2, 21.4)


def trolley():
    """A porter's trolley, with luggage that is too high to jump over."""
    load = block((15, 7, 7.4), "aubergine", .8).shade(.2, .9).move(z=3) + block((13, 6.4, 6.6), "plum", .8).shade(.3, .95).move(z=10.4) \
        + lathe([(2.8, 17), (2.8, 19.4), (3.1, 19.4), (3.1, 20.2), (0, 20.2)], "plum", 10).move(-2.4)
    hoop = iron_bar([(8, 2), (8, 17), *((8 * cos(radians(a)), 17 + 5.4 * sin(radians(a))) for a in range(30, 151, 30)), (-8, 17), (-8, 2)], .6, "brass")
    return load + hoop + block((17, 8, 1.2), "brass", .3).move(z=1.9) + ball(2.4, "iron", 6, 4).move(6, -2.6, 1.2).both_sides() \
        + cross().move(0, -3.9, 10.4)


def ticket_booth():
    body = block((15, 7, 17), "plum", .6).shade(.15, .9) + block((17.4, 9, 4.4), "aubergine", .4, .5).shade(.3, .9).move(z=17)
    return body + pane(9, 4.6, "window", .4, 1.6, rounded=False).move(0, -3.5, 11.4) + block((11, 2, .8), "brass").move(0, -4, 10.6) \
        + cross(10).move(0, -3.9, 5.6) + ball(2.2, "brass", 6, 4).move(z=22)


def express():
    """A steam engine with the size of a wagon."""
    barrel = [(x, z + 14.6) for x, z in ring(7.4, 7.8, 14)]
    boiler = extrude(barrel, [(y, 1, 1, 0) for y in (-27, -20, -18.6, -10, -8.6, 0, 1.4, 12)], lambda row, _: ("plum", "brass")[row % 2]).shade(.05, .9)
    cab = extrude(vehicles.SECTION, [(y, 1, 1, 0) for y in (11, 20, 29)], "aubergine").shade(.1, .8).paint(lambda p: "cream" if p.z > 20.4 else None)
    chimney = lathe([(2, 21), (2, 23.6), (3.4, 25.4), (3.4, 26.4), (0, 26)], lambda row, _: "brass" if row == 2 else "aubergine", 10).move(y=-22)
    dome = ball((5.4, 5.4, 6), "brass", 8, 5).move(0, -4, 22)
    plough = loft([[(-8, -27, z), (0, -27 - out, z), (8, -27, z)] for z, out in ((.8, 5), (6, 1))], "brass").shade(.1, .9)
    face = disc(7, 1.6, "aubergine", 14).move(z=14.6) + dial(4.6, 4).move(0, -1.2, 15.4) + vehicles.lamps(5, 7.8, 1.75).move(y=-1.4)
    return boiler + cab + chimney + dome + plough + face.move(y=-27) + vehicles.beam(16.4, 2, "aubergine", 28).move(z=5.6) \
        + vehicles.wheels((-18, -7, 4, 20), 7, 4.4, "raspberry", 10) + vehicles.windows((20,), 7.8, 12.2, 9, 6)


def podium():
    """The stage: a clock that lies on its back."""
    return lathe([(10.4, 0), (10.4, .8), (9.4, 1.2), (9.4, 2.3)], lambda row, _: ("brass", "brass", IRON)[row], 24) + dial(10.2).rotate(x=-90).move(z=2.1)


def models(c):
    """Returns the models. Things in a lane have the colliders and limits of the things that they replace."""
    return {"ground": Model(lambda: ground(c), 1500, occlusion_distance=0), "outskirts_0": Model(lambda: roofs(c), 600, occlusion_distance=0),
            **{f"house_{n}": Model(lambda record=record: bay(c, *record), 1100, occlusion_distance=6) for n, record in enumerate(BAYS)},
            **{make.__name__: Model(make, 900, occlusion_distance=0) for make in (rib, great_clock, clocks, departures, sunbeams)},
            **{make.__name__: Model(make, 900) for make in (globes, palm, luggage)},
            **{f"crowd_{n}": Model(lambda n=n: crowd(n), 600, occlusion_distance=4) for n in range(3)},
            "suitcases": replace(obstacles.MODELS["hurdle"], make=suitcases),
            "platform_sign": replace(obstacles.MODELS["gate"], make=platform_sign),
            "trolley": replace(obstacles.MODELS["blocker"], make=trolley),
            "ticket_booth": replace(obstacles.MODELS["wardrobe"], make=ticket_booth),
            "engine": replace(vehicles.MODELS["train"], make=express),
            "express": replace(vehicles.MODELS["train_moving"], make=vehicles.with_lights(express, 5, 29, 7.8, 1.75))}
