/*
 * Translates a view mode and a side into something the `GroundController` can do: use one of the
 * paired tools, or paint with one of the ground's materials. `SideFor` picks the side from the
 * input, `Check` tells whether the brush would work, and `Use` applies it after the same lookup.
 */
#include "ui/input/GroundBrushes.h"
#include "tank/ITank.h"
#include "tank/ITankRules.h"
#include "ui/input/KeyboardInput.h"

namespace game::GroundBrushes {

namespace {

using enum GroundTool;

/// The brushes of Height, Smooth and Coating.
constexpr GroundTool Tools[][2] = {{Raise, Lower}, {Smooth, Exaggerate}, {AddCoating, RemoveCoating}};

/// Returns nothing for the modes without such a brush.
std::optional<GroundTool> ToolOf(GroundViewMode mode, Side side) {
    // Needs Height, Smooth and Coating to follow each other in the enum as they do in the table.
    // Smooth with the second side gives `Tools[1][1]`, which is `Exaggerate`.
    if (mode < GroundViewMode::Height || mode > GroundViewMode::Coating) return {};
    return Tools[int(mode) - int(GroundViewMode::Height)][int(side)];
}

/// Returns null if the tank's ground doesn't have this material.
Ref<GroundMaterialData> MaterialOf(const ITank* tank, Side side) {
    auto ground = tank ? tank->GetGroundSlot().CurrentRecord() : nullptr;
    // A ground with a single material has none for the second side.
    if (!ground || std::size_t(side) >= ground->GetItems().size()) return {};
    return ground->GetItems()[std::size_t(side)]->GetOrCreate();
}

}

Side SideFor(bool isReversed) {
    auto side = isReversed ? Side::Second : Side::First;
    // Shift and a reversed input cancel each other out.
    return KeyboardInput::AnyShiftHeld() ? Opposite(side) : side;
}

GroundCheck Check(const GroundController& ground, const ITank* tank, GroundViewMode mode, Side side) {
    if (auto tool = ToolOf(mode, side)) return ground.Check(tank, *tool);
    // Comes before the material, so that missing ground is told apart from a mode without a brush.
    if (!tank || !tank->GetGroundSlot().CurrentRecord()) return GroundCheck::NoGround;
    auto material = mode == GroundViewMode::Paint ? MaterialOf(tank, side) : nullptr;
    return material ? ground.CheckPaintMaterial(tank, *material) : GroundCheck::NotApplicable;
}

GroundCheck Check(const GroundController& ground, const ITank* tank, GroundViewMode mode) {
    auto first = Check(ground, tank, mode, Side::First);
    // If neither side works, the caller gets the second one's reason.
    return first == GroundCheck::Possible ? first : Check(ground, tank, mode, Side::Second);
}

GroundStatus Use(GroundController& ground, const DialogOptions& options, const Ref<ITank>& tank, GroundViewMode mode, Side side) {
    if (auto tool = ToolOf(mode, side)) return ground.Use(options, tank, *tool);
    auto material = mode == GroundViewMode::Paint ? MaterialOf(tank.Get(), side) : nullptr;
    return material ? ground.PaintMaterial(options, tank, *material) : GroundStatus::Blocked;
}

bool IsOffered(GroundViewMode mode, const ITank* tank) {
    // Coating is withheld only for a tank whose water is ready; without a tank it is offered.
    return mode != GroundViewMode::Coating || !tank || tank->GetRules().CheckWaterReady() != TankAvailability::Available;
}

}
