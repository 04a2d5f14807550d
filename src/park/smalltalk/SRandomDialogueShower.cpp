#include "park/smalltalk/SRandomDialogueShower.h"

#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/screen/GameScreen.h"
#include "park/speech/DialogueBubbleController.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace RemoteKeys {
static const RemoteKey<bool> ShowRandomDialogues{"show_random_dialogues"};
} // namespace RemoteKeys

static const ContentKind<SRandomDialogueShower> sRandomDialogueShowerKind;

void SRandomDialogueShower::Construct(const GameConfig& gameConfig, const LevelConfig& levelConfig,
                                      const MRemoteConfig& remotes, Texts& texts, const Templates& templates) {
    if (!remotes.GetBooleanValue(RemoteKeys::ShowRandomDialogues)) return SetEnabled(false);
    _parkIndex = gameConfig.GetRawIndex(levelConfig);

    const auto chatterIn = [&](const std::string& language) {
        return templates.Folder() / "texts" / language / "Chatter.csv";
    };
    const std::filesystem::path own = chatterIn(texts.Language().Get());
    const bool isTranslated = remotes.GetBooleanValue(RemoteKeys::UseLocale) && std::filesystem::exists(own);
    _dialogueParams = RandomDialogueParams::Load(isTranslated ? own : chatterIn("en"));
}

Task<> SRandomDialogueShower::OnSystemEnable() {
    StartRoutine("chatter", Chatter());
    co_return;
}

Task<> SRandomDialogueShower::Chatter() {
    const Clock& clock = _needs->clock;
    for (;;) {
        co_await Until{[this] { return AreEnough(); }};
        const double next =
            clock.GameTime() + static_cast<double>(RandomInside(_needs->random, "DialoguePause", _dialogueRange));
        co_await Until{[&, &visitors = All<VisitorInfo>(), &employees = All<EmployeeInfo>()] {
            return clock.GameTime() >= next || visitors.Count() + employees.Count() < _minimalCharactersAmount;
        }};
        if (AreEnough() && !_needs->queuedEventsController.HasCurrentEvent() && IsParkInView()) SaySomething();
    }
}

bool SRandomDialogueShower::AreEnough() const {
    return All<VisitorInfo>().Count() + All<EmployeeInfo>().Count() >= _minimalCharactersAmount;
}

bool SRandomDialogueShower::IsParkInView() const {
    return std::ranges::all_of(_needs->mUI.GetOpenedWindows(), [](const Window* window) {
        return dynamic_cast<const GameScreen*>(window) || dynamic_cast<const EmptyWindow*>(window);
    });
}

const char* SRandomDialogueShower::SituationAt(StationType station) {
    static constexpr const char* Situations[] = {"RECEPTION", "TUBES",      "SLIDE",    "SUNDEADS", "SLIDE",
                                                 "BAR",       "PHOTOZONE",  "MASSAGE",  "YOGA",     "JACUZZI",
                                                 "CANNON",    "CANDYBAR",   "SOLARIUM", "TOILET",   "AEROTUBE",
                                                 "CAROUSEL",  "TRAMPOLINE", "CLIMBING", "SHOP"};
    const auto number = static_cast<std::size_t>(station);
    return number < std::size(Situations) ? Situations[number] : "GENERAL";
}

void SRandomDialogueShower::SaySomething() {
    std::vector<VisitorInfo*> visitors;
    for (VisitorInfo* visitor : All<VisitorInfo>())
        if (!visitor->SpeechBubble->IsShown() && !visitor->WantsToBeDestroyed && !visitor->CompletedWasCalled.Get())
            visitors.push_back(visitor);
    std::vector<const EmployeeInfo*> employees;
    for (const EmployeeInfo* employee : All<EmployeeInfo>())
        if (employee->UnpackingInfo->UnpackingParams.Get().IsUnpacked && employee->CanShowDialogueBubble &&
            !employee->Owner().Find<PlayerInfo>())
            employees.push_back(employee);
    if (visitors.empty() && employees.empty()) return;
    const auto chosen = static_cast<std::size_t>(
        _needs->random.Index("DialogueSpeaker", static_cast<int>(visitors.size() + employees.size())));
    if (chosen < visitors.size())
        LetSpeak(*visitors[chosen]);
    else
        LetSpeak(*employees[chosen - visitors.size()]);
}

void SRandomDialogueShower::LetSpeak(VisitorInfo& visitor) {
    const StationInfo* station = visitor.CharacterInfo->CurrentStation;
    const bool waits = station && station->QueueInfo && station->QueueInfo->Queue.Contains(&visitor);
    const char* situation =
        waits ? "IDLE" : SituationAt(station ? station->BuildingInfo->StationType() : StationType::Default);
    StartTask("chat", Show(visitor.CharacterInfo, _dialogueParams.GetVisitorLine(_parkIndex, situation, _needs->random),
                           visitor.SpeechBubble));
}

void SRandomDialogueShower::LetSpeak(const EmployeeInfo& employee) {
    const CharacterState state = employee.CharacterInfo->State.Get();
    const bool isIdle = state == CharacterState::Sleeping || state == CharacterState::SleepWalking;
    const std::string line = _dialogueParams.GetEmployeeLine(_parkIndex, isIdle ? "IDLE" : "WORKING", _needs->random);
    StartTask("chat", Show(employee.CharacterInfo, line, nullptr));
}

Task<> SRandomDialogueShower::Show(const CharacterInfo* character, std::string line, Ref<SpeechBubble> inTheWay) {
    if (line.empty()) co_return;
    if (inTheWay) inTheWay->Lock();
    const Ref<DialogueBubble> bubble =
        _needs->dialogueBubbleController.GetDialogue(*character->DialogueInfo, {.text = std::move(line), .wrap = true});
    co_await Seconds{static_cast<double>(_dialogueDuration)};
    _needs->dialogueBubbleController.ReturnDialogue(bubble);
    if (inTheWay) inTheWay->Unlock();
}
