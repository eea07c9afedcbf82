#pragma once
#include "world/lights/LampObject.h"

namespace game {

class LightDefinition;

/// A round lamp: a puck over the water, held by two arms from the rim of the nearest wall.
class CircularFixtureObject : public LampObject {
public:
    static constexpr float Height = 2;

    /// Throws `CastError` for a host without a volume.
    static Ref<CircularFixtureObject> Create(SceneHost& host, Ref<LightDefinition> definition);

    const LightDefinition& GetDefinition() const { return *definition_; }
    /// The height of the puck's underside.
    float BaseHeight() const { return baseHeight_; }
    /// The mesh follows at its next refresh.
    void SetBaseHeight(float height) { baseHeight_ = height; }
    engine::Vector3 GetCentre() const;

    /// Has the mesh refreshed in the next frame.
    void MarkDirty() override { meshDirty_ = true; }
    void RebuildMesh();
    /// Tests the puck only.
    bool RayHit(const engine::Ray& ray) const override;
    bool RayHitSide(const engine::Ray& ray) const;
    void SetLightColour(std::optional<engine::Color> colour) override;

    void Update() override;

private:
    bool RayHitsDisc(const engine::Ray& ray, float height) const;

    Ref<LightDefinition> definition_;
    float baseHeight_ = 0;
    bool meshDirty_ = false;
};

}
