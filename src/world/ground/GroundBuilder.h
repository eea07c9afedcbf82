#pragma once
#include "engine/assets/loading/AssetHandle.h"
#include "engine/physics/QueryTypes.h"
#include "world/dressing/StrewnPart.h"
#include "world/ground/GroundEntry.h"
#include "world/ground/GroundSurface.h"

namespace game {

class AppearanceEntry;
class GroundBrush;
class GroundMaps;
class WorldManager;

/// What a dive site tells its ground about itself.
struct GroundSite {
    engine::Bounds area;         ///< its volume, widened by the distance that a diver can see
    bool fineTextures = false;   ///< otherwise the textures are twice as large as in a tank
    bool plainShader = false;    ///< never tessellated
    Ref<AppearanceEntry> overlay = {};
};

/// The ground of a scene: a grid of heights that blends two materials. It is built once the textures of both have arrived.
class GroundBuilder : public StrewnPart {
public:
    /// The lowest height that the brushes leave.
    static constexpr float MinHeight = 0.5f;

    // Each factory calls `ready` once, when the ground is built or its loading has failed.
    // Without a material it throws `NullReferenceError`, and creates nothing.
    static Ref<GroundBuilder> CreateRandom(SceneHost& host, Ref<GroundMaterial> first, Ref<GroundMaterial> second,
                                           ScenePartReadyHandler ready);
    /// The same seed gives the same ground.
    static Ref<GroundBuilder> CreateSeeded(SceneHost& host, Ref<GroundMaterial> first, Ref<GroundMaterial> second, int seed,
                                           ScenePartReadyHandler ready);
    /// Restores a stored ground. A grid that doesn't fit the host, or a value that isn't finite, gives a random ground instead.
    static Ref<GroundBuilder> Create(SceneHost& host, GroundGrid cells, Ref<GroundMaterial> first, Ref<GroundMaterial> second,
                                     const engine::Vector4& textureOffset, ScenePartReadyHandler ready);
    /// A coarse ground without a skirt.
    static Ref<GroundBuilder> CreateForDiveSite(SceneHost& host, const GroundSite& site, const GroundEntry& entry, int seed,
                                                Ref<GroundMaterial> first, Ref<GroundMaterial> second, ScenePartReadyHandler ready);
    /// Returns a flat grid of the size that a tank's ground has.
    static GroundGrid GridFor(const SceneHost& host);
    static GroundGrid GridFor(const engine::Bounds& volume);

    /// For the factories.
    GroundBuilder(SceneHost& host, GroundGrid cells, const engine::Vector4& textureOffset, std::optional<GroundSite> site);
    ~GroundBuilder() override;

    // The shape.
    const GroundGrid& Cells() const { return cells_; }
    const engine::Vector4& TextureOffset() const { return textureOffset_; }
    /// The greatest height that the brushes leave.
    float MaxHeight() const { return maxHeight_; }
    /// Brings mesh, maps and collider up to date with the grid.
    void UpdateMesh();
    // These five change the whole grid. The bubbles and the anchors follow the new surface.
    void SetAllHeights(float height);
    void OffsetAllHeights(float delta);
    /// The textures keep their offset.
    void RegenerateSeeded(int seed);
    /// Hills between the two heights, which rise towards the back.
    void RegenerateRandom(float low, float high);
    void RegenerateFromProfile(const GroundEntry& entry);

    // Queries of the grid. They work before the ground is built; a place outside has the values of the nearest edge.
    /// The height of the ground in the world. `volume` is its host's.
    float SampleWorldHeight(float x, float z, const engine::Bounds& volume) const;
    /// The height as a fraction of the highest vertex's; 0 while there is no mesh, or when the ground has no height.
    float SampleHeight01(float x, float z) const;
    /// The fraction of the first material.
    float SampleBlend(float x, float z) const;

    // Rays.
    /// The ground's collider; empty while it is not built.
    Ref<engine::Collider> GetFirstItemIfReady() const { return built_ && !colliders_.empty() ? colliders_.front() : nullptr; }
    /// Casts at the collider, which is coarser than the mesh.
    std::optional<engine::RaycastHit> RaycastGround(const engine::Ray& ray) const;
    /// Casts at the top of the mesh, from either side.
    std::optional<GroundSurfaceHit> RaycastSurface(const engine::Ray& ray) const { return surface_.Raycast(ray); }

    // The look.
    const Ref<GroundMaterial>& FirstSource() const { return first_.material; }
    const Ref<GroundMaterial>& SecondSource() const { return second_.material; }
    /// Exchanges the materials; the ground counts as unbuilt until the new textures have arrived.
    /// For an empty reference the present material stays, and an error is logged.
    void SetSources(Ref<GroundMaterial> first, Ref<GroundMaterial> second);
    /// Chooses the shaders by the world's options, and gives them the textures.
    void ApplyMaterials();
    /// Sets what the cells' first coating looks like, now or once the ground is built. With an empty reference the look stays.
    void SetOverlay(Ref<AppearanceEntry> overlay);
    /// Covers the whole ground unevenly with two coatings, in the same way each time. One of them may be missing.
    void ApplyPattern(const Ref<AppearanceEntry>& pattern, float amount, const Ref<AppearanceEntry>& secondPattern, float secondAmount);
    /// Renders the ground from above, and publishes the maps to the shaders.
    void RenderGroundMaps();

