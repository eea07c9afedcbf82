#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// A whole number of any size. Values that fit into 64 bits live in the object itself and allocate nothing.
class BigInteger {
public:
    BigInteger() = default;
    BigInteger(std::int64_t value) : small_(value) {}
    BigInteger(int value) : small_(value) {}
    BigInteger(const BigInteger& other);
    BigInteger(BigInteger&& other) noexcept;
    BigInteger& operator=(BigInteger other) noexcept;
    ~BigInteger() { if (large_) Free(); }

    static BigInteger FromUnsigned(std::uint64_t value);
    /// Truncates; not-a-number and infinity give 0.
    static BigInteger FromDouble(double value);
    /// Decimal digits with an optional sign; false and zero for anything else.
    static bool TryParse(std::string_view text, BigInteger& value);
    /// Two's complement, lowest byte first.
    static BigInteger FromBytes(const std::uint8_t* bytes, std::size_t count);
    /// The fewest bytes that keep the sign; zero is one byte.
    std::vector<std::uint8_t> ToBytes() const;

    bool FitsInt64() const { return !large_; }
    /// The nearest 64-bit value.
    std::int64_t ToInt64() const;
    double ToDouble() const;
    std::string ToString() const;
    int Sign() const;
    bool IsZero() const { return !large_ && small_ == 0; }
    bool IsEven() const;

    BigInteger operator-() const;
    BigInteger& operator+=(const BigInteger& other);
    BigInteger& operator-=(const BigInteger& other);
    BigInteger& operator*=(const BigInteger& other);
    friend BigInteger operator+(BigInteger a, const BigInteger& b) { return a += b; }
    friend BigInteger operator-(BigInteger a, const BigInteger& b) { return a -= b; }
    friend BigInteger operator*(BigInteger a, const BigInteger& b) { return a *= b; }
    /// Truncates towards zero; a zero divisor raises DivisionError.
    friend BigInteger operator/(const BigInteger& a, const BigInteger& b);
    /// Has the sign of the dividend.
    friend BigInteger operator%(const BigInteger& a, const BigInteger& b);
    friend bool operator==(const BigInteger& a, const BigInteger& b) { return (a <=> b) == 0; }
    friend std::strong_ordering operator<=>(const BigInteger& a, const BigInteger& b) {
        return a.large_ || b.large_ ? Compare(a, b) : a.small_ <=> b.small_;
    }

private:
    struct Large;
    class Wide;
    static std::strong_ordering Compare(const BigInteger& a, const BigInteger& b);
    static BigInteger From(const Large& value);
    void Free();
    std::int64_t small_ = 0;
    Large* large_ = nullptr;   ///< only for values that don't fit into small_
};

/// How a quotient is rounded. The numbers are fixed.
enum class RoundingMode : std::uint8_t { Up, Down, Nearest };

/// Quotient and remainder by truncation, then the quotient rounded: up adds one for any positive remainder, nearest from half on.
BigInteger DivideRounded(const BigInteger& dividend, const BigInteger& divisor, RoundingMode mode, BigInteger* remainder = nullptr);

}
