"""The parks in which restless players begin. A sensible one has built them, with the program that is tried."""
import json
import re
import shutil
import subprocess

BEGIN = "2026-03-05 14:07:09 +00:00"
PARKS = {  # by name: the park that it grew from, and what was done there
    "first": ("new", ["wait 3", "tap Android", "until money >= 0 60", "play 1200"]),  # whose copy lies in the cloud
    "street": ("first", ["wait 8", "play 2400 on"]),
    "second": ("street", ["wait 8", "do LevelUp", "wait 10", "play 900 on"]),
    "bay": ("second", ["play 120", "tap Event", "wait 1", "tap CandyShop", "wait 3", "tap Enter", "until scene == Event 60", "play 300"]),
}
MOMENTS = ["0s", "20m", "20h", "2d", "5d", "9d", "20d"]  # how long nobody was there before a life begins


class Parks:
    """Built once for each new program."""

    def __init__(self, program, folder):
        self._folder, known = folder, folder / "parks.json"
        built_by = f"{program} of {program.stat().st_mtime}"
        if known.exists() and (parks := json.loads(known.read_text()))["built by"] == built_by:
            self._clocks = parks["clocks"]
            return
        shutil.rmtree(folder, ignore_errors=True)
        (folder / "cloud").mkdir(parents=True)
        self._clocks = {"new": BEGIN}
        for name, (before, script) in PARKS.items(): self._clocks[name] = self._build(program, name, before, script)
        known.write_text(json.dumps({"built by": built_by, "clocks": self._clocks}))

    def _build(self, program, name, before, script):
        park, is_first = self._folder / name, before == "new"
        if not is_first: shutil.copytree(self._folder / before, park)
        cloud = ["--cloud", self._folder / "cloud"] if is_first else []
        command = [program, "--profile", park, *cloud, "--seed", "1", "--clock", self._clocks[before], "-"]
        played = subprocess.run(command, input="\n".join([*script, "print clock"]), capture_output=True, text=True)
        clock = re.search(r"^clock=(.*)", played.stdout, re.M)
        if played.returncode or not clock: raise SystemExit(f"no park '{name}' can be built:\n{played.stderr[-5000:]}")
        return clock[1]

    def draw(self, chance): return chance.choices(["new", *PARKS], [1, 1, 2, 2, 2])[0]

    def copy(self, name, folder, with_cloud):
        """What a game has that begins there: its saves, the cloud's copy, and the time."""
        folder.mkdir(parents=True)
        if name != "new": shutil.copytree(self._folder / name, folder / "park")
        if with_cloud: shutil.copytree(self._folder / "cloud", folder / "cloud")
        return self._clocks[name]
