"""Launch pads, speed strips and portals. They are magenta, like everything that helps the runner."""
from math import atan2, cos, degrees, pi, sin

from lanes import bar
from model import Box, Model, Node, thing
from obstacles import arrow
from shape import ball, block, lathe, loft, merge, plate, ring, tube


def launch_pad():
    """A launch pad: a drum skin on springs."""
    frame = lathe([(8.2, 2), (8.9, 2.6), (8.9, 3.6), (8.2, 4), (7.2, 3.6)], "magenta", 18, caps=(False, False)).shade(.3, 1)
    skin = lathe([(7.3, 3.4), (4, 3.0), (0, 2.9)], "white", 18, caps=(False, False))
    mark = merge(arrow("magenta", 1.0, up=True).rotate(x=-84).move(0, y, 3.3) for y in (-2.4, 1.4))
    springs = merge(tube([(.8 * cos(i * pi / 2), .8 * sin(i * pi / 2), i * .27) for i in range(9)], .22, "silver", 4,
                         side=(0, 0, 1)).move(7.4 * cos(a), 7.4 * sin(a))
                    for a in (.5, 2.1, 3.6, 5.2))
    return frame + skin + mark + springs + block((13, 13, .6), "plum", .2)


def rail_jump():
    """Rails that end in the air, for a mine car."""
    def at(y):
        return 13 * (y / 34) ** 2
    ys = [34 * i / 8 for i in range(9)]
    rails = loft([[(4.3, y, at(y)), (4.3, y, at(y) + 1.2), (5.7, y, at(y) + 1.2), (5.7, y, at(y))] for y in ys],
                 "magenta").shade(.4, 1).both_sides()
    ties = merge(block((15, 3, 1), ("white", "magenta")[i % 2],
                       .2).shade(.4, .9).rotate(x=degrees(atan2(26 * y / 34 / 34, 1))).move(0, y, at(y) - .8) for i, y in enumerate(ys[1:]))
    legs = merge(tube([(6, y, 0), (6, y, at(y) - .6)], .8, "timber", 6) for y in (17, 25.5, 33)).both_sides()
    return rails + ties + legs


def speed_strip(length=40):
    """Chevrons on the ground, which get closer and closer together."""
    positions = [1, 10, 17.6, 24, 29.4, 34]
    marks = merge(plate([(-6, -1.4), (0, 2.4), (6, -1.4), (6, 1), (0, 4.8), (-6, 1)], .3, "magenta").move(0, y + 1.4, .5) for y in positions)
    return marks + merge(bar(.7, .5, "white", x, .3, 0, length, .6, .9, 20) for x in (-7.4, 7.4))


def portal(city, sky, ground_colour):
    """A door to another city, with a ring that can spin and a picture of that city."""
    radius, height = 9.6, 12.4
    rim = tube([(radius * cos(2 * pi * i / 24), 0, height + radius * sin(2 * pi * i / 24)) for i in range(25)], 1.5, "magenta", 8,
               side=(0, 1, 0), caps=(False, False))
    view = loft([[(x * 8.8, .4, z * 8.8 + height) for x, z in ring(1, 1, 24)], [(0, .4, height)]], sky, (False, False)).shade(.1, 1)
    land = plate([(8.8 * cos(a), 8.8 * sin(a)) for i in range(13) for a in [pi + pi * .14 + i * pi * .72 / 12]], .3,
                 ground_colour).rotate(x=90).move(0, .3, height).shade(.3, .9)
    marks = {"start": lambda: merge(block((width, .4, height), "haze").move(x, 0, 7) for x, width,
                                    height in ((-4, 3, 6), (0, 2.4, 10), (3.6, 3, 7)))
             + lathe([(1.8, 17), (0, 20)], "haze", 4).scale(1, .1, 1),
             "mine": lambda: merge(lathe([(1, 0), (1.2, height * .7), (0, height)], "crystal", 6).rotate(y=lean).move(x, 0, 7)
                                   for x, height, lean in ((-3, 7, -14), (0, 11, 4), (3.2, 8, 16))),
             "water": lambda: lathe([(1.5, 7), (1, 16), (1.5, 16.2), (1.4, 17.6), (0, 19.4)], "cream", 8).move(2.4)
             + plate([(-5, 0), (-.6, 0), (-.6, 7)], .3, "marmalade").rotate(x=90).move(0, 0, 8),
             "winter": lambda: merge(lathe([(radius, z), (0, z + 5)], "hedge", 6) for radius, z in ((4.4, 7.6), (3.4, 10.6), (2.4, 13.6))).scale(1, .2, 1)
             + merge(ball(1.1, "white", 4, 3).move(x, 0, z) for x, z in ((-5.4, 14), (-3.4, 18), (5, 16), (6, 11.6), (2.6, 19))),
             "harbour": lambda: ball((5, .6, 5), "lamp", 10, 5).move(-3, 0, 16.4) + block((1, .4, 10), "marmalade").move(4, 0, 7)
             + block((7, .4, .9), "marmalade").rotate(y=14).move(2, 0, 15)}
    spokes = merge(plate([(0, -.5), (2.8, 0), (0, .5)], .4, "white").rotate(x=90).move(radius + 1.2).rotate(y=60 * i) for i in range(6))
    base = block((12, 7, 2.6), "plum", .6).shade(.3, .9)
    return {"door": Node(view + land + marks[city]().move(0, -.2) + base),
            "ring": Node(rim.move(z=-height).shade(.3, 1) + spokes, (0, 0, height))}


def beam(height=70):
    """A column of light, which shows from afar where something rare is."""
    part = loft([[(x * width, 0, z) for x in (-1, -.4, .4, 1)] for width, z in ((8, 0), (9, height * .3), (11, height))], "window", (False, False))
    part.faces = [(face, colour) for i, (face, colour) in enumerate(part.faces) if i % 4 < 3]
    part.tones = [0, .7, .7, 0, 0, .45, .45, 0, 0, 0, 0, 0]
    return part


# ---------------------------------------------------------------- the models, with their colliders

def zone(name, width, length, height, y=0, tag=""):
    return Box((0, y, height / 2), (width, length, height), tag, name, trigger=True)


MODELS = {
    "launch_pad": thing(launch_pad, 800, (zone("launch_pad", 14, 14, 6),)),
    "rail_jump": thing(rail_jump, 800, (zone("rail_jump", 14, 30, 10, 16),)),
    "speed_strip": Model(speed_strip, 500, (zone("speed_strip", 15, 40, 10, 20, "Speedup"),), occlusion_distance=0),
    **{f"portal_{city}": thing(lambda city=city, sky=sky, land=land: portal(city, sky, land), 1500, (zone("portal", 16, 4, 22),))
       for city, sky, land in (("start", "apricot", "lawn"), ("mine", "grape", "rock_warm"), ("water", "mint", "lagoon"),
                               ("winter", "sky", "white_wash"), ("harbour", "navy", "teal"))},
    "beam": Model(beam, 100, material="glow"),
}
