#include "monetisation/piggybank/view/PiggyBankModel.h"

#include <boost/describe/enum_to_string.hpp>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Diorama.h"
#include "engine/world/models/Model.h"
#include "monetisation/piggybank/MPiggyBank.h"

static const ContentKind<PiggyBankModel> piggyBankModelKind;

void PiggyBankModel::Enable() {
    static constexpr float Swing = 4;          // degrees to both sides
    static constexpr double SwingTime = 1.725; // seconds
    const PiggyBankProgress& progress = _needs->mPiggyBank.Progress();
    Object* bank = Owner().Find<Diorama>()->FindPath("Bank/Pig");
    if (!bank || !_needs->mPiggyBank.Timer().IsActive()) return;
    const PiggyBankState state = _needs->mPiggyBank.Timer().CurrentState().Get();
    bank->FindPath("Body")->Find<Model>()->Show(
        RecipeName{std::string("rewards/piggy/") + boost::describe::enum_to_string(state, "")});
    DropGems(*bank->FindPath("Gems"), static_cast<float>(progress.CurrentCollectedAmount.Get()) /
                                          static_cast<float>(progress.CurrentCapacity()));

    if (!_rest) _rest = bank->LocalRotation();
    _needs->tweens.Turn(*bank, *_rest * Turned({0, Swing, 0}), SwingTime)
        .From(*_rest * Turned({0, -Swing, 0}))
        .With(Ease::InOutSine)
        .BackAndForth()
        .Forever()
        .While(WhileActive());
    _needs->tweens.Scale(Owner(), Vec3(1), 0.8).From(Vec3(0.2f)).With({Ease::OutElastic, 1.4f, 1}).While(WhileActive());
}

// Through the slot, one after the other.
void PiggyBankModel::DropGems(Object& gems, float part) {
    static constexpr double Begin = 0.45, Between = 0.018, Fall = 0.3; // seconds
    const Vec3 slot{0, 1.7f, 0.28f};
    if (_places.empty())
        for (const auto& heap : gems.Children())
            for (const auto& gem : heap->Children())
                _places.push_back({gem.get(), gem->LocalPosition(), gem->LocalScale()});
    const auto count = static_cast<std::size_t>(std::ceil(part * static_cast<float>(_places.size())));
    for (std::size_t i = 0; i < _places.size(); ++i) {
        const auto& [gem, place, scale] = _places[i];
        gem->Parent()->SetActive(true);
        gem->SetActive(i < count);
        if (i >= count) continue;
        const double delay = Begin + Between * static_cast<double>(i);
        _needs->tweens.Scale(*gem, scale, Fall / 2).From(Vec3(0)).After(delay).While(WhileActive());
        _needs->tweens.Move(*gem, place, Fall).From(slot).After(delay).With(Ease::InQuad).While(WhileActive());
    }
}
