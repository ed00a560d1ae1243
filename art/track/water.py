"""The lagoon: canals between houses, and the open water where planks are missing."""

NAME, SIDE = "Water", "canal"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 1, "distort": [0, -1.6, 0, 0],
    "fogGradientTop": "8ADAE0", "fogGradientBottom": "DDF3E0", "fogSilhouetteColor": "DDF3E0",
    "minLength": 3000, "minIntervalLength": 4000, "maxIntervalLength": 9000, "allowWaterPs": True,
    "levelCityIcon": "city_water", "cityImage": "pictures/city_water",
    "subScenes": [{"mainMusic": "canal", "minLength": 4000, "maxLength": 6000, "order": 0},
                  {"mainMusic": "canal", "minLength": 3000, "maxLength": 5000, "order": 1}]}
LIGHT = {"ramp": ["D6D2E6", "B7BCDC", "FFF7E4", "FFFFF8"], "crease": "4F5F9A", "fog": [160, 750], "zenith": [0.391, 0.775, 0.938, 1]}

# Letters are explained in things.py, layout.py and street.py. Lanes from left to right, then the coins; each letter is ten units.
CANALS = [
    dict(name="MorningCanal", rows=[
        ".........c.............x........",
        "...............x................",
        ".......x............g..........."],
        way="..mmmmmmmmm>>>rrrrrrrrrr<<<mmm.."),
    dict(name="Houseboats", rows=[
        "......j.............h...........",
        "..............j.................",
        ".........x...........j.........."],
        way="..mmmmmmmmm<<<ll....l....>>>mm.."),
    dict(name="OverTheBoats", zMinimum=600, rows=[
        "....i...j....j....j.............",
        "............x........g..........",
        ".......h............x..........."],
        way="..lllllllllllllllllllll........."),
    dict(name="Laundry", side="garden", rows=[
        "........l.........x.............",
        "........l...............l.......",
        "........l.........y............."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="FishMarket", side="harbour", rows=[
        "......z.........c...............",
        "......c.........z........z......",
        "......z.........c........c......"],
        way="..m...m...>>>...r.......r......."),
    dict(name="FlowerBoat", side="garden", rows=[
        ".......f...............e........",
        ".......e.......3................",
        ".......f...............x........"],
        way="..m....m.......mmmmmmmmmmmmm...."),
    dict(name="Landing", side="harbour", rows=[
        "....n...............x...........",
        "...........x............g.......",
        ".....g..............h..........."],
        way="..llllllllll....>>>mmmmmmmmmm..."),
    dict(name="Wardrobes", rows=[
        ".......y...............y........",
        "...............y................",
        ".......x...............c........"],
        way="..mmmmmmmmm<<<llllll>>>mmmmm...."),
    dict(name="Crocodile", side="garden", zMinimum=1500, rows=[
        "..........x.............h.......",
        "............K...................",
        "......x.................x......."],
        way="..mmmm......m.......mmmmmmmm...."),
    dict(name="LowBridge", zMinimum=900, rows=[
        "......m............y............",
        ".........z..........m...........",
        ".....c.........x..........g....."],
        way="..llllllllllll>>>mmmmmmmmmmm...."),
    dict(name="Regatta", side="harbour", zMinimum=1200, rows=[
        "......j....j....j....j..........",
        "...........h.........g..........",
        "......j....j....j....j.........."],
        way="..mmmm.....m......mmmmmmmmmm...."),
    dict(name="Nets", zMinimum=1800, rows=[
        "......g.........h.........g.....",
        "......x.........x.........x.....",
        "......h.........g.........h....."],
        way="..llllllll......l....llllllll..."),
    dict(name="Ferry", zMinimum=2400, rows=[
        "............x......g............",
        "...i...j....j....j....j.........",
        ".......h.........x........z....."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmm......"),
    dict(name="Cats", zMinimum=2000, side="garden", rows=[
        "............C...................",
        ".......x............x...........",
        "..............x.........h......."],
        way="..llll......l.......llllllll...."),
    dict(name="WaterGate", zMinimum=1500, ground="ssstbbbss", rows=[
        "..........x..............h..........",
        "......................x.............",
        "...............x.........g.........."],
        way="..mmmmmmmmmmmmmmm<<<l....l....llll.."),
]

LAGOON = [
    dict(name="FirstGap", rows=[
        "........~~~~....................",
        "....................~~~~........",
        "........~~~~........x..........."],
        way="..mmmmmmmmmmmm<<<llllllllll....."),
    dict(name="Stones", rows=[
        "........~~~~............~~~~....",
        "................~~~~............",
        "........~~~~............~~~~...."],
        way="..mmmmmmmmmmm>>>rrrrr<<<mmmmm..."),
    dict(name="Leap", rows=[
        "............~~~~................",
        "............~~~~........x.......",
        "............~~~~................"],
        way="..mmmm........m......>>>rrrrr..."),
    dict(name="TwoLeaps", zMinimum=1000, rows=[
        "........~~~~................~~~~........",
        "........~~~~................~~~~........",
        "........~~~~................~~~~........"],
        way="..m.......m.......mmm.........m....m...."),
    dict(name="Pier", rows=[
        ".......x............g...........",
        "................~~~~~~~~........",
        "........~~~~............c......."],
        way="..mmmmmmmm<<<lllllllllllll......"),
    dict(name="Buoys", rows=[
        "....~~~~............~~~~........",
        "..............h.................",
        "....~~~~............~~~~........"],
        way="..mmmmmmm.....m......mmmmmmm...."),
    dict(name="Swans", rows=[
        "........................~~~~....",
        "........h.......g...............",
        "....~~~~~~~~~~~~~~~~............"],
        way="..m.....m....mmmmmmmmmm........."),
    dict(name="Stranded", rows=[
        "......j.............c...........",
        "................~~~~............",
        "..........x.............j......."],
        way="..mmmmmmmmm<<<llll..l..........."),
    dict(name="LongPlank", rows=[
        "....~~~~~~~~~~~~~~~~~~~~~~~~....",
        "...........h.........g..........",
        "....~~~~~~~~~~~~~~~~~~~~~~~~...."],
        way="..mmm......m......mmmmmmmmm....."),
    dict(name="Islands", rows=[
        "........~~~~............~~~~....",
        "................~~~~............",
        "........x...............n......."],
        way="..mmmmmmmmm<<<llll>>>mmmmmmm...."),
    dict(name="Ducks", rows=[
        "........l...............h.......",
        "........l.......~~~~............",
        "........l...............x......."],
        way="..lllllllllllllll.......l......."),
    dict(name="Sunken", zMinimum=2000, rows=[
        "........~~~~........h...........",
        "....~~~~....~~~~........~~~~....",
        "........~~~~........g..........."],
        way="..lllll...l.........l..........."),
]


def chest(name, **more):
    return dict(name=name, trackPieceType="Chest", rows=["......x.................x.......", "................................",
                                                         "......x.................x......."],
                way="....mmmmmmmmmmmmmmmmmmmmmmmm....", **more)


OUT = dict(name="LastHouse", trackPieceType="SubsceneTransition", once=True, rows=["........................", "........................",
                                                                                   "........................"], way="....mmmmmmmmmmmmmmmm....")
OPEN = dict(subscene=1, side="buoys", away=34)
PIECES = [*CANALS, chest("Doorstep"), OUT, *({**piece, **OPEN} for piece in [*LAGOON, chest("SmallIsland"), {**OUT, "name": "FirstHouse"}])]
