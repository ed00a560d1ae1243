"""The pieces that every city has in its own look: where a runner arrives, portals, chests, and what lies below a flight."""

from things import THINGS

FAR, FARTHER = 25000, 50000                  # of the run's way: the first lessons end, and what is hard comes in two steps
FLIGHT = 7200                                # longer than the longest one: a head start of 14 seconds at 500
FLIGHT_PIECE = 400
# Where nothing may stand for long, easy rows follow. Each leaves a lane free: missions ask for runs without a jump or a roll.
EASY = "...h........x...", "...x............", "............g..."


def arrivals(*records):
    """A city begins with one of these, and nothing else admits z 0.

    Whoever comes through a portal stands at 250, so they hold no obstacle from there to 560. Then it begins easily.
    """
    return [dict(record, zMaximum=1, rows=[row.ljust(56, ".") + easy for row, easy in zip(record["rows"], EASY)]) for record in records]


def later(records):
    return [{"zMinimum": 1} | record for record in records]


def portal(to):
    """In an outer lane, with coins that lead there; the middle one passes by."""
    return dict(name=f"To{to}", trackPieceType="CityTransition", probability=3, rows=[
        "......................O.........",
        "....................g...........",
        "..........h...................?."],
        way="....mmmm<<<llllllllll...........")


def chest(name, **more):
    """Nothing stands before it or in its lane: it is seen from afar and reached at every speed."""
    return dict(name=name, trackPieceType="Chest", rows=[
        "......x.................x...........g...",
        "..................!...........?.....h...",
        "......x.................x..............."],
        way="....mmmmmmmmmmmm.....mmmmmmm....", **more)


def flight(look):
    """The street below a flight and the pieces on which it ends. The fall begins up to 100 before those: they are free but for an easy row at their end."""
    def below(i):
        seen = look.parked[i % len(look.parked)]
        parked = {f"parked{k}": {"template": f"models/things/{model}", "position": [(i + k) % 3 * 20 - 20, 0, 50 + k * 80]}
                  for k, model in enumerate(seen)}
        return dict(name=f"Flight{i + 1}", trackPieceType="Jetpack", once=True, rows=["." * (FLIGHT_PIECE // 10)] * 3, also=parked)

    def landing(name, way, row):
        return dict(name=name, trackPieceType="Jetpacklanding", once=True, rows=["." * 41 + easy + "." * 6 for easy in row], way=way)
    return [*map(below, range(FLIGHT // FLIGHT_PIECE)),
            landing("Touchdown", "....................mmmmmmmmmmm>>>rrrrrrrrrrr", "hx."),
            landing("HappyLanding", "....................mmmmm<<<lllllllllllllllll", ".xg")]


# ---------------------------------------------------------------- for runs that last

def dance(name, steps, way, every=10, zMinimum=FAR, **more):
    """A row across all lanes every tenth letter, for those who know each thing by now: at top speed that is a move in 0.45 s.

    `steps` has a word for each row, with a letter for each lane. `way` has the lane of the coins there, or "." for none.
    """
    first, words = 6, steps.split()
    length = first + every * len(words)
    rows, coins = [["."] * length for _ in range(3)], ["."] * length
    for i, word in enumerate(words):
        for row, letter in zip(rows, word):
            row[first + i * every] = letter
    for i, (lane, word) in enumerate(zip(way, words)):
        at, letter = first + i * every, word["lmr".find(lane)]
        reach = 0 if letter in THINGS and THINGS[letter].jump else 3         # over it they fly by themselves
        if lane != ".":
            coins[at - reach:at + reach + 1] = lane * (2 * reach + 1)
    return dict(name=name, rows=["".join(row) for row in rows], way="".join(coins), zMinimum=zMinimum, **{"probability": 3, **more})


def corridor(name, left, middle, right, zMinimum=FAR, **more):
    """The middle lane between long things, with four others to jump over and to roll under in turn.

    Behind the last one there is room to stand up: the next piece may begin with something to roll under.
    """
    walls = ["." * 6 + "".join(letter.ljust(THINGS[letter].length // 10, ".") for letter in side) for side in (left, right)]
    row = "." * 8 + "".join(letter.ljust(10, ".") for letter in middle)
    return dict(name=name, rows=[walls[0], row, walls[1]], way="..mmmm........mmmmmmmm......m...........", zMinimum=zMinimum,
                **{"probability": 3, **more})


# ---------------------------------------------------------------- other ways to move, for any street

def pogo(name, rows, **more):
    """The bounce is 800 long and ends at 900; the street is free from there to where the fastest runner has come down, and farther."""
    start = ["..........P.....", "................", "................"]
    return dict(name=name, rows=[(first + row).ljust(128, ".") for first, row in zip(start, rows)],
                way="...lllllll" + "." * 98 + "mmmmmmmmmmmmmmmm", **{"zMinimum": 900, **more})


def strip(name, rows, last="x", **more):
    """A dash goes through everything, and may end anywhere from 280 to 500, in any lane. So from the start of the strip up to there, only
    harmless things may stand on the street. The coins lead aside and back there, or a runner who missed the strip would have nothing to
    do for two seconds. After that, something stands in each lane: a hurdle, a gate with room to stand up behind it, and `last`."""
    lane = next(i for i, row in enumerate(rows) if "S" in row)
    harmful = {letter for row in rows for letter in row[rows[lane].index("S"):]} - set(".S123")
    if harmful:
        raise ValueError(f"{name}: a runner who dashes would run through {', '.join(sorted(harmful))} like a ghost")
    ends = {lane: "h........", (lane + 1) % 3: "g........", (lane + 2) % 3: f".......{last}."}
    rows = [row + "." * 31 + ends[i] for i, row in enumerate(rows)]
    away, back, beside = (">", "<", lane + 1) if lane == 0 else ("<", ">", lane - 1)
    way = "." * 12 + "lmr"[lane] * 18 + away * 3 + "lmr"[beside] * 6 + back * 3 + "lmr"[lane] * 10
    return dict(name=name, rows=rows, way=way, **{"zMinimum": 600, **more})
