"""The login calendar: each day's reward. The first half is for a player's first week, the second for later weeks."""
from table import fields, rows, to_json

DAYS = """
type          Amount  which
Coins            500  -
HeadSprint         2  -
Keys               5  -
Helmet             1  envelope
ScoreBooster       3  -
Coins           2500  -
Character          1  penguin
Coins            300  -
ScoreBooster       1  -
Chest              1  Normal
Keys               2  -
HeadSprint         2  -
Coins           1200  -
Keys               6  -
"""

WHICH = {"Helmet": "helmetType", "Character": "characterType", "Chest": "chestType"}
FILES = {"Text/dailyLanding": [to_json(fields(row, "type Amount") | ({WHICH[row["type"]]: row["which"]} if "which" in row else {}))
                               for row in rows(DAYS)]}
