"""The missions, and the kinds of goals that missions and achievements can have."""
import re

from table import cells, rows, to_json

# A player has three missions at a time: one line of this table. Each line comes once, in this order.
STORYLINE = """
first                         goal  second                         goal  third                        goal
Jump                            10  EarnCoin                         50  Roll                            5
DodgeBarriers                   12  EarnCoinSingleRun                60  ScoreSingleRun                600
ReachTask                        2  LandOnTrainInRow                  5  RollUnderBarriers              10
Helmet                           2  CollectCoinsRightLane            60  JumpBarriers                   20
HaveUpgrades                     2  Powerups                          4  TimeDeath                     150
Magnets                          2  JumpSingleRun                    18  Score                        6000
SuperSneakers                    2  CollectCoinsLeftLane             80  ScoreSingleRun               3000
OpenAnyChestCount                2  EarnCoinSingleRun               150  DodgeBarriersSingleRun         18
DoubleMultiplier                 2  RollCenter                       15  StayInOneLane                   8
CoinsWithMagnet                120  GuardJump                         5  NoRollsWithoutScore          2000
Jetpack                          2  CollectCoinsCenterLane          350  CrashBarriers                   2
Headstart                        2  RollSingleRun                    12  Score                       30000
PickUpPowerJumpers               2  JumpBarriers                     60  NoJumpsWithoutScore          1200
SpendCoin                     2500  CrashTrains                       2  EarnCoin                     1500
ActivePowerups                   2  LandOnTrainInRow                 15  ScoreSingleRun              10000
ScoreBooster                     2  RollLeft                         15  EarnCoinSingleRun             200
CoinsWithJetpack                80  Jump                            150  NoCoinsWithoutScore          1200
HelmetExpire                     2  TimeDeath                       400  BumpBarrier                     2
LotteryDrawCount                 2  SuperSneakers                     3  StayInOneLaneWithScore       2000
SpendKeys                        4  JumpSingleRun                    32  CollectCoinsRightLane         350
OneOfEachPowerup                 2  JumpCar                           3  Score                      120000
CoinsWithMagnet                180  RollUnderBarriers                60  NoPowerUpsWithoutScore       9000
CollectCoinsWithPowerJumper     30  GuardJump                        10  ScoreSingleRun              16000
OpenAnyChestCount                2  RollRight                        20  NoJumpAndRollWithoutScore    2000
Magnets                          3  EarnCoinWithoutTouchingGround    25  DodgeBarriers                 150
JumpBus                          2  EarnCoin                       2500  DoubleMultiplier                6
BumpTrain                        2  CoinsWithMagnet                 200  RollSingleRun                  18
ScoreWithScorebooster        15000  Roll                            100  CollectCoinsLeftLane          500
Helmet                           5  JumpTrain                         2  EarnCoinSingleRun             300
Powerups                        20  LandOnTrainInRow                 30  ScoreSingleRun              25000
"""

# These lines follow the last line of STORYLINE, and repeat forever.
REPEATABLE = """
first                           goal  second                         goal  third                     goal
EarnCoin                        2500  DodgeBarriersSingleRun           30  Magnets                      4
ScoreSingleRun                 25000  Roll                            100  CollectCoinsCenterLane    1000
Jetpack                            2  JumpBarriers                     90  SpendCoin                 1200
SuperSneakers                      3  EarnCoinSingleRun               250  CrashTrains                  2
StayInOneLaneWithScore          3500  Powerups                         18  RollUnderBarriers           70
Helmet                             3  Score                        250000  GuardJump                   12
NoJumpsWithoutScore             5000  CoinsWithMagnet                 180  JumpCar                      4
DoubleMultiplier                   4  TimeDeath                       900  CollectCoinsRightLane      450
LandOnTrainInRow                  25  NoCoinsWithoutScore            2500  RollCenter                  45
PickUpPowerJumpers                 3  JumpSingleRun                    35  EarnCoin                  2000
OpenAnyChestCount                  2  NoRollsWithoutScore            8000  CrashBarriers                2
CoinsWithJetpack                  80  RollLeft                         25  ScoreSingleRun           30000
OneOfEachPowerup                   2  Jump                            200  CollectCoinsLeftLane       450
HelmetExpire                       2  DodgeBarriers                   150  NoPowerUpsWithoutScore   12000
SpendKeys                          4  ActivePowerups                    2  Score                   300000
EarnCoinWithoutTouchingGround     30  RollSingleRun                    20  BumpBarrier                  2
NoJumpAndRollWithoutScore       4500  Magnets                           4  EarnCoinSingleRun          250
JumpBus                            3  CollectCoinsWithPowerJumper      30  TimeDeath                  900
StayInOneLane                     12  SuperSneakers                     3  CollectCoinsCenterLane     900
Headstart                          2  RollRight                        25  Powerups                    20
"""

