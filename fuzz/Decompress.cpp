/*
 * Opens the input as a stream in one of five modes, accepting any Error, then checks that
 * compression can be undone.
 */
#include "persistence/streams/DataCodec.h"
#include "persistence/streams/DataReader.h"
#include <cstdlib>

using namespace game;

/// The first byte selects the stream mode.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static ServiceContainer services;
    if (size == 0) return 0;
    try {
        // The remainder keeps the mode within 0 to 4: byte 7 gives 2.
        DataReader(services, {data + 1, size - 1}, StreamMode(data[0] % 5));
    } catch (const Error&) {
    }
    Bytes packed;
    codec::Compress({data, size}, packed);
    if (!std::equal(data, data + size, codec::Decompress(packed, size).begin())) std::abort();
    return 0;
}
