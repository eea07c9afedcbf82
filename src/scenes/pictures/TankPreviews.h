#pragma once
#include "api/IStoredAsset.h"

namespace game {

/// The pictures of tanks for lists and the Workshop. That of the shown tank is taken anew, any other is its stored thumbnail.
/// A tank that was never seen has the picture of its kind.
class TankPreviews final : public IPreviewSource {
public:
    Ref<IStoredAsset> PreviewOf(const ITank& tank) override;
};

}
