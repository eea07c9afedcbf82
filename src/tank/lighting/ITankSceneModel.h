#pragma once
#include "base/Ref.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "records/money/StatusValue.h"
#include "tank/lighting/LightingKind.h"

namespace game {

/// The steps of dragging a lamp with a pointer.
enum class DragPhase : std::uint8_t { Begin, Move, End };

/// The scene's side of a tank's lighting, provided by the content. A lamp is named by its index in the tank's list.
class ITankSceneModel : public virtual Shared {
public:
    virtual ChangeStatus CheckMode(LightingMode mode) const = 0;
    virtual void SetMode(LightingMode mode) = 0;
    /// Called when the tank has got another lighting, or its lamps another order: every light must be read again.
    virtual void RebuildLights() = 0;

    virtual void SetBarLevel(float level) = 0;
    virtual void SetBarColour(engine::Color32 colour) = 0;

    // The Validate functions get values within the definition's ranges. They may refuse them, or adjust them: a radius, for example,
    // so that the lamp stays clear of the walls and of other lamps.
    virtual StatusValue<float> ValidateLampsLevel(float level) const = 0;
    virtual StatusValue<float> ValidateLampRadius(int index, float radius) const = 0;
    virtual StatusValue<float> ValidateLampConeAngle(int index, float degrees) const = 0;
    virtual StatusValue<float> ValidateLampIntensity(int index, float intensity) const = 0;

    virtual void SetLampsLevel(float level) = 0;
    virtual void SetLampRadius(int index, float radius) = 0;
    virtual void SetLampConeAngle(int index, float degrees) = 0;
    virtual void SetLampIntensity(int index, float intensity) = 0;
    virtual void SetLampColour(int index, engine::Color32 colour) = 0;

    virtual void OnLampAdded(int index) = 0;
    virtual void OnLampRemoved(int formerIndex) = 0;
    virtual void OnLampReplaced(int index) = 0;

    /// Returns the object that shows the lamp, or null while the tank is not shown.
    virtual Ref<Shared> GetLampObject(int index) const = 0;
    virtual void DragLamp(int index, DragPhase phase, int pointer, const engine::Vector3& point) = 0;
    virtual void SetLampMarked(int index, bool isMarked) = 0;
};

}
