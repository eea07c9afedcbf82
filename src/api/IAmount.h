#pragma once
#include "api/kinds/AmountKind.h"

namespace game {

class BigInteger;

/// A read-only amount of money, for formatting.
class IAmount {
public:
    virtual AmountKind Kind() const = 0;
    virtual const BigInteger& Value() const = 0;

protected:
    constexpr ~IAmount() = default;
};

}
