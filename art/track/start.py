"""The old town, where runs begin: its streets, and the station below them."""
import shared_pieces
from street import Look

NAME = "Start"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 0, "distort": [0, -1.6, 0, 0],
    "fogGradientTop": "EDC3D2", "fogGradientBottom": "FFCFA2", "fogSilhouetteColor": "FFCFA2",
    "minLength": 2000, "minIntervalLength": 2200, "maxIntervalLength": 4200,
    "levelCityIcon": "city_start", "cityImage": "pictures/city_start",
    "subScenes": [{"mainMusic": "city", "minLength": 4500, "maxLength": 6500, "allowCityEnd": True, "allowFlypack": True, "order": 0},
                  {"mainMusic": "mine", "minLength": 1600, "maxLength": 2600, "order": 1}]}
LIGHT = {"ramp": ["EBCBCB", "D3ABC0", "FFF0DA", "FFFCF2"], "crease": "7A4A7C", "fog": [150, 750], "zenith": [0.447, 0.867, 1.095, 1]}
LOOK = Look(
    kit="start", houses=24, across=(("bunting", 14), ("lanterns", 14)),
    parked=(("train", "bus"), ("car", "van", "flower_bed"), ("tank", "freight"), ("hurdle", "bus", "car")),
    kerbs={
        "street": ("lamp", "tree", "bench", "blossom", "lamp", "parasol", "post_box", "tree_2", "lamp", "flower_cart", "cypress",
                   "bicycle", "lamp", "advertising", "tree_3", "pigeons", "lamp", "fountain", "parasol_2", "cypress"),
        "market": ("parasol", "flower_cart", "lamp", "parasol_2", "flower_cart", "pigeons", "parasol", "lamp", "bicycle", "parasol_2"),
        "park": ("tree", "blossom", "bench", "tree_2", "lamp", "tree_3", "fountain", "blossom", "bench", "cypress"),
        "corso": ("lamp", "cypress", "lamp", "cypress", "advertising", "cypress", "lamp", "cypress", "bench"),
        "cafes": ("parasol", "bench", "parasol_2", "lamp", "parasol", "bicycle", "parasol_2", "tree", "lamp", "post_box")})

# `rows` draws the lanes from left to right, and `coins` the coins. Each letter is 10 units long; layout.py explains them.

# The first run. Each lesson has a stretch of its own, with a checkpoint in front of the obstacles.
LESSONS = [
    ["................................", "..............................x.",
     "..............................x.", ".....mmmmmmmmmmmmmmmmm<<<llllll."],
    ["..............................x.", "..............................x.",
     "................................", "llllllll........>>>>>>rrrrrrrrr."],
    ["..............................h.................h...", "..............................h.................h...",
     "..............................h.................h...", "rrrrrrrr......................r.................r..."],
    ["..............................g.............g...", "..............................g.............g...",
     "..............................g.............g...", "........................<<<mmmmmmmmmmmmmmmmmmmm."],
    ["....................................x...............", "............................r....w.....w.....w......",
     "....................................x...............", "mm......................mmmmmmmmmmmmmmmmmmmmmmmmmm.."],
    ["........................................", "........................................",
     "........................................", "..............mmmm<<<llll>>>mmm>>>rrrr.."]]
# Arrows above the obstacles show where to swipe. Each line has their rotation in degrees, their height, their x and
# their z.
HINTS = [(90, 22, (0, 20), (300,)), (-90, 22, (-20, 0), (620,)), (0, 20, (-10, 10), (945, 1125)), (180, 25, (-10, 10), (1462, 1602))]
# A zone announces each lesson: its z, the end of its text's key, and the rotation of its arrow in degrees. Zones are more
# than 300 units apart, because the runner covers that distance while a text is on the screen.
ZONES = [(50, "LEFT", 90), (370, "RIGHT", -90), (700, "JUMP", 0), (1220, "ROLL", 180), (1680, "RAMP", None), (2200, "BOARD", None),
         (2540, "END", None)]


def zone(z, lesson, angle):
    tutorial = {"displayText": True, "text": f"LESSON_{lesson}", "allowHelmet": lesson in ("BOARD", "END"), "endTutorial": lesson == "END"}
    arrow = {} if angle is None else {"displayMesh": True, "meshDir": angle}
    return {"position": [0, 40, z], "Tutorial": tutorial | arrow, "BoxCollider": {"size": [60, 100, 10], "trigger": True}}


