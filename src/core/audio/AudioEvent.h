/*
 * Numbers the occasions for a sound and gives them names that can be read at run time. Features
 * pass an event to MAudio, which looks for the entry of AudioConfig::sounds with that type. The
 * event itself knows no clip, so sounds can change in the config without a change here.
 */
#pragma once
#include <boost/describe/enum.hpp>

// What the game asks a sound for.
enum class AudioEvent {
    // The numbers run from 0 to 41 without a gap.
    InvestorShow = 0,
    InvestorHide = 1,
    BuildingUpgradeClick = 2,
    BuildingStarUpgrade = 3,
    NewBuildingClick = 4, // its unlock starts
    // The default of ClickSound::_type and SoundSettings::type, and what a button plays when no
    // ClickSound stands beside it.
    ClickUI = 5,
    BuildingSkinVipClick = 6,
    BoxClick = 7, // a packed box is opened
    WorkerSpeedUp = 8,
    LevelUpgradePurchase = 9,
    GetOrder = 10,
    GetMoney = 11, // a station pays
    GetGem = 12,
    NewBuildingInstalled = 13,
    GemPanel = 14, // flying icons or stars land
    BuildingSkinApplied = 15,
    PageSwitch = 16,
    ChestAppeared = 17,
    ChestLoot = 18,
    ChallengeEventCompleted = 19,
    LevelQuestZoom = 20,
    IdleCurrencyAchievement = 21,
    MetaClickUI = 22,
    OpenMenuMeta = 23,
    // idle running
    GetBrownCoin = 24,
    GetGoldCoin = 25,
    CollectBrownCoin = 26,
    CollectGoldCoin = 27,
    GetMoneyBagRoad = 28,
    GetIdleRewards = 29,
    ClickDashSpeed = 30,
    FootStepRunning = 31,
    // boss fights
    OpenDoor = 32,
    CloseDoor = 33,
    BossReactionLose = 34,
    BossReactionWin = 35,
    DropMoneyBag = 36,
    RewardsResult = 37,
    GetMoneyReward = 38,
    LootBoxShowNextLoot = 39,
    IAPurchase = 40,
    IceCreamNewLevel = 41,
};
// NameOfTerm reads these names for the log: an event left out here would show as "?" in the
// warning that it has no sound.
BOOST_DESCRIBE_ENUM(AudioEvent, InvestorShow, InvestorHide, BuildingUpgradeClick, BuildingStarUpgrade, NewBuildingClick,
                    ClickUI, BuildingSkinVipClick, BoxClick, WorkerSpeedUp, LevelUpgradePurchase, GetOrder, GetMoney,
                    GetGem, NewBuildingInstalled, GemPanel, BuildingSkinApplied, PageSwitch, ChestAppeared, ChestLoot,
                    ChallengeEventCompleted, LevelQuestZoom, IdleCurrencyAchievement, MetaClickUI, OpenMenuMeta,
                    GetBrownCoin, GetGoldCoin, CollectBrownCoin, CollectGoldCoin, GetMoneyBagRoad, GetIdleRewards,
                    ClickDashSpeed, FootStepRunning, OpenDoor, CloseDoor, BossReactionLose, BossReactionWin,
                    DropMoneyBag, RewardsResult, GetMoneyReward, LootBoxShowNextLoot, IAPurchase, IceCreamNewLevel)
