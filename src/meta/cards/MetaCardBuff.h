#pragma once
#include <boost/describe.hpp>
#include <boost/mp11/list.hpp>
#include <string>
#include <vector>

struct MetaBuffStats;

// What a card gives the park. Levels and star levels count from 0.
class MetaCardBuff {
public:
    class AllProfitBuff;

    virtual ~MetaCardBuff() = default;
    virtual float GetValue(int level, int starLevel) const = 0;
    virtual void Publish(MetaBuffStats&, float /*value*/) const {} // for the park to draw from, in a slot or not
    virtual bool Knows(int /*starLevel*/) const { return true; }
};
BOOST_DESCRIBE_STRUCT(MetaCardBuff, (), ())

// Percent of income.
class MetaCardBuff::AllProfitBuff : public MetaCardBuff {
public:
    float GetValue(int level, int starLevel) const override;
};
BOOST_DESCRIBE_STRUCT(MetaCardBuff::AllProfitBuff, (MetaCardBuff), ())

std::string IncomeText(float percent); // "+6.9%", of one or all

// Something that the park can do, better with each star.
class MetaCardAbilityBuff : public MetaCardBuff {
public:
    std::vector<float> upgradeValues; // by star level

    float GetValue(int, int starLevel) const override { return upgradeValues.at(static_cast<std::size_t>(starLevel)); }
    bool Knows(int starLevel) const override { return starLevel < static_cast<int>(upgradeValues.size()); }
};
BOOST_DESCRIBE_STRUCT(MetaCardAbilityBuff, (MetaCardBuff), (upgradeValues))

class TripleIncomeBuff : public MetaCardAbilityBuff { // percent of payouts
public:
    void Publish(MetaBuffStats& park, float value) const override;
};
BOOST_DESCRIBE_STRUCT(TripleIncomeBuff, (MetaCardAbilityBuff), ())

class MetaInstantServiceBuff : public MetaCardAbilityBuff { // percent of services
public:
    void Publish(MetaBuffStats& park, float value) const override;
};
BOOST_DESCRIBE_STRUCT(MetaInstantServiceBuff, (MetaCardAbilityBuff), ())

class WorkersSpeedUpBuff : public MetaCardAbilityBuff { // percent of walks that begin with a push
public:
    void Publish(MetaBuffStats& park, float value) const override;
};
BOOST_DESCRIBE_STRUCT(WorkersSpeedUpBuff, (MetaCardAbilityBuff), ())

class MetaOfflineIncomeBuff : public MetaCardAbilityBuff { // so many times as long the idle storage fills
public:
    void Publish(MetaBuffStats& park, float value) const override;
};
BOOST_DESCRIBE_STRUCT(MetaOfflineIncomeBuff, (MetaCardAbilityBuff), ())
