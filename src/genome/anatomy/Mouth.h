#pragma once
#include "genome/AtlasRect.h"
#include "geometry/Outline2D.h"
#include "geometry/Segment2.h"
#include <array>
#include <utility>

namespace game {

/// What both kinds of mouth have.
struct MouthShape {
    Outline2D outline;   ///< the line between the lips; its last point is the corner of the mouth
    /// How a lip swells: y runs from 0 at the lip's outer edge to 1 at the mouth line, and x is the swelling in lip widths.
    Outline2D upperLipProfile;
    Outline2D lowerLipProfile;
    float shadingStrength = 1;   ///< of the painted inside
    AtlasRect region;

    engine::Vector2 Tip() const { return outline.LastPoint(); }
    void RebuildOutlines();
};

/// A ray from the hinge of a mouth to the side outline.
struct MouthRay {
    float heading = 0;          ///< radians, as `DirectionAngle` counts them
    engine::Vector2 far;        ///< 100 units from the hinge
    Segment2 segment;           ///< from the hinge to the crossing, or to `far` when the ray misses the body
    engine::Vector2 crossing;   ///< zero when the ray misses the body
    bool hits = false;
};

/// A mouth at the front, drawn in the side view, whose jaws turn about its corner. `HingedMouthGenerator` meshes it.
struct HingedMouth : MouthShape {
    float upperLipSpread = 10;   ///< degrees from the mouth line to the lips' outer edges
    float lowerLipSpread = 10;
    float upperJawSpread = 25;   ///< degrees to where the jaws stop moving the skin
    float lowerJawSpread = 45;
    float tipPull = 0.1f;       ///< how far the lips' inner rims reach towards the hinge, 0 to 1
    float upperOpenAngle = 0;   ///< degrees that the jaws turn when the mouth is fully open
    float lowerOpenAngle = 0;
    float restAngle = 0;   ///< degrees of the lower jaw when shut
    engine::Vector2 openShift;
    engine::Vector3 openScale{1, 1, 1};

    MouthRay centreRay;   ///< the rays are set by `FitToBody`
    MouthRay upperLipRay;
    MouthRay lowerLipRay;
    MouthRay upperJawRay;
    MouthRay lowerJawRay;

    /// Casts the five rays at the outline, which must be built. Returns `MeetsBody`.
    bool FitToBody(const Outline2D& sideOutline);
    /// Whether all five rays met the side outline.
    bool MeetsBody() const;
    /// The rays from the upper jaw to the lower, each with its name for the log.
    std::array<std::pair<const MouthRay&, const char*>, 5> NamedRays() const;
};

/// A mouth on the underside, drawn in the top view from the mid-plane outwards, whose lips slide apart.
/// `SlidingMouthGenerator` meshes it.
struct SlidingMouth : MouthShape {
    float upperLipWidth = 2;   ///< from the mouth line towards the snout
    float lowerLipWidth = 2;   ///< from the mouth line towards the tail
    float upperJawWidth = 4;   ///< to where the jaws stop moving the skin
    float lowerJawWidth = 4;
    float upperSlide = 0;   ///< how far the lips move when the mouth is fully open
    float lowerSlide = 0;
    float lowerJawOffset = 0;   ///< place of the lower lip when shut

    Outline2D upperLipEdge;   ///< the edges are set by `DeriveOutlines`
    Outline2D lowerLipEdge;
    Outline2D upperJawEdge;
    Outline2D lowerJawEdge;

    /// Derives the four edges: copies of the mouth line, shifted by the widths, that meet in its corner.
    void DeriveOutlines();
};

}
