#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "engine/scene/Component.h"
#include "world/lights/LampTemplates.h"

namespace game {

class LightDefinition;
class SceneHost;

struct BarFixtureMesh {
    Ref<engine::Mesh> mesh;
    engine::Bounds panelBox;
};

/// Assembles the meshes of lamps from templates that it stretches, turns and places. The stamps add up until `TakeMesh`.
class MeshStamper : public engine::Component {
public:
    /// The vertex colours of a lamp's glowing face, and of everything else.
    static constexpr engine::Color MarkedColour = engine::Color::white;
    static constexpr engine::Color UnmarkedColour = engine::Color::clear;

    MeshStamper();

    /// Each fixture makes its own copy.
    const engine::Material& FixtureMaterial() const { return *fixtureMaterial_; }
    const LampTemplates& Templates() const { return templates_; }

    /// Returns a new mesh: a rail on each side wall, two brackets on each rail, and a panel between them.
    BarFixtureMesh BuildBarFixtureMesh(const SceneHost& host);
    /// Returns the mesh of a round lamp whose underside lies at `baseHeight`: a puck, a rail on the lamp's wall, and two arms.
    /// Given a mesh that it returned earlier, it only moves that one's vertices.
    Ref<engine::Mesh> BuildCircularFixtureMesh(const SceneHost& host, const LightDefinition& lamp, float baseHeight,
                                               const Ref<engine::Mesh>& former = {});

    /// Unrotated, the rail runs along z.
    void StampRail(const engine::Quaternion& rotation, const engine::Vector3& position, float length, float width);
    /// Unrotated, the bracket points towards +x. It stands on a post if `postHeight` is above 0.5.
    void StampBracket(const engine::Quaternion& rotation, const engine::Vector3& position, float scale, float postHeight);
    /// `area` is the glowing face at the level `y`; its own y runs along z. A frame of half the tile width surrounds it.
    void StampPanel(const engine::Rect& area, float y, float height, float tileWidth);
    /// Returns a new mesh of everything stamped since the last call.
    Ref<engine::Mesh> TakeMesh();

private:
    /// `centre` is that of the underside. Must be the first stamp of its mesh.
    void StampPuck(const engine::Vector3& centre, float radius);
    void AddPuckVertex(const engine::Vector3& position, const engine::Vector3& normal, const engine::Color& colour);
    /// The first `markedCount` vertices get `MarkedColour`.
    void Stamp(const MeshTemplate& piece, const engine::Vector3& position, const engine::Quaternion& rotation, const engine::Vector3& scale,
               std::size_t markedCount = 0);

    const LampTemplates templates_ = LampTemplates::Create();
    const Ref<engine::Material> fixtureMaterial_;
    MeshTemplate stamped_;
    std::vector<engine::Color> colours_;
};

}
