#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Button;
class GameStats;
class Label;
class MetaConfig;
class MResearchCenter;
class MetaInventory;
class ResearchAttemptController;
class Texts;
class UIRewardedButton;

// How the next research is paid: with a book, for nothing or with an ad, or with gems. What can be used now stands side
// by side.
class ResearchButtons : public Component {
public:
    Ref<Button> _booksButton, _freeButton, _gemsButton;
    Ref<UIRewardedButton> _rewardedButton;
    Ref<Label> _booksPrice, _gemsPrice;
    bool _showsOne = false; // the first of them, gems at last

    void SwitchToOne(bool isOn);

    void Construct();
    static constexpr auto Inject = &ResearchButtons::Construct;

    void Enable() override;
    void Disable() override { _enabled.Clear(); }

private:
    void UpdateButtons();
    void ArmAd();

    friend Container;
    struct Needs {
        MResearchCenter& mResearchCenter;
        const MetaConfig& metaConfig;
        const MetaInventory& metaInventory;
        const ResearchAttemptController& researchAttemptController;
        const GameStats& gameStats;
        Texts& texts;
    };
    Given<Needs> _needs;
    bool _needsAd = false; // it is offered for lack of a book
    Subscriptions _lifetime, _enabled;
};
BOOST_DESCRIBE_STRUCT(ResearchButtons, (),
                      (_booksButton, _freeButton, _gemsButton, _rewardedButton, _booksPrice, _gemsPrice, _showsOne))
