#pragma once
#include "park/buildings/BuildingComponent.h"

class SlideIncomeInfo;

// The building of a water slide: each of its slides earns on its own.
class SlideComponent : public BuildingComponent {
public:
    static constexpr float RawProcessingDur = 3; // also the base speed of a slide

    std::vector<Ref<SlideIncomeInfo>> _incomes;

    float RawProcessingDuration() const override { return RawProcessingDur; }

private:
    void ApplyStats() override;
};
BOOST_DESCRIBE_STRUCT(SlideComponent, (BuildingComponent), (_incomes))
