/*
 * Sets the words of the trouble window from the term its caller passes.
 */
#include "settings/cloud/CloudTroublePopup.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"

static const ContentKind<CloudTroublePopup> cloudTroublePopupKind;

void CloudTroublePopup::Say(const std::string& term) { _words->SetTerm(term); }
