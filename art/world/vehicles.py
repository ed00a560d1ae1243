"""Vehicles, which block a whole lane. They are dark and have two round lamps: players have to run around them, or over
their roofs.

The roofs are 12 (car), 20 (bus) and 25 (train) high. Moving vehicles have their lights on.
"""
from math import atan2, cos, degrees, hypot, sin

from model import Box, Model, Node, thing
from obstacles import arrow
from shape import Part, block, curve, disc, extrude, lathe, loft, merge, pane, ring, symmetric_outline, tube

CAR, BUS, TRAIN = 12, 20, 25


def wheels(positions, width, radius, colour="iron", sides=12):
    wheel = lathe([(radius, -.8), (radius, .8), (radius * .7, .9), (radius * .6, .6), (0, .6)], colour,
                  sides).rotate(y=90).move(width, 0, radius)
    return merge(wheel.copy().move(y=y) for y in positions).both_sides()


def lamps(x, z, radius, rim="brass"):
    return (disc(radius * 1.3, .9, rim) + disc(radius, 1.3, "lamp")).move(x, 0, z).both_sides()


def windows(positions, x, z, width, height):
    window = pane(width, height, "window", .5, 1.6, .2, .9, rounded=False).rotate(z=90)
    return merge(window.copy().move(x, y, z) for y in positions).both_sides()


# ---------------------------------------------------------------- trains

SECTION = symmetric_outline([(0, 1.6), (6.4, 1.6), (7.6, 2.6), (8, 5), (8, 9.4), (8, 10.6), (8, 18.5), (7.7, 20.5), (6.6, 22.8), (4.2, 24.2),
                             (0, 24.8)])


def beam(width, height, colour, half):
    """A beam along the whole vehicle, with a cut every 10 units so that it can follow the bend."""
    cuts = max(2, round(half / 5))
    return extrude([(-width / 2, 0), (width / 2, 0), (width / 2, height), (-width / 2, height)],
                   [(half * (2 * i / cuts - 1), 1, 1, 0) for i in range(cuts + 1)], colour)


def shell(half, paint, mask, face, far=False):
    """The body of a wagon, with a cut every 10 units so that it can follow the bend."""
    nose = [(-half, .80, .84, 1.6), (-half + .8, .90, .92, .9), (-half + 2.6, .97, .975, .3), (-half + 5.5, 1, 1, 0)] if face else \
        [(-half + .6, .94, .96, .4), (-half + 1.6, 1, 1, 0)]
    middle = [] if far else [(y, 1, 1, 0) for y in range(-20, 21, 10)]
    body = extrude(SECTION, nose + middle + [(half - 1.6, 1, 1, 0), (half - .6, .94, .96, .4)], paint).shade(.05, .8)
    return body.paint(lambda p: mask if p.z > 19.4 or 9.2 < p.z < 10.8 else "iron" if p.z < 2.8 else None)


def train(paint="bottle", mask="cream", length=60, face=True, far=False):
    """A wagon with a roof to run on. The first wagon of a train has a face."""
    half = length / 2
    parts = [shell(half, paint, mask, face, far), windows([i * length / 6.2 + (1.2 if face else 0) for i in range(-2, 3)], 7.75, 12.2, 7.2,
                                                          5.8)]
    if not far:
        parts += [wheels((-half * .72, -half * .5, half * .5, half * .72), 6.2, 2.6, sides=10)]
        parts += [block((6, 8, 1.5), mask, .5).move(0, y, 24.2) for y in (-half * .45, half * .45)]
    if face:
        smile = tube(curve([(-2.4, -1.0, 6.6), (0, -1.3, 5.6), (2.4, -1.0, 6.6)], 6), .35, mask, 6, side=(0, 1, 0))
        parts.append(merge([
            pane(13.6, 11.2, mask, 1.0, 4).move(z=10.8), pane(11.2, 8.2, "navy", 1.5, 3.2, .1, 1).move(z=12.2),
            pane(1.3, 6.4, "sky", 1.7, .5, .5, 1).rotate(y=24).move(-2.6, z=13), pane(5.4, 2.4, "lamp", 1.2, .9).move(z=20.4),
            lamps(4.2, 7.2, 1.75), smile, block((13.6, 2.4, 2.6), "brass", .7).shade(.1, .8).move(0, -.2, 1.8)]).move(y=-half + .5))
    return merge(parts)


