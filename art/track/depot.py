"""The world of Teamwork: the post's sorting yard on a spring morning, with roofs to run on and long lines of coins."""
import ways
from street import Look
from things import Thing, dressed, moving

NAME = "TeamWork"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 6, "lockedTaskSet": -1, "distort": [0, -1.6, 0, 0],
    "fogGradientTop": "86C8FA", "fogGradientBottom": "E6F7CE", "fogSilhouetteColor": "E6F7CE",
    "minLength": 3000, "minIntervalLength": 2200, "maxIntervalLength": 4200,
    "subScenes": [{"mainMusic": "team", "minLength": -1, "maxLength": -1, "allowFlypack": True, "order": 0}]}
LIGHT = {"ramp": ["E2DDEA", "C4C4E0", "FFFBEA", "FFFFFA"], "crease": "6A6AA0", "fog": [220, 800], "zenith": [0.42, 0.68, 0.95, 1]}
LOOK = Look(
    kit="depot", houses=11, x=50, at=40, step=34, across=(("conveyor", 0), ("letters", 0)),
    parked=(("van", "freight"), ("van", "van", "flower_bed"), ("freight", "car")),
    own=dressed("depot", h="mail_bags", g="franking_gate", l="franking_gate", x="parcel_pile", z="letter_box", y="letter_box", k="lorry",
                w="long_parcel", v="long_parcel_2")
    | {"B": Thing("depot/lorry_moving", 30, 16, make=moving), "A": Thing("things/van_moving", 20, 10, make=moving)},
    kerbs={"yard": ("tulips", "heap_0", "blossom", "sacks", "tulips", "heap_1", "tulips", "blossom"),
           "dock": ("heap_0", "sacks", "heap_1", "tulips"),
           "garden": ("tulips", "blossom", "tulips")})
# What stands on the stage around the runner, who is at the origin: model, x, y, z and turn in degrees.
STAGE = (("stage/depot_podium", 0, 0, -2, 0), ("stage/lorry", 21, 0, -92, 170), ("conveyor", 0, 0, -230, 0), ("letters", 0, -12, -110, 0),
         ("balloon", -24, 34, -170, 0), ("heap_0", -17, 0, -72, 20), ("sacks", 14, 0, -40, 160), ("heap_1", 3, 0, -150, 0))

# `rows` draws the lanes from left to right, and `way` the coins. Each letter is 10 units long; layout.py explains them.
GATES = ways.arrivals(
    dict(name="ClockingIn", side="garden", rows=[
        "..................x..................",
        "..............................3......",
        "..................h.................."],
        way="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmm>>>rrrrrrr<<<mmmmm"),
    dict(name="EarlyShift", rows=[
        "..................g...................",
        "......................................",
        ".....................................8"],
        way="....mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm..........mmmmmm"))

