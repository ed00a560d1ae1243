"""Stumbles, crashes and being caught. A crash ends in a pose that the runner keeps, in full view of the camera."""
from math import sin

from motion import CALM, Clip, step
from moves_run import run
from poses import arms, legs, mirror_clip, rotation_about, sine_pulse

FLAIL = {"arm.L": (96, 70, 0), "forearm.L": (20, 0, 0), "arm.R": (-50, 70, 0), "forearm.R": (20, 0, 0)}


# ---------------------------------------------------------------- stumbles: the legs keep running

def tripping(moment, wave):
    """Nearly falls on the nose, with arms like a windmill."""
    fall = sine_pulse(moment, 0, .62)
    return {"spine": (12 + 34 * fall, 0, 0), "chest": (6 + 16 * fall, 0, wave(10)), "head": (-14 - 22 * fall, 0, 0),
            "arm.L": (20 + 110 * fall * sin(moment * 16), 34 + 50 * fall, 0),
            "arm.R": (20 - 110 * fall * sin(moment * 16), 34 + 50 * fall, 0), "forearm.L": (70 - 50 * fall, 0, 0),
            "forearm.R": (70 - 50 * fall, 0, 0)}


def brushing(moment, wave):
    """Runs through a bush with high knees, and with the hands in front of the face."""
    up = sine_pulse(moment, 0, .6)
    return {"spine": (8 - 6 * up, wave(8) * up, 0), "head": (4 + 14 * up, -wave(12) * up, 0),
            "arm.L": (-4 - wave(40) * (1 - up) + 74 * up, 26, 20 * up), "arm.R": (-4 + wave(40) * (1 - up) + 74 * up, 26, 20 * up),
            "forearm.L": (84 + 20 * up, 0, 0), "forearm.R": (84 + 20 * up, 0, 0)}


def bumping(moment, wave):
    """The whole left side hits a wall and is thrown back."""
    hit, back = sine_pulse(moment, 0, .16), sine_pulse(moment, .08, .7)
    return {"hips": (6, 8 * hit - 16 * back, -10 * back), "spine": (8, 14 * hit - 20 * back, 0), "chest": (6, -16 * back, -20 * back),
            "head": (-8, -16 * hit + 26 * back, 16 * back), "arm.L": (30 * back, 30 + 84 * back, 0), "forearm.L": (80 - 50 * back, 0, 0),
            "arm.R": (-20, 30 + 50 * back, 0), "forearm.R": (80 - 30 * back, 0, 0)}


def clipping(moment, wave):
    """One shoulder catches an edge and turns the runner round it."""
    twist = sine_pulse(moment, 0, .6)
    return {"hips": (6, 0, 24 * twist), "spine": (12 + 10 * twist, -6 * twist, 26 * twist), "chest": (6, -8 * twist, 30 * twist),
            "head": (-14, 8 * twist, -52 * twist), "arm.L": (-70 * twist, 40 + 30 * twist, 0), "forearm.L": (60, 0, 0),
            "arm.R": (70 * twist, 30 + 60 * twist, 0), "forearm.R": (40, 0, 0)}


SIDE, CORNER = (run(strides=2, loops=False, upper_body=how) for how in (bumping, clipping))
TRIP = run(strides=2, loops=False, bounce=.3, upper_body=tripping)


# ---------------------------------------------------------------- crashes

SEAT = {"spine": (16, 0, 0), "chest": (10, 0, 0), **legs(88, -30, 10, 14), "arm.L": (-24, 24, 0), "arm.R": (-24, 24, 0),
        "forearm.L": (6, 0, 0), "forearm.R": (6, 0, 0)}
FLAT = {"hips": (0, 0, 0), "spine": (-8, 0, 0), "chest": (-8, 0, 0), "head": (-26, 0, 0), **arms(-30, 130, -10), **legs(-6, -6, -60, 10)}


def dizzy(start, turns=1):
    """Sits on the ground and sees stars: the head circles."""
    return [(start + .3 * i, {**rotation_about((0, 4), -12), **SEAT, "head": (8 + 10 * forward, 12 * side, 0)}, (0, 0, 0))
            for i, (forward, side) in enumerate([(1, 0), (0, 1), (-1, 0), (0, -1)] * turns + [(1, 0)])]


