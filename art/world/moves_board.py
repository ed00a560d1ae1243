"""Clips on boards and rafts.

The feet stand on the deck, which leans, jumps and turns. The board has a clip of its own with the same movements.
"""
from motion import Clip, step
from poses import arms

DECK, LOGS = 1.9, 2.1                        # how high the feet are above the origin of the board or the raft


def deck(high=DECK, up=0.0, nose=0.0, lean=0.0, turn=0.0, aside=0.0, ahead=0.0, spin=(0, 0, 0)):
    """Moves the deck. `nose` (down) and `lean` (left) are in degrees. `spin` turns only the board, under the feet."""
    return {"root": (nose, lean, turn), "ground": (aside, -ahead, high + up), "board": spin}


# ---------------------------------------------------------------- sideways on a board, with the load to the right

FEET = {"step.R": step(2.5, -.1, 0, 0, -62), "step.L": step(-2.5, .1, 0, 0, 76)}
SURF = {"hips": (6, 0, 62), "spine": (10, 0, -10), "chest": (4, 0, -22), "head": (-6, 0, -28), "arm.L": (14, 72, 0),
        "forearm.L": (26, 0, 0), "arm.R": (-8, 80, 0), "forearm.R": (22, 0, 0), **FEET}
KNEES = (0, 0, -1.0)


def up_in_air(left=0.0, right=0.0, toes=-16):
    """The feet leave the deck, and the board follows below them."""
    return {"step.R": step(2.0, 0, right, toes, -62), "step.L": step(-2.0, 0, left, toes, 76)}


def ride(sway, knees, over=None):
    """Waves carry the board: the knees give, the arms keep the balance."""
    return Clip(tuple((i * .3, SURF | (over or {}) | deck(up=.25 * up, nose=-3 * way, lean=sway * way)
                       | {"spine": (10 + 3 * up, -sway * way * 1.2, -10), "chest": (4, -sway * way * .8, -22),
                          "arm.L": (14, 72 + 10 * way, 0), "arm.R": (-8, 80 - 10 * way, 0), **({} if not over else over)},
                       (0, 0, -knees - .3 * up)) for i, (way, up) in enumerate(((0, 1), (1, 0), (0, -1), (-1, 0), (0, 1)))), True)


LOW = {"hips": (16, 0, 62), "spine": (30, 0, -10), "chest": (14, 0, -20), "head": (-30, 0, -28)}
SPEED = LOW | {"arm.L": (-60, 40, 0), "forearm.L": (10, 0, 0), "arm.R": (70, 30, 0), "forearm.R": (20, 0, 0)}


def lands(high=DECK, feet=SURF, knees=1.0):
    return Clip(((.00, feet | deck(high, nose=-8), (0, 0, -.5)),
                 (.08, feet | deck(high, up=-.7, nose=5) | {"spine": (34, 0, -8), "head": (-26, 0, -20), **arms(-16, 52, 30)},
                  (0, 0, -knees - 1.0)), (.20, feet | deck(high, up=.5, nose=-2) | {"spine": (4, 0, -8)}, (0, 0, -knees + .3)),
                 (.32, feet | deck(high, up=.25), (0, 0, -knees - .3))))


def ollie():
    """An ollie: the tail goes down, the nose up, and the board stays at the feet."""
    return Clip(((.00, SURF | LOW | deck(up=-.5, nose=-6) | arms(-30, 40, 20), (0, 0, -1.8)),
                 (.10, SURF | deck(up=.3, nose=-34) | arms(30, 110, 10), (0, 0, -.2)),
                 (.34, SURF | deck(up=.6, nose=-12) | {**arms(10, 100, 10), "spine": (24, 0, -10)}, (0, 0, -1.5)),
                 (.60, SURF | deck(up=.3, nose=8) | arms(6, 110, 10), (0, 0, -1.0)),
                 (.90, SURF | deck(nose=6) | arms(0, 104, 10), (0, 0, -.5))))


def flip_board():
    """The board rolls once around its long axis, below the jumping feet."""
    air = up_in_air(1.3, 1.3)
    return Clip(((.00, SURF | LOW | deck(up=-.5, nose=-6), (0, 0, -1.8)),
                 (.10, SURF | deck(up=.2, nose=-20) | arms(30, 100, 10), (0, 0, 0)),
                 (.20, SURF | air | deck(up=.4, spin=(0, 70, 0)) | {**arms(20, 116, 10), "head": (16, 0, -20)}, (0, 0, .5)),
                 (.50, SURF | up_in_air(1.7, 1.7) | deck(up=.4, spin=(0, 290, 0)) | {**arms(10, 116, 10), "head": (20, 0, -20)},
                  (0, 0, .7)), (.62, SURF | deck(up=.3, spin=(0, 360, 0)) | arms(0, 90, 20), (0, 0, -.9)),
                 (.90, SURF | deck(nose=6, spin=(0, 360, 0)) | arms(0, 104, 10), (0, 0, -.5))))


