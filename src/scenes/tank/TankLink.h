#pragma once
#include "base/Ref.h"

namespace game {

class SceneHost;
class TankContent;

/// The way from the service of a ground, wall background, dressing or room back to that of its tank.
class TankLink {
public:
    /// Null when the record leaves the tank.
    void SetTank(TankContent* tank);
    /// Empty for a record that is in no tank.
    Ref<TankContent> GetTank() const;

protected:
    ~TankLink() = default;
    /// Empty unless the record's tank is shown.
    Ref<SceneHost> GetHost() const;

private:
    WeakRef<TankContent> tank_;
};

}
