/*
 * Starts a game on a fresh profile for each test and language, opens its windows one after another
 * and measures what a player could not read or press. Show opens a window and hands it to Look,
 * which gives the screen the sizes from Devices in turn; Examine then compares the widgets with
 * the safe area, with touches and with one another. What it finds goes as text into complaints,
 * which a test expects to be empty at its end, so one run names the troubles of many windows
 * together.
 */
#include <gmock/gmock.h>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "candyshop/machine/rewards/CandyMachineRewardsPopup.h"
#include "candyshop/machine/rewards/CandyMachineRewardsProvider.h"
#include "candyshop/machine/screen/CandyMachineQuestPanel.h"
#include "candyshop/machine/screen/CandyMachineUI.h"
#include "candyshop/machine/tokens/CandyMachineExtraTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineNoTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"
#include "candyshop/machine/wheel/CandyShopWheelUI.h"
#include "candyshop/machine/wheel/CandyWheelWinScreen.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/LevelStats.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/WidgetArt.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/offline/OfflineIncomePopup.h"
#include "park/offline/OfflineIncomePopupData.h"
#include "park/screen/GameScreen.h"
#include "park/skins/window/UIBuildingSkinsWindow.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "park/stations/BuildingInfo.h"
#include "progression/zones/ZoneUnlockedScreen.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/SaveStore.h"
#include "settings/NoConnectionPopup.h"
#include "start/greetings/WelcomeMessagePopup.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"

namespace {

// Compared with the largest letter of a text divided by the label's own size: a label of size 40
// is reported once that letter falls below 29.6.
constexpr float SmallestShrunk = 0.74f; // of a text's size

struct Device {
    Vec2 size;
    Screen::Margins safe = {};
};
const Device Devices[] = {{{720, 1280}},  {{1080, 1920}}, {{1080, 2400}},
                          {{1536, 2048}}, {{1920, 1080}}, {{1080, 2400}, {40, 130, 40, 90}}};

struct Box { // pixels
    Vec2 low, high;
    bool IsWithin(const Box& outer) const {
        return glm::all(glm::greaterThan(low, outer.low - 1.5f)) && glm::all(glm::lessThan(high, outer.high + 1.5f));
    }
    // Boxes must share more than 2 pixels along both axes: 0 to 100 and 98 to 200 merely touch,
    // since 98 + 2 is not below 100.
    bool Overlaps(const Box& other) const {
        return glm::all(glm::lessThan(low + 2.f, other.high)) && glm::all(glm::lessThan(other.low + 2.f, high));
    }
};

// Climbs from inner towards the root. An object lies within itself, and null lies nowhere, which
// is why Examine may pass on a touch that met nothing.
bool IsWithin(const Object* inner, const Object& outer) {
    while (inner && inner != &outer) inner = inner->Parent();
    return inner != nullptr;
}

// Opens each window in the first park, and looks at what a player could not read or touch.
struct LayoutTest : testing::TestWithParam<const char*> {
    // Declared before game, hence destroyed after it: the profile folder outlasts the game that
    // uses it.
    PassingFolder folder;
    std::unique_ptr<Game> game;
    MUI* ui = nullptr;
    std::vector<std::string> complaints;

    LayoutTest() {
        {
            // The inner braces end the store and the preferences before the game is built on the
            // same folder.
            SaveStore store(folder.path, false);
            PrefsManager prefs(store);
            prefs.PopulatePrefValues(PrefKeys::SelectedLanguage, PrefKeys::TypeOf(PrefKeys::SelectedLanguage),
                                     GetParam());
            for (const char* known :
                 {PrefKeys::GameStartIsEnded, PrefKeys::PushableTutorialShown, PrefKeys::UpgradeMenuTutorialArrowShown})
                prefs.SetInt(known, 1);
        }
        game = std::make_unique<Game>(GameOptions{.profile = folder.path, .seed = 1, .clock = WallClock{}});
        game->BeginInPark();
        ui = &SensiblePlayer::FindPark(*game)->container.Get<MUI>();
        game->process.container.Get<LevelStats>().Money.Set(888.8e9);
        Wait(1);
    }

    // Counts whole steps, rounded to the nearest, so a product such as 5.9999 does not lose a
    // step; less than half a step passes no time.
    void Wait(double seconds) const {
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game->Step();
    }
    template <class T>
    T& Get() const {
        return game->process.container.Get<T>();
    }

    static Box BoxOf(const Rect& rect) {
        const auto corners = rect.Corners();
        return {glm::min(corners[0], corners[2]), glm::max(corners[0], corners[2])};
    }

