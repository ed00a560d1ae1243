"""The chaser: heavy, eager and a little rusty. Its cabinet hardly bends, so it leans, stamps and waves its arms."""
from motion import CALM, Clip, step
from moves_run import run
from poses import arms, left_and_right, rotation_about

STEP_APART = 1.2


def grabbing(moment, wave):
    """Both hands reach for the parcel."""
    return {"arm.L": (66 + wave(12), 74, 0), "forearm.L": (30 - wave(16, 40), 0, 0), "arm.R": (66 - wave(12), 74, 0),
            "forearm.R": (30 + wave(16, 40), 0, 0), "hand.L": (wave(30, 90), 0, 0), "hand.R": (-wave(30, 90), 0, 0),
            "hips": (8, wave(8, 40), -wave(8)), "spine": (8, 0, 0), "chest": (4, wave(4, 60), wave(8)), "head": (-8, -wave(8, 90), 0)}


def puffing(moment, wave):
    """The elbows move like the rods of a steam engine."""
    return {"arm.L": (-10 - wave(50, 10), 62, 0), "arm.R": (-10 + wave(50, 10), 62, 0), "forearm.L": (92, 0, 0), "forearm.R": (92, 0, 0),
            "hips": (10, wave(9, 40), -wave(8)), "spine": (10, 0, 0), "chest": (4, wave(4, 60), wave(8)), "head": (-8, -wave(9, 90), 0)}


def shaking_fist(moment, wave):
    return grabbing(moment, wave) | {"arm.R": (20, 120, 0), "forearm.R": (50 + wave(30, 0, 2), 0, 0)}


def reaching(moment, wave):
    """A last effort at full speed: leans far forward and stretches out its arms."""
    return grabbing(moment, wave) | {"hips": (20, wave(8, 40), -wave(8)), "spine": (14, 0, 0), "head": (-26, 0, 0),
                                     "arm.L": (84 + wave(24), 84, 0), "arm.R": (84 - wave(24), 84, 0)}


def chase(**how):
    return run(bounce=.7, apart=STEP_APART, **how)


GRAB = chase(upper_body=grabbing)
FEET = {"step.L": step(0, 1.4, 0, 0, 16), "step.R": step(0, 1.4, 0, 0, 16)}
FIST = {"arm.R": (20, 116, 0), "forearm.R": (50, 0, 0)}


def wakes():
    """Rattles, notices the runner, jumps for joy and is off."""
    rattle = [(.08 * i, FEET | {"hips": (0, 4 * (-1) ** i, 0), "head": (0, -8 * (-1) ** i, 0), **arms(0, 20, 10)},
               (0, 0, -.3 - .1 * (i % 2))) for i in range(6)]
    return Clip((*rattle, (.60, FEET | {"head": (-6, 0, 20), "hips": (-6, 0, 10), **arms(-10, 30, 30)}, (0, 0, .1)),
                 (.80, FEET | {"hips": (14, 0, 0), **arms(40, 40, 60)}, (0, 0, -1.0)),
                 (.96, {"hips": (-6, 0, 0), **arms(16, 136, 10), "step.L": step(.2, 1.5, 2.4, -40, 10),
                        "step.R": step(-.2, 1.5, 2.4, -40, 10)}, (0, 0, 2.2)),
                 (1.14, FEET | {"hips": (16, 0, 0), "arm.R": (90, 8, 0), "arm.L": (-20, 40, 0), "forearm.L": (60, 0, 0)}, (0, 0, -.9)),
                 (1.40, FEET | {"hips": (10, 0, 0), "arm.R": (88, 10, 0), "arm.L": (-20, 40, 0), "forearm.L": (60, 0, 0)}, (0, 0, -.5)),
                 (1.60, GRAB.keys[0][1], GRAB.keys[0][2])), False, CALM)


