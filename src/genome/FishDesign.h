#pragma once
#include "engine/scene/Object.h"
#include "genome/FishFamily.h"
#include "genome/HabitatSettings.h"
#include "genome/SwimSettings.h"
#include "genome/Temperament.h"
#include "genome/anatomy/Appendage.h"
#include "genome/anatomy/BodyBulge.h"
#include "genome/anatomy/Eye.h"
#include "genome/anatomy/FishPart.h"
#include "genome/anatomy/Gills.h"
#include "genome/anatomy/Mouth.h"
#include "genome/anatomy/ToothRow.h"
#include "genome/skin/ScaleTexture.h"
#include "genome/skin/SkinTexture.h"
#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace game {

/// The shape of the body's cross-section at one place.
struct SectionEntry {
    /// Half a section, from (0, 0) at the back to (0, 100) at the belly. Its width is stretched to the top outline's.
    Outline2D outline;
    float position = 0;   ///< x along the body
};

/// The part of a flat body that waves.
struct WingSettings {
    float waveRate = 0;
    float end = 0;   ///< x along the body
    float start = 0;

    bool operator==(const WingSettings&) const = default;
};

/// The size of the skin's texture space, in design units.
struct ShapeMeasures {
    float height = 0;           ///< of the body's flank, unrolled
    float heightWithFins = 0;   ///< with the dorsal and anal appendages
    float length = 0;
    float lengthWithTail = 0;   ///< with the caudal appendage

    bool operator==(const ShapeMeasures&) const = default;
};

/// The complete description of one kind of fish. Its pieces are plain values that know nothing of the design that holds them.
///
/// Design space: x runs from 0 at the snout to 100 at the root of the tail, y points down, and the half of the body that is
/// described lies at z <= 0. After changing a field, call `Rebuild` before any geometric query.
class FishDesign : public engine::Object {
public:
    /// The second texture coordinate of vertices that don't belong to the body's skin.
    static constexpr engine::Vector2 DesignOrigin{0, 0};

    std::string name;
    FishFamily family = FishFamily::Other;
    std::int32_t suitedWaters = 0;   ///< bits of `SuitedWaters`
    HabitatSettings habitatSettings;
    std::int32_t firstFilterMask = 0;   ///< bits for a `DesignFilter`
    std::int32_t secondFilterMask = 0;
    bool isOriginal = true;   ///< false for a bred design
    float bodySize = 0;       ///< the species' length in centimetres
    float spareTrait = 2;     ///< bred and otherwise unused

    // The body
    Outline2D sideOutline;                       ///< from x = 100 along the belly to a joint at (0, 0), then along the back to x = 100
    Outline2D topOutline;                        ///< the half width, from x = 100 to x = 0
    std::vector<SectionEntry> sectionOutlines;   ///< at least one, by ascending position
    float ringPointPercent = 0;                  ///< points of a body ring, in percent of the ring count
    float headEnd = 30;                          ///< x where the body starts to bend
    float pivotX = 66;                           ///< x of the point that the body is placed around
    BodyBulge bulge;
    bool hasWings = false;   ///< a flat body that swims with waving wings
    WingSettings wingSettings;
    std::optional<Outline2D> wingOutline;   ///< the line from which the wings bend

    // What grows on it
    std::variant<HingedMouth, SlidingMouth> mouth;
    std::optional<ToothRow> upperTeeth;
    std::optional<ToothRow> lowerTeeth;
    std::variant<SideGills, BellyGills> gills;
    Eye eye;
    std::vector<FishPart> parts;   ///< the soft fins but for the pectoral ones
    std::vector<FishPart> pectoralParts;
    std::vector<Appendage> appendages;

    // How it moves
    SwimSettings swimSettings;
    Temperament temperament;
    std::int32_t spineBoneCount = 6;
    float swingGain = 1;        ///< of the spine's swing
    float wavelength = 10.5f;   ///< of that swing
    bool swimsUpsideDown = false;

    // The skin
    std::vector<SkinStyle> skinStyles;
    std::int32_t styleSlotCount = 1;   ///< how many leading styles breeding matches between the parents
    MarkingPattern bodyPattern{SurfaceCode::Body};
    MarkingPattern mouthPattern{SurfaceCode::Mouth};
    MarkingPattern gillPattern{SurfaceCode::Gill};
    SkinTextureSet underlayTextures;   ///< under the markings
    SkinTextureSet overlayTextures;    ///< over the markings
    SkinTextureSet eyeSpotTextures;
    SkinTextureSet pectoralBandTextures;
    SkinTextureSet upperLipTextures;
    SkinTextureSet lowerLipTextures;
    ScaleTexture firstScaleTexture;
    ScaleTexture secondScaleTexture;
    engine::Color toothRootColour = engine::Color::black;
    engine::Color toothTipColour = engine::Color::white;
    float skinSurfaceValue = 0;   ///< handed to the skin's material

