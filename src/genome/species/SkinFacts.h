#pragma once
#include "genome/skin/Marking.h"
#include "genome/species/ShortList.h"
#include "rendering/stock/Masks.h"
#include <string_view>
#include <variant>

namespace game {

/// A colour, or a repeating mask in two colours. Other facts name it; "White" and "Black" are always there.
struct StyleFacts {
    std::string_view name;
    engine::Color tint;
    /// How far hue and brightness differ from fish to fish. It shows in grounds and patterns, not in a plain marking.
    float variety = 0.015f;
    std::optional<Mask> pattern{};
    engine::Color patternTint{};    ///< where the pattern is white; either tint may be transparent
    engine::Vector2 tile{30, 30};   ///< the size of one repeat
    TextureOrientation orientation = TextureOrientation::Upright;
    LayerBlendMode blendMode = LayerBlendMode::Normal;
};

/// Each from 0 to 1. Skin is wet without any.
struct SheenFacts {
    float gloss = 0;
    float metal = 0;
    float iridescence = 0;
};

/// The surfaces that carry a marking; `|` joins several. The comments say what the two coordinates of a *place* mean there.
enum class On : std::int32_t {
    // Across the rays from the first (0) to the last (1), and along them from the base (0) to the edge (1).
    Dorsal = int(FinKind::Dorsal),
    Caudal = int(FinKind::Caudal),
    Anal = int(FinKind::Anal),
    Pelvic = int(FinKind::Pelvic),
    Pectoral = int(FinKind::Pectoral),
    Fins = Dorsal | Caudal | Anal | Pelvic | Pectoral,
    /// x and level. Both may run a little beyond the body, onto its solid dorsal, caudal and anal fins.
    Body = 1 << 8,
    // From 0 to 1 across the surface. An eye is 45 units wide, with v upwards; mouth and gills are 100.
    Eye = 1 << 9,
    Mouth = 1 << 10,   ///< its inside
    Gills = 1 << 11,   ///< the inside of the covers
    Appendages = 1 << 12
};
constexpr On operator|(On a, On b) { return On(std::int32_t(a) | std::int32_t(b)); }

/// A smooth curve is drawn through them.
using Places = ShortList<engine::Vector2>;

/// A mask shown once. Its own is `Spot`.
struct Patch {
    engine::Vector2 place;
    engine::Vector2 size;
    float angle = 0;   ///< degrees, clockwise
};

/// A stroke. Its own mask is `Stroke`.
struct Line {
    Places through;
    float width = 2;
    bool fades = true;   ///< towards both ends
    float waves = 0;     ///< of its width
};

/// A filled shape with a rim around it. Its own mask is `Fade`, which makes the rim a soft edge.
struct Area {
    Places around;
    float rim = 2;
    float waves = 0;   ///< in which the rim narrows and widens again
};

/// On a fin: stripes along the rays, or with a ribbon's mode a seam along the edge. Its own mask is `Stroke`.
struct Band {
    BandMode mode = BandMode::Ribbon;
    int count = 12;    ///< of stripes, or of the pieces of a seam
    float gap = 1;     ///< between stripes, in their widths
    float depth = 1;   ///< of a seam, in halves of a piece's length
    float from = 0;    ///< across the rays
    float to = 1;
};

/// How single fish differ in a marking. Each lies between the marking and one of two frames: shifted and grown, or the opposite.
struct DriftFacts {
    engine::Vector2 shift{};    ///< only a patch shifts and grows
    float growth = 0;           ///< 0.3 is up to 30 % larger or smaller
    std::string_view style{};   ///< worn instead by about a quarter of the fish
};

struct MarkingFacts {
    On on = On::Body;
    /// Decides from which parent a child inherits a marking of the body. What belongs to the tail is an `Accent`, as that comes from the
    /// same parent as the tail fin; any other would part the two like a cuff.
    MarkingGroup group = MarkingGroup::Base;
    std::variant<Patch, Line, Area, Band> shape;
    std::optional<Mask> mask{};   ///< instead of the shape's own
    std::string_view style{};     ///< without one the colour stays as it is
    float opacity = 1;
    float blur = 0;     ///< up to 0.25
    float ragged = 0;   ///< up to 1
    float border = 0;   ///< its width; 0.08 shows well
    engine::Color borderColour = engine::Color::white;
    std::optional<SheenFacts> sheen{};
    float relief = 0;           ///< up to 1; negative engraves
    float finOpacity = 0.92f;   ///< what a fin becomes under a marking that has a style
    float dropChance = 0;       ///< that a single fish lacks it
    DriftFacts drift{};
};

/// Scales over a stretch of the body, above the markings.
struct ScaleFacts {
    ScaleShape shape = ScaleShape::Round;
    int columns = 20;   ///< over the whole skin, from snout to tail; staggering doubles them
    int rows = 12;
    float from = 26;   ///< x where they begin; they reach to the tail
    float fromLevel = 0;
    float toLevel = 1;
    float relief = 0.3f;
    engine::Color rims{0, 0, 0, 0.2f};
};

/// The design's sets of textures.
enum class TextureUse { Underlay, Overlay, EyeSpot, PectoralBand, UpperLip, LowerLip };

/// A mask over the whole body and its appendages, or at one of its features. A feature shows one for each channel.
struct TextureFacts {
    TextureUse use = TextureUse::Overlay;
    MarkingChannel channel = MarkingChannel::Primary;
    Mask mask = Mask::Speckle;
    engine::Color colour;
    /// Repeats over the body; half the eye spot's size in radii of the eye; or how far the band reaches around the fin's base.
    engine::Vector2 size{1, 1};
    LayerBlendMode blendMode = LayerBlendMode::Normal;
};

// clang-format off
/// A fine grain, and shade around the eye and between the lips. They suit any colour.
inline constexpr TextureFacts CommonTextures[]{
    {.use = TextureUse::Overlay,  .mask = Mask::Speckle, .colour = {0.05f, 0.03f, 0.02f, 0.08f}, .size = {5, 2.5f}},
    {.use = TextureUse::EyeSpot,  .mask = Mask::Glow,    .colour = {0.05f, 0.03f, 0.03f, 0.6f},  .size = {1.9f, 1.8f}},
    {.use = TextureUse::UpperLip, .mask = Mask::Fade,    .colour = {0.1f, 0.04f, 0.04f, 0.55f}},
    {.use = TextureUse::LowerLip, .mask = Mask::Fade,    .colour = {0.1f, 0.04f, 0.04f, 0.45f}}};
// clang-format on

/// What all soft fins have under their markings.
struct MembraneFacts {
    std::string_view style{};   ///< without one, the body's ground
    float opacity = 0.4f;
    std::string_view rayStyle{};   ///< without one, the membrane's
    float rayOpacity = 0.75f;
    float rayGap = 2;   ///< at the fin's edge
};

/// Everything that is painted on a species. Sizes are in design units.
struct SkinFacts {
    std::span<const StyleFacts> styles;   ///< the first is the ground of body and appendages
    SheenFacts sheen{.gloss = 0.4f};
    float velvet = 0;                           ///< 1 dulls the skin altogether
    std::span<const MarkingFacts> markings{};   ///< from the bottom up
    std::span<const ScaleFacts> scales{};       ///< two at most
    std::span<const TextureFacts> textures = CommonTextures;
    MembraneFacts membrane{};
    std::string_view iris = "White";
    engine::Color gillLine{0, 0, 0, 0.3f};   ///< along the edge of each cover
};

}