    // The dressing. A request without candidates strews nothing.
    /// Casts up to 50 strokes around a point in the world: more in a larger circle, and with a higher coverage.
    void ScatterInCircle(const SeedingRequest& request, SeededRandom& random, const engine::Vector3& centre, float radius);
    /// Casts up to 250 strokes, most of them near the area's centre. `mirrored` exchanges left and right.
    void ScatterInArea(const SeedingRequest& request, const SeedingArea& area, SeededRandom& random, bool mirrored);
    /// Drops the anchors onto the present surface.
    void ReprojectScatter();
    void BuildScatterMeshes() override;

    // The brush.
    float BrushSize() const { return brushSize_; }
    /// Clamped to 2 to 20.
    void SetBrushSize(float size);
    /// Clamped to 0.1 to 1.
    void SetBrushHardness(float hardness);
    /// Allows `UpdatePointerMarker` to show the marker, with the radius and strength of the shell's brush, or hides it.
    void SetMarkerEnabled(bool enabled);
    /// Gives the marker the look of another brush. The ground's own strokes stay as they are.
    void SetMarkerLook(float radius, float strength);
    /// Moves the brush's marker to where the ray meets the ground, or hides it.
    void UpdatePointerMarker(const engine::Ray& ray, bool show);

    // One stroke of the brush where the ray meets the surface; a ray that misses changes nothing.
    // The heights that a stroke changes end between `MinHeight` and `MaxHeight`.
    /// A strength of 1 raises, -1 lowers.
    void RaiseAt(const engine::Ray& ray, float strength);
    void SmoothAt(const engine::Ray& ray);
    /// Raises what is high under the brush, and lowers what is low.
    void ExaggerateAt(const engine::Ray& ray);
    /// Paints the first material if the key names it, and otherwise the second.
    void PaintBlendAt(const engine::Ray& ray, std::string_view materialKey);
    /// A strength of 1 adds the first coating, -1 removes it.
    void PaintDetailAt(const engine::Ray& ray, float strength);

    /// Raises dust up to one unit beside the position, and returns where.
    engine::Vector3 EmitDustAt(engine::Vector3 position, float strength);

    void Release() override;
    void OnCollisionEnter(const engine::Collision& collision) override { EmitContactDust(collision); }
    void OnCollisionStay(const engine::Collision& collision) override { EmitContactDust(collision); }

private:
    /// One of the two materials, and the load of its textures.
    struct Source {
        Ref<GroundMaterial> material;
        engine::AssetHandle<GroundTextureSet> textures;
    };

    static Ref<GroundBuilder> Spawn(SceneHost& host, GroundGrid cells, const engine::Vector4& textureOffset, std::optional<GroundSite> site,
                                    Ref<GroundMaterial> first, Ref<GroundMaterial> second, ScenePartReadyHandler ready);
    void Load(Source& source, Ref<GroundMaterial> material);
    void OnTexturesLoaded(const engine::AssetHandle<GroundTextureSet>& handle);
    void BuildSurface(SceneHost& host);
    void RefreshTextures();
    void BuildTerrainCollider();
    GroundTiling Tiling() const;
    float Sample(float GroundCell::*value, float x, float z) const;
    void EmitContactDust(const engine::Collision& collision);

    /// Empty when the ray misses the surface.
    std::optional<GroundBrush> BrushAt(const engine::Ray& ray);
    void RegenerateHills(float low, float high, float slope);
    void OnHeightsChanged();
    void ScatterAlongRay(const engine::Ray& ray, const DressingStroke& stroke, std::vector<DressingAnchor>& anchors) override;
    void ShadeUnderPlants();

    void CreateMaterials();
    void ApplyOverlay();
    void ApplyBrush() { SetMarkerLook(brushSize_, brushHardness_); }
    void ShowMarker(bool show);
    engine::Material& SurfaceMaterial() const { return *materials_.at(0); }

    WeakRef<WorldManager> world_;
    const std::optional<GroundSite> site_;   ///< empty in a tank
    const engine::Bounds area_;
    const float maxHeight_;
    GroundGrid cells_;
    engine::Vector4 textureOffset_;
    GroundSurface surface_;

    Source first_;
    Source second_;
    Ref<AppearanceEntry> overlay_;   ///< what the cells' first coating looks like
    Ref<AppearanceEntry> secondOverlay_;
    Ref<engine::Material> depthMaterial_;
    std::unique_ptr<GroundMaps> maps_;

    float brushSize_ = 10;
    float brushHardness_ = 1;
    bool markerEnabled_ = false;
};

}
