#pragma once
#include "engine/scene/GameObject.h"

namespace engine {

/// A template for scene objects. The components that `build` adds wake together, after it has returned.
class Prefab : public Object {
public:
    using Build = std::function<void(GameObject&)>;
    const std::string name;

    Prefab(std::string name, Build build) : name(std::move(name)), build_(std::move(build)) {}

    /// Returns a new copy, as a root object or below the parent. If `build` throws, no copy is left.
    Ref<GameObject> Instantiate(Transform* parent = nullptr) const {
        auto instance = InstantiateInactive(parent);
        instance->SetActive(true);
        return instance;
    }

    /// The copy's components wake only when the caller activates it, so they can be given their context first.
    Ref<GameObject> InstantiateInactive(Transform* parent = nullptr) const {
        auto instance = New<GameObject>(name, parent);
        instance->SetActive(false);
        try {
            build_(*instance);
        } catch (...) {
            Destroy(instance);
            throw;
        }
        return instance;
    }

private:
    Build build_;
};

}
