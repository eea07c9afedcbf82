/*
 * Checks the rules that meshes, textures, shader ids and image loading keep. Square() gives the
 * mesh tests one known shape, which they change and then ask for sizes, versions or derived
 * vectors. PlainPng and RepeatedScan build image files in memory with libpng and libjpeg. These go
 * through ImageConversion::LoadImage into a Texture2D, whose size and pixels show the outcome. The
 * tests hand no state to each other, but the steps within a test often build on earlier ones.
 */
#include "engine/assets/ImageConversion.h"
#include "engine/assets/Mesh.h"
#include "engine/assets/ShaderIds.h"
#include "engine/assets/Texture2D.h"
#include <algorithm>
#include <cstdio>
#include <gtest/gtest.h>
#include <jpeglib.h>
#include <png.h>

using namespace engine;

// The corners run clockwise for a viewer who looks along +z, and both triangles keep that winding,
// so the normals point back to the viewer. The UVs are the positions divided by 2, so u grows
// along +x and v along +y, which fixes the tangents too.
static Ref<Mesh> Square() {
    auto mesh = New<Mesh>();
    mesh->SetVertices(std::vector<Vector3>{{0, 0, 0}, {0, 2, 0}, {2, 2, 0}, {2, 0, 0}});
    mesh->SetUVs(0, std::vector<Vector2>{{0, 0}, {0, 1}, {1, 1}, {1, 0}});
    mesh->SetTriangles(std::vector<std::int32_t>{0, 1, 2, 0, 2, 3});
    return mesh;
}

TEST(Mesh, CalculatesBoundsNormalsAndTangents) {
    auto mesh = Square();
    // Bounds hold a centre and half sizes: the corners (0, 0, 0) and (2, 2, 0) give (1, 1, 0) for
    // both. Setting the vertices must have worked them out, as nothing else here asks for them.
    EXPECT_EQ(mesh->bounds, (Bounds{{1, 1, 0}, {1, 1, 0}}));
    mesh->RecalculateNormals();
    mesh->RecalculateTangents();
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(mesh->Normals()[i], Vector3::back) << "clockwise triangles face the viewer";
        EXPECT_EQ(Vector3(mesh->Tangents()[i]), Vector3::right);
        // The sign w makes cross(normal, tangent) * w point the way v grows: cross(back, right) is
        // (0, -1, 0), and times -1 it is up.
        EXPECT_EQ(mesh->Tangents()[i].w, -1);
    }
}

TEST(Mesh, RejectsInconsistentData) {
    auto mesh = Square();
    // Each of these calls breaks one rule for a mesh of four vertices: three normals, an index of
    // 4 or -1, two indices that form no whole triangle, submesh 1 where there is only submesh 0,
    // and five blend shape offsets.
    EXPECT_THROW(mesh->SetNormals(std::vector<Vector3>(3)), game::ArgumentError);
    EXPECT_THROW(mesh->SetTriangles(std::vector<std::int32_t>{0, 1, 4}), game::IndexError);
    EXPECT_THROW(mesh->SetTriangles(std::vector<std::int32_t>{0, 1, -1}), game::IndexError);
    EXPECT_THROW(mesh->SetTriangles(std::vector<std::int32_t>{0, 1}), game::ArgumentError);
    EXPECT_THROW(mesh->SetTriangles(std::vector<std::int32_t>{}, 1), game::IndexError);
    EXPECT_THROW(mesh->AddBlendShapeFrame("grow", {1, std::vector<Vector3>(5), {}, {}}), game::ArgumentError);
    // Refused calls leave the six indices of Square() as they were.
    EXPECT_EQ(mesh->Triangles().size(), 6u);

    // A 16-bit index reaches at most 65535, so 70000 vertices need wide ones. The old triangles
    // and UVs belonged to four vertices and are dropped.
    mesh->SetVertices(std::vector<Vector3>(70000));
    EXPECT_TRUE(mesh->Triangles().empty() && mesh->UVs(0).empty());
    mesh->SetTriangles(std::vector<std::int32_t>{0, 1, 69999});
    // The request is ignored while index 69999 is in use, which 16 bits would cut to 69999 - 65536
    // = 4463.
    mesh->SetIndexFormat(IndexFormat::UInt16);
    EXPECT_EQ(mesh->GetIndexFormat(), IndexFormat::UInt32) << "narrow indices would name other vertices";
    Object::Destroy(mesh);
    // The Ref still holds the memory, so a destroyed mesh can be asked and reports no vertices.
    EXPECT_FALSE(Alive(mesh));
    EXPECT_EQ(mesh->VertexCount(), 0);
}

