#include "tutorials/park/OutfitTutorial.h"

#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "outfits/cards/UIOutfitsItemCard.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/popups/UIOutfitsCardPopup.h"
#include "outfits/window/UIOutfitsButton.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "park/screen/GameScreen.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

void OutfitTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _uiOutfitsPopup = _needs->mUI.GetWindow<UIOutfitsPopup>();
    _button = *_gameScreen->Button("Outfits").Owner().Find<UIOutfitsButton>();
}

bool OutfitTutorial::CanBegin() const { return _button->IsUnlocked(_needs->levelStats.StarsLevel.Get()); }

void OutfitTutorial::BeginWithWindow() {
    Hold([this] { UnlockWindow(); });
    EndWith(*_uiOutfitsPopup);
}

void OutfitTutorial::PointAt(const Rect& target) {
    HideArrow();
    _arrow = _mainTutorial.ShowArrowBelow(target, *_uiOutfitsPopup);
}

void OutfitTutorial::HideArrow() { _mainTutorial.HideArrow(_arrow); }

void OutfitTutorial::LeadToWindow(const char* why, std::function<void()> onWindowOpen) {
    _queuedEventsController.Mediator.AddToExceptions<UIOutfitsPopup>(1);
    _mainTutorial.WaitAndShow(
        _button->Owner(), TutorialName::Outfit, [this, why, onWindowOpen = std::move(onWindowOpen)] {
            _arrow = _mainTutorial.ShowArrowAt(*_button->Owner().Find<Rect>(), *_gameScreen, _needs->texts.Get(why));
            _button->LockableButton().ForceUnlock();
            Disposable.Add(_uiOutfitsPopup->OnOpenedEnded.SubscribeOnce([this, onWindowOpen] {
                onWindowOpen();
                _uiOutfitsPopup->LockForTutorial(nullptr, nullptr); // it can't be closed before the first step shows
                _mainTutorial.HideWindowFast();
                HideArrow();
            }));
        });
}

void OutfitTutorial::LeadToCard(const UIOutfitsItemCard& card, const Button& popupButton,
                                std::function<void()> onPopupOpen) {
    const auto item = card.Item();
    PointAt(card.MainRectTf());
    _uiOutfitsPopup->LockForTutorial(item.get(), &popupButton);
    Disposable.Add(
        _uiOutfitsPopup->CardClicking.SubscribeOnce([this, onPopupOpen = std::move(onPopupOpen)](const auto&) {
            HideArrow();
            Disposable.Add(_uiOutfitsPopup->CardPopup().FinallyOpened.SubscribeOnce(onPopupOpen));
        }));
}

void OutfitTutorial::UnlockWindow() {
    HideArrow();
    _uiOutfitsPopup->UnlockCloseButton();
    _uiOutfitsPopup->UnlockAfterTutorial();
}
