/*
 * Holds the life of one quest: Init takes over its record, StartQuest lets the kind subscribe to
 * what it counts, and each gain passes through SetProgress, which tells listeners and stops the
 * quest once it is done. CatchUp and CheckForImpossibility raise progress by the same path, so
 * saving and counting follow as usual. Construct must come first, as descriptions and injected
 * needs depend on it.
 */
#include "progression/quests/Quest.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/texts/AnalyticFormat.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "engine/content/Read.h"
#include "progression/quests/QuestDescriptionProvider.h"

float SerializedQuestData::Share() const {
    // 3 of 10 gives 0.3 and 12 of 10 gives 1; with nothing required the way counts as complete.
    return RequiredAmount > 0 ? static_cast<float>(std::clamp(GainedAmount / RequiredAmount, 0., 1.)) : 1;
}

// "3", "2.50", "1500", but "1.5K" where that is not all
static std::string AmountText(double amount) {
    if (std::trunc(amount) == amount) return fmt::format("{:.0f}", amount);
    return amount < 1000 ? fmt::format("{:.2f}", amount) : DoubleConverter::ToPrettyString(amount);
}

std::string SerializedQuestData::Text() const {
    static constexpr double Readable = 1e6; // more is money, which nobody reads digit by digit: "80aa/1.2ab"
    // Capped for display only: 12 of 10 reads "10/10".
    const double gained = std::min(GainedAmount, RequiredAmount);
    if (RequiredAmount <= Readable) return AmountText(gained) + '/' + AmountText(RequiredAmount);
    return DoubleConverter::ToPrettyString(gained, {.showSmallAmounts = false}) + '/' +
           DoubleConverter::ToPrettyString(RequiredAmount);
}

void Quest::CheckSettings(const ContentCheck&) const {
    if (_prefsKey.empty()) throw ContentError("/_prefsKey", "needs a key of its own");
    if (!_reward) throw ContentError("/_reward", "is missing");
    // Written as a negation so that NaN is refused as well.
    if (!(RequiredAmount() > 0)) throw ContentError("/_requiredAmount", "must be above 0");
}

std::string Quest::AnalyticsName() const { return ParseToAnalyticFormat(Name()); }

void Quest::Construct(Container& park, const QuestDescriptionProvider& descriptions) {
    _descriptionProvider = &descriptions;
    Inject(park);
    OnConstruct();
}

// What is asked for comes from content: it may have changed since. Whoever had done it has done it all the same.
void Quest::Init(const SerializedQuestData& saved) {
    // Judged by the old requirement: a saved 5/5 becomes 8/8 when content now asks for 8, while
    // 5/6 becomes 5/8.
    const bool wasDone = saved.RequiredAmount > 0 && saved.GainedAmount >= saved.RequiredAmount;
    _progress = saved;
    _progress.RequiredAmount = RequiredAmount();
    if (wasDone || _progress.WasRewardGot)
        _progress.GainedAmount = std::max(_progress.GainedAmount, _progress.RequiredAmount);
}

// Who subscribes to a value may hear at once that all is done already.
void Quest::StartQuest() {
    if (std::exchange(_isStarted, true)) return;
    SubscribeToEvents();
    // A completion inside SubscribeToEvents has already cleared _lifetime, but the subscription
    // being made is added only afterwards; this drops it.
    if (!_isStarted) _lifetime.Clear();
}

void Quest::StopQuest() {
    _isStarted = false;
    _lifetime.Clear();
}

void Quest::SetProgress(double gained) {
    _progress.GainedAmount = gained;
    Updated.Raise(this);
    if (!IsCompleted()) return;
    // Stopped before Completed is raised, so listeners find a quest that no longer counts. Calling
    // SetProgress on a completed quest would raise Completed again, hence the IsCompleted checks
    // in the callers below.
    StopQuest();
    Completed.Raise(this);
}

void Quest::GetReward() {
    // Set before the signal, since listeners save and count by this flag.
    _progress.WasRewardGot = true;
    RewardGot.Raise(this);
}

// No limit by default: the required amount minus infinity is never above the progress, so nothing
// is credited.
double Quest::LeftToGain() const { return std::numeric_limits<double>::infinity(); }

void Quest::CatchUp() {
    const double gained = GainedSoFar();
    // Takes the larger value, not the sum: 4 saved and 7 found gives 7.
    if (!IsCompleted() && _progress.GainedAmount < gained) SetProgress(gained);
}

void Quest::CheckForImpossibility() {
    // With 10 required and 3 left to gain, progress below 7 is lifted to 7, so those 3 still
    // complete it. Rounding keeps tiny fractions from triggering a credit.
    const double possible = std::nearbyint(_progress.RequiredAmount) - LeftToGain();
    if (!IsCompleted() && std::nearbyint(_progress.GainedAmount) < possible) SetProgress(possible);
}

void Quest::FakeComplete() {
    if (!IsCompleted()) SetProgress(_progress.RequiredAmount);
}

std::string Quest::Description() const {
    return DescribeBy(Descriptions().GetConfig(*this)._description, Descriptions().texts);
}

std::string Quest::Icon() const { return Descriptions().GetConfig(*this)._sprite.name; }

std::string Quest::DescribeBy(const std::string& term, Texts& texts) const {
    const double amount = _progress.RequiredAmount;
    return texts.Get(term, amount == std::trunc(amount)
                               ? fmt::format("{:.0f}", amount)
                               : DoubleConverter::CutEmptyDecimalPart(DoubleConverter::ToPrettyString(amount)));
}
