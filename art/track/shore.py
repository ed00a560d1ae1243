"""Finds room in the water in front of houses on stilts, which already have boats, poles and parasols there."""
import json
import struct
from functools import cache
from math import ceil, floor

from things import CONTENT

STAGE = 35.7                                 # x of the landing stages; anything nearer to the track is in the water
HIGH = 27                                    # anything above this height, such as a sign, takes no room in the water
APART = .6                                   # the least distance between two things


@cache
def corners(model, turn):
    """Returns the points of a model that has one mesh. `turn` is in degrees, and a multiple of 90."""
    with open(f"{CONTENT}/{model}.glb", "rb") as file:
        data = file.read()
    start = 20 + struct.unpack_from("<I", data, 12)[0]
    content = json.loads(data[20:start])
    points = content["accessors"][content["meshes"][0]["primitives"][0]["attributes"]["POSITION"]]
    place = start + 8 + content["bufferViews"][points["bufferView"]]["byteOffset"]
    found = [(-x, y, z) for x, y, z in struct.iter_unpack("<3f", data[place:place + points["count"] * 12])]
    for _ in range(turn // 90 % 4):
        found = [(z, y, -x) for x, y, z in found]
    return found


@cache
def in_water(model, turn, x, side):
    """Returns the places along the track, relative to its origin, where a model at this x reaches into the water."""
    return {z for wide, high, z in corners(model, turn) if 0 < (x + wide) * side < STAGE and high < HIGH}


@cache
def ends(model, turn):
    along = [z for *_, z in corners(model, turn)]
    return min(along), max(along)


def kind(thing):
    return thing["template"], thing.get("rotation", (0, 0, 0))[1]


class Shore:
    """The water on one side of a piece, -1 or 1. It is full in the units `shut`, and where `things` reach into it."""

    def __init__(self, side, shut, things):
        self.taken = set(shut)
        for thing in things:
            x, _, start = thing["position"]
            self.taken |= {floor(start + z) for z in in_water(*kind(thing), x, side)}

    def moor(self, thing, reach):
        """Moves a thing along the track to the nearest place with room. Returns False if none is within `reach`."""
        x, y, z = thing["position"]
        first, last = ends(*kind(thing))
        for away in sorted(range(-reach, reach + 1), key=abs):
            units = range(floor(z + away + first - APART), ceil(z + away + last + APART))
            if self.taken.isdisjoint(units):
                thing["position"] = [x, y, round(z + away, 1)]
                self.taken.update(units)
                return True
        return False
