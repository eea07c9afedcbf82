#pragma once
#include "api/IAmount.h"
#include "base/BigInteger.h"

namespace game {

/// The result of comparing two amounts. Kinds are compared before values.
enum class AmountComparison : std::uint8_t { Incomparable, KindBefore, KindAfter, Equal, Greater, Smaller };

/// An amount of one kind of money: a price, a balance, a refund. May be negative and of any size.
class Amount final : public IAmount {
public:
    static const Amount Zero;
    /// The cost of a change whose price is unknown: more than anybody can pay.
    static const Amount Maximum;

    constexpr Amount() = default;
    constexpr Amount(AmountKind kind, BigInteger value) : value_(std::move(value)), kind_(kind) {}

    AmountKind Kind() const override { return kind_; }
    const BigInteger& Value() const override { return value_; }
    bool IsZero() const { return value_.IsZero(); }
    bool IsPositive() const { return value_.Sign() > 0; }
    bool IsNegative() const { return value_.Sign() < 0; }
    bool SameKind(const Amount& other) const { return kind_ == other.kind_; }

    /// `AddInPlace` and `SubtractInPlace` return false, and change nothing, if the kinds differ.
    bool AddInPlace(const Amount& other) {
        if (SameKind(other)) value_ += other.value_;
        return SameKind(other);
    }
    bool SubtractInPlace(const Amount& other) {
        if (SameKind(other)) value_ -= other.value_;
        return SameKind(other);
    }
    /// `Plus` and `Minus` return this amount unchanged if the kinds differ.
    Amount Plus(const Amount& other) const { return {kind_, SameKind(other) ? value_ + other.value_ : value_}; }
    Amount Minus(const Amount& other) const { return {kind_, SameKind(other) ? value_ - other.value_ : value_}; }
    /// Returns the same worth in another kind.
    Amount ConvertTo(AmountKind kind, RoundingMode mode) const;

    /// Returns Incomparable if the kinds differ and one of them is unknown.
    AmountComparison CompareTo(const Amount& other) const;
    friend bool operator==(const Amount& a, const Amount& b) { return a.kind_ == b.kind_ && a.value_ == b.value_; }
    /// Sorts by kind, then by value.
    friend std::strong_ordering operator<=>(const Amount& a, const Amount& b) {
        return a.kind_ == b.kind_ ? a.value_ <=> b.value_ : a.kind_ <=> b.kind_;
    }

private:
    BigInteger value_;
    AmountKind kind_ = AmountKind::Unit;
};

inline constexpr Amount Amount::Zero;
inline constexpr Amount Amount::Maximum{AmountKind::Ten, 9'999'999'999'999'999};

}
