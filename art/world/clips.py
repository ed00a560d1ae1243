"""Every clip by its family: a family is a file, and the engine finds a clip in it by its name.

To add one, write its keys in the family's module (motion.py says what a key is) and name it in the table at its end.
"""
import moves_board
import moves_car
import moves_chaser
import moves_flight
import moves_hits
import moves_jump
import moves_menu
import moves_run
import skeleton
from motion import RATE, stands

FAMILIES = {"run": moves_run.CLIPS, "jumps": moves_jump.CLIPS, "hits": moves_hits.CLIPS, "board": moves_board.CLIPS, "car": moves_car.CLIPS,
            "flight": moves_flight.CLIPS, "menu": moves_menu.CLIPS, "chaser": moves_chaser.CLIPS}
CLIPS = {name: clip for family in FAMILIES.values() for name, clip in family.items()}


def hold(bones, clip, moment):
    """Stands a figure of Blender as it is at a moment of a clip, for a picture."""
    stand = stands(CLIPS[clip])[round(moment * RATE)]
    skeleton.pose(bones, stand.turns, stand.moves)
