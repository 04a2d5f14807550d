/*
 * Shows the badges won so far as pooled cards, with the locked card behind them. Opening marks the
 * badges as seen, fills the list and keeps listening for new ones; fading in lets the cards grow
 * one after another; closing gives them back to the pool.
 */
#include "candyshop/window/CandyShopAchievementsPopup.h"

#include "config/GameConfig.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<AchievementCard> achievementCardKind;
static const ContentKind<CandyShopAchievementsPopup> candyShopAchievementsPopupKind;

void AchievementCard::Init(const AchievementData& data) {
    const auto name = [this](auto term) { return _needs->texts.Get(boost::describe::enum_to_string(term, "")); };
    _badge->SetIcon("Medal" + std::string(boost::describe::enum_to_string(data._tier, "")));
    _tier->SetText(name(data._tier));
    _difficulty->SetText(name(data._difficulty));
    _eventType->SetText(name(data._levelType));
}

void CandyShopAchievementsPopup::OnOpened() {
    Window::OnOpened();
    CandyShopAchievements& badges = _needs->candyShopAchievements;
    badges.MarkAchievementAsSeen();
    _lockedCard->SetActive(!badges.HasOneOfThisEvent());
    const EventLevelType event = _needs->gameConfig._eventConfig._eventLevelType;
    _lockedCardTitle->SetTerm(boost::describe::enum_to_string(event, ""));
    for (const AchievementData& badge : badges.AchievementList()) AddCard(badge);
    // A badge that is granted while the window is open gets its card at once.
    _openedDisposable.Add(badges.Granted.Subscribe([this](const AchievementData& badge) { AddCard(badge); }));
}

void CandyShopAchievementsPopup::AddCard(const AchievementData& data) {
    auto& card = _needs->mPool.Get(_card, {.parent = _cardsParent.Get(), .localScale = Vec3(1)});
    card.Init(data);
    _cards.push_back(&card);
    // Keeps the locked card last: with two badges there are three children, so it moves to index
    // 2.
    _lockedCard->SetPlaceAmongSiblings(_cardsParent->Children().size() - 1);
}

void CandyShopAchievementsPopup::FadeIn() {
    Window::FadeIn();
    static constexpr double Each = 0.05, Growing = 0.3; // seconds
    double at = 0;
    for (const auto& card : _cardsParent->Children()) {
        // A hidden card must not take a turn, or there would be a gap in the rhythm.
        if (!card->IsActiveItself()) continue;
        card->SetLocalScale(Vec3(0.01f));
        // The delay grows before it is used: the first card starts after 0.05 seconds, the third
        // after 0.15, and that one is full-sized at 0.45.
        Moving().Scale(*card, Vec3(1), Growing).After(at += Each).With(Ease::OutBack).On(*this);
    }
}

void CandyShopAchievementsPopup::OnClosed() {
    Window::OnClosed();
    // The list is emptied before the cards go back, so none can be returned twice.
    for (AchievementCard* card : std::exchange(_cards, {})) card->ReturnToPool();
}
