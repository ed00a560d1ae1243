"""Heads: faces, hair and hats. All are built around the origin, and then put on the neck."""
from math import asin, cos, pi, radians, sin

from mathutils import Vector
from mathutils.bvhtree import BVHTree

import skeleton
from shape import Part, ball, curve, lathe, loft, merge, ring, tube

WIDTH, DEPTH, HEIGHT, EXPONENT = 2.62, 2.38, 2.45, 2.35  # half sizes of a head, and how boxy it is
NECK = 10.95                                            # height of a head's centre


def cheeks(z):
    """How much wider or narrower than WIDE a head is at this height: it is widest below the eyes."""
    return 1 + .07 * max(-1, min(1, -z / 1.6)) - .10 * max(0, -z - 1.2)


def skull_distance(p):
    """How far out a point is: 1 is the surface of the skull, and less is inside."""
    return (abs(p.x / WIDTH) ** EXPONENT + abs(p.y / DEPTH) ** EXPONENT + abs(p.z / HEIGHT) ** EXPONENT) ** (1 / EXPONENT)


def surface(azimuth, elevation, lift=0.0):
    """The point of the head's surface in a direction, in degrees. Azimuth 0 is the face, and 90 is the left ear."""
    a, h = radians(azimuth), radians(elevation)
    direction = Vector((sin(a) * cos(h), -cos(a) * cos(h), sin(h)))
    p = direction / skull_distance(direction)
    return Vector((p.x * cheeks(p.z), p.y, p.z)) + direction * lift


def face_y(x, z):
    """The y of the face's surface at (x, z)."""
    remaining = 1 - abs(x / cheeks(z) / WIDTH) ** EXPONENT - abs(z / HEIGHT) ** EXPONENT
    return -DEPTH * max(remaining, .02) ** (1 / EXPONENT)


# ---------------------------------------------------------------- faces

def decal(shape, colour, lift):
    """Paint on the face, with corners (x, z). A decal on top of another one needs more `lift`."""
    return Part([(x, face_y(x, z) - lift, z) for x, z in shape], [(list(range(len(shape))), colour)])


def oval(x, z, width, height, sides=12):
    return [(x + a, z + b) for a, b in ring(width / 2, height / 2, sides)]


def curved_decal(x, z, width, height, colour, lift=.05):
    """Paint on a larger part of the face. It is curved like the face, where a flat decal would sink in."""
    rows = [oval(x, z, width * scale, height * scale, 16) for scale in (1, .8, .55, .25)]
    return loft([[(a, face_y(a, b) - lift, b) for a, b in row] for row in rows], colour, (False, True))


def stroke(points, width, colour, lift=.07):
    """A painted line that thins out at both ends."""
    path = curve([(x, 0, z) for x, z in points], 6)
    half = [width / 2 * (.35 + .65 * sin(pi * i / 6)) for i in range(7)]
    return merge(decal([(a.x, a.z - wa), (b.x, b.z - wb), (b.x, b.z + wb), (a.x, a.z + wa)], colour, lift)
                 for a, b, wa, wb in zip(path, path[1:], half, half[1:]))


def eyes_open(iris, size=1.0, lashes=False):
    x, z, w, h = 1.12, -.18, .92 * size, 1.28 * size
    eye = decal(oval(x, z, w, h, 14), "ink", .05) \
        + decal(oval(x, z - h * .17, w * .74, h * .54), iris, .065).shade(.9, .2) \
        + decal(oval(x, z - h * .02, w * .42, h * .46, 10), "ink", .08) \
        + decal(oval(x + w * .14, z + h * .24, w * .36, h * .27, 8), "white", .1) \
        + decal(oval(x - w * .20, z - h * .26, w * .17, h * .12, 6), "white", .1)
    if lashes:
        eye += stroke([(x - w * .5, z + h * .38), (x, z + h * .58), (x + w * .62, z + h * .30)], .2, "ink", .09)

    def other_side(p):                       # moved, not mirrored: both eyes have their highlights on the same side
        return p.x - 2 * x, face_y(p.x - 2 * x, p.z) + p.y - face_y(p.x, p.z), p.z
    return eye + eye.copy().map_points(other_side)


