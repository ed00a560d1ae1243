"""Clips on the stage of the menu: breathing, idle moves, hellos and celebrations. The feet don't slide."""
from motion import Clip, step
from moves_run import RUN
from poses import arms

AIR = (8, 22, 6)

REST = {"hips": (0, -3, 0), "chest": (-2, 2, 4), "head": (2, 5, -6), "arm.L": (4, 14, 0), "forearm.L": (16, 0, 0), "arm.R": (-2, 16, 0),
        "forearm.R": (18, 0, 0), "step.L": step(.1, 1.15, outwards=12), "step.R": step(-.1, 1.15, outwards=14)}
FULL = REST | {"spine": (-2, 0, 0), "chest": (3, 2, 2), "head": (-2, 3, 4), "arm.L": (2, 18, 0), "arm.R": (0, 20, 0)}


def idle(*keys):
    """Returns an idle move, which begins and ends in the pose REST.

    A key only has the bones that differ from REST. If the last key rotates the whole figure, it stays rotated at the end.
    """
    rest, turned = (.12, 0, 0), {bone: angle for bone, angle in keys[-1][1].items() if bone == "root"}
    moved = [(moment, REST | angles, (rest[0] + move[0], *move[1:])) for moment, angles, move in keys]
    return Clip(((0, REST, rest), *moved, (keys[-1][0] + .4, REST | turned, rest)), False, AIR)


BREATH = Clip(((0, REST, (.12, 0, 0)), (.9, FULL, (.12, 0, -.06)), (1.1, FULL, (.12, 0, -.06)), (2.0, REST, (.12, 0, 0))), True, AIR)


def hello():
    up = {"chest": (0, -5, 8), "spine": (0, -4, 0), "head": (-4, 10, -4), "arm.L": (-14, 24, 0), "forearm.L": (46, 0, 0)}
    wave = [(.36 + .16 * i, up | {"arm.R": (18, 124 + side * 12, 0), "forearm.R": (30, side * 16, 0), "hand.R": (0, -side * 18, 60)},
             (.3, 0, 0)) for i, side in enumerate((1, -1, 1, -1, 1, 0))]
    return idle((.14, {"chest": (4, 2, -6), "arm.R": (-12, 8, 0), "head": (4, 2, 0)}, (.1, 0, -.2)), *wave)


def look_around():
    """Looks around to both sides."""
    left = {"hips": (0, 0, 4), "spine": (0, 0, 6), "chest": (2, 0, 10), "head": (0, -6, 14), "arm.R": (28, 26, 10),
            "forearm.R": (60, 0, 0)}
    right = {"hips": (0, 0, -8), "spine": (0, 0, -12), "chest": (2, 0, -16), "head": (-6, 6, -18), "arm.L": (80, 30, 40),
             "forearm.L": (92, 0, 0), "hand.L": (20, 0, 0)}
    return idle((.14, {"head": (4, 0, -12)}, (0, 0, -.1)), (.44, left, (.2, 0, 0)), (1.0, left | {"head": (4, -8, 17)}, (.2, 0, 0)),
                (1.3, {"head": (8, 0, 0)}, (0, 0, -.2)), (1.6, right, (-.3, 0, 0)), (2.3, right | {"head": (-2, 8, -24)}, (-.3, 0, 0)))


def stretch():
    down = {"spine": (10, 0, 0), "chest": (8, 0, 0), "head": (12, 0, 0), **arms(10, 24, 60)}
    up = {"spine": (-8, 0, 0), "chest": (-12, 0, 0), "head": (-20, 0, 0), **arms(10, 148, 10, hand=-10),
          "step.L": step(.1, 1.15, 0, -30, 12), "step.R": step(-.1, 1.15, 0, -30, 14)}
    tilt = up | {"spine": (-6, 12, 0), "chest": (-10, 12, 0), "head": (-16, 4, 0), "step.L": step(.1, 1.15, 0, 0, 12),
                 "step.R": step(-.1, 1.15, 0, 0, 14)}
    return idle((.3, down, (0, 0, -.6)), (.7, up, (0, 0, .55)), (1.1, up, (0, 0, .6)), (1.5, tilt, (-.4, 0, 0)),
                (1.9, tilt, (-.4, 0, -.05)), (2.2, {**arms(40, 50, 10), "head": (0, 0, 0)}, (0, 0, -.3)))


