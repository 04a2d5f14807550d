/*
 * Turns one line of text into something done to the running game. The first word picks a function
 * from a table filled at construction, and the rest of the line is left for that function to read.
 * Commands that take time move the game on themselves, through one shared step function that also
 * takes the pictures of `film` and `watch`. Places are shares of the screen from 0 to 1, and names
 * are looked up among what can be seen at that moment. Answers go to a stream, while a command
 * that can't be done throws.
 */
#include "app/script/ScriptPlayer.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/script/Answers.h"
#include "core/script/IScriptActions.h"
#include "park/screen/GameScreen.h"
#include "platform/links/AppLinks.h"
#include "platform/remote/LocalRemoteConfig.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/screen/StackButton.h"

namespace {
// Counted in steps and not by the machine's clock, so it is 60 s of the game's time however fast
// the steps follow each other. Ask and Play both give up after it.
constexpr int LongestOpening = 60 * Clock::StepsPerSecond; // of a park: nobody waits for it any longer
// Keeps the products with StepsPerSecond far inside a long long: at 60 steps a second this is 6e10
// steps.
constexpr double MostSeconds = 1e9;                        // seconds
// The message in SetSize spells this number out, so change both together.
constexpr double MostPixels = 16384;                       // in a row: no device draws more
constexpr double LastFinger = 9;

// For `0.5 0.8` the list has two numbers, for an empty text none. Callers tell by the count
// whether they were given numbers at all, and PlaceOf takes an empty list for a name.
std::vector<double> Numbers(const std::string& text) {
    std::istringstream words(text);
    std::vector<double> numbers;
    for (double number = 0; words >> number;) numbers.push_back(number);
    // The loop ends by a failed read, either at the end of the text or at a word such as the x in
    // `1 2 x`. There it stops short of the end, and the numbers before it are dropped too.
    if (!words.eof()) numbers.clear(); // one of them was none
    return numbers;
}

// Asks for what is allowed and not for what is forbidden, so a value that compares false with
// everything is refused as well. 0 passes, and makes Pass do no step.
double AsSeconds(double number) {
    if (number >= 0 && number <= MostSeconds) return number;
    throw std::invalid_argument(fmt::format("seconds go from 0 to {}, not {}", MostSeconds, number));
}

// Takes exactly one number, so `wait` alone and `wait 1 2` are both refused before time passes.
double ReadSeconds(const std::string& text) {
    const std::vector<double> numbers = Numbers(text);
    if (numbers.size() != 1) throw std::invalid_argument("'" + text + "' is no number of seconds");
    return AsSeconds(numbers[0]);
}

// Cuts off the first word.
std::string Word(std::string& text) {
    const auto begin = text.find_first_not_of(" \t");
    if (begin == text.npos) return std::exchange(text, "");
    // After the last word there is no blank to find and the search gives npos; the smaller of the
    // two is then the end of the text.
    const auto end = std::min(text.find_first_of(" \t", begin), text.size());
    const std::string word = text.substr(begin, end - begin);
    // The blanks between go too, so that callers can compare the rest with `on` or `park` as it
    // stands. `900 on` gives `900` and leaves `on`; a rest without another word becomes empty.
    const auto next = text.find_first_not_of(" \t", end);
    text = next == text.npos ? "" : text.substr(next);
    return word;
}

// Cuts the finger off the text and leaves the place behind it for PlaceOf.
int ReadFinger(std::string& text) {
    const std::vector<double> number = Numbers(Word(text));
    // The range is checked while the number is still a double, because casting one that doesn't
    // fit into an int is undefined.
    if (number.size() != 1 || number[0] < 0 || number[0] > LastFinger)
        throw std::invalid_argument("which finger, 0 to 9?");
    return static_cast<int>(number[0]);
}

// What stays in `text` is the value, with the blanks inside it. The value may be empty, the key
// may not.
std::string Key(std::string& text) {
    const std::string key = Word(text);
    if (key.empty()) throw std::invalid_argument("a value of the saves or the remote table needs KEY VALUE");
    return key;
}
} // namespace

