/*
 * Holds the ContentKind object of EmployeeTubeInfo for the whole run.
 */
#include "park/tubes/EmployeeTubeInfo.h"

#include "engine/content/ContentKind.h"

static const ContentKind<EmployeeTubeInfo> employeeTubeInfoKind;
