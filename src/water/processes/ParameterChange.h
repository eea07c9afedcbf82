#pragma once
#include "api/kinds/ParameterKind.h"
#include "api/kinds/SourceKind.h"
#include "base/Errors.h"
#include <array>
#include <cstddef>
#include <span>

namespace game {

enum class ChangeMode : std::int32_t { Add, Set };

/// The change that a process makes to one parameter in one step, and the source under which it is recorded.
struct ParameterChange {
    ParameterKind kind{};
    double amount = 0;   ///< per litre, in the parameter's own unit
    ChangeMode mode = ChangeMode::Add;
    SourceKind source{};
};

/// A fixed buffer for the changes of one process in one step. The water body owns and reuses it, so that a step allocates nothing.
class ChangeList {
public:
    static constexpr std::size_t Capacity = 64;

    ChangeList() = default;
    ChangeList(const ChangeList&) = delete;
    ChangeList& operator=(const ChangeList&) = delete;

    void Clear() { end_ = changes_.data(); }
    ParameterChange& Add(SourceKind source, ParameterKind kind, double amount, ChangeMode mode = ChangeMode::Add) {
        if (end_ == changes_.data() + Capacity) throw IndexError("A process added too many changes in one step.");
        *end_ = {kind, amount, mode, source};
        return *end_++;
    }
    std::span<ParameterChange> Items() { return {changes_.data(), end_}; }

private:
    std::array<ParameterChange, Capacity> changes_;
    ParameterChange* end_ = changes_.data();
};

}
