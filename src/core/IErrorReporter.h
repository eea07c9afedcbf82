#pragma once
#include "base/Ref.h"
#include "core/ServiceContainer.h"
#include "engine/system/Debug.h"
#include <exception>
#include <type_traits>
#include <typeinfo>

namespace game {

/// Takes the errors that a boundary caught: each is reported once, by whoever answers for the failure.
class IErrorReporter : public virtual Shared {
public:
    /// Never throws.
    virtual void Report(const std::type_info& source, const std::exception_ptr& error) noexcept = 0;
};

/// Runs the body; an error that escapes it is reported once and goes no further.
template <class Body> void ReportErrors(const ServiceContainer& context, const std::type_info& source, Body&& body) noexcept {
    try {
        body();
    } catch (...) {
        auto error = std::current_exception();
        if (auto reporter = context.Find<IErrorReporter>()) reporter->Report(source, error);
        else engine::Debug::LogException(source, error);   // only while the services are being composed
    }
}

/// Runs the body; an error that escapes it is reported once and answered with the failure code.
template <class Sender, class Body, class Answer = std::invoke_result_t<Body>>
Answer Guarded(const Sender& sender, std::type_identity_t<Answer> failed, Body&& body) {
    try {
        return body();
    } catch (...) {
        sender.Context().template Resolve<IErrorReporter>().Report(typeid(sender), std::current_exception());
        return failed;
    }
}

}
