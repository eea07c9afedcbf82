#pragma once
#include "base/Ref.h"

namespace game {

class ServiceContainer;

/// Stands where the program's services can be reached.
class IContextHolder : public virtual Shared {
public:
    /// Null as long as it has found none.
    virtual ServiceContainer* FindContext() const = 0;
    /// Throws when it has none.
    ServiceContainer& Context() const {
        if (auto context = FindContext()) return *context;
        throw NullReferenceError("There is no context to find services in.");
    }
};

}
