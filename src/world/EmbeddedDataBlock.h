#pragma once
#include "base/Bytes.h"
#include <cstdint>

namespace game {

/// Two blocks of data that come with the program, and a number for each. The game itself doesn't read them.
struct EmbeddedDataRecord {
    Bytes firstBlock;
    Bytes secondBlock;
    std::int32_t firstNumber = 4586;
    std::int32_t secondNumber = 3713;
    bool flag = false;

    bool operator==(const EmbeddedDataRecord&) const = default;
};

namespace EmbeddedDataBlock {

/// Returns new copies, with the same bytes in every run.
EmbeddedDataRecord Get();

}

}
