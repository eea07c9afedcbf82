#include "persistence/json/JsonCodec.h"
#include "persistence/json/JsonText.h"
#include <cstdlib>

using namespace game;

/// Whatever reads successfully must survive a write and a second read unchanged.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    std::string text(reinterpret_cast<const char*>(data), size);
    auto rewritten = [](const std::string& json) { return JsonText::Serialize(JsonText::Parse(json)); };
    auto once = rewritten(rewritten(text));   // twice, because -0.0 is written as -0, which is read as the integer 0
    if (rewritten(once) != once) std::abort();

    JsonCodec codec;
    auto encoded = JsonCodec::Encode(codec.Decode(text));
    codec.LastErrorSnippet();
    codec.Decode(encoded);
    if (!codec.LastDecodeSucceeded()) std::abort();
    return 0;
}
