"""Finds parts that are built inside out. The game only draws the outer side of each face. Blender also draws the inner
side, so the pictures don't show such a mistake."""
from mathutils import Vector


def pieces(part):
    """Returns lists of connected faces. A face is a list of the indices of its points."""
    parents = list(range(len(part.points)))

    def root(i):
        while parents[i] != i:
            i = parents[i]
        return i
    for face, _ in part.faces:
        for i in face:
            parents[root(i)] = root(face[0])
    groups = {}
    for face, _ in part.faces:
        groups.setdefault(root(face[0]), []).append(face)
    return groups.values()


def is_closed(faces):
    edges = {(a, b) for face in faces for a, b in zip(face, face[1:] + face[:1])}
    return all((b, a) in edges for a, b in edges)


def looks_inwards(part, faces):
    """Whether the outer sides of a piece face its middle. In an open piece, such as a bowl, most of them have to."""
    indices = {i for face in faces for i in face}
    middle = sum((part.points[i] for i in indices), Vector()) / len(indices)
    volumes = [a.dot(b.cross(c)) for face in faces for a, *others in [[part.points[i] - middle for i in face]] for b, c in zip(others, others[1:])]
    return sum(volumes) < -(.05 if is_closed(faces) else .6) * sum(map(abs, volumes))


def check(name, part, closed_only=False):
    """Raises ValueError if a piece of a part is inside out.

    Pieces with few faces are mostly flat, and aren't checked. `closed_only` also leaves out open pieces: in the
    streets, some of them are seen from inside, such as tunnels.
    """
    for faces in pieces(part):
        if len(faces) > 8 and not (closed_only and not is_closed(faces)) and looks_inwards(part, faces):
            colour = next(colour for face, colour in part.faces if face == faces[0])
            raise ValueError(f"{name} is inside out where it is '{colour}': turn the order of its rings")
