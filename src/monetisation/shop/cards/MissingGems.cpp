#include "monetisation/shop/cards/MissingGems.h"

#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"

static const ContentKind<MissingGems> missingGemsKind;

void MissingGems::Construct(const GlobalBuffMediator& perks) {
    _lifetime.Add(perks.GemsMissing.Subscribe([this](int price) {
        _price = price;
        Show(_needs->gameStats.HardBalance().Get()); // the shop may have opened already
    }));
}

void MissingGems::OnShopOpened() {
    _opened.Add(_needs->gameStats.HardBalance().Subscribe([this](int gems) { Show(gems); }));
}

void MissingGems::OnShopClosed() {
    _opened.Clear();
    _price = 0;
}

void MissingGems::Show(int gems) const {
    const bool isMissing = gems < _price;
    Owner().Find<Label>()->SetText(isMissing ? _needs->texts.Get("MoneyMissing", _price - gems) : "");
}
