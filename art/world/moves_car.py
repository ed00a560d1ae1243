"""Clips in the mine car: the feet are on its floor and the hands on its rim, so it is mostly the trunk that moves."""
from motion import CALM, Clip, step
from poses import arms, left_and_right

FLOOR = 6.4                                  # high enough for the figure's backpack to show above the rim


def stance(up=0.0, **angles):
    """A stance with bent knees; names like arm_L stand for arm.L."""
    return {"ground": (0, 0, FLOOR + up), "spine": (14, 0, 0), "head": (-12, 0, 0), **arms(44, 34, 30), "step.L": step(.5, 1.3),
            "step.R": step(-.5, 1.3), **{name.replace("_", "."): angles for name, angles in angles.items()}}


def rides(lean, shake, period=.16):
    """Rides along, shaken by the rails."""
    return Clip(tuple((i * period, stance(.12 * up, spine=(lean + 2 * up, shake * side, 0), chest=(2, -shake * side * .6, 0),
                                          head=(-lean - 4 * up, shake * side * .5, 0)), (0, 0, -.8 - .14 * up))
                      for i, (side, up) in enumerate(((0, 1), (1, -1), (0, 1), (-1, -1), (0, 1)))), True)


RIDE = rides(16, 4)
UP = arms(16, 138, 8)


def rush():
    """Downhill with both arms up."""
    return Clip(tuple((i * .1, stance(.2 * (i % 2), **{**UP, "arm.L": (16, 134 + 12 * side, 0), "arm.R": (16, 134 - 12 * side, 0)},
                                      spine=(-8, 4 * side, 0), chest=(-6, 0, 0), head=(-10, -6 * side, 0)), (0, 0, -.5))
                      for i, side in enumerate((0, 1, 0, -1, 0))), True, (150, 330, 170))


def leaps():
    return Clip(((.00, stance(-.3, spine=(40, 0, 0), head=(-30, 0, 0)), (0, 0, -1.9)),
                 (.12, stance(.6, **UP, spine=(-6, 0, 0)), (0, 0, .3)),
                 (.45, stance(1.0, **UP, spine=(4, 0, 0), **{"step.L": step(.5, 1.3, .7, -20), "step.R": step(-.5, 1.3, .7, -20)}),
                  (0, 0, .6)), (.90, stance(.2, **arms(10, 110, 14), spine=(10, 0, 0)), (0, 0, -.3))))


def floats():
    return Clip(tuple((i * .12, stance(.3, **arms(6, 110 + 12 * side, 14), spine=(8, 3 * side, 0), head=(6, 0, 0)), (0, 0, -.2))
                      for i, side in enumerate((0, 1, 0, -1, 0))), True, (60, 160, 240))


def ducks():
    low = dict(spine=(54, 0, 0), chest=(40, 0, 0), head=(20, 0, 0), **arms(120, 30, 96))
    return Clip(((.00, stance(spine=(30, 0, 0)), (0, 0, -1.4)), (.10, stance(**low), (0, .4, -2.5)),
                 (.30, stance(**low | {"head": (24, 6, 0)}), (0, .4, -2.6)), (.48, stance(**low), (0, .4, -2.5)),
                 (.60, stance(), (0, 0, -.8))))


def comes_down():
    return Clip(((.00, stance(.2, **arms(0, 100, 14)), (0, 0, 0)),
                 (.08, stance(-.4, spine=(40, 0, 0), head=(10, 0, 0), **arms(40, 30, 60)), (0, 0, -2.0)),
                 (.20, stance(.3, spine=(6, 0, 0), head=(-14, 0, 0)), (0, 0, -.3)), (.32, stance(), (0, 0, -.8))))


def leans():
    """Throws the weight to the left and pulls the car along."""
    return Clip(((.00, stance(spine=(14, -8, 0)), (0, 0, -.8)),
                 (.12, stance(hips=(0, 14, 0), spine=(14, 24, 0), chest=(4, 14, 0), head=(-12, -30, 0), arm_L=(20, 70, 0),
                              arm_R=(50, 10, 0)), (.9, 0, -1.1)), (.22, stance(spine=(14, -10, 0), head=(-12, 8, 0)), (-.3, 0, -.7)),
                 (.34, stance(), (0, 0, -.8))), leads_into=RIDE)


def knocked(side):
    """Is thrown about in the car by a bump. `side` is 0 for a bump from ahead, and 1 for one from the left."""
    return Clip(((.00, stance(spine=(20, 0, 0)), (0, 0, -.9)),
                 (.08, stance(.3, spine=(44, -26 * side, 0), chest=(10, -14 * side, 0), head=(-10, 30 * side, 0), **arms(70, 60, 10)),
                  (-.8 * side, -.6, -.6)),
                 (.24, stance(.6, spine=(-16, 16 * side, 0), chest=(-8, 0, 0), head=(10, -20 * side, 0), **arms(20, 110, 10)),
                  (.5 * side, .6, -.1)), (.42, stance(spine=(24, -6 * side, 0), head=(-20, 0, 0)), (0, 0, -1.2)),
                 (.6, stance(), (0, 0, -.8))))


