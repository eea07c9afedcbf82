#pragma once
#include "records/containers/KeyedRecordSet.h"
#include "tank/lighting/Lamp.h"
#include "tank/lighting/LightingPart.h"
#include "tank/lighting/TankLightingDefinition.h"

namespace game {

using LampSet = KeyedRecordSet<LampModule>;

/// A tank's lamps, and the level of the light between them. It is the rule of its set and reports each change to the scene.
class LampList final : public LightingPart, private IRecordListRule<LampModule>, private IRecordSetRule<LampModule> {
    StatusValue<float> ValidateLevel(float value) const;
    ValueStatus ApplyLevel(float value);

public:
    using RangeQuery = FloatRange (ILampListDefinition::*)(const LampList&, const VesselShape&) const;
    static constexpr PaidOperation LevelChange{PricedChange::LightingLevel, &LampList::ValidateLevel, &LampList::ApplyLevel};

    LampList(const Ref<IGameState>& owner, const LampListSnapshot& values);
    /// Returns the list of a new tank: with the default lamps, or empty if the definition starts with the bar light.
    static Ref<LampList> CreateDefault(const Ref<IGameState>& owner, const TankLightingDefinition& definition, const VesselShape& shape);

    LightingKind Kind() const override { return LightingKind::Lamps; }
    LampListSnapshot ToSnapshot() const;
    LightingPartValues ToPartValues() const override;

    LampSet& Lamps() { return lamps_; }
    const LampSet& Lamps() const { return lamps_; }
    /// Returns -1 if the lamp is absent.
    int IndexOf(const Lamp& lamp) const;
    /// Returns the lamp that the tank's definition suggests next. It is in no list yet: pass it to `Lamps().Buy`.
    Ref<Lamp> CreateLamp() const;

    /// Returns one of the definition's ranges for this tank: `RangeOf(&ILampListDefinition::RadiusRange)`.
    FloatRange RangeOf(RangeQuery query) const;
    /// Returns the most lamps that a tank of this definition and shape may have.
    int CapacityFor(const ILampListDefinition& definition, const VesselShape& shape) const;

    PaidSetting<LevelChange> level;

private:
    Ref<Lamp> CreateLamp(const ILampListDefinition& definition, const VesselShape& shape) const;
    /// Adds a lamp of a new or restored list, without checks and without notifying the scene.
    void AddInitial(const Ref<Lamp>& lamp);

    LampModule::AddCode CanAdd(const Ref<Lamp>&) override;
    LampModule::RemoveCode CanRemove(const Ref<Lamp>&) override;
    LampModule::ReplaceCode CanReplace(const Ref<Lamp>&, const Ref<Lamp>&) override;
    MoveOutcome CanMove(const Ref<Lamp>&, const Ref<Lamp>&) override;
    int MaxCount(const Ref<Lamp>&) override;
    void OnAdded(const Ref<Lamp>& lamp, const Ref<Shared>&) override;
    void OnRemoved(const Ref<Lamp>& lamp, int formerIndex) override;
    void OnReplaced(const Ref<Lamp>& old, const Ref<Lamp>& lamp) override;
    void OnMoved() override;

    LampSet lamps_{Context(), *this, *this};
};

}
