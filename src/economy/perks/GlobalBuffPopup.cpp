#include "economy/perks/GlobalBuffPopup.h"

#include "economy/perks/GlobalBuffElement.h"
#include "economy/perks/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffOneMoreLevel.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "ui/base/MUI.h"

static const ContentKind<GlobalBuffPopup> globalBuffPopupKind;

void GlobalBuffPopup::Wake() {
    for (const auto& buff : _needs->globalBuffMediator.Lists()) {
        auto& element = _needs->templates.Instantiate(_element, *_contentParent);
        element.Owner().SetActive(true);
        element.Init(*buff);
        _elements.push_back(&element);
    }
    _lifetime.Add(_needs->globalBuffMediator.OneMoreLevelOffered.Subscribe([this](GlobalBuffList* buff) {
        _needs->mUI.GetWindow<GlobalBuffOneMoreLevel>().SetData(*buff);
        _needs->mUI.ShowWindow<GlobalBuffOneMoreLevel>();
    }));
    _lifetime.Add(_needs->globalBuffStats.Bought.Subscribe([this] { // one more may come for an ad
        for (GlobalBuffElement* element : _elements)
            if (IsOpened.Get()) element->UpdateView();
    }));
}

void GlobalBuffPopup::OnOpened() {
    Window::OnOpened();
    _scrollRect->Stop();
    _scrollRect->SetNormalizedPosition(1);
    for (GlobalBuffElement* element : _elements) element->UpdateView();
}

void GlobalBuffPopup::OnClosed() {
    Window::OnClosed();
    for (GlobalBuffElement* element : _elements) element->OnClosed();
    SwitchClosingTo(true); // a tutorial may have held it open
    SwitchScrollingTo(true);
}

void GlobalBuffPopup::SwitchClosingTo(bool on) const { _closeButton->SetInteractable(on); }
void GlobalBuffPopup::SwitchScrollingTo(bool on) const { _scrollRect->SetEnabled(on); }
