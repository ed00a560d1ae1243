"""Animals that get in the runner's way. Their limbs are nodes, which their clips rotate."""
from dataclasses import replace

from model import Box, Node, thing
from shape import ball, block, curve, lathe, merge, plate, tube

REST = (0, 0, 0)


def swing(seconds, rotation, offset=REST, phase=0.0):
    """Returns the keys of a loop that swings to both sides. `phase` shifts it by a fraction of its length."""
    def at(fraction):
        side = (0, 1, 0, -1)[round(fraction * 4) % 4]
        return tuple(side * t for t in rotation), tuple(side * m for m in offset)
    return [(round(seconds * i / 4, 3), *at((i / 4 + phase) % 1)) for i in range(5)]


def legs(leg, x, front, back, z):
    """Returns the nodes of all four legs, which are copies of one leg."""
    positions = {"leg_front_left": (x, front), "leg_front_right": (-x, front), "leg_back_left": (x, back), "leg_back_right": (-x, back)}
    return {name: Node(leg.copy() if position[0] > 0 else leg.mirrored(), (*position, z), "body") for name, position in positions.items()}


def gait(seconds, angle, crosswise):
    """Returns the steps of the legs: diagonal pairs in turn if `crosswise`, otherwise the front and the back pair."""
    pairs = (0, .5, .5, 0) if crosswise else (0, 0, .5, .5)
    return {leg: swing(seconds, (angle, 0, 0), phase=phase)
            for leg, phase in zip(("leg_front_left", "leg_front_right", "leg_back_left", "leg_back_right"), pairs)}


# ---------------------------------------------------------------- crocodile

def crocodile():
    """A crocodile, low enough to jump over. Its crest is coral, like everything that players have to jump over."""
    def crest(heights):
        return merge(plate([(-1, 0), (1, 0), (0, 1.8)], .7, "coral").rotate(x=90).rotate(z=90).move(-.35, y, z) for y, z in heights)
    body = tube([(0, 8, 2.2), (0, 4, 2.7), (0, -1, 2.9), (0, -5, 2.8)], [2.4, 3.5, 3.8, 2.9], "moss", 10, .62).shade(.05, .95) \
        + ball((6, 13, 3), "pistachio", 10, 6).move(0, 1, 1.7) \
        + crest([(y, 4.7 - abs(y + 1) * .08) for y in (-4, -1.4, 1.2, 3.8)]).move(1.3).both_sides()
    tail = tube([(0, 0, 0), (0, 4, -.3), (0, 8, -.7), (0, 11, -.8)], [2.5, 1.7, .9, .2], "moss", 8, .7).shade(.1, .9) \
        + crest([(1 + 2.6 * i, 1.4 - i * .5) for i in range(4)])
    snout = tube([(0, 1, .6), (0, -2, .9), (0, -6, .5), (0, -9, .4), (0, -10.2, .2)], [2.7, 2.9, 2.2, 1.9, 1.0], "moss", 10,
                 .5).shade(.2, 1)
    eye = ball(1.9, "moss", 8, 5).move(1.4, -2, 2.2) + ball(1.2, "lamp", 8, 5).move(1.5, -2.6, 2.5) \
        + ball(.6, "ink", 6, 4).move(1.6, -3.1, 2.6)
    teeth = merge(lathe([(0, -1.2), (.38, 0)], "white", 4).move(1.7 - .05 * i, -3 - i * 1.5, -.2) for i in range(4))
    jaw = tube([(0, 0, -.2), (0, -4, -.3), (0, -8.4, -.2)], [2.3, 1.9, 1.2], "pistachio", 8, .34) \
        + block((2.6, 5.6, .3), "coral").move(0, -4.2, .3)
    leg = tube([(0, 0, 0), (1.6, 0, -1), (2, -.6, -2.6)], [1.1, .9, .7], "moss", 6) \
        + ball((2.2, 2.6, .9), "moss", 6, 4).move(2.1, -1.1, -2.5)
    nostril = ball(.8, "hedge", 6, 4).move(.7, -9.6, 1)
    return {"body": Node(body), "tail": Node(tail, (0, 7.4, 2.2), "body"),
            "neck": Node(snout + (eye + teeth + nostril).both_sides(), (0, -4.6, 3), "body"),
            "jaw": Node(jaw, (0, -.4, -.5), "neck"), **legs(leg, 2.6, -3, 4.4, 2.6)}


