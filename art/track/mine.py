"""The lantern mine, through which the runner rides in a mine car.

The camera of the mine car stays at height 0, except on a descent. So the rails are at that height, and nothing leads
up.
"""
from math import atan2, degrees, hypot

import shared_pieces
from layout import LANES
from street import TILE, Look, Street
from things import trigger

NAME = "Mine"
CITY = {
    "cityName": NAME, "sceneName": NAME, "order": 3, "lockedTaskSet": 1, "distort": [0, -1.6, 0, 0],
    "fogGradientTop": "5F3474", "fogGradientBottom": "9A4C74", "fogSilhouetteColor": "9A4C74",
    "minLength": 5000, "minIntervalLength": 5000, "maxIntervalLength": 6500,
    "levelCityIcon": "city_mine", "cityImage": "pictures/city_mine",
    "subScenes": [{"mainMusic": "mine", "minLength": -1, "maxLength": -1, "allowCityEnd": True, "order": 0}]}
LIGHT = {"ramp": ["A585C8", "8A6DB4", "FFDCAE", "FFEBC8"], "crease": "3A1F5C", "fog": [80, 640], "zenith": [0.44, 0.54, 0.67, 1]}
LOOK = Look(kit="mine", houses=16, house="rock", x=46, step=60, kerb_height=-1, outskirts=0, across=(("frame", 0),),
            kerbs={"rails": ("lantern_post", "ore_heap", "signpost", "lantern_post", "parked_cart", "barrels")})

# The daylight at the end of the way out. TrackController puts it there, and fades it out as the runner approaches.
EXTRA_OBJECTS = {"changeCity": {"template": "models/mine/daylight", "position": [0, -1000, 0], "Particles": {
    "materials": ["materials/spark"], "duration": 4, "loop": False, "autoPlay": False, "rate": 30, "shape": "Box", "shapeSize": [28, 30, 40],
    "spread": 180, "lifetime": [1, 2], "speed": [2, 6], "size": [.6, 1.4], "color": "FFF2C2"}}}

# `rows` draws the lanes from left to right, and `coins` the coins. Each letter is 10 units long; layout.py explains them.

# The first pieces are longer than in other cities: players can't steer until the runner sits in the car.
ENTRIES = [dict(record, rows=["." * 76] * 3) for record in shared_pieces.arrivals(
    dict(name="Pithead", rows=[], coins="." * 32 + "m" * 20 + "<<<llllll>>>mmmmmm"),
    dict(name="LampRoom", rows=[], coins="." * 32 + "m" * 36))]

