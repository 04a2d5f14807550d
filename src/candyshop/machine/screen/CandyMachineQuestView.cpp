/*
 * Shows one quest: the picture of its item, the amount out of the target and a preview of the
 * reward or of a key. Init and SetNewQuest share Show and differ only in the amount they start
 * from, the real progress or zero. UpdateAmountAsync climbs from there. _currentAmount is what the
 * player sees, which can lag behind the real progress, and Misses counts from it.
 */
#include "candyshop/machine/screen/CandyMachineQuestView.h"

#include <fmt/format.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "candyshop/machine/quests/CandyMachineQuests.h"
#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<CandyMachineQuestView> candyMachineQuestViewKind;

static std::string PictureOf(CandyItemType item) {
    // The path contains the enumerator's name, so renaming an item means renaming its picture too.
    return std::string("pictures/prizes/") + boost::describe::enum_to_string(item, "");
}

void CandyMachineQuestView::Init(const std::string& id) { Show(id, _needs->candyMachineQuests.GetQuestProgress(id)); }
void CandyMachineQuestView::SetNewQuest(const std::string& id) { Show(id, 0); }

void CandyMachineQuestView::Show(const std::string& id, int amount) {
    // Set before ShowAmount, which looks up the target by it.
    _questId = id;
    const CandyMachineQuests::Quest& quest = _needs->candyMachineQuests.QuestOf(id);
    _icon->SetModel(PictureOf(quest._itemType));
    _particles->picture = PictureOf(quest._itemType);
    ShowAmount(amount);
    // Emptied first, else the pictures of earlier quests would pile up in the holder.
    for (const auto& old : _reward->Children()) old->Destroy();
    Object& picture = _needs->templates.Instantiate(
        quest._reward ? "widgets/rewards/" + quest._reward->Preview() : "widgets/candyshop/KeyPicture", *_reward);
    picture.Find<Rect>()->SetSize(_reward->Find<Rect>()->Size());
    picture.SetActive(true);
}

void CandyMachineQuestView::ShowAmount(int amount) {
    _currentAmount = amount;
    const int target = _needs->candyMachineQuests.QuestOf(_questId)._targetAmount;
    // Only the text is clamped: 7 out of 5 reads 5/5, while _currentAmount stays 7.
    _amount->SetText(fmt::format("{}/{}", std::clamp(amount, 0, target), target));
}

int CandyMachineQuestView::Misses(CandyItemType item) const {
    // The panel skips Init for a place with nothing open, so _questId may be unset or belong to a
    // finished quest. The mark is therefore checked before the lookup.
    if (_completedMark->IsActive()) return 0;
    const CandyMachineQuests::Quest& quest = _needs->candyMachineQuests.QuestOf(_questId);
    return quest._itemType == item ? std::max(quest._targetAmount - _currentAmount, 0) : 0;
}

void CandyMachineQuestView::SetCompletedView(bool completed) const {
    _icon->Owner().SetActive(!completed);
    _amount->Owner().SetActive(!completed);
    _reward->Parent()->SetActive(!completed);
    _completedMark->SetActive(completed);
}

Task<> CandyMachineQuestView::UpdateAmountAsync(int newAmount) {
    static constexpr double Rise = 0.05, Fall = 0.1, OneByOne = 0.13; // seconds
    Tweens& tweens = _needs->tweens;
    Object& number = _amount->Owner();
    // An amount that is not above the one shown changes nothing. From 2 to 5 there are three
    // steps, 0.39 seconds in all.
    while (_currentAmount < newAmount) {
        ShowAmount(_currentAmount + 1);
        // A pulse takes 0.15 seconds but the next number comes after 0.13, so the old pulse is
        // still running and has to go before the new one starts from full size.
        tweens.Kill(number);
        tweens.InOrder()
            .Append(tweens.Scale(number, Vec3(1.2f), Rise).From(Vec3(1)).With(Ease::OutQuad))
            .Append(tweens.Scale(number, Vec3(1), Fall).With(Ease::InSine))
            .On(number);
        co_await Seconds{OneByOne};
    }
}

Task<> CandyMachineQuestView::PlayCompletion() {
    static constexpr int Beats = 3;
    static constexpr double Between = 0.12; // seconds
    _particles->Play();
    _needs->mAudio.PlaySound(AudioEvent::GemPanel);
    // The wait after each beat also holds back the caller: the key sets off 0.36 seconds after the
    // burst.
    for (int i = 0; i < Beats; ++i) {
        _needs->mVibration.VibrateHaptic(HapticPreset::LightImpact);
        co_await Seconds{Between};
    }
}
