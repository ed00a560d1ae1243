"""Pieces that every city has, in its own look: arrivals, portals, chests, flights, and pieces for late in a run."""

from things import THINGS

HARD_FROM, HARDER_FROM = 25000, 50000        # the distances in a run at which hard pieces begin; easy ones end at FAR
FLIGHT = 7200                                # longer than the longest flight: a head start of 14 seconds at speed 500
FLIGHT_PIECE = 400
# Easy rows that follow a long empty stretch, by lane. Each row leaves a lane free, because some missions ask for runs
# without a jump or a roll.
EASY = "...h........x...", "...x............", "............g..."


def arrivals(*records):
    """Returns pieces with which a city begins. `not_first` keeps all other pieces from coming first.

    A runner who comes through a portal starts at 250, so there are no obstacles from there to 560. Easy rows follow.
    """
    return [dict(record, zMaximum=1, rows=[row.ljust(56, ".") + easy for row, easy in zip(record["rows"], EASY)]) for record in records]


def not_first(records):
    return [{"zMinimum": 1} | record for record in records]


def portal(to):
    """A portal in an outer lane, with coins that lead to it. Runners in the other lanes pass it."""
    return dict(name=f"To{to}", trackPieceType="CityTransition", probability=3, rows=[
        "......................O.........",
        "....................g...........",
        "..........h...................?."],
        coins="....mmmm<<<llllllllll...........")


def chest(name, **more):
    """A chest. Nothing is in front of it, so players see it from afar and can reach it at any speed."""
    return dict(name=name, trackPieceType="Chest", rows=[
        "......x.................x...........g...",
        "..................!...........?.....h...",
        "......x.................x..............."],
        coins="....mmmmmmmmmmmm.....mmmmmmm....", **more)


def flight(look):
    """Returns the pieces below a flight, and the landing pieces on which it ends.

    The runner begins to fall up to 100 units before a landing piece. That piece is empty except for an easy row at its
    end.
    """
    def below(i):
        models = look.parked[i % len(look.parked)]
        parked = {f"parked{k}": {"template": f"models/things/{model}", "position": [(i + k) % 3 * 20 - 20, 0, 50 + k * 80]}
                  for k, model in enumerate(models)}
        return dict(name=f"Flight{i + 1}", trackPieceType="Jetpack", fixed=True, rows=["." * (FLIGHT_PIECE // 10)] * 3, also=parked)

    def landing(name, coins, row):
        return dict(name=name, trackPieceType="Jetpacklanding", fixed=True, rows=["." * 41 + easy + "." * 6 for easy in row], coins=coins)
    return [*map(below, range(FLIGHT // FLIGHT_PIECE)),
            landing("Touchdown", "....................mmmmmmmmmmm>>>rrrrrrrrrrr", "hx."),
            landing("HappyLanding", "....................mmmmm<<<lllllllllllllllll", ".xg")]


# ---------------------------------------------------------------- for runs that last

def obstacle_rows(name, steps, coin_lanes, every=10, zMinimum=HARD_FROM, **more):
    """A piece with a row of things across all lanes every ten letters. At top speed, that is a move every 0.45 s.

    `steps` has a word for each row, with a letter for each lane. `coin_lanes` has a letter for each row: the lane of the
    coins there, or "." for none.
    """
    first, words = 6, steps.split()
    length = first + every * len(words)
    rows, coins = [["."] * length for _ in range(3)], ["."] * length
    for i, word in enumerate(words):
        for row, letter in zip(rows, word):
            row[first + i * every] = letter
    for i, (lane, word) in enumerate(zip(coin_lanes, words)):
        index, letter = first + i * every, word["lmr".find(lane)]
        reach = 0 if letter in THINGS and THINGS[letter].jump else 3         # one letter makes an arc over a jump
        if lane != ".":
            coins[index - reach:index + reach + 1] = lane * (2 * reach + 1)
    return dict(name=name, rows=["".join(row) for row in rows], coins="".join(coins), zMinimum=zMinimum, **{"probability": 3, **more})


def corridor(name, left, middle, right, zMinimum=HARD_FROM, **more):
    """A middle lane between long vehicles, in which players jump and roll in turn.

    After the last obstacle there is room to stand up, because the next piece may begin with something to roll under.
    """
    walls = ["." * 6 + "".join(letter.ljust(THINGS[letter].length // 10, ".") for letter in side) for side in (left, right)]
    row = "." * 8 + "".join(letter.ljust(10, ".") for letter in middle)
    return dict(name=name, rows=[walls[0], row, walls[1]], coins="..mmmm........mmmmmmmm......m...........", zMinimum=zMinimum,
                **{"probability": 3, **more})


# ---------------------------------------------------------------- other ways to move, for any street

def pogo(name, rows, **more):
    """A pogo stick. Its bounce is 800 long and ends at 900. After that, the street is free for long enough to land."""
    start = ["..........P.....", "................", "................"]
    return dict(name=name, rows=[(first + row).ljust(128, ".") for first, row in zip(start, rows)],
                coins="...lllllll" + "." * 98 + "mmmmmmmmmmmmmmmm", **{"zMinimum": 900, **more})


def speed_strip(name, rows, last="x", **more):
    """A speed strip. On it, the runner dashes through everything, and the dash may end anywhere from 280 to 500, in any
    lane.

    So from the strip up to there, only harmless things may stand on the street. The coins lead to the next lane and
    back there, or a runner who missed the strip would have nothing to do for two seconds. After that, each lane has an
    obstacle: a hurdle, a gate with room to stand up after it, and `last`.
    """
    lane = next(i for i, row in enumerate(rows) if "S" in row)
    harmful = {letter for row in rows for letter in row[rows[lane].index("S"):]} - set(".S123")
    if harmful:
        raise ValueError(f"{name}: a runner who dashes would run through {', '.join(sorted(harmful))} like a ghost")
    endings = {lane: "h........", (lane + 1) % 3: "g........", (lane + 2) % 3: f".......{last}."}
    rows = [row + "." * 31 + endings[i] for i, row in enumerate(rows)]
    out, back, beside = (">", "<", lane + 1) if lane == 0 else ("<", ">", lane - 1)
    coins = "." * 12 + "lmr"[lane] * 18 + out * 3 + "lmr"[beside] * 6 + back * 3 + "lmr"[lane] * 10
    return dict(name=name, rows=rows, coins=coins, **{"zMinimum": 600, **more})
