/*
 * Shows the ranking of an event in a window. Opening takes the sorted rows from the board once,
 * puts a pooled panel into the list for each and then glides from the top to the player's row.
 * Initialize has to come first, because opening and both reports read _data without asking whether
 * it is there. Closing ends the glide before the rows go back to the pool.
 */
#include "events/rivals/LeaderBoardPopup.h"

#include "analytics/events/WindowEvents.h"
#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollFocus.h"
#include "engine/widgets/ScrollView.h"
#include "events/rivals/LeaderBoardPanel.h"
#include "events/screen/TimeLeft.h"

static const ContentKind<LeaderBoardPopup> leaderBoardPopupKind;

void LeaderBoardPopup::Initialize(const LeaderBoardPopupData& data) { _data.emplace(data); }

void LeaderBoardPopup::OnOpened() {
    Window::OnOpened();
    _openedAt = _needs->clock.Now();
    _openedDisposable.Add(FollowTimeLeft(*_timerLabel, _data->timer, _needs->texts, "Event ends in:"));
    const std::size_t own = Fill();
    // TakeFirstLook saves its answer, so it is asked once per opening; the slow glide belongs to
    // the first look at these rivals.
    GlideTo(own, _data->board.TakeFirstLook() ? _firstGlide : _laterGlide);
}

std::size_t LeaderBoardPopup::Fill() {
    std::size_t own = 0;
    _rule->SetTerm(_data->rule);
    for (const LeaderBoardRow& data : _data->board.SortedRows()) {
        // The row isn't in _rows yet, so the size is the index it will get.
        if (data.isPlayer) own = _rows.size();
        auto& row =
            _needs->mPool.Get(data.isPlayer ? _playerRow : _row, {.parent = _list.Get(), .localScale = Vec3(1)});
        row.Owner().SetPlaceAmongSiblings(_rows.size()); // the pool hands them out in any order
        row.UpdateView(data, static_cast<int>(_rows.size()) + 1);
        _rows.emplace_back(row);
    }
    // GlideTo measures the list right after this, so its height must already include the new rows.
    _list->Find<LayoutGroup>()->Rebuild();
    return own;
}

// A finger that moves the list has it from then on.
void LeaderBoardPopup::GlideTo(std::size_t row, double seconds) {
    _scroll->Stop();
    _scroll->SetNormalizedPosition(1);
    const float room = _scroll->Owner().Find<Rect>()->Size().y, all = _list->Find<Rect>()->Size().y;
    if (all <= room) return;
    // The middle of the row, taking all rows as equally high: index 49 of 100 in a list of 5000
    // gives 2475 from the top, thus 2525 from the bottom.
    const float above = all * (static_cast<float>(row) + 0.5f) / static_cast<float>(_rows.size());
    const float to = CalculateFocusedScrollPosition(*_scroll, {0, all - above});
    // The position is read back after each step. If it differs at the next one, something else has
    // moved the list, and the remaining steps do nothing.
    _gliding = Moving().Value(1, to, seconds, [this, last = 1.f, isLeft = false](const float& at) mutable {
        isLeft |= std::abs(_scroll->NormalizedPosition() - last) > 1e-3f;
        if (isLeft) return;
        _scroll->SetNormalizedPosition(at);
        last = _scroll->NormalizedPosition();
    });
    _gliding.With(Ease::InOutCubic).On(*this);
}

void LeaderBoardPopup::OnClosed() {
    Window::OnClosed();
    _gliding.Kill();
    // _rows is emptied first, so that the next opening counts from 0 again.
    for (const Ref<LeaderBoardPanel>& row : std::exchange(_rows, {}))
        if (row) row->ReturnToPool();
}

void LeaderBoardPopup::SendOpenedEvent() {
    _needs->windowEvents.OnWindowOpened(_windowType().name, _data->challengeNumber);
}

void LeaderBoardPopup::SendClosedEvent() {
    const std::chrono::duration<float> open = _needs->clock.Now() - _openedAt;
    _needs->windowEvents.OnWindowClosed(_windowType().name, open.count(), _data->challengeNumber);
}
