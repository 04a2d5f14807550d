/*
 * Shows the way through a level as one bar from 0 to 1, with icons for the stages and the boss at
 * the end. PartNow turns the progress into a part of the bar, counted in substages, so a stage
 * with more of them takes up more. Enable sets everything at once; later changes go through
 * FillOn, which fills at a steady pace and delays the icons and the boss to match. _shown is the
 * part last aimed for, which the moving filling may not have reached yet.
 */
#include "meta/road/window/IdleRunningBar.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "meta/bosses/BossFightConfig.h"
#include "meta/running/DashBalance.h"
#include "meta/running/IdleRunningProgress.h"

static const ContentKind<IdleRunningBar> idleRunningBarKind;

static constexpr double FullBarDur = 1.5; // seconds in which it fills from one end to the other

// The number of the level's first stage, counted over all levels. With 5 stages a level, 12 gives
// 10 by whole division. On completion one level is taken off, so 15 gives 10 as well.
int IdleRunningBar::OriginStage() const {
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    const int stages = _needs->dashBalance.StageAmount(), all = progress.AllStage().Get();
    return all / stages * stages - (progress.IsLevelCompleted().Get() ? stages : 0);
}

// The part of the bar that lies before a stage. With 2, 3 and 5 substages, stages 0 to 3 give 0,
// 0.2, 0.5 and 1. Any stage past the last gives exactly 1, which the callers need for surplus
// icons.
float IdleRunningBar::PartAt(int stage) const {
    const DashBalance& balance = _needs->dashBalance;
    int before = 0, all = 0;
    for (int i = 0; i < balance.StageAmount(); ++i) {
        const int subStages = balance.GetSubStageAmount(OriginStage() + i);
        if (i < stage) before += subStages;
        all += subStages;
    }
    return static_cast<float>(before) / static_cast<float>(all);
}

void IdleRunningBar::Enable() {
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    ShowAtOnce();
    _enabled.Add(progress.AllSubStage().SubscribeChanges([this](int) { FillOn(); }));
    _enabled.Add(progress.IsLevelCompleted().SubscribeChanges([this](bool) { FillOn(); }));
}

void IdleRunningBar::Disable() {
    _enabled.Clear();
    _needs->tweens.Kill(_bossIcon->Owner());
}

static void SetPassed(Object& icon, bool isPassed) {
    icon.FindPath("Ahead")->SetActive(!isPassed);
    icon.FindPath("Passed")->SetActive(isPassed);
}

float IdleRunningBar::PartNow() const {
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    if (progress.IsLevelCompleted().Get()) return 1;
    const int stage = progress.Stage().Get();
    const float begin = PartAt(stage), end = PartAt(stage + 1);
    const int subStages = _needs->dashBalance.GetSubStageAmount(OriginStage() + stage);
    // With those substages, one substage into stage 1 is a third of the way from 0.2 to 0.5, so
    // 0.3.
    return glm::mix(begin, end, static_cast<float>(progress.SubStage().Get()) / static_cast<float>(subStages));
}

void IdleRunningBar::ShowAtOnce() {
    _shown = PartNow();
    _filling->_fill = _shown;
    const int stages = _needs->dashBalance.StageAmount();
    const float width = _filling->Owner().Find<Rect>()->Size().x;
    for (std::size_t i = 0; i < _stageIcons.size(); ++i) {
        const int next = static_cast<int>(i) + 1;
        Object& icon = *_stageIcons[i];
        // The end of the last stage gets no icon: with 5 stages four are seen.
        icon.SetActive(next < stages);
        icon.FindPath("Ahead/Number")->Find<Label>()->SetText(std::to_string(next));
        // Measured from the middle: with a width of 300 and 3 stages the icons stand at -50 and
        // 50.
        icon.Find<Rect>()->SetAnchoredPosition(
            {width * (static_cast<float>(next) / static_cast<float>(stages) - 0.5f), 0});
        SetPassed(icon, _shown >= PartAt(next));
    }
    _bossIcon->SetModel(_needs->bossFightConfig.GetBoss(_needs->idleRunningProgress.CurrentLevel().Get()).Face());
    _bossIcon->Owner().SetLocalScale(Vec3(1));
    if (_shown >= 1) PulseBoss(0);
}

// What it passes on its way hears of it as the filling gets there.
void IdleRunningBar::FillOn() {
    // Starts from what is seen, not from _shown, as an earlier filling may still be on its way.
    const float from = _filling->_fill, to = PartNow();
    _needs->tweens.Kill(*_filling);
    // The time goes with the distance: from 0.2 to 0.5 takes 0.45 seconds.
    FillTo(_needs->tweens, *_filling, to, FullBarDur * static_cast<double>(to - from)).With(Ease::Linear).ForShow();
    // Comparing with _shown leaves out icons that an earlier call has already started, even if the
    // filling hasn't reached them. The delay still counts from where the filling is now.
    for (std::size_t i = 0; i < _stageIcons.size(); ++i)
        if (const float at = PartAt(static_cast<int>(i) + 1); at > _shown && at <= to)
            PassIcon(i, FullBarDur * static_cast<double>(at - from));
    if (to >= 1) PulseBoss(FullBarDur * static_cast<double>(to - from));
    _shown = to;
}

void IdleRunningBar::PassIcon(std::size_t icon, double after) {
    static constexpr double TurnsAt = 0.16; // seconds of its jump
    Tweens& tweens = _needs->tweens;
    Object& passed = *_stageIcons[icon];
    tweens.InOrder()
        .Pause(after)
        .Append(tweens.PunchScale(passed, Vec3(0.1f), 0.4, 2, 1).ForShow())
        .CallAt(after + TurnsAt, [&passed] { SetPassed(passed, true); })
        .While(WhileActive());
}

// The delay is kept apart from the pause of 0.8 seconds, which belongs to each round.
void IdleRunningBar::PulseBoss(double after) {
    Tweens& tweens = _needs->tweens;
    tweens.InOrder()
        .Append(tweens.PunchScale(_bossIcon->Owner(), Vec3(0.1f), 0.25, 2, 1).ForShow())
        .Pause(0.8)
        .Forever()
        .After(after)
        .While(WhileActive());
}
