"""Reads the picture of a piece: a line for each lane, a letter for each ten units, and a line for the coins.

    left    ....h.........t.....w.........
    middle  .......r....w......h..........
    right   .........x..?.............g...
    coins   ..mmmmmmmmmmmmmmmmm>>>rrrrr...

A letter is a thing of things.THINGS; what stands in a row has to leave it the room of its length. A sign of things.SPOTS is a place for something to take: "?" for a pickup.
"~" is open water. The coins tell the way: l, m and r lay one in that lane, on the ground or on what stands there; ">" and "<" lead
them into the next lane within three letters. Over what one has to jump they fly. L, M and R are the top of a jump in super shoes,
"^" coins in that row's lane at the top of a launch pad's jump. Without a "?" a pickup may be where the coins end.
The tokens of the season and of a collection get their places by themselves.
"""
import math
import re
from typing import NamedTuple

from things import SPOTS, THINGS, Thing

CELL, LANES = 10, (-20, 0, 20)
GAP = Thing("", jump=True)
ALIKE = {"x": "xzxyx", "g": "gglg"}          # the usual ones take turns with what works like them, by their place
ARC = {"curveOffset": .5, "beginRatio": .14, "endRatio": .9}
SHOES_ARC = {"curveOffset": .5, "beginRatio": .12, "endRatio": .76, "superSneakers": True}
HIGH = 77                                    # coins at the top of a launch pad's jump
SPACING = 15                                 # from coin to coin
LANDED = 80                                  # so far behind an obstacle the fastest runner comes down

# A coin at rest sounds the first note, and one that hangs a little higher the next one of the runner's melody. That has so many notes;
# whoever stops after one of these numbers stops beside the chord.
LIFT, MELODY, BESIDE = .2, 17, (2, 5, 7, 10, 12, 14, 16)
NOTES_OF_ARC = 8                             # about: it has more coins the faster he runs


class Line(NamedTuple):
    """Of coins."""
    x: float
    y: float
    z: float
    length: float
    pitch: float = 0
    yaw: float = 0

    def coins(self, start=0, count=0, lift=0):
        """So many of them, or all, from so far along it."""
        pitch, yaw = math.radians(self.pitch), math.radians(self.yaw)
        ahead = math.sin(yaw), -math.sin(pitch), math.cos(pitch) * math.cos(yaw)
        made = {"position": [round(at + start * part, 1) for at, part in zip((self.x, self.y + lift, self.z), ahead)]}
        if self.pitch or self.yaw:
            made["rotation"] = [self.pitch, self.yaw, 0]
        return made | {"TrackObject": {}, "CoinLine": count * SPACING or self.length}


