"""Every clip by its family: a family is a file, and the engine finds a clip in it by its name.

To add one, write its keys in the family's module (motion.py says what a key is) and name it in the table at its end.
"""
import moves_board
import moves_bonds
import moves_car
import moves_chaser
import moves_flight
import moves_hits
import moves_jump
import moves_menu
import moves_run
import skeleton
from motion import RATE, stands

SOURCES = {"run": moves_run, "jumps": moves_jump, "hits": moves_hits, "board": moves_board, "car": moves_car, "flight": moves_flight,
           "menu": moves_menu, "bonds": moves_bonds, "chaser": moves_chaser}
FAMILIES = {name: module.CLIPS for name, module in SOURCES.items()}
CLIPS = {name: clip for family in FAMILIES.values() for name, clip in family.items()}


def hold(bones, clip, moment):
    """Stands a figure of Blender as it is at a moment of a clip, for a picture."""
    stand = stands(CLIPS[clip])[round(moment * RATE)]
    skeleton.pose(bones, stand.turns, stand.moves)
    bones.pose.bones["pack"].scale = (stand.load,) * 3
