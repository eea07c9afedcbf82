#pragma once
#include "engine/scene/GameObject.h"

namespace engine {

/// A pattern for scene objects: what `build` puts onto each new one wakes together, once all of it is there.
class Prefab : public Object {
public:
    using Build = std::function<void(GameObject&)>;
    const std::string name;

    Prefab(std::string name, Build build) : name(std::move(name)), build_(std::move(build)) {}

    Ref<GameObject> Instantiate(Transform* parent = nullptr) const {
        auto made = New<GameObject>(name, parent);
        made->SetActive(false);
        try {
            build_(*made);
        } catch (...) {
            Destroy(made);
            throw;
        }
        made->SetActive(true);
        return made;
    }

private:
    Build build_;
};

}
