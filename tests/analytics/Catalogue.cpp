/*
 * Pairs calls of the analytics with the text that each is expected to report: the event's name,
 * then its parameters as name=value, in order. An entry's lambda makes the call on the MAnalytics
 * handed to it, so nothing is reported until somebody runs the entry. The list is built once and
 * shared by all callers. Its texts count on a game that is half a second old, which is where
 * in_game_time=0.5f and interaction_timestamp=0.5f come from, and on ads being numbered by an
 * earlier entry, so the order of the entries matters.
 */
#include "analytics/Catalogue.h"

#include "analytics/MAnalytics.h"
#include "analytics/ads/AdViewType.h"
#include "config/stations/StationType.h"
#include "platform/ads/IAdService.h"

// Serves the entries that pass a whole AdInformation. Nearly all its strings differ, so that two
// fields mixed up would show in the text. The finish events give networkName as network_name, the
// impressions give it as ad_source and add the unit, the format and the revenue as value=0.25. The
// format doesn't decide ad_type: the interstitial entry passes this same REWARDED ad and still
// expects "interstitial". Designated initializers have to keep the order in which the fields are
// declared, so a field that moves there has to move here.
static const AdInformation Ad{.placement = "gems",
                              .networkName = "net",
                              .networkPlacement = "spot",
                              .revenue = 0.25,
                              .unit = "unit",
                              .format = "REWARDED"};
// Used wherever a call wants an AdViewType; the name of the value stands in none of the expected
// texts. What does show are the two flags that follow it in the calls: the first becomes
// is_ticket_used, the second picks ticket_type, with true for "free" and false for "paid". So
// (false, true) reads "False" and "free", and (true, false) reads "True" and "paid". As a constant
// at namespace scope it can be used in the lambdas without being captured.
static constexpr auto Type = AdViewType::ShopAdGemsBig;

using A = MAnalytics;

