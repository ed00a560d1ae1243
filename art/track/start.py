"""The old town, where runs begin: its streets, and the station below them."""

NAME, SIDE = "Start", "street"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 0, "distort": [0, -1.6, 0, 0],
    "fogGradientTop": "EDC3D2", "fogGradientBottom": "FFCFA2", "fogSilhouetteColor": "FFCFA2",
    "minLength": 3000, "minIntervalLength": 4000, "maxIntervalLength": 9000,
    "levelCityIcon": "city_start", "cityImage": "pictures/city_start",
    "subScenes": [{"mainMusic": "city", "minLength": 4500, "maxLength": 6500, "order": 0},
                  {"mainMusic": "mine", "minLength": 1600, "maxLength": 2600, "order": 1}]}
LIGHT = {"ramp": ["EBCBCB", "D3ABC0", "FFF0DA", "FFFCF2"], "crease": "7A4A7C", "fog": [150, 750], "zenith": [0.447, 0.867, 1.095, 1]}

# Letters are explained in things.py, layout.py and street.py. Lanes from left to right, then the coins; each letter is ten units.

# The first run: each lesson stands alone, with a checkpoint before it.
LESSONS = [
    ["................................", "..............................x.", "..............................x.", ".....mmmmmmmmmmmmmmmmm<<<llllll."],
    ["...................x........", "...................x........", "............................", "ll.....>>>>>>rrrrrrrrr......"],
    [".............h.................h", ".............h.................h", ".............h.................h", "rr...........r.................r"],
    ["....................g.............g.....", "....................g.............g.....", "....................g.............g.....",
     "..........<<<mmmmmmmmmmmmmmmmmmmmmmmmmm."],
    ["................x...................", "........r....w.....w.....w..........", "................x...................", "mm...mmmmmmmmmmmmmmmmmmmmmmmmmm....."]]
# Over each obstacle arrows show where to swipe: the degrees by which they are turned, their height, and where they stand.
HINTS = [(90, 22, (0, 20), (300,)), (-90, 22, (-20, 0), (510,)), (0, 20, (-10, 10), (735, 915)), (180, 25, (-10, 10), (1122, 1262))]
TUTORIAL = dict(
    name="FirstDay", trackPieceType="Tutorial", once=True, side="corso", rows=["".join(lane) for lane in zip(*LESSONS)][:3],
    way="".join(lesson[3] for lesson in LESSONS), CheckPoints=[{"y": 0, "Z": z} for z in (20, 360, 620, 960, 1330)],
    also={"end": {"position": [0, 20, 1660], "Tutorial": {"allowHelmet": True, "endTutorial": True}, "BoxCollider": {"size": [60, 60, 10], "trigger": True}},
          "hints": {"children": {f"at{z}_{x}": {"template": "run/Hint", "position": [x, y, z], "rotation": [0, 0, turn]}
                                 for turn, y, lanes, places in HINTS for z in places for x in lanes}}})

# A run begins with one of these, so that there is time to arrive.
DOORS = [dict(record, zMaximum=1, zMaximumActive=True) for record in (
    dict(name="GoodMorning", side="corso", rows=[
        "......................h.....",
        "............................",
        "......................g....."],
        way="....mmmmmmmmmmmmmmmmmmmmm..."),
    dict(name="FirstCorner", side="cafes", rows=[
        "............................",
        "......................x.....",
        "............................"],
        way="....mmmmmmmmm<<<lllllllll..."),
    dict(name="OverTheFence", side="park", rows=[
        "......................x.....",
        "......................h.....",
        "......................x....."],
        way="....mmmmmmmmmmm.......m....."))]