def hitch_load():
    """Bends, and throws the backpack higher on the back."""
    grip = arms(44, 6, 120)
    low = {"spine": (30, 0, 0), "chest": (12, 0, 0), "head": (-18, 0, 0), **grip}
    hop = {"spine": (2, 0, 0), "chest": (-6, 0, 0), "head": (-2, 0, 0), **grip}
    return idle((.3, {"head": (16, 14, 20), **grip}, (0, 0, -.1)), (.56, low, (0, .3, -.9)),
                (.72, hop | {"step.L": step(.1, 1.15, .9, -24, 12), "step.R": step(-.1, 1.15, .9, -24, 14)}, (0, 0, 1.5)),
                (.88, low | {"spine": (16, 0, 0)}, (0, 0, -.6)), (1.1, hop, (0, 0, 0)), (1.4, hop | {"head": (-6, 8, 0)}, (.1, 0, 0)))


def tap_foot():
    """Late again: looks at the wrist and taps a foot."""
    wrist = {"chest": (4, 0, -4), "head": (20, 4, 14), "arm.L": (58, 14, 30), "forearm.L": (84, 0, 0), "arm.R": (-16, 34, 0),
             "forearm.R": (70, 0, -30)}
    taps = [(.4 + .14 * i, wrist | {"step.R": step(.5, 1.3, 0, 26 if i % 2 else 0, 22)}, (.35, 0, 0)) for i in range(9)]
    return idle(*taps, (1.8, {"head": (-14, 0, 10), "step.R": step(.5, 1.3, 0, 0, 22), **arms(10, 46, 40, hand=40)}, (.3, 0, -.1)))


def dance():
    """A few dance steps."""
    keys = []
    for i in range(8):
        side = 1 if i % 2 else -1
        keys.append((.24 + .24 * i, {"hips": (0, 7 * side, 10 * side), "spine": (4, -5 * side, 0), "chest": (2, -7 * side, -14 * side),
                                     "head": (2, 9 * side, 4 * side), "arm.L": (50 + 30 * side, 40, 20), "forearm.L": (92, 0, 0),
                                     "arm.R": (50 - 30 * side, 40, 20), "forearm.R": (92, 0, 0),
                                     "step.L": step(.1, 1.25, .7 if side < 0 else 0, -16 if side < 0 else 0, 14),
                                     "step.R": step(-.1, 1.25, .7 if side > 0 else 0, -16 if side > 0 else 0, 14)}, (.7 * side, 0, -.4)))
    return idle(*keys)


def yawn():
    open_ = {"spine": (-6, 0, 0), "chest": (-8, 0, 0), "head": (-18, 8, 0), "arm.R": (96, 20, 40), "forearm.R": (96, 0, 0),
             "arm.L": (30, 96, 0), "forearm.L": (40, 0, 0)}
    droop = {"spine": (12, 0, 0), "chest": (8, 0, 0), "head": (26, 12, 0), **arms(10, 6, 6)}
    return idle((.5, open_, (0, 0, .1)), (1.2, open_ | {"head": (-22, 6, 0)}, (0, 0, .15)), (1.8, droop, (.2, 0, -.5)),
                (2.5, droop | {"head": (32, 16, 0)}, (.25, 0, -.6)),
                (2.64, {"head": (-12, 0, 0), "chest": (-4, 0, 0), **arms(-10, 36, 30)}, (0, 0, .1)), (2.9, {"head": (0, 0, 24)}, (0, 0, 0)),
                (3.1, {"head": (0, 0, -20)}, (0, 0, 0)))


def warm_up():
    """Runs on the spot, ready to go."""
    keys = []
    for i in range(10):
        side = 1 if i % 2 else -1
        keys.append((.2 + .14 * i, {
            "spine": (8, 0, 0), "chest": (2, 0, 12 * side), "head": (-8, 0, -10 * side),
            "arm.L": (-46 * side, 18, 0), "arm.R": (46 * side, 18, 0), "forearm.L": (92, 0, 0), "forearm.R": (92, 0, 0),
            "step.L": step(.4 if side < 0 else 0, 1.0, 1.9 if side < 0 else 0, -24 if side < 0 else 0, 6),
            "step.R": step(.4 if side > 0 else 0, 1.0, 1.9 if side > 0 else 0, -24 if side > 0 else 0, 6)}, (0, 0, -.2)))
    return idle(*keys)