// Kept by hand beside the table of commands, so a new command needs a line here too. `quit`,
// `kill` and `start` are listed without being in that table: they have to be dealt with before a
// line comes to Do, which would call them unknown.
const char* ScriptPlayer::Help() {
    return R"(One command a line; # begins a comment. Places go from 0 0, the lower left corner, to 1 1.
  look                          what can be seen and used: front first, then from top to bottom
  tap NAME | X Y                hold NAME 2        drag X Y X Y SECONDS      pinch 0.5 0.8      type TEXT
  press 1 NAME | X Y            puts down a second finger, while the first, 0, does the above; nothing answers
  move 1 X Y        lift 1      before time passes: `wait 0.05`
  wheel X Y -3                  turns the mouse's wheel there, by notches; towards the player is negative
  wait 12.5                     lets seconds pass, as fast as the machine allows
  play 900 [on]                 the same, while a sensible player builds the park; `on`, and goes on to the next one
  until money >= 3880 600       waits until it holds, at most 600 seconds
  print money price(Slide)      name=value, a line each; `print` alone lists what can be asked
  shot FILE.png [park]          the picture of this moment; `park`, without texts and buttons
  film 60 FOLDER                from now on one every 60 seconds: 1.png, 2.png ...
  watch FOLDER                  from now on names texts and buttons that something lies over, with pictures
  size 1080 2400 [LEFT TOP RIGHT BOTTOM]     the screen and its safe margins
  clock +10h                    moves the wall clock
  pause   resume   quit   kill   start       the life of the application; kill ends it as a crash would
  link TEXT                     the player follows a link into the game, and starts it where it isn't running
  do AddTicket 5                an action of the developer menu; `do` alone lists them
  save KEY VALUE                a saved value, written before the next start
  remote KEY VALUE              a value of the remote table, from the next start on
  random RULE 0.1 0.9           the next draws of a rule
  service NAME STATE            consent, ads, analytics, remote, attribution, store, cloud, network or browser
                                is ready, late 3, fail, silent or empty; a store can also defer
)";
}

// `save` and `remote` aren't among them, though they too are meant for a coming start. A new
// command of this kind has to be added here by name, as nothing in the table marks it.
bool ScriptPlayer::IsAboutTheDevice(const std::string& command) {
    return command == "clock" || command == "random" || command == "service" || command == "size" || command == "watch";
}

// The functions made here and in the three Add methods hold `this`, so the object has to stay
// where it was built.
ScriptPlayer::ScriptPlayer(Game& game, std::ostream& answers, std::function<void()> step, Shooting shoot)
    : _game(game),
      _answers(answers),
      _step([this, step = std::move(step)] {
          // The game moves first, so that the pictures show what this step led to. Whatever lets
          // time pass has to call _step and not the bare `step`, or film and watch would miss
          // those steps.
          step();
          Film();
          Watch();
      }),
      _shoot(std::move(shoot)),
      _finger(game.process.screen, game.process.touches, [this](double seconds) { Pass(seconds); }) {
    AddObserving();
    AddTouching();
    AddDevice();
}

// Stands here because the header only declares SensiblePlayer, and deleting it through _buyer
// needs the whole type.
ScriptPlayer::~ScriptPlayer() = default;

