/*
 * Leads the player to the research building and has him open a box there. Teach waits in the city
 * until the current level is above 0, keeps him from leaving until he enters research, and then
 * holds the research screen in tutorial mode until the find is closing.
 */
#include "tutorials/street/ResearchCenterTutorial.h"

#include "engine/widgets/Rect.h"
#include "meta/city/MetaMainScreen.h"
#include "meta/research/MetaLootBoxScreen.h"
#include "meta/research/ResearchButtons.h"
#include "meta/research/ResearchScreen.h"
#include "meta/running/IdleRunningProgress.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "ui/base/MUI.h"

static const TutorialKind<ResearchCenterTutorial> researchCenterTutorialKind;

bool ResearchCenterTutorial::IsNotEnded() const {
    // Due while either key is missing, so a save that has learnt the lesson but lacks the box key
    // still gets to Subscribe.
    return StreetTutorial::IsNotEnded() || !_needs->prefsManager.HasKey(BoxOpenedKey);
}

void ResearchCenterTutorial::Subscribe() {
    if (!_needs->prefsManager.HasKey(BoxOpenedKey)) _needs->prefsManager.SetInt(BoxOpenedKey, 1);
    // Asked again, because the missing box key alone may have led here.
    if (StreetTutorial::IsNotEnded()) StreetTutorial::Subscribe();
}

CityObjectData* ResearchCenterTutorial::Opens() const { return &City()._researchBuildingData; }

Task<> ResearchCenterTutorial::Teach() {
    co_await UntilInCity([this] { return _needs->idleRunningProgress.CurrentLevel().Get() > 0; });
    // Must come before the locks: the undoing it registers also frees the running lock set next.
    Begin();
    City().SwitchRunningLocked(true);
    const auto exit = HoldExit();
    co_await Say({"ResearchMenuDialogue"}, 0.3f);
    City().SwitchBuildingInteractableTo(City()._researchBuildingData, true);
    PointAt(*City()._researchBuildingData.UIRect, City());
    co_await Next{_needs->metaController.SwitchedToResearch};
    Reached(TutorialKey::ResearchCenterClicked);
    HideArrow();
    exit->Release();

    auto& screen = _needs->mUI.GetWindow<ResearchScreen>();
    auto& found = _needs->mUI.GetWindow<MetaLootBoxScreen>();
    screen.SetTutorialMode(true);
    Hold([&screen] { screen.SetTutorialMode(false); });
    co_await Say({"ResearchMechanicDialogue0", "ResearchMechanicDialogue1"}, 0.2f);
    PointAt(screen.FreeButtonRect(), screen);
    co_await Until{[&found] { return found.IsOpened.Get(); }};
    Reached(TutorialKey::ResearchingClicked);
    HideArrow();
    co_await Next{found.Closing};
    // The Hold above does the same if the lesson is cut short before this line.
    screen.SetTutorialMode(false);
    screen.CloseByFade();
}
