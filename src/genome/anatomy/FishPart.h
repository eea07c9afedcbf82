#pragma once
#include "genome/AtlasRect.h"
#include "genome/skin/MarkingPattern.h"
#include <array>
#include <optional>

namespace game {

/// One bit each, so that several make a mask. The mirrored kinds name cloth surfaces and never occur in a design.
enum class FinKind : std::int32_t {
    None = 0,
    Dorsal = 1,
    Caudal = 2,
    Anal = 4,
    Pelvic = 8,      ///< paired, tilted out of the side view
    Pectoral = 16,   ///< paired, drawn in a cross-section of the body
    MirroredPelvic = 32,
    MirroredPectoral = 64
};
constexpr FinKind operator|(FinKind a, FinKind b) { return FinKind(std::int32_t(a) | std::int32_t(b)); }

/// How a fin sits on the body and how finely it is meshed. Computed for each fish before its body is built.
struct FinLayout {
    float sideStart = 0;   ///< parameters on the side outline nearest to the fin's first and last point
    float sideEnd = 0;
    engine::Vector2 startDirection;   ///< of the first and the last ray, with length 1
    engine::Vector2 endDirection;
    std::int32_t ringCount = 0;           ///< rays
    std::int32_t columnCount = 0;         ///< points along a ray
    float span = 0;                       ///< length of the base
    std::array<float, 3> sideLengths{};   ///< the three legs of a caudal fin's base
    engine::Vector2 boundsMin;            ///< padded; they map the fin onto its atlas region
    engine::Vector2 boundsMax;
    std::optional<Outline2D> crossOutline;   ///< a pectoral fin's outline, set onto the body's cross-section
    engine::Vector2 crossBoundsMin;
    engine::Vector2 crossBoundsMax;
};

/// A soft fin: a sheet of cloth between the body and an outline, meshed apart from the body.
struct FishPart {
    /// Starts and ends on the body. In the side view, but for a pectoral fin: there x points away from the body, and both
    /// coordinates count in percent of the body's height at `crossX`, y from the back.
    Outline2D outline;
    float startParameter = 0;   ///< where on the outline the first and the last ray end
    float endParameter = 0;
    float startFactor = 0;   ///< how firmly the first and the last ray hold their shape, 0 to 1
    float endFactor = 0;
    FinKind kind = FinKind::None;
    std::int32_t guideIndex = 0;   ///< the section outline onto which the outline's points snap
    float angle = 0;               ///< degrees by which a pelvic fin is tilted
    float crossX = 0;              ///< where along the body a pectoral fin sits
    bool hidden = false;           ///< a hidden pectoral fin is not inherited
    bool large = false;            ///< meshed one and a half times as finely
    bool unfiled = false;          ///< the cloth neither folds nor flutters this fin
    /// A fin paints with its pattern only when it has exactly one.
    std::vector<MarkingPattern> patterns;
    AtlasRect region;
    float foldAngle = 0;   ///< degrees
    float spreadAngle = 0;
    float blendFactor = 0.5f;
    std::optional<Outline2D> bendProfile;        ///< its negated y scales both angles along the fin
    std::optional<Outline2D> directionProfile;   ///< its y turns the rays from the start direction (0) to the end direction (1)
    FinLayout layout;

    bool IsCaudal() const { return kind == FinKind::Caudal; }
    bool IsCrossPart() const { return kind == FinKind::Pectoral; }
    bool IsPaired() const { return kind == FinKind::Pelvic || kind == FinKind::Pectoral; }
    void ResetBlendFactor() { blendFactor = 0.5f; }
    void RebuildOutlines();
};

}
