#pragma once
#include "base/Ref.h"

namespace game {

class SceneHost;

/// A dive site that can be shown. `WorldManager::ShowDiveSite` takes it.
class IDiveSiteSource : public virtual Shared {
public:
    /// Returns a new host that has begun to build. Called behind the loading screen.
    virtual Ref<SceneHost> CreateHost() = 0;
};

}
