"""Clips on boards and rafts.

The feet stand on the deck, which leans, jumps and turns. The board has a clip of its own with the same movements.
"""
from motion import Clip, step
from poses import arms

DECK, LOGS = 1.9, 2.1                        # how high the feet are above the origin of the board or the raft


def deck(height=DECK, up=0.0, nose=0.0, lean=0.0, yaw=0.0, aside=0.0, ahead=0.0, spin=(0, 0, 0)):
    """Moves the deck. `nose` (down), `lean` (left) and `yaw` are in degrees. `spin` rotates only the board, under the feet."""
    return {"root": (nose, lean, yaw), "ground": (aside, -ahead, height + up), "board": spin}


# ---------------------------------------------------------------- sideways on a board, with the backpack to the right

FEET = {"step.R": step(2.5, -.1, 0, 0, -62), "step.L": step(-2.5, .1, 0, 0, 76)}
SURF = {"hips": (6, 0, 62), "spine": (10, 0, -10), "chest": (4, 0, -22), "head": (-6, 0, -28), "arm.L": (14, 72, 0),
        "forearm.L": (26, 0, 0), "arm.R": (-8, 80, 0), "forearm.R": (22, 0, 0), **FEET}
KNEES = (0, 0, -1.0)


def up_in_air(left=0.0, right=0.0, toes=-16):
    """The feet leave the deck, and the board follows below them."""
    return {"step.R": step(2.0, 0, right, toes, -62), "step.L": step(-2.0, 0, left, toes, 76)}


def ride(sway, knees, arms=None):
    """Waves carry the board: the knees give, the arms keep the balance."""
    return Clip(tuple((i * .3, SURF | (arms or {}) | deck(up=.25 * up, nose=-3 * side, lean=sway * side)
                       | {"spine": (10 + 3 * up, -sway * side * 1.2, -10), "chest": (4, -sway * side * .8, -22),
                          "arm.L": (14, 72 + 10 * side, 0), "arm.R": (-8, 80 - 10 * side, 0), **({} if not arms else arms)},
                       (0, 0, -knees - .3 * up)) for i, (side, up) in enumerate(((0, 1), (1, 0), (0, -1), (-1, 0), (0, 1)))), True)


LOW = {"hips": (16, 0, 62), "spine": (30, 0, -10), "chest": (14, 0, -20), "head": (-30, 0, -28)}
SPEED = LOW | {"arm.L": (-60, 40, 0), "forearm.L": (10, 0, 0), "arm.R": (70, 30, 0), "forearm.R": (20, 0, 0)}


def lands(height=DECK, feet=SURF, knees=1.0):
    return Clip(((.00, feet | deck(height, nose=-8), (0, 0, -.5)),
                 (.08, feet | deck(height, up=-.7, nose=5) | {"spine": (34, 0, -8), "head": (-26, 0, -20), **arms(-16, 52, 30)},
                  (0, 0, -knees - 1.0)), (.20, feet | deck(height, up=.5, nose=-2) | {"spine": (4, 0, -8)}, (0, 0, -knees + .3)),
                 (.32, feet | deck(height, up=.25), (0, 0, -knees - .3))))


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
    return Clip(((.00, SURF | LOW | deck(up=-.5, yaw=14), (0, 0, -1.8)),
                 (.12, SURF | deck(up=.4, nose=-16, yaw=-30) | arms(20, 100, 10), (0, 0, -.4)),
                 (.36, SURF | grab | deck(up=.8, lean=10, yaw=-180), (0, 0, -1.9)),
                 (.58, SURF | grab | deck(up=.6, lean=6, yaw=-318), (0, 0, -1.8)),
                 (.70, SURF | deck(up=.2, yaw=-366) | arms(0, 110, 10), (0, 0, -.8)),
                 (.90, SURF | deck(nose=6, yaw=-360) | arms(0, 104, 10), (0, 0, -.5))))


