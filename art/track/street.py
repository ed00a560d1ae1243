"""The ground of a piece and what stands beside it.

The ground is told by a letter for each forty units: "s" street, "t" a tunnel's mouth and "b" what follows behind it, "DD" stairs down to
the hall below, "h" that hall, "UU" stairs up again.
"""
from things import COLLIDERS

TILE, BELOW = 40, -40                        # length of a piece of ground and width of a house's plot; how deep the hall lies

CITIES = {
    "start": dict(
        houses=24, x=44, step=30, at=38, up=1.5, across=("bunting", 14),
        kerbs={
            "street": ("lamp", "tree", "bench", "blossom", "lamp", "parasol", "post_box", "tree_2", "lamp", "flower_cart", "cypress",
                       "bicycle", "lamp", "advertising", "tree_3", "pigeons", "lamp", "fountain", "parasol_2", "cypress"),
            "market": ("parasol", "flower_cart", "lamp", "parasol_2", "flower_cart", "pigeons", "parasol", "lamp", "bicycle", "parasol_2"),
            "park": ("tree", "blossom", "bench", "tree_2", "lamp", "tree_3", "fountain", "blossom", "bench", "cypress"),
            "corso": ("lamp", "cypress", "lamp", "cypress", "advertising", "cypress", "lamp", "cypress", "bench"),
            "cafes": ("parasol", "bench", "parasol_2", "lamp", "parasol", "bicycle", "parasol_2", "tree", "lamp", "post_box")}),
    "water": dict(
        houses=18, x=44, step=34, at=34, up=-1, across=("bridge", 0),
        kerbs={
            "canal": ("lilies", "boat", "lilies_2", "buoy", "lilies_3", "mooring", "boat_2", "swan", "lilies", "mooring_2", "boat_3"),
            "harbour": ("mooring", "boat_2", "mooring_2", "boat", "buoy", "mooring", "boat_3", "mooring_2", "lilies"),
            "garden": ("lilies", "swan", "lilies_2", "lilies_3", "mooring", "lilies", "swan", "lilies_2", "buoy"),
            "buoys": ("buoy", "lilies_3", "buoy", "boat", "buoy", "lilies", "buoy", "swan")})}
TURNED = {"lamp": (0, 180), "tree": (0, 0)}  # on the left and on the right; all others face the track
GAPS = {"~..": "gap_left", ".~.": "gap_middle", "..~": "gap_right", "~.~": "gap_sides", "~~~": "gap_all"}


