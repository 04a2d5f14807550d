#pragma once
#include <boost/describe/class.hpp>
#include <map>
#include <string>
#include <vector>

// The tables in tools/sounds: what instruments sound like, and what they play.

struct Overtone {
    float ratio = 1; // times the note's own frequency
    float level = 1;
    float ring = 0.5f; // seconds until it can't be heard any more
};
BOOST_DESCRIBE_STRUCT(Overtone, (), (ratio, level, ring))

struct Shape {
    std::vector<Overtone> overtones;
    float attack = 0.002f;                 // seconds
    float bendFrom = 0, bendTime = 0.05f;  // semitones beside the note at first; seconds until it is there
    float noise = 0, noiseRing = 0.05f;    // level; seconds
    float noiseLow = 300, noiseTop = 3000; // Hz
};
BOOST_DESCRIBE_STRUCT(Shape, (), (overtones, attack, bendFrom, bendTime, noise, noiseRing, noiseLow, noiseTop))

struct Part {
    std::string shape;
    float level = 1;
    float side = 0;  // from -1, left, to 1, right
    float strum = 0; // seconds from string to string
    // A line is some bars, with "|" between them; a bar is its steps: "E5", "C5+G5" together, "." nothing.
    std::vector<std::string> notes;
    // Or, repeated bar by bar, tones of the bar's chord: "1" its root, "2" the next above, "*" all of them.
    std::vector<std::string> pattern;
    std::string low = "C3"; // the octave in which chords begin
};
BOOST_DESCRIBE_STRUCT(Part, (), (shape, level, side, strum, notes, pattern, low))

struct Section {
    std::string chords; // one a bar: "C Am7 F G7"
    std::vector<Part> parts;
};
BOOST_DESCRIBE_STRUCT(Section, (), (chords, parts))

struct Song {
    float step = 0.25f; // seconds
    int stepsInBar = 8;
    float swing = 0; // share of a step by which each second one comes late
    float room = 0.2f;
    std::vector<Section> sections;
};
BOOST_DESCRIBE_STRUCT(Song, (), (step, stepsInBar, swing, room, sections))

struct Effect {
    float step = 0.07f; // seconds
    float room = 0.12f;
    std::vector<Part> parts;
};
BOOST_DESCRIBE_STRUCT(Effect, (), (step, room, parts))

using Shapes = std::map<std::string, Shape>;
using Effects = std::map<std::string, Effect>;
