/*
 * Registers EmptyWindow as a kind of content through a static object.
 */
#include "ui/base/EmptyWindow.h"

#include "engine/content/ContentKind.h"

static const ContentKind<EmptyWindow> emptyWindowKind;