void ScriptPlayer::AddObserving() {
    _commands["look"] = [this](const std::string&) { Look(); };
    _commands["print"] = [this](const std::string& questions) { Print(questions); };
    _commands["wait"] = [this](const std::string& seconds) { Pass(ReadSeconds(seconds)); };
    // Takes its text by value, as do the others that cut words off: the table hands it over as
    // const.
    _commands["play"] = [this](std::string seconds) {
        const double span = ReadSeconds(Word(seconds));
        // Checked before Play begins, so a mistyped `on` costs no time of the game.
        if (!seconds.empty() && seconds != "on") throw std::invalid_argument("play needs seconds, and perhaps `on`");
        Play(span, !seconds.empty());
    };
    _commands["until"] = [this](const std::string& condition) { Until(condition); };

    _commands["shot"] = [this](std::string rest) {
        const std::string file = Word(rest);
        if (!rest.empty() && rest != "park") throw std::invalid_argument("shot needs a file, and perhaps `park`");
        // The second argument asks for texts and buttons, so it is true just when `park` was left
        // out.
        _shoot(file, rest.empty());
    };
    _commands["film"] = [this](std::string folder) {
        // `film 60 FOLDER` gives 3600 steps at 60 a second. A span that rounds to 0 steps means no
        // film, as Film takes it.
        _filmStep = std::llround(ReadSeconds(Word(folder)) * Clock::StepsPerSecond);
        _filmFolder = folder;
        // Counting begins anew, so the first picture comes a whole span from now and is 1.png
        // again, also after an earlier film.
        _filmedSteps = 0;
        std::filesystem::create_directories(_filmFolder);
    };
    _commands["watch"] = [this](const std::string& folder) {
        Container& made = _game.process.container;
        // Watch asks whether this is filled, so looking begins with this line. A second `watch`
        // replaces the first, together with its folder.
        _coveredSights.emplace(made.Get<Interface>(), made.Get<WidgetArt>(), _game.process.screen);
        _watchFolder = folder;
        std::filesystem::create_directories(_watchFolder);
    };
}

void ScriptPlayer::AddTouching() {
    // PlaceOf can itself tap and let half a second pass, when the button first has to be fetched
    // out of a tray.
    _commands["tap"] = [this](const std::string& what) { _finger.Tap(PlaceOf(what)); };
    _commands["hold"] = [this](const std::string& whatAndSeconds) {
        // Split at the last blank, because what comes before may have blanks of its own: `hold 0.5
        // 0.5 2` is the place `0.5 0.5` for 2 seconds.
        const auto last = whatAndSeconds.find_last_of(" \t");
        if (last == whatAndSeconds.npos) throw std::invalid_argument("hold needs a name or place, and seconds");
        _finger.Hold(PlaceOf(whatAndSeconds.substr(0, last)), ReadSeconds(whatAndSeconds.substr(last + 1)));
    };
    _commands["drag"] = [this](const std::string& numbers) {
        const std::vector<double> n = Numbers(numbers);
        if (n.size() != 5) throw std::invalid_argument("drag needs X Y X Y SECONDS");
        _finger.Drag({n[0], n[1]}, {n[2], n[3]}, AsSeconds(n[4]));
    };
    _commands["pinch"] = [this](const std::string& numbers) {
        const std::vector<double> n = Numbers(numbers);
        if (n.size() != 2) throw std::invalid_argument("pinch needs two distances");
        _finger.Pinch(static_cast<float>(n[0]), static_cast<float>(n[1]));
    };
    _commands["press"] = [this](std::string what) {
        // A statement of its own, since ReadFinger shortens the text that PlaceOf then reads. As
        // two arguments of one call their order would be open.
        const int finger = ReadFinger(what);
        _finger.Press(finger, PlaceOf(what));
    };
    _commands["move"] = [this](std::string what) {
        const int finger = ReadFinger(what);
        _finger.Move(finger, PlaceOf(what));
    };
    _commands["lift"] = [this](std::string what) { _finger.Lift(ReadFinger(what)); };
    _commands["wheel"] = [this](const std::string& numbers) {
        const std::vector<double> n = Numbers(numbers);
        if (n.size() != 3) throw std::invalid_argument("wheel needs X Y NOTCHES");
        _finger.Wheel({n[0], n[1]}, static_cast<float>(n[2]));
    };
    _commands["type"] = [this](const std::string& text) {
        _game.process.application.Typed.Raise(text);
        // One step, so that the game has moved on with the text before the next line comes.
        _step();
    };
}

