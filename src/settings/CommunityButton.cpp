#include "settings/CommunityButton.h"

#include "config/GameConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/world/Application.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const ContentKind<CommunityButton> communityButtonKind;

void CommunityButton::Wake() {
    _gemReward->SetActive(!_needs->prefsManager.HasKey(VisitedKey()));
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { VisitCommunity(); }));
}

std::string CommunityButton::VisitedKey() const {
    return std::string(PrefKeys::CommunityVisitPrefix) +
           (_communityType == CommunityType::Reddit ? "Reddit" : "TikTok");
}

void CommunityButton::VisitCommunity() {
    _needs->application.LinkOpened.Raise(_communityType == CommunityType::Reddit ? _needs->gameConfig.RedditURL
                                                                                 : _needs->gameConfig.TikTokURL);
    if (_needs->prefsManager.HasKey(VisitedKey())) return;
    _needs->prefsManager.SetInt(VisitedKey(), 1);
    _gemReward->SetActive(false);
    _visitReward->Apply(_needs->rewardEvents, Owner(), {});
}
