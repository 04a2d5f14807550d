/*
 * Makes one content kind for the investor and one for his standing point.
 */
#include "monetisation/investor/InvestorInfo.h"

#include "engine/content/ContentKind.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<InvestorInfo> investorInfoKind;
static const ContentKind<InvestorLevelInfo> investorLevelInfoKind;
