/*
 * Fills the release notes window, animates it and reports when the gift is taken. Init and
 * ShowReward set its contents; a click on the reward button raises EventRewardCollected before the
 * window starts to close, so the listener hands out the gift while the icon is still there.
 */
#include "start/greetings/WelcomeMessagePopup.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Diorama.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<WelcomeMessagePopup> welcomeMessagePopupKind;

static constexpr std::string_view LineEnd = "<br>";

void WelcomeMessagePopup::Init(std::string description, const IconName& rewardIcon) {
    if (description.ends_with(LineEnd)) description.resize(description.size() - LineEnd.size()); // nothing follows
    _description->SetText(std::move(description));
    _rewardImage->SetIcon(rewardIcon.name);
}

void WelcomeMessagePopup::ShowReward(std::string amount) const { _rewardDescription->SetText(std::move(amount)); }

const Object& WelcomeMessagePopup::RewardIcon() const { return _rewardImage->Owner(); }

void WelcomeMessagePopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(_rewardButton->Clicked.Subscribe([this] {
        // Drops this very subscription, so a second click during the fade can't collect the gift
        // again.
        _openedDisposable.Clear(); // once
        EventRewardCollected.Raise();
        CloseByFade();
    }));
}

void WelcomeMessagePopup::FadeIn() {
    Object& panel = _panel->Owner();
    panel.SetActive(true);
    const Sequence all = Moving().InOrder();
    all.Insert(0, Moving().Scale(panel, Vec3(1), 0.5).From(Vec3(0.25f)).With(Ease::OutBack));
    for (const Ref<Rect>& pin : _pins) {
        Object& object = pin->Owner();
        // Hidden until its own tween starts, or it would stand there at its old size for the first
        // 0.06 seconds. The pins end at 0.06 + 0.45 = 0.51 seconds, just after the panel.
        object.SetActive(false);
        all.Insert(0.06,
                   Moving().Scale(object, Vec3(1), 0.45).From(Vec3(0.25f)).With({Ease::OutBack, 2}).OnStart([&object] {
                       object.SetActive(true);
                   }));
    }
    all.Call([this] {
        _firework->Play();
        _character->FindPath(_figure)->Find<Animator>()->SetTrigger("Waving");
    });
}

Tween WelcomeMessagePopup::FadeOut() {
    return Moving().Scale(_panel->Owner(), Vec3(0.2f), 0.3).With({Ease::InBack, 2.5f});
}
