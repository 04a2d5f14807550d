#include "progression/zones/ZoneUnlockedScreen.h"

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/enum_to_string.hpp>

#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "park/levels/RunningLevel.h"
#include "park/stations/BuildingInfo.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<ZoneUnlockedScreen> zoneUnlockedScreenKind;

static bool Has(const ZoneUnlockedScreenData& data, NewLevelResultType type) {
    return std::ranges::count(data.ResultTypes, type) > 0;
}

void ZoneUnlockedScreen::Init(const ZoneUnlockedScreenData& data) {
    const BuildingUnlockLevelData& zone = *data.BuildingUnlockLevelData;
    _mainDescriptionLabel->SetTerm(data.IsMaxLevel ? "splashvale completed" : "Level Up");
    _levelLabel->SetText(std::to_string(data.Level + 1));
    const bool hasZone = Has(data, NewLevelResultType::NewZone);
    for (const NewLevelResultInfo& card : _resultInfos) card._cg->Owner().SetActive(Has(data, card._type));
    if (hasZone) {
        _zoneIcon->SetModel("models/" + zone.Icon.name);
        _zoneLabel->SetText(_needs->texts.Get("{0} zone", _needs->texts.Get(zone.ZoneName)));
        _buildingLabel->SetText(_needs->texts.Get("ZoneBrings", NameOf(ShownBuilding(zone))));
        const BuildingInfo& first = *zone.LevelProgressionBuildingInfos.front()->BuildingInfo;
        _useLabel->SetText(_needs->texts.Get("RewardIsFor", NameOf(first)));
    }
    _isForBuilding = hasZone && _rewardType != NewLevelRewardType::LootBoxes;
    _maxLevelLabel->SetText(_needs->texts.Get("Level {0}", zone.MaxLevel));
    if (_rewardType != NewLevelRewardType::LootBoxes) {
        _rewardType = NewLevelRewardType::Money;
        _money = data.Money;
        const int multiplier = GetRewardMultiplier(_rewardType);
        const std::string amount = DoubleConverter::ToPrettyString(_money);
        SetReward(amount, _needs->texts.Get("{0} is enough", amount),
                  DoubleConverter::ToPrettyString(_money * multiplier));
        _xBadgeLabel->SetText("x" + std::to_string(multiplier));
    }
    _offerButton->PingAdViewInteraction(false);
    _offerButton->Initialize([this] { GetReward(); });

    static constexpr double Closed = 2; // seconds: time to see what happened
    _offerButtonCanvasGroup->_isInteractable = false;
    _offerButton->Button()._lockedTone.reset(); // it keeps its colour meanwhile
    Moving()
        .Wait(Closed)
        .Then([this] { _offerButtonCanvasGroup->_isInteractable = true; })
        .On(*this)
        .While(WhileActive());
}

// The one that the zone's picture shows: not always the first to be built.
const BuildingInfo& ZoneUnlockedScreen::ShownBuilding(const BuildingUnlockLevelData& zone) const {
    const auto& buildings = zone.LevelProgressionBuildingInfos;
    const auto shown = std::ranges::find(buildings, "models/" + zone.Icon.name, [this](const auto& building) {
        return _needs->runningLevel.PictureOf(building->BuildingInfo->StationType(), 0);
    });
    return *(shown == buildings.end() ? buildings.front() : *shown)->BuildingInfo;
}

std::string ZoneUnlockedScreen::NameOf(const BuildingInfo& building) const {
    return _needs->texts.Get(boost::describe::enum_to_string(building.StationType(), ""));
}

void ZoneUnlockedScreen::SetLootBoxesAsReward(int lootBoxAmount) {
    _rewardType = NewLevelRewardType::LootBoxes;
    _money = 0;
    SetReward(std::to_string(lootBoxAmount), boost::to_upper_copy(_needs->texts.Get("NoThanks")),
              "x" + std::to_string(GetRewardMultiplier(_rewardType)));
}

void ZoneUnlockedScreen::SetReward(const std::string& amount, const std::string& enough, const std::string& offered) {
    _rewardLabel->SetText(amount);
    _enoughLabel->SetText(enough);
    _rewardButtonText->SetText(offered);
    _xBadge->SetActive(_rewardType == NewLevelRewardType::Money);
    for (const auto& [type, info] : _info)
        if (info._icon) info._icon->SetActive(type == _rewardType);
}

void ZoneUnlockedScreen::OnOpened() {
    Window::OnOpened();
    for (const NewLevelResultInfo& card : _resultInfos) card._cg->_alpha = 0;
    _offerButton->Owner().SetActive(false);
    _closeButton->Owner().SetActive(false);
    _useLabel->Owner().SetActive(false);
    _canvasGroup->_alpha = 1;
    UnSubscribeEvents();
}

