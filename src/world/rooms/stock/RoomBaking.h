#pragma once
#include "world/rooms/RoomAsset.h"
#include "world/rooms/stock/RoomPlan.h"

/// Turns the plan of a room into what is drawn. Needs no graphics.
namespace game::RoomBaking {

struct Detail {
    int textureSize = 0;
    float lightSpacing = 0;   ///< the side of a texel of the light maps, in centimetres
    int pictureSize = 0;
};

/// The asset has an item for each finish that occurs, and one pair of light maps.
Ref<RoomAsset> BakeAsset(const RoomPlan& plan, const Detail& detail);
/// Returns a view of the stand, with a block of water in the place of a tank.
Ref<engine::Texture> PaintPicture(RoomPlan plan, int stand, const Detail& detail);

}
