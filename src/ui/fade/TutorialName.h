#pragma once

// Each shows its target a little differently.
enum class TutorialName {
    None,
    Push,
    StationUpgrade,
    Outfit,
    LastLevelQuest,
    HybridEvent,
    HybridEventShop,
    AssistantOpen,
    AssistantExtend,
    CandyShopQuests,
    CandyShopMachine,
};
