"""The season as the game names it in GlobalInit: who and what it gives can't be bought until the next one."""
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
EARNED = {TICKET_RUNNER: "battlepass", TICKET_BOARD: "battlepass", RUSH_RUNNER: "superRunner", RUSH_BOARD: "superRunner"}


def check(names, *rewards):
    """Whether a table has what the season gives."""
    for reward in rewards:
        if reward not in names:
            sys.exit(f"The season can't give {reward}: the table in art/tables/ has nobody and nothing of that name")


def terms(name, price, later):
    """How a runner or a board is unlocked, with the price in the field of that name: as the season has it, or as it is later."""
    if name not in EARNED:
        return later
    if later.get("unlockType") not in ("coins", "keys", "charge"):
        sys.exit(f"The season can't give {name}: choose one that otherwise costs coins, keys or event tokens")
    return {price: 1, "unlockType": EARNED[name]}


def bonds(name):
    """What binds a runner or a board to the season."""
    return dict(hasOnlineSettings=True, BattlePassSeason=NAME) if name in EARNED else {}
