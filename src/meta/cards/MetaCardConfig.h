#pragma once
#include <memory>

#include "engine/content/Names.h"
#include "engine/widgets/drawing/Icon.h"
#include "meta/cards/MetaCardBuff.h"

enum class MetaCardType { Service = 0, Business = 1, Park = 2 };
BOOST_DESCRIBE_ENUM(MetaCardType, Service, Business, Park)

enum class MetaCardRarity { None = 0, Common = 1 }; // reports tell the names
BOOST_DESCRIBE_ENUM(MetaCardRarity, None, Common)

// By what the cards of a type are told apart before anybody has read a word.
struct MetaTypeLook {
    IconName Icon;
    Gradient ground;
    Gradient reveal; // of the screen on which a new one shows
    Color star{0};   // that isn't there yet
};
BOOST_DESCRIBE_STRUCT(MetaTypeLook, (), (Icon, ground, reveal, star))

// An idea that can be found.
struct MetaCardConfig {
    MetaCardType Type = MetaCardType::Service;
    Term _title; // also its key in players' saves
    PictureName Icon;
    int UnlockLevel = 0; // of parks that the player has left before it can be found
    ::MetaCardRarity MetaCardRarity = ::MetaCardRarity::Common;
    std::unique_ptr<MetaCardBuff> Buff;
};
BOOST_DESCRIBE_STRUCT(MetaCardConfig, (), (Type, _title, Icon, UnlockLevel, MetaCardRarity, Buff))
