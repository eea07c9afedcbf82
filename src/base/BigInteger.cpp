/*
 * Does the part of the integer arithmetic, parsing and conversion that 64 bits can't hold, by
 * means of GMP. The inline operators of the header come here when an operand is large or the
 * result overflows. A value that fits into 64 bits must be in `small_` with `large_` null, since
 * the header's tests for zero and for size look only at that. Large::Apply restores this rule
 * after a change in place, and From does so for results built in a temporary Large. Operands are
 * read through GmpView, which spares small ones an allocation.
 */
#include "base/BigInteger.h"
#include "base/Errors.h"
#include <bit>
#include <cmath>
#include <gmp.h>
#include <limits>
#include <utility>

namespace game {

using Int64Limits = std::numeric_limits<std::int64_t>;

static_assert(sizeof(long) == sizeof(std::int64_t), "GMP takes small values as long.");

/// A value in GMP's representation.
struct BigInteger::Large {
    Large() { mpz_init(value); }
    explicit Large(std::int64_t small) { mpz_init_set_si(value, small); }
    Large(const Large& other) { mpz_init_set(value, other.value); }
    Large& operator=(const Large&) = delete;
    ~Large() { mpz_clear(value); }
    operator mpz_ptr() { return value; }
    operator mpz_srcptr() const { return value; }

    /// Applies the operation to `number` in place. A result that fits into 64 bits is stored in `small_` again.
    static BigInteger& Apply(BigInteger& number, void (*operation)(mpz_ptr, mpz_srcptr, mpz_srcptr), const BigInteger& other);

