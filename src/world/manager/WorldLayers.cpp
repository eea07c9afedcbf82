#include "world/manager/WorldLayers.h"
#include "rendering/RenderProfile.h"

namespace game {

WorldLayers WorldLayers::Of(const RenderProfile& profile) {
    return {
        .creatureLayer = profile.creatureLayer,
        .groundLayer = profile.groundLayer,
        .itemLayer = profile.itemLayer,
        .plantLayer = profile.plantLayer,
        .creatureRenderLayer = profile.creatureRenderLayer,
        .itemRenderLayer = profile.itemRenderLayer,
        .glassLayer = profile.glassLayer,
        .waterLayer = profile.waterLayer,
        .roomLayer = profile.roomLayer,
        .mirrorCopyLayer = profile.mirrorCopyLayer,
    };
}

}
