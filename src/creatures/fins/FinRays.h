#pragma once
#include "genome/anatomy/FishPart.h"
#include "genome/body/BodySurface.h"

namespace game {

/// One ray of a soft fin, in the plane in which its outline is drawn: the side view, or for a pectoral fin the cross-section.
struct FinRay {
    engine::Vector2 base;        ///< on the body
    engine::Vector2 tip;         ///< on the outline, or as far beyond it as the mesh needs to cover the outline
    engine::Vector2 direction;   ///< a blend of two unit vectors
    /// A corner of the body's mesh that lies deeper than the line from the previous base to this one, and so would leave a gap.
    std::optional<engine::Vector2> seam = {};

    bool operator==(const FinRay&) const = default;
};

/// Whether fins of that kind stand on the back or the belly.
constexpr bool IsMedianKind(FinKind kind) { return kind == FinKind::Dorsal || kind == FinKind::Anal; }

/// Returns the rays of a fin. Throws `InvalidOperationError` unless `PrepareFin` has laid it out.
/// `ringParameters` tells, ascending, where the rings of the body's mesh meet the side outline.
std::vector<FinRay> LayOutRays(const FishPart& fin, const BodySurface& surface, std::span<const float> ringParameters);

}
