/*
 * Runs the opening of one box after another as a chain of animated acts. OpenByFade fills _content
 * and _uiRoots, which share their indices, and StartBox resets the stage. From there
 * _currentHandleState says what a tap does, while _act holds the running animation and turns taps
 * into mere haste. Unlock leads by itself into the first thing, further taps take out the rest,
 * and the last tap brings the overview, where another box may be offered. Signals tell the
 * listeners when loot must be exchanged and when the player is done.
 */
#include "rewards/boxes/opening/LootBoxScreen.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "core/audio/MAudio.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "economy/boosters/MBoosters.h"
#include "economy/boosters/window/BoosterUIPopupView.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "rewards/boxes/LootBoxData.h"
#include "rewards/boxes/opening/LootBoxReplaceOffer.h"
#include "rewards/boxes/opening/OpeningBox.h"

static const ContentKind<LootBoxScreen> lootBoxScreenKind;

static constexpr int Splendid = 3; // from here on all else goes dark for a breath

// The box is kept by pointer and must outlive its showing, while the loot is copied. There must be
// at least one thing, as Unlock and RowsIn both read the front element.
void LootBoxScreen::OpenByFade(const LootBoxData& box, const std::vector<SpecificLootData>& loot) {
    ClearRoots();
    _data = &box;
    _content = loot;
    for (const SpecificLootData& thing : loot) {
        LootUIRoot& root = _needs->mPool.Get(_root, {.parent = &_loot->Owner()});
        root.Link(thing);
        root.Hide();
        _uiRoots.push_back(&root);
    }
    // A closed window fades in first and reaches StartBox through OnOpened; one that is still open
    // goes straight to it.
    _isFirst = !IsOpened.Get();
    if (_isFirst) return Window::OpenByFade();
    Stay();
    StartBox();
}

// Else it would close over a new box, which nobody would see.
void LootBoxScreen::Stay() {
    if (!_leaving.IsPlaying()) return;
    _leaving.Kill();
    _mainCG->_alpha = 1;
}

void LootBoxScreen::ClearRoots() {
    // The list is emptied before the roots go back to the pool, so no pointer to a returned root
    // stays in it.
    for (LootUIRoot* root : std::exchange(_uiRoots, {})) root->Clear();
}

void LootBoxScreen::OnOpened() {
    Window::OnOpened();
    _mainCG->_alpha = 1;
    StartBox();
}

void LootBoxScreen::FadeIn() { FadeTo(Moving(), *_mainCG, 1, 0.2).From(0).With(Ease::Linear); }
// Kept in _leaving so that Stay can stop it when another box arrives during the fade.
Tween LootBoxScreen::FadeOut() { return _leaving = FadeTo(Moving(), *_mainCG, 0, 0.175).With(Ease::Linear); }

void LootBoxScreen::OnClosed() {
    Window::OnClosed();
    // Stopped before the roots are cleared, because its callbacks still use them.
    _act.Kill();
    ClearRoots();
    _needs->lootBoxReplaceOffer.Leave();
    FinallyClosed.Raise();
}

void LootBoxScreen::SubscribeEvents() {
    _openedDisposable.Add(_button->Clicked.Subscribe([this] { HandleClick(); }));
    _openedDisposable.Add(_collectButton->Clicked.Subscribe([this] { CollectLoot(); }));
    _openedDisposable.Add(_boosterView->OnClick.Subscribe([this](BoosterBase*) {
        // Once Unlock has changed the state, a late click on the booster does nothing.
        if (_currentHandleState != HandleState::UnlockBox) return;
        HideOffers();
        // The exchange is asked for before LootBoxOpened reports this box as done; ReplaceLoot
        // keeps the same order.
        NeedToUpgrade.Raise();
        LootBoxOpened.Raise();
    }));
}

void LootBoxScreen::Update() {
    const double speed = (IsRoutine() ? 2 : 1) * (_hurries ? 2 : 1);
    // Skips what goes beyond normal speed: a hurried routine act has speed 4 and jumps three
    // further steps, at speed 1 the jump is 0.
    if (_act.IsPlaying()) _act.Running()->Skip((speed - 1) / Clock::StepsPerSecond);
}

