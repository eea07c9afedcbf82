#pragma once

// Declares the records of a tank and their containers, so that the tank's headers need not include the modules.

namespace game {

template <class M> class KeyedRecordSet;
template <class M> class KeyedRecordSlot;

class Decoration;
class DosingUnit;
class Dressing;
class Fish;
class Ground;
class Regulator;
class Room;
class Supply;
class WallBackground;
class WaterChanger;
class WaterFilter;

class DecorationSet;
class DressingSlot;
class FishSet;
class WallBackgroundSet;
using DosingUnitSet = KeyedRecordSet<struct DosingUnitModule>;
using GroundSlot = KeyedRecordSlot<struct GroundModule>;
using RegulatorSet = KeyedRecordSet<struct RegulatorModule>;
using RoomSlot = KeyedRecordSlot<struct RoomModule>;
using SupplySet = KeyedRecordSet<struct SupplyModule>;
using WaterChangerSet = KeyedRecordSet<struct WaterChangerModule>;
using WaterFilterSet = KeyedRecordSet<struct WaterFilterModule>;

}