    // Where the letters of a text are; and how large.
    std::pair<Box, float> TextOf(const Label& label, const Rect& rect) const {
        auto& art = Get<WidgetArt>();
        const TextFrame frame{rect.Size(), label._size, label._lineHeight, label._align, label._place, label._wraps};
        const auto spans =
            label._isRich ? ReadRichText(label.Text(), art, label._size) : std::vector<TextSpan>{{label.Text(), {}}};
        const TextLayout laid = LayOut(spans, frame, art);
        // The largest letter counts, so a small span beside normal words is accepted. With no
        // letters at all this stays 0, which Examine reports as too small.
        float size = 0;
        for (const TextLayout::Letter& letter : laid.letters) size = std::max(size, letter.size / label._size);
        const Box room = BoxOf(rect);
        // Half the text's extent, scaled from the rect's units to pixels: 200 wide in a rect of
        // 400 that covers 600 pixels gives 200 * 0.5 * 600 / 400 = 150. The lower limit of 1
        // avoids dividing by zero for an empty rect.
        const Vec2 half = laid.size * 0.5f * (room.high - room.low) / glm::max(rect.Size(), Vec2(1));
        // Centred unless aligned to a side: with the room from 0 to 600 and a half of 150, a text
        // at the left has its middle at 150 and reaches from 0 to 300.
        Vec2 middle = (room.low + room.high) * 0.5f;
        if (label._align == TextAlign::Left) middle.x = room.low.x + half.x;
        if (label._align == TextAlign::Right) middle.x = room.high.x - half.x;
        return {{middle - half, middle + half}, size};
    }

    // Goes through the widgets in the order Shown gives and compares each text with those kept
    // before it, so a pair is reported once per device.
    void Examine(const std::string& name, const Object& window, const Device& device) {
        const std::string where = name + " at " + std::to_string(std::lround(device.size.x)) + " x " +
                                  std::to_string(std::lround(device.size.y)) +
                                  (device.safe.top > 0 ? ", safe: " : ": ");
        const Screen::Margins& cut = device.safe;
        const Box safe{{cut.left, cut.bottom}, device.size - Vec2(cut.right, cut.top)};
        const auto& interface = Get<Interface>();
        std::vector<std::pair<const Label*, Box>> texts;
        for (const ShownWidget& shown : interface.Shown()) {
            const Object& object = shown.rect->Owner();
            const Vec2 middle = shown.rect->MiddleOnScreen();
            // Left out is what belongs to other windows, is more than half transparent, or has its
            // middle clipped away, like a row scrolled out of a list.
            if (!IsWithin(&object, window) || shown.alpha < 0.5f || !shown.clip.Contains(middle)) continue;
            const std::string what = where + object.Parent()->name + "/" + object.name;

            if (const auto* button = dynamic_cast<const Button*>(shown.target); button && button->IsUsable()) {
                const Box box = BoxOf(*shown.rect);
                // A button larger than 90% of the screen both ways, at 1080 x 2400 above 972 x
                // 2160, counts as a backdrop: it may pass the safe area and lie behind other
                // things.
                const bool coversAll = glm::all(glm::greaterThan(box.high - box.low, device.size * 0.9f));
                if (!coversAll && !box.IsWithin(safe)) complaints.push_back(what + " is not on the screen");
                // Touches the middle as a finger would. A child of the button counts as the
                // button; anything else found there means the button is out of reach.
                const Object* touched = interface.TouchedAt(middle).object;
                if (!coversAll && !IsWithin(touched, object))
                    complaints.push_back(what + " is behind " + (touched ? touched->name : "nothing"));
            }
            const auto* label = dynamic_cast<const Label*>(shown.graphic);
            if (!label || label->Text().empty()) continue;
            const auto [box, size] = TextOf(*label, *shown.rect);
            if (size < SmallestShrunk) complaints.push_back(what + " is too small: " + label->Text());
            if (!box.IsWithin(safe)) complaints.push_back(what + " is cut off: " + label->Text());
            for (const auto& [other, place] : texts)
                if (place.Overlaps(box))
                    complaints.push_back(what + " covers a text: " + label->Text() + " / " + other->Text());
            texts.emplace_back(label, box);
        }
    }

    // Margins and size change together and get a moment to reach the widgets. The last device
    // stays set afterwards, so the next window opens on that one.
    void Look(const std::string& name, const Object& window) {
        for (const Device& device : Devices) {
            game->process.screen.Safe.Set(device.safe);
            game->process.screen.Size.Set(device.size);
            Wait(0.1);
            Examine(name, window, device);
        }
    }

    // fill runs after the opening has begun and before the wait, so what it changes has 2.5
    // seconds to settle.
    void Show(Window& window, const std::function<void()>& fill = {}) {
        window.ContinueOpenByFade(); // whatever waits for the screen
        if (fill) fill();
        Wait(2.5);
        // Leaves Show alone, not the test: a window that failed to open is neither examined nor
        // closed, and the next one has its turn.
        ASSERT_TRUE(window.IsOpened.Get()) << window.Owner().name;
        Look(window.Owner().name, window.Owner());
        window.Close();
    }

