#pragma once
#include "api/IStoredAsset.h"

namespace game {

/// The thumbnails of tanks for lists and the Workshop. That of the shown tank is rendered, any other is the stored one.
/// A tank that was never seen has the thumbnail of its kind.
class TankPreviews final : public IPreviewSource {
public:
    Ref<IStoredAsset> PreviewOf(const ITank& tank) override;
    void CopyPreview(const ITank& tank, const ITank& copy) override;
};

}
