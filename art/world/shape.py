"""Parts: small meshes that are made from numbers, and then moved, painted and merged into models.

Lengths are in the game's units; a runner is 14 tall. +Z is up. The front of a thing is at -Y, and its left side at +X.
The export turns that into +Y up and +Z in front.
"""
from math import cos, pi, radians, sin

import bmesh
import bpy
from mathutils import Euler, Matrix, Vector
from mathutils.bvhtree import BVHTree
from mathutils.geometry import convex_hull_2d

import palette


class Part:
    """Points with tones and bone weights, and faces with colours. Methods that change the part also return it."""

    def __init__(self, points=(), faces=()):
        self.points = [Vector(p) for p in points]
        self.faces = list(faces)                       # (indices of its points, colour)
        self.weights = [{} for _ in self.points]
        self.tones = []
        self.shade(.25, .75)

    def __add__(self, other):
        both, shift = Part(), len(self.points)
        both.points = self.points + other.points
        both.faces = self.faces + [([i + shift for i in face], colour) for face, colour in other.faces]
        both.weights = self.weights + other.weights
        both.tones = self.tones + other.tones
        return both

    def copy(self):
        return Part() + self

    def map_points(self, function):
        self.points = [Vector(function(p)) for p in self.points]
        return self

    def move(self, x=0, y=0, z=0):
        return self.map_points(lambda p: p + Vector((x, y, z)))

    def rotate(self, x=0, y=0, z=0, about=(0, 0, 0)):
        matrix, centre = Euler(map(radians, (x, y, z))).to_matrix(), Vector(about)
        return self.map_points(lambda p: matrix @ (p - centre) + centre)

    def scale(self, x=1, y=None, z=None):
        return self.map_points(lambda p: (p.x * x, p.y * (x if y is None else y), p.z * (x if z is None else z)))

    def mirrored(self):
        """Returns a mirrored copy for the other side, such as a right hand, wheel or ear."""
        other = self.copy().map_points(lambda p: (-p.x, p.y, p.z))
        other.faces = [(list(reversed(face)), colour) for face, colour in other.faces]
        other.weights = [{bone[:-1] + "R" if bone.endswith(".L") else bone: weight for bone, weight in bones.items()}
                         for bones in self.weights]
        return other

    def both_sides(self):
        return self + self.mirrored()

    def shade(self, low, high):
        """Sets the tones (positions in a colour's gradient): `low` at the lowest point, `high` at the highest."""
        if self.points:
            bottom = min(p.z for p in self.points)
            size = max(p.z for p in self.points) - bottom or 1
            self.tones = [low + (high - low) * (p.z - bottom) / size for p in self.points]
        return self

    def paint(self, colour_of):
        """Recolours faces by their centre; None keeps the colour."""
        def centre(face):
            return sum((self.points[i] for i in face), Vector()) / len(face)
        self.faces = [(face, colour_of(centre(face)) or colour) for face, colour in self.faces]
        return self

    def bind_to(self, bone):
        return self.set_weights(lambda point: {bone: 1})

    def set_weights(self, weights_of):
        """Binds each point to the bones that weights_of(point) names."""
        self.weights = [weights_of(p) for p in self.points]
        return self


def merge(parts):
    merged = Part()
    for part in parts:
        merged = merged + part
    return merged


# ---------------------------------------------------------------- lines

def ring(width, depth, count, exponent=2.0):
    """Points (x, y) around a superellipse of these half sizes: exponent 2 is round, 4 nearly a box."""
    points = []
    for i in range(count):
        c, s = cos(2 * pi * i / count), sin(2 * pi * i / count)
        radius = (abs(c) ** exponent + abs(s) ** exponent) ** (-1 / exponent)
        points.append((width * c * radius, depth * s * radius))
    return points