def turn_round():
    """A full turn, one hand at the edge of the board."""
    grab = {"spine": (44, 0, -10), "chest": (20, -10, -10), "head": (-20, 0, -20), "arm.R": (60, 6, 0), "forearm.R": (0, 0, 0),
            "arm.L": (0, 130, 0), "forearm.L": (10, 0, 0)}
    return Clip(((.00, SURF | LOW | deck(up=-.5, turn=14), (0, 0, -1.8)),
                 (.12, SURF | deck(up=.4, nose=-16, turn=-30) | arms(20, 100, 10), (0, 0, -.4)),
                 (.36, SURF | grab | deck(up=.8, lean=10, turn=-180), (0, 0, -1.9)),
                 (.58, SURF | grab | deck(up=.6, lean=6, turn=-318), (0, 0, -1.8)),
                 (.70, SURF | deck(up=.2, turn=-366) | arms(0, 110, 10), (0, 0, -.8)),
                 (.90, SURF | deck(nose=6, turn=-360) | arms(0, 104, 10), (0, 0, -.5))))


def hangs(arms_out, tilt, turn=0, spin=0):
    """Falls with the board at the feet."""
    return Clip(tuple((i * .14, SURF | deck(up=.1 * way, nose=6 + 2 * way, lean=tilt * way, turn=turn, spin=(0, spin, 0))
                       | {"arm.L": (4, arms_out + 12 * way, 0), "arm.R": (4, arms_out - 12 * way, 0), "forearm.L": (14, 0, 0),
                          "forearm.R": (14, 0, 0)}, (0, 0, -.6)) for i, way in enumerate((0, 1, 0, -1, 0))), True, (60, 160, 220))


FLAT = {"hips": (86, 0, 0), "spine": (-6, 0, 0), "chest": (-8, 0, 0), "head": (-42, 0, 0), **arms(150, 16, 20),
        "step.L": step(-3.6, .7, .9, -80), "step.R": step(-3.6, .7, .9, -80)}


def lies():
    """Rides on the belly, on boards that pass under gates."""
    return Clip(tuple((i * .3, FLAT | deck(up=.15 * up, nose=-2 * way, lean=7 * way), (0, 0, -3.0))
                      for i, (way, up) in enumerate(((0, 1), (1, 0), (0, -1), (-1, 0), (0, 1)))), True)


def duck(feet, high):
    """Lies down flat on the belly, with the hands at the nose of the board."""
    return Clip(((.00, feet | deck(high) | {"spine": (40, 0, -6)}, (0, 0, -1.8)), (.12, FLAT | deck(high, nose=4), (0, 0, -3.0)),
                 (.30, FLAT | deck(high, nose=-3), (0, .2, -2.9)), (.46, FLAT | deck(high), (0, 0, -3.0)),
                 (.60, feet | deck(high) | {"spine": (24, 0, -8)}, (0, 0, -1.5))))


def carve(feet, high=DECK, knees=1.0, tilt=26):
    """Leans into the next lane, and comes up again."""
    return Clip(((.00, feet | deck(high, lean=tilt * .3, turn=6) | {"spine": (14, 6, -10)}, (0, 0, -knees - .3)),
                 (.10, feet | deck(high, lean=tilt, turn=14, up=.2)
                  | {"spine": (22, 8, -10), "head": (-16, -20, -10), "arm.L": (0, 40, 0), "arm.R": (10, 120, 0)}, (0, 0, -knees - .8)),
                 (.20, feet | deck(high, lean=-tilt * .35, turn=-6, up=.1)
                  | {"spine": (10, -10, -10), "arm.L": (10, 110, 0), "arm.R": (0, 50, 0)}, (0, 0, -knees)),
                 (.32, feet | deck(high, up=.25), (0, 0, -knees - .3))))


def jumps_on(feet, high, knees):
    """The board comes from behind; both feet land on it."""
    return Clip(((.00, {"spine": (20, 0, 0), "head": (-18, 0, 0), **arms(-40, 40, 40), "step.L": step(-.4, 1), "step.R": step(.4, 1)}
                  | deck(0, ahead=0), (0, 0, -1.2)),
                 (.12, feet | arms(20, 116, 10) | {"step.L": step(-1.6, .2, 2.2, -30, 60), "step.R": step(1.6, .2, 2.2, -30, -50)}
                  | deck(high, up=.2), (0, 0, 2.0)),
                 (.26, feet | {"spine": (30, 0, -8), "head": (-24, 0, -20), **arms(-10, 60, 20)} | deck(high, up=-.6, nose=4),
                  (0, 0, -knees - .9)), (.40, feet | deck(high, up=.25), (0, 0, -knees - .3))))


