#pragma once
#include "genome/FishDesign.h"
#include "genome/species/FilterBits.h"
#include "genome/species/SkinFacts.h"
#include <span>
#include <string_view>

namespace game {

// All lengths are in design space: percent of the body's length, x from the snout to the tail, y downwards.
// A "level" is a place between the back (0) and the belly (1).

/// One edge of the body from the snout to the tail: the back (y negative), the belly, or the half width.
struct ContourFacts {
    float bluntness = 0.3f;   ///< of the snout: 0.1 is pointed, 0.9 nearly square
    engine::Vector2 peak;     ///< farthest from the axis
    engine::Vector2 waist;    ///< on the stalk of the tail, at x = 95 at most
    float end = 0;            ///< y at the root of the tail; a half width ends at 0, which closes the body
    float wedge = 0.5f;       ///< of the head: 0.3 rises early, 0.8 in a straight line up to the peak
    float fullness = 0.42f;   ///< behind the peak: 0.2 falls away at once, 0.65 is a disc
};

/// The cross-section at one place. Roundness 0.55 is elliptic, 0.2 a keel, 0.9 flat.
struct SectionFacts {
    float x = 0;
    float widestLevel = 0.5f;
    float backRoundness = 0.55f;
    float bellyRoundness = 0.55f;
    float flankRoundness = 0.55f;   ///< at the widest level; 0.1 is the edge of a wing
};

enum class MouthKind { Hinged, Sliding };

struct MouthFacts {
    MouthKind kind = MouthKind::Hinged;
    engine::Vector2 corner;   ///< in the side view if hinged, in the top view if sliding
    /// From the corner towards the middle of the lips. A hinged mouth's line is drawn on to the snout's edge, a sliding one's to
    /// the mid-plane.
    engine::Vector2 direction{-1, 0};
    float lips = 12;         ///< width of each lip: degrees if hinged, a length if sliding
    float swelling = 0.3f;   ///< of the lips, in lip widths
    float opening = 25;      ///< how far the lower jaw moves: degrees if hinged, a length if sliding
    std::optional<ToothRow> upperTeeth;
    std::optional<ToothRow> lowerTeeth;
};

enum class GillKind { Side, Belly };

/// The gills lie behind the mouth and the eye.
struct GillFacts {
    GillKind kind = GillKind::Side;
    int count = 1;
    float x = 0;       ///< of the first cover's ends
    float depth = 0;   ///< how far a cover reaches towards the tail; the next begins a little behind it
    float from = 0;    ///< levels of a side cover's ends, or a belly slit's ends as fractions of the half width
    float to = 0;
};

struct EyeFacts {
    engine::Vector2 centre;   ///< unused when the eye sits on a stalk
    float radius = 0;
    float flatness = 1.4f;   ///< the eyeball's radius, in radii of the rim; 1 on a stalk, whose eye is seen from behind too
};

/// A soft fin, between two rays.
struct FinFacts {
    FinKind kind = FinKind::None;
    /// The ends of its base. Dorsal, anal, pelvic: x, front first. Caudal: x on the back, then x on the belly. Pectoral: levels.
    float from = 0;
    float to = 0;
    /// From each end of the base to the fin's edge. Pectoral: outwards and downwards, in percent of the body's height.
    engine::Vector2 firstRay;
    engine::Vector2 lastRay;
    float bulge = 0;   ///< how far the edge's middle stands out; negative hollows the edge, or forks a tail
    /// Instead of `bulge`: the lengths of evenly spread rays between those two. The edge curves through their tips.
    ShortList<float> between{};
    float stiffness = 0.7f;   ///< of the first ray, 0 to 1
    float x = 0;              ///< where a pectoral fin sits
};

/// A solid fin, stalk or feeler. A caudal one is a crescent of two lobes: `reach` leads to the tip of the upper, `bend` from its
/// mirror image to the tip of the lower, and `middleWidth` is unused.
struct AppendageFacts {
    AppendageKind kind = AppendageKind::None;
    AppendageMode mode = AppendageMode::TwoSided;   ///< flat kinds are always single-sided
    float x = 0;                                    ///< of the root
    float level = 0;
    /// From the root to the tip; negative z points away from the body. A single-sided one must keep rising or keep falling.
    engine::Vector3 reach;
    engine::Vector3 bend;   ///< how far the spine's middle is pulled aside
    float rootWidth = 0;
    float middleWidth = 0;
    float tipWidth = 0;
    float thickness = 0;   ///< at the root
};

/// Everything from which `DrawDesign` makes a species.
struct SpeciesFacts {
    std::string_view name;   ///< also its key
    FishFamily family = FishFamily::Other;
    std::int32_t suitedWaters = SuitedWaters::Fresh;
    float bodySize = 0;   ///< centimetres

    ContourFacts back;
    ContourFacts belly;
    ContourFacts halfWidth;
    std::span<const SectionFacts> sections;   ///< by ascending x
    float tailRounding = 0.75f;               ///< the fraction of its height by which the body's end is rounded off
    float headEnd = 30;
    float pivotX = 40;
    float ringPointPercent = 50;
    std::optional<WingSettings> wings;

    MouthFacts mouth;
    EyeFacts eye;
    GillFacts gills;
    std::span<const FinFacts> fins;
    std::span<const AppendageFacts> appendages;

    SkinFacts skin;
    /// A stride of 1.2 to 2.4 divided by `bodySize` gives about one beat in two seconds at cruising speed; faster beats stiffen the
    /// tail, slower ones make the fish meander. The amplitude should swing the head by 10 to 15 degrees: 6 does for a small fish,
    /// 2 or 3 for a large one. A large fish with a swing budget below 150 can't turn away from a wall in time.
    SwimSettings swimming;
    Temperament temperament;
    std::int32_t homelands = 0;   ///< bits of `Homeland`
    std::int32_t biotopes = 0;    ///< bits of `Biotope`
    HabitatSettings habitat;
};

}
