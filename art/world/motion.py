"""Turns key poses into frames, with smooth curves and feet that stay where they are set.

A key is (moment, angles, offset): the time in seconds, the arguments of skeleton.bone_rotation for each bone that isn't
at rest, and the offset of the hips. Some names in `angles` aren't bones: `step.L` and `step.R` are the IK targets of the
feet, `ground` moves the ground on which the figure stands, and `board` rotates only the board. A clip either rotates the
legs or sets the feet. The bone `root` rotates the ground with everything on it, such as a board or a wall.

Backpacks, scarves, hair and tails are never posed. They are spring bones, which hang, lag behind and flutter by
themselves.
"""
from dataclasses import dataclass
from functools import lru_cache
from math import acos, cos, pi, radians, sin

from mathutils import Euler, Matrix, Quaternion, Vector

from skeleton import BONES, bone_rotation, end, start

RATE = 50                                    # frames a second; moments are multiples of 0.02
CALM, RUSH = (0, 0, 0), (240, 230, 150)        # the wind: to the figure's left, back and up


@dataclass(frozen=True, eq=False)
class Clip:
    keys: tuple
    loops: bool = False
    wind: tuple = RUSH
    floor: str = "free"                      # "above": it never sinks into the ground; "on": it always touches it
    min_pack_scale: float = 1                # the backpack's size while the figure lies on it, to keep it above ground
    leads_into: "Clip" = None                # the loop that follows with hardly any fade
    enters_at: float = 0                     # at which moment of that loop it enters

    @property
    def length(self):
        return self.keys[-1][0]


def step(ahead=0.0, out=1.0, up=0.0, toes=0.0, outwards=0.0):
    """Sets a foot on the ground or above it: the point below the ankle, and the foot's rotation in degrees."""
    return ahead, out, up, toes, outwards


STANCE = {"step.L": step(), "step.R": step()}
NO_BONES = STANCE | {"ground": (0, 0, 0), "board": (0, 0, 0)}


# ---------------------------------------------------------------- curves

def tangents(times, values, loops):
    """Returns the slopes of a curve that passes through the values and never overshoots them."""
    secants = [(b - a) / (t - s) for s, t, a, b in zip(times, times[1:], values, values[1:])]

    def at(i):
        if 0 < i < len(secants) or loops:
            before, after = secants[i - 1], secants[i % len(secants)]
            return 2 * before * after / (before + after) if before * after > 0 else 0
        return 0
    return [at(i) for i in range(len(times))]


def curve(times, values, loops):
    """Returns a function from a moment to the value at that moment."""
    slope = tangents(times, values, loops)

    def at(moment):
        i = max(k for k, t in enumerate(times[:-1]) if t <= moment + 1e-6)
        length = times[i + 1] - times[i]
        t = min((moment - times[i]) / length, 1)
        return (values[i] * (1 + 2 * t) * (1 - t) ** 2 + slope[i] * length * t * (1 - t) ** 2
                + values[i + 1] * t * t * (3 - 2 * t) + slope[i + 1] * length * t * t * (t - 1))
    return at


def channels(clip):
    """Returns the curves of each bone and foot, and of the hips' offset, by name."""
    times, loops = [moment for moment, _, _ in clip.keys], clip.loops
    if len(times) < 2 or sorted(set(times)) != times or times[0]:
        raise ValueError("has no keys that lead from 0 to an end")
    names = sorted({name for _, angles, _ in clip.keys for name in angles})
    for name in names:
        if name not in BONES and name not in NO_BONES:
            raise ValueError(f"turns '{name}', which the skeleton lacks")
    if any(name in STANCE for name in names):
        names = sorted({*names, *STANCE})

    def track(name):
        rest = NO_BONES.get(name, (0, 0, 0))
        values = [angles.get(name, rest) for _, angles, _ in clip.keys]
        return [curve(times, [value[k] if k < len(value) else 0 for value in values], loops) for k in range(len(rest))]
    tracks = {name: track(name) for name in names}
    tracks["move"] = [curve(times, values, loops) for values in zip(*(offset for _, _, offset in clip.keys))]
    for name, track in tracks.items():
        if loops and any(abs(at(0) - at(clip.length)) > .01 for at in track):
            raise ValueError(f"loops, but '{name}' doesn't end as it begins")
    return tracks


# ---------------------------------------------------------------- bones in space

