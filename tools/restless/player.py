"""Somebody who never does one thing for long."""
import random
import re

from restless import habits

HOMES = {"lives on the street": "Meta", "lives in the bay": "Event"}
NATURES = ["curious", "hasty", "curious", "hasty", *HOMES]


class RestlessPlayer:
    """Chooses what comes next from what can be seen. The same seed chooses alike."""

    def __init__(self, seed, wishes=None):
        self._chance = random.Random(seed)
        self._nature, self._wishes = self._pick(NATURES), wishes or list(habits.WISHES)
        self._wish, self._patience = "anything", 0
        self._purchases = 0  # that he still confirms
        self._taps = {}      # by name

    def next(self, seen):
        """The lines of a step: what he does, and how long he looks at what comes of it."""
        thing = self._choose(seen)
        lines = self._tap(thing, seen) if thing else self._do_something_else(seen)
        return [*lines, f"wait {self._pick(habits.WAITS)}"]

    def _pick(self, some): return self._chance.choice(some)
    def _happens(self, share): return self._chance.random() < share
    def _draw(self, deeds): return self._chance.choices(list(deeds), list(deeds.values()))[0]()

    def _choose(self, seen):
        things = self._within_his_world(seen)
        if self._purchases or self._happens(.45):
            if wanted := self._what_he_wishes(things): return self._pick(wanted)
        if not things or self._happens(.3): return None
        buttons = [thing for thing in things if thing.is_button]
        some = buttons if buttons and self._happens(.85) else things
        some = self._chance.sample(some, min(4, len(some)))
        return min(some, key=lambda thing: self._taps.get(thing.name, 0)) if self._happens(.6) else some[0]

    def _within_his_world(self, seen):
        home = HOMES.get(self._nature)
        if home and seen.scene != home and self._happens(.1): self._wish, self._patience = habits.WAYS_TO[home], 6
        if self._happens(.05 if seen.scene == home else .4): return seen.things
        return [thing for thing in seen.things if thing.name not in habits.WAYS_BACK]

    def _what_he_wishes(self, things):
        if self._purchases:
            self._purchases -= 1
            return [thing for thing in things if thing.name == "Buy"]
        if self._patience == 0:
            self._wish, self._patience = self._pick(self._wishes), self._chance.randint(4, 25)
        self._patience -= 1
        for pattern in habits.WISHES[self._wish]:
            if found := [thing for thing in things if re.fullmatch(pattern, thing.name)]: return found
        return []

    def _tap(self, thing, seen):
        self._taps[thing.name] = self._taps.get(thing.name, 0) + 1
        if thing.name in habits.PRICES and not self._purchases: self._purchases = self._pick([0, 1, 2])
        lines = [f"tap {thing.place}"]
        if thing.name in habits.DOORS and self._happens(.7 if self._nature == "hasty" else .1):
            on_the_way = {self._link: 3, self._pause: 1, self._store: 1, self._services: 1, self._clock: 1,
                          self._restart: 1, self._drag: 1, lambda: [f"tap {self._pick(seen.things).place}"]: 2}
            lines += [f"wait {self._pick(habits.MOMENTS_ON_THE_WAY)}", *self._draw(on_the_way)]
        return lines

    def _do_something_else(self, seen):
        return self._draw({self._drag: 20, self._poke: 20, self._pause: 20, self._clock: 5, self._restart: 8,
                           lambda: self._gift(seen): 50, self._link: 10, self._services: 15, self._store: 15,
                           self._size: 3, self._play: 4})

    def _place(self): return f"{self._chance.random():.2f} {self._chance.random():.2f}"
    def _drag(self): return [f"drag {self._place()} {self._place()} {self._pick([.1, .4, 1])}"]
    def _poke(self): return [f"tap {self._place()}"]
    def _link(self): return [f"link {self._pick(habits.LINKS)}"]
    def _clock(self): return [f"clock +{self._pick([1, 5, 24, 49])}h"]
    def _pause(self): return ["pause", f"clock +{self._pick([1, 10, 200, 1500])}m", "resume"]
    def _restart(self): return [self._pick(["kill", "quit"]), "start", f"wait {self._pick([1, 4, 8])}"]
    def _size(self): return [f"size {self._pick(habits.SIZES)}"]
    def _store(self): return [f"service store {self._pick(habits.STORE)}"]
    def _services(self): return [f"service {self._pick(habits.SERVICES)} {self._pick(habits.STATES)}"]
    def _play(self): return [f"play {self._pick([5, 30])}"]

    def _gift(self, seen):
        if seen.scene == "Main" and self._happens(.05): return ["do LevelUp"]
        gift = self._pick(habits.GIFTS)
        is_new = seen.scene == "Main" and all(thing.name != "Upgrades" for thing in seen.things + seen.resting)
        return [f"do {gift}"] if seen.scene and not (is_new and gift in habits.NOT_FOR_NEW_PARKS) else []
