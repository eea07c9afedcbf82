#pragma once
#include "api/kinds/AmountKind.h"

namespace game {

class BigInteger;

/// An amount of money as the texts see it.
class IAmount {
public:
    virtual AmountKind Kind() const = 0;
    virtual const BigInteger& Value() const = 0;

protected:
    constexpr ~IAmount() = default;
};

}
