/*
 * Tests storing textures under names and packing them into raw bytes. The store's asynchronous
 * calls hand their work to a queued scheduler, which does nothing until the test runs it, so the
 * order of the results is fixed. The codec is tested without the store, on whole, shortened and
 * unknown data.
 */
#include "persistence/StorageFixture.h"
#include "persistence/payloads/RawTextureCodec.h"
#include "persistence/payloads/TextureStore.h"
#include "support/QueuedScheduler.h"

namespace game {

using engine::Texture2D;
using engine::TextureFormat;

struct TextureStoreTest : StorageFixture {
    TextureStoreTest() { context.Register<IActionScheduler>(scheduler); }
    static Ref<Texture2D> Red() {
        auto texture = New<Texture2D>(8, 8, TextureFormat::ARGB32);
        texture->SetPixels32(std::vector<engine::Color32>(64, {255, 0, 0, 255}));
        return texture;
    }
    const Ref<QueuedScheduler> scheduler = New<QueuedScheduler>();
    const StoragePath pictures{StorageRoot::PersistentData, {"pictures"}};
};

TEST_F(TextureStoreTest, SavesAndLoadsByName) {
    auto store = New<TextureStore>(context, StreamMode::Plain, pictures,
                                   TextureKind{{.option = TextureStorageOption::PackedHighQuality, .isOpaque = true}});
    std::string seen;
    // The callbacks append to one string, so a callback that is missing, repeated or out of order
    // changes the text compared below.
    store->SaveAsync(Red(), "a")->OnCompleted([&](auto& saved) {
        seen += saved.code == SaveStatus::Saved ? "saved " : saved.outcome.Message();
    });
    scheduler->RunAll();
    store->LoadAsync("a")->OnCompleted([&](auto& loaded) { seen += loaded.value ? "loaded" : loaded.outcome.Message(); });
    scheduler->RunAll();
    EXPECT_EQ(seen, "saved loaded");
    EXPECT_EQ(store->Load("a").value.value()->Format(), TextureFormat::DXT1);

    // a store with other settings can read the file too
    auto other = New<TextureStore>(context, StreamMode::Plain, pictures, TextureKind{{.markNonReadable = true}});
    EXPECT_FALSE(other->Load("a").value.value()->IsReadable());
    // With an empty list of names to keep, the picture which the first store wrote goes too.
    // Loading it then reports NothingStored.
    EXPECT_TRUE(other->DeleteAllExcept({}));
    EXPECT_EQ(other->Load("a").code, LoadStatus::NothingStored);
}

TEST_F(TextureStoreTest, RoundTripsEveryRawKind) {
    for (int kind = 0; kind < 7; ++kind) {
        auto texture = Red();
        auto raw = RawTextureCodec::Encode(*texture, RawTextureKind(kind), true);
        // Encoding must leave the caller's texture in its own format, even where the raw kind has
        // another one.
        EXPECT_EQ(texture->Format(), TextureFormat::ARGB32);
        auto read = RawTextureCodec::Decode(raw);
        EXPECT_EQ(read->Format(), RawTextureCodec::Kinds[kind].format);
        EXPECT_EQ(read->Width(), 8);
        // The stated size stays the same, so half the bytes are too few for it.
        raw.bytes.resize(raw.bytes.size() / 2);
        EXPECT_THROW(RawTextureCodec::Decode(raw), DataFormatException) << kind;
    }
    // The kinds run from 0 to 6. The cast lets 7 through unchecked, so Decode has to reject it.
    EXPECT_THROW(RawTextureCodec::Decode({RawTextureKind(7), {1}, 1, 1}), DataFormatException);
}

}
