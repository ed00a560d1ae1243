"""What the boards cost, and their powers. Their looks are in art/world/board.py."""
import season
from table import fields, rows, to_json

# While a season gives a board as a reward, season.py replaces the board's unlockType, price and level.
BOARDS = """
board          unlockType    price  level  useMutiplier  powers               quality
normal         -                 -      -             -  -                    C
seadrop        coins          1600      2             1  -                    C
leaf           coins          1200      -             -  -                    C
mackerel       coins          2800      3             1  -                    C
tea_tray       coins          2000      -             -  sleep                C
fiddle         coins          7000      7             2  -                    B
racer          coins         22000     13             2  speed                A
dinghy         coins          4000      5             1  effect               B
ironing_board  coins         14000      -             2  sleep                B
plank          coins           800      -             -  -                    C
baguette       pay               1      -             4  magnet               S
pencil         coins          2200      -             -  -                    C
keyhole        pay               1      -             4  shoes+effect         S
feather        coins         13000     11             1  shoes                B
ladder         coins          4400      -             -  shoes                B
canoe          coins          5000      6             1  -                    B
sled           coins          3400      4             -  speed                C
pennant        keys            350      -             5  magnet+shoes+effect  S
rail           coins          8000      8             1  speed                B
door           coins          3000      -             1  -                    C
guitar         collect         650      -             3  shoes+effect         S
piano_lid      coins         36000      -             3  -                    A
chocolate      coins          4200      -             1  -                    B
banana         coins          3200      -             1  -                    C
rocket         keys            220     19             4  speed+effect         S
paper_plane    coins         28000     14             2  shoes                A
ruler          coins          5500      -             -  sleep                B
mattress       coins         11500     10             1  sleep                B
drumhead       keys            350      -             5  shoes+speed+effect   S
turtle         coins         10000      9             2  sleep                B
shark          keys             50      -             3  speed                A
manta          keys             60      -             3  speed+effect         A
gator          coins         90000     15             4  sleep                A
melon          coins          6000      -             1  -                    B
pizza          coins          9000      -             1  -                    B
sardine_tin    coins         12000      -             1  sleep                B
clock_hand     coins         50000     16             2  speed                A
comb           coins         17000     12             1  magnet               B
trumpet        coins         15000      -             2  -                    B
lantern        keys             30      -             2  magnet+effect        A
cloud          keys             40      -             2  shoes+effect         A
comet          keys            150     18             4  magnet+speed+effect  S
lightning      keys             80     15             3  speed+effect         A
book           coins          3600      -             1  -                    C
newspaper      coins          2400      -             1  -                    C
envelope       sign              1      -             2  shoes                A
ticket         coins        300000     17             5  magnet               S
waffle         collect         650      -             3  magnet+effect        S
dragonfly      collect         650      -             3  shoes+effect         S
crown          keys            300     25             5  magnet+effect        S
"""

# The order on the boards' screen. The board on the season ticket is then moved to second place.
ORDER = """
normal plank leaf seadrop tea_tray pencil newspaper envelope mackerel door banana sled book dinghy chocolate ladder canoe
ruler melon fiddle rail pizza turtle baguette mattress sardine_tin feather ironing_board trumpet keyhole comb racer
paper_plane piano_lid clock_hand gator ticket lantern cloud shark manta lightning comet rocket crown guitar waffle dragonfly
pennant drumhead
""".split()
season.check(ORDER, season.TICKET_BOARD, season.RUSH_BOARD)
ORDER.remove(season.TICKET_BOARD)
ORDER.insert(1, season.TICKET_BOARD)

POWERS = {"magnet": "useMagent", "shoes": "useSuperShoes", "sleep": "sleep", "speed": "speed", "effect": "effect"}
MODELS = {"normal": "postcart"}                  # the other models have the names of their boards


def board(row):
    name, powers = row["board"], row.get("powers", "").split("+")
    return {"name": f"HOVERBOARDS_{name.upper()}", "helmModelName": f"boards/{MODELS.get(name, name)}",
            **season.unlock_fields(name, "price", fields(row, "price unlockType level")),
            **{field: True for power, field in POWERS.items() if power in powers},
            **season.season_fields(name), **fields(row, "useMutiplier"), "qualityType": f"role_{row['quality']}"}


FILES = {"Text/Helm": {"notset": to_json({})} | {row["board"]: to_json(board(row)) for row in rows(BOARDS)}, "Text/HelmOrder": ORDER}