void ScriptPlayer::AddDevice() {
    // Opens nothing: whether the link counts as shown is up to the state of the `browser` service.
    // It holds the services and not `this`, because the handler stays with the application and may
    // outlive this object.
    _game.process.application.showLink = [&services = _game.process.services](const std::string&) {
        return services.IsThere("browser");
    };
    _commands["size"] = [this](const std::string& numbers) { SetSize(numbers); };
    _commands["clock"] = [this](const std::string& span) { _game.process.clock.Shift(ReadSpan(span)); };
    _commands["random"] = [this](std::string draws) {
        const std::string rule = Word(draws);
        const std::vector<double> numbers = Numbers(draws);
        if (numbers.empty()) throw std::invalid_argument("random needs a rule and its next draws");
        _game.process.random.Script(rule, {numbers.begin(), numbers.end()});
    };
    _commands["service"] = [this](std::string state) {
        const std::string service = Word(state);
        // The state is passed on whole, as it can be of two words, like `late 3`.
        _game.process.services.Set(service, state);
    };
    _commands["save"] = [this](std::string value) { // comes before the game begins and reads its saves
        const std::string key = Key(value);
        SaveStore store(_game.Profile());
        // The type comes from the key and not from the script, so the text is saved as what
        // belongs to that key.
        PrefsManager(store).PopulatePrefValues(key, PrefKeys::TypeOf(key), value);
    };
    _commands["remote"] = [this](std::string value) {
        const std::string key = Key(value);
        LocalRemoteConfig(_game.Profile(), _game.process.services).SetOnServer(key, value);
    };
    _commands["do"] = [this](std::string value) {
        Container& container = _game.process.container;
        // Asked first, so that a program without the developer menu answers with a plain message.
        if (!container.Has<IScriptActions>()) throw std::runtime_error("this program has no actions for developers");
        const std::string action = Word(value);
        if (action.empty())
            _answers << container.Get<IScriptActions>().All();
        else
            container.Get<IScriptActions>().Do(action, value);
    };
    _commands["link"] = [this](const std::string& link) { _game.process.container.Get<AppLinks>().Open(link); };
    _commands["pause"] = [this](const std::string&) { _game.Pause(); };
    _commands["resume"] = [this](const std::string&) { _game.Resume(); };
}

// Blank lines and comments have to be gone by now: an empty name or a `#` is looked up like any
// other and is unknown. What a command throws goes on to the caller.
void ScriptPlayer::Do(const std::string& line) {
    std::string rest = line;
    const std::string name = Word(rest);
    const auto command = _commands.find(name);
    if (command == _commands.end()) throw std::invalid_argument("unknown command '" + name + "'");
    command->second(rest);
}

void ScriptPlayer::Print(std::string questions) {
    if (questions.empty())
        for (const std::string& name : Answers::Names()) _answers << name << '\n';
    while (!questions.empty()) {
        const std::string question = Word(questions);
        // Asked before anything is written, so a question that fails leaves no half line. Ask may
        // let time pass, so the answers of one line need not be of the same moment.
        const std::string answer = Ask(question);
        _answers << question << '=' << answer << '\n';
    }
}

std::string ScriptPlayer::Ask(const std::string& question) {
    for (int i = 0; i < LongestOpening && !_game.IsOver(); ++i) {
        // Comes before the step, so a question that can be answered at once costs no time.
        if (const auto answer = Answers::Ask(_game.process.scenes, question)) return *answer;
        _step();
    }
    throw std::runtime_error("only a running park knows " + question + ", and none opens");
}

void ScriptPlayer::Film() {
    // The test for 0 has to come first, as it guards the division. At 3600 steps a picture, step
    // 7200 is the next to pass and makes 2.png.
    if (_filmStep == 0 || ++_filmedSteps % _filmStep != 0) return;
    _shoot((_filmFolder / (std::to_string(_filmedSteps / _filmStep) + ".png")).string(), true);
}

