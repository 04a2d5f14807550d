#include "core/stats/LevelStats.h"

#include "core/script/Answers.h"

static const AnswerOf<LevelStats> moneyAnswer("money", [](const LevelStats& stats) { return stats.Money.Get(); });
