#pragma once
#include "genome/AtlasRect.h"
#include "genome/skin/MarkingPattern.h"
#include "geometry/PathHolder.h"

namespace game {

/// The numbers are fixed. The mirrored kinds name the second bone of a pair and never occur in a design.
enum class AppendageKind : std::int32_t {
    None = 0,
    Dorsal = 1,
    Caudal = 2,   ///< an upright tail fin; cuts the body off
    Fluke = 3,    ///< a level tail fin; the spine bends up and down
    Anal = 4,
    Pectoral = 5,
    MirroredPectoral = 6,
    Pelvic = 7,
    MirroredPelvic = 8,
    EyeStalk = 9,     ///< carries the eye on its tip
    HeadPiece = 13,   ///< rigid on the head
    Flap = 14,        ///< paired; beats about the cross axis
    MirroredFlap = 15,
    FinChain = 16   ///< a long feeler or fin that trails on its own bones
};

enum class AppendageMode : std::int32_t {
    TwoSided,     ///< two sheets that meet at the edges, on the body's flank
    SingleSided   ///< one sheet in the mid-plane, which the mesh's mirror image closes
};

/// A solid fin, stalk or feeler that grows out of the body along a path. `AppendageGenerator` meshes it.
struct Appendage {
    AppendageKind kind = AppendageKind::None;
    AppendageMode mode = AppendageMode::TwoSided;
    PathHolder spine;       ///< from the root to the tip
    Outline2D profile;      ///< the cross-section: x runs from the first edge to the second, y is the thickness
    Outline2D firstEdge;    ///< from root to tip, its x scales the profile's smallest x, in percent
    Outline2D secondEdge;   ///< the same for the profile's largest x
    Outline2D thickness;    ///< its x, in percent, scales the profile's y; its y runs from 0 at the root to -100 at the tip
    /// One pattern, or one for each side. Flat kinds have none and use the body's.
    std::vector<MarkingPattern> materialSlots;

    PathHolder firstEdgePath;   ///< derived by `UpdateEdgePaths`
    PathHolder secondEdgePath;
    AtlasRect firstSideRegion;
    AtlasRect secondSideRegion;          ///< used with two material slots
    std::int32_t attachmentIndex = -1;   ///< its first bone; set when a creature is assembled

    bool IsFlatKind() const { return kind == AppendageKind::Dorsal || kind == AppendageKind::Caudal || kind == AppendageKind::Anal; }
    bool IsTwoSided() const { return mode != AppendageMode::SingleSided; }
    /// How its paths are read: a single sheet lies in the mid-plane.
    PathDepth GetPathDepth() const { return IsTwoSided() ? PathDepth::Keep : PathDepth::Flatten; }
    bool IsCutting() const { return kind == AppendageKind::Caudal; }
    bool HasRootSkirt() const { return kind != AppendageKind::Caudal && kind != AppendageKind::Fluke; }
    /// The number of bones that move it: 0, 1, or 2 for a pair.
    int GetAttachmentCount() const;
    /// The width and height of its texture, in design units.
    engine::Vector2 GetExtent() const;

    /// Gives it as many material slots as its kind and mode allow, and at least one unless it is flat.
    void Relink();
    /// Rebuilds its five curves, then the edge paths.
    void RebuildOutlines();
    /// Derives the edge paths from the spine, the profile and the edge outlines.
    void UpdateEdgePaths();
};

}
