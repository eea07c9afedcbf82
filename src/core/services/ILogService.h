#pragma once
#include "base/Ref.h"
#include <exception>
#include <typeinfo>

namespace game {

/// The engine's log for those who only want an error written down.
class ILogService : public virtual Shared {
public:
    /// Names the type that caught the error.
    virtual void LogException(const std::type_info& source, const std::exception_ptr& error) noexcept = 0;
};

}
