#pragma once
#include "api/IRecordService.h"

namespace game {

/// What the service of a record is created from.
template <class M> struct ServiceSetup {
    typename M::Record& record;
    TypedValue identity;
    int choice = 0;
};

/// The base of module M's services, whatever content provides them: it keeps the record, its identity and its variant.
template <class M> class DefinitionBehaviour : public M::Service {
public:
    explicit DefinitionBehaviour(const ServiceSetup<M>& setup) : record_(setup.record), identity_(setup.identity), choice_(setup.choice) {}

    const TypedValue& GetIdentity() const override { return identity_; }
    int Choice() const override { return choice_; }
    void SetChoice(int choice) override { choice_ = choice; }

protected:
    /// The record owns this service. Its catalogue entry is `GetRecord().GetData()`.
    typename M::Record& GetRecord() const { return record_; }

private:
    typename M::Record& record_;
    TypedValue identity_;
    int choice_;
};

}
