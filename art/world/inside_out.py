"""Finds what is built inside out. The game draws each face from its outer side only, the pictures of Blender also from within."""
from mathutils import Vector


def pieces(part):
    """The faces that hang together, as lists of places of points."""
    home = list(range(len(part.points)))

    def root(i):
        while home[i] != i:
            i = home[i]
        return i
    for face, _ in part.faces:
        for i in face:
            home[root(i)] = root(face[0])
    together = {}
    for face, _ in part.faces:
        together.setdefault(root(face[0]), []).append(face)
    return together.values()


def is_closed(faces):
    edges = {(a, b) for face in faces for a, b in zip(face, face[1:] + face[:1])}
    return all((b, a) in edges for a, b in edges)


def looks_inwards(part, faces):
    """Whether a piece's skin turns its outer side to the middle; of an open one, which may be a bowl, most must."""
    places = {i for face in faces for i in face}
    middle = sum((part.points[i] for i in places), Vector()) / len(places)
    volumes = [a.dot(b.cross(c)) for face in faces for a, *rest in [[part.points[i] - middle for i in face]] for b, c in zip(rest, rest[1:])]
    return sum(volumes) < -(.05 if is_closed(faces) else .6) * sum(map(abs, volumes))


def check(what, part, closed_only=False):
    """Faults a part with a piece that the game would show from within. Flat ones, of a few faces, may look anywhere;
    in the streets so may open ones, such as a tunnel's vault."""
    for faces in pieces(part):
        if len(faces) > 8 and not (closed_only and not is_closed(faces)) and looks_inwards(part, faces):
            colour = next(colour for face, colour in part.faces if face == faces[0])
            raise ValueError(f"{what} is inside out where it is '{colour}': turn the order of its rings")
