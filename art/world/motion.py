"""Turns key poses into frames, with smooth curves and feet that stay where they are set.

A key is (moment, turns, move): the time in seconds, the arguments of skeleton.turned for each bone that isn't at rest,
and the offset of the hips. Some names in `turns` aren't bones: `step.L` and `step.R` set a foot down, `ground` moves
the ground on which the figure stands, and `board` turns only the board. A clip either turns the legs or sets the feet.
The bone `root` turns the ground with everything on it, such as a board or a wall.

Loads, scarves, hair and tails are never posed. They hang, lag behind and flutter by themselves.
"""
from dataclasses import dataclass
from functools import lru_cache
from math import acos, cos, pi, radians, sin

from mathutils import Euler, Matrix, Quaternion, Vector

from skeleton import BONES, end, start, turned

RATE = 50                                    # frames a second; moments are multiples of 0.02
CALM, RUSH = (0, 0, 0), (240, 230, 150)        # the wind: to the figure's left, back and up


@dataclass(frozen=True, eq=False)
class Clip:
    keys: tuple
    loops: bool = False
    wind: tuple = RUSH
    floor: str = "free"                      # "above": it never sinks into the ground; "on": it always touches it
    tuck: float = 1                          # the load's size while the figure lies on it, to keep it above ground

    @property
    def length(self):
        return self.keys[-1][0]


def step(ahead=0.0, out=1.0, up=0.0, toes=0.0, outwards=0.0):
    """Sets a foot on the ground or above it: the place below the ankle, and the foot's turn in degrees."""
    return ahead, out, up, toes, outwards


STANCE = {"step.L": step(), "step.R": step()}
NO_BONES = STANCE | {"ground": (0, 0, 0), "board": (0, 0, 0)}


# ---------------------------------------------------------------- curves

def slopes(times, values, loops):
    """Returns the slopes of a curve that passes through the values and never overshoots them."""
    rises = [(b - a) / (t - s) for s, t, a, b in zip(times, times[1:], values, values[1:])]

    def at(i):
        if 0 < i < len(rises) or loops:
            before, after = rises[i - 1], rises[i % len(rises)]
            return 2 * before * after / (before + after) if before * after > 0 else 0
        return 0
    return [at(i) for i in range(len(times))]


def curve(times, values, loops):
    """Returns a function from a moment to the value at that moment."""
    lean = slopes(times, values, loops)

    def at(moment):
        i = max(k for k, t in enumerate(times[:-1]) if t <= moment + 1e-6)
        span = times[i + 1] - times[i]
        t = min((moment - times[i]) / span, 1)
        return (values[i] * (1 + 2 * t) * (1 - t) ** 2 + lean[i] * span * t * (1 - t) ** 2
                + values[i + 1] * t * t * (3 - 2 * t) + lean[i + 1] * span * t * t * (t - 1))
    return at


def channels(clip):
    """Returns the curves of each bone and foot, and of the hips' offset, by name."""
    times, loops = [moment for moment, _, _ in clip.keys], clip.loops
    if len(times) < 2 or sorted(set(times)) != times or times[0]:
        raise ValueError("has no keys that lead from 0 to an end")
    names = sorted({name for _, turns, _ in clip.keys for name in turns})
    for name in names:
        if name not in BONES and name not in NO_BONES:
            raise ValueError(f"turns '{name}', which the skeleton lacks")
    if any(name in STANCE for name in names):
        names = sorted({*names, *STANCE})

    def track(name):
        rest = NO_BONES.get(name, (0, 0, 0))
        values = [turns.get(name, rest) for _, turns, _ in clip.keys]
        return [curve(times, [value[k] if k < len(value) else 0 for value in values], loops) for k in range(len(rest))]
    tracks = {name: track(name) for name in names}
    tracks["move"] = [curve(times, values, loops) for values in zip(*(move for _, _, move in clip.keys))]
    for name, track in tracks.items():
        if loops and any(abs(at(0) - at(clip.length)) > .01 for at in track):
            raise ValueError(f"loops, but '{name}' doesn't end as it begins")
    return tracks


# ---------------------------------------------------------------- bones in space

