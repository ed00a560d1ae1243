"""The things that can stand on the track: the letter of each one in the pictures of the pieces, and its template."""
import json
import os
from dataclasses import dataclass, replace

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content")
COLLIDERS = json.load(open(os.path.join(CONTENT, "models", "colliders.json")))
LAYERS = {"Ground": "Default", "Station": "Default"}     # by tag; all other tags are on "Obstacle"
SIDES = {-1: "left", 1: "right"}


@dataclass
class Thing:
    """What a letter stands for. Lengths are in units of the track; a letter is 10 units long.

    In `model` and `name`, {city} stands for the folder of the city's models, {side} for the side of an outer lane, and
    {to} for the city to which the piece's portal leads.
    """
    model: str
    length: int = 0                          # of things that the runner runs along or on; 0: it only crosses the lane
    back: float = 0                          # from its origin to its far end, if that isn't half its length
    top: float = 0                           # the height of coins on top of it
    slope: float = 0                         # its slope in degrees
    jump: bool = False                       # coins form an arc over it
    name: str = ""                           # the template's name, if it differs from the model's
    make: object = None                      # makes its template from the model and, for a sided one, -1 or 1
    shift: float = 0                         # how far along the track it is from the middle of its letter
    checkpoint: bool = False                 # a runner who crashes into it and is saved continues past it
    clear_distance: int = 0                  # for this far in front of it, its lane has no coins or pickups to hide it

    def template(self, city, side, to):
        """Returns the path and the content of its template, which is in content/City/things/."""
        words = {"city": city, "side": SIDES.get(side), "to": to.lower()}
        model = self.model.format(**words)
        name = self.name.format(Side=str(words["side"]).capitalize(), To=to) or camel(model.removeprefix("things/").replace("/", "_"))
        sided = "{side}" in self.model or "{Side}" in self.name
        return f"City/things/{name}", (self.make or obstacle)(model, *[side] * sided)


def camel(name):
    return "".join(word.capitalize() for word in name.split("_"))


# ---------------------------------------------------------------- templates

def boxes(model, needed=True):
    """Returns the colliders of a model, as art/world/ has baked them."""
    if not os.path.exists(f"{CONTENT}/models/{model}.glb"):
        raise ValueError(f"the model {model} isn't baked yet: run art/bake {model}")
    if needed and model not in COLLIDERS:
        raise ValueError(f"the model {model} needs a box that the runner meets: give it one in art/world/")
    return COLLIDERS.get(model, [])


def colliders(model):
    """Returns the colliders of a model as child objects."""
    children = {}
    for box in boxes(model, needed=False):
        child = {"tag": box["tag"] or "Untagged", "layer": box.get("layer", LAYERS.get(box["tag"], "Obstacle")), "position": box["center"]}
        if "rotation" in box:
            child["rotation"] = box["rotation"]
        child["BoxCollider"] = {"size": box["size"]} | ({"trigger": True} if box.get("trigger") else {})
        name = box["name"]
        children[name if name not in children else f"{name}#2"] = child
    return children


def obstacle(model):
    """FlagObject lets the game clear an obstacle out of the runner's way."""
    return {"template": f"models/{model}", "FlagObject": {}, "children": colliders(model)}


def moving(model, cars=(), speed=.6, **more):
    """A vehicle that comes towards the runner. Only its models move.

    The collider waits where the two meet. The faster the vehicle, the shorter the game makes its collider, since the
    runner passes it sooner.
    """
    front = boxes(model)[0]
    width, height, length = front["size"]
    parts, behind = {"front": {"template": f"models/{model}"}}, 0
    for i, (car, size) in enumerate(cars):
        behind += size + 2
        parts[f"car{i}"] = {"template": f"models/{car}", "position": [0, 0, behind]}
    return {"tag": front["tag"].replace("Moving", "").replace("Hit", "HitMoving"), "layer": "Obstacle", "FlagObject": {}, "TrackObject": {},
            "MovingTrain": {"speed": speed, **more} | ({"trianPassClip": "sounds/train_pass"} if cars else {}),
            "BoxCollider": {"center": [0, height / 2, behind / 2], "size": [width, height, length + behind]},
            "children": {"moving": {"layer": "Default", "children": parts}}}


def braking(model):
    """A train that has stopped by the time the runner reaches it.

    So its collider needs the full length. MovingTrain shortens all colliders, which is made up for here.
    """
    template = moving(model, WAGONS[:1], .8, willStop=True, distanceWhenStop=60)
    box = template["BoxCollider"]
    box["size"][2], box["center"][2] = round(box["size"][2] * 1.8, 1), round((box["center"][2] - 1) * 1.8, 1)
    return template