TUTORIAL = dict(
    name="FirstDay", trackPieceType="Tutorial", fixed=True, side="corso", rows=["".join(lane) for lane in zip(*LESSONS)][:3],
    coins="".join(lesson[3] for lesson in LESSONS), CheckPoints=[{"y": 0, "Z": z} for z in (20, 400, 730, 1250, 1710)],
    also={"zones": {"children": {lesson.lower(): zone(z, lesson, angle) for z, lesson, angle in ZONES}},
          "hints": {"children": {f"at{z}_{x}": {"template": "run/Hint", "position": [x, y, z], "rotation": [0, 0, angle]}
                                 for angle, y, lanes, positions in HINTS for z in positions for x in lanes}}})

# A run begins with one of these pieces. They are easy, so that players can get used to running.
DOORS = shared_pieces.arrivals(
    dict(name="GoodMorning", side="corso", rows=[
        "......................h.................1",
        "................................3........",
        "......................g.................."],
        coins="....mmmmmmmmmmmmmmmmmmmmmmmmmm....<<<lllllll>>>mmmmm"),
    dict(name="FirstCorner", side="cafes", rows=[
        "....................................2.......",
        "......................x.....................",
        "...........................................3"],
        coins="....mmmmmmmmm<<<lllllllllllllllllll..>>>mmmmmmmmmmm"),
    dict(name="OverTheFence", side="park", rows=[
        "......................x..............",
        "......................h.........3...8",
        "......................x.............."],
        coins="....mmmmmmmmmmm.......m....................mmmmmmmm"))