TEST(DeviceAsset, CountsEveryChangeAndDropsItsDeviceCopyWhenDestroyed) {
    auto mesh = Square();
    auto texture = New<Texture2D>(1, 1);
    // The entries run in this order on the same two assets. SetColors and AddBlendShapeFrame need
    // the four vertices set first, so Clear comes after the other mesh changes.
    const std::function<void()> changes[] = {
        [&] { mesh->SetVertices(std::vector<Vector3>(4)); },
        [&] { mesh->SetColors(std::vector<Color32>(4)); },
        [&] {
            mesh->SetTriangles(std::vector<std::int32_t>{0, 1, 2});
        },
        [&] { mesh->SetSubMeshCount(2); },
        [&] { mesh->SetIndexFormat(IndexFormat::UInt32); },
        [&] { mesh->RecalculateNormals(); },
        [&] { mesh->RecalculateTangents(); },
        [&] {
            mesh->AddBlendShapeFrame("grow", {1, std::vector<Vector3>(4), {}, {}});
        },
        [&] { mesh->Clear(); },
        [&] { texture->SetPixel(0, 0, Color::white); },
        [&] { texture->SetPixels32({Color32{}}); },
        [&] { texture->LoadRawTextureData(game::Bytes(4)); },
        [&] { texture->Reinitialize(1, 1, TextureFormat::RGB24); },
    };
    for (auto& change : changes) {
        // A change to either asset raises the sum of both versions, so one check serves the whole
        // table.
        auto before = mesh->Version() + texture->Version();
        change();
        EXPECT_GT(mesh->Version() + texture->Version(), before) << "change " << &change - changes;
    }
    for (auto& asset : {Ref<DeviceAsset>(mesh), Ref<DeviceAsset>(texture)}) {
        // An empty copy is enough to see that Destroy releases it, even though `mesh` and
        // `texture` still hold the assets.
        asset->GetDeviceCopy() = std::make_unique<DeviceCopy>();
        Object::Destroy(asset);
        EXPECT_FALSE(asset->GetDeviceCopy());
    }
}

TEST(ShaderIds, AreEqualForEqualNames) {
    // This name is built at run time and lies at another address than the literal below, so
    // equality must come from the characters. Upper and lower case differ.
    PropertyId tint = std::string("tint");
    EXPECT_NE(tint, PropertyId("Tint"));
    EXPECT_EQ(tint, PropertyId("tint"));
    EXPECT_EQ(tint.Name(), "tint");
    EXPECT_EQ(KeywordId("CAUSTICS").Name(), "CAUSTICS");
}

// Writes one colour in several formats and checks both the raw bytes and the colour read back.
// ARGB4444 keeps 4 bits a channel: 180 * 15 / 255 = 10.6 rounds to 0xB, which reads back as 11 *
// 17 = 187. Its 16 bits 0x3BCD lie in memory with the low byte first.
TEST(Texture2D, StoresPixelsInItsFormat) {
    struct Case {
        TextureFormat format;
        game::Bytes bytes;
        Color32 back;
    };
    for (auto& [format, bytes, back] : {Case{TextureFormat::ARGB4444, {0xCD, 0x3B}, {187, 204, 221, 51}},
                                        {TextureFormat::RGB24, {180, 200, 222, 0}, {180, 200, 222, 255}},
                                        {TextureFormat::RGBA32, {180, 200, 222, 50}, {180, 200, 222, 50}},
                                        {TextureFormat::ARGB32, {50, 180, 200, 222}, {180, 200, 222, 50}}}) {
        Texture2D texture(2, 2, format);
        texture.SetPixel32(0, 0, {180, 200, 222, 50});
        // A 2 by 2 texture has four pixels, so a quarter of its data is one pixel. That limits
        // RGB24 to three bytes, and the fourth in its row of the table isn't compared.
        EXPECT_TRUE(std::equal(bytes.begin(), bytes.begin() + std::min<std::size_t>(bytes.size(), texture.Data().size() / 4),
                               texture.Data().begin()))
            << int(format);
        EXPECT_EQ(texture.GetPixel32(0, 0), back);
        auto pixels = texture.GetPixels32();
        // Pixel 3 is (1, 1) in rows of two. The colour has been rounded to the format once
        // already, so storing it again must not change it.
        std::swap(pixels[0], pixels[3]);
        texture.SetPixels32(pixels);
        EXPECT_EQ(texture.GetPixel32(1, 1), back);
    }
}

