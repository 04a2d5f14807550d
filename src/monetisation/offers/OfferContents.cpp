/*
 * Builds one widget for each reward: Show clears the old ones, then Add copies the template, hangs
 * the reward's picture in it, writes the amount and decides by the reward's type what a tap does.
 * What a widget needs later, such as its subscription to the gem amount or its tip text, is stored
 * in the widget itself.
 */
#include "monetisation/offers/OfferContents.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/UIOutfitsLockedCardPopup.h"
#include "rewards/GemPromise.h"
#include "rewards/boosters/BoosterReward.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"
#include "rewards/outfits/OutfitReward.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"

static const ContentKind<OfferThing> offerThingKind;
static const ContentKind<OfferContents> offerContentsKind;

const Rect& OfferThing::SpawnPoint() const { return *Owner().Find<Rect>(); }

void OfferContents::Show(const std::vector<std::unique_ptr<Reward>>& rewards) {
    Clear();
    std::vector<Rect*> things;
    // A tap on clothes opens _cardPreviewPopup, so without one they are left out of the list.
    for (const auto& reward : rewards)
        if (_cardPreviewPopup || !dynamic_cast<const OutfitReward*>(reward.get()))
            things.push_back(Add(*reward).Owner().Find<Rect>());
    // Counts what was really added: three rewards of which one was left out still get the wide
    // form.
    if (_widthOfTwo == 0 || things.size() > 2) return;
    for (Rect* thing : things) thing->SetWidth(_widthOfTwo);
}

void OfferContents::Show(const Reward& reward) {
    Clear();
    Add(reward);
}

void OfferContents::Clear() const {
    // Takes away everything under the owner, not just what Add made, so nothing else may be kept
    // there.
    for (const auto& old : Owner().Children()) old->Destroy();
}

OfferThing& OfferContents::Add(const Reward& reward) {
    OfferThing& thing = _needs->templates.Instantiate(_thing, Owner());
    Object& picture = _needs->templates.Instantiate("widgets/rewards/" + reward.Preview(), *thing._picture);
    // The preview takes the size of its holder, whatever size its own template has.
    picture.Find<Rect>()->SetSize(thing._picture->Find<Rect>()->Size());
    picture.SetActive(true);
    // A paid reward gets a fixed text. Otherwise the text follows the promise, and the
    // subscription is kept in the thing whose label it writes to.
    if (_arePaid)
        thing._amount->SetText(reward.Description());
    else
        thing.promise.Add(
            _needs->gemPromise.Follow(reward, [&thing](const std::string& amount) { thing._amount->SetText(amount); }));
    bool hasMore = true;
    if (const auto* box = dynamic_cast<const ChestReward*>(&reward)) {
        // The type is copied, so the tap doesn't need the reward to be still there.
        thing._more->Clicked
            .Subscribe([&boxes = _needs->lootBoxUIMediator, type = box->_type] { boxes.ShowLootInfoBox(type); })
            .ForGood();
    } else if (const auto* clothes = dynamic_cast<const OutfitReward*>(&reward)) {
        const OutfitItemConfig& piece = _needs->outfitsConfig.GetItem(clothes->_config.Set, clothes->_config.BodyPart);
        picture.Find<Image>()->SetModel(piece.Icon.name);
        // Replaces the amount written above with the piece's name, or with a note that it is a
        // spare if the player has it already.
        thing._amount->SetText(_needs->texts.Get(_needs->mInventory.Has(piece) ? "OfferedSpare" : piece.SetPartID()));
        thing._more->Clicked.Subscribe([this, &piece] { _cardPreviewPopup->Open(piece, false, false); }).ForGood();
    } else if (const auto* booster = dynamic_cast<const BoosterReward*>(&reward)) {
        // The enumerator's name is also the text key, and with "Text" added the key of its
        // description, so renaming one means renaming both texts.
        const std::string name = boost::describe::enum_to_string(booster->_type, "");
        thing.words = _needs->texts.Get(name) + ": " + _needs->texts.Get(name + "Text");
        thing._more->Clicked
            .Subscribe([&thing] { thing.Owner().FindAbove<TipController>()->ShowTip(thing, true, TipDirection::Up); })
            .ForGood();
    } else {
        // Nothing more to tell about this reward, so its button is hidden below.
        hasMore = false;
    }
    thing._more->Owner().SetActive(hasMore);
    thing.Owner().SetActive(true);
    return thing;
}
