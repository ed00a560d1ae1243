"""The world of Teamwork: the post's sorting yard on a spring morning, with roofs to run on and long lines of coins."""
import shared_pieces
from street import Look
from things import Thing, moving, with_models

NAME = "TeamWork"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 6, "lockedTaskSet": -1, "distort": [0, -1.6, 0, 0],
    "fogGradientTop": "86C8FA", "fogGradientBottom": "E6F7CE", "fogSilhouetteColor": "E6F7CE",
    "minLength": 3000, "minIntervalLength": 2200, "maxIntervalLength": 4200,
    "subScenes": [{"mainMusic": "team", "minLength": -1, "maxLength": -1, "allowFlypack": True, "order": 0}]}
LIGHT = {"ramp": ["E2DDEA", "C4C4E0", "FFFBEA", "FFFFFA"], "crease": "6A6AA0", "fog": [220, 800], "zenith": [0.42, 0.68, 0.95, 1]}
LOOK = Look(
    kit="depot", houses=11, x=50, kerb_x=40, step=34, across=(("conveyor", 0), ("letters", 0)),
    parked=(("van", "freight"), ("van", "van", "flower_bed"), ("freight", "car")),
    own_things=with_models("depot", h="mail_bags", g="franking_gate", l="franking_gate", x="parcel_pile", z="letter_box", y="letter_box", k="lorry",
                           w="long_parcel", v="long_parcel_2")
    | {"B": Thing("depot/lorry_moving", 30, 16, make=moving), "A": Thing("things/van_moving", 20, 10, make=moving)},
    kerbs={"yard": ("tulips", "heap_0", "blossom", "sacks", "tulips", "heap_1", "tulips", "blossom"),
           "dock": ("heap_0", "sacks", "heap_1", "tulips"),
           "garden": ("tulips", "blossom", "tulips")})
# What stands on the stage around the runner, who is at the origin: model, x, y, z and rotation in degrees.
STAGE = (("stage/depot_podium", 0, 0, -2, 0), ("stage/lorry", 21, 0, -92, 170), ("conveyor", 0, 0, -230, 0), ("letters", 0, -12, -110, 0),
         ("balloon", -24, 34, -170, 0), ("heap_0", -17, 0, -72, 20), ("sacks", 14, 0, -40, 160), ("heap_1", 3, 0, -150, 0))

# `rows` draws the lanes from left to right, and `coins` the coins. Each letter is 10 units long; layout.py explains them.
GATES = shared_pieces.arrivals(
    dict(name="ClockingIn", side="garden", rows=[
        "..................x..................",
        "..............................3......",
        "..................h.................."],
        coins="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmm>>>rrrrrrr<<<mmmmm"),
    dict(name="EarlyShift", rows=[
        "..................g...................",
        ".....................................8",
        "......................................"],
        coins="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm..........mmmmmm"))