    // Derived by `Rebuild`
    ShapeMeasures shapeMeasures;
    std::optional<AtlasRect> bodySlot;
    std::int32_t slotCount = 0;   ///< regions in the atlas

    /// Derives everything from the fields: links, curves, measures, the mouth's fit and the atlas. Does nothing for a built
    /// design unless forced. Throws NullReferenceError when a required curve is missing, and the design then stays unbuilt.
    void Rebuild(bool force = false);
    /// The first phase of `Rebuild`: puts codes, orders and limits of the pieces right, and builds no curve of the body.
    void Relink();
    bool IsBuilt() const { return built_; }
    /// Makes the design unbuilt. The bounds stay as they are.
    void ResetCaches();

    bool UseSlidingMouth() const { return std::holds_alternative<SlidingMouth>(mouth); }
    /// Fits a hinged mouth to the side outline, logging each ray that misses it, or derives a sliding mouth's edges.
    void FitMouth();
    /// Return the mouth, fitting it first if that was never done. Throw NullReferenceError when it is of the other kind.
    HingedMouth& GetHingedMouth();
    SlidingMouth& GetSlidingMouth();
    /// What the mouth has, whichever its kind.
    MouthShape& GetMouthShape();
    const MouthShape& GetMouthShape() const;
    bool HasUpperTeeth() const { return upperTeeth.has_value(); }
    bool HasLowerTeeth() const { return lowerTeeth.has_value(); }

    bool UseBellyGills() const { return std::holds_alternative<BellyGills>(gills); }
    bool HasGillCovers() const;
    /// What the gills have, whichever their kind.
    GillSettings& GetGillSettings();
    const GillSettings& GetGillSettings() const;

    // The pointers that the following return last until the lists of fins or appendages change.

    /// `parts`, then `pectoralParts`.
    std::vector<FishPart*> GetAllParts();
    std::vector<const FishPart*> GetAllParts() const;
    bool HasParts() const { return !parts.empty() || !pectoralParts.empty(); }
    std::vector<const FishPart*> GetPartsWithFlags(FinKind mask) const;
    std::vector<const Appendage*> GetShapesOfKind(AppendageKind kind) const;
    /// Returns the first of that kind, or null.
    const Appendage* FindShapeOfKind(AppendageKind kind) const;
    const Appendage* GetEyeStalk() const { return FindShapeOfKind(AppendageKind::EyeStalk); }
    bool HasEyeStalk() const { return GetEyeStalk() != nullptr; }
    /// Whether the spine bends up and down. Never for a design with wings.
    bool HasFluke() const { return !hasWings && FindShapeOfKind(AppendageKind::Fluke) != nullptr; }
    bool IsClinger() const { return habitatSettings.habit == Habit::Clinging; }

    /// The patterns that are painted: body, eye, mouth, gills if there are covers, fins, appendages.
    std::vector<MarkingPattern*> GetPatterns();
    /// Returns an own or a shared style, or null.
    const SkinStyle* GetSkinStyle(StyleId id) const;
    /// Returns the style to draw with, or null. Logs a warning the first time that an id other than a negative one names no style.
    const SkinStyle* FindStyleToDraw(StyleId id) const;
    /// Draws the effective tints of the design's own styles.
    void ApplyToSkinStyles(SubtractiveRandom& random);

    /// The side view's extent with appendages and fins, pectoral fins aside. Computed on first use and then kept for good,
    /// because texture coordinates depend on it.
    const engine::Rect& ComputeBounds() const;
    /// Maps the bounds to 0 to 1, with v against y.
    engine::Vector2 ToNormalized(const engine::Vector2& point) const;
    /// Maps a point that was moved by `offset` and then scaled.
    engine::Vector2 ToNormalizedScaled(const engine::Vector2& point, float scale, const engine::Vector2& offset) const;
    float GetAspect() const;

    void ComputeShapeMeasures();
    /// The heights of the tallest dorsal and the tallest anal appendage together.
    float GetShapeHeightSum() const;
    /// The room that a caudal appendage takes in the skin's texture space; 0 without one.
    float GetCaudalLength() const;
    /// In cubic centimetres, for a fish of that length.
    float EstimateBodyVolume(float size) const;
    /// Whether the half width exceeds the height.
    bool IsWiderThanTall() const;
    /// The body's height as a fraction of its length.
    float GetHeightRatio() const;
    /// How far the body is moved along y so that its axis runs through both the head's end and the tail's root.
    float ComputeBandOffset() const;
    /// The side view's present extent with y upwards, moved by the band offset.
    engine::Rect GetSideRect() const;
    /// A box that holds the fish however it bends, with y upwards. Only the offset's x is used.
    engine::Bounds GetBoundingBox(float scale, const engine::Vector3& offset) const;

private:
    bool built_ = false;
    bool mouthFitted_ = false;
    mutable std::optional<engine::Rect> bounds_;
    mutable std::vector<StyleId> reportedStyles_;
};

}