class Pose:
    """One pose of a figure: the rotation of each bone, and where it is in space."""

    def __init__(self, rotations, hips_offset, root_offset):
        self.rotations, self.offsets = dict(rotations), {"root": Vector(root_offset), "hips": Vector(hips_offset)}
        self.world_rotations, self.world_positions = {None: Quaternion()}, {None: Vector()}
        for bone in BONES:
            self.update_bone(bone)

    def update_bone(self, bone):
        parent = BONES[bone][0]
        self.world_rotations[bone] = self.world_rotations[parent] @ self.rotations[bone]
        offset = start(bone) - (start(parent) if parent else Vector()) + self.offsets.get(bone, Vector())
        self.world_positions[bone] = self.world_positions[parent] + self.world_rotations[parent] @ offset

    def shift(self, offset):
        self.offsets["root"] += offset
        for bone in BONES:
            self.world_positions[bone] += offset

    def set_world_rotation(self, bone, rotation):
        """Sets the rotation of a bone in space. The bones below it follow."""
        self.world_rotations[bone], self.rotations[bone] = rotation, self.world_rotations[BONES[bone][0]].inverted() @ rotation
        changed = {bone}
        for child in BONES:
            if BONES[child][0] in changed:
                changed.add(child)
                self.update_bone(child)

    def aim(self, bone, direction):
        """Points a bone in a direction, by the shortest rotation from its rest."""
        parent = self.world_rotations[BONES[bone][0]]
        rest = parent @ (end(bone) - start(bone))
        self.set_world_rotation(bone, rest.rotation_difference(direction) @ parent)


def rotation_from_axes(side, along):
    """Returns the rotation that takes x to `side` and -z to `along`."""
    side = (side - along * along.dot(side)).normalized()
    return Matrix((side, side.cross(along), -along)).transposed().to_quaternion()


def solve_leg_ik(pose, side, ahead, out, up, toes, outwards):
    """Bends a leg by two-bone inverse kinematics, so that its foot is where `step` puts it. The foot rolls over its heel
    or its ball."""
    thigh, shin, foot = (f"{bone_name}.{side}" for bone_name in ("thigh", "shin", "foot"))
    sign, ground = (1 if side == "L" else -1), pose.world_rotations["root"]
    straight = Euler((0, 0, radians(outwards * sign))).to_quaternion()
    rotation = straight @ Euler((radians(-toes), 0, 0)).to_quaternion()
    pivot = Vector((0, .7 if toes > 0 else -1.15, -start(foot).z))
    ankle = Vector((out * sign, -ahead, up + start(foot).z)) + straight @ pivot - rotation @ pivot

    upper, lower = (start(shin) - start(thigh)).length, (start(foot) - start(shin)).length
    hip = pose.world_positions[thigh]
    to_ankle = pose.world_positions["root"] + ground @ ankle - hip
    distance = min(max(to_ankle.length, abs(upper - lower) + .2), (upper + lower) * .998)
    direction = to_ankle.normalized()
    bend = acos((upper ** 2 + distance ** 2 - lower ** 2) / (2 * upper * distance))
    front = ground @ straight @ Vector((0, -1, 0)) + pose.world_rotations["hips"] @ Vector((0, -1, 0)) + direction * .01
    front = (front - direction * direction.dot(front)).normalized()
    knee = hip + (direction * cos(bend) + front * sin(bend)) * upper
    for bone, a, b in ((thigh, hip, knee), (shin, knee, hip + direction * distance)):
        rest = rotation_from_axes(Vector((1, 0, 0)), (end(bone) - start(bone)).normalized())
        pose.set_world_rotation(bone, rotation_from_axes(front.cross(direction), (b - a).normalized()) @ rest.inverted())
    pose.set_world_rotation(foot, ground @ rotation)


# The parts of the body that can touch the ground: bone, position while the figure is at rest, radius.
BODY_SPHERES = [("head", (0, 0, 10.95), 2.5), ("chest", (0, 0, 7), 1.55), ("hips", (0, 0, 4.6), 1.5), ("chest", (0, 2.0, 7), 1.4),
                *((f"{bone}.{side}", (x if side == "L" else -x, y, z), radius) for side in "LR"
                  for bone, x, y, z, radius in (("hand", 4.1, -.1, 5.3, .5), ("forearm", 2.65, 0, 6.75, .5), ("shin", .98, -.05, 2.6, .7),
                                                ("foot", 1.06, -1.4, .35, .35), ("foot", 1.06, .5, .35, .35)))]


def settle(pose, floor):
    """Lifts a figure out of the ground. If `floor` is "on", also lowers it to the ground."""
    lowest = min((pose.world_positions[bone] + pose.world_rotations[bone] @ (Vector(position) - start(bone))).z - radius
                 for bone, position, radius in BODY_SPHERES)
    if floor == "on" or lowest < 0:
        pose.shift(Vector((0, 0, -lowest)))


# ---------------------------------------------------------------- spring bones: backpacks, scarves, hair and tails

@dataclass(frozen=True)
class Chain:
    """A chain of bones that swings by itself."""
    bones: tuple
    stiffness: float       # how strongly it is pulled back to its rest
    wind: float            # how much the wind lifts it
    gravity: float         # how much it falls
    damping: float         # how quickly it comes to rest
    side_wind: float = 0   # how much the wind from the side moves it
    avoids_back: bool = False  # it has to be kept out of the figure's back


CHAINS = (Chain(("trail1", "trail2", "trail3"), 6, 1, 60, 15, 1, True),
          Chain(("hair1", "hair2"), 30, .45, 60, 12, .1, True),
          Chain(("tail1", "tail2"), 420, .6, 25, 9),
          Chain(("pack",), 1500, 0, 0, 16))


