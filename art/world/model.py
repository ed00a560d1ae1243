"""Model files: nodes with their parts, colliders, clips, and a limit for the number of triangles.

Parts face -Y, with their left side at +X. In the file, they face the runner, who comes from -Z.
"""
import os
from dataclasses import dataclass, field
from math import radians
from typing import Callable

import bpy

import inside_out
import rendering
import z_fighting
from cities import SUN
from shape import Part, build, shadow

RATE = 50                                    # keys a second, as in the figures' clips
SOLID = "solid", "overhead", "figure"        # materials whose points have occlusion


@dataclass
class Box:
    """A collider, in the coordinates of its part. A trigger isn't solid, and only notices the runner."""
    centre: tuple
    size: tuple
    tag: str = ""
    name: str = ""
    trigger: bool = False
    layer: str = ""                          # the engine's layer, if the collider needs a certain one
    slope: float = 0                         # degrees by which a ramp rises along the track

    def to_dict(self):
        """Returns the collider as the engine reads it: x is to the right, y is up, and z is along the track."""
        (x, y, z), (width, depth, height) = self.centre, self.size
        fields = {"center": [x, z, y], "size": [width, height, depth]}
        if self.slope:
            fields["rotation"] = [-self.slope, 0, 0]
        fields.update({"tag": self.tag, "name": self.name})
        if self.trigger:
            fields["trigger"] = True
        if self.layer:
            fields["layer"] = self.layer
        return fields


@dataclass
class Node:
    """A part that moves, is shown or shines separately."""
    part: Part
    position: tuple = (0, 0, 0)              # its origin, relative to its parent's
    parent: str = ""                         # the parent's name; without one, its parent is the root of the file
    material: str = "solid"
    casts_shadow: bool = True                # adds to the baked shadow


@dataclass
class Model:
    make: Callable                           # returns a part, or nodes by name
    max_triangles: int                           # the maximum that art/bake --report allows
    boxes: tuple = ()
    sun: tuple = None                        # the direction to the sun, for a baked shadow; None: no shadow
    occlusion_distance: float = 8                         # how far its points darken each other; 0: not at all
    on_ground: bool = True                   # the ground darkens its lower points, too
    faces_ahead: bool = False                # faces along the track, not back to the runner
    material: str = "solid"
    clips: dict = field(default_factory=dict)    # name -> node -> [(second, rotation in degrees, offset)]
    loops: tuple = ()                        # names of the clips that start again at their end


def thing(make, triangles=800, boxes=(), **more):
    """Returns a model with a shadow, for a thing that stands on the track."""
    return Model(make, triangles, boxes, sun=SUN, **more)


def write(path, name, model):
    """Writes the file completely or not at all."""
    rendering.clear()
    bpy.context.scene.render.fps = RATE
    sign = 1 if model.faces_ahead else -1
    result = model.make()
    nodes = result if isinstance(result, dict) else {name: Node(result, material=model.material)}
    top = empty(name) if isinstance(result, dict) else None          # the common root of several nodes
    materials, objects = {}, {}
    for node_name, node in nodes.items():
        inside_out.check(node_name, node.part, closed_only=True)
        if model.on_ground and node.material in SOLID:
            z_fighting.check(node_name, node.part)
        material = materials.get(node.material) or materials.setdefault(node.material, bpy.data.materials.new(node.material))
        fades = node.material not in SOLID
        item = build(node_name, node.part.copy().scale(sign, sign, 1), material, model.occlusion_distance, model.on_ground, fades)
        item.location = (sign * node.position[0], sign * node.position[1], node.position[2])
        item.parent = objects[node.parent] if node.parent else top
        objects[node_name] = item
    if model.sun:
        shadow_material = bpy.data.materials.new("shadow")
        build("shadow", shadow(merge_nodes(nodes).scale(sign, sign, 1), model.sun), shadow_material, fades=True).parent = top or objects[name]
    for clip, tracks in model.clips.items():
        for node_name, keys in tracks.items():
            add_track(objects[node_name], clip, keys, sign, clip in model.loops)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    temporary = path.removesuffix(".glb") + ".half.glb"
    try:
        bpy.ops.export_scene.gltf(filepath=temporary, export_format="GLB", export_apply=True, export_image_format="NONE", export_extras=True)
        os.replace(temporary, path)
    finally:
        if os.path.exists(temporary):
            os.remove(temporary)


def empty(name):
    item = bpy.data.objects.new(name, None)
    bpy.context.scene.collection.objects.link(item)
    return item


def merge_nodes(nodes):
    """Returns all solid nodes as one part, for the shadow."""
    merged = Part()
    for node in nodes.values():
        if node.material == "solid" and node.casts_shadow:
            part, ancestor = node.part.copy(), node
            while ancestor:
                part.move(*ancestor.position)
                ancestor = nodes.get(ancestor.parent)
            merged += part
    return merged


def add_track(item, clip, keys, sign, loops):
    """Adds a clip of one node as an animation track. The export joins all tracks of the same name into one clip."""
    rest, animation = item.location.copy(), item.animation_data_create()
    animation.action = bpy.data.actions.new(f"{clip} {item.name}")
    if loops:
        animation.action["wrap"] = "Loop"
    for moment, (x, y, z), (right, back, up) in keys:
        item.rotation_euler = radians(sign * x), radians(sign * y), radians(z)
        item.location = rest.x + sign * right, rest.y + sign * back, rest.z + up
        item.keyframe_insert("rotation_euler", frame=moment * RATE)
        item.keyframe_insert("location", frame=moment * RATE)
    track = animation.nla_tracks.new()
    track.name = clip
    track.strips.new(clip, 0, animation.action)
    track.mute = True                        # or the clip would move the model in the file
    animation.action = None
    item.location, item.rotation_euler = rest, (0, 0, 0)