// Who opens many boxes has seen it all, but the best things.
bool LootBoxScreen::IsRoutine() const {
    // ShowNextLootUI has already moved the index on, so the thing being shown is at _nextLootIndex
    // - 1.
    return !_isFirst && (_nextLootIndex == 0 || _content[_nextLootIndex - 1].Splendour < Splendid);
}

void LootBoxScreen::Play(const Sequence& act) {
    // Haste lasts for one act: a tap during the unlocking doesn't speed up the first thing that
    // follows.
    _hurries = false;
    _act = act;
    _act.On(*this).While(WhileActive());
}

void LootBoxScreen::StartBox() {
    _act.Kill();
    _nextLootIndex = 0;
    _currentHandleState = HandleState::UnlockBox;
    Moving().Kill(*_tipGroup); // the last one's tip may still be coming
    _progressGroup->_alpha = _tipGroup->_alpha = 0;
    // With all lights at alpha 0 nothing is left of the last box's colours, and the act below
    // fades them in from dark.
    _mood->_tint.a = _rays->_tint.a = _glow->_tint.a = _dark->_tint.a = 0;
    for (const Graphic* light : {_rays.Get(), _glow.Get()})
        light->Owner().Find<Rect>()->SetAnchoredPosition({0, _boxLight});
    _keeping->Owner().SetLocalScale(Vec3(1)); // it swells with each thing that comes in
    _tip->SetTerm("BoxOpenTip");
    ShowProgress();
    HideOffers();
    _box->Show(*_data);

    const Sequence act = Moving().InOrder();
    act.Insert(0, Light(_boxLight, _waitingLight, Color(0), 0, 0.3));
    act.Insert(0.1, _box->Appear());
    act.Insert(0.1, FadeTo(Moving(), *_progressGroup, 1, 0.3).With(Ease::Linear));
    act.Insert(0.2, FadeTo(Moving(), *_tipGroup, 1, 0.3).With(Ease::Linear));
    // Comes after the longest of the insertions, so the box begins to wait when it has fully
    // appeared.
    act.Call([this] { _box->Wait(); });
    Play(act);
    OfferUpgrade();
    BoxAppeared.Raise(_data->_lootBoxType);
}

void LootBoxScreen::ShowTip() { FadeTo(Moving(), *_tipGroup, 1, 0.2); }
void LootBoxScreen::ShowProgress() const { _progress->SetText(fmt::format("{}/{}", _nextLootIndex, _uiRoots.size())); }

void LootBoxScreen::HandleClick() {
    // A tap during an act is used up here and doesn't count for the next step.
    if (_act.IsPlaying()) {
        _hurries = true;
        return;
    }
    Moving().Kill(*_tipGroup); // it may still be coming
    switch (_currentHandleState) {
        case HandleState::UnlockBox:
            return Unlock();
        case HandleState::ShowNextLootUI:
            Play(ShowNextLootUI());
            return NextLootClicked.Raise();
        case HandleState::CloseWindow:
            // While another box is offered, a tap on the screen does nothing; the two buttons
            // decide.
            if (!_offersReplace) LootBoxOpened.Raise();
    }
}

// It grows dark round the box, whose own light is all that is left, until it bursts.
void LootBoxScreen::Unlock() {
    static constexpr Color Dusk(0.01f, 0.06f, 0.2f, 0.85f);
    static constexpr float Hushed = -0.5f; // strength
    HideOffers();
    // Set before the act starts, so the tap after the first thing already asks for the second.
    _currentHandleState = HandleState::ShowNextLootUI;
    const SpecificLootData& first = _content.front();
    const Sequence act = Moving().InOrder(), unlock = _box->Unlock(first.GlowColor, _isFirst);
    act.Append(unlock);
    // The burst begins BurstTime before the unlocking ends. The light dims during the first 70% of
    // the time until then and stays low for the rest.
    const double bursts = unlock.Length() - OpeningBox::BurstTime;
    act.Insert(0, Light(_boxLight, first.GlowColor, Dusk, Hushed, bursts * 0.7));
    act.Insert(bursts, Light(_boxLight, first.GlowColor, first.Mood, 1, 0.12));
    act.Insert(0, FadeTo(Moving(), *_tipGroup, 0, 0.15));
    // The first thing comes out without a tap of its own.
    act.Then([this] {
        _tip->SetTerm("BoxTip");
        Play(ShowNextLootUI());
    });
    Play(act);
}

