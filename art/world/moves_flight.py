"""Clips high up in the air: with the jetpack, and on the pogo stick."""
from motion import Clip, step
from poses import arms, left_and_right, legs, rotation_about

SKY = (150, 300, 100)


def fly(tilt, spread):
    """Flies belly down. The jetpack carries the figure, and the legs trail behind."""
    return Clip(tuple((i * .3, {**rotation_about((0, 7), 56 + 3 * up, tilt * side, 0, up=.35 * up), "spine": (-6, 0, 0), "chest": (-8, 4 * side, 0),
                                "head": (-38 - 3 * up, -tilt * side, 0), "arm.L": (-18 - 8 * up, spread + 8 * side, 0),
                                "forearm.L": (12, 0, 0), "arm.R": (-18 - 8 * up, spread - 8 * side, 0), "forearm.R": (12, 0, 0),
                                "thigh.L": (-6 + 8 * side, 7, 0), "shin.L": (-16 - 6 * up, 0, 0), "foot.L": (-44, 0, 0),
                                "thigh.R": (-6 - 8 * side, 7, 0), "shin.R": (-16 + 6 * up, 0, 0), "foot.R": (-44, 0, 0)}, (0, 0, 0))
                      for i, (side, up) in enumerate(((0, 1), (1, 0), (0, -1), (-1, 0), (0, 1)))), True, SKY)


def banks():
    """Rolls into the next lane like a plane."""
    body = {"spine": (-6, 0, 0), "chest": (-8, 0, 0), "head": (-38, 0, 0), **legs(-6, -16, -44, 7)}
    return Clip(((.00, {**rotation_about((0, 7), 58, 0, 0), **body, **arms(-24, 50, 12)}, (0, 0, 0)),
                 (.12, {**rotation_about((0, 7), 50, 44, 14), **body, "head": (-36, -20, 16), "arm.L": (-10, 100, 0), "arm.R": (-10, 110, 0)},
                  (0, 0, 0)), (.26, {**rotation_about((0, 7), 54, -12, 0), **body, **arms(-20, 76, 12)}, (0, 0, 0)),
                 (.40, {**rotation_about((0, 7), 58, 0, 0), **body, **arms(-24, 50, 12)}, (0, 0, 0))), False, SKY)


# On the pogo stick, which content/figures/Figure.json puts in front of the figure, the feet are on the footrest and the
# hands on the bar. Any other bend of the trunk would take the hands off the bar, so every key uses one of the two poses
# below.
PEDALS = {"step.L": step(1.1, 1.5), "step.R": step(1.1, 1.5)}


def holds(arm, forearm, hand):
    return {bone + side: angles for side in "LR" for bone, angles in (("arm.", arm), ("forearm.", forearm), ("hand.", hand))}


CROUCHED = {**PEDALS, "spine": (16, 0, 0), "chest": (4, 0, 0), "head": (-14, 0, 0), **holds((69, 10, 41), (80, -6, -52), (-2, -10, -31))}
UPRIGHT = {**PEDALS, "spine": (6, 0, 0), "chest": (4, 0, 0), "head": (-8, 0, 0), **holds((62, -4, 35), (35, -1, -68), (4, 12, -33))}
LOW, HIGH = (0, .6, -1.0), (0, .6, -.3)


def springs():
    """The stick is pressed together and stretches again."""
    return Clip(((.00, {"ground": (0, 0, 2.4), **CROUCHED}, LOW), (.16, {"ground": (0, 0, 3.0), **UPRIGHT}, HIGH),
                 (.50, {"ground": (0, 0, 2.4), **CROUCHED}, LOW)), True, (120, 200, 60))


def rides_down():
    """One hand lets go and waves to the town."""
    return Clip(tuple((i * .2, {"ground": (0, 0, 2.6), "root": (-6, 5 * side, 0), **UPRIGHT, "arm.R": (14, 124 + 16 * side, 0),
                                "forearm.R": (16, 0, 0), "hand.R": (0, 0, 0), "head": (4, -6 * side, -10)}, HIGH)
                      for i, side in enumerate((0, 1, 0, -1, 0))), True, (60, 150, 240))


def hops_aside():
    return Clip(((.00, {"ground": (0, 0, 2.6), **UPRIGHT}, HIGH),
                 (.12, {"ground": (0, 0, 2.8), "root": (0, 30, 10), **CROUCHED, "head": (-8, -30, 0)}, LOW),
                 (.26, {"ground": (0, 0, 2.6), "root": (0, -8, 0), **UPRIGHT, "head": (-8, 6, 0)}, HIGH),
                 (.38, {"ground": (0, 0, 2.6), **UPRIGHT}, HIGH)), False, (120, 200, 80))


CLIPS = {
    "fly": fly(7, 44), "fly2": fly(12, 74), **left_and_right("flyDodge", banks()),
    "pogo": springs(), "pogoHangtime": rides_down(), **left_and_right("pogoDodge", hops_aside())}
