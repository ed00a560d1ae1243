"""All models except figures, by the names of their files."""
import board
import boosts
import depot
import harbour
import held
import horizon
import houses
import lanes
import mine
import obstacles
import outskirts
import passages
import pickups
import station
import street
import track
import vehicles
import water
import wildlife
import winter
from cities import CITIES, STAGE_SUN
from model import Model

# Things on the track, for all cities.
MODELS = {f"things/{name}": model for subject in (vehicles, obstacles, lanes, boosts, pickups, wildlife, mine, water, passages)
          for name, model in subject.MODELS.items()}

# Models in the colours of one city: its ground, its tunnels, its horizon, and everything next to the track.
for city, sides in (("start", lambda c: lanes.models(c) | passages.halls(c) | street.models(c) | outskirts.models(c)
                     | houses.models(c, houses.TOWN)),
                    ("mine", mine.models),
                    ("water", lambda c: lanes.models(c) | passages.halls(c) | water.models(c) | outskirts.models(c)
                     | houses.models(c, water.CANAL, water.stilt_house))):
    c = CITIES[city]
    models = track.models(c) | passages.tunnels(c) | sides(c) | {"horizon": Model(horizon.HORIZON[city], 1300, material="far")}
    MODELS |= {f"{city}/{name}": model for name, model in models.items()}

# These cities use another city's models, and have only a horizon and a few things of their own.
for city, own in (("winter", winter), ("harbour", harbour)):
    models = own.MODELS | {"horizon": Model(horizon.HORIZON[city], 1300, material="far")}
    MODELS |= {f"{city}/{name}": model for name, model in models.items()}

# The worlds of the special modes have models of their own, but no tunnels.
for world, own in (("station", station), ("depot", depot)):
    c = CITIES[world]
    models = own.models(c) | lanes.models(c) | {"horizon": Model(horizon.HORIZON[world], 1300, material="far")}
    MODELS |= {f"{world}/{name}": model for name, model in models.items()}

MODELS |= {f"boards/{record.name}": Model(lambda record=record: board.shape(record), 700, occlusion_distance=2, on_ground=False, faces_ahead=True,
                                          material="figure")
           for record in board.BOARDS}


def staged(model, triangles=1500, **more):
    """Returns a model for the stage of the menu, where the sun is in front of the figures."""
    return Model(model, triangles, sun=STAGE_SUN, **more)


MODELS |= {f"stage/{name}": model for name, model in held.MODELS.items()}
MODELS |= {
    "stage/turntable": staged(lambda: street.turntable(CITIES["start"])), "stage/luggage": staged(street.luggage),
    "stage/train": staged(vehicles.train, 2500), "stage/wagon": staged(lambda: vehicles.train(face=False)),
    "stage/station_podium": staged(station.podium), "stage/express": staged(station.express, 2500),
    "stage/depot_podium": staged(depot.podium), "stage/lorry": staged(depot.lorry, 1600),
    "stage/video_box": Model(street.video_box, 1200, occlusion_distance=2),
    "stage/pigeon": Model(wildlife.pigeon, 800, occlusion_distance=2, clips=wildlife.PIGEON)}  # without a shadow, since it walks
