#pragma once
#include "base/Ref.h"
#include <exception>
#include <typeinfo>

namespace game {

/// Writes exceptions to the engine's log.
class ILogService : public virtual Shared {
public:
    /// `source` is the type that caught the exception.
    virtual void LogException(const std::type_info& source, const std::exception_ptr& error) noexcept = 0;
};

}
