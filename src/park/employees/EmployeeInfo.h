#pragma once
#include "core/pool/PooledBehaviour.h"
#include "core/systems/BaseInfo.h"

class CharacterInfo;
class EmojiOwnerInfo;
class EmployeeTubeInfo;
class OutfitBuffInfluenceInfo;
class UnpackingInfo;

// One of the staff: an employee (a helper, a worker), the player's own character, the assistant.
class EmployeeInfo : public BaseInfo<EmployeeInfo> {
public:
    static constexpr double WaitingDelay = 0.7; // seconds from being called until it goes

    // Other parts of the same character.
    ::CharacterInfo* CharacterInfo = nullptr;
    ::EmojiOwnerInfo* EmojiOwnerInfo = nullptr;
    ::EmployeeTubeInfo* EmployeeTubeInfo = nullptr;
    ::UnpackingInfo* UnpackingInfo = nullptr;
    ::OutfitBuffInfluenceInfo* OutfitBuffInfluenceInfo = nullptr;

    bool Busy = false;                     // on its way to a spot, or at work there
    Reactive<bool> EmployeeLeaving{false}; // takes no new work
    bool IsAssistant = false;              // goes before everybody else
    bool CanShowDialogueBubble = true;

    void Construct();
    static constexpr auto Inject = &EmployeeInfo::Construct;
};

// Marks the template of an employee, under which employees are pooled.
class PooledEmployeeInfo : public PooledBehaviour {};
BOOST_DESCRIBE_STRUCT(PooledEmployeeInfo, (PooledBehaviour), ())

// Marks the player's own character.
class PlayerInfo : public BaseInfo<PlayerInfo> {
public:
    ::EmployeeInfo* EmployeeInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &PlayerInfo::Construct;
};
