#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>

namespace game {

/// The category of an error, as shown to the user. The numbers are fixed.
enum class ErrorKind : std::uint8_t {
    None,
    NotFound,
    AccessDenied,
    InvalidPath,
    FileInUse,
    UnreadableData,
    Network,
    TimeOut,
    DiskFull,
    OutOfMemory,
    Programming,
    MainThreadRequired,
    Other
};

/// Base of every error that the game's own code throws.
struct Error : std::runtime_error {
    using std::runtime_error::runtime_error;
    virtual ErrorKind Kind() const { return ErrorKind::Other; }
};

/// A caller broke a contract. No user action should cause one.
struct ProgrammingError : Error {
    using Error::Error;
    ErrorKind Kind() const override { return ErrorKind::Programming; }
};
// clang-format off
struct NullReferenceError : ProgrammingError { using ProgrammingError::ProgrammingError; };
struct CastError : ProgrammingError { using ProgrammingError::ProgrammingError; };
struct IndexError : ProgrammingError { using ProgrammingError::ProgrammingError; };
struct ArgumentError : ProgrammingError { using ProgrammingError::ProgrammingError; };
struct ArgumentRangeError : ArgumentError { using ArgumentError::ArgumentError; };
struct DuplicateKeyError : ArgumentError { using ArgumentError::ArgumentError; };
struct KeyNotFoundError : ProgrammingError { using ProgrammingError::ProgrammingError; };
struct DivisionError : ProgrammingError { using ProgrammingError::ProgrammingError; };
struct InvalidOperationError : ProgrammingError { using ProgrammingError::ProgrammingError; };
// clang-format on

/// An expected failure with its message. Its cause, if any, is the nested exception.
struct ResultException : Error {
    explicit ResultException(const std::string& message, ErrorKind kind = ErrorKind::Other) : Error(message), kind_(kind) {}
    ErrorKind Kind() const override { return kind_; }

private:
    ErrorKind kind_;
};

/// Stored data is malformed or exceeds a limit.
struct DataFormatException : Error {
    explicit DataFormatException(const std::string& message = "The data is damaged.") : Error(message) {}
    ErrorKind Kind() const override { return ErrorKind::UnreadableData; }
};
struct EndOfDataError : DataFormatException {
    EndOfDataError() : DataFormatException("The data ends too early.") {}
};
struct UnsupportedVersionException : DataFormatException {
    UnsupportedVersionException() : DataFormatException("This was saved by a newer version of the game.") {}
};

/// The operation touches engine objects and was called on another thread.
struct MainThreadRequiredException : Error {
    explicit MainThreadRequiredException(const std::string& message = "This has to run on the main thread.") : Error(message) {}
    ErrorKind Kind() const override { return ErrorKind::MainThreadRequired; }
};

}