// The colour of the light to another one's.
static Tween Recolour(Tweens& tweens, Graphic& light, Color to, double seconds) {
    // The whole tint is blended, alpha included, so the alpha of the target colour also sets how
    // strong the light gets.
    return tweens.To([&light] { return light._tint; }, [&light](Color color) { light._tint = color; }, to, seconds)
        .On(light);
}

// There is one light for all, which goes where something happens.
Sequence LootBoxScreen::Light(float height, Color color, Color mood, float strength, double seconds) const {
    const Sequence run = Moving().InOrder();
    // Rays and glow move together in height and stay centred, while all the joined changes below
    // run at the same time.
    for (const Graphic* light : {_rays.Get(), _glow.Get()})
        run.Join(MoveTo(Moving(), *light->Owner().Find<Rect>(), {0, height}, seconds).With(Ease::OutCubic));
    // Strength 1 gives the rays alpha 1 and scale 1.2, strength 0 gives 0.35 and 0.8, and -0.5
    // leaves 0.025 and 0.6. Much below that the alpha would turn negative.
    run.Join(Recolour(Moving(), *_rays, Color(Vec3(color), 0.35f + 0.65f * strength), seconds));
    run.Join(Recolour(Moving(), *_glow, Color(Vec3(color), 0.5f + 0.5f * strength), seconds));
    run.Join(Recolour(Moving(), *_mood, mood, seconds));
    run.Join(Moving().Scale(_rays->Owner(), Vec3(0.8f + 0.4f * strength), seconds));
    return run;
}

// What was shown is the player's now.
Sequence LootBoxScreen::Keep(LootUIRoot& root) {
    Object& place = _keeping->Owner();
    const Sequence run = Moving().InOrder();
    run.Append(root.PutAway(*_keeping));
    // The swelling starts when the thing has arrived, as PutAway is appended before it.
    run.Append(Moving().Scale(place, Vec3(1.3f), 0.08)).Append(Moving().Scale(place, Vec3(1), 0.16));
    return run;
}

Sequence LootBoxScreen::ShowNextLootUI() {
    if (_nextLootIndex == _uiRoots.size()) return ShowAllLootUI();
    const Sequence act = Moving().InOrder();
    // Keep starts at 0 and the box ducks 0.14 seconds later, so the two overlap instead of waiting
    // for each other.
    const double ducks = _nextLootIndex > 0 ? 0.14 : 0; // the thing before makes room first
    const double comesOut = ducks + OpeningBox::DuckTime;
    if (_nextLootIndex > 0) act.Insert(0, Keep(*_uiRoots[_nextLootIndex - 1]));
    const SpecificLootData& thing = _content[_nextLootIndex];
    // The index moves on here, before ShowProgress, so the first of four things shows as 1/4.
    LootUIRoot& root = *_uiRoots[_nextLootIndex++];

    _needs->mAudio.PlaySound(AudioEvent::LootBoxShowNextLoot);
    ShowProgress();
    act.Insert(ducks, _box->Give(thing.GlowColor));
    act.Insert(comesOut, root.TakeFromBox(_lootSize));
    const double turnsRound = comesOut + LootUIRoot::FaceUpAfter(thing.Splendour);
    const bool isSplendid = thing.Splendour >= Splendid;
    // For the best things the light changes at the moment they turn round, and almost at once; for
    // others it starts with the ducking. Splendour 3 gives strength 0.75 and 4 gives 1.
    act.Insert(isSplendid ? turnsRound : ducks,
               Light(_lootLight, thing.GlowColor, thing.Mood, static_cast<float>(thing.Splendour) / 4,
                     isSplendid ? 0.05 : 0.3));
    // Lands is the time from the start of the drop to its impact, so the box takes the blow when
    // the card falls.
    act.Insert(turnsRound + LootUIRoot::Lands, _box->Bear());
    if (isSplendid) { // one colour never turns into another: that would be brown halfway
        act.Insert(0.1, FadeTo(Moving(), *_dark, 1, 0.3)).Insert(0.1, FadeTo(Moving(), *_mood, 0, 0.3));
        // The hue is changed while the mood is at alpha 0, which leaves only the alpha for Light
        // to raise. It has to fall between the end of the fade above and turnsRound.
        act.CallAt(comesOut + 0.3, [this, mood = Color(Vec3(thing.Mood), 0)] { _mood->_tint = mood; });
        act.Insert(turnsRound, FadeTo(Moving(), *_dark, 0, 0.05));
    }
    act.Insert(0, FadeTo(Moving(), *_tipGroup, 0, 0.1));
    act.CallAt(turnsRound + 0.5, [this] { ShowTip(); });
    return act;
}

