/*
 * Saves each recording and prints its measures as soon as it is made. A failure ends the run with
 * status 1 and leaves the files saved before it.
 */
#include <cstdio>
#include <exception>

#include "sounds/maker/AllSounds.h"

// make-sounds [TABLES [FOLDER]]: plays the tables of tools/sounds into assets/sounds, and says what came out.
int main(int argc, char** argv) {
    try {
        const std::filesystem::path tables = argc > 1 ? argv[1] : "tools/sounds";
        const std::filesystem::path folder = argc > 2 ? argv[2] : "assets/sounds";
        MakeAllSounds(tables, [&](const std::string& name, const Recording& sound) {
            // A name may hold a folder, as "music/Park" does, and then the file goes into that
            // folder below the target.
            Save(sound, folder / (name + ".ogg"));
            std::printf("%-28s %6.2f s  %6.1f LUFS  peak %.2f  above 5 kHz %4.1f %%\n", name.c_str(),
                        static_cast<double>(sound.Length()) / Recording::Rate, Loudness(LoudestMoment(sound)),
                        static_cast<double>(Peak(sound)), 100 * ShareAbove(sound, 5000));
        });
        return 0;
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
}
