"""Everything that players collect. Only coins are gold, and only the other pickups are magenta.

A pickup has two nodes: `item` floats at chest height and spins around its own middle, and `ring` stays below it. Things
that the runner wears, holds or unpacks consist of the item alone.
"""
from math import cos, pi, sin
from random import Random

from letters import LETTERS, letter
from model import Box, Model, Node
from shape import ball, block, curve, disc, lathe, loft, merge, plate, ring, tube

HANG = 8                                     # the height of an item's middle


# ---------------------------------------------------------------- gold

def star(radius=1.35, thickness=.3, colour="lamp", inner=.46):
    edge = [(-r * sin(pi * i / 5), r * cos(pi * i / 5)) for i in range(10) for r in [(radius, radius * inner)[i % 2]]]
    return loft([[(x, y, z) for x, y in edge] for z in sorted({0, thickness})], colour, (False, True))


def coin():
    """A golden postmark: scalloped edge, sunk face, a star."""
    def edge(radius, z):
        return [((radius - .22 * (i % 2)) * cos(pi * i / 10), (radius - .22 * (i % 2)) * sin(pi * i / 10), z) for i in range(20)]
    colours = ("gold_rim", "gold", "gold_rim", "gold")
    half = loft([edge(2.7, 0), edge(2.6, .42), edge(2.0, .42), edge(1.9, .22), [(0, 0, .22)]], lambda row, _: colours[row], (False, False))
    front = (half + star().move(z=.2)).rotate(x=90)
    return (front + front.copy().rotate(z=180)).shade(.3, .9).move(z=3.2)


def coin_far():
    """A simpler coin for the distance, where the details of its edge and face would be smaller than a pixel."""
    back, edge = ([(x, y, z) for x, y in ring(2.66, 2.66, 10)] for z in (-.36, .36))
    front = (loft([edge], "gold", (False, True)) + star(thickness=0).move(z=.52)).rotate(x=90)
    return (loft([back, edge], "gold_rim", (False, False)).rotate(x=90) + front + front.copy().rotate(z=180)).shade(.3, .9).move(z=3.2)


def coin_bag():
    """A bag of coins."""
    sack = lathe([(2.6, -4), (3.9, -3), (4.2, -1), (3.4, 1.2), (1.8, 2.4), (1.7, 2.9)], "kraft", 12).shade(.1, .95)
    frill = loft([[(x * (1.1 + .22 * (i % 2)), y * (1.1 + .22 * (i % 2)), z) for i, (x, y) in enumerate(ring(r, r, 12))]
                  for r, z in ((1.7, 2.9), (2.6, 4.4), (1.9, 4.2))],
                 "paper").shade(.4, 1)
    cord = lathe([(2.0, 2.3), (2.2, 2.7), (2.0, 3.1)], "magenta", 12, caps=(False, False))
    mark = (disc(2.1, .5, "gold", 14) + star(1.5, .4).rotate(x=90).move(0, -.5)).move(0, -3.9, -1)
    spill = merge(disc(1.5, .5, "gold", 10).rotate(x=tilt).move(x, y, 4.6) for x, y, tilt in ((-.9, -.4, 60), (1, .2, 30), (.1, .8, 75)))
    return sack + frill + cord + spill + (mark + mark.copy().rotate(z=180)).shade(.3, .9)


# ---------------------------------------------------------------- magenta: power-ups

def magnet():
    bow = tube([(3 * cos(pi * i / 8), 0, -3 * sin(pi * i / 8)) for i in range(9)], 1.25, "magenta", 8, side=(0, 1, 0))
    pole = tube([(3, 0, 0), (3, 0, 1.6)], 1.25, "magenta", 8) + tube([(3, 0, 1.6), (3, 0, 3.4)], 1.3, "white", 8)
    return (bow + pole.both_sides()).rotate(y=-18).shade(.3, 1)


def key():
    circle = [(2 * sin(pi * i / 6), 0, 4.6 - 2 * cos(pi * i / 6)) for i in range(13)]
    bow = tube(circle, .75, "magenta", 8, side=(0, 1, 0), caps=(False, False))
    stem = block((1.3, 1.3, 6), "magenta", .3).move(z=-3.2) + block((2.6, 1.2, 1.2), "white", .3).move(1.4, 0, -3) \
        + block((2, 1.2, 1.2), "white", .3).move(1.2, 0, -.8)
    return (bow + stem).rotate(y=14).shade(.3, 1)