class Layout:
    """The objects of one picture. `height` tells how high the ground is at a distance along the piece.

    `look` is that of its city, `to` the city behind its portal. A plain one is laid just as it is drawn.
    """

    def __init__(self, look, rows, way, height, to="", plain=False):
        self.alike = {} if plain else ALIKE
        self.city, self.to, self.height, self.objects, self.count = look.kit, to, height, {}, {}
        self.things = THINGS | look.own
        self.templates, self.checkpoints = {}, []
        self.standing = [self.lane(x, row) for x, row in zip(LANES, rows)]       # for each lane: what stands on which letter, and since where
        for lane, row in enumerate(rows):
            taken = [i for i in range(len(row)) if row[i] in SPOTS or way[i:i + 1] == "lmr"[lane]]
            if any(self.is_alone(lane, i) for i in taken):
                raise ValueError(f"this stands in front of something, which would be seen too late: {row} {way}")
        self.rows, self.way = rows, way
        self.trail(way + ".")
        if not plain and "?" not in "".join(rows):
            self.reward(way.rstrip("."))

    def add(self, kind, thing):
        self.count[kind] = self.count.get(kind, -1) + 1
        x, y, z = thing["position"]
        thing["position"] = [x, round(y + self.height(z), 1), z]
        self.objects[f"{kind}{self.count[kind]}"] = thing

    def spot(self, letter, x, y, z):
        self.add(SPOTS[letter].split("/")[-1].lower(), {"template": SPOTS[letter], "position": [x, y, z]})

    def lane(self, x, row):
        standing, end, shift, gap = {}, 0, 0, 0          # what stands in a row needs a little more room than its letters
        for i, letter in enumerate(row):
            if letter in SPOTS:
                self.spot(letter, x, standing[i][0].over if i in standing else 0, i * CELL + 5)
            if letter == "^":
                self.add("coins", Line(x, HIGH, i * CELL, 100).coins())
            if letter == "~" and row[i:i + 2] == "~~" and i % 4 == 1 and "_" not in row[max(i - 11, 0):i]:
                standing[i + 1] = GAP, (i + 1) * CELL, 0
            if letter in ".~^" or letter in SPOTS:
                continue
            if i < end:
                raise ValueError(f"{letter} stands in something else: {row}")
            if letter not in self.things:
                raise ValueError(f"there is no thing for the letter {letter} in art/track/things.py: {row}")
            thing = self.things[self.alike[letter][i % len(self.alike[letter])] if letter in self.alike else letter]
            shift = shift + gap if i == end else 0
            gap = 2 if thing.length >= 40 and not thing.climb else 0
            z = i * CELL + shift
            place = round(z + thing.length - (thing.back or thing.length / 2) if thing.length else z + 5 + thing.shift, 1)
            path, self.templates[path] = thing.template(self.city, x // 20, self.to)
            self.add(path.split("/")[-1], {"template": path, "position": [x, 0, place]})
            if thing.checkpoint:
                self.checkpoints.append(place + 20)
            for k in range(max(thing.length // CELL, 1)):
                standing[i + k] = thing, place, shift
            end = i + thing.length // CELL if thing.length else 0
        return standing

    def trail(self, way):
        """Coins in lines, each of one height, and arcs."""
        begin = None                                     # lane, thing below and letter of the line that has begun
        at, change = 0, 0                                # lane of the latest coins; letters left of a change
        lines, apart, landed = [], False, 0              # that follow each other; where the runner is down after the latest arc
        for i, letter in enumerate(way):
            lane = "lmr".find(letter)
            at, change = lane if lane >= 0 else at, max(change - 1, 0)
            thing, place, shift = self.standing[lane].get(i, (None, 0, 0)) if lane >= 0 else (None, 0, 0)
            below = thing if thing and (thing.over or thing.climb) else None
            jumps = thing and thing.jump
            if begin and (lane != begin[0] or below is not begin[1] or jumps):
                lines.append(self.line(*begin, i))
                begin = None
            if jumps or letter in "LMR" or apart and letter in "lmr<>":
                self.sing(lines, landed, leads_on=jumps or letter in "LMR")
                lines, apart = [], False
            apart = apart or letter == "." and not change
            if jumps:
                landed = place + LANDED
                self.add("coins", {"position": [LANES[lane], 0, place], "TrackObject": {}, "CoinJumpCurve": dict(ARC)})
            elif lane >= 0 and not begin:
                begin = lane, below, i, shift
            if letter in "LMR":
                self.add("coins", {"position": [LANES["LMR".find(letter)], 0, i * CELL], "TrackObject": {}, "CoinJumpCurve": dict(SHOES_ARC)})
            if letter in "<>" and not change:
                lines.append(Line(LANES[at], 0, i * CELL, 36, yaw=33.7 if letter == ">" else -33.7))
                at, change = at + (1 if letter == ">" else -1), 3
        self.sing(lines, landed)

    def sing(self, lines, landed, leads_on=False):
        """Lays the coins of these lines in one even row that sounds the melody, which ends with it or with the arc that it `leads_on` to.

        What comes before the whole of it is its beginning, whose first note may be held to end on the chord. Who still flies misses the
        first coins behind an arc, so none of these has to begin it.
        """
        if not lines:
            return
        count = math.ceil(sum(line.length for line in lines) / SPACING)
        missed = min(max(math.ceil((landed - lines[0].z) / SPACING), 0), count)
        notes = count - missed + (NOTES_OF_ARC if leads_on else 0)
        before = notes % MELODY
        rests = {*range(missed + 1), *range(missed + before, count, MELODY)}
        if before in BESIDE and not (leads_on and notes < MELODY):
            rests.add(missed + 1)
        place, done = 0, 0                               # of the next coin along its line, and how many there were
        for line in lines:
            while place < line.length:
                alike = 1
                while place + alike * SPACING < line.length and (done + alike in rests) == (done in rests):
                    alike += 1
                self.add("coins", line.coins(place, alike, 0 if done in rests else LIFT))
                place, done = place + alike * SPACING, done + alike
            place -= line.length

    def is_alone(self, lane, i):
        """Whether something near there wants to be seen from afar."""
        return any(self.standing[lane].get(near, (GAP,))[0].alone > (near - i) * CELL for near in range(i, i + 20))

    def reward(self, way):
        """A place for a pickup where the coins have led, if nothing stands there."""
        lane, i = "lmr".find(way[-1:]), len(way) + 1
        around = range(i - 1, i + 2)
        is_free = not any(place in self.standing[lane] or self.rows[lane][place:place + 1] in SPOTS for place in around)
        if way and lane >= 0 and is_free and not self.is_alone(lane, i):
            self.spot("?", LANES[lane], 0, i * CELL)

    def token_spot(self, kind, template):
        """One place for a token, on a straight stretch of the coins: just behind it if that is free, else amid it."""
        taken = [each["position"] for each in self.objects.values() if each.get("template", "").startswith("run/")]
        stretches = sorted(re.finditer(r"l{3,}|m{3,}|r{3,}", self.way), key=lambda found: -len(found[0]))
        behind = [(found, found.end() + 1) for found in stretches if (self.way + "..")[found.end():].startswith("..")]
        amid = [(found, i) for found in stretches for i in range(found.start() + 1, found.end())]
        for found, i in behind + amid:
            lane = "lmr".find(found[0][0])
            around = [self.standing[lane].get(near, (None,))[0] for near in range(i - 2, i + 3)]
            on_roof = i < found.end() and all(thing and thing.over and thing.over == around[0].over for thing in around)
            on_ground = not any(around) and "~" not in self.rows[lane][max(i - 3, 0):i + 3]
            z = i * CELL + (5 if i < found.end() else 0)
            is_apart = all(x != LANES[lane] or abs(at - z) >= 40 for x, _, at in taken)
            if (on_roof or on_ground) and is_apart and not self.is_alone(lane, i) and 7 <= i < len(self.rows[lane]) - 1:
                return self.add(kind, {"template": template, "position": [LANES[lane], around[0].over if on_roof else 0, z]})

    def line(self, lane, below, start, shift, end):
        x, z, length = LANES[lane], start * CELL + shift, (end - start) * CELL
        return Line(x, 3, z, length, pitch=-below.climb) if below and below.climb else Line(x, below.over if below else 0, z, length)


def mirrored(rows, way):
    return rows[::-1], way.translate(str.maketrans("<>lrLR", "><rlRL"))
