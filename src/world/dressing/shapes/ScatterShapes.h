#pragma once
#include "world/dressing/shapes/ScatterBatch.h"

// The six ways to shape the pieces of a dressing. A saved tank holds only places and seeds, so the order of the random draws never
// changes. The shader of the same name in `assets/shaders/dressing` says what the channels hold, and unfolds the pieces from them.
namespace game {

/// Small meshes, of which each piece is a copy.
using ScatterMeshSet = std::vector<Ref<engine::Mesh>>;

/// How copies of small meshes are placed.
struct CopyFacts {
    bool avoidsSolids = false;
    bool uprightOnly = false;   ///< skips slopes above 60 degrees
    /// It is rigid, is turned at random, and claims its room; a large one gets a spot. Otherwise it stands on the surface and sways.
    bool tumbles = false;
    bool bendsNormals = false;   ///< halfway up
    /// Its whole thickness has to be free. Otherwise the test spares the surface on which its origin lies.
    bool minExtentOnly = false;
    bool flattened = false;   ///< it is squashed, and lifted a little
    float spacing = 0.33f;    ///< the radius of a spot, as a fraction of the piece's size
};
/// Places nothing without sources.
void ScatterCopies(ScatterBatch& batch, const CopyFacts& facts, const ScatterMeshSet& sources);

/// How a texture is divided into tiles, of which each piece takes one.
struct ScatterAtlas {
    int columns = 1;
    int rows = 1;

    int Count() const { return columns * rows; }
    engine::Vector2 CellSize() const { return {1 / float(columns), 1 / float(rows)}; }
    engine::Vector2 Origin(int cell) const { return {float(cell / rows) / float(columns), float(cell % rows) / float(rows)}; }
};

/// How strands are shown. The room that they need is that of plain ones. Lengths are fractions of the point's scale, or of the strand.
struct StrandHabit {
    float size = 1;                    ///< among the others of a patch
    engine::Vector2 sizeAtRim{1, 1};   ///< the least and the greatest
    float strayAtRim = 0;              ///< how far single ones stand off the rim
    float footSpread = 0;              ///< how far the feet of a tuft stand apart
    float straightness = 0;            ///< how far they straighten up from the side that they lean to
    float height = 1;
    float creep = 0;   ///< how far each strip reaches along the surface, to its own side
};

/// Blades of grass and fronds: strips that rise from the surface.
struct StrandFacts {
    int rings = 2;
    float width = 1;        ///< as a fraction of the point's scale, before chance about doubles it
    bool crossed = false;   ///< two strips at right angles
    bool tests = true;
    bool upright = true;   ///< skips slopes above 60 degrees, and leans upwards on the others
    ScatterAtlas atlas = {};
    float twist = 0;   ///< the most from root to tip, in degrees
    int maxPerPoint = 1;
    StrandHabit habit = {};
};
void BuildStrands(ScatterBatch& batch, const StrandFacts& facts);

/// Funnels that stand on their tips.
struct ConeFacts {
    int sides = 4;
    float minHeight = 1;   ///< as a fraction of the radius
    float maxHeight = 1;
    float largeFactor = 1;   ///< one in ten is this much larger
    ScatterAtlas atlas = {};
};
void BuildCones(ScatterBatch& batch, const ConeFacts& facts);

/// Wavy discs that claim their room. They have no colours.
struct RosetteFacts {
    int spokes = 8;
};
void BuildRosettes(ScatterBatch& batch, const RosetteFacts& facts);

enum class LatheProfile : std::uint8_t { Tapered, Bulbed, Pointed };

/// Round stalks.
struct LatheFacts {
    LatheProfile profile = LatheProfile::Tapered;
    float thickness = 0.1f;   ///< the largest radius, as a fraction of the length
    bool oneColour = false;   ///< all take the first colour
    bool tests = true;
};
/// With `markers`, every twentieth point that gets a stalk is marked for the fish.
void BuildLathes(ScatterBatch& batch, const LatheFacts& facts, bool markers);

/// Five-sided stalks that open into a crown.
struct StarFacts {};
void BuildStars(ScatterBatch& batch);

}
