#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

enum class EmojiType { Random = -1, Kiss = 0, Satisfied = 1, VerySatisfied = 2, HeartEye = 3, Happy = 4, Lmao = 5 };
BOOST_DESCRIBE_ENUM(EmojiType, Random, Kiss, Satisfied, VerySatisfied, HeartEye, Happy, Lmao)

class Random;

const char* FaceOf(EmojiType type, Random& random); // the icon

// A character that shows its mood by an emoji. Raise what it should show.
class EmojiOwnerInfo : public BaseInfo<EmojiOwnerInfo> {
public:
    Object* _spawnPoint = nullptr; // over its head
    EmojiType _baseEmojiOwnerType = EmojiType::Random;

    Signal<EmojiType> ShowEmoji; // SParkMarks does, as with the others
    Signal<> ShowDefaultEmoji, ShowSadEmoji;
};
BOOST_DESCRIBE_STRUCT(EmojiOwnerInfo, (), (_spawnPoint, _baseEmojiOwnerType))