def wall_hit(floor):
    """Runs into something as high as the runner, sticks to it, slides down and ends up sitting."""
    splat = {"spine": (-10, 0, 0), "chest": (-12, 0, 0), "head": (-16, 0, 12), "arm.L": (60, 100, 0), "arm.R": (60, 100, 0),
             "forearm.L": (10, 0, 0), "forearm.R": (10, 0, 0), "thigh.L": (50, 50, 0), "shin.L": (-60, 0, 0), "thigh.R": (20, 44, 0),
             "shin.R": (-70, 0, 0)}
    return Clip(((.00, {"spine": (6, 0, 0), "head": (-16, 0, 0), **arms(70, 60, 30), **legs(50, -60, 10)}, (0, 0, 0)),
                 (.06, {"ground": (0, -.8, .4), **splat}, (0, 0, 0)),
                 (.12, {"ground": (0, -1.2, .6), **splat, "head": (-30, 0, 30)}, (0, 0, 0)),
                 (.36, {"ground": (0, -1.1, .1), **splat, "head": (-30, 0, 34)}, (0, 0, 0)),
                 (.56, {"ground": (0, 1.6, 0), "root": (-16, 0, 0), "spine": (10, 0, 0), "head": (10, 0, 0), **arms(40, 80, 20),
                        **legs(50, -40, 0, 16)}, (0, 0, 0)),
                 (.74, {**rotation_about((0, 4), -20, ahead=-2.4), **SEAT, "head": (26, 0, 0), **arms(30, 60, 10)}, (0, 0, 0)),
                 (.84, {**rotation_about((0, 4), -14, ahead=-2.4, up=.5), **SEAT, "head": (-8, 0, 0)}, (0, 0, 0)),
                 *((moment, angles | {"ground": (0, angles["ground"][1] + 2.4, angles["ground"][2])}, move)
                   for moment, angles, move in dizzy(1.0))), False, CALM, floor)


def beam_hit():
    """The head hits a beam while the legs keep running. The runner lands on the back, with the feet up."""
    back = {"spine": (10, 0, 0), "chest": (14, 0, 0), "head": (34, 0, 0), **arms(10, 84, 10)}
    return Clip(((.00, {"spine": (6, 0, 0), "head": (-20, 0, 0), **arms(20, 40, 60), **legs(20, -50)}, (0, 0, 0)),
                 (.08, {**rotation_about((0, 11), -34), "head": (-34, 0, 0), "spine": (-10, 0, 0), **arms(40, 70, 20), "thigh.L": (60, 8, 0),
                        "shin.L": (-20, 0, 0), "thigh.R": (40, 8, 0), "shin.R": (-40, 0, 0)}, (0, 0, 0)),
                 (.22, {**rotation_about((0, 9), -84, up=-.5), "head": (-10, 0, 0), **arms(60, 84, 10), "thigh.L": (50, 14, 0),
                        "shin.L": (-10, 0, 0), "thigh.R": (30, 14, 0), "shin.R": (-30, 0, 0)}, (0, 0, 0)),
                 (.42, {**rotation_about((0, 5), -88, up=-3, ahead=-1), **back, **legs(96, -20, 0, 20)}, (0, 0, 0)),
                 (.54, {**rotation_about((0, 5), -80, up=-2, ahead=-1), **back, **legs(70, -40, 0, 24)}, (0, 0, 0)),
                 (.70, {**rotation_about((0, 5), -86, up=-3, ahead=-1), **back, **legs(84, -70, 0, 24)}, (0, 0, 0)),
                 (1.1, {**rotation_about((0, 5), -86, up=-3, ahead=-1), **back, "head": (30, 0, 16), **legs(88, -96, 0, 26)}, (0, 0, 0)),
                 (1.5, {**rotation_about((0, 5), -86, up=-3, ahead=-1), **back, "head": (32, 0, -10), **legs(86, -80, 0, 24)}, (0, 0, 0))), False,
                CALM, "above")


