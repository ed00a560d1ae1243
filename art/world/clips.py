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
from motion import RATE, sample_clip

MODULES = {"run": moves_run, "jumps": moves_jump, "hits": moves_hits, "board": moves_board, "car": moves_car, "flight": moves_flight,
           "menu": moves_menu, "bonds": moves_bonds, "chaser": moves_chaser}
FAMILIES = {name: module.CLIPS for name, module in MODULES.items()}
CLIPS = {name: clip for family in FAMILIES.values() for name, clip in family.items()}


def apply_pose(armature, clip, moment):
    """Poses a figure in Blender as it is at a moment of a clip, for a picture."""
    pose = sample_clip(CLIPS[clip])[round(moment * RATE)]
    skeleton.pose(armature, pose.rotations, pose.offsets)
    armature.pose.bones["pack"].scale = (pose.pack_scale,) * 3
