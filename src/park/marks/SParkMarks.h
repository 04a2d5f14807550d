/*
 * The system between what happens to people, tills and jars and the marks that show it. BaseSystem
 * calls an OnInfoRegistered overload for each kind of info, where the subscriptions are made;
 * OnSight does what has to wait for placing. Between these calls it remembers just two things:
 * until when each character has been cheered, and where tips were taken.
 */
#pragma once
#include <map>
#include <optional>

#include "core/systems/BaseSystem.h"
#include "engine/content/Templates.h"
#include "engine/widgets/UpdatedOnSight.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/PushableCharacterInfo.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/tips/TipsInfo.h"

class InputZoned;
class MarkPlan;
class MoneyRewardAnimator;
class ParkMarks;
class Random;
class SStationIncome;
class TipMark;
class Tweens;
struct Payout;

// Tells what is to show over the park: each payment, the feelings of people, and what they call out.
class SParkMarks : public BaseSystem<EmojiOwnerInfo, EmployeeInfo, PushableCharacterInfo, TipsInfo>,
                   public UpdatedOnSight {
public:
    void Construct(Templates& templates);
    static constexpr auto Inject = &SParkMarks::Construct;
    void OnSight() override;

private:
    Task<> OnSystemEnable() override;
    void OnInfoRegistered(EmojiOwnerInfo& owner) override;
    void OnInfoRegistered(EmployeeInfo& employee) override;
    void OnInfoRegistered(PushableCharacterInfo& character) override;
    void OnInfoRegistered(TipsInfo& jar) override;
    // Finds or makes the mark of this jar; the reference belongs to an object below ParkMarks, not
    // to this system.
    TipMark& MarkFor(TipsInfo& jar) const;
    // The map is keyed by address. Were the entry left, it would stay for good, and a later
    // character at the same address would inherit its silence.
    void OnInfoRemoved(PushableCharacterInfo& character) override { _cheeredUntil.erase(&character); }
    void ShowPayout(const Payout& payout) const;
    void RingUp(Object& till) const;
    void ShowEmoji(const EmojiOwnerInfo& owner, EmojiType type);

    friend Container;
    struct Needs {
        ParkMarks& parkMarks;
        MarkPlan& markPlan;
        const SStationIncome& sStationIncome;
        const InputZoned& inputZoned;
        Random& random;
        MoneyRewardAnimator& moneyRewardAnimator;
        Templates& templates;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    // Must point to the template before the first jar registers, as MarkFor instantiates it.
    TemplateOf<TipMark> _tipMark;
    std::map<const PushableCharacterInfo*, double> _cheeredUntil; // one word at a time
    std::optional<Vec3> _tipsPlace;                               // on the screen, where the player has just taken them
};
