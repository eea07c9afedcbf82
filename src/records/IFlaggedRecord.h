#pragma once
#include "core/ObservableValue.h"
#include <concepts>
#include <cstdint>

namespace game {

/// Whether people may part with a record by the way. The numbers are stored.
enum class ItemState : std::uint8_t { Normal, Locked };

/// A record that can be locked: it stays when the others are given up.
class IFlaggedRecord {
public:
    virtual IObservableProperty<ItemState>& Flag() = 0;
    virtual void SetFlag(ItemState) = 0;

protected:
    ~IFlaggedRecord() = default;
};

/// False for records that can't be locked.
template <class R> bool IsLocked(R& record) {
    if constexpr (std::derived_from<R, IFlaggedRecord>) return record.Flag().Value() != ItemState::Normal;
    else return false;
}

}
