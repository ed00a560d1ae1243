"""The lagoon: canals between houses, and the open water where planks are missing."""
import shared_pieces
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
    kit="water", houses=18, step=34, kerb_x=34, kerb_height=-1, water_kerb=True, across=(("bridge", 0),), stairs=("CitytoSewer", "SewertoCity"),
    parked=(("houseboat", "fruit_crates"), ("barrels", "houseboat", "washing"), ("houseboat", "houseboat")),
    kerbs={
        "canal": ("lilies", "boat", "lilies_2", "buoy", "lilies_3", "mooring", "boat_2", "swan", "lilies", "mooring_2", "boat_3"),
        "harbour": ("mooring", "boat_2", "mooring_2", "boat", "buoy", "mooring", "boat_3", "mooring_2", "lilies"),
        "garden": ("lilies", "swan", "lilies_2", "lilies_3", "mooring", "lilies", "swan", "lilies_2", "buoy"),
        "buoys": ("buoy", "lilies_3", "buoy", "boat", "buoy", "lilies", "buoy", "swan")})

# `rows` draws the lanes from left to right, and `coins` the coins. Each letter is 10 units long; layout.py explains them.
JETTIES = shared_pieces.arrivals(
    dict(name="Jetty", rows=[
        "..................c..................",
        "....................................3",
        "..................z.................."],
        coins="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmm....>>>rrrrr<<<mmm"),
    dict(name="Quay", side="harbour", rows=[
        "......................................",
        "..................c..................8",
        "......................................"],
        coins="....mmmmmmm.......m........mmmmmmmm..........mmmmmm"))