def curve(points, steps):
    """A smooth path through the points."""
    points = [Vector(p) for p in points]
    points = [points[0] * 2 - points[1], *points, points[-1] * 2 - points[-2]]
    path = []
    for i in range(steps + 1):
        position = i / steps * (len(points) - 3)
        k = min(int(position), len(points) - 4)
        t, (a, b, c, d) = position - k, points[k:k + 4]
        path.append(.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t ** 2 + (3 * b - a - 3 * c + d) * t ** 3))
    return path


def offsets_from(centre, *offsets):
    """Returns the points at these offsets from a point."""
    return [Vector(centre) + Vector(offset) for offset in offsets]


def symmetric_outline(right_half):
    """A closed cross-section from the points of its right half, bottom to top."""
    return right_half + [(-x, z) for x, z in reversed(right_half) if x]


# ---------------------------------------------------------------- forms

def loft(rings, colour, caps=(True, True), closed=False):
    """A skin over rings of points. A ring of one point is a tip. `colour` may be a function of (ring, side), and
    `closed` joins the last ring to the first."""
    colour_of = colour if callable(colour) else lambda *_: colour
    sides = max(map(len, rings))
    first = [sum(map(len, rings[:i])) for i in range(len(rings))]

    def at(row, side):
        row %= len(rings)
        return first[row] + side % len(rings[row])

    faces = []
    for row in range(len(rings) if closed else len(rings) - 1):
        for side in range(sides):
            indices = [at(row, side), at(row, side + 1), at(row + 1, side + 1), at(row + 1, side)]
            faces.append((list(dict.fromkeys(indices)), colour_of(row, side)))
    if caps[0] and len(rings[0]) > 2:
        faces.append(([at(0, side) for side in reversed(range(sides))], colour_of(0, 0)))
    if caps[1] and len(rings[-1]) > 2:
        faces.append(([at(len(rings) - 1, side) for side in range(sides)], colour_of(len(rings) - 2, 0)))
    return Part([p for points in rings for p in points], faces)


def lathe(profile, colour, sides=12, exponent=2.0, depth=1.0, caps=(True, True)):
    """A round shape, as if made on a lathe. `profile` is a list of (radius, height) from the bottom up."""
    return loft([[(x, y, z) for x, y in ring(r, r * depth, sides, exponent)] if r else [(0, 0, z)] for r, z in profile],
                colour, caps)


def ball(size, colour, sides=12, rows=7, exponent=2.0):
    """`size` is the diameter, or width, depth and height."""
    x, y, z = (size / 2,) * 3 if isinstance(size, (int, float)) else (s / 2 for s in size)
    rings = [[(0, 0, -z)]]
    for row in range(1, rows):
        c, s = cos(pi * (row / rows - .5)), sin(pi * (row / rows - .5))
        radius = (c ** exponent + abs(s) ** exponent) ** (-1 / exponent)
        rings.append([(px, py, z * s * radius) for px, py in ring(x * c * radius, y * c * radius, sides, exponent)])
    return loft(rings + [[(0, 0, z)]], colour)


def tube(path, radii, colour, sides=8, flat=1.0, side=(1, 0, 0), caps=(True, True)):
    """A limb, a strand or a pipe along a path. `side` is a direction across the path; `flat` makes the tube thinner at
    right angles to it. Without caps, a path that ends where it began becomes a closed hoop."""
    path = [Vector(p) for p in path]
    closed = not any(caps) and (path[0] - path[-1]).length < 1e-4
    line = [path[-2], *path] if closed else [path[0], *path, path[-1]]
    rings = []
    for i, (before, point, after) in enumerate(zip(line, line[1:], line[2:])):
        tangent = (after - before).normalized()
        across = (Vector(side) - tangent * tangent.dot(Vector(side))).normalized()
        normal = tangent.cross(across)
        radius = radii[i] if isinstance(radii, (list, tuple)) else radii
        rings.append([point + across * x + normal * y for x, y in ring(radius, radius * flat, sides)])
    return loft(rings, colour, caps, closed)


