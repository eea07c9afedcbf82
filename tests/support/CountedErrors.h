/*
 * Drops the type and the exception, so a test can check only how many errors arrived.
 */
#pragma once
#include "core/IErrorReporter.h"
#include <atomic>

namespace game {

/// Counts the reported errors. Thread-safe.
struct CountedErrors final : IErrorReporter {
    void Report(const std::type_info&, const std::exception_ptr&) noexcept override { ++reports; }
    std::atomic<int> reports = 0;
};

}