def freight(paint="aubergine", mask="plank"):
    """A freight wagon made of boards, with parcels behind its half-open door."""
    ribs = merge(block((.6, 1, 15), mask).shade(.2, .8).move(7.9, y, 4) for y in (-24, 24)).both_sides()
    door = pane(14, 15, "leather", .5, .4, .15, .8, rounded=False).rotate(z=90).move(7.8, -3, 4)
    gap = pane(9, 14, "ink", .3, .3, .1, .4, rounded=False).rotate(z=90).move(7.8, 8.4, 4.4)
    parcels = merge(block((2.2, width, height), colour, .2).move(7.3, y, z) for y, z, width, height, colour in
                    ((6, 4.4, 4, 4, "kraft"), (10.2, 4.4, 3.4, 5.4, "sage")))
    walk = beam(6, 1.1, "plank", 27).shade(.4, .9).move(z=24.2)
    return shell(30, paint, paint, False) + (door + gap + parcels).both_sides() + ribs + walk \
        + wheels((-22, -15, 15, 22), 6.2, 2.6, sides=10)


def tank(paint="bottle", band="brass"):
    """A tank wagon for milk, with planks on top to run on."""
    round_ = [(x, z + 13.4) for x, z in ring(7.9, 8.6, 12)]
    cuts = [(-28, .5, .9, 1.3), (-26.5, .86, .95, .6), (-24, 1, 1, 0), *[(y, 1, 1, 0) for y in (-12, 0, 12)], (24, 1, 1, 0),
            (26.5, .86, .95, .6), (28, .5, .9, 1.3)]
    body = extrude(round_, cuts, paint).shade(.05, .95)
    bands = merge(extrude([(x * 1.03, (z - 13.4) * 1.03 + 13.4) for x, z in round_], [(y - .8, 1, 1, 0), (y + .8, 1, 1, 0)],
                          band).shade(.2, .9) for y in (-18, 18))
    walk = merge(block((8, 5.2, .9), "plank").shade(.4, .9).move(0, y, 24.1) for y in range(-24, 25, 6))
    rails = beam(.6, .8, "cream", 27).move(4.2, 0, 24.4).both_sides() + lathe([(2.6, 21), (2.6, 24.2)], paint, 10)
    frame = beam(12, 2.4, "iron", 29).shade(.2, .7).move(z=3)
    drop = (disc(2.8, .4, "cream", 14).move(z=13) + disc(1.5, .6, "sky", 10).move(z=12.6)).rotate(z=90).move(7.8).both_sides()
    return body + bands + walk + rails + frame + drop + wheels((-22, -15, 15, 22), 6.2, 2.6, sides=9)


def ramp(height=TRAIN, length=46):
    """A ramp of planks, with arrows that point up. Its high end is at the back."""
    def at(y):
        return height * (y + length / 2) / length
    count, width = 10, 15.6

    def slanted(x, width, low, high, start, stop, colour, cuts=1):
        """A bar along the slope, from `low` to `high` above it."""
        ys = [start + (stop - start) * i / cuts for i in range(cuts + 1)]
        line = [(-width, low), (-width, high), (-width * .7, high), (width * .7, high), (width, high),
                (width, low)]     # keeps creases near the edges
        return loft([[(x + px, y, at(y) + pz) for px, pz in line] for y in ys], colour)

    planks = slanted(0, width / 2, -1, 0, -length / 2, length / 2, lambda row, _: ("plank", "kraft")[row % 2], count).shade(.4, .9)
    slope = degrees(atan2(height, length))
    arrows = merge(arrow("cream", 1.7, up=True).rotate(x=slope - 90).move(0, y, at(y) + .3) for y in (-length * .28, 0, length * .28))
    rims = merge(slanted(x, .7, -2.4, 1, -length / 2 - .2, length / 2, "brass", 4) for x in (-8, 8)).shade(.2, .9)
    legs = merge(tube([(7, y, 0), (7, y, at(y) - 1)], .8, "timber", 6) for y in (0, length * .25, length * .46)).both_sides()
    braces = tube([(7, 0, 1), (7, length * .46, at(length * .46) - 2)], .6, "timber", 5).both_sides()
    return planks + arrows + rims + legs + braces


