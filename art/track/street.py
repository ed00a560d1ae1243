"""Builds the ground of a piece, and the houses and other things next to it.

`ground` has a letter for each 40 units: "s" is street, "t" the mouth of a tunnel, "b" the rest of the tunnel, "DD"
stairs down to the hall below, "h" that hall, "UU" stairs up again, "x" a crossing, and "-" ground that the piece adds
itself.
"""
from dataclasses import dataclass, field

from shore import Shore
from things import COLLIDERS, boxes

TILE, BELOW = 40, -40                        # length of a slab of ground, width of a house's plot; height of the hall

ROTATIONS = {"lamp": (0, 180), "lantern_post": (180, 0), "tree": (0, 0),  # on the left, on the right; others face the track
             **dict.fromkeys(("boat", "boat_2", "boat_3"), (0, 0))}
GROUNDS = {"...": "ground", "~..": "gap_left", ".~.": "gap_middle", "..~": "gap_right",      # by the lanes that are missing
           "~~.": "gap_left_two", "~.~": "gap_sides", "~~~": "gap_all"}


@dataclass
class Look:
    """What a city's streets are made of. Models are in the folder `kit`, unless their names contain a folder."""
    kit: str                                 # the folder of its ground, houses and tunnels
    houses: int                              # the number of house models
    kerbs: dict                              # models on the kerb, in turn, by theme. The `side` of a piece names its theme, or else it has the first
    across: tuple                            # models over the street, with their heights; the game shows one at a time
    house: str = "house"                     # the house models are called house_0, house_1 …
    x: float = 44                            # x of the houses' fronts
    step: float = 30                         # from one thing on the kerb to the next
    kerb_x: float = 38                       # x of the kerb
    kerb_height: float = 1.5                 # the height of the kerb
    water_kerb: bool = False                 # the kerb is water, where the houses have boats of their own
    outskirts: int = 3                       # the number of models for the land behind the houses
    parked: tuple = ()                       # models of things/ on the pieces below a flight, in turn: just scenery
    material: str = ""                       # a material that gives the models of `kit` other colours
    stairs: tuple = ("Downstair", "Upstair")  # the `type` of their Tunnel: down, up
    own_things: dict = field(default_factory=dict)  # things that replace those of things.THINGS, by letter
    arch: str = ""                           # spans every second tile, unless the runner flies up or lands there
    light: str = ""                          # a model of light that falls into the street, once on each piece


