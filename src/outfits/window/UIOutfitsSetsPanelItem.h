#pragma once
#include <array>
#include <map>
#include <memory>
#include <vector>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "outfits/items/OutfitBodyPart.h"
#include "outfits/items/OutfitRarity.h"
#include "outfits/items/OutfitSet.h"

class Button;
class ButtonUpscalerWithBounce;
class CanvasGroup;
class CustomUIAligner;
class GemPromise;
class Image;
class Label;
class MInventory;
class MPool;
class MUI;
class OutfitItem;
class OutfitRarityLook;
class OutfitSetRewards;
class OutfitsConfig;
class Rect;
class Templates;
class Texts;
class UIBlinkAnimation;
class UIOutfitsItemCard;

// A set on its page: its three pieces, how many of them are there, and the reward for all of them. Once that is taken,
// the set can be put on as a whole.
class UIOutfitsSetsPanelItem : public Component {
public:
    Ref<Label> _setNameLabel, _setProgressLabel;
    Ref<CanvasGroup> _headerCG;
    Ref<OutfitRarityLook> _rarityLook; // behind the picture of the whole set
    Ref<Image> _setPreview;
    Ref<Object> _lockedPreviewObject; // over it, while a piece is missing
    Ref<Button> _useBtn, _infoButton, _rewardButton;
    Ref<Label> _useBtnText;
    Ref<CustomUIAligner> _customUIAligner;
    std::map<OutfitBodyPart, Ref<Object>> _parents; // where the cards lie
    Ref<Label> _rewardButtonText, _rewardButtonDescription;
    Ref<Rect> _rewardButtonIcon; // as large as this
    Ref<ButtonUpscalerWithBounce> _rewardButtonUpscaler;
    Ref<UIBlinkAnimation> _upgradeButtonBlink;
    Ref<Rect> _gemsStartPoint; // the reward flies from there

    Signal<> InfoButtonClicking, PutOn;
    Reactive<bool> IsRewardAvailable{false};

    void Init(OutfitSet set, const Rect& borderRect);                // once
    void UpdateView(const std::array<UIOutfitsItemCard*, 3>& cards); // lent by the pages

    OutfitSet Set() const { return _set; }
    OutfitRarity Rarity() const { return _rarity; }
    int LockedCardsAmount() const { return _lockedCardsAmount; } // pieces that are missing

private:
    void InitCard(UIOutfitsItemCard& card);
    void UpdateHeader() const;
    void UpdatePreview() const;
    void UpdateButton() const;
    void ClaimReward() const;
    void ApplySet() const;
    void OpenInfoBox();
    bool IsWorn() const;

    friend Container;
    struct Needs {
        const GemPromise& gemPromise;
        MInventory& mInventory;
        OutfitSetRewards& outfitSetRewards;
        const OutfitsConfig& outfitsConfig;
        MPool& mPool;
        MUI& mUI;
        Templates& templates;
        Texts& texts;
    };
    Given<Needs> _needs;
    OutfitSet _set = OutfitSet::Default;
    OutfitRarity _rarity = OutfitRarity::Common;
    int _lockedCardsAmount = 3;
    std::vector<std::shared_ptr<OutfitItem>> _shownItems; // of its cards; none where a piece is missing
    const Rect* _borderRect = nullptr;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsSetsPanelItem, (),
                      (_setNameLabel, _setProgressLabel, _headerCG, _rarityLook, _setPreview, _lockedPreviewObject,
                       _useBtn, _useBtnText, _infoButton, _rewardButton, _customUIAligner, _parents, _rewardButtonText,
                       _rewardButtonDescription, _rewardButtonIcon, _rewardButtonUpscaler, _upgradeButtonBlink,
                       _gemsStartPoint))
