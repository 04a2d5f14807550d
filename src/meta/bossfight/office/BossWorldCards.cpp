/*
 * Lays the chosen cards on the desk as pooled objects and passes on clicks on them. A place is
 * free when its point has no children, whereas _selectedCards holds what counts as chosen; the two
 * differ while a removed card is still leaving.
 */
#include "meta/bossfight/office/BossWorldCards.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<BossWorldCards> bossWorldCardsKind;

// One whose card is still on its way out isn't free.
Object* BossWorldCards::FreePoint() const {
    const auto free = std::ranges::find_if(_cardPoints, [](const auto& point) { return point->Children().empty(); });
    return free == _cardPoints.end() ? nullptr : free->Get();
}

void BossWorldCards::AddCard(const Card& card) {
    WorldMetaCard& made = _needs->mPool.Get(_template, {.parent = FreePoint(), .localPosition = Vec3(0)});
    _selectedCards.push_back(&made);
    made.Initialize(card);
    made.AnimateAppearing();
    _clicks.Add(made.MouseClickable().EventPointerUp.Subscribe([this, &made] {
        // A removed card keeps its subscription until Clear, so its clicks count only while it is
        // in the list.
        if (std::ranges::count(_selectedCards, &made) > 0) Clicked.Raise(made.Card());
    }));
}

void BossWorldCards::RemoveCard(const Card& card) {
    const auto its = std::ranges::find(_selectedCards, card, &WorldMetaCard::Card);
    if (its == _selectedCards.end()) return;
    (*its)->AnimateDisappearing();
    _selectedCards.erase(its);
}

void BossWorldCards::Hop() const {
    static constexpr double Interval = 0.07; // seconds
    double after = 0;
    // The exchange hands over the old delay and then raises it: 0, 0.07, 0.14 seconds.
    for (const WorldMetaCard* card : _selectedCards) card->Hop(std::exchange(after, after + Interval));
}

void BossWorldCards::Clear() {
    // Goes before the cards do, since the handlers hold references to them.
    _clicks.Clear();
    for (WorldMetaCard* card : std::exchange(_selectedCards, {})) _needs->mPool.Free(*card);
}

std::vector<const MetaCard*> BossWorldCards::SelectedCards() const {
    std::vector<const MetaCard*> cards;
    for (const WorldMetaCard* card : _selectedCards) cards.push_back(card->Card().get());
    return cards;
}
