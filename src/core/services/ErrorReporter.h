/*
 * Serves both error interfaces with one object: Report forwards to LogException, which passes the
 * source and the exception to the engine's debug log.
 */
#pragma once
#include "core/IErrorReporter.h"
#include "core/services/ILogService.h"
#include "engine/system/Debug.h"

namespace game {

/// Writes reported errors to the engine's log.
class ErrorReporter final : public IErrorReporter, public ILogService {
public:
    void Report(const std::type_info& source, const std::exception_ptr& error) noexcept override { LogException(source, error); }
    void LogException(const std::type_info& source, const std::exception_ptr& error) noexcept override {
        engine::Debug::LogException(source, error);
    }
};

}