def jetpack():
    """Two fat bottles. When worn, the front of the jetpack is against the runner's back."""
    bottle = lathe([(1.0, -4), (1.5, -3.2), (1.1, -2.9)], "iron", 10) \
        + lathe([(1.7, -3), (2.1, -2.2), (2.1, .6), (2.1, 1.8), (1.7, 3.2), (.8, 4), (0, 4.2)],
                lambda row, _: ("magenta", "magenta", "white", "magenta", "magenta", "magenta")[row], 10)
    flame = lathe([(0, -6), (.9, -4.6), (.7, -4)], "lamp", 8, caps=(False, True)) \
        + lathe([(0, -6.6), (1.25, -4.8), (1, -4)], "ember", 8, caps=(False, True)).move(0, .2)
    return (bottle.shade(.3, 1) + flame).move(2.2).both_sides() + block((2.4, 1.6, 3.4), "white", .3).move(0, 0, -1.4)


def shoe():
    """A boot on a spring."""
    upper = ball((3.2, 5.4, 3), "magenta", 9, 5).move(0, -.9, 1.5) \
        + lathe([(1.45, .8), (1.35, 3.6), (1.6, 4.2), (1.3, 4.2)], "magenta", 9).move(0, .7)
    laces = merge(block((1.9, .5, .4), "white").rotate(x=-36).move(0, -1.5 - .6 * i, 3.0 - .42 * i) for i in range(3))
    sole = loft([[(x, y - .7, z) for x, y in ring(1.75, 3, 12)] for z in (-.2, .7)], "white")
    spring = tube([(1.2 * cos(i * pi / 3), 1.2 * sin(i * pi / 3) - .4, -2.6 + i * .19) for i in range(13)], .26, "silver", 4,
                  side=(0, 0, 1))
    return (upper.shade(.25, 1) + laces + sole.shade(.5, 1) + spring)


def super_shoes():
    return (shoe().rotate(z=14).move(2.1, 0, -.6) + shoe().rotate(z=-14).move(-2.1, .4, -.6))


def worn_shoe():
    """The super shoe as the runner wears it. It hides the runner's own shoe, and is low enough for the ankle to bend.

    The foot stands at the origin, so the spring sinks into the ground or the board, and is visible at each step.
    """
    upper = ball((2.1, 3.3, 2.7), "magenta", 10, 6).map_points(lambda p: (p.x, p.y - .5, max(p.z, 0) + .4)) \
        + lathe([(.96, .5), (.96, 1.45), (1.08, 1.64), (.96, 1.74), (.5, 1.5)], "magenta", 10, caps=(False, True)).move(y=.14)
    laces = merge(block((1.2, .34, .26), "white").rotate(x=-38).move(0, -.95 - .42 * i, 1.66 - .24 * i) for i in range(3))
    sole = loft([[(x, y - .5, z) for x, y in ring(1.12, 1.75, 12)] for z in (-.06, .5)], "white")
    spring = tube([(.75 * cos(i * pi / 3), .75 * sin(i * pi / 3) - .4, -.85 + i * .09) for i in range(10)], .2, "silver", 4, side=(0, 0, 1))
    return upper.shade(.25, 1) + laces + sole.shade(.5, 1) + spring


def multiplier():
    """Twice the score, on a seal."""
    seal = plate([(r * cos(pi * i / 12), r * sin(pi * i / 12)) for i in range(24) for r in [(4.9, 4.3)[i % 2]]], 1.4, "magenta",
                 .3).rotate(x=90).move(0, .7)
    digits = letter("x2", "white", .62, 4).scale(.82, .6, .82).move(-.1, -.9)
    return seal.shade(.25, .95) + digits + digits.copy().rotate(z=180)


def score_booster():
    """A bolt of lightning."""
    halves = [(1.6, 5), (-2.9, -.8), (.3, -.8)], [(-1.6, -5), (2.9, .8), (-.3, .8)]
    return merge(plate(half, 1.4, "gold", .25) for half in halves).rotate(x=90).move(0, .7).shade(.3, 1)


