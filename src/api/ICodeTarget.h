#pragma once
#include <cstdint>

namespace game {

/// Takes a code as a mark that stays with it; the game state keeps it with the save.
class ICodeTarget {
public:
    virtual void SetMark(std::uint8_t code) = 0;

protected:
    ~ICodeTarget() = default;
};

}
