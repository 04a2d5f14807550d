/*
 * Finds, for an employee and for the player's mark, the other parts of the same character and
 * keeps plain pointers to them, so that rules needn't search each time.
 */
#include "park/employees/EmployeeInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/EmployeeTubeInfo.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/speech/EmojiOwnerInfo.h"

static const ContentKind<EmployeeInfo> employeeInfoKind;
static const ContentKind<PooledEmployeeInfo> pooledEmployeeInfoKind;
static const ContentKind<PlayerInfo> playerInfoKind;

void EmployeeInfo::Construct() {
    // The leading :: names the class, because the field of the same name hides it here.
    CharacterInfo = Owner().Find<::CharacterInfo>();
    EmojiOwnerInfo = Owner().Find<::EmojiOwnerInfo>();
    EmployeeTubeInfo = Owner().Find<::EmployeeTubeInfo>();
    UnpackingInfo = Owner().Find<::UnpackingInfo>();
    OutfitBuffInfluenceInfo = Owner().Find<::OutfitBuffInfluenceInfo>();
    // Find gives null for a part that isn't there, which is all this test needs; the pointers
    // above can be null likewise.
    IsAssistant = Owner().Find<AssistantInfo>() != nullptr;
}

void PlayerInfo::Construct() { EmployeeInfo = Owner().Find<::EmployeeInfo>(); }
