/*
 * Fills a window with a preview for each kind of loot in a box, and its chance in percent.
 * Initialize must return true before the window is opened; the previews come from the pool and go
 * back on closing or at the next Initialize.
 */
#include "rewards/boxes/window/LootBoxInfoPopup.h"

#include <fmt/format.h>
#include <spdlog/spdlog.h>

#include <algorithm>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "rewards/boxes/LootBoxData.h"

static const ContentKind<LootUIPreview> lootUIPreviewKind;
static const ContentKind<LootBoxInfoPopup> lootBoxInfoPopupKind;

bool LootBoxInfoPopup::Initialize(const LootBoxData& box) {
    Clear();
    // Checked before anything is taken from the pool, so a refusal leaves the popup without
    // previews, not half filled.
    if (std::ranges::any_of(box._lootData, [](const LootData& loot) { return loot._loot->Preview().empty(); })) {
        spdlog::error("Dropped {}: something in it has no picture", box._id);
        return false;
    }
    _label->SetTerm(box._name);
    const auto darker = [&box](float part) { return Color(Vec3(box._color) * part, 1); };
    _head->_tone.reset();
    _head->_color = {glm::mix(box._color, Color(1), 0.3f), box._color};
    _head->_edgeColor = darker(0.68f);
    _label->_rim = darker(0.55f);
    const std::vector<int> percents = box.ConvertToProbabilities();
    for (std::size_t i = 0; i < percents.size(); ++i) {
        const TemplateOf<LootUIPreview> look{&_needs->templates.Get(box._lootData[i]._loot->Preview())};
        LootUIPreview& preview = _needs->mPool.Get(look, {.parent = _previewsParent.Get()});
        preview._probabilityLabel->SetText(fmt::format("{}%", percents[i]));
        _previews.push_back(&preview);
    }
    SetColumns(percents.size() == 4 ? 2 : 3); // no row has a single one
    return true;
}

void LootBoxInfoPopup::SetColumns(int columns) const {
    auto& grid = *_previewsParent->Find<Grid>();
    grid._columns = columns;
    // The columns share the row with one gap fewer than there are columns: with a gap of 10, three
    // get (980 + 10) / 3 - 10 = 320 each, and 3 * 320 + 2 * 10 is 980 again.
    grid._cell.x = (_rowWidth + grid._gap.x) / static_cast<float>(columns) - grid._gap.x;
}

void LootBoxInfoPopup::OnClosed() {
    Window::OnClosed();
    Clear();
}

void LootBoxInfoPopup::Clear() {
    for (LootUIPreview* preview : std::exchange(_previews, {})) preview->ReturnToPool();
}
