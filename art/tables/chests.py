"""The chests: what they cost, and what they contain."""
from table import enumeration, rows, to_json

CHESTS = """
chest   unlockType  price
Normal  coin          900
Sliver  key            15
Gold    free            0
View    view            0
Free    free            0
Game    free            0
"""

# A chest has one prize for each number in the column `prize`. Of the lines with that number, one is chosen by weight.
# Then the amount is chosen, from `min` to `max`.
CONTENTS = """
chest   prize  weight  kind            min     max
Normal  1          60  Coin              200    500
Normal  1          30  Coin              500   1000
Normal  1           9  Coin             1000   2000
Normal  1           1  Coin             5000   5000
Normal  2          45  Helmet              1      2
Normal  2          25  Headspirnt          1      1
Normal  2          25  Scorebooster        1      1
Normal  2           5  Key                 1      2
Normal  3          50  SEB                 1      2
Normal  3          15  MEB                 1      1
Normal  3          15  Coin              200    400
Normal  3           8  KenzoSymbol         1      3
Normal  3           6  WembrastSymbol      1      3
Normal  3           4  VampireSymbol       1      2
Normal  3           2  WorkerSymbol        1      2
Sliver  1          60  Coin             1000   2500
Sliver  1          30  Coin             2500   5000
Sliver  1          10  Coin             5000  10000
Sliver  2          35  Helmet              3      5
Sliver  2          30  Headspirnt          2      3
Sliver  2          30  Scorebooster        2      3
Sliver  2           5  Key                 5     10
Sliver  3          35  MEB                 1      2
Sliver  3          15  LEB                 1      1
Sliver  3          20  KenzoSymbol         4      8
Sliver  3          15  WembrastSymbol      4      8
Sliver  3          10  VampireSymbol       3      6
Sliver  3           5  WorkerSymbol        3      6
Gold    1          40  Coin              500   1000
Gold    1          20  Key                 2      4
Gold    1          15  Helmet              2      4
Gold    1          12  Headspirnt          1      2
Gold    1          13  Scorebooster        1      2
Gold    2          60  Coin              800   1500
Gold    2          40  Coin             1500   3000
Gold    3          40  SEB                 2      3
Gold    3          40  MEB                 1      2
Gold    3          20  LEB                 1      1
Gold    4          40  KenzoSymbol         2      5
Gold    4          30  WembrastSymbol      2      5
Gold    4          20  VampireSymbol       2      4
Gold    4          10  WorkerSymbol        2      4
Gold    5          40  Coin              500   1000
Gold    5          20  Key                 2      4
Gold    5          15  Helmet              2      4
Gold    5          12  Headspirnt          1      2
Gold    5          13  Scorebooster        1      2
View    1          70  Coin              150    400
View    1          25  Coin              400    800
View    1           5  Coin              800   1500
View    2          28  Helmet              1      1
View    2          22  SEB                 1      1
View    2          12  Scorebooster        1      1
View    2          12  Headspirnt          1      1
View    2           8  Key                 1      1
View    2           8  KenzoSymbol         1      3
View    2           5  WembrastSymbol      1      3
View    2           3  VampireSymbol       1      2
View    2           2  WorkerSymbol        1      2
Free    1          70  Coin              150    400
Free    1          25  Coin              400    800
Free    1           5  Coin              800   1500
Free    2          28  Helmet              1      1
Free    2          22  SEB                 1      1
Free    2          12  Scorebooster        1      1
Free    2          12  Headspirnt          1      1
Free    2           8  Key                 1      1
Free    2           8  KenzoSymbol         1      3
Free    2           5  WembrastSymbol      1      3
Free    2           3  VampireSymbol       1      2
Free    2           2  WorkerSymbol        1      2
Game    1          88  Coin               30    100
Game    1           5  Helmet              1      1
Game    1           4  SEB                 1      1
Game    1           3  Key                 1      1
Game    2          65  Coin               80    200
Game    2           8  Helmet              1      1
Game    2           5  Scorebooster        1      1
Game    2           5  Headspirnt          1      1
Game    2           6  SEB                 1      1
Game    2           5  Key                 1      1
Game    2           3  KenzoSymbol         1      3
Game    2           2  WembrastSymbol      1      3
Game    2           1  VampireSymbol       1      2
Game    3          50  Coin              200    500
Game    3          10  Helmet              1      2
Game    3          10  Scorebooster        1      1
Game    3          10  Headspirnt          1      1
Game    3          10  SEB                 1      2
Game    3          10  Key                 1      1
Game    4          30  Coin              500   1200
Game    4          20  Key                 1      3
Game    4          20  MEB                 1      1
Game    4          12  KenzoSymbol         1      3
Game    4           9  WembrastSymbol      1      3
Game    4           6  VampireSymbol       1      2
Game    4           3  WorkerSymbol        1      2
Game    5          30  Coin             2000   4000
Game    5          30  Key                 5      8
Game    5          20  LEB                 1      1
Game    5           8  KenzoSymbol         4      8
Game    5           6  WembrastSymbol      4      8
Game    5           4  VampireSymbol       3      6
Game    5           2  WorkerSymbol        3      6
"""

