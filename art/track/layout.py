"""Reads the picture of a piece of street: a line for each lane, with a letter for each 10 units, and one for the coins.

    left    ....h.........t.....w.........
    middle  .......r....w......h..........
    right   .........x..?.............g...
    coins   ..mmmmmmmmmmmmmmmmm>>>rrrrr...

In a lane:
- A letter from things.THINGS is an obstacle or another thing. The letters after it stay empty for the length of the
  thing.
- A character from things.SPOTS is a place for something to collect, such as "?" for a pickup.
- "~" is open water.
- "^" is a line of coins as high as the top of a launch pad's jump.

The line for the coins shows players a way through:
- l, m and r put coins into the left, middle or right lane, on the ground or on top of whatever stands there. Over an
  obstacle that has to be jumped, the coins form an arc.
- ">" and "<" lead the coins into the next lane on the right or left, within three letters.
- L, M and R put an arc of coins there that takes a jump in super shoes.

If no lane has a "?", the place for a pickup is where the coins end. Places for the tokens of the season and of a
collection are found automatically.
"""
import math
import re
from typing import NamedTuple

from things import SPOTS, THINGS, Thing

CELL, LANES = 10, (-20, 0, 20)
GAP = Thing("", jump=True)
VARIANTS = {"x": "xzxyx", "g": "gglg"}       # "x" and "g" stand for one of these, depending on their position
ARC = {"curveOffset": .5, "beginRatio": .14, "endRatio": .9}
SHOES_ARC = {"curveOffset": .5, "beginRatio": .12, "endRatio": .76, "superSneakers": True}
HIGH = 77                                    # the height of coins at the top of a launch pad's jump
SPACING = 15                                 # from coin to coin
LANDED = 80                                  # the fastest runner lands this far past an obstacle

# Coins play a melody (see docs/sound.md): a coin that lies flat plays its first note, and a coin that hangs LIFT higher
# plays the next one. The melody has MELODY notes. A row that ends after one of the numbers in OFF_CHORD ends on a note
# outside the chord.
LIFT, MELODY, OFF_CHORD = .2, 17, (2, 5, 7, 10, 12, 14, 16)
NOTES_OF_ARC = 8                             # roughly: the faster the run, the more coins an arc has


class Line(NamedTuple):
    """A straight line of coins."""
    x: float
    y: float
    z: float
    length: float
    pitch: float = 0
    yaw: float = 0

    def coins(self, start=0, count=0, lift=0):
        """Returns an object with `count` coins, or all if that is 0. The first one is `start` units along the line."""
        pitch, yaw = math.radians(self.pitch), math.radians(self.yaw)
        ahead = math.sin(yaw), -math.sin(pitch), math.cos(pitch) * math.cos(yaw)
        result = {"position": [round(origin + start * direction, 1) for origin, direction in zip((self.x, self.y + lift, self.z), ahead)]}
        if self.pitch or self.yaw:
            result["rotation"] = [self.pitch, self.yaw, 0]
        return result | {"TrackObject": {}, "CoinLine": count * SPACING or self.length}


