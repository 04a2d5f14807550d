#include "rewards/travelbox/window/TravelBoxInfoLine.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "rewards/boxes/LootBoxData.h"

static const ContentKind<TravelBoxInfoLine> travelBoxInfoLineKind;

void TravelBoxInfoLine::Populate(const LootBoxData& box, std::size_t visualLevel, bool newLevel, bool useOutline) {
    _picture->SetModel(box._icon.name);
    _background->_color = Gradient(newLevel ? _newLevelColor : _defaultColor);
    _levelLabel->_color = newLevel ? _newLabelColor : _defaultLabelColor;
    _levelLabel->SetText(_needs->texts.Get("Lv.{0}", visualLevel));
    _outline->SetActive(newLevel && useOutline);
    const std::vector<int> percents = box.ConvertToProbabilities();
    for (const TravelBoxChance& preview : _previews) {
        const auto loot = std::ranges::find_if(
            box._lootData, [&](const LootData& data) { return data._loot->Preview() == preview._loot; });
        preview._view->SetActive(loot != box._lootData.end());
        if (loot != box._lootData.end())
            preview._label->SetText(
                fmt::format("{}%", percents[static_cast<std::size_t>(loot - box._lootData.begin())]));
    }
}
