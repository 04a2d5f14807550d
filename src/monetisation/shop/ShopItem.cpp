#include "monetisation/shop/ShopItem.h"

#include "engine/content/ContentKind.h"

static const ContentKind<ShopItem> shopItemKind;
