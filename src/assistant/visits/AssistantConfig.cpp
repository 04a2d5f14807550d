#include "assistant/visits/AssistantConfig.h"

#include "core/texts/NumberInText.h"
#include "engine/content/Services.h"
#include "park/employees/EmployeeInfo.h"

static constexpr const char* Stars = "characters/stars";

static const ServiceKind<AssistantConfig> assistantConfigKind;
static const DocumentKind assistantKind("config/Assistant", &ReadAs<AssistantConfig>);

void AssistantConfig::Construct(Templates& templates) {
    templates.ReadInto(*this, "config/Assistant");
    templates.ReadInto(_nicknames, Nicknames);
    for (const std::string& star : templates.NamesIn(Stars)) Looks.push_back({&templates.Get(star)});
}

void AssistantConfig::CheckSettings(const ContentCheck& check) const {
    static constexpr int Cards = 3;               // of the window
    static constexpr float UntilTappable = 4.25f; // seconds that his arrival takes
    const auto need = [](bool holds, const char* where, const char* what) {
        if (!holds) throw ContentError(where, what);
    };
    need(AssistantsAmount == Cards, "/AssistantsAmount", "the window shows three");
    need(AnimationTime >= UntilTappable, "/AnimationTime", "he isn't there by then");
    need(WorkTime > 0 && WaitingTime > 0 && ReloadTime > 0, "/WorkTime", "this and the other times must be above 0");
    const auto [from, to] = LegendaryAssistantChanceWindow;
    need(from >= 1 && from < to, "/LegendaryAssistantChanceWindow", "needs a number from 1 on, and a larger one");
    need(std::ssize(TutorialSets) >= 3 * AssistantsAmount, "/TutorialSets", "needs three pieces for each of them");
    need(std::ssize(check.templates.NamesIn(Stars)) >= AssistantsAmount, "/AssistantsAmount",
         "needs a star in assets/characters/stars/ for each of them");
    for (const char* offer : {"Extend +5 min?", "AssistantStay"})
        CheckNumberInText(check, "WorkTime", offer, static_cast<int>(WorkTime / 60));
    need(!RarityWeights.empty() && !LegendaryOfferRarityWeights.empty(), "/RarityWeights",
         "needs some, as does the other");
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<OutfitRarity>>([&](auto rarity) {
        const auto seconds = RarityCallSeconds.find(rarity.value);
        need(seconds != RarityCallSeconds.end() && seconds->second > 0, "/RarityCallSeconds", "needs all rarities");
    });
}
