#pragma once
#include <cstdint>

namespace game {

/// How a save ended. The numeric values must not change.
enum class SaveStatus : std::uint8_t {
    NotConverted,   ///< the value could not be converted to an item; the outcome holds the error
    Saved,
    Cancelled,           ///< by the user, in the file dialog
    NothingToWrite,      ///< serialization failed or produced no bytes
    OlderBackupFailed,   ///< the older backup could not be replaced
    BackupFailed,        ///< the newer backup could not be replaced
    WriteFailed,
    AsyncWriteFailed
};

constexpr bool IsSuccess(SaveStatus status) { return status == SaveStatus::Saved || status == SaveStatus::Cancelled; }
constexpr bool IsCancelled(SaveStatus status) { return status == SaveStatus::Cancelled; }

}
