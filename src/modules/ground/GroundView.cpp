/*
 * Tells the screens which actions a ground allows by asking the ground's service. Each check tests
 * for a missing ground first, because the later steps dereference it.
 */
#include "modules/ground/GroundView.h"
#include "api/IHostTank.h"
#include "modules/ground/Ground.h"

namespace game {

using enum GroundCheck;

GroundCheck GroundView::CheckMemberIndex(std::size_t index) const {
    if (!ground_) return NoGround;
    return index < ground_->GetItems().size() ? Possible : NotApplicable;
}

GroundCheck GroundView::CheckDefaultGroundCoating(const IHostTank& tank) const {
    if (!ground_) return NoGround;
    // Running water takes precedence: a ground that can't be coated gives NotApplicable only once
    // the water has stopped.
    if (tank.IsWaterRunning()) return WaterRunning;
    return ground_->GetService().HasDefaultGroundCoatingData() ? Possible : NotApplicable;
}

GroundCheck GroundView::CheckTool(GroundTool tool, const IHostTank& tank) const {
    if (!ground_) return NoGround;
    if (tool == GroundTool::AddCoating) {
        // The failed check is returned as it is, so WaterRunning stays distinguishable. If it
        // passes, the service can still block the tool.
        if (auto check = CheckDefaultGroundCoating(tank); check != Possible) return check;
    }
    return ground_->GetService().Blocks(tool) ? NotApplicable : Possible;
}

GroundCheck GroundView::CheckPaintMaterial(const GroundMaterialData& material) const {
    if (!ground_) return NoGround;
    return ground_->GetService().BlocksPaintMaterial(material) ? NotApplicable : Possible;
}

}
