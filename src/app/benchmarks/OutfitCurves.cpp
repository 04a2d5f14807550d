/*
 * Registers one long benchmark for each outfit rarity, which prints a table of levels 1 to 99 from
 * the upgrade config and returns the income bonus of the last level. The config is read anew in
 * each run.
 */
#include <fmt/format.h>

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/enum_to_string.hpp>
#include <iostream>

#include "app/benchmarks/Benchmarks.h"
#include "core/Process.h"
#include "outfits/items/OutfitsUpgradesConfig.h"

// What pieces of this rarity need for each level, and how much more income they bring then.
static double ShowCurves(OutfitRarity rarity) {
    static constexpr int Levels = 99;
    Process process(AssetsFolder());
    OutfitsUpgradesConfig config;
    process.templates.ReadInto(config, "config/OutfitUpgrades");
    std::cout << "level  experience   in all  % income\n";
    for (int level = 1; level <= Levels; ++level) {
        // These are totals, so a level's own need is the difference to the level before; level 1
        // asks for level 0, too.
        const float inAll = config.GetRequiredExperience(level, rarity);
        std::cout << fmt::format("{:5} {:11.1f} {:8.0f} {:9.1f}\n", level,
                                 inAll - config.GetRequiredExperience(level - 1, rarity), inAll,
                                 config.GetAllProfitBuffPercentage(level, rarity));
    }
    return static_cast<double>(config.GetAllProfitBuffPercentage(Levels, rarity));
}

void AddOutfitCurves(Benchmarks& benchmarks) {
    // Each rarity comes as a type of its own, so the inner lambda takes the value from it and
    // captures nothing.
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<OutfitRarity>>([&](auto rarity) {
        benchmarks.AddLong("outfits-" + boost::to_lower_copy(std::string(rarity.name)), "% more income at level 99",
                           [] { return ShowCurves(decltype(rarity)::value); });
    });
}