    // The bubble over a station.
    void ShowBubble(BuildingComponent& station) {
        station.ForceOpenPopup();
        Wait(0.5);
        for (const auto* bubble : ui->PooledUI().GetAllPooledWindow<UIBuildingWindow>())
            if (bubble->IsOpened.Get()) Look(bubble->Owner().name, bubble->Owner());
        ui->PooledUI().CloseWindows<UIBuildingWindow>();
    }
};

TEST_P(LayoutTest, EveryWindowCanBeReadAndUsedOnEveryScreen) {
    Look("main screen", ui->GetWindow<GameScreen>().Owner());

    const Level& level = ui->In().container.Get<MGame>().LevelNow();
    BuildingComponent& slide = *level.Buildings.at(StationType::Slide)->BuildingComponent;
    // Seen twice: here before the slide is unlocked, and again once its look has been applied.
    ShowBubble(slide);
    slide.Unlock();
    Wait(4);
    auto& looks = ui->GetWindow<UIBuildingSkinsWindow>();
    // Nothing here opens this window; unlocking the slide must have done so within the four
    // seconds.
    ASSERT_TRUE(looks.IsOpened.Get());
    Look("looks", looks.Owner());
    looks._applyButton->Click();
    Wait(3);
    ShowBubble(slide);

    // Windows that need data are recognised by their type and filled, plain ones are chosen by
    // name, and the others are passed over.
    for (Window* window : ui->AllWindows()) {
        if (auto* offline = dynamic_cast<OfflineIncomePopup*>(window)) {
            offline->SetData({888.8e9, 7200, 5400});
            Show(*window);
        } else if (auto* welcome = dynamic_cast<WelcomeMessagePopup*>(window)) {
            welcome->Init("News", {"Gem"});
            welcome->ShowReward("20");
            Show(*window);
        } else if (auto* zone = dynamic_cast<ZoneUnlockedScreen*>(window)) {
            Show(*window, [&] {
                zone->Init({.Level = 1,
                            .BuildingUnlockLevelData = &level.LevelProgression()->_buildingUnlockDatas.at(1),
                            .Money = 888.8e9,
                            .ResultTypes = level.LevelProgression()->GetResultTypes(1)});
            });
        } else if (auto* dialogue = dynamic_cast<PlayerDialogueScreen*>(window)) {
            dialogue->Initialize({.texts = {"More guests, more fun, more of it!"}});
            Show(*window);
        } else {
            static constexpr const char* Plain[] = {"Settings",     "SelectLanguage", "PromoCode",
                                                    "SupportPopup", "RateUsPopup",    "LevelUpgradesWindow"};
            if (std::ranges::count(Plain, window->_windowType().name) > 0) Show(*window); // the rest was shown above
        }
    }

    // This is an overlay and not opened as a window, so it is switched on and off by hand and goes
    // to Look directly.
    Object& offline = *ui->In().Root().FindBelow<NoConnectionPopup>()->_overlay;
    offline.SetActive(true);
    Look("no connection", offline);
    offline.SetActive(false);
    Object& ad = game->process.templates.Instantiate("windows/ads/LocalAd", ui->In().Root());
    ad.SetActive(true);
    Wait(6); // the reward is there
    Look("an ad", ad);
    EXPECT_THAT(complaints, testing::IsEmpty());
}

TEST_P(LayoutTest, TheClawMachineCanBeReadAndUsedOnEveryScreen) {
    MSceneLoader& loader = Get<MSceneLoader>();
    loader.LoadScene(SceneIndices::Event, {.fade = false, .onTransitionComplete = [&loader] { loader.HideScreen(); }});
    Wait(3);
    // The scene was replaced, so ui is fetched again; the pointer from the constructor belongs to
    // the park left behind.
    Container& bay = SensiblePlayer::FindPark(*game)->container;
    ui = &bay.Get<MUI>();
    auto& rewards = bay.Get<CandyMachineRewardsProvider>();
    rewards.SwitchToSuper();

    auto& machine = ui->GetWindow<CandyMachineUI>();
    Show(machine, [&] {
        machine.ShowMeta(true);
        machine.UpdateTokens(3);
        machine.QuestPanel().UpdateImmediate();
    });
    ui->GetWindow<CandyMachineRewardsPopup>().SetRewards(rewards.GetSuperStageRewards());
    ui->GetWindow<CandyMachineSuperGamePopup>().SetRewards(rewards.GetSuperStageRewards());
    auto& told = ui->GetWindow<CandyWheelWinScreen>();
    // Examined in both states: on here, off as the first in the list below.
    told.SwitchState(true);
    Show(told);
    told.SwitchState(false);
    auto& wheel = ui->GetWindow<CandyShopWheelUI>();
    Show(wheel, [&] { wheel.UpdateKeyAmount(9); });
    for (Window* window : std::initializer_list<Window*>{
             &told, &ui->GetWindow<CandyMachineRewardsPopup>(), &ui->GetWindow<CandyMachineTutorialPopup>(),
             &ui->GetWindow<CandyMachineNoTokensPopup>(), &ui->GetWindow<CandyMachineRewardTokensPopup>(),
             &ui->GetWindow<CandyMachineRewardSuperTokensPopup>(), &ui->GetWindow<CandyMachineIAPTokensPopup>()})
        Show(*window);
    Show(ui->GetWindow<CandyMachineSuperGamePopup>(), [this] { Wait(4); }); // its title flies through first
    EXPECT_THAT(complaints, testing::IsEmpty());
}

// Two tests in two languages make four fixtures, each with a game of its own.
INSTANTIATE_TEST_SUITE_P(Languages, LayoutTest, testing::Values("en", "de"));

} // namespace
