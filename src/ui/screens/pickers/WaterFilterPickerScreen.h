#pragma once
#include "modules/filters/WaterFilter.h"
#include "ui/picking/ListPickerScreen.h"
#include "ui/screens/pickers/FilterSizeView.h"
#include <map>

namespace game {

/// The filters that can be bought. A click on a row only selects it: the player sets the size first, and then presses the row's button.
class WaterFilterPickerScreen final : public ListPickerScreen<WaterFilterLink, WaterFilter> {
public:
    static void Build(engine::GameObject& object);

private:
    /// Returns the size that the player has set, or else the one for the tank.
    WaterFilterSizeClass SizeOf(const WaterFilterLink& filter) const;
    void FillRow(PickerRowView& row, const Ref<WaterFilterLink>& filter);
    void Choose(const Ref<WaterFilterLink>& filter);

    std::map<const WaterFilterLink*, WaterFilterSizeClass> sizes_;   ///< those that the player has set
};

}
