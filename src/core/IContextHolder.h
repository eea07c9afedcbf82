#pragma once
#include "base/Ref.h"

namespace game {

class ServiceContainer;

/// An object that can provide the service container.
class IContextHolder : public virtual Shared {
public:
    /// Returns null while no container has been found.
    virtual ServiceContainer* FindContext() const = 0;
    /// Throws NullReferenceError when there is no container.
    ServiceContainer& Context() const {
        if (auto context = FindContext()) return *context;
        throw NullReferenceError("There is no context to find services in.");
    }
};

}
