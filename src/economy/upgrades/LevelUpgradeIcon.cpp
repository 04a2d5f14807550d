/*
 * Fills a pooled icon with the picture of an upgrade and, in the texted kind, with its gain in a
 * word.
 */
#include "economy/upgrades/LevelUpgradeIcon.h"

#include "economy/upgrades/LevelUpgrade.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<LevelUpgradeIcon> levelUpgradeIconKind;
static const ContentKind<LevelUpgradeIconTexted> levelUpgradeIconTextedKind;

void LevelUpgradeIcon::OnOpened(const BaseLevelUpgrade&, const std::string& picture) { _image->SetModel(picture); }

void LevelUpgradeIconTexted::OnOpened(const BaseLevelUpgrade& upgrade, const std::string& picture) {
    LevelUpgradeIcon::OnOpened(upgrade, picture);
    const auto* value = dynamic_cast<const FloatUpgrade*>(&upgrade);
    // Emptied when there is no value, or a reused icon would keep the last one's.
    _tmp->SetText(value ? value->GainText() : "");
}
