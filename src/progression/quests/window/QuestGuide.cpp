/*
 * Leads the player from a quest to the spot where it can be done. Quests with a target in the park
 * get a camera flight, and if that becomes a visit to the helpers, a routine keeps inviting the
 * player to tap somebody until the quest is done, the player is idle for long enough or the visit
 * ends elsewhere. Other quests have a button on the main screen pressed for them once the quest
 * window has closed. Locked perks are the exception: they lead to the building that unlocks them.
 */
#include "progression/quests/window/QuestGuide.h"

#include <algorithm>

#include "core/systems/Infos.h"
#include "core/texts/Texts.h"
#include "economy/perks/GlobalBuffButton.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/marks/ParkMarks.h"
#include "park/quiet/QuietMoment.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/IZoomTarget.h"
#include "progression/quests/kinds/OutfitQuests.h"
#include "progression/quests/window/LevelQuestPopup.h"
#include "ui/base/MUI.h"
#include "ui/elements/TipController.h"
#include "view/camera/MCamera.h"
#include "view/input/Fingers.h"
#include "view/tapping/MouseClickableRaycaster.h"

static const ServiceKind<QuestGuide> questGuideKind;

bool QuestGuide::LeadIntoPark(const Quest& quest) {
    const auto* target = dynamic_cast<const IZoomTarget*>(&quest);
    // False tells the caller that no flight was started.
    if (!target) return quest.Button() == "Perks" && LeadToLockedPerks();
    const ZoomTargetOutput goal = target->GetZoomTarget();
    FlyTo(goal);
    // Asked after FlyTo, since it is the flight that may turn into a visit. The routine keeps the
    // quest's address, so the quest has to outlive it.
    if (_needs->mCamera.QuestCameraMover().IsVisitingHelpers())
        StartRoutine("visit the helpers", VisitUntilDone(&quest, goal.Target));
    return true;
}

void QuestGuide::FlyTo(ZoomTargetOutput goal) const {
    // A goal that brings its own OnComplete doesn't ask for taps on top of that.
    goal.AsksForTaps = !goal.OnComplete;
    _needs->mUI.CloseWindowByFade<LevelQuestPopup>();
    _needs->mCamera.QuestCameraMover().ZoomQuestCamera(goal);
}

// To the building that unlocks them, with a word about it below its window.
bool QuestGuide::LeadToLockedPerks() const {
    static constexpr float Below = 0.27f; // of the screen's height, from its middle
    const auto& screen = _needs->mUI.GetWindow<GameScreen>();
    const auto* perks = screen.Button("Perks").Owner().Find<GlobalBuffButton>();
    const auto& buildings = _needs->mGame.LevelNow().Buildings;
    // The order matters: perks is tested before it is used, and the building must be known before
    // at() below asks for it.
    if (!perks || perks->IsUnlocked() || !buildings.contains(perks->_stationType)) return false;
    FlyTo(IZoomTarget::CreateOutput(*buildings.at(perks->_stationType)->BuildingComponent));
    const auto& tips = *screen.Button("Money").Owner().FindAbove<TipController>(); // whose tips stay longer
    // Measured from the middle of the screen: at a height of 1000 the tip stands 270 units below
    // it.
    tips.ShowAt({0, -Below * _needs->mUI.ScaledRectSize().y}, _needs->texts.Get("Perks") + ": " + perks->Label());
    return true;
}

void QuestGuide::LeadToButton(const Quest& quest) {
    const auto& screen = _needs->mUI.GetWindow<GameScreen>();
    std::string button = quest.Button();
    if (button == "Shop" && screen.Button("Boxes").Owner().IsActive()) button = "Boxes"; // some are there already
    if (dynamic_cast<const CompleteSetQuest*>(&quest)) {
        auto& outfits = _needs->mUI.GetWindow<UIOutfitsPopup>();
        // Subscribed before the button is pressed, so the sets are opened as the outfit window
        // comes up, and only this once.
        _lifetime.Add(outfits.BaseOpened.SubscribeOnce([&outfits](Window*) { outfits.PagesController().OpenSets(); }));
    }
    if (!button.empty())
        _lifetime.Add(_needs->mUI.GetWindow<LevelQuestPopup>().Closed1.SubscribeOnce(
            [&screen, button] { screen.Button(button).Click(); }));
}

// Somebody to tap is always in sight: they walk away. It never ends while the player taps or moves the park; who has
// opened a window meanwhile is done with the helpers.
Task<> QuestGuide::VisitUntilDone(const Quest* quest, Vec3 there) {
    static constexpr double AfterQuest = 3, Otherwise = 6; // seconds without a touch
    static constexpr double Flight = 0.9, Patience = 2;    // seconds
    Visiting.Raise(quest);
    co_await Seconds{Flight};
    InviteToTap(there);
    // Kept in a local so that what PreferPeople returns lives until the routine is over.
    const auto taps = _needs->mCamera.MouseClickableRaycaster().PreferPeople();
    QuestCameraMover& view = _needs->mCamera.QuestCameraMover();
    bool hasMovedOn = false;
    const auto isDone = [&] { return hasMovedOn || quest->IsCompleted(); };
    // Idle time counts towards 6 s, or 3 s once the quest is completed or the player has moved on.
    for (double idle = 0, invited = 0; view.IsVisitingHelpers() && idle < (isDone() ? AfterQuest : Otherwise);) {
        co_await Frames{1};
        const bool isQuiet = _needs->quietMoment.IsNow();
        // Stays set once the quiet was broken, so no more invitations follow even after it
        // returns.
        hasMovedOn |= !isQuiet;
        // Adds the length of one frame, while a finger on the screen or a lost quiet starts the
        // count again at 0.
        idle = isQuiet && _needs->fingers.Count() == 0 ? idle + 1.0 / Clock::StepsPerSecond : 0;
        // Follows idle back to 0 after a touch. Untouched, invitations come at about 2 and 4 s;
        // without this line, one made at 4 s would hold back the next until 6 s after the touch.
        invited = std::min(invited, idle);
        if (isDone() || idle - invited < Patience) continue;
        invited = idle;
        if (InviteToTap(there)) continue;
        // Nobody is near any more, so the quest is asked for a new target, and later invitations
        // look around that place.
        const ZoomTargetOutput next = dynamic_cast<const IZoomTarget&>(*quest).GetZoomTarget();
        FlyTo(next);
        there = next.Target;
    }
    view.EndVisit();
    Visiting.Raise(nullptr);
}

// False: nobody is near.
bool QuestGuide::InviteToTap(Vec3 there) const {
    static constexpr float Near = 5; // metres
    const EmployeeInfo* nearest = nullptr;
    float least = Near;
    // The limit shrinks with each helper found: with one at 4 m and then one at 2 m, the second
    // wins. Somebody exactly 5 m away is not near.
    for (const EmployeeInfo* helper : _needs->infos.OfType<EmployeeInfo>())
        if (const float distance = glm::distance(helper->Owner().Position(), there);
            distance < least && !helper->Owner().Find<AssistantInfo>()) { // a tap on the guest star opens his window
            nearest = helper;
            least = distance;
        }
    // The word floats 2 metres above the helper's position.
    if (nearest) _needs->parkMarks.ShowWord("TapMe", nearest->Owner().Position() + Vec3(0, 2, 0));
    return nearest;
}
