#pragma once
#include "base/EnumName.h"
#include "core/texts/PlainText.h"

namespace game {

/// How a save ended. The numbers are fixed.
enum class SaveStatus : std::uint8_t {
    NotConverted,   ///< the value gave no item to store; the outcome holds the error
    Saved,
    Cancelled,           ///< by the user, in the file dialog
    NothingToWrite,      ///< no bytes came out
    OlderBackupFailed,   ///< copying the newer backup over the older one
    BackupFailed,        ///< copying the main file over the newer backup
    WriteFailed,
    AsyncWriteFailed
};

constexpr bool IsSuccess(SaveStatus status) { return status == SaveStatus::Saved || status == SaveStatus::Cancelled; }
constexpr bool IsCancelled(SaveStatus status) { return status == SaveStatus::Cancelled; }
inline Text ToText(SaveStatus status) { return TextFactory::FromPlainString(std::string(EnumName(status))); }

}