# How each kind of prize is shown, and what it gives: tokens of a runner, a consumable, or `value` points of experience.
PRIZES = """
kind            description                icon                quality  what      value
Coin            ListTitle_label_03         coin                c        -         -
Key             ListTitle_label_04         key                 a        -         -
WembrastSymbol  UI_MYSTERY_BOX_WEMBRAST_S  token_beekeeper     s        isSymbol  beekeeper
KenzoSymbol     UI_MYSTERY_BOX_LEE_S       token_tubist        s        isSymbol  tubist
Headspirnt      UPGRADES_MEGAHEADSTART     headstart           b        isProp    headstart2000
Scorebooster    UPGRADES_SCOREBOOSTER      scorebooster        b        isProp    scorebooster
Helmet          UPGRADES_HELMET            board               b        isProp    helmet
SEB             UI_MYSTERY_BOX_EXP_SMALL   exp_small           c        isExp     10
MEB             UI_MYSTERY_BOX_EXP_MEDIUM  exp_medium          b        isExp     30
LEB             UI_MYSTERY_BOX_EXP_LARGE   exp_large           a        isExp     100
VampireSymbol   UI_MYSTERY_BOX_VAMPIRE_S   token_photographer  s        isSymbol  photographer
WorkerSymbol    UI_MYSTERY_BOX_WORKER_S    token_skier         s        isSymbol  skier
"""

HEADER = "progression/chests/chests_data.h"
CHEST, UNLOCK, PRIZE = (enumeration(HEADER, name) for name in ("ChestType", "UnlockType", "PrizeEntryType"))
LOOKS = {row["kind"]: row for row in rows(PRIZES)}
VALUES = {"isSymbol": "characterType", "isProp": "propType", "isExp": "ExpPoint"}
NAMES = {"Sliver": "SILVER"}


def chest(row, contents):
    prizes = {}
    for each in contents:
        prizes.setdefault(each["prize"], []).append(
            {"itemType": PRIZE[each["kind"]], "weight": each["weight"], "min": each["min"], "max": each["max"] + 1})
    return {"type": CHEST[row["chest"]], "unlockType": UNLOCK[row["unlockType"]], "price": row["price"], "entryCount": len(prizes),
            "PrizeEntryses": [{"prizeEntries": entries} for entries in prizes.values()]}


def preview(name, contents):
    """What the game says about a chest: `features` lists the possible prizes. Nothing shows `one` and `two`."""
    ranges = {}
    for each in contents:
        lowest, highest = ranges.get(each["kind"], (each["min"], each["max"]))
        ranges[each["kind"]] = min(lowest, each["min"]), max(highest, each["max"])
    features = [(kind, {"min": lowest, "max": highest}) for kind, (lowest, highest) in ranges.items()]
    (_, coins), (second, amounts) = features[:2]
    return {"description": f"BOX_NAME_{NAMES.get(name, name).upper()}", "one": to_json({"icon": "coins_few"} | coins),
            "two": to_json({"icon": LOOKS[second]["icon"]} | amounts),
            "features": to_json({str(i): to_json({"type": PRIZE[kind]} | amounts) for i, (kind, amounts) in enumerate(features)})}


def look(row):
    stamp = f"stamp_{row['quality']}"
    what = {row["what"]: True, VALUES[row["what"]]: row["value"]} if "what" in row else {}
    return {"description": row["description"], "bg_small": stamp, "bg_large": stamp, "icon": row["icon"]} | what


CONTENTS_OF = {row["chest"]: [each for each in rows(CONTENTS) if each["chest"] == row["chest"]] for row in rows(CHESTS)}
FILES = {"Text/Chest/chest": {row["chest"]: to_json(chest(row, CONTENTS_OF[row["chest"]])) for row in rows(CHESTS)},
         "Text/Chest/chestTemplate": {name: to_json(preview(name, contents)) for name, contents in CONTENTS_OF.items()},
         "Text/Chest/prizeEntryTemplate": {kind: to_json(look(row)) for kind, row in LOOKS.items()}}