def eyes_closed():
    return stroke([(.66, -.2), (1.12, -.42), (1.58, -.2)], .17, "ink").both_sides()


def grin():
    lips = [(-.62, -1.12), (-.3, -1.2), (0, -1.22), (.3, -1.2), (.62, -1.12),
            (.5, -1.45), (.25, -1.66), (0, -1.72), (-.25, -1.66), (-.5, -1.45)]
    return decal(lips[::-1], "lip", .05).shade(0, .3) + decal(oval(0, -1.55, .52, .24, 8), "rose", .07)


MOUTHS = {
    "smile": lambda: stroke([(-.52, -1.12), (0, -1.38), (.52, -1.12)], .16, "lip"),
    "grin": grin,
    "small": lambda: decal(oval(0, -1.28, .3, .34, 8), "lip", .05),
    "flat": lambda: stroke([(-.36, -1.28), (0, -1.25), (.4, -1.2)], .14, "lip"),
    "none": Part,
}


def face(skin, brows, mouth="smile", nose=.46, ears=True, cheek="blush", frown=0):
    head = ball((2 * WIDTH, 2 * DEPTH, 2 * HEIGHT), skin, 16, 10, EXPONENT).map_points(lambda p: (p.x * cheeks(p.z), p.y, p.z))
    arch = [(p.x, face_y(p.x, p.z) - .04, p.z) for p in curve([(.62, 0, .78), (1.12, 0, .98), (1.68, 0, .80)], 4)]
    parts = [head.shade(.3, .78), MOUTHS[mouth](),
             tube(arch, [.06, .13, .14, .12, .04], brows, 6).rotate(y=-frown, about=(1.1, 0, .85)).both_sides()]
    if nose:
        parts.append(ball((nose, nose, nose * .8), skin, 8, 6).shade(.2, .8).move(y=face_y(0, -.66) + .06, z=-.66))
    if ears:
        parts.append(ball((.5, .95, 1.15), skin, 8, 6).rotate(z=-14).shade(.2, .6).move(2.72, .1, -.35).both_sides())
    if cheek:
        parts.append(decal(oval(1.78, -.98, .74, .46, 10), cheek, .04).shade(.62, .7).both_sides())
    return merge(parts)


def glasses(colour):
    rim = [(1.15 + .82 * cos(pi * i / 7), -2.62, -.18 + .82 * sin(pi * i / 7)) for i in range(15)]
    return (tube(rim, .12, colour, 5, side=(0, 1, 0), caps=(False, False))
            + tube([(1.95, -2.55, 0), (2.7, -1.4, .1), (2.85, .2, .1)], .11, colour, 5)).both_sides() \
        + tube([(-.35, -2.66, 0), (0, -2.72, .1), (.35, -2.66, 0)], .12, colour, 5, side=(0, 1, 0))


def moustache(colour):
    path = [(0, -2.62, -1.02), (.7, -2.66, -.98), (1.35, -2.4, -1.2), (1.8, -2.1, -.85)]
    return tube(path, [.34, .42, .3, .05], colour, 7, side=(0, 1, 0)).shade(.2, .9).both_sides()


EXTRAS = {"glasses": glasses, "moustache": moustache}


# ---------------------------------------------------------------- hair

def cap(colour, brow=30, ear=4, nape=-46, thickness=.34, tips=9, locks=12, parting=0):
    """Hair that hugs the skull and ends in points.

    `brow`, `ear` and `nape` are the heights of its edge in degrees, and `tips` is how far the points reach below the
    edge. `parting` moves the parting to one side.
    """
    def edge(azimuth):
        a = abs((azimuth + parting + 180) % 360 - 180)
        share = (1 - cos(radians(a * 2 if a < 90 else (a - 90) * 2))) / 2
        return brow + (ear - brow) * share if a < 90 else ear + (nape - ear) * share

    rows, rings = 7, []
    for row in range(rows + 1):
        points, share = [], max(0, row - 1) / (rows - 1)
        for side in range(locks * 2):
            azimuth, ridge = 180 * side / locks - 180, side % 2
            low = edge(azimuth) - tips * ridge * (1 - share)
            lift = thickness * (1 + (.55 * ridge - .25) * (1 - share)) if row else -.15
            points.append(surface(azimuth, low + (86 - low) * share, lift))
        rings.append(points)
    return loft(rings, colour, (False, True)).shade(.1, .85)


