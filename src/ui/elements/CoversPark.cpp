/*
 * Registers the CoversPark marker, which has no fields, as content.
 */
#include "ui/elements/CoversPark.h"

#include "engine/content/ContentKind.h"

static const ContentKind<CoversPark> coversParkKind;
