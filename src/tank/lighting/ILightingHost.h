#pragma once
#include "base/Ref.h"

namespace game {

class ITankSceneModel;
class VesselShape;
struct TankLightingDefinition;

/// The tank as its lighting sees it. The tank owns its lighting, which keeps only a WeakRef to it.
class ILightingHost : public virtual Shared {
public:
    virtual const VesselShape& GetEquipmentShape() const = 0;
    virtual const TankLightingDefinition& GetLightingDefinition() = 0;
    virtual ITankSceneModel& SceneModel() = 0;
    /// Returns whether lamps may be added, removed, replaced and reordered.
    virtual bool CanChangeLamps() = 0;
    /// Called after every change that reached the scene, so that the water can take up the new light.
    virtual void OnLightChanged() = 0;
};

}
