/*
 * Fills two popups with prizes and lets their parts come in one after the other, the button last.
 * SetRewards has to run before FadeIn, because PopIn gathers the prizes while the sequence is
 * being built, not when its turn comes. The popup of the super game needs SwitchState before that
 * too, as Cheer reads the outcome from the won objects.
 */
#include "candyshop/machine/rewards/CandyMachineRewardsPopup.h"

#include <algorithm>

#include "candyshop/machine/rewards/CandyMachinePrizes.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/WidgetMotion.h"
#include "rewards/Reward.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<CandyMachineRewardsPopup> candyMachineRewardsPopupKind;
static const ContentKind<CandyMachineSuperGamePopup> candyMachineSuperGamePopupKind;

static constexpr double ButtonPop = 0.4; // seconds

void CandyMachineRewardsPopup::SetRewards(const std::vector<std::unique_ptr<Reward>>& rewards) const {
    static constexpr float Around = 530, EachRow = 350; // units
    static constexpr int Columns = 3;
    const int shown = _rewardsGrid->Show(rewards);
    _nothing->SetActive(shown == 0);
    // Rows are rounded up: 7 prizes take (7 + 2) / 3 = 3 rows and a height of 530 + 3 * 350 =
    // 1580. With no prizes, the height of one row is kept for _nothing.
    _body->SetHeight(Around + EachRow * static_cast<float>(std::max(1, (shown + Columns - 1) / Columns)));
}

void CandyMachineRewardsPopup::FadeIn() {
    Window::FadeIn();
    Object& button = _collectButton->Owner();
    button.SetLocalScale(Vec3(0));
    Moving()
        .InOrder()
        .Pause(0.1)
        .Append(_rewardsGrid->PopIn())
        .Append(Moving().Scale(button, Vec3(1), ButtonPop).With(Ease::OutBack))
        .While(WhileActive());
}

void CandyMachineSuperGamePopup::SwitchState(bool isWon) const {
    for (const auto& object : _wonObjects) object->SetActive(isWon);
    for (const auto& object : _lostObjects) object->SetActive(!isWon);
}

void CandyMachineSuperGamePopup::SetRewards(const std::vector<std::unique_ptr<Reward>>& rewards) const {
    const bool isSquare = _gridLayoutParent->Show(rewards) == 4; // there is room to show them larger
    Object& grid = _gridLayoutParent->Owner();
    // Columns and scale are set in either case, so that a former square doesn't linger when other
    // rewards are shown.
    grid.Find<Grid>()->_columns = isSquare ? 2 : 3;
    grid.SetLocalScale(Vec3(isSquare ? 1.3f : 1.f));
}

void CandyMachineSuperGamePopup::Cheer() const {
    // The first of the won objects stands for all of them, so the list mustn't be empty.
    if (!_wonObjects.front()->IsActiveItself()) return; // it is only a chance
    for (const auto& burst : _confetti) burst->Play();
}

void CandyMachineSuperGamePopup::FadeIn() {
    static constexpr double Flight = 0.7, Stay = 1.5; // seconds
    const float screen = Owner().Find<Rect>()->Size().y;
    auto& logo = *_logo->Find<Rect>();
    Object& button = _okButton->Owner();
    _logo->SetActive(true);
    _rewardsGO->SetActive(false);
    button.SetActive(false);
    // Half the screen plus the whole height of the logo: with 1920 and 400 that is 1360, so it
    // comes from -1360, rests at 260 and leaves to 1360.
    const float above = screen / 2 + logo.Size().y;
    Moving()
        .InOrder()
        .Append(MoveTo(Moving(), logo, Axis::Y, 260, Flight).From(-above).With(Ease::OutBack))
        .Call([this] { Cheer(); })
        .Pause(Stay)
        .Append(MoveTo(Moving(), logo, Axis::Y, above, Flight).With({Ease::InBack, 1.5f}))
        .Call([this] {
            _logo->SetActive(false);
            _rewardsGO->SetActive(true);
        })
        .Append(_gridLayoutParent->PopIn())
        .Call([this, &button] {
            button.SetActive(true);
            Cheer();
        })
        .Append(Moving().Scale(button, Vec3(1), ButtonPop).From(Vec3(0.3f)).With(Ease::OutBack))
        .While(WhileActive());
}