def hangs(arms_out, tilt, yaw=0, spin=0):
    """Falls with the board at the feet."""
    return Clip(tuple((i * .14, SURF | deck(up=.1 * side, nose=6 + 2 * side, lean=tilt * side, yaw=yaw, spin=(0, spin, 0))
                       | {"arm.L": (4, arms_out + 12 * side, 0), "arm.R": (4, arms_out - 12 * side, 0), "forearm.L": (14, 0, 0),
                          "forearm.R": (14, 0, 0)}, (0, 0, -.6)) for i, side in enumerate((0, 1, 0, -1, 0))), True, (60, 160, 220))


FLAT = {"hips": (86, 0, 0), "spine": (-6, 0, 0), "chest": (-8, 0, 0), "head": (-42, 0, 0), **arms(150, 16, 20),
        "step.L": step(-3.6, .7, .9, -80), "step.R": step(-3.6, .7, .9, -80)}


def lies():
    """Rides on the belly, on boards that pass under gates."""
    return Clip(tuple((i * .3, FLAT | deck(up=.15 * up, nose=-2 * side, lean=7 * side), (0, 0, -3.0))
                      for i, (side, up) in enumerate(((0, 1), (1, 0), (0, -1), (-1, 0), (0, 1)))), True)


def duck(feet, height):
    """Lies down flat on the belly, with the hands at the nose of the board."""
    return Clip(((.00, feet | deck(height) | {"spine": (40, 0, -6)}, (0, 0, -1.8)), (.12, FLAT | deck(height, nose=4), (0, 0, -3.0)),
                 (.30, FLAT | deck(height, nose=-3), (0, .2, -2.9)), (.46, FLAT | deck(height), (0, 0, -3.0)),
                 (.60, feet | deck(height) | {"spine": (24, 0, -8)}, (0, 0, -1.5))))


def carve(loop, feet, height=DECK, knees=1.0, tilt=26):
    """Leans into the next lane, and comes up again in the loop."""
    return Clip(((.00, feet | deck(height, lean=tilt * .3, yaw=6) | {"spine": (14, 6, -10)}, (0, 0, -knees - .3)),
                 (.10, feet | deck(height, lean=tilt, yaw=14, up=.2)
                  | {"spine": (22, 8, -10), "head": (-16, -20, -10), "arm.L": (0, 40, 0), "arm.R": (10, 120, 0)}, (0, 0, -knees - .8)),
                 (.20, feet | deck(height, lean=-tilt * .35, yaw=-6, up=.1)
                  | {"spine": (10, -10, -10), "arm.L": (10, 110, 0), "arm.R": (0, 50, 0)}, (0, 0, -knees)),
                 (.32, feet | deck(height, up=.25), (0, 0, -knees - .3))), leads_into=loop)


def jumps_on(feet, height, knees):
    """The board comes from behind; both feet land on it."""
    return Clip(((.00, {"spine": (20, 0, 0), "head": (-18, 0, 0), **arms(-40, 40, 40), "step.L": step(-.4, 1), "step.R": step(.4, 1)}
                  | deck(0, ahead=0), (0, 0, -1.2)),
                 (.12, feet | arms(20, 116, 10) | {"step.L": step(-1.6, .2, 2.2, -30, 60), "step.R": step(1.6, .2, 2.2, -30, -50)}
                  | deck(height, up=.2), (0, 0, 2.0)),
                 (.26, feet | {"spine": (30, 0, -8), "head": (-24, 0, -20), **arms(-10, 60, 20)} | deck(height, up=-.6, nose=4),
                  (0, 0, -knees - .9)), (.40, feet | deck(height, up=.25), (0, 0, -knees - .3))))


GRIND = {"hips": (10, 0, 74), "spine": (20, 0, -20), "chest": (8, 0, -24), "head": (-16, 0, -28), "arm.L": (20, 100, 0),
         "forearm.L": (10, 0, 0), "arm.R": (-10, 110, 0), "forearm.R": (10, 0, 0)}


def grind(feet, height, across):
    """Slides along a roof with the board turned sideways."""
    return Clip(tuple((i * .1, feet | GRIND | deck(height, lean=4 * side, nose=-5, yaw=across + 3 * side, up=.06 * (i % 2))
                       | {"arm.L": (20, 100 + 14 * side, 0), "arm.R": (-10, 110 - 14 * side, 0)}, (0, 0, -1.5 - .1 * (i % 2)))
                      for i, side in enumerate((0, 1, 0, -1, 0))), True)


