#pragma once
#include "world/hosts/PlacementSceneHost.h"
#include "world/hosts/furnishing/GroundScatterBrush.h"
#include "world/items/CompositeDefinition.h"
#include <variant>

namespace game {

/// Several models, of which each placement draws one. A name is a key, or `key&variant`.
struct ModelSource {
    std::vector<std::string> names;
    bool usesVariants = false;   ///< otherwise the seed picks the variant, whatever the name says
};

/// A composite, several models, or the name of one model or variant.
using PlacementCandidate = std::variant<Ref<CompositeDefinition>, ModelSource, std::string>;

/// An item at a fixed place in the world. It is not mirrored, and doesn't scale with the tank.
struct ExplicitPlacement {
    int selector = 0;   ///< picks the candidate, and the name within a `ModelSource`
    int seed = 0;
    engine::Vector3 position = {};
    engine::Quaternion rotation = {};
    float scale = 0;   ///< the item's size

    bool operator==(const ExplicitPlacement&) const = default;
};

/// Collects where the items of a rule came to rest, as placements that would put them there again.
class PlacementAnchor : public engine::Object {
public:
    std::vector<ExplicitPlacement> entries;
};

enum class PlacementKind : std::uint8_t {
    Scenery,
    ScanTarget,   ///< a dive site has it only under its scan look
};

enum class RotationMode : std::uint8_t {
    Free,
    SmallTilt,      ///< any yaw, and up to five degrees of tilt
    QuarterTurns,   ///< quarter turns about x, and any yaw
    None,
};

/// What a placed item strews its dressing over.
enum class DecorationKind : std::uint8_t { ItemAndGround, Item, Ground };

/// Puts items of a few kinds into a scene: at random, or at the listed places if there are any.
struct PlacementRule {
    PlacementKind kind = PlacementKind::Scenery;
    std::vector<PlacementCandidate> candidates = {};
    int count = 0;
    /// The size, as a fraction of the volume's width or depth, whichever is less. A plant's is a fraction of the volume's height.
    float scaleMin = 0;
    float scaleMax = 0;

    // As in `DropRequest`. The factors times the size are the depths that an item sinks into another item, and into the ground.
    bool belowTopOnly = false;
    bool noSimulation = false;
    float firstSizeFactor = 0;
    float secondSizeFactor = 0;

    RotationMode rotationMode = RotationMode::Free;   ///< a plant only turns about the vertical
    GroundScatterBrush decoration = {};
    DecorationKind decorationKind = DecorationKind::ItemAndGround;
    Ref<PlacementAnchor> anchor = {};   ///< may be empty

    std::vector<ExplicitPlacement> explicitPlacements = {};
    float skipBelow = 0;   ///< the chance that a random placement is left out
    RegionSpec region = {.reach = 0.5f};
};

}
