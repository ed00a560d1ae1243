"""The lagoon: canals between houses, and the open water where planks are missing."""
import ways
from street import Look

NAME = "Water"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 1, "lockedTaskSet": 5, "distort": [0, -1.6, 0, 0],
    "fogGradientTop": "8ADAE0", "fogGradientBottom": "DDF3E0", "fogSilhouetteColor": "DDF3E0",
    "minLength": 3000, "minIntervalLength": 2200, "maxIntervalLength": 4200, "allowWaterPs": True,
    "levelCityIcon": "city_water", "cityImage": "pictures/city_water",
    "subScenes": [{"mainMusic": "canal", "minLength": 4000, "maxLength": 6000, "allowCityEnd": True, "allowFlypack": True, "order": 0},
                  {"mainMusic": "canal", "minLength": 3000, "maxLength": 5000, "order": 1}]}
LIGHT = {"ramp": ["D6D2E6", "B7BCDC", "FFF7E4", "FFFFF8"], "crease": "4F5F9A", "fog": [160, 750], "zenith": [0.391, 0.775, 0.938, 1]}
LOOK = Look(
    kit="water", houses=18, step=34, at=34, up=-1, moored=True, across=(("bridge", 0),), stairs=("CitytoSewer", "SewertoCity"),
    parked=(("houseboat", "fruit_crates"), ("barrels", "houseboat", "washing"), ("houseboat", "houseboat")),
    kerbs={
        "canal": ("lilies", "boat", "lilies_2", "buoy", "lilies_3", "mooring", "boat_2", "swan", "lilies", "mooring_2", "boat_3"),
        "harbour": ("mooring", "boat_2", "mooring_2", "boat", "buoy", "mooring", "boat_3", "mooring_2", "lilies"),
        "garden": ("lilies", "swan", "lilies_2", "lilies_3", "mooring", "lilies", "swan", "lilies_2", "buoy"),
        "buoys": ("buoy", "lilies_3", "buoy", "boat", "buoy", "lilies", "buoy", "swan")})

# `rows` draws the lanes from left to right, and `way` the coins. Each letter is 10 units long; layout.py explains them.
JETTIES = ways.arrivals(
    dict(name="Jetty", rows=[
        "..................c..................",
        "....................................3",
        "..................z.................."],
        way="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmm....>>>rrrrr<<<mmm"),
    dict(name="Quay", side="harbour", rows=[
        "......................................",
        "..................c..................8",
        "......................................"],
        way="....mmmmmmm.......m........mmmmmmmm..........mmmmmm"))