def pogo_stick():
    """A pogo stick with a spring, a footrest and a handlebar."""
    spring = tube([(1.05 * cos(i * pi / 3), 1.05 * sin(i * pi / 3), -4.8 + i * .16) for i in range(21)], .3, "silver", 5, side=(0, 0, 1))
    pole = tube([(0, 0, -1.6), (0, 0, 4.4)], .75, "magenta", 8) + ball((2, 2, 1.4), "magenta", 8, 5).move(z=-5.2)
    bars = tube([(-2.8, 0, 4.8), (2.8, 0, 4.8)], .55, "white", 7, side=(0, 1, 0)) \
        + tube([(-2.3, 0, -1.4), (2.3, 0, -1.4)], .6, "white", 7, side=(0, 1, 0))
    grips = ball((1.6, 1.5, 1.5), "magenta", 8, 5).move(2.9, 0, 4.8).both_sides()
    return (spring + pole + bars + grips).rotate(y=-12).shade(.3, 1)


def board():
    """A board that stands on its tail."""
    deck = plate([(x * 1.9, y * 4.8) for x, y in ring(1, 1, 18, 2.6)], .9, "magenta", .25).rotate(x=90).move(0, .45)
    stripes = plate([(x * .5, y * 4.1) for x, y in ring(1, 1, 10, 2.6)], .3, "white").rotate(x=90).move(0, -.4)
    marks = star(1.3, .3, "magenta").rotate(x=90).move(0, -.65, .4)
    lights = lathe([(.9, 0), (1.2, .5), (.7, .9)], "lamp", 10).rotate(x=-90).move(0, .5, 2.6)
    return (deck.shade(.3, 1) + stripes + marks + lights + lights.copy().move(z=-5.2)).rotate(y=16)


def mystery_box():
    """A box with a question mark and a bow."""
    side = letter("?", "white", .62, 4).scale(.78, .5, .78).move(0, -3.1)
    box = block((6, 6, 6), "magenta", .5).shade(.2, .9).move(z=-3) + block((6.5, 6.5, 1.3), "white", .3).move(z=1.9)
    bow = merge(tube(curve([(0, 0, 3), (1.2 * s, 0, 4.6), (2.8 * s, 0, 4.4), (0, 0, 3)], 7), .42, "white", 5, side=(0, 1, 0))
                for s in (-1, 1))
    return box + bow + side + side.copy().rotate(z=180)


def headstart():
    """A rocket."""
    body = lathe([(1.2, -3.6), (2.1, -2), (2.3, .4), (1.9, 2.4), (1, 4.2), (0, 5.2)],
                 lambda row, _: ("iron", "white", "white", "magenta", "magenta")[row], 12)
    fin = plate([(0, 0), (2.6, -2.4), (2.4, -4), (0, -2.8)], .5, "magenta").rotate(x=90).move(1.7, .25, -.4)
    eye = disc(1.1, .4, "magenta", 10).move(0, -2, .2) + disc(.75, .6, "sky", 10).move(0, -2, .2)
    flame = lathe([(0, -7), (1.2, -4.6), (.9, -3.6)], "ember", 8, caps=(False, True))
    return (body.shade(.3, 1) + merge(fin.copy().rotate(z=90 * i + 45) for i in range(4)).shade(.3, 1) + eye + eye.copy().rotate(z=180)
            + flame).rotate(y=20)


# ---------------------------------------------------------------- magenta: tokens and letters

def daily_letter(name):
    """One letter of the word of the day."""
    return letter(name, "magenta", 1.05, 7).scale(1.15).shade(.3, 1)


def season_token():
    """A ticket for the season."""
    def notch(x, z, start):
        return [(x + .8 * cos(pi * (start + i / 4)), z + .8 * sin(pi * (start + i / 4))) for i in range(5)]
    shape = [(-4.4, -2.5), (4.4, -2.5), *notch(4.4, 0, .5)[::-1], (4.4, 2.5), (-4.4, 2.5), *notch(-4.4, 0, -.5)[::-1]]
    card = plate(shape, .9, "magenta").rotate(x=90).move(0, .45).shade(.3, 1)
    face = star(1.9, .35, "white").rotate(x=90).move(0, -.4) \
        + merge(block((.35, .3, .7), "white").move(2.9, -.55, z) for z in (-1.9, -.7, .5, 1.7))
    return (card + face + face.copy().rotate(z=180)).rotate(y=-14)


