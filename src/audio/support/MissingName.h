#pragma once
#include "base/Ref.h"
#include "engine/system/LogBook.h"
#include <string_view>
#include <vector>

namespace game {

/// How a look-up reports a name that it doesn't find.
struct MissingName {
    std::string_view thing;   ///< empty: nothing is reported
    engine::LogKind kind = engine::LogKind::Error;
    bool obeysLoggingDisabled = false;

    /// Logs `There is no <thing> named "<name>".`
    void Report(std::string_view name) const;
    /// Returns `found`, after reporting the name if it is empty.
    template <class Pointer> Pointer Check(Pointer found, std::string_view name) const {
        if (!found) Report(name);
        return found;
    }
};

namespace IfMissing {
// clang-format off
inline constexpr MissingName Silent        {};
inline constexpr MissingName GroupError    {.thing = "sound group"};
inline constexpr MissingName GroupWarning  {.thing = "sound group", .kind = engine::LogKind::Warning};
inline constexpr MissingName BusError      {.thing = "bus"};
inline constexpr MissingName BusWarning    {.thing = "bus",         .kind = engine::LogKind::Warning, .obeysLoggingDisabled = true};
inline constexpr MissingName BusMessage    {.thing = "bus",         .kind = engine::LogKind::Info};
inline constexpr MissingName PlaylistError {.thing = "playlist"};
inline constexpr MissingName PlayerError   {.thing = "playlist player"};
inline constexpr MissingName EventError    {.thing = "custom event"};
// clang-format on
}

/// Returns the first item whose `name` is exactly this one. Otherwise reports the name and returns an empty reference.
template <class T> Ref<T> FindByName(const std::vector<Ref<T>>& items, std::string_view name, const MissingName& ifMissing) {
    for (auto& item : items)
        if (item->name == name) return item;
    ifMissing.Report(name);
    return {};
}

}