CANALS = [
    dict(name="MorningCanal", zMaximum=shared_pieces.HARD_FROM, rows=[
        ".........c.............x........",
        "...............x................",
        ".......x............g..........."],
        coins="..mmmmmmmmm>>>rrrrrrrrrr<<<mmm.."),
    dict(name="Houseboats", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......j.............h...........",
        "..............j.................",
        ".........x...........j.........."],
        coins="..mmmmmmmmm<<<ll....l....>>>mm.."),
    dict(name="OverTheBoats", zMinimum=600, rows=[
        "....i...j....j....j..?..........",
        "............x........g..........",
        ".......h............x..........."],
        coins="..llllllllllllllllll............"),
    dict(name="Laundry", zMaximum=shared_pieces.HARD_FROM, side="garden", rows=[
        "........l.........x.............",
        "........l...............l.......",
        "........l.........y............."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="FishMarket", zMaximum=shared_pieces.HARD_FROM, side="harbour", rows=[
        "........z..............c....................",
        "........c..............z............z.......",
        "........z..............c............c......."],
        coins="...mm...m.....>>>.rr...r.......rr...r......."),
    dict(name="FlowerBoat", zMaximum=shared_pieces.HARD_FROM, side="garden", rows=[
        ".......f...............e........",
        ".......e.......3................",
        ".......f...............x........"],
        coins="..m....m.......mmmmmmmmmmmmm...."),
    dict(name="Landing", zMaximum=shared_pieces.HARD_FROM, side="harbour", rows=[
        "....n...............x...........",
        "...........x............g.......",
        ".....g..............h..........."],
        coins="..llllllllll....>>>mmmmmmmmmm..."),
    dict(name="Wardrobes", zMaximum=shared_pieces.HARD_FROM, rows=[
        ".......y...............y........",
        "...............y................",
        ".......x...............c........"],
        coins="..mmmmmmmmm<<<llllll>>>mmmmm...."),
    dict(name="Crocodile", side="garden", zMinimum=1500, rows=[
        "..........x.............h.......",
        "................K...............",
        "......x.................x......."],
        coins="......................mmmmmmmm.."),
    dict(name="LowBridge", zMinimum=900, rows=[
        "......m............y............",
        ".........z..........m...........",
        ".....c.........x..........g....."],
        coins="..llllllllllll>>>mmmmmmmmmmm...."),
    dict(name="Regatta", side="harbour", zMinimum=1200, rows=[
        "......j....j....j....j..........",
        "...........h.........g..........",
        "......j....j....j....j.........."],
        coins="..mmmm.....m......mmmmmmmmmm...."),
    dict(name="Nets", zMinimum=1800, rows=[
        "......g.........h.........g.....",
        "......x.........x.........x.....",
        "......h.........g.........h...$."],
        coins="..llllllll......l....llllllll..."),
    dict(name="Ferry", zMinimum=2400, rows=[
        "............x......g............",
        "...i...j....j....j....j.........",
        ".......h.........x........z....."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmm......"),
    dict(name="Cats", zMinimum=2000, side="garden", rows=[
        "................C...............",
        ".......x............x...........",
        "..............x.........h......."],
        coins="......................llllllll.."),
    dict(name="WaterGate", zMinimum=1500, ground="ssstbbbss", rows=[
        "..........x..............h..........",
        "......................x.............",
        "...............x.........g.........."],
        coins="..mmmmmmmmmmmmmmm<<<l....l....llll.."),
    dict(name="Sewer", zMinimum=1500, probability=2, ground="ssDDhhhhhhhhUUss", rows=[
        "..............................H.................................",
        "....................?................G..........................",
        "..............................z................................."],
        coins="..mmmm...........mm...mmmmmmmmm......m..................mmmmmm.."),
    # ---- what moves
    dict(name="WaterBus", side="harbour", probability=2, rows=[
        "........V...........................",
        "..........u.............*...........",
        "......s...........c................."],
        coins="..mmm.....m.....mmmmm..............."),
    dict(name="Convoy", probability=2, zMinimum=1500, rows=[
        "........V...........................",
        "............b.............u.........",
        "..............V....................."],
        coins="..mmmmmmmmmmmmmmmmmmm.....m........."),
    dict(name="FerryCrossing", probability=2, ground="ssssx", rows=[
        "..............s...Z.............",
        "......c.........................",
        "............................u..."],
        coins="......m...>>>rrrrrrrrrr.....r..."),
    dict(name="Snappers", side="garden", probability=2, rows=[
        "..........G.....................",
        "......x...............H.........",
        "............u..............s...."],
        coins="..lll.....l....>>>....m........."),
    dict(name="Siesta", side="garden", rows=[
        "........H.....................L.....",
        "........H.........%.................",
        "........z.....................H....."],
        coins="..m.....m..........................."),
    dict(name="Lock", zMinimum=1200, rows=[
        "........F...j....j..................",
        "........=.........c.................",
        "........F...j.....D................."],
        coins="..mmmmmmmmmm......m......mmmmm......"),
    dict(name="UpOnDeck", side="harbour", zMinimum=900, rows=[
        "..........s.........c.........z.....",
        "............j....j....j..$..........",
        ".........u...........l.............."],
        coins="............M.......mmmm............"),
    dict(name="Float", probability=2, rows=[
        "........_~~~~~~~~~~~..$.........",
        "............c.............z.....",
        "........z.........l............."],
        coins="..lllllllllllllllllll..........."),
    # ---- other ways to move
    dict(name="QuayWall", probability=2, rows=[
        "....W...........~~~~~~~~~~~~................",
        "..............z...........l.................",
        "....................j......................."],
        coins="..llllll...........................lllllll.."),
    dict(name="Springboard", probability=2, rows=[
        "..............z.......^.......c.........................",
        "........J.........j....j....j...........................",
        ".................l....^........s........................"],
        coins="..mmmmm..........................................mmmmm.."),
    shared_pieces.pogo("PogoPier", [
        "......z...........l..........j...........c...........x..............",
        "..............c........j...........u...........b..........s.........",
        "....g...............y...........j....j............z.........h......."]),
    shared_pieces.speed_strip("Slipway", [
        ".....z......1............3..",
        "......S.......1...2.....1...",
        ".....c........2.......1....."]),
]

LAGOON = [
    dict(name="FirstGap", zMaximum=shared_pieces.HARD_FROM, rows=[
        "........~~~~....................",
        "....................~~~~........",
        "........~~~~........x..........."],
        coins="..mmmmmmmmmmmm<<<llllllllll....."),
    dict(name="Stones", rows=[
        "........~~~~............~~~~....",
        "................~~~~............",
        "........~~~~............~~~~...."],
        coins="..mmmmmmmmmmm>>>rrrrr<<<mmmmm..."),
    dict(name="Leap", zMaximum=shared_pieces.HARD_FROM, rows=[
        "............~~~~................",
        "............~~~~........x.......",
        "............~~~~................"],
        coins="..mmmm........m......>>>rrrrr..."),
    dict(name="TwoLeaps", zMinimum=1000, rows=[
        "........~~~~................~~~~........",
        "........~~~~................~~~~........",
        "........~~~~................~~~~........"],
        coins="..m.......m.......mmm.........m....m...."),
    dict(name="Pier", rows=[
        ".......x............g...........",
        "................~~~~~~~~........",
        "........~~~~............c......."],
        coins="..mmmmmmmm<<<lllllllllllll......"),
    dict(name="Buoys", zMaximum=shared_pieces.HARD_FROM, rows=[
        "....~~~~............~~~~........",
        "..............h.................",
        "....~~~~............~~~~........"],
        coins="..mmmmmmm.....m......mmmmmmm...."),
    dict(name="Swans", rows=[
        "........................~~~~....",
        "........h.......g...............",
        "....~~~~~~~~~~~~~~~~............"],
        coins="..m.....m....mmmmmmmmmm........."),
    dict(name="Stranded", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......j.............c...........",
        "................~~~~............",
        "..........x.............j......."],
        coins="..mmmmmmmmm<<<llll..l..........."),
    dict(name="LongPlank", rows=[
        "....~~~~~~~~~~~~~~~~~~~~~~~~....",
        "...........h.........g..........",
        "....~~~~~~~~~~~~~~~~~~~~~~~~...."],
        coins="..mmm......m......mmmmmmmmm....."),
    dict(name="Islands", zMaximum=shared_pieces.HARD_FROM, rows=[
        "........~~~~............~~~~....",
        "................~~~~............",
        "........x...............n......."],
        coins="..mmmmmmmmm<<<llll>>>mmmmmmm...."),
    dict(name="Ducks", zMaximum=shared_pieces.HARD_FROM, rows=[
        "........l...............h.......",
        "........l.......~~~~............",
        "........l...............x......."],
        coins="..lllllllllllllll.......l......."),
    dict(name="Sunken", zMinimum=2000, rows=[
        "........~~~~........h...........",
        "....~~~~....~~~~........~~~~....",
        "........~~~~........g..........."],
        coins="..lllll...l.........l..........."),
    dict(name="Sandbank", rows=[
        "............~~~~~~~~~~~~~~~~~~~~........................",
        "........J...~~~~~~~~~~~~~~~~~~~~........................",
        "..................H...^.......c........................."],
        coins="..mmmmm..........................................mmmmm.."),
    dict(name="Ferryman", probability=2, rows=[
        "........~~~~~~~~~~~~............",
        "........_~~~~~~~~~~~............",
        "..........h.......g.......H....."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmm...."),
    dict(name="Rapids", rows=[
        "............_~~~~~~~~~~~............",
        "............~~~~~~~~~~~~............",
        "............_~~~~~~~~~~~..$........."],
        coins="..mm<<<llllllllllllllllllllllll....."),
    dict(name="Breakwater", rows=[
        "........~~~~........~~~~....................",
        "................G...........................",
        "....W...........~~~~~~~~~~~~................"],
        coins="..rrrrrr...........................rrrrrrr.."),
]


def portal(to):
    """The portal to the mine is at the end of a passage in which a raft waits.

    A raft only ends in a mine car. So a runner on it must not miss the portal: nobody can leave the passage, and the
    portal is too high to jump over.
    """
    return shared_pieces.portal(to) | ({} if to != "Mine" else dict(rows=[
        "............=.....R.......Q.........",
        "....................................",
        "..........c.......................?."],
        coins="....mm<<<lllllll...................."))


OUT = dict(name="LastHouse", trackPieceType="SubsceneTransition", fixed=True, rows=["........................", "........................",
                                                                                    "........................"], coins="....mmmmmmmmmmmmmmmm....")
OPEN = dict(subscene=1, side="buoys", away=34)
PIECES = [*JETTIES, *shared_pieces.not_first(CANALS), shared_pieces.chest("Doorstep"), OUT,
          *({**piece, **OPEN} for piece in [*LAGOON, shared_pieces.chest("SmallIsland"), {**OUT, "name": "FirstHouse"}])]

# Late in a run, no lane stays free for long, and players have to alternate between two moves.
LATE_CANALS = [
    shared_pieces.obstacle_rows("Barcarole", "ccc lll uuu lll ccc", "mmmmm"),                   # jump, roll
    shared_pieces.obstacle_rows("MooringLines", "z.y ccc .zy uuu z.x", "mmll."),                # change lane, jump
    shared_pieces.obstacle_rows("LowTide", "zy. lll x.z lll .zy", "rrmml", side="garden"),      # change lane, roll
    shared_pieces.obstacle_rows("Gondoliers", "czl lyc czl lyc", "llrr"),                       # the middle is closed
    shared_pieces.corridor("NarrowCanal", "jjjjjj", "clcl", "jjjjjj"),                              # between houseboats
    # even later
    shared_pieces.obstacle_rows("Carnival", "z.y ccc lll .zy ccc lll", "mmmlll", 10, shared_pieces.HARDER_FROM, side="garden"),
    shared_pieces.obstacle_rows("HighWater", "yz. lll z.y ccc .zy lll", "rrmmll", 9, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("DraggedNets", "z.z .zz lll z.z zz. ccc", "mllmrr", 9, shared_pieces.HARDER_FROM, side="harbour"),
    shared_pieces.obstacle_rows("FishAuction", "lcz zlc zcl clz", "mmmm", 9, shared_pieces.HARDER_FROM, side="harbour"),
]
LATE_LAGOON = [
    dict(name="Planks", zMinimum=shared_pieces.HARD_FROM, probability=3, rows=[                    # gaps, then washing
        "........~~~~............l...........~~~~............l...",
        "........~~~~............l...........~~~~............l...",
        "........~~~~............l...........~~~~............l..."],
        coins="..mmm.....m..........mmmmmmm..........m..........mmmmmm."),
    shared_pieces.obstacle_rows("Bollards", "z.y ccc .zy ccc z.z", "mmll."),
    dict(name="Flotsam", zMinimum=shared_pieces.HARD_FROM, probability=3, rows=[                   # one plank ends, the next begins
        "........~~~~........c...~~~~........c...~~~~....",
        "............l...~~~~........l...~~~~........l...",
        "........~~~~........c...~~~~........c...~~~~...."],
        coins="..mmmmmmmmmmmm.......mmmmmmmmmmm.......mmmmmm..."),
    shared_pieces.obstacle_rows("Undertow", "zy. lll z.y ccc .yz lll", "rrmmll", 9, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("Riptide", "zcl clz lcz zlc", "mmmm", 9, shared_pieces.HARDER_FROM),
    dict(name="HighSeas", zMinimum=shared_pieces.HARDER_FROM, probability=3, rows=[                    # gaps and closed lanes
        "..........z.........~~~~......z.........~~~~....",
        "............l.......~~~~......y....l....~~~~....",
        "..........y.........~~~~................~~~~...."],
        coins="..mmmmmmmmmmmm........m.........................."),
]
LATE = [*LATE_CANALS, *({**piece, **OPEN} for piece in LATE_LAGOON)]
