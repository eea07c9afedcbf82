#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Object.h"
#include "rendering/BodyDetail.h"
#include "rendering/SceneLayers.h"
#include "rendering/ThumbnailSettings.h"
#include "rendering/baking/MarkingTextureSettings.h"
#include <vector>

namespace game {

/// How finely things are generated, and on which layers they lie. `stock/RenderStock.h` makes the game's profiles.
class RenderProfile : public engine::Object, public SceneLayers {
public:
    std::vector<BodyDetail> meshDetailPresets;

    // The curve of `LimitSize`.
    float sizeLimitFloor = 1;
    float sizeLimitCeiling = 1000;
    float sizeLimitBase = 1;
    float sizeLimitExponent = 0.5f;

    /// When off, every creature is built as variant 0, so that all of one design share their meshes and textures.
    bool variationEnabled = false;
    MarkingTextureSettings textureDetail;
    ThumbnailSettings thumbnails;
    bool auxiliarySwitch = false;
    int meshCacheCapacity = 0;

    /// Returns the size that an item may have in a space of these extents; never more than was requested.
    float LimitSize(float requested, float width, float depth, float height) const;
    float LimitSize(float requested, const engine::Vector3& extents) const { return LimitSize(requested, extents.x, extents.z, extents.y); }
    /// Returns the extents of the smallest space in which an item may have this size.
    static engine::Vector3 SpaceFor(float size);
};

}
