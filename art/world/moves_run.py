"""Running. All runs are variations of one stride with the same beat, so they can fade into one another.

A foot touches the ground for 0.04 seconds. During that time, it moves back as fast as the ground does at the beginning
of a run.
"""
from dataclasses import replace
from math import cos, pi, radians

from motion import RATE, RUSH, Clip, curve, step
from poses import arms, mirror_clip, sine_pulse

PACE = 110                                   # units a second: at this ground speed, the feet don't slide
BEAT = .44                                   # seconds for two steps


def stride(beat, knee, kick):
    """Returns the path of a foot during two steps: functions from a moment to `ahead`, `up` and `toes`."""
    air, touch = beat - .04, PACE * .02
    path = [(0, touch * .7, 0, 10), (.02, -touch * .3, 0, 0), (.04, -touch * 1.3, 0, -40),
            (.04 + air * .16, -3.4, 1.3 * kick, -72), (.04 + air * .34, -2.3, 2.9 * kick, -84), (.04 + air * .54, .9, 2.5 * knee, -40),
            (.04 + air * .72, 3.2, 2.3 * knee, 4), (.04 + air * .87, 3.0, 1.0 * knee, 20), (beat, touch * .7, 0, 10)]
    times, *tracks = zip(*path)
    return [curve(times, track, True) for track in tracks]


def run(beat=BEAT, lean=12, bounce=.5, knee=1.0, kick=1.0, swings=54, elbow=84, out=26, twist=15, nod=0, apart=.8,
        upper_body=None, sink=None, strides=1, loops=True,
        wind=RUSH):
    """Returns a run. `upper_body` returns other angles for the upper body, and `sink` how much further the knees bend."""
    foot, keys = stride(beat, knee, kick), []
    for i in range(round(beat * strides * RATE) + 1):
        moment = i / RATE
        phase = 2 * pi * (moment - .02) / beat

        def wave(size, late=0.0, fast=1):
            return size * cos(fast * (phase - radians(late)))
        angles = {
            "hips": (lean * .3, wave(4, 60), -wave(11)), "spine": (lean * .45 + wave(2.5, 40, 2), 0, wave(4)),
            "chest": (lean * .3 + wave(2.5, 60, 2), wave(3, 200), wave(twist + 7, 8)),
            "head": (-lean * .8 - wave(3, 80, 2) + nod, -wave(3, 230), -wave(twist, 10)),
            "arm.L": (-4 - wave(swings, 14), out + wave(5, 180), 0), "forearm.L": (elbow - wave(14, 50), 0, 0),
            "hand.L": (-wave(14, 80), 0, 0), "arm.R": (-4 + wave(swings, 14), out - wave(5, 180), 0),
            "forearm.R": (elbow + wave(14, 50), 0, 0), "hand.R": (wave(14, 80), 0, 0)}
        for side, late in (("L", 0), ("R", beat / 2)):
            ahead, up, toes = (at((moment + late) % beat) for at in foot)
            angles["step." + side] = step(ahead, apart, up, toes)
        if upper_body:
            angles |= upper_body(moment, wave)
        keys.append((moment, angles, (wave(.12, 40), 0, -wave(bounce, 20, 2) + bounce * .3 - .1 - (sink(moment) if sink else 0))))
    return Clip(tuple(keys), loops, wind)


def speeding(moment, wave):
    """Arms like wings folded back."""
    return arms(-78 + wave(5, 0, 2), 26, 14)


def skipping(moment, wave):
    """For super shoes: elbows out, hands loose."""
    return {"arm.L": (-10 - wave(34, 10), 52, 0), "arm.R": (-10 + wave(34, 10), 52, 0),
            "head": (-10 - wave(5, 60, 2), wave(7, 0), -wave(10, 10))}


def cheering(moment, wave):
    """Grabs something out of the air and shakes it for joy."""
    up = sine_pulse(moment, .04, .8)
    shake = sine_pulse(moment, .3, .7, 3) * 14
    return {"arm.R": (20 + 10 * up, 26 + 108 * up + shake, 0), "forearm.R": (80 - 62 * up, 0, 0), "head": (-12 - 12 * up, -9 * up, 8 * up),
            "chest": (4 - 8 * up, 7 * up, wave(14))}


def balancing(moment, wave):
    """Keeps the balance with the arms, on planks over water."""
    return {"arm.L": (8 - wave(16), 82 + wave(12, 40), 0), "arm.R": (8 + wave(16), 82 - wave(12, 40), 0), "forearm.L": (18, 0, 0),
            "forearm.R": (18, 0, 0), "spine": (5, wave(8, 30), 0), "head": (-4, -wave(8, 30), 0)}


