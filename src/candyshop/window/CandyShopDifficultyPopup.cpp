/*
 * Lets the player choose how hard the event is to be and look at the quests of each way first. The
 * window switches between the choice and the info, of which one is visible at a time. Choosing
 * stores the difficulty and travels to the event; the info borrows its quest views from the pool
 * until it is closed.
 */
#include "candyshop/window/CandyShopDifficultyPopup.h"

#include "candyshop/difficulty/CandyShopDifficulty.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "candyshop/window/CandyShopQuestView.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "ui/base/MUI.h"

static const ContentKind<DifficultyButton> difficultyButtonKind;
static const ContentKind<CandyShopDifficultyPopup> candyShopDifficultyPopupKind;

void CandyShopDifficultyPopup::OnOpened() {
    Window::OnOpened();
    // A reopened window begins with the choice, whatever it showed before.
    CloseInfoPopup();
    // All are hidden first, so a difficulty that has no data stays out of sight.
    for (const auto& [difficulty, button] : _buttons) button->Owner().SetActive(false);
    for (const CandyShopDifficultyData& data : _needs->candyShopDifficulty.DifficultyData()) {
        const auto found = _buttons.find(data._difficulty);
        // Data for a difficulty without a button is passed over.
        if (found == _buttons.end()) continue;
        const DifficultyButton& button = *found->second;
        button.Owner().SetActive(true);
        button._recommendedView->SetActive(!data._completed);
        // The difficulty is copied into the handlers, as they run long after this loop has ended.
        const auto open = [this, difficulty = data._difficulty] { OpenEvent(difficulty); };
        const auto inform = [this, difficulty = data._difficulty] { OpenInfoPopup(difficulty); };
        _openedDisposable.Add(button._mainButton->Clicked.Subscribe(open));
        _openedDisposable.Add(button._infoButton->Clicked.Subscribe(inform));
    }
    _openedDisposable.Add(_infoCloseButton->Clicked.Subscribe([this] { CloseInfoPopup(); }));
}

void CandyShopDifficultyPopup::OnClosed() {
    Window::OnClosed();
    CloseInfoPopup();
}

void CandyShopDifficultyPopup::OpenEvent(Difficulty difficulty) {
    // Stored before the travel, which leaves this scene.
    _needs->candyShopDifficulty.SetDifficulty(difficulty);
    _needs->mCandyShopEvent.Travel();
}

void CandyShopDifficultyPopup::OpenInfoPopup(Difficulty difficulty) {
    for (const CandyShopQuestBase* quest : _needs->candyShopQuestsConfig.Quests(difficulty)) {
        CandyShopQuestView& view =
            _needs->mPool.Get(_questViewPrefab, {.parent = _questsInfoParent.Get(), .localScale = Vec3(1)});
        // The first flag is false so that the quests appear as not completed: this list is about
        // what they pay.
        view.Init(*quest, false, true, false);
        _questViews.push_back(&view);
    }
    _infoLabel->SetText(
        _needs->texts.Get("rewards_list", _needs->texts.Get(boost::describe::enum_to_string(difficulty, ""))));
    _choice->SetActive(false);
    _info->SetActive(true);
    _infoScroll->Stop();
    // 1 is the top of the list. Stopping first keeps an earlier scroll from moving it away again.
    _infoScroll->SetNormalizedPosition(1);
}

void CandyShopDifficultyPopup::CloseInfoPopup() {
    // With no views this does nothing but switch the halves, so opening and closing the window can
    // both call it.
    for (CandyShopQuestView* view : std::exchange(_questViews, {})) view->ReturnToPool();
    _info->SetActive(false);
    _choice->SetActive(true);
}
