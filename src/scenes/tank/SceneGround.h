#pragma once
#include "modules/ground/GroundModule.h"
#include "records/DefinitionBehaviour.h"
#include "scenes/tank/TankLink.h"
#include "scenes/tank/states/RecordStates.h"
#include "scenes/tank/states/StateSlot.h"
#include "world/ScenePart.h"

namespace game {

class GroundBuilder;
class GroundMaterial;

/// The service of a ground: its shape, paint and dressing, and the tools that change them while its tank is shown.
class SceneGround final : public DefinitionBehaviour<GroundModule>, public TankLink {
public:
    explicit SceneGround(const ServiceSetup<GroundModule>& setup);
    ~SceneGround() override;
    /// Throws `std::bad_cast` for a ground of another catalogue.
    static SceneGround& Of(const Ground& ground);

    /// Includes what has been done to the ground in the scene.
    const GroundState& State() const;
    /// Sets what the next `Show` builds.
    void SetState(GroundState state) { state_.value = std::move(state); }

    // In the scene
    /// Creates the stored ground, or a random one. A material that the scene lacks is logged, and replaced by its first.
    Ref<GroundBuilder> Show(SceneHost& host, ScenePartReadyHandler ready);
    /// Takes the place of another ground. The shape and the dressing stay, unless the tank is not shown and this one has its own.
    void TakeOver(SceneGround& old);
    /// Releases the ground. Called while its host is being destroyed.
    void Detach();

    // IGroundService
    /// A ground passes the filters that all its materials pass.
    bool Test(ItemKind kind) const override;
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Accepted; }
    Bytes ExportState() const override;
    void RestoreState(const Bytes& state, std::uint16_t version) override;
    /// The tools need a built ground; the brushes work where the pointer is.
    bool Blocks(GroundTool tool) const override;
    GroundStatus Use(GroundTool tool) override;
    bool BlocksPaintMaterial(const GroundMaterialData& material) const override;
    GroundStatus PaintMaterial(const GroundMaterialData& material) override;
    std::vector<Ref<GroundCoatingData>> Coatings() const override;
    Ref<GroundCoatingData> DefaultGroundCoatingData() const override;
    void OnMaterialReplaced(std::size_t, const GroundMaterialData&, const GroundMaterialData&) override { ShowMaterials(); }
    void OnCoatingChanged(IRecordService*, IRecordService*) override { ShowCoating(); }

private:
    WaterEffect ComputeWaterEffect() const override;
    /// A single material counts as both.
    const std::string& MaterialKey(std::size_t index) const;
    Ref<GroundMaterial> FindMaterial(std::size_t index) const;
    bool IsBuilt() const;
    bool AreBrushesBlocked() const;
    void ShowMaterials();
    void ShowCoating();
    void ReadBack() const;

    mutable StateSlot<GroundState> state_;
    WeakRef<GroundBuilder> ground_;
};

}