void ScriptPlayer::Watch() {
    // Looks once a second of the game's clock, at steps that divide evenly by StepsPerSecond.
    if (!_coveredSights || _game.process.clock.Steps() % Clock::StepsPerSecond != 0) return;
    const std::vector<std::string> covered = _coveredSights->Look();
    if (covered.empty()) return;
    std::filesystem::path picture;
    // Takes the first number that is still free, so older pictures stay: beside 1.png and 2.png
    // the new one is 3.png. The empty path lets the loop run at least once.
    for (int number = 1; picture.empty() || exists(picture); ++number)
        picture = _watchFolder / (std::to_string(number) + ".png");
    _shoot(picture.string(), true);
    // All names found at this moment share the one picture.
    for (const std::string& name : covered) _answers << "covered: " << name << ": " << picture.string() << '\n';
}

void ScriptPlayer::Pass(double seconds) {
    // Rounds to the nearest step: at 60 a second 0.05 s is 3 steps, and 0.005 s is none. A game
    // that ends meanwhile ends the wait without an error.
    const auto steps = std::llround(seconds * Clock::StepsPerSecond);
    for (long long i = 0; i < steps && !_game.IsOver(); ++i) _step();
}

void ScriptPlayer::Play(double seconds, bool goesOn) {
    const auto steps = std::llround(seconds * Clock::StepsPerSecond);
    int waited = 0;
    // `i` moves on only at the end of a turn that had a player. Steps spent on an opening park go
    // to `waited`, so they aren't taken off the seconds asked for.
    for (long long i = 0; i < steps && !_game.IsOver();) {
        // The player outlives this call, so a second `play` goes on with him. He is replaced when
        // his park has gone or when `on` was given differently.
        if (_parkToken.IsCancelled() || _goesOn != goesOn) _buyer.reset(); // another takes its place
        _goesOn = goesOn;
        const Scene* park = _buyer ? nullptr : SensiblePlayer::FindPark(_game);
        if (park) {
            _buyer = std::make_unique<SensiblePlayer>(_game, SensiblePlayer::Habits{.goesOn = goesOn});
            _parkToken = park->life.Token();
        }
        _step();
        if (!_buyer) { // it still opens
            if (++waited == LongestOpening) throw std::runtime_error("there is no park to play in: none opens");
            continue;
        }
        // Each park that opens gets the whole LongestOpening for itself.
        waited = 0;
        // Asked again, since the step just done may have ended the park that he plays in.
        if (!_parkToken.IsCancelled()) _buyer->Step();
        ++i;
    }
}

void ScriptPlayer::Until(const std::string& condition) {
    std::string rest = condition;
    const std::string question = Word(rest), relation = Word(rest), wanted = Word(rest);
    // Without a limit it is 60 seconds.
    const double limit = rest.empty() ? 60 : ReadSeconds(rest);
    const auto steps = std::llround(limit * Clock::StepsPerSecond);
    const auto holds = [&] { // nobody may know the answer yet: the park still opens
        const auto value = Answers::Ask(_game.process.scenes, question);
        return value && Holds(*value, relation, wanted);
    };
    for (long long i = 0; !holds(); ++i) {
        // Reached only when the condition doesn't hold, so it is tested once more after the last
        // step, and a limit of 0 still tests it once.
        if (i == steps || _game.IsOver()) {
            // Written before throwing, so that the script's reader sees how far the value came; it
            // stays empty where nobody knows it.
            _answers << question << '=' << Answers::Ask(_game.process.scenes, question).value_or("") << '\n';
            throw std::runtime_error("not so within " + Answers::Text(limit) + " s");
        }
        _step();
    }
}

bool ScriptPlayer::Holds(const std::string& value, const std::string& relation, const std::string& wanted) {
    const std::vector<double> left = Numbers(value), right = Numbers(wanted);
    // Only when both sides are one number each are they compared as numbers, so 5 equals 5.0.
    // Otherwise == and != compare the texts letter by letter.
    const bool areNumbers = left.size() == 1 && right.size() == 1;
    if (relation == "==") return areNumbers ? left == right : value == wanted;
    if (relation == "!=") return areNumbers ? left != right : value != wanted;
    if (relation != "<" && relation != "<=" && relation != ">" && relation != ">=")
        throw std::invalid_argument("until needs a value, one of == != < <= > >=, and what to compare it with");
    if (!areNumbers) throw std::invalid_argument("'" + value + "' is no number, and " + relation + " needs some");
    // Both lists have one number here, so comparing the lists compares the numbers.
    if (relation == "<") return left < right;
    if (relation == "<=") return left <= right;
    return relation == ">" ? left > right : left >= right;
}

