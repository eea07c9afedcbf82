#pragma once
#include "engine/physics/QueryTypes.h"
#include "engine/scene/GameObject.h"

namespace engine {

/// Sends the colliders in front of the camera on the same object a message for what the pointer and the left mouse button do to them.
/// A canvas under the pointer hides them.
class ColliderPointer : public Component {
public:
    static constexpr std::string_view Enter = "PointerEnter";
    static constexpr std::string_view Exit = "PointerExit";
    static constexpr std::string_view Press = "PointerPress";
    static constexpr std::string_view Release = "PointerRelease";   ///< to the pressed object, wherever the pointer is by then
    static constexpr std::string_view Click = "PointerClick";       ///< after a release over the pressed object

    QueryFilter filter;

    void Update() override;
    /// Ends hover and press.
    void OnDisable() override;

private:
    /// Returns the object of the nearest collider under the pointer, or null.
    GameObject* FindObject() const;
    void Hover(GameObject* object);

    WeakRef<GameObject> hovered_;
    WeakRef<GameObject> pressed_;
};

}