# ---------------------------------------------------------------- buses and cars

def bus(paint="plum", mask="cream", far=False):
    section = symmetric_outline([(0, 2), (6.8, 2), (7.8, 3), (8, 5), (8, 9), (8, 10), (8, 16), (7.6, 18.2), (6, 19.6), (0, 20)])
    stations = [(-20, .9, .92, .8), (-18.8, .97, .98, .2), (-17, 1, 1, 0), (-6, 1, 1, 0), (6, 1, 1, 0), (18, 1, 1, 0), (20, .94, .95, .5)]
    body = extrude(section, stations, paint)
    body.shade(.1, .8).paint(lambda p: mask if p.z > 17 or 8.8 < p.z < 10.2 else None)
    face = [pane(13.4, 7.4, "navy", .9, 2.4, .1, 1).move(z=10), pane(8, 2, "lamp", .9, .8).move(z=17.4), lamps(4.9, 6.2, 1.6),
            block((14.6, 1.8, 2.2), mask, .6).move(z=2.2)]
    return merge([body, windows((-12, -4, 4, 12), 7.8, 11, 6.6, 5), merge(face).move(y=-19.8),
                  Part() if far else wheels((-12, 12), 6.6, 3.2)])


def car(paint="bottle", roof="cream"):
    """A car with luggage on its roof, low enough to jump onto."""
    lower = symmetric_outline([(0, 1.6), (5.6, 1.6), (6.6, 2.6), (6.8, 4.6), (6.2, 6.6), (0, 7)])
    upper = symmetric_outline([(0, 6), (5.8, 6), (5.5, 8), (4.6, 10.6), (3, 11.3), (0, 11.5)])
    stations = [(-12, .82, .8, .9), (-11, .95, .93, .3), (-8, 1, 1, 0), (8, 1, 1, 0), (11, .95, .93, .3), (12, .82, .8, .9)]
    body = extrude(lower, stations, paint).shade(.1, .85)
    cabin = extrude(upper, [(-6, .86, .62, 2.3), (-3.5, .96, .98, .1), (5.5, .96, .98, .1), (8.5, .86, .62, 2.3)], "navy").shade(0, 1)
    cabin.paint(lambda p: roof if p.z > 10.4 else None)
    cases = block((7.5, 7, 2.2), "leather", .6).move(.4, 1.5, 11.2) + block((5, 5, 1.8), "kraft", .5).rotate(z=12).move(-.6, 1.2, 13.2)
    return merge([body, cabin, cases, wheels((-7.2, 7.2), 5.7, 2.4), lamps(4.2, 5, 1.25).move(y=-11.6),
                  block((11.6, 1.4, 1.5), roof, .5).move(0, -12, 1.8)])


def van(paint="plum", mask="rose"):
    """The baker's van, as round as a loaf."""
    section = symmetric_outline([(0, 1.6), (6, 1.6), (7, 2.6), (7.3, 5), (7.2, 8.4), (6.4, 10.6), (4.4, 11.8), (0, 12.2)])
    stations = [(-13, .8, .56, .9), (-12, .92, .66, .4), (-9, .98, .74, .1), (-6.5, 1, .98, 0), (0, 1, 1, 0), (10, 1, 1, 0),
                (12.4, .94, .95, .3)]
    body = extrude(section, stations, paint).shade(.1, .9).paint(lambda p: mask if p.z > 10.8 else None)
    glass = pane(10, 3.8, "navy", .6, 1.2, .1, 1).rotate(x=-40).move(0, -8.2, 7.4)
    loaf = (pane(9, 5.4, mask, .3, 2, rounded=False)
            + pane(5.6, 2.6, "ginger", .6, 1.2, .4, 1, rounded=False).move(z=1.2)).rotate(z=90).move(7, 3.4, 4).both_sides()
    return body + glass + loaf + wheels((-7.6, 7.6), 6, 2.5) + lamps(4.4, 5.2, 1.35).move(y=-12.5) \
        + block((12.4, 1.5, 1.6), mask, .5).move(0, -12.8, 1.9)


