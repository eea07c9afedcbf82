#pragma once
#include "engine/scene/GameObject.h"
#include "engine/ui/canvas/Graphic.h"

namespace engine {

/// Changes the mesh of the graphic on the same object, each time that the graphic has filled it. Several effects work in the order of the components.
class MeshEffect : public Component {
public:
    virtual void ModifyMesh(UiMesh& mesh) = 0;

    void OnEnable() override { SetGraphicDirty(); }
    void OnDisable() override { SetGraphicDirty(); }

protected:
    /// The effect's look has changed.
    void SetGraphicDirty() const {
        if (auto graphic = GetGameObject().GetComponent<Graphic>()) graphic->SetDirty();
    }
};

}