GALLERIES = [
    # ---- one thing at a time
    dict(name="FirstShift", zMaximum=shared_pieces.HARD_FROM, rows=[
        "........M...............h.......",
        "................z...............",
        "........g...............M......."],
        coins="..mmmmmmmm<<<llllll>>>mmmmmm...."),
    dict(name="LowBeams", zMaximum=shared_pieces.HARD_FROM, rows=[
        "........g...............g.......",
        "........g...............b.......",
        "........g...............g......."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmm...."),
    dict(name="Sleepers", zMaximum=shared_pieces.HARD_FROM, rows=[
        "........h...............z.......",
        "........h...............h.......",
        "........h...............z......."],
        coins="..m.....m.......m.......m......."),
    dict(name="Sidings", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......M.M.M.....................",
        "..................M.M...........",
        "..........z.................Y..."],
        coins="..mmmmmmmmmm>>>rrrrrrr<<<mmmmm.."),
    dict(name="PowderRoom", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......Y.................Y.......",
        "...............Y................",
        "......Y.................h......."],
        coins="..mmmmmmmm>>>rrrrr......r......."),
    dict(name="Slalom", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......z...............z.........",
        "..............z...............z.",
        "......M...............Y........."],
        coins="..mmmmmmm<<<llllll>>>mmmm>>>rrr."),
    dict(name="Signals", rows=[
        "........s...........g...........",
        "..............h.................",
        "........p.................s....."],
        coins="..mmmmmm......m......mmmmmmm...."),
    dict(name="Lucky", zMaximum=shared_pieces.HARD_FROM, rows=[
        "......o.o.o.............z.......",
        "..............8.................",
        "......o.o.o.............z......."],
        coins="..mmmmmmmmmm..........mmmmmm...."),
    dict(name="BlackCat", rows=[
        "..........z.....................",
        "................C...............",
        "......M.................g......."],
        coins="......................mmmmmmmm.."),
    dict(name="Rockfall", zMaximum=shared_pieces.HARD_FROM, rows=[
        "................................",
        "........%...............%.......",
        "................................"]),
    # ---- traffic
    dict(name="Runaway", probability=2, rows=[
        "........N.......................",
        "..................h.............",
        "............z.............g....."],
        coins="..mmmmmmmmm.......m......mmmm..."),
    dict(name="TwoRunaways", rows=[
        "........N...........................",
        "............g.............*.........",
        "..............N....................."],
        coins="..mmmmmmmmmmmmmmmmmmmm.............."),
    dict(name="HeadOn", rows=[
        "......z.............h...........",
        "........N.......................",
        "..................b.........z..."],
        coins="..rrrrrrrrrrrrrrrrrrrrrr........"),
    dict(name="OreTrain", rows=[
        "......v.....v.....v.............",
        "...........h..........g.........",
        "......M.........z..............."],
        coins="..mmm......m......mmmmmmmmmm...."),
    dict(name="Tankers", rows=[
        "......q.....q...................",
        "..........g...............Y.....",
        "......v.....v............$......"],
        coins="..mmmmmmmmmmmmmmmm..<<<lllllll.."),
    dict(name="Shunting", rows=[
        "........E.......................",
        "......s.............h...........",
        "..............M...........b....."],
        coins="........mmmmmm......m......mmm.."),
    dict(name="Express", rows=[
        "......T.................................",
        "...........b..........z.................",
        "......M.................h.........Y....."],
        coins="..mmmmmmmmmmmmmmm>>>r...r....<<<mmmmm..."),
    # ---- narrow places
    dict(name="Bottleneck", rows=[
        "........F...v.....v.................",
        "........=.........g.................",
        "........F...M...M...z..............."],
        coins="..mmmmmmmmmmmmmmmmmmmmmmmmmmmm......"),
    dict(name="WalledUp", rows=[
        "..........D.....................",
        "..........h.............z.......",
        "..........D....................."],
        coins="..mm......m......<<<llllllllll.."),
    dict(name="Scaffolding", rows=[
        "........z..........m............",
        "......m............Y............",
        "......M.....h..................."],
        coins="..mmmmmmmmmmmm<<<llllllllll....."),
    dict(name="Adit", probability=2, ground="ssstbbbss", rows=[
        "..........z..............h..........",
        "......................M.............",
        "...............Y.........g.........."],
        coins="..mmmmmmmmmmmmmmm<<<l....l....llll.."),
    dict(name="Lottery", rows=[
        "........z...............*.......",
        "........*...............z.......",
        "........M...............M......."],
        coins="..mmm........<<<llll............"),
    dict(name="Overtime", zMinimum=6000, rows=[
        "......h.........g.........h.....",
        "......Y.........z.........Y.....",
        "......g.........h.........g...$."],
        coins="..l...l.....lllllll.......l....."),
]

# ---------------------------------------------------------------- down, and up again through the air

TOP, SLOPE, DEPTH, CHASM = 3, 9, 80, 6       # tiles before the descent, its tiles, its depth, tiles of the chasm
BEGIN, FOOT = TOP * TILE, (TOP + SLOPE) * TILE
BRINK = FOOT + (1 + CHASM) * TILE
JUMP = {"jumpHeight": 130, "jumpDistance": 440, "totalDistance": 350, "curJumpSpeed": 220}
LANDS = FOOT + JUMP["totalDistance"]         # where the jump ends, 6 above the rails