def thrown(up):
    """The car stops suddenly. The runner flies half over the rim, and falls back onto the floor with the legs up."""
    out = stance(1.0 + up, root=(30, 0, 0), spine=(50, 0, 0), chest=(20, 0, 0), head=(-20, 0, 0), **arms(110, 40, 10))
    back = stance(.2, spine=(-20, 0, 0), head=(20, 0, 0), **arms(30, 100, 10)) \
        | {"step.L": step(2.6, 1.2, 2.6, 40), "step.R": step(2.4, 1.2, 2.2, 30)}
    return Clip(((.00, stance(spine=(24, 0, 0)), (0, 0, -.8)), (.10, out, (0, -.6, .4)), (.30, out | {"head": (10, 0, 10)}, (0, -.6, .2)),
                 (.52, back, (0, 1.0, -2.4)), (.62, back, (0, 1.0, -2.0)), (.80, back | {"head": (30, 14, 0)}, (0, 1.0, -2.5)),
                 (1.2, back | {"head": (26, -14, 0)}, (0, 1.0, -2.5)), (1.6, back | {"head": (32, 0, 0)}, (0, 1.0, -2.5))), False, CALM)


def falls():
    """Falls into the depths together with the car."""
    return Clip(((.00, stance(.5, **UP), (0, 0, 0)), (.30, stance(1.4, **UP, root=(20, 0, 0), head=(-20, 0, 0)), (0, 0, .4)),
                 (.60, stance(-4, **UP, root=(34, 10, 0), head=(-30, 0, 0)), (0, 0, 0)),
                 (1.2, stance(-24, **UP, root=(50, 20, 0), head=(-40, 0, 0)), (0, 0, 0))), False, (20, 80, 360))


def climbs_in():
    """A leap over the rim while the car rolls up from behind."""
    return Clip(((.00, {"spine": (24, 0, 0), "head": (-20, 0, 0), **arms(-40, 40, 30), "step.L": step(.6, 1), "step.R": step(-.6, 1)},
                  (0, 0, -1.3)),
                 (.20, {"ground": (0, 0, 5.0), "spine": (0, 0, 0), **UP, "step.L": step(.6, 1.2, 1.4, -40),
                        "step.R": step(-.2, 1.2, 1.4, -40)}, (0, 0, 1.0)),
                 (.42, {"ground": (0, 0, 13), "spine": (30, 0, 0), **arms(30, 90, 20), "step.L": step(1.0, 1.2, 1.6, 0),
                        "step.R": step(.6, 1.2, 1.6, 0)}, (0, 0, 0)),
                 (.56, {"ground": (0, 0, 12.6), "spine": (20, 0, 0), **arms(20, 100, 20), "step.L": step(.8, 1.2, 1.6, -10),
                        "step.R": step(.2, 1.2, 1.6, -10)}, (0, 0, 0)),
                 (.74, stance(-.2, spine=(44, 0, 0), head=(-20, 0, 0), **arms(20, 60, 40)), (0, 0, -2.2)),
                 (.90, stance(), (0, 0, -.8))))


def climbs_out():
    """The ramp throws the runner out of the car: a leap with a full turn."""
    return Clip(((.00, stance(spine=(40, 0, 0)), (0, 0, -2.0)), (.14, stance(2, **UP, head=(-20, 0, 0)), (0, 0, .6)),
                 (.50, stance(3, **UP, root=(0, 0, 200)) | {"step.L": step(.6, 1.8, 2.4, -30), "step.R": step(-.6, 1.8, 1.4, -40)},
                  (0, 0, 1)), (.86, stance(2, **arms(10, 116, 10), root=(0, 0, 360))
                               | {"step.L": step(.6, 1.3, .6, -30), "step.R": step(-.6, 1.3, .4, -30)}, (0, 0, .4)),
                 (1.2, stance(0, **arms(0, 112, 14), root=(0, 0, 360))
                  | {"step.L": step(.8, 1.1, .2, 0), "step.R": step(-.6, 1.1, .4, -30)}, (0, 0, 0))))


SIDE = knocked(1)
CLIPS = {"carRun": RIDE, "carRun2": rides(22, 7, .14), "carSpeedUp": rush(), "carJump": leaps(), "carHangtime": floats(),
         "carLand": comes_down(), "carRoll": ducks(), **left_and_right("carDodge", leans()), "carStumble": knocked(0),
         **{name + end: clip for end in ("Side", "Corner") for name, clip in left_and_right("carStumble", SIDE).items()}, "carHit": thrown(.4),
         "carHitUpper": thrown(0), "carFall": falls(), "intoMineCar": climbs_in(), "leaveMineCar": climbs_out()}
