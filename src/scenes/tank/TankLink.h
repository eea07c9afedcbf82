#pragma once
#include "base/Ref.h"

namespace game {

class SceneHost;
class SceneTank;

/// The way from the service of a ground, wall background, dressing or room back to that of its tank.
class TankLink {
public:
    /// Null when the record leaves the tank.
    void SetTank(SceneTank* tank);
    /// Empty for a record that is in no tank.
    Ref<SceneTank> GetTank() const;

protected:
    ~TankLink() = default;
    /// Empty unless the record's tank is shown.
    Ref<SceneHost> GetHost() const;

private:
    WeakRef<SceneTank> tank_;
};

}