def scenery():
    """Returns the rails that lead down between rocks, the lake and the far side; and the rails' pitch and stretch."""
    street, made = Street(LOOK), {}
    pitch, stretch = degrees(atan2(DEPTH, SLOPE * TILE)), hypot(DEPTH, SLOPE * TILE) / (SLOPE * TILE)
    for i in range(SLOPE + 1):
        y, z = -DEPTH * i / SLOPE, BEGIN + i * TILE
        made[f"rails{i}"] = street.model("ground", 0, round(y, 2), z) | (
            {"rotation": [round(pitch, 2), 0, 0], "scale": [1, 1, round(stretch, 4)]} if i < SLOPE else {})
        for side in (-1, 1):
            made[f"rock{i}_{side > 0:d}"] = street.model(f"rock_{(i * 5 + 4 * side) % 16}", side * LOOK.x, round(y - 8), z + 20, 90 * side)
    for i in range(CHASM):
        made[f"lake{i}"] = street.model("water/gap_all", 0, -DEPTH - 14, FOOT + (i + 1) * TILE)
    for i in range(CHASM // 2):
        for side in (-1, 1):
            made[f"cliff{i}_{side > 0:d}"] = street.model(f"rock_{(1, 8, 7, 11)[(i + side) % 4]}", side * 68, -DEPTH - 14,
                                                          FOOT + (2 * i + 2) * TILE, 90 * side) | {"scale": 2}
    return made | {"brink": street.model("brink", 0, 0, BRINK) | {"scale": [1.3, 1, 1]}}, pitch, stretch


def descent(name, **more):
    """A descent, a jump over the chasm, and a new car. Players can't steer here, so each lane has a jump and a car."""
    seen, pitch, stretch = scenery()
    length, middle = SLOPE * TILE, (BEGIN + FOOT) / 2
    also = {
        "scenery": {"children": seen},
        "slope": {"tag": "Ground", "position": [0, -DEPTH / 2, middle], "rotation": [round(pitch, 2), 0, 0],
                  "BoxCollider": {"center": [0, -1, 0], "size": [60, 2, round(length * stretch, 1)]}},
        "foot": {"tag": "Ground", "position": [0, -DEPTH - 10, FOOT + 20], "BoxCollider": {"size": [60, 20, 40]}},
        "way": {"position": [0, 0, BEGIN], "BoxCollider": trigger(62, DEPTH + 60, length, length / 2, -DEPTH),
                "Tunnel": {"type": "Downstair", "start": "start", "end": "end"},
                "children": {"start": {}, "end": {"position": [0, -DEPTH, length]}}},
        "landing": {"position": [0, 0, LANDS]},
        "jump": {"position": [0, -DEPTH, FOOT], "TrackObject": {}, "BoxCollider": trigger(60, 60, 30, 18),
                 "MineBoundJumpPickUp": JUMP | {"EndTrans": "../landing", "IsOutCtl": True},
                 "children": {f"rails{i}": {"template": "models/things/rail_jump", "position": [x, 0, 0]} for i, x in enumerate(LANES)}},
        **{f"car{i}": {"position": [x, 0, LANDS + 10], "TrackObject": {}, "BoxCollider": trigger(20, 60, 4, 5),
                       "MineCarPickUP": {"IsEnter": True, "meshRenderer": "look"},
                       "children": {"look": {"template": "models/things/mine_car", "position": [0, 2.5, 0],
                                             "children": {"shadow": {"MeshRenderer": {"enabled": False}}}}}} for i, x in enumerate(LANES)}}
    return dict(name=name, fixed=True, ground="s" * TOP + "-" * (SLOPE + 1 + CHASM) + "s" * 9, rows=[""] * 3,
                coins="." * ((LANDS + 60) // 10) + "m" * 16, also=also | more.pop("also", {}), **more)


def blast():
    """A scene that plays while the car runs down: a cat sets off the powder, which destroys the bridge."""
    def burst(material, count, speed, size, colours, time=.1):
        return {"Particles": {"materials": [f"materials/{material}"], "duration": .6, "loop": False, "autoPlay": False, "rate": 0,
                              "bursts": [{"time": time, "count": count}], "shape": "Sphere", "shapeSize": [6, 0, 0], "spread": 180,
                              "lifetime": [.5, 1.1], "speed": speed, "size": {"birth": size, "life": [[0, .5], [.3, 1], [1, 0]]},
                              "color": colours}}
    return {"blast": {
        "position": [0, 0, BRINK + 14], "TrackObject": {}, "BoxCollider": trigger(60, 80, 4, BEGIN + 20 - BRINK - 14, -20),
        "MineBlackCatController": {
            "cameraBC": "camera", "charAni": {"curAnimation": "cat/animal", "clips": ["startle", "run"]},
            "boomAni": {"curAnimation": "powder", "clips": ["boom"]}, "particleSystems": ["fire", "smoke"],
            "clipInfo": {"Clip": "sounds/crash"}, "IsBalckCat": True, "blackCatTrans": "cat", "hideBlackCatTime": 3, "boomCopy": "debris",
            "boomCopyEffect": "debris/dust", "mineCarObj": [f"../car{i}/look" for i in range(3)]},
        "children": {
            "camera": {"position": [-4, 16, -62], "rotation": [5, 4, 0], "Camera": {
                "enabled": False, "order": 1, "fieldOfView": 56, "layers": {"allBut": ["2DGUI", "3DGUI"]}, "layerDistances": {"Default": 500}}},
            "powder": {"template": "models/things/powder", "position": [6, 0, 0],
                       "ClipPlayer": {"clips": ["models/things/powder#boom"], "autoPlay": False}},
            "cat": {"position": [-9, 0, -4], "children": {"animal": {
                "template": "models/things/cat", "rotation": [0, 180, 0],
                "ClipPlayer": {"clips": ["models/things/cat#startle", "models/things/cat#run"], "autoPlay": False}}}},
            "fire": {"position": [6, 8, 0], **burst("fire", 26, [16, 44], [7, 13], ["FF8B3A", "E0401C"])},
            "smoke": {"position": [6, 8, 0], **burst("dust", 24, [10, 36], [10, 18], ["6B4E7790", "93607A70"], .45)},
            "debris": {"template": "models/things/debris", "position": [6, 0, 0], "active": False,
                       "children": {"dust": burst("dust", 10, [4, 12], [5, 9], "93607A80")}}}}}


def portal(to):
    """The way out, with some easy rows.

    The city changes in full view, as soon as the runner passes the portal at the beginning of this piece. The piece is
    longer than the track that is laid ahead, so the next piece already belongs to the new city.
    """
    return dict(name=f"To{to}", trackPieceType="CityTransition", probability=2, fixed=True, ground="st" + "b" * 17 + "s",
                rows=["...........................................g........z.......",
                      "..I..............................z.........g........M.......",
                      ".................................M.........................."],
                coins="." * 12 + "m" * 16 + "<<<llllll>>>mmmmmm>>>rrrrrr<<<mmmmmmmm",
                also={"end": {"position": [0, 0, 750], "MineCarExitPickUp": {}, "BoxCollider": trigger(60, 70, 10)}})


PIECES = [*ENTRIES, *shared_pieces.not_first([*GALLERIES, descent("Shaft", probability=2),
                                              descent("Blast", probability=12, changeCityOnce=True, also=blast())])]

# For runs that are already long when the runner enters the mine.
LATE = [
    shared_pieces.obstacle_rows("Pumps", "hhh ggg hhh bbb hhh", "mmmmm"),                       # jump, roll
    shared_pieces.obstacle_rows("Switches", "z.Y hhh .zY hhh z.z", "mmll."),                    # change lane, jump
    shared_pieces.obstacle_rows("DuckAndWeave", "zY. ggg z.Y ggg .zY", "rrmml"),                # change lane, roll
    shared_pieces.obstacle_rows("SplitVein", "hzg gYh hzg gYh", "llrr"),                        # the middle is closed
    shared_pieces.obstacle_rows("Collapse", "ggz hhY zgg Yhh ggz", "mmmmm"),                    # the closed side changes
    shared_pieces.corridor("DeepGallery", "vvqvv", "hghg", "qvvvq"),                                # between ore trains
    # even later
    shared_pieces.obstacle_rows("Hammers", "z.Y hhh ggg .zY hhh ggg", "mmmlll", 9, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("Labyrinth", "Yz. ggg z.Y hhh .zY ggg", "rrmmll", 9, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("Wheelhouse", "z.z .Yz ggg z.Y zY. hhh", "mllmrr", 9, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("DoubleShift", "ghz zgh zhg hgz", "mmmm", 9, shared_pieces.HARDER_FROM),
    shared_pieces.obstacle_rows("LastLamp", "ggg z.Y hhh .Yz ggg z.z", "mmmllm", 9, shared_pieces.HARDER_FROM),
    dict(name="Inrush", zMinimum=shared_pieces.HARDER_FROM, probability=3, rows=[                      # carts on either side
        "........N.............N.....................",
        "........h........g........h........g........",
        "............N.............N................."],
        coins="..mmmm.........mmmmmm.....m................."),
]
