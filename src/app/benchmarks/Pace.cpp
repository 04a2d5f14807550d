/*
 * Plays a park step by step with a simulated player and notes when it reaches the milestones of
 * its plan. Play starts a new game for one park, PlayOn takes one game through all five with GoOn
 * in between, and both hand the running park to PlayPark. There the game, the player and the
 * watches share one loop, and what they saw ends up in a Played. Mean then joins several of these
 * into one, which works only if they come from the same plan.
 */
#include "app/benchmarks/Pace.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <cmath>
#include <optional>

#include "app/PassingProfile.h"
#include "app/benchmarks/NewsWatch.h"
#include "app/benchmarks/ParkDiary.h"
#include "app/benchmarks/WhatIsLeft.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scene.h"
#include "meta/running/IdleRunningProgress.h"
#include "platform/remote/LocalRemoteConfig.h"
#include "progression/map/MapController.h"

namespace {

using Plan = std::vector<Pace::Milestone>;

// The same tolerance for each.
Plan Within(double tolerance, const std::vector<std::pair<std::string, double>>& minutes) {
    // What is left out here is the time reached, which stays at -1 until PlayPark fills it in.
    Plan plan;
    for (const auto& [name, planned] : minutes) plan.push_back({name, planned, tolerance});
    return plan;
}

// Where one is missed, look at distances first, then at the costs and values of upgrades.
// Later parks are quicker for who brings outfits and money along than for who comes with nothing: the plan is between.
const Plan plansWithoutAds[Pace::Parks] = {
    {{"Tubes", 3, 0.2},
     {"Bar", 5, 0.2},
     {"Sunbeds", 8, 0.2},
     {"Photozone", 13, 0.1},
     {"Massage", 19, 0.1},
     {"Jacuzzi", 28, 0.1},
     {"Carousel", 41, 0.1},
     {"FerrisWheel", 55, 0.1},
     {"complete", 86, 0.1},
     {"all quests", 86, 0.1}},
    Within(0.25, {{"Cannon", 3.4},
                  {"Tubes", 5.2},
                  {"CandyBar", 7.5},
                  {"Sunbeds", 12},
                  {"Toilet", 16.5},
                  {"Photozone", 29},
                  {"Jacuzzi", 43},
                  {"Bar", 53},
                  {"Slide2", 65},
                  {"complete", 130},
                  {"all quests", 130}}),
    Within(0.25, {{"Trampoline", 3.3},
                  {"Tubes", 5.1},
                  {"Tanning", 7.5},
                  {"Bar", 12.5},
                  {"Photozone", 17},
                  {"Toilet", 27.5},
                  {"Jacuzzi", 42},
                  {"Slide2", 52},
                  {"Carousel", 63},
                  {"Aerotube", 84},
                  {"complete", 148},
                  {"all quests", 148}}),
    Within(0.25, {{"Shop", 3.3},
                  {"Tubes", 5.7},
                  {"Yoga", 9.4},
                  {"Bar", 15},
                  {"Massage", 25},
                  {"Cannon", 39},
                  {"Jacuzzi", 53},
                  {"Photozone", 64},
                  {"Slide2", 78},
                  {"Aerotube", 97},
                  {"Climbing", 116},
                  {"complete", 182},
                  {"all quests", 182}}),
    Within(0.25, {{"Swords", 4},
                  {"Tubes", 6.4},
                  {"Archery", 11},
                  {"Bar", 17.5},
                  {"Toilet", 28},
                  {"Photozone", 45},
                  {"Trampoline", 64},
                  {"Carousel", 73},
                  {"Climbing", 94},
                  {"Brooms", 121},
                  {"FerrisWheel", 140},
                  {"complete", 196},
                  {"all quests", 196}}),
};
// The first park's tubes come before the first boost, and the boosted minutes that everybody is given before the next
// two. In the later parks the first minutes hang on what money the player has saved for the start, from the third park
// on the first hour on an investor, too, whom this player sends away.
const Plan typicalPlans[Pace::Parks] = {
    {{"Bar", 4.3, 0.25},
     {"Sunbeds", 7, 0.25},
     {"Photozone", 11, 0.1},
     {"Massage", 15, 0.1},
     {"Jacuzzi", 20.5, 0.1},
     {"Carousel", 26, 0.1},
     {"FerrisWheel", 33, 0.1},
     {"complete", 57, 0.1},
     {"all quests", 57, 0.1}},
    Within(0.25,
           {{"Photozone", 21}, {"Jacuzzi", 30}, {"Bar", 38}, {"Slide2", 47}, {"complete", 84}, {"all quests", 84}}),
    Within(0.25,
           {{"Jacuzzi", 28}, {"Slide2", 34}, {"Carousel", 42}, {"Aerotube", 56}, {"complete", 97}, {"all quests", 97}}),
    Within(0.25, {{"Jacuzzi", 30},
                  {"Photozone", 42},
                  {"Slide2", 51},
                  {"Aerotube", 61},
                  {"Climbing", 75},
                  {"complete", 126},
                  {"all quests", 126}}),
    Within(0.25, {{"Trampoline", 31},
                  {"Carousel", 44},
                  {"Climbing", 61},
                  {"Brooms", 71},
                  {"FerrisWheel", 85},
                  {"complete", 147},
                  {"all quests", 147}}),
};

// Who never saves needs about twice as long until all is at the top.
constexpr double carefreeMinutes[Pace::Parks] = {165, 310, 340, 405, 430};

// The first ad comes after 12 minutes, and TypicalHabits asks for this wait in park 0 only.
constexpr double BoostedShare = 1 / 3., NewcomersFirstAd = 720; // seconds
constexpr int VisitMinutes = 30;
constexpr int EarlyZones = 5; // beyond the first: players read star level 6 then
// 330 minutes away and 30 of play make 6 hours, so four visits fill a day.
constexpr std::chrono::minutes Absence(6 * 60 - VisitMinutes);
// A fixed start, so that a run doesn't depend on the day or hour at which it is made.
const WallClock firstDay = WallClock::Read("2026-03-05 14:07:09 +00:00");

void Tell(std::ostream& story, const SensiblePlayer& player, int minute) {
    // Minutes 0 to 10 get a line each, later ones just each quarter of an hour: 15, 30, 45.
    if (minute <= 10 || minute % 15 == 0)
        story << minute << " min: " << player.IncomePerSecond() << " a second, " << player.Purchases()
              << " purchases\n";
}

void TellAll(std::ostream& story, const SensiblePlayer& player) {
    for (const SensiblePlayer::Milestone& milestone : player.Milestones())
        story << fmt::format("{} after {:.1f} minutes\n", milestone.name, milestone.seconds / 60);
    // The exchange hands out the end of the last quest and stores this one's. Quests done after
    // 120 and 300 seconds are told as 2.0 and 3.0 minutes after the one before.
    double before = 0;
    for (const SensiblePlayer::Milestone& quest : player.QuestsDone())
        story << fmt::format("quest \"{}\" after {:.1f} minutes, {:.1f} after the one before\n", quest.name,
                             quest.seconds / 60, (quest.seconds - std::exchange(before, quest.seconds)) / 60);
    for (const std::string& quest : player.QuestsLeft()) story << "left: quest " << quest << '\n';
}

std::map<std::string, double> MinutesOfQuests(const SensiblePlayer& player) {
    std::map<std::string, double> minutes;
    double before = 0;
    // This needs the quests in the order in which they were done, or differences would turn
    // negative. If two have the same name, the later one's minutes stay.
    for (const SensiblePlayer::Milestone& quest : player.QuestsDone())
        minutes[quest.name] = (quest.seconds - std::exchange(before, quest.seconds)) / 60;
    return minutes;
}

Plan PlanOf(Pace::Player player, int park) {
    // The carefree player has a single milestone, so the run ends with it. In the first park 165
    // minutes with a tolerance of 0.25 allow 123.75 to 206.25.
    if (player == Pace::Player::Carefree) return {{"all at the top", carefreeMinutes[park], 0.25}};
    return (player == Pace::Player::Typical ? typicalPlans : plansWithoutAds)[park];
}

SensiblePlayer::Habits HabitsOf(Pace::Player player, int park) {
    if (player == Pace::Player::Typical) return Pace::TypicalHabits(park);
    // Without ads the player does quests and reckons, the carefree one neither; both leave the
    // perks alone.
    const bool thinks = player == Pace::Player::WithoutAds;
    return {.buysPerks = false, .doesQuests = thinks, .reckons = thinks};
}

// The park that runs, until its plan is done or no hope is left.
Pace::Played PlayPark(Game& game, Pace::Player kind, int park, std::ostream* story) {
    const bool isTypical = kind == Pace::Player::Typical;
    const Plan plan = PlanOf(kind, park);
    SensiblePlayer player(game, HabitsOf(kind, park));
    std::vector<Instant> bigFish;
    // Declared after bigFish, so it is destroyed first: the callback below writes into that vector
    // by reference.
    Subscriptions watching;
    watching.Add(game.process.container.Get<IdleRunningProgress>().CurrentLevel().SubscribeChanges(
        [&](int) { bigFish.push_back(game.process.clock.Now()); }));
    // The watches begin with the park as it is now, so what the player brought along doesn't count
    // as news.
    NewsWatch news(game, &NewsWatch::Seen);
    AimWatch aims(game);
    std::optional<ParkDiary> diary;
    if (story) diary.emplace(game, *story);
    const Reactive<int>& zones = game.process.container.Get<LevelStats>().StarsLevel;
    Pace::Calm earlyCalm;
    // The last milestone decides when to stop, so it has to be the one that is expected last.
    // Planned for 86 minutes, it gives the player up to 129; whether it is reached is checked once
    // a minute.
    const double latest = plan.back().planned * 1.5;
    for (int minute = 0; minute < latest && player.SecondsOf(plan.back().name) < 0; ++minute) {
        if (story) Tell(*story, player, minute);
        // The break comes before minutes 29, 59 and so on are played, so the first visit is one
        // minute shorter than the later ones. The clock is moved while the game is paused.
        if (isTypical && minute % VisitMinutes == VisitMinutes - 1) {
            game.Pause();
            game.process.clock.Shift(Absence);
            game.Resume();
        }
        // One minute of steps. The game goes first, so the player acts on the state of this step;
        // the watches look once a second, which is enough for waits counted in minutes.
        for (int i = 0; i < 60 * Clock::StepsPerSecond; ++i) {
            game.Step();
            player.Step();
            if (i % Clock::StepsPerSecond != 0) continue;
            const bool isEarly = zones.Get() < EarlyZones;
            news.Look();
            // LongestWait covers the whole park, so it is copied only while fewer than 5 zones are
            // open. If it stands at 3 minutes when the fifth opens, a later wait of 7 changes
            // longestCalm but not this one. The minute noted is the one in which the longest wait
            // last grew.
            if (isEarly && news.LongestWait() / 60 > earlyCalm.minutes) earlyCalm = {news.LongestWait() / 60, minute};
            aims.Look(player.IncomePerSecond());
            if (diary) diary->Look();
        }
    }
    if (diary) diary->Tell();
    if (story) TellAll(*story, player);
    Plan reached = plan;
    // A milestone that the player didn't get to has negative seconds and keeps its -1.
    for (Pace::Milestone& milestone : reached)
        if (const double seconds = player.SecondsOf(milestone.name); seconds >= 0) milestone.reached = seconds / 60;
    return {.milestones = reached,
            .quests = MinutesOfQuests(player),
            .bigFish = bigFish,
            .longestCalm = news.LongestWait() / 60,
            .longestEarlyCalm = earlyCalm,
            .firstPrices = aims.Prices(),
            .oldestQuest = aims.OldestQuest()};
}

void Begin(Game& game, Pace::Player player, const std::filesystem::path& profile) {
    // The switch has to be set before the park begins, while the game must already exist, since
    // its services are used. The typical player keeps the boost as it is configured.
    if (player != Pace::Player::Typical)
        LocalRemoteConfig(profile, game.process.services).SetOnServer("give_free_booster", "false");
    game.BeginInPark();
}

} // namespace

