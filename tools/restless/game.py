"""The game as a process that plays a script line by line, and what became of it."""
import collections
import os
import pathlib
import re
import select
import shlex
import shutil
import signal
import subprocess

LONGEST_STEP = 180  # seconds; what takes longer never ends
ON_SCREEN = r"(?:0\.\d+|1\.000)"
SIGHT = re.compile(rf"(button|thing) (\S.*?)(?:#\d+)? ({ON_SCREEN} {ON_SCREEN})( off)?(?: |$)")
Thing = collections.namedtuple("Thing", "name place is_button")


Seen = collections.namedtuple("Seen", "things resting windows scene park")  # `resting` can't be tapped now


class Game:
    """Goes on with what lies in `start`. Its script can be played again, as the first line of that says."""

    def __init__(self, program, folder, seed, clock):
        shutil.copytree(folder / "start", folder / "now")
        command = [str(program), "--profile", "now/park", "--seed", str(seed), "--clock", clock]
        if (folder / "now/cloud").exists(): command += ["--cloud", "now/cloud"]
        self._lines = open(folder / "script.play", "w")
        self._lines.write(f"# rm -r now; cp -r start now; {shlex.join(command)} script.play\n")
        told = dict(os.environ, ASAN_OPTIONS="detect_leaks=0:handle_abort=1", UBSAN_OPTIONS="print_stacktrace=1")
        self._process = subprocess.Popen([*command, "-"], stdin=subprocess.PIPE, stdout=subprocess.PIPE,
                                         stderr=subprocess.STDOUT, env=told, cwd=folder)
        self._unread = b""
        self._sights = []  # since the last look: whether it rests, and what it is
        self.said, self.covered, self.hung = [], [], False

    def do(self, lines):
        text = "".join(line + "\n" for line in lines)
        self._lines.write(text)
        self._lines.flush()
        try:
            self._process.stdin.write(text.encode())
            self._process.stdin.flush()
        except BrokenPipeError:
            pass  # it is over, as the next answer will show

    def ask(self, *questions):
        """The answers in their order. Nothing once the game is over."""
        self.do([f"print {' '.join(questions)}"])
        answers = [self._answer(f"{question}=") for question in questions]
        return None if None in answers else answers

    def look(self):
        """Nothing once the game is over."""
        self.do(["look"])
        answers = self.ask("windows", "scene", "park")
        sights, self._sights = self._sights, []
        if not answers: return None
        things, resting = ([thing for rests, thing in sights if rests == wanted] for wanted in (False, True))
        return Seen(things, resting, answers[0].split(","), *answers[1:])

    def note(self, what): self._lines.write(f"# {what}\n")

    def end(self):
        """Closes it as a player would, and tells whether it ended well."""
        self._process.stdin.close()
        self._answer("nothing more")
        self._lines.close()
        return self._process.wait() == 0 and not self.hung

    def _answer(self, beginning):
        while (line := self._read()) is not None:
            if line.startswith(beginning): return line[len(beginning):]
            if found := SIGHT.match(line):
                self._sights.append((bool(found[4]), Thing(found[2], found[3], found[1] == "button")))
            elif not line.startswith(("text ", "button ", "thing ")):
                self.said.append(line)
        return None

    def _read(self):
        while b"\n" not in self._unread:
            if not select.select([self._process.stdout], [], [], LONGEST_STEP)[0]: self._interrupt()
            some = os.read(self._process.stdout.fileno(), 1 << 16)
            if not some: return None
            self._unread += some
        line, self._unread = self._unread.split(b"\n", 1)
        line = line.decode(errors="replace")
        if line.startswith("covered: "):
            self.covered.append(line[9:])
            self.note(line)
        return line

    def _interrupt(self):
        """Where does it hang? The sanitizers tell that of a game which is aborted."""
        self.hung = True
        children = pathlib.Path(f"/proc/{self._process.pid}/task/{self._process.pid}/children").read_text().split()
        for game in map(int, children): os.kill(game, signal.SIGABRT)
