"""Coins and hearts mean something: what comes each day by itself is worth a purchase, not many. bench-purse plays it."""
from builder.built import fault

MOST_COINS_A_DAY = 1250  # more moves and new hearts cost 1000 each
VISITS = 3  # a day, in which buildings are emptied
MINUTES_OF_A_DAY = 24 * 60


def coins_of(rewards, indexes):
    return sum(int(rewards[index]["value2"]) for index in indexes.split(";") if rewards[index]["value1"] == "coin")


def rents(pack):
    for row in pack.sheets["building_reward"].rows:
        yield int(row["value2"]) * min(VISITS, MINUTES_OF_A_DAY / int(row["waiting_time"]))


def check(pack):
    rewards = {row["index"]: row for row in pack.sheets["reward"].rows}
    quests = {row["index"]: row["reward_index_list"] for row in pack.sheets["quest"].rows}
    pools = {}
    for row in pack.sheets["daily_quest"].rows:
        pools.setdefault(row["pool_number"], []).append(quests[row["quest_index"]])
    free = {row["index"]: row["reward_index"] for row in pack.sheets["shop_ad"].rows if row["type_param1"] == "free"}
    a_day = sum(rents(pack)) + sum(coins_of(rewards, gift) for gift in free.values())
    a_day += sum(max(coins_of(rewards, one) for one in pool) for pool in pools.values())
    if a_day > MOST_COINS_A_DAY:
        fault("the purse", f"{a_day:.0f} coins come each day from rents, quests and free offers")
    for gift in [*free.values(), *(one for pool in pools.values() for one in pool)]:
        if any(rewards[index]["value1"] == "heart" for index in gift.split(";")):
            fault("the purse", f"rewards {gift} bring hearts each day: they pile up")
