#pragma once
#include "api/IRecordService.h"
#include "engine/math/Color.h"
#include "records/living/WaterEffectSource.h"
#include "records/pictures/AssetSlotLoader.h"

namespace game {

class IWallCoatingService;

/// The content's counterpart of one wall background. Only that of a picture background is notified as the owner of a picture.
class IWallBackgroundService : public IRecordService, public WaterEffectSource, public IAssetSlotOwner {
public:
    /// Called after the player has changed a colour of a coloured background.
    virtual void SetFirstColour(engine::Color32 colour) = 0;
    virtual void SetSecondColour(engine::Color32 colour) = 0;
    /// Called after the coating was added, replaced or removed. Either argument may be null.
    virtual void OnCoatingChanged(IWallCoatingService* old, IWallCoatingService* coating) = 0;
};

}
