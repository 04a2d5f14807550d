"""One life of a restless player, and what it came to."""
import collections
import random
import re
import shutil
import subprocess

from restless.game import Game
from restless.habits import LANGUAGES, SIZES
from restless.parks import MOMENTS, SLICE
from restless.player import RestlessPlayer
from restless.way_back import go_back

STEPS = 800
STRETCHES = [10, 20, 40, 80]  # steps until somebody wants to go on with the park
VISITS = [5, 10, 15, 20]      # likewise, of who only looks in; ten days and more of them make a life
HOURS_AWAY = [3, 8, 14, 24]   # between two of those
SECONDS_OF_PLAY = [0, 0, 20, 60, 240]  # at the beginning of one


class Life:
    def __init__(self, program, parks, folder, seed):
        self._chance = chance = random.Random(seed)
        self._program, self.seed, self.folder = program, seed, folder / str(seed)
        self.park = parks.start_of(seed)
        self.steps, self.fault = 0, None
        self.scenes, self.windows = collections.Counter(), collections.Counter()  # steps in each
        shutil.rmtree(self.folder, ignore_errors=True)
        clock = parks.copy(self.park, self.folder / "start", with_cloud=chance.random() < .4)
        self._game = Game(program, self.folder, seed, clock)
        self._size = f"size {chance.choice(SIZES)}"
        self._game.do(["watch covered", self._size, f"save SLP_Lang {chance.choice(LANGUAGES)}"])
        if self.park.startswith("before "):
            self._game.do(["wait 3", f"play {chance.randint(0, 2 * SLICE)}"])
        else:
            self._game.do([f"clock +{chance.choice(MOMENTS)}", "wait 8"])

    def live(self):
        only_looks_in = self._chance.random() < .3
        player = RestlessPlayer(self.seed, ["gifts", "rewards", "anything"] if only_looks_in else None)
        stretches, is_shut_in = VISITS if only_looks_in else STRETCHES, False
        while self.steps < STEPS and not is_shut_in and self._be_restless(player, self._chance.choice(stretches)):
            is_shut_in = not go_back(self._game)
            if only_looks_in and not is_shut_in: self._stay_away()
        if is_shut_in: self._game.do(["shot shut-in.png"])
        if not self._game.end(): self.fault = fault_in(self._game, self._program)
        elif is_shut_in: self.fault = "shut in", [self.folder / "shut-in.png"]
        elif stuck := [error for error in self.errors if error.startswith("the lesson ")]:
            self.fault = "a lesson came to a halt", stuck
        elif failed := [error for error in self.errors if " failed: " in error]:
            self.fault = "something failed", failed
        elif self._game.covered: self.fault = "something can't be made out", self._game.covered
        return self

    @property
    def errors(self):
        """What the game has logged, with how often; but that a purchase fails is the store's doing."""
        found = (re.fullmatch(r"[\d:]+ error (?!.*(?:Purchas|pending))(.*)", line) for line in self._game.said)
        return collections.Counter(line[1] for line in found if line)

    def _be_restless(self, player, steps):
        """False once the game is over."""
        for _ in range(steps):
            if not (seen := self._game.look()): return False
            self.scenes[SCENES.get(seen.scene, "") or f"park {seen.park}"] += 1
            lines = player.next(seen)
            self._game.do(lines)
            self._size = next((line for line in lines if line.startswith("size ")), self._size)
            self.windows[" x ".join(self._size.split()[1:3])] += 1
            self.steps += 1
        return True

    def _stay_away(self):
        self._game.do([self._chance.choice(["quit", "kill"]), f"clock +{self._chance.choice(HOURS_AWAY)}h", "start",
                       "wait 5", f"play {self._chance.choice(SECONDS_OF_PLAY)}"])


SCENES = {"Meta": "Wharf Street", "Event": "Sweet Bay", "": "between scenes"}


def fault_in(game, program):
    """In short what went wrong, and where: the game's own functions, the innermost first."""
    said = "\n".join(game.said[-3000:])
    reports = re.findall(r"runtime error: .*|ERROR: AddressSanitizer: [\w-]+|terminate called.*|script:\d+: .*", said)
    what = "hangs" if game.hung else reports[0] if reports else "ended without a word"
    return what, places_in(program, re.findall(r"^ +#\d+ 0x\w+ .*\+(0x\w+)\)", said, re.M))


def places_in(program, addresses):
    symbolizer = shutil.which("llvm-symbolizer") or shutil.which("llvm-symbolizer-19")
    if not addresses or not symbolizer: return []
    named = subprocess.run([symbolizer, f"--obj={program}", "--output-style=GNU", "--pretty-print", *addresses],
                           capture_output=True, text=True).stdout
    places = re.findall(r"(\S.*) at \S*?(src/\S+:\d+)", named)
    return [f"{place} {name[:90]}" for name, place in places if "/engine/" not in place and "/app/" not in place][:5]
