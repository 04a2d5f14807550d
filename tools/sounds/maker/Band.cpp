/*
 * Turns tables of notes into recordings, sample by sample. Both ways to play read the text of
 * their parts into pitches and times, and mix in waves that are made once for each shape and pitch
 * and then kept. The mix then goes through a room and is scaled to a wanted loudness. A song wraps
 * round at its end so that it can be looped, while an effect is cut off where it is no longer
 * heard.
 */
#include "sounds/maker/Band.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <sstream>
#include <stdexcept>

#include "sounds/maker/Room.h"

namespace {
constexpr double Rate = Recording::Rate;

double SineOf(double turns) { // for -0.5 to 0.5
    // Folds the turn into the quarter on either side of zero, where the series needs few terms:
    // 0.4 turns has the same sine as 0.1.
    if (turns > 0.25) turns = 0.5 - turns;
    if (turns < -0.25) turns = -0.5 - turns;
    const double x = turns * 6.283185307179586;
    double term = x, sum = x;
    // Each term comes from the one before: n = 2 makes -x^3/6, n = 4 makes x^5/120, and so on up
    // to x^15.
    for (int n = 2; n < 16; n += 2) sum += term *= -x * x / (n * (n + 1));
    return sum;
}
// Looks the sine up in a table and draws a straight line between neighbours. The table has one
// entry more than it has steps, so index + 1 is still inside it at the last step. Needs turns of
// zero or more.
double Sine(double turns) {
    static constexpr int Steps = 4096;
    static const std::array<double, Steps + 1> table = [] {
        std::array<double, Steps + 1> made{};
        for (int i = 0; i <= Steps; ++i) {
            const double at = static_cast<double>(i) / Steps;
            made[static_cast<std::size_t>(i)] = SineOf(at > 0.5 ? at - 1 : at);
        }
        return made;
    }();
    // Only the fraction of a turn counts: 3.25 turns lead to place 1024 of 4096.
    const double place = (turns - static_cast<double>(static_cast<long>(turns))) * Steps;
    const auto index = static_cast<std::size_t>(place);
    return table[index] + (table[index + 1] - table[index]) * (place - static_cast<double>(index));
}

double Interval(double semitones) {
    static constexpr double Semitone = 1.0594630943592953;
    const int whole = static_cast<int>(semitones);
    double ratio = 1;
    for (int i = 0; i < std::abs(whole); ++i) ratio *= Semitone;
    if (whole < 0) ratio = 1 / ratio;
    return ratio * (1 + (semitones - whole) * (Semitone - 1));
}
double Frequency(int pitch) { return 440 * Interval(pitch - 69); }

double FadeOver(double seconds) { // what is left after a sample of what is inaudible after so long
    // Multiplied in at each sample, the result comes to about e^-6.9, a thousandth, after the
    // given seconds. The return line is the start of the series for e^-x, which is close enough
    // for so small an x.
    const double x = 6.9 / (seconds * Rate);
    return 1 - x + x * x / 2;
}

// Empty pieces are dropped, so several spaces in a row, or a separator at either end, add no word.
std::vector<std::string> Words(const std::string& text, char separator = ' ') {
    std::vector<std::string> words;
    std::istringstream from(text);
    for (std::string word; std::getline(from, word, separator);)
        if (!word.empty()) words.push_back(word);
    return words;
}

// Sets length to the characters used, so that the caller can read on behind them: the octave in
// PitchOf, the kind of chord in ChordTones. "Cb" gives -1 and "B#" gives 12, outside the octave,
// and both callers allow for it.
int SemitoneOf(const std::string& name, std::size_t& length) { // "C", "F#", "Bb" within the octave
    static constexpr std::array<int, 7> Letters{9, 11, 0, 2, 4, 5, 7};
    if (name.empty() || name[0] < 'A' || name[0] > 'G') throw std::runtime_error("no note '" + name + "'");
    length = 1;
    int tone = Letters[static_cast<std::size_t>(name[0] - 'A')];
    if (name.size() > 1 && (name[1] == '#' || name[1] == 'b')) {
        tone += name[1] == '#' ? 1 : -1;
        length = 2;
    }
    return tone;
}
int PitchOf(const std::string& name) { // "C4" is 60
    std::size_t length = 0;
    const int tone = SemitoneOf(name, length);
    // "Bb3" is 10 + 12 * 4 = 58. Without a number behind the note, stoi throws.
    return tone + 12 * (std::stoi(name.substr(length)) + 1);
}

// Pitches from its root upwards, the root in the octave above `low`.
std::vector<int> ChordTones(const std::string& chord, int low) {
    static const std::map<std::string, std::vector<int>> Kinds{
        {"", {0, 4, 7}},         {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}},    {"m7", {0, 3, 7, 10}},
        {"maj7", {0, 4, 7, 11}}, {"6", {0, 4, 7, 9}}, {"add9", {0, 4, 7, 14}}, {"sus4", {0, 5, 7}}};
    std::size_t length = 0;
    // The root lands from low to low + 11. For "C" above 52 it is (0 - 4 + 12) % 12 = 8 higher, at
    // 60. The added 12 keeps the remainder from being negative.
    const int root = low + (SemitoneOf(chord, length) - low % 12 + 12) % 12;
    // A bare note is a major chord. A kind that is not in the table makes at() throw.
    std::vector<int> tones = Kinds.at(chord.substr(length));
    for (int& tone : tones) tone += root;
    return tones;
}
} // namespace

