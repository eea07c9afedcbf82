#pragma once
#include "modules/filters/WaterFilterKinds.h"
#include "ui/views/TabBar.h"

namespace game {

/// What a row adds for a filter: the size in which the player takes it, and the button that chooses it.
class FilterSizeView final : public ContextBehaviour {
public:
    // Parts of the prefab
    Ref<TabBar> sizes;
    Ref<TextLabel> limit;   ///< the largest tank that the size is made for
    Ref<TextButton> chooseButton;

    /// Called when the player takes another size.
    std::function<void(WaterFilterSizeClass size)> sized;
    std::function<void()> chosen;

    static Ref<FilterSizeView> AddTo(const Box& row);
    void Show(WaterFilterSizeClass size);

private:
    void OnChoose();
    bool hasCaptions_ = false;
};

}
