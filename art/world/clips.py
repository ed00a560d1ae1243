"""All clips, by family. A family is a file, in which the engine finds the clips by their names.

To add a clip, write its keys in the module of its family, and name it in the table at the end of that module. motion.py
explains keys.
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
    """Poses a figure in Blender as it is at a moment of a clip, for a picture."""
    stand = stands(CLIPS[clip])[round(moment * RATE)]
    skeleton.pose(bones, stand.turns, stand.moves)
    bones.pose.bones["pack"].scale = (stand.load,) * 3
