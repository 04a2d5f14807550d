/*
 * Shows one reward, either as a pooled icon whose amount is followed, or as a named icon with a
 * fixed text. Both ways start with Clear, so a used slot can be filled again directly. The button
 * appears only through ExplainBy, which must therefore be called after Show.
 */
#include "candyshop/window/CandyShopRewardSlot.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "rewards/GemPromise.h"
#include "rewards/SimpleRewardIcon.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"

static const ContentKind<CandyShopRewardSlot> candyShopRewardSlotKind;

void CandyShopRewardSlot::Show(const Reward& reward, bool allowClicking) {
    Clear();
    _icon->Owner().SetActive(false);
    _reward = &SimpleRewardIcon::Get(reward, _needs->mPool, _needs->templates, _picture->Owner());
    _reward->MainRect().SetSize(_picture->Size());
    _shown.Add(_needs->gemPromise.Follow(reward, [this](const std::string& amount) {
        // The comparison gives 0 or 1 as the place to start from: "x3" is cut to "3" and becomes
        // "x3" again, while "50" becomes "x50".
        _amount->SetText("x" + amount.substr(amount.starts_with('x'))); // boxes have it already
    }));
    const auto* chest = dynamic_cast<const ChestReward*>(&reward);
    if (!chest || !allowClicking) return;
    const LootBoxData& box = _needs->lootBoxConfig.Box(chest->_type);
    ExplainBy([this, &box] { _needs->lootBoxUIMediator.ShowLootInfoBox(box); });
}

void CandyShopRewardSlot::Show(const char* icon, const std::string& amount) {
    Clear();
    _icon->Owner().SetActive(true);
    _icon->SetIcon(icon);
    _amount->SetText(amount);
}

void CandyShopRewardSlot::ExplainBy(std::function<void()> onClicked) {
    _button->Owner().SetActive(true);
    _shown.Add(_button->Clicked.Subscribe(std::move(onClicked)));
}

void CandyShopRewardSlot::AnimateComplete() {
    _picture->Owner().SetActive(false);
    _amount->Owner().SetActive(false);
    _check->SetActive(true);
    // Grows from a fifth of its size, a little past the full one, and settles there.
    _needs->tweens.Scale(*_check, Vec3(1), 0.4).From(Vec3(0.2f)).With(Ease::OutBack).On(*this);
}

void CandyShopRewardSlot::Clear() {
    _shown.Clear();
    _button->Owner().SetActive(false);
    // The pointer is reset as the icon goes back, so clearing twice, on return to the pool and at
    // the next Show, returns it once.
    if (_reward) std::exchange(_reward, nullptr)->ReturnToPool();
    // Undoes AnimateComplete, as a slot may come back from the pool still ticked.
    _picture->Owner().SetActive(true);
    _amount->Owner().SetActive(true);
    _check->SetActive(false);
}

void CandyShopRewardSlot::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    Clear();
}