def envelope():
    """A sealed letter."""
    paper = block((8.4, 1.1, 5.8), "white", .25).shade(.4, 1).move(z=-2.9)
    flap = plate([(-4, 2.7), (4, 2.7), (0, -.7)], .3, "rose").rotate(x=90).move(0, -.5)
    seal = disc(1.5, .6, "magenta", 12).move(0, -.8, -.4)
    return (paper + flap + flap.copy().rotate(z=180) + seal + seal.copy().rotate(z=180)).rotate(y=12)


def parcel():
    bands = block((6.3, 1.5, 5.7), "magenta", .1) + block((1.5, 6.3, 5.7), "magenta", .1)
    bow = ball((3, 1.6, 2), "magenta", 8, 4).rotate(y=-25).move(1.5, 0, 6.4).both_sides()
    return (block((6, 6, 5.4), "sky", .3).move(z=.15) + bands + bow).shade(.3, 1).move(z=-3.6)


def ice_cream():
    cone = lathe([(0, -5.4), (2.3, .2)], "straw", 10)
    return cone.shade(.2, 1) + ball(5.2, "mint", 10, 6).shade(.3, 1).move(z=1.2) + ball(3.8, "magenta", 10, 6).shade(.3, 1).move(z=4)


def cherries():
    fruit = ball(4.6, "raspberry", 10, 6).shade(.3, 1).move(2.3, 0, -2.2)
    stalk = tube([(2.3, 0, -.2), (1.7, 0, 2.2), (0, 0, 4.2)], .4, "hedge", 5, side=(0, 1, 0))
    return (fruit + stalk).both_sides() + ball((4, 1, 1.9), "leaf", 8, 4).rotate(y=-15).move(2, 0, 4.5)


def balloon():
    skin = lathe([(.8, -2.9), (.4, -2.3), (2.3, -.6), (3.4, 1.6), (3.1, 3.6), (1.8, 5), (0, 5.4)], "magenta", 12)
    return skin.shade(.3, 1) + tube([(0, 0, -2.8), (.6, 0, -3.9), (-.4, 0, -5), (.2, 0, -6)], .28, "white", 5, side=(0, 1, 0))


def drum():
    body = lathe([(3.6, -1.7), (3.6, 1.7)], lambda _, side: "white" if side % 2 else "blue", 12, caps=(False, False))
    rim = lathe([(3.9, 0), (3.9, .9)], "magenta", 12)
    skin = lathe([(3.3, 2.6), (3.3, 2.75)], "cream", 12)
    return (body + rim.copy().move(z=1.7) + rim.move(z=-2.6) + skin).shade(.3, 1).rotate(y=20)


# The week's collectibles. There are three themes with two kinds each: the post, the market and the fair.
WEEKLY = (envelope, parcel, ice_cream, cherries, balloon, drum)


def bracelet():
    beads = [(3.5 * cos(2 * pi * i / 12), 3.5 * sin(2 * pi * i / 12)) for i in range(12)]
    return merge(ball(2 if i % 3 else 2.6, "magenta" if i % 3 else "white", 7, 4).shade(.2, 1).move(x, 0, z)
                 for i, (x, z) in enumerate(beads))


def headset():
    band = tube([(3.2 * cos(pi * i / 8), 0, 3.4 * sin(pi * i / 8)) for i in range(9)], .7, "magenta", 7, side=(0, 1, 0)).shade(.4, 1)
    cup = (lathe([(2, 0), (2, 1), (1.5, 1.6), (0, 1.6)], "magenta", 12)
           + lathe([(1.5, -.9), (1.7, 0)], "white", 12)).rotate(y=90).shade(.3, 1).move(3.2, 0, -.8)
    return band + cup.both_sides()


def lollipop():
    curl = tube([(r * cos(a), 0, r * sin(a)) for i in range(25) for a in [i * pi / 5] for r in [.25 + i * .135]], .72, "magenta", 6,
                side=(0, 1, 0))
    sweet = disc(3.6, .7, "white", 16).move(0, .35)
    return (curl.shade(.2, 1) + sweet).move(z=2) + tube([(0, 0, -5.4), (0, 0, -1.6)], .45, "white", 6)


# ---------------------------------------------------------------- chests

