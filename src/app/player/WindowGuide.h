#pragma once

class AssistantPopup;
class BusinessGrowthPopup;
class CandyShopEventPopup;
class ChallengeEventPopup;
class GlobalBuffPopup;
class HEMainScreen;
class HESoftShopScreen;
class HybridEventInfoPopup;
class LevelQuestPopup;
class LevelsMapScreen;
class LevelUpgradeScreen;
class LootBoxScreen;
class MapLeaderboardPopup;
class MetaLootBoxScreen;
class MUI;
class OutfitsLootScreen;
class PlayerDialogueScreen;
class QueuedEventsController;
class Scene;
class ShopWindow;
class UIBuildingSkinsWindow;
class UIOutfitsPopup;
class UIOutfitsUpgradePopup;

// Finds a player's way through the windows of a park: does what they explain, takes what waits in them, and leaves all
// that only gives or offers.
class WindowGuide {
public:
    explicit WindowGuide(Scene& park);

    static void Leave(const MUI& ui);
    void Leave() const { Leave(_ui); }
    void GoWhereTheLightIs() const;
    void OpenWhatWaits() const;
    bool GoForQuestRewards() const; // false: they can't be opened now
    bool GoForSetRewards() const;   // likewise
    bool IsTakingRewards() const;   // the hand is there

private:
    bool Open(const char* button) const; // of the main screen

    template <class Window>
    bool UseOpened() const; // false: it isn't open
    static void Use(LevelQuestPopup& quests);
    static void Use(CandyShopEventPopup& quests);
    static void Use(LootBoxScreen& box);
    static void Use(OutfitsLootScreen& loot);
    static void Use(MetaLootBoxScreen& found);
    static void Use(LevelUpgradeScreen& upgrades);
    static void Use(GlobalBuffPopup& perks);
    static void Use(ShopWindow& shop);
    static void Use(const UIBuildingSkinsWindow& looks);
    static void Use(UIOutfitsPopup& outfits);
    static void Use(UIOutfitsUpgradePopup& upgrade);
    static void Use(MapLeaderboardPopup& ranking);
    static void Use(PlayerDialogueScreen& dialogue);
    static void Use(LevelsMapScreen& map);
    static void Use(BusinessGrowthPopup& announcement);
    static void Use(HybridEventInfoPopup& rules);
    static void Use(ChallengeEventPopup& challenge);
    static void Use(HESoftShopScreen& treats);
    static void Use(HEMainScreen& stand);
    static void Use(AssistantPopup& candidates);
    static void UseCards(const UIOutfitsPopup& outfits);
    static void TakeSetReward(const UIOutfitsPopup& outfits);
    void TapWhatIsLit() const;

    const MUI& _ui;
    const QueuedEventsController& _queue;
    const bool _hasMap; // of the parks
};
