#pragma once
#include "core/IErrorReporter.h"
#include <atomic>

namespace game {

/// Counts what is reported, from any thread.
struct CountedErrors final : IErrorReporter {
    void Report(const std::type_info&, const std::exception_ptr&) noexcept override { ++reports; }
    std::atomic<int> reports = 0;
};

}
