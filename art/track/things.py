"""What can stand on the track, by the letter that stands for it in the pictures of the pieces, and its template in content/City/things/."""
import json
import os
from dataclasses import dataclass

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content")
COLLIDERS = json.load(open(os.path.join(CONTENT, "models", "colliders.json")))
LAYERS = {"Ground": "Default", "Station": "Default"}     # the rest stops or trips the runner


@dataclass
class Thing:
    """What a letter stands for. Lengths are units of the track, ten for each letter."""
    model: str
    length: int = 0                          # of what one runs along or on; 0: a line across the lane
    back: float = 0                          # from its origin to its far end, if that isn't half of it
    over: float = 0                          # how high coins lie on it
    climb: float = 0                         # degrees
    jump: bool = False                       # coins fly over it
    name: str = ""                           # of its template, if that isn't the model's
    make: object = None                      # its template, from the model


# ---------------------------------------------------------------- templates

def colliders(model):
    """The boxes of a model as children of its object."""
    children = {}
    for box in COLLIDERS.get(model, []):
        child = {"tag": box["tag"] or "Untagged", "layer": box.get("layer", LAYERS.get(box["tag"], "Obstacle")), "position": box["center"]}
        if "rotation" in box:
            child["rotation"] = box["rotation"]
        child["BoxCollider"] = {"size": box["size"]} | ({"trigger": True} if box.get("trigger") else {})
        name = box["name"]
        children[name if name not in children else f"{name}#2"] = child
    return children


def obstacle(model):
    """It can be taken out of the runner's way."""
    return {"template": f"models/{model}", "FlagObject": {}, "children": colliders(model)}


def moving(model, cars=(), speed=.6):
    """Comes towards the runner. What he meets stands still and is shorter the faster the thing comes; only its looks move."""
    front = COLLIDERS[model][0]
    wide, high, long = front["size"]
    parts, behind = {"front": {"template": f"models/{model}"}}, 0
    for i, (car, size) in enumerate(cars):
        behind += size + 2
        parts[f"car{i}"] = {"template": f"models/{car}", "position": [0, 0, behind]}
    return {"tag": front["tag"], "layer": "Obstacle", "FlagObject": {}, "TrackObject": {}, "MovingTrain": {"speed": speed} | ({"trianPassClip": "sounds/train_pass"} if cars else {}),
            "BoxCollider": {"center": [0, high / 2, behind / 2], "size": [wide, high, long + behind]},
            "children": {"moving": {"layer": "Default", "children": parts}}}


def kicked(model):
    """Flies off when the runner touches it."""
    box = COLLIDERS[model][0]
    return {"template": f"models/{model}", "layer": "Obstacle", "TrackObject": {}, "KickedInFly": {"kickedClip": "kick"},
            "BoxCollider": {"center": box["center"], "size": box["size"], "trigger": True}}


def animal(model, clip, home, speed=.5):
    """Sits there until the runner is near, then comes towards him."""
    box = COLLIDERS[model][0]
    return {"tag": box["tag"], "layer": "Obstacle", "FlagObject": {}, "TrackObject": {},
            "MovingAnimal": {"speed": speed, "anim": "animal", "runClip": clip}, "BoxCollider": {"center": box["center"], "size": box["size"]},
            "children": {"animal": {"template": f"models/{model}", "layer": "Default", "position": [0, 0, home],
                                    "ClipPlayer": {"clips": [f"models/{model}#{clip}"], "autoPlay": False}}}}


def flock(model):
    """Pecks on the way and flies up before the runner."""
    birds = {f"bird{i}": {"template": "City/things/Pigeon", "position": [x, 0, z], "rotation": [0, turn, 0]}
             for i, (x, z, turn) in enumerate(((-4, 0, 30), (1, 5, -60), (5, -3, 150)))}
    return {"children": birds}


def bird(model):
    return {"template": f"models/{model}", "TrackObject": {},
            "ClipPlayer": {"clips": [f"models/{model}#peck", f"models/{model}#fly"], "autoPlay": False},
            "TriggerOAnimation": {"onTrigger": "near", "anim": ".", "idleClip": "peck", "interval": .32, "triggerClip": "fly"},
            "children": {"near": {"OnTriggerObject": {}, "BoxCollider": {"center": [0, 20, 0], "size": [70, 40, 4], "trigger": True}}}}


WAGONS = [("things/wagon", 60), ("things/wagon", 60)]

THINGS = {
    # to jump over, to roll under
    "h": Thing("things/hurdle", jump=True), "c": Thing("things/fruit_crates", jump=True),
    "f": Thing("things/flower_bed", jump=True), "e": Thing("things/flower_bed_2", jump=True), "u": Thing("things/bush", jump=True),
    "g": Thing("things/gate"), "l": Thing("things/washing"), "b": Thing("things/bar"),
    # to go round
    "x": Thing("things/blocker"), "y": Thing("things/wardrobe"), "z": Thing("things/barrels"),
    "s": Thing("things/light_signal"), "p": Thing("things/power_box"),
    # to run along and on: trains and what is as high, buses, cars, and what leads up to them
    "t": Thing("things/train", 60, over=29), "w": Thing("things/wagon", 60, over=29),
    "q": Thing("things/tank", 60, over=29), "v": Thing("things/freight", 60, over=29), "r": Thing("things/ramp", 50, 22.8, climb=28.5),
    "k": Thing("things/bus", 40, over=20.5), "j": Thing("things/houseboat", 50, over=20.5), "i": Thing("things/bus_ramp", 40, 19, climb=27.8),
    "a": Thing("things/car", 30, over=12.5), "d": Thing("things/van", 30, over=12.5),
    "n": Thing("{city}/platform", 80, 80, over=8.8), "m": Thing("things/underpass", 60, 60),
    # what comes towards the runner: it stands where they would meet; behind it its lane has to be free for long
    "T": Thing("things/train_moving", 120, 100, name="TrainMoving", make=lambda model: moving(model, WAGONS)),
    "B": Thing("things/bus_moving", 30, 16, name="BusMoving", make=moving),
    "A": Thing("things/car_moving", 20, 10, name="CarMoving", make=moving),
    "C": Thing("things/cat", jump=True, name="CatRunning", make=lambda model: animal(model, "run", 70)),
    "K": Thing("things/crocodile", jump=True, name="CrocodileRunning", make=lambda model: animal(model, "run", 90)),
    # what only makes the street livelier
    "1": Thing("things/toy_ball", name="BallKicked", make=kicked), "2": Thing("things/dustbin", name="DustbinKicked", make=kicked),
    "3": Thing("things/pigeon", name="Pigeons", make=flock), "4": Thing("things/pigeon", name="Pigeon", make=bird),
}
