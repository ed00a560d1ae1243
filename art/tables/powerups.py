"""The power-ups and consumables: how often they appear on the track, and how long each tier lasts and what it costs."""
from table import fields, rows, to_json

# Durations are in seconds. For the score booster, they are what each tier adds to the score multiplier.
UPGRADES = """
what              text              icon          spawnProbability  minimumMeters  durations             prices
helmet            HELMET            board                       15           1500  30                    300
headstart2000     MEGAHEADSTART     headstart                    -              -  8-9-10-12-14          1200-1500-3000-6000-10000
scorebooster      SCOREBOOSTER      scorebooster                 -              -  5-6-7-8-10            1500-2000-4000-8000-12000
flypack           JETPACK           jetpack                     10           1500  7-8-9-10-11-12.5-14   0-300-700-1500-3000-6000-10000
supershoes        SUPERSHOES        springshoes                 20            800  10-12-14-16-19-22-26  0-300-700-1500-3000-6000-10000
coinmagnet        COINMAGNET        magnet                      25            600  10-12-14-16-19-22-26  0-300-700-1500-3000-6000-10000
doubleMultiplier  DOUBLEMULTIPLIER  multiplier                  20            800  10-12-14-16-19-22-26  0-300-700-1500-3000-6000-10000
springJump        SPRINGJUMP        -                            -              -  -                     -
chest             CHEST             chest_wood                   -              -  -                     900
letters           LETTERS           letters                     18              -  -                     -
gem               KEY               key                          4           2500  -                     -
"""

SPEEDS = {"headstart2000": dict(speed="500", landSpeed="0.2")}


def upgrade(row):
    tiers = str(row.get("durations", row.get("prices", 0))).count("-") + 1
    prices = {"pricesRaw": str(row["prices"])} if "prices" in row else {}
    return {"name": f"UPGRADES_{row['text']}", "description": f"UPGRADES_{row['text']}_DESCRIPTION", "numberOfTiers": tiers,
            **{name: str(seconds) for name, seconds in fields(row, "durations").items()}, **SPEEDS.get(row["what"], {}),
            **fields(row, "spawnProbability minimumMeters"), **prices, **({"iconName": row["icon"]} if "icon" in row else {})}


FILES = {"Text/Upgrades": {row["what"]: to_json(upgrade(row)) for row in rows(UPGRADES)}}
