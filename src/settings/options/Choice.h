#pragma once
#include "core/texts/IText.h"
#include <vector>

namespace game {

/// One line of an option's drop-down list.
class IChoice : public virtual Shared {
public:
    virtual const Text& Label() const = 0;
};

using Choices = std::vector<Ref<IChoice>>;

template <class T> class Choice final : public IChoice {
public:
    Choice(T value, Text label) : value_(value), label_(std::move(label)) {}

    const T& Value() const { return value_; }
    const Text& Label() const override { return label_; }

    /// Returns null for an empty reference and for a choice of another type.
    static const Choice* From(const Ref<IChoice>& choice) { return dynamic_cast<const Choice*>(choice.Get()); }

private:
    T value_;
    Text label_;
};

}
