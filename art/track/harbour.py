"""The harbour at night: the lagoon's houses with their lights on, cranes, cargo and ships."""
from dataclasses import replace

import shared_pieces
import water

NAME = "Harbour"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 4, "lockedTaskSet": 25, "distort": [0, -1.6, 0, 0], "allowWaterPs": True,
    "fogGradientTop": "27397E", "fogGradientBottom": "4A62A8", "fogSilhouetteColor": "4A62A8",
    "minLength": 3000, "minIntervalLength": 2200, "maxIntervalLength": 4200,
    "levelCityIcon": "city_harbour", "cityImage": "pictures/city_harbour",
    "subScenes": [{"mainMusic": "canal", "minLength": -1, "maxLength": -1, "allowCityEnd": True, "allowFlypack": True, "order": 0}]}
LIGHT = {"ramp": ["8F96D8", "7C82C8", "D9D8F4", "F2EAF0"], "crease": "262A66", "fog": [130, 720], "zenith": [0.45, 0.42, 0.55, 1]}
CRANE, CARGO, TUG, BEACON = (f"harbour/{name}" for name in ("crane", "cargo", "tug", "beacon"))
LOOK = replace(water.LOOK, material="harbour", step=40, kerb_x=33, across=(("harbour/gantry", 0), ("start/lanterns", 14)), kerbs={
    "canal": (BEACON, TUG, "mooring", CRANE, BEACON, CARGO, "mooring_2", "boat_2", "buoy"),
    "harbour": (CRANE, CARGO, BEACON, TUG, CARGO, "mooring", BEACON, TUG),
    "garden": (BEACON, "boat", "buoy", BEACON, "swan", "mooring", TUG, "mooring_2")})

# `rows` draws the lanes from left to right, and `coins` the coins. Each letter is 10 units long; layout.py explains them.
GANGWAYS = shared_pieces.arrivals(
    dict(name="Gangway", side="harbour", rows=[
        "..................&..................",
        "....................................2",
        "..................c.................."],
        coins="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmm....>>>rrrrr<<<mmm"),
    dict(name="Moonlight", rows=[
        "......................................",
        "..................c..................8",
        "......................................"],
        coins="....mmmmmmm.......m........mmmmmmmm..........mmmmmm"))

OWN = [
    dict(name="Cargo", zMaximum=shared_pieces.HARD_FROM, side="harbour", probability=2, rows=[
        "......&.................&.......",
        "...............&................",
        "......c.................&......."],
        coins="..mmmmmmmm<<<lllll>>>mmmmmmmm..."),
    dict(name="Customs", side="harbour", probability=2, rows=[
        ".........b............&.............g...",
        ".........&............b.................",
        ".........g............D.............&..."],
        coins="..llllllllll>>>...........mmmmmmmmmmm..."),
    dict(name="DockRailway", side="harbour", probability=2, rows=[
        ".....r....v.....q.....v...?.........",
        "............&...........c...........",
        "........E..........................."],
        coins="..lllllllllllllllllllllll..........."),
    dict(name="NightShift", probability=2, rows=[
        "........V...........................",
        "..........c.............&...........",
        "......&.......A....................."],
        coins="..mmm.....m.....mm<<<llllllllll....."),
    dict(name="DryDock", side="harbour", probability=2, rows=[
        "........~~~~............&.......",
        "........~~~~....................",
        "........&...........~~~~........"],
        coins="..m.......m.......mmmmmmmmmm...."),
]
BORROWED = ("Houseboats", "OverTheBoats", "FishMarket", "Regatta", "Nets", "Cats", "Convoy", "FerryCrossing", "Snappers", "Lock", "UpOnDeck",
            "QuayWall", "Springboard", "PogoPier", "Slipway", "Stones", "Pier", "Float", "Ferryman")
PIECES = [*GANGWAYS, *shared_pieces.not_first([*OWN, *(piece for piece in water.CANALS + water.LAGOON if piece["name"] in BORROWED)]),
          shared_pieces.chest("Contraband", side="harbour")]

# Late in a run, no lane stays free for long, and players have to alternate between two moves.
LATE = [
    *(piece for piece in water.LATE_CANALS + water.LATE_LAGOON if piece["name"] in (
        "MooringLines", "LowTide", "NarrowCanal", "Planks", "Carnival", "HighWater", "HighSeas")),
    shared_pieces.obstacle_rows("CraneDance", "&.& ccc .&& bbb &.&", "mmllm", side="harbour"),
    shared_pieces.obstacle_rows("ShipsBells", "ccc bbb ccc lll ccc", "mmmmm"),
    shared_pieces.obstacle_rows("Smugglers", "c&l l&c c&g g&c", "llrr"),
    # even later
    shared_pieces.obstacle_rows("StormWarning", "&&. bbb &.& ccc .&& lll", "rrmmll", 9, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("NightBoat", "&.& .&& ggg &.& &&. ccc", "mllmrr", 9, shared_pieces.HARDER_FROM, side="harbour"),
    shared_pieces.obstacle_rows("FoulBerth", "lc& &lc &cl cl&", "mmmm", 9, shared_pieces.HARDER_FROM, side="harbour"),
]
