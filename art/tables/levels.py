"""The player's levels in bands: what they cost, and what they bring in a mission and in the free box for a video."""
from table import enumeration, rows, text

# A band reaches from minLevel to below maxLevel. Each level costs expCoefficient points of experience more than the one before, and a mission
# brings missionExp. The coins are those of the video box; mostCoins itself is never drawn.
BANDS = """
minLevel  maxLevel  expCoefficient  missionExp  leastCoins  mostCoins
       1         5              30          10         200        400
       5        10              48          12         300        600
      10        15              60          20         400        800
      15        20              70          30         500       1000
      20        25              80          42         600       1200
      25        30              90          56         800       1600
"""

# Beside them the video box holds one of these, by weight …
EXPERIENCE = """
kind  weight  least  most
SEB       60      1     2
MEB       30      1     1
LEB       10      1     1
"""

# … or one of these, where experience is of no use any more.
TOKENS = """
kind      weight  least  most
Gem            0      2     3
Kenzo         40      2     4
Wembrast      30      2     4
Vampire       20      2     4
Work          10      2     4
"""

HEADER = "progression/levels/level_exp_manager.h"
PRIZE, AWARD = enumeration(HEADER, "LevelPrizeType"), enumeration(HEADER, "LevelAwardType")


def prize(kind, weight, least, below):
    return {"itemType": PRIZE[kind], "weight": weight, "min": least, "max": below}


def prizes(table):
    return [prize(row["kind"], row["weight"], row["least"], row["most"] + 1) for row in rows(table)]


def band(row):
    return {"minLevel": row["minLevel"], "maxLevel": row["maxLevel"], "expCoefficient": row["expCoefficient"], "levelupReward": 0,
            "levelAwardAmount": 1, "levelAwards": [{"levelAwardType": AWARD["Exp"], "awardNum": row["missionExp"]}],
            "prizeEntries": prizes(EXPERIENCE), "prizeEntries2": [prize("Coin", 100, row["leastCoins"], row["mostCoins"])],
            "prizeEntries3": prizes(TOKENS)}


FILES = {"Characters/levelExp": {str(number): text(band(row)) for number, row in enumerate(rows(BANDS), 1)}}
