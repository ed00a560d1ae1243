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
ARRAY_BUFFER, ELEMENT_ARRAY_BUFFER = 34962, 34963  # the targets of buffer views: data of points, and indices
ACCESSOR_TYPES = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}


def to_y_up(points):
    """Converts points from +Z up to +Y up. The front is then at +Z."""
    points = numpy.asarray(points, "f8")
    return numpy.stack((points[..., 0], points[..., 2], -points[..., 1]), -1)


class File:
    def __init__(self):
        self.bytes = bytearray()
        self.json = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": []}], "nodes": [],
                     "accessors": [], "bufferViews": [], "buffers": []}

    def add(self, collection, **entry):
        self.json.setdefault(collection, []).append(entry)
        return len(self.json[collection]) - 1

    def add_accessor(self, values, component, bounds=False, target=None):
        """Adds an accessor, and returns its index. Vectors start at multiples of four bytes."""
        values = numpy.asarray(values)
        size = 1 if values.ndim == 1 else values.shape[1]
        data = values.astype(component[1])
        limits = {"min": data.min(0).reshape(-1).tolist(), "max": data.max(0).reshape(-1).tolist()} if bounds else {}
        view = {"target": target} if target else {}
        if size > 1 and data.itemsize * size % 4:
            data = numpy.pad(data, ((0, 0), (0, -size % (4 // data.itemsize))))
            view["byteStride"] = data.itemsize * data.shape[1]
        self.bytes += b"\0" * (-len(self.bytes) % 4)
        view = self.add("bufferViews", buffer=0, byteOffset=len(self.bytes), byteLength=data.nbytes, **view)
        self.bytes += data.tobytes()
        return self.add("accessors", bufferView=view, componentType=component[0], count=len(data), type=ACCESSOR_TYPES[size], **limits)

    def add_normalized(self, values, component, target=None):
        """Adds an accessor for numbers from -1 or 0 to 1, which are stored as integers."""
        limits = numpy.iinfo(component[1])
        index = self.add_accessor(numpy.rint(numpy.clip(values, -1 if limits.min else 0, 1) * limits.max), component, target=target)
        self.json["accessors"][index]["normalized"] = True
        return index

    def add_skeleton(self):
        """Adds the bones as nodes, and returns their indices by name."""
        indices = {}
        for bone, (parent, *_) in BONES.items():
            offset = to_y_up(start(bone) - (start(parent) if parent else start(bone)))
            indices[bone] = self.add("nodes", name=bone, translation=(numpy.round(offset, 5) + 0).tolist())
            if parent:
                self.json["nodes"][indices[parent]].setdefault("children", []).append(indices[bone])
        return indices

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

def read_mesh(obj):
    """Reads a mesh: the position, light, bones and weights of each vertex; the vertex, normal and texture coordinates of
    each loop (a corner of a face); and the loops of the triangles."""
    obj.modifiers["skeleton"].show_viewport = False
    evaluated = obj.evaluated_get(bpy.context.evaluated_depsgraph_get())
    mesh = evaluated.to_mesh()
    mesh.calc_normals_split()
    mesh.calc_loop_triangles()

    def read(items, name, size, kind="f8"):
        values = numpy.empty(len(items) * size, kind)
        items.foreach_get(name, values)
        return values.reshape(-1, size) if size > 1 else values
    points, light = read(mesh.vertices, "co", 3), read(mesh.color_attributes["light"].data, "color", 4)
    bones, weights = numpy.zeros((len(points), 4), "i4"), numpy.zeros((len(points), 4))
    joints = [list(BONES).index(group.name) for group in obj.vertex_groups]
    for i, vertex in enumerate(mesh.vertices):
        for k, group in enumerate(sorted(vertex.groups, key=lambda g: -g.weight)[:4]):
            bones[i, k], weights[i, k] = joints[group.group], group.weight
    loop_vertices = read(mesh.loops, "vertex_index", 1, "i4")
    normals, uvs = read(mesh.loops, "normal", 3), read(mesh.uv_layers["palette"].data, "uv", 2)
    triangles = read(mesh.loop_triangles, "loops", 3, "i4").ravel()
    evaluated.to_mesh_clear()
    return points, light, bones, weights, loop_vertices, normals, uvs, triangles


def add_mesh(file, obj, material):
    points, light, bones, weights, loop_vertices, normals, uvs, triangles = read_mesh(obj)
    keys = numpy.column_stack((loop_vertices, numpy.round(normals * 100), numpy.round(uvs * 4000)))
    _, first, group = numpy.unique(keys, axis=0, return_index=True, return_inverse=True)
    rank = numpy.argsort(numpy.argsort(first))             # in their old order, so that neighbours stay together
    first, group = numpy.sort(first), rank[group.ravel()]
    vertices = loop_vertices[first]
    byte_weights = numpy.rint(weights[vertices] / weights[vertices].sum(1, keepdims=True) * 255)
    byte_weights[:, 0] += 255 - byte_weights.sum(1)
    up = to_y_up(normals[first])
    attributes = {
        "POSITION": file.add_accessor(numpy.round(to_y_up(points[vertices]), 4), FLOAT, True, ARRAY_BUFFER),
        "NORMAL": file.add_normalized(up / numpy.linalg.norm(up, axis=1, keepdims=True), SIGNED_BYTE, ARRAY_BUFFER),
        "TEXCOORD_0": file.add_normalized(uvs[first] * (1, -1) + (0, 1), SHORT, ARRAY_BUFFER),
        "COLOR_0": file.add_normalized(light[vertices], BYTE, ARRAY_BUFFER),
        "JOINTS_0": file.add_accessor(bones[vertices], BYTE, target=ARRAY_BUFFER),
        "WEIGHTS_0": file.add_normalized(byte_weights / 255, BYTE, ARRAY_BUFFER)}
    indices = file.add_accessor(group[triangles], SHORT, target=ELEMENT_ARRAY_BUFFER)
    return file.add("meshes", name=obj.name, primitives=[{"attributes": attributes, "indices": indices, "material": material}])


def write_figure(skeleton, path):
    """Writes a skeleton from Blender with its meshes."""
    file = File()
    file.json["extensionsUsed"] = file.json["extensionsRequired"] = ["KHR_mesh_quantization"]  # for small normals
    bones = file.add_skeleton()
    inverse_binds = numpy.tile(numpy.identity(4), (len(bones), 1, 1))
    for bone, index in bones.items():
        inverse_binds[index, 3, :3] = -to_y_up(start(bone))  # glTF has matrices column by column
    skin = file.add("skins", joints=list(bones.values()), skeleton=bones["root"],
                    inverseBindMatrices=file.add_accessor(inverse_binds.reshape(-1, 16), FLOAT))
    material = file.add("materials", name="figure", doubleSided=True)
    meshes = [file.add("nodes", name=obj.name, mesh=add_mesh(file, obj, material), skin=skin)
              for obj in sorted(skeleton.children, key=lambda obj: obj.name)]
    root = file.add("nodes", name=skeleton.name, scale=[round(skeleton.scale.x, 4)] * 3, children=[bones["root"], *meshes])
    file.json["scenes"][0]["nodes"] = [root]
    file.save(path)


# ---------------------------------------------------------------- clips

class Animation:
    """One animation of a file. It is made from lists that have a value for each frame."""

    def __init__(self, file, rate):
        self.file, self.rate, self.times, self.samplers, self.channels = file, rate, {}, [], []

    def add_channel(self, node, path, values):
        """Adds a channel. If its values stay the same throughout the clip, it gets a single key."""
        values = numpy.asarray(values)
        if numpy.ptp(values, axis=0).max() < 1e-4:
            values = values[:1]
        if len(values) not in self.times:
            self.times[len(values)] = self.file.add_accessor(numpy.arange(len(values)) / self.rate, FLOAT, True)
        output = self.file.add_normalized(values, SIGNED_SHORT) if path == "rotation" else self.file.add_accessor(numpy.round(values, 4) + 0, FLOAT)
        self.samplers.append({"input": self.times[len(values)], "output": output, "interpolation": "LINEAR"})
        self.channels.append({"sampler": len(self.samplers) - 1, "target": {"node": node, "path": path}})

    def add_positions(self, node, positions):
        self.add_channel(node, "translation", to_y_up(positions))

    def add_rotations(self, node, rotations):
        rotations = numpy.array([tuple(rotation) for rotation in rotations])
        for before, now in zip(rotations, rotations[1:]):  # takes the shorter rotation from key to key
            if before.dot(now) < 0:
                now *= -1
        self.add_channel(node, "rotation", numpy.column_stack((to_y_up(rotations[:, 1:]), rotations[:, 0])))

    def add_to_file(self, name, loops):
        self.file.add("animations", name=name, channels=self.channels, samplers=self.samplers, extras={"loops": loops})


def sample_named(name, sample, clip):
    """Returns sample(clip), and adds the clip's name to the message if that fails."""
    try:
        return sample(clip)
    except ValueError as error:
        raise ValueError(f"clip '{name}' {error}") from error


def write_clips(family, sample, rate, path):
    """Writes clips as animations of the skeleton that all figures share."""
    file = File()
    bones = file.add_skeleton()
    file.json["scenes"][0]["nodes"] = [bones["root"]]
    for name, clip in family.items():
        poses, animation = sample_named(name, sample, clip), Animation(file, rate)
        for bone in ("root", "hips"):
            animation.add_positions(bones[bone], [start(bone) + pose.offsets[bone] for pose in poses])
        for bone in bones:
            animation.add_rotations(bones[bone], [pose.rotations[bone] for pose in poses])
        # Without this, the backpack would keep its size from the clip before.
        animation.add_channel(bones["pack"], "scale", [[pose.pack_scale] * 3 for pose in poses])
        animation.add_to_file(name, clip.loops)
    file.save(path)


def write_board_clips(family, sample, rate, deck, path):
    """Writes what the board does during these clips, as clips of the same names. Its deck stays `deck` below the feet's
    origin, and in some clips it rotates alone."""
    file = File()
    board = file.add("nodes", name="board")
    file.json["scenes"][0]["nodes"] = [board]
    for name, clip in family.items():
        poses, animation = sample_named(name, sample, clip), Animation(file, rate)
        middle = Vector((0, 0, deck * .7))                 # the middle of the board, around which it rotates
        animation.add_positions(board, [pose.offsets["root"] + pose.rotations["root"] @ (middle - pose.board_rotation @ middle - Vector((0, 0, deck)))
                                        for pose in poses])
        animation.add_rotations(board, [pose.rotations["root"] @ pose.board_rotation for pose in poses])
        animation.add_to_file(name, clip.loops)
    file.save(path)
