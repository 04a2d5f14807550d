/*
 * Runs a street lesson as one coroutine and lends it dialogues, arrows and locks. Subscribe closes
 * the building the lesson will open and starts TeachAndEnd, which awaits Teach and then ends the
 * tutorial. A lesson calls Begin when its moment has come; until then its key is not saved and it
 * stays due. Locks are paired with Hold, so that an early end undoes them too.
 */
#include "tutorials/street/StreetTutorial.h"

#include "core/texts/Texts.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "meta/cards/MetaInventory.h"
#include "meta/city/MetaMainScreen.h"
#include "meta/deck/CardPreviewPopup.h"
#include "meta/deck/CardUpgradePopup.h"
#include "meta/deck/MetaCardUI.h"
#include "meta/deck/MetaInventoryScreen.h"
#include "meta/road/MIdleRunning.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/road/window/MetaBubbleController.h"
#include "meta/street/BossRunningController.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "saves/PrefsManager.h"
#include "tutorials/LessonGuard.h"
#include "tutorials/TutorialSystem.h"
#include "tutorials/steps/MetaTutorialStepsLogger.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"

bool StreetTutorial::IsNotEnded() const { return !_needs->prefsManager.HasKey(Key()); }
bool StreetTutorial::IsLessonOn() const { return _mainTutorial.Guard().IsLessonOn().Get(); }

void StreetTutorial::Subscribe() {
    if (CityObjectData* building = Opens()) City().SwitchBuildingInteractableTo(*building, false);
    Run(std::string(Key()), TeachAndEnd());
}

Task<> StreetTutorial::TeachAndEnd() {
    co_await Teach();
    End();
}

void StreetTutorial::Begin() {
    // Saved at the start, so a lesson broken off is not told again. The Hold below must therefore
    // leave nothing closed.
    _needs->prefsManager.SetInt(Key(), 1);
    const Subscription leaving = _needs->metaController.Disposed.SubscribeOnce([this] { End(); });
    Hold([this, leaving] { // who leaves the street in the midst of a lesson must find it open the next time
        // Ended first, so that leaving the street later doesn't call End for a lesson that is
        // over.
        leaving.End();
        if (CityObjectData* building = Opens()) City().SwitchBuildingInteractableTo(*building, true);
        City().SwitchRunningLocked(false);
        City().SwitchResearchLocked(false);
        City().SwitchBuildingLocked(false);
    });
}

std::shared_ptr<ExitHold> StreetTutorial::HoldExit() {
    // Shared by the Hold and the caller: either may release it first, and the second release does
    // nothing.
    const auto exit = std::make_shared<ExitHold>(City());
    Hold([exit] { exit->Release(); });
    return exit;
}

MetaMainScreen& StreetTutorial::City() const { return _needs->mUI.GetWindow<MetaMainScreen>(); }

void StreetTutorial::HoldDeck() {
    auto& deck = _needs->mUI.GetWindow<MetaInventoryScreen>();
    deck.SetExitLocked(true);
    deck.Scroll().SetEnabled(false);
    // Also undoes the popup locks that LeadToCard sets, so a lesson that uses both needs no
    // cleaning up of its own.
    Hold([&deck] {
        CardPreviewPopup& popup = deck.PreviewPopup();
        popup.UpgradePopup().SetExitLocked(false);
        popup.SetExitLocked(false);
        if (popup.Owner().IsActive()) { // else it forgets the rest as it opens
            popup.SwitchUpgradeLocked(false);
            popup.SwitchStarUpgradeLocked(false);
        }
        deck.SetExitLocked(false);
        deck.LockCardsIf([](const MetaCard&) { return false; });
        deck.Scroll().SetEnabled(true);
    });
}

int StreetTutorial::CardAmount() const {
    int amount = 0;
    for (const MetaInventory::Card& card : _needs->metaInventory.Cards())
        if (card->Config.Type != MetaCardType::Park) amount += 1 + card->Duplicates();
    return amount;
}

