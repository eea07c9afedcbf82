#pragma once
#include "core/IText.h"
#include "core/ServiceContainer.h"
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace game {

/// The order in which the people of one culture look texts up.
class TextOrder {
public:
    /// The culture as ICU names it ("en_US").
    explicit TextOrder(const std::string& culture);
    ~TextOrder();

    /// Stands for the text in comparisons: keys compare byte by byte as their texts do in this order.
    std::string KeyOf(const std::string& text) const;

private:
    struct Collator;
    std::unique_ptr<Collator> collator_;
};

/// The places of the texts as the player looks them up. Texts that show the same keep their order.
std::vector<std::size_t> PlacesInOrder(std::span<const Text> texts, ServiceContainer& context);

}
