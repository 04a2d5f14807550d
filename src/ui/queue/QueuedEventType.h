#pragma once

// What can take over the screen.
enum class QueuedEventType {
    GameStart,
    NewStarLevel,
    BuildingUnlocking,
    StarFlightAnimation,
    SkinReselection,
    PushEmployeeTutorial,
    LevelUpgradeTutorial,
    ShowActiveAnnouncer,
    ShowEndAnnouncer,
    OfflineScreen,
    LevelUpgradesScreen,
    SettingsScreen,
    WelcomeMessagePopup,
};

// A higher one plays first.
constexpr int PriorityOf(QueuedEventType type) {
    switch (type) {
        case QueuedEventType::GameStart:
            return 200;
        case QueuedEventType::NewStarLevel:
            return 120;
        case QueuedEventType::BuildingUnlocking:
            return 115;
        case QueuedEventType::StarFlightAnimation:
            return 110;
        case QueuedEventType::SkinReselection:
            return 105;
        case QueuedEventType::PushEmployeeTutorial:
        case QueuedEventType::LevelUpgradeTutorial:
            return 70;
        case QueuedEventType::ShowActiveAnnouncer:
        case QueuedEventType::ShowEndAnnouncer:
            return 45;
        case QueuedEventType::OfflineScreen:
        case QueuedEventType::LevelUpgradesScreen:
        case QueuedEventType::SettingsScreen:
            return 35;
        case QueuedEventType::WelcomeMessagePopup:
            return 25;
    }
    return -1;
}