def height(ground, z):
    """Of the flat parts; on stairs there stands nothing."""
    return BELOW if ground[min(int(z // TILE), len(ground) - 1)] == "h" else 0


def runs(letters):
    """Equal letters that follow each other: letter, first place, number."""
    found = []
    for i, letter in enumerate(letters):
        if found and found[-1][0] == letter:
            found[-1][2] += 1
        else:
            found.append([letter, i, 1])
    return found


class Street:
    """Goes on from piece to piece, so that no two look alike."""

    def __init__(self, city):
        self.city, self.look, self.plot, self.things, self.pieces = city, CITIES[city], 0, {}, 0

    def model(self, name, x, y, z, turn=0):
        thing = {"template": f"models/{self.city}/{name}", "position": [x, y, z]}
        return thing | ({"rotation": [0, turn, 0]} if turn else {})

    # ---- what one runs on

    def ground(self, ground, missing):
        made = {}
        for i, letter in enumerate(ground):
            z = i * TILE
            if letter in "stb":
                made[f"ground{i}"] = self.model(GAPS.get(missing[i], "ground"), 0, 0, z)
            if letter in "tb":
                made[f"tunnel{i}"] = self.model("tunnel" if letter == "t" else "tunnel_bore", 0, 0, z)
            elif letter == "h":
                made[f"hall{i}"] = self.model(("hall", "hall_2")[i % 2], 0, 0, z)
            elif letter in "DU" and ground[i - 1:i] != letter:
                made[f"stairs{i}"] = self.model("way_down" if letter == "D" else "way_up", 0, 0, z)
        return made

    def boxes(self, ground, missing):
        """As few as possible: joints are places to stumble over."""
        made = {}
        for letter, first, count in runs(["s" if letter in "stb" else letter for letter in ground]):
            start, length = first * TILE, count * TILE
            if letter == "s" and any("~" in each for each in missing):
                for lane, x in enumerate((-20, 0, 20)):
                    for gap, i, tiles in runs([each[lane] for each in missing[first:first + count]]):
                        z, size = start + (i + tiles / 2) * TILE, tiles * TILE
                        if gap == "~":
                            made[f"water{lane}{i}"], made[f"rafts{lane}{i}"] = self.water(x, z, size), self.rafts(x, z, size)
                        else:
                            made[f"floor{lane}{i}"] = self.floor(x, 0, z, 20, size)
            elif letter in "sh":
                made[f"floor{first}"] = self.floor(0, BELOW if letter == "h" else 0, start + length / 2, 60, length)
            else:
                made[f"stairs{first}"] = self.stairs("down" if letter == "D" else "up", start)
            if letter == "h":
                made[f"hall{first}"] = {"tag": "Lomtra", "position": [0, -17, start + length / 2], "BoxCollider": {"size": [100, 46, length], "trigger": True}}
        for letter, first, count in runs(["t" if letter in "tb" else "" for letter in ground]):
            if letter:
                made["tunnel"] = {"position": [0, 20, (first + count / 2) * TILE], "Tunnel": {},
                                  "BoxCollider": {"size": [60, 40, count * TILE], "trigger": True}}
        return made

    def floor(self, x, y, z, wide, length):
        return {"tag": "Ground", "position": [x, y - 10, z], "BoxCollider": {"size": [wide, 20, length]}}

    def water(self, x, z, length):
        return {"position": [x, -6.2, z], "children": {
            "water": {"tag": "FallIntoWater", "layer": "Obstacle", "BoxCollider": {"size": [20, 10, length], "trigger": True}}}}

    def rafts(self, x, z, length):
        """They come up when somebody has been pulled out of the water, who would only fall in again."""
        count = round(length / 20)
        return {"position": [x, 0, z], "FadeShowFadeHide": {}, "children": {
            "floor": {"tag": "Ground", "position": [0, -.5, 0], "BoxCollider": {"size": [20, 1, length]}},
            **{f"raft{i}": {"template": "models/things/raft", "position": [0, -2.2, (i + .5) * 20 - length / 2]} for i in range(count)}}}

    def stairs(self, way, start):
        slope, space = COLLIDERS[f"{self.city}/way_{way}"]
        top, bottom = (0, BELOW) if way == "down" else (BELOW, 0)
        return {"position": [0, 0, start], "children": {
            "slope": {"tag": "Ground", "position": slope["center"], "rotation": slope["rotation"], "BoxCollider": {"size": slope["size"]}},
            "way": {"position": space["center"], "BoxCollider": {"size": space["size"], "trigger": True},
                    "Tunnel": {"type": "Downstair" if way == "down" else "Upstair", "start": "start", "end": "end", "fadeInOut": "fade"},
                    "children": {mark: {"position": [0, y - space["center"][1], z]} for mark, y, z in
                                 (("start", top, -TILE), ("fade", 0, 0), ("end", bottom, TILE))}}}}

    # ---- what stands beside it

    def sides(self, ground, theme, away=0):
        look, made, length = self.look, {}, len(ground) * TILE
        for i, letter in enumerate(ground):
            if letter in "sDU":
                for side in (-1, 1):
                    house = (self.plot * 5 + (3 if side > 0 else 0) * (1 + self.plot // look["houses"])) % look["houses"]
                    made[f"house{len(made)}"] = self.model(f"house_{house}", side * (look["x"] + away), 0, i * TILE + TILE // 2, 90 * side)
                self.plot += 1
        kerb, passed = look["kerbs"][theme], self.things.get(theme, 0)
        count = round(length / look["step"])
        for i in range(count):
            for side in (-1, 1):
                z = round((i + (.25 if side < 0 else .75)) * length / count, 1)
                if ground[int(z // TILE)] != "s":
                    continue
                kind = kerb[(passed + i + (7 if side > 0 else 0)) % len(kerb)]
                made[f"{kind}_{side > 0:d}_{i}"] = self.model(kind, side * look["at"], look["up"], z, TURNED.get(kind, (-90, 90))[side > 0])
        self.things[theme] = passed + count
        name, up = look["across"]
        self.pieces += 1
        if self.pieces % 3 and set(ground) == {"s"}:
            made[name] = self.model(name, 0, up, 60 + self.pieces * 70 % (length - 80))
        return made
