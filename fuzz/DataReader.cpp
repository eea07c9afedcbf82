/*
 * Reads arbitrary bytes as an array of records, writes them out, and does the same again with the
 * result. The input may differ from its rewritten form, so the first rewrite is the reference that
 * the second must equal byte for byte. Input refused with a DataFormatException ends the run
 * normally.
 */
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include <cstdlib>

using namespace game;

namespace {

/// A record with a field of each kind. Whatever reads successfully must survive a write and a second read unchanged.
struct Everything {
    bool flag = false;
    std::string text;
    BigInteger big;
    engine::Vector3 vector;
    Bytes bytes;
    std::vector<std::string> texts;
    std::vector<BigInteger> bigs;
    std::vector<std::int32_t> numbers;
    std::optional<std::string> optional;
    std::optional<std::string> nullable;

    static void Fields(auto& stream, auto& e) {
        // Reading and writing share this one list, so their field order can't drift apart.
        stream.Fields(e.flag, e.text, e.big, e.vector, Limited(e.bytes, 1000), Limited(e.texts, 1000), Limited(e.bigs, 1000),
                      Limited(e.numbers, 1000), Optional(e.optional), Nullable(e.nullable));
    }
    void Write(DataWriter& writer) const { Fields(writer, *this); }
    static Everything Read(DataReader& reader, std::uint16_t) {
        Everything everything;
        Fields(reader, everything);
        return everything;
    }
};

Bytes Rewritten(ServiceContainer& services, std::span<const std::uint8_t> data) {
    DataReader reader(services, data);
    DataWriter writer(services);
    writer.WriteObjectArray(reader.ReadObjectArray<Everything>(100));
    return writer.Finish();
}

}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static ServiceContainer services;
    Bytes once;
    try {
        once = Rewritten(services, {data, size});
    } catch (const DataFormatException&) {
        return 0;
    }
    // Outside the try on purpose: a DataFormatException while rereading the program's own output
    // is not excused as bad input.
    if (Rewritten(services, once) != once) std::abort();
    return 0;
}
