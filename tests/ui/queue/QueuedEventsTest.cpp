#include <gtest/gtest.h>

#include "support/Showing.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/queue/WindowedEvent.h"

namespace {

constexpr QueuedEventType MetaGame{"MetaGame", 130}, GameStart{"GameStart", 200}, InvestorScreen{"InvestorScreen", 35},
    SettingsScreen{"SettingsScreen", 35}, StarterPackOpening{"StarterPackOpening", 30},
    WelcomeMessagePopup{"WelcomeMessagePopup", 25}, ShopScreen{"ShopScreen", 40}, VaultScreen{"VaultScreen", 35},
    ShopTutorial{"ShopTutorial", 75};

class SettingsPopup : public Window, public IAnimatorTarget {
    WindowType _windowType() const override { return {"Settings"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return SettingsScreen; }
};
class PlainGameScreen : public Window, public IAnimatorTarget {
    WindowType _windowType() const override { return {"GameScreen"}; }
};

struct Played : QueuedEvent<IQueuedEventsHolder, int> {
    Played(QueuedEventType type, std::vector<QueuedEventType>& order, bool global = true)
        : QueuedEvent(nullptr, 0, type), played(order), isGlobal(global) {}
    std::vector<QueuedEventType>& played;
    bool isGlobal, endsAtOnce = false;
    bool IsGlobal() const override { return isGlobal; }
    void Play() override {
        played.push_back(EventType());
        if (endsAtOnce) InvokeEnded();
    }
};

struct WindowShown : WindowedEvent<IQueuedEventsHolder, Window*> {
    explicit WindowShown(Window& window) : WindowedEvent(nullptr, &window, ShopTutorial) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        ShowUntilClosed(*_eventData, [window = _eventData] { window->Open(); });
    }
};

struct Queue : testing::Test, Showing {
    MUI* ui = nullptr;
    QueuedEventsController* queue = nullptr;
    Object* windows = nullptr;
    std::vector<QueuedEventType> played;

    Queue() {
        windows = &canvas->AddChild("Windows");
        windows->Add<Rect>();
        AddWindow<EmptyWindow>();
        AddWindow<PlainGameScreen>();
        AddWindow<SettingsPopup>();
        Object& root = scene->Root().AddChild("UI", false);
        ui = &root.Add<MUI>();
        ui->_windowsContainer = *windows;
        ui->_canvas = canvas->Find<Canvas>();
        ui->_mainScreen = *windows->FindBelow<PlainGameScreen>();
        root.SetActive(true);
        queue = &scene->container.Make<QueuedEventsController>(*ui, process.park);
    }
    template <class T>
    void AddWindow() {
        Object& object = windows->AddChild(KindName<T>(), false);
        object.Add<Rect>();
        object.Add<T>();
    }
    std::shared_ptr<Played> Add(QueuedEventType type, bool isGlobal = true) {
        auto event = std::make_shared<Played>(type, played, isGlobal);
        queue->AddEvent(event);
        return event;
    }
};

} // namespace

TEST_F(Queue, PlaysTheMostUrgentNextAndOfEqualOnesTheYoungest) {
    std::vector<std::shared_ptr<Played>> events{Add(MetaGame)}; // plays
    for (const auto type : {WelcomeMessagePopup, SettingsScreen, InvestorScreen, StarterPackOpening, GameStart})
        events.push_back(Add(type));
    EXPECT_FALSE(queue->HoldsEvent(MetaGame)); // it doesn't wait any more
    EXPECT_TRUE(queue->HoldsEvent(GameStart));
    while (queue->HasCurrentEvent())
        for (const auto& event : events)
            if (queue->HasCurrentEvent() && queue->CurrentEventType() == event->EventType()) event->InvokeEnded();
    const std::vector expected{MetaGame,       GameStart,          InvestorScreen,
                               SettingsScreen, StarterPackOpening, WelcomeMessagePopup};
    EXPECT_EQ(played, expected);
}

TEST_F(Queue, GoesOnWhenAnEventEndsWhileItBegins) {
    const auto first = Add(GameStart);
    for (const auto type : {ShopScreen, VaultScreen}) {
        auto brief = std::make_shared<Played>(type, played);
        brief->endsAtOnce = true;
        queue->AddEvent(brief);
    }
    first->InvokeEnded();
    EXPECT_EQ(played.size(), 3u);
    EXPECT_FALSE(queue->HasCurrentEvent());
}

TEST_F(Queue, PlaysNothingNewInASceneThatIsBeingLeft) {
    const auto first = Add(GameStart);
    Add(ShopScreen);
    process.park.Leaving.Raise();
    first->InvokeEnded();
    Add(SettingsScreen);
    EXPECT_EQ(played, std::vector{GameStart});
}

