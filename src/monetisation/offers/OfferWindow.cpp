#include "monetisation/offers/OfferWindow.h"

#include "analytics/MAnalytics.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/offers/BoughtLoot.h"
#include "monetisation/offers/OfferPause.h"
#include "monetisation/offers/PopIn.h"
#include "ui/base/BaseUI.h"

std::string OfferWindow::ProductID() const { return BuyButton().ProductID(); }

void OfferWindow::ShowContents() const { _contents->Show(BuyButton().Rewards()); }

void OfferWindow::OnOpened() {
    Window::OnOpened();
    _isFinished = false;
    ShowContents();
    _openedDisposable.Add(BuyButton().Purchased.SubscribeOnce([this] { OnPurchased(); }));
    _needs->mAnalytics.OnIAPInteraction("main_screen", "Popup", ProductID());
}

void OfferWindow::OnPurchased() {
    if (std::exchange(_isFinished, true)) return;
    CloseByFade();
    In().tasks.Start("see what was bought", In().life.Token(), FinishAfterLoot());
}

Task<> OfferWindow::FinishAfterLoot() {
    co_await Frames{1}; // it is on the screen by then
    WhenLootLeaves(_needs->baseUI, _bought, [this] { Finished.Raise(); });
}

void OfferWindow::OnClosing() {
    if (!std::exchange(_isFinished, true)) Finished.Raise();
}

void OfferWindow::OnClosed() {
    Window::OnClosed();
    _needs->offerPause.Begin();
}

void OfferWindow::FadeIn() {
    static constexpr double BackgroundPart = 0.6; // of the time that all the others take
    Window::FadeIn();
    const Sequence all = PopInOneByOne(Moving(), _elementsToScale);
    if (_bg) FadeTo(Moving(), *_bg, 1, all.Length() * BackgroundPart).From(0);
}
