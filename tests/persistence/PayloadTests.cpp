/*
 * Checks how byte blocks, meshes and textures are turned into bytes and back, and how the stores
 * built on them save, load and delete. Most tests send an item through one plain serializer and
 * compare the copy with the source; others fix the exact bytes, so that a change of format can't
 * go unnoticed. Damaged data is made by editing or cutting valid bytes and must end in a failed
 * result. The store tests write below the fixture's temporary folder, and the asynchronous one
 * advances only when the queued scheduler is run.
 */
#include "base/EnumName.h"
#include "engine/assets/ImageConversion.h"
#include "persistence/StorageFixture.h"
#include "persistence/payloads/BytesStore.h"
#include "persistence/payloads/MeshStore.h"
#include "persistence/payloads/TextureCodec.h"
#include "support/QueuedScheduler.h"
#include <gmock/gmock.h>

namespace game {

using engine::Mesh;
using engine::Texture2D;
using engine::TextureFormat;
using testing::ElementsAre;

// The scheduler is registered in the constructor's body, after the members are initialized. The
// serializer already exists by then, so it must look services up in the context when it is used.
struct PayloadTest : StorageFixture {
    PayloadTest() { context.Register<IActionScheduler>(scheduler); }
    const Ref<QueuedScheduler> scheduler = New<QueuedScheduler>();
    const Serializer serializer{context, StreamMode::Plain};
    template <class T> T RoundTrip(const T& item) {
        return serializer.DeserializeFromBytes<T>(serializer.SerializeToBytes(item).Value()).Value();
    }
};

TEST_F(PayloadTest, PayloadsStartWithKindAndVersion) {
    auto bytes = serializer.SerializeToBytes(BytesItem{{7, 8}}).Value();
    // The kind takes one byte and the version two. Then comes the number of bytes, 2, as four
    // bytes with the lowest first, and the bytes themselves.
    EXPECT_EQ(bytes, (Bytes{2, 0, 0, 2, 0, 0, 0, 7, 8}));
    // After the same three-byte header come the option, the opaque flag, the width and height in
    // two bytes each and the length of the data. The width 300 is 0x012C, stored as 0x2C, 1.
    auto texture = serializer.SerializeToBytes(TextureData{TextureStorageOption::Jpeg50, true, 300, 2, {9}}).Value();
    EXPECT_EQ(texture, (Bytes{1, 0, 0, 3, 1, 0x2C, 1, 2, 0, 1, 0, 0, 0, 9}));

    auto failure = serializer.DeserializeFromBytes<BytesItem>(texture).GetOutcome();
    EXPECT_EQ(failure.Message(), "The data holds another kind of payload: Texture.");
    EXPECT_EQ(failure.Status(), ToStatus(BytesItem::Failure));
    // Changes the version but leaves the kind valid, so the version check is what fails.
    bytes[1] = 1;
    EXPECT_EQ(serializer.DeserializeFromBytes<BytesItem>(bytes).GetOutcome().Message(), UnsupportedVersionException().what());
}

/// Two triangles side by side.
static Ref<Mesh> MakeMesh() {
    auto mesh = New<Mesh>();
    mesh->SetVertices(std::vector<engine::Vector3>{{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}});
    mesh->SetColors(std::vector<engine::Color32>(4, {1, 2, 3, 4}));
    // Only channel 7 is filled, so the empty channels before it must keep their places in the data
    // for it to return under the same number.
    mesh->SetUVs(7, std::vector<engine::Vector2>{{0, 0}, {0, 1}, {1, 1}, {1, 0}});
    mesh->SetSubMeshCount(2);
    mesh->SetTriangles(std::vector<std::int32_t>{0, 1, 2}, 0);
    mesh->SetTriangles(std::vector<std::int32_t>{0, 2, 3}, 1);
    mesh->bindposes = {engine::Matrix4x4::identity};
    mesh->SetBoneWeights(std::vector<engine::BoneWeight>(4, {{0, 0, 0, 0}, {1, 0, 0, 0}}));
    std::vector<engine::Vector3> deltas(4, {0, 0, 1});
    mesh->AddBlendShapeFrame("open", {50, deltas, deltas, deltas});
    // A second frame with the same name extends the shape instead of adding another, so the mesh
    // has one blend shape with two frames.
    mesh->AddBlendShapeFrame("open", {100, deltas, deltas, deltas});
    return mesh;
}

TEST_F(PayloadTest, MeshesRoundTrip) {
    auto mesh = MakeMesh();
    auto read = RoundTrip(MeshHolder{mesh}).mesh;
    EXPECT_EQ(read->Vertices(), mesh->Vertices());
    EXPECT_EQ(read->Colors(), mesh->Colors());
    EXPECT_TRUE(read->Tangents().empty());
    EXPECT_EQ(read->UVs(7), mesh->UVs(7));
    EXPECT_EQ(read->SubMeshCount(), 2);
    EXPECT_EQ(read->Triangles(1), mesh->Triangles(1));
    EXPECT_EQ(read->bindposes, mesh->bindposes);
    EXPECT_EQ(read->BoneWeights(), mesh->BoneWeights());
    EXPECT_EQ(read->bounds, mesh->bounds);
    EXPECT_EQ(read->BlendShapes(), mesh->BlendShapes());

    // a frame without normal deltas is stored with a zero for each vertex
    std::vector<engine::Vector3> zeros(4);
    // This is the second shape, index 1, because both "open" frames belong to index 0.
    mesh->AddBlendShapeFrame("shut", {100, zeros, {}, {}});
    EXPECT_EQ(RoundTrip(MeshHolder{mesh}).mesh->BlendShapes()[1].frames[0].normals, zeros);

    auto destroyed = MakeMesh();
    // A destroyed mesh can still be referenced, so serializing it must give a failed result.
    engine::Object::Destroy(destroyed);
    EXPECT_FALSE(serializer.SerializeToBytes(MeshHolder{destroyed}));

    // 32-bit indices when the vertex count requires them
    std::vector<engine::Vector3> many(70000);
    // Sixteen bits reach only 65535. Index 69999 would come back as 4463 if it were cut to that
    // size.
    mesh->SetVertices(many);
    mesh->SetSubMeshCount(1);
    mesh->SetTriangles(std::vector<std::int32_t>{0, 1, 69999});
    EXPECT_THAT(RoundTrip(MeshHolder{mesh}).mesh->Triangles(0), ElementsAre(0, 1, 69999));

    // many sub-meshes load in linear time
    mesh->SetSubMeshCount(100000);
    EXPECT_EQ(RoundTrip(MeshHolder{mesh}).mesh->SubMeshCount(), 100000);

    // so do many blend shapes: searching each by name would exceed the test's time limit
    auto shapes = New<Mesh>();
    for (int i = 0; i < 100000; ++i) shapes->AddBlendShapeFrame(std::to_string(i), {});
    EXPECT_EQ(RoundTrip(MeshHolder{shapes}).mesh->BlendShapes().size(), 100000u);
}

// Builds the expected bytes by hand for the smallest useful mesh: one vertex at (1, 0, 0) and one
// triangle that uses it three times. The float 1 is stored as 0, 0, 0x80, 0x3F. Each empty channel
// or list still takes a four-byte count of zero, which is why the vector is extended with zeros in
// steps of four.
TEST_F(PayloadTest, MeshesHaveTheExpectedBytes) {
    auto mesh = New<Mesh>();
    mesh->SetVertices(std::vector<engine::Vector3>{{1, 0, 0}});
    mesh->SetTriangles(std::vector<std::int32_t>{0, 0, 0});
    Bytes expected{0, 0, 0, /* 16-bit indices */ 0, 0, 0, 0, /* vertices */ 1, 0, 0, 0, 0, 0, 0x80, 0x3F, 0, 0, 0, 0, 0, 0, 0, 0};
    expected.resize(expected.size() + 11 * 4);   // no other channel
    expected.insert(expected.end(), {/* sub-meshes */ 1, 0, 0, 0, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0});
    expected.resize(expected.size() + 2 * 4);   // no bind poses, no bone weights
    expected.insert(expected.end(), {/* bounds */ 0, 0, 0x80, 0x3F});
    expected.resize(expected.size() + 5 * 4 + /* blend shapes */ 4);
    EXPECT_EQ(serializer.SerializeToBytes(MeshHolder{mesh}).Value(), expected);

    // a million sub-meshes are rejected by their count, before they are allocated
    constexpr std::size_t SubMeshCountOffset = 3 + 4 + 16 + 11 * 4;
    auto forged = expected;
    // Sets the third byte of the count, which turns 1 into 0x0F0001, or 983041. The few bytes that
    // follow can't hold that many sub-meshes.
    forged[SubMeshCountOffset + 2] = 0x0F;
    EXPECT_EQ(serializer.DeserializeFromBytes<MeshHolder>(forged).GetOutcome().Message(),
              "A length in the data exceeds the remaining bytes.");

    // an index beyond the vertices
    expected[expected.size() - 42] = 1;
    // The three 16-bit indices take 6 bytes and 36 bytes follow them, so the first index starts 42
    // bytes from the end. With a single vertex, 0 is the only valid index.
    EXPECT_EQ(serializer.DeserializeFromBytes<MeshHolder>(expected).GetOutcome().Kind(), ErrorKind::UnreadableData);
}

/// Returns a smooth gradient, which the lossy formats reproduce well.
static Ref<Texture2D> MakeTexture(TextureFormat format) {
    // Alpha runs from 100 to 115 across the columns, except for RGB24, which has no alpha channel
    // and so uses 255.
    auto texture = New<Texture2D>(16, 8, format);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 16; ++x)
            texture->SetPixel32(
                x, y, {std::uint8_t(x * 16), std::uint8_t(y * 32), 128, std::uint8_t(format == TextureFormat::RGB24 ? 255 : 100 + x)});
    return texture;
}
// Unpacks both textures to 32-bit pixels first, so that textures of different formats can be
// compared. The result is the largest difference in any one channel, from 0 for equal pixels to
// 255.
static int LargestDifference(const Texture2D& a, const Texture2D& b) {
    auto left = engine::ImageConversion::UnpackedPixels(a), right = engine::ImageConversion::UnpackedPixels(b);
    EXPECT_EQ(left.size(), right.size());
    int largest = 0;
    for (std::size_t i = 0; i < left.size(); ++i)
        for (auto channel : {&engine::Color32::r, &engine::Color32::g, &engine::Color32::b, &engine::Color32::a})
            largest = std::max(largest, std::abs(left[i].*channel - right[i].*channel));
    return largest;
}