CHESTS = {                                   # wood, bands, lock, lining
    "chest_wood": ("timber", "steel", "silver", "cocoa"),
    "chest_silver": ("lilac", "white_wash", "gold", "grape"),
    "chest_gold": ("coral", "gold", "gold", "raspberry"),
    "chest_video": ("blue", "cream", "gold", "navy"),
    "chest_free": ("teal", "cream", "gold", "bottle"),
    "chest_run": ("timber", "magenta", "gold", "cocoa")}
HINGE = (0, 3, 4.8)


def lid(wood, band):
    """A lid like half a barrel, with its hinge at the origin."""
    def curved(width, radius, colour):
        cuts = [[(x, radius * cos(pi * i / 6) - 3, radius * .8 * sin(pi * i / 6)) for i in range(7)] for x in (-width / 2, width / 2)]
        return loft(cuts, colour)
    bands = merge(curved(1.5, 3.35, band).move(x, z=.08) for x in (-3, 3))  # raised, or both undersides would flicker
    return curved(9, 3, wood).shade(.3, 1) + bands.shade(.4, 1)


def chest_parts(wood, band, lock, lining):
    """Returns the box, its content, and the lid with its lock, whose hinge is at the origin."""
    box = block((9, 6, 4.6), wood, .3).shade(.2, .9) + merge(block((1.5, 6.5, 4.8), band, .2).shade(.3, .9).move(x) for x in (-3, 3)) \
        + block((9.4, 6.4, .9), band, .2).move(z=3.9)
    rng = Random(1)
    heap = merge((disc(1.2, .4, "gold_rim", 10) + disc(.9, .55, "gold", 8)).rotate(x=rng.uniform(-70, -35), z=rng.uniform(-30, 30)).move(x, y, 5.1 + rng.uniform(0, .4))
                 for x, y in ((-2.7, .5), (-.9, .7), (.9, .6), (2.7, .4), (-1.9, -.9), (0, -.8), (1.9, -1)))
    inside = block((7.8, 4.8, .4), lining).move(z=4.5) + heap.shade(.4, 1)
    clasp = (block((2.2, .9, 2.6), lock, .35) + ball(.8, "ink", 6, 4).move(0, -.4, 1.2)).move(0, -6.4, -1.6)
    return box, inside, lid(wood, band) + clasp + block((7.6, 4.6, .15), lining).move(0, -3, -.1)


def chest(colours):
    """A chest for the screens. content/motion/chest.json squashes `body` and rotates `lid`."""
    box, inside, cover = chest_parts(*colours)
    return {"body": Node(box + inside), "lid": Node(cover, HINGE, "body")}


def chest_on_track():
    """Two closed chests, of which the game shows one, and a curtain of light that can be seen from afar."""
    def closed(name):
        box, _, cover = chest_parts(*CHESTS[name])
        return Node((box + cover.move(*HINGE)).move(z=-3.6).scale(1.15), (0, 0, HANG - 1))
    curtain = lathe([(7, .9), (7, 2.6), (7, 12), (7.2, 17), (8, 50)], "magenta", 14, caps=(False, False))
    curtain.tones = [tone for tone in (.8, .06, .06, .36, 0) for _ in range(14)]          # faint in front of the chest
    return {"game": closed("chest_run"), "super": closed("chest_gold"), "curtain": Node(curtain, material="glow")}


# ---------------------------------------------------------------- the tokens of four runners, as prizes

def token(sign):
    """A teal postmark with the sign on both sides."""
    def edge(radius, z):
        return [((radius - .3 * (i % 2)) * cos(pi * i / 10), (radius - .3 * (i % 2)) * sin(pi * i / 10), z) for i in range(20)]
    colours = ("teal", "mint", "teal", "lagoon")
    half = loft([edge(4.4, 0), edge(4.3, .6), edge(3.5, .6), edge(3.4, .3), [(0, 0, .3)]], lambda row, _: colours[row], (False, False))
    front = half.rotate(x=90).shade(.4, 1) + sign.move(0, -.5)
    return front + front.copy().rotate(z=180)