STREET = [
    # ---- the first streets: one thing at a time
    dict(name="Lamplighters", rows=[
        "..........x.........h...........",
        "..................x.............",
        "..........g...............x....."],
        way="...mmmmmmmmm>>>rrrrr<<<mmmmmm..."),
    dict(name="BusStop", rows=[
        "......k.....2......h............",
        "..............k........g........",
        "..........x.............k......."],
        way="..mmmmmmmm<<<lll...l...>>>mmmm.."),
    dict(name="Milkround", side="cafes", rows=[
        "........c...............x.......",
        "........x.........g.............",
        "........c...............c......."],
        way="..lll...l....>>>mmmmmmmmmmmm...."),
    dict(name="Zigzag", rows=[
        ".......x..............?.........",
        "..............x.................",
        ".......g...............x........"],
        way="..mmmmmmm>>>rrrrrr<<<mmmmmmm...."),
    dict(name="WashingDay", side="cafes", rows=[
        ".......l..........x.............",
        ".......l..................l.....",
        ".......l..........h............."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="Gardens", side="park", rows=[
        "........e...............f.......",
        "........f.......3...............",
        "........e...............f......."],
        way="..mm....m.......mmmmmmmmm......."),
    dict(name="BallGame", side="park", rows=[
        "......1.........x...............",
        ".........1.....................x",
        "............1...x.......h......."],
        way="..llll>>>mmmmmmmmmmm............"),
    # ---- up and over
    dict(name="Platform", side="corso", rows=[
        "....n...............h...........",
        "..........x.............g.......",
        ".....g..................x......."],
        way="..llllllllll....>>>mmmmmmmmm...."),
    dict(name="Roof", zMinimum=600, rows=[
        "......x..........g.........x........",
        ".....r....w.....w.....w.............",
        "...........h..........x......g......"],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmm........"),
    dict(name="Delivery", side="market", rows=[
        ".....d........c.................",
        "............d..........c........",
        ".........c..........a..........."],
        way="..mmmmm<<<....l...>>>..m........"),
    dict(name="Scaffold", zMinimum=900, rows=[
        "........x..........m.......g....",
        "......m............x............",
        "......y.....h..........z........"],
        way="..mmmmmmmmmmmmm<<<lllllllll....."),
    dict(name="Gorge", zMinimum=900, rows=[
        "......t.....w.....w.....w...........",
        "...........h........g...............",
        "......q.....v.....v.....v..........."],
        way="..mmmm.....m.....mmmmmmmmmmm........"),
    dict(name="Market", side="market", zMinimum=1200, rows=[
        "......c.........y.........c.....",
        "......y.........c.........y.....",
        "......c.........y..............."],
        way="..l...l...>>>...m...>>>rrrrrrr.."),
    # ---- for those who have warmed up
    dict(name="Choices", zMinimum=1800, rows=[
        "......h.........g.........h.....",
        "......x.........x.........x.....",
        "......g.........h.........g....."],
        way="..l...l.....lllllll.......l....."),
    dict(name="LongTrain", zMinimum=2400, rows=[
        "......h.........x...........g...........",
        "..........g...........h......x..........",
        ".....r....v.....w.....v.....w..........."],
        way="..rrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrr......"),
    dict(name="Oncoming", zMinimum=3000, rows=[
        "......T.................................",
        "...........g..........x.................",
        "......x.................h.........x....."],
        way="..mmmmmmmmmmmmmmm>>>r...r....<<<mmmmm..."),
    dict(name="TwoBuses", zMinimum=3000, rows=[
        "....i...k...k...........x...........",
        "..........x.........r....w.....w....",
        "......g.........h.................x."],
        way="..llllllllllllll...................."),
    dict(name="CatStreet", side="park", zMinimum=2000, rows=[
        "..........x...........u.........",
        "............C...................",
        "......x.................x......."],
        way="..mmmmm.....m.....mmmmmmmmmm...."),
    # ---- to the side of the road
    dict(name="Gatehouse", zMinimum=1500, probability=2, ground="ssstbbbss", rows=[
        "..........x..............h..........",
        "......................x.............",
        "...............x.........g.........."],
        way="..mmmmmmmmmmmmmmm<<<l....l....llll.."),
]

CHESTS = [
    dict(name="Doorstep", trackPieceType="Chest", side="corso", rows=[
        "......x.................x.......",
        "................................",
        "......x.................x......."],
        way="....mmmmmmmmmmmmmmmmmmmmmmmm...."),
]

DOWN = dict(name="StairsDown", trackPieceType="SubsceneTransition", once=True, side="corso", ground="sssDDhh", rows=[
    "............................", "............................", "............................"],
    way="....mmmmmmm.........mmmmmm")

# ---- the station below

STATION = [
    dict(name="Waiting", rows=[
        "......t.....w...........h.......",
        "..............x.................",
        ".........g..........t.....w....."],
        way="..mmmmmmmmm>>>rrrr<<<mmmmmm....."),
    dict(name="LostLuggage", rows=[
        ".......y.........c........x.....",
        ".......c.........y..............",
        ".......y..................z....."],
        way="..m....m.....>>>rrr..<<<mmmmmm.."),
    dict(name="Signals", rows=[
        "........s.......g...............",
        ".......h..............x.........",
        "..............s.........h......."],
        way="..m....m....mmmmm<<<llllllll...."),
    dict(name="TwoTrains", rows=[
        "......q.....v.....v.....w.......",
        "..........h..........g..........",
        "......w.....w.....t.....w......."],
        way="..mmm.....m.....mmmmmmmmmmmm...."),
    dict(name="Turnstiles", rows=[
        ".......g.........g.........g....",
        ".......g.........h.........g....",
        ".......g.........g.........g...."],
        way="..mmmmmmmmm......m.......mmmm..."),
    dict(name="Barrels", rows=[
        "......z............z............",
        "............z.............z.....",
        "......h..................h......"],
        way="..mmmmmmm<<<lll>>>mmmm<<<llllll."),
    dict(name="Express", zMinimum=1500, rows=[
        "........g..................x....",
        "......T.........................",
        "............h.............x....."],
        way="..rrrrrr....r.....rrr..........."),
    dict(name="Freight", rows=[
        "......v.....q.....v.............",
        "....................x...........",
        "...........x...........v........"],
        way="..mmmmmmmmmmmmm>>>rrr<<<mmmmm..."),
    dict(name="Powder", rows=[
        "......x.................h.......",
        "......p.......x................x",
        "..............x.........g......."],
        way="..rrrrrrrr<<<<<<llll....l......."),
    dict(name="Benches", rows=[
        "....n..............x............",
        ".......................h........",
        "..........x.........n..........."],
        way="..llllllllll....>>>m...m........"),
    dict(name="RushHour", zMinimum=2000, rows=[
        "......h........w.....w..........",
        "......g........h................",
        "......h........w.....w.........."],
        way="..mmmmmmmmm....m...mmmmmmmm....."),
    dict(name="LastTrain", rows=[
        "..........t.....w...............",
        ".....x................g.........",
        "..........h.............x......."],
        way="..rrr.....r....<<<mmmmmmmmmm...."),
]
BELOW_CHEST = dict(name="LeftLuggage", trackPieceType="Chest", rows=[
    "......t.....w.....w.............", "................................", "......w.....w.....t............."],
    way="....mmmmmmmmmmmmmmmmmmmmmmmm....")
UP = dict(name="StairsUp", trackPieceType="SubsceneTransition", once=True, ground="hUUsss", rows=[
    "........................", "........................", "........................"], way="............mmmmmmmm")


def below(record):
    """In the hall, all the way."""
    return {"ground": "h" * (-(-max(map(len, record["rows"])) // 4)), **record, "subscene": 1}


PIECES = [TUTORIAL, *DOORS, *({"zMinimum": 1} | street for street in STREET), *CHESTS, DOWN, *map(below, [*STATION, BELOW_CHEST]), {**UP, "subscene": 1}]
