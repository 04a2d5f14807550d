#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <string>
#include <vector>

#include "config/LevelConfig.h"
#include "config/stations/StationType.h"
#include "engine/content/Names.h"
#include "engine/content/Templates.h"
#include "engine/widgets/drawing/Icon.h"
#include "engine/widgets/drawing/Tone.h"

class LevelUpgradeIcon;
class Texts;
struct ILevelUpgradeMultiplier;
struct LevelStats;

// What the screen shows of one kind of upgrade: assets/config/UpgradeDescriptions.json.
struct LevelUpgradeDescriptionConfig {
    std::string _topDescription; // a term; {0} is the value, {1} opens a smaller second line, {2} is the station
    std::string _analyticsString;
    PictureName _sprite;
    TemplateOf<LevelUpgradeIcon> _icon; // what shows that picture: with the value on it, or without
    Gradient _ground;                   // behind it, by which players know the kind from afar
};
BOOST_DESCRIBE_STRUCT(LevelUpgradeDescriptionConfig, (), (_topDescription, _analyticsString, _sprite, _icon, _ground))

// An upgrade of the whole park that is bought once: more guests, a faster bar. Each park has a list of them in
// assets/config/upgrades/.
class BaseLevelUpgrade {
public:
    static constexpr const char* SecondLineRichText = "<size=32.5><color=#666666><line-height=70%>";

    std::string _costStr; // "1.5K", before the multiplier of the park

    virtual ~BaseLevelUpgrade() = default;
    void Construct(const ILevelUpgradeMultiplier& multiplier);

    void CheckSettings(const ContentCheck&) const;

    double RawCost() const { return _cost; }
    double Cost() const; // in this park
    virtual void ApplyUpgrade(LevelStats& stats) const = 0;
    virtual int PowerShare() const {
        return 0;
    } // percent of the power that the park can use: asked for with Wharf Street

    std::string Kind() const; // the class's name, by which its description is found
    virtual std::string TopDescription(const LevelUpgradeDescriptionConfig& config, Texts& texts) const = 0;

private:
    const ILevelUpgradeMultiplier* _levelUpgradeMultiplier = nullptr;
    double _cost = 0;
};
BOOST_DESCRIBE_STRUCT(BaseLevelUpgrade, (), (_costStr))

class FloatUpgrade : public BaseLevelUpgrade {
public:
    static constexpr float Big = 10, Great = 100; // times better: these are celebrated

    float _providedValue = 0;

    virtual float ProvidedValue() const { return _providedValue; }       // that takes effect
    virtual float VisualProvidedValue() const { return _providedValue; } // that is shown
    std::string ValueText() const;                                       // "1.5", "2K"
    virtual std::string GainText() const { return "x" + ValueText(); }   // what it does in a word: "x2", "+5", or none
    std::string TopDescription(const LevelUpgradeDescriptionConfig& config, Texts& texts) const override;
};
BOOST_DESCRIBE_STRUCT(FloatUpgrade, (BaseLevelUpgrade), (_providedValue))

class StationUpgrade : public FloatUpgrade {
public:
    ::StationType _stationType = ::StationType::Reception;

    ::StationType StationType() const { return _stationType; }
    std::string TopDescription(const LevelUpgradeDescriptionConfig& config, Texts& texts) const override;
};
BOOST_DESCRIBE_STRUCT(StationUpgrade, (FloatUpgrade), (_stationType))

// Speeds are set to the value, the others multiply or add. Amounts of people are whole: 2.5 adds 2, 3.5 adds 4.
struct AccelerateCustomersMotion : FloatUpgrade {
    void ApplyUpgrade(LevelStats& stats) const override;
};
struct AccelerateEmployeeMotion : FloatUpgrade {
    void ApplyUpgrade(LevelStats& stats) const override;
};
struct AddCustomerUpgrade : FloatUpgrade {
    int UpgradePercentCost = 0;
    Term _specialDescription; // a term in place of the usual one

    int PowerShare() const override { return UpgradePercentCost; }
    std::string GainText() const override { return "+" + ValueText(); }
    void ApplyUpgrade(LevelStats& stats) const override;
    std::string TopDescription(const LevelUpgradeDescriptionConfig& config, Texts& texts) const override;
};
struct AddEmployeeUpgrade : FloatUpgrade {
    std::string GainText() const override { return "+" + ValueText(); }
    void ApplyUpgrade(LevelStats& stats) const override;
};
struct ChangeStationProfit : StationUpgrade {
    float ProvidedValue() const override { return _valueChanged ? _changedValue : _providedValue; }
    float VisualProvidedValue() const override { return _valueChanged ? _visualChangedValue : _providedValue; }
    void SetCustomFixCoefficient(double coefficient); // late parks pay more

    void ApplyUpgrade(LevelStats& stats) const override;

private:
    bool _valueChanged = false;
    float _changedValue = 0, _visualChangedValue = 0;
};
struct ChangeStationSpeed : StationUpgrade {
    void ApplyUpgrade(LevelStats& stats) const override;
};
struct MultiplyAllProfit : FloatUpgrade {
    void ApplyUpgrade(LevelStats& stats) const override;
};
struct UnlockNewSection : FloatUpgrade { // its value is the section's number
    EventLevelType _eventLevelType = EventLevelType::None;
    PictureName _upgradeSprite;

    std::string GainText() const override { return ""; }
    void ApplyUpgrade(LevelStats& stats) const override;
    std::string TopDescription(const LevelUpgradeDescriptionConfig& config, Texts& texts) const override;
};

BOOST_DESCRIBE_STRUCT(AccelerateCustomersMotion, (FloatUpgrade), ())
BOOST_DESCRIBE_STRUCT(AccelerateEmployeeMotion, (FloatUpgrade), ())
BOOST_DESCRIBE_STRUCT(AddCustomerUpgrade, (FloatUpgrade), (UpgradePercentCost, _specialDescription))
BOOST_DESCRIBE_STRUCT(AddEmployeeUpgrade, (FloatUpgrade), ())
BOOST_DESCRIBE_STRUCT(ChangeStationProfit, (StationUpgrade), ())
BOOST_DESCRIBE_STRUCT(ChangeStationSpeed, (StationUpgrade), ())
BOOST_DESCRIBE_STRUCT(MultiplyAllProfit, (FloatUpgrade), ())
BOOST_DESCRIBE_STRUCT(UnlockNewSection, (FloatUpgrade), (_eventLevelType, _upgradeSprite))

// All that can be bought in a park, in the order in which it is offered. Saves know an upgrade by its place.
struct LevelUpgradesConfig {
    std::vector<std::unique_ptr<BaseLevelUpgrade>> _levelUpgrades;
    void CheckSettings(const ContentCheck&) const;
};
BOOST_DESCRIBE_STRUCT(LevelUpgradesConfig, (), (_levelUpgrades))
