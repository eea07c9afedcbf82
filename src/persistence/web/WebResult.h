#pragma once
#include "base/Errors.h"
#include "core/values/Timestamp.h"
#include <optional>

namespace game {

/// Why a request failed.
struct WebError : Error {
    static constexpr std::int32_t ClientErrorCode = -1;     ///< the game detected the error, not the service
    static constexpr std::int32_t SeveralItemsCode = -99;   ///< the response has several items instead of one

    /// `code` is the service's error code or one of the constants above.
    explicit WebError(const std::string& message, std::int32_t code = ClientErrorCode) : Error(message), code(code) {}
    ErrorKind Kind() const override { return ErrorKind::Network; }
    /// Returns, for example, "Web error 12: no room".
    std::string ToText() const { return "Web error " + std::to_string(code) + ": " + what(); }

    std::int32_t code;
};

/// The base of every request's result.
struct WebResult {
    static constexpr std::int64_t NoTime = -1;

    std::optional<WebError> error;

    bool HasError() const { return error.has_value(); }
    /// Converts seconds since 1970 to a time, clamped to the years 1 to 9999. Returns nullopt for NoTime.
    static std::optional<Timestamp> ToTime(std::int64_t seconds);
};

}
