#include <gtest/gtest.h>

#include "engine/widgets/Rect.h"
#include "park/characters/CharacterInfo.h"
#include "park/speech/DialogueBubbleController.h"
#include "park/speech/DialogueInfo.h"
#include "park/speech/SpeechBubble.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/elements/ParkName.h"
#include "view/camera/MCamera.h"

namespace {

struct DialogueBubbleTest : testing::Test {
    TestPark park;
    DialogueBubbleController* bubbles = nullptr;
    std::vector<DialogueInfo*> speakers;

    DialogueBubbleTest() {
        park.Build({.type = StationType::Reception});
        park.stats.VisitorAmount.Set(2);
        park.Open();
        park.Until([this] { return park.Infos<VisitorInfo>().size() >= 2; });
        for (const VisitorInfo* visitor : park.Infos<VisitorInfo>())
            speakers.push_back(visitor->CharacterInfo->DialogueInfo);
        bubbles = &park.scene->container.Get<DialogueBubbleController>();
    }
    Ref<DialogueBubble> Say(DialogueBubbleType type, int priority = 0, std::size_t speaker = 0) {
        return bubbles->GetDialogue(*speakers[speaker], {.text = "Hello!", .type = type, .priority = priority});
    }
};

TEST_F(DialogueBubbleTest, OnlyWhatIsAsImportantInterrupts) {
    const Ref<DialogueBubble> first = Say(DialogueBubbleType::MetaDialogue, 1);
    EXPECT_FALSE(Say(DialogueBubbleType::Tutorial, 0));
    EXPECT_EQ(speakers[0]->CurrentDialogue, first);

    const Ref<DialogueBubble> second = Say(DialogueBubbleType::MetaDialogue, 1);
    EXPECT_EQ(speakers[0]->CurrentDialogue, second);
    park.Pass(0.4);
    EXPECT_FALSE(first); // gone back to the pool

    const Ref<DialogueBubble> other = Say(DialogueBubbleType::MetaDialogue, 0, 1); // shows what the first one was
    bubbles->ReturnDialogue(first);
    park.Pass(0.4);
    EXPECT_TRUE(other);
    bubbles->ReturnDialogue(second);
    EXPECT_TRUE(Say(DialogueBubbleType::MetaDialogue, 0)); // a bubble that is going away counts no more
}

TEST_F(DialogueBubbleTest, NobodyBeginsToChatWhileSomebodyExplains) {
    const Ref<DialogueBubble> chat = Say(DialogueBubbleType::RandomDialogue);
    const Ref<DialogueBubble> lesson = Say(DialogueBubbleType::Tutorial, 0, 1);
    EXPECT_FALSE(chat->IsHiding()) << "who was speaking may finish";
    EXPECT_FALSE(Say(DialogueBubbleType::RandomDialogue));
    bubbles->ReturnDialogue(lesson);
    EXPECT_TRUE(Say(DialogueBubbleType::RandomDialogue));
}

TEST_F(DialogueBubbleTest, ABubbleStaysByItsSpeakerAndReachesTowardsTheMiddleOfThePark) {
    const auto& ui = park.scene->container.Get<MUI>();
    const Camera& camera = park.scene->container.Get<MCamera>().WorldCamera();
    Object& head = *speakers[0]->DialoguePoint;
    for (const float x : {-30.f, 30.f}) { // beside and outside the screen alike
        head.SetPosition({x, 2, 0});
        const Ref<DialogueBubble> bubble = Say(DialogueBubbleType::Tutorial);
        bubble->OnSight();
        const Vec2 place = ui.GetUIPositionCentred(camera, head.Position());
        EXPECT_EQ(bubble->Owner().Find<Rect>()->AnchoredPosition(), place);
        EXPECT_LT(bubble->_root->Middle().x * x, 0);
    }
}

TEST_F(DialogueBubbleTest, WhoExplainsLeavesTheParksNameInSight) {
    const auto& ui = park.scene->container.Get<MUI>();
    const Camera& camera = park.scene->container.Get<MCamera>().WorldCamera();
    Object& head = *speakers[0]->DialoguePoint;
    head.SetPosition({0, 2, 0});
    Object& name = park.scene->Root().AddChild("Name");
    name.SetPosition({0, 4, 0});
    const auto& sign = name.Add<ParkName>();
    const float top = ui.GetUIPositionCentred(camera, name.Position() + Vec3(0, sign._halfSize.y, 0)).y;
    const auto footOf = [](const DialogueBubble& bubble) {
        return bubble.Owner().Find<Rect>()->AnchoredPosition().y + bubble._root->AnchoredPosition().y;
    };
    EXPECT_LT(footOf(*Say(DialogueBubbleType::RandomDialogue)), top) << "who only chats stays near";
    EXPECT_GT(footOf(*Say(DialogueBubbleType::Tutorial)), top);
}

TEST_F(DialogueBubbleTest, TheScreensEdgeCutsNoBubbleOfWhoIsSeen) {
    const auto& ui = park.scene->container.Get<MUI>();
    const Camera& camera = park.scene->container.Get<MCamera>().WorldCamera();
    Object& head = *speakers[0]->DialoguePoint;
    head.SetPosition({8, 2, 0}); // it would reach to the left
    const float edge = ui.ScaledRectSize().x / 2;
    while (ui.GetUIPositionCentred(camera, head.Position()).x > 40 - edge)
        camera.Owner().SetPosition(camera.Owner().Position() + Vec3(0.1f, 0, 0));
    const Ref<DialogueBubble> bubble = Say(DialogueBubbleType::Tutorial);
    bubble->OnSight();
    const Rect& root = *bubble->_root;
    EXPECT_GT(bubble->Owner().Find<Rect>()->AnchoredPosition().x + root.AnchoredPosition().x + root.Low().x, -edge);
}

TEST_F(DialogueBubbleTest, ABubbleIsNoWiderThanItsLongestLine) {
    const auto widthOf = [this](const char* text) {
        return bubbles->GetDialogue(*speakers[0], {.text = text, .type = DialogueBubbleType::Tutorial})
            ->_root->Size()
            .x;
    };
    EXPECT_NEAR(widthOf("Wow! Are those real stars?"), widthOf("Wow! Are those"), 1);
}

TEST_F(DialogueBubbleTest, AWishWaitsUntilTheLineIsSaid) {
    SpeechBubble& wish = *park.Infos<VisitorInfo>().front()->SpeechBubble;
    wish.Hide();
    wish.Lock();
    wish.Show(StationType::Slide);
    EXPECT_FALSE(wish.IsShown());
    wish.Unlock();
    EXPECT_EQ(wish.Station(), StationType::Slide);

    wish.Lock();
    wish.Show(StationType::Bar);
    wish.Hide();
    wish.Unlock();
    EXPECT_EQ(wish.Station(), StationType::Slide);
    wish.Hide();
    park.Pass(0.5);
    EXPECT_EQ(wish.Size(), 0);
}

} // namespace