float LootBoxScreen::OverviewScale(int count) {
    // Six or more things stay at 1, four get 1.15, and two or one get the full 1.3.
    return count > 6 ? 1 : 1 + 0.3f * std::min(static_cast<float>(6 - count) * 0.25f, 1.f);
}

// In rows of two or more, whichever show them largest: wide screens have room for all in one.
LootBoxScreen::Rows LootBoxScreen::RowsIn(Vec2 room) const {
    const int count = static_cast<int>(_uiRoots.size());
    const Vec2 size = _uiRoots.front()->Size();
    Rows best;
    // A single thing still gets one pass, with two columns of which one is used.
    for (int columns = 2; columns <= std::max(count, 2); ++columns) {
        // The number of rows is rounded up: five things in three columns need (5 + 2) / 3 = 2.
        const Vec2 cells(std::min(columns, count), (count + columns - 1) / columns);
        // A row of n things has n - 1 gaps, hence one gap is added before dividing. With 1000
        // units, gaps of 40 and four columns, 1040 / 4 - 40 leaves 220 for each.
        const Vec2 fitting = ((room + _spaces) / cells - _spaces) / size;
        const float scale = std::min({fitting.x, fitting.y, OverviewScale(count)});
        // On a tie the smaller number of columns stays. Some scale above 0 has to fit, since
        // PlaceOf divides by the columns set here.
        if (scale > best.scale) best = {columns, scale, size * scale + _spaces};
    }
    return best;
}

// A short last row stands in the middle.
Vec2 LootBoxScreen::PlaceOf(int index, const Rows& rows) const {
    const int count = static_cast<int>(_uiRoots.size()), columns = rows.columns;
    const int row = index / columns, lastRow = (count - 1) / columns;
    // With five things in three columns the last row holds two, so index 3 lies at -0.5 cells
    // across and -0.5 down from the middle, and index 0 at -1 and 0.5.
    const int inRow = row == lastRow ? count - lastRow * columns : columns;
    return Vec2(static_cast<float>(index % columns) - static_cast<float>(inRow - 1) / 2,
                static_cast<float>(lastRow) / 2 - static_cast<float>(row)) *
           rows.cell;
}

float LootBoxScreen::Prominence(int index) const {
    const auto [least, most] = std::ranges::minmax(_content | std::views::transform(&SpecificLootData::Splendour));
    // Avoids dividing by zero, and as 0.5 is not above the threshold used below, equal things get
    // neither a burst nor a place at the back.
    if (least == most) return 0.5f; // all alike
    // Splendours 1, 2 and 4 become 0, a third and 1.
    return static_cast<float>(_content[static_cast<std::size_t>(index)].Splendour - least) /
           static_cast<float>(most - least);
}

// The best ones lie behind the others, so that their light falls on none.
void LootBoxScreen::LayOut(int index, Vec2 place) const {
    LootUIRoot& root = *_uiRoots[static_cast<std::size_t>(index)];
    root.Owner().SetParent(_overview->Owner(), false);
    // Things are laid out in turn, so a later prominent one goes behind the earlier ones too.
    if (Prominence(index) > 0.5f) root.Owner().SetPlaceAmongSiblings(0);
    // Set after the change of parent, because the place counts from the middle of the overview.
    root.RectTf().SetAnchoredPosition(place);
}

