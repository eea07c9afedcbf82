/*
 * Compares writing, reading, compressing and enciphering saved records with simpler work on the
 * same data: plain copies, direct zlib calls and direct OpenSSL calls. One Workload, built on
 * first use, holds the records and their plain bytes, and the benchmarks share it. Records become
 * bytes through DataWriter and come back through DataReader, both driven by the one field list in
 * Animal. The shared data must stay unchanged, so enciphering works on copies.
 */
#include "Ratio.h"
#include "persistence/streams/DataCodec.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include <memory>
#include <openssl/evp.h>
#include <zlib.h>

using namespace game;

namespace {

/// A typical saved record: strings, flags, numbers and a short history.
struct Animal {
    std::string name, species;
    std::int32_t age = 0;
    bool sold = false;
    double weight = 0, health = 0, hunger = 0;
    engine::Vector3 position;
    BigInteger price;
    std::vector<float> history;

    // Serves both directions: Write passes a const animal, Read a blank one to be filled. With a
    // single list, the two sides can't disagree on the fields or their order. The histories made
    // below have 16 entries, well under the 720 given to Limited.
    static void Fields(auto& stream, auto& a) {
        stream.Fields(a.name, a.species, a.age, a.sold, a.weight, a.health, a.hunger, a.position, a.price, Limited(a.history, 720));
    }
    void Write(DataWriter& writer) const { Fields(writer, *this); }
    static Animal Read(DataReader& reader, std::uint16_t) {
        Animal animal;
        Fields(reader, animal);
        return animal;
    }
};

/// Ten megabytes of records, and their serialized bytes.
struct Workload {
    ServiceContainer services;
    std::vector<Animal> animals;
    Bytes plain;

    Workload() {
        // The modulo patterns vary the records but give the same ones in every run. As % and / are
        // worked from left to right, record 100 weighs 1 + 3 / 97.0, about 1.03.
        for (int i = 0; i < 70000; ++i) {
            Animal animal{.name = "Fish " + std::to_string(i), .species = i % 3 ? "species:guppy" : "species:tetra"};
            animal.age = i % 400;
            animal.sold = i % 50 == 0;
            animal.weight = 1 + i % 97 / 97.0;
            animal.health = 1;
            animal.hunger = i % 13 / 13.0;
            animal.position = {i % 101 / 7.0f, i % 31 / 7.0f, i % 53 / 7.0f};
            animal.price = i % 500;
            for (int day = 0; day < 16; ++day) animal.history.push_back(float((i * 7 + day * 3) % 29) / 29);
            animals.push_back(std::move(animal));
        }
        plain = Write(StreamMode::Plain);
    }
    Bytes Write(StreamMode mode) {
        DataWriter writer(services, mode);
        writer.WriteObjectArray(animals);
        return writer.Finish();
    }
    void Read(const Bytes& bytes, StreamMode mode) {
        DataReader reader(services, bytes, mode);
        benchmark::DoNotOptimize(reader.ReadObjectArray<Animal>(1 << 20));
    }
};
Workload& SharedWorkload() {
    static Workload workload;
    return workload;
}

using Buffer = std::unique_ptr<std::uint8_t[]>;

/// The baseline: zlib called directly, with a buffer that never has to grow.
std::size_t Deflate(const Bytes& from) {
    z_stream stream{};
    // 31 is the largest window, 15, plus 16, which makes zlib write a gzip header and trailer.
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, 31, 8, Z_DEFAULT_STRATEGY);
    // Asked after the init, as the bound depends on the wrapper and settings chosen there. With
    // that much room, one deflate call with Z_FINISH can complete the stream.
    auto capacity = deflateBound(&stream, from.size());
    // Plain new leaves the bytes uninitialized, so the baseline doesn't pay for clearing them.
    Buffer to(new std::uint8_t[capacity]);
    stream.next_in = const_cast<std::uint8_t*>(from.data());
    stream.avail_in = uInt(from.size());
    stream.next_out = to.get();
    stream.avail_out = uInt(capacity);
    deflate(&stream, Z_FINISH);
    deflateEnd(&stream);
    return stream.total_out;
}
// The length must be at least the unpacked size. Only then can one call with Z_FINISH unpack
// everything; with less room, total_out would count just the part that fitted.
std::size_t Inflate(const Bytes& from, std::size_t length) {
    Buffer to(new std::uint8_t[length]);
    z_stream stream{};
    inflateInit2(&stream, 31);
    stream.next_in = const_cast<std::uint8_t*>(from.data());
    stream.avail_in = uInt(from.size());
    stream.next_out = to.get();
    stream.avail_out = uInt(length);
    inflate(&stream, Z_FINISH);
    inflateEnd(&stream);
    return stream.total_out;
}
// CBC padding adds 1 to 16 bytes, hence the extra room. Enciphering 100 bytes, Update writes 96 in
// whole blocks and Final the padded last 16, so 112 are returned; deciphering those gives 96 and
// then 4.
int Cipher(const std::uint8_t* from, std::size_t length, bool encipher) {
    Buffer to(new std::uint8_t[length + 16]);
    auto context = EVP_CIPHER_CTX_new();
    int first = 0, last = 0;
    codec::Iv iv{};
    EVP_CipherInit_ex(context, EVP_aes_256_cbc(), nullptr, DataCodecSettings::DefaultKey.data(), iv.data(), encipher);
    EVP_CipherUpdate(context, to.get(), &first, from, int(length));
    EVP_CipherFinal_ex(context, to.get() + first, &last);
    EVP_CIPHER_CTX_free(context);
    return first + last;
}

