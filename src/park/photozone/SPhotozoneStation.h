#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "core/systems/BaseSystem.h"
#include "park/characters/CharacterAnimator.h"

class ParticleSystem;
class Random;
class StationInfo;

// A spot where an employee takes a photo of the visitor.
class PhotozoneStationInfo : public BaseInfo<PhotozoneStationInfo> {
public:
    Ref<ParticleSystem> Flashlight;
    PhotozoneType Type = PhotozoneType::Mermaid; // the pose

    ::StationInfo* StationInfo = nullptr;
    std::optional<CancelSource> Flashing; // while a photo is being taken

    void Construct();
    static constexpr auto Inject = &PhotozoneStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(PhotozoneStationInfo, (), (Flashlight, Type))

// Has visitors pose, and flashes about once a second.
class SPhotozoneStation : public BaseSystem<PhotozoneStationInfo> {
private:
    void OnInfoRegistered(PhotozoneStationInfo& info) override;
    Task<> Flash(PhotozoneStationInfo* info);

    friend Container;
    struct Needs {
        Random& random;
    };
    Given<Needs> _needs;
};