Sequence LootBoxScreen::ShowAllLootUI() {
    // PutAway must not be shorter than the 0.3 seconds LootUIRoot::PutAway takes: a lone thing
    // would be shown again and then hidden by the end of its own putting away.
    static constexpr double Interval = 0.1, PutAway = 0.3, Look = 0.8;
    const int count = static_cast<int>(_uiRoots.size());
    _currentHandleState = HandleState::CloseWindow;
    // Asked here and remembered, because each call to CanReplace moves its counters on.
    _offersReplace = _needs->lootBoxReplaceOffer.CanReplace(_data->_lootBoxType);
    const float taken = _offersReplace ? _offersHeight : 0;
    const Rows rows = RowsIn(_overview->Size() - Vec2(0, taken));
    const Sequence act = Moving().InOrder();
    act.Append(_box->Leave());
    // The last thing has no successor whose act would put it away.
    act.Insert(0, Keep(*_uiRoots.back()));
    const SpecificLootData& best = // the last one, behind all others
        *std::ranges::max_element(_content | std::views::reverse, {}, &SpecificLootData::Splendour);
    act.Insert(PutAway, Light(_lootLight, best.GlowColor, best.Mood, 0.3f, 0.4));
    act.Insert(PutAway, FadeTo(Moving(), *_progressGroup, 0, 0.2)).Insert(0, FadeTo(Moving(), *_tipGroup, 0, 0.1));
    double comes = PutAway; // when the last thing is out of the way
    for (int i = 0; i < count; ++i, comes += Interval) {
        LootUIRoot& root = *_uiRoots[static_cast<std::size_t>(i)];
        const float prominence = Prominence(i);
        // The place is worked out now but taken up when the thing's time comes, just before
        // ShowLastTime makes it visible. Moving all up by half of taken leaves the whole strip
        // free at the bottom.
        act.CallAt(comes, [this, i, place = PlaceOf(i, rows) + Vec2(0, taken / 2)] { LayOut(i, place); });
        // The scale runs from 0.86 for the least prominent to 1.06 for the most, and is 0.96 when
        // all are alike.
        act.Insert(comes, root.ShowLastTime(rows.scale * (0.86f + 0.2f * prominence)));
        // The burst comes 0.2 seconds in, when ShowLastTime has swollen the thing to its largest.
        if (prominence > 0.5f && &_content[static_cast<std::size_t>(i)] == &best)
            act.CallAt(comes + 0.2, [&root] { root.Burst(); });
    }
    // After the loop comes is one interval past the last start: three things give 0.6, so the
    // offer appears at 1.4 seconds.
    act.CallAt(comes + Look, [this] { OfferReplace(); });
    return act;
}

void LootBoxScreen::OfferReplace() {
    if (!_offersReplace) {
        ShowTip();
        return;
    }
    _collectButton->Owner().SetActive(true);
    _collectButton->SetInteractable(true);
    _replaceButton->Owner().SetActive(true);
    _replaceButton->PingAdViewInteraction(false);
    _replaceButton->Initialize([this] { ReplaceLoot(); });
    // Read after CanReplace has counted down, so the offers of one run show 3, 2 and 1.
    _replacesLeft->SetText(_needs->texts.Get("{0} left!", _needs->lootBoxReplaceOffer.ReplacesLeft()));
    for (const Object* button : {&_collectButton->Owner(), &_replaceButton->Owner()})
        FadeTo(Moving(), *button->Find<CanvasGroup>(), 1, 0.3).From(0.2f);
}

void LootBoxScreen::OfferUpgrade() {
    BoosterBase& booster = _needs->mBoosters.GetBooster(BoosterType::BoxUpgrader);
    if (_data->_lootBoxType != LootBoxType::small || booster.Amount() <= 0) return;
    _boosterView->Initialize(booster);
    Object& view = _boosterView->Owner();
    view.SetActive(true);
    Moving().Scale(view, Vec3(1), 0.4).From(Vec3(0)).With(Ease::OutBack).After(0.5);
}

void LootBoxScreen::HideOffers() const {
    for (Object* offer : {&_boosterView->Owner(), &_collectButton->Owner(), &_replaceButton->Owner()})
        offer->SetActive(false);
}

void LootBoxScreen::ReplaceLoot() {
    // Takes the offer as it checks it, so a second call, or one after CollectLoot, does nothing.
    // The run goes on, as Leave isn't called.
    if (!std::exchange(_offersReplace, false)) return;
    HideOffers();
    NeedToReplace.Raise();
    LootBoxOpened.Raise();
}

void LootBoxScreen::CollectLoot() {
    if (!_offersReplace || _replaceButton->IsLocked()) return; // an ad is on its way
    _offersReplace = false;
    // Ends the run, so the next box is judged by type and frequency again.
    _needs->lootBoxReplaceOffer.Leave();
    HideOffers();
    LootBoxOpened.Raise();
}