def belly_flop():
    """The feet get caught. The runner dives, bounces on the belly, and stays there with the arms stretched out.

    The arms go up sideways. Arms raised in front would be opposite to those of the run, and flicker while this clip fades
    into it.
    """
    return Clip(((.00, {"spine": (20, 0, 0), "head": (-20, 0, 0), **arms(40, 50, 30), "thigh.L": (10, 4, 0), "shin.L": (-50, 0, 0),
                        "thigh.R": (-20, 4, 0), "shin.R": (-60, 0, 0)}, (0, 0, 0)),
                 (.16, {**rotation_about((0, 6), 60, up=1), "spine": (-4, 0, 0), "head": (-40, 0, 0), **arms(-50, 130, -10), **legs(-20, -40, -40)},
                  (0, 0, 0)), (.30, {**rotation_about((0, 6), 92, up=-4.6), **FLAT, **legs(-30, -50, -50)}, (0, 0, 0)),
                 (.42, {**rotation_about((0, 6), 84, up=-2.8, ahead=1), **FLAT, **legs(10, -20, -50)}, (0, 0, 0)),
                 (.56, {**rotation_about((0, 6), 90, up=-4.6, ahead=2), **FLAT, **legs(-6, -60, -50)}, (0, 0, 0)),
                 (.66, {**rotation_about((0, 6), 90, up=-4.3, ahead=2.2), **FLAT}, (0, 0, 0)),
                 (1.0, {**rotation_about((0, 6), 90, up=-4.6, ahead=2.2), **FLAT, "head": (-8, 0, 0), **legs(-4, -30, -60, 10)}, (0, 0, 0)),
                 (1.4, {**rotation_about((0, 6), 90, up=-4.6, ahead=2.2), **FLAT, "head": (-40, 16, 0), "thigh.L": (-4, 10, 0),
                        "shin.L": (-90, 0, 0), "thigh.R": (-4, 10, 0), "shin.R": (-50, 0, 0)}, (0, 0, 0)),
                 (1.8, {**rotation_about((0, 6), 90, up=-4.6, ahead=2.2), **FLAT, "head": (-40, 10, 0), "thigh.L": (-4, 10, 0),
                        "shin.L": (-50, 0, 0), "thigh.R": (-4, 10, 0), "shin.R": (-90, 0, 0)}, (0, 0, 0))), False, CALM, "above")


def bounce():
    """After a second stumble, the runner goes head over heels, and ends up sitting."""
    ball = {"spine": (46, 0, 0), "chest": (40, 0, 0), "head": (24, 0, 0), **arms(60, 40, 70), **legs(100, -110, -10, 14)}
    return Clip(((.00, {"spine": (30, 0, 0), "chest": (10, 0, 0), "head": (-20, 0, 0), **FLAIL, **legs(10, -50)}, (0, 0, 0)),
                 (.12, {**rotation_about((0, 6), 70, up=-1), "head": (-30, 0, 0), **arms(120, 60, 10), **legs(-30, -40, -40)}, (0, 0, 0)),
                 (.28, {**rotation_about((0, 5), 170, up=-.5, ahead=1), **ball}, (0, 0, 0)),
                 (.42, {**rotation_about((0, 5), 290, up=1.6, ahead=2), **ball}, (0, 0, 0)),
                 (.56, {**rotation_about((0, 4), 352, up=0, ahead=3), **SEAT, "head": (30, 0, 0), **arms(50, 80, 10)}, (0, 0, 0)),
                 (.66, {**rotation_about((0, 4), 344, up=.8, ahead=3), **SEAT, "head": (-10, 0, 0)}, (0, 0, 0)),
                 *((moment, angles | {"root": (angles["root"][0] + 360, 0, 0), "ground": (0, angles["ground"][1] - 3, angles["ground"][2])},
                    move) for moment, angles, move in dizzy(.8, 1))), False, CALM, "above")