// The texts show a value's type as well as the value: a float ends in f as in 1.5f, a long in L as
// in 1L, a double stands bare as in 0.25, and strings and truth values are quoted, the latter as
// "True" or "False". Whole numbers are bare, except item_level="4", which is expected as a string.
// A changed type therefore breaks an entry even where the number stays the same. Raw strings keep
// these quotes readable; a closing bracket followed by a quote would end one early.
const std::vector<CatalogueEntry>& Catalogue() {
    // Some expected values aren't in the calls and have to be set up by whoever runs them:
    // event_id="CandyShopEvent_3", game_id=7 and the base cost 4.99 of com.studio.gems. For the
    // unknown product pack, the payment takes its base cost from the amount paid, 5.49, and its
    // offer name from the product, while the interaction says "Undefined" for cost and type. Other
    // values are derived from arguments: assistant 0 is reported as number 1, an amount of 30 goes
    // into the name rewards_watched_30, and GemMultiplier becomes GemMultiplier_usage.
    static const std::vector<CatalogueEntry> all{
        // progress
        {[](A& a) { a.OnLoadingStarted(); },
         "loading_start in_game_time=0.5f in_game_time_unscaled=0.5f realtime_since=0.5f"},
        {[](A& a) { a.OnLoadingEnded(); },
         "loading_end in_game_time=0.5f in_game_time_unscaled=0.5f realtime_since=0.5f"},
        {[](A& a) { a.OnLevelStart(2); }, "level_started id=2"},
        {[](A& a) { a.OnLevelFinish(2); }, "level_finished id=2"},
        {[](A& a) { a.OnZoneUnlocked(3); }, "zone_unlocked zone_id=3"},
        {[](A& a) { a.OnStationUpgraded(4, StationType::Slide, true); },
         R"(station_upgraded upgrade_level=4 station_name="Slide" pushed="True")"},
        {[](A& a) { a.OnLevelUpgraded(5, "add_customer"); },
         R"(level_upgraded upgrade_id=5 upgrade_name="add_customer")"},
        {[](A& a) { a.LogTutorialStep(6, "zone_unlock", 1.5f); },
         R"(tutorial_step step_name="zone_unlock" step_number=6 time_from_last_step=1.5f)"},
        {[](A& a) { a.OnLevelQuestInteraction("RewardGot", "serve", 7); },
         R"(quest_interaction action_type="RewardGot" quest_id="serve" quest_number=7)"},

        // windows
        {[](A& a) { a.OnWindowOpened("Map", -1); }, R"(window_opened id="Map" challenge_number=-1)"},
        {[](A& a) { a.OnWindowClosed("Map", 2.5f, -1); },
         R"(window_closed id="Map" time_from_opening=2.5f challenge_number=-1)"},
        {[](A& a) { a.OnActivityClosed(2, 2.5f); }, "activity_closed rewards_amount=2 time_from_opening=2.5f"},
        {[](A& a) { a.OnSkinSelected(StationType::Slide, 1, false); },
         R"(option_viewed building_id="Slide" option_id=1 first_time="False")"},
        {[](A& a) { a.OnSkinApplied(StationType::Slide, 1, true, false); },
         R"(option_built building_id="Slide" option_id=1 vip="False" first_time="False")"},
        {[](A& a) { a.OnBallTapped(8); }, "ball_tapped total_taps=8"},
        {[](A& a) { a.OnCloudInteraction("click", "settings", "guest"); },
         R"(cloud_save_event interaction_type="click" source="settings" login_type="guest")"},

        // economy
        {[](A& a) { a.OnGlobalBuffBought("income", 2); },
         R"(global_buff_bought global_buff_type="income" buff_level=2)"},
        {[](A& a) { a.OnBoosterRewardSeen(); }, "income_x2_watched"},
        {[](A& a) { a.OnGemsPayment("shop", 20, "cash", "cash_1", 0.5); },
         R"(gems_payment cause="shop" currency="gems" price=20 item_type="cash" item_id="cash_1" item_amount=0.5)"},
        {[](A& a) { a.OnReward("quest", "serve", "gems", 3, "gems", -1); },
         R"(reward source_type="quest" source_id="serve" type="gems" amount=3 item_name="gems" challenge_number=-1)"},
        {[](A& a) { a.OnIceCreamReward("season_event_shop", "", 4); },
         R"(reward source_type="season_event_shop" source_id="season_event_shop" type="ice_cream" amount=4 item_name="ice_cream" challenge_number=-1)"},
        {[](A& a) { a.OnLootBoxInteraction("get", "small", "shop"); },
         R"(chest_interaction action_type="get" chest_type="small" source="shop")"},
        {[](A& a) { a.OnLootBoxInteraction("open", "candy_shop_event", "ad_reward"); },
         R"(chest_interaction action_type="open" chest_type="candy_shop_event" source="CandyShopEvent_3_ad_reward")"},

        // purchases: one that the store knows, one that it doesn't
        {[](A& a) { a.OnIAPPayment("gems", "com.studio.gems", "t1", "5.49", "EUR", "best", "shop"); },
         R"(iap_payment type="gems" productId="com.studio.gems" base_cost="4.99" gross_amount="5.49" currency="EUR" offer_name="gems" label="best" source="shop")"},
        {[](A& a) { a.OnIAPPayment("gems", "pack", "t2", "5.49", "EUR", "", "shop"); },
         R"(iap_payment type="gems" productId="pack" base_cost="5.49" gross_amount="5.49" currency="EUR" offer_name="pack" label="" source="shop")"},
        {[](A& a) { a.OnIAPInteraction("main_screen", "Popup", "com.studio.gems"); },
         R"(offer_interaction source="main_screen" interaction_type="Popup" productId="com.studio.gems" offer_name="gems" base_cost="4.99" type="Consumable")"},
        {[](A& a) { a.OnIAPInteraction("main_screen", "Click", "pack"); },
         R"(offer_interaction source="main_screen" interaction_type="Click" productId="pack" offer_name="pack" base_cost="Undefined" type="Undefined")"},

        // ads; the first call numbers them and sets their time
        {[](A& a) { a.OnAdViewInteraction("gems", Type, false, true); },
         R"(ad_view_interaction ad_name="gems" interaction_timestamp=0.5f placement_id="gems" ad_number=1 is_ticket_used="False" ticket_type="free")"},
        {[](A& a) { a.OnRewardedRequested("gems"); },
         R"(ad_view_request ad_name="gems" interaction_timestamp=0.5f placement_id="gems" reward_received="False" ad_type="rewarded")"},
        {[](A& a) { a.ReportRewardDisplayed("gems", "net", "spot"); },
         R"(ad_view_request ad_name="gems" network_name="net" network_placement="spot" interaction_timestamp=0.5f placement_id="gems" ad_type="rewarded")"},
        {[](A& a) { a.OnRewardedStarted("gems", Type, true, false); },
         R"(ad_view_start ad_name="gems" interaction_timestamp=0.5f placement_id="gems" ad_type="rewarded" ad_number=1 is_ticket_used="True" ticket_type="paid")"},
        {[](A& a) { a.OnRewardedSkipped("gems", "net", "spot", Type, false, true); },
         R"(ad_view_close ad_name="gems" network_name="net" network_placement="spot" interaction_timestamp=0.5f placement_id="gems" ad_type="rewarded" ad_number=1 is_ticket_used="False" ticket_type="free")"},
        {[](A& a) { a.OnRewardedFinished(Ad, Type, false, true); },
         R"(ad_view_finish ad_name="gems" network_name="net" network_placement="spot" interaction_timestamp=0.5f placement_id="gems" reward_received="True" ad_type="rewarded" ad_number=1 is_ticket_used="False" ticket_type="free")"},
        {[](A& a) { a.OnRewardedFailed("gems"); },
         R"(ad_view_failed ad_name="gems" interaction_timestamp=0.5f placement_id="gems" reward_received="False" ad_type="rewarded")"},
        {[](A& a) { a.OnRewardSeen(); }, "reward_watched"},
        {[](A& a) { a.OnInvestorRewardSeen(); }, "investor_watched"},
        {[](A& a) { a.OnSomeRewardAmountSeen(30); }, "rewards_watched_30"},
        {[](A& a) { a.OnInterstitialRequest("zone"); },
         R"(ad_view_request ad_name="zone" interaction_timestamp=0.5f placement_id="zone" ad_type="interstitial")"},
        {[](A& a) { a.ReportInterDisplayed("zone", "net", "spot"); },
         R"(ad_view_request ad_name="zone" network_name="net" network_placement="spot" interaction_timestamp=0.5f placement_id="zone" ad_type="interstitial")"},
        {[](A& a) { a.OnInterstitialStarted("zone"); },
         R"(ad_view_start ad_name="zone" interaction_timestamp=0.5f placement_id="zone" ad_type="interstitial" ad_number=0)"},
        {[](A& a) { a.OnInterstitialFinished(Ad); },
         R"(ad_view_finish ad_name="gems" network_name="net" network_placement="spot" interaction_timestamp=0.5f placement_id="gems" reward_received="False" ad_type="interstitial" ad_number=0)"},
        {[](A& a) { a.OnAppOpenFinished(Ad); },
         R"(ad_view_finish ad_name="App_Open_Ads" network_name="net" network_placement="spot" interaction_timestamp=0.5f placement_id="gems" reward_received="False" ad_type="interstitial" ad_number=0)"},
        {[](A& a) { a.OnBannerClosed(); }, R"(ad_view_close ad_name="banner")"},
        {[](A& a) { a.OnAdImpression(Ad); },
         R"(ad_impression ad_platform="local" ad_source="net" ad_unit_name="unit" ad_format="REWARDED" value=0.25 currency="USD")"},
        {[](A& a) { a.OnCustomAdImpression(Ad); },
         R"(custom_ad_impression ad_platform="local" ad_source="net" ad_unit_name="unit" ad_format="REWARDED" value=0.25 currency="USD" ad_number_custom=1L)"},

        // cards, bosses, running
        {[](A& a) { a.OnBrokenMetaPlayerFixed(1); }, "broken_meta_player_fixed player_level_index=1"},
        {[](A& a) { a.OnBrokenMetaPlayerFixed29Plus(1); }, "broken_meta_player_fixed_29_plus player_level_index=1"},
        {[](A& a) { a.OnBossFightClicked(2, 3, true); }, R"(boss_game boss_number=2 attempt_number=3 result="True")"},
        {[](A& a) { a.OnMetaCardInteraction("assignment", "Chef", "Rare", 2, 3, 40); },
         R"(cards_interaction interaction_type="assignment" card_name="Chef" rarity="Rare" card_level=2 card_star_level=3 power=40)"},
        {[](A& a) { a.OnDashStageStarted(2, 3); }, "dash_level_started level_number=2 stage_nm=3"},
        {[](A& a) { a.OnDashStageFinished(2, 3); }, "dash_level_finished level_number=2 stage_nm=3"},

        // outfits
        {[](A& a) { a.OnClothInteraction("put_on", "pirate_hat", "Rare", 4); },
         R"(clothes_interaction interaction_type="put_on" item_name="pirate_hat" rarity="Rare" item_level="4")"},
        {[](A& a) { a.OnSetInteraction("worn", "pirate"); }, R"(set_interaction action_type="worn" set_name="pirate")"},
        {[](A& a) { a.OnAssistantSelect(0, true); }, R"(assistant_choice assistant_number=1 best_for_ad="True")"},

        // events that run for some days
        {[](A& a) { a.OnInactiveChallengeWindowTap(2); }, "challenge_window_tap challenge_number=2"},
        {[](A& a) { a.OnChallengeInteraction(1, "serve", 2); },
         R"(challenge_interaction step_number=1 step_name="serve" challenge_number=2)"},
        {[](A& a) { a.OnHybridEventInteraction(1, "complete"); },
         R"(ice_cream_event_progress step_number=1 action_type="complete")"},
        {[](A& a) { a.OnPiggyBankProgress("Standard", 1, 50); },
         R"(piggy_bank_progress piggy_bank_state="Standard" stage_number=1 collected_amount=50)"},

        // the candy shop
        {[](A& a) { a.OnCandyEventEnter("Hard"); },
         R"(candy_shop_event_enter difficulty_type="Hard" event_id="CandyShopEvent_3")"},
        {[](A& a) { a.OnCandyTutorialStep("quests_tutorial", 2); },
         R"(candy_shop_tutorial_step step_name="quests_tutorial" step_number=2)"},
        {[](A& a) { a.OnCandyQuestInteraction("bake", 2); },
         R"(candy_shop_quest_interaction action_type="complete" quest_id="bake" quest_number=2 event_id="CandyShopEvent_3")"},
        {[](A& a) { a.OnCandyStationUpgraded(2, "Oven"); },
         R"(candy_shop_station_upgraded upgrade_level=2 station_name="Oven" event_id="CandyShopEvent_3")"},
        {[](A& a) { a.OnCandyZoneUnlocked(2); }, R"(candy_shop_zone_unlocked zone_id=2 event_id="CandyShopEvent_3")"},
        {[](A& a) { a.OnCandyGameInteraction(); },
         R"(candy_shop_game_interaction game_id=7 event_id="CandyShopEvent_3")"},
        {[](A& a) { a.OnBoosterUsage("GemMultiplier"); }, R"(GemMultiplier_usage event_id="CandyShopEvent_3")"},
        {[](A& a) { a.OnCandyWindowOpened("Leaderboard_popup"); },
         R"(candy_shop_window_opened id="Leaderboard_popup" source="CandyShopEvent_3")"},
    };
    // The list is a static local: it is filled at the first call and lives until the program ends,
    // so the reference stays valid and callers may keep it or pointers to its entries. It is
    // const, so one reader can't change what the next one sees. A new entry belongs in the list
    // above, and an ad entry behind the first ad call if it expects ad_number=1; the interstitial
    // entries that carry a number expect 0 even after the rewarded ones.
    return all;
}
