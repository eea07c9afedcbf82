#pragma once
#include "api/ISavedState.h"
#include <array>

namespace game {

/// The bytes of every ISavedState, by its id. They are empty where nothing was saved.
struct SavedStates {
    /// The limit of one state's bytes, for writing and for reading.
    static constexpr std::int32_t MaxLength(SavedStateId id) { return id == SavedStateId::FieldRules ? 256 : 65536; }

    std::array<Bytes, SavedStateCount> bytes{};

    Bytes& operator[](SavedStateId id) { return bytes[std::size_t(id)]; }
    const Bytes& operator[](SavedStateId id) const { return bytes[std::size_t(id)]; }
    bool operator==(const SavedStates&) const = default;
};

}
