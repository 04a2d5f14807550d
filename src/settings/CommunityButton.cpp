#include "settings/CommunityButton.h"

#include "config/GameConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "rewards/GemPromise.h"
#include "saves/PrefKeysOfEach.h"
#include "saves/PrefsManager.h"
#include "settings/LinkButtons.h"

static const PrefKeysOfEach<int, CommunityType> Visited{"CB_Visit"};

static const ContentKind<CommunityButton> communityButtonKind;

void CommunityButton::Wake() {
    _gemReward->SetActive(!_needs->prefsManager.HasKey(VisitedKey()));
    _lifetime.Add(_needs->gemPromise.Follow(
        *_visitReward, [this](const std::string& gems) { _gemReward->FindBelow<Label>()->SetText("+" + gems); }));
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { VisitCommunity(); }));
}

std::string CommunityButton::VisitedKey() const { return Visited(_communityType); }

void CommunityButton::VisitCommunity() {
    const GameConfig& config = _needs->gameConfig;
    const std::string& address = _communityType == CommunityType::Reddit ? config.RedditURL : config.TikTokURL;
    const bool isOpen = OpenLinkFrom(*Owner().Find<Button>(), address, _needs->application, _needs->texts);
    if (!isOpen || _needs->prefsManager.HasKey(VisitedKey())) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(VisitedKey(), 1);
    _gemReward->SetActive(false);
    _visitReward->Apply(_needs->rewardEvents, Owner(), {});
}
