#pragma once
#include "records/catalogue/NameText.h"
#include "scenes/catalogue/entries/SceneEntry.h"
#include "ui/screens/inspectors/InspectorRows.h"

// What the facts of several inspectors say alike. Include it only in their source files.

namespace game::Inspectors {

/// The name and the picture of a record's catalogue entry. Null has neither.
template <class Subject, class Record> typename InspectorChoice<Subject>::Present PresentOf(const Ref<Record>& record) {
    if (!record) return {};
    auto pictured = dynamic_cast<const IPictured*>(&record->GetData());
    return {New<NameText<typename Record::Link>>(record->GetLink()), pictured ? pictured->GetPicture(record->GetChoice().index) : nullptr};
}

/// The inspectors of a tank's slots and lists have the tank as their subject.
inline Ref<ITank> FindTank(UiService& ui) { return ui.GetTank(); }

/// Returns what the controller has selected. Deselects it if it was removed from the tank by other means.
template <class Controller> auto FindSelected(UiService& ui, Controller& controller) {
    auto selected = controller.Selected().Value();
    if (selected && controller.IsExcluded(FindTank(ui).Get(), selected)) controller.ClearSelection();
    return controller.Selected().Value();
}

/// "Sell all", with what is not locked. Off while everything is.
template <class Set> Refusal RefusedWithoutUnlocked(const Set& set) {
    return RefusedIf(set.CountInScope(RecordScope::Unlocked) == 0, "Inspector.NothingToSell");
}

}
