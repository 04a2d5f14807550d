#pragma once
#include "core/pool/PooledBehaviour.h"

class BaseLevelUpgrade;
class Image;
class Label;

// The picture on the record of a level upgrade. assets/config/UpgradeDescriptions.json chooses one for each kind.
class LevelUpgradeIcon : public PooledBehaviour {
public:
    Image* _image = nullptr;

    virtual void OnOpened(const BaseLevelUpgrade& upgrade, const std::string& picture);
};
BOOST_DESCRIBE_STRUCT(LevelUpgradeIcon, (PooledBehaviour), (_image))

// With the upgrade's value on it: "x2".
class LevelUpgradeIconTexted : public LevelUpgradeIcon {
public:
    Label* _tmp = nullptr; // the value

    void OnOpened(const BaseLevelUpgrade& upgrade, const std::string& picture) override;
};
BOOST_DESCRIBE_STRUCT(LevelUpgradeIconTexted, (LevelUpgradeIcon), (_tmp))
