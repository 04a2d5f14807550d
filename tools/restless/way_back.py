"""How somebody who wants to go on with the park finds back to it."""
import collections
import re

LONGEST = 180  # seconds of the game
LONGEST_TO_WATCH = 900  # likewise, what only ends when it has been seen
LOOK = 1.5  # seconds after a tap
OUT = re.compile("Close|Enough|Leave|NoThanks|.*Later|Collect|Claim|Take|Done|GoOn|Keep|Ok|Go")  # of a window
HOME = re.compile("Back|CandyHome|Enter")  # from another scene
PAID = re.compile("Gems|Books|Ad|Watch.*|Buy.*")  # brings one more of the same: all else is tapped four times before each

# All boxes that gifts have heaped up, and the first run on Wharf Street, which can't be left before the Big Fish.
TO_WATCH = {"LootBoxScreen", "IdleRunningScreen"}

# The window of each button that is asked for in turn with all others: if it opens, nothing is in the way any more.
# The settings are there before the upgrades are.
GOALS = {"Upgrades": "LevelUpgradesWindow", "Settings": "Settings"}


def go_back(game):
    """By taps on what can be seen alone. False when the park can't be used within three minutes.

    These begin anew with each new window: where gifts or a first visit brought many lessons, one leads to the next."""
    game.note("now back to the park")
    taps, goal, left, known, scene = collections.Counter(), "Settings", LONGEST, set(), None
    for _ in range(int(LONGEST_TO_WATCH / LOOK)):
        if left <= 0: break
        if not (seen := game.look()): return True  # it is over: why, others ask
        if TO_WATCH.isdisjoint(seen.windows): left -= LOOK
        if not known.issuperset(seen.windows): left = LONGEST
        known.update(seen.windows)
        if seen.scene != scene: goal, scene = "Settings", seen.scene  # a young Sweet Bay has no upgrades yet
        if any(thing.name == "Upgrades" for thing in seen.things + seen.resting): goal = "Upgrades"
        if GOALS[goal] in seen.windows:
            game.do([f"tap {thing.place}" for thing in seen.things if thing.name == "Close"][:1])
            return True
        thing = choose(seen, goal, taps)
        taps[thing, *seen.windows] += 1
        game.do([f"tap {thing.place if thing else '0.5 0.5'}", f"wait {LOOK}"])
    return False


def choose(seen, goal, taps):
    """A way out, else what opens the goal; and what was tapped there already after all else."""
    def rank(thing):
        kinds = [OUT.fullmatch(thing.name), thing.name == goal, HOME.fullmatch(thing.name), thing.is_button, True]
        tried = taps[thing, *seen.windows]
        if PAID.fullmatch(thing.name): tried = 4 * tried + 3
        return tried, next(place for place, fits in enumerate(kinds) if fits)
    return min(seen.things, key=rank, default=None)
