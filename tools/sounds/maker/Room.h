/*
 * Adds echoes to a recording in place. Fill mixes both sides into one quiet signal before it
 * changes either, sends that through each side's own Walls and adds the result to the dry sound.
 * The delays keep their contents between calls, which carries the tail over.
 */
#pragma once
#include <array>
#include <vector>

#include "sounds/maker/Recording.h"

// Echoes from near walls: combs side by side, then two filters that blur them.
class Room {
public:
    explicit Room(float level) : _level(level) {}

    void Fill(Recording& recording) { // goes on where the last one ended
        for (std::size_t i = 0; i < recording.Length(); ++i) {
            const float heard = (recording.sides[0][i] + recording.sides[1][i]) * 0.12f;
            for (std::size_t side = 0; side < 2; ++side) recording.sides[side][i] += _walls[side].Next(heard) * _level;
        }
    }

private:
    struct Delay {
        explicit Delay(std::size_t length) : samples(length) {}
        float& Now() { return samples[at]; }
        void Turn() { at = (at + 1) % samples.size(); }
        std::vector<float> samples;
        std::size_t at = 0;
        float dull = 0;
    };
    struct Walls {
        explicit Walls(std::size_t apart)
            : combs{Delay(1116 + apart), Delay(1188 + apart), Delay(1277 + apart), Delay(1422 + apart)},
              blurs{Delay(556 + apart), Delay(341 + apart)} {}
        float Next(float heard) {
            float sum = 0;
            for (Delay& comb : combs) {
                const float echo = comb.Now();
                comb.dull += (echo - comb.dull) * 0.5f;
                // A lone 1 comes back as 1 and goes in again as 0.39: halved by dull, then times
                // 0.78. That factor must stay below 1 for echoes to die away.
                comb.Now() = heard + comb.dull * 0.78f;
                comb.Turn();
                sum += echo;
            }
            for (Delay& blur : blurs) {
                const float echo = blur.Now();
                // A lone 1 leaves as -0.5 at once, then as 1, 0.5, 0.25, one each turn.
                blur.Now() = sum + echo * 0.5f;
                blur.Turn();
                sum = echo - sum * 0.5f;
            }
            return sum;
        }
        std::array<Delay, 4> combs;
        std::array<Delay, 2> blurs;
    };
    float _level;
    // Unequal delays make the two sides' echoes differ.
    std::array<Walls, 2> _walls{Walls(0), Walls(23)};
};
