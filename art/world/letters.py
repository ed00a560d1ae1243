"""The letters, which look like bent pipes. A letter is a list of strokes on a field that is 4 wide and 6 high."""
from math import cos, radians, sin

from shape import ball, merge, tube


def arc(x, z, width, height, start, stop, steps=8):
    """Part of an ellipse. The angles are in degrees, counterclockwise from the right."""
    return [(x + width * cos(a), z + height * sin(a)) for i in range(steps + 1) for a in [radians(start + (stop - start) * i / steps)]]


LETTERS = {
    "a": [[(0, 0), (2, 6), (4, 0)], [(.8, 2.1), (3.2, 2.1)]],
    "b": [[(0, 0), (0, 6)], [(0, 6), *arc(2, 4.6, 1.7, 1.4, 90, -90), (0, 3.2)], [(2, 3.2), *arc(2, 1.6, 2, 1.6, 90, -90), (0, 0)]],
    "c": [arc(2.2, 3, 2.2, 3, 45, 315, 12)],
    "d": [[(0, 0), (0, 6)], [(0, 6), *arc(1.4, 3, 2.6, 3, 90, -90, 10), (0, 0)]],
    "e": [[(3.8, 6), (0, 6), (0, 0), (3.8, 0)], [(0, 3.1), (3, 3.1)]],
    "f": [[(3.8, 6), (0, 6), (0, 0)], [(0, 3.1), (3, 3.1)]],
    "g": [[*arc(2.2, 3, 2.2, 3, 45, 320, 12), (4, 2.6), (2.6, 2.6)]],
    "h": [[(0, 0), (0, 6)], [(4, 0), (4, 6)], [(0, 3), (4, 3)]],
    "i": [[(2, 0), (2, 6)]],
    "j": [[(3.2, 6), (3.2, 1.6), *arc(1.7, 1.6, 1.5, 1.6, 0, -150, 6)]],
    "k": [[(0, 0), (0, 6)], [(3.8, 6), (0, 2.6)], [(1.4, 3.6), (4, 0)]],
    "l": [[(0, 6), (0, 0), (3.6, 0)]],
    "m": [[(0, 0), (0, 6), (2.3, 2.4), (4.6, 6), (4.6, 0)]],
    "n": [[(0, 0), (0, 6), (4, 0), (4, 6)]],
    "o": [arc(2.2, 3, 2.3, 3, 90, 450, 14)],
    "p": [[(0, 0), (0, 6)], [(0, 6), *arc(2, 4.4, 1.9, 1.6, 90, -90), (0, 2.8)]],
    "q": [arc(2.2, 3, 2.3, 3, 90, 450, 14), [(2.6, 1.8), (4.4, -.4)]],
    "r": [[(0, 0), (0, 6)], [(0, 6), *arc(2, 4.4, 1.9, 1.6, 90, -90), (0, 2.8)], [(1.8, 2.8), (4, 0)]],
    "s": [[*arc(2, 4.5, 1.9, 1.5, 35, 270, 9), *arc(2, 1.5, 1.9, 1.5, 90, -145, 9)]],
    "t": [[(2, 0), (2, 6)], [(-.2, 6), (4.2, 6)]],
    "u": [[(0, 6), (0, 2.2), *arc(2, 2.2, 2, 2.2, 180, 360), (4, 6)]],
    "v": [[(0, 6), (2, 0), (4, 6)]],
    "w": [[(-.4, 6), (.9, 0), (2.3, 4.4), (3.7, 0), (5, 6)]],
    "x": [[(0, 0), (4, 6)], [(0, 6), (4, 0)]],
    "y": [[(2, 0), (2, 2.8), (0, 6)], [(2, 2.8), (4, 6)]],
    "z": [[(0, 6), (4, 6), (0, 0), (4, 0)]],
    "2": [[*arc(2, 4.2, 1.9, 1.8, 165, -35, 8), (0, 0), (4, 0)]],
    "?": [[*arc(2, 4.3, 1.8, 1.7, 170, -60, 8), (2, 2.6), (2, 2.1)], [(2, .1), (2, 0)]],
    "x2": [[(-3.6, .8), (-.8, 3.6)], [(-3.6, 3.6), (-.8, .8)], [*arc(2.4, 4.2, 1.9, 1.8, 165, -35, 8), (.5, 0), (4.4, 0)]],
}


def chamfer(path):
    """Cuts off sharp corners, so that the pipe keeps its width there."""
    smooth = [path[0]]
    for (ax, az), (bx, bz), (cx, cz) in zip(path, path[1:], path[2:]):
        before, after = ((ax - bx) ** 2 + (az - bz) ** 2) ** .5, ((cx - bx) ** 2 + (cz - bz) ** 2) ** .5
        cut = min(.35, before * .4, after * .4)
        smooth += [(bx + (ax - bx) * cut / before, bz + (az - bz) * cut / before),
                   (bx + (cx - bx) * cut / after, bz + (cz - bz) * cut / after)] \
            if min(before, after) > .9 else [(bx, bz)]
    return smooth + [path[-1]]


def letter(name, colour, pen=.85, sides=7):
    """An upright letter, with its middle at the origin."""
    strokes = LETTERS[name]
    xs = [x for path in strokes for x, _ in path]
    middle = (min(xs) + max(xs)) / 2
    parts = []
    for path in strokes:
        closed = path[0] == path[-1] or (abs(path[0][0] - path[-1][0]) < .01 and abs(path[0][1] - path[-1][1]) < .01)
        line = [(x - middle, 0, z - 3) for x, z in chamfer(path)]
        if closed:
            line.append(line[1])                 # hides the seam
        parts.append(tube(line, pen, colour, sides, side=(0, 1, 0), caps=(not closed, not closed)))
        if not closed:
            parts += [ball(pen * 2, colour, sides, 4 if sides > 5 else 3).move(*end) for end in (line[0], line[-1])]
    return merge(parts)
