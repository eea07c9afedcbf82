#pragma once
#include "records/FieldBinding.h"

namespace game {

/// The name that the player gives to a saved game.
class NamedItemField final : public IBoundField {
public:
    explicit NamedItemField(ServiceContainer& context) : name_(context, *this) {}
    NamedItemField(const NamedItemField&) = delete;
    NamedItemField& operator=(const NamedItemField&) = delete;

    RecordKind Kind() const override { return RecordKind::Game; }
    FieldBinding& Name() { return name_; }

private:
    FieldBinding name_;
};

}
