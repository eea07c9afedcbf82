#pragma once
#include "engine/scene/GameObject.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
}

namespace game {

class DiveSiteSceneHost;

/// What is drawn around a dive site: the surface from below with its mirror, and the shell that marks the side walls.
class DiveEnclosure {
public:
    explicit DiveEnclosure(DiveSiteSceneHost& host);
    ~DiveEnclosure();

    /// The surface reaches as far beyond the walls as the diver sees.
    void BuildSurface(float height);
    void BuildShell();
    /// Shows the shell only within 50 of a side wall.
    void UpdateShell(const engine::Vector3& viewer);
    void Release();

    /// `GetSurface` and `GetShell` are empty until they are built.
    const Ref<engine::MeshRenderer>& GetSurface() const { return surface_; }
    const Ref<engine::MeshRenderer>& GetShell() const { return shell_; }

private:
    Ref<engine::MeshRenderer> AddPiece(const char* name, int layer, const Ref<engine::Mesh>& mesh, const char* shader);
    void AddMirror();

    DiveSiteSceneHost& host_;
    Ref<engine::MeshRenderer> surface_;
    Ref<engine::MeshRenderer> shell_;
    std::vector<Ref<engine::Object>> owned_;   ///< scene objects, meshes and materials
};

}
