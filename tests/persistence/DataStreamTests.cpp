/*
 * Pins down the byte format of DataWriter and DataReader, first value by value and then for whole
 * objects. The fixture's Written runs a lambda on a fresh writer and returns the finished bytes,
 * and ReadFrom hands bytes to a fresh reader, so a test can compare either end with literal bytes
 * or join the two. Both ends get the fixture's service container, which is why some tests register
 * codec settings there and change them between calls. Later tests wrap the data in compression and
 * encryption and check limits, truncation, a wrong key and the version that nested objects see.
 */
#include "persistence/streams/DataCodecSettings.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include <gmock/gmock.h>
#include <limits>

using namespace game;
using testing::ElementsAre;

namespace {

enum class Mood : std::uint8_t { Calm, Hungry };

/// A record with one field of each kind that has its own encoding.
struct Sample {
    std::string name;
    Mood mood = Mood::Calm;
    bool tame = false;
    double weight = 0;
    BigInteger price;
    std::vector<std::int32_t> visits;
    std::vector<std::string> tags;
    std::optional<float> depth;
    bool operator==(const Sample&) const = default;

    // One field list serves both directions: Write passes a const Sample with a writer, Read a
    // default one with a reader. The order here is the order in the bytes, so moving a field
    // changes the format. The limits of 3 bind the writer too.
    static void Fields(auto& stream, auto& s) {
        stream.Fields(s.name, s.mood, s.tame, s.weight, s.price, Limited(s.visits, 3), Limited(s.tags, 3), Optional(s.depth));
    }
    void Write(DataWriter& writer) const { Fields(writer, *this); }
    static Sample Read(DataReader& reader, std::uint16_t) {
        Sample sample;
        Fields(reader, sample);
        return sample;
    }
};
// The price is about 10^22, beyond the 64-bit range, so a plain long couldn't carry it. The ü
// takes two bytes in UTF-8, and the empty tag checks that a text of length zero survives inside a
// list.
const Sample Example{"Güppi", Mood::Hungry, true, 0.25, BigInteger(1) * 99999999999 * 99999999999, {1, -2}, {"a", ""}, 1.5f};

/// Records the version with which it was read.
struct Inner {
    std::uint16_t version = 0;
    // Writes nothing, so the version that Read reports can't come from Inner's own bytes.
    void Write(DataWriter&) const {}
    static Inner Read(DataReader&, std::uint16_t version) { return {version}; }
};
struct Outer {
    // The braces create one default Inner, because 1 is taken as a size: an int doesn't convert to
    // an Inner.
    std::vector<Inner> inner{1};
    std::optional<Inner> missing;
    void Write(DataWriter& writer) const {
        writer.WriteVersion(3);
        writer.Fields(Limited(inner, 5), Nullable(missing));
    }
    static Outer Read(DataReader& reader, std::uint16_t) {
        reader.ReadVersion(3);
        Outer outer;
        reader.Fields(Limited(outer.inner, 5), Nullable(outer.missing));
        return outer;
    }
};

struct DataStreamTest : testing::Test {
    ServiceContainer services;
    // Finish has to come last, as it hands over the bytes. An exception from the write or from
    // Finish reaches the caller, which the size-limit test relies on.
    Bytes Written(auto&& write, StreamMode mode = StreamMode::Plain) {
        DataWriter writer(services, mode);
        write(writer);
        return writer.Finish();
    }
    // The reader lives only during this call, so a temporary list of bytes lasts long enough as an
    // argument. The plain auto return type makes the result a value of its own, not a reference
    // into the reader.
    template <class Read> auto ReadFrom(const Bytes& bytes, Read&& read) {
        DataReader reader(services, bytes);
        return read(reader);
    }
};

// Numbers are little-endian. A text starts with its length in bytes, in a variable-size form,
// while lists and big integers start with a four-byte count. Big integers use the fewest
// two's-complement bytes that keep the sign: 128 needs a second byte of 0 because 0x80 alone would
// mean -128, and -129 is 0xFF7F, stored as 7F FF.
TEST_F(DataStreamTest, WritesTheExpectedBytesForEachType) {
    // Optional and Nullable use opposite flags: Optional writes 1 before a value, whereas Nullable
    // writes 0 before a value and 1 for null. Swapping them in a field list would turn present
    // values into missing ones.
    const std::optional<float> one = 1, none;
    struct {
        const char* what;
        std::function<void(DataWriter&)> write;
        Bytes bytes;
    } cases[]{
        // clang-format off
        {"text", [](auto& w) { w.WriteString("abc"); }, {3, 'a', 'b', 'c'}},
        {"empty text", [](auto& w) { w.WriteString(""); }, {0}},
        {"text counted in bytes", [](auto& w) { w.WriteString("é"); }, {2, 0xC3, 0xA9}},
        {"invalid UTF-8", [](auto& w) { w.WriteString("\xFF"); }, {3, 0xEF, 0xBF, 0xBD}},
        {"byte", [](auto& w) { w.WriteByte(200); }, {200}},
        {"ushort", [](auto& w) { w.WriteUShort(0x1234); }, {0x34, 0x12}},
        {"int", [](auto& w) { w.WriteInt(-2); }, {0xFE, 0xFF, 0xFF, 0xFF}},
        {"uint", [](auto& w) { w.WriteUInt(0xFEDCBA98); }, {0x98, 0xBA, 0xDC, 0xFE}},
        {"long", [](auto& w) { w.WriteLong(1); }, {1, 0, 0, 0, 0, 0, 0, 0}},
        {"ulong", [](auto& w) { w.WriteULong(0xFEDCBA9876543210); }, {0x10, 0x32, 0x54, 0x76, 0x98, 0xBA, 0xDC, 0xFE}},
        {"float", [](auto& w) { w.WriteFloat(1); }, {0, 0, 0x80, 0x3F}},
        {"double", [](auto& w) { w.WriteDouble(1); }, {0, 0, 0, 0, 0, 0, 0xF0, 0x3F}},
        {"bool", [](auto& w) { w.WriteBool(true); }, {1}},
        {"zero", [](auto& w) { w.WriteBigInteger(0); }, {1, 0, 0, 0, 0}},
        {"128", [](auto& w) { w.WriteBigInteger(128); }, {2, 0, 0, 0, 0x80, 0}},
        {"-129", [](auto& w) { w.WriteBigInteger(-129); }, {2, 0, 0, 0, 0x7F, 0xFF}},
        {"ints", [](auto& w) { w.WriteIntArray({1, 2}); }, {2, 0, 0, 0, 1, 0, 0, 0, 2, 0, 0, 0}},
        {"ints cut to 16 bits", [](auto& w) { w.WriteIntArray({1, 70000}, true); }, {2, 0, 0, 0, 1, 0, 0x70, 0x11}},
        {"no bytes", [](auto& w) { w.WriteBytes({}); }, {0, 0, 0, 0}},
        {"texts", [](auto& w) { w.WriteStringArray({"a", ""}); }, {2, 0, 0, 0, 1, 'a', 0}},
        {"vector", [](auto& w) { w.WriteVector2({1, -2}); }, {0, 0, 0x80, 0x3F, 0, 0, 0, 0xC0}},
        {"three axes", [](auto& w) { w.WriteVector3({0, 0, 1}); }, {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x80, 0x3F}},
        {"four axes", [](auto& w) { w.WriteVector4({0, 0, 0, 1}); }, {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x80, 0x3F}},
        {"colour", [](auto& w) { w.WriteColor({1, 0, 0, 1}); }, {0, 0, 0x80, 0x3F, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x80, 0x3F}},
        {"colours", [](auto& w) { w.WriteColor32Array({{1, 2, 3, 4}}); }, {1, 0, 0, 0, 1, 2, 3, 4}},
        {"colour without alpha", [](auto& w) { w.WriteColor32({1, 2, 3, 4}, true); }, {1, 2, 3}},
        {"colours without alpha", [](auto& w) { w.WriteColorArray({{0, 1, 0, 1}}, true); },
         {1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x80, 0x3F, 0, 0, 0, 0}},
        {"present", [&](auto& w) { w.Fields(Optional(one)); }, {1, 0, 0, 0x80, 0x3F}},
        {"not null", [&](auto& w) { w.Fields(Nullable(one)); }, {0, 0, 0, 0x80, 0x3F}},
        {"null", [&](auto& w) { w.Fields(Nullable(none)); }, {1}},
        // clang-format on
    };
    for (auto& c : cases) EXPECT_EQ(Written(c.write), c.bytes) << c.what;

    // Lengths above 127 spill into further bytes, seven bits at a time, lowest first. 300 is 2 *
    // 128 + 44, so the first byte is 44 with the top bit set, 0xAC, and the second is 2.
    auto longer = Written([](auto& w) { w.WriteString(std::string(300, 'x')); });
    EXPECT_EQ((Bytes{longer[0], longer[1]}), (Bytes{0xAC, 0x02}));
}

TEST_F(DataStreamTest, AcceptsLenientEncodings) {
    // The writer stores true as 1, but the reader takes 2 as true as well.
    EXPECT_TRUE(ReadFrom({2}, [](auto& r) { return r.ReadBool(); }));
    EXPECT_EQ(ReadFrom({0, 0, 0, 0}, [](auto& r) { return r.ReadBigInteger(); }), 0);
    // A lone big integer with a count of -1 reads as zero, yet the same count inside
    // ReadBigIntegerArray is an error.
    EXPECT_EQ(ReadFrom({0xFF, 0xFF, 0xFF, 0xFF}, [](auto& r) { return r.ReadBigInteger(); }), 0);
    // The count is -3. A negative count gives an empty list of texts, whereas ReadObjectArray
    // throws on one.
    EXPECT_THAT(ReadFrom({0xFD, 0xFF, 0xFF, 0xFF}, [](auto& r) { return r.ReadStringArray(5); }), ElementsAre());
    // Cutting to 16 bits loses the upper part for good: 70000 - 65536 = 4464.
    EXPECT_THAT(ReadFrom({2, 0, 0, 0, 1, 0, 0x70, 0x11}, [](auto& r) { return r.ReadIntArray(2, true); }), ElementsAre(1, 4464));
    // These bytes hold no alpha, so the argument supplies it.
    EXPECT_EQ(ReadFrom({1, 2, 3}, [](auto& r) { return r.ReadColor32Rgb(255); }), (engine::Color32{1, 2, 3, 255}));
    EXPECT_THAT(ReadFrom({1, 0, 0, 0, 1, 2, 3}, [](auto& r) { return r.ReadColor32RgbArray(1, 9); }),
                ElementsAre(engine::Color32{1, 2, 3, 9}));
    // 0xC3 opens a two-byte character that 'b' can't continue. Only the broken byte is replaced,
    // and the 'b' is kept.
    EXPECT_EQ(ReadFrom({3, 'a', 0xC3, 'b'}, [](auto& r) { return r.ReadString(); }), "a\uFFFDb");
}

TEST_F(DataStreamTest, ReportsWhyDataIsInvalid) {
    // Try turns a failed read into an outcome, so the message can be compared and not just the
    // exception type.
    auto errorOf = [&](const Bytes& bytes, auto read) {
        return ReadFrom(bytes, [&](auto& r) { return r.Try(read).GetOutcome(); }).Message();
    };
    std::string truncated = EndOfDataError().what(), tooLong = "A length in the data exceeds the remaining bytes.";
    EXPECT_EQ(errorOf({1, 2, 3}, &DataReader::ReadInt), truncated);
    EXPECT_EQ(errorOf({5, 'a'}, &DataReader::ReadString), tooLong);
    // All five bytes announce a further one, so the length has outgrown 32 bits. That counts as
    // damage, not as a missing end.
    EXPECT_EQ(errorOf({0xFF, 0xFF, 0xFF, 0xFF, 0xFF}, &DataReader::ReadString), "The data is damaged.");
    // The count is 0x400, or 1024. It is refused for its size, although none of those bytes follow
    // either.
    EXPECT_EQ(errorOf({0x00, 0x04, 0, 0}, &DataReader::ReadBigInteger), "A list in the data is too long.");

    // With the largest possible limit, the caller's limit can't be what refuses the count, so the
    // remaining bytes must be.
    auto limit = std::numeric_limits<std::int32_t>::max();
    // The high byte makes the count 8 or 0x7F000008, with only five bytes after it.
    auto withCount = [](std::uint8_t high) { return Bytes{8, 0, 0, high, 1, 2, 3, 4, 5}; };
    for (auto high : {0x00, 0x7F}) {
        EXPECT_EQ(ReadFrom(withCount(high), [&](auto& r) { return r.Try(&DataReader::ReadBytes, limit).GetOutcome(); }).Message(), tooLong);
        EXPECT_EQ(ReadFrom(withCount(high), [&](auto& r) { return r.Try(&DataReader::ReadStringArray, limit).GetOutcome(); }).Message(),
                  tooLong);
    }
    // Six bytes do follow the count of 6, so only the caller's limit of 5 can refuse it.
    auto tooMany = ReadFrom({6, 0, 0, 0, 0, 0, 0, 0, 0, 0}, [](auto& r) { return r.Try(&DataReader::ReadBytes, 5).GetOutcome(); });
    EXPECT_EQ(tooMany.Kind(), ErrorKind::UnreadableData);
    EXPECT_EQ(tooMany.Status(), ToStatus(DataReader::Failure));
    EXPECT_THROW(ReadFrom({0xFF, 0xFF, 0xFF, 0xFF}, [](auto& r) { return r.template ReadObjectArray<Inner>(5); }), DataFormatException);
    EXPECT_THROW(ReadFrom({1, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF}, [](auto& r) { return r.ReadBigIntegerArray(5); }), DataFormatException);

    const Bytes twoBytes{1, 2};
    DataReader reader(services, twoBytes);
    // One of the two bytes stays unread, which CheckAtEnd must report.
    reader.ReadByte();
    EXPECT_THROW(reader.CheckAtEnd(), DataFormatException);
}

TEST_F(DataStreamTest, WriterRejectsWhatAReaderWouldReject) {
    DataWriter writer(services);
    Sample sample = Example;
    // A fourth visit breaks the limit of 3 in Sample::Fields.
    sample.visits.resize(4);
    EXPECT_THROW(writer.WriteObject(sample), DataFormatException);
    BigInteger huge = 1;
    // 256 to the power of 1024 takes 1025 bytes, more than the 1024 that ReadBigInteger already
    // refuses as too long.
    for (int i = 0; i < 1024; ++i) huge *= 256;
    EXPECT_FALSE(writer.Try(&DataWriter::WriteBigInteger, huge));
}

TEST_F(DataStreamTest, RoundTripsInEveryMode) {
    for (auto mode : {StreamMode::Plain, StreamMode::Compressed, StreamMode::Enciphered, StreamMode::CompressedEnciphered,
                      StreamMode::EncipheredCompressed}) {
        auto write = [](DataWriter& w) { w.WriteObjectArray(std::vector<Sample>(1000, Example)); };
        auto bytes = Written(write, mode);
        DataReader reader(services, bytes, mode);
        EXPECT_EQ(reader.ReadObjectArray<Sample>(1000), std::vector<Sample>(1000, Example)) << int(mode);
        // Nothing may be left over once the layers are undone, such as padding from the cipher.
        reader.CheckAtEnd();
        // Writing the same data twice must give different bytes once a cipher is involved. The
        // comparison relies on the three enciphering modes being numbered from Enciphered upwards.
        if (mode >= StreamMode::Enciphered) {
            EXPECT_NE(bytes, Written(write, mode)) << int(mode);
        }
    }
    // When compression comes last, the gzip stream starts after 16 leading bytes that stay
    // uncompressed; 1F 8B is the gzip signature.
    auto compressedLast = Written([](auto& w) { w.WriteInt(1); }, StreamMode::EncipheredCompressed);
    EXPECT_EQ((Bytes{compressedLast[16], compressedLast[17]}), (Bytes{0x1F, 0x8B}));
}

TEST_F(DataStreamTest, RejectsTruncatedOrCorruptedData) {
    for (auto mode : {StreamMode::Compressed, StreamMode::CompressedEnciphered, StreamMode::EncipheredCompressed}) {
        auto bytes = Written([](DataWriter& w) { w.WriteObjectArray(std::vector<Sample>(20, Example)); }, mode);
        // The constructor itself must notice each cut, from empty input to a single missing byte,
        // before any value is read.
        for (std::size_t length = 0; length < bytes.size(); ++length) {
            auto cut = Bytes(bytes.begin(), bytes.begin() + length);
            EXPECT_THROW(DataReader(services, cut, mode), Error) << int(mode) << " " << length;
        }
        // flip a bit in the middle: no checksum covers the gzip header
        auto changed = bytes;
        changed[bytes.size() / 2] ^= 1;
        EXPECT_THROW(DataReader(services, changed, mode), DataFormatException) << int(mode);
    }
    // Sixteen bytes are used up by the IV, so no enciphered block follows and the data ends too
    // early.
    auto onlyIv = Bytes(16);
    EXPECT_THROW(DataReader(services, onlyIv, StreamMode::Enciphered), EndOfDataError);
}

TEST_F(DataStreamTest, LimitsTheDecodedSize) {
    auto settings = New<DataCodecSettings>();
    // The container and the test share this settings object, so later changes to maxDecodedSize
    // apply to the next reader or writer without registering it again.
    services.Register<DataCodecSettings>(settings);
    // The four-byte count and 4996 bytes make exactly 5000 decoded bytes.
    auto write = [](DataWriter& w) { w.WriteBytes(Bytes(4996)); };
    for (auto mode : {StreamMode::Compressed, StreamMode::Enciphered, StreamMode::CompressedEnciphered, StreamMode::EncipheredCompressed}) {
        settings->maxDecodedSize = 5000;
        auto bytes = Written(write, mode);
        EXPECT_EQ(DataReader(services, bytes, mode).Remaining(), 5000u) << int(mode);
        // The limit is inclusive: 5000 passes above, and 4999 is already too small. The writer
        // obeys it as well, so it can't produce data that a reader with the same settings refuses.
        for (std::size_t limit : {4999, 100}) {
            settings->maxDecodedSize = limit;
            EXPECT_THROW(DataReader(services, bytes, mode), DataFormatException) << int(mode);
            EXPECT_THROW(Written(write, mode), DataFormatException) << int(mode);
        }
    }

    // decompression stops at the limit: it never reaches the missing end
    settings->maxDecodedSize = 5000;
    auto truncated = Written(write, StreamMode::Compressed);
    truncated.pop_back();
    settings->maxDecodedSize = 100;
    auto failure = Attempt(0, [&] { DataReader(services, truncated, StreamMode::Compressed); });
    // The message tells the two failures apart: reaching the missing last byte would have given a
    // different one.
    EXPECT_EQ(failure.Message(), "There is more data than a file may hold.");
}

TEST_F(DataStreamTest, RejectsAnUnknownMode) {
    // The bytes are valid for a known mode, so only the mode itself can cause the error.
    auto bytes = Written([](auto& w) { w.WriteInt(7); }, StreamMode::CompressedEnciphered);
    EXPECT_THROW(DataReader(services, bytes, StreamMode(5)), ArgumentRangeError);
    EXPECT_THROW(DataWriter(services, StreamMode(5)), ArgumentRangeError);
}

TEST_F(DataStreamTest, RejectsDataEncipheredWithAnotherKey) {
    // Written before the settings are registered, so these bytes use the default key. The
    // compression helps to expose the wrong key, since wrongly deciphered bytes would also have to
    // form a gzip stream.
    auto bytes = Written([](auto& w) { w.WriteInt(7); }, StreamMode::CompressedEnciphered);
    auto settings = New<DataCodecSettings>();
    settings->key[0] ^= 1;
    services.Register<DataCodecSettings>(settings);
    EXPECT_THROW(DataReader(services, bytes, StreamMode::CompressedEnciphered), DataFormatException);
}

TEST_F(DataStreamTest, NestedObjectsInheritTheEnclosingVersion) {
    auto bytes = Written([](auto& w) {
        w.WriteObject(Outer());
        w.WriteObject(Inner());
    });
    // Version 3 takes two bytes, the count of one Inner takes four, and the last 1 marks the
    // missing Inner as null. Neither the Inner in the list nor the one written afterwards adds a
    // byte.
    EXPECT_EQ(bytes, (Bytes{3, 0, 1, 0, 0, 0, 1}));
    DataReader reader(services, bytes);
    // The 9 passed in doesn't reach Inner, because ReadVersion has replaced it with the 3 from the
    // data.
    EXPECT_EQ(reader.ReadObject<Outer>(9).inner.at(0).version, 3);
    // The version 3 ends with Outer: an object read after it is back at 0.
    EXPECT_EQ(reader.ReadObject<Inner>().version, 0);

    // Raises the stored version to 4, above the 3 that Outer's ReadVersion accepts.
    bytes[0] = 4;
    DataReader newer(services, bytes);
    EXPECT_THROW(newer.ReadObject<Outer>(), UnsupportedVersionException);
}

}