RUN = run()


def dodge():
    """A leap to the left that comes down in the first step of the run. Its mirror image comes down in the second."""
    return Clip((
        (.00, {"hips": (6, 7, 4), "spine": (12, 4, 0), "chest": (4, 2, 10), "head": (-14, -4, 3),
               "arm.L": (10, 60, 0), "forearm.L": (50, 0, 0), "arm.R": (-30, 40, 0), "forearm.R": (70, 0, 0),
               "step.L": step(1.6, 1.8, 1.0, 10), "step.R": step(-.8, 1.9, 0, -20)}, (0, 0, -.7)),
        (.08, {"hips": (4, 26, 10), "spine": (8, 10, 4), "chest": (2, 4, 14), "head": (-10, -24, 8),
               "arm.L": (20, 96, 0), "forearm.L": (20, 0, 0), "arm.R": (-34, 66, 0), "forearm.R": (36, 0, 0),
               "step.L": step(1.8, 2.6, 1.8, 14), "step.R": step(-1.6, 2.2, 1.2, -50)}, (.5, 0, .5)),
        (.18, {"hips": (6, 10, -6), "spine": (14, -6, 0), "chest": (6, -8, 10), "head": (-14, 4, -4),
               "arm.L": (-20, 74, 0), "forearm.L": (50, 0, 0), "arm.R": (34, 70, 0), "forearm.R": (50, 0, 0),
               "step.L": step(2.6, 1.3, .8, 16), "step.R": step(-2.6, 1.2, 2.2, -70)}, (.3, 0, .25)),
        (.28, RUN.keys[0][1], RUN.keys[0][2])), leads_into=RUN)


def wall(body, root):
    """Returns `body` on a wall to the left. `root` returns the figure's lean and offset at a moment."""
    return Clip(tuple((moment, angles | {"root": (0, *root(moment)[:1], 0), "ground": (root(moment)[1], 0, root(moment)[2])}, move)
                      for moment, angles, move in body.keys), body.loops, (120, 230, 60))


LEANING = -56                                # degrees by which a runner on the wall leans
ON_WALL = (LEANING, 3.4, 3.0)


def climbing(moment, wave):
    """The hand on the wall's side touches it, the other keeps the balance."""
    return {"arm.R": (10 + wave(12), 96 + wave(8, 60), 0), "forearm.R": (20, 0, 0), "head": (-10, 24, -wave(8, 10)), "spine": (6, 10, 0)}


def moving_between(first, last):
    """Returns a function that moves from `first` to `last` within 0.2 seconds."""
    def at(moment):
        progress = min(moment / .2, 1)
        progress *= progress * (3 - 2 * progress)
        return [a + (b - a) * progress for a, b in zip(first, last)]
    return at


WALL_RUN = wall(run(lean=8, upper_body=climbing), lambda moment: ON_WALL)
WALL_START = wall(run(lean=6, knee=1.2, upper_body=climbing, loops=False), moving_between((0, 0, 0), ON_WALL))
WALL_END = wall(run(lean=4, knee=1.3, upper_body=balancing, loops=False), moving_between(ON_WALL, (0, 0, 0)))

HOLD = Clip(tuple((i * .2, {"arm.R": (34, 128 + side, 0), "forearm.R": (26, side, 0), "hand.R": (0, -side, 0), "arm.L": (0, 20, 0)}, (0, 0, 0))
                  for i, side in enumerate((0, 7, 0, -7, 0))), True)

CLIPS = {
    "run": RUN,
    "run2": run(lean=9, bounce=.62, knee=1.08, out=34, swings=46, twist=19, nod=-2),
    "superRun": run(lean=30, bounce=.3, knee=1.1, upper_body=speeding, wind=(200, 330, 120)),
    "shoesRun": run(lean=6, bounce=1.0, knee=1.35, kick=1.1, upper_body=skipping),
    "waterRun": run(lean=8, bounce=.35, kick=.8, apart=1.1, upper_body=balancing),
    "pickChest": run(strides=2, upper_body=cheering, loops=False),
    "hold_magnet": HOLD,
    "dodgeLeft": dodge(), "dodgeRight": replace(mirror_clip(dodge()), enters_at=BEAT / 2),
    "startWallRun": WALL_START, "startWallRunRight": mirror_clip(WALL_START),
    "wallRun": WALL_RUN, "wallRunRight": mirror_clip(WALL_RUN),
    "endWallRun": WALL_END, "endWallRunRight": mirror_clip(WALL_END)}