const Band::Sound& Band::Note(const std::string& name, int pitch) {
    // Creates an empty entry if there is none. Empty means not yet made, and a filled one is
    // returned as it is.
    Sound& sound = _notes[{name, pitch}];
    if (!sound.empty()) return sound;
    const auto found = _shapes.find(name);
    if (found == _shapes.end()) throw std::runtime_error("no shape '" + name + "'");
    const Shape& shape = found->second;
    // At least one sample, because the fade-in below divides by it.
    const double attack = std::max(1., static_cast<double>(shape.attack) * Rate);
    double longest = shape.noise > 0 ? static_cast<double>(shape.noiseRing) : 0;
    for (const Overtone& overtone : shape.overtones) longest = std::max(longest, static_cast<double>(overtone.ring));
    sound.resize(static_cast<std::size_t>(longest * Rate + attack));

    static constexpr double Highest = 9000; // Hz; above it only hurts
    for (const Overtone& overtone : shape.overtones) {
        const double frequency = Frequency(pitch) * static_cast<double>(overtone.ratio);
        if (frequency > Highest) continue;
        const double fade = FadeOver(static_cast<double>(overtone.ring));
        // The pitch starts bendFrom semitones away and slides evenly to its own over bendTime.
        // From 12 semitones it starts at twice the frequency and is at one and a half times
        // halfway through.
        const double bend = Interval(static_cast<double>(shape.bendFrom)) - 1;
        const double bendLength = static_cast<double>(shape.bendTime) * Rate;
        double turns = 0, level = static_cast<double>(overtone.level);
        for (std::size_t i = 0; i < sound.size(); ++i, level *= fade) {
            sound[i] += static_cast<float>(Sine(turns) * level);
            // Asking for a bend of 0 first avoids dividing 0 by 0 at the first sample when
            // bendTime is 0 as well.
            const double bent = bend == 0 ? 0 : bend * std::max(0., 1 - static_cast<double>(i) / bendLength);
            // The turns are added up instead of computed from the time, so the wave has no jump
            // while its frequency changes.
            turns += frequency / Rate * (1 + bent);
        }
    }
    if (shape.noise > 0) {
        // How far a simple low-pass filter moves towards its input in one sample. Above 1 it would
        // overshoot, hence the limit.
        const auto share = [](float hertz) { return std::min(1., 6.283 * static_cast<double>(hertz) / Rate); };
        const double fade = FadeOver(static_cast<double>(shape.noiseRing));
        double level = static_cast<double>(shape.noise), first = 0, second = 0, lows = 0;
        // Starts from the same number for each note, so a shape's noise is the same in every run.
        std::uint32_t chance = 12345;
        for (float& sample : sound) {
            chance = chance * 1664525 + 1013904223;
            const double white = static_cast<double>(chance >> 8) / 8388608 - 1;
            // Two filters in a row take away what lies above noiseTop. A third follows what lies
            // below noiseLow, which is then subtracted, so the band between them remains.
            first += (white - first) * share(shape.noiseTop);
            second += (first - second) * share(shape.noiseTop);
            lows += (second - lows) * share(shape.noiseLow);
            sample += static_cast<float>((second - lows) * level);
            level *= fade;
        }
    }
    // Ten milliseconds of fading out. The first and the last sample become 0, so a note neither
    // starts nor ends with a click.
    const double end = Rate * 0.01;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const double in = std::min(1., static_cast<double>(i) / attack);
        const double out = std::min(1., static_cast<double>(sound.size() - 1 - i) / end);
        sound[i] *= static_cast<float>(in * in * (3 - 2 * in) * out);
    }
    return sound;
}

