"""The old town in winter: its houses in other paint, firs and stalls on the pavements, and snow in the air."""
from dataclasses import replace

import shared_pieces
import start

NAME = "Winter"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 2, "lockedTaskSet": 15, "distort": [0, -1.6, 0, 0], "allowSnow": True,
    "fogGradientTop": "B9C3EC", "fogGradientBottom": "E6E4F6", "fogSilhouetteColor": "E6E4F6",
    "minLength": 3000, "minIntervalLength": 2200, "maxIntervalLength": 4200,
    "levelCityIcon": "city_winter", "cityImage": "pictures/city_winter",
    "subScenes": [{"mainMusic": "city", "minLength": -1, "maxLength": -1, "allowCityEnd": True, "allowFlypack": True, "order": 0}]}
LIGHT = {"ramp": ["C9CBF0", "B4B8E4", "F6F2FA", "FFFFFF"], "crease": "5A5FA8", "fog": [110, 720], "zenith": [0.6, 0.72, 0.95, 1]}
FIR, STALL, SNOWMAN, SLEDGE = (f"winter/{name}" for name in ("fir", "stall", "snowman", "sledge"))
LOOK = replace(start.LOOK, material="winter", across=(("winter/garland", 14), ("start/lanterns", 14)), kerbs={
    "street": ("lamp", FIR, "bench", SNOWMAN, "lamp", STALL, "post_box", FIR, "lamp", SLEDGE, FIR),
    "market": (STALL, FIR, "lamp", STALL, SNOWMAN, STALL, "lamp", SLEDGE, STALL),
    "park": (FIR, "tree", SNOWMAN, FIR, "lamp", SLEDGE, FIR, "bench", "tree_2"),
    "corso": ("lamp", FIR, "lamp", FIR, "advertising", FIR),
    "cafes": (STALL, "bench", "lamp", FIR, STALL, SNOWMAN, "lamp", "post_box")})

# `rows` draws the lanes from left to right, and `coins` the coins. Each letter is 10 units long; layout.py explains them.
GATES = shared_pieces.arrivals(
    dict(name="FirstSnow", side="park", rows=[
        "..................@..................",
        "....................................1",
        "..................h.................."],
        coins="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmm....<<<lllll>>>mmm"),
    dict(name="Advent", side="market", rows=[
        "......................................",
        "..................c..................8",
        "......................................"],
        coins="....mmmmmmm.......m........mmmmmmmm..........mmmmmm"))

OWN = [
    dict(name="Snowmen", zMaximum=shared_pieces.HARD_FROM, side="park", probability=2, rows=[
        "......@.................@.......",
        "...............@................",
        "......h.................@......."],
        coins="..mmmmmmmm<<<lllll>>>mmmmmmmm..."),
    dict(name="WinterMarket", side="market", probability=2, rows=[
        "........c...................@...........b...",
        "........@...................*...............",
        "........c...................z...........@..."],
        coins="..l.....l........>>>............mmmmmmmmm..."),
    dict(name="SnowPlough", probability=2, rows=[
        "........B...........................",
        "..........L.............@...........",
        "......@.......A....................."],
        coins="..mmm.....m.....mm<<<llllllllll....."),
    dict(name="SnowedIn", probability=2, rows=[
        "......a.......@.........D.......",
        "..............g.................",
        "......k.............@..........."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmm..."),
    shared_pieces.speed_strip("BlackIce", [
        ".....@......1.........2.....",
        "......S.......1...1.....1...",
        ".....h........2.......1....."], last="@", side="park", probability=2),
    dict(name="SkiJump", side="park", probability=2, rows=[
        "..............@.......^.......h.........................",
        "........J.........@.....@.....@.........................",
        ".................g....^........h........................"],
        coins="..mmmmm..........................................mmmmm.."),
]
BORROWED = ("BusStop", "Roof", "Delivery", "Gorge", "LongTrain", "Oncoming", "TwoBuses", "CatStreet", "MorningTraffic", "TramStop",
            "LevelCrossing", "RoadWorks", "HighRoad", "LongWall", "PogoLane", "PayDay")
PIECES = [*GATES, *shared_pieces.not_first([*OWN, *(piece for piece in start.STREET if piece["name"] in BORROWED)]), shared_pieces.chest("Stocking", side="corso")]

# Late in a run, no lane stays free for long, and players have to alternate between two moves.
LATE = [
    *(piece for piece in start.LATE_STREET if piece["name"] in (
        "Polka", "WashingWeek", "Carousel", "Canyon", "TarantellaStreet", "DoubleStitch", "NoEncore")),
    shared_pieces.obstacle_rows("SnowballFight", "@.@ hhh .@@ hhh @.@", "mmll.", side="park"),  # change lane, jump
    shared_pieces.obstacle_rows("IceSkaters", "lll hhh lll uuu ggg", "mmmmm"),                  # roll, jump
    shared_pieces.obstacle_rows("ChristmasRush", "c@l l@c c@g g@c", "llrr", side="market"),     # the middle is snowed in
    # even later
    shared_pieces.obstacle_rows("Avalanche", "@@. ggg @.@ hhh .@@ ggg", "rrmmll", 9, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("Quadrille", "@.@ hhh .@@ lll @.@ ggg", "mmllmm", 10, shared_pieces.HARDER_FROM, side="park"),
    shared_pieces.obstacle_rows("MidnightMass", "lc@ @lc @cl cl@", "mmmm", 9, shared_pieces.HARDER_FROM, side="market"),
]
