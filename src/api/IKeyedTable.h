#pragma once
#include <cstdint>

namespace game {

class Shared;

/// How something stands to a condition.
enum class Verdict : std::uint8_t { Rejected, Accepted, Undecided };

/// What a thing answers about itself, by the code of the question.
class IKeyedTable {
public:
    virtual bool Test(std::uint8_t code) const = 0;
    /// About the thing and something else, such as the tank that it is meant for.
    virtual Verdict TestWith(std::uint8_t code, const Shared* argument) const = 0;

protected:
    ~IKeyedTable() = default;
};

}
