#pragma once
#include "api/kinds/WaterPreset.h"
#include "tank/TankOrigin.h"
#include "tank/collections/TankRecordValues.h"
#include "tank/lighting/TankLightingSnapshot.h"
#include "tank/shape/TankBuildValues.h"
#include "tank/shape/TankShape.h"
#include "tank/time/TankEquipmentSnapshot.h"

namespace game {

class ITank;

/// The complete saved state of one tank.
struct TankSnapshot {
    static constexpr FailureCode Failure = FailureCode::Tank;

    TypedValue identity = TypedValue::DefaultOf(IdentityKind::Tank);
    TypedValue source = TypedValue::DefaultOf(IdentityKind::TankModel);   ///< the catalogue entry that the tank was created from
    std::string name{};
    WaterType waterType = WaterType::Salt;
    TankShapeRecord shape{};
    TankColourValues colourValues{};
    TankValuePair valuePair{};
    TankLightingSnapshot lighting{};
    TankRecordSnapshots records{};
    Bytes serviceState{};
    TankOrigin origin = TankOrigin::Created;
    std::optional<TankEquipmentSnapshot> equipment{};   ///< missing in files from before version 10
    std::uint16_t version = 0;   ///< of the file that it was read from, or SaveVersion for a captured tank; not stored

    bool operator==(const TankSnapshot&) const = default;

    /// With `startWithEmptyEquipment` the water and the tank's time are left out.
    static TankSnapshot Capture(const ITank& tank, bool startWithEmptyEquipment = false);

    /// Draws fresh identities for the tank and for its wall pictures, so that they collide with none of that game.
    void Reidentify(IGameState& owner);
    /// Sets the origin and draws fresh identities.
    void MarkOrigin(TankOrigin newOrigin, IGameState& owner);
    /// Sets the origin BuiltIn and the tank's identity. The wall pictures keep theirs.
    void MarkBuiltIn(const TypedValue& fixedIdentity);

    /// Forgets the water and the tank's time.
    void ResetEquipment() { equipment.emplace(); }
    /// `TakeFishList` and `TakeDecorationList` leave an empty list behind.
    std::vector<FishSnapshot> TakeFishList() { return std::exchange(records.fish, {}); }
    std::vector<DecorationSnapshot> TakeDecorationList() { return std::exchange(records.decorations, {}); }

    /// Files up to version 3 hold no usable colour values: returns those of a new tank of this kind and shape, if the kind is known.
    TankColourValues GetColourValuesUpgraded(const IGameState& owner) const;

    /// `Write` and `Read` throw for lists that are longer than the IReadSettings allow. Missing equipment is written as empty.
    void Write(DataWriter& writer) const;
    static TankSnapshot Read(DataReader& reader, std::uint16_t version);
};

}