def flung():
    """A train throws the runner at the screen. The runner sticks to the glass with arms and legs apart, and slides down."""
    star = {"spine": (-6, 0, 0), "chest": (-6, 0, 0), "head": (-6, 0, 20), **arms(8, 112, 6), "thigh.L": (14, 44, 0), "thigh.R": (8, 36, 0),
            "shin.L": (-20, 0, 0), "shin.R": (-40, 0, 0)}
    return Clip(((.00, {"spine": (-20, 0, 0), "head": (20, 0, 0), **arms(60, 60, 10), **legs(50, -20)}, (0, 0, 0)),
                 (.14, {**rotation_about((0, 7), -120, 20, 60), **arms(40, 90, 10), **legs(40, -60)}, (0, 0, 0)),
                 (.28, {**rotation_about((0, 7), -250, 10, 120), **arms(40, 90, 10), **legs(40, -60)}, (0, 0, 0)),
                 (.46, {**rotation_about((0, 7), -372, 0, 180), **star}, (0, 0, 0)),
                 (.52, {**rotation_about((0, 7), -360, 8, 180), **star, "head": (-16, 0, 34)}, (0, 0, 0)),
                 (.90, {**rotation_about((0, 7), -360, 10, 180), **star, "head": (-16, 0, 36)}, (0, 0, 0)),
                 (1.5, {**rotation_about((0, 7), -360, 18, 180, up=-4), **star, "head": (-20, 0, 40), **arms(8, 134, 6)}, (0, 0, 0))), False, CALM)


def sinking():
    """Falls into the water feet first, looks back and sinks. One hand stays up the longest."""
    return Clip(((.00, {"spine": (6, 0, 0), "head": (10, 0, 0), **arms(-10, 116, 10), **legs(30, -40)}, (0, 0, 0)),
                 (.16, {"spine": (-6, 0, 0), "head": (-16, 0, 0), **arms(14, 140, 6), **legs(20, -30), "ground": (0, 0, -6)}, (0, 0, 0)),
                 (.34, {"head": (-24, 0, 0), **arms(10, 100, 20), **legs(10, -40), "ground": (0, 0, -4.4)}, (0, 0, 0)),
                 (.60, {"head": (-20, 10, 14), "arm.L": (16, 130, 0), "forearm.L": (20, 0, 0), "arm.R": (20, 90, 0),
                        "forearm.R": (40, 0, 0), **legs(10, -20), "ground": (0, 0, -6.4)}, (0, 0, 0)),
                 (.84, {"head": (-24, -10, -14), "arm.L": (20, 90, 0), "forearm.L": (40, 0, 0), "arm.R": (16, 130, 0),
                        "forearm.R": (20, 0, 0), **legs(0, -30), "ground": (0, 0, -7.4)}, (0, 0, 0)),
                 (1.4, {"head": (-10, 0, 0), "arm.L": (10, 60, 0), "arm.R": (10, 150, 0), "hand.R": (0, 20, 0), **legs(0, -10),
                        "ground": (0, 0, -15)}, (0, 0, 0)),
                 (1.7, {"head": (-10, 0, 0), "arm.L": (10, 60, 0), "arm.R": (10, 150, 0), "hand.R": (0, -20, 0), **legs(0, -10),
                        "ground": (0, 0, -16)}, (0, 0, 0)),
                 (2.0, {"head": (-10, 0, 0), "arm.L": (10, 60, 0), "arm.R": (10, 150, 0), **legs(0, -10), "ground": (0, 0, -21)},
                  (0, 0, 0))), False, CALM)


# ---------------------------------------------------------------- caught: the chaser's clips are in moves_chaser.py

def hanging():
    """Hangs by the collar from the chaser's hand, kicks, and gives up. Looks at the player."""
    kicks = [(.5 + .16 * i, {"root": (0, 0, 150), "ground": (-3.0, 0, 2.6 + .2 * (i % 2)), "hips": (4, 5 * (-1) ** i, 0),
                             "chest": (8, 0, 0), "head": (6, 8 * (-1) ** i, 0), **arms(20, 70 + 20 * (i % 2), 50),
                             "thigh.L": (50 if i % 2 else -10, 6, 0), "shin.L": (-40, 0, 0), "thigh.R": (-10 if i % 2 else 50, 6, 0),
                             "shin.R": (-40, 0, 0)}, (0, 0, 0)) for i in range(8)]
    hang = {"root": (0, 0, 150), "ground": (-3.0, 0, 2.4), "hips": (0, 0, 0), "chest": (16, 0, 0), "head": (26, 0, 0), **arms(16, 8, 6),
            **legs(8, -14, -40)}
    return Clip(((.00, {"root": (0, 0, 60), "spine": (20, 0, 0), **arms(30, 50, 30), **legs(10, -30)}, (0, 0, 0)),
                 (.30, {"root": (0, 0, 150), "ground": (-3.0, 0, 3.2), "head": (-10, 0, 0), **arms(20, 110, 20), **legs(30, -60)},
                  (0, 0, 0)), *kicks, (2.1, hang, (0, 0, 0)), (2.5, hang | {"hips": (0, 4, 0)}, (0, 0, 0)),
                 (2.9, hang | {"hips": (0, -4, 0)}, (0, 0, 0)), (3.3, hang, (0, 0, 0))), False, CALM)


