#pragma once
#include "engine/math/Color.h"
#include "world/ScenePart.h"

namespace game {

/// Base of the lamps that are seen over a tank: a housing with a glowing face, in a copy of the mesh stamper's material.
class FixtureObject : public ScenePart {
public:
    /// Also creates the material. The subclass supplies the mesh.
    void Initialize(SceneHost& host, PartMotion motion) override;

    /// The colour of the glowing face; may be brighter than white.
    void SetColour(const engine::Color& colour);
    /// Shows the housing as selected.
    void SetMarked(bool marked);
    /// Chooses the surroundings that the housing reflects.
    void SetTextureSet(bool night);
};

}