class Stand:
    """One pose of a figure: the rotation of each bone, and where it is in space."""

    def __init__(self, turns, move, ground):
        self.turns, self.moves = dict(turns), {"root": Vector(ground), "hips": Vector(move)}
        self.ways, self.places = {None: Quaternion()}, {None: Vector()}
        for bone in BONES:
            self.hang(bone)

    def hang(self, bone):
        parent = BONES[bone][0]
        self.ways[bone] = self.ways[parent] @ self.turns[bone]
        way = start(bone) - (start(parent) if parent else Vector()) + self.moves.get(bone, Vector())
        self.places[bone] = self.places[parent] + self.ways[parent] @ way

    def shift(self, way):
        self.moves["root"] += way
        for bone in BONES:
            self.places[bone] += way

    def point(self, bone, way):
        """Sets the rotation of a bone in space. The bones below it follow."""
        self.ways[bone], self.turns[bone] = way, self.ways[BONES[bone][0]].inverted() @ way
        moved = {bone}
        for below in BONES:
            if BONES[below][0] in moved:
                moved.add(below)
                self.hang(below)

    def aim(self, bone, direction):
        """Points a bone in a direction, by the shortest rotation from its rest."""
        above = self.ways[BONES[bone][0]]
        rest = above @ (end(bone) - start(bone))
        self.point(bone, rest.rotation_difference(direction) @ above)


def frame(side, along):
    """Returns the rotation that turns x towards `side` and -z towards `along`."""
    side = (side - along * along.dot(side)).normalized()
    return Matrix((side, side.cross(along), -along)).transposed().to_quaternion()


def set_foot(stand, side, ahead, out, up, toes, outwards):
    """Bends a leg so that its foot is where `step` puts it. The foot rolls over its heel or its ball."""
    thigh, shin, foot = (f"{part}.{side}" for part in ("thigh", "shin", "foot"))
    sign, ground = (1 if side == "L" else -1), stand.ways["root"]
    straight = Euler((0, 0, radians(outwards * sign))).to_quaternion()
    way = straight @ Euler((radians(-toes), 0, 0)).to_quaternion()
    pivot = Vector((0, .7 if toes > 0 else -1.15, -start(foot).z))
    ankle = Vector((out * sign, -ahead, up + start(foot).z)) + straight @ pivot - way @ pivot

    upper, lower = (start(shin) - start(thigh)).length, (start(foot) - start(shin)).length
    hip = stand.places[thigh]
    reach = stand.places["root"] + ground @ ankle - hip
    far = min(max(reach.length, abs(upper - lower) + .2), (upper + lower) * .998)
    along = reach.normalized()
    bend = acos((upper ** 2 + far ** 2 - lower ** 2) / (2 * upper * far))
    front = ground @ straight @ Vector((0, -1, 0)) + stand.ways["hips"] @ Vector((0, -1, 0)) + along * .01
    front = (front - along * along.dot(front)).normalized()
    knee = hip + (along * cos(bend) + front * sin(bend)) * upper
    for bone, a, b in ((thigh, hip, knee), (shin, knee, hip + along * far)):
        rest = frame(Vector((1, 0, 0)), (end(bone) - start(bone)).normalized())
        stand.point(bone, frame(front.cross(along), (b - a).normalized()) @ rest.inverted())
    stand.point(foot, ground @ way)


# The parts of the body that can touch the ground: bone, place while the figure is at rest, radius.
BULK = [("head", (0, 0, 10.95), 2.5), ("chest", (0, 0, 7), 1.55), ("hips", (0, 0, 4.6), 1.5), ("chest", (0, 2.0, 7), 1.4),
        *((f"{bone}.{side}", (x if side == "L" else -x, y, z), radius) for side in "LR"
          for bone, x, y, z, radius in (("hand", 4.1, -.1, 5.3, .5), ("forearm", 2.65, 0, 6.75, .5), ("shin", .98, -.05, 2.6, .7),
                                        ("foot", 1.06, -1.4, .35, .35), ("foot", 1.06, .5, .35, .35)))]


def settle(stand, floor):
    """Lifts a figure out of the ground. If `floor` is "on", also lowers it to the ground."""
    low = min((stand.places[bone] + stand.ways[bone] @ (Vector(place) - start(bone))).z - radius for bone, place, radius in BULK)
    if floor == "on" or low < 0:
        stand.shift(Vector((0, 0, -low)))


# ---------------------------------------------------------------- loads, scarves, hair and tails

@dataclass(frozen=True)
class Chain:
    """A chain of bones that swings by itself."""
    bones: tuple
    stiff: float           # how strongly it is pulled back to its rest
    light: float           # how much the wind lifts it
    weight: float          # how much it falls
    drag: float            # how quickly it comes to rest
    aside: float = 0       # how much the wind from the side moves it
    loose: bool = False    # it has to be kept out of the figure's back