STREET = [
    # ---- the first streets: one thing at a time
    dict(name="Lamplighters", zMaximum=shared_pieces.HARD_FROM, rows=[
        "..........x.........h...........",
        "..................x.............",
        "..........g...............x....."],
        coins="...mmmmmmmmm>>>rrrrr<<<mmmmmm..."),
    dict(name="BusStop", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......k.....2......h............",
        "..............k........g........",
        "..........x.............k......."],
        coins="..mmmmmmmm<<<lll...l...>>>mmmm.."),
    dict(name="Milkround", zMaximum=shared_pieces.HARD_FROM, side="cafes", rows=[
        "........c...................x.......",
        "........x...........g...............",
        "........c...................c......."],
        coins="..lll...l....>>>mmmmmmmmmmmmmmmm...."),
    dict(name="Zigzag", zMaximum=shared_pieces.HARD_FROM, rows=[
        ".......x..............?.........",
        "..............x.................",
        ".......g...............x........"],
        coins="..mmmmmmm>>>rrrrrr<<<mmmmmmm...."),
    dict(name="WashingDay", zMaximum=shared_pieces.HARD_FROM, side="cafes", rows=[
        ".......l..........x.............",
        ".......l..................l.....",
        ".......l..........h............."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="Gardens", zMaximum=shared_pieces.HARD_FROM, side="park", rows=[
        "........e...............f.......",
        "........f.......3...............",
        "........e...............f......."],
        coins="..mm....m.......mmmmmmmmm......."),
    dict(name="BallGame", zMaximum=shared_pieces.HARD_FROM, side="park", rows=[
        "......1.........x...............",
        ".........1.....................x",
        "............1...x.......h......."],
        coins="..llll>>>mmmmmmmmmmm............"),
    # ---- up and over
    dict(name="Platform", zMaximum=shared_pieces.HARD_FROM, side="corso", rows=[
        "....n...............h...........",
        "..........x.............g.......",
        ".....g..................x......."],
        coins="..llllllllll....>>>mmmmmmmmm...."),
    dict(name="Roof", zMinimum=600, rows=[
        "......x..........g..............x...",
        ".....r....w.....w.....w...?.........",
        "...........h..........g............."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmm..........."),
    dict(name="Delivery", zMaximum=shared_pieces.HARD_FROM, side="market", rows=[
        ".....d........c.................",
        "............d..........c........",
        ".........c..........a..........."],
        coins="..mmmmm<<<....l...>>>..m........"),
    dict(name="Scaffold", zMinimum=900, rows=[
        "........x..........m............",
        "......m............x............",
        "......y..........h......z......."],
        coins="..mmmmmmmmmmmmm<<<lllllllll....."),
    dict(name="Gorge", zMinimum=900, rows=[
        "......t.....w.....w.....w...........",
        "...........h........g...............",
        "......q.....v.....v.....v..........."],
        coins="..mmmm.....m.....mmmmmmmmmmm........"),
    dict(name="Market", side="market", zMinimum=1200, rows=[
        "......c..............z............c.....",
        "......z..............c............y.....",
        "......c..............z.................."],
        coins="..l...l.....>>>.mm...m......>>>rrrrrrr.."),
    # ---- harder
    dict(name="Choices", zMinimum=1800, rows=[
        "......h.........g.........h.....",
        "......x.........x.........x.....",
        "......g.........h.........g...$."],
        coins="..l...l.....lllllll.......l....."),
    dict(name="LongTrain", zMinimum=2400, rows=[
        "......h.........x...........g...........",
        "..........g...........h......x..........",
        ".....r....v.....w.....v.....w...$......."],
        coins="..rrrrrrrrrrrrrrrrrrrrrrrrrrrrr........."),
    dict(name="Oncoming", zMinimum=3000, rows=[
        "......T.................................",
        "...........g.............x..............",
        "......x.....................h.......x..."],
        coins="..mmmmmmmmmmmmmmmmmm>>>.....r..<<<mmmm.."),
    dict(name="TwoBuses", zMinimum=3000, rows=[
        "....i...k...k..?........x...........",
        "..........x.........r....w.....w...$",
        "......g.........h.................b."],
        coins="..llllllllllll......................"),
    dict(name="CatStreet", side="park", zMinimum=2000, rows=[
        "..........x...........u.........",
        "................C...............",
        "......x.................x......."],
        coins="......................mmmmmmmm.."),
    # ---- through tunnels
    dict(name="Gatehouse", zMinimum=1500, probability=2, ground="ssstbbbss", rows=[
        "..........x..............h..........",
        "......................x.............",
        "...............x.........g.........."],
        coins="..mmmmmmmmmmmmmmm<<<l....l....llll.."),
    dict(name="Subway", zMinimum=1500, probability=2, ground="ssDDhhhhhhhhUUss", rows=[
        "..............................g.................................",
        "....................?.................h.........................",
        "..............................s................................."],
        coins="..mmmm...........mm...mmmmmmmmm.......m.................mmmmmm.."),
    # ---- traffic
    dict(name="MorningTraffic", probability=2, zMinimum=500, rows=[
        "........A.......................",
        "..................u........s....",
        "......s.......a................."],
        coins="..mmmmmmmmmm......m....>>>rrrr.."),
    dict(name="NumberNine", probability=2, zMinimum=900, rows=[
        ".......u.........a..........s.......",
        "........B...........................",
        "..................b.........u......."],
        coins="..rrrrrrrrrrrrrrrrrrrrr.....r......."),
    dict(name="CarPark", zMaximum=shared_pieces.HARD_FROM, side="park", rows=[
        "......a.........u.......d.......",
        "..........u.........a...........",
        "......d.........s...........L..."],
        coins="..mmmm....m....................."),
    dict(name="BothWays", zMinimum=1800, probability=2, rows=[
        "........B...........................",
        "...........*............*...........",
        "..............A....................."],
        coins="..mmmmm........mmmmm........mmmm...."),
    dict(name="TramStop", zMinimum=1200, probability=2, rows=[
        "........E.......................",
        "....................u...........",
        "......s.....k.............b....."],
        coins="..mmmmmmmmmmmmm.....m.....mmmmmm"),
    dict(name="LevelCrossing", zMinimum=1200, probability=2, ground="ssssx", rows=[
        "..............s...X.............",
        "......u.........................",
        "............................h..."],
        coins="......m...>>>rrrrrrrrrr.....r..."),
    dict(name="NightMail", zMinimum=2400, probability=2, rows=[
        "............k...........u...............",
        "..........T.............................",
        "..........a.............b.......s......."],
        coins="..................rrrrrrrrr<<<mmmmmm...."),
    dict(name="Hedges", zMaximum=shared_pieces.HARD_FROM, side="park", rows=[
        "......u...........o.............",
        "......u.........%...........u...",
        "......L...........o............."],
        coins="..r...r...................m....."),
    dict(name="RoadWorks", zMinimum=1500, rows=[
        "........F...w.....v.................",
        "........=.........b.................",
        "........F...k....a.................."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmm......"),
    dict(name="BlindAlley", zMinimum=2000, rows=[
        "......k.......D.................",
        "..........u.................s...",
        "................b.......x......."],
        coins="..mmm.....m.....mmmm<<<lllllll.."),
    # ---- for super shoes
    dict(name="HighRoad", zMinimum=900, rows=[
        "..........s.........u.........h.....",
        "............w.....v.....w...$.......",
        ".........a...........g.............."],
        coins="............M........mmmmmm........."),
    # ---- other ways to move
    dict(name="LongWall", zMinimum=600, probability=2, rows=[
        "....W...........a...d...u...................",
        "..............x...........g.................",
        "....................k......................."],
        coins="..llllll...........................lllllll.."),
    dict(name="HedgeWall", zMinimum=1500, side="park", rows=[
        "....W...........u..e.....f..................",
        "...............v............................",
        "............g............h.................."],
        coins="..llllll...........................lllllll.."),
    dict(name="Trampoline", zMinimum=600, probability=2, rows=[
        "..............x.......^.......h.........................",
        "........J.........w.....v.....t.........................",
        ".................g....^........u........................"],
        coins="..mmmmm..........................................mmmmm.."),
    dict(name="OverTheBuses", zMinimum=1800, rows=[
        "........J.........k...k...k.....D.......................",
        "..............u.......^.......b.........................",
        "..................a..........x.........................."],
        coins="..lllll..........................................lllll.."),
    shared_pieces.pogo("PogoLane", [
        "......x...........g..........a...........h...........x..............",
        "..............h........k...........u...........b..........s.........",
        "....g...............x...........t.....w...........x.........h......."]),
    shared_pieces.speed_strip("FastLane", [
        ".....h......2.........1.....",
        "......S.......1...2.....1...",
        ".....s........1.......3....."], probability=2),
    shared_pieces.speed_strip("Shortcut", [
        "......S.........2.....2.....",
        ".....u......1...........3...",
        "....a.............2........."], side="corso", zMinimum=1500),
    # ---- at most once between two portals
    dict(name="PayDay", side="market", zMinimum=2500, changeCityOnce=True, rows=[
        "......o.o.o...........................o.o.o.",
        "..............8.......8.......8.............",
        "......o.o.o...........................o.o.o."],
        coins="..mmmmmmmmmm..........................mmmm.."),
]

DOWN = dict(name="StairsDown", trackPieceType="SubsceneTransition", fixed=True, side="corso", ground="sssDDhh", rows=[
    "............................", "............................", "............................"],
    coins="....mmmmmmm.........mmmmmm")

# ---- the station below

STATION = [
    dict(name="Waiting", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......t.....w...........h.......",
        "..............x.................",
        ".........g..........t.....w....."],
        coins="..mmmmmmmmm>>>rrrr<<<mmmmmm....."),
    dict(name="LostLuggage", zMaximum=shared_pieces.HARD_FROM, rows=[
        ".......y.........c........x.....",
        ".......c.........y..............",
        ".......y..................z....."],
        coins="..m....m.....>>>rrr..<<<mmmmmm.."),
    dict(name="Signals", zMaximum=shared_pieces.HARD_FROM, rows=[
        "........s.......g...............",
        ".......h..................x.....",
        "..............s.............h..."],
        coins="..m....m....mmmmmmmm<<<lllllll.."),
    dict(name="TwoTrains", rows=[
        "......q.....v.....v.....w.......",
        "..........h..........g..........",
        "......w.....w.....t.....w......."],
        coins="..mmm.....m.....mmmmmmmmmmmm...."),
    dict(name="Turnstiles", rows=[
        "......g........h........g.......",
        "......g........h........g.......",
        "......g........h........g......."],
        coins="..mmmmmmmm.....m......mmmmmm...."),
    dict(name="Barrels", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......z............z............",
        "............z.............z.....",
        "......h..................h......"],
        coins="..mmmmmmm<<<lll>>>mmmm<<<llllll."),
    dict(name="Express", zMinimum=1500, rows=[
        "........g..................x....",
        "......T.........................",
        "............h.............x....."],
        coins="..rrrrrr....r.....rrr..........."),
    dict(name="Freight", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......v.....q.....v.............",
        "....................x...........",
        "...........x..............h....."],
        coins="..mmmmmmmmmmmmm>>>rrr<<<mmmmm..."),
    dict(name="Powder", rows=[
        "......x.................h.......",
        "......p.......x................x",
        "..............x.........g......."],
        coins="..rrrrrrrr<<<<<<llll....l......."),
    dict(name="Benches", zMaximum=shared_pieces.HARD_FROM, rows=[
        "....n..............x............",
        ".......................h........",
        "..........x.........n..........."],
        coins="..llllllllll....>>>m...m........"),
    dict(name="RushHour", zMinimum=2000, rows=[
        ".......h........w.....w.........",
        ".......g........h...............",
        ".......h........w.....w........."],
        coins="..mmmmmmmmmm....m...mmmmmmmm...."),
    dict(name="AllChange", rows=[
        "......E.............................",
        "....................*...............",
        "............b.................s....."],
        coins="..rrrrrrrrrrrrrrrrrrrrr<<<mmmmmmmm.."),
    dict(name="LastTrain", rows=[
        "..........t.....w...............",
        ".....x................g.........",
        "..........h.............x......."],
        coins="..rrr.....r....<<<mmmmmmmmmm...."),
]
BELOW_CHEST = dict(name="LeftLuggage", trackPieceType="Chest", rows=[
    "......t.....w.....w.............", "..................!...........?.", "......w.....w.....t............."],
    coins="....mmmmmmmmmmmm.....mmmmmmm....")
UP = dict(name="StairsUp", trackPieceType="SubsceneTransition", fixed=True, ground="hUUsss", rows=[
    "........................", "........................", "........................"], coins="............mmmmmmmm")


def below(record):
    """Returns the record of a piece that is in the hall along its whole length."""
    return {"ground": "h" * (-(-max(map(len, record["rows"])) // 4)), **record, "subscene": 1}


PIECES = [TUTORIAL, *DOORS, *shared_pieces.not_first(STREET), shared_pieces.chest("Doorstep", side="corso"), DOWN, *map(below, [*STATION, BELOW_CHEST]),
          {**UP, "subscene": 1}]

# Late in a run, no lane stays free for long, and players have to alternate between two moves.
LATE_STREET = [
    shared_pieces.obstacle_rows("Polka", "hhh ggg ccc lll uuu", "mmmmm", side="cafes"),         # jump, roll
    shared_pieces.obstacle_rows("NeedleAndThread", "x.y hhh .zx ccc x.z", "mmll."),             # change lane, jump
    shared_pieces.obstacle_rows("WashingWeek", "xy. lll x.z lll .xy", "rrmml", side="cafes"),   # change lane, roll
    shared_pieces.obstacle_rows("Hopscotch", "hxg gxh hyg gzh", "llrr", side="park"),           # the middle is closed
    shared_pieces.obstacle_rows("Carousel", "ggx hhx xgg xhh ggx", "mmmmm", side="market"),     # the closed side changes
    shared_pieces.corridor("Canyon", "twwww", "hghg", "qvvvv"),                                     # between two trains
    dict(name="BothTracks", zMinimum=shared_pieces.HARD_FROM, probability=3, rows=[                # trains on either side
        "........T...............................",
        "..........g.........h.........g.........",
        "............T..........................."],
        coins="..mmmmmmmmmmmm......m......mmmmmmm......"),
    # even later
    shared_pieces.obstacle_rows("TarantellaStreet", "x.x hhh ggg .xx hhh ggg", "mmmlll", 10, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("MovingDay", "yx. ggg x.y ccc .xy lll", "rrmmll", 9, shared_pieces.HARDER_FROM, side="market"),
    shared_pieces.obstacle_rows("DoubleStitch", "x.x .ax ggg a.x ax. hhh", "mllmrr", 10, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("LastOrders", "ghx xgh xhg hgx", "mmmm", 9, shared_pieces.HARDER_FROM, side="cafes"),
    shared_pieces.obstacle_rows("NoEncore", "ggg x.x hhh .xx ggg x.x", "mmmllm", 9, shared_pieces.HARDER_FROM, side="corso"),
    shared_pieces.obstacle_rows("Pinball", "xhx gxx xhx xxg xhx", "mlmrm", 18, shared_pieces.HARDER_FROM),
]
LATE_STATION = [
    shared_pieces.obstacle_rows("Timetable", "hhh ggg hhh ggg hhh", "mmmmm"),
    shared_pieces.obstacle_rows("Porters", "x.y ggg .zx hhh x.z", "mmll."),
    shared_pieces.corridor("Tunnels", "qvvvw", "hghg", "twwww", shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("MissedConnection", "xz. ggg y.x hhh .xy ggg", "rrmml.", 9, shared_pieces.HARDER_FROM),
]
LATE = [*LATE_STREET, *map(below, LATE_STATION)]
