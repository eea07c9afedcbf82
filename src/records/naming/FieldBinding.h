#pragma once
#include "core/ObservableValue.h"
#include "core/ServiceContainer.h"
#include "records/naming/IBoundField.h"

namespace game {

/// The editable name of an object, validated by the rules for its kind.
class FieldBinding final : public IChangeNotifier {
public:
    /// `field` is the object that owns this binding.
    FieldBinding(ServiceContainer& context, const IBoundField& field) : context_(context), field_(field) {}

    /// Returns the name. If none was set, the first call stores the default name for the kind.
    const Text& GetText() const;
    /// Returns null until a name was set or the default was stored.
    const Text& GivenText() const { return text_; }
    /// Returns a name for a copy of the object. It is shortened such that it always says that it is a copy's.
    Text TextForCopy() const;
    /// Raised after TrySetText changed the name.
    Event<>& Changes() override { return changes_; }
    /// In UTF-16 units.
    int MaxLength() const;

    /// Shortens a name that is too long. Keeps the old name if the new one is refused.
    NameStatus TrySetText(const Text& text);
    NameStatus CheckText(const Text& text) const { return Examine(text).status; }
    /// Stores the name without validating or notifying: for loading. Shortens a name that is too long.
    void SetText(const Text& text) { text_ = text ? Shortened(text) : text; }

private:
    struct Examined {
        NameStatus status;
        Text text;
    };
    Examined Examine(const Text& text) const;
    /// Returns the same text object if it fits.
    Text Shortened(const Text& text) const;

    ServiceContainer& context_;
    const IBoundField& field_;
    mutable Text text_;
    Event<> changes_;
};

}