def crossing(model, side):
    """Comes out of a side street, and stops across the nearest lane and the middle one."""
    template = moving(model, WAGONS[:1] if "train" in model else (), .7, type="Across", willStop=True, distanceWhenStop=90)
    nose = boxes(model)[0]["size"][2] / 2
    return {"children": {"across": template | {"position": [side * (nose - 28), 0, 0], "rotation": [0, 90 * side, 0]}}}


def kicked(model):
    """Flies off when the runner touches it."""
    box = boxes(model)[0]
    return {"template": f"models/{model}", "layer": "Obstacle", "TrackObject": {}, "KickedInFly": {"kickedClip": "kick"},
            "BoxCollider": {"center": box["center"], "size": box["size"], "trigger": True}}


def animal(model, clip, start_z, speed=.5):
    """Waits until the runner is near, then runs towards the runner. See `moving` about its collider."""
    box = boxes(model)[0]
    (x, y, z), (width, height, length) = box["center"], box["size"]
    return {"tag": box["tag"], "layer": "Obstacle", "FlagObject": {}, "TrackObject": {},
            "MovingAnimal": {"speed": speed, "anim": "animal", "runClip": clip},
            "BoxCollider": {"center": [x, y, round(z / (1 + speed), 1)], "size": [width, height, round(length / (1 + speed), 1)]},
            "children": {"animal": {"template": f"models/{model}", "layer": "Default", "position": [0, 0, start_z],
                                    "ClipPlayer": {"clips": [f"models/{model}#{clip}"], "autoPlay": False}}}}


def crocodile(model, start_z, clips, behaviour):
    box = boxes(model)[0]
    return {"tag": box["tag"], "layer": "Obstacle", "FlagObject": {}, "TrackObject": {}, **behaviour,
            "BoxCollider": {"center": [0, box["center"][1], -4.5], "size": [9, box["size"][1], 14]},
            "children": {"animal": {"template": f"models/{model}", "layer": "Default", "position": [0, 0, start_z],
                                    "ClipPlayer": {"clips": [f"models/{model}#{clip}" for clip in clips], "autoPlay": False}}}}


def snapping(model):
    """Runs towards the runner, and snaps."""
    return crocodile(model, 0, ("run", "snap"), {"MovingOCrocodile": {
        "speed": .3, "trigger": 70, "anim": "animal", "runClip": "run", "attackClip": "snap", "neck": "animal/body/neck",
        "audioClip": "sounds/snap"}})


def lurking(model):
    """Dozes until the runner is near, then lunges."""
    template = crocodile(model, 24, ("swim", "snap"), {"TriggerOMoveOCrocodile": {
        "onTrigger": "near", "anim": "animal", "idleClip": "swim", "interval": .6, "triggerClip": "snap"}})
    template["children"]["near"] = {"layer": "Default", **NEAR}
    return template


def flock(model):
    """Pigeons that peck on the street. When the runner is near, they fly up to the sides, out of the runner's way."""
    birds = {f"bird{i}": {"template": "City/things/Pigeon", "position": [x, 0, z], "rotation": [0, angle, 0]}
             for i, (x, z, angle) in enumerate(((-4, 0, -150), (1, 5, 10), (5, -3, 30)))}
    return {"children": birds}


def bird(model):
    return {"template": f"models/{model}", "TrackObject": {},
            "ClipPlayer": {"clips": [f"models/{model}#peck", f"models/{model}#fly"], "autoPlay": False},
            "TriggerOAnimation": {"onTrigger": "near", "anim": ".", "idleClip": "peck", "interval": .8, "triggerClip": "fly"},
            "children": {"near": NEAR}}


def bouncing(model):
    """The runner stumbles over it, and its corners throw the runner back into the lane."""
    template = obstacle(model)
    for box in template["children"].values():
        box["layer"] = "HitBounceOnly"
    return template


def slender(model):
    """As high as the camera. It dissolves near the camera, or it could hide a runner who has crashed next to it."""
    return obstacle(model) | {"MeshRenderer": {"materials": ["materials/overhead"]}}


def tall(model):
    """As high as the camera, and as wide as its lane. It dissolves when the runner has passed it, or it would fill the
    picture as soon as the runner changes to its lane."""
    return obstacle(model) | {"MeshRenderer": {"materials": ["materials/pickup"]}}


def one_of(*models):
    """Returns a function that makes a template with all these models. The game shows one of them, at random."""
    children = {model: {"template": f"models/things/{model}", "FlagObject": {}, "children": colliders(f"things/{model}")} for model in models}
    return lambda _: {"RandomizerTarget": {"Targets": list(children)}, "children": children}


def wandering(model):
    """The game moves it to a random lane each time it lays the piece. In the picture, it is in the middle lane."""
    return obstacle(model) | {"SelectorOffset": {}}


