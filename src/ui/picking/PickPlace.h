#pragma once
#include "tank/ITank.h"
#include <optional>
#include <variant>

namespace game {

class DosingChannel;
class FilterMedium;
class WaterChangerPlan;

/// Returns whether the tank belongs to a game. A stage's own tank is in no collection, only the game's target.
bool IsInGame(const ITank& tank);

/// Return whether the tank has the record.
inline bool Holds(const ITank& tank, const Ref<ITank>& itself) { return &tank == itself.Get(); }
bool Holds(const ITank& tank, const Ref<Decoration>& decoration);
bool Holds(const ITank& tank, const Ref<Fish>& fish);
bool Holds(const ITank& tank, const Ref<Ground>& ground);
bool Holds(const ITank& tank, const Ref<WallBackground>& wall);
bool Holds(const ITank& tank, const Ref<WaterFilter>& filter);
bool Holds(const ITank& tank, const Ref<Regulator>& regulator);
bool Holds(const ITank& tank, const Ref<DosingUnit>& unit);
bool Holds(const ITank& tank, const Ref<WaterChanger>& changer);

/// Return whether the record has this position. A device always has room for a new item, which is null.
template <class Record, class Position> bool Has(const Record&, const Position&) { return true; }
bool Has(const Ground& ground, std::size_t material);
bool Has(const WaterFilter& filter, const Ref<FilterMedium>& medium);
bool Has(const DosingUnit& unit, const Ref<DosingChannel>& channel);
bool Has(const WaterChanger& changer, const Ref<WaterChangerPlan>& plan);

/// Where a pick goes: a record in a tank, or the tank itself, and a position in that where it has several.
template <class R, class P = std::monostate> struct PickPlace {
    Ref<ITank> tank;
    Ref<R> record;
    P position{};

    bool operator==(const PickPlace&) const = default;
    ServiceContainer& Context() const { return tank->Context(); }
    Ref<IGameState> Owner() const { return tank->Owner(); }
    bool Exists() const { return tank && record && IsInGame(*tank) && Holds(*tank, record) && Has(*record, position); }
};

/// Remembers a place for an answer that comes later, without keeping the tank or the record alive.
template <class R, class P> class WeakPlace {
public:
    WeakPlace(const PickPlace<R, P>& place) : tank_(place.tank), record_(place.record), position_(place.position) {}

    /// Returns nothing if the tank, the record or the position is gone.
    std::optional<PickPlace<R, P>> Find() const {
        std::optional<PickPlace<R, P>> place({tank_.Lock(), record_.Lock(), position_});
        if (!place->Exists()) place.reset();
        return place;
    }

private:
    WeakRef<ITank> tank_;
    WeakRef<R> record_;
    P position_;
};

}
