"""Jumps, falls, landings and rolls. A jump lasts 0.9 seconds, and its last pose is kept until another clip begins."""
from motion import Clip
from moves_run import run
from poses import arms, legs, rotation_about, sine_pulse

FALLS = (60, 150, 240)                        # the wind of a fall comes from below

JUMP = Clip(((.00, {"spine": (22, 0, -8), "chest": (8, 0, -8), "head": (-18, 0, 8), "arm.L": (52, 30, 0), "forearm.L": (70, 0, 0),
                    "arm.R": (-60, 34, 0), "forearm.R": (50, 0, 0), "thigh.L": (-18, 4, 0), "shin.L": (-22, 0, 0), "foot.L": (-46, 0, 0),
                    "thigh.R": (64, 6, 0), "shin.R": (-92, 0, 0)}, (0, 0, -.2)),
             (.12, {"spine": (-2, 0, 6), "chest": (-4, 0, 8), "head": (-6, 0, -6), "arm.L": (128, 34, 0), "forearm.L": (20, 0, 0),
                    "arm.R": (-30, 62, 0), "forearm.R": (30, 0, 0), "thigh.L": (-44, 4, 0), "shin.L": (-26, 0, 0), "foot.L": (-50, 0, 0),
                    "thigh.R": (88, 8, 0), "shin.R": (-86, 0, 0), "foot.R": (-16, 0, 0)}, (0, 0, .5)),
             (.40, {"spine": (16, 0, -4), "chest": (10, 0, -6), "head": (-16, 0, 6), "arm.L": (50, 84, 0), "forearm.L": (30, 0, 0),
                    "arm.R": (34, 92, 0), "forearm.R": (30, 0, 0), "thigh.L": (50, 14, 0), "shin.L": (-104, 0, 0), "foot.L": (-26, 0, 0),
                    "thigh.R": (92, 12, 0), "shin.R": (-70, 0, 0), "foot.R": (10, 0, 0)}, (0, 0, .7)),
             (.66, {"spine": (8, 0, 0), "chest": (4, 0, 0), "head": (0, 0, 0), **arms(6, 112, 18), "thigh.L": (26, 8, 0),
                    "shin.L": (-60, 0, 0), "foot.L": (-30, 0, 0), "thigh.R": (62, 8, 0), "shin.R": (-44, 0, 0), "foot.R": (6, 0, 0)},
              (0, 0, .3)),
             (.90, {"spine": (10, 0, 0), "chest": (2, 0, 0), "head": (6, 0, 0), **arms(-12, 126, 14), "thigh.L": (4, 6, 0),
                    "shin.L": (-26, 0, 0), "foot.L": (-22, 0, 0), "thigh.R": (36, 6, 0), "shin.R": (-24, 0, 0), "foot.R": (4, 0, 0)},
              (0, 0, 0))))

STAR = {"spine": (-8, 0, 0), "chest": (-8, 0, 0), "head": (-8, 0, 0), **arms(14, 136, 4), "thigh.L": (10, 50, 0), "thigh.R": (10, 50, 0),
        "shin.L": (-8, 0, 0), "shin.R": (-8, 0, 0), "foot.L": (-30, 0, 0), "foot.R": (-30, 0, 0)}
STAR_JUMP = Clip((
    (.00, {"spine": (26, 0, 0), "chest": (10, 0, 0), "head": (-22, 0, 0), **arms(-50, 24, 40), **legs(48, -84, -10)}, (0, 0, -.5)),
    (.14, {"spine": (10, 0, 0), "head": (-10, 0, 0), **arms(60, 20, 70), **legs(84, -112, -20)}, (0, 0, .6)),
    (.34, STAR, (0, 0, .9)), (.50, STAR | {"head": (-12, 0, 0), **arms(10, 146, 0)}, (0, 0, .8)),
    (.72, {"spine": (10, 0, 0), "head": (2, 0, 0), **arms(0, 116, 20), **legs(46, -60, -10)}, (0, 0, .2)),
    (.90, JUMP.keys[-1][1], (0, 0, 0))))

TUCK = {"spine": (40, 0, 0), "chest": (30, 0, 0), "head": (20, 0, 0), **arms(70, 10, 70), **legs(116, -124, -20)}
MIDDLE = (0, 6.4)                            # the point around which a figure rotates
SALTO = Clip((
    (.00, {**rotation_about(MIDDLE, -6), "spine": (20, 0, 0), "head": (-20, 0, 0), **arms(20, 30, 40), **legs(40, -70, -20)}, (0, 0, -.3)),
    (.12, {**rotation_about(MIDDLE, 12), "spine": (-8, 0, 0), "head": (-8, 0, 0), **arms(150, 14, 10), **legs(-20, -20, -46)}, (0, 0, .4)),
    (.24, {**rotation_about(MIDDLE, 80), **TUCK}, (0, 0, .4)), (.38, {**rotation_about(MIDDLE, 190), **TUCK}, (0, 0, .4)),
    (.52, {**rotation_about(MIDDLE, 300), **TUCK}, (0, 0, .3)),
    (.68, {**rotation_about(MIDDLE, 354), "spine": (4, 0, 0), "head": (2, 0, 0), **arms(20, 112, 20), **legs(42, -40, 0, 12)}, (0, 0, 0)),
    (.78, {**rotation_about(MIDDLE, 364), "spine": (8, 0, 0), "head": (4, 0, 0), **arms(0, 128, 10), **legs(24, -30, 0, 8)}, (0, 0, 0)),
    (.90, {**rotation_about(MIDDLE, 360), **JUMP.keys[-1][1]}, (0, 0, 0))))


