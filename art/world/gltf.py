"""Writes figures and clips as small glTF binaries.

At rest, no bone is rotated, so the rotations of a clip are in the axes of the figure. The numbers of normals, texture
coordinates, light, weights and rotations take one or two bytes, where a general exporter takes four. That matters,
since the game has a hundred figures.
"""
import json
import os
import struct

import bpy
import numpy
from mathutils import Vector

from skeleton import BONES, start

BYTE, SHORT, FLOAT = (5121, "u1"), (5123, "<u2"), (5126, "<f4")
SIGNED_BYTE, SIGNED_SHORT = (5120, "i1"), (5122, "<i2")
POINTS, CORNERS = 34962, 34963               # the targets of buffer views: data of points, and indices
KINDS = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}


def turned_up(points):
    """Converts points from +Z up to +Y up. The front is then at +Z."""
    points = numpy.asarray(points, "f8")
    return numpy.stack((points[..., 0], points[..., 2], -points[..., 1]), -1)


class File:
    def __init__(self):
        self.bytes = bytearray()
        self.json = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": []}], "nodes": [],
                     "accessors": [], "bufferViews": [], "buffers": []}

    def add(self, kind, **entry):
        self.json.setdefault(kind, []).append(entry)
        return len(self.json[kind]) - 1

    def numbers(self, values, form, bounds=False, target=None):
        """Adds an accessor, and returns its index. Vectors start at multiples of four bytes."""
        values = numpy.asarray(values)
        wide = 1 if values.ndim == 1 else values.shape[1]
        data = values.astype(form[1])
        limits = {"min": data.min(0).reshape(-1).tolist(), "max": data.max(0).reshape(-1).tolist()} if bounds else {}
        view = {"target": target} if target else {}
        if wide > 1 and data.itemsize * wide % 4:
            data = numpy.pad(data, ((0, 0), (0, -wide % (4 // data.itemsize))))
            view["byteStride"] = data.itemsize * data.shape[1]
        self.bytes += b"\0" * (-len(self.bytes) % 4)
        view = self.add("bufferViews", buffer=0, byteOffset=len(self.bytes), byteLength=data.nbytes, **view)
        self.bytes += data.tobytes()
        return self.add("accessors", bufferView=view, componentType=form[0], count=len(data), type=KINDS[wide], **limits)

    def shares(self, values, form, target=None):
        """Adds an accessor for numbers from -1 or 0 to 1, which are stored as integers."""
        limits = numpy.iinfo(form[1])
        place = self.numbers(numpy.rint(numpy.clip(values, -1 if limits.min else 0, 1) * limits.max), form, target=target)
        self.json["accessors"][place]["normalized"] = True
        return place

    def skeleton(self):
        """Adds the bones as nodes, and returns their indices by name."""
        places = {}
        for bone, (parent, *_) in BONES.items():
            way = turned_up(start(bone) - (start(parent) if parent else start(bone)))
            places[bone] = self.add("nodes", name=bone, translation=(numpy.round(way, 5) + 0).tolist())
            if parent:
                self.json["nodes"][places[parent]].setdefault("children", []).append(places[bone])
        return places

    def save(self, path):
        """Writes the file completely or not at all."""
        self.bytes += b"\0" * (-len(self.bytes) % 4)
        self.json["buffers"] = [{"byteLength": len(self.bytes)}]
        text = json.dumps(self.json, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        os.makedirs(os.path.dirname(path), exist_ok=True)
        with open(path + ".part", "wb") as file:
            file.write(struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(self.bytes)))
            file.write(struct.pack("<I4s", len(text), b"JSON") + text)
            file.write(struct.pack("<I4s", len(self.bytes), b"BIN\0") + self.bytes)
        os.replace(path + ".part", path)


# ---------------------------------------------------------------- figures

def corners(thing):
    """Reads a mesh: the position, light, bones and weights of each point; the point, normal and texture coordinates of
    each corner; and the corners of the triangles."""
    thing.modifiers["skeleton"].show_viewport = False
    shape = thing.evaluated_get(bpy.context.evaluated_depsgraph_get())
    mesh = shape.to_mesh()
    mesh.calc_normals_split()
    mesh.calc_loop_triangles()

    def read(items, name, wide, kind="f8"):
        values = numpy.empty(len(items) * wide, kind)
        items.foreach_get(name, values)
        return values.reshape(-1, wide) if wide > 1 else values
    points, light = read(mesh.vertices, "co", 3), read(mesh.color_attributes["light"].data, "color", 4)
    bones, weights = numpy.zeros((len(points), 4), "i4"), numpy.zeros((len(points), 4))
    order = [list(BONES).index(group.name) for group in thing.vertex_groups]
    for i, vertex in enumerate(mesh.vertices):
        for k, group in enumerate(sorted(vertex.groups, key=lambda g: -g.weight)[:4]):
            bones[i, k], weights[i, k] = order[group.group], group.weight
    uses = read(mesh.loops, "vertex_index", 1, "i4")
    normals, paint = read(mesh.loops, "normal", 3), read(mesh.uv_layers["palette"].data, "uv", 2)
    triangles = read(mesh.loop_triangles, "loops", 3, "i4").ravel()
    shape.to_mesh_clear()
    return points, light, bones, weights, uses, normals, paint, triangles


def mesh(file, thing, material):
    points, light, bones, weights, uses, normals, paint, triangles = corners(thing)
    same = numpy.column_stack((uses, numpy.round(normals * 100), numpy.round(paint * 4000)))
    _, first, group = numpy.unique(same, axis=0, return_index=True, return_inverse=True)
    rank = numpy.argsort(numpy.argsort(first))             # in their old order, so that neighbours stay together
    first, group = numpy.sort(first), rank[group.ravel()]
    at = uses[first]
    steps = numpy.rint(weights[at] / weights[at].sum(1, keepdims=True) * 255)
    steps[:, 0] += 255 - steps.sum(1)
    up = turned_up(normals[first])
    attributes = {
        "POSITION": file.numbers(numpy.round(turned_up(points[at]), 4), FLOAT, True, POINTS),
        "NORMAL": file.shares(up / numpy.linalg.norm(up, axis=1, keepdims=True), SIGNED_BYTE, POINTS),
        "TEXCOORD_0": file.shares(paint[first] * (1, -1) + (0, 1), SHORT, POINTS),
        "COLOR_0": file.shares(light[at], BYTE, POINTS),
        "JOINTS_0": file.numbers(bones[at], BYTE, target=POINTS),
        "WEIGHTS_0": file.shares(steps / 255, BYTE, POINTS)}
    indices = file.numbers(group[triangles], SHORT, target=CORNERS)
    return file.add("meshes", name=thing.name, primitives=[{"attributes": attributes, "indices": indices, "material": material}])


def figure(skeleton, path):
    """Writes a skeleton from Blender with its meshes."""
    file = File()
    file.json["extensionsUsed"] = file.json["extensionsRequired"] = ["KHR_mesh_quantization"]  # for small normals
    bones = file.skeleton()
    still = numpy.tile(numpy.identity(4), (len(bones), 1, 1))
    for bone, place in bones.items():
        still[place, 3, :3] = -turned_up(start(bone))      # glTF has matrices column by column
    skin = file.add("skins", joints=list(bones.values()), skeleton=bones["root"],
                    inverseBindMatrices=file.numbers(still.reshape(-1, 16), FLOAT))
    material = file.add("materials", name="figure", doubleSided=True)
    wears = [file.add("nodes", name=thing.name, mesh=mesh(file, thing, material), skin=skin)
             for thing in sorted(skeleton.children, key=lambda thing: thing.name)]
    whole = file.add("nodes", name=skeleton.name, scale=[round(skeleton.scale.x, 4)] * 3, children=[bones["root"], *wears])
    file.json["scenes"][0]["nodes"] = [whole]
    file.save(path)


# ---------------------------------------------------------------- clips

class Movement:
    """One animation of a file. It is made from lists that have a value for each frame."""

    def __init__(self, file, rate):
        self.file, self.rate, self.times, self.samplers, self.channels = file, rate, {}, [], []

    def track(self, node, kind, values):
        """Adds a channel. If its values stay the same throughout the clip, it gets a single key."""
        values = numpy.asarray(values)
        if numpy.ptp(values, axis=0).max() < 1e-4:
            values = values[:1]
        if len(values) not in self.times:
            self.times[len(values)] = self.file.numbers(numpy.arange(len(values)) / self.rate, FLOAT, True)
        output = self.file.shares(values, SIGNED_SHORT) if kind == "rotation" else self.file.numbers(numpy.round(values, 4) + 0, FLOAT)
        self.samplers.append({"input": self.times[len(values)], "output": output, "interpolation": "LINEAR"})
        self.channels.append({"sampler": len(self.samplers) - 1, "target": {"node": node, "path": kind}})

    def move(self, node, places):
        self.track(node, "translation", turned_up(places))

    def turn(self, node, turns):
        turns = numpy.array([tuple(turn) for turn in turns])
        for before, now in zip(turns, turns[1:]):          # takes the short way from key to key
            if before.dot(now) < 0:
                now *= -1
        self.track(node, "rotation", numpy.column_stack((turned_up(turns[:, 1:]), turns[:, 0])))

    def end(self, name, loops):
        self.file.add("animations", name=name, channels=self.channels, samplers=self.samplers, extras={"loops": loops})


def named(name, stands_of, clip):
    """Returns stands_of(clip), and adds the clip's name to the message if that fails."""
    try:
        return stands_of(clip)
    except ValueError as fault:
        raise ValueError(f"clip '{name}' {fault}") from fault


def clips(family, stands_of, rate, path):
    """Writes clips as animations of the skeleton that all figures share."""
    file = File()
    bones = file.skeleton()
    file.json["scenes"][0]["nodes"] = [bones["root"]]
    for name, clip in family.items():
        stands, movement = named(name, stands_of, clip), Movement(file, rate)
        for bone in ("root", "hips"):
            movement.move(bones[bone], [start(bone) + stand.moves[bone] for stand in stands])
        for bone in bones:
            movement.turn(bones[bone], [stand.turns[bone] for stand in stands])
        # Without this, the load would keep its size from the clip before.
        movement.track(bones["pack"], "scale", [[stand.load] * 3 for stand in stands])
        movement.end(name, clip.loops)
    file.save(path)


def board_clips(family, stands_of, rate, deck, path):
    """Writes what the board does during these clips, as clips of the same names. Its deck stays `deck` below the feet's
    origin, and in some clips it turns alone."""
    file = File()
    board = file.add("nodes", name="board")
    file.json["scenes"][0]["nodes"] = [board]
    for name, clip in family.items():
        stands, movement = named(name, stands_of, clip), Movement(file, rate)
        middle = Vector((0, 0, deck * .7))                 # the middle of the board, around which it turns
        movement.move(board, [stand.moves["root"] + stand.turns["root"] @ (middle - stand.board @ middle - Vector((0, 0, deck)))
                              for stand in stands])
        movement.turn(board, [stand.turns["root"] @ stand.board for stand in stands])
        movement.end(name, clip.loops)
    file.save(path)
