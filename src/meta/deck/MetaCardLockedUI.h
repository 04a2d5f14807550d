#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/scene/Given.h"

class Image;
class Label;
class MetaConfig;
class MetaInventory;
class Texts;
struct MetaCardConfig;

// An idea that the player hasn't found: its shadow, and where it comes from.
class MetaCardLockedUI : public PooledBehaviour {
public:
    Image *_preview = nullptr, *_typeIcon = nullptr;
    Object* _playToUnlockView = nullptr; // a later park has it
    Label* _sourceLabel = nullptr;

    void Init(const MetaCardConfig& card) const;

private:
    friend Container;
    struct Needs {
        const MetaConfig& metaConfig;
        const MetaInventory& metaInventory;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(MetaCardLockedUI, (PooledBehaviour), (_preview, _typeIcon, _playToUnlockView, _sourceLabel))
