"""Reads from GlobalInit which runners and boards the season gives. They can't be bought until the next season."""
import os
import re
import sys

with open(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../game/startup/global_init.h"), encoding="utf-8") as header:
    GLOBAL_INIT = header.read()


def constant(name):
    return re.search(rf'constexpr \S+ {name} = (?:\w+::)?"?(\w+)"?;', GLOBAL_INIT)[1]


NAME = constant("BattlePassSeasonName")
TICKET_RUNNER, TICKET_BOARD = constant("BattlePassCharReward"), constant("BattlePassHelmReward")
RUSH_RUNNER, RUSH_BOARD = constant("SuperRunCharReward"), constant("SuperRunHelmReward")
SEASON_UNLOCKS = {TICKET_RUNNER: "battlepass", TICKET_BOARD: "battlepass", RUSH_RUNNER: "superRunner", RUSH_BOARD: "superRunner"}


def check(names, *rewards):
    """Ends the program if a table lacks something that the season gives."""
    for reward in rewards:
        if reward not in names:
            sys.exit(f"The season can't give {reward}: the table in art/tables/ has no runner or board of that name")


def unlock_fields(name, price, default):
    """Returns how a runner or board is unlocked, with its price in the field `price`.

    While the season gives it, it can't be bought. Otherwise, `default` is returned.
    """
    if name not in SEASON_UNLOCKS:
        return default
    if default.get("unlockType") not in ("coins", "keys", "charge"):
        sys.exit(f"The season can't give {name}: choose one that otherwise costs coins, keys or event tokens")
    return {price: 1, "unlockType": SEASON_UNLOCKS[name]}


def season_fields(name):
    """Returns the fields that bind a runner or board to the season, if the season gives it."""
    return dict(hasOnlineSettings=True, BattlePassSeason=NAME) if name in SEASON_UNLOCKS else {}