def tuba():
    pipe = tube(curve([(-1.3, 0, 1.8), (-1.3, 0, -1), (0, 0, -2), (1.3, 0, -1), (1.3, 0, .6)], 10), .5, "brass", 6, side=(0, 1, 0))
    return pipe + lathe([(.5, 0), (1.2, 1.3)], "brass", 8).scale(1, .5, 1).move(1.3, 0, .6) + block((.5, .6, 2), "cream").move(z=-.9)


def hive():
    rings = merge(ball((width, 1.2, 1.5), "straw", 10, 5).move(z=z) for width, z in ((4.6, -1.4), (4.2, -.4), (3.3, .6), (2, 1.5)))
    return rings + disc(.6, .4, "ink", 8).move(0, -.4, -1.4)


def camera():
    body = block((4.6, .8, 3), "cream", .25).move(z=-1.7) + block((1.8, .8, .8), "coral", .2).move(z=1.2)
    return body + disc(1.15, .5, "plum", 10).move(0, -.3, -.2) + disc(.65, .7, "sky", 8).move(0, -.3, -.2)


def skis():
    return merge(block((1, .6, 5.6), colour, .25).move(0, y, -2.8).rotate(y=angle) for colour, angle, y in (("coral", 32, 0), ("cream", -32, -.2)))


TOKENS = {"token_tubist": tuba, "token_beekeeper": hive, "token_photographer": camera, "token_skier": skis}


# ---------------------------------------------------------------- pickups on the track

def halo(colour, size, rays=10):
    """The light behind a pickup, which faces the runner."""
    def edge(share):
        return [(r * cos(pi * i / rays), 0, r * sin(pi * i / rays)) for i in range(rays * 2) for r in [size * share * (1, .72)[i % 2]]]
    part = loft([edge(1), edge(.55), edge(.2)], colour, (False, True))
    part.tones = [0] * rays * 2 + [.3] * rays * 2 + [.55] * rays * 2
    return part


def hint():
    """The arrow that shows where to swipe. The game rotates it."""
    return plate([(-1.1, -4), (1.1, -4), (1.1, .6), (3, .6), (0, 4.4), (-3, .6), (-1.1, .6)], .8, "white",
                 .2).rotate(x=90).move(0, .4).shade(.5, 1)


def floating(item):
    """Returns a function that makes a pickup: an item that floats above a magenta ring."""
    lies = lathe([(3.6, 0), (4.4, 0), (4.4, .5), (3.6, .5), (3.6, 0)], "magenta", 18, caps=(False, False)).move(z=.9)
    return lambda: {"item": Node(item(), (0, 0, HANG)), "ring": Node(lies)}


def pickup(item, name):
    return Model(floating(item), 800, (Box((0, 0, HANG), (12, 8, 14), "", name, trigger=True),), occlusion_distance=3)


ITEMS = {make.__name__: make for make in (magnet, key, jetpack, super_shoes, multiplier, pogo_stick, board, mystery_box, headstart,
                                          coin_bag, season_token, bracelet, headset, lollipop)}

MODELS = {
    "glow": Model(lambda: halo("magenta", 8), 100, material="glow"), "coin_glow": Model(lambda: halo("gold", 5), 100, material="glow"),
    "hint": Model(hint, 100, occlusion_distance=0), "shoe": Model(worn_shoe, 500, faces_ahead=True),
    "coin": Model(coin, 350, (Box((0, 0, 3.2), (8, 4, 8), "", "coin", trigger=True),), occlusion_distance=3),
    "coin_far": Model(coin_far, 60, occlusion_distance=3),
    **{name: pickup(make, name) for name, make in ITEMS.items()},
    **{f"weekly_{number}": pickup(make, "weekly") for number, make in enumerate(WEEKLY, 1)},
    **{f"letter_{name}": pickup(lambda name=name: daily_letter(name), "letter") for name in LETTERS if len(name) == 1 and name.isalpha()},
    **{name: Model(lambda colours=colours: chest(colours), 1500, occlusion_distance=1.5, on_ground=False) for name, colours in CHESTS.items()},
    "score_booster": Model(score_booster, 200, occlusion_distance=0),
    "chest_on_track": Model(chest_on_track, 1500, (Box((0, 0, HANG), (14, 10, 16), "", "chest", trigger=True),), occlusion_distance=3),
    **{name: Model(lambda sign=sign: token(sign()), 1500, occlusion_distance=1, on_ground=False) for name, sign in TOKENS.items()},
}
