/*
 * Lays out the numbered steps of the street and its first lessons. It subscribes to nothing: the
 * lessons call in when a step is taken, and the base class makes a number, a name and a time of
 * it.
 */
#include "tutorials/steps/MetaTutorialStepsLogger.h"

#include "engine/content/Services.h"
#include "meta/running/IdleRunningConfig.h"

static const ServiceKind<MetaTutorialStepsLogger> metaTutorialStepsLoggerKind;

void MetaTutorialStepsLogger::Construct(const IdleRunningConfig& running) {
    using enum TutorialKey;
    static constexpr std::pair<TutorialKey, const char*> Steps[] = {
        {MetaButtonClicked, "meta_button_clicked"},
        {BankButtonClicked, "bank_button_clicked"},
        {DashClicked, "dash_clicked"},
        {BossEnteringClicked, "boss_entering_clicked"},
        {BossCardClicked, "boss_card_clicked"},
        {BossFightClicked, "boss_fight_clicked"},
        {BossExitClicked, "boss_exit_clicked"},
        {ResearchCenterClicked, "research_center_clicked"},
        {ResearchingClicked, "researching_clicked"},
        {MetaInventoryClicked, "meta_inventory_clicked"},
        {MetaCardClicked, "meta_card_clicked"},
        {MetaCardUpgraded, "meta_card_upgraded"},
        {MetaInventoryExitClicked, "meta_inventory_exit_clicked"},
        {LevelUpgradeClicked, "level_upgrade_clicked"},
        {MetaCardAssigning, "meta_card_assigning"},
        {UnlockedUpgradeBought, "unlocked_upgrade_bought"},
        {LevelUpgradeExitClicked, "level_upgrade_exit_clicked"},
        {StarUpgradingMetaCardClicked, "star_upgrading_meta_card_clicked"},
        {StarUpgradingClicked, "star_upgrading_clicked"},
    };
    const IdleRunningSingleLevelConfig& first = running.GetLevelConfig(0);
    // Each dash of the first run gets a number of its own. With 2 stages of 3 dashes they would
    // take 3 to 8, and boss_entering_clicked would be 9. IdleRunningTutorial counts its dashes by
    // the same product; if the two differed, a dash could take the number of a later step.
    for (const auto& [key, name] : Steps)
        AddTutorialData(key, name, key == DashClicked ? first._stageAmount * first._tutorialSubStageAmount : 1);
}
