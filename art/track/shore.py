"""Room in the water before houses on stilts, which have boats, poles and parasols of their own there."""
import json
import struct
from functools import cache
from math import ceil, floor

from things import CONTENT

STAGE = 35.7                                 # x of the landing stages before the houses; what reaches farther stands in the water
HIGH = 27                                    # of what stands there: signs hang above it
APART = .6                                   # room between two things


@cache
def corners(model, turn):
    """x, y and z of each corner of a model that is one mesh, turned by whole quarters."""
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
    """Where along the track a model that stands at this x reaches into the water, from its origin."""
    return {z for wide, high, z in corners(model, turn) if 0 < (x + wide) * side < STAGE and high < HIGH}


@cache
def ends(model, turn):
    along = [z for *_, z in corners(model, turn)]
    return min(along), max(along)


def kind(thing):
    return thing["template"], thing.get("rotation", (0, 0, 0))[1]


class Shore:
    """One side of a piece, -1 or 1. Nothing has room in the units `shut` along it, nor where these things reach into the water."""

    def __init__(self, side, shut, things):
        self.taken = set(shut)
        for thing in things:
            x, _, start = thing["position"]
            self.taken |= {floor(start + z) for z in in_water(*kind(thing), x, side)}

    def moor(self, thing, reach):
        """Moves it to the nearest place with room, at most so far along the track. Tells whether there is one."""
        x, y, z = thing["position"]
        first, last = ends(*kind(thing))
        for away in sorted(range(-reach, reach + 1), key=abs):
            units = range(floor(z + away + first - APART), ceil(z + away + last + APART))
            if self.taken.isdisjoint(units):
                thing["position"] = [x, y, round(z + away, 1)]
                self.taken.update(units)
                return True
        return False
