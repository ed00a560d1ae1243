"""What the runners and their outfits cost, and what the runners bring. Their looks are in art/world/cast.py."""
import season
from table import fields, rows, to_json

# `unlockType` is the currency of the price: `symbols` are the runner's own tokens, `charge` is event tokens. `order` is
# the runner's rank on the runners' screen.
# Players can buy event tokens with keys: 6000 cost 21 keys, 8500 cost 37, 10000 cost 51, and 14000 cost 108. That makes
# prices in tokens and in keys comparable.
# While a season gives a runner as a reward, season.py replaces the runner's unlockType, Price and Level.
CHARACTERS = """
who            unlockType   Price  Level  scoreMultiple  freeReviveCount  order  quality
courier        free             -      -              -                -      0  C
baker          coins         1500      -              1                -      3  C
diver          coins         4500      4              2                -     17  C
gardener       coins         2500      2              1                -      6  C
fox            coins         3500      3              2                -     11  C
stargazer      coins         7000      5              2                -     22  B
tubist         symbols         50      -              4                -      8  A
beekeeper      symbols         60      -              3                1     21  A
lamplighter    coins         8000      6              2                -     25  B
clockmaker     coins        10000      7              3                -     28  B
fishmonger     coins         2000      -              1                -      4  C
painter        coins         3000      -              1                -      9  C
mountaineer    coins        32000     26              8                1     64  S
plumber        coins        11500      8              3                -     30  B
librarian      coins        13000      9              3                -     32  B
cellist        coins        15000     10              2                1     35  B
astronaut      pay              1      -              7                1     78  S
milkmaid       pay              1      -              5                1     73  S
knight         keys            60     16              4                1     56  A
magician       pay              1      -              5                2     76  S
pirate         pay              1      -              7                1     79  S
sweep          keys           150      -              6                1     75  S
tailor         firstCharge      1      -              5                1      2  S
iceman         coins        17000     11              3                -     37  B
firefighter    coins        19000     12              3                1     39  B
carpetseller   pay              1      -              6                1     74  S
farmer         coins         2200      -              1                -      5  C
balloonist     coins        21000     13              4                -     41  B
drummer        collect        800      -              6                -     69  S
photographer   symbols         70      -              5                -     34  A
skier          symbols         80      -              4                1     47  A
surfer         coins        24000     14              4                -     43  A
dragon         keys           180     24              7                1     62  S
robot          keys            80     18              6                -     58  A
conductor      charge       12000      -              8                1     68  S
toymaker       collect        800      -              5                1     70  S
florist        coins         2800      -              1                -      7  C
cat            coins        26000     15              3                1     45  A
rabbit         coins         3200      -              2                -     10  C
bear           keys            40      -              3                1     54  A
panda          keys           120     22              5                1     61  A
penguin        sign             1      -              3                1     13  A
weatherman     charge        6000      -              6                -     65  S
archaeologist  keys            50      -              5                -     55  A
noodlecook     coins         3600      -              2                -     12  C
barista        coins         4000      -              2                -     14  C
sailor         coins        28000     17              5                -     48  A
scout          coins         4200      -              2                -     15  C
acrobat        charge       14000      -              8                2     72  S
candlemaker    coins         5000      -              2                -     18  C
blacksmith     coins         9000      -              3                -     26  B
potter         coins         6000      -              2                -     20  B
fireworker     charge        7000      -              6                1     66  S
juggler        coins        30000     19              4                1     50  A
mechanic       coins        13500      -              3                -     33  B
naturalist     coins        12000      -              3                -     31  B
harpist        coins        30500     20              4                1     51  A
accordionist   coins        10500      -              3                -     29  B
alchemist      charge       10000      -              7                2     68  S
herbalist      coins        31000     21              6                -     52  A
teacher        pay              1      -              6                -     77  S
glassblower    charge        8500      -              7                1     67  S
boxer          coins        22000      -              3                1     42  B
watchman       coins        31500     23              5                1     53  A
tennisplayer   coins        16000      -              3                -     36  B
goalkeeper     coins        17000      -              2                1     38  B
kiteflyer      coins         9500      -              3                -     27  B
puppeteer      coins        27000      -              5                -     46  A
weaver         collect        800      -              6                -     71  S
woodcutter     coins         7000      -              2                -     23  B
grocer         coins         4400      -              2                -     16  C
cheesemaker    coins         7500      -              2                -     24  B
shepherd       coins         5500      -              2                -     19  C
mole           coins        25000      -              4                -     44  A
frog           coins        20000      -              4                -     40  B
owl            keys            90      -              6                -     59  A
raccoon        keys            70      -              4                1     57  A
snowman        keys           110      -              4                2     60  A
scarecrow      coins        29000      -              4                1     49  A
inventor       keys           240     25              6                2     63  S
"""

