#pragma once
#include "engine/math/Shapes.h"
#include "world/lights/FixtureObject.h"

namespace game {

/// The default light: a flat panel across the top of a tank that has no lamps of its own.
class BarFixtureObject : public FixtureObject {
public:
    static Ref<BarFixtureObject> Create(SceneHost& host);

    /// Replaces the collider around the panel.
    void RebuildBoxCollider();
    /// While on, it is drawn after the water's surface.
    void SetTransparent(bool on);
    bool IsActive() const { return GetGameObject().IsActiveSelf(); }
    void SetActive(bool on) { GetGameObject().SetActive(on); }

private:
    engine::Bounds box_;
};

}