def strand(colour, path, width, lift=(.2, .3), flat=.5, steps=5):
    """A strand of hair along directions (azimuth, height). `lift` is how far its two ends are from the head."""
    step = (lift[1] - lift[0]) / (len(path) - 1)
    points = curve([surface(azimuth, height, lift[0] + step * i) for i, (azimuth, height) in enumerate(path)], steps)
    radii = [width * (.3 + .7 * sin(pi * (i / steps) ** .8)) for i in range(steps)] + [.05]
    return tube(points, radii, colour, 6, flat, side=(points[-1] - points[0]).cross(points[steps // 2])).shade(.25, .8)


def fringe(colour, *ends, width=.82):
    """Strands from the crown to each (azimuth, height) on the brow."""
    return merge(strand(colour, [(azimuth * .3 + 12, 66), (azimuth * .7 + 8, height + 22), (azimuth, height)], width, (.2, .5))
                 for azimuth, height in ends)


def tousled(colour):
    return cap(colour) + fringe(colour, (-36, 22), (4, 21), (38, 14), (-62, 8)) \
        + strand(colour, [(180, 50), (190, 78), (20, 78)], .6, (.2, 1.2)) + strand(colour, [(130, 60), (100, 80), (40, 74)], .5, (.2, .9))


def short(colour):
    return cap(colour, brow=36, ear=10, nape=-30, thickness=.2, tips=4)


def bob(colour):
    return cap(colour, ear=-34, nape=-58, thickness=.62, tips=5, locks=14) \
        + fringe(colour, (-44, 16), (-16, 20), (14, 20), (44, 16), width=.95)


def bun(colour, ribbon="raspberry"):
    tie = lathe([(.9, 0), (1.15, .35), (.9, .7)], ribbon, 10, caps=(False, False)).rotate(x=-28).move(0, 1.0, 2.0)
    return cap(colour, brow=34, nape=-40, thickness=.26, tips=0, parting=10) + ball((2.9, 2.9, 2.5), colour, 12, 7).move(0, 1.5, 2.9) + tie


def curls(colour):
    """A cloud of balls that leaves the face free."""
    heap = Part()
    for height, count in ((-30, 9), (2, 11), (34, 10), (64, 6), (90, 1)):
        for i in range(count):
            azimuth = 360 * (i + height % 4 / 4) / count
            from_face = abs((azimuth + 180) % 360 - 180)
            if height > 40 or from_face > (70 if height > 10 else 88):
                heap += ball(2.9, colour, 8, 5).move(*surface(azimuth, height, .55))
    return heap.shade(.05, .95)


def hair_weights(max_weight):
    """Returns the bone weights of hair that hangs free: the lower a point is, the more it swings."""
    chain = skeleton.weights_along("hair1", "hair2")

    def weights(point):
        fraction = max_weight * min(max((2.2 - point.z) / 4, 0), 1)
        return {"head": 1 - fraction} | {bone: weight * fraction for bone, weight in chain(point + Vector((0, 0, NECK))).items()}
    return weights


def braids(colour, ribbon="coral"):
    braid = merge(ball((1.5 - .14 * i, 1.4 - .14 * i, 1.35), colour, 8, 5).move(2.95 + .14 * i, 1.0, -1.2 - .95 * i) for i in range(5))
    tie = lathe([(.42, 0), (.62, .2), (.42, .4)], ribbon, 8).move(3.52, 1.0, -5.75)
    tassel = ball((.9, .9, 1.2), colour, 8, 5).move(3.56, 1.0, -6.2)
    scalp = cap(colour, brow=32, ear=0, nape=-44, thickness=.28, tips=0) + fringe(colour, (-40, 20), (34, 20))
    return scalp + (braid + tie + tassel).set_weights(hair_weights(.4)).both_sides()


def fox(colour, chest="cream"):
    """Ears, ruff and snout, for a face without nose, ears, mouth and cheeks."""
    ear = loft([[(x, y, 0) for x, y in ring(1.25, .5, 8)], [(x + .1, y, 1.3) for x, y in ring(.85, .42, 8)], [(.35, 0, 2.9)]], colour)
    inner = Part([(-.55, -.62, .3), (.72, -.62, .3), (.3, -.3, 1.9)], [([0, 1, 2], chest)])
    ruff = merge(tube([surface(88, h, -.3), surface(92, h - 6, .7), surface(96, h - 16, 1.5)], [.9, .7, .05],
                      chest if h < -20 else colour, 6, .5, side=(0, 1, 0)) for h in (-8, -26, -42))
    snout = ball((2.5, 2.4, 1.7), chest, 12, 7).move(0, -2.35, -1.05) + ball((.8, .6, .55), "ink", 8, 5).move(0, -3.5, -.62)
    return ((ear + inner).rotate(y=14).move(1.45, .1, 1.9) + ruff).both_sides() + snout.shade(.5, 1)


def flatten_under_hat(hair, hat, soft=False):
    """Presses hair flat on the skull where it would come through a hat. Long tufts may stick out of a `soft` hat."""
    cloth = BVHTree.FromPolygons(hat.points, [face for face, _ in hat.faces])

    def flat(p):
        skull = p / max(skull_distance(p), 1) * 1.02
        distance = (p - skull).length
        hat_distance = cloth.ray_cast(skull, p, distance + .35)[3]
        return p if hat_distance is None or soft and distance > hat_distance + 1 else skull
    return hair.map_points(flat)


def narrow_under_band(hair, low=.8, high=1.7):
    """Narrows hair under a headband, between two heights of the skull. Above and below, the hair stays free."""
    def narrow(p):
        height = p.z / max(skull_distance(p), 1)
        limit = 1.04 + max(1.2 * (low - height), .6 * (height - high), 0)
        return p * min(limit / max(skull_distance(p), .01), 1)
    return hair.map_points(narrow)


HAIR = {"tousled": tousled, "short": short, "bob": bob, "bun": bun, "curls": curls, "braids": braids, "fox": fox,
        "none": lambda colour: Part()}


# ---------------------------------------------------------------- hats

def paper_hat(colour, ink):
    """A hat that is folded from a newspaper, with a wide brim, and lines of print on its peak."""
    def boat(width, depth, z, pinch):
        return [(x, y * (1 - pinch * abs(x / width) ** 2), z + .5 * abs(x / width) ** 3) for x, y in ring(width, depth, 16)]

    def slope(share, grow=0.0):
        return boat(2.7 - 2.55 * share + grow, 2.3 - 2.2 * share ** .8 + grow, 1.7 + 2.9 * share, .2 + .1 * share)
    brim = loft([boat(2.80, 2.55, 1.15, .05), boat(3.05, 2.75, 1.2, .1), boat(3.45, 2.85, 2.45, .3),
                 boat(3.25, 2.65, 2.45, .3), boat(2.7, 2.2, 1.7, .2)], colour, (False, False)).shade(.45, .9)
    peak = loft([slope(share) for share in (0, .4, .75, 1)], colour).shade(.3, .95)
    print_ = Part()
    for row in range(4):
        low, high = slope(.34 + .12 * row, .05), slope(.39 + .12 * row, .05)
        for first, last in ((9, 11), (12, 15)) if row % 2 else ((9, 12), (13, 15)):
            print_ += loft([[low[i], high[i]] for i in range(first, last + 1)], ink, (False, False))
    return (brim + peak + print_).rotate(x=-6, y=7)


def chef_hat(colour, band):
    puff = merge(ball((3.4, 3.4, 3.2), colour, 9, 6).move(1.75 * cos(pi * i / 3), 1.65 * sin(pi * i / 3), 4.2) for i in range(6))
    return (lathe([(2.5, 1.2), (2.62, 1.4), (2.45, 3.6)], band, 16, depth=.94, caps=(False, False)).shade(.4, .9)
            + (puff + ball((3.4, 3.4, 2.6), colour, 9, 6).move(z=5.2)).shade(.2, 1)).rotate(x=-4, y=-6)


def brim_hat(colour, band, veil=""):
    """A wide hat. If `veil` has a colour, a veil hangs around the back of the head."""
    crown = lathe([(2.75, 1.0), (2.7, 1.5), (2.5, 2.9), (1.9, 3.6), (0, 3.8)], lambda row, _: colour if row else band, 14,
                  depth=.95, caps=(False, False)).shade(.3, .95)
    hat = crown + lathe([(2.5, 1.15), (4.3, .65), (4.45, .85), (2.6, 1.45)], colour, 18, caps=(False, False)).shade(.35, .9)
    if veil:
        arc = [radians(a) for a in range(-28, 209, 12)]
        folds = [[(r * cos(a), r * sin(a), z) for a in arc] for r, z in ((4.1, .85), (3.95, -.6), (3.5, -2.0), (2.7, -2.7), (2.6, -2.5))]
        hat += Part([p for row in folds for p in row], [  # only visible from inside, so it hides neither face nor backpack
            ([a + i, a + i + 1, a + i + 1 + len(arc), a + i + len(arc)], veil)
            for a in range(0, len(arc) * 4, len(arc)) for i in range(len(arc) - 1)]).shade(.35, .9)
    return hat.rotate(x=-5)


def helmet(size, window, shell, lining, rows=7):
    """Returns a round helmet with a window, which is a ring of points (x, z), and the points of the window's edge."""
    width, depth, height = (s / 2 for s in size)

    def meridian(x, z):
        """The points from the window to the middle of the back."""
        across, up = x / width, z / height
        out = (across ** 2 + up ** 2) ** .5
        for row in range(rows):
            angle = asin(out) + (pi - asin(out)) * row / rows
            yield Vector((width * across / out * sin(angle), -depth * cos(angle), height * up / out * sin(angle)))
    edges = [list(meridian(x, z)) for x, z in reversed(window)]
    inner = [Vector((p.x, -.5, p.z)) for p, *_ in edges]
    rings = [[p * min(.97 / skull_distance(p), 1) for p in inner], *map(list, zip(*edges)), [(0, depth, 0)]]
    return loft(rings, lambda row, _: shell if row else lining, (False, False)).shade(.1, 1), rings[1] + rings[1][:2]


def diving_helmet(metal, rim):
    """A diving helmet with a round window in front and a small one on each side."""
    shell, circle = helmet((6.9, 6.7, 6.6), ring(2.5, 2.5, 18), metal, rim)
    window = tube(circle, .42, rim, 7, side=(0, 1, 0), caps=(False, False))
    port = lathe([(1.1, 0), (1.1, .5), (.8, .6), (.8, .4), (0, .4)], lambda row, _: "sky" if row == 3 else rim, 12)
    collar = lathe([(2.9, -3.5), (3.3, -3.2), (3.3, -2.7), (2.7, -2.3)], rim, 16, caps=(False, False))
    valve = lathe([(.7, 0), (.7, .8), (.4, 1), (0, 1)], rim, 8).move(z=3.1)
    return shell + window + port.rotate(y=90).move(3.1, .2, .3).both_sides() + collar + valve


def headband(colour, knot):
    band = [surface(20 * i, 30, .35) for i in range(18)]
    return loft([[p + Vector((0, 0, z)) for p in band] for z in (-.45, .45)], colour, (False, False)).shade(.4, .8) \
        + ball(1.1, knot, 8, 5).move(*surface(180, 30, .4))


HATS = {"paper": paper_hat, "chef": chef_hat, "brim": brim_hat, "diving": diving_helmet, "headband": headband, "none": Part}
