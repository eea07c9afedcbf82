#pragma once
#include "core/ObservableValue.h"
#include "core/ServiceContainer.h"
#include "records/IBoundField.h"

namespace game {

/// The name of a thing, kept to the rules for its kind.
class FieldBinding final : public IChangeNotifier {
public:
    /// The field is the object that this one is part of.
    FieldBinding(ServiceContainer& context, const IBoundField& field) : context_(context), field_(field) {}

    /// Until somebody names the thing, what its kind is called when it is first asked for.
    const Text& GetText() const;
    /// Told after TrySetText changed the name.
    Event<>& Changes() override { return changes_; }
    /// In UTF-16 units.
    int MaxLength() const;

    /// Shortens what is too long. The old name stays when the new one is refused.
    NameStatus TrySetText(const Text& text);
    NameStatus CheckText(const Text& text) const { return Examine(text).status; }
    /// Stores without asking or telling: for what was saved.
    void SetText(Text text) { text_ = std::move(text); }

private:
    struct Examined {
        NameStatus status;
        Text text;
    };
    Examined Examine(const Text& text) const;
    /// The text itself when it fits.
    Text Shortened(const Text& text) const;

    ServiceContainer& context_;
    const IBoundField& field_;
    mutable Text text_;
    Event<> changes_;
};

}
