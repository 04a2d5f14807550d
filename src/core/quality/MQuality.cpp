/*
 * Picks a graphics quality, from the store or else by the device's rating, and finds the matching
 * level of the device. ReadQuality supplies the device that the other methods work with.
 */
#include "core/quality/MQuality.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "engine/content/Services.h"
#include "saves/SaveStore.h"

static const ServiceKind<MQuality> mQualityKind;

static constexpr const char* QualityFileName = "qualitySettings";

static std::string NameOf(Quality quality) {
    switch (quality) {
        case Quality::Low:
            return "Low";
        case Quality::Lumex:
            return "Lumex";
    }
    // Reached by a stored number outside the enum, as ReadQuality casts without checking.
    return "number " + std::to_string(static_cast<int>(quality));
}

void MQuality::ReadQuality(Device device) {
    _device = std::move(device);
    // A recommendation is saved too, so the next read finds it stored and no longer looks at the
    // rating.
    if (const int* stored = _store.Find<int>(QualityFileName))
        Apply(static_cast<::Quality>(*stored));
    else
        SetQuality(GetRecommendedQuality());
}

void MQuality::SetQuality(::Quality quality) {
    _store.Set(QualityFileName, static_cast<int>(quality));
    Apply(quality);
}

Quality MQuality::GetRecommendedQuality() const {
    if (_device.rating == 0) {
        spdlog::info("Can't calculate Device Rating");
        return ::Quality::Lumex;
    }
    spdlog::info("Device Rating: {}", _device.rating);
    // A rating equal to the limit still gives Low.
    return _device.rating > _lowMaxScores ? ::Quality::Lumex : ::Quality::Low;
}

void MQuality::Apply(::Quality quality) {
    _quality = quality;
    // If no level has the name, _quality is already the new one while _level keeps its index.
    const auto level = std::ranges::find(_device.levels, NameOf(quality));
    if (level == _device.levels.end())
        spdlog::error("There is no graphics quality '{}': it stays as it is", NameOf(quality));
    else
        _level = static_cast<int>(level - _device.levels.begin());
}
