/*
 * Makes the used tubes an employee carries a kind of content.
 */
#include "park/characters/EmployeeTubeInfo.h"

#include "engine/content/ContentKind.h"

static const ContentKind<EmployeeTubeInfo> employeeTubeInfoKind;
