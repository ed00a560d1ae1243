"""Model files: nodes with their parts, colliders, clips, and a limit for the number of triangles.

Parts face -Y, with their left side at +X. In the file, they face the runner, who comes from -Z.
"""
import os
from dataclasses import dataclass, field
from math import radians
from typing import Callable

import bpy

import flicker
import inside_out
import look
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
    climb: float = 0                         # degrees by which a ramp rises along the track

    def record(self):
        """Returns it as the engine reads it: x is to the right, y is up, and z is along the track."""
        (x, y, z), (wide, deep, high) = self.centre, self.size
        record = {"center": [x, z, y], "size": [wide, high, deep]}
        if self.climb:
            record["rotation"] = [-self.climb, 0, 0]
        record.update({"tag": self.tag, "name": self.name})
        if self.trigger:
            record["trigger"] = True
        if self.layer:
            record["layer"] = self.layer
        return record


@dataclass
class Node:
    """A part that moves, is shown or shines separately."""
    part: Part
    at: tuple = (0, 0, 0)                    # its origin, relative to its parent's
    parent: str = ""                         # the parent's name; without one, its parent is the root of the file
    material: str = "solid"
    casts: bool = True                       # adds to the baked shadow


@dataclass
class Model:
    make: Callable                           # returns a part, or nodes by name
    triangles: int                           # the most that it may have
    boxes: tuple = ()
    sun: tuple = None                        # the direction to the sun, for a baked shadow; None: no shadow
    reach: float = 8                         # how far its points darken each other
    stands: bool = True
    ahead: bool = False                      # faces along the track, not back to the runner
    material: str = "solid"
    clips: dict = field(default_factory=dict)    # name -> node -> [(second, turn in degrees, move)]
    loops: tuple = ()                        # names of the clips that start again at their end


def thing(make, triangles=800, boxes=(), **more):
    """Returns a model with a shadow, for a thing that stands on the track."""
    return Model(make, triangles, boxes, sun=SUN, **more)


def write(path, name, model):
    """Writes the file completely or not at all."""
    look.clear()
    bpy.context.scene.render.fps = RATE
    way = 1 if model.ahead else -1
    made = model.make()
    nodes = made if isinstance(made, dict) else {name: Node(made, material=model.material)}
    top = empty(name) if isinstance(made, dict) else None            # the common root of several nodes
    materials, objects = {}, {}
    for node_name, node in nodes.items():
        inside_out.check(node_name, node.part, closed_only=True)
        if model.stands and node.material in SOLID:
            flicker.check(node_name, node.part)
        material = materials.get(node.material) or materials.setdefault(node.material, bpy.data.materials.new(node.material))
        fades = node.material not in SOLID
        item = build(node_name, node.part.copy().scale(way, way, 1), material, model.reach, model.stands, fades)
        item.location = (way * node.at[0], way * node.at[1], node.at[2])
        item.parent = objects[node.parent] if node.parent else top
        objects[node_name] = item
    if model.sun:
        dark = bpy.data.materials.new("shadow")
        build("shadow", shadow(whole(nodes).scale(way, way, 1), model.sun), dark, fades=True).parent = top or objects[name]
    for clip, tracks in model.clips.items():
        for node_name, keys in tracks.items():
            record(objects[node_name], clip, keys, way, clip in model.loops)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    half = path.removesuffix(".glb") + ".half.glb"
    try:
        bpy.ops.export_scene.gltf(filepath=half, export_format="GLB", export_apply=True, export_image_format="NONE", export_extras=True)
        os.replace(half, path)
    finally:
        if os.path.exists(half):
            os.remove(half)


def empty(name):
    item = bpy.data.objects.new(name, None)
    bpy.context.scene.collection.objects.link(item)
    return item


def whole(nodes):
    """Returns all solid nodes as one part, for the shadow."""
    together = Part()
    for node in nodes.values():
        if node.material == "solid" and node.casts:
            part, at = node.part.copy(), node
            while at:
                part.move(*at.at)
                at = nodes.get(at.parent)
            together += part
    return together


def record(item, clip, keys, way, loops):
    """Adds a clip of one node as a track. The export joins all tracks of the same name into one clip."""
    rest, animation = item.location.copy(), item.animation_data_create()
    animation.action = bpy.data.actions.new(f"{clip} {item.name}")
    if loops:
        animation.action["wrap"] = "Loop"
    for moment, (x, y, z), (right, back, up) in keys:
        item.rotation_euler = radians(way * x), radians(way * y), radians(z)
        item.location = rest.x + way * right, rest.y + way * back, rest.z + up
        item.keyframe_insert("rotation_euler", frame=moment * RATE)
        item.keyframe_insert("location", frame=moment * RATE)
    track = animation.nla_tracks.new()
    track.name = clip
    track.strips.new(clip, 0, animation.action)
    track.mute = True                        # or the clip would move the model in the file
    animation.action = None
    item.location, item.rotation_euler = rest, (0, 0, 0)
