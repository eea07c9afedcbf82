#pragma once
#include <memory>
#include <string>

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

}