def fined():
    """Stands with a hanging head, searches the pockets and shows that they are empty."""
    def stand(**angles):
        return {"root": (0, 0, 160), "ground": (-3.8, 0, 0), "step.L": step(0, 1.2, 0, 0, 10), "step.R": step(0, 1.2, 0, 0, 10), **angles}
    sorry = {"spine": (10, 0, 0), "chest": (10, 0, 0), "head": (24, 0, 0)}
    return Clip(((.00, stand(**arms(30, 60, 30), spine=(14, 0, 0)), (0, 0, -.3)), (.36, stand(**sorry, **arms(-6, 14, 10)), (0, 0, -.2)),
                 (.80, stand(**sorry, **arms(-6, 24, 70)), (0, 0, -.3)), (1.0, stand(**sorry, **arms(-10, 18, 60)), (0, 0, -.2)),
                 (1.2, stand(**sorry, **arms(-6, 24, 70)), (0, 0, -.3)),
                 (1.5, stand(spine=(-4, 0, 0), head=(-6, 12, 0), **arms(24, 46, 70, hand=40)), (0, 0, 0)),
                 (2.0, stand(spine=(-4, 0, 0), head=(-6, 12, 0), **arms(24, 50, 66, hand=40)), (0, 0, 0)),
                 (2.4, stand(**sorry, **arms(-2, 8, 6)), (0, 0, -.4)), (3.0, stand(**sorry, **arms(-2, 6, 4)), (0, 0, -.5))), False, CALM)


def sulking():
    """Sits in front of the chaser with crossed arms, and sulks."""
    sulk = {**rotation_about((0, 4), -8, inwards=0), "spine": (14, 0, 0), "chest": (8, 0, 0), **legs(92, -50, 10, 10), **arms(46, 4, 92, 40)}

    def sit(**angles):
        return sulk | {"root": (0, 0, 170), "ground": (-3.8, 0, 0)} | angles
    return Clip(((.00, sit(**arms(40, 70, 20), head=(0, 0, 0)), (0, 0, 0)), (.30, sit(head=(14, 0, 0)), (0, 0, 0)),
                 (.8, sit(head=(6, 0, 40)), (0, 0, 0)), (1.3, sit(head=(6, 6, 44)), (0, 0, 0)), (1.7, sit(head=(10, 0, -36)), (0, 0, 0)),
                 (2.4, sit(head=(10, -6, -40)), (0, 0, 0)), (3.0, sit(head=(26, 0, 0)), (0, 0, 0))), False, CALM, "on")


CLIPS = {"stumble": TRIP, "stumble2": mirror_clip(TRIP), "stumbleMix": run(strides=2, loops=False, knee=1.5, bounce=.8, upper_body=brushing),
         "stumbleLeftSide": SIDE, "stumbleRightSide": mirror_clip(SIDE), "stumbleLeftCorner": CORNER,
         "stumbleRightCorner": mirror_clip(CORNER), "stumbleCornerLeft": CORNER, "stumbleCornerRight": mirror_clip(CORNER),
         "hitMid": wall_hit("above"), "hitUpper": beam_hit(), "hitLower": belly_flop(), "hitMoving": flung(), "death_moving": flung(),
         "death_bounce": bounce(), "intoWater": sinking(), "caught": hanging(), "caughtFined": fined(), "caughtSulking": sulking()}
