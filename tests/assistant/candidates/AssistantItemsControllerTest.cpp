/*
 * Builds a small park around AssistantItemsController and checks which candidates it offers, what
 * survives a restart and how worn outfits change the profit. The controller lives in a child of
 * the process container: Open makes both, and Return tears the park down, restarts the process and
 * opens again. Preferences link the two lives, so a test writes or saves there first, then
 * returns, then generates. Each test generates candidates before it reads them.
 */
#include "assistant/candidates/AssistantItemsController.h"

#include <set>

#include "assistant/AssistantRules.h"
#include "economy/income/IncomeBoostSource.h"
#include "engine/frame/Random.h"
#include "engine/scene/Scenes.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/items/OutfitsConfig.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"

namespace {

struct AssistantCandidates : testing::Test, AssistantRules {
    std::unique_ptr<Container> park;
    AssistantItemsController* candidates = nullptr;

    AssistantCandidates() { Open(); }
    void Open() {
        // With a fixed seed each run draws the same candidates, and a return begins the same
        // sequence anew.
        process->random.Seed(4);
        park = std::make_unique<Container>(&process->container);
        MakeService<AssistantItemsController>(*park);
        candidates = &park->Get<AssistantItemsController>();
    }
    void Return() {
        // The park was made with a pointer to the process container, so it goes before the
        // restart. Until Open has run again, candidates points to nothing usable.
        park.reset();
        Restart();
        Open();
    }
    std::vector<std::string> Names() const {
        std::vector<std::string> all;
        for (const AssistantOutfit& outfit : candidates->Outfits()) {
            all.push_back(outfit.Name + " as " + outfit.Look.it->name);
            for (const auto& item : outfit.Worn())
                all.back() += " " + item->SetPartID() + std::to_string(item->Data.Level.Get());
        }
        return all;
    }
    // Each piece has to be Epic or better and at least one above Epic, so an outfit of Epic pieces
    // alone does not count. Neither does an empty one, as any_of over nothing is false.
    bool IsLegendary(int place) const {
        const auto worn = candidates->Outfits()[static_cast<std::size_t>(place)].Worn();
        return std::ranges::all_of(worn, [](const auto& item) { return item->Rarity() >= OutfitRarity::Epic; }) &&
               std::ranges::any_of(worn, [](const auto& item) { return item->Rarity() > OutfitRarity::Epic; });
    }
    float Multiplier() { return Get<OutfitBuffStats>().AllProfitMultiplier.Get(); }
};

TEST_F(AssistantCandidates, TheFirstThreeAreChosenTheNextAreDrawnAndEachSoManiethIsLegendary) {
    candidates->GenerateAssistantLoots();
    ASSERT_EQ(candidates->Outfits().size(), 3u);
    EXPECT_EQ(candidates->Outfits()[2].GetItem(OutfitBodyPart::Head)->SetPartID(), "SharkHead");
    EXPECT_EQ(candidates->GetBestSetIndex(), 2);
    std::set<std::string> looks;
    for (const AssistantOutfit& outfit : candidates->Outfits()) looks.insert(outfit.Look.it->name);
    EXPECT_EQ(looks.size(), 3u) << "no two look alike";

    // Five ordinary candidates are to come first. They are offered in threes, so the sixth is
    // place 2 of the second batch.
    Prefs().SetInt("AssistantNextLegendaryAmount", 5);
    Return();
    candidates->GenerateAssistantLoots();
    for (const int place : {0, 1, 2}) EXPECT_FALSE(IsLegendary(place));
    candidates->GenerateAssistantLoots();
    for (const int place : {0, 1}) EXPECT_FALSE(IsLegendary(place));
    EXPECT_TRUE(IsLegendary(2)) << "the sixth one";
    candidates->SaveOutfitsToCache();
    EXPECT_EQ(Prefs().GetInt("SA_LegendaryAssistantCounter"), 1);
    EXPECT_GE(Prefs().GetInt("AssistantNextLegendaryAmount"), 12);

    candidates->SetNextAssistant();
    candidates->SetNextAssistant();
    candidates->SetNextAssistant();
    EXPECT_EQ(candidates->AssistantIndex(), 2) << "there are no more";
}

TEST_F(AssistantCandidates, WhoeverWorkedIsThereAgainAfterARestart) {
    candidates->GenerateAssistantLoots();
    candidates->GenerateAssistantLoots();
    candidates->SaveOutfitsToCache();
    const auto before = Names();
    Return();
    candidates->GenerateAssistantLoots();
    EXPECT_EQ(Names(), before);

    std::string cache = Prefs().GetString("AssistantCache"); // perhaps of a newer game
    // The searched text has nine characters, so + 9 is where the id begins; Shark, for example,
    // would become Xyzrk. Only the first hit is changed, and the second candidate must come back
    // as he was.
    cache.replace(cache.find("\"SetId\":\"") + 9, 3, "Xyz");
    Prefs().SetString("AssistantCache", cache);
    Return();
    // This has to follow Return, because Open seeds with 4 again.
    process->random.Seed(5);
    candidates->GenerateAssistantLoots();
    ASSERT_EQ(candidates->Outfits().size(), 3u);
    EXPECT_NE(Names()[0], before[0]) << "somebody stands in";
    EXPECT_EQ(Names()[1], before[1]);
    candidates->SetIndex(17);
    EXPECT_EQ(candidates->AssistantIndex(), 2);
}

TEST_F(AssistantCandidates, HisClothesCountOnceAndLeaveNothingBehind) {
    const auto& listed = Get<MIncomeBoostSources>().BoostSources();
    Object& worker = process->scenes.Add("Worker").Root().AddChild("Worker");
    auto& wearer = worker.Add<OutfitBuffInfluenceInfo>();
    candidates->GenerateAssistantLoots();
    candidates->SetBestAssistant(); // a whole set
    const int percent = candidates->CurrentOutfit().GetTotalProfitPercent(Get<OutfitsConfig>());
    const float set = Get<OutfitsConfig>().GetFullSetPercentage(OutfitRarity::Epic);
    const std::size_t before = listed.size();
    for (int i = 0; i < 2; ++i) {
        candidates->ActivateOutfitBuffs(wearer);
        // The percentages of the pieces and of the set are added before they become one factor: 30
        // and 20 would give 1.5. The second round expects the same, so activating again must not
        // stack.
        EXPECT_NEAR(Multiplier(), 1 + (static_cast<float>(percent) + set) / 100, 1e-5);
        EXPECT_EQ(listed.size(), before + 4) << "a line for each piece and one for the set";
    }
    // Another candidate is current when the buffs are removed, so what goes must be what was
    // activated, not what he wears.
    candidates->SetIndex(0);
    candidates->RemoveOutfitBuffs();
    candidates->RemoveOutfitBuffs();
    EXPECT_NEAR(Multiplier(), 1, 1e-5);
    EXPECT_EQ(listed.size(), before);
    EXPECT_NEAR(Get<OutfitBuffStats>().EmployeeServiceSpeedMultiplier.Get(), 1, 1e-5);
}

} // namespace
