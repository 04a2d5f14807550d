#include "engine/content/EngineKinds.h"
#include "engine/content/Templates.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Backdrop.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Mask.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spotlight.h"
#include "engine/widgets/TextField.h"
#include "engine/widgets/drawing/WidgetArt.h"
#include "engine/world/Application.h"
#include "engine/world/Screen.h"

void AddWidgetKinds(Kinds& kinds) {
    kinds.Kind<Rect>();
    kinds.Kind<Canvas>();
    kinds.Kind<CanvasGroup>();
    kinds.Kind<Mask>();
    kinds.Kind<Panel>();
    kinds.Kind<Image>();
    kinds.Kind<Backdrop>();
    kinds.Kind<Label>();
    kinds.Kind<Spotlight>();
    kinds.Kind<Button>();
    kinds.Kind<ScrollView>();
    kinds.Kind<TextField>();
    kinds.Kind<Row>();
    kinds.Kind<Column>();
    kinds.Kind<Grid>();
}