void ScriptPlayer::Look() {
    // Picked by the number of the sight's kind, so the order has to be that of the enum.
    static constexpr const char* Kinds[] = {"text", "button", "thing"};
    for (const Sights::Named& sight : _game.process.sights.Look()) {
        // The same measure that `tap` takes, so a printed place can be copied into the next line.
        const Vec2 place = sight.place / _game.process.screen.Size.Get();
        std::ostringstream line;
        line << Kinds[static_cast<int>(sight.kind)] << ' ' << sight.name << std::fixed << std::setprecision(3) << ' '
             << place.x << ' ' << place.y;
        if (!sight.isUsable) line << " off";
        if (!sight.text.empty()) line << ' ' << std::quoted(sight.text);
        _answers << line.str() << '\n';
    }
}

// Buttons that share a place of the main screen are chosen from its tray.
void ScriptPlayer::LayOut(const std::string& button) {
    Scene* park = SensiblePlayer::FindPark(_game);
    const MUI* ui = park ? park->Root().FindBelow<MUI>() : nullptr;
    const StackButton* place = ui ? ui->GetWindow<GameScreen>().SharedPlaceOf(button) : nullptr;
    const std::vector<Sights::Named> seen = _game.process.sights.Look();
    // With no park, no interface or no shared place there is nothing to open, and a tap would
    // close or change something if the button is already in sight.
    if (!place || std::ranges::any_of(seen, [&](const auto& sight) { return sight.name == button; })) return;
    // Goes through PlaceOf and so through LayOut again, now for the shared place's own name. That
    // ends as soon as the name is in sight or shares no place itself.
    _finger.Tap(PlaceOf(place->Owner().name));
    // Time for the tray to open, before PlaceOf looks for the button in it.
    Pass(0.5);
}

Vec2 ScriptPlayer::PlaceOf(const std::string& what) {
    const std::vector<double> numbers = Numbers(what);
    if (numbers.empty()) LayOut(what);
    // Two numbers are the place itself. Any other count is looked up as a name, and its pixels are
    // divided by the screen's size. Both ways then pass the same check, which lets the edges 0 and
    // 1 through.
    const Vec2 place = numbers.size() == 2 ? Vec2(numbers[0], numbers[1])
                                           : _game.process.sights.PlaceOf(what) / _game.process.screen.Size.Get();
    if (place.x < 0 || place.x > 1 || place.y < 0 || place.y > 1)
        throw std::runtime_error("'" + what + "' is off the screen");
    return place;
}

void ScriptPlayer::SetSize(const std::string& numbers) {
    const std::vector<double> n = Numbers(numbers);
    // The count is tested first, as n[0] and n[1] exist only after it.
    if ((n.size() != 2 && n.size() != 6) || n[0] < 1 || n[1] < 1 || std::max(n[0], n[1]) > MostPixels)
        throw std::invalid_argument("size needs WIDTH HEIGHT [LEFT TOP RIGHT BOTTOM], at most 16384 pixels wide");
    Screen::Margins margins;
    if (n.size() == 6)
        margins = {static_cast<float>(n[2]), static_cast<float>(n[3]), static_cast<float>(n[4]),
                   static_cast<float>(n[5])};
    // Without the last four numbers the margins go back to their defaults, whatever an earlier
    // `size` set. They come before the size, so that whatever answers to the new size finds the
    // margins that belong to it.
    _game.process.screen.Safe.Set(margins);
    _game.process.screen.Size.Set({n[0], n[1]});
}