TEST_F(PayloadTest, TexturesRoundTripWithinTheirFormatsTolerance) {
    using enum TextureStorageOption;
    // Each case names the format expected after decoding, which can differ from the source: Png
    // returns ARGB32 even for RGB24. Option 9 must come back without loss, as Png does. The
    // tolerances are per channel, in steps of 1/255.
    struct {
        TextureStorageOption option;
        TextureFormat from;
        TextureFormat to;
        int tolerance;
    } cases[]{
        {Png, TextureFormat::ARGB32, TextureFormat::ARGB32, 0},
        {Png, TextureFormat::RGB24, TextureFormat::ARGB32, 0},
        {TextureStorageOption(9), TextureFormat::ARGB32, TextureFormat::ARGB32, 0},
        {Jpeg100, TextureFormat::RGB24, TextureFormat::RGB24, 16},
        {Jpeg25, TextureFormat::RGB24, TextureFormat::RGB24, 60},
        {PackedHighQuality, TextureFormat::RGB24, TextureFormat::DXT1, 48},
        {PackedFast, TextureFormat::ARGB32, TextureFormat::DXT5, 48},
    };
    for (auto& c : cases) {
        auto texture = MakeTexture(c.from);
        // Without copyFirst the packed options would convert the caller's texture itself, and the
        // check of its format below would fail.
        auto data =
            TextureCodec::Encode(context, texture, {.option = c.option, .isOpaque = c.from == TextureFormat::RGB24, .copyFirst = true})
                .Value();
        auto back = TextureCodec::Decode(context, RoundTrip(data), false).Value();
        EXPECT_EQ(back->Format(), c.to);
        EXPECT_EQ(texture->Format(), c.from);
        EXPECT_LE(LargestDifference(*texture, *back), c.tolerance) << int(c.option);

        // Data cut to nothing, one byte, a half or three quarters must be refused with the texture
        // failure code, not decoded to a partial picture.
        for (auto length : {std::size_t(0), std::size_t(1), data.bytes.size() / 2, data.bytes.size() * 3 / 4}) {
            auto cut = data;
            cut.bytes.resize(length);
            EXPECT_EQ(TextureCodec::Decode(context, cut, false).GetOutcome().Status(), ToStatus(TextureData::Failure))
                << int(c.option) << " " << length;
        }
    }
}