def point_ahead():
    """Takes a step and points ahead."""
    pull = {"chest": (0, 0, -24), "head": (0, 0, 16), "arm.R": (-40, 30, 0), "forearm.R": (110, 0, 0)}
    far = {"hips": (6, 0, 10), "spine": (10, 0, 8), "chest": (4, 0, 20), "head": (-10, 0, -20), "arm.R": (92, 8, 0), "forearm.R": (4, 0, 0),
           "arm.L": (-26, 30, 0), "forearm.L": (50, 0, 0), "step.R": step(1.6, 1.1, 0, 0, 6), "step.L": step(-.3, 1.2, 0, 0, 30)}
    return idle((.24, pull | {"step.R": step(.8, 1.1, .6, 10, 6)}, (0, .3, 0)), (.42, far, (-.1, -.9, -.5)),
                (.6, far | {"arm.R": (86, 8, 0)}, (-.1, -.8, -.4)), (1.4, far, (-.1, -.85, -.45)),
                (1.6, {"step.R": step(.8, 1.1, .5, -10, 6)}, (0, -.2, 0)))


def toss():
    """Tosses a coin, whose movement is in held.py."""
    palm = {"chest": (2, 0, 4), "arm.R": (34, 10, 0), "forearm.R": (64, 0, 0), "hand.R": (0, 0, 0), "arm.L": (10, 20, 0), "head": (16, 0, 8)}
    up = palm | {"arm.R": (52, 10, 0), "forearm.R": (74, 0, 0), "chest": (-4, 0, 6), "head": (-26, 0, 6)}
    return idle((.3, palm, (.1, 0, 0)), (.5, palm | {"arm.R": (22, 10, 0), "head": (20, 0, 8)}, (.1, 0, -.35)), (.6, up, (.1, 0, .15)),
                (.9, up | {"head": (-34, 0, 6)}, (.15, 0, .05)), (1.2, palm | {"head": (4, 0, 8)}, (.1, 0, 0)),
                (1.3, palm | {"arm.R": (24, 10, 0)}, (.1, 0, -.3)), (1.5, palm | {"head": (24, 0, 10)}, (.1, 0, -.1)),
                (1.8, palm | {"head": (-6, 12, 4), "chest": (-6, 0, 0)}, (.2, 0, .1)))


LEAP = arms(18, 140, 8)


def celebrate():
    """Crouches, leaps with a full turn, and shakes both fists."""
    low = {"spine": (30, 0, 0), "chest": (14, 0, 0), "head": (-24, 0, 0), **arms(-50, 26, 40)}
    feet = {"step.L": step(.3, 1.3, 2.4, -50, 10), "step.R": step(-.3, 1.3, 2.4, -50, 10)}
    fists = {"chest": (-8, 0, 0), "head": (-14, 0, 0), **arms(40, 60, 126)}
    pumps = [(1.5 + .18 * i, fists | {"head": (-14, 8 * (-1) ** i, 0), **arms(40 + 34 * (i % 2), 60, 126 - 20 * (i % 2))},
              (0, 0, -.5 * (i % 2))) for i in range(7)]
    return idle((.3, low, (0, .2, -1.3)), (.46, LEAP | feet | {"chest": (-10, 0, 0), "head": (-14, 0, 0), "root": (0, 0, 40)}, (0, 0, 2.6)),
                (.68, LEAP | feet | {"chest": (-10, 0, 0), "root": (0, 0, 240), "step.L": step(.3, 1.3, 4.0, -40, 10),
                                     "step.R": step(-.3, 1.3, 3.2, -60, 10)}, (0, 0, 3.6)), (.92, LEAP | {"root": (0, 0, 350)}, (0, 0, .2)),
                (1.04, low | {"root": (0, 0, 360)}, (0, 0, -1.2)),
                *((moment, angles | {"root": (0, 0, 360)}, move) for moment, angles, move in pumps))


