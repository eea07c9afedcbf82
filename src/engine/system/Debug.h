#pragma once
#include <exception>
#include <string>
#include <typeinfo>

/// Writes to the current world's log. Thread-safe.
namespace engine::Debug {

void Log(const std::string& text);
void LogWarning(const std::string& text);
void LogError(const std::string& text);
/// Logs an error that names the type that caught the exception.
void LogException(const std::type_info& source, const std::exception_ptr& error) noexcept;

/// Returns whether the value is finite. If not, logs an error that begins with `receiver`, such as "A transform".
bool CheckFinite(double value, const char* receiver);

/// Runs the call. An exception is logged and not rethrown.
template <class Call> void Contain(const std::type_info& source, Call&& call) noexcept {
    try {
        call();
    } catch (...) {
        LogException(source, std::current_exception());
    }
}

}