void WritePlain(benchmark::State& state) {
    auto& workload = SharedWorkload();
    state.counters["MB"] = double(workload.plain.size()) / 1e6;
    MeasureBeside(
        state, "copying the bytes", [&] { benchmark::DoNotOptimize(workload.Write(StreamMode::Plain)); },
        [&] { benchmark::DoNotOptimize(Bytes(workload.plain)); });
}
void ReadPlain(benchmark::State& state) {
    auto& workload = SharedWorkload();
    MeasureBeside(
        state, "copying the records", [&] { workload.Read(workload.plain, StreamMode::Plain); },
        [&] { benchmark::DoNotOptimize(std::vector<Animal>(workload.animals)); });
}
BENCHMARK(WritePlain)->Unit(benchmark::kMillisecond);
BENCHMARK(ReadPlain)->Unit(benchmark::kMillisecond);

void Compress(benchmark::State& state) {
    auto& workload = SharedWorkload();
    auto compress = [&] {
        Bytes target;
        codec::Compress(workload.plain, target);
        benchmark::DoNotOptimize(target);
    };
    MeasureBeside(state, "zlib", compress, [&] { benchmark::DoNotOptimize(Deflate(workload.plain)); });
}
void Decompress(benchmark::State& state) {
    auto& workload = SharedWorkload();
    auto bytes = workload.Write(StreamMode::Compressed);
    MeasureBeside(
        state, "zlib", [&] { benchmark::DoNotOptimize(codec::Decompress(bytes, workload.plain.size())); },
        [&] { benchmark::DoNotOptimize(Inflate(bytes, workload.plain.size())); });
}
void Encipher(benchmark::State& state) {
    auto& workload = SharedWorkload();
    auto encipher = [&] {
        // Encipher changes its data in place, so each round needs a fresh copy, whose cost counts
        // towards the subject.
        Bytes data = workload.plain;
        codec::Encipher(data, 0, DataCodecSettings::DefaultKey, {});
        benchmark::DoNotOptimize(data);
    };
    MeasureBeside(state, "OpenSSL", encipher,
                  [&] { benchmark::DoNotOptimize(Cipher(workload.plain.data(), workload.plain.size(), true)); });
}
void Decipher(benchmark::State& state) {
    auto& workload = SharedWorkload();
    Bytes bytes = workload.plain;
    codec::Encipher(bytes, 0, DataCodecSettings::DefaultKey, {});
    MeasureBeside(
        state, "OpenSSL", [&] { benchmark::DoNotOptimize(codec::Decipher(bytes, DataCodecSettings::DefaultKey, {})); },
        [&] { benchmark::DoNotOptimize(Cipher(bytes.data(), bytes.size(), false)); });
}
BENCHMARK(Compress)->Unit(benchmark::kMillisecond);
BENCHMARK(Decompress)->Unit(benchmark::kMillisecond);
BENCHMARK(Encipher)->Unit(benchmark::kMillisecond);
BENCHMARK(Decipher)->Unit(benchmark::kMillisecond);

}