TEST_F(PayloadTest, PackedTexturesStayPacked) {
    auto texture = MakeTexture(TextureFormat::ARGB32);
    TextureCodec::Settings settings{.option = TextureStorageOption::PackedHighQuality};
    auto data = TextureCodec::Encode(context, texture, settings).Value();
    // Encoding without copyFirst packs the texture in place. The second call finds it already in
    // the right format and must return the same data, with no further loss from packing again.
    EXPECT_EQ(texture->Format(), TextureFormat::DXT5);
    EXPECT_EQ(TextureCodec::Encode(context, texture, settings).Value(), data);
    settings.isOpaque = true;
    // An opaque texture needs no alpha block. DXT1 takes 8 bytes for 4 by 4 pixels where DXT5
    // takes 16, so the data is half as long.
    EXPECT_EQ(TextureCodec::Encode(context, texture, settings).Value().bytes.size(), data.bytes.size() / 2);

    texture->MakeNonReadable();
    EXPECT_THROW(TextureCodec::Encode(context, texture, settings).Value(), TextureNotReadableException);
    // The bytes still describe 16 by 8 pixels. A width of 60000 would need 15000 by 2 blocks of 16
    // bytes, or 480,000 bytes.
    data.width = 60000;
    EXPECT_FALSE(TextureCodec::Decode(context, data, false));
}

