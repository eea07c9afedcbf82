#pragma once
#include "engine/assets/Material.h"
#include "models/scatter/ScatterForm.h"
#include <array>
#include <functional>

namespace game {

/// What the pieces of a dressing do to the water. The three rates are for one unit of `pieceSize`.
struct ScatterSubstance {
    float pieceSize = 0;   ///< the volume of an average piece, in cubic centimetres
    float nitrifyingRoom = 0;
    float denitrifyingRoom = 0;
    float tannin = 0;
};

/// One kind of dressing: small pieces that are strewn over a surface. Shared by all who carry it.
class SurfaceScatterSettings : public engine::Object {
public:
    std::string name;   ///< its key
    bool enabled = true;
    int order = 0;   ///< its place in sorted lists
    ScatterForm form = ScatterForm::UprightMesh;
    bool inFirstGroup = false;    ///< a plant
    bool inSecondGroup = false;   ///< a coral
    bool groundOnly = false;      ///< the brush paints it on neither items nor walls
    bool placesMarkers = false;   ///< its stalks mark spots that fish swim up to

    /// A piece's scale, and the pieces on an area of that scale squared, on the smallest and on the largest model.
    float scaleAtSmallest = 1;
    float scaleAtLargest = 1;
    float densityCoefficientSmall = 1;
    float densityCoefficientLarge = 1;
    /// Pairs of a minimum and a maximum, for the use of a dressing's builder.
    std::array<engine::Vector2, 4> ranges = {{{1, 1}, {1, 1}, {0.5f, 0.5f}, {0.5f, 1}}};

    /// Each piece's colour lies between the two.
    engine::Color firstColour = engine::Color::white;
    engine::Color secondColour = engine::Color::white;
    Ref<engine::Material> material;                        ///< each dressing object takes a copy
    std::function<Ref<engine::Material>()> makeMaterial;   ///< fills `material` when that is first needed
    float shaderValue = 0;                                 ///< how quickly it sways
    float shaderScale = 0;                                 ///< how far it sways in a flow of 1
    bool castShadows = false;
    bool receiveShadows = false;

    std::function<Ref<engine::Texture>()> paintIcon;   ///< returns a new picture for lists
    ScatterSubstance substance;

    bool IsLiving() const { return inFirstGroup || inSecondGroup; }
    /// Pieces on a unit of area.
    float DensityAtSmallest(float instanceScale) const { return densityCoefficientSmall / (instanceScale * instanceScale); }
    float DensityAtLargest(float instanceScale) const { return densityCoefficientLarge / (instanceScale * instanceScale); }
    /// Returns -1, 0 or 1 by `order`. Null comes before all settings.
    int CompareTo(const SurfaceScatterSettings* other) const { return other ? (order > other->order) - (order < other->order) : 1; }
};

}
