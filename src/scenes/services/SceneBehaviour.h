#pragma once
#include "records/DefinitionBehaviour.h"

namespace game {

/// The base of the scene's record services. The record's catalogue entry tests filters.
template <class M> class SceneBehaviour : public DefinitionBehaviour<M> {
public:
    using DefinitionBehaviour<M>::DefinitionBehaviour;

    bool Test(ItemKind kind) const override { return this->GetRecord().GetData().Test(kind); }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Accepted; }
};

/// A service that saves nothing beside its record.
template <class M> class StatelessBehaviour : public SceneBehaviour<M> {
public:
    using SceneBehaviour<M>::SceneBehaviour;

    Bytes ExportState() const override { return {}; }
    void RestoreState(const Bytes&, std::uint16_t) override {}
};

}
