"""Poses and changes that many clips use."""
from math import sin, pi

from mathutils import Vector

from motion import Clip
from skeleton import mirrored, turned


def arms(forward, out=0, bend=0, inwards=0, hand=0):
    """Returns the same pose for both arms."""
    return {bone + side: turn for side in "LR" for bone, turn in
            (("arm.", (forward, out, inwards)), ("forearm.", (bend, 0, 0)), ("hand.", (hand, 0, 0)))}


def legs(thigh, shin, foot=0, out=4):
    """Returns the same pose for both legs."""
    return {bone + side: turn for side in "LR" for bone, turn in (("thigh.", (thigh, out, 0)), ("shin.", (shin, 0, 0)),
                                                                  ("foot.", (foot, 0, 0)))}


def about(centre, forward=0, out=0, inwards=0, up=0.0, aside=0.0, ahead=0.0):
    """Turns the whole figure around a point, given as (ahead, up) from its feet, and moves it."""
    centre = Vector((0, -centre[0], centre[1]))
    way = centre - turned("root", forward, out, inwards) @ centre + Vector((aside, -ahead, up))
    return {"root": (forward, out, inwards), "ground": tuple(way)}


def other_side(clip):
    """Returns the same clip with left and right exchanged."""
    return Clip(tuple((moment, mirrored(turns), (-move[0], *move[1:])) for moment, turns, move in clip.keys), clip.loops,
                (-clip.wind[0], *clip.wind[1:]))


def both_ways(name, clip):
    """Returns a clip to the left, and its mirror image to the right."""
    return {name + "Left": clip, name + "Right": other_side(clip)}


def swing(moment, start, stop, beats=.5):
    """Returns `beats` sine waves between two moments, and 0 outside."""
    return sin(2 * pi * beats * (moment - start) / (stop - start)) if start < moment < stop else 0