TEST(Texture2D, WrapsCoordinatesBeyondItsEdges) {
    Texture2D row(3, 1);
    // The red channel holds the pixel's own x, so a read tells which pixel it came from.
    for (int x = 0; x < 3; ++x) row.SetPixel32(x, 0, {std::uint8_t(x), 0, 0, 0});
    struct Case {
        TextureWrapMode mode;
        // Expected x for the coordinates -4 to 4. Mirror at 4 counts back from the right edge to
        // 1, while MirrorOnce reflects only to the left of 0 and stays at 2 there.
        std::vector<int> from4Left;
    };
    for (auto& [mode, expected] : {Case{TextureWrapMode::Repeat, {2, 0, 1, 2, 0, 1, 2, 0, 1}},
                                   {TextureWrapMode::Clamp, {0, 0, 0, 0, 0, 1, 2, 2, 2}},
                                   {TextureWrapMode::Mirror, {2, 2, 1, 0, 0, 1, 2, 2, 1}},
                                   {TextureWrapMode::MirrorOnce, {2, 2, 1, 0, 0, 1, 2, 2, 2}}}) {
        row.wrapMode = mode;
        // The height is 1, so y = 9 has to end up in row 0 in each mode.
        for (int x = -4; x < 5; ++x) EXPECT_EQ(row.GetPixel32(x, 9).r, expected[std::size_t(x + 4)]) << int(mode) << " at " << x;
    }
}

TEST(Texture2D, RejectsInvalidSizesFormatsAndAccess) {
    // Block formats round up to whole blocks: 5 by 9 pixels need 2 by 3 blocks of 4 by 4, at 8
    // bytes each. The 9 by 8 texture needs 2 by 1 blocks of 16 bytes.
    EXPECT_EQ(Texture2D::DataSize(5, 9, TextureFormat::DXT1), 2u * 3 * 8);
    EXPECT_EQ(Texture2D::DataSize(9, 8, TextureFormat::ASTC_8x8), 2u * 16);
    EXPECT_THROW(Texture2D(-1, 4), game::ArgumentRangeError);
    // 2^30 times 4 is 2^32 pixels, a product that would wrap to 0 in 32 bits.
    EXPECT_THROW(Texture2D(1 << 30, 4), game::ArgumentRangeError);
    EXPECT_THROW(Texture2D(4, 4, TextureFormat(99)), game::ArgumentError);
    EXPECT_THROW(Texture2D(0, 0).GetPixel(0, 0), game::IndexError);
    // One DXT5 block of 16 bytes covers all 4 by 4 pixels, so single pixels can't be read and 15
    // bytes are one too few.
    Texture2D packed(4, 4, TextureFormat::DXT5);
    EXPECT_THROW(packed.GetPixel(0, 0), game::InvalidOperationError);
    EXPECT_THROW(packed.LoadRawTextureData(game::Bytes(15)), game::ArgumentError);
    Texture2D hidden(1, 1);
    hidden.MakeNonReadable();
    EXPECT_THROW(hidden.GetPixel(0, 0), game::InvalidOperationError);
}

