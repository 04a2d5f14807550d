/*
 * Turns a list of rewards into pictures with amounts. Show lets Merge join like rewards, then
 * builds one prize from the template for each result and keeps its object. PopIn animates the kept
 * objects, so it has to come after Show. Calling Show again replaces the former prizes.
 */
#include "candyshop/machine/rewards/CandyMachinePrizes.h"

#include <algorithm>
#include <typeinfo>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "rewards/GemPromise.h"
#include "rewards/boosters/BoosterReward.h"
#include "rewards/boxes/ChestReward.h"

static const ContentKind<CandyMachinePrize> candyMachinePrizeKind;
static const ContentKind<CandyMachinePrizes> candyMachinePrizesKind;

// Boosters and boxes are alike only with the same _type, while money always matches money, and
// gems match gems. Other kinds stay apart even if equal. The check of typeid is what makes the
// static casts valid.
static bool AreAlike(const Reward& one, const Reward& other) {
    if (typeid(one) != typeid(other)) return false;
    if (const auto* booster = dynamic_cast<const BoosterReward*>(&one))
        return booster->_type == static_cast<const BoosterReward&>(other)._type;
    if (const auto* box = dynamic_cast<const ChestReward*>(&one))
        return box->_type == static_cast<const ChestReward&>(other)._type;
    return dynamic_cast<const MoneyReward*>(&one) || dynamic_cast<const GemsReward*>(&one);
}

std::vector<CandyMachinePrizes::Shown> CandyMachinePrizes::Merge(const std::vector<std::unique_ptr<Reward>>& rewards) {
    std::vector<Shown> all;
    for (const auto& reward : rewards) {
        const auto alike =
            std::ranges::find_if(all, [&](const Shown& shown) { return AreAlike(*shown.reward, *reward); });
        if (alike == all.end()) {
            // The entry points into the given list, so it is valid only as long as those rewards
            // live.
            all.push_back({reward.get(), reward->Amount(), reward->Description()});
            continue;
        }
        alike->amount += reward->Amount();
        // The label comes from a copy that holds the sum, since the reward itself describes only
        // its own share: money of 100 and then 50 becomes one entry of 150 in the place of the
        // first.
        alike->label = reward->Copy(alike->amount)->Description();
        if (dynamic_cast<const NonReactiveChestReward*>(reward.get())) alike->label.erase(0, 1); // without the x
    }
    return all;
}

std::string CandyMachinePrizes::NameOf(const Shown& shown) const {
    if (!dynamic_cast<const BoosterReward*>(shown.reward)) return {};
    return shown.label + " " + _needs->texts.Get(shown.reward->Preview());
}

int CandyMachinePrizes::Show(const std::vector<std::unique_ptr<Reward>>& rewards) {
    for (const auto& old : _shown)
        if (old) old->Destroy();
    _shown.clear();
    _promises.Clear();
    for (const Shown& shown : Merge(rewards)) {
        const CandyMachinePrize& prize = _needs->templates.Instantiate(_prize, Owner());
        Object& picture = _needs->templates.Instantiate("widgets/rewards/" + shown.reward->Preview(), *prize._picture);
        picture.Find<Rect>()->SetSize(prize._picture->Find<Rect>()->Size());
        picture.SetActive(true);
        const std::string name = NameOf(shown);
        prize._amount->SetText(name.empty() ? shown.label : "");
        // The callback holds the prize by reference and must not outlive it; hence _promises is
        // cleared along with the old prizes.
        if (dynamic_cast<const GemsReward*>(shown.reward))
            _promises.Add(
                _needs->gemPromise.Follow(*shown.reward->Copy(shown.amount),
                                          [&prize](const std::string& gems) { prize._amount->SetText(gems); }));
        prize._name->SetText(name);
        prize.Owner().SetActive(true);
        _shown.emplace_back(prize.Owner());
    }
    return static_cast<int>(_shown.size());
}

Sequence CandyMachinePrizes::PopIn() const {
    static constexpr double Pop = 0.35, Between = 0.07; // seconds
    const Sequence all = _needs->tweens.InOrder();
    // The starts are 0.07 seconds apart and the pops overlap, so 5 prizes take 4 * 0.07 + 0.35 =
    // 0.63 seconds.
    for (std::size_t i = 0; i < _shown.size(); ++i)
        all.Insert(static_cast<double>(i) * Between,
                   _needs->tweens.Scale(*_shown[i], Vec3(1), Pop).From(Vec3(0)).With(Ease::OutBack));
    return all;
}
