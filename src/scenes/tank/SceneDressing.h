#pragma once
#include "modules/dressing/Dressing.h"
#include "scenes/services/SceneBehaviour.h"
#include "scenes/tank/TankLink.h"

namespace game {

/// The service of a tank's dressing: the kind that the brush paints. The painted pieces belong to the states of ground, wall and
/// decorations; its water effect is that of them all.
class SceneDressing final : public StatelessBehaviour<DressingModule>, public TankLink {
public:
    using StatelessBehaviour::StatelessBehaviour;
    /// Throws `std::bad_cast` for a dressing of another catalogue.
    static SceneDressing& Of(const Dressing& dressing);

    DressingStatus CheckPlant() const override;
    DressingStatus Plant() override;
    DressingStatus CheckClear() const override;
    DressingStatus Clear() override;
    bool HasAny() const override;
    DressingStatus ClearAll() override;
    void OnDataChanged(const DressingData& old, const DressingData& data) override;

private:
    WaterEffect ComputeWaterEffect() const override;
};

}
