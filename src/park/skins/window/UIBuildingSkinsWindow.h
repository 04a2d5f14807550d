#pragma once
#include <vector>

#include "config/BuildingSkinsConfig.h"
#include "config/stations/StationType.h"
#include "engine/scene/Math.h"
#include "ui/base/Window.h"

class BuildingSkinCard;
class Button;
class CanvasGroup;
class ContentCheck;
class GameStats;
class Label;
class MAudio;
class UIRewardedButton;

// Decorate: lets the player choose the look of a building, which shows each of them meanwhile.
class UIBuildingSkinsWindow : public Window {
public:
    using Super = Window;
    static constexpr float CardsSpacing = 52.7f;

    std::vector<Ref<BuildingSkinCard>> _cards;
    Ref<Button> _applyButton;         // for a look that is free
    Ref<UIRewardedButton> _getButton; // for one that costs an ad
    Ref<CanvasGroup> _vignetteImage, _captionShadeImage, _captionText;
    Ref<Label> _applyText;
    Ref<Label> _hint;              // what choosing this look means
    float _pause = 0.08f;          // seconds between two cards
    float _applyButtonStart = 207; // height at which the buttons rest

    Signal<int> EventSelected, EventApplied; // number of the look

    WindowType _windowType() const override { return {"SkinsWindow"}; }
    void CheckSettings(const ContentCheck& check) const;
    // Before it opens.
    void InitFirstTime(const std::vector<SkinData>& skins, StationType stationType);
    void InitSecondTime(const std::vector<SkinData>& skins, int currentSkinIndex);

private:
    void FadeIn() override;
    Tween FadeOut() override;
    void SubscribeEvents() override;
    void InitCards();
    void Reset();
    void Place(std::size_t card, float x);
    void ShowSelected();
    void OnCardsShown();
    void OnSkinSelected(BuildingSkinCard& card);
    void OnSkinApplied();
    bool CanApplyFreely() const;

    friend Container;
    struct Needs {
        MAudio& mAudio;
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
    std::vector<SkinData> _skins;     // as they are offered this time
    int _selected = 0, _current = -1; // -1: the building is new
    bool _isApplied = false;
    Tween _appearing;
};
BOOST_DESCRIBE_STRUCT(UIBuildingSkinsWindow, (),
                      (_cards, _applyButton, _applyText, _getButton, _vignetteImage, _captionShadeImage, _captionText,
                       _hint, _pause, _applyButtonStart))
