#pragma once
#include <map>
#include <vector>

#include "engine/frame/Task.h"
#include "park/levels/LevelProgression.h"
#include "ui/base/Window.h"

class Button;
class CanvasGroup;
class Image;
class Label;
class Rect;
class RunningLevel;
class SparkleBurst;
class Texts;
class UIRewardedButton;

// What there is to tell about a new star level of the park.
struct ZoneUnlockedScreenData {
    int Level = 0;
    const ::BuildingUnlockLevelData* BuildingUnlockLevelData = nullptr; // the zone that opened, or the last one
    double Money = 0;
    std::vector<NewLevelResultType> ResultTypes;
    bool IsMaxLevel = false;
};

enum class NewLevelRewardType { None = 0, Money = 1, LootBoxes = 2 };
BOOST_DESCRIBE_ENUM(NewLevelRewardType, None, Money, LootBoxes)

struct NewLevelRewardInfo {
    Ref<Object> _icon;   // shown for this kind of reward
    int _multiplier = 3; // for an ad
};
BOOST_DESCRIBE_STRUCT(NewLevelRewardInfo, (), (_icon, _multiplier))

struct NewLevelResultInfo { // a card
    NewLevelResultType _type = NewLevelResultType::Reward;
    Ref<CanvasGroup> _cg;
};
BOOST_DESCRIBE_STRUCT(NewLevelResultInfo, (), (_type, _cg))

// The park has reached a new star level: what opened, and a reward that an ad multiplies.
class ZoneUnlockedScreen : public Window {
public:
    using Super = Window;

    Ref<Label> _levelLabel, _mainDescriptionLabel, _zoneLabel, _maxLevelLabel, _rewardLabel;
    Ref<Label> _buildingLabel;                                // which of the new ones the picture shows
    Ref<Label> _useLabel;                                     // what the money is for
    Ref<Label> _enoughLabel, _rewardButtonText, _xBadgeLabel; // on the buttons
    Ref<Object> _xBadge;
    Ref<Image> _zoneIcon;
    std::map<NewLevelRewardType, NewLevelRewardInfo> _info;
    std::vector<NewLevelResultInfo> _resultInfos; // the new zone's card comes first
    Ref<UIRewardedButton> _offerButton;
    Ref<CanvasGroup> _offerButtonCanvasGroup, _canvasGroup;
    Ref<Button> _closeButton;
    Ref<Object> _moneyOriginRegular, _moneyOriginOffer; // where coins start to fly
    Ref<Rect> _star;
    Ref<SparkleBurst> _burst; // round it, as it arrives

    Signal<> Closing1, ClosingForInventory; // one after the other, while it closes
    Signal<> LootBoxRewardSeen;             // an ad was watched for more boxes
    Signal<int, const Object*> Taken;       // so many times the money, none for boxes; from there

    WindowType _windowType() const override { return {"ZoneUnlockedScreen"}; }
    void Init(const ZoneUnlockedScreenData& data); // once it opens
    void SetLootBoxesAsReward(int lootBoxAmount);  // before it opens
    void BringStar(Vec2 from); // once it opens: the star flies in from there on the screen, in pixels
    int GetRewardMultiplier(NewLevelRewardType type) const { return _info.at(type)._multiplier; }

private:
    void FadeIn() override;
    Tween FadeOut() override;
    void OnOpened() override;
    void OnClosed() override;
    void UnSubscribeEvents() override;
    const BuildingInfo& ShownBuilding(const ::BuildingUnlockLevelData& zone) const;
    std::string NameOf(const BuildingInfo& building) const;
    void SetReward(const std::string& amount, const std::string& enough, const std::string& offered);
    void OnResultAnimationStarted();
    void OnResultsShown();
    void ShowButton(Object& button) const;
    void GetReward();
    void OnCloseButtonClicked();
    void Take(int times, const Object& origin);
    Task<> Leave();

    friend Container;
    struct Needs {
        Texts& texts;
        const RunningLevel& runningLevel;
    };
    Given<Needs> _needs;
    NewLevelRewardType _rewardType = NewLevelRewardType::None;
    double _money = 0;
    bool _isForBuilding = false; // the money helps to buy the first of the new zone
    Subscriptions _closeButtonClicked;
};
BOOST_DESCRIBE_STRUCT(ZoneUnlockedScreen, (),
                      (_levelLabel, _mainDescriptionLabel, _zoneLabel, _buildingLabel, _maxLevelLabel, _rewardLabel,
                       _useLabel, _enoughLabel, _rewardButtonText, _xBadgeLabel, _xBadge, _zoneIcon, _info,
                       _resultInfos, _offerButton, _offerButtonCanvasGroup, _canvasGroup, _closeButton,
                       _moneyOriginRegular, _moneyOriginOffer, _star, _burst))
