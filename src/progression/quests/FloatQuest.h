#pragma once
#include "engine/content/Read.h"
#include "engine/scene/Container.h"
#include "progression/quests/Quest.h"

// A quest that asks for an amount that stands in content: the base of all kinds.
class FloatQuest : public Quest {
public:
    double _requiredAmount = 1;

    double RequiredAmount() const override { return _requiredAmount; }
};
BOOST_DESCRIBE_STRUCT(FloatQuest, (Quest), (_requiredAmount))

// One that can wait until the player sees it: what happened before doesn't count.
class DelayedStartQuest : public FloatQuest {
public:
    bool _startWhenVisible = false;

    bool StartsWhenVisible() const override { return _startWhenVisible; }
};
BOOST_DESCRIBE_STRUCT(DelayedStartQuest, (FloatQuest), (_startWhenVisible))

// A kind of quest gets what it declares to need (engine/scene/Given.h), and has its class's name:
//
//     class WatchAdQuest : public QuestOf<WatchAdQuest> { ... };
//     BOOST_DESCRIBE_STRUCT(WatchAdQuest, (FloatQuest), ())
template <class Kind, class Base = FloatQuest>
class QuestOf : public Base {
public:
    std::string Name() const override { return KindName<Kind>(); }

private:
    friend Kind;
    QuestOf() = default; // whoever copies a quest can't leave the other's name here
    void Inject(Container& park) override { park.Inject(static_cast<Kind&>(*this)); }
};
