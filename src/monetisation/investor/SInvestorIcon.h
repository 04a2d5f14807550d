#pragma once
#include "core/systems/BaseSystem.h"
#include "engine/widgets/UpdatedOnSight.h"
#include "monetisation/investor/InvestorIconInfo.h"
#include "monetisation/investor/InvestorInfo.h"

class GemPromise;
class IncomeBoosts;
class MCamera;
class MRemoteConfig;
class MSpeed;
class PrefsManager;
class SInvestor;
class SWorldArrow;
class Tweens;

// Points out the investor: the very first one by an arrow, all others by a bubble with what they would give, which
// waits at the edge of the screen while he is out of sight.
class SInvestorIcon : public BaseSystem<InvestorInfo, InvestorIconInfo>, public UpdatedOnSight {
public:
    Signal<> InvestorAppeared, InvestorClicked; // the very first one

    void OnSight() override;

private:
    void OnInfoRegistered(InvestorInfo& investor) override;
    void OnInfoRegistered(InvestorIconInfo& icon) override;
    void OnInfoRemoved(InvestorInfo&) override { _investorInfo = nullptr; }
    void OnInfoRemoved(InvestorIconInfo&) override { _iconInfo = nullptr; }

    void PointAtFirst(InvestorInfo& investor);
    SWorldArrow& Arrows() const; // a rule beside this one
    void Show();
    void Hide();
    void Place() const;
    void PlaceTail(Vec2 toInvestor) const;
    void WriteOffer();

    friend Container;
    struct Needs {
        SInvestor& sInvestor;
        const GemPromise& gemPromise;
        const MCamera& mCamera;
        const MRemoteConfig& mRemoteConfig;
        const IncomeBoosts& incomeBoosts;
        const MSpeed& mSpeed;
        PrefsManager& prefsManager;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    InvestorInfo* _investorInfo = nullptr;
    InvestorIconInfo* _iconInfo = nullptr; // none while the main screen is closed
    bool _isShown = false;
    double _writtenAmount = -1; // in the bubble
    Subscriptions _firstVisit;
};
BOOST_DESCRIBE_STRUCT(SInvestorIcon, (), ())
