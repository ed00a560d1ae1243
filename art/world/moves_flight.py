"""High up: with the jetpack, and on the pogo stick that throws its rider into the sky."""
from motion import Clip, step
from poses import about, arms, both_ways, legs

SKY = (150, 300, 100)


def fly(tilt, spread):
    """Lies on the air, belly down; the pack carries, the legs trail."""
    return Clip(tuple((i * .3, {**about((0, 7), 56 + 3 * up, tilt * way, 0, up=.35 * up), "spine": (-6, 0, 0), "chest": (-8, 4 * way, 0),
                                "head": (-38 - 3 * up, -tilt * way, 0), "arm.L": (-18 - 8 * up, spread + 8 * way, 0),
                                "forearm.L": (12, 0, 0), "arm.R": (-18 - 8 * up, spread - 8 * way, 0), "forearm.R": (12, 0, 0),
                                "thigh.L": (-6 + 8 * way, 7, 0), "shin.L": (-16 - 6 * up, 0, 0), "foot.L": (-44, 0, 0),
                                "thigh.R": (-6 - 8 * way, 7, 0), "shin.R": (-16 + 6 * up, 0, 0), "foot.R": (-44, 0, 0)}, (0, 0, 0))
                      for i, (way, up) in enumerate(((0, 1), (1, 0), (0, -1), (-1, 0), (0, 1)))), True, SKY)


def banks():
    """Rolls into the next lane like a plane."""
    body = {"spine": (-6, 0, 0), "chest": (-8, 0, 0), "head": (-38, 0, 0), **legs(-6, -16, -44, 7)}
    return Clip(((.00, {**about((0, 7), 58, 0, 0), **body, **arms(-24, 50, 12)}, (0, 0, 0)),
                 (.12, {**about((0, 7), 50, 44, 14), **body, "head": (-36, -20, 16), "arm.L": (-10, 100, 0), "arm.R": (-10, 110, 0)},
                  (0, 0, 0)), (.26, {**about((0, 7), 54, -12, 0), **body, **arms(-20, 76, 12)}, (0, 0, 0)),
                 (.40, {**about((0, 7), 58, 0, 0), **body, **arms(-24, 50, 12)}, (0, 0, 0))), False, SKY)


GRIP = {**arms(42, -2, 58, 24)}
PEDALS = {"step.L": step(.5, .62), "step.R": step(.5, .62)}


def springs():
    """The stick is pressed together and stretches again."""
    return Clip(((.00, {"ground": (0, 0, 2.4), **PEDALS, **GRIP, "spine": (16, 0, 0), "head": (-14, 0, 0)}, (0, .4, -1.1)),
                 (.14, {"ground": (0, 0, 2.9), **PEDALS, **GRIP, "spine": (4, 0, 0), "head": (-10, 0, 0)}, (0, .2, -.1)),
                 (.34, {"ground": (0, 0, 2.8), **PEDALS, **GRIP, "spine": (8, 0, 0), "head": (-10, 0, 0)}, (0, .3, -.5)),
                 (.50, {"ground": (0, 0, 2.4), **PEDALS, **GRIP, "spine": (16, 0, 0), "head": (-14, 0, 0)}, (0, .4, -1.1))), True,
                (120, 200, 60))


def rides_down():
    """One hand lets go and waves to the town."""
    return Clip(tuple((i * .2, {"ground": (0, 0, 2.6), "root": (-6, 5 * way, 0), **PEDALS, **GRIP, "arm.R": (14, 124 + 16 * way, 0),
                                "forearm.R": (16, 0, 0), "hand.R": (0, 0, 0), "spine": (6, 4 * way, 0), "head": (4, -6 * way, -10)},
                       (0, .3, -.5)) for i, way in enumerate((0, 1, 0, -1, 0))), True, (60, 150, 240))


def hops_aside():
    return Clip(((.00, {"ground": (0, 0, 2.6), **PEDALS, **GRIP, "spine": (8, 0, 0)}, (0, .3, -.5)),
                 (.12, {"ground": (0, 0, 2.8), "root": (0, 30, 10), **PEDALS, **GRIP, "spine": (10, 8, 0), "head": (-8, -30, 0)},
                  (0, .3, -.9)),
                 (.26, {"ground": (0, 0, 2.6), "root": (0, -8, 0), **PEDALS, **GRIP, "spine": (8, -4, 0), "head": (-8, 6, 0)},
                  (0, .3, -.4)), (.38, {"ground": (0, 0, 2.6), **PEDALS, **GRIP, "spine": (8, 0, 0)}, (0, .3, -.5))), False, (120, 200, 80))


CLIPS = {
    "fly": fly(7, 44), "fly2": fly(12, 74), **both_ways("flyDodge", banks()),
    "pogo": springs(), "pogoHangtime": rides_down(), **both_ways("pogoDodge", hops_aside())}
