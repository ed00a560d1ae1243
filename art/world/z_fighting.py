"""Finds z-fighting: two faces of different colours in the same plane, which would flicker where a camera sees them."""
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from mathutils.geometry import area_tri, intersect_line_line_2d

VIEWS = [Vector(direction).normalized() for direction in ((0, -1, .3), (0, -1, 1.2), (-.7, -1, .5), (.7, -1, .5))]  # to the run's camera
FIGURE_VIEWS = [Vector((x, y, z)).normalized() for x in (-1, 0, 1) for y in (-1, 0, 1) for z in (-1, .3) if (x, y) != (0, 0)]  # figures turn and bend
MIN_AREA = .5                                # the smallest area that players would notice in a run


def inside(point, shape):
    """Whether a point is in a convex shape, whose corners are in counterclockwise order."""
    return all((b - a).cross(point - a) > 1e-4 for a, b in zip(shape, shape[1:] + shape[:1]))


def intersection(one, other):
    """Returns the corners of the area that two convex shapes have in common."""
    points = [p for p in one if inside(p, other)] + [p for p in other if inside(p, one)]
    sides = [list(zip(shape, shape[1:] + shape[:1])) for shape in (one, other)]
    return points + [p for a, b in sides[0] for c, d in sides[1] if (p := intersect_line_line_2d(a, b, c, d))]


def check(name, part, views=VIEWS, min_area=MIN_AREA):
    """Raises ValueError if a part has two such faces, and `views` has a direction from which they can be seen."""
    planes, tree = {}, None
    for face, colour in part.faces:
        points = [part.points[i] for i in face]
        normal = sum(((b - points[0]).cross(c - points[0]) for b, c in zip(points[1:], points[2:])), Vector())
        if normal.length > min_area:
            normal.normalize()
            planes.setdefault((*(round(c, 2) for c in normal), round(normal.dot(points[0]), 2)), []).append((points, normal, colour))
    for faces in planes.values():
        if len({colour for _, _, colour in faces}) < 2:
            continue
        rotation = faces[0][1].to_track_quat("Z", "Y").inverted()
        flat = [[(rotation @ p).to_2d() for p in points] for points, _, _ in faces]
        for i, (points, normal, colour) in enumerate(faces):
            for other, (_, _, second) in zip(flat[:i], faces[:i]):
                if colour == second:
                    continue
                common = intersection(flat[i], other)
                if len(common) < 3:
                    continue
                middle = sum(common, Vector((0, 0))) / len(common)
                common.sort(key=lambda p: (p - middle).angle_signed(Vector((1, 0)), 0))
                if sum(area_tri(middle, a, b) for a, b in zip(common, common[1:] + common[:1])) < min_area:
                    continue
                point = rotation.inverted() @ Vector((*middle, (rotation @ points[0]).z)) + normal * .02
                tree = tree or BVHTree.FromPolygons(part.points, [face for face, _ in part.faces])
                if any(view.dot(normal) > .1 and tree.ray_cast(point, view)[0] is None for view in views):
                    raise ValueError(f"{name} would flicker at {tuple(round(c, 1) for c in point)}: '{colour}' and '{second}' lie in one plane")