def block(size, colour, bevel=0.0, taper=1.0, segments=1):
    """A box that stands on the ground. `bevel` bevels its edges, and a `taper` below 1 narrows its top."""
    mesh = bmesh.new()
    bmesh.ops.create_cube(mesh, size=1, matrix=Matrix.Diagonal((*size, 1)))
    if bevel:
        bmesh.ops.bevel(mesh, geom=mesh.edges[:], offset=bevel, segments=segments, profile=.5, affect="EDGES")
    part = Part([v.co for v in mesh.verts], [([v.index for v in f.verts], colour) for f in mesh.faces])
    mesh.free()

    def narrow(p):
        scale = 1 + (taper - 1) * p.z / size[2]
        return p.x * scale, p.y * scale, p.z
    return part.move(z=size[2] / 2).map_points(narrow)


def plate(shape, thickness, colour, bevel=0.0):
    """A flat shape with corners (x, y), which is `thickness` units high. `bevel` bevels its lower and upper edges."""
    if sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(shape, shape[1:] + shape[:1])) < 0:
        shape = shape[::-1]
    middle = sum((Vector(p[:2]) for p in shape), Vector((0, 0))) / len(shape)

    def level(height, inset):
        outs = [Vector(p[:2]) - middle for p in shape]
        return [(*(middle + out * max(0, 1 - inset / max(out.length, .001))), height) for out in outs]
    if not bevel:
        return loft([level(0, 0), level(thickness, 0)], colour)
    return loft([level(0, bevel), level(bevel, 0), level(thickness - bevel, 0), level(thickness, bevel)], colour)


def pane(width, height, colour, thickness=.3, corner=1.2, low=.25, top=.9, rounded=True):
    """An upright panel that faces forward, and stands on the origin. A `rounded` one has round corners and soft edges."""
    x, z = width / 2 - corner, height - corner
    shape = [(cx + corner * cos(radians(start + a)), cz + corner * sin(radians(start + a)))
             for cx, cz, start in ((x, corner, -90), (x, z, 0), (-x, z, 90), (-x, corner, 180)) for a in ((0, 45, 90) if rounded else (0, 90))]
    return plate(shape, thickness, colour, thickness * .4 if rounded else 0).rotate(x=90).shade(low, top)


def disc(radius, thickness, colour, sides=14):
    """A round panel that faces forward."""
    return lathe([(radius, 0), (radius, thickness * .6), (radius * .86, thickness), (0, thickness)], colour, sides).rotate(x=90)


def extrude(section, stations, colour):
    """A body with the same cross-section (x, z) all along y. `stations` scale and lift it: (y, width, height, lift)."""
    if sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(section, section[1:] + section[:1])) > 0:
        section = section[::-1]              # so that its skin faces outwards
    return loft([[(x * w, y, z * h + lift) for x, z in section] for y, w, h, lift in stations], colour)


# ---------------------------------------------------------------- from part to mesh

def shadow(part, sun, penumbra=2.5, darkness=.9):
    """The shadow of a part, as a plate on the ground. The tones of its points are how dark the shadow is there."""
    points = [(p.x - sun[0] / sun[2] * p.z, p.y - sun[1] / sun[2] * p.z) for p in part.points]
    edge = [Vector(points[i]) for i in convex_hull_2d(points)]
    penumbra = min(penumbra, .3 * min(max(p[k] for p in edge) - min(p[k] for p in edge) for k in (0, 1)))
    edge = [p for p, before in zip(edge, edge[-1:] + edge) if (p - before).length > penumbra * .3]

    def offset(amount):
        outs = [((p - before).normalized() - (after - p).normalized()).normalized()
                for before, p, after in zip(edge[-1:] + edge, edge, edge[1:] + edge[:1])]
        return [(*(p + out * amount), 0) for p, out in zip(edge, outs)]
    sheet = loft([offset(-penumbra / 2), offset(penumbra / 2)], "white", (True, False))
    sheet.tones = [darkness] * len(edge) + [0] * len(edge)
    return sheet


