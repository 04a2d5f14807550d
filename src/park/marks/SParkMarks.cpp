#include "park/marks/SParkMarks.h"

#include <array>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "park/buildings/BuildingInfo.h"
#include "park/characters/CharacterInfo.h"
#include "park/income/SStationIncome.h"
#include "park/marks/ParkMarks.h"
#include "park/stations/StationInfo.h"

static const ContentKind<SParkMarks> sParkMarksKind;

static constexpr std::array Faces{"FaceKiss",     "FaceSatisfied", "FaceVerySatisfied",
                                  "FaceHeartEye", "FaceHappy",     "FaceLmao"}; // by EmojiType
static constexpr std::array Cheers{"CheerHurry", "CheerGo", "CheerSuper", "CheerOnIt", "CheerZoom"};

void SParkMarks::Construct(ParkMarks& marks, const SStationIncome& income, Random& random, MPool& pool,
                           Templates& templates) {
    _marks = &marks;
    _income = &income;
    _random = &random;
    _mPool = &pool;
    _moneyEffect.it = &templates.Get("effects/MoneyBurst");
}

Task<> SParkMarks::OnSystemEnable() {
    LifetimeDisposables.Add(_income->Paid.Subscribe([this](const Payout& payout) {
        _marks->ShowPayout(payout);
        Glitter(payout.owner->MoneyParticlePoint()->Position());
    }));
    co_return;
}

void SParkMarks::OnInfoRegistered(TipsInfo& jar) {
    jar.LifetimeDisposables.Add(jar.Collected.Subscribe([this, &jar](double amount) {
        _marks->ShowMoney(amount, jar.MoneyPlace());
        Glitter(jar.MoneyPlace());
    }));
}

void SParkMarks::Glitter(Vec3 place) const { _mPool->Get(_moneyEffect, {.position = place}); }

void SParkMarks::OnInfoRegistered(EmojiOwnerInfo& owner) {
    Subscriptions& lifetime = owner.LifetimeDisposables;
    lifetime.Add(owner.ShowEmoji.Subscribe([this, &owner](EmojiType type) { ShowEmoji(owner, type); }));
    lifetime.Add(owner.ShowDefaultEmoji.Subscribe([this, &owner] { ShowEmoji(owner, owner._baseEmojiOwnerType); }));
    lifetime.Add(owner.ShowSadEmoji.Subscribe([this, &owner] { _marks->ShowFace("FaceSad", *owner._spawnPoint); }));
}

void SParkMarks::ShowEmoji(const EmojiOwnerInfo& owner, EmojiType type) {
    const char* face =
        type == EmojiType::Random ? _random->Pick("Emoji", Faces) : Faces[static_cast<std::size_t>(type)];
    _marks->ShowFace(face, *owner._spawnPoint);
}

void SParkMarks::OnInfoRegistered(EmployeeInfo& employee) {
    employee.LifetimeDisposables.Add(
        employee.CharacterInfo->OnServingFinished.Subscribe([this, &employee](const StationInfo* station) {
            if (station->BuildingInfo->StationType() == StationType::Slide)
                _marks->ShowWord("Go!", employee.EmojiOwnerInfo->_spawnPoint->Position());
        }));
}

void SParkMarks::OnInfoRegistered(PushableCharacterInfo& character) {
    character.LifetimeDisposables.Add(character.Pushing.Subscribe([this, &character](PushableCharacterInfo*) {
        const double now = In().tasks.Time().GameTime();
        double& until = _cheeredUntil[&character];
        if (now < until) return;
        until = now + ParkMarks::ShownFor;
        _marks->ShowWord(_random->Pick("Cheer", Cheers), character.Owner().Position() + Vec3(0, 2, 0));
    }));
}
