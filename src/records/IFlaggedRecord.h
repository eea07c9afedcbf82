#pragma once
#include "core/ObservableValue.h"
#include <concepts>
#include <cstdint>

namespace game {

/// Whether a record is protected from being sold in bulk. The numbers are stored.
enum class ItemState : std::uint8_t { Normal, Locked };

/// A record that can be locked, so that selling the unlocked records skips it.
class IFlaggedRecord {
public:
    virtual IObservableProperty<ItemState>& Flag() = 0;
    virtual void SetFlag(ItemState) = 0;

protected:
    ~IFlaggedRecord() = default;
};

/// Returns false for records that can't be locked.
template <class R> bool IsLocked(R& record) {
    if constexpr (std::derived_from<R, IFlaggedRecord>) return record.Flag().Value() != ItemState::Normal;
    else return false;
}

}