CANALS = [
    dict(name="MorningCanal", zMaximum=ways.FAR, rows=[
        ".........c.............x........",
        "...............x................",
        ".......x............g..........."],
        way="..mmmmmmmmm>>>rrrrrrrrrr<<<mmm.."),
    dict(name="Houseboats", zMaximum=ways.FAR, rows=[
        "......j.............h...........",
        "..............j.................",
        ".........x...........j.........."],
        way="..mmmmmmmmm<<<ll....l....>>>mm.."),
    dict(name="OverTheBoats", zMinimum=600, rows=[
        "....i...j....j....j..?..........",
        "............x........g..........",
        ".......h............x..........."],
        way="..llllllllllllllllll............"),
    dict(name="Laundry", zMaximum=ways.FAR, side="garden", rows=[
        "........l.........x.............",
        "........l...............l.......",
        "........l.........y............."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="FishMarket", zMaximum=ways.FAR, side="harbour", rows=[
        "........z..............c....................",
        "........c..............z............z.......",
        "........z..............c............c......."],
        way="...mm...m.....>>>.rr...r.......rr...r......."),
    dict(name="FlowerBoat", zMaximum=ways.FAR, side="garden", rows=[
        ".......f...............e........",
        ".......e.......3................",
        ".......f...............x........"],
        way="..m....m.......mmmmmmmmmmmmm...."),
    dict(name="Landing", zMaximum=ways.FAR, side="harbour", rows=[
        "....n...............x...........",
        "...........x............g.......",
        ".....g..............h..........."],
        way="..llllllllll....>>>mmmmmmmmmm..."),
    dict(name="Wardrobes", zMaximum=ways.FAR, rows=[
        ".......y...............y........",
        "...............y................",
        ".......x...............c........"],
        way="..mmmmmmmmm<<<llllll>>>mmmmm...."),
    dict(name="Crocodile", side="garden", zMinimum=1500, rows=[
        "..........x.............h.......",
        "................K...............",
        "......x.................x......."],
        way="......................mmmmmmmm.."),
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
        "......h.........g.........h...$."],
        way="..llllllll......l....llllllll..."),
    dict(name="Ferry", zMinimum=2400, rows=[
        "............x......g............",
        "...i...j....j....j....j.........",
        ".......h.........x........z....."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmm......"),
    dict(name="Cats", zMinimum=2000, side="garden", rows=[
        "................C...............",
        ".......x............x...........",
        "..............x.........h......."],
        way="......................llllllll.."),
    dict(name="WaterGate", zMinimum=1500, ground="ssstbbbss", rows=[
        "..........x..............h..........",
        "......................x.............",
        "...............x.........g.........."],
        way="..mmmmmmmmmmmmmmm<<<l....l....llll.."),
    dict(name="Sewer", zMinimum=1500, probability=2, ground="ssDDhhhhhhhhUUss", rows=[
        "..............................H.................................",
        "....................?................G..........................",
        "..............................z................................."],
        way="..mmmm...........mm...mmmmmmmmm......m..................mmmmmm.."),
    # ---- what moves
    dict(name="WaterBus", side="harbour", probability=2, rows=[
        "........V...........................",
        "..........u.............*...........",
        "......s...........c................."],
        way="..mmm.....m.....mmmmm..............."),
    dict(name="Convoy", probability=2, zMinimum=1500, rows=[
        "........V...........................",
        "............b.............u.........",
        "..............V....................."],
        way="..mmmmmmmmmmmmmmmmmmm.....m........."),
    dict(name="FerryCrossing", probability=2, ground="ssssx", rows=[
        "..............s...Z.............",
        "......c.........................",
        "............................u..."],
        way="......m...>>>rrrrrrrrrr.....r..."),
    dict(name="Snappers", side="garden", probability=2, rows=[
        "..........G.....................",
        "......x...............H.........",
        "............u..............s...."],
        way="..lll.....l....>>>....m........."),
    dict(name="Siesta", side="garden", rows=[
        "........H.....................L.....",
        "........H.........%.................",
        "........z.....................H....."],
        way="..m.....m..........................."),
    dict(name="Lock", zMinimum=1200, rows=[
        "........F...j....j..................",
        "........=.........c.................",
        "........F...j.....D................."],
        way="..mmmmmmmmmm......m......mmmmm......"),
    dict(name="UpOnDeck", side="harbour", zMinimum=900, rows=[
        "..........s.........c.........z.....",
        "............j....j....j..$..........",
        ".........u...........l.............."],
        way="............M.......mmmm............"),
    dict(name="Float", probability=2, rows=[
        "........_~~~~~~~~~~~..$.........",
        "............c.............z.....",
        "........z.........l............."],
        way="..lllllllllllllllllll..........."),
    # ---- other ways to move
    dict(name="QuayWall", probability=2, rows=[
        "....W...........~~~~~~~~~~~~................",
        "..............z...........l.................",
        "....................j......................."],
        way="..llllll...........................lllllll.."),
    dict(name="Springboard", probability=2, rows=[
        "..............z.......^.......c.........................",
        "........J.........j....j....j...........................",
        ".................l....^........s........................"],
        way="..mmmmm..........................................mmmmm.."),
    ways.pogo("PogoPier", [
        "......z...........l..........j...........c...........x..............",
        "..............c........j...........u...........b..........s.........",
        "....g...............y...........j....j............z.........h......."]),
    ways.strip("Slipway", [
        ".....z......1............3..",
        "......S.......1...2.....1...",
        ".....c........2.......1....."]),
]

LAGOON = [
    dict(name="FirstGap", zMaximum=ways.FAR, rows=[
        "........~~~~....................",
        "....................~~~~........",
        "........~~~~........x..........."],
        way="..mmmmmmmmmmmm<<<llllllllll....."),
    dict(name="Stones", rows=[
        "........~~~~............~~~~....",
        "................~~~~............",
        "........~~~~............~~~~...."],
        way="..mmmmmmmmmmm>>>rrrrr<<<mmmmm..."),
    dict(name="Leap", zMaximum=ways.FAR, rows=[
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
    dict(name="Buoys", zMaximum=ways.FAR, rows=[
        "....~~~~............~~~~........",
        "..............h.................",
        "....~~~~............~~~~........"],
        way="..mmmmmmm.....m......mmmmmmm...."),
    dict(name="Swans", rows=[
        "........................~~~~....",
        "........h.......g...............",
        "....~~~~~~~~~~~~~~~~............"],
        way="..m.....m....mmmmmmmmmm........."),
    dict(name="Stranded", zMaximum=ways.FAR, rows=[
        "......j.............c...........",
        "................~~~~............",
        "..........x.............j......."],
        way="..mmmmmmmmm<<<llll..l..........."),
    dict(name="LongPlank", rows=[
        "....~~~~~~~~~~~~~~~~~~~~~~~~....",
        "...........h.........g..........",
        "....~~~~~~~~~~~~~~~~~~~~~~~~...."],
        way="..mmm......m......mmmmmmmmm....."),
    dict(name="Islands", zMaximum=ways.FAR, rows=[
        "........~~~~............~~~~....",
        "................~~~~............",
        "........x...............n......."],
        way="..mmmmmmmmm<<<llll>>>mmmmmmm...."),
    dict(name="Ducks", zMaximum=ways.FAR, rows=[
        "........l...............h.......",
        "........l.......~~~~............",
        "........l...............x......."],
        way="..lllllllllllllll.......l......."),
    dict(name="Sunken", zMinimum=2000, rows=[
        "........~~~~........h...........",
        "....~~~~....~~~~........~~~~....",
        "........~~~~........g..........."],
        way="..lllll...l.........l..........."),
    dict(name="Sandbank", rows=[
        "............~~~~~~~~~~~~~~~~~~~~........................",
        "........J...~~~~~~~~~~~~~~~~~~~~........................",
        "..................H...^.......c........................."],
        way="..mmmmm..........................................mmmmm.."),
    dict(name="Ferryman", probability=2, rows=[
        "........~~~~~~~~~~~~............",
        "........_~~~~~~~~~~~............",
        "..........h.......g.......H....."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmm...."),
    dict(name="Rapids", rows=[
        "............_~~~~~~~~~~~............",
        "............~~~~~~~~~~~~............",
        "............_~~~~~~~~~~~..$........."],
        way="..mm<<<llllllllllllllllllllllll....."),
    dict(name="Breakwater", rows=[
        "........~~~~........~~~~....................",
        "................G...........................",
        "....W...........~~~~~~~~~~~~................"],
        way="..rrrrrr...........................rrrrrrr.."),
]


def portal(to):
    """The portal to the mine is at the end of a passage in which a raft waits.

    A raft only ends in a mine car. So a runner on it must not miss the portal: he can't leave the passage, and the
    portal is too high to jump over.
    """
    return ways.portal(to) | ({} if to != "Mine" else dict(rows=[
        "............=.....R.......Q.........",
        "....................................",
        "..........c.......................?."],
        way="....mm<<<lllllll...................."))


OUT = dict(name="LastHouse", trackPieceType="SubsceneTransition", once=True, rows=["........................", "........................",
                                                                                   "........................"], way="....mmmmmmmmmmmmmmmm....")
OPEN = dict(subscene=1, side="buoys", away=34)
PIECES = [*JETTIES, *ways.later(CANALS), ways.chest("Doorstep"), OUT,
          *({**piece, **OPEN} for piece in [*LAGOON, ways.chest("SmallIsland"), {**OUT, "name": "FirstHouse"}])]

# Late in a run, no lane stays free for long, and players have to alternate between two moves.
LATE_CANALS = [
    ways.dance("Barcarole", "ccc lll uuu lll ccc", "mmmmm"),                                    # jump, roll
    ways.dance("MooringLines", "z.y ccc .zy uuu z.x", "mmll."),                                 # change lane, jump
    ways.dance("LowTide", "zy. lll x.z lll .zy", "rrmml", side="garden"),                       # change lane, roll
    ways.dance("Gondoliers", "czl lyc czl lyc", "llrr"),                                        # the middle is closed
    ways.corridor("NarrowCanal", "jjjjjj", "clcl", "jjjjjj"),                                       # between houseboats
    # even later
    ways.dance("Carnival", "z.y ccc lll .zy ccc lll", "mmmlll", 10, ways.FARTHER, side="garden"),
    ways.dance("HighWater", "yz. lll z.y ccc .zy lll", "rrmmll", 9, ways.FARTHER),
    ways.dance("DraggedNets", "z.z .zz lll z.z zz. ccc", "mllmrr", 9, ways.FARTHER, side="harbour"),
    ways.dance("FishAuction", "lcz zlc zcl clz", "mmmm", 9, ways.FARTHER, side="harbour"),
]
LATE_LAGOON = [
    dict(name="Planks", zMinimum=ways.FAR, probability=3, rows=[                                   # gaps, then washing
        "........~~~~............l...........~~~~............l...",
        "........~~~~............l...........~~~~............l...",
        "........~~~~............l...........~~~~............l..."],
        way="..mmm.....m..........mmmmmmm..........m..........mmmmmm."),
    ways.dance("Bollards", "z.y ccc .zy ccc z.z", "mmll."),
    dict(name="Flotsam", zMinimum=ways.FAR, probability=3, rows=[                                  # one plank ends, the next begins
        "........~~~~........c...~~~~........c...~~~~....",
        "............l...~~~~........l...~~~~........l...",
        "........~~~~........c...~~~~........c...~~~~...."],
        way="..mmmmmmmmmmmm.......mmmmmmmmmmm.......mmmmmm..."),
    ways.dance("Undertow", "zy. lll z.y ccc .yz lll", "rrmmll", 9, ways.FARTHER),
    ways.dance("Riptide", "zcl clz lcz zlc", "mmmm", 9, ways.FARTHER),
    dict(name="HighSeas", zMinimum=ways.FARTHER, probability=3, rows=[                                 # gaps and closed lanes
        "..........z.........~~~~......z.........~~~~....",
        "............l.......~~~~......y....l....~~~~....",
        "..........y.........~~~~................~~~~...."],
        way="..mmmmmmmmmmmm........m.........................."),
]
LATE = [*LATE_CANALS, *({**piece, **OPEN} for piece in LATE_LAGOON)]
