"""One life of a restless player, and what it came to."""
import collections
import random
import re
import shutil
import subprocess

from restless.game import Game
from restless.habits import LANGUAGES, SIZES
from restless.parks import MOMENTS
from restless.player import RestlessPlayer

STEPS = 800
LONGEST_IDLE = 60  # steps, over a minute of the game


class Life:
    def __init__(self, program, parks, folder, seed):
        chance = random.Random(seed)
        self._program, self.seed, self.folder = program, seed, folder / str(seed)
        self.park = parks.draw(chance)
        self.steps, self.scenes, self.fault = 0, collections.Counter(), None
        shutil.rmtree(self.folder, ignore_errors=True)
        clock = parks.copy(self.park, self.folder / "start", with_cloud=chance.random() < .4)
        self._game = Game(program, self.folder, seed, clock)
        self._game.do(["watch covered", f"size {chance.choice(SIZES)}", f"save SLP_Lang {chance.choice(LANGUAGES)}",
                       f"clock +{chance.choice(MOMENTS)}", "wait 8"])

    def live(self):
        player = RestlessPlayer(self.seed)
        idle = 0  # steps in which there was nothing to tap
        while self.steps < STEPS and idle < LONGEST_IDLE and (seen := self._game.look()):
            idle = 0 if seen.things else idle + 1
            self.scenes[SCENES.get(seen.scene, "") or f"park {seen.park}"] += 1
            self._game.do(player.next(seen))
            self.steps += 1
        if not self._game.end(): self.fault = fault_in(self._game, self._program)
        elif idle == LONGEST_IDLE: self.fault = "nothing can be tapped any more", []
        elif self._game.covered: self.fault = "something can't be made out", self._game.covered
        return self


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
