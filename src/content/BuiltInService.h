#pragma once
#include "records/DefinitionBehaviour.h"
#include <numeric>

namespace game {

/// The lengths of the placeholder states that built-in services export, in bytes.
inline constexpr std::size_t CoatingStateLength = 2, DecorationStateLength = 3, DeviceStateLength = 5;

/// The service of a built-in record. It passes every filter and has no state: it exports the bytes 0, 1, 2 … and ignores saved ones.
template <class M, std::size_t StateLength = 0> class BuiltInService : public DefinitionBehaviour<M> {
public:
    using DefinitionBehaviour<M>::DefinitionBehaviour;

    bool Test(ItemKind) const override { return true; }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Accepted; }

    Bytes ExportState() const override {
        Bytes state(StateLength);
        std::iota(state.begin(), state.end(), std::uint8_t(0));
        return state;
    }
    void RestoreState(const Bytes&, std::uint16_t) override {}
};

}
