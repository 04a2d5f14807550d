/*
 * Teaches the player to put a card into a slot and to buy the upgrade this opens. TryBegin queues
 * the event once he owns a card, and StartTutorial either ends at once or switches off the
 * unlocker and runs Teach. Teach leads to the upgrade screen, where TeachThere locks everything
 * and frees one control at a time. The unlocker stays off until the card is in place, so that the
 * record opens before the player's eyes.
 */
#include "tutorials/street/UsingMetaCardTutorial.h"

#include <algorithm>

#include "core/texts/Texts.h"
#include "economy/buying/BuyButton.h"
#include "economy/upgrades/LevelRecordUnlocker.h"
#include "economy/upgrades/LevelUpgradeRecord.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "meta/cards/MetaInventory.h"
#include "meta/deck/MetaCardUI.h"
#include "meta/park/MetaButton.h"
#include "meta/slots/AssetsPopup.h"
#include "meta/slots/MetaCardSlot.h"
#include "meta/slots/MetaCardsPanel.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/screen/GameScreen.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "tutorials/steps/MetaTutorialStepsLogger.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const TutorialKind<UsingMetaCardTutorial> usingMetaCardTutorialKind;

void UsingMetaCardTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _metaButton = *_gameScreen->Button("WharfStreet").Owner().Find<MetaButton>();
    _upgrades = _needs->mUI.GetWindow<LevelUpgradeScreen>();
    _unlocker = *_upgrades->Owner().Find<LevelRecordUnlocker>();
    _panel = *_upgrades->Owner().FindBelow<MetaCardsPanel>();
}

bool UsingMetaCardTutorial::IsNotEnded() const {
    return _needs->runningLevel.UseMeta && !_needs->prefsManager.HasKey(EndedKey);
}

void UsingMetaCardTutorial::Subscribe() {
    Disposable.Add(_needs->mGame.GameLoaded.SubscribeOnce([this] { TryBegin(); }));
    // Subscribed for good, unlike the loading above: the first returns may still find no card.
    Disposable.Add(_metaButton->ReturnedToCore.Subscribe([this] { TryBegin(); }));
}

void UsingMetaCardTutorial::TryBegin() {
    if (_needs->metaInventory.Cards().Empty()) return;
    // Drops both subscriptions, so a later return can't queue the event a second time.
    Disposable.Clear();
    AddEvent({"UsingMetaCardTutorial", 65});
}

void UsingMetaCardTutorial::StartTutorial() {
    // Saved before the check below, so who has already placed a card isn't asked again either.
    _needs->prefsManager.SetInt(EndedKey, 1);
    const bool isUsed = std::ranges::any_of(
        _needs->metaInventory.Cards(), [](const MetaInventory::Card& card) { return card->AssignedSlot.Get() > 0; });
    if (isUsed) return End();
    _unlocker->isOn = false;
    // Restores the screen and the unlocker wherever the lesson stops; after a full run it merely
    // repeats what TeachThere has done.
    Hold([this] {
        Lock(false);
        _unlocker->isOn = true;
    });
    EndWith(*_upgrades);
    Run("put an idea to work", Teach());
}

// Covers the slots, the buy buttons, the scrolling and the exit together. The steps in between
// free a single slot or button themselves, and Lock(false) opens all the rest.
void UsingMetaCardTutorial::Lock(bool isLocked) const {
    for (const Ref<MetaCardSlot>& slot : _panel->Slots()) slot->isForceLocked = isLocked;
    for (const LevelUpgradeRecord* record : _upgrades->Records())
        isLocked ? record->BuyButton().Lock() : record->BuyButton().Unlock();
    _upgrades->_scrollRect->SetEnabled(!isLocked);
    _upgrades->SetExitLocked(isLocked);
}

Task<> UsingMetaCardTutorial::Teach() {
    auto& dialogue = _needs->mUI.GetWindow<PlayerDialogueScreen>();
    dialogue.Initialize({.texts = {_needs->texts.Get("UsingCardDialogue")}, .appearDelay = 0.2f});
    _needs->mUI.ShowWindowByFade<PlayerDialogueScreen>();
    co_await Next{dialogue.Closed1};

    Object& button = _gameScreen->Button("Upgrades").Owner();
    _queuedEventsController.Mediator.AddToExceptions<LevelUpgradeScreen>(1); // this event holds the queue
    _mainTutorial.WaitAndShow(button, TutorialName::None, [this, &button] {
        button.Find<::LockableButton>()->ForceUnlock();
        _arrow = _mainTutorial.ShowArrowAt(*button.Find<Rect>(), *_gameScreen);
    });
    co_await Until{[this] { return _upgrades->IsOpened.Get(); }};
    _needs->metaTutorialStepsLogger.Reached(TutorialKey::LevelUpgradeClicked);
    _mainTutorial.HideWindow();
    _mainTutorial.HideArrow(_arrow);
    co_await TeachThere();
}