def normals(mesh):
    """The normal of each point: the mean of its faces' normals, weighted by their angles there.

    Blender computes its own normals in several threads. They add up in any order, so the last digits would vary.
    """
    sums = [Vector() for _ in mesh.vertices]
    for face in mesh.polygons:
        points = [mesh.vertices[i].co for i in face.vertices]
        for i, before, here, after in zip(face.vertices, points[-1:] + points, points, points[1:] + points[:1]):
            if (before - here).length and (after - here).length:
                sums[i] += face.normal * (before - here).angle(after - here)
    # The normals of a flat sheet's two sides cancel each other out. Its points get the direction from the origin.
    outwards = [each if each.length > 1e-4 else vertex.co for each, vertex in zip(sums, mesh.vertices)]
    return [Vector(round(c, 3) for c in each.normalized()) for each in outwards]


def occlusion(mesh, distance, on_ground):
    """How open the surroundings of each point are within `distance`: from 0.2 in a closed corner to 1."""
    tree = BVHTree.FromPolygons([v.co for v in mesh.vertices], [tuple(p.vertices) for p in mesh.polygons])
    golden, count = pi * (3 - 5 ** .5), 28
    rays = [Vector((cos(i * golden) * r, sin(i * golden) * r, (1 - r * r) ** .5))
            for i in range(count) for r in [((i + .5) / count) ** .5]]
    floor = min(v.co.z for v in mesh.vertices)
    values = []
    for vertex, normal in zip(mesh.vertices, normals(mesh)):
        rotation = normal.to_track_quat("Z", "Y")
        start, closed = vertex.co + normal * distance * .06, 0.0           # above painted details
        for ray in rays:
            ray = rotation @ ray
            hit = tree.ray_cast(start, ray, distance)[3]
            if on_ground and ray.z < 0:
                ground = (start.z - floor) / -ray.z
                hit = min(hit or distance, ground) if ground < distance else hit
            if hit is not None:
                closed += 1 - hit / distance
        values.append(round(1 - .8 * closed / count, 3))
    return values


def build(name, part, material, occlusion_distance=3.0, on_ground=True, fades=False):
    """Returns a Blender object for a part, with palette coordinates, soft normals, occlusion and bone weights.

    `occlusion_distance` is how far surfaces darken each other; 0 switches that off. `on_ground` adds the ground below.
    If a part `fades`, as shadows and the horizon do, its points have their tones in place of the occlusion.
    """
    mesh = bpy.data.meshes.new(name)
    mesh.from_pydata(part.points, [], [face for face, _ in part.faces])
    layer = mesh.uv_layers.new(name="palette")
    for polygon, (_, colour) in zip(mesh.polygons, part.faces):
        polygon.use_smooth = True
        for loop, point in zip(polygon.loop_indices, polygon.vertices):
            layer.data[loop].uv = palette.uv(colour, part.tones[point])
    mesh.materials.append(material)
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, radians(60)
    light = mesh.color_attributes.new("light", "FLOAT_COLOR", "POINT")
    values = part.tones if fades else occlusion(mesh, occlusion_distance, on_ground) if occlusion_distance else [1] * len(part.points)
    for value, data in zip(values, light.data):
        data.color = (value, value, value, 1)

    obj = bpy.data.objects.new(name, mesh)
    bpy.context.scene.collection.objects.link(obj)
    for bone in sorted({bone for bones in part.weights for bone in bones}):
        group = obj.vertex_groups.new(name=bone)
        for i, bones in enumerate(part.weights):
            if bones.get(bone, 0) > .01:
                group.add([i], bones[bone], "REPLACE")
    obj.modifiers.new("soft", "WEIGHTED_NORMAL").keep_sharp = True
    return obj
