#pragma once
#include <cstdint>

namespace game {

/// How a load ended. The numeric values must not change.
enum class LoadStatus : std::uint8_t {
    ReadFailed,   ///< the outcome holds the error
    Loaded,
    LoadedFromBackup,
    LoadedFromOlderBackup,
    Cancelled,       ///< by the user, in the file dialog
    NothingStored,   ///< no file, or an empty one
    Undecodable,     ///< the bytes were read but could not be deserialized
    NotAllowed       ///< refused by the game
};

constexpr bool IsSuccess(LoadStatus status) { return status >= LoadStatus::Loaded && status <= LoadStatus::Cancelled; }
constexpr bool IsCancelled(LoadStatus status) { return status == LoadStatus::Cancelled; }

}