YARD = [
    dict(name="LongBelt", zMaximum=ways.FAR, probability=2, rows=[
        "..........x.....................h...............",
        "......................g.........................",
        "..........h.....................x..............."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm..."),
    dict(name="Sorting", zMaximum=ways.FAR, side="dock", probability=2, rows=[
        "..........x.....................................",
        "......................x.........................",
        "....................................x..........."],
        way="..mmmmmmmmmm>>>rrrrrrrrrrr<<<mmmmmmmm<<<llllll.."),
    dict(name="BulkyGoods", side="dock", probability=3, rows=[
        "..........x.................g...................",
        ".....r....w.....v.....w.....v.....w...?.........",
        "..................h.................g..........."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm.........."),
    dict(name="LoadingBay", side="dock", probability=2, rows=[
        "....i...k...k...k...k..?................",
        "..............h.........................",
        "..........................x............."],
        way="..lllllllllllllllllllll................."),
    dict(name="SideBySide", probability=2, rows=[
        ".............v.....w.....v......................",
        ".....r....w.....v.....w.....v...?...............",
        ".............w.....v.....w....$................."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmm................."),
    dict(name="MailBags", zMaximum=ways.FAR, rows=[
        "........h...............................",
        "........h.................h.............",
        "..........................h............."],
        way="..mm....m......mmmmm......m......mmmmm.."),
    dict(name="Franking", zMaximum=ways.FAR, rows=[
        "..........g...............x.............",
        "..........g...............g.............",
        "..........g............................."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="TulipBeds", zMaximum=ways.FAR, side="garden", rows=[
        "........f...................e...........",
        "..................3.....................",
        "........e...................f..........."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="VanPark", zMaximum=ways.FAR, rows=[
        "......d.................d...............",
        "...............d........................",
        "..............................d........."],
        way="..rrrrrrrrrrrrrrrrrrrr<<<mmmmmmmmmmmmm.."),
    dict(name="WeighBridge", zMaximum=ways.FAR, rows=[
        "............x...........................",
        "....n.............n.....................",
        "............................g..........."],
        way="..mmmmmmmmmm......mmmmmmmm....mmmmmmmm.."),
    dict(name="FirstRound", zMaximum=ways.FAR, zMinimum=500, probability=2, rows=[
        "........A...............................",
        "........................g...............",
        "..............A........................."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmmm.."),
    dict(name="Collection", zMinimum=900, probability=2, rows=[
        "..........x.....................h...........",
        "..........B.................................",
        "............................g..............."],
        way="..rrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrrr.."),
    dict(name="Relay", side="dock", zMinimum=900, probability=2, rows=[
        ".....r....w.....v.....w...?.............................",
        "......................v.....w.....v...$.................",
        "..........h.................g...................x......."],
        way="..lllllllllllllllllllllll..............................."),
    dict(name="TwoRamps", zMinimum=600, probability=2, rows=[
        "....i...k...k...k...............................",
        "..............x.................h...............",
        "..................r....v.....w.....v...?........"],
        way="..............rrrrrrrrrrrrrrrrrrrrrrrrr........."),
    dict(name="Aisle", side="dock", zMinimum=1200, rows=[
        "......w.....v.....w.....v...............",
        "............g...........h...............",
        "......v.....w.....v.....w..............."],
        way="..mmmmmmmmmmmmmmmm......m......mmmmmmm.."),
    dict(name="ReturnToSender", zMinimum=1500, rows=[
        "............x.................x.................",
        "............x.................g.................",
        "............g.................x................."],
        way="..rrrrrrrrrrrrrrrrr<<<mmmmmmmmmmmmmmm<<<llllll.."),
    dict(name="Convoy", zMinimum=2000, probability=2, rows=[
        "........B.......................................",
        ".....r....w.....v.....w.....v...?...............",
        "..................B............................."],
        way="..mmmmmmmmmmmmmmmmmmmmmmmmmmmmm................."),
    dict(name="AirMail", side="garden", zMinimum=600, probability=2, rows=[
        "..............x.......^.................................",
        "........J.........w.....v.....w.........................",
        "......................^........h........................"],
        way="..mmmmm..........................................mmmmm.."),
    dict(name="YardWall", zMinimum=900, rows=[
        "....W...........d...d...h...................",
        "..................x.........................",
        "............................k..............."],
        way="..llllll...........................lllllll.."),
    dict(name="TeaBreak", zMaximum=ways.FAR, side="garden", zMinimum=1200, rows=[
        "......o.o.o...........................o.o.o.",
        "..............8.......8.......8.............",
        "......o.o.o...........................o.o.o."],
        way="..mmmmmmmmmm..........................mmmm.."),
    ways.strip("Express", [
        ".....x......1.........3.....",
        "......S.......1...1.....1...",
        ".....h........1.......2....."]),
    ways.pogo("SpringPost", [
        "......x...........g..........d...........h...........x..............",
        "..............h........k...........f...........g..........x.........",
        "....g...............x...........v.....w...........x.........h......."], side="garden"),
]
PIECES = [*GATES, *ways.later(YARD), ways.chest("Registered", side="dock")]

# Late in a run, no lane stays free for long, and players have to alternate between two moves.
LATE = [
    ways.dance("Conveyor", "hhh ggg hhh ggg hhh", "mmmmm", 12),                                 # jump, roll
    ways.dance("Misrouted", "x.d hhh .xd hhh x.d", "mmll.", side="dock"),                       # change lane, jump
    ways.dance("Stamping", "xy. ggg x.y ggg .xy", "rrmml"),                                     # change lane, roll
    ways.dance("TwoQueues", "hxg gyh hxg gyh", "llrr"),                                         # the middle is closed
    ways.dance("Overflow", "ggx hhx xgg xhh ggx", "mmmmm", 12, side="dock"),                    # the closed side changes
    ways.corridor("Chute", "wvwvw", "hghg", "vwvwv", side="dock"),                                  # between long parcels
    # even later
    ways.dance("SpringRush", "x.y hhh ggg .xy hhh ggg", "mmmlll", 10, ways.FARTHER, side="garden"),
    ways.dance("WrongAddress", "yx. ggg x.y hhh .xy ggg", "rrmmll", 9, ways.FARTHER),
    ways.dance("ZigzagPost", "x.x .dx ggg d.x dx. hgh", "mllmrr", 10, ways.FARTHER, side="dock"),
    ways.dance("ReturnRound", "ghx xgh xhg hgx", "mmmm", 12, ways.FARTHER),
    ways.dance("SecondPost", "ggg x.x hhh .xx ggg x.x", "mmmllm", 9, ways.FARTHER, side="garden"),
    ways.dance("Backlog", "xhx gxx xhx xxg xhx", "mlmrm", 18, ways.FARTHER, side="dock"),
]
