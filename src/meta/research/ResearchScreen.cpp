/*
 * Runs the window of the Think Tank: it turns the loot of a research into cards for
 * MetaLootBoxScreen and tells how many free researches are left or when the next one comes.
 * Tutorial mode narrows the buttons to one way and keeps the player from closing the window by its
 * button.
 */
#include "meta/research/ResearchScreen.h"

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "meta/cards/MetaInventory.h"
#include "meta/research/MResearchCenter.h"
#include "meta/research/MetaLootBoxScreen.h"
#include "meta/research/ResearchAttemptController.h"
#include "meta/research/ResearchButtons.h"
#include "ui/base/BaseUI.h"

static const ContentKind<ResearchScreen> researchScreenKind;

void ResearchScreen::Construct(MResearchCenter& research) {
    _lifetime.Add(research.GotLoot.Subscribe([this](const std::vector<SpecificLootData>& loot) {
        std::vector<MetaInventory::Card> found;
        // Cards are matched by title and keep the order of the loot. Loot without a matching card
        // is dropped, and the same loot twice gives its card twice.
        for (const SpecificLootData& one : loot)
            for (const MetaInventory::Card& card : _needs->metaInventory.Cards())
                if (card->Config._title == one.AnalyticsName) found.push_back(card);
        _needs->baseUI.GetWindow<MetaLootBoxScreen>().OpenByFade(std::move(found), !_isTutorialMode);
    }));
}

void ResearchScreen::CloseByButton() {
    if (!_isTutorialMode) CloseByFade();
}

void ResearchScreen::SetTutorialMode(bool isOn) {
    _isTutorialMode = isOn;
    _cross->SetActive(!isOn);
    _buttons->SwitchToOne(isOn);
}

void ResearchScreen::SubscribeEvents() {
    _nothingToFind->SetTerm(_needs->metaInventory.NextParkHasNew() ? "NextParkHasIdeas" : "AllIdeasFound");
    // This ends any tutorial mode, so whoever wants it has to turn it on after this has run.
    SetTutorialMode(false);
    StartRoutine("tell when the next research is free", TellWhenNext());
}

Task<> ResearchScreen::TellWhenNext() {
    const ResearchAttemptController& attempts = _needs->researchAttemptController;
    // The wait stands in the loop's step, so the labels are right at once and then follow every
    // 0.2 seconds, which also makes the time count down.
    for (;; co_await UnscaledSeconds{0.2}) {
        const bool hasMore = _needs->metaInventory.HasMoreToFind().Get();
        _nothingToFind->Owner().SetActive(!hasMore);
        _timerLabel->Owner().SetActive(hasMore && !_isTutorialMode);
        // The remaining time is read only with 0 left, when the controller waits for the new day;
        // the short pause between two attempts is not shown.
        const bool isFree = attempts.LeftAttempts().Get() > 0;
        _timerLabel->SetText(
            isFree ? _needs->texts.Get("Daily free researches: {0}", attempts.LeftAttempts().Get())
                   : _needs->texts.Get("Next free: {0}", FormatTimeEV4Max2(attempts.TimeBeforeNextAttempt())));
    }
}