void ZoneUnlockedScreen::UnSubscribeEvents() {
    _closeButtonClicked.Clear();
    _closeButton->SetInteractable(false);
    _offerButton->LockButtons();
}

void ZoneUnlockedScreen::FadeIn() {
    Window::FadeIn();
    static constexpr double BodyComes = 0.3;
    Moving().Wait(BodyComes).Then([this] { OnResultAnimationStarted(); }).On(*this).While(WhileActive());
}

void ZoneUnlockedScreen::BringStar(Vec2 from) {
    static constexpr double Flight = 0.4; // seconds
    static constexpr float Small = 0.35f;
    Object& star = _star->Owner();
    const Vec2 rest = _star->AnchoredPosition();
    const Vec2 apart = SwitchToRectTransform(from, *star.Parent()) - Vec2(star.LocalPosition());
    MoveTo(Moving(), *_star, rest, Flight)
        .From(rest + apart)
        .With(Ease::OutQuad) // what it stands on grows meanwhile
        .Then([this] { _burst->Play(); })
        .On(*this);
    Moving().Scale(star, Vec3(1), Flight + 0.15).From(Vec3(Small)).With({Ease::OutBack, 2.5f}).On(*this);
}

// The cards that there are come one after the other: the zone's, and side by side below it the others.
void ZoneUnlockedScreen::OnResultAnimationStarted() {
    static constexpr double Duration = 0.4, Later = 0.2;
    static constexpr float Step = 532, Below = 470; // units
    std::vector<CanvasGroup*> cards;
    for (const NewLevelResultInfo& card : _resultInfos)
        if (card._cg->Owner().IsActiveItself()) cards.push_back(card._cg.Get());
    const bool hasZone = _resultInfos.front()._cg->Owner().IsActiveItself();
    const std::size_t first = hasZone ? 1 : 0; // of those side by side
    const Sequence all = Moving().InOrder();
    for (std::size_t i = 0; i < cards.size(); ++i) {
        Object& card = cards[i]->Owner();
        const float place = static_cast<float>(i) - static_cast<float>(first + cards.size() - 1) / 2;
        if (i >= first) card.Find<Rect>()->SetAnchoredPosition({place * Step, hasZone ? -Below : 0});
        const double begin = static_cast<double>(i) * Later;
        all.Insert(begin, FadeTo(Moving(), *cards[i], 1, 0.9 * Duration).From(0).With(Ease::Linear));
        all.Insert(begin, Moving().Scale(card, Vec3(1), Duration + 0.2).From(Vec3(0.2f)).With({Ease::OutBack, 2}));
    }
    all.While(WhileActive());
    Moving().Wait(std::max(all.Length() - 0.1, 0.)).Then([this] { OnResultsShown(); }).On(*this).While(WhileActive());
}

// First the offer, and a little later the way without it.
void ZoneUnlockedScreen::OnResultsShown() {
    _useLabel->Owner().SetActive(_isForBuilding); // by now the park behind it is dark
    _offerButton->Initialize([this] { GetReward(); });
    ShowButton(_offerButton->Owner());
    static constexpr double Later = 0.8;
    Moving()
        .Wait(Later)
        .Then([this] {
            ShowButton(_closeButton->Owner());
            _closeButtonClicked.Add(_closeButton->Clicked.Subscribe([this] { OnCloseButtonClicked(); }));
            _closeButton->SetInteractable(!_offerButton->IsLocked()); // else a ticket is on its way already
        })
        .On(*this)
        .While(WhileActive());
}

void ZoneUnlockedScreen::ShowButton(Object& button) const {
    button.SetActive(true);
    Moving().Scale(button, Vec3(1), 0.25).From(Vec3(0.3f)).With(Ease::OutBack);
}

void ZoneUnlockedScreen::OnCloseButtonClicked() { Take(1, *_moneyOriginRegular); }

void ZoneUnlockedScreen::GetReward() {
    if (_rewardType == NewLevelRewardType::LootBoxes) LootBoxRewardSeen.Raise();
    Take(GetRewardMultiplier(_rewardType), *_moneyOriginOffer);
}

void ZoneUnlockedScreen::Take(int times, const Object& origin) {
    Taken.Raise(_rewardType == NewLevelRewardType::Money ? times : 0, &origin);
    StartRoutine("leave the new zone's screen", Leave());
}

Task<> ZoneUnlockedScreen::Leave() {
    UnSubscribeEvents(); // at once: a second tap must not pay again
    co_await Frames{1};
    ClosingForInventory.Raise();
    co_await Frames{1};
    Closing1.Raise();
    CloseByFade();
}

Tween ZoneUnlockedScreen::FadeOut() { return FadeTo(Moving(), *_canvasGroup, 0, 0.24).From(1).With(Ease::Linear); }

void ZoneUnlockedScreen::OnClosed() {
    Window::OnClosed();
    _rewardType = NewLevelRewardType::None;
}