# ---------------------------------------------------------------- moving vehicles, and colliders

def light_beams(x, front, z, radius, length=46):
    """The light of two lamps: a beam in front of each, and a patch on the ground."""
    cone = loft([[(px + x, -front - ahead, max(py + z - ahead * z / length * .55, .4)) for px, py in ring(size, size, 10)]
                 for ahead, size in ((0, radius), (length * .4, radius * 1.9), (length, radius * 3.2))], "lamp", (False, False))
    cone.tones = [.5] * 10 + [.2] * 10 + [0] * 10
    pool = loft([[(px, py - front - length * .55, .5) for px, py in ring(9 * size, length * .5 * size, 16)] for size in (.25, 1)], "lamp",
                (True, False))
    pool.tones = [.55] * 16 + [0] * 16
    return cone.both_sides() + pool


def with_lights(body, *lights):
    """Returns a vehicle with its lights on. The light is a separate node, so that it can flicker."""
    return lambda: {"body": Node(body()), "beams": Node(light_beams(*lights), material="glow")}


def vehicle_box(tag, name, height, length, width=16, y=0):
    return Box((0, y, height / 2), (width, length, height), tag, name)


def ramp_boxes(height, length, y, tag):
    """The colliders of a ramp: the board under the feet, and a block below its high end, where a runner could fit."""
    slope, slope_length = atan2(height, length), hypot(height, length)

    def slab(start, below, thickness):
        """A box that begins at the fraction `start` of the slope. Its top is `below` units under the slope."""
        middle, depth = (1 + start) / 2, below + thickness / 2
        return Box((0, round(y + (middle - .5) * length + depth * sin(slope), 2), round(middle * height - depth * cos(slope), 2)),
                   (16, round(slope_length * (1 - start), 2), thickness), tag, "ramp", slope=round(degrees(slope), 2))
    return slab(0, 0, 1), slab(.3, 1, 12)


MODELS = {
    "train": thing(train, 2500, (vehicle_box("HitTrain", "train", TRAIN, 60),)),
    "train_far": Model(lambda: train(far=True), 1400),
    "train_moving": thing(with_lights(train, 4.2, 29, 7.2, 1.75), 2700, (vehicle_box("HitMovingTrain", "train", TRAIN, 60),)),
    "wagon": thing(lambda: train(face=False), 1500, (vehicle_box("HitTrain", "train", TRAIN, 60),)),
    "wagon_far": Model(lambda: train(face=False, far=True), 600),
    "freight": thing(freight, 1500, (vehicle_box("HitTrain", "train", TRAIN, 60),)),
    "tank": thing(tank, 1500, (vehicle_box("HitTrain", "train", TRAIN, 60),)),
    "ramp": thing(ramp, 800, ramp_boxes(TRAIN, 46, 0, "HitTrain")),
    "bus": thing(bus, 1500, (vehicle_box("HitBus", "bus", BUS, 40),)),
    "bus_far": Model(lambda: bus(far=True), 1100),
    "bus_moving": thing(with_lights(bus, 4.9, 20, 6.2, 1.6), 1600, (vehicle_box("HitMovingBus", "bus", BUS, 40),)),
    "bus_ramp": thing(lambda: ramp(BUS, 38), 800, ramp_boxes(BUS, 38, 0, "HitBus")),
    "car": thing(car, 1500, (vehicle_box("HitCar", "car", CAR, 24),)),
    "car_moving": thing(with_lights(car, 4.2, 12, 5, 1.25), 1600, (vehicle_box("HitMovingCar", "car", CAR, 24),)),
    "van": thing(van, 1500, (vehicle_box("HitCar", "car", CAR, 25),)),
    "van_moving": thing(with_lights(van, 4.4, 13, 5.2, 1.35), 1600, (vehicle_box("HitMovingCar", "car", CAR, 25),)),
}
