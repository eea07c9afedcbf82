/*
 * Implements one lamp of a tank's LampList. The scene knows a lamp only by its index, so checks
 * and changes look up the index, reach the tank through the list and then call the scene model.
 * For a lamp that is in no list the index is negative: checking or applying a setting then fails,
 * while its position and mark can still be set.
 */
#include "tank/lighting/Lamp.h"
#include "tank/lighting/LampList.h"

namespace game {

namespace {

using SceneCheck = StatusValue<float> (ITankSceneModel::*)(int, float) const;

/// Checks a value against the definition's range, then lets the scene refuse or adjust it.
StatusValue<float> Validate(const Lamp& lamp, LampList::RangeQuery range, SceneCheck check, float value) {
    const int index = lamp.Index();
    if (index < 0) return ValueStatus::Failed;
    // Not null here, because Index returns -1 when the list is gone.
    auto list = lamp.List();
    // The range comes first, since the scene expects values within it. With a range of 10 to 40,
    // 50 is refused without asking the scene, while 30 is passed on and may come back adjusted.
    if (!list->RangeOf(range).Contains(value)) return ValueStatus::OutOfRange;
    return (list->Tank()->SceneModel().*check)(index, value);
}

template <class T> ValueStatus Apply(const Lamp& lamp, void (ITankSceneModel::*set)(int, T), T value) {
    const int index = lamp.Index();
    if (index < 0) return ValueStatus::Failed;
    // Goes through the list's ChangeScene, whereas Drag and SetMarked call the scene model
    // directly.
    lamp.List()->ChangeScene(set, index, value);
    return ValueStatus::Accepted;
}

}

Lamp::Lamp(const Ref<IGameState>& owner, const LampSnapshot& values)
    : ModuleRecord(owner),
      radius(*this, values.radius),
      coneAngle(*this, values.coneAngle),
      intensity(*this, values.intensity),
      colour(*this, values.colour),
      position_(values.position),
      state_(values.state) {}

// The mark is not part of the snapshot, so it isn't saved with the lamp.
LampSnapshot Lamp::ToSnapshot() const {
    return {.radius = radius.Get(),
            .coneAngle = coneAngle.Get(),
            .colour = colour.Get(),
            .intensity = intensity.Get(),
            .position = position_,
            .state = state_.Value()};
}

// The lamp holds its list weakly, so this is null once the list no longer exists.
Ref<LampList> Lamp::List() const { return list_.Lock(); }

int Lamp::Index() const {
    auto list = List();
    // Looked up at each call rather than stored, because changes to the list shift it: after the
    // lamp at 0 is removed, the one at 2 is at 1.
    return list ? list->IndexOf(*this) : -1;
}

ValueStatus Lamp::SetPosition(const engine::Vector2& position) {
    // NaN or infinity in either coordinate leaves the old position unchanged. An accepted position
    // is only stored; the scene isn't told.
    if (!std::isfinite(position.x) || !std::isfinite(position.y)) return ValueStatus::OutOfRange;
    position_ = position;
    return ValueStatus::Accepted;
}

Ref<Shared> Lamp::GetSceneObject() const {
    const int index = Index();
    // Null can mean that the lamp is in no list or that the scene isn't showing the tank.
    return index < 0 ? nullptr : List()->Tank()->SceneModel().GetLampObject(index);
}

void Lamp::Drag(DragPhase phase, int pointer, const engine::Vector3& point) {
    if (const int index = Index(); index >= 0) List()->Tank()->SceneModel().DragLamp(index, phase, pointer, point);
}

void Lamp::SetMarked(bool isMarked) {
    // Stored even if the lamp is in no list and the scene can't be told.
    isMarked_ = isMarked;
    if (const int index = Index(); index >= 0) List()->Tank()->SceneModel().SetLampMarked(index, isMarked);
}

StatusValue<float> Lamp::ValidateRadius(float value) const {
    return Validate(*this, &ILampListDefinition::RadiusRange, &ITankSceneModel::ValidateLampRadius, value);
}

StatusValue<float> Lamp::ValidateConeAngle(float value) const {
    return Validate(*this, &ILampListDefinition::ConeAngleRange, &ITankSceneModel::ValidateLampConeAngle, value);
}

StatusValue<float> Lamp::ValidateIntensity(float value) const {
    return Validate(*this, &ILampListDefinition::IntensityRange, &ITankSceneModel::ValidateLampIntensity, value);
}

ValueStatus Lamp::ApplyRadius(float value) { return Apply(*this, &ITankSceneModel::SetLampRadius, value); }
ValueStatus Lamp::ApplyConeAngle(float value) { return Apply(*this, &ITankSceneModel::SetLampConeAngle, value); }
ValueStatus Lamp::ApplyIntensity(float value) { return Apply(*this, &ITankSceneModel::SetLampIntensity, value); }
// No range is consulted for a colour here; Failed means that the lamp is in no list.
ValueStatus Lamp::ApplyColour(engine::Color32 value) { return Apply(*this, &ITankSceneModel::SetLampColour, value); }

}