def jumps():
    return Clip(((.00, {"hips": (18, 0, 0), **arms(-30, 50, 30), "thigh.L": (40, 6, 0), "shin.L": (-70, 0, 0), "thigh.R": (20, 6, 0),
                        "shin.R": (-60, 0, 0)}, (0, 0, -.9)),
                 (.12, {"hips": (-6, 0, 0), **arms(16, 132, 10), "thigh.L": (60, 12, 0), "shin.L": (-40, 0, 0), "thigh.R": (-30, 8, 0),
                        "shin.R": (-20, 0, 0), "foot.R": (-40, 0, 0)}, (0, 0, .6)),
                 (.36, {"hips": (8, 6, 0), **arms(40, 104, 20), "thigh.L": (70, 20, 0), "shin.L": (-60, 0, 0), "thigh.R": (60, 20, 0),
                        "shin.R": (-50, 0, 0)}, (0, 0, .7)),
                 (.70, {"hips": (14, 0, 0), **arms(80, 60, 20), "thigh.L": (40, 8, 0), "shin.L": (-20, 0, 0), "thigh.R": (10, 8, 0),
                        "shin.R": (-30, 0, 0)}, (0, 0, 0))))


def tumbles():
    """Falls over its feet, rolls over, and gets up again."""
    stiff = {**arms(30, 80, 40), "thigh.L": (60, 12, 0), "shin.L": (-90, 0, 0), "thigh.R": (60, 12, 0), "shin.R": (-90, 0, 0)}
    return Clip(tuple((moment, {**rotation_about((0, 7.5), angle, up=up),
                                **(stiff if 20 < angle < 340 else {"hips": (10, 0, 0), **arms(60, 50, 30), "thigh.L": (30, 4, 0),
                                                                   "shin.L": (-50, 0, 0)})}, (0, 0, 0))
                      for moment, angle, up in ((0, 8, -.4), (.10, 60, .4), (.22, 140, 1.6), (.34, 220, 1.2), (.46, 300, .6),
                                                (.58, 352, -.8), (.66, 360, 0))))


def swerves():
    return Clip(((.00, {"hips": (8, 16, 10), **arms(60, 60, 20), "step.L": step(1.4, 2.0, .8, 10), "step.R": step(-.8, 2.2, 0, -20)},
                  (0, 0, -.6)),
                 (.10, {"hips": (8, 30, 10), "head": (-8, -30, 0), "arm.L": (30, 110, 0), "arm.R": (60, 70, 0),
                        "step.L": step(1.6, 2.8, 1.6, 10), "step.R": step(-1.4, 2.4, 1.0, -50)}, (.5, 0, .5)),
                 (.22, {"hips": (10, -10, -6), "head": (-8, 14, 0), **arms(70, 50, 30), "step.L": step(1.4, 1.6, .2, 10),
                        "step.R": step(-2.4, 1.5, 2.0, -70)}, (.2, 0, -.2)), (.32, GRAB.keys[0][1], GRAB.keys[0][2])))


# ---------------------------------------------------------------- the catch: the runner's clips are in moves_hits.py

def catch_stance(angle=-112, **angles):
    return {"root": (0, 0, angle), "ground": (3.5, 0, 0), **FEET, **angles}


def holds_up():
    """Lifts the runner by the collar, looks closely, and shakes a fist under the runner's nose."""
    up = {"arm.L": (112, 6, 0), "forearm.L": (4, 0, 0)}
    shakes = [(1.5 + .15 * i, catch_stance(hips=(0, 5 * (-1) ** i, 0), head=(0, -8 * (-1) ** i, 0),
                                           **up | {"arm.R": (60 + 24 * (-1) ** i, 30, 0), "forearm.R": (80, 0, 0)}), (0, 0, -.2))
              for i in range(8)]
    return Clip(((.00, {**FEET, "hips": (16, 0, 0), **arms(90, 20, 10)}, (0, 0, -.6)),
                 (.30, catch_stance(hips=(-6, 0, 0), **up | {"arm.R": (-20, 40, 0)}), (0, 0, .2)),
                 (.70, catch_stance(hips=(-4, 0, 0), **up | {"arm.R": (-30, 40, 0), "forearm.R": (90, 0, 0)}), (0, 0, 0)),
                 (1.2, catch_stance(hips=(10, 0, 0), head=(10, 0, 0), **up), (0, 0, -.3)), *shakes,
                 (2.9, catch_stance(hips=(-4, 0, 0), **up | {"arm.R": (-30, 40, 0), "forearm.R": (90, 0, 0)}), (0, 0, 0)),
                 (3.3, catch_stance(hips=(-2, 0, 0), **up | {"arm.R": (-30, 40, 0), "forearm.R": (90, 0, 0)}), (0, 0, -.1))), False, CALM)


