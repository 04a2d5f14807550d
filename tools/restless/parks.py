"""The parks in which restless players begin. A sensible one has built them, with the program that is tried."""
import contextlib
import json
import shutil
import sqlite3

from restless.game import Game

BEGIN = "2026-03-05 14:07:09 +00:00"
PARKS = {  # by name: the park that it grew from, and what was done there
    "first": ("new", ["wait 3", "tap Android", "until money >= 0 60", "play 1200"]),  # whose copy lies in the cloud
    "challenge": ("first", ["clock +6d", "wait 8", "play 900"]),
    "ice cream": ("first", ["clock +11d", "wait 8", "play 900"]),
    "street": ("first", ["wait 8", "play 2400"]),
    "whole": ("street", ["wait 8", "play 3000"]),
    "second": ("street", ["wait 8", "do LevelUp", "wait 10", "play 900 on"]),
    "bay": ("second", ["play 120", "do Travel", "until scene == Event 60", "wait 3", "play 300"]),
    "third": ("second", ["wait 8", "do LevelUp", "wait 10", "play 900 on"]),
    "fourth": ("third", ["wait 8", "do LevelUp", "wait 10", "play 900 on"]),
    "fifth": ("fourth", ["wait 8", "do LevelUp", "wait 10", "play 900 on"]),
}
MOMENTS = ["0s", "20m", "20h", "2d", "5d", "9d", "20d"]  # how long nobody was there before a life begins
SLICE = 10  # seconds of play; a lesson comes one or two of them after its park was kept


class Parks:
    """Built once for each new program, and kept as they were shortly before each lesson, too."""

    def __init__(self, program, folder):
        self._program, self._folder, known = program, folder, folder / "parks.json"
        built_by = f"{program} of {program.stat().st_mtime}"
        if known.exists() and (parks := json.loads(known.read_text()))["built by"] == built_by:
            self._clocks = parks["clocks"]
            return
        shutil.rmtree(folder, ignore_errors=True)
        (folder / "cloud").mkdir(parents=True)
        self._clocks = {"new": BEGIN}
        for name, (before, script) in PARKS.items(): self._build(name, before, script)
        known.write_text(json.dumps({"built by": built_by, "clocks": self._clocks}))

    def start_of(self, seed):
        """All have their turns, every other player's is shortly before a lesson."""
        starts = [name for name in self._clocks if name.startswith("before ") == bool(seed % 2)]
        return starts[seed // 2 % len(starts)]

    def copy(self, name, folder, with_cloud):
        """What a game has that begins there: its saves, the cloud's copy, and the time."""
        folder.mkdir(parents=True)
        if name != "new": shutil.copytree(self._folder / name, folder / "park")
        if with_cloud: shutil.copytree(self._folder / "cloud", folder / "cloud")
        return self._clocks[name]

    def _build(self, name, before, script):
        building = self._folder / "building"
        game = Game(self._program, building, 1, self.copy(before, building / "start", with_cloud=before == "new"))
        for line in script:
            command, *details = line.split()
            if command == "play":
                self._play(game, building, int(details[0]), details[1:])
            else:
                game.do([line])
        clock = game.ask("clock")
        if not game.end() or not clock:
            raise SystemExit(f"no park '{name}' can be built:\n" + "\n".join(game.said[-50:]))
        self._keep(name, building / "now/park", clock[0])
        if before == "new": shutil.copytree(building / "now/cloud", self._folder / "cloud", dirs_exist_ok=True)
        shutil.rmtree(building)

    def _play(self, game, building, seconds, how):
        lately, known = [], None  # where it lies how the park was, and when that was; the lessons that had begun
        for left in range(seconds, -1, -SLICE):
            if not (clock := game.ask("clock")): return
            park = building / clock[0]
            shutil.copytree(building / "now/park", park)
            lately, lessons = [*lately[-2:], (park, clock[0])], lessons_in(park)
            for lesson in lessons - (known or lessons): self._keep(f"before {lesson}", *lately[0])
            known = lessons
            if left: game.do([" ".join(["play", str(SLICE), *how])])

    def _keep(self, name, park, clock):
        shutil.rmtree(self._folder / name, ignore_errors=True)
        shutil.copytree(park, self._folder / name)
        self._clocks[name] = clock


def lessons_in(park):
    """Those that have begun there, by the key under which that is saved; the last two are the shop's."""
    with contextlib.closing(sqlite3.connect(park / "saves.db")) as saves:
        return {key for key, in saves.execute("SELECT key FROM saves WHERE key LIKE '%tutor%'"
                                              " OR key IN ('SB_Visited', 'TBB_TotalWatched')")}
