#pragma once
#include <cstdint>

namespace game {

/// An object that can be marked with a code. The game state saves its mark.
class ICodeTarget {
public:
    virtual void SetMark(std::uint8_t code) = 0;

protected:
    ~ICodeTarget() = default;
};

}