bool Pace::GoOn(Game& game) {
    static constexpr int LongestWay = 60 * Clock::StepsPerSecond;
    Scene& old = *SensiblePlayer::FindPark(game);
    auto& map = old.container.Get<MapController>();
    if (!map.CanLevelUp()) return false;
    // Taken before LevelUp, because the loop has to learn of the old scene's end without touching
    // the scene itself.
    const CancelToken left = old.life.Token();
    map.LevelUp();
    // Both conditions are needed: until the old scene ends FindPark may still find it, and after
    // that the next park may not be there yet. More than a minute of steps counts as a failure.
    for (int steps = 0; !left.IsCancelled() || !SensiblePlayer::FindPark(game); ++steps) {
        if (steps > LongestWay) throw std::runtime_error("the next park doesn't begin");
        game.Step();
    }
    return true;
}

SensiblePlayer::Habits Pace::TypicalHabits(int park) {
    return {.boostedShare = BoostedShare, .firstAdAfter = park == 0 ? NewcomersFirstAd : 0};
}

// Too early is as wrong as too late: 28 minutes with a tolerance of 0.1 allow 25.2 to 30.8. The -1
// of a milestone never reached is further from the plan than the plan is long, so with a tolerance
// below 1 it fails.
bool Pace::Milestone::IsInTime() const { return std::abs(reached - planned) <= planned * tolerance; }

