#pragma once
#include "base/Errors.h"
#include "core/values/Timestamp.h"
#include <optional>

namespace game {

/// Why a request failed.
struct WebError : Error {
    static constexpr std::int32_t OwnCode = -1;             ///< found out on this side
    static constexpr std::int32_t SeveralItemsCode = -99;   ///< where one was asked for

    /// The code is the service's own, apart from those above.
    explicit WebError(const std::string& message, std::int32_t code = OwnCode) : Error(message), code(code) {}
    ErrorKind Kind() const override { return ErrorKind::Network; }
    /// "Web error 12: no room"
    std::string ToText() const { return "Web error " + std::to_string(code) + ": " + what(); }

    std::int32_t code;
};

/// What every answer has.
struct WebResult {
    static constexpr std::int64_t NoTime = -1;

    std::optional<WebError> error;

    bool HasError() const { return error.has_value(); }
    /// The time so many seconds after the start of 1970, kept to the years 1 to 9999; nothing for NoTime.
    static std::optional<Timestamp> ToTime(std::int64_t seconds);
};

}
