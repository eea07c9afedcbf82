#include "persistence/json/JsonCodec.h"
#include "persistence/json/JsonText.h"
#include <cstdlib>

using namespace game;

/// What could be read can be written, and stays the same from then on.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    std::string text(reinterpret_cast<const char*>(data), size);
    auto rewritten = [](const std::string& json) { return JsonText::Serialize(JsonText::Parse(json)); };
    auto once = rewritten(rewritten(text));   // -0.0 becomes -0, which is the whole number 0
    if (rewritten(once) != once) std::abort();

    JsonCodec codec;
    auto shown = JsonCodec::Encode(codec.Decode(text));
    codec.LastErrorSnippet();
    codec.Decode(shown);
    if (!codec.LastDecodeSucceeded()) std::abort();
    return 0;
}
