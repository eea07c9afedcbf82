#pragma once
#include "core/SceneInstance.h"

namespace game {

/// Keeps one object for the whole run: the first to wake survives scene loads, and each later one is destroyed.
class UniquePersistentObject : public engine::Component {
public:
    /// Returns an empty reference if the scene has none.
    static Ref<UniquePersistentObject> Instance() { return SceneInstance<UniquePersistentObject>::Find(); }
    /// The next one to wake stays too.
    static void ClearInstance() { SceneInstance<UniquePersistentObject>::Forget(); }

    void Awake() override {
        if (SceneInstance<UniquePersistentObject>::Claim(*this)) GetGameObject().staysForNextScene = true;
    }
};

}
