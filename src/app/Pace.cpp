/*
 * Plays parks with an automatic player in simulated time and notes when each milestone of a plan
 * was reached. Play sets up a new game in one park, while PlayOn carries one game from park to
 * park. Both leave the playing to PlayPark, which advances the game and its player in step and
 * returns a copy of the plan with the times filled in. GoOn brings PlayOn's game to the next park.
 * The park number counts from 0 and picks the plan. Plans are in minutes, the player's own records
 * in seconds.
 */
#include "app/Pace.h"

#include <spdlog/fmt/fmt.h>

#include <cmath>

#include "app/Game.h"
#include "app/PassingProfile.h"
#include "app/SensiblePlayer.h"
#include "engine/scene/Scene.h"
#include "platform/remote/LocalRemoteConfig.h"
#include "progression/map/MapController.h"

namespace {

using Plan = std::vector<Pace::Milestone>;

// Where one is missed, look at distances first, then at the costs and values of upgrades.
const Plan plansWithoutAds[Pace::Parks] = {
    {{"Tubes", 3, 0.2},
     {"Bar", 5, 0.2},
     {"Sunbeds", 8, 0.2},
     {"Photozone", 15, 0.1},
     {"Massage", 20, 0.1},
     {"Jacuzzi", 46, 0.1},
     {"Carousel", 71, 0.1},
     {"complete", 174, 0.1},
     {"all quests", 174, 0.1}},
    {{"Cannon", 3.4, 0.25},
     {"CandyBar", 7, 0.25},
     {"Tubes", 11, 0.25},
     {"Sunbeds", 17, 0.25},
     {"Toilet", 22, 0.25},
     {"Photozone", 40, 0.25},
     {"Jacuzzi", 83, 0.25},
     {"Bar", 139, 0.25},
     {"Slide2", 180, 0.25},
     {"complete", 329, 0.25},
     {"all quests", 329, 0.25}},
    {{"Trampoline", 3.8, 0.25},
     {"Tanning", 7, 0.25},
     {"Tubes", 12, 0.25},
     {"Bar", 18, 0.25},
     {"Photozone", 24, 0.25},
     {"Toilet", 43, 0.25},
     {"Jacuzzi", 63, 0.25},
     {"Slide2", 130, 0.25},
     {"Carousel", 174, 0.25},
     {"Aerotube", 197, 0.25},
     {"complete", 366, 0.25},
     {"all quests", 366, 0.25}},
    {{"Shop", 4.7, 0.25},
     {"Yoga", 9, 0.25},
     {"Tubes", 15, 0.25},
     {"Bar", 22, 0.25},
     {"Massage", 30, 0.25},
     {"Cannon", 56, 0.25},
     {"Jacuzzi", 82, 0.25},
     {"Photozone", 112, 0.25},
     {"Slide2", 163, 0.25},
     {"Aerotube", 212, 0.25},
     {"Climbing", 270, 0.25},
     {"complete", 423, 0.25},
     {"all quests", 423, 0.25}},
    {{"Swords", 6.5, 0.25},
     {"Archery", 12, 0.25},
     {"Tubes", 20, 0.25},
     {"Bar", 30, 0.25},
     {"Toilet", 40, 0.25},
     {"Photozone", 73, 0.25},
     {"Trampoline", 139, 0.25},
     {"Carousel", 158, 0.25},
     {"Climbing", 205, 0.25},
     {"Brooms", 238, 0.25},
     {"FerrisWheel", 276, 0.25},
     {"complete", 506, 0.25},
     {"all quests", 506, 0.25}},
};
// The first park's tubes come before the first boost, and the boosted minutes that everybody is given before the next
// two. In the later parks the first minutes hang on what money the player has saved for the start.
const Plan typicalPlans[Pace::Parks] = {{{"Bar", 5, 0.25},
                                         {"Sunbeds", 8, 0.25},
                                         {"Photozone", 13, 0.1},
                                         {"Massage", 16, 0.1},
                                         {"Jacuzzi", 31, 0.1},
                                         {"Carousel", 48, 0.1},
                                         {"complete", 110, 0.1},
                                         {"all quests", 110, 0.1}},
                                        {{"Sunbeds", 12, 0.25},
                                         {"Toilet", 13, 0.25},
                                         {"Photozone", 27, 0.25},
                                         {"Jacuzzi", 53, 0.25},
                                         {"Bar", 84, 0.25},
                                         {"Slide2", 108, 0.25},
                                         {"complete", 202, 0.25},
                                         {"all quests", 202, 0.25}},
                                        {{"Photozone", 11, 0.25},
                                         {"Toilet", 22, 0.25},
                                         {"Jacuzzi", 38, 0.25},
                                         {"Slide2", 70, 0.25},
                                         {"Carousel", 92, 0.25},
                                         {"Aerotube", 120, 0.25},
                                         {"complete", 213, 0.25},
                                         {"all quests", 213, 0.25}},
                                        {{"Massage", 13, 0.25},
                                         {"Cannon", 27, 0.25},
                                         {"Jacuzzi", 38, 0.25},
                                         {"Photozone", 61, 0.25},
                                         {"Slide2", 83, 0.25},
                                         {"Aerotube", 104, 0.25},
                                         {"Climbing", 133, 0.25},
                                         {"complete", 213, 0.25},
                                         {"all quests", 213, 0.25}},
                                        {{"Toilet", 18, 0.25},
                                         {"Photozone", 31, 0.25},
                                         {"Trampoline", 61, 0.25},
                                         {"Carousel", 70, 0.25},
                                         {"Climbing", 90, 0.25},
                                         {"Brooms", 104, 0.25},
                                         {"FerrisWheel", 122, 0.25},
                                         {"complete", 237, 0.25},
                                         {"all quests", 237, 0.25}}};

constexpr double BoostedShare = 1 / 3.;
constexpr int VisitMinutes = 30;
// A visit and the absence after it make six hours: 30 minutes of play, then 330 away.
constexpr std::chrono::minutes Absence(6 * 60 - VisitMinutes);
// A fixed start, so that the calendar of a run doesn't hang on the day on which the program is
// started.
const WallClock firstDay = WallClock::Read("2026-03-05 14:07:09 +00:00");

void Tell(std::ostream& story, const SensiblePlayer& player, int minute) {
    if (minute <= 10 || minute % 15 == 0)
        story << minute << " min: " << player.IncomePerSecond() << " a second, " << player.Purchases()
              << " purchases\n";
}

void TellAll(std::ostream& story, const SensiblePlayer& player) {
    // The player keeps seconds, hence the division: 90 seconds are told as 1.5 minutes.
    for (const SensiblePlayer::Milestone& milestone : player.Milestones())
        story << fmt::format("{} after {:.1f} minutes\n", milestone.name, milestone.seconds / 60);
    for (const SensiblePlayer::Milestone& quest : player.QuestsDone())
        story << fmt::format("quest \"{}\" after {:.1f} minutes\n", quest.name, quest.seconds / 60);
}

// The park that runs, until its plan is done or no hope is left.
Plan PlayPark(Game& game, Pace::Player kind, int park, std::ostream* story) {
    const bool isTypical = kind == Pace::Player::Typical;
    // The park indexes the table directly, so it has to lie between 0 and Pace::Parks - 1.
    const Plan& plan = (isTypical ? typicalPlans : plansWithoutAds)[park];
    // Without ads the player gets neither a boost nor perks.
    SensiblePlayer player(game, {.boostedShare = isTypical ? BoostedShare : 0, .buysPerks = isTypical});
    // Hope ends at one and a half times the plan's last entry: with 174 planned minutes, play
    // stops after 261.
    const double latest = plan.back().planned * 1.5;
    // SecondsOf is negative until the milestone is reached. The last entry decides, so a plan has
    // to end with what is reached last, or play would stop before its other entries have their
    // times.
    for (int minute = 0; minute < latest && player.SecondsOf(plan.back().name) < 0; ++minute) {
        if (story) Tell(*story, player, minute);
        // True at minutes 29, 59, 89 and so on: the first absence comes after 29 played minutes,
        // the next ones 30 apart. The player without ads plays on without a break.
        if (isTypical && minute % VisitMinutes == VisitMinutes - 1) {
            game.Pause();
            // The clock jumps between Pause and Resume, so that the game meets the 330 minutes as
            // time away. They don't count in minute, which measures play alone.
            game.process.clock.Shift(Absence);
            game.Resume();
        }
        // One minute of the game. The player acts after each step, on the state that the step has
        // left.
        for (int i = 0; i < 60 * Clock::StepsPerSecond; ++i) {
            game.Step();
            player.Step();
        }
    }
    if (story) TellAll(*story, player);
    // An entry that wasn't reached keeps its -1, which IsInTime then counts as missed.
    Plan reached = plan;
    for (Pace::Milestone& milestone : reached)
        if (const double seconds = player.SecondsOf(milestone.name); seconds >= 0) milestone.reached = seconds / 60;
    return reached;
}

// False: the park doesn't let its player go.
bool GoOn(Game& game) {
    static constexpr int LongestWay = 60 * Clock::StepsPerSecond;
    Scene& old = *SensiblePlayer::FindPark(game);
    auto& map = old.container.Get<MapController>();
    if (!map.CanLevelUp()) return false;
    // Taken before LevelUp, since the old scene may be gone while the loop still asks whether its
    // life is over. After LevelUp, old and map mustn't be used any more.
    const CancelToken left = old.life.Token();
    map.LevelUp();
    // Both conditions are needed: until the old life is cancelled FindPark may still find the old
    // park, and after that the new one may need some more steps to appear.
    for (int steps = 0; !left.IsCancelled() || !SensiblePlayer::FindPark(game); ++steps) {
        // Without this bound of one game minute, a next park that never comes would keep the loop
        // running for ever.
        if (steps > LongestWay) throw std::runtime_error("the next park doesn't begin");
        game.Step();
    }
    return true;
}

} // namespace

