"""The player's levels, grouped into bands: what each level costs, and what missions and the video box bring."""
from table import enumeration, rows, to_json

# A band has the levels from minLevel to maxLevel - 1. Getting from level L to the next costs
# expCoefficient * (L - 1) + 50 points of experience. A completed mission brings missionExp points. The video box has
# minCoins to maxCoins - 1 coins.
BANDS = """
minLevel  maxLevel  expCoefficient  missionExp  minCoins  maxCoins
       1         5              30          10       200       400
       5        10              48          12       300       600
      10        15              60          20       400       800
      15        20              70          30       500      1000
      20        25              80          42       600      1200
      25        30              90          56       800      1600
"""

# Besides coins, the video box has one of these prizes, chosen by weight.
EXPERIENCE = """
kind  weight  min  max
SEB       60    1    2
MEB       30    1    1
LEB       10    1    1
"""

# At the top level, where experience is useless, the video box has one of these instead.
TOKENS = """
kind      weight  min  max
Gem            0    2    3
Kenzo         40    2    4
Wembrast      30    2    4
Vampire       20    2    4
Work          10    2    4
"""

HEADER = "progression/levels/level_exp_manager.h"
PRIZE, AWARD = enumeration(HEADER, "LevelPrizeType"), enumeration(HEADER, "LevelAwardType")


def prize(kind, weight, lowest, end):
    return {"itemType": PRIZE[kind], "weight": weight, "min": lowest, "max": end}


def prizes(table):
    return [prize(row["kind"], row["weight"], row["min"], row["max"] + 1) for row in rows(table)]


def band(row):
    return {"minLevel": row["minLevel"], "maxLevel": row["maxLevel"], "expCoefficient": row["expCoefficient"], "levelupReward": 0,
            "levelAwardAmount": 1, "levelAwards": [{"levelAwardType": AWARD["Exp"], "awardNum": row["missionExp"]}],
            "prizeEntries": prizes(EXPERIENCE), "prizeEntries2": [prize("Coin", 100, row["minCoins"], row["maxCoins"])],
            "prizeEntries3": prizes(TOKENS)}


FILES = {"Characters/levelExp": {str(number): to_json(band(row)) for number, row in enumerate(rows(BANDS), 1)}}
