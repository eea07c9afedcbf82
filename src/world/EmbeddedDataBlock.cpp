#include "world/EmbeddedDataBlock.h"
#include <random>

namespace game {

static Bytes ComputeBlock(std::size_t length, std::int32_t seed) {
    std::minstd_rand random{std::uint32_t(seed)};
    Bytes block(length);
    for (auto& byte : block) byte = std::uint8_t(random());
    return block;
}

EmbeddedDataRecord EmbeddedDataBlock::Get() {
    EmbeddedDataRecord record;
    record.firstBlock = ComputeBlock(334'827, record.firstNumber);
    record.secondBlock = ComputeBlock(221'574, record.secondNumber);
    return record;
}

}
