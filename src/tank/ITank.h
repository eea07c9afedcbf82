#pragma once
#include "api/IHostTank.h"
#include "api/kinds/ReleaseMode.h"
#include "api/kinds/WaterPreset.h"
#include "base/Result.h"
#include "records/NamedRecord.h"
#include "tank/ITankModel.h"
#include "tank/ITankRules.h"
#include "tank/TankModule.h"
#include "tank/TankOrigin.h"
#include "tank/collections/TankRecordTypes.h"
#include "tank/shape/TankBuildValues.h"
#include "tank/shape/TankShape.h"

namespace game {

class TankEquipment;
class TankLighting;
class TankListSettings;
struct TankConfig;

/// A tank as the rest of the program sees it. Its service is an ITankModel.
/// The tank owns everything that it returns by reference. To use a collection, include its module's header.
class ITank : public NamedRecord<TankModule>, public IHostTank {
public:
    /// The catalogue entry that the tank was created from.
    virtual const Ref<TankDefinitionLink>& GetLink() const = 0;
    virtual const TankData& GetData() const = 0;

    // Build. The setters notify the service if the value differs.
    virtual const TankShape& GetShape() const = 0;
    virtual const TankValuePair& GetValuePair() const = 0;
    virtual void SetValuePair(const TankValuePair& values) = 0;
    virtual const TankColourValues& GetColourValues() const = 0;
    virtual void SetColourValues(const TankColourValues& values) = 0;
    virtual TankLighting& GetLighting() const = 0;
    /// Attaches the lighting to this tank, has the scene rebuild its lights and the water refresh.
    virtual void SetLighting(const Ref<TankLighting>& lighting) = 0;

    // Collections
    virtual FishSet& GetFish() const = 0;
    virtual DecorationSet& GetDecorations() const = 0;
    virtual DressingSlot& GetDressingSlot() const = 0;
    virtual GroundSlot& GetGroundSlot() const = 0;
    virtual WallBackgroundSet& GetWallBackgrounds() const = 0;
    virtual WaterFilterSet& GetWaterFilters() const = 0;
    virtual RegulatorSet& GetRegulators() const = 0;
    virtual WaterChangerSet& GetWaterChangers() const = 0;
    virtual DosingUnitSet& GetDosingUnits() const = 0;
    virtual SupplySet& GetSupplies() const = 0;
    virtual RoomSlot& GetRoomSlot() const = 0;

    // Water and time
    virtual TankEquipment& GetEquipment() const = 0;
    /// Follows the salinity while the water is simulated; otherwise it is the type that the tank was set up with.
    virtual WaterType GetWaterType() const = 0;
    virtual void SetWaterType(WaterType type) = 0;

    // What the player may do
    virtual TankOrigin GetOrigin() const = 0;
    virtual void SetOrigin(TankOrigin origin) = 0;
    virtual const ITankRules& GetRules() const = 0;

    /// The filters and the sort orders of this tank's lists.
    virtual TankListSettings& GetListSettings() const = 0;

    /// Frees the pictures of the tank's records. Drop also deletes their files, and detaches the water from the records.
    virtual void Release(ReleaseMode mode) = 0;

    // Copying
    /// Returns what an equal tank is created from, without the state of its water.
    TankConfig ExportSnapshot() const;
    /// Returns a copy for that game, with a new identity. It shares nothing with this tank.
    Ref<ITank> Clone(const Ref<IGameState>& owner, bool copyWater) const;
    /// Gives each wall background the picture of the other tank's first background in the same place.
    Outcome CopyWallBackgroundStatesFrom(const ITank& other);

protected:
    using NamedRecord::NamedRecord;
};

}
