"""The world of Rush hour: the great station. Its pieces are short and dense, and the express is coming."""
import shared_pieces
from street import Look
from things import WAGONS, Thing, moving, with_models

NAME = "CrazyRunner"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 5, "lockedTaskSet": -1, "distort": [0, -1.6, 0, 0],
    "fogGradientTop": "1F7F78", "fogGradientBottom": "52B596", "fogSilhouetteColor": "52B596",
    "minLength": 3000, "minIntervalLength": 2200, "maxIntervalLength": 4200,
    "subScenes": [{"mainMusic": "rush", "minLength": -1, "maxLength": -1, "allowFlypack": True, "order": 0}]}
LIGHT = {"ramp": ["B9C9B8", "9DB5AE", "FFE9C4", "FFF6DE"], "crease": "1F4F55", "fog": [140, 760], "zenith": [0.5, 0.6, 0.68, 1]}
LOOK = Look(
    kit="station", houses=6, x=50, kerb_x=39, step=27, outskirts=1, arch="rib",
    across=(("clocks", 0), ("departures", 0)), light="sunbeams",
    parked=(("train", "wagon"), ("wagon", "wagon", "train"), ("freight", "train")),
    own_things=with_models("station", h="suitcases", g="platform_sign", l="platform_sign", x="trolley", z="trolley", y="ticket_booth", t="engine")
    | {"T": Thing("station/express", 120, 100, make=lambda model: moving(model, WAGONS))},
    kerbs={"platform": ("globes", "crowd_0", "palm", "crowd_1", "globes", "luggage", "crowd_2", "palm", "crowd_0"),
           "crush": ("crowd_0", "crowd_1", "globes", "crowd_2", "luggage")})
# What stands on the stage around the runner, who is at the origin: model, x, y, z and rotation in degrees.
STAGE = (("stage/station_podium", 0, 0, -2, 0), ("stage/express", 20, 0, -92, 180), ("stage/wagon", 20, 0, -154, 180),
         ("great_clock", 0, -22, -150, 0), ("stage/luggage", -17, 0, -66, 200), ("crowd_1", -24, 0, -110, 20), ("palm", -14, 0, -170, 0))

# `rows` draws the lanes from left to right, and `coins` the coins. Each letter is 10 units long; layout.py explains them.
DOORS = shared_pieces.arrivals(
    dict(name="Concourse", side="crush", rows=[
        "..................x..................",
        "..............................3......",
        "..................h.................."],
        coins="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmm....<<<lllll>>>mmm"),
    dict(name="MindTheGap", rows=[
        "......................h...............",
        ".....................................8",
        "..................g..................."],
        coins="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm..........mmmmmm"))