CROCODILE = {
    "swim": {"body": swing(1.2, (0, 0, 4), (0, 0, .25)), "tail": swing(1.2, (0, 0, 24), phase=.75), "neck": swing(1.2, (0, 0, -6))},
    "run": {"body": swing(.48, (0, 0, 6)), "tail": swing(.48, (0, 0, 26), phase=.75), **gait(.48, 38, True)},
    "snap": {"neck": [(0, REST, REST), (.14, (8, 0, 0), (0, .6, -.4)), (.3, (-34, 0, 0), (0, -1, .8)), (.46, (-30, 0, 0), (0, -1.6, .8)),
                      (.54, (6, 0, 0), (0, -2.4, 0)), (.64, (-4, 0, 0), (0, -1, 0)), (.8, REST, REST)],
             "jaw": [(0, REST, REST), (.14, REST, REST), (.3, (44, 0, 0), REST), (.46, (48, 0, 0), REST), (.54, REST, REST),
                     (.8, REST, REST)]}}


# ---------------------------------------------------------------- pigeon

def pigeon():
    body = ball((1.2, 2.0, 1.3), "silver", 10, 6).rotate(x=-28) + tube([(0, -.5, .35), (0, -.85, 1.05)], [.5, .4], "teal", 8) \
        + tube([(0, .7, -.35), (0, 1.8, -.5)], [.34, .5], "slate", 6, .25)
    feet = tube([(.26, 0, -.5), (.3, -.1, -1.35)], .09, "brick", 4).both_sides()
    head = tube([(0, 0, 0), (0, -.1, .4)], [.4, .34], "teal", 8) + ball(.92, "slate", 8, 6).move(0, -.15, .42) \
        + tube([(0, -.5, .4), (0, -.95, .22)], [.15, .02], "marmalade", 5) + ball(.2, "ink", 5, 3).move(.38, -.37, .5).both_sides()
    wing = plate([(0, .3), (.5, .55), (1.6, .4), (2.4, 0), (1.5, -.5), (.2, -.5)], .14, "slate").rotate(x=90).rotate(z=90).shade(.4, 1)
    return {"body": Node(body.shade(.3, 1) + feet, (0, 0, 1.35)), "head": Node(head.shade(.3, 1), (0, -.85, 1.0), "body"),
            "wing_left": Node(wing, (.6, -.6, .3), "body"), "wing_right": Node(wing.mirrored(), (-.6, -.6, .3), "body")}


def wing_beats(side):
    """Spreads a folded wing and beats it."""
    return [(0, REST, REST), *((.1 + .1 * i, (90, side * (125 if i % 2 else 50), 0), REST) for i in range(10))]


PIGEON = {
    "peck": {"head": [(0, REST, REST), (.2, (0, 0, 24), REST), (.7, (0, 0, 24), REST), (.8, REST, REST), (1, REST, REST),
                      (1.12, (40, 0, 0), (0, -.6, -1.4)),
                      (1.2, (25, 0, 0), (0, -.5, -1.0)), (1.3, (40, 0, 0), (0, -.6, -1.4)), (1.5, REST, REST), (2, REST, REST)],
             "body": [(0, REST, REST), (1, REST, REST), (1.12, (18, 0, 0), REST), (1.3, (18, 0, 0), REST), (1.5, REST, REST),
                      (2, REST, REST)]},
    "fly": {"wing_left": wing_beats(1), "wing_right": wing_beats(-1),
            "body": [(0, REST, REST), (.1, (-10, 0, 0), (0, 0, -.3)), (.3, (-24, 0, 0), (2, 1, 5)), (.6, (-14, 0, 20), (8, 5, 14)),
                     (1, (-6, 0, 30), (20, 12, 28))]}}


