#pragma once
#include "base/Bytes.h"
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

namespace game {

/// An integer of any size. Values that fit into 64 bits are stored inline and allocate nothing.
class BigInteger {
public:
    constexpr BigInteger() = default;
    constexpr BigInteger(std::int64_t value) : small_(value) {}
    constexpr BigInteger(int value) : small_(value) {}
    BigInteger(const BigInteger& other) : small_(other.small_), large_(other.large_ ? Copy(*other.large_) : nullptr) {}
    constexpr BigInteger(BigInteger&& other) noexcept
        : small_(std::exchange(other.small_, 0)), large_(std::exchange(other.large_, nullptr)) {}
    BigInteger& operator=(BigInteger other) noexcept {
        std::swap(small_, other.small_);
        std::swap(large_, other.large_);
        return *this;
    }
    constexpr ~BigInteger() {
        if (large_) Free();
    }

    static BigInteger FromUnsigned(std::uint64_t value);
    /// Truncates. Returns 0 for NaN and infinity.
    static BigInteger FromDouble(double value);
    /// Parses decimal digits with an optional sign. For any other text, sets `value` to 0 and returns false.
    static bool TryParse(std::string_view text, BigInteger& value);
    /// Reads two's complement, little-endian.
    static BigInteger FromBytes(const std::uint8_t* bytes, std::size_t count);
    /// Returns the shortest little-endian two's complement form. Zero takes one byte.
    Bytes ToBytes() const;

    bool FitsInt64() const { return !large_; }
    /// Returns the value, clamped to the 64-bit range.
    std::int64_t ToInt64() const { return large_ ? NearestInt64Limit() : small_; }
    double ToDouble() const;
    std::string ToString() const;
    int Sign() const { return large_ ? SignOfLarge() : (small_ > 0) - (small_ < 0); }
    bool IsZero() const { return !large_ && small_ == 0; }
    bool IsEven() const;

    BigInteger operator-() const;
    BigInteger& operator+=(const BigInteger& other) {
        std::int64_t result;
        if (large_ || other.large_ || __builtin_add_overflow(small_, other.small_, &result)) return AddLarge(other);
        small_ = result;
        return *this;
    }
    BigInteger& operator-=(const BigInteger& other) {
        std::int64_t result;
        if (large_ || other.large_ || __builtin_sub_overflow(small_, other.small_, &result)) return SubtractLarge(other);
        small_ = result;
        return *this;
    }
    BigInteger& operator*=(const BigInteger& other) {
        std::int64_t result;
        if (large_ || other.large_ || __builtin_mul_overflow(small_, other.small_, &result)) return MultiplyLarge(other);
        small_ = result;
        return *this;
    }
    friend BigInteger operator+(BigInteger a, const BigInteger& b) { return a += b; }
    friend BigInteger operator-(BigInteger a, const BigInteger& b) { return a -= b; }
    friend BigInteger operator*(BigInteger a, const BigInteger& b) { return a *= b; }
    /// Truncates towards zero. Throws DivisionError for a zero divisor.
    friend BigInteger operator/(const BigInteger& a, const BigInteger& b);
    /// The remainder has the sign of the dividend. Throws DivisionError for a zero divisor.
    friend BigInteger operator%(const BigInteger& a, const BigInteger& b);
    friend bool operator==(const BigInteger& a, const BigInteger& b) { return (a <=> b) == 0; }
    friend std::strong_ordering operator<=>(const BigInteger& a, const BigInteger& b) {
        return a.large_ || b.large_ ? Compare(a, b) : a.small_ <=> b.small_;
    }

private:
    struct Large;
    class GmpView;
    static std::strong_ordering Compare(const BigInteger& a, const BigInteger& b);
    static BigInteger From(Large& value);
    static Large* Copy(const Large& value);
    void Free();
    int SignOfLarge() const;
    std::int64_t NearestInt64Limit() const;
    BigInteger& AddLarge(const BigInteger& other);
    BigInteger& SubtractLarge(const BigInteger& other);
    BigInteger& MultiplyLarge(const BigInteger& other);
    std::int64_t small_ = 0;
    Large* large_ = nullptr;   ///< only for values that don't fit into small_
};

/// How a quotient is rounded. The numbers are fixed.
enum class RoundingMode : std::uint8_t { Up, Down, Nearest };

/// Returns the truncated quotient, plus one for any positive remainder (Up) or for one of at least half the divisor (Nearest).
/// `remainder` receives the remainder of the truncating division.
BigInteger DivideRounded(const BigInteger& dividend, const BigInteger& divisor, RoundingMode mode, BigInteger* remainder = nullptr);

}
