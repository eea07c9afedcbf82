#pragma once
#include <exception>
#include <string>
#include <typeinfo>

/// The log, as everybody writes to it. Any thread may.
namespace engine::Debug {

void Log(const std::string& text);
void LogWarning(const std::string& text);
void LogError(const std::string& text);
/// An error entry that names the type that caught the exception.
void LogException(const std::type_info& source, const std::exception_ptr& error) noexcept;

/// Runs the call. What it throws goes into the log and no further.
template <class Call> void Contain(const std::type_info& source, Call&& call) noexcept {
    try {
        call();
    } catch (...) {
        LogException(source, std::current_exception());
    }
}

}