Task<> StreetTutorial::Say(std::vector<std::string> terms, float delay, Ref<Object> shows) {
    // The list is the coroutine's own, so its keys can be replaced in place by their texts.
    for (std::string& term : terms) term = _needs->texts.Get(term);
    auto& dialogue = _needs->mUI.GetWindow<PlayerDialogueScreen>();
    dialogue.Initialize({.texts = std::move(terms), .appearDelay = delay, .shows = shows});
    _needs->mUI.ShowWindowByFade<PlayerDialogueScreen>();
    co_await Next{dialogue.Closing};
}

Task<> StreetTutorial::SayAndLeave(std::vector<std::string> terms, float delay, Ref<Object> shows) {
    co_await Say(std::move(terms), delay, shows);
    // Say has already waited for Closing, so this wait relies on Closed1 coming after it.
    co_await Next{_needs->mUI.GetWindow<PlayerDialogueScreen>().Closed1};
}

void StreetTutorial::LetRunnerSay(const char* term, double delay, double duration) const {
    // A cast to a reference throws std::bad_cast if the street's running is of another type.
    const auto& running = dynamic_cast<const MIdleRunning&>(*_needs->metaController.Street().IdleRunning());
    // The place is handed over as a function, so it can be asked for anew as the runner moves. It
    // refers to the running, which must outlive the bubble.
    _needs->mUI.GetWindow<IdleRunningScreen>().BubbleController().ShowBubble(
        term, [&running] { return running.BubblePlace(); }, delay, duration);
}

void StreetTutorial::PointAt(const Rect& target, IMovablePointOwner& owner) {
    // _arrow remembers a single arrow: without this the former one could no longer be hidden.
    HideArrow();
    _arrow = _mainTutorial.ShowArrowAt(target, owner);
}

void StreetTutorial::PointFromBelow(const Rect& target, IMovablePointOwner& owner) {
    HideArrow();
    _arrow = _mainTutorial.ShowArrowBelow(target, owner);
}

void StreetTutorial::PointFromBeside(const Rect& target, IMovablePointOwner& owner) {
    HideArrow();
    _arrow = _mainTutorial.ShowArrowBeside(target, owner);
}

Task<> StreetTutorial::LeadToCard(const MetaCardUI& card, TutorialKey step) {
    auto& deck = _needs->mUI.GetWindow<MetaInventoryScreen>();
    CardPreviewPopup& popup = deck.PreviewPopup();
    PointFromBelow(*card.Owner().Find<Rect>(), deck); // the deck's head is above it
    co_await Next{popup.Opened};
    Reached(step);
    HideArrow();
    // Locked as soon as the popup opens, before its opening is finished, so no button can be used
    // in between.
    popup.SetExitLocked(true);
    popup.SwitchStarUpgradeLocked(true);
    popup.SwitchUpgradeLocked(true);
    co_await Next{popup.FinallyOpened};
}

// Emptied as it is handed over, so a second call passes nullptr instead of an arrow already
// hidden.
void StreetTutorial::HideArrow() { _mainTutorial.HideArrow(std::exchange(_arrow, nullptr)); }
void StreetTutorial::Reached(TutorialKey step) const { _needs->metaTutorialStepsLogger.Reached(step); }

ExitHold::ExitHold(MetaMainScreen& city) : _city(city) {
    city.IsExitLocked.Set(true);
    _holding = city.IsExitLocked.SubscribeChanges([&city](bool isLocked) {
        // Whoever unlocks the exit meanwhile finds it locked again. The change to true that
        // follows is ignored here, so this doesn't go round in circles.
        if (!isLocked) city.IsExitLocked.Set(true);
    });
}

void ExitHold::Release() {
    // The watch must end first, or it would turn the false set below back into true.
    _holding.End();
    // The city is given up with the first release, so a later one, such as the destructor's, can't
    // undo a newer hold.
    if (const Ref<MetaMainScreen> city = std::exchange(_city, nullptr)) city->IsExitLocked.Set(false);
}