TEST_F(Queue, LocksButtonsWhileAGlobalEventPlays) {
    Object& button = Put("widgets/Button", {0, 0});
    button.Add<LockableButton>();
    const auto isUsable = [&] { return button.Find<Button>()->IsUsable(); };
    const auto window = Add(ShopScreen, false);
    EXPECT_TRUE(isUsable());
    window->InvokeEnded();
    const auto tutorial = Add(ShopTutorial);
    EXPECT_FALSE(isUsable());
    Object& late = Put("widgets/Button", {0, 300});
    late.Add<LockableButton>();
    EXPECT_FALSE(late.Find<Button>()->IsUsable());
    tutorial->InvokeEnded();
    EXPECT_TRUE(isUsable());
    EXPECT_TRUE(late.Find<Button>()->IsUsable());
}

TEST_F(Queue, WindowsThatTakeTheScreenWaitForTheirTurn) {
    const auto& settings = ui->GetWindow<SettingsPopup>();
    const auto tutorial = Add(ShopTutorial);
    ui->ShowWindow<SettingsPopup>();
    ui->ShowWindow<SettingsPopup>(); // waits already: dropped
    EXPECT_FALSE(settings.IsOpened.Get());
    queue->Mediator.AddToExceptions<SettingsPopup>(1);
    ui->ShowWindow<SettingsPopup>(); // part of the tutorial
    EXPECT_TRUE(settings.IsOpened.Get());
    ui->CloseWindow<SettingsPopup>();
    tutorial->InvokeEnded();
    EXPECT_TRUE(settings.IsOpened.Get());
    EXPECT_EQ(queue->CurrentEventType(), SettingsScreen);
    ui->CloseWindow<SettingsPopup>();
    EXPECT_FALSE(queue->HasCurrentEvent());
    EXPECT_FALSE(settings.IsOpened.Get()); // it was asked for once
}

TEST_F(Queue, AWindowThatATutorialNeverOpenedQueuesAfterwards) {
    const auto tutorial = Add(ShopTutorial);
    queue->Mediator.AddToExceptions<SettingsPopup>(1);
    tutorial->InvokeEnded();
    Add(GameStart);
    ui->ShowWindow<SettingsPopup>();
    EXPECT_FALSE(ui->GetWindow<SettingsPopup>().IsOpened.Get());
}

TEST_F(Queue, AnEventWhoseWindowWaitsForItsOwnTurnDoesntKeepIt) {
    const auto& settings = ui->GetWindow<SettingsPopup>();
    for (const bool opensAtOnce : {true, false}) {
        if (opensAtOnce) queue->Mediator.AddToExceptions<SettingsPopup>(1);
        queue->AddEvent(std::make_shared<WindowShown>(ui->GetWindow<SettingsPopup>()));
        EXPECT_TRUE(settings.IsOpened.Get());
        EXPECT_EQ(queue->CurrentEventType(), opensAtOnce ? ShopTutorial : SettingsScreen);
        ui->CloseWindow<SettingsPopup>();
        EXPECT_FALSE(queue->HasCurrentEvent());
    }
}

TEST_F(Queue, LetsGoOfEverythingWhenTheSceneEnds) {
    Add(ShopTutorial);
    Add(GameStart);
    int ended = 0;
    Subscriptions keep;
    keep.Add(queue->GlobalEventEnded.Subscribe([&] { ++ended; }));
    queue->OnDestroy();
    EXPECT_FALSE(queue->HasCurrentEvent());
    EXPECT_FALSE(queue->HoldsEvent(GameStart));
    EXPECT_EQ(ended, 0);
}

TEST_F(Queue, OpenedWindowsComeToTheFrontAndRewardsFlyToTheLastThatWantsThem) {
    auto& screen = ui->GetWindow<PlainGameScreen>();
    auto& settings = ui->GetWindow<SettingsPopup>();
    EXPECT_EQ(ui->AnimatorTarget(), &screen); // nobody asked
    ui->ShowWindow<PlainGameScreen>();
    ui->ShowWindow<PlainGameScreen>();
    settings.Open(); // by whatever way
    EXPECT_EQ(windows->Children().back().get(), &settings.Owner());
    EXPECT_EQ(ui->AnimatorTarget(), &settings);
    settings.CloseByButton();
    EXPECT_EQ(ui->AnimatorTarget(), &screen) << "it goes already";
    ui->CloseWindow<SettingsPopup>();
    EXPECT_EQ(windows->Children().front().get(), &settings.Owner());
    EXPECT_EQ(ui->GetOpenedWindows().size(), 2u); // with the empty one
    ui->CloseAllWindows();
    EXPECT_TRUE(ui->GetOpenedWindows().empty());
    EXPECT_THROW(ui->GetWindow<PoolableWindow>(), std::out_of_range);
}
