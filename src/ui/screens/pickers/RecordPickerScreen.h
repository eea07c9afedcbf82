#pragma once
#include "ui/picking/ListPickerScreen.h"

namespace game {

/// The screen of most pickers in RecordPickers.h: a click on a row picks it.
template <class Listed> class RecordPickerScreen final : public ListPickerScreen<Listed> {
public:
    template <const auto& Picker> static void Build(engine::GameObject& object) {
        constexpr engine::Vector2 Size{640, 720};
        auto screen = object.AddComponent<RecordPickerScreen>();
        screen->AddParts(DialogPanel(object, {.width = Size.x, .height = Size.y}), *Picker.rows);
    }

    void Refresh() override {
        ListPickerScreen<Listed>::Refresh();
        if constexpr (std::same_as<Listed, ITank>) HideUselessFilter();
    }

private:
    /// Tanks are filtered by their water, which tells nothing apart if all have the same.
    void HideUselessFilter() {
        auto& tanks = this->list->Rows().AllItems();
        auto isLikeFirst = [&](auto& tank) { return tank->GetWaterType() == tanks[0]->GetWaterType(); };
        if (tanks.empty() || !std::ranges::all_of(tanks, isLikeFirst)) return;
        this->list->sorted->filters->SetGroups({});
        this->list->sorted->filters->changed();
    }
};

/// Returns the prefab of the picker's screen:
///
///     {ScreenId::RoomPicker, PickerPrefab<Pickers::Rooms>(), "Picker.Room", 24},
template <const auto& Picker> constexpr auto PickerPrefab() {
    using Listed = typename std::remove_cvref_t<decltype(Picker)>::Listed;
    return &RecordPickerScreen<Listed>::template Build<Picker>;
}

}
