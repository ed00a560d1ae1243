"""Finds room in the water in front of houses on stilts, which already have boats, poles and parasols there."""
import json
import struct
from functools import cache
from math import ceil, floor

from things import CONTENT

STAGE = 35.7                                 # x of the landing stages; anything nearer to the track is in the water
HIGH = 27                                    # anything above this height, such as a sign, takes no room in the water
APART = .6                                   # the minimum distance between two things


@cache
def read_vertices(model, rotation):
    """Returns the vertices of a model that has one mesh. `rotation` is in degrees, and a multiple of 90."""
    with open(f"{CONTENT}/{model}.glb", "rb") as file:
        data = file.read()
    start = 20 + struct.unpack_from("<I", data, 12)[0]
    content = json.loads(data[20:start])
    points = content["accessors"][content["meshes"][0]["primitives"][0]["attributes"]["POSITION"]]
    offset = start + 8 + content["bufferViews"][points["bufferView"]]["byteOffset"]
    vertices = [(-x, y, z) for x, y, z in struct.iter_unpack("<3f", data[offset:offset + points["count"] * 12])]
    for _ in range(rotation // 90 % 4):
        vertices = [(z, y, -x) for x, y, z in vertices]
    return vertices


@cache
def in_water(model, rotation, x, side):
    """Returns the units along the track, relative to the model's origin, where a model at this x reaches into the water."""
    return {z for width, height, z in read_vertices(model, rotation) if 0 < (x + width) * side < STAGE and height < HIGH}


@cache
def ends(model, rotation):
    along = [z for *_, z in read_vertices(model, rotation)]
    return min(along), max(along)


def kind(thing):
    return thing["template"], thing.get("rotation", (0, 0, 0))[1]


class Shore:
    """The water on one side of a piece, -1 or 1. It is full in the units `blocked`, and where `things` reach into it."""

    def __init__(self, side, blocked, things):
        self.taken = set(blocked)
        for thing in things:
            x, _, start = thing["position"]
            self.taken |= {floor(start + z) for z in in_water(*kind(thing), x, side)}

    def moor(self, thing, max_distance):
        """Moves a thing along the track to the nearest place with room. Returns False if none is within `max_distance`."""
        x, y, z = thing["position"]
        first, last = ends(*kind(thing))
        for distance in sorted(range(-max_distance, max_distance + 1), key=abs):
            units = range(floor(z + distance + first - APART), ceil(z + distance + last + APART))
            if self.taken.isdisjoint(units):
                thing["position"] = [x, y, round(z + distance, 1)]
                self.taken.update(units)
                return True
        return False
