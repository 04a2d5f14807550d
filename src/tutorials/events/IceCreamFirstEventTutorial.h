#pragma once
#include "tutorials/QueuedTutorial.h"

class HEMainScreen;
class HESoftShopScreen;
class HybridEventUIMediator;
class MHybridEvent;
class MUI;
class PrefsManager;
class Texts;

// Leads through the player's first ice-cream days, once a star has brought the first ice cream: serve one, take the
// first step, read the rules, and take the first treat. Until then the stand's button only tells what it is about.
class IceCreamFirstEventTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &IceCreamFirstEventTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void OnActive();
    void StartTutorial() override;
    void OnButtonShown();
    Task<> ShowServing();
    Task<> ShowStep();
    void OnClaimed();
    Task<> ShowRulesSoon();
    void ShowRules();
    void ShowShop();
    void GuideInShop();
    void Release() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MHybridEvent& mHybridEvent;
        HybridEventUIMediator& hybridEventUIMediator;
        PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
    Ref<HEMainScreen> _mainScreen;
    Ref<HESoftShopScreen> _softShopScreen;
};
