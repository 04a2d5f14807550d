#pragma once
#include <string>

#include "engine/reactive/Subscription.h"
#include "monetisation/shop/IShopElement.h"
#include "saves/cloud/ApprovedKeys.h"
#include "ui/elements/MarkableButton.h"

class Button;
class Clock;
class Label;
class PrefsManager;
class Texts;
class UIRewardedButton;

// Gives something for an ad, a few times in a row before a cooldown. The first ad begins a cycle; when that is over,
// all attempts are there again. A clock that is set back counts as time that has passed.
class AdAttemptButton : public MarkableButton, public IShopElement, public IMakesKeys {
public:
    int _id = 0; // players' saves know the button by it
    Ref<UIRewardedButton> _rewardedButton;
    Ref<Button> _freeButton; // stands in its place once, in the tutorial; may be left out
    Ref<Object> _lockedButton;
    Ref<Label> _cooldownText;  // on that
    Ref<Label> _attemptsLabel; // how many are left

    Signal<> RewardReceived;
    Signal<> FreeRewardReceived;

    bool IsAvailable() const { return GetCooldownLeft() <= 0; } // no cycle runs
    float GetCooldownLeft() const;                              // seconds; -1: no cycle runs
    int LeftAttempts() const { return _leftAttempts; }
    void MakeFree(); // for one tap
    void TakeFree();
    Button& FreeButton() const { return *_freeButton; }

    void OnShopOpened() override;
    bool HasActiveOffer() const override;
    bool HasFreeOffer() const override;
    void Update() override { UpdateTimer(); }
    void AddKeysTo(ApprovedKeys& keys) const override;

protected:
    virtual std::string PrefAdTime() const = 0;
    virtual std::string PrefAdAttempts() const = 0;
    virtual void Init() = 0; // calls the one below
    virtual void GiveReward() = 0;
    virtual void UpdateButtonVisual() {}
    void Subscribe() override {}
    void Unsubscribe() override {}

    void Init(int attempts, float cooldown); // seconds

private:
    void UpdateTimer();
    void ShowLocked();
    void ShowUnlocked(bool isNew);
    void OnRewardSeen();

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const Clock& clock;
        Texts& texts;
    };
    Given<Needs> _needs;
    float _buttonCooldown = 0;
    int _leftAttempts = 0, _totalAttempts = 0;
    bool _timerInProgress = false;
    Subscriptions _free;
};
BOOST_DESCRIBE_STRUCT(AdAttemptButton, (MarkableButton),
                      (_id, _rewardedButton, _freeButton, _lockedButton, _cooldownText, _attemptsLabel))
