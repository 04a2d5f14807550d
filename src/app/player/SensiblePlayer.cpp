/*
 * Runs the bot in two rhythms on game time. Step is called with each step of the game but looks
 * round only every quarter of a second, and such a look clears windows, visits the street,
 * measures income and notes milestones. Acting waits, besides, for _freeAt, which each purchase or
 * quest action pushes into the future; that is how the bot takes as long as a hand. Act tries ice
 * cream, then quests, then buying, and taps a helper only when none of these had anything to do.
 */
#include "app/player/SensiblePlayer.h"

#include <fmt/format.h>

#include <algorithm>

#include "app/game/Game.h"
#include "app/player/MachineGuide.h"
#include "core/stats/LevelStats.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/icecream/MHybridEvent.h"
#include "outfits/sets/OutfitSetRewards.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterState.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/PushableCharacterInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/map/MapController.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/kinds/BuildingQuests.h"
#include "progression/quests/kinds/OutfitQuests.h"
#include "progression/quests/kinds/ParkQuests.h"
#include "progression/quests/kinds/PeopleQuests.h"
#include "progression/quests/kinds/SpendingQuests.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "rewards/travelbox/TravelBox.h"

namespace {

constexpr double LooksEach = 0.25; // seconds
constexpr double QuestEffort = 2;  // seconds, of a way to rewards or a tap on somebody
constexpr double TapsEach = 10;    // seconds with nothing to buy

} // namespace

Scene* SensiblePlayer::FindPark(const Game& game) {
    for (const auto& scene : game.process.scenes.All())
        if (scene->Root().FindBelow<MGame>()) return scene.get();
    return nullptr;
}

// A park must be open before this runs, as the result of FindPark is dereferenced at once. Members
// are initialised in the order of the header, so _process and _park have to stay ahead of those
// that are looked up through them.
SensiblePlayer::SensiblePlayer(Game& game, Habits habits)
    : _process(game.process),
      _habits(habits),
      _park(*FindPark(game)),
      _mGame(_park.container.Get<MGame>()),
      _mLevelQuest(_park.container.Get<MLevelQuest>()),
      _questTrack(_park.container.Get<LevelQuestReward>()),
      _challenge(_park.container.Get<MChallengeEvent>()),
      _level(_mGame.LevelNow()),
      _stats(_process.container.Get<LevelStats>()),
      _windows(_park),
      _buyer(_process, _park, habits.holdsButtons, habits.reckons),
      _dresser(_park),
      _street(_process, _park, _buyer, habits.boostedShare > 0),
      _began(game.process.clock.GameTime()),
      _freeAt(_began),
      _lastLook(_began) {
    // Only the quests that are current at this moment are watched; their times count from _began,
    // like those of the milestones.
    for (const auto& quest : _mLevelQuest.CurrentQuests())
        _watching.Add(quest->Completed.Subscribe([this](Quest* done) {
            _questsDone.push_back({done->Description(), _process.clock.GameTime() - _began});
        }));
}

void SensiblePlayer::Step() {
    // This stands before the check on game time: while that time doesn't move, nothing below the
    // check would be reached.
    if (_process.clock.TimeScale == 0) // the park waits for a tap on somebody
        for (PushableCharacterInfo* employee : _process.infos.OfType<PushableCharacterInfo>()) employee->InvokePush();
    const double now = _process.clock.GameTime();
    // After a look at 10.0 the step at 10.2 returns and one at 10.25 goes on. The next look counts
    // from the time of this one, so a long step isn't made up for by several looks.
    if (now < _lastLook + LooksEach) return;
    _lastLook = now;
    LookAround();
    // Leaving for the next park ends the step, so nothing more is unpacked or bought in this one.
    if (_habits.goesOn && _park.container.Has<MapController>()) // nothing follows Sweet Bay
        if (auto& map = _park.container.Get<MapController>(); map.CanLevelUp()) return map.LevelUp();
    UnpackHelpers();
    if (now >= _freeAt) Act();
}

