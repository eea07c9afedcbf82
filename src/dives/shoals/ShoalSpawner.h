#pragma once
#include "dives/shoals/ShoalSettings.h"
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Mesh;
}

namespace game {

class ShoalMover;

/// The fish that all schools are made of.
struct ShoalTemplate {
    Ref<engine::Mesh> mesh;
    Ref<engine::Material> material;
    engine::Vector3 modelAxis = engine::Vector3::forward;   ///< where the nose points
    int layer = 9;
};

/// Makes and holds the schools of small fish that cross a dive site. A scene has one spawner.
class ShoalSpawner : public engine::Component {
public:
    explicit ShoalSpawner(ShoalTemplate fish);
    ~ShoalSpawner() override;
    /// Logs an error and returns an empty reference when the scene has none.
    static Ref<ShoalSpawner> Instance();

    /// Starts a school that crosses the region, also while the others are paused. A school that is higher than the region lowers it.
    void Spawn(const ShoalSettings& settings, engine::Bounds region, float margin);
    const std::vector<Ref<ShoalMover>>& Shoals() const { return shoals_; }
    void SetPaused(bool paused);
    /// Destroys all schools.
    void Clear();

private:
    const ShoalTemplate fish_;
    std::vector<Ref<ShoalMover>> shoals_;
};

}
