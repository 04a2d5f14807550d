#pragma once
#include <functional>

#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "outfits/inventory/MInventory.h"

class Label;
class MVibration;
class OutfitsConfig;
class Panel;
class Rect;
class Tweens;

// On the bar of a piece's level: how far salvaged ones would bring it. Once they did, it fills up.
class OutfitLevelPreview : public Component {
public:
    Ref<Panel> _progressBarFilling, _previewProgressBarFilling; // as it is, and as it would be
    Ref<Rect> _progressBarBlink, _previewProgressBarBlink;      // lights that sweep over them
    Ref<Label> _extraLevel, _extraBuff;
    std::vector<Ref<Object>> _grown; // what the level has changed jumps
    Ref<Label> _progress;            // the bar in numbers
    Ref<Rect> _particles;            // where the filling ends
    Curve _progressBarSpeedCurve;    // by how many levels are still to go

    struct Gain {
        int levels = 0, allProfit = 0; // percent
    };
    void Reset(const OutfitItem& item); // as it is now
    Gain Show(const OutfitItem& item, const MInventory::Outcome& outcome);
    void Fill(const OutfitItem& item, std::function<void()> onFilled, std::function<void()> onEnded);

    const std::string& Progress() const; // towards the next level, as it is shown

    void Update() override;

    // Levels are whole; an empty bar shows a sliver.
    static float ShownProgress(const OutfitsConfig& config, const OutfitItem& item);
    static float ShownProgress(const OutfitsConfig& config, OutfitRarity rarity, const MInventory::Outcome& at);
    // "5/6": the experience gathered on this level, and what the next one needs.
    static std::string ProgressText(const OutfitsConfig& config, OutfitRarity rarity, const MInventory::Outcome& at);

private:
    void Announce(Label& label, const std::string& gain, Tween& wiggle) const;
    void Calm(Label& label, Tween& wiggle) const;

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        MVibration& mVibration;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    float _target = 0, _travelled = 0; // levels from the current one on; the part of a level is filled
    float _blinkTravelled = 0;         // seconds
    Tween _extraLevelTween, _extraBuffTween, _progressBarTween, _filling;
    bool _isEnlarged = false;
};
BOOST_DESCRIBE_STRUCT(OutfitLevelPreview, (),
                      (_progressBarFilling, _previewProgressBarFilling, _progressBarBlink, _previewProgressBarBlink,
                       _extraLevel, _extraBuff, _grown, _progress, _particles, _progressBarSpeedCurve))
