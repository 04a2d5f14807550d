#pragma once
#include "monetisation/shop/IShopElement.h"
#include "ui/elements/MarkableButton.h"

class BaseUI;
class Button;
class Image;
class Label;
class MNonConsumables;
class MRemoteConfig;
class Panel;
class PrefsManager;
class Texts;
class TravelBox;
class Tweens;
class UIRewardedButton;

// The travel box as a card of the shop: what it is, how far the next level is, and the button that gets it.
class TravelBoxButton : public MarkableButton, public IShopElement {
public:
    Ref<Image> _picture;
    Ref<Button> _infoButton; // tells what the boxes of all levels hold
    Ref<Label> _levelLabel, _progressLabel;
    Ref<Panel> _progressBar;
    Ref<UIRewardedButton> _rewardedButton;
    Ref<Object> _lockedButton; // in its place until the next cycle
    Ref<Label> _lockedTimer;
    Ref<Label> _availableLabel; // how many can be taken until the next cycle

    void Update() override;
    void OnShopOpened() override { UpdateShown(); }
    bool HasActiveOffer() const override;
    bool HasFreeOffer() const override;
    UIRewardedButton& RewardedButton() const { return *_rewardedButton; }
    void ForceShow(); // for the tutorial, though boxes aren't sold yet

private:
    bool IsOffered() const;
    void UpdateShown();
    void Subscribe() override;
    void Unsubscribe() override;
    void UpdateButtonVisual();
    void OfferForAd();
    void UpdateProgressBar(bool isInstant);
    void ShowLevel() const;

    friend Container;
    struct Needs {
        TravelBox& travelBox;
        const MNonConsumables& mNonConsumables;
        const MRemoteConfig& mRemoteConfig;
        const PrefsManager& prefsManager;
        Texts& texts;
        Tweens& tweens;
        BaseUI& baseUI;
    };
    Given<Needs> _needs;
    bool _isForced = false;
    Subscriptions _openedDisposable;
    Subscription _untilFree;
};
BOOST_DESCRIBE_STRUCT(TravelBoxButton, (MarkableButton),
                      (_picture, _infoButton, _levelLabel, _progressLabel, _progressBar, _rewardedButton, _lockedButton,
                       _lockedTimer, _availableLabel))
