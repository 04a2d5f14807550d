/*
 * Fills one row of the ranking from a LeaderBoardRow and its place, setting both halves of each
 * pair of views, so that nothing stays from the rival this pooled row showed before.
 */
#include "events/rivals/LeaderBoardPanel.h"

#include <spdlog/fmt/fmt.h>

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "events/rivals/MFakeLeaderBoard.h"

static const ContentKind<LeaderBoardPanel> leaderBoardPanelKind;

void LeaderBoardPanel::UpdateView(const LeaderBoardRow& row, int place) {
    _name->SetText(row.name);
    _place->SetText(std::to_string(place));
    // With three pictures, place 3 lights the third and hides the number, while place 4 shows only
    // the number.
    _place->Owner().SetActive(place > std::ssize(_firstPlaces));
    for (int i = 0; i < std::ssize(_firstPlaces); ++i)
        _firstPlaces[static_cast<std::size_t>(i)]->SetActive(place == i + 1);

    static constexpr float Nearly = 0.0001f; // what is left of the last percent
    // 99.99995 counts as done, 99.99 doesn't.
    const bool isDone = row.percent >= 100 - Nearly;
    _done->SetActive(isDone);
    _onTheWay->SetActive(!isDone);
    _bar->_fill = row.percent / 100;
    _percent->SetText(fmt::format("{:.2f}%", row.percent));
    _time->SetText(_needs->texts.Get("RankingDoneIn", FormatTimeEV4Max2(row.passingTime)));
}
