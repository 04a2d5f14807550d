#include "progression/zones/StarSurprises.h"

#include "core/texts/Texts.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/quiet/QuietMoment.h"
#include "park/speech/DialogueBubbleController.h"
#include "progression/zones/StarSight.h"
#include "progression/zones/ZoneOpening.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<StarSurprises> starSurprisesKind;

class StarSurprises::Surprise : public QueuedEvent<StarSurprises, StarSight*> {
public:
    Surprise(StarSurprises& holder, StarSight& sight) : QueuedEvent(&holder, &sight, {"StarSurprise", 108}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        StarSurprises& surprises = *_eventHolder;
        StarSight& sight = *_eventData;
        if (surprises._needs->quietMoment.IsPlayerBusy()) { // since it waits here
            InvokeEnded();
            return surprises.Await(sight);
        }
        surprises.Show(sight, [this] { InvokeEnded(); });
    }
};

void StarSurprises::Construct(const MGame& game) {
    _lifetime.Add(game.GameLoaded.SubscribeOnce([this, &game] {
        if (game.CurrentLevel.Get()) _lifetime.Add(FirstTrue(game.StarsAmountInitialized, [this] { Follow(); }));
    }));
}

void StarSurprises::Follow() {
    const Reactive<int>& stars = _needs->mGame.LevelStarsAmount;
    for (StarSight* sight : _needs->mGame.LevelNow().Owner().FindAllBelow<StarSight>()) {
        if (sight->_stars == 0) continue;
        if (stars.Get() >= sight->_stars) {
            sight->Owner().SetActive(true);
            continue;
        }
        _lifetime.Add(First(
            stars, [sight](int amount) { return amount >= sight->_stars; }, [this, sight](int) { Await(*sight); }));
    }
}

void StarSurprises::Await(StarSight& sight) {
    _needs->scene.tasks.Start("surprise for a star", _needs->scene.life.Token(), Offer(&sight));
}

Task<> StarSurprises::Offer(StarSight* sight) {
    static constexpr double Calm = 1; // seconds
    co_await _needs->quietMoment.Lasting(Calm);
    _needs->queuedEventsController.AddEvent(std::make_shared<Surprise>(*this, *sight));
}

void StarSurprises::Show(StarSight& sight, const std::function<void()>& onSeen) {
    _needs->zoneOpening.Show(sight, false);
    if (sight._whoGreets) _needs->scene.tasks.Start("greeting for a star", _needs->scene.life.Token(), Greet(&sight));
    _needs->tweens.Wait(sight._visit).Then(onSeen).On(sight);
}

Task<> StarSurprises::Greet(const StarSight* sight) {
    static constexpr double IsThere = 1.2, Reads = 5; // seconds
    co_await Seconds{IsThere};
    co_await _needs->dialogueBubbleController.Say(
        *sight->_whoGreets,
        {.text = _needs->texts.Get(sight->_greeting, sight->_stars), .type = DialogueBubbleType::Tutorial}, Reads);
}
