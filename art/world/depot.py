"""The post's sorting yard in spring: conveyor belts, houses made of parcels, chutes, balloons and fields of tulips."""
from dataclasses import replace
from math import cos, pi, sin
from random import Random

import obstacles
import track
import vehicles
from houses import front
from model import Model
from obstacles import arrow, cross, pole
from outskirts import FAR, NEAR, quad
from shape import Part, ball, block, curve, disc, extrude, lathe, loft, merge, plate, symmetric_outline, tube
from track import LANE, TILE, strip

WRAPS = (("kraft", "raspberry"), ("rose", "cream"), ("mint", "marmalade"), ("lemon", "teal"), ("lilac", "cream"), ("kraft", "cream"))


def parcel(size, paper, ribbon, soft=0.0):
    width, depth, height = size
    band, out = min(width, depth) * .16, min(width, depth) * .02 + .1
    return block(size, paper, soft).shade(.25, .95) \
        + (block((band, depth + out, height + out), ribbon) + block((width + out, band, height + out * .8), ribbon)).shade(.35, .85).move(z=-out / 3)


def random_parcel(rng, size):
    return parcel([size * rng.uniform(.8, 1.2) for _ in range(2)] + [size], *rng.choice(WRAPS)).rotate(z=rng.uniform(-25, 25))


def bow(size, colour):
    loop = tube(curve([(0, 0, 0), (.5 * size, 0, .8 * size), (1.2 * size, 0, .6 * size), (.1 * size, 0, 0)], 6), size * .22, colour, 4, .4, (0, 1, 0))
    return (loop.both_sides() + ball(size * .5, colour, 6, 3).move(z=size * .12)).shade(.3, .95)


def envelope(width, paper="white_wash", seal="raspberry"):
    """An envelope that stands on its long edge. It has a flap in front and one at the back."""
    height, thickness = width * .66, width * .04
    flap = Part([(-width / 2, -thickness, height), (0, -thickness, height * .36), (width / 2, -thickness, height)], [([0, 1, 2], paper)]).shade(.1, .45) \
        + front(width * .18, width * .18, seal, thickness * 1.5, width * .04).move(z=height * .28)
    return block((width, thickness, height), paper).shade(.6, 1) + flap + flap.copy().rotate(z=180)


def window(width=7, height=9):
    return front(width + 2, height + 2, "white_wash", .5).move(z=-1) + front(width, height, "sky", .8) + front(.7, height, "white_wash", 1, .1)


def on_walls(part, width, depth):
    """Puts a part on the front of a box and on both ends, which are the sides that the runner sees."""
    return part.copy().move(y=-depth / 2) + part.copy().rotate(z=90).move(width / 2).both_sides()


# ---------------------------------------------------------------- the ground

def ground(c):
    """Three conveyor belts, whose ribs make the speed visible."""
    def chevron(x, y):
        return merge(Part([(x + side * a, y + b, .8) for a, b in ((0, 4), (0, 7), (-6.5, 3), (-6.5, 0))[::side]], [([0, 1, 2, 3], c["bed"])])
                     for side in (-1, 1)).shade(.95, .95)
    belts = merge(strip(x, 17, .7, c["bed"], slope=.2, low=.6, light=.6) + merge(chevron(x, y) for y in range(1, TILE, 10)) for x in (-LANE, 0, LANE))
    frames = merge(strip(x, 3.2, 1, c["rail"], slope=.5, low=.3, light=.7) for x in (-10, 10))
    bolts = merge(quad(x - .5, x + .5, y, y + 1.6, "teal", 1.1) for x in (-10, 10) for y in range(4, TILE, 10))
    rng = Random(1)
    daisies = merge(quad(-.7, .7, -.7, .7, rng.choice(("white_wash", "lemon", "rose")), 2.4, .9).rotate(z=45)
                    .move(side * rng.uniform(35, 53), rng.uniform(1, 39), i * .02) for side in (-1, 1) for i in range(16))
    return (belts + frames + bolts + daisies + merge(track.sides(c, True))).move(z=-.7)