void SensiblePlayer::LookAround() {
    _windows.GoWhereTheLightIs();
    PlayClawMachine(_park.container);
    _street.Step();
    // Every look counts as the same quarter of a second, however long the step before it was.
    _buyer.Measure(LooksEach);
    _windows.Leave();
    NoteMilestones();
    if (_habits.buysPerks) _buyer.BuyPerks(SensibleBuyer::Perks::ForPlay);
    if (_habits.boostedShare > 0) UseBoost();
}

void SensiblePlayer::Act() {
    // _freeAt stays as it is here, so the bot comes back with the next look, while the looks
    // themselves empty and close the window.
    if (_windows.IsTakingRewards()) return;
    const double now = _process.clock.GameTime();
    if (ServeIceCream() || DoQuests()) {
        _freeAt = now + QuestEffort;
    } else if (const double effort = _buyer.Buy(); effort > 0) {
        _freeAt = now + effort;
        // Taps wait until well after a purchase: one at 100 that takes 3 seconds frees the bot at
        // 103 and allows a tap from 113 on.
        _nextTap = _freeAt + TapsEach;
    } else if (_habits.doesQuests) {
        HurrySomebody();
    }
}

// The first one waits for the lesson that shows how: without any it would never end.
bool SensiblePlayer::ServeIceCream() const {
    auto& event = _park.container.Get<MHybridEvent>();
    // Claim is only tried when Convert returns false, so each of the two costs its own effort.
    return event.IsSwitchedOn() && !event.Announcer().LockedByTut && (event.Convert() || event.Claim());
}

void SensiblePlayer::UnpackHelpers() const {
    // Sets the unpacked state directly instead of tapping. Assistants are sorted out first, so
    // their UnpackingInfo isn't read.
    for (EmployeeInfo* hired : _process.infos.OfType<EmployeeInfo>())
        if (!hired->IsAssistant && !hired->UnpackingInfo->UnpackingParams.Get().IsUnpacked)
            hired->UnpackingInfo->UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
}

void SensiblePlayer::UseBoost() {
    auto& boost = _park.container.Get<IncomeBoostOffer>();
    const double passed = _process.clock.GameTime() - _began;
    // Looks with a running boost add up in _boosted, and a new one is taken only while that sum is
    // below its share. With a share of 0.25 and 400 seconds passed, the limit is 100 boosted
    // seconds.
    if (boost.TimeRemaining() > 0)
        _boosted += LooksEach;
    else if (boost.WasShownYet() && passed >= _habits.firstAdAfter && _boosted < _habits.boostedShare * passed)
        boost.GetOffer();
}

bool SensiblePlayer::DoQuests() {
    if (_habits.doesQuests) _windows.OpenWhatWaits();
    _dresser.Dress();
    // The window is opened only if something in it can be taken. Otherwise each turn would go into
    // opening it, and Act would never get to buying.
    if (HasQuestReward() && _windows.GoForQuestRewards()) return true;
    // A quest that took no time returns false and the loop goes on, so one turn can serve several
    // quests until one of them costs effort.
    for (const Quest* quest : _mLevelQuest.ShownQuests())
        if (_habits.doesQuests && !quest->IsCompleted() && DoWhatItAsks(*quest)) return true;
    return DoChallenge();
}

bool SensiblePlayer::HasQuestReward() const {
    for (std::size_t step = 0; step < _questTrack.Steps(); ++step)
        if (_questTrack.StateOf(step) == LevelQuestRewardState::Available) return true;
    return std::ranges::any_of(_mLevelQuest.ShownQuests(), &Quest::IsCompleted);
}

bool SensiblePlayer::DoChallenge() const {
    if (!_challenge.IsAwake.Get()) return false;
    // One claim a turn; the chest is tried when no quest could be claimed.
    for (const auto& quest : _challenge.CurrentQuests())
        if (_challenge.Claim(*quest)) return true;
    return _challenge.ClaimChest();
}

template <class... Kinds>
static bool IsOneOf(const Quest& quest) {
    // A dynamic_cast also matches kinds derived from the one named, so the order of the tests in
    // DoWhatItAsks counts for related kinds.
    return (dynamic_cast<const Kinds*>(&quest) || ...);
}

