/*
 * Keeps a tank's lamps and serves as the rule of its own set: the Can methods and MaxCount decide
 * from the tank's state, definition and shape, and the On methods link or unlink the lamp and tell
 * the scene by index. Default and restored lamps bypass this path through AddInitial, because the
 * list has no tank yet. Everything that goes through Tank() needs the lighting to be attached
 * first.
 */
#include "tank/lighting/LampList.h"

namespace game {

LampList::LampList(const Ref<IGameState>& owner, const LampListSnapshot& values) : LightingPart(owner), level(*this, values.level) {
    for (auto& lamp : values.lamps) AddInitial(New<Lamp>(owner, lamp));
}

Ref<LampList> LampList::CreateDefault(const Ref<IGameState>& owner, const TankLightingDefinition& definition, const VesselShape& shape) {
    const auto& lamps = *definition.lamps;
    // The list gets its default level even if the tank starts with the bar light, so the level is
    // ready when the first lamp is added.
    auto list = New<LampList>(owner, LampListSnapshot{.level = lamps.DefaultLevel(shape)});
    if (definition.defaultKind != LightingKind::Lamps) return list;
    // With a default of 6 lamps and a definition maximum of 10, the capacity is 4 and so is the
    // count.
    const int count = std::min(lamps.DefaultLampCount(*list, shape), list->CapacityFor(lamps, shape));
    // Each lamp joins the list before the next is created, so the definition sees the earlier ones
    // when it picks values such as the position.
    for (int i = 0; i < count; ++i) list->AddInitial(list->CreateLamp(lamps, shape));
    return list;
}

LampListSnapshot LampList::ToSnapshot() const { return {.level = level.Get(), .lamps = lamps_.ToSnapshots()}; }

LightingPartValues LampList::ToPartValues() const { return {.kind = Kind(), .lamps = ToSnapshot()}; }

int LampList::IndexOf(const Lamp& lamp) const {
    auto& items = lamps_.Items();
    // Compares identity, not values: two lamps with equal settings are still different lamps.
    for (int index = 0; index < items.Count(); ++index)
        if (items[index].Get() == &lamp) return index;
    return -1;
}

Ref<Lamp> LampList::CreateLamp() const {
    auto tank = Tank();
    return CreateLamp(*tank->GetLightingDefinition().lamps, tank->GetEquipmentShape());
}

Ref<Lamp> LampList::CreateLamp(const ILampListDefinition& definition, const VesselShape& shape) const {
    // Braced initialisers run from left to right, and this is the order in which the definition
    // expects its questions.
    return New<Lamp>(Owner(), LampSnapshot{.radius = definition.NewRadius(*this, shape),
                                           .coneAngle = definition.NewConeAngle(*this, shape),
                                           .colour = definition.NewColour(*this, shape),
                                           .intensity = definition.NewIntensity(*this, shape),
                                           .position = definition.NewPosition(*this, shape)});
}

void LampList::AddInitial(const Ref<Lamp>& lamp) {
    // Set by hand because OnAdded, which does this for later lamps, would also call the scene
    // through a tank that isn't there yet.
    lamp->list_ = this;
    lamps_.AddUnchecked(lamp);
}

FloatRange LampList::RangeOf(RangeQuery query) const {
    auto tank = Tank();
    return std::invoke(query, *tank->GetLightingDefinition().lamps, *this, tank->GetEquipmentShape());
}

int LampList::CapacityFor(const ILampListDefinition& definition, const VesselShape& shape) const {
    // A maximum of 3 stays 3, but 6 becomes 4, the most that can be stored and shown.
    return std::min(definition.LampCountRange(*this, shape).maximum, LampListSnapshot::MaxLamps);
}

StatusValue<float> LampList::ValidateLevel(float value) const {
    // The definition's range comes first, so the scene is asked only about levels within it.
    if (!RangeOf(&ILampListDefinition::LevelRange).Contains(value)) return ValueStatus::OutOfRange;
    return Tank()->SceneModel().ValidateLampsLevel(value);
}

ValueStatus LampList::ApplyLevel(float value) {
    ChangeScene(&ITankSceneModel::SetLampsLevel, value);
    return ValueStatus::Accepted;
}

// Full here means no room at the lamp's position for its radius; the limit on the number of lamps
// comes from MaxCount. AddCode has no value for a tank that forbids changes, so that case is an
// Error.
LampModule::AddCode LampList::CanAdd(const Ref<Lamp>& lamp) {
    using enum LampModule::AddCode;
    auto tank = Tank();
    if (!tank->CanChangeLamps()) return Error;
    const auto& definition = *tank->GetLightingDefinition().lamps;
    return definition.HasRoomAt(*this, tank->GetEquipmentShape(), lamp->Position(), lamp->radius.Get()) ? Ok : Full;
}

LampModule::RemoveCode LampList::CanRemove(const Ref<Lamp>&) {
    return Tank()->CanChangeLamps() ? LampModule::RemoveCode::Ok : LampModule::RemoveCode::Locked;
}

LampModule::ReplaceCode LampList::CanReplace(const Ref<Lamp>&, const Ref<Lamp>&) {
    return Tank()->CanChangeLamps() ? LampModule::ReplaceCode::Ok : LampModule::ReplaceCode::Error;
}

MoveOutcome LampList::CanMove(const Ref<Lamp>&, const Ref<Lamp>&) {
    return Tank()->CanChangeLamps() ? MoveOutcome::Done : MoveOutcome::Failed;
}

int LampList::MaxCount(const Ref<Lamp>&) {
    auto tank = Tank();
    return CapacityFor(*tank->GetLightingDefinition().lamps, tank->GetEquipmentShape());
}

void LampList::OnAdded(const Ref<Lamp>& lamp, const Ref<Shared>&) {
    lamp->list_ = this;
    // The lamp must already be in the set, otherwise IndexOf would give the scene -1.
    ChangeScene(&ITankSceneModel::OnLampAdded, IndexOf(*lamp));
}

// The index comes from the caller because the lamp can no longer be looked up. Clearing the link
// afterwards makes later changes to the lamp's values return Failed.
void LampList::OnRemoved(const Ref<Lamp>& lamp, int formerIndex) {
    ChangeScene(&ITankSceneModel::OnLampRemoved, formerIndex);
    lamp->list_ = {};
}

void LampList::OnReplaced(const Ref<Lamp>& old, const Ref<Lamp>& lamp) {
    lamp->list_ = this;
    // The new lamp takes over the place of the old one, so one index tells the scene which light
    // to exchange.
    ChangeScene(&ITankSceneModel::OnLampReplaced, IndexOf(*lamp));
    old->list_ = {};
}

// The scene knows lamps by their indices, so it would otherwise apply later changes to the wrong lamp.
void LampList::OnMoved() { ChangeScene(&ITankSceneModel::RebuildLights); }

}