def swaying(_):
    """Coins that swing from lane to lane, one after the other. From an outer lane, they would leave the street."""
    return {"children": {f"sway{i}": {
        "position": [0, 0, i * 15], "TrackObject": {}, "MovingCoin": {},
        "ClipPlayer": {"clip": f"motion/track#sway{i}"}, "AnimationActivator": {},
        "children": {"coin": {"TrackObject": {}, "CoinPlaceholder": {}}}} for i in range(4)}}


# ---------------------------------------------------------------- things that change how the runner moves

def trigger(width, height, length, z=0, y=0):
    return {"center": [0, y + height / 2, z], "size": [width, height, length], "trigger": True}


def row_of(model, count, step):
    return {f"part{i}": {"template": f"models/{model}", "position": [0, 0, i * step]} for i in range(count)}


def wall(model, side):
    """A wall next to an outer lane. A runner on it is above hurdles, cars and water, and collects coins."""
    return {"children": {
        **row_of(model, WALL // 80, 80),
        "reach": {"TrackObject": {}, "BoxCollider": trigger(17, 36, WALL, WALL / 2, -2), "Wall": {
            "trackIndex": 1 + side, "swipeDir": SIDES[side].capitalize(), "bCollider": ".", "height": WALL_HEIGHT, "displayText": True,
            "text": "WALL_RUN_HINT", "displayMesh": True, "meshDir": -90 * side}},
        "coins": {"position": [5 * side, WALL_HEIGHT + 4, 100], "TrackObject": {}, "CoinLine": WALL - 105}}}


def launch_pad(model):
    """A launch pad, with coins along its jump. It stays on the street after the jump."""
    jump = {"jumpHeight": 80, "jumpDistance": 400}
    stays = {"meshRenderer": None}
    return {"children": {
        "pad": {"template": f"models/{model}", "TrackObject": {}, "BoundJumpPickup": jump | {"totalDistance": 400} | stays,
                "BoxCollider": trigger(14, 6, 14)},
        "arc": {"position": [0, 0, -10], "TrackObject": {}, "BoundJumpCoins": jump | {"rows": 20, "startRowPosition": 2, "endRowPosition": 17}}}}


def pogo_stick(model):
    return {"template": f"models/{model}", "TrackObject": {},
            "SpringJumpPickup": {"meshRenderer": "item", "glow": "ring", "willShowPickup": True},
            "PickupRotate": {"target": "item", "speed": 90}, "BoxCollider": trigger(12, 14, 8, y=1),
            "children": {"item": {"scale": 1.3}, "ring": {"Glow": {}}, "beam": {"template": "models/things/beam", "position": [0, 0, 3], "scale": .6, "Glow": {}}}}


def funnel(model, side):
    """Leads the runner into a passage. It is higher than any jump, so nobody can get over it and miss the passage."""
    box = boxes(model)[0]
    return {"template": f"models/{model}", "children": {"side": {
        "tag": box["tag"], "layer": "Obstacle", "BoxCollider": {"center": [0, 30, 0], "size": [18, 60, 3]}}}}


def one_way(model):
    return {"children": row_of(model, PASSAGE // 40, 40) | {"passage": {"tag": "OneWay", "BoxCollider": trigger(12, 60, PASSAGE, PASSAGE / 2)}}}


def portal(model, width=16, height=26, lanes=(0,)):
    """A portal with a spinning ring, and a beam that can be seen from afar."""
    door = {"template": f"models/{model}", "ClipPlayer": {"clip": "motion/track#spin"},
            "children": {"beam": {"template": "models/things/beam", "position": [0, 8, 2]}}}
    return {"TrackObject": {}, "TransltionPickup": {}, "AnimationsActivator": {}, "BoxCollider": trigger(width, height, 4),
            "children": {f"door{i}": door | {"position": [x, 0, 0]} for i, x in enumerate(lanes)}}


# Notices that the runner is near. It crosses all lanes, and is higher than any jump.
NEAR = {"OnTriggerObject": {}, "BoxCollider": {"center": [0, 60, 0], "size": [70, 120, 4], "trigger": True}}
WAGONS = [("things/wagon", 60), ("things/wagon", 60)]
WALL, WALL_HEIGHT, PASSAGE = 240, 14, 160

THINGS = {
    # to jump over, to roll under
    "h": Thing("things/hurdle", jump=True), "c": Thing("things/fruit_crates", jump=True),
    "f": Thing("things/flower_bed", jump=True), "e": Thing("things/flower_bed_2", jump=True), "u": Thing("things/bush", jump=True),
    "L": Thing("things/flower_bed", jump=True, name="FlowerBedBouncing", make=bouncing),
    "*": Thing("things/hurdle", name="AnyBarrier", make=one_of("hurdle", "gate", "bar")),
    "g": Thing("things/gate"), "l": Thing("things/washing"), "b": Thing("things/bar"),
    # to go round
    "x": Thing("things/blocker"), "y": Thing("things/wardrobe"), "z": Thing("things/barrels"),
    "s": Thing("things/light_signal", make=slender), "p": Thing("things/power_box"), "Y": Thing("things/powder"),
    "@": Thing("winter/big_snowman"), "&": Thing("harbour/crates"),
    "%": Thing("things/blocker", name="BlockerAnywhere", make=wandering), "D": Thing("things/dead_end", checkpoint=True, make=tall),
    # to run along or on: trains and things as high, buses, cars, and the ramps up to them
    "t": Thing("things/train", 60, top=29), "w": Thing("things/wagon", 60, top=29),
    "q": Thing("things/tank", 60, top=29), "v": Thing("things/freight", 60, top=29), "r": Thing("things/ramp", 50, 22.8, slope=28.5),
    "k": Thing("things/bus", 40, top=20.5), "j": Thing("things/houseboat", 50, top=20.5), "i": Thing("things/bus_ramp", 40, 19, slope=27.8),
    "a": Thing("things/car", 30, top=12.5), "d": Thing("things/van", 30, top=12.5), "M": Thing("things/cart", 20, top=14.5),
    "n": Thing("{city}/platform", 80, 80, top=8.8), "m": Thing("things/underpass", 60, 60),
    # come towards the runner: the letter is where they meet, and after it the lane has to stay free for a long way
    "T": Thing("things/train_moving", 120, 100, name="TrainMoving", make=lambda model: moving(model, WAGONS)),
    "B": Thing("things/bus_moving", 30, 16, name="BusMoving", make=moving),
    "A": Thing("things/car_moving", 20, 10, name="CarMoving", make=moving),
    "V": Thing("things/houseboat", 40, 22, name="HouseboatMoving", make=lambda model: moving(model, speed=.4)),
    "N": Thing("things/cart", 20, 10, name="CartMoving", make=moving),
    "E": Thing("things/train_moving", 130, 100, name="TrainBraking", make=braking),
    # come out of a side street, which is "x" in `ground`: the letter has to be in an outer lane, and the third one of
    # that tile
    "X": Thing("things/train_moving", name="TrainCrossing{Side}", make=crossing, shift=-5),
    "Z": Thing("things/houseboat", name="HouseboatCrossing{Side}", make=crossing, shift=-5),
    # animals
    "C": Thing("things/cat", jump=True, name="CatRunning", clear_distance=150, make=lambda model: animal(model, "run", 110)),
    "K": Thing("things/crocodile", jump=True, name="CrocodileRunning", clear_distance=150, make=lambda model: animal(model, "run", 110)),
    "G": Thing("things/crocodile", jump=True, name="CrocodileSnapping", make=snapping),
    "H": Thing("things/crocodile", jump=True, name="CrocodileLurking", make=lurking),
    # change how the runner moves. The letters that follow a "W" or "=" in its row are next to the wall, or in the
    # passage
    "W": Thing("{city}/wall_{side}", make=wall, shift=-5), "J": Thing("things/launch_pad", make=launch_pad),
    "P": Thing("things/pogo_stick", make=pogo_stick), "S": Thing("things/speed_strip", 40, 40),
    "F": Thing("things/funnel_{side}", make=funnel), "=": Thing("things/one_way", make=one_way, shift=-5),
    "O": Thing("things/portal_{to}", make=portal),
    "Q": Thing("things/portal_{to}", name="HighPortal{To}", make=lambda model: portal(model, height=70)),
    "I": Thing("things/portal_{to}", name="WidePortal{To}", make=lambda model: portal(model, 60, 70, (-20, 0, 20))),
    # carries the runner over water that is 120 long; it is on the first letter of the water
    "_": Thing("things/water_board", make=lambda _: {"template": "run/WaterBoard"}, shift=55),
    # coins that don't belong to the line for the coins
    "o": Thing("things/coin", name="SingleCoin", make=lambda _: {"TrackObject": {}, "CoinPlaceholder": {}}),
    "8": Thing("things/coin", name="SwayingCoins", make=swaying),
    # harmless, only to make the street livelier
    "1": Thing("things/toy_ball", name="BallKicked", make=kicked), "2": Thing("things/dustbin", name="DustbinKicked", make=kicked),
    "3": Thing("things/pigeon", name="Pigeons", make=flock), "4": Thing("things/pigeon", name="Pigeon", make=bird),
}


def with_models(kit, **models):
    """Returns the things of these letters with other models, from a kit. Those need colliders of the same size."""
    return {letter: replace(THINGS[letter], model=f"{kit}/{model}") for letter, model in models.items()}


# Places for things to collect, with their templates. They are on the ground, or on top of whatever stands in that lane.
SPOTS = {"?": "run/Pickup", "!": "run/Chest", "$": "run/CoinBag", "R": "run/Raft"}