# singleRun: only counts within one run. completeIfEqual: asks for exactly the goal, not for more.
KINDS = """
type                           rule
EarnCoin                       -
EarnCoinSingleRun              singleRun
SpendCoin                      -
PickupKeysSingleRun            singleRun
PickupKeys                     -
SpendKeys                      -
Score                          -
ScoreSingleRun                 singleRun
NoCoinsWithoutScore            singleRun
ScoreWithScorebooster          -
NoJumpsWithoutScore            singleRun
NoRollsWithoutScore            singleRun
NoPowerUpsWithoutScore         singleRun
Jetpack                        -
JetpackSingleRun               singleRun
SuperSneakers                  -
SuperSneakersSingleRun         singleRun
Magnets                        -
MagnetsSingleRun               singleRun
Chestes                        -
Headstart                      -
ScoreBooster                   -
Helmet                         -
HelmetExpire                   -
HelmetExpireSingleRun          singleRun
DoubleMultiplier               -
DoubleMultiplierSingleRun      singleRun
PickUpPowerJumpers             -
PickUpPowerJumpersSingleRun    singleRun
Powerups                       -
ActivePowerups                 -
OneOfEachPowerup               singleRun
BuyMysterybox                  -
HaveUpgrades                   -
HaveHeadStartLarge             -
HaveCharacters                 -
HaveCharacterThemes            -
Jump                           -
JumpSingleRun                  singleRun
GuardJump                      -
Roll                           -
RollSingleRun                  singleRun
RollLeft                       -
RollCenter                     -
RollRight                      -
CrashBarriers                  -
CrashBarriersSingleRun         singleRun
CrashTrains                    -
CrashBuses                     -
CrashCars                      -
CrashFlowerBeds                -
DodgeBarriers                  -
DodgeBarriersSingleRun         singleRun
RollUnderBarriers              -
JumpBarriers                   -
JumpTrain                      -
JumpTrainSingleRun             singleRun
JumpBus                        -
JumpBusSingleRun               singleRun
JumpCar                        -
JumpCarSingleRun               singleRun
BumpTrain                      -
BumpTrainSingleRun             singleRun
BumpBush                       -
BumpLightSignal                -
BumpLightSignalSingleRun       singleRun
BumpBarrier                    -
BumpBarrierSingleRun           singleRun
TimeDeath                      -
ReachTaskSet                   -
ReachTask                      -
DailyQuests                    -
DailyQuestInRow                -
LandOnTrainInRow               -
StayInOneLane                  singleRun
BeatOwnHighscore               -
CoinsWithJetpack               -
CoinsWithMagnet                -
CollectCoinsLeftLane           -
CollectCoinsCenterLane         -
CollectCoinsRightLane          -
CollectCoinsWithPowerJumper    -
EarnCoinWithoutTouchingGround  singleRun
GetExactlyAmountOfCoins        completeIfEqual
RecordShare                    -
OpenAnyChestCount              -
LotteryDrawCount               -
ViewVideoDays                  -
EnterPortalAmount              -
GetHelmetAmount                -
PlayerLevel                    -
RunWithSuperSneakersSingleRun  singleRun
StayInOneLaneWithScore         singleRun
NoJumpAndRollWithoutScore      singleRun
GoldenRankCount                -
DiamondRankCount               -
ChampionRankCount              -
"""


def kind(row):
    """The keys of its texts follow from its name: JumpTrainSingleRun has TASK_JUMP_TRAIN_SINGLERUN_DESCRIPTION."""
    name = row["type"]
    words = "TASK_" + re.sub("(?<=[a-z])(?=[A-Z])", "_", name.replace("SingleRun", "Singlerun")).upper()
    return {"description": f"{words}_DESCRIPTION", "descriptionSingle": f"{words}_DESCRIPTION_SINGLE",
            "ultraShortDescription": f"{words}_ULTRASHORT_DESCRIPTION",
            "ultraShortDescriptionSingle": f"{words}_ULTRASHORT_DESCRIPTION_SINGLE", "taskTarget": name.removesuffix("SingleRun"),
            **{rule: row.get("rule") == rule for rule in ("singleRun", "add", "completeIfLess", "completeIfEqual")}}


def sets(table):
    return [to_json([to_json({"type": kind, "goal": goal}) for kind, goal in zip(line[::2], line[1::2])]) for line in cells(table)]


FILES = {"Text/Task/taskTemplates": {"none": to_json({})} | {row["type"]: to_json(kind(row)) for row in rows(KINDS)},
         "Text/Task/storylineTasks": sets(STORYLINE), "Text/Task/repeatableTasks": sets(REPEATABLE)}