Task<> UsingMetaCardTutorial::TeachThere() {
    // Locked before the opening animation is awaited, so nothing can be tapped while it plays.
    Lock(true);
    co_await Next{_upgrades->AnimationEnded};
    // Must be found before the card is placed: afterwards the record may no longer need power and
    // the search would miss it.
    LevelUpgradeRecord* locked = ScrollToLocked();
    co_await PutIntoPlace();
    _needs->metaTutorialStepsLogger.Reached(TutorialKey::MetaCardAssigning);
    _mainTutorial.HideArrow(_arrow);
    _unlocker->isOn = true;
    // The unlocker was off while the card was placed, so the records have to be checked now by
    // hand.
    _unlocker->CheckAllRecords();
    co_await Seconds{0.92}; // until it has opened
    if (locked) co_await BuyWhatOpened(*locked);
    _needs->metaTutorialStepsLogger.Reached(TutorialKey::UnlockedUpgradeBought);
    co_await ScrollBack();
    // Only after the scrolling back, so the player can't drag the list against the movement.
    Lock(false);
    _arrow = _mainTutorial.ShowArrowBeside(_upgrades->CloseButtonRect(), *_upgrades);
    co_await Next{_upgrades->Closing};
    _needs->metaTutorialStepsLogger.Reached(TutorialKey::LevelUpgradeExitClicked);
}

LevelUpgradeRecord* UsingMetaCardTutorial::ScrollToLocked() const {
    const auto& records = _upgrades->Records();
    const auto locked = std::ranges::find_if(records, &LevelUpgradeRecord::NeedsPower);
    if (locked == records.end()) return nullptr;
    const Rect& record = *(*locked)->Owner().Find<Rect>(); // placed from the middle of the list
    ScrollView& scroll = *_upgrades->_scrollRect;
    const float list = _upgrades->_contentTf->Owner().Find<Rect>()->Size().y;
    // With a list 1000 high, a record 100 high at y 250 and a padding of 20, above is 450 - 250 -
    // 20 = 180: the record's top lies 200 below the list's top, and the padding stays visible over
    // it.
    const float above = (list - record.Size().y) / 2 - record.AnchoredPosition().y - _upgrades->_contentTf->_padding.w;
    const float most = list - scroll.Owner().Find<Rect>()->Size().y;
    // Position 1 is the top and 0 the bottom. With a view 400 high, most is 600, so 180 gives 1 -
    // 0.3 = 0.7. For a record near the end, say at 700, the clamp stops at 0.
    scroll.SetNormalizedPosition(1 - std::clamp(above / most, 0.f, 1.f));
    return *locked;
}

Tween UsingMetaCardTutorial::ScrollBack() const {
    ScrollView& scroll = *_upgrades->_scrollRect;
    const auto move = [&scroll](float position) { scroll.SetNormalizedPosition(position); };
    return _needs->tweens.Value(scroll.NormalizedPosition(), 1, 0.4, move).With(Ease::InOutSine).On(scroll);
}

Task<> UsingMetaCardTutorial::PutIntoPlace() {
    MetaCardSlot& first = *_panel->Slots().front();
    AssetsPopup& choice = _panel->AssetsPopup();
    // The other slots stay locked, so the choice that opens next belongs to this one.
    first.isForceLocked = false;
    _arrow = _mainTutorial.ShowArrowAt(first.MainRect(), *_upgrades);
    co_await Next{choice.Opened};
    choice.SetExitLocked(true);
    _mainTutorial.HideArrow(_arrow);
    co_await Next{choice.FinallyOpened};
    const MetaCardUI& card = *choice.Cards().front();
    choice.LockAllCardsExcept(card);
    _arrow = _mainTutorial.ShowArrowBelow(*card.Owner().Find<Rect>(), *_upgrades); // the caption is above it
    co_await Until{[&first] { return first.IsTaken(); }};
    // Locked again, so the card stays where it is until the lesson frees the whole screen.
    first.isForceLocked = true;
}

Task<> UsingMetaCardTutorial::BuyWhatOpened(LevelUpgradeRecord& opened) {
    // The card's power or the money may not suffice. Waiting for a purchase would then never end,
    // with the screen still locked.
    if (opened.NeedsPower() || !opened.BuyButton().EnoughMoney()) co_return;
    // The other buy buttons are still locked, so the purchase awaited below is that of this
    // record.
    opened.BuyButton().Unlock();
    _arrow = _mainTutorial.ShowArrowAt(*opened.BuyButton().Owner().Find<Rect>(), *_upgrades);
    co_await Next{_upgrades->RecordBought};
    _mainTutorial.HideArrow(_arrow);
}
