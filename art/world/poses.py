"""Poses and changes that many clips use."""
from dataclasses import replace
from math import sin, pi

from mathutils import Vector

from skeleton import bone_rotation, mirrored


def arms(forward, out=0, bend=0, inwards=0, hand=0):
    """Returns the same pose for both arms."""
    return {bone + side: angles for side in "LR" for bone, angles in
            (("arm.", (forward, out, inwards)), ("forearm.", (bend, 0, 0)), ("hand.", (hand, 0, 0)))}


def legs(thigh, shin, foot=0, out=4):
    """Returns the same pose for both legs."""
    return {bone + side: angles for side in "LR" for bone, angles in (("thigh.", (thigh, out, 0)), ("shin.", (shin, 0, 0)),
                                                                      ("foot.", (foot, 0, 0)))}


def rotation_about(centre, forward=0, out=0, inwards=0, up=0.0, aside=0.0, ahead=0.0):
    """Rotates the whole figure about a point, given as (ahead, up) from its feet, and moves it."""
    centre = Vector((0, -centre[0], centre[1]))
    offset = centre - bone_rotation("root", forward, out, inwards) @ centre + Vector((aside, -ahead, up))
    return {"root": (forward, out, inwards), "ground": tuple(offset)}


def mirror_clip(clip):
    """Returns the same clip with left and right exchanged. The wind stays, or scarves would jump to the other side."""
    return replace(clip, keys=tuple((moment, mirrored(angles), (-offset[0], *offset[1:])) for moment, angles, offset in clip.keys))


def left_and_right(name, clip):
    """Returns a clip to the left, and its mirror image to the right."""
    return {name + "Left": clip, name + "Right": mirror_clip(clip)}


def sine_pulse(moment, start, stop, beats=.5):
    """Returns `beats` sine waves between two moments, and 0 outside."""
    return sin(2 * pi * beats * (moment - start) / (stop - start)) if start < moment < stop else 0