def asks_for_fare():
    """Stamps, holds out the open hand, and taps with one foot while it waits."""
    hand = {"arm.L": (64, 14, 0), "forearm.L": (14, 0, 0), "hand.L": (40, 0, 0), "arm.R": (-24, 46, 0), "forearm.R": (92, 0, 0)}
    taps = [(1.1 + .16 * i, catch_stance(hips=(2, 0, 0), head=(0, 10, 0), **hand | {"step.R": step(.5, 1.5, 0, 26 * (i % 2), 20)}), (0, 0, -.2))
            for i in range(10)]
    return Clip(((.00, {**FEET, "hips": (16, 0, 0), **arms(90, 20, 10)}, (0, 0, -.6)),
                 (.30, catch_stance(hips=(-8, 0, 0), **arms(20, 120, 20), **{"step.L": step(.2, 1.5, 1.8, 10, 16)}), (0, 0, .1)),
                 (.42, catch_stance(hips=(12, 0, 0), **hand), (0, 0, -.8)), (.70, catch_stance(**hand), (0, 0, -.1)), *taps,
                 (3.0, catch_stance(hips=(10, 0, 0), head=(10, 0, 0), **hand), (0, 0, -.3))), False, CALM)


def dances():
    """Has got its fare, and dances."""
    steps = []
    for i in range(12):
        side = (-1) ** i
        steps.append((.4 + .22 * i, {"root": (0, 0, 180 + 24 * side), "ground": (4.0, 0, 0), "hips": (0, 10 * side, 0),
                                     "head": (0, -14 * side, 0), "arm.L": (16, 110 + 24 * side, 0), "arm.R": (16, 110 - 24 * side, 0),
                                     "forearm.L": (30, 0, 0), "forearm.R": (30, 0, 0),
                                     "step.L": step(0, 1.5, 1.2 if side < 0 else 0, -10, 12),
                                     "step.R": step(0, 1.5, 1.2 if side > 0 else 0, -10, 12)}, (.4 * side, 0, -.2)))
    return Clip(((.00, {**FEET, "hips": (16, 0, 0), **arms(90, 20, 10)}, (0, 0, -.6)),
                 (.2, {"root": (0, 0, 90), "ground": (3.6, 0, 0), **FEET, **arms(10, 130, 10)}, (0, 0, .4)), *steps), False, CALM)


def plunges():
    """Brakes too late, and sinks into the water at once, or it would hide the runner."""
    return Clip(((.00, {"root": (-14, 0, 0), **FEET, **arms(20, 70, 20)}, (0, .4, -.6)),
                 (.20, {"root": (30, 0, 0), "ground": (0, -2, -9), **arms(16, 130, 10), **FEET}, (0, 0, 0)),
                 (.44, {"root": (0, 8, 0), "ground": (0, -2, -17), **arms(16, 140, 10), **FEET}, (0, 0, 0)),
                 (.80, {"root": (0, -8, 0), "ground": (0, -2, -24), **arms(16, 140, 10), **FEET}, (0, 0, 0))), False, CALM)


def waits():
    """Stands at the stop, ticks, and looks up the street now and then."""
    return Clip(((0, FEET | arms(0, 14, 10), (0, 0, 0)),
                 (.6, FEET | {"hips": (0, 3, 0), "head": (0, -3, 10), **arms(0, 18, 12)}, (0, 0, -.15)),
                 (1.0, FEET | {"head": (0, 0, 34), **arms(0, 18, 12)}, (0, 0, -.1)),
                 (1.8, FEET | {"head": (0, 0, 30), **arms(0, 16, 12)}, (0, 0, -.2)),
                 (2.2, FEET | {"hips": (0, -3, 0), "head": (0, 3, 0), **arms(0, 18, 12)}, (0, 0, -.1)),
                 (3, FEET | arms(0, 14, 10), (0, 0, 0))), True, CALM)


CLIPS = {"idleGuard": waits(), "introGuard": wakes(), "runGuard": GRAB, "runGuard2": chase(upper_body=puffing),
         "runGuard3": chase(upper_body=shaking_fist), "catchupGuard": chase(upper_body=reaching, strides=2, loops=False), "jumpGuard": jumps(),
         "rollGuard": tumbles(), **{f"{name}Guard": clip for name, clip in left_and_right("dodge", swerves()).items()}, "catchHolds": holds_up(),
         "catchFines": asks_for_fare(), "catchDances": dances(), "FallIntoWater": plunges()}

RUNNER_CLIPS = {"catchHolds": "caught", "catchFines": "caughtFined", "catchDances": "caughtSulking"}  # the runner's clips
