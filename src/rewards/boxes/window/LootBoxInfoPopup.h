#pragma once
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "ui/base/Window.h"

class Label;
class LootBoxData;
class MPool;
class Panel;
class Templates;

// One kind of thing that a box can hold, with its chance.
class LootUIPreview : public PooledBehaviour {
public:
    Label* _probabilityLabel = nullptr;
};
BOOST_DESCRIBE_STRUCT(LootUIPreview, (PooledBehaviour), (_probabilityLabel))

// Tells what can be in a box.
class LootBoxInfoPopup : public Window {
public:
    using Super = Window;
    Ref<Label> _label;
    Ref<Panel> _head;            // in the colour of the box
    Ref<Object> _previewsParent; // lays them out
    float _rowWidth = 980;       // which they share

    bool Initialize(const LootBoxData& box); // false: there is something in it that can't be shown

    WindowType _windowType() const override { return {"LootBoxInfoPopup"}; }

private:
    void OnClosed() override;
    void SetColumns(int columns) const;
    void Clear();

    friend Container;
    struct Needs {
        MPool& mPool;
        Templates& templates;
    };
    Given<Needs> _needs;
    std::vector<LootUIPreview*> _previews;
};
BOOST_DESCRIBE_STRUCT(LootBoxInfoPopup, (), (_label, _head, _previewsParent, _rowWidth))
