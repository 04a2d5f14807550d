#pragma once
#include <vector>

#include "ui/base/Window.h"

class Button;
class GameConfig;
class Image;
class Label;
class LevelConfig;
class LevelsMapConfig;
class MAudio;
class SparkleBurst;

struct BusinessGrowthParkBadge {
    Ref<Image> _parkImage;
    Ref<Label> _parkName;

    void Show(const LevelConfig& park) const;
};
BOOST_DESCRIBE_STRUCT(BusinessGrowthParkBadge, (), (_parkImage, _parkName))

// The park is completed: from here to the map, and on to the next one.
class BusinessGrowthPopup : public Window {
public:
    using Super = Window;
    BusinessGrowthParkBadge _currentLevelBadge, _nextLevelLevelBadge;
    Ref<Image> _prestigeImage; // the medal that the park brings
    Ref<Object> _boxes;        // with their amount
    Ref<Label> _boxRewardAmount;
    Ref<Button> _goButton;
    Ref<Object> _arrow;                        // to the way on, in the very first park
    Ref<Object> _cross;                        // to close it; not there
    std::vector<Ref<SparkleBurst>> _fireworks; // go off one after the other

    Signal<> Clicked; // on we go

    WindowType _windowType() const override { return {"BusinessGrowthPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"LevelUpScreen", 35}}; }
    void CloseByButton() override;
    void Wake() override;
    void Initialize(int currentLevel, int chestAmount);

private:
    void OnOpened() override;
    Task<> Celebrate() const;

    friend Container;
    struct Needs {
        MAudio& mAudio;
        const GameConfig& gameConfig;
        const LevelsMapConfig& levelsMapConfig;
    };
    Given<Needs> _needs;
    bool _canClickExit = true;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BusinessGrowthPopup, (),
                      (_currentLevelBadge, _nextLevelLevelBadge, _prestigeImage, _boxes, _boxRewardAmount, _goButton,
                       _arrow, _cross, _fireworks))
