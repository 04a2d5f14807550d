#include "settings/CommunityButton.h"

#include "config/GameConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/world/Application.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const ContentKind<CommunityButton> communityButtonKind;

void CommunityButton::Construct(const GameConfig& gameConfig, PrefsManager& prefs, RewardEvents& rewards,
                                const Application& application) {
    _gameConfig = &gameConfig;
    _prefs = &prefs;
    _rewards = &rewards;
    _application = &application;
}

void CommunityButton::Wake() {
    _gemReward->SetActive(!_prefs->HasKey(VisitedKey()));
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { VisitCommunity(); }));
}

std::string CommunityButton::VisitedKey() const {
    return std::string(PrefKeys::CommunityVisitPrefix) +
           (_communityType == CommunityType::Reddit ? "Reddit" : "TikTok");
}

void CommunityButton::VisitCommunity() {
    _application->LinkOpened.Raise(_communityType == CommunityType::Reddit ? _gameConfig->RedditURL
                                                                           : _gameConfig->TikTokURL);
    if (_prefs->HasKey(VisitedKey())) return;
    const PrefsManager::Batch together(*_prefs);
    _prefs->SetInt(VisitedKey(), 1);
    _gemReward->SetActive(false);
    _visitReward->Apply(*_rewards, Owner(), {});
}