def blossom(rng, size=13, sides=7):
    crown = merge(ball((share * size, share * size, share * size * .85), "rose", sides, sides // 2 + 1).shade(.35, 1)
                  .move(x * size, rng.uniform(-2, 2), z * size) for x, z, share in ((0, 1.5, 1), (.42, 1.2, .75), (-.42, 1.25, .8)))
    return lathe([(size * .1, 0), (size * .06, size * 1.2)], "leather", 4, caps=(False, False)) + crown


def fields(seed):
    """Both sides of one tile: tulips in stripes along the track, and a tree here and there."""
    rng, colours = Random(seed), ("raspberry", "lemon", "rose", "marmalade", "white_wash", "lilac")
    stripes = merge(quad(x, x + 14, -TILE / 2, TILE / 2, colours[i % 6], .4, .6) for i, x in enumerate(range(92, FAR - 20, 24)))
    meadow = (quad(NEAR, FAR, -TILE / 2, TILE / 2, "lawn", -.4) + stripes).both_sides()
    return meadow + merge(blossom(rng, 20, 5).move(side * rng.uniform(95, 260), rng.uniform(-8, 8)) for side in (-1, 1))


# ---------------------------------------------------------------- the buildings: 40 wide, with the front at the origin

def parcel_house(wrap, top):
    """A house made of two parcels that nobody has collected."""
    windows = window().move(7.5, 0, 12).both_sides()
    low = parcel((30, 28, 26), *WRAPS[wrap], .8) + on_walls(windows, 30, 28)
    high = parcel((19, 18, 15), *WRAPS[top], .6) + on_walls(window(3.6, 6).move(5, 0, 4).both_sides(), 19, 18) \
        + bow(8, WRAPS[top][1]).rotate(z=90).move(z=15)
    return (low + high.rotate(z=18 - 9 * wrap).move(0, -2, 26)).move(y=13)


def pillar_box():
    """A pillar box as high as a tower, with letters sticking out."""
    body = lathe([(13, 0), (13, 4), (11.4, 5), (11.4, 30), (11.4, 33), (11.4, 44), (13.6, 45.4), (13.6, 48), (9, 53), (0, 55)],
                 lambda row, _: "cream" if row in (3, 6) else "iron" if row == 0 else "marmalade", 14).shade(.2, .9)
    slot = block((12, 3, 3.4), "ink").move(0, -10.4, 37) + envelope(10).rotate(x=62).move(0, -10, 38.4) + envelope(11, "cream").move(0, -11.4, 15)
    return (body + slot.copy().rotate(z=50) + slot.rotate(z=-50) + ball(4, "brass", 6, 4).move(z=56)).move(y=10)


def helter_skelter():
    """A tower with a spiral chute for parcels."""
    def at(i, radius, up):
        return radius * cos(i * pi / 6), radius * sin(i * pi / 6), 3 + i * 1.45 + up
    tower = lathe([(9 - z / 16, z) for z in range(0, 49, 8)], lambda row, _: ("white_wash", "teal")[row % 2], 10).shade(.3, .9) \
        + lathe([(10, 48), (3, 56), (0, 63)], lambda _, side: ("raspberry", "cream")[side % 2], 10).shade(.3, 1)
    chute = loft([[at(i, 6, 0), at(i, 14, 1), at(i, 15.4, 3.6), at(i, 15, -.8)] for i in range(29)], "lemon").shade(.35, .8)
    rng = Random(3)
    return (tower + chute + merge(random_parcel(rng, 5).move(*at(i, 11.4, 1)) for i in (6, 10, 13, 18, 21, 24))).move(y=11)


def shed():
    """A shed with wide doors, and a letter as a weathercock."""
    walls = block((32, 26, 20), "white_wash").shade(.3, .95)
    roof = extrude(symmetric_outline([(0, 0), (15, 0), (14, 4), (9, 9.6), (0, 12)]), [(y, 1, 1, 0) for y in (-17.5, -10.5, -3.5, 3.5, 10.5, 17.5)],
                   lambda row, _: ("teal", "mint")[row % 2]).rotate(z=90).shade(.3, .9).move(z=20)
    door = front(15, 15, "marmalade", .4) + merge(front(15, .6, "cream", .7, .1).move(z=z) for z in (4, 8, 12))
    return (walls + roof + on_walls(door, 32, 26) + envelope(16).rotate(y=-10).rotate(z=90).move(0, -3, 33)).move(y=13)


def pigeonholes():
    """A rack for sorting letters and parcels, which is open towards the runner."""
    rng = Random(6)
    rack = merge(block((12, 30, 1.2), "plank").move(z=z) for z in range(1, 42, 10)) + merge(block((12.4, 1.2, 41), "timber").move(y=y) for y in (-15, -5, 5, 15))
    post = merge((envelope(9).rotate(y=rng.uniform(-12, 12)).rotate(z=90) if rng.random() < .5 else random_parcel(rng, 6.4)).move(0, y, z + 1.3)
                 for z in range(1, 32, 10) for y in (-10, 0, 10))
    roof = extrude([(-19, 0), (19, 0), (0, 9)], [(-8, 1, 1, 0), (8, 1, 1, 0)], "raspberry").rotate(z=90).shade(.3, .9).move(z=42)
    return (rack.shade(.3, .9) + post + roof).move(y=12)


def orchard():
    rng = Random(4)
    return blossom(rng, 21).rotate(z=70).move(-8, 6) + blossom(rng, 16).rotate(z=100).move(11, 14) + beehive().move(8, 1)


def beehive():
    return lathe([(3.4, 0), (3.8, 2), (3.4, 4.4), (2, 6.6), (0, 7.4)], lambda row, _: ("straw", "kraft")[row % 2], 8)


def balloon(cloth):
    """A balloon with a parcel, which hangs at the origin."""
    skin = lathe([(2.4, 12), (8, 19), (11.4, 26), (11, 32), (7, 37.4), (0, 39.4)], lambda _, side: (cloth, "cream")[side % 2], 12).shade(.3, 1)
    return skin + parcel((6, 6, 5.4), "kraft", "raspberry") + merge(tube([(x, 0, 5), (x * .8, 0, 12.4)], .25, "cream", 3) for x in (-2.6, 2.6))


def mooring(cloth):
    return balloon(cloth).scale(1.15).move(0, 2, 26) + tube([(0, 4, 0), (0, 2, 26)], .3, "cream", 3) + heap(8).scale(1.7).move(y=6)


BUILDINGS = (lambda: parcel_house(0, 2), orchard, helter_skelter, lambda: parcel_house(3, 1), lambda: mooring("raspberry"), shed, pillar_box,
             orchard, lambda: parcel_house(5, 4), pigeonholes, lambda: mooring("grape"))


# ---------------------------------------------------------------- on the verge and overhead

def heap(seed):
    rng = Random(seed)
    return merge(random_parcel(rng, size).move(x, y, z) for size, x, y, z in ((6, -3.4, 0, 0), (5, 3.4, .6, 0), (4.4, -2.4, 0, 6), (3, -2, 0, 10.4)))


def tulips():
    rng = Random(7)

    def tulip(height):
        return lathe([(.25, 0), (.25, height)], "hedge", 3, caps=(False, False)) \
            + lathe([(0, height - .3), (1.3, height + .8), (.9, height + 2.8)], rng.choice(("raspberry", "lemon", "marmalade", "lilac")), 5).shade(.3, .9)
    return ball((20, 8, 4), "leaf", 7, 3) + merge(tulip(rng.uniform(3.4, 6)).move(x, rng.uniform(-2.6, 2.6)) for x in range(-8, 9, 2))


def sack(colour, height=7.0):
    return lathe([(2.4, 0), (3.2, height * .25), (2.8, height * .62), (.9, height * .82), (.9, height * .88), (1.7, height), (0, height * .95)],
                 lambda row, _: "cream" if row == 3 else colour, 8).shade(.25, .95)


def sacks():
    return sack("straw", 9).move(-3) + sack("paper").rotate(y=12).move(2.6, 1) + envelope(4).rotate(y=20).move(-3.4, 0, 8.4)


def conveyor():
    """A conveyor belt across the lanes. It is higher than the camera, even when the runner is on a roof."""
    rng = Random(5)
    path = curve([(-50, 0, 46), (-26, 0, 63), (0, 0, 67), (26, 0, 63), (50, 0, 46)], 14)
    deck = tube(path, 3.6, lambda row, _: ("marmalade", "cream")[row % 2], 4, .55, (0, 1, 0)).shade(.4, .9)
    towers = (lathe([(3, 0), (2, 40), (5, 42), (5, 50)], "teal", 8) + lathe([(6.4, 50), (0, 58)], "raspberry", 8)).move(50).both_sides()
    return deck + towers + merge(random_parcel(rng, 6).rotate(y=p.x * .7).move(p.x, 0, p.z + 1.6) for p in path[2:-2:2])


def letters():
    """Letters on a line across the lanes."""
    rng, path = Random(2), curve([(-44, 0, 62), (0, 0, 54), (44, 0, 62)], 10)
    return tube(path, .25, "cream", 4, side=(0, 1, 0)) + lathe([(1, 0), (.6, 62), (1.6, 63), (0, 65)], "white_wash", 6).move(44).both_sides() \
        + merge(envelope(7, ("white_wash", "rose", "lemon")[i % 3]).move(z=-4.6).rotate(y=rng.uniform(-12, 12)).move(*p) for i, p in enumerate(path[1:-1]))


# ---------------------------------------------------------------- in the lanes

def mail_bags():
    """Three mail bags, as high as a hurdle."""
    return merge(sack("coral", 7.6).rotate(y=lean).move(x) + envelope(3.4, "cream", "coral").move(x, -3.1, 1.6) for x, lean in ((-5.7, -5), (0, 2), (5.7, 6)))


def franking_gate():
    """A stamp as wide as the lane, with room to roll under it: it is open up to 10."""
    teeth = merge(disc(1.1, .8, "cream", 6).move(x * 2.3, -.4, z) for x in range(-3, 4) for z in (11.6, 21))
    return pole(8.6, 21.2).both_sides() + block((17.4, 1.6, 9.4), "cream").move(z=11.6) + teeth \
        + block((16, 2.6, 8), "blue", .4).shade(.35, .85).move(z=12.3) + arrow("cream", 1.15).move(3.9, -1.3, 16.2).both_sides()


def parcel_pile():
    return parcel((15.6, 7, 9.6), "aubergine", "grape", .5) + parcel((13, 6.4, 8), "plum", "grape", .5).rotate(z=-6).move(z=9.6) \
        + cross().move(0, -4.2, 11.6) + bow(2.6, "grape").move(z=17.6)


def letter_box():
    body = lathe([(7.4, 0), (7.4, 2), (6.6, 2.4), (6.6, 15.4), (7.8, 16), (7.8, 17.4), (4.6, 20), (0, 20.8)], "bottle", 12, depth=.56).shade(.1, .9)
    return body + block((7, 1, 1.4), "ink").move(0, -3.4, 13) + cross(9).move(0, -4, 7.4)


def long_parcel(paper, ribbon):
    """A parcel on wheels, with the size of a wagon. A ribbon runs along its top, where the runner can run."""
    section = symmetric_outline([(0, 3), (8, 3), (8, 23.8), (7, 24.8), (0, 24.8)])
    body = extrude(section, [(y, 1, 1, 0) for y in (-29.5, -20, -10, 0, 10, 20, 29.5)], paper).shade(.1, .85).paint(lambda p: "kraft" if p.z > 24 else None)
    bands = merge(block((16.5, 3, 22.1), ribbon).move(0, y, 2.9) for y in (-15, 15)) + vehicles.beam(3, .3, ribbon, 29.6).move(z=24.8)
    stamp = (front(9, 11, "cream", .2, .1) + front(7, 9, "rose", .4, .1).move(z=1)).rotate(z=90).move(8, 0, 10).both_sides()
    end = envelope(10, "cream").move(0, -.2, 13) + vehicles.lamps(4.6, 7.2, 1.6)
    return body + bands + stamp + end.move(y=-29.5) + vehicles.wheels((-22, 22), 6.6, 2.8, sides=9)


def lorry():
    """A lorry of the post, with the size of a bus."""
    return vehicles.bus("bottle", "lemon") + front(5.4, 3.6, "white_wash", 20.3, .2).move(z=4.6) + front(1.2, 1.2, "raspberry", 20.5, top=[(0, 1.2)]).move(z=5.8)


def podium():
    """The stage: the pan of the parcel scales, with a stamp to stand on."""
    pan = lathe([(8, 0), (7, 1.4), (10, 2.4), (10.4, 3.3), (9.6, 3.1), (0, 3.1)], lambda row, _: "teal" if row == 0 else "brass", 24).shade(.3, .9)
    edge = [((6.4 + .5 * (i % 2)) * cos(i * pi / 16), (6.4 + .5 * (i % 2)) * sin(i * pi / 16)) for i in range(32)]
    return pan + plate(edge, .3, "white_wash").move(z=3.1) + lathe([(5.2, 3.3), (5.2, 3.5)], "rose", 20)


def models(c):
    """Returns the models. Things in a lane have the colliders and limits of the things that they replace."""
    return {"ground": Model(lambda: ground(c), 1500, occlusion_distance=0),
            **{f"outskirts_{n}": Model(lambda n=n: fields(n), 600, occlusion_distance=0) for n in range(3)},
            **{f"house_{n}": Model(make, 1100) for n, make in enumerate(BUILDINGS)},
            **{make.__name__: Model(make, 900, occlusion_distance=4) for make in (tulips, sacks, conveyor, letters)},
            **{f"heap_{n}": Model(lambda n=n: heap(n), 300, occlusion_distance=4) for n in range(2)},
            "blossom": Model(lambda: blossom(Random(1)), 300), "balloon": Model(lambda: balloon("marmalade"), 300, occlusion_distance=0),
            "mail_bags": replace(obstacles.MODELS["hurdle"], make=mail_bags),
            "franking_gate": replace(obstacles.MODELS["gate"], make=franking_gate),
            "parcel_pile": replace(obstacles.MODELS["blocker"], make=parcel_pile),
            "letter_box": replace(obstacles.MODELS["wardrobe"], make=letter_box),
            "lorry": replace(vehicles.MODELS["bus"], make=lorry),
            "lorry_moving": replace(vehicles.MODELS["bus_moving"], make=vehicles.with_lights(lorry, 4.9, 20, 6.2, 1.6)),
            "long_parcel": replace(vehicles.MODELS["wagon"], make=lambda: long_parcel("plum", "cream")),
            "long_parcel_2": replace(vehicles.MODELS["wagon"], make=lambda: long_parcel("bottle", "rose"))}
