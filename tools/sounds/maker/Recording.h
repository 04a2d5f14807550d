#pragma once
#include <array>
#include <filesystem>
#include <vector>

// Sound in stereo.
struct Recording {
    static constexpr int Rate = 44100; // samples a second
    std::array<std::vector<float>, 2> sides;

    Recording() = default;
    explicit Recording(std::size_t length) { sides.fill(std::vector<float>(length)); }
    std::size_t Length() const { return sides[0].size(); }
    void Scale(float by);
};

void Save(const Recording& recording, const std::filesystem::path& ogg); // the same file each time
Recording Load(const std::filesystem::path& ogg);

// How loud it is to the ear: the mean power of its weighted signal, quiet passages left out (ITU-R BS.1770).
double Power(const Recording& recording);
double Loudness(double power);                    // LUFS
double LoudestMoment(const Recording& recording); // the power of its loudest 50 ms

float Peak(const Recording& recording);
double ShareAbove(const Recording& recording, int frequency); // of its energy