def falling(size, lift):
    """Falls with arms like wings, while the legs feel for the ground."""
    return Clip(tuple((i * .1, {"spine": (8, 0, 0), "chest": (0, side * .2, 0), "head": (10, -side * .3, 0),
                                "arm.L": (-6, lift + size * flap, 0), "arm.R": (-6, lift + size * flap, 0),
                                "forearm.L": (14, -flap * 12, 0), "forearm.R": (14, -flap * 12, 0), "thigh.L": (18 + side, 8, 0),
                                "thigh.R": (18 - side, 8, 0), "shin.L": (-34 + side * .6, 0, 0), "shin.R": (-34 - side * .6, 0, 0),
                                "foot.L": (-20, 0, 0), "foot.R": (-20, 0, 0)}, (0, 0, flap * .15))
                      for i, (flap, side) in enumerate(((1, 0), (-1, 20), (1, 0), (-1, -20), (1, 0)))), True, FALLS)


def landing(depth, out):
    """The knees give way at the first step, and then the run continues."""
    def settling(moment, wave):
        progress = min(moment / .2, 1)
        return {"spine": (30 - 24 * progress, 0, 0), "chest": (12 - 8 * progress, 0, wave(20) * progress), "head": (-18, 0, -wave(14) * progress),
                "arm.L": (-24 * (1 - progress) - 50 * progress * wave(1), out * (1 - progress) + 28 * progress, 0),
                "forearm.L": (20 + 64 * progress, 0, 0),
                "arm.R": (-24 * (1 - progress) + 50 * progress * wave(1), out * (1 - progress) + 28 * progress, 0),
                "forearm.R": (20 + 64 * progress, 0, 0)}
    return run(strides=.5, loops=False, upper_body=settling, sink=lambda moment: depth * sine_pulse(moment, -.04, .2))


def roll(turns, length):
    """Rolls forward as a ball, low enough to pass under gates, and gets back on the feet."""
    ball = {"hips": (0, 0, 0), "spine": (62, 0, 0), "chest": (52, 0, 0), "head": (30, 0, 0), **arms(60, 10, 110),
            **legs(112, -136, -20, 12)}
    middle, dive = (1.0, 4.4), 64
    return Clip(((.00, {**rotation_about(middle, 10), "spine": (40, 0, 0), "chest": (20, 0, 0), "head": (4, 0, 0), **arms(70, 14, 30),
                        **legs(60, -90, -10)}, (0, 0, 0)),
                 *((.08 + (length - .2) * i / 6, {**rotation_about(middle, dive + (360 * turns - dive - 34) * i / 6), **ball}, (0, 0, 0))
                   for i in range(7)),
                 (length - .06, {**rotation_about(middle, 360 * turns - 8), "spine": (46, 0, 0), "chest": (26, 0, 0), "head": (-16, 0, 0),
                                 **arms(10, 40, 60), "thigh.L": (96, 6, 0), "shin.L": (-92, 0, 0), "thigh.R": (60, 6, 0),
                                 "shin.R": (-110, 0, 0)}, (0, 0, 0)),
                 (length, {**rotation_about(middle, 360 * turns), "spine": (24, 0, 0), "chest": (10, 0, 0), "head": (-18, 0, 0),
                           "arm.L": (-50, 28, 0), "forearm.L": (78, 0, 0), "arm.R": (46, 26, 0), "forearm.R": (88, 0, 0),
                           "thigh.L": (50, 4, 0), "shin.L": (-30, 0, 0), "foot.L": (10, 0, 0), "thigh.R": (-20, 4, 0),
                           "shin.R": (-60, 0, 0), "foot.R": (-20, 0, 0)}, (0, 0, 0))), floor="on", min_pack_scale=.38)


CLIPS = {
    "jump": JUMP, "jump2": STAR_JUMP, "jump_salto": SALTO,
    "hangtime": falling(12, 104), "hangtime2": falling(26, 84),
    "landing": landing(1.1, 104), "landing2": landing(1.4, 128),
    "roll": roll(1, .6), "roll2": roll(2, .6)}