def height(ground, z):
    """Returns the height of the ground. It needn't be right for stairs, since nothing stands on them."""
    return BELOW if ground[min(int(z // TILE), len(ground) - 1)] == "h" else 0


def runs(letters):
    """Groups equal letters that follow one another. Each group is [letter, first index, count]."""
    found = []
    for i, letter in enumerate(letters):
        if found and found[-1][0] == letter:
            found[-1][2] += 1
        else:
            found.append([letter, i, 1])
    return found


class Street:
    """Builds the streets of a city. It keeps counting from piece to piece, so that no two pieces look alike."""

    def __init__(self, look):
        self.look, self.plot, self.things, self.pieces = look, 0, {}, 0

    def model(self, name, x, y, z, angle=0):
        thing = {"template": f"models/{name if '/' in name else f'{self.look.kit}/{name}'}", "position": [x, y, z]}
        if angle:
            thing["rotation"] = [0, angle, 0]
        if self.look.material and "/" not in name:
            thing["MeshRenderer"] = {"materials": [f"materials/{self.look.material}"]}
        return thing

    def overhead(self, name, y, z):
        """Returns a model that spans the lanes. Its material dissolves before it can hide the runner."""
        return self.model(name, 0, y, z) | {"MeshRenderer": {"materials": ["materials/overhead"]}}

    # ---- the ground

    def has_ground(self, letter, gap):
        return gap == "..." or letter in "stbx" and f"{self.look.kit}/{GROUNDS[gap]}" in COLLIDERS

    def ground(self, ground, gaps):
        objects = {}
        for i, letter in enumerate(ground):
            z = i * TILE
            if letter in "stbx":
                objects[f"ground{i}"] = self.model(GROUNDS[gaps[i]], 0, 0, z)
            if letter in "tb":
                objects[f"tunnel{i}"] = self.model("tunnel" if letter == "t" else "tunnel_bore", 0, 0, z)
                objects[f"lamp{i}"] = self.overhead("tunnel_lamp", 0, z)
            elif letter == "x":
                objects[f"crossing{i}"] = self.model("crossing", 0, 0, z)
            elif letter == "h":
                objects[f"hall{i}"] = self.model(("hall", "hall_2")[i % 2], 0, 0, z)
            elif letter in "DU" and ground[i - 1:i] != letter:
                objects[f"stairs{i}"] = self.model("way_down" if letter == "D" else "way_up", 0, 0, z)
        return objects

    def boxes(self, ground, gaps):
        """Returns the colliders: as few as possible, since the runner can stumble over the joints between them."""
        objects = {}
        for letter, first, count in runs(["s" if letter in "stbx" else letter for letter in ground]):
            start, length = first * TILE, count * TILE
            if letter == "s" and any("~" in each for each in gaps):
                for lane, x in enumerate((-20, 0, 20)):
                    for gap, i, tiles in runs([each[lane] for each in gaps[first:first + count]]):
                        z, size = start + (i + tiles / 2) * TILE, tiles * TILE
                        if gap == "~":
                            objects[f"water{lane}{i}"], objects[f"rafts{lane}{i}"] = self.water(x, z, size), self.rafts(x, z, size)
                        else:
                            objects[f"floor{lane}{i}"] = self.floor(x, 0, z, 20, size)
            elif letter in "sh":
                objects[f"floor{first}"] = self.floor(0, BELOW if letter == "h" else 0, start + length / 2, 60, length)
            elif letter in "DU":
                objects[f"stairs{first}"] = self.stairs("down" if letter == "D" else "up", start)
            if letter == "h":
                door = 20 if ground[first - 1:first] == "D" else 0
                objects[f"hall{first}"] = {"tag": "Lomtra", "position": [0, BELOW + 42, start + (length - door) / 2],
                                           "BoxCollider": {"size": [100, 84, length + door], "trigger": True}}
        for letter, first, count in runs(["t" if letter in "tb" else "" for letter in ground]):
            if letter:
                objects["tunnel"] = {"position": [0, 25, (first + count / 2) * TILE], "Tunnel": {},
                                     "BoxCollider": {"size": [60, 50, count * TILE], "trigger": True}}
        return objects

    def floor(self, x, y, z, width, length):
        return {"tag": "Ground", "position": [x, y - 10, z], "BoxCollider": {"size": [width, 20, length]}}

    def water(self, x, z, length):
        return {"position": [x, -6.2, z], "children": {
            "water": {"tag": "FallIntoWater", "layer": "Obstacle", "BoxCollider": {"size": [20, 10, length], "trigger": True}}}}

    def rafts(self, x, z, length):
        """Returns rafts that appear when the runner is saved from this water. Otherwise the runner would fall in again."""
        count = round(length / 20)
        return {"position": [x, 0, z], "FadeShowFadeHide": {}, "children": {
            "floor": {"tag": "Ground", "position": [0, -.5, 0], "BoxCollider": {"size": [20, 1, length]}},
            **{f"raft{i}": {"template": "models/things/raft", "position": [0, -2.2, (i + .5) * 20 - length / 2]} for i in range(count)}}}

    def stairs(self, direction, start):
        slope, space = boxes(f"{self.look.kit}/way_{direction}")
        (x, y, z), (width, height, length) = space["center"], space["size"]
        if direction == "down":  # a runner who jumps in super shoes also has to touch it
            space = space | {"center": [x, y + 20, z], "size": [width, height + 40, length]}
        top, bottom = (0, BELOW) if direction == "down" else (BELOW, 0)
        return {"position": [0, 0, start], "children": {
            "slope": {"tag": "Ground", "position": slope["center"], "rotation": slope["rotation"], "BoxCollider": {"size": slope["size"]}},
            "way": {"position": space["center"], "BoxCollider": {"size": space["size"], "trigger": True},
                    "Tunnel": {"type": self.look.stairs[direction == "up"], "start": "start", "end": "end", "fadeInOut": "fade"},
                    "children": {mark: {"position": [0, y - space["center"][1], z]} for mark, y, z in
                                 (("start", top, -TILE), ("fade", 0, 0), ("end", bottom, TILE))}}}}

    # ---- houses and kerbs

    def sides(self, ground, theme, setback=0, empty=range(0), open_sky=False, sparse=False):
        """Returns everything next to the street and above it.

        `setback` is how much farther than usual the houses are from the street. Unless it is 0, nothing spans the street,
        since it wouldn't reach the houses. The kerb is empty in the range `empty`, and has fewer things if the piece is
        `sparse`.
        """
        self.pieces += 1
        has_across = self.pieces % 3 and set(ground) == {"s"} and not setback and not open_sky and not (sparse and self.look.arch)
        across = 60 + self.pieces * 70 % (len(ground) * TILE - 80) if has_across else None
        objects = self.houses(ground, setback)
        shores = self.shores(ground, empty, objects.values(), across) if self.look.water_kerb else {}
        objects |= self.kerb(ground, theme or next(iter(self.look.kerbs)), empty, 3 if sparse else 1, shores)
        if self.look.arch and not open_sky:
            objects |= {f"arch{i}": self.overhead(self.look.arch, 0, i * TILE) for i in range(0, len(ground), 2)}
        if self.look.light and not sparse:
            objects["light"] = self.model(self.look.light, 0, 0, len(ground) * TILE // 2)
        if has_across:
            objects["across"] = self.across(across)
        return objects

    def houses(self, ground, setback):
        look, objects = self.look, {}
        # A hall in the middle of a piece is below the street. Flying runners look down on it, so there are houses above
        # it.
        is_street = "s" in ground and ground[0] != "h" and ground[-1] != "h"
        for i, letter in enumerate(ground):
            z = i * TILE + TILE // 2
            is_covered = letter == "b" or letter == "h" and is_street
            if letter in "sDU" or is_covered and look.outskirts:
                for side in (-1, 1):
                    house = (self.plot * 5 + (3 if side > 0 else 0) * (1 + self.plot // look.houses)) % look.houses
                    bare = "" if letter == "s" else "_far"  # no boats: they would hang in the tunnel
                    objects[f"house{i}_{side > 0:d}"] = self.model(f"{look.house}_{house}{bare}", side * (look.x + setback), 0, z, 90 * side)
                self.plot += 1
            if look.outskirts and (letter in "stDU" or is_covered):
                objects[f"outskirts{i}"] = self.model(f"outskirts_{self.plot % look.outskirts}", 0, 0, z, 180 * (self.plot // look.outskirts % 2))
            if look.outskirts and letter in "tb":
                objects[f"roof{i}"] = self.model("tunnel_roof", 0, 0, i * TILE)
        return objects

    def shores(self, ground, empty, houses, across):
        length = len(ground) * TILE
        blocked = [z for z in range(-TILE, length + TILE) if not 0 <= z < length or ground[z // TILE] != "s" or z in empty]
        legs = [self.model(name, 0, up, across) for name, up in self.look.across] if across else []
        return {side: Shore(side, blocked, [*houses, *legs]) for side in (-1, 1)}

    def kerb(self, ground, theme, empty, every, shores):
        """Returns the things on the kerb. In water, each moves to the nearest free place, or waits for the next one."""
        look, objects, length = self.look, {}, len(ground) * TILE
        waiting = {-1: [], 1: []}
        kerb, done = look.kerbs[theme], self.things.get(theme, 0)
        count = round(length / look.step / every)
        for i in range(count):
            for side in (-1, 1):
                z = round((i + (.25 if side < 0 else .75)) * length / count, 1)
                if ground[int(z // TILE)] != "s" or int(z) in empty:
                    continue
                waiting[side].append(kerb[(done + i + (7 if side > 0 else 0)) % len(kerb)])
                for kind in waiting[side]:
                    thing = self.model(kind, side * look.kerb_x, look.kerb_height, z, ROTATIONS.get(kind, (-90, 90))[side > 0])
                    if not shores or shores[side].moor(thing, look.step * 2):
                        objects[f"{kind.split('/')[-1]}_{side > 0:d}_{i}"] = thing
                        waiting[side].remove(kind)
                        break
        self.things[theme] = done + count
        return objects

    def across(self, z):
        if len(self.look.across) == 1:
            name, up = self.look.across[0]
            return self.overhead(name, up, z)
        children = {name.split("/")[-1]: self.overhead(name, up, 0) for name, up in self.look.across}
        return {"position": [0, 0, z], "RandomizerHold": {"children": (list(children) * 6)[:6]}, "children": children}