class Layout:
    """The things and coins of one piece, as objects.

    `look` is the look of its city, and `to` the city to which its portal leads. `height` returns the height of the
    ground at a distance along the piece. A `plain` piece has exactly what is drawn: no varying obstacles, and no added
    place for a pickup.
    """

    def __init__(self, look, rows, coins, height, to="", plain=False):
        self.variants = {} if plain else VARIANTS
        self.city, self.to, self.height, self.objects, self.count = look.kit, to, height, {}, {}
        self.things = THINGS | look.own_things
        self.templates, self.checkpoints = {}, []
        self.standing = [self.lane(x, row) for x, row in zip(LANES, rows)]  # by lane and index: thing, its z, shift
        for lane, row in enumerate(rows):
            taken = [i for i in range(len(row)) if row[i] in SPOTS or coins[i:i + 1] == "lmr"[lane]]
            if any(self.must_stay_clear(lane, i) for i in taken):
                raise ValueError(f"this stands in front of something, which would be seen too late: {row} {coins}")
        self.rows, self.coins = rows, coins
        self.lay_coins(coins + ".")
        if not plain and "?" not in "".join(rows):
            self.pickup_spot(coins.rstrip("."))

    def add(self, kind, thing):
        self.count[kind] = self.count.get(kind, -1) + 1
        x, y, z = thing["position"]
        thing["position"] = [x, round(y + self.height(z), 1), z]
        self.objects[f"{kind}{self.count[kind]}"] = thing

    def spot(self, letter, x, y, z):
        self.add(SPOTS[letter].split("/")[-1].lower(), {"template": SPOTS[letter], "position": [x, y, z]})

    def lane(self, x, row):
        standing, end, shift, gap = {}, 0, 0, 0          # `shift` makes room between vehicles in a row
        for i, letter in enumerate(row):
            if letter in SPOTS:
                self.spot(letter, x, standing[i][0].top if i in standing else 0, i * CELL + 5)
            if letter == "^":
                self.add("coins", Line(x, HIGH, i * CELL, 100).coins())
            if letter == "~" and row[i:i + 2] == "~~" and i % 4 == 1 and "_" not in row[max(i - 11, 0):i]:
                standing[i + 1] = GAP, (i + 1) * CELL, 0
            if letter in ".~^" or letter in SPOTS:
                continue
            if i < end:
                raise ValueError(f"{letter} overlaps another thing: {row}")
            if letter not in self.things:
                raise ValueError(f"there is no thing for the letter {letter} in art/track/things.py: {row}")
            thing = self.things[self.variants[letter][i % len(self.variants[letter])] if letter in self.variants else letter]
            shift = shift + gap if i == end else 0
            gap = 2 if thing.length >= 40 and not thing.slope else 0
            z = i * CELL + shift
            origin_z = round(z + thing.length - (thing.back or thing.length / 2) if thing.length else z + 5 + thing.shift, 1)
            path, self.templates[path] = thing.template(self.city, x // 20, self.to)
            self.add(path.split("/")[-1], {"template": path, "position": [x, 0, origin_z]})
            if thing.checkpoint:
                self.checkpoints.append(origin_z + 20)
            for k in range(max(thing.length // CELL, 1)):
                standing[i + k] = thing, origin_z, shift
            end = i + thing.length // CELL if thing.length else 0
        return standing

    def lay_coins(self, coins):
        """Lays straight lines and arcs of coins, as the letters in `coins` say."""
        current = None                                   # the present line: lane, thing below it, first letter, shift
        last_lane, change = 0, 0                         # the lane of the last coins; letters left of a change of lane
        lines, has_gap, landed = [], False, 0            # lines in a row; a gap follows them; where the last arc lands
        for i, letter in enumerate(coins):
            lane = "lmr".find(letter)
            last_lane, change = lane if lane >= 0 else last_lane, max(change - 1, 0)
            thing, origin_z, shift = self.standing[lane].get(i, (None, 0, 0)) if lane >= 0 else (None, 0, 0)
            below = thing if thing and (thing.top or thing.slope) else None
            jumps = thing and thing.jump
            if current and (lane != current[0] or below is not current[1] or jumps):
                lines.append(self.line(*current, i))
                current = None
            if jumps or letter in "LMR" or has_gap and letter in "lmr<>":
                self.lay_melody(lines, landed, leads_on=jumps or letter in "LMR")
                lines, has_gap = [], False
            has_gap = has_gap or letter == "." and not change
            if jumps:
                landed = origin_z + LANDED
                self.add("coins", {"position": [LANES[lane], 0, origin_z], "TrackObject": {}, "CoinJumpCurve": dict(ARC)})
            elif lane >= 0 and not current:
                current = lane, below, i, shift
            if letter in "LMR":
                self.add("coins", {"position": [LANES["LMR".find(letter)], 0, i * CELL], "TrackObject": {}, "CoinJumpCurve": dict(SHOES_ARC)})
            if letter in "<>" and not change:
                lines.append(Line(LANES[last_lane], 0, i * CELL, 36, yaw=33.7 if letter == ">" else -33.7))
                last_lane, change = last_lane + (1 if letter == ">" else -1), 3
        self.lay_melody(lines, landed)

    def lay_melody(self, lines, landed, leads_on=False):
        """Lays the coins of these lines as one evenly spaced row that plays the melody.

        The melody ends with the last coin. If the row leads on to an arc (`leads_on`), it ends with the arc. Coins that
        are left over come first and play the beginning of the melody. Its first note is repeated if they would
        otherwise end outside the chord. A runner who is still in the air misses the first coins after an arc, so the
        melody only begins after them.
        """
        if not lines:
            return
        count = math.ceil(sum(line.length for line in lines) / SPACING)
        missed = min(max(math.ceil((landed - lines[0].z) / SPACING), 0), count)
        notes = count - missed + (NOTES_OF_ARC if leads_on else 0)
        extra = notes % MELODY
        low = {*range(missed + 1), *range(missed + extra, count, MELODY)}
        if extra in OFF_CHORD and not (leads_on and notes < MELODY):
            low.add(missed + 1)
        position, done = 0, 0                            # the next coin's position on its line; how many coins are done
        for line in lines:
            while position < line.length:
                run = 1
                while position + run * SPACING < line.length and (done + run in low) == (done in low):
                    run += 1
                self.add("coins", line.coins(position, run, 0 if done in low else LIFT))
                position, done = position + run * SPACING, done + run
            position -= line.length

    def must_stay_clear(self, lane, i):
        """Whether this letter has to stay empty, since something ahead in this lane has to be visible from afar."""
        return any(self.standing[lane].get(near, (GAP,))[0].clear_distance > (near - i) * CELL for near in range(i, i + 20))

    def pickup_spot(self, coins):
        """Adds a place for a pickup where the coins end, if there is room."""
        lane, i = "lmr".find(coins[-1:]), len(coins) + 1
        around = range(i - 1, i + 2)
        is_free = not any(near in self.standing[lane] or self.rows[lane][near:near + 1] in SPOTS for near in around)
        if coins and lane >= 0 and is_free and not self.must_stay_clear(lane, i):
            self.spot("?", LANES[lane], 0, i * CELL)

    def token_spot(self, kind, template):
        """Adds a place for a token: right after a straight stretch of coins if there is room, otherwise within it."""
        taken = [each["position"] for each in self.objects.values() if each.get("template", "").startswith("run/")]
        stretches = sorted(re.finditer(r"l{3,}|m{3,}|r{3,}", self.coins), key=lambda found: -len(found[0]))
        behind = [(found, found.end() + 1) for found in stretches if (self.coins + "..")[found.end():].startswith("..")]
        amid = [(found, i) for found in stretches for i in range(found.start() + 1, found.end())]
        for found, i in behind + amid:
            lane = "lmr".find(found[0][0])
            around = [self.standing[lane].get(near, (None,))[0] for near in range(i - 2, i + 3)]
            on_roof = i < found.end() and all(thing and thing.top and thing.top == around[0].top for thing in around)
            on_ground = not any(around) and "~" not in self.rows[lane][max(i - 3, 0):i + 3]
            z = i * CELL + (5 if i < found.end() else 0)
            is_apart = all(x != LANES[lane] or abs(at - z) >= 40 for x, _, at in taken)
            if (on_roof or on_ground) and is_apart and not self.must_stay_clear(lane, i) and 7 <= i < len(self.rows[lane]) - 1:
                return self.add(kind, {"template": template, "position": [LANES[lane], around[0].top if on_roof else 0, z]})

    def line(self, lane, below, start, shift, end):
        x, z, length = LANES[lane], start * CELL + shift, (end - start) * CELL
        return Line(x, 3, z, length, pitch=-below.slope) if below and below.slope else Line(x, below.top if below else 0, z, length)


def mirrored(rows, coins):
    return rows[::-1], coins.translate(str.maketrans("<>lrLR", "><rlRL"))