double Pace::Played::SlowestQuest() const {
    double slowest = 0;
    for (const auto& [name, minutes] : quests) slowest = std::max(slowest, minutes);
    return slowest;
}

Pace::Played Pace::Mean(const std::vector<Played>& draws) {
    // There must be at least one draw. The first one lends its names, plans and tolerances, and
    // the others are matched to it by index.
    const auto share = 1 / static_cast<double>(draws.size());
    Played mean{draws.front().milestones, {}};
    for (std::size_t i = 0; i < mean.milestones.size(); ++i) {
        double sum = 0;
        // One draw that never got there makes the mean -1, too. Otherwise 30, 33 and -1 would give
        // a harmless-looking 20.7.
        bool isReached = true;
        for (const Played& draw : draws) {
            sum += draw.milestones[i].reached;
            isReached &= draw.milestones[i].reached >= 0;
        }
        mean.milestones[i].reached = isReached ? sum * share : -1;
    }
    for (const Played& draw : draws) {
        // Each draw adds its share to an entry that starts at 0: with three draws, 6, 9 and 12
        // minutes add up to 2 + 3 + 4 = 9.
        for (const auto& [name, minutes] : draw.quests) mean.quests[name] += minutes * share;
        for (const auto& [zone, minutes] : draw.firstPrices) mean.firstPrices[zone] += minutes * share;
        mean.longestCalm = std::max(mean.longestCalm, draw.longestCalm);
        // Copied as a whole, so that the minutes and the moment come from the same draw. The times
        // of Big Fish aren't joined at all: who needs them has to go to the single draws.
        if (draw.longestEarlyCalm.minutes > mean.longestEarlyCalm.minutes)
            mean.longestEarlyCalm = draw.longestEarlyCalm;
        if (draw.oldestQuest.minutes > mean.oldestQuest.minutes) mean.oldestQuest = draw.oldestQuest;
    }
    return mean;
}

