/*
 * Declares the content kinds of the two outfit infos and gives the preview its animator from the
 * objects below it.
 */
#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "outfits/worn/EmployeeOutfitInfo.h"
#include "outfits/worn/PreviewOutfitInfo.h"

static const ContentKind<EmployeeOutfitInfo> employeeOutfitInfoKind;
static const ContentKind<PreviewOutfitInfo> previewOutfitInfoKind;

void PreviewOutfitInfo::OnCreate() { Animator = Owner().FindBelow<::Animator>(); }
