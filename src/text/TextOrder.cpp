#include "text/TextOrder.h"
#include "base/Errors.h"
#include <unicode/coll.h>

namespace game {

struct TextOrder::Collator {
    std::unique_ptr<icu::Collator> rules;
};

TextOrder::TextOrder(const std::string& culture) : collator_(new Collator) {
    UErrorCode status = U_ZERO_ERROR;
    collator_->rules.reset(icu::Collator::createInstance(icu::Locale(culture.c_str()), status));
    if (U_FAILURE(status)) throw ResultException(std::string("Texts can't be sorted: ") + u_errorName(status) + ".");
}
TextOrder::~TextOrder() = default;

std::string TextOrder::KeyOf(const std::string& text) const {
    auto characters = icu::UnicodeString::fromUTF8(text);
    std::string key(collator_->rules->getSortKey(characters, nullptr, 0), '\0');
    collator_->rules->getSortKey(characters, reinterpret_cast<std::uint8_t*>(key.data()), std::int32_t(key.size()));
    return key;
}

}