// From -1 to just under 1. Each call moves _hands on, so the order in which notes are added
// decides how loose each one is.
double Band::Loose() {
    _hands = _hands * 1664525 + 1013904223;
    return static_cast<double>(_hands >> 8) / 8388608 - 1;
}

void Band::Add(Recording& to, const Part& part, int pitch, double seconds, bool isExact) {
    const Sound& note = Note(part.shape, pitch);
    const double level = static_cast<double>(part.level) * (isExact ? 1 : 1 + 0.12 * Loose());
    // Up to 6 ms late but never early, so a note at 0 seconds does not get a negative place.
    const double late = isExact ? 0 : 0.003 * (1 + Loose());
    auto at = static_cast<std::size_t>((seconds + late) * Rate) % to.Length();
    // A side of 0 leaves both at full level, and 0.5 halves the left and keeps the right whole.
    // Sides go from -1 to 1.
    const auto left = static_cast<float>(level * std::min(1., 1 - static_cast<double>(part.side)));
    const auto right = static_cast<float>(level * std::min(1., 1 + static_cast<double>(part.side)));
    for (const float sample : note) {
        to.sides[0][at] += sample * left;
        to.sides[1][at] += sample * right;
        // What rings on past the end goes on at the beginning, as it will be heard when a song is
        // looped.
        if (++at == to.Length()) at = 0;
    }
}

// Swing delays every second step by a share of a step. With 8 steps of 0.25 s in a bar and a swing
// of 0.2, step 3 of bar 2 comes at (16 + 3 + 0.2) * 0.25 = 4.8 s.
static double TimeOf(const Song& song, int bar, std::size_t step) {
    const double late = step % 2 ? static_cast<double>(song.swing) : 0;
    return (static_cast<double>(bar * song.stepsInBar) + static_cast<double>(step) + late) *
           static_cast<double>(song.step);
}
static std::vector<std::string> Steps(const std::string& bar, const Song& song) {
    std::vector<std::string> steps = Words(bar);
    if (steps.size() != static_cast<std::size_t>(song.stepsInBar))
        throw std::runtime_error("a bar has " + std::to_string(song.stepsInBar) + " steps, not: " + bar);
    return steps;
}

// A "|" parts the bars, a space the steps and a "+" the notes that sound together, while "." is a
// rest. Bars run on from one line to the next.
void Band::PlayNotes(Recording& to, const Part& part, const Song& song, int firstBar, int bars) {
    int bar = firstBar;
    for (const std::string& line : part.notes)
        for (const std::string& text : Words(line, '|')) {
            const std::vector<std::string> steps = Steps(text, song);
            for (std::size_t i = 0; i < steps.size(); ++i)
                for (const std::string& note : Words(steps[i], '+'))
                    if (note != ".") Add(to, part, PitchOf(note), TimeOf(song, bar, i), false);
            ++bar;
        }
    // A part has to fill its section exactly, one bar for each chord, or it would end early or run
    // into the next section.
    if (bar != firstBar + bars) throw std::runtime_error(part.shape + " plays " + std::to_string(bar) + " bars");
}

