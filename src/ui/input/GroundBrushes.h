#pragma once
#include "ui/controllers/GroundController.h"

namespace game {

/// The brushes of each mode of the ground's editor come in pairs. The left button uses the first, the right one its opposite, and Shift
/// swaps them. Those of `Paint` lay the ground's first and second material.
namespace GroundBrushes {

enum class Side : std::uint8_t { First, Second };

constexpr Side Opposite(Side side) { return side == Side::First ? Side::Second : Side::First; }
/// The brush that a button uses: `isReversed` for the right one.
Side SideFor(bool isReversed);

/// Returns `NotApplicable` without a mode or the material, `NoGround` without a ground.
GroundCheck Check(const GroundController& ground, const ITank* tank, GroundViewMode mode, Side side);
/// Returns whether at least one brush of the pair can be used, or else why the second can't.
GroundCheck Check(const GroundController& ground, const ITank* tank, GroundViewMode mode);
GroundStatus Use(GroundController& ground, const DialogOptions& options, const Ref<ITank>& tank, GroundViewMode mode, Side side);

/// A coating is only painted while the tank's water isn't simulated.
bool IsOffered(GroundViewMode mode, const ITank* tank);

}

}