class SpringChain:
    """The joints of a chain, with their speeds. Springs, wind, gravity and damping move them."""

    def __init__(self, chain, pose):
        self.chain = chain
        self.rest = [start(bone) for bone in chain.bones] + [end(chain.bones[-1])]
        self.points, self.speeds = self.rest_positions(pose), [Vector() for _ in self.rest]

    def rest_positions(self, pose):
        """Returns where the joints would be if nothing swung."""
        parent = BONES[self.chain.bones[0]][0]
        return [pose.world_positions[parent] + pose.world_rotations[parent] @ (joint - start(parent)) for joint in self.rest]

    def acceleration(self, joint, target, wind, phase):
        """Returns the acceleration of a joint. Gusts of wind run along the chain."""
        chain, (aside, back, up) = self.chain, wind
        push = Vector((aside * (1 + .3 * sin(phase - 1.1 * joint)) * chain.side_wind, back,
                       up * (1 + .35 * sin(phase - 1.9 * joint)) + .16 * back * sin(phase - 2.1 * joint)))
        spring = (target - self.points[joint]) * chain.stiffness - self.speeds[joint] * chain.damping
        return spring + push * chain.wind - Vector((0, 0, chain.gravity))

    def advance(self, pose, wind, phase, floor, substeps=8):
        """Moves the chain by one frame, in small steps."""
        targets, dt = self.rest_positions(pose), 1 / RATE / substeps
        back = pose.world_rotations[BONES[self.chain.bones[0]][0]] @ Vector((0, 1, 0))
        for _ in range(substeps):
            before, self.points[0] = self.points[:], targets[0]
            for joint in range(1, len(targets)):
                self.speeds[joint] += self.acceleration(joint, targets[joint], wind, phase) * dt
            for joint in range(1, len(targets)):
                position, parent = self.points[joint] + self.speeds[joint] * dt, self.points[joint - 1]
                inside = .25 - (position - targets[0]).dot(back)
                if self.chain.avoids_back and inside > 0:
                    position += back * inside
                length = (self.rest[joint] - self.rest[joint - 1]).length
                self.points[joint] = parent + (position - parent).normalized() * length
                if floor:
                    self.points[joint].z = max(self.points[joint].z, .3)
                self.speeds[joint] = (self.points[joint] - before[joint]) / dt

    def apply(self, pose):
        for bone, above, below in zip(self.chain.bones, self.points, self.points[1:]):
            pose.aim(bone, below - above)


def simulate_chains(poses, clip):
    """Lets the chains swing through all frames.

    Before that, a loop is played until it ends as it began. Other clips first stand still until nothing swings any
    more.
    """
    frames, beats = len(poses) - 1, max(1, round(clip.length * 3.2))
    warm_up = list(range(frames)) * max(2, round(1.6 / clip.length)) if clip.loops else [0] * 40
    for chain in CHAINS:
        spring_chain = SpringChain(chain, poses[0])
        for count, i in enumerate(warm_up + list(range(frames + 1))):
            spring_chain.advance(poses[i], clip.wind, 2 * pi * beats * i / frames, clip.floor != "free")
            if count >= len(warm_up):
                spring_chain.apply(poses[i])


def lead_chains_into(poses, loop, entry):
    """Lets the chains turn gradually, until they are as in a frame of the loop. Otherwise, they would jump there."""
    last = len(poses) - 1
    for i, pose in enumerate(poses):
        progress = min(1.5 * i / last, 1)    # ends early, or the scarf would whirl round a rider who leans to the side
        progress *= progress * (3 - 2 * progress)
        for bone in (bone for chain in CHAINS for bone in chain.bones):
            pose.rotations[bone] = pose.rotations[bone].slerp(loop[(entry + i - last) % len(loop)].rotations[bone], progress)
            pose.update_bone(bone)


def pack_scale(clip, moment):
    """Returns the size of the backpack. It shrinks to clip.min_pack_scale after the start, and grows back before the end."""
    nearness = min(moment / .1, (clip.length - moment) / .14, 1)
    return 1 - (1 - clip.min_pack_scale) * nearness * nearness * (3 - 2 * nearness)


@lru_cache(None)
def sample_clip(clip):
    """Returns a Pose for each frame of the clip."""
    tracks, poses = channels(clip), []
    for i in range(round(clip.length * RATE) + 1):
        values = {name: [at(i / RATE) for at in track] for name, track in tracks.items()}
        pose = Pose({bone: bone_rotation(bone, *values.get(bone, ())) for bone in BONES}, values["move"], values.get("ground", (0, 0, 0)))
        pose.board_rotation, pose.pack_scale = bone_rotation("root", *values.get("board", ())), pack_scale(clip, i / RATE)
        for name in STANCE:
            if name in values:
                solve_leg_ik(pose, name[-1], *values[name])
        if clip.floor != "free":
            settle(pose, clip.floor)
        poses.append(pose)
    simulate_chains(poses, clip)
    if clip.leads_into:
        lead_chains_into(poses, sample_clip(clip.leads_into)[:-1], round(clip.enters_at * RATE))
    if clip.loops:
        poses[-1] = poses[0]
    return poses