def grind_lands(feet, height, across):
    return Clip(((.00, feet | deck(height, nose=-6, yaw=across * .3) | arms(0, 110, 10), (0, 0, -.6)),
                 (.10, feet | GRIND | deck(height, up=-.5, yaw=across) | {"spine": (40, 0, -16)}, (0, 0, -2.3)),
                 (.26, feet | GRIND | deck(height, nose=-5, yaw=across), (0, 0, -1.5))))


RIDE = ride(6, 1.0)
BOARD = {"ride": RIDE, "ride2": ride(9, 1.3, {"arm.L": (40, 60, 0), "arm.R": (-30, 60, 0)}), "rideSuper": ride(3, 1.7, SPEED),
         "rideLand": lands(), "rideJump": ollie(), "rideJump2": flip_board(), "rideJump3": turn_round(), "rideHangtime": hangs(104, 4),
         "rideHangtime2": hangs(116, 6), "rideHangtime3": hangs(90, 8), "rideRoll": duck(SURF, DECK), "rideDodgeLeft": carve(RIDE, SURF),
         "rideDodgeRight": carve(RIDE, SURF, tilt=-26), "rideGetOn": jumps_on(SURF, DECK, 1.0), "rideGrind": grind(SURF, DECK, 50),
         "rideGrind_land": grind_lands(SURF, DECK, 50), "rideLow": lies()}

# ---------------------------------------------------------------- facing ahead on a raft

WIDE = {"spine": (14, 0, 0), "chest": (4, 0, 0), "head": (-14, 0, 0), "arm.L": (10, 66, 0), "forearm.L": (24, 0, 0), "arm.R": (10, 66, 0),
        "forearm.R": (24, 0, 0), "step.L": step(.9, 2.0, 0, 0, 22), "step.R": step(-.7, 2.0, 0, 0, 28)}


def float_along():
    return Clip(tuple((i * .4, WIDE | deck(LOGS, up=.3 * up, nose=3 * up, lean=5 * side)
                       | {"spine": (14 - 2 * up, -7 * side, 0), "head": (-14, 3 * side, 0), "arm.L": (10, 66 + 16 * side, 0),
                          "arm.R": (10, 66 - 16 * side, 0)}, (0, 0, -.9 - .2 * up))
                      for i, (side, up) in enumerate(((0, 1), (1, 0), (0, -1), (-1, 0), (0, 1)))), True)


def raft_jump():
    return Clip(((.00, WIDE | deck(LOGS, up=-.5) | {"spine": (34, 0, 0), **arms(-40, 40, 30)}, (0, 0, -1.7)),
                 (.12, WIDE | deck(LOGS, up=.4, nose=-14) | arms(30, 120, 8), (0, 0, .1)),
                 (.40, WIDE | deck(LOGS, up=.5, nose=-4) | {"spine": (20, 0, 0), **arms(10, 106, 10)}, (0, 0, -1.2)),
                 (.90, WIDE | deck(LOGS, nose=6) | arms(0, 112, 10), (0, 0, -.5))))


def raft_hangs():
    return Clip(tuple((i * .14, WIDE | deck(LOGS, nose=6, lean=4 * side)
                       | {"arm.L": (4, 108 + 14 * side, 0), "arm.R": (4, 108 - 14 * side, 0)}, (0, 0, -.6))
                      for i, side in enumerate((0, 1, 0, -1, 0))), True, (60, 160, 220))


FLOAT = float_along()
RAFT = {"raftRun": FLOAT, "raftLand": lands(LOGS, WIDE), "raftJump": raft_jump(), "raftHangtime": raft_hangs(),
        "raftRoll": duck(WIDE, LOGS), "raftDodgeLeft": carve(FLOAT, WIDE, LOGS, tilt=16), "raftDodgeRight": carve(FLOAT, WIDE, LOGS, tilt=-16),
        "raftGetOn": jumps_on(WIDE, LOGS, .9), "raftGrind": grind(WIDE, LOGS, 8), "raftGrind_land": grind_lands(WIDE, LOGS, 8)}

CLIPS = BOARD | RAFT
