#pragma once
#include "modules/ground/IGroundService.h"

namespace game {

class Ground;
class IHostTank;

/// Whether the screens can offer an action on a ground. The numbers are fixed.
enum class GroundCheck : std::uint8_t { Possible, WaterRunning, NotApplicable, NoGround };

/// Checks which actions a ground allows, regardless of their price.
class GroundView {
public:
    /// `ground` may be null, as in an empty slot: every check then returns NoGround.
    explicit GroundView(const Ground* ground) : ground_(ground) {}

    /// Returns whether the ground has a material at this position.
    GroundCheck CheckMemberIndex(std::size_t index) const;
    /// Returns whether the player can choose a coating: only while the tank's water is not simulated.
    GroundCheck CheckDefaultGroundCoating(const IHostTank& tank) const;
    /// Adding coating also needs CheckDefaultGroundCoating to pass.
    GroundCheck CheckTool(GroundTool tool, const IHostTank& tank) const;
    GroundCheck CheckPaintMaterial(const GroundMaterialData& material) const;

private:
    const Ground* ground_;
};

}
