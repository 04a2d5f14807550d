#pragma once
#include <memory>

#include "engine/content/Names.h"
#include "meta/cards/MetaCardBuff.h"

enum class MetaCardType { Service = 0, Business = 1, Park = 2 };
BOOST_DESCRIBE_ENUM(MetaCardType, Service, Business, Park)

enum class MetaCardRarity { None = 0, Common = 1 }; // reports tell the names
BOOST_DESCRIBE_ENUM(MetaCardRarity, None, Common)

// An idea that can be found.
struct MetaCardConfig {
    MetaCardType Type = MetaCardType::Service;
    Term _title;         // also its key in players' saves
    int UnlockLevel = 0; // of parks that the player has left before it can be found
    ::MetaCardRarity MetaCardRarity = ::MetaCardRarity::Common;
    std::unique_ptr<MetaCardBuff> Buff;
};
BOOST_DESCRIBE_STRUCT(MetaCardConfig, (), (Type, _title, UnlockLevel, MetaCardRarity, Buff))