void Band::PlayPattern(Recording& to, const Part& part, const Song& song, int firstBar,
                       const std::vector<std::string>& chords) {
    const int low = PitchOf(part.low);
    for (std::size_t bar = 0; bar < chords.size(); ++bar) {
        const std::vector<int> tones = ChordTones(chords[bar], low);
        // Patterns start over when there are more chords than patterns: with two of them, the
        // third bar takes the first again. There must be at least one.
        const std::vector<std::string> steps = Steps(part.pattern[bar % part.pattern.size()], song);
        for (std::size_t i = 0; i < steps.size(); ++i) {
            const double at = TimeOf(song, firstBar + static_cast<int>(bar), i);
            if (steps[i] == "*") {
                std::vector<int> strings = tones;
                // Above 48 a G chord of 55, 59 and 62 becomes 55, 59 and 50. Sorting then lets the
                // strum run from the lowest string to the highest.
                for (int& string : strings) string = low + (string - low) % 12; // near those of the last chord
                std::ranges::sort(strings);
                for (std::size_t s = 0; s < strings.size(); ++s)
                    Add(to, part, strings[s], at + static_cast<double>(s) * static_cast<double>(part.strum), false);
            } else if (steps[i] != ".") {
                // Tones are counted from 1 and go on into the next octave: on a chord of three,
                // "4" is the root 12 semitones higher.
                const std::size_t tone = static_cast<std::size_t>(std::stoi(steps[i])) - 1;
                Add(to, part, tones[tone % tones.size()] + 12 * static_cast<int>(tone / tones.size()), at, false);
            }
        }
    }
}

Recording Band::Play(const Song& song) {
    int bars = 0;
    for (const Section& section : song.sections) bars += static_cast<int>(Words(section.chords).size());
    // Each chord lasts one bar, so 4 chords of 8 steps at 0.25 s make 8 seconds. Add wraps at this
    // length, so it has to be right before any part plays.
    Recording recording(static_cast<std::size_t>(bars * song.stepsInBar * static_cast<double>(song.step) * Rate));
    int firstBar = 0;
    for (const Section& section : song.sections) {
        const std::vector<std::string> chords = Words(section.chords);
        for (const Part& part : section.parts) {
            if (!part.notes.empty())
                PlayNotes(recording, part, song, firstBar, static_cast<int>(chords.size()));
            else
                PlayPattern(recording, part, song, firstBar, chords);
        }
        firstBar += static_cast<int>(chords.size());
    }
    Room room(song.room);
    // This copy is thrown away. It only fills the room with echoes, so that the real recording
    // begins with those of its own end and loops without a seam.
    Recording before = recording;
    room.Fill(before); // with the echo of its end
    room.Fill(recording);
    static constexpr double Wanted = 0.0047; // -24 LUFS: room for the effects
    // Power grows with the square of the samples, hence the root: at four times the wanted power
    // they are halved.
    recording.Scale(static_cast<float>(std::sqrt(Wanted / Power(recording))));
    return recording;
}

Recording Band::Play(const Effect& effect) {
    static constexpr double Longest = 4; // seconds
    Recording recording(static_cast<std::size_t>(Longest * Rate));
    for (const Part& part : effect.parts) {
        // Each part starts at 0 and counts on across its lines, so a line break in the table has
        // no meaning here.
        int step = 0;
        for (const std::string& line : part.notes)
            for (const std::string& notes : Words(line)) {
                for (const std::string& note : Words(notes, '+'))
                    if (note != ".") Add(recording, part, PitchOf(note), step * static_cast<double>(effect.step), true);
                ++step;
            }
    }
    Room(effect.room).Fill(recording);

    static constexpr double Wanted = 0.07; // as loud as each other, however short
    static constexpr float Most = 0.7f;
    recording.Scale(static_cast<float>(std::sqrt(Wanted / LoudestMoment(recording))));
    // The peak has the last word: a peak of 1.4 halves the whole effect, which then stays quieter
    // than wanted.
    if (const float peak = Peak(recording); peak > Most) recording.Scale(Most / peak);

    const auto isHeard = [](float sample) { return std::abs(sample) > 0.001f; };
    std::size_t length = 0;
    for (auto& side : recording.sides)
        length = std::max(
            length, static_cast<std::size_t>(std::find_if(side.rbegin(), side.rend(), isHeard).base() - side.begin()));
    // Fades over the last 20 ms, or over everything if the effect is shorter, so that the cut ends
    // at 0.
    const std::size_t end = std::min<std::size_t>(length, Recording::Rate / 50);
    for (auto& side : recording.sides) {
        side.resize(length);
        for (std::size_t i = 0; i < end; ++i) side[length - 1 - i] *= static_cast<float>(i) / static_cast<float>(end);
    }
    return recording;
}
