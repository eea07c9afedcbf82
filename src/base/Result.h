#pragma once
#include "base/Errors.h"
#include <cstdint>
#include <exception>
#include <optional>
#include <string>
#include <utility>

namespace game {

/// Returns the error's message, or an empty string for a null pointer.
std::string MessageOf(const std::exception_ptr& error);
/// Returns the nested exception, or null when there is none.
std::exception_ptr CauseOf(const std::exception_ptr& error);
/// Returns the error's kind. For `Other` it continues with the nested exceptions.
ErrorKind KindOf(std::exception_ptr error);

/// The result of an operation that returns no value: success (status 1), or an error with a status that identifies its source.
class [[nodiscard]] Outcome {
public:
    static constexpr std::uint8_t SuccessStatus = 1;

    Outcome() = default;
    /// Without an error the status is always that of success.
    Outcome(std::exception_ptr error, std::uint8_t status) : error_(std::move(error)), status_(error_ ? status : SuccessStatus) {}

    static Outcome Success() { return {}; }
    /// An empty message means success.
    static Outcome FromMessage(const std::string& message, std::uint8_t status) {
        return message.empty() ? Outcome() : Outcome(std::make_exception_ptr(ResultException(message)), status);
    }
    template <class E> static Outcome Failure(const E& error, std::uint8_t status) { return {std::make_exception_ptr(error), status}; }
    /// Wraps the current exception. Call it inside a catch clause.
    static Outcome Caught(std::uint8_t status) { return {std::current_exception(), status}; }

    bool Succeeded() const { return !error_; }
    explicit operator bool() const { return Succeeded(); }
    std::uint8_t Status() const { return status_; }
    const std::exception_ptr& Exception() const { return error_; }
    /// Returns the error's message, or an empty string after success.
    std::string Message() const { return MessageOf(error_); }
    ErrorKind Kind() const { return KindOf(error_); }
    bool IsMainThreadRefusal() const { return Kind() == ErrorKind::MainThreadRequired; }
    /// Rethrows the error, if there is one.
    void ThrowIfFailed() const {
        if (error_) std::rethrow_exception(error_);
    }

private:
    std::exception_ptr error_;
    std::uint8_t status_ = SuccessStatus;
};

/// A value, or the outcome that says why there is none.
template <class T> class [[nodiscard]] Result {
public:
    Result(T value) : value_(std::move(value)) {}
    Result(Outcome failure) : outcome_(std::move(failure)) {}

    bool HasValue() const { return value_.has_value(); }
    explicit operator bool() const { return HasValue(); }
    const Outcome& GetOutcome() const { return outcome_; }
    /// Throws the outcome's error when there is no value.
    const T& Value() const& {
        RequireValue();
        return *value_;
    }
    /// Returns by value, since a reference into a temporary result would dangle.
    T Value() && {
        RequireValue();
        return std::move(*value_);
    }
    T ValueOr(T other) const { return value_ ? *value_ : std::move(other); }

private:
    void RequireValue() const {
        if (value_) return;
        outcome_.ThrowIfFailed();
        throw NullReferenceError("A result without a value was used.");
    }
    std::optional<T> value_;
    Outcome outcome_;
};

/// An operation's status code, such as a load status, together with its value or failure.
template <class Code, class T> struct [[nodiscard]] CodedResult {
    Code code{};
    std::optional<T> value{};
    Outcome outcome{};
};

/// Runs the body and turns whatever it throws into a failed outcome with this status.
template <class Body> Outcome Attempt(std::uint8_t failureStatus, Body&& body) {
    try {
        body();
        return {};
    } catch (...) {
        return Outcome::Caught(failureStatus);
    }
}
template <class Body> auto AttemptValue(std::uint8_t failureStatus, Body&& body) -> Result<decltype(body())> {
    try {
        return body();
    } catch (...) {
        return Outcome::Caught(failureStatus);
    }
}

}