// With 20 planned and a tolerance of 0.1, from 18 to 22 is in time, so too early is a miss as
// well. A milestone never reached stands at -1, which is 21 away; it is missed with any tolerance
// up to 1.
bool Pace::Milestone::IsInTime() const { return std::abs(reached - planned) <= planned * tolerance; }

std::string Pace::Describe(const Milestone& milestone) {
    return fmt::format("{} after {:.1f} minutes, planned {:.1f}{}", milestone.name, milestone.reached,
                       milestone.planned, milestone.IsInTime() ? "" : ": MISSED");
}

Plan Pace::Play(Player kind, std::uint64_t seed, int park, std::ostream* story) {
    // Declared before the game, so that the folder is removed only after the game that uses it is
    // destroyed.
    const PassingProfile profile;
    // The first park needs no saved arrival: there the player starts on an empty profile, with no
    // tutorial marked as shown.
    if (park > 0) SaveArrival(profile.path, park);
    Game game({.profile = profile.path, .seed = seed, .clock = firstDay});
    // Comes after the game is made, whose services it needs, and before it begins, so that the
    // setting holds from the first step.
    if (kind == Player::WithoutAds)
        LocalRemoteConfig(profile.path, game.process.services).SetOnServer("give_free_booster", "false");
    game.BeginInPark();
    return PlayPark(game, kind, park, story);
}

// Stays in one game, so each park begins with what the one before has left in it. The list is
// shorter than Parks when a park doesn't let its player go.
std::vector<Plan> Pace::PlayOn(std::uint64_t seed, std::ostream* story) {
    const PassingProfile profile;
    Game game({.profile = profile.path, .seed = seed, .clock = firstDay});
    game.BeginInPark();
    std::vector<Plan> parks;
    // The number of plans collected so far is also the number of the park to play: 0 for the
    // first, 1 for the second.
    do parks.push_back(PlayPark(game, Player::Typical, static_cast<int>(parks.size()), story));
    while (GoOn(game) && parks.size() < Parks);
    return parks;
}
