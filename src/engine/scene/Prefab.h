#pragma once
#include "engine/scene/GameObject.h"

namespace engine {

/// A template for scene objects. The components that `build` adds wake together, after it has returned.
class Prefab : public Object {
public:
    using Build = std::function<void(GameObject&)>;
    const std::string name;

    Prefab(std::string name, Build build) : name(std::move(name)), build_(std::move(build)) {}

    Ref<GameObject> Instantiate(Transform* parent = nullptr) const {
        auto instance = New<GameObject>(name, parent);
        instance->SetActive(false);
        try {
            build_(*instance);
        } catch (...) {
            Destroy(instance);
            throw;
        }
        instance->SetActive(true);
        return instance;
    }

private:
    Build build_;
};

}
