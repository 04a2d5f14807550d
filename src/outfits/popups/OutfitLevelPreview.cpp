/*
 * Animates a level bar between what a piece has and what an upgrade would give. Positions are
 * counted in levels from the piece's current one: Show sets a target, Update moves the preview
 * towards it frame by frame, and the fraction is what gets drawn. Reset puts everything at rest
 * for an item and should come before the first Show. Fill expects the item to be upgraded already,
 * and plays the real bar up to its new progress. The tweens are kept as members so that a later
 * call can stop them.
 */
#include "outfits/popups/OutfitLevelPreview.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "outfits/items/OutfitsConfig.h"
#include "platform/haptics/Haptics.h"
#include "ui/elements/ProgressBarUtils.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<OutfitLevelPreview> outfitLevelPreviewKind;

static constexpr float Enlarged = 1.1f;

static float PartOf(float levels) { return levels - std::floor(levels); }

float OutfitLevelPreview::ShownProgress(const OutfitsConfig& config, OutfitRarity rarity,
                                        const MInventory::Outcome& at) {
    const float part = config.UpgradesConfig().GetLevelProgress(at.level, at.experience, rarity);
    // A whole number would draw as an empty bar, so it gets a twentieth more: 0 becomes 0.05.
    return PartOf(part) == 0 ? part + 0.05f : part;
}

float OutfitLevelPreview::ShownProgress(const OutfitsConfig& config, const OutfitItem& item) {
    return ShownProgress(config, item.Rarity(), {item.Data.Level.Get(), item.Data.Experience.Get()});
}

// What is still missing is never rounded away.
std::string OutfitLevelPreview::ProgressText(const OutfitsConfig& config, OutfitRarity rarity,
                                             const MInventory::Outcome& at) {
    // With 10 needed for level 1 and 21.9 for level 2, experience of 16.7 reads "6/12". Less than
    // the level's own threshold counts as 0.
    const OutfitsUpgradesConfig& upgrades = config.UpgradesConfig();
    const float from = upgrades.GetRequiredExperience(at.level, rarity);
    const float needed = upgrades.GetRequiredExperience(at.level + 1, rarity) - from;
    return fmt::format("{:.0f}/{:.0f}", std::floor(std::max(at.experience - from, 0.f)), std::ceil(needed));
}

void OutfitLevelPreview::Reset(const OutfitItem& item) {
    // Tweens are stopped before the values are set, or a running one would overwrite them on its
    // next step.
    _filling.Kill();
    _progressBarTween.Kill();
    _isEnlarged = false;
    for (const Ref<Object>& grown : _grown) grown->SetLocalScale(Vec3(1));
    Owner().SetLocalScale(Vec3(1));
    Calm(*_extraLevel, _extraLevelTween);
    Calm(*_extraBuff, _extraBuffTween);
    // With both equal, Update has no way left to go and the preview rests on the real bar.
    _target = _travelled = ShownProgress(_needs->outfitsConfig, item);
    _progressBarFilling->_fill = _target;
    _progress->SetText(
        ProgressText(_needs->outfitsConfig, item.Rarity(), {item.Data.Level.Get(), item.Data.Experience.Get()}));
    const float start = ProgressBarUtils::GetBlinkStartX(*_progressBarBlink, *Owner().Find<Rect>());
    _progressBarBlink->SetAnchoredPosition({start, 0});
}

OutfitLevelPreview::Gain OutfitLevelPreview::Show(const OutfitItem& item, const MInventory::Outcome& outcome) {
    const auto allProfitAt = [&](int level) {
        const AllProfitBuff* buff = item.Config.GetAllProfitBuff();
        return buff ? buff->GetCurrentPercentage(level, _needs->outfitsConfig.UpgradesConfig(), item.Rarity()) : 0;
    };
    const int level = item.Data.Level.Get();
    // Percents are whole at both levels, so a rise too small to change the whole number is not
    // announced.
    const Gain gain{outcome.level - level, allProfitAt(outcome.level) - allProfitAt(level)};
    Announce(*_extraLevel, gain.levels > 0 ? "+" + std::to_string(gain.levels) : "", _extraLevelTween);
    Announce(*_extraBuff, gain.allProfit > 0 ? "+" + std::to_string(gain.allProfit) + "%" : "", _extraBuffTween);

    const bool isMore = outcome.experience > item.Data.Experience.Get();
    // The bar is scaled only when the answer changes, so adding more pieces to a selection doesn't
    // restart the motion.
    if (isMore != std::exchange(_isEnlarged, isMore)) {
        _progressBarTween.Kill();
        _progressBarTween =
            _needs->tweens.Scale(Owner(), Vec3(isMore ? Enlarged : 1), isMore ? 0.2 : 0.15).With(Ease::InSine);
    }
    _progress->SetText(ProgressText(_needs->outfitsConfig, item.Rarity(), outcome));
    // From level 3 to a fifth of the way through level 5 the target is 2.2. _travelled is left
    // alone, so the preview goes on from wherever it is.
    _target = static_cast<float>(std::abs(gain.levels)) + ShownProgress(_needs->outfitsConfig, item.Rarity(), outcome);
    return gain;
}

