/*
 * Turns events of the park into marks over it. Payments, tips, emojis, finished rides and pushes
 * arrive through subscriptions, most of them tied to the lifetime of the info that raises them,
 * and are passed on to ParkMarks, which keeps and draws them. Payments also make the till bounce
 * and shine, and each tip jar gets a TipMark of its own. OnSight then places the marks and sends
 * off the coins, including those of tips taken since the last time.
 */
#include "park/marks/SParkMarks.h"

#include <algorithm>
#include <array>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Rect.h"
#include "engine/world/models/Model.h"
#include "park/buildings/Wobble.h"
#include "park/characters/CharacterInfo.h"
#include "park/income/SStationIncome.h"
#include "park/marks/MarkPlan.h"
#include "park/marks/ParkMarks.h"
#include "park/marks/TipMark.h"
#include "park/speech/DialogueBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "rewards/RewardAnimator.h"
#include "view/input/InputZoned.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<SParkMarks> sParkMarksKind;

static constexpr std::array Cheers{"CheerHurry", "CheerGo", "CheerSuper", "CheerOnIt", "CheerZoom"};

void SParkMarks::Construct(Templates& templates) { _tipMark.it = &templates.Get("widgets/buildings/TipMark"); }

Task<> SParkMarks::OnSystemEnable() {
    LifetimeDisposables.Add(
        _needs->sStationIncome.Paid.Subscribe([this](const Payout& payout) { ShowPayout(payout); }));
    co_return;
}

void SParkMarks::ShowPayout(const Payout& payout) const {
    _needs->parkMarks.ShowPayout(payout);
    // Without a till the payment still shows; only the bounce and the shine are left out.
    if (Object* till = payout.owner->Till()) RingUp(*till);
}

// It springs up as the coin pops out of it, golden with a dark rim as that.
void SParkMarks::RingUp(Object& till) const {
    static constexpr float Springs = 0.76f;               // of its height
    static constexpr double Bounces = 0.75, Shines = 0.6; // seconds
    static constexpr float LineWidth = 0.12f;             // units
    static const Vec3 Gold(1, 0.8f, 0.15f), Rim(0.5f, 0.22f, 0);
    Wobble(_needs->tweens, till, Springs, Bounces);
    // The shine outlasts this call, so it holds its own list of Refs and skips a model that has
    // gone meanwhile.
    std::vector<Ref<Model>> models;
    for (Model* model : till.FindAllBelow<Model>()) models.emplace_back(*model);
    const auto shine = [models](const float& left) {
        for (const Ref<Model>& model : models) {
            if (!model) continue;
            model->finish.flash = Color(Gold, 0.75f * left);
            model->finish.rim = Color(Rim, LineWidth * left);
        }
    };
    // InQuad starts slowly: halfway through, the value has only fallen from 1 to 0.75, so the
    // flash still has 0.75 * 0.75 = 0.56 of its opacity. It ends at 0, which takes both gold and
    // rim away.
    _needs->tweens.Value(1, 0, Shines, shine).With(Ease::InQuad).On(till).ForShow();
}

// Looks for the mark among the objects below ParkMarks, by the identity of its jar, and makes one
// only if none is found. Calling it again for the same jar therefore gives the same mark.
TipMark& SParkMarks::MarkFor(TipsInfo& jar) const {
    const auto marks = _needs->parkMarks.Owner().FindAllBelow<TipMark>();
    const auto found = std::ranges::find_if(marks, [&](const TipMark* mark) { return mark->IsFor(jar); });
    if (found != marks.end()) return **found;
    TipMark& made = _needs->templates.Instantiate(_tipMark, _needs->parkMarks.Owner());
    made.ShowFor(jar);
    made.Owner().SetActive(true);
    return made;
}

void SParkMarks::OnInfoRegistered(TipsInfo& jar) {
    MarkFor(jar);
    jar.LifetimeDisposables.Add(jar.Collected.Subscribe([this, &jar](double amount) {
        _needs->parkMarks.ShowMoney(amount, jar.MoneyPlace(), true);
        // Only the place is noted here; the flight starts in the next OnSight. A second collection
        // before that replaces the place, so one flight starts from the later jar.
        _tipsPlace = Vec3(MarkFor(jar)._body->MiddleOnScreen(), 0);
    }));
}

void SParkMarks::OnSight() {
    for (DialogueBubble* bubble : In().All<DialogueBubble>()) bubble->OnSight();
    _needs->markPlan.PlaceAll();
    _needs->parkMarks.SendCoins();
    // The exchange empties the place, so one collection starts one flight and not another at each
    // sight.
    if (const auto from = std::exchange(_tipsPlace, {})) _needs->moneyRewardAnimator.ShowFlight(*from);
}

void SParkMarks::OnInfoRegistered(EmojiOwnerInfo& owner) {
    Subscriptions& lifetime = owner.LifetimeDisposables;
    lifetime.Add(owner.ShowEmoji.Subscribe([this, &owner](EmojiType type) { ShowEmoji(owner, type); }));
    lifetime.Add(owner.ShowDefaultEmoji.Subscribe([this, &owner] { ShowEmoji(owner, owner._baseEmojiOwnerType); }));
    lifetime.Add(
        owner.ShowSadEmoji.Subscribe([this, &owner] { _needs->parkMarks.ShowFace("FaceSad", *owner._spawnPoint); }));
}

void SParkMarks::ShowEmoji(const EmojiOwnerInfo& owner, EmojiType type) {
    _needs->parkMarks.ShowFace(FaceOf(type, _needs->random), *owner._spawnPoint);
}

void SParkMarks::OnInfoRegistered(EmployeeInfo& employee) {
    employee.LifetimeDisposables.Add(
        employee.CharacterInfo->OnServingFinished.Subscribe([this, &employee](const StationInfo* station) {
            // The station may be null, and finishing at other types than the slide calls out
            // nothing.
            if (station && station->BuildingInfo->StationType() == StationType::Slide)
                _needs->parkMarks.ShowWord("Go!", employee.EmojiOwnerInfo->_spawnPoint->Position());
        }));
}

void SParkMarks::OnInfoRegistered(PushableCharacterInfo& character) {
    if (auto* tapped = character.Owner().Find<MouseClickableObject>())
        character.LifetimeDisposables.Add(tapped->PointerDowned.Subscribe(
            [this] { _needs->parkMarks.ShowTap(_needs->inputZoned.LastActivityPosition()); }));
    static constexpr Vec3 BesideHead{2.6f, 0.6f, 0}; // over it hangs what was paid
    character.LifetimeDisposables.Add(character.Pushing.Subscribe([this, &character](PushableCharacterInfo*) {
        const double now = In().tasks.Time().GameTime();
        // A character not seen before gets 0 here, so its first push is cheered. After a cheer at
        // 10 s, pushes are silent until 11.2 s.
        double& until = _cheeredUntil[&character];
        if (now < until) return;
        until = now + ParkMarks::ShownFor;
        _needs->parkMarks.ShowWord(_needs->random.Pick("Cheer", Cheers), character.Owner().Position() + BesideHead);
    }));
}
