/*
 * Gathers all benchmarks, then runs the ones the command line asks for and writes their results to
 * the standard output. The usage text ends with the names of what was gathered, so
 * AddAllBenchmarks has to come before RunProgram. Which names are known and what no name at all
 * means is left to Benchmarks, which gets the remaining arguments as they are.
 */
#include "app/benchmarks/Benchmarks.h"

#include <iostream>

#include "app/Programs.h"

static constexpr const char* Usage =
    R"(benchmarks [NAME...]: one `name value unit` line each.
Without a name all short ones run; `pace` means `pace-1`, `pace-2` and so on.

pace       plays all parks to their ends: which milestones of their plans are missed, what there was to save for, how
           long the main screen asked for the same, and for each ten minutes which rides earn what and what is new.
           pace-2 only the second park, pace-2-carefree with who never saves or does anything for a quest, pace-on the
           road through all five, with and without ads, pace-bay a week in Sweet Bay
upgrades   at which prices a park's stations might earn more: upgrades-2 for the second
outfits    what pieces need for each level, and what they bring then: outfits-epic for one rarity
visits     how many visits of eight minutes have something new at their end
events     on which day of each event somebody who never pays finishes it
soak       whether anything gets stuck within days of the game
parks      whether a park asks more of a device than the first
analytics  whether frames take longer for what is reported to the studio

)";

int main(int argc, char** argv) {
    Benchmarks benchmarks;
    AddAllBenchmarks(benchmarks);
    // The lambda holds the benchmarks by reference, so they have to live in main until RunProgram
    // returns.
    return RunProgram(argc, argv, Usage + benchmarks.Names(), [&](const Arguments& arguments) {
        benchmarks.Run(arguments.Rest(), std::cout);
        return 0;
    });
}