// It jumps out and sways.
void OutfitLevelPreview::Announce(Label& label, const std::string& gain, Tween& wiggle) const {
    if (gain.empty()) return Calm(label, wiggle);
    label.SetText(gain);
    // While it sways only the text changes; starting again would make it jump at each new number.
    if (wiggle.IsPlaying()) return;
    Object& object = label.Owner();
    const auto turn = [&](float degrees, double seconds) {
        return _needs->tweens.TurnBy(object, {0, 0, degrees}, seconds).With(Ease::Linear);
    };
    _needs->tweens.Scale(object, Vec3(1.4f), 0.15).From(Vec3(0.05f)).With(Ease::OutSine);
    // The turns add up to zero, so the endless loop sways 6 degrees to either side without
    // drifting.
    wiggle = _needs->tweens.InOrder().Append(turn(6, 0.12)).Append(turn(-12, 0.24)).Append(turn(6, 0.12)).Forever();
}

void OutfitLevelPreview::Calm(Label& label, Tween& wiggle) const {
    wiggle.Kill();
    // The scaling that Announce starts isn't held in wiggle, so it has to be stopped through its
    // object. Stopping may leave the label half turned or scaled, hence the resets below.
    _needs->tweens.Kill(label.Owner());
    label.SetText("");
    label.Owner().SetLocalScale(Vec3(1));
    label.Owner().SetLocalRotation(Quat(1, 0, 0, 0));
}

const std::string& OutfitLevelPreview::Progress() const { return _progress->Text(); }

void OutfitLevelPreview::Update() {
    constexpr float seconds = Clock::UnscaledDeltaTime();
    const float left = _target - _travelled;
    // The step depends on the distance left: with 1 from the curve and a frame of 0.02 seconds it
    // is 0.05 levels.
    const float way = _progressBarSpeedCurve.At(std::abs(left)) * 2.5f * seconds;
    // A last step longer than the rest lands on the target instead of swinging around it. The sign
    // of what is left lets the preview run back when the outcome shrinks.
    _travelled = std::abs(left) <= way ? _target : _travelled + std::copysign(way, left);
    _previewProgressBarFilling->_fill = PartOf(_travelled);
    _progressBarFilling->Owner().SetActive(_travelled < 1); // else the preview is past it, on a higher level

    _blinkTravelled = PartOf(_blinkTravelled + seconds);
    const Rect& bar = *Owner().Find<Rect>();
    const float start = ProgressBarUtils::GetBlinkStartX(*_previewProgressBarBlink, bar);
    const float end = ProgressBarUtils::GetBlinkEndX(*_previewProgressBarBlink, bar, 1);
    _previewProgressBarBlink->SetAnchoredPosition({start + (end - start) * _blinkTravelled, 0});
}

void OutfitLevelPreview::Fill(const OutfitItem& item, std::function<void()> onFilled, std::function<void()> onEnded) {
    // A hidden bar means that the preview has passed into a higher level, so the filling starts
    // from empty there. This has to be read before _travelled falls below 1, since Update then
    // shows the bar again.
    const float from = _progressBarFilling->Owner().IsActive() ? _progressBarFilling->_fill : 0;
    _target = _travelled = ShownProgress(_needs->outfitsConfig, item);
    _progressBarFilling->_fill = from;
    const Rect& bar = *Owner().Find<Rect>();
    // The bar is captured as a reference to the component, not to a local, so it is still valid
    // when the burst comes later. onFilled must hold a function, as calling an empty one throws.
    const auto burst = [this, &bar, onFilled = std::move(onFilled)] {
        onFilled();
        // Measured from the bar's middle: a target of 0.84 on a width of 200 gives 68 to the
        // right.
        _particles->SetAnchoredPosition({(_target - 0.5f) * bar.Size().x, 0});
        _particles->Owner().Find<SparkleBurst>()->Play();
        _needs->mVibration.VibrateHaptic(HapticPreset::MediumImpact);
    };

    Tweens& tweens = _needs->tweens;
    // Time grows with the distance: from 0.4 to 0.84 takes 0.2 seconds, and the light arrives a
    // twelfth of a second later. The jump then begins at about 0.19, just before the bar is full,
    // and is over at about 0.53.
    const double filled = static_cast<double>(std::abs(_target - from)) / 2.2, swept = filled + 1.0 / 12;
    const double jump = swept - 0.09, half = 1.0 / 6;
    const float sweepEnd = ProgressBarUtils::GetBlinkEndX(*_progressBarBlink, bar, _target);
    const Sequence all = tweens.InOrder();
    all.Insert(0, FillTo(tweens, *_progressBarFilling, _target, filled).With(Ease::InSine)).CallAt(filled, burst);
    all.Insert(0, MoveTo(tweens, *_progressBarBlink, Axis::X, sweepEnd, swept).With(Ease::InSine));
    all.Insert(jump, tweens.Scale(Owner(), Vec3(Enlarged), half).With(Ease::OutCubic));
    all.Insert(jump + half, tweens.Scale(Owner(), Vec3(1), half).With(Ease::InSine));
    for (const Ref<Object>& grown : _grown) {
        all.Insert(jump, tweens.Scale(*grown, Vec3(Enlarged), half).With(Ease::OutQuart));
        all.Insert(jump + half, tweens.Scale(*grown, Vec3(1), half).With(Ease::InSine));
    }
    // The gains shrink to nothing as the jump settles. Calm gives them their size back, which
    // Reset relies on.
    for (const Ref<Label>& gain : {_extraLevel, _extraBuff})
        all.Insert(jump + half, tweens.Scale(gain->Owner(), Vec3(0), half).With(Ease::InSine));
    // An earlier filling is stopped before its handle is replaced, or two would drive the same
    // bar.
    _filling.Kill();
    _filling = all.Then(std::move(onEnded)).On(*this).While(WhileActive());
}
