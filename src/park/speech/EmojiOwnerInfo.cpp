#include "park/speech/EmojiOwnerInfo.h"

#include <array>

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/scene/Object.h"

static const ContentKind<EmojiOwnerInfo> emojiOwnerInfoKind;

const char* FaceOf(EmojiType type, Random& random) {
    static constexpr std::array Faces{"FaceKiss",     "FaceSatisfied", "FaceVerySatisfied",
                                      "FaceHeartEye", "FaceHappy",     "FaceLmao"};
    return type == EmojiType::Random ? random.Pick("Emoji", Faces) : Faces[static_cast<std::size_t>(type)];
}
