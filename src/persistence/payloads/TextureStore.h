#pragma once
#include "persistence/payloads/TextureCodec.h"
#include "persistence/payloads/ValueStore.h"

namespace game {

/// Each store has its own settings. They decide how textures are stored; what is stored already is read by its own.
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