GRIND = {"hips": (10, 0, 74), "spine": (20, 0, -20), "chest": (8, 0, -24), "head": (-16, 0, -28), "arm.L": (20, 100, 0),
         "forearm.L": (10, 0, 0), "arm.R": (-10, 110, 0), "forearm.R": (10, 0, 0)}


def grind(feet, high, across):
    """Slides along a roof with the board turned sideways."""
    return Clip(tuple((i * .1, feet | GRIND | deck(high, lean=4 * way, nose=-5, turn=across + 3 * way, up=.06 * (i % 2))
                       | {"arm.L": (20, 100 + 14 * way, 0), "arm.R": (-10, 110 - 14 * way, 0)}, (0, 0, -1.5 - .1 * (i % 2)))
                      for i, way in enumerate((0, 1, 0, -1, 0))), True)


def grind_lands(feet, high, across):
    return Clip(((.00, feet | deck(high, nose=-6, turn=across * .3) | arms(0, 110, 10), (0, 0, -.6)),
                 (.10, feet | GRIND | deck(high, up=-.5, turn=across) | {"spine": (40, 0, -16)}, (0, 0, -2.3)),
                 (.26, feet | GRIND | deck(high, nose=-5, turn=across), (0, 0, -1.5))))


BOARD = {"ride": ride(6, 1.0), "ride2": ride(9, 1.3, {"arm.L": (40, 60, 0), "arm.R": (-30, 60, 0)}), "rideSuper": ride(3, 1.7, SPEED),
         "rideLand": lands(), "rideJump": ollie(), "rideJump2": flip_board(), "rideJump3": turn_round(), "rideHangtime": hangs(104, 4),
         "rideHangtime2": hangs(116, 6), "rideHangtime3": hangs(90, 8), "rideRoll": duck(SURF, DECK), "rideDodgeLeft": carve(SURF),
         "rideDodgeRight": carve(SURF, tilt=-26), "rideGetOn": jumps_on(SURF, DECK, 1.0), "rideGrind": grind(SURF, DECK, 50),
         "rideGrind_land": grind_lands(SURF, DECK, 50), "rideLow": lies()}

# ---------------------------------------------------------------- facing ahead on a raft

WIDE = {"spine": (14, 0, 0), "chest": (4, 0, 0), "head": (-14, 0, 0), "arm.L": (10, 66, 0), "forearm.L": (24, 0, 0), "arm.R": (10, 66, 0),
        "forearm.R": (24, 0, 0), "step.L": step(.9, 2.0, 0, 0, 22), "step.R": step(-.7, 2.0, 0, 0, 28)}


def float_along():
    return Clip(tuple((i * .4, WIDE | deck(LOGS, up=.3 * up, nose=3 * up, lean=5 * way)
                       | {"spine": (14 - 2 * up, -7 * way, 0), "head": (-14, 3 * way, 0), "arm.L": (10, 66 + 16 * way, 0),
                          "arm.R": (10, 66 - 16 * way, 0)}, (0, 0, -.9 - .2 * up))
                      for i, (way, up) in enumerate(((0, 1), (1, 0), (0, -1), (-1, 0), (0, 1)))), True)


def raft_jump():
    return Clip(((.00, WIDE | deck(LOGS, up=-.5) | {"spine": (34, 0, 0), **arms(-40, 40, 30)}, (0, 0, -1.7)),
                 (.12, WIDE | deck(LOGS, up=.4, nose=-14) | arms(30, 120, 8), (0, 0, .1)),
                 (.40, WIDE | deck(LOGS, up=.5, nose=-4) | {"spine": (20, 0, 0), **arms(10, 106, 10)}, (0, 0, -1.2)),
                 (.90, WIDE | deck(LOGS, nose=6) | arms(0, 112, 10), (0, 0, -.5))))


def raft_hangs():
    return Clip(tuple((i * .14, WIDE | deck(LOGS, nose=6, lean=4 * way)
                       | {"arm.L": (4, 108 + 14 * way, 0), "arm.R": (4, 108 - 14 * way, 0)}, (0, 0, -.6))
                      for i, way in enumerate((0, 1, 0, -1, 0))), True, (60, 160, 220))


RAFT = {"raftRun": float_along(), "raftLand": lands(LOGS, WIDE), "raftJump": raft_jump(), "raftHangtime": raft_hangs(),
        "raftRoll": duck(WIDE, LOGS), "raftDodgeLeft": carve(WIDE, LOGS, tilt=16), "raftDodgeRight": carve(WIDE, LOGS, tilt=-16),
        "raftGetOn": jumps_on(WIDE, LOGS, .9), "raftGrind": grind(WIDE, LOGS, 8), "raftGrind_land": grind_lands(WIDE, LOGS, 8)}

CLIPS = BOARD | RAFT
