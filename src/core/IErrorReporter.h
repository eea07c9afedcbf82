#pragma once
#include "base/Ref.h"
#include "core/ServiceContainer.h"
#include "engine/system/Debug.h"
#include <exception>
#include <type_traits>
#include <typeinfo>

namespace game {

/// Receives the exceptions caught at boundaries. Each is reported once, by the code that handles the failure.
class IErrorReporter : public virtual Shared {
public:
    /// Never throws.
    virtual void Report(const std::type_info& source, const std::exception_ptr& error) noexcept = 0;
};

/// Runs the body. An exception from it is reported and not rethrown.
template <class Body> void ReportErrors(const ServiceContainer& context, const std::type_info& source, Body&& body) noexcept {
    try {
        body();
    } catch (...) {
        auto error = std::current_exception();
        if (auto reporter = context.Find<IErrorReporter>()) reporter->Report(source, error);
        else engine::Debug::LogException(source, error);   // only while the services are being composed
    }
}

/// Returns the body's result. When the body throws, reports the exception and returns `failed`.
template <class Sender, class Body, class ReturnType = std::invoke_result_t<Body>>
ReturnType Guarded(const Sender& sender, std::type_identity_t<ReturnType> failed, Body&& body) {
    try {
        return body();
    } catch (...) {
        sender.Context().template Resolve<IErrorReporter>().Report(typeid(sender), std::current_exception());
        return failed;
    }
}

}
