/*
 * Times amounts against plain GMP, once for paying and earning on a running balance and once for
 * making a new sum. Both sides of a pair work on equal numbers, and the first benchmark's argument
 * sets how long they are.
 */
#include "Ratio.h"
#include "records/money/AmountSlots.h"
#include <gmp.h>

using namespace game;

namespace {

/// Deducts and adds a price, compared with plain GMP on two preallocated numbers.
void PayAndEarn(benchmark::State& state) {
    BigInteger balance = 5'000, price = 120;
    // Each round appends twelve zeros to both numbers, so an argument of 1 gives 5000 and 120
    // times 10^12.
    for (auto left = state.range(0); left > 0; --left) {
        balance *= 1'000'000'000'000;
        price *= 1'000'000'000'000;
    }
    AmountSlots account({AmountKind::Ten, balance});
    Amount cost{AmountKind::Ten, price};
    mpz_t plain, plainPrice;
    mpz_init_set_str(plain, balance.ToString().c_str(), 10);
    mpz_init_set_str(plainPrice, price.ToString().c_str(), 10);
    MeasureBeside(
        state, "GMP",
        [&] {
            // The price is taken off and put back, so the balance doesn't drift between
            // iterations: 5000, 4880, 5000.
            if (!account.IsShortOf(cost)) account.Deduct(cost);
            account.Add(cost);
        },
        [&] {
            if (mpz_cmp(plain, plainPrice) >= 0) mpz_sub(plain, plain, plainPrice);
            mpz_add(plain, plain, plainPrice);
        });
    mpz_clears(plain, plainPrice, nullptr);
}
BENCHMARK(PayAndEarn)->ArgName("digits/12")->Arg(0)->Arg(1)->Arg(4);

/// A new amount made from two others, as prices are summed up.
void SumUp(benchmark::State& state) {
    Amount price{AmountKind::Unit, 120}, more{AmountKind::Unit, 17};
    MeasureBeside(
        state, "GMP", [&] { benchmark::DoNotOptimize(price.Plus(more)); },
        [&] {
            // Setting up and clearing the numbers belongs to the measured work, because Plus
            // yields a new amount as well.
            mpz_t a, b, sum;
            mpz_init_set_si(a, 120);
            mpz_init_set_si(b, 17);
            mpz_init(sum);
            mpz_add(sum, a, b);
            benchmark::DoNotOptimize(sum);
            mpz_clears(a, b, sum, nullptr);
        });
}
BENCHMARK(SumUp);

}
