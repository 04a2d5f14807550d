/*
 * Shows the notes for the running version in a popup and hands out the gift that comes with them.
 * Initialize decides from the saved version whether there is something to tell, Show fills and
 * opens the popup, and its closing raises Hidden, which lets the next greeting follow. The version
 * is saved as seen only when the gift is taken.
 */
#include "start/greetings/WelcomeMessageController.h"

#include <spdlog/spdlog.h>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"
#include "engine/world/Application.h"
#include "rewards/GemPromise.h"
#include "saves/InvariantNumbers.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "start/greetings/WelcomeMessagePopup.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

static const DocumentKind messagesKind("config/WelcomeMessages", &ReadAs<WelcomeMessageConfig>);

static const ContentKind<WelcomeMessageController> welcomeMessageControllerKind;

void WelcomeMessageController::Construct(Templates& templates) {
    templates.ReadInto(_config, "config/WelcomeMessages");
}

float WelcomeMessageController::GetVersion() const {
    return static_cast<float>(ParseInvariant(_needs->application.Version).value_or(0));
}

void WelcomeMessageController::Initialize() {
    // Bootstrap sets this key for players who have been here before. With 2.27 saved, version 2.28
    // shows its notes; a version that doesn't parse counts as 0.
    if (_needs->prefsManager.HasKey(PrefKeys::PlayerFirstSession))
        _canShow = GetVersion() > _needs->prefsManager.GetFloat(PrefKeys::BundleVersion);
    else // just installed: nothing is new to somebody who knows nothing yet
        _needs->prefsManager.SetFloat(PrefKeys::BundleVersion, GetVersion());
}

const WelcomeMessageConfig::MessageWrapper& WelcomeMessageController::Message() const {
    // Both sides go through the same conversion to float, so comparing them with == is exact here.
    for (const auto& [version, message] : _config._messages)
        if (static_cast<float>(ParseInvariant(version).value_or(0)) == GetVersion()) return message;
    spdlog::error("Warning: you did not filled Welcome Message for this version! Using default message then");
    return _config._defaultMessage;
}

std::string WelcomeMessageController::Description() const {
    // A copy, so that the config keeps its terms. Keywords are translated along with the text,
    // because the generator looks for them in the translated line.
    std::vector<WelcomeMessageGenerator::Line> lines = Message().Descriptions;
    for (WelcomeMessageGenerator::Line& line : lines) {
        line.Text = _needs->texts.Get(line.Text);
        for (std::string& keyword : line.Keywords) keyword = _needs->texts.Get(keyword);
    }
    return WelcomeMessageGenerator::GenerateString(lines);
}

void WelcomeMessageController::Show() {
    _canShow = false;
    auto& popup = _needs->mUI.GetWindow<WelcomeMessagePopup>();
    const WelcomeMessageConfig::MessageWrapper& message = Message();
    _shown.Clear();
    _shown.Add(popup.EventRewardCollected.Subscribe([this, &popup] { OnRewardCollected(popup.RewardIcon()); }));
    popup.Init(Description(), message.RewardIcon);
    // The reward is dereferenced without a check, so each message, the default one included, needs
    // one in the config.
    _shown.Add(
        _needs->gemPromise.Follow(*message.Reward, [&popup](const std::string& amount) { popup.ShowReward(amount); }));
    _needs->queuedEventsController.Mediator.AddToExceptions<WelcomeMessagePopup>(1);
    popup.OpenByFade();
    _shown.Add(popup.Closed1.SubscribeOnce([this] { Hidden.Raise(); }));
}

void WelcomeMessageController::OnRewardCollected(const Object& icon) {
    // One batch spans the gift and the version that marks it as taken.
    const PrefsManager::Batch together(_needs->prefsManager);
    Message().Reward->Apply(_needs->rewardEvents, icon, {});
    _needs->prefsManager.SetFloat(PrefKeys::BundleVersion, GetVersion());
}
