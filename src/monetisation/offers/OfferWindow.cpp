#include "monetisation/offers/OfferWindow.h"

#include <algorithm>

#include "analytics/events/PurchaseEvents.h"
#include "engine/content/ContentCheck.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/offers/PopIn.h"
#include "monetisation/purchases/ProductCatalogue.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/outfits/OutfitReward.h"
#include "ui/queue/QueuedEventsController.h"

void OfferWindow::CheckSettings(const ContentCheck& check) const {
    const ProductCatalogue catalogue(check.templates);
    const bool needsBox = NeededIn() == Needed::Box || NeededIn() == Needed::BoxAndClothes;
    const bool needsClothes = NeededIn() == Needed::Clothes || NeededIn() == Needed::BoxAndClothes;
    for (const std::string& product : Products()) {
        const auto& rewards = catalogue.RewardsOf(product);
        const bool hasBox = std::ranges::any_of(rewards, [](const auto& reward) {
            const auto* box = dynamic_cast<const ChestReward*>(reward.get());
            return box && box->OpenStraightAway() && box->_amount >= 1;
        });
        const bool hasClothes = std::ranges::any_of(rewards, [](const auto& reward) {
            const auto* clothes = dynamic_cast<const OutfitReward*>(reward.get());
            return clothes && clothes->_showScreen;
        });
        if (!catalogue.Find(product)) throw ContentError("", "sells " + product + ", which no file of products has");
        if (needsBox && !hasBox) throw ContentError("", product + " needs a box that opens at once");
        if (needsClothes && !hasClothes) throw ContentError("", product + " needs clothes that are shown");
    }
}

void OfferWindow::OnOpened() {
    Window::OnOpened();
    _isFinished = false;
    _contents->Show(_buyButton->Rewards());
    _openedDisposable.Add(_buyButton->Purchased.SubscribeOnce([this] { OnPurchased(); }));
    _needs->purchaseEvents.OnIAPInteraction("main_screen", "Popup", ProductID());
}

void OfferWindow::OnPurchased() {
    if (std::exchange(_isFinished, true)) return;
    _awaitsLoot = true;
    CloseByFade();
    In().tasks.Start("see what was bought", In().life.Token(), FinishAfterLoot());
}

Task<> OfferWindow::FinishAfterLoot() {
    co_await Frames{1}; // it is on the screen by then
    co_await Until{[this] { return !_needs->queuedEventsController.IsHeld(); }};
    _awaitsLoot = false;
    Finished.Raise();
}

void OfferWindow::OnClosing() {
    if (!std::exchange(_isFinished, true)) Finished.Raise();
}

void OfferWindow::FadeIn() {
    static constexpr double BackgroundPart = 0.6; // of the time that all the others take
    Window::FadeIn();
    const Sequence all = PopInOneByOne(Moving(), _elementsToScale);
    if (_bg) FadeTo(Moving(), *_bg, 1, all.Length() * BackgroundPart).From(0);
}
