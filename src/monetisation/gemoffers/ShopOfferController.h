#pragma once
#include <boost/describe.hpp>
#include <list>
#include <string>

#include "economy/income/IncomeBoostSource.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Task.h"
#include "engine/scene/Container.h"

class EconomyEvents;
class GameStats;
class GemOffersConfig;
class MGame;
class MIncome;
class PrefsManager;
class Scene;
struct ShopGemOffer;

// The gem offers that run: each multiplies all income, counts on while the game is closed, and goes on from park to
// park. A clock that is set back ends them.
class ShopOfferController {
public:
    struct OfferSaveData {
        float Multiplier = 0;
        std::string SavedTime; // of its start
        float Seconds = 0, RemainingTime = 0;
    };

    void Construct(Scene& scene, MGame& game);
    static constexpr auto Inject = &ShopOfferController::Construct;
    ~ShopOfferController() { OnLevelUpped(); }

    void AddOffer(const ShopGemOffer& offer);  // pays with gems
    void AddReward(const ShopGemOffer& offer); // a gift
    bool HaveOffer(const ShopGemOffer& offer) const;
    float GetOfferRemainingDuration(const ShopGemOffer& offer) const; // seconds; 0: it doesn't run
    void RemoveOffer(const ShopGemOffer& offer);
    void OnLevelUpped(); // the park ends: the next one goes on with them; harmless twice

private:
    struct Running {
        const ShopGemOffer* offer;
        Instant startTime;
        float remainingTime; // seconds
        MIncomeBoostSources::Source source = {};
    };
    bool CanAdd(const ShopGemOffer& offer) const;
    void Start(const ShopGemOffer& offer);
    void Run(const ShopGemOffer& offer, Instant startTime);
    void Load();
    void Save() const;
    void Check();
    Task<> CheckEachSecond();

    friend Container;
    struct Needs {
        EconomyEvents& economyEvents;
        MIncome& mIncome;
        MIncomeBoostSources& mIncomeBoostSources;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        const GemOffersConfig& gemOffersConfig;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::list<Running> _savedOffers;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(ShopOfferController::OfferSaveData, (), (Multiplier, SavedTime, Seconds, RemainingTime))
