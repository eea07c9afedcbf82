#pragma once
#include "core/texts/PlainText.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/widgets/Selectable.h"
#include "ui/kit/Palette.h"
#include "ui/panels/PanelView.h"
#include <vector>

namespace game {

/// A panel that can leave its place for another one, and hold items there. Its background shows whether it is docked and holds any:
///
///     panel->DockTo(column);
///     panel->OnItemAttached(item);
///     panel->ResetPlacement();     // back where it came from, without items
class DockingPanelView : public PanelView {
public:
    // What the prefab fills. Each reference may be empty.
    Ref<engine::Graphic> background;
    ColorKey filledColor = ColorKey::Accent;   ///< of the docked panel with items
    ColorKey emptyColor = ColorKey::Surface;   ///< of the docked panel without items
    Ref<engine::Component> companion;          ///< a behaviour of the panel at home: enabled when it returns there
    Ref<engine::Selectable> interactive;       ///< empty: the one on the panel's object
    bool isTracked = true;                     ///< the `PanelTracker` knows of the panel while it is shown
    std::function<void()> onReset;             ///< called before the panel returns home, when it holds no more items

    /// The panel keeps its position relative to the parent. The first call remembers where it came from.
    void DockTo(engine::Transform& parent);
    /// An item that is attached already counts once, an empty one not at all.
    void OnItemAttached(const Ref<Shared>& item);
    void OnItemDetached(const Ref<Shared>& item);
    int CountItems() const { return int(items_.size()); }
    void ResetPlacement();

    /// The empty text: what lies in the panel speaks for itself.
    static Text GetTitle() { return PlainText::Empty(); }
    /// Whether the panel's widget reacts to the pointer.
    void SetInteractive(bool isInteractive);

protected:
    void OnShown() override;
    void OnHidden() override;

private:
    struct Home {
        WeakRef<engine::Transform> parent;
        int siblingIndex = 0;
        engine::Vector3 localPosition;
    };
    void UpdatePlacement();

    bool isDocked_ = false;
    std::vector<Ref<Shared>> items_;
    std::optional<Home> home_;
    std::optional<engine::Color> homeColor_;
};

}
