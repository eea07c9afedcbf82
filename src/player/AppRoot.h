#pragma once
#include "core/ContextBehaviour.h"

namespace game {

/// The root of the scene: whatever stands below it finds its context here. The first who asks makes it compose the services.
class AppRoot final : public ContextBehaviour {
public:
    /// The container outlives the scene.
    explicit AppRoot(ServiceContainer& services) : services_(services) {}

protected:
    ServiceContainer* ResolveContext() const override;

private:
    ServiceContainer& services_;
};

}