# ---------------------------------------------------------------- cat

def cat():
    """A cat that is larger than life and has a bright collar. It comes quickly, so players have to see it from afar."""
    body = ball((3.4, 7.4, 3.6), "soot", 10, 7).shade(.1, 1) \
        + lathe([(1.6, -.3), (2.1, .3), (2.1, .9), (1.6, 1.5)], "lamp", 10, caps=(False, False)).rotate(x=58).move(0, -3.1, .7)
    ear = lathe([(.75, 0), (0, 1.7)], "soot", 5).rotate(y=16).move(1.1, .2, 1.3)
    eye = ball((.95, .5, 1.1), "lamp", 8, 5).move(.85, -1.65, .25) + ball((.3, .3, .9), "ink", 5, 4).move(.85, -1.9, .25)
    head = ball((4.2, 3.8, 3.6), "soot", 10, 7).shade(.2, 1) + (ear + eye).both_sides() \
        + ball((.6, .5, .4), "rose", 5, 3).move(0, -1.95, -.35) \
        + ball((1.9, 1, 1.1), "cream", 8, 5).move(0, -1.4, -.8)
    tail = tube(curve([(0, 0, 0), (0, 2, .8), (0, 3, 3), (0, 2.2, 5.4), (0, 3, 6.6)], 7), [.6, .6, .6, .6, .6, .6, .55, .3], "soot",
                6).shade(.3, 1)
    leg = tube([(0, 0, 0), (0, .1, -1.4), (0, -.1, -2.9)], [.8, .65, .6], "soot", 6) + ball((1.3, 1.7, .8), "cream", 6, 4).move(0, -.35, -2.9)
    nodes = {"body": Node(body, (0, 0, 4.4)), "head": Node(head, (0, -3.9, 2), "body"), "tail": Node(tail, (0, 3.2, .6), "body"),
             **legs(leg, 1, -2.3, 2.3, -.9)}
    size = 1.65, 1.5, 1.3
    return {name: replace(node, part=node.part.scale(*size), position=tuple(a * b for a, b in zip(node.position, size))) for name, node in nodes.items()}


CAT = {
    "wait": {"tail": swing(1.6, (0, 26, 0)), "head": [(0, REST, REST), (.5, (0, 0, 22), REST), (.9, (0, 0, 22), REST),
                                                      (1.2, (0, 0, -12), REST), (1.6, REST, REST)]},
    "startle": {"body": [(0, REST, REST), (.14, REST, REST), (.34, (-14, 0, 20), (-1, 0, 9)), (.56, (8, 0, 0), (-2, 0, 0)), (.64, REST, (-2, 0, 0))],
                "head": [(0, (0, 0, 40), REST), (.14, (0, 0, 40), REST), (.3, (-20, 0, 0), REST), (.5, (0, 0, -25), REST), (.64, REST, REST)],
                "tail": [(0, REST, REST), (.3, (40, 0, 0), REST), (.64, (30, 0, 0), REST)]},
    "run": {"body": swing(.36, (9, 0, 0), (0, 0, .7)), "tail": swing(.36, (20, 0, 0), phase=.75), "head": swing(.36, (-8, 0, 0)),
            **gait(.36, 48, False)}}


MODELS = {
    "crocodile": thing(crocodile, 1500, (Box((0, -3.5, 5.7), (9, 23, 3.4), "HitBarrier", "crocodile"),), clips=CROCODILE,
                       loops=("swim", "run")),
    "pigeon": thing(pigeon, 800, clips=PIGEON, loops=("peck",), occlusion_distance=2),
    "cat": thing(cat, 1200, (Box((0, -1, 5.8), (6, 10, 3), "HitBarrier", "cat"),), clips=CAT, loops=("wait", "run"), occlusion_distance=4),
}
