#pragma once
#include "core/texts/IText.h"

namespace game {

/// The name of something in the catalogue, in the language of the moment when it is shown.
///
///     label->Show(New<NameText<RoomLink>>(room));
template <class Named> class NameText final : public IText {
public:
    explicit NameText(Ref<const Named> named) : named_(std::move(named)) {}
    std::string GetString() const override { return named_->GetDisplayName(); }
    bool Equals(const IText& other) const override {
        auto name = dynamic_cast<const NameText*>(&other);
        return name && name->GetString() == GetString();
    }

private:
    Ref<const Named> named_;
};

}