CHAINS = (Chain(("trail1", "trail2", "trail3"), 6, 1, 60, 15, 1, True),
          Chain(("hair1", "hair2"), 30, .45, 60, 12, .1, True),
          Chain(("tail1", "tail2"), 420, .6, 25, 9),
          Chain(("pack",), 1500, 0, 0, 16))


class Swinging:
    """The joints of a chain, with their speeds. Springs, wind, weight and drag move them."""

    def __init__(self, chain, stand):
        self.chain = chain
        self.rest = [start(bone) for bone in chain.bones] + [end(chain.bones[-1])]
        self.points, self.speeds = self.stiff(stand), [Vector() for _ in self.rest]

    def stiff(self, stand):
        """Where the joints would be if nothing swung."""
        parent = BONES[self.chain.bones[0]][0]
        return [stand.places[parent] + stand.ways[parent] @ (joint - start(parent)) for joint in self.rest]

    def pull(self, joint, aim, wind, phase):
        """Returns the acceleration of a joint. Gusts of wind run along the chain."""
        chain, (aside, back, up) = self.chain, wind
        push = Vector((aside * (1 + .3 * sin(phase - 1.1 * joint)) * chain.aside, back,
                       up * (1 + .35 * sin(phase - 1.9 * joint)) + .16 * back * sin(phase - 2.1 * joint)))
        spring = (aim - self.points[joint]) * chain.stiff - self.speeds[joint] * chain.drag
        return spring + push * chain.light - Vector((0, 0, chain.weight))

    def advance(self, stand, wind, phase, floor, fine=8):
        """Moves the chain by one frame, in small steps."""
        aims, time = self.stiff(stand), 1 / RATE / fine
        back = stand.ways[BONES[self.chain.bones[0]][0]] @ Vector((0, 1, 0))
        for _ in range(fine):
            before, self.points[0] = self.points[:], aims[0]
            for joint in range(1, len(aims)):
                self.speeds[joint] += self.pull(joint, aims[joint], wind, phase) * time
            for joint in range(1, len(aims)):
                spot, above = self.points[joint] + self.speeds[joint] * time, self.points[joint - 1]
                inside = .25 - (spot - aims[0]).dot(back)
                if self.chain.loose and inside > 0:
                    spot += back * inside
                length = (self.rest[joint] - self.rest[joint - 1]).length
                self.points[joint] = above + (spot - above).normalized() * length
                if floor:
                    self.points[joint].z = max(self.points[joint].z, .3)
                self.speeds[joint] = (self.points[joint] - before[joint]) / time

    def pose(self, stand):
        for bone, above, below in zip(self.chain.bones, self.points, self.points[1:]):
            stand.aim(bone, below - above)


def follow(stands, clip):
    """Lets the chains swing through all frames.

    Before that, a loop is played until it ends as it began. Other clips first stand still until nothing swings any
    more.
    """
    frames, beats = len(stands) - 1, max(1, round(clip.length * 3.2))
    lead = list(range(frames)) * max(2, round(1.6 / clip.length)) if clip.loops else [0] * 40
    for chain in CHAINS:
        swinging = Swinging(chain, stands[0])
        for count, i in enumerate(lead + list(range(frames + 1))):
            swinging.advance(stands[i], clip.wind, 2 * pi * beats * i / frames, clip.floor != "free")
            if count >= len(lead):
                swinging.pose(stands[i])


def load(clip, moment):
    """Returns the size of the load. It shrinks to clip.tuck after the start, and grows back before the end."""
    near = min(moment / .1, (clip.length - moment) / .14, 1)
    return 1 - (1 - clip.tuck) * near * near * (3 - 2 * near)


@lru_cache(None)
def stands(clip):
    """Returns a Stand for each frame of the clip."""
    tracks, result = channels(clip), []
    for i in range(round(clip.length * RATE) + 1):
        now = {name: [at(i / RATE) for at in track] for name, track in tracks.items()}
        stand = Stand({bone: turned(bone, *now.get(bone, ())) for bone in BONES}, now["move"], now.get("ground", (0, 0, 0)))
        stand.board, stand.load = turned("root", *now.get("board", ())), load(clip, i / RATE)
        for name in STANCE:
            if name in now:
                set_foot(stand, name[-1], *now[name])
        if clip.floor != "free":
            settle(stand, clip.floor)
        result.append(stand)
    follow(result, clip)
    if clip.loops:
        result[-1] = result[0]
    return result
