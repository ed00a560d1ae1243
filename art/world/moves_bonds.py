"""The poses for the group pictures of the bonds. The figures hold them, and only breathe."""
from motion import Clip, step
from moves_menu import AIR, REST
from poses import arms

WIDE = {"step.L": step(.1, 1.7, outwards=18), "step.R": step(-.1, 1.7, outwards=18)}
STRIDE = {"step.L": step(1.3, 1.2, outwards=10), "step.R": step(-1.1, 1.2, outwards=20)}
HIP_L = {"arm.L": (-20, 46, 0), "forearm.L": (100, 0, -30)}
HIP_R = {"arm.R": (-20, 46, 0), "forearm.R": (100, 0, -30)}


def still_pose(angles, up=-.1):
    pose = REST | angles
    full = pose | {"chest": (pose["chest"][0] - 3, *pose["chest"][1:])}
    return Clip(((0, pose, (0, 0, up)), (1.2, full, (0, 0, up - .06)), (2.4, pose, (0, 0, up))), True, AIR)


CLIPS = {
    # The Long Way Round: each knows a better way
    "points": still_pose(STRIDE | HIP_R | {"arm.L": (30, 96, 0), "forearm.L": (4, 0, 0), "spine": (0, 8, 0), "head": (-4, -8, -14)}, -.35),
    "looks_out": still_pose(WIDE | HIP_L | {"arm.R": (96, 52, 20), "forearm.R": (96, 0, 0), "chest": (-8, 0, 0), "head": (-12, 0, -12)}, -.25),
    "frames": still_pose(STRIDE | arms(78, 26, 44, 14) | {"spine": (-6, -6, 0), "head": (0, 16, 0)}, -.35),
    # The Wake-Up Band: three make a noise, one sleeps through it
    "blows": still_pose(WIDE | arms(56, 30, 100, 24) | {"spine": (-8, 0, 0), "chest": (-8, 0, 0), "head": (-14, 0, 0)}, -.25),
    "conducts": still_pose({"arm.R": (20, 136, 0), "forearm.R": (24, 0, 0), "arm.L": (50, 64, 0), "forearm.L": (50, 0, 0), "spine": (0, 6, 0), "head": (-8, 8, 0)}),
    "claps": still_pose(arms(66, 20, 50, 30) | {"step.L": step(1.0, 1.3, 1.0, 16, 16), "spine": (0, -8, 0), "head": (-4, -10, 0)}),
    "dozes": still_pose(arms(8, 6, 6) | {"spine": (8, 9, 0), "chest": (8, 6, 0), "head": (20, 18, 0)}, -.45),
    # Market Street: all have something to sell
    "calls_out": still_pose(WIDE | HIP_L | {"arm.R": (70, 44, 20), "forearm.R": (104, 0, 0), "spine": (4, -6, 0), "head": (-12, -6, -10)}, -.25),
    "waves": still_pose(HIP_R | {"arm.L": (16, 130, 0), "forearm.L": (30, 16, 0), "spine": (0, -6, 0), "head": (-4, -10, 0)}),
    "presents": still_pose(STRIDE | {"arm.L": (44, 62, 0), "forearm.L": (24, 0, 0), "arm.R": (56, 4, 30), "forearm.R": (50, 0, 0), "spine": (10, 0, 0), "head": (-12, 10, 0)}, -.35),
    "measures": still_pose(arms(30, 80, 10) | {"spine": (0, -10, 0), "head": (4, 14, 8)}),
    # The Stargazing Club: one of them floats
    "floats": still_pose(arms(20, 100, 30) | {"root": (0, 12, 0), "step.L": step(1.0, 1.8, 1.2, -20, 20), "step.R": step(-1.0, 1.5, .5, -40, 20), "head": (-6, -8, 0)}),
    "points_up": still_pose(WIDE | HIP_R | {"arm.L": (24, 138, 0), "forearm.L": (6, 0, 0), "chest": (-10, 0, 6), "head": (-20, -6, 14)}, -.25),
    "snaps": still_pose(STRIDE | arms(84, 34, 92, 26) | {"spine": (-6, 0, 0), "head": (-14, 0, 0)}, -.8),
}
