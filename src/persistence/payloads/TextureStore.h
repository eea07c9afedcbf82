#pragma once
#include "persistence/payloads/TextureCodec.h"
#include "persistence/payloads/ValueStore.h"

namespace game {

/// The ValueStore kind for textures. Its settings choose the format for saving; loading uses the format recorded in the file.
struct TextureKind {
    using Value = Ref<engine::Texture2D>;
    using Item = TextureData;
    static constexpr std::string_view Extension = "texture";

    TextureCodec::Settings settings{};

    Item ToItem(ServiceContainer& context, const Value& texture) const { return TextureCodec::Encode(context, texture, settings).Value(); }
    Value ToValue(ServiceContainer& context, const Item& data) const {
        return TextureCodec::Decode(context, data, settings.markNonReadable).Value();
    }
};
using TextureStore = ValueStore<TextureKind>;

}
