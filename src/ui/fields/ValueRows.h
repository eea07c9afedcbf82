#pragma once
#include "base/Errors.h"
#include "ui/fields/EditedValue.h"
#include "ui/fields/ValueHost.h"

// For the tables behind `HostOf`.

namespace game {

enum class WaterRecipeKind : std::int32_t;

template <class... Owners> struct EditedValueRow {
    EditedValue value;
    ValueRow<Owners...> row;
};

/// Returns the row for an editor with a button that writes the value. It may have a hint of its own.
template <class... Owners> constexpr ValueRow<Owners...> Staged(ValueRow<Owners...> row, std::string_view hintKey = {}) {
    if (!hintKey.empty()) row.hintKey = hintKey;
    row.timing = ValueTiming::OnApply;
    return row;
}

template <class Row, std::size_t Count> const auto& FindValueRow(const Row (&rows)[Count], EditedValue value) {
    auto found = std::ranges::find(rows, value, &Row::value);
    if (found == std::end(rows)) throw ArgumentError("The object has no value " + std::to_string(int(value)) + ".");
    return found->row;
}

template <std::size_t Count, class... Owners>
Ref<IValueHost> HostFrom(const EditedValueRow<Owners...> (&rows)[Count], EditedValue value, ServiceContainer& context,
                         const Ref<Owners>&... owners) {
    auto& row = FindValueRow(rows, value);
    if (!(owners && ...)) return {};
    return New<ValueHost<Owners...>>(context, row, owners...);
}

/// Returns the caption for the salinity of new water.
Text SalinityCaption(WaterRecipeKind kind, double salinity, ServiceContainer& context);

}
