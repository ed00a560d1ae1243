"""The one skeleton that all figures share, and poses on it.

All figures have these bones in the same positions, so every clip fits every figure. Figures differ in flesh, head and
clothes, and in their overall scale.
"""
from math import radians

import bpy
from mathutils import Euler, Vector

# bone: (parent, from, to); a bone ending in .L has a twin ending in .R
TABLE = {
    "root":      (None, (0, 0, 0), (0, 0, 1)),
    "hips":      ("root", (0, 0, 4.3), (0, 0, 5.4)),
    "spine":     ("hips", (0, 0, 5.4), (0, 0, 6.8)),
    "chest":     ("spine", (0, 0, 6.8), (0, 0, 8.4)),
    "head":      ("chest", (0, 0, 8.5), (0, 0, 13.4)),
    "pack":      ("chest", (0, 1.1, 6.6), (0, 1.1, 8.2)),          # the backpack
    "trail1":    ("chest", (0, 1.0, 8.3), (0, 1.6, 6.9)),          # scarf
    "trail2":    ("trail1", (0, 1.6, 6.9), (0, 1.9, 5.4)),
    "trail3":    ("trail2", (0, 1.9, 5.4), (0, 2.0, 3.8)),
    "hair1":     ("head", (0, 2.5, 12.6), (0, 4.2, 10.4)),         # hair that hangs free
    "hair2":     ("hair1", (0, 4.2, 10.4), (0, 4.0, 7.4)),
    "tail1":     ("hips", (0, 1.2, 4.6), (0, 2.9, 3.9)),
    "tail2":     ("tail1", (0, 2.9, 3.9), (0, 4.6, 4.6)),
    "arm.L":     ("chest", (1.45, 0, 7.85), (2.65, 0, 6.75)),
    "forearm.L": ("arm.L", (2.65, 0, 6.75), (3.70, -.08, 5.70)),
    "hand.L":    ("forearm.L", (3.70, -.08, 5.70), (4.55, -.16, 4.85)),
    "thigh.L":   ("hips", (.88, 0, 4.3), (.98, -.05, 2.6)),
    "shin.L":    ("thigh.L", (.98, -.05, 2.6), (1.02, 0, .85)),
    "foot.L":    ("shin.L", (1.02, 0, .85), (1.10, -1.5, .35)),
}


def twin(bone):
    return bone[:-1] + "R" if bone.endswith(".L") else bone


BONES = TABLE | {twin(bone): (twin(parent), (-a[0], *a[1:]), (-b[0], *b[1:]))
                 for bone, (parent, a, b) in TABLE.items() if bone.endswith(".L")}


def start(bone):
    return Vector(BONES[bone][1])


def end(bone):
    return Vector(BONES[bone][2])


def weights_along(*bones, blend=.9):
    """Weights for a part that runs along these bones, blended over `blend` units at each joint."""
    def weights(point):
        result, remaining = dict.fromkeys(bones, 0), 1.0
        for bone, following in zip(bones, bones[1:]):
            ahead = (end(bone) - start(bone)).normalized() + (end(following) - start(following)).normalized()
            fraction = (Vector(point) - start(following)).dot(ahead.normalized()) / blend + .5
            fraction = min(max(fraction, 0), 1)
            fraction *= fraction * (3 - 2 * fraction)
            result[bone] = remaining * (1 - fraction)
            remaining *= fraction
        result[bones[-1]] = remaining
        return result
    return weights


def create(name):
    armature = bpy.data.objects.new(name, bpy.data.armatures.new(name))
    bpy.context.scene.collection.objects.link(armature)
    bpy.context.view_layer.objects.active = armature
    bpy.ops.object.mode_set(mode="EDIT")
    for bone, (parent, head, tail) in BONES.items():
        edit = armature.data.edit_bones.new(bone)
        edit.head, edit.tail = head, tail
        edit.parent = armature.data.edit_bones[parent] if parent else None
    bpy.ops.object.mode_set(mode="OBJECT")
    return armature


def bind(armature, obj):
    """Binds a mesh to the skeleton."""
    obj.parent = armature
    obj.modifiers.new("skeleton", "ARMATURE").object = armature
    return obj


HANG = Euler((0, radians(45), 0)).to_quaternion()       # lets the left arm hang straight down


def bone_rotation(bone, forward=0, out=0, inwards=0):
    """Returns the rotation of a bone relative to its parent, in the axes of the figure.

    The angles are in degrees, and are all 0 for a figure that stands with hanging arms. `forward` tips the trunk
    forward, lifts a limb forward and the toes up. `out` moves a limb away from the body, and tips the trunk to its
    left. `inwards` rotates limbs inwards, and the trunk to its left.
    """
    right, hangs = bone.endswith(".R"), end(bone).z < start(bone).z
    forward, out = (-forward, -out) if hangs else (forward, out)
    out, inwards = (-out, -inwards) if right else (out, inwards)
    rotation = Euler((radians(forward), radians(out), radians(inwards)), "YXZ").to_quaternion()
    part = bone[:-2]
    if part in ("arm", "forearm", "hand"):
        hang = HANG.inverted() if right else HANG
        rotation = rotation @ hang if part == "arm" else hang.inverted() @ rotation @ hang
    return rotation


def pose(armature, rotations, offsets):
    """Poses a skeleton in Blender. `rotations` has results of `bone_rotation` by bone, `offsets` the offsets of root and hips."""
    for bone in armature.pose.bones:
        rest = bone.bone.matrix_local.to_quaternion()
        bone.rotation_quaternion = rest.inverted() @ rotations[bone.name] @ rest
        if bone.name in offsets:
            bone.location = rest.inverted() @ offsets[bone.name]


def mirrored(angles):
    """Returns the same pose with left and right exchanged."""
    swap = {"L": "R", "R": "L"}

    def other(bone, values):
        if "." in bone:
            return bone[:-1] + swap[bone[-1]], values
        return bone, (-values[0], *values[1:]) if bone == "ground" else (values[0], *(-angle for angle in values[1:]))
    return dict(other(bone, values) for bone, values in angles.items())