bool SensiblePlayer::DoWhatItAsks(const Quest& quest) {
    // Pushing somebody and fetching set rewards report whether they took a turn. The branches
    // below act at once and fall through to false.
    if (IsOneOf<PushEmployeeQuest>(quest)) return PushSomebody();
    if (IsOneOf<CompleteSetQuest>(quest))
        return _park.container.Get<OutfitSetRewards>().HasUncollectedReward() && _windows.GoForSetRewards();
    if (IsOneOf<UpgradeGlobalBuffQuest, SpendHardCurrencyQuest>(quest))
        _buyer.BuyPerks(SensibleBuyer::Perks::All);
    else if (IsOneOf<OpenLootBoxQuest>(quest))
        TakeFreeBox();
    else if (IsOneOf<SalvageOutfitQuest>(quest))
        _dresser.Salvage();
    else if (!IsOneOf<UnlockBuildingQuest, StationQuest, GetLevelStarsQuest, CompleteLevel, MorePeopleQuest,
                      ServeVisitorQuest, EarnMoneyFloatQuest, BuyLevelUpgradeQuest, WatchAdQuest>(quest))
        _unknown.insert(&quest); // those come by themselves, as whoever plays builds and earns
    return false;
}

std::vector<std::string> SensiblePlayer::QuestsLeft() const {
    std::vector<std::string> left;
    // _unknown is filled as DoQuests comes across shown quests and is compared by address only, so
    // a quest that it hasn't reached gets no remark.
    for (const auto& quest : _mLevelQuest.CurrentQuests())
        if (!quest->IsCompleted())
            left.push_back(fmt::format("\"{}\", {}{}", quest->Description(), quest->Progress().Text(),
                                       _unknown.contains(quest.get()) ? ": this player doesn't know the kind" : ""));
    return left;
}

void SensiblePlayer::TakeFreeBox() const { // there is one a day
    auto& box = _park.container.Get<TravelBox>();
    if (box.CheckForLoading() && box.HasFreeBox()) box.GiveReward();
}

bool SensiblePlayer::PushSomebody() const {
    // The loop only fetches the first employee there is, if any.
    for (PushableCharacterInfo* employee : _process.infos.OfType<PushableCharacterInfo>()) {
        employee->InvokePush();
        return true;
    }
    return false;
}

// Who waits for money taps a helper on the way now and then, another one each time.
void SensiblePlayer::HurrySomebody() {
    const double now = _process.clock.GameTime();
    if (now < _nextTap) return;
    std::vector<PushableCharacterInfo*> walking;
    for (PushableCharacterInfo* employee : _process.infos.OfType<PushableCharacterInfo>())
        if (employee->Owner().Find<CharacterInfo>()->State.Get() == CharacterState::Walking)
            walking.push_back(employee);
    // With nobody walking _nextTap stays, so the next look tries again; it also keeps the modulo
    // below from dividing by zero.
    if (walking.empty()) return;
    // The list is built anew each time and may have shrunk, so the running count is wrapped to its
    // size: with 3 walking, a count of 4 picks index 1.
    walking[_taps++ % walking.size()]->InvokePush();
    _nextTap = now + TapsEach;
}

void SensiblePlayer::NoteMilestones() {
    for (const auto& [type, building] : _level.Buildings)
        if (building->IsActive.Get()) Note(building->Owner().name);
    // Goes through all zones up to the present one, so two that open between looks are both noted.
    // A stars level of 0 notes none, one of 2 notes zones 2 and 3.
    for (int zone = 2; zone <= _stats.StarsLevel.Get() + 1; ++zone) Note("zone " + std::to_string(zone));
    if (_mGame.LevelCompleted.Get()) Note("all at the top");
    if (_mGame.IsMaxStarLevel()) Note("complete");
    if (_mLevelQuest.AreAllQuestsGot().Get()) Note("all quests");
}

void SensiblePlayer::Note(const std::string& name) {
    // Milestones are offered again with every look; only the first time is kept.
    if (SecondsOf(name) < 0) _milestones.push_back({name, _process.clock.GameTime() - _began});
}

double SensiblePlayer::SecondsOf(const std::string& milestone) const {
    for (const Milestone& reached : _milestones)
        if (reached.name == milestone) return reached.seconds;
    return -1;
}