/// Returns a square PNG in which every byte of every row is `fill`. The palette has the one colour (10, 20, 30).
static game::Bytes PlainPng(png_uint_32 side, int colorType, int bitDepth, std::uint8_t fill) {
    game::Bytes file;
    auto png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    auto info = png_create_info_struct(png);
    // The lambda captures nothing, as libpng takes a plain function pointer. The target comes back
    // through png_get_io_ptr.
    auto append = [](png_structp writer, png_bytep data, std::size_t size) {
        auto& bytes = *static_cast<game::Bytes*>(png_get_io_ptr(writer));
        bytes.insert(bytes.end(), data, data + size);
    };
    // The flush function is empty but must be given: with null, libpng would use its default,
    // which treats the target as a FILE.
    png_set_write_fn(png, &file, append, [](png_structp) {});
    png_set_IHDR(png, info, side, side, bitDepth, colorType, PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    png_color palette{10, 20, 30};
    if (colorType == PNG_COLOR_TYPE_PALETTE) png_set_PLTE(png, info, &palette, 1);
    png_write_info(png, info);
    // The row length depends on the format: 1024 pixels of 1 bit take 128 bytes, four RGB pixels
    // of 16 bits take 24.
    game::Bytes row(png_get_rowbytes(png, info), fill);
    for (png_uint_32 y = 0; y < side; ++y) png_write_row(png, row.data());
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    return file;
}

TEST(ImageConversion, LoadsPngsOfAnyBitDepth) {
    struct Case {
        png_uint_32 side;
        int colorType;
        int bitDepth;
        // At 16 bits a channel, a fill of 128 makes samples of 0x8080, which narrow to 128. For
        // the palette image, 0 selects its only colour.
        std::uint8_t fill;
        Color32 pixel;
    };
    // clang-format off
    const Case cases[] = {
        {.side = 1024, .colorType = PNG_COLOR_TYPE_PALETTE, .bitDepth = 1,  .fill = 0,   .pixel = {10, 20, 30, 255}},
        {.side = 4,    .colorType = PNG_COLOR_TYPE_RGB,     .bitDepth = 16, .fill = 128, .pixel = {128, 128, 128, 255}},
        {.side = 4,    .colorType = PNG_COLOR_TYPE_RGBA,    .bitDepth = 16, .fill = 128, .pixel = {128, 128, 128, 128}},
    };
    // clang-format on
    for (auto& [side, colorType, bitDepth, fill, pixel] : cases) {
        SCOPED_TRACE(colorType);
        // The texture starts empty, so its width afterwards can only come from the file.
        Texture2D texture(0, 0);
        ASSERT_TRUE(ImageConversion::LoadImage(texture, PlainPng(side, colorType, bitDepth, fill)));
        EXPECT_EQ(texture.Width(), int(side));
        EXPECT_EQ(texture.GetPixel32(3, 3), pixel);
    }
}

TEST(ImageConversion, RefusesASmallFileWithMorePixelsThanMemoryShouldHold) {
    Texture2D texture(2, 2);
    // 8200 by 8200 pixels are 67,240,000, or about 269 MB at four bytes each, while the equal rows
    // compress to a small file. The refusal must come without resizing the texture.
    EXPECT_FALSE(ImageConversion::LoadImage(texture, PlainPng(8200, PNG_COLOR_TYPE_PALETTE, 1, 0)));
    EXPECT_EQ(texture.Width(), 2);
}

TEST(ImageConversion, SkipsThePackedTextsOfAPng) {
    auto file = PlainPng(4, PNG_COLOR_TYPE_RGB, 8, 128);
    const game::Bytes text{0, 0, 0, 3, 'z', 'T', 'X', 't', 'a', 0, 0, 1, 2, 3, 4};
    // The first 8 bytes are the PNG signature, so the text chunk lands before the header chunk.
    file.insert(file.begin() + 8, text.begin(), text.end());   // libpng would refuse it there
    Texture2D texture(0, 0);
    EXPECT_TRUE(ImageConversion::LoadImage(texture, file));
}

/// Returns a small progressive JPEG whose last scan is there `count` times.
static game::Bytes RepeatedScan(int count) {
    jpeg_compress_struct info{};
    jpeg_error_mgr errors;
    // The error handler must be in place before jpeg_create_compress, which can already report
    // errors.
    info.err = jpeg_std_error(&errors);
    jpeg_create_compress(&info);
    unsigned char* data = nullptr;
    unsigned long size = 0;
    // libjpeg allocates this buffer, and `data` and `size` are final only after
    // jpeg_finish_compress. Destroying the compressor doesn't free it, hence the std::free below.
    jpeg_mem_dest(&info, &data, &size);
    info.image_width = info.image_height = 8;
    info.input_components = 1;
    info.in_color_space = JCS_GRAYSCALE;
    jpeg_set_defaults(&info);
    // This splits the image into several scans. It has to follow jpeg_set_defaults, which would
    // reset the choice.
    jpeg_simple_progression(&info);
    jpeg_start_compress(&info, TRUE);
    game::Bytes pixels(8);
    JSAMPROW row = pixels.data();
    for (int y = 0; y < 8; ++y) jpeg_write_scanlines(&info, &row, 1);
    jpeg_finish_compress(&info);
    game::Bytes file(data, data + size);
    jpeg_destroy_compress(&info);
    std::free(data);

    const std::uint8_t scanMarker[] = {0xFF, 0xDA};
    const auto last = std::find_end(file.begin(), file.end(), std::begin(scanMarker), std::end(scanMarker));
    // The scan reaches from its marker to just before the two bytes that end the file. Copies go
    // in at the same place, so the end marker stays last.
    const game::Bytes scan(last, file.end() - 2);
    // Counting starts at 1 because the file already has the scan once.
    for (int i = 1; i < count; ++i) file.insert(file.end() - 2, scan.begin(), scan.end());
    return file;
}

TEST(ImageConversion, RefusesAJpegThatRepeatsItsScans) {
    Texture2D texture(0, 0);
    EXPECT_TRUE(ImageConversion::LoadImage(texture, RepeatedScan(1)));
    // The file stays small, but a decoder would have to go over the image again for each of the
    // 1000 scans.
    EXPECT_FALSE(ImageConversion::LoadImage(texture, RepeatedScan(1000)));
}