TEST_F(PayloadTest, AstcPreservesColours) {
    auto texture = MakeTexture(TextureFormat::ARGB32);
    for (auto format : {TextureFormat::ASTC_4x4, TextureFormat::ASTC_8x8}) {
        // An ASTC block takes 16 bytes whatever its size, so 4x4 uses 128 bytes for this picture
        // and 8x8 only 32. Both must stay within the same tolerance.
        Texture2D packed(16, 8, format);
        packed.LoadRawTextureData(engine::ImageConversion::Pack(*texture, format, true));
        EXPECT_LE(LargestDifference(*texture, packed), 24);
    }
}

TEST_F(PayloadTest, ValueStoreSavesAndDeletesByName) {
    StoragePath path(StorageRoot::PersistentData, {"blocks"});
    auto store = New<BytesStore>(context, StreamMode::Plain, path);
    EXPECT_EQ(store->Load("a").code, LoadStatus::NothingStored);
    for (auto name : {"a", "b", "c"}) EXPECT_EQ(store->Save({}, name).code, SaveStatus::Saved);
    WriteText(folder / "data/blocks/other.txt", "x");
    // An empty value counts as stored, so it loads as empty bytes and not as NothingStored.
    EXPECT_EQ(store->Load("a").value, Bytes());

    // Only the store's own files may go: "b" is deleted, while other.txt, which the store didn't
    // write, survives.
    EXPECT_TRUE(store->DeleteAllExcept({"a"}, ""));
    EXPECT_TRUE(store->Exists("a").Value());
    EXPECT_FALSE(store->Exists("b").Value());
    EXPECT_EQ(ReadText(folder / "data/blocks/other.txt"), "x");
    // A store without a path has no directory of its own, so it must refuse to delete.
    EXPECT_FALSE(New<BytesStore>(context, StreamMode::Plain)->DeleteAllExcept({}));
}

TEST_F(PayloadTest, MeshesAreStoredFromTheMainThread) {
    auto store = New<MeshStore>(context, StreamMode::Compressed, StoragePath(StorageRoot::PersistentData, {"meshes"}));
    auto saved = store->SaveAsync(MakeMesh(), "quad");
    scheduler->RunAll();
    std::vector<std::string> log;
    // The handler is attached after the queue has run, so it must also be called for a save that
    // is already complete.
    saved->OnCompleted([&](auto& result) { log.push_back(std::string(EnumName(result.code))); });
    store->LoadAsync("quad")->OnCompleted([&](auto& result) { log.push_back(std::to_string((*result.value)->VertexCount())); });
    scheduler->RunAll();
    EXPECT_THAT(log, ElementsAre("Saved", "4"));
}

}
