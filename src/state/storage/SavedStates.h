#pragma once
#include "api/ISavedState.h"
#include <array>

namespace game {

/// The bytes of every ISavedState, by its id. They are empty where nothing was saved.
struct SavedStates {
    std::array<Bytes, SavedStateCount> bytes{};

    Bytes& operator[](SavedStateId id) { return bytes[std::size_t(id)]; }
    const Bytes& operator[](SavedStateId id) const { return bytes[std::size_t(id)]; }
    bool operator==(const SavedStates&) const = default;
};

}
