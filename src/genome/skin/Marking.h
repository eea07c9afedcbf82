#pragma once
#include "base/Ref.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4x4.h"
#include "genome/skin/SkinStyle.h"
#include "geometry/Outline2D.h"
#include <array>
#include <optional>

namespace engine {
class Material;
class Mesh;
}

namespace game {

class DesignMapping;
class FishDesign;
struct FishPart;
struct MarkingSet;
struct MaterialEntry;

/// The effects on a layer's mask. They don't apply to relief.
struct TintSettings {
    engine::Color colour = engine::Color::white;   ///< of the border
    /// x is the border's width and y the blur's radius, both as fractions of the mask's width; z frays the edge; w is the transparency.
    engine::Vector4 adjust{};

    bool operator==(const TintSettings&) const = default;
    bool HasAdjust() const;
};

/// How a marking paints into one channel.
struct MarkingLayer {
    static constexpr std::int32_t NotDrawn = -1;

    MaterialEntryId entryId = 0;
    std::int32_t drawIndex = NotDrawn;   ///< place in the channel's drawing order, dense from 0
    StyleId styleId = NoStyle;
    engine::Color ownColor{};   ///< used without a style
    TintSettings tint{};

    bool operator==(const MarkingLayer&) const = default;
    bool IsDrawn() const { return drawIndex >= 0; }
    /// Returns the layer's mask, or null when the library doesn't have it.
    const MaterialEntry* GetEntry() const;
};

enum class BandMode : std::int32_t {
    Straight = 0,         ///< plain quads along the fin's rays
    Flared = 1,           ///< quads that widen towards the fin's edge
    Ribbon = 10,          ///< a strip along the fin's edge
    TaperedRibbon = 20,   ///< the same, narrowing to its end
};

/// A band that follows the fin whose pattern holds the marking.
struct PartBandShape {
    /// The fin's bounds, with their origin at the corner of smallest x and largest y. Set by `MarkingSet::Relink`.
    engine::Vector2 cornerMin{};
    engine::Vector2 cornerMax{};
    engine::Vector2 frameSize{};
    float spanStart = 0;   ///< along the fin's base, 0 to 1
    float spanEnd = 0;
    std::int32_t segments = 0;   ///< at least 2
    float spacing = 0;           ///< gap between quads, in quad widths; -1 makes each span the whole band
    BandMode mode = BandMode::Straight;
    float chevronScale = 1;   ///< how far a ribbon reaches back into the fin

    bool operator==(const PartBandShape&) const = default;
};

/// One mark on a surface; on the body it lies in the units of `ShapeMeasures`. Its shape is the band if it has one, else the outline,
/// else the quad.
struct Marking {
    std::array<MarkingLayer, MarkingChannelCount> layers{};   ///< by `MarkingChannel`
    MarkingGroup group = MarkingGroup::None;
    TextureOrientation orientation = TextureOrientation::Upright;
    float dropChance = 0;   ///< that a single fish lacks the marking

    std::optional<Outline2D> outline{};
    float strokeWidthMin = 1;
    float strokeWidthMax = 2;
    bool centred = false;      ///< a stroke along the outline, instead of a filled shape with a rim
    bool closed = true;        ///< the stroke joins its last point to its first
    float waveFrequency = 1;   ///< waves of width along the outline
    bool taper = true;         ///< a centred stroke fades at both ends

    std::optional<PartBandShape> bandShape{};
    std::array<engine::Vector2, 4> quad{{{-5, -5}, {5, -5}, {5, 5}, {-5, 5}}};

    /// Returns a white spot that is drawn last in one channel, and counts its layer in the set. The caller adds it to the set.
    static Marking Create(MarkingSet& set, MarkingChannel channel, MarkingGroup group);
    bool operator==(const Marking&) const = default;

    MarkingLayer& GetLayer(MarkingChannel channel) { return layers[ChannelIndex(channel)]; }
    const MarkingLayer& GetLayer(MarkingChannel channel) const { return layers[ChannelIndex(channel)]; }
    bool HasSeveralLayers() const;
    bool HasOutline() const { return outline.has_value(); }
    bool HasBandShape() const { return bandShape.has_value(); }
    bool IsQuad() const { return !outline && !bandShape; }

    /// Tests an outline by its bounds, widened by the stroke. Bands and collapsed quads contain nothing.
    bool ContainsPoint(const engine::Vector2& point) const;
    bool ContainsAny(std::span<const engine::Vector2> points) const;
    /// Of the bounds, for a band or an outline. Negative for a quad whose corners run clockwise.
    float GetArea() const;

    /// Shrinks a quad to nothing. Other shapes stay.
    void SetGroupAndCollapse(MarkingGroup newGroup);
    /// Moves the quad towards the other's, with t clamped. Beyond halfway it also takes the other's layers.
    void BlendToward(const Marking& other, float t);
    /// Moves the shape onto the mapping's target; a band stays as it is. Returns false when a quad has folded over.
    bool RemapThrough(const DesignMapping& mapping);
    /// Scales about the origin. A band stays as it is.
    void Scale(const engine::Vector2& factor);

    /// Mirrors or turns u and v within the unit square.
    static engine::Vector3 OrientUvByCode(const engine::Vector3& uvw, TextureOrientation code);
    engine::Vector3 OrientUv(const engine::Vector3& uvw) const { return OrientUvByCode(uvw, orientation); }

    // Drawing. Meshes and materials are new and belong to the caller. They are empty when the layer's mask or style is unknown.

    /// `transform` leads into the part's texture. A band is built only for the `fin` whose pattern holds it.
    Ref<engine::Mesh> BuildMesh(const FishDesign& design, MarkingChannel channel, const engine::Matrix4x4& transform,
                                const FishPart* fin = nullptr) const;
    /// Also empty when the channel's layer is not drawn. `blendMode` serves a layer without a style.
    Ref<engine::Material> BuildLayerMaterial(const FishDesign& design, MarkingChannel channel,
                                             const std::optional<engine::Matrix4x4>& transform,
                                             LayerBlendMode blendMode = LayerBlendMode::Normal) const;
    static Ref<engine::Material> CreateMaterial(const FishDesign& design, const MarkingLayer& layer, MarkingChannel channel,
                                                const std::optional<engine::Matrix4x4>& transform,
                                                LayerBlendMode blendMode = LayerBlendMode::Normal);
    static void ApplyLayerParameters(engine::Material& material, const TintSettings& tint, const MaterialEntry& entry);
};

}
