#pragma once
#include "base/Ref.h"

namespace game {

class SceneHost;
class SceneTank;

/// Base of the services that need their tank's service.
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
