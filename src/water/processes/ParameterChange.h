#pragma once
#include "api/ParameterKind.h"
#include "api/SourceKind.h"
#include <array>
#include <cstddef>
#include <span>

namespace game {

enum class ChangeMode : std::int32_t { Add, Set };

/// What a process does to one parameter in one step, and in whose name.
struct ParameterChange {
    ParameterKind kind{};
    double amount = 0;   ///< per litre, in the parameter's own unit
    ChangeMode mode = ChangeMode::Add;
    SourceKind source{};
};

/// The changes of one process in one step. The water body lends it, so that a step allocates nothing.
class ChangeList {
public:
    static constexpr std::size_t Capacity = 64;

    void Clear() { count_ = 0; }
    ParameterChange& Add(SourceKind source, ParameterKind kind, double amount, ChangeMode mode = ChangeMode::Add) {
        auto& change = changes_.at(count_);
        ++count_;
        return change = {kind, amount, mode, source};
    }
    std::span<ParameterChange> Items() { return {changes_.data(), count_}; }
    std::size_t Count() const { return count_; }
    ParameterChange& operator[](std::size_t index) { return Items()[index]; }

private:
    std::array<ParameterChange, Capacity> changes_;
    std::size_t count_ = 0;
};

}
