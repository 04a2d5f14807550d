/*
 * Holds the kept sound files against the tables they are made from, and measures how they sound.
 * The first test makes the sounds anew and compares bytes and the number of files. The other two
 * load the kept files and set limits for length, peak, loudness and the samples at both ends.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <fstream>
#include <iterator>

#include "sounds/maker/AllSounds.h"
#include "support/PassingFolder.h"

static const std::filesystem::path Assets = std::filesystem::path(SPLASHVALE_SOURCE_ASSETS) / "sounds";

static std::string Bytes(const std::filesystem::path& file) {
    std::ifstream from(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(from), {}};
}

// The largest step between two samples that follow each other.
static float SharpestStep(const Recording& sound) {
    // Compares within one side only; a side of fewer than two samples adds nothing.
    float most = 0;
    for (const auto& side : sound.sides)
        for (std::size_t i = 1; i < side.size(); ++i) most = std::max(most, std::abs(side[i] - side[i - 1]));
    return most;
}

TEST(Sounds, AreWhatTheTablesSay) {
    const PassingFolder folder;
    std::size_t made = 0;
    MakeAllSounds(std::filesystem::path(SPLASHVALE_SOURCE_ASSETS).parent_path() / "tools/sounds",
                  [&](const std::string& name, const Recording& sound) {
                      const std::filesystem::path file = folder.path / (name + ".ogg");
                      Save(sound, file);
                      // EXPECT_TRUE rather than EXPECT_EQ, which would print both files on a
                      // mismatch. A kept file that is missing reads as no bytes and fails here
                      // too.
                      EXPECT_TRUE(Bytes(file) == Bytes(Assets / (name + ".ogg"))) << name << ": run make-sounds";
                      ++made;
                  });
    std::size_t kept = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Assets)) kept += entry.is_regular_file();
    // The made sounds were matched above, so a higher count of kept files means that some come
    // from no table.
    EXPECT_EQ(kept, made);
}

TEST(Sounds, MusicGoesRoundWithoutAClick) {
    // Any loudness between -100 and 0 replaces both, so the first piece sets the range.
    double quietest = 0, loudest = -100;
    for (const char* name : {"Park", "City", "CandyShop"}) {
        const Recording music = Load(Assets / "music" / (std::string(name) + ".ogg"));
        const double seconds = static_cast<double>(music.Length()) / Recording::Rate;
        EXPECT_TRUE(seconds >= 30 && seconds <= 60) << name << ": " << seconds << " s";
        EXPECT_LT(Peak(music), 0.9f) << name;
        const double loudness = Loudness(Power(music));
        quietest = std::min(quietest, loudness);
        loudest = std::max(loudest, loudness);
        // When the piece starts over, its last sample is followed by its first. That jump must
        // stay below a quarter of the sharpest step within the piece, so that it doesn't stand
        // out.
        for (const auto& side : music.sides)
            EXPECT_LT(std::abs(side.front() - side.back()), SharpestStep(music) / 4) << name;
    }
    EXPECT_LT(loudest - quietest, 2); // LU
}

TEST(Sounds, EffectsAreShortAndSoft) {
    // Doesn't go into subfolders, so the long pieces in music are left out.
    for (const auto& entry : std::filesystem::directory_iterator(Assets)) {
        if (!entry.is_regular_file()) continue;
        const Recording sound = Load(entry);
        // Length counts samples, so this means less than two seconds.
        EXPECT_LT(sound.Length(), 2 * Recording::Rate) << entry;
        EXPECT_LT(Peak(sound), 0.9f) << entry;
        EXPECT_LT(ShareAbove(sound, 5000), 0.05) << entry;
        // Both ends have to be close to silence, or the effect would click as it starts or stops.
        for (const auto& side : sound.sides) EXPECT_LT(std::abs(side.front()) + std::abs(side.back()), 0.02f) << entry;
    }
}
