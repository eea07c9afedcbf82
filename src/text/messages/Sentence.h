#pragma once
#include "core/texts/IText.h"

namespace game {

/// A text that begins with a capital letter, whatever it is put together from.
class Sentence final : public IText {
public:
    explicit Sentence(const Text& text) : text_(text) {}

    std::string GetString() const override;
    bool Equals(const IText& other) const override;

private:
    const Text text_;
};

}
