#pragma once
#include <cstdint>

namespace game {

/// A game, as a `BalanceCheck` sees it: it is marked when a payment has deducted nothing. The mark is saved.
class ICodeTarget {
public:
    /// Keeps the code of what was found; 0 means nothing.
    virtual void SetMark(std::uint8_t code) = 0;

protected:
    ~ICodeTarget() = default;
};

}