    mpz_t value;
};

/// A read-only GMP view of a small or large number. Copies nothing.
class BigInteger::GmpView {
public:
    explicit GmpView(const BigInteger& number) : view_(number.large_ ? number.large_->value : smallView_) {
        if (number.large_) return;
        // Negating as unsigned is defined even for the smallest value: -2^63 becomes the magnitude
        // 2^63, which has no signed counterpart.
        limb_ = number.small_ < 0 ? 0 - mp_limb_t(number.small_) : mp_limb_t(number.small_);
        // GMP takes the sign from the limb count, so Sign() serves as the count: -1 or 1 for one
        // limb, 0 for zero.
        mpz_roinit_n(smallView_, &limb_, number.Sign());
    }
    // `view_` may point into this very object, so a copy would point into the other one.
    GmpView(const GmpView&) = delete;
    GmpView& operator=(const GmpView&) = delete;
    operator mpz_srcptr() const { return view_; }

private:
    mp_limb_t limb_;
    mpz_t smallView_;
    mpz_srcptr view_;
};

BigInteger& BigInteger::Large::Apply(BigInteger& number, void (*operation)(mpz_ptr, mpz_srcptr, mpz_srcptr), const BigInteger& other) {
    if (!number.large_) number.large_ = new Large(std::exchange(number.small_, 0));
    // The view is made after `number` was converted, so `x += x` works: both operands are then the
    // same large value, which GMP allows as its output too.
    operation(*number.large_, *number.large_, GmpView(other));
    // The assignment swaps the large value into a temporary, whose destructor frees it.
    if (mpz_fits_slong_p(*number.large_)) number = std::int64_t(mpz_get_si(*number.large_));
    return number;
}

BigInteger BigInteger::From(Large& value) {
    BigInteger result;
    if (mpz_fits_slong_p(value)) {
        result.small_ = mpz_get_si(value);
    } else {
        result.large_ = new Large;
        // Takes over the digits without copying them. The caller's Large holds zero afterwards and
        // is still cleared by its own destructor.
        mpz_swap(*result.large_, value);
    }
    return result;
}
BigInteger::Large* BigInteger::Copy(const Large& value) { return new Large(value); }
void BigInteger::Free() { delete large_; }

BigInteger BigInteger::FromUnsigned(std::uint64_t value) {
    if (value <= std::uint64_t(Int64Limits::max())) return std::int64_t(value);
    Large large;
    mpz_set_ui(large, value);
    return From(large);
}
BigInteger BigInteger::FromDouble(double value) {
    if (!std::isfinite(value)) return 0;
    // The bound lies just below 2^63, about 9.223e18, so the cast can't overflow. Doubles between
    // the two go through GMP, and From stores them inline again.
    if (std::abs(value) < 9.2e18) return std::int64_t(value);
    Large large;
    mpz_set_d(large, value);
    return From(large);
}
bool BigInteger::TryParse(std::string_view text, BigInteger& value) {
    value = 0;
    auto digits = text;
    if (!digits.empty() && (digits[0] == '-' || digits[0] == '+')) digits.remove_prefix(1);
    // GMP would skip white space in the text, so everything but digits is refused beforehand.
    if (digits.empty() || digits.find_first_not_of("0123456789") != digits.npos) return false;
    Large large;
    mpz_set_str(large, std::string(digits).c_str(), 10);
    if (text[0] == '-') mpz_neg(large, large);
    value = From(large);
    return true;
}
BigInteger BigInteger::FromBytes(const std::uint8_t* bytes, std::size_t count) {
    if (count == 0) return 0;
    if (count <= sizeof(std::int64_t)) {
        // The top byte is read as signed and so extends the sign: the bytes 00 FF start as -1 and
        // end as -256.
        std::int64_t small = std::int8_t(bytes[count - 1]);
        for (auto i = count - 1; i > 0; --i) small = small << 8 | bytes[i - 1];
        return small;
    }
    Large large;
    mpz_import(large, count, -1, 1, 0, 0, bytes);
    // The import reads the bytes as unsigned. If the top bit is set, 2^(8 * count) is subtracted:
    // nine bytes of FF give 2^72 - 1, then -1.
    if (bytes[count - 1] & 0x80) {
        Large modulus;
        mpz_setbit(modulus, count * 8);
        mpz_sub(large, large, modulus);
    }
    return From(large);
}
Bytes BigInteger::ToBytes() const {
    // n bytes hold -2^(8n-1) to 2^(8n-1)-1, so a negative value needs the bits of its complement
    if (!large_) {
        // Dividing by 8 and adding 1 leaves room for the sign bit. 127 has 7 bits and takes one
        // byte, 128 has 8 and takes two, and -128 has the complement 127 and takes one.
        Bytes bytes(std::bit_width(std::uint64_t(small_ < 0 ? ~small_ : small_)) / 8 + 1);
        for (std::size_t i = 0; i < bytes.size(); ++i) bytes[i] = std::uint8_t(small_ >> 8 * i);
        return bytes;
    }
    Large magnitude(*large_);
    // The export writes magnitudes only. The complement of a negative value isn't negative, and
    // inverting its bytes below gives the two's complement form.
    if (Sign() < 0) mpz_com(magnitude, magnitude);
    Bytes bytes(mpz_sizeinbase(magnitude, 2) / 8 + 1);
    mpz_export(bytes.data(), nullptr, -1, 1, 0, 0, magnitude);
    if (Sign() < 0)
        for (auto& byte : bytes) byte = ~byte;
    return bytes;
}

std::int64_t BigInteger::NearestInt64Limit() const { return Sign() < 0 ? Int64Limits::min() : Int64Limits::max(); }
double BigInteger::ToDouble() const { return large_ ? mpz_get_d(*large_) : double(small_); }
std::string BigInteger::ToString() const {
    if (!large_) return std::to_string(small_);
    // The size leaves out the minus sign and the terminator, hence the 2. It can also be one digit
    // too high, so the text is cut at the terminator.
    std::string text(mpz_sizeinbase(*large_, 10) + 2, '\0');
    mpz_get_str(text.data(), 10, *large_);
    text.resize(text.find('\0'));
    return text;
}
int BigInteger::SignOfLarge() const { return mpz_sgn(large_->value); }
bool BigInteger::IsEven() const { return large_ ? mpz_even_p(large_->value) : small_ % 2 == 0; }

// Subtracting from zero also covers -2^63: the inline subtraction overflows and SubtractLarge
// yields 2^63 as a large value.
BigInteger BigInteger::operator-() const { return BigInteger(0) -= *this; }
BigInteger& BigInteger::AddLarge(const BigInteger& other) { return Large::Apply(*this, mpz_add, other); }
BigInteger& BigInteger::SubtractLarge(const BigInteger& other) { return Large::Apply(*this, mpz_sub, other); }
BigInteger& BigInteger::MultiplyLarge(const BigInteger& other) { return Large::Apply(*this, mpz_mul, other); }
BigInteger operator/(const BigInteger& a, const BigInteger& b) {
    if (b.IsZero()) throw DivisionError("A whole number was divided by zero.");
    // -2^63 / -1 overflows 64 bits, so a divisor of -1 takes the way through GMP.
    if (!a.large_ && !b.large_ && b.small_ != -1) return a.small_ / b.small_;
    BigInteger::Large large;
    mpz_tdiv_q(large, BigInteger::GmpView(a), BigInteger::GmpView(b));
    return BigInteger::From(large);
}
BigInteger operator%(const BigInteger& a, const BigInteger& b) {
    if (b.IsZero()) throw DivisionError("A whole number was divided by zero.");
    // The same divisor is kept out here, because the processor's division would overflow although
    // the remainder is 0.
    if (!a.large_ && !b.large_ && b.small_ != -1) return a.small_ % b.small_;
    BigInteger::Large large;
    mpz_tdiv_r(large, BigInteger::GmpView(a), BigInteger::GmpView(b));
    return BigInteger::From(large);
}
std::strong_ordering BigInteger::Compare(const BigInteger& a, const BigInteger& b) { return mpz_cmp(GmpView(a), GmpView(b)) <=> 0; }

static bool RoundsUp(const BigInteger& remainder, const BigInteger& divisor, RoundingMode mode) {
    if (mode == RoundingMode::Up) return remainder.Sign() > 0;
    if (mode == RoundingMode::Down) return false;
    auto half = divisor / 2;
    // Half of an odd divisor is truncated, so the remainder must exceed it. For 5 the half is 2: a
    // remainder of 2 stays down and 3 goes up. For 4, a remainder of 2 is exactly half and goes
    // up.
    return divisor.IsEven() ? remainder >= half : remainder > half;
}

BigInteger DivideRounded(const BigInteger& dividend, const BigInteger& divisor, RoundingMode mode, BigInteger* remainder) {
    auto quotient = dividend / divisor;
    auto rest = dividend % divisor;
    if (RoundsUp(rest, divisor, mode)) quotient += 1;
    // Written last, so `remainder` may point to the dividend or the divisor. It isn't adjusted to
    // the rounding: 7 by 2 with Up gives 4 and a remainder of 1.
    if (remainder) *remainder = std::move(rest);
    return quotient;
}

}
