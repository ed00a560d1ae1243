"""The achievements, which players know as trophies: three goals each, with their rewards."""
from table import cells, enumeration, to_json

# `title` is the end of the text's key: "coins" stands for UI_POPUP_ACHIEVEMENT_NAME_COINS.
ACHIEVEMENTS = """
type                           title        goal  amount  reward           goal  amount  reward           goal  amount  reward
EarnCoin                       coins        5000     500  coins           50000       5  keys           250000      15  keys
ScoreSingleRun                 score       20000       2  scorebooster   100000       5  keys           400000      20  keys
PickupKeys                     keys            5     500  coins              25       5  keys              100      15  keys
PlayerLevel                    level           5       3  headstart2000      15      10  keys               30      30  keys
ReachTask                      missions       15    1000  coins              60       1  leb               200      20  keys
GetHelmetAmount                boards          3       5  helmet             10      10  helmet             25      20  keys
OpenAnyChestCount              chests          5     500  coins              30       5  keys              100      15  keys
HaveCharacters                 characters      3    1000  coins              10      10  keys               30      30  keys
HaveCharacterThemes            outfits         2     500  coins               8       5  keys               20      20  keys
CoinsWithMagnet                magnet       1000     500  coins           10000    2000  coins           50000      10  keys
CoinsWithJetpack               jetpack       300       2  headstart2000    2000       5  headstart2000   10000      10  keys
RunWithSuperSneakersSingleRun  shoes           1     500  coins               2    2000  coins               3      10  keys
StayInOneLaneWithScore         lane         5000     500  coins           15000    2000  coins           40000      10  keys
NoJumpAndRollWithoutScore      ground       5000     500  coins           15000    2000  coins           40000      10  keys
EnterPortalAmount              portals         5     500  coins              25    2000  coins             100      10  keys
LotteryDrawCount               wheel           5     500  coins              30       5  scorebooster      100      10  keys
ViewVideoDays                  videos          3     500  coins              10       5  keys               30      15  keys
GoldenRankCount                gold            2      10  keys                5      20  keys               10      50  keys
DiamondRankCount               diamond         2      15  keys                5      30  keys               10      80  keys
ChampionRankCount              champion        2      20  keys                5      50  keys               10     100  keys
"""

REWARDS = enumeration("data/reward_type.h", "RewardType")


def tiers(type, title, *steps):
    for goal, amount, reward in zip(steps[::3], steps[1::3], steps[2::3]):
        yield to_json({"type": type, "goal": goal}) + "-" + to_json({"title": f"UI_POPUP_ACHIEVEMENT_NAME_{title.upper()}",
                                                                     "rewardType": REWARDS[reward], "rewardAmount": amount})


FILES = {"Text/Task/Achievements": [tier for line in cells(ACHIEVEMENTS) for tier in tiers(*line)]}
