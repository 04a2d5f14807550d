#include "outfits/popups/UIOutfitsInfoPopup.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "outfits/popups/BuffsDescriptionSetter.h"

static const ContentKind<UIOutfitsInfoPopup> uIOutfitsInfoPopupKind;

void UIOutfitsInfoPopup::Initialize(const std::vector<std::shared_ptr<OutfitItem>>& items,
                                    const std::function<void()>& action) {
    BuffsDescriptionSetter::SetBuffsDescriptions(_buffsLabels, *_allProfitLabel, items, _needs->outfitsConfig,
                                                 _needs->texts);
    if (action) action();
}

void UIOutfitsInfoPopup::SubscribeEvents() {
    _closed = false;
    _openedDisposable.Add(_closeButton->Clicked.Subscribe([this] { ClosePopup(); }));
}

void UIOutfitsInfoPopup::FadeIn() {
    Window::FadeIn();
    _popupOpener.OpenAnimation(Moving(), *_popup);
}

void UIOutfitsInfoPopup::ClosePopup() {
    if (!std::exchange(_closed, true)) CloseByFade();
}