def cheer(kind):
    """A happy move, for a new record. `kind` is "hop" or "proud"."""
    if kind == "hop":
        keys = []
        for i in range(4):
            at = .3 + .44 * i
            keys += [(at, {"spine": (20, 0, 0), "head": (-16, 0, 0), **arms(20, 40, 100)}, (0, 0, -1.0)),
                     (at + .18, LEAP | {"head": (-12, 10 * (-1) ** i, 0), "step.L": step(.1, 1.2, 1.8, -40, 10),
                                        "step.R": step(-.1, 1.2, 1.8, -40, 10)}, (0, 0, 2.0))]
        return idle(*keys, (2.1, {"spine": (16, 0, 0), **arms(10, 40, 60)}, (0, 0, -.8)))
    proud = {"chest": (-12, 0, 0), "spine": (-4, 0, 0), "head": (-10, 0, 0), **arms(-22, 48, 86, -40)}
    return idle((.3, {"spine": (10, 0, 0), **arms(40, 40, 60)}, (0, 0, -.4)), (.6, proud, (0, 0, .1)),
                (1.0, proud | {"head": (-14, 12, 14)}, (.3, 0, 0)), (1.5, proud | {"head": (-14, -12, -14)}, (-.3, 0, 0)),
                (1.9, proud, (0, 0, 0)))


def unlocked(side):
    """Poses while the stage turns."""
    pose = {"hips": (0, -8 * side, 0), "spine": (0, 5 * side, 0), "chest": (-6, 8 * side, 0), "head": (-8, -10 * side, 0)}
    return idle((.4, pose | {"arm.L": (20, 126, 0), "forearm.L": (30, 20, 0), "arm.R": (-20, 46, 0), "forearm.R": (100, 0, -30)},
                 (.7 * side, 0, -.1)),
                (1.4, pose | {"head": (-12, -6 * side, 16), "arm.L": (20, 132, 0), "forearm.L": (26, 24, 0), "arm.R": (-20, 48, 0),
                              "forearm.R": (100, 0, -30)}, (.75 * side, 0, -.15)))


def ready():
    """The opening: turns to the player and gets ready."""
    return Clip(((0, REST | {"root": (0, 0, -50), "head": (10, 0, -30)}, (0, 0, 0)),
                 (.3, REST | {"root": (0, 0, -46), "head": (-4, 0, 40)}, (0, 0, -.15)),
                 (.6, REST | {"root": (0, 0, 6), "chest": (0, 0, 12), "step.L": step(0, 1.15, .5, -10, 12)}, (0, 0, .3)),
                 (.74, REST | {"spine": (10, 0, 0), **arms(0, 30, 30)}, (0, 0, -.5)), (1.1, REST, (.12, 0, 0))), False, AIR)


def leave():
    """Leaps off the turntable, and lands in the first step of the run."""
    down = -3.6                                                          # from the turntable's planks to the street
    low = {"spine": (26, 0, 0), "chest": (10, 0, 0), "head": (-22, 0, 0), **arms(-56, 24, 30), "step.R": step(-.8, 1.15, 0, -20, 6)}
    leap = {"hips": (6, 0, 8), "spine": (4, 0, 0), "chest": (-6, 0, 6), "head": (-4, 0, -8), "arm.L": (-40, 60, 0), "arm.R": (60, 96, 0),
            "forearm.L": (50, 0, 0), "forearm.R": (30, 0, 0)}
    return Clip(((0, REST, (.12, 0, 0)), (.12, REST | low, (0, -.4, -1.1)),
                 (.24, leap | {"ground": (0, 0, 1.0), "step.L": step(2.2, 1.0, 1.4, 10), "step.R": step(-2.4, 1.0, .4, -70)}, (0, -.3, .5)),
                 (.38, leap | {"ground": (0, 0, -.5), "step.L": step(2.8, 1.0, .8, 16), "step.R": step(-2.6, 1.0, 2.0, -70)}, (0, -.2, .3)),
                 (.5, RUN.keys[0][1] | {"ground": (0, 0, down)}, RUN.keys[0][2])), False, AIR, leads_into=RUN)


CLIPS = {"idle": BREATH, "start": ready(), "leave": leave(), "hello": hello(), "look_around": look_around(), "stretch": stretch(), "hitch_load": hitch_load(),
         "tap_foot": tap_foot(), "dance": dance(), "toss": toss(), "yawn": yawn(), "warm_up": warm_up(), "point_ahead": point_ahead(),
         "unlocked": unlocked(1), "unlocked2": unlocked(-1), "B_Celebrate": celebrate(), "B_Celebrate_alert": cheer("hop"),
         "B_Celebrate_alert2": cheer("proud")}
