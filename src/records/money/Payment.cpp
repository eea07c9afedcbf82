#include "records/money/Payment.h"
#include "records/money/AmountSet.h"

namespace game {

void Pay(IGameState& payer, const Amount& cost) {
    constexpr std::uint8_t nothingWasTaken = 1;
    auto& held = payer.GetAmounts();
    AmountSet before(payer, held, nothingWasTaken);
    held.Deduct(cost);
    before.Check();
}

}