HALL = [
    dict(name="Porters", side="crush", probability=2, rows=[
        "......x...............x.........",
        "..............x.................",
        "......h...............g.....x..."],
        coins="..mmmmmmm<<<llll>>>mmmmmmmmmm..."),
    dict(name="TicketHall", side="crush", rows=[
        "......y.............g.............y.........",
        "......g.............y.............g.........",
        "......y.............g.............y........."],
        coins="..mmmmmmmmmm<<<llllllll>>>mmmmmmmmmmmmmmm..."),
    dict(name="LeftBehind", rows=[
        "......h...........x...........h.....",
        "......h.......................h.....",
        "......x...........h...........x....."],
        coins="..m...m.......mmmmmmmmm.......m....."),
    dict(name="FirstArrival", probability=3, rows=[
        "......T.........................",
        "..........g...........h.........",
        "......x.........x.......g......."],
        coins="..mmmmmmmmmmmmm.......m........."),
    dict(name="ThroughTrain", probability=3, rows=[
        "......h...........g...........x.....",
        "........T...........................",
        "......g...........h...........g....."],
        coins="..rrrrrrrrr.......r.......rrrrrrr..."),
    dict(name="PlatformTwo", rows=[
        "......x...........g.............",
        "....n...................h.......",
        "......g...........x............."],
        coins="..mmmmmmmmmm............m......."),
    dict(name="Boarding", side="crush", probability=2, rows=[
        "......t.....w.....w.........",
        "........h.........g.........",
        "......x.......x.........x..."],
        coins="..mm....m......mmmmmmmmm...."),
    dict(name="Connection", probability=2, rows=[
        ".....r....w.....w...?...........",
        "........x.......t.....w.........",
        "......g.........h.........g....."],
        coins="..llllllllllllllllll............"),
    dict(name="Barriers", side="crush", rows=[
        "........g............b............g.........",
        "........b............h............b.........",
        "........g............b............g........."],
        coins="..mmmmmmmmmmmm.......m.......mmmmmmmmm......"),
    dict(name="PigeonPost", rows=[
        "......3.....x.........h.....",
        "......x.......3.......x.....",
        "..........3.....g..........."],
        coins="..rrrrrrrrrrrrrrrrrrrrrrrr.."),
    dict(name="SignalFailure", zMinimum=600, rows=[
        "......s.......x.........s.......",
        "..........*.............*.......",
        "......p.......s.........x......."],
        coins="..mmmmm.......mmmmmmm..........."),
    dict(name="Terminus", zMinimum=600, probability=2, rows=[
        "........E.......................",
        "......g...........h.............",
        "......x.....t.....w.........x..."],
        coins="..mmmmmmmmm.......m......mmmmm.."),
    dict(name="BothPlatforms", zMinimum=1200, probability=3, rows=[
        "........T...........................",
        "..........h...........g.............",
        "............T......................."],
        coins="..mmm.....m......mmmmmmmmmmmmmm....."),
    dict(name="Sleeper", zMinimum=900, rows=[
        "......t.....w.....w.....w.......",
        "........h.......g.......h.......",
        ".....r....w.....w.....w...$....."],
        coins="..rrrrrrrrrrrrrrrrrrrrrrrr......"),
    dict(name="WrongPlatform", zMinimum=1500, probability=2, rows=[
        "......t.....w.......................",
        "......x.....................x.......",
        "......................t.....w......."],
        coins="..rrrrrrr<<<mmmmmmmmm<<<llllllll...."),
    dict(name="Queue", side="crush", zMinimum=1500, rows=[
        "........F...w.....w.............",
        "........=.........g.............",
        "........F...t.....w............."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmm...."),
    dict(name="CloseCall", zMinimum=2000, probability=2, rows=[
        "..........t.....w.....w.................",
        "..............T.........................",
        "........h...........g...........h......."],
        coins="..r.....r.......rrrrrrrrr.......r......."),
    dict(name="FiveToTwelve", side="crush", zMinimum=2400, probability=2, rows=[
        "......x.............h...........x...........g.......",
        "......g.............x...........h...................",
        "......h.............g.......................x......."],
        coins="..mmmmmmmmmm>>>rrrrrrrrrrrrrrrrrrrr<<<mmmmmmmmm....."),
    dict(name="StationCat", zMinimum=900, rows=[
        "..........x...........g.....",
        "................C...........",
        "......y...............x....."],
        coins="......................mmmm.."),
    dict(name="Hoardings", zMinimum=900, rows=[
        "....W...........h...........................",
        "..............t.....w.......................",
        "..........g...........h....................."],
        coins="..llllll...........................lllllll.."),
    dict(name="OverTheExpress", zMinimum=600, rows=[
        "..............x.......^.......h.........................",
        "........J.........t.....w.....w.........................",
        ".................g....^........h........................"],
        coins="..mmmmm..........................................mmmmm.."),
    shared_pieces.speed_strip("Travelator", [
        ".....x......1.....2.........",
        "......S.......2...2.....2...",
        ".....h........2.......1....."], probability=2),
]
PIECES = [*DOORS, *shared_pieces.not_first(HALL), shared_pieces.chest("LostProperty")]