std::string Pace::Describe(const Milestone& milestone) {
    return fmt::format("{} after {:.1f} minutes, planned {:.1f}{}", milestone.name, milestone.reached,
                       milestone.planned, milestone.IsInTime() ? "" : ": MISSED");
}

Pace::Played Pace::Play(Player kind, std::uint64_t seed, int park, std::ostream* story) {
    const PassingProfile profile;
    // The arrival must be in the profile before the game is made from it. The profile is declared
    // first, so it outlives the game that uses its path.
    if (park > 0) SaveArrival(profile.path, park);
    Game game({.profile = profile.path, .seed = seed, .clock = firstDay});
    Begin(game, kind, profile.path);
    return PlayPark(game, kind, park, story);
}

std::vector<Pace::Played> Pace::PlayOn(Player kind, std::uint64_t seed, std::ostream* story) {
    const PassingProfile profile;
    // One game for the whole road, so what the player has won in a park goes along to the next.
    // PlayPark still makes a new player and new watches for each, so their times start again.
    Game game({.profile = profile.path, .seed = seed, .clock = firstDay});
    Begin(game, kind, profile.path);
    std::vector<Played> parks;
    for (int park = 0; park < Parks; ++park) {
        // The first park was begun above; from the second on the way leads through GoOn, which
        // says no while the map can't level up.
        if (park > 0 && !GoOn(game)) throw std::runtime_error(TellWhatIsLeft(game));
        parks.push_back(PlayPark(game, kind, park, story));
    }
    return parks;
}
