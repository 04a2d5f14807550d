/*
 * Checks the places on the main screen where several buttons share one spot: which button stands
 * in front, when a tap opens the tray and when it goes straight to the button. The tests bring
 * buttons from templates, let a step pass so that the place arranges itself, and then tap by
 * screen position like a finger. Clicks are collected in one list, which tells whether the real
 * button was reached, directly or through its copy in the tray. Later tests cover locked buttons,
 * the completeness of the screen and taps by name from a script.
 */
#include <gmock/gmock.h>

#include <sstream>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "app/script/ScriptPlayer.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/screen/BottomGameScreenPanel.h"
#include "park/screen/FootButton.h"
#include "park/screen/GameScreen.h"
#include "park/screen/StackTray.h"
#include "rewards/CurrencyFlyAnimation.h"
#include "settings/SettingsPopup.h"
#include "support/PassingFolder.h"
#include "support/TestPark.h"
#include "tutorials/park/STutorial.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"
#include "ui/screen/StackButton.h"

using testing::ElementsAre;

namespace {

struct MainScreenPlaces : testing::Test, TestPark {
    // These members are filled before the constructor's body runs, from the scene that the base
    // class has made by then. Their order matters, as the next two are searched for in the screen.
    GameScreen& screen = scene->container.Get<MUI>().GetWindow<GameScreen>();
    const StackButton& gifts = *screen.Owner().FindNamed("Gifts")->Find<StackButton>();
    Object& tray = *screen.Owner().FindNamed("Tray");
    std::vector<std::string> used;

    MainScreenPlaces() : TestPark({{"use_assistant", "false"}}) { // else he shares a place
        Open();
        Pass(1);
        for (const ScreenButton* button : gifts.Buttons()) button->Owner().SetActive(false); // features may bring some
        Pass(Step);
    }

