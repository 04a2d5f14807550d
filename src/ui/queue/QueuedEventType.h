#pragma once
#include <array>

// What can take over the screen. Numbers and order are fixed.
enum class QueuedEventType {
    OfflineScreen,
    ShopScreen,
    LevelUpScreen,
    ChallengeEventScreen,
    LevelUpgradesScreen,
    VaultScreen,
    DailyRewardScreen,
    InvestorScreen,
    SettingsScreen,
    VipVisitorsScreen,
    InventoryScreen,
    MetaLootBoxScreen,
    TicketOfferPopup,
    UltimateOfferWindow,
    StarterPackOpening,
    WelcomeMessagePopup,
    ShowActiveAnnouncer,
    ShowEndAnnouncer,
    IceCreamScreen,
    DailyIcon,
    UltimateIcon,
    HybridEventInfoPopup,
    HybridEventComingSoonPopup,
    CandyShopComingSoonPopup,
    CandyShopEventPopup,
    CandyMachineTutorialPopup,
    VaultTutorial,
    IncomeBoosterTutorial,
    LevelUpTutorial,
    LevelUpgradeTutorial,
    LootBoxTutorial,
    PuttingOnOutfitTutorial,
    RateUsTutorial,
    ShopTutorial,
    UpgradeOutfitTutorial,
    PushEmployeeTutorial,
    LastLevelQuestTutorial,
    ReceivingMetaCardTutorial,
    UsingMetaCardTutorial,
    ShopTravelBoxTutorial,
    IceCreamStartEventTutorial,
    IceCreamUpgradingEventTutorial,
    ChallengeEventRewardTutorial,
    FirstDailyPopupShow,
    NewStarLevel,
    StarFlightAnimation,
    BuildingUnlocking,
    SkinReselection,
    LootBoxOpeningFromGameScreen,
    LootBoxOpeningFromProvider,
    LevelQuestUI,
    LevelQuestZoom,
    MetaGame,
    CoreGame,
    GameStart,
    ItemsOffer,
    InterstitialEvent,
    DeepLinkEvent,
    CloudSavePopup,
    AssistantInvitesPopup,
    AssistantPopup,
    OpenAssistantTutorial,
    ExtendAssistantTutorial,
    AssistantAnimation,
    CandyShopQuestReward,
    CandyMachineTutorial,
    CandyMachineGameCycle,
    Debug,
    BoosterUIPopup,
    NewMapTutorial,
};

// A higher one plays first.
constexpr int PriorityOf(QueuedEventType type) {
    constexpr std::array<int, 70> Priorities{
        35,   // OfflineScreen
        40,   // ShopScreen
        35,   // LevelUpScreen
        35,   // ChallengeEventScreen
        35,   // LevelUpgradesScreen
        35,   // VaultScreen
        35,   // DailyRewardScreen
        35,   // InvestorScreen
        35,   // SettingsScreen
        35,   // VipVisitorsScreen
        35,   // InventoryScreen
        30,   // MetaLootBoxScreen
        -1,   // TicketOfferPopup
        -1,   // UltimateOfferWindow
        30,   // StarterPackOpening
        25,   // WelcomeMessagePopup
        45,   // ShowActiveAnnouncer
        45,   // ShowEndAnnouncer
        35,   // IceCreamScreen
        105,  // DailyIcon
        105,  // UltimateIcon
        10,   // HybridEventInfoPopup
        10,   // HybridEventComingSoonPopup
        25,   // CandyShopComingSoonPopup
        25,   // CandyShopEventPopup
        25,   // CandyMachineTutorialPopup
        70,   // VaultTutorial
        70,   // IncomeBoosterTutorial
        70,   // LevelUpTutorial
        70,   // LevelUpgradeTutorial
        70,   // LootBoxTutorial
        70,   // PuttingOnOutfitTutorial
        70,   // RateUsTutorial
        75,   // ShopTutorial
        70,   // UpgradeOutfitTutorial
        70,   // PushEmployeeTutorial
        70,   // LastLevelQuestTutorial
        65,   // ReceivingMetaCardTutorial
        65,   // UsingMetaCardTutorial
        65,   // ShopTravelBoxTutorial
        65,   // IceCreamStartEventTutorial
        65,   // IceCreamUpgradingEventTutorial
        -1,   // ChallengeEventRewardTutorial
        105,  // FirstDailyPopupShow
        120,  // NewStarLevel
        110,  // StarFlightAnimation
        115,  // BuildingUnlocking
        105,  // SkinReselection
        105,  // LootBoxOpeningFromGameScreen
        105,  // LootBoxOpeningFromProvider
        105,  // LevelQuestUI
        105,  // LevelQuestZoom
        130,  // MetaGame
        130,  // CoreGame
        200,  // GameStart
        25,   // ItemsOffer
        250,  // InterstitialEvent
        300,  // DeepLinkEvent
        -1,   // CloudSavePopup
        25,   // AssistantInvitesPopup
        100,  // AssistantPopup
        65,   // OpenAssistantTutorial
        65,   // ExtendAssistantTutorial
        150,  // AssistantAnimation
        112,  // CandyShopQuestReward
        65,   // CandyMachineTutorial
        130,  // CandyMachineGameCycle
        1000, // Debug
        5,    // BoosterUIPopup
        0,    // NewMapTutorial
    };
    const auto number = static_cast<std::size_t>(type);
    return number < Priorities.size() ? Priorities[number] : -1;
}
