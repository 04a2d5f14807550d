#pragma once
#include <boost/describe/class.hpp>
#include <boost/describe/enum_to_string.hpp>
#include <vector>

#include "core/audio/AudioEvent.h"
#include "core/audio/VibroEvent.h"
#include "engine/sound/SoundClip.h"
#include "platform/haptics/Haptics.h"

class Templates;

struct SoundSettings {
    AudioEvent type = AudioEvent::ClickUI;
    std::vector<SoundClip> clip;
    float volume = 1;                   // 0 to 1
    bool playAllSimultaneously = false; // or one of them by chance
};
BOOST_DESCRIBE_STRUCT(SoundSettings, (), (type, clip, volume, playAllSimultaneously))

struct VibroSettings {
    VibroEvent type = VibroEvent::Tap;
    HapticPreset impact = HapticPreset::None;
};
BOOST_DESCRIBE_STRUCT(VibroSettings, (), (type, impact))

// What the game sounds and feels like, from assets/config/Audio.json.
struct AudioConfig {
    SoundClip music, musicMeta, musicEvent; // of the park, the city and the candy event
    std::vector<SoundSettings> sounds;
    std::vector<VibroSettings> vibro;

    void Construct(Templates& templates);
    static constexpr auto Inject = &AudioConfig::Construct;
};
BOOST_DESCRIBE_STRUCT(AudioConfig, (), (music, musicMeta, musicEvent, sounds, vibro))

// The name of a term, for the log.
template <class Term>
const char* NameOfTerm(Term term) {
    return boost::describe::enum_to_string(term, "?");
}