    // Adds a button to the gifts place and returns it once the place has had a step to arrange
    // itself. The order is set before the button is switched on; the lowest order stands in front.
    // The name is captured by value because the subscription outlives this call.
    ScreenButton& Bring(const std::string& name, double order) {
        Object& made = process->templates.Instantiate("widgets/screen/EdgeButton", gifts._front->Owner());
        made.name = name;
        made.Find<ScreenButton>()->_order = order;
        made.SetActive(true);
        made.Find<Button>()->Clicked.Subscribe([this, name] { used.push_back(name); }).ForGood();
        Pass(Step);
        return *made.Find<ScreenButton>();
    }
    // Names the button in front. Any other count than one is returned as text, such as "2 at once"
    // or "0 at once", so a failed comparison tells what was there.
    std::string First() const {
        const auto& shown = gifts._front->Owner().Children();
        return shown.size() == 1 ? shown.front()->name : std::to_string(shown.size()) + " at once";
    }
    void Tap(const Object& widget) { Tap(widget.Find<Rect>()->MiddleOnScreen()); }
    // Sends the touch to a point on the screen, so it reaches whatever lies on top there, not
    // necessarily the widget that was meant. Down and up come in separate steps, and the half
    // second after them lets the tray open or close.
    void Tap(Vec2 place) {
        for (const TouchPhase phase : {TouchPhase::Down, TouchPhase::Up}) {
            process->touches.Add({0, phase, place});
            Pass(Step);
        }
        Pass(0.5);
    }
    std::vector<std::string> InTray() const {
        std::vector<std::string> names;
        // Items that were switched off may remain as children, so they are passed over.
        for (const auto& item : tray.FindPath("Room/Items")->Children())
            if (item->IsActive()) names.push_back(item->name);
        return names;
    }
};

TEST_F(MainScreenPlaces, AButtonAloneIsItsPlace) {
    EXPECT_FALSE(gifts.IsActive());
    ScreenButton& calendar = Bring("Calendar", 0);
    // With a single button there is nothing to choose, so the tap goes straight to it and the tray
    // stays closed.
    Tap(calendar.Owner());
    EXPECT_THAT(used, ElementsAre("Calendar"));
    EXPECT_FALSE(gifts._peepingCards->IsActive());
    EXPECT_FALSE(tray.IsActive());
    calendar.Owner().SetActive(false);
    Pass(Step);
    EXPECT_FALSE(gifts.IsActive());
}

TEST_F(MainScreenPlaces, SeveralAreLaidOutAndOneOfThemIsChosen) {
    Bring("Suitcase", 3);
    ScreenButton& calendar = Bring("Calendar", 2);
    ScreenButton& box = Bring("Box", 1);
    EXPECT_EQ(First(), "Box");
    EXPECT_TRUE(gifts._peepingCards->IsActive());
    EXPECT_FALSE(gifts._marker->IsActive());
    // The marker sits on a button that is hidden behind the box, so the place has to show it on
    // its behalf.
    calendar._marker->SetActive(true);
    Pass(Step);
    EXPECT_TRUE(gifts._marker->IsActive());

    // With several buttons the tap on the front one merely opens the tray; nothing is used yet.
    Tap(box.Owner());
    EXPECT_THAT(used, ElementsAre());
    EXPECT_THAT(InTray(), ElementsAre("Box", "Calendar", "Suitcase"));
    // The open tray has to follow its buttons: one that disappears leaves the row, and a new
    // status appears on its item.
    box.Owner().SetActive(false); // somebody took it meanwhile
    calendar._status->SetText("Day 3");
    Pass(2 * Step);
    EXPECT_THAT(InTray(), ElementsAre("Calendar", "Suitcase"));
    const Object& item = *tray.FindNamed("Calendar");
    EXPECT_EQ(item.FindBelow<Label>()->Owner().Parent()->FindPath("Now")->Find<Label>()->Text(), "Day 3");
    // A tap on the item clicks the real button behind it and closes the tray.
    Tap(item);
    EXPECT_THAT(used, ElementsAre("Calendar"));
    EXPECT_FALSE(tray.IsActive());
}

TEST_F(MainScreenPlaces, WhatOnlySaysItsNameSaysItOnceInTheTray) {
    ScreenButton& shop = Bring("Shop", 1);
    shop._name = "ShopPlace";
    // The status uses the same term as the name, so the tray would read "Shop" twice. The line for
    // the status is expected to stay empty.
    shop._status->SetTerm("ShopPlace");
    Tap(Bring("Box", 0).Owner());
    Object& face = *tray.FindNamed("Shop")->FindPath("Face");
    EXPECT_EQ(face.FindPath("Name")->Find<Label>()->Text(), "Shop");
    EXPECT_EQ(face.FindPath("Now")->Find<Label>()->Text(), "");
}

TEST_F(MainScreenPlaces, ATapBesideTheTrayChangesNothing) {
    Bring("Calendar", 1);
    Tap(Bring("Box", 0).Owner());
    ASSERT_TRUE(tray.IsActive());
    const Rect& items = *tray.FindPath("Room/Items")->Find<Rect>();
    // A full height away from the middle is half a height beyond the edge of the row, so the tap
    // surely misses the items.
    Tap(items.MiddleOnScreen() + Vec2(0, items.Size().y)); // above it
    EXPECT_FALSE(tray.IsActive());
    EXPECT_THAT(used, ElementsAre());
}

TEST_F(MainScreenPlaces, AWindowThatOpensByItselfClosesTheTray) {
    Bring("Calendar", 1);
    Tap(Bring("Box", 0).Owner());
    Pass(1);
    ASSERT_TRUE(tray.IsActive());
    scene->container.Get<MUI>().ShowWindowByFade<SettingsPopup>();
    Pass(1);
    EXPECT_FALSE(tray.IsActive());
}

TEST_F(MainScreenPlaces, TheTrayOpensBesideEachPlace) {
    ScreenButton& box = Bring("Box", 0);
    const Rect& items = *tray.FindPath("Room/Items")->Find<Rect>();
    // Gifts comes a second time to show that nothing of the place in between sticks to the tray.
    for (const char* name : {"Gifts", "Upgrades", "Gifts"}) {
        const Rect& place = *screen.Owner().FindNamed(name)->Find<Rect>();
        tray.Find<StackTray>()->Show({&box}, place);
        Pass(1);
        const float apart = std::abs(items.MiddleOnScreen().y - place.MiddleOnScreen().y);
        // Half of both heights is the distance at which row and place touch, and 60 more are
        // allowed as a gap. A row of 300 beside a place of 200 may thus be less than 310 away,
        // middle to middle.
        EXPECT_LT(apart, (items.Size().y + place.Size().y) / 2 + 60) << name;
        tray.Find<StackTray>()->Hide();
        Pass(1);
    }
}

TEST_F(MainScreenPlaces, TheTrayStaysBesideItsPlaceWhenThePhoneIsTurned) {
    const Rect& items = *tray.FindPath("Room/Items")->Find<Rect>();
    const Rect& place = *screen.Owner().FindNamed("Gifts")->Find<Rect>();
    // Starts in landscape and turns the screen while the tray is open, so the tray must find its
    // position again instead of keeping the one from Show().
    process->screen.Size.Set({2400, 1080});
    Pass(1);
    tray.Find<StackTray>()->Show({&Bring("Box", 0), &Bring("Calendar", 1)}, place);
    Pass(1);
    process->screen.Size.Set({1080, 2400});
    Pass(1);
    EXPECT_TRUE(tray.IsActive());
    const float apart = std::abs(items.MiddleOnScreen().y - place.MiddleOnScreen().y);
    EXPECT_LT(apart, (items.Size().y + place.Size().y) / 2 + 60);
    // The row must also fit between the left and right edges of the narrow screen.
    EXPECT_GT(items.Corners()[0].x, 0);
    EXPECT_LT(items.Corners()[2].x, 1080);
}

TEST_F(MainScreenPlaces, WhatIsPointedAtStandsInFrontAndNeedsNoTray) {
    ScreenButton& box = Bring("Box", 0);
    ScreenButton& calendar = Bring("Calendar", 1);

    auto& tutorial = Rule<STutorial>();
    // The tutorial points at the button that stands behind by order. It has to come to the front,
    // and a tap then reaches it without the tray, or the player would be led to something he
    // cannot see.
    tutorial.WaitAndShow(calendar.Owner(), TutorialName::None, {});
    Pass(1);
    EXPECT_EQ(First(), "Calendar");
    Tap(calendar.Owner());
    EXPECT_THAT(used, ElementsAre("Calendar"));
    tutorial.HideWindow();
    Pass(1);
    EXPECT_EQ(First(), "Box");

    Container& park = scene->container;
    const FlightNeeds needs{park.Get<MPool>(), park.Get<MAudio>(), park.Get<MVibration>(),
                            park.Get<MUI>(),   park.Get<Tweens>(), park.Get<Random>()};
    {
        // As long as the flight exists it holds the button that contains its target in front, so
        // that the coins land on something visible.
        const CurrencyFlyAnimation flight(needs, *calendar.Owner().FindNamed("Icon")->Find<Rect>(), DefaultFlight);
        Pass(Step);
        EXPECT_EQ(First(), "Calendar");
        // The request lasts as long as this variable. It is newer than the one of the flight and
        // wins; both end with the block, and the order decides again.
        const auto asked = box.StandInFront(); // of several the last one does
        Pass(Step);
        EXPECT_EQ(First(), "Box");
    }
    Pass(Step);
    EXPECT_EQ(First(), "Box");

    // The order is looked at again in each arrangement, so a change takes effect without bringing
    // the button anew: 2 now stands behind the calendar's 1.
    box._order = 2; // what was most pressing can change
    Pass(Step);
    EXPECT_EQ(First(), "Calendar");
}

TEST_F(MainScreenPlaces, WhatLeadsNowhereYetIsSmallSaysWhyAndGivesWay) {
    const ScreenButton& outfits = screen.Button("Outfits");
    const StackButton& place = *outfits.Owner().FindAbove<StackButton>();
    CanvasGroup& foot = *screen.BottomGameScreenPanel()._fader;
    // Without this the foot of the screen would let no tap through.
    foot._isInteractable = foot._takesTouches = true; // in the first park it comes later
    screen.SetButtonsState(true);
    Pass(Step);
    // A locked button is drawn small, 128 on both sides; an open one measures 210 by 188, as
    // checked below.
    EXPECT_EQ(outfits.Owner().Find<Rect>()->Size(), Vec2(128));
    const Object& tips = *screen.Owner().FindPath("Tips");
    Tap(outfits.Owner());
    ASSERT_EQ(tips.Children().size(), 1);
    const auto* said = tips.Children().front()->FindBelow<Label>();
    // The tip is put together from the required star level, 3, and the translated name of the
    // place.
    EXPECT_EQ(said->Text(), process->texts.Get("StarLevelTip", 3, process->texts.Get("OutfitsPlace")));
    const auto corners = said->Owner().Parent()->Find<Rect>()->Corners();
    EXPECT_GE(corners.front().x, 0) << "it can be read whole";

    Object& other = process->templates.Instantiate("widgets/screen/FootButton", place._front->Owner());
    other.name = "Wardrobe";
    other.SetActive(true);
    Pass(Step);
    // Two locked buttons share the place like open ones would. As soon as one opens, the locked
    // one leaves it, so a tap on the open button needs no tray.
    EXPECT_TRUE(place.IsShared()) << "both are locked";
    other.Find<FootButton>()->Open();
    Pass(1);
    EXPECT_FALSE(place.IsShared());
    EXPECT_EQ(place.Buttons().front()->Owner().name, "Wardrobe");
    EXPECT_EQ(other.Find<Rect>()->Size(), Vec2(210, 188));
    screen.SetButtonsState(false);
    EXPECT_FALSE(outfits.Owner().IsActiveItself());
}

TEST_F(MainScreenPlaces, TheLockedWayToWharfStreetStandsBesideTheMapAndSaysWhatOpensIt) {
    const ScreenButton &map = screen.Button("NextPark"), &street = screen.Button("WharfStreet");
    CanvasGroup& foot = *screen.BottomGameScreenPanel()._fader;
    foot._isInteractable = foot._takesTouches = true;
    screen.SetButtonsState(true);
    for (const ScreenButton* way : {&map, &street}) way->Owner().SetActive(true);
    Pass(Step);
    // Sets one way open and the other locked by hand, so the test does not depend on the progress
    // of the park.
    map.Owner().Find<FootButton>()->SetOpen(true);
    street.Owner().Find<FootButton>()->SetOpen(false);
    Pass(Step);
    const StackButton& place = *map.Owner().FindAbove<StackButton>();
    EXPECT_EQ(map.Owner().Parent(), &place._front->Owner());
    // The locked street stands beside the place, not in its stack, so the map is alone there and
    // can be tapped directly.
    EXPECT_FALSE(place.IsShared());
    Tap(street.Owner());
    const Object& tips = *screen.Owner().FindPath("Tips");
    ASSERT_EQ(tips.Children().size(), 1);
    EXPECT_EQ(tips.Children().front()->FindBelow<Label>()->Text(),
              process->texts.Get("StarLevelTip", 4, process->texts.Get("WharfStreetPlace")));

    street.Owner().Find<FootButton>()->Open();
    Pass(1);
    // Once opened, the street moves into the stack with the map, and nothing may be left behind in
    // the holder for locked buttons.
    EXPECT_TRUE(place.IsShared());
    EXPECT_TRUE(place._lockedHolder->Children().empty());
}

// A folder that belongs to no place would be passed over in silence.
TEST_F(MainScreenPlaces, WhateverFeaturesBringIsThere) {
    for (const std::string& name : process->templates.NamesIn("screen")) {
        // Keeps what follows the last slash, so "a/b/Shop" becomes "Shop". Without a slash rfind()
        // gives npos, which wraps to 0 when 1 is added, and the whole name is kept.
        const std::string own = name.substr(name.rfind('/') + 1);
        EXPECT_TRUE(screen.Owner().FindNamed(own)) << name;
    }
    for (const StackButton* place : screen.Owner().FindAllBelow<StackButton>()) {
        for (const ScreenButton* button : place->Buttons()) {
            // The tray builds its items from these four parts of a button, so a feature that lacks
            // one would show up here by name.
            const bool isComplete = !button->_name.empty() && button->_picture && button->_status && button->_marker;
            EXPECT_TRUE(isComplete) << button->Owner().name << " could not be shown in the tray";
        }
    }
    EXPECT_EQ(screen.Button("Upgrades").Owner().name, "Upgrades");
    EXPECT_THROW(screen.Button("Nothing"), std::out_of_range);
}

TEST(MainScreenScript, ANameIsTappedWhereverItsButtonWaits) {
    // Declared before the game, so the folder with the profile is still there when the game is
    // destroyed.
    const PassingFolder folder;
    Game game({.profile = folder.path, .seed = 1, .clock = WallClock{}});
    game.BeginInPark();
    const GameScreen& screen = SensiblePlayer::FindPark(game)->container.Get<MUI>().GetWindow<GameScreen>();
    std::vector<std::string> used;
    for (const char* name : {"Box", "Calendar"}) {
        Object& made = game.process.templates.Instantiate("widgets/screen/EdgeButton",
                                                          *screen.Owner().FindNamed("Gifts")->FindPath("Front"));
        made.name = name;
        made.SetActive(true);
        made.Find<Button>()->Clicked.Subscribe([&used, name] { used.push_back(name); }).ForGood();
    }
    std::ostringstream answers;
    // The player moves the game on through the callback, so the waits in the script pass as real
    // steps of the game.
    ScriptPlayer player(game, answers, [&] { game.Step(); }, {});
    // Both names are tapped although at most one of the buttons can stand in front. The script
    // must find the way through the stack itself, while "look" lists the place and not the buttons
    // inside it.
    for (const char* line : {"wait 1", "look", "tap Calendar", "wait 1", "tap Box", "wait 1"}) player.Do(line);
    EXPECT_THAT(answers.str(), testing::HasSubstr("button Gifts"));
    EXPECT_THAT(answers.str(), testing::Not(testing::HasSubstr("button Box"))) << "a finger goes through it";
    EXPECT_THAT(used, ElementsAre("Calendar", "Box"));
}

} // namespace
