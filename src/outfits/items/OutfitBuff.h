#pragma once
#include <boost/describe.hpp>
#include <boost/mp11/list.hpp>
#include <string>

#include "outfits/items/OutfitRarity.h"

class OutfitBuffInfluenceInfo;
class OutfitsUpgradesConfig;
struct OutfitBuffStats;

struct BuffActivationParameters {
    int NewItemLevel = 1;
    int OldItemLevel = 0; // 0: nothing was upgraded
};

// What a piece gives while it is worn: to the whole park, or only to who wears it. It stands in content and is shared
// by all copies of the piece. Percents are whole.
class OutfitBuff {
public:
    int _rawPercentage = 0;

    virtual ~OutfitBuff() = default;
    virtual const char* Description() const = 0; // the term of its text, in which {0} is its percent
    std::string DescriptionOfGuestStar() const { return std::string("Assistant") + Description(); } // where he wears it
    virtual int GetCurrentPercentage(int level, const OutfitsUpgradesConfig& config, OutfitRarity rarity) const;

    float Fraction(int level, const OutfitsUpgradesConfig& config, OutfitRarity rarity) const;

    // Takes as much off with a fraction below 0.
    virtual void ApplyToPark(OutfitBuffStats&, float /*fraction*/) const {}
    virtual void ApplyToWearer(OutfitBuffInfluenceInfo&, float /*fraction*/) const {}
};
BOOST_DESCRIBE_STRUCT(OutfitBuff, (), (_rawPercentage))

// More money from every guest, and more with each level of the piece.
class AllProfitBuff : public OutfitBuff {
public:
    const char* Description() const override { return "+{0} All Profit"; }
    int GetCurrentPercentage(int level, const OutfitsUpgradesConfig& config, OutfitRarity rarity) const override;
    void ApplyToPark(OutfitBuffStats& park, float fraction) const override;
};
BOOST_DESCRIBE_STRUCT(AllProfitBuff, (OutfitBuff), ())

class WorkersFasterServiceBuff : public OutfitBuff {
public:
    const char* Description() const override { return "WorkersFasterServiceBuff"; }
    void ApplyToPark(OutfitBuffStats& park, float fraction) const override;
};
BOOST_DESCRIBE_STRUCT(WorkersFasterServiceBuff, (OutfitBuff), ())

class WorkersFasterWalkingBuff : public OutfitBuff {
public:
    const char* Description() const override { return "WorkersFasterWalkingBuff"; }
    void ApplyToPark(OutfitBuffStats& park, float fraction) const override;
};
BOOST_DESCRIBE_STRUCT(WorkersFasterWalkingBuff, (OutfitBuff), ())

class WorkersInstantServiceBuff : public OutfitBuff {
public:
    const char* Description() const override { return "WorkersInstantServiceBuff"; }
    void ApplyToPark(OutfitBuffStats& park, float fraction) const override;
};
BOOST_DESCRIBE_STRUCT(WorkersInstantServiceBuff, (OutfitBuff), ())

class FasterServiceBuff : public OutfitBuff {
public:
    const char* Description() const override { return "FasterServiceBuff"; }
    void ApplyToWearer(OutfitBuffInfluenceInfo& wearer, float fraction) const override;
};
BOOST_DESCRIBE_STRUCT(FasterServiceBuff, (OutfitBuff), ())

class FasterWalkingBuff : public OutfitBuff {
public:
    const char* Description() const override { return "FasterWalkingBuff"; }
    void ApplyToWearer(OutfitBuffInfluenceInfo& wearer, float fraction) const override;
};
BOOST_DESCRIBE_STRUCT(FasterWalkingBuff, (OutfitBuff), ())

class InstantServiceBuff : public OutfitBuff {
public:
    const char* Description() const override { return "InstantServiceBuff"; }
    void ApplyToWearer(OutfitBuffInfluenceInfo& wearer, float fraction) const override;
};
BOOST_DESCRIBE_STRUCT(InstantServiceBuff, (OutfitBuff), ())

// Hurries by itself now and then.
class PlayerSpeedUpBuff : public OutfitBuff {
public:
    const char* Description() const override { return "PlayerSpeedUpBuff"; }
    void ApplyToWearer(OutfitBuffInfluenceInfo& wearer, float fraction) const override;
};
BOOST_DESCRIBE_STRUCT(PlayerSpeedUpBuff, (OutfitBuff), ())
