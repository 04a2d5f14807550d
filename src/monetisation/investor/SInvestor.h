#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "config/stations/StationType.h"
#include "core/systems/BaseSystem.h"
#include "engine/content/Templates.h"
#include "monetisation/investor/InvestorInfo.h"
#include "monetisation/investor/InvestorOffer.h"
#include "ui/queue/LockableEntityMediator.h"

class AdEvents;
class GameStats;
class InvestorRewardCalculator;
class LevelConfig;
class MAudio;
class MNonConsumables;
class MPool;
class MRemoteConfig;
class MUI;
class MoreAdsForGoogle;
class PrefsManager;
class Random;
class Templates;
class Tweens;
struct GlobalBuffStats;
struct LevelStats;
struct RewardEvents;

// Lets the investor come by from the third park on: he stands there for a while, goes, and comes back. Whoever taps him
// is offered money or gems for an ad; each fifth time he gives twice as much.
class SInvestor : public BaseSystem<InvestorLevelInfo, InvestorInfo> {
public:
    TemplateOf<InvestorInfo> _investorTemplate;
    int _gems = 3;                                // that he gives when it is no money
    float _walkDistance = 2.2f, _walkTime = 1.4f; // units, seconds

    void Construct(QueuedEventsController& queue);
    static constexpr auto Inject = &SInvestor::Construct;

    void OnInvestorClick();        // on him, or on what he says
    InvestorOffer Offered() const; // by the one who is there

protected:
    virtual void AwaitStation(); // until he comes for the first time
    void StartOnceBuilt(StationType station, int level);
    void StartInvestorLogic(bool useStartDelay);
    virtual double WithExtras(double reward) const { return reward; } // of this kind of park
    virtual bool IsInCandyShop() const { return false; }              // reports tell his ads apart

private:
    void OnInfoRegistered(InvestorLevelInfo& park) override;
    void OnInfoRegistered(InvestorInfo& investor) override;
    void OnInfoRemoved(InvestorInfo& investor) override;
    void OnSystemDisable() override { _visit.Cancel(); }

    bool ComesToThisPark() const;
    void AwaitSlide();
    Task<> Visit(bool useStartDelay);
    double HideDuration() const;
    void ShowInvestor();
    void OnInvestorHidden();
    void HideLook(Object& look) const;
    void PlayEffect() const;

    bool DrawGems() const;
    double MoneyOffered() const;
    void InitializePopup();
    void OnAdWatched(const Object* from);

    friend Container;
    struct Needs {
        MUI& mUI;
        MPool& mPool;
        MAudio& mAudio;
        AdEvents& adEvents;
        Templates& templates;
        Tweens& tweens;
        Random& random;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
        InvestorRewardCalculator& investorRewardCalculator;
        const MoreAdsForGoogle& moreAdsForGoogle;
        const MNonConsumables& mNonConsumables;
        const MRemoteConfig& mRemoteConfig;
        const LevelConfig& levelConfig;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        const GlobalBuffStats& globalBuffStats;
    };
    Given<Needs> _needs;
    Ref<InvestorInfo> _investorInfo;
    std::optional<LockableEntityMediator> _lockableEntityMediator;
    bool _isClicksLocked = false; // something else has the screen
    double _cachedReward = 0;     // what he promised as he came
    bool _givesGems = false;      // in place of it
    InvestorOffer _offer;         // that the player looks at
    CancelSource _visit;
    Subscriptions _popup;
};
BOOST_DESCRIBE_STRUCT(SInvestor, (), (_investorTemplate, _gems, _walkDistance, _walkTime))
