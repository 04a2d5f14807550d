#include "monetisation/piggybank/view/MiniPiggyBankView.h"

#include "economy/upgrades/LevelUpgradeScreen.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "monetisation/piggybank/MPiggyBank.h"
#include "monetisation/piggybank/view/MilestoneBar.h"
#include "monetisation/piggybank/view/PiggyCurrencyAnimator.h"

static const ContentKind<MiniPiggyBankView> miniPiggyBankViewKind;

const Reactive<int>& MiniPiggyBankView::ShownAmount() const { return _currencyAnimator->TemporaryAmount; }

void MiniPiggyBankView::Enable() {
    const PiggyBankProgress& progress = PiggyBank().Progress();
    _currencyAnimator->OnOpened(progress.CurrentCollectedAmount.Get(), progress.CurrentCapacity());
    PiggyBankView::Enable();
    const auto& screen = *Owner().FindAbove<LevelUpgradeScreen>();
    _openedDisposables.Add(screen.RecordBought.Subscribe([this](const Object* from) {
        _currencyAnimator->CreateFlyAnimation(PiggyBank().CurrencyAmountPerAction(),
                                              Vec3(from->Find<Rect>()->MiddleOnScreen(), 0));
    }));
    _openedDisposables.Add(progress.CanPurchase.Subscribe([this](bool canPurchase) { UpdateVisual(canPurchase); }));
    for (const auto& button : {_clickableBack, _openButton})
        _openedDisposables.Add(button->Clicked.Subscribe([this] { BackClicked.Raise(); }));
    PopIn();
}

void MiniPiggyBankView::UpdateVisual(bool canPurchase) const {
    _openButton->Owner().SetActive(canPurchase);
    _description->SetActive(!canPurchase);
}

// One after the other, once the window stands.
void MiniPiggyBankView::PopIn() const {
    static constexpr double Interval = 0.4, UpDur = 0.16, DownDur = 0.16, RescaleDur = 0.112; // seconds
    static constexpr double Between = (UpDur + DownDur + RescaleDur) * 0.08;
    double delay = Interval;
    for (const Ref<Object>& element : _elementsToScale) {
        if (!element->IsActive()) continue;
        Tweens& tweens = _needs->tweens;
        element->SetLocalScale(Vec3(1));
        tweens.InOrder()
            .Pause(delay)
            .Call([element] { element->SetLocalScale(Vec3(0.5f)); })
            .Append(tweens.Scale(*element, Vec3(1.1f), UpDur).With(Ease::OutSine))
            .Append(tweens.Scale(*element, Vec3(0.95f), DownDur).With(Ease::InOutSine))
            .Append(tweens.Scale(*element, Vec3(1), RescaleDur).With(Ease::InOutSine))
            .While(WhileActive());
        delay += Between;
    }
}