YARD = [
    dict(name="LongBelt", zMaximum=shared_pieces.HARD_FROM, probability=2, rows=[
        "..........x.....................h...............",
        "......................g.........................",
        "..........h.....................x..............."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm..."),
    dict(name="Sorting", zMaximum=shared_pieces.HARD_FROM, side="dock", probability=2, rows=[
        "..........x.....................................",
        "......................x.........................",
        "....................................x..........."],
        coins="..mmmmmmmmmm>>>rrrrrrrrrrr<<<mmmmmmmm<<<llllll.."),
    dict(name="BulkyGoods", side="dock", probability=3, rows=[
        "..........x.................g...................",
        ".....r....w.....v.....w.....v.....w...?.........",
        "..................h.................g..........."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm.........."),
    dict(name="LoadingBay", side="dock", probability=2, rows=[
        "....i...k...k...k...k..?................",
        "..............h.........................",
        "..........................x............."],
        coins="..lllllllllllllllllllll................."),
    dict(name="SideBySide", probability=2, rows=[
        ".............v.....w.....v......................",
        ".....r....w.....v.....w.....v...?...............",
        ".............w.....v.....w....$................."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmm................."),
    dict(name="MailBags", zMaximum=shared_pieces.HARD_FROM, rows=[
        "........h...............................",
        "........h.................h.............",
        "..........................h............."],
        coins="..mm....m......mmmmm......m......mmmmm.."),
    dict(name="Franking", zMaximum=shared_pieces.HARD_FROM, rows=[
        "..........g...............x.............",
        "..........g...............g.............",
        "..........g............................."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="TulipBeds", zMaximum=shared_pieces.HARD_FROM, side="garden", rows=[
        "........f...................e...........",
        "..................3.....................",
        "........e...................f..........."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="VanPark", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......d.................d...............",
        "...............d........................",
        "..............................d........."],
        coins="..rrrrrrrrrrrrrrrrrrrr<<<mmmmmmmmmmmmm.."),
    dict(name="WeighBridge", zMaximum=shared_pieces.HARD_FROM, rows=[
        "............x...........................",
        "....n.............n.....................",
        "............................g..........."],
        coins="..mmmmmmmmmm......mmmmmmmm....mmmmmmmm.."),
    dict(name="FirstRound", zMaximum=shared_pieces.HARD_FROM, zMinimum=500, probability=2, rows=[
        "........A...............................",
        "........................g...............",
        "..............A........................."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="Collection", zMinimum=900, probability=2, rows=[
        "..........x.....................h...........",
        "..........B.................................",
        "............................g..............."],
        coins="..rrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrr.."),
    dict(name="Relay", side="dock", zMinimum=900, probability=2, rows=[
        ".....r....w.....v.....w...?.............................",
        "......................v.....w.....v...$.................",
        "..........h.................g...................x......."],
        coins="..lllllllllllllllllllllll..............................."),
    dict(name="TwoRamps", zMinimum=600, probability=2, rows=[
        "....i...k...k...k...............................",
        "..............x.................h...............",
        "..................r....v.....w.....v...?........"],
        coins="..............rrrrrrrrrrrrrrrrrrrrrrrrr........."),
    dict(name="Aisle", side="dock", zMinimum=1200, rows=[
        "......w.....v.....w.....v...............",
        "............g...........h...............",
        "......v.....w.....v.....w..............."],
        coins="..mmmmmmmmmmmmmmmm......m......mmmmmmm.."),
    dict(name="ReturnToSender", zMinimum=1500, rows=[
        "............x.................x.................",
        "............x.................g.................",
        "............g.................x................."],
        coins="..rrrrrrrrrrrrrrrrr<<<mmmmmmmmmmmmmmm<<<llllll.."),
    dict(name="Convoy", zMinimum=2000, probability=2, rows=[
        "........B.......................................",
        ".....r....w.....v.....w.....v...?...............",
        "..................B............................."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmm................."),
    dict(name="AirMail", side="garden", zMinimum=600, probability=2, rows=[
        "..............x.......^.................................",
        "........J.........w.....v.....w.........................",
        "......................^........h........................"],
        coins="..mmmmm..........................................mmmmm.."),
    dict(name="YardWall", zMinimum=900, rows=[
        "....W...........d...d...h...................",
        "..................x.........................",
        "............................k..............."],
        coins="..llllll...........................lllllll.."),
    dict(name="TeaBreak", zMaximum=shared_pieces.HARD_FROM, side="garden", zMinimum=1200, rows=[
        "......o.o.o...........................o.o.o.",
        "..............8.......8.......8.............",
        "......o.o.o...........................o.o.o."],
        coins="..mmmmmmmmmm..........................mmmm.."),
    shared_pieces.speed_strip("Express", [
        ".....x......1.........3.....",
        "......S.......1...1.....1...",
        ".....h........1.......2....."]),
    shared_pieces.pogo("SpringPost", [
        "......x...........g..........d...........h...........x..............",
        "..............h........k...........f...........g..........x.........",
        "....g...............x...........v.....w...........x.........h......."], side="garden"),
]
PIECES = [*GATES, *shared_pieces.not_first(YARD), shared_pieces.chest("Registered", side="dock")]

# Late in a run, no lane stays free for long, and players have to alternate between two moves.
LATE = [
    shared_pieces.obstacle_rows("Conveyor", "hhh ggg hhh ggg hhh", "mmmmm", 12),                # jump, roll
    shared_pieces.obstacle_rows("Misrouted", "x.d hhh .xd hhh x.d", "mmll.", side="dock"),      # change lane, jump
    shared_pieces.obstacle_rows("Stamping", "xy. ggg x.y ggg .xy", "rrmml"),                    # change lane, roll
    shared_pieces.obstacle_rows("TwoQueues", "hxg gyh hxg gyh", "llrr"),                        # the middle is closed
    shared_pieces.obstacle_rows("Overflow", "ggx hhx xgg xhh ggx", "mmmmm", 12, side="dock"),   # the closed side changes
    shared_pieces.corridor("Chute", "wvwvw", "hghg", "vwvwv", side="dock"),                         # between long parcels
    # even later
    shared_pieces.obstacle_rows("SpringRush", "x.y hhh ggg .xy hhh ggg", "mmmlll", 10, shared_pieces.HARDER_FROM, side="garden"),
    shared_pieces.obstacle_rows("WrongAddress", "yx. ggg x.y hhh .xy ggg", "rrmmll", 9, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("ZigzagPost", "x.x .dx ggg d.x dx. hgh", "mllmrr", 10, shared_pieces.HARDER_FROM, side="dock"),
    shared_pieces.obstacle_rows("ReturnRound", "ghx xgh xhg hgx", "mmmm", 12, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("SecondPost", "ggg x.x hhh .xx ggg x.x", "mmmllm", 9, shared_pieces.HARDER_FROM, side="garden"),
    shared_pieces.obstacle_rows("Backlog", "xhx gxx xhx xxg xhx", "mlmrm", 18, shared_pieces.HARDER_FROM, side="dock"),
]