# A runner's outfits are shown and numbered in this order. If the runner costs keys or event tokens, an outfit mostly
# costs half as much.
OUTFITS = """
who           outfit          unlockType  price
courier       raincoat        coins         500
courier       airmail         coins        2500
baker         chocolatier     coins        1000
diver         deep_sea        coins        2500
gardener      cornflower      coins        1500
fox           arctic          coins        2000
stargazer     midnight        coins        3500
tubist        marching_band   symbols        60
tubist        serenade        symbols        90
beekeeper     bumblebee       symbols        70
beekeeper     lavender        symbols       100
lamplighter   late_shift      coins        3500
astronaut     launch_day      keys           25
knight        black_knight    keys           30
magician      fortune_teller  keys           25
pirate        deckhand        keys           25
photographer  safari          symbols        90
skier         night_slope     symbols       100
surfer        sunset          coins        6000
dragon        sea_dragon      keys           90
robot         lemonade        keys           40
cat           marmalade       coins        6500
penguin       opera_night     keys           25
weatherman    storm_front     charge       3000
acrobat       firebird        keys           25
fireworker    new_year        charge       3500
juggler       carnival        coins        8000
alchemist     ember           charge       5000
herbalist     lavender        coins        9000
glassblower   blue_glass      charge       4250
frog          skipper         coins        5500
owl           snow_owl        keys           45
inventor      full_steam      keys          120
"""

TOKENS = {"tubist": "LEE", "beekeeper": "WEMBRAST", "photographer": "VAMPIRE", "skier": "WORKER"}  # as in the keys of the texts

season.check([row["who"] for row in rows(CHARACTERS)], season.TICKET_RUNNER, season.RUSH_RUNNER)

# The runner on the season ticket comes second.
ORDER = sorted(rows(CHARACTERS), key=lambda row: .5 if row["who"] == season.TICKET_RUNNER else row["order"])


def character(row):
    who, quality = row["who"], row["quality"]
    tokens = dict(symbolName=f"UI_MYSTERY_BOX_{TOKENS[who]}_S", symbolSprite2dName=f"token_{who}") if who in TOKENS else {}
    return {"name": f"CHARACTERS_{who.upper()}", "modelName": f"models/figures/{who}", **season.unlock_fields(who, "Price", fields(row, "Price unlockType Level")), **tokens,
            "buttonBgSpriteName": f"stamp_{quality.lower()}", "buttonIconSpriteName": f"face_{who}",
            **fields(row, "freeReviveCount scoreMultiple"), **season.season_fields(who), "order": ORDER.index(row), "qualityType": f"role_{quality}"}


def outfits(who, quality):
    own = [row for row in rows(OUTFITS) if row["who"] == who]
    return [to_json({**fields(row, "price unlockType"), "buttonBgSpriteName": f"portrait_{quality.lower()}",
                     "buttonIconSpriteName": f"face_{who}_{number}", "unlockDescription": "THEME_UNLOCK_DESCRIPTION",
                     "title": f"{who}_{row['outfit']}_THEME_TITLE".upper(), "uiPriority": number}) for number, row in enumerate(own, 1)]


DRESSED = {row["who"]: outfits(row["who"], row["quality"]) for row in rows(CHARACTERS)}
FILES = {"Characters/data": {row["who"]: to_json(character(row)) for row in rows(CHARACTERS)},
         "Text/CharacterThemes": {who: to_json(all) for who, all in DRESSED.items() if all}}
