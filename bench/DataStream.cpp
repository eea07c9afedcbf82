#include "Ratio.h"
#include "persistence/streams/DataCodec.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include <memory>
#include <openssl/evp.h>
#include <zlib.h>

using namespace game;

namespace {

/// About what is stored of one animal: texts, flags, numbers, a short history.
struct Animal {
    std::string name, species;
    std::int32_t age = 0;
    bool sold = false;
    double weight = 0, health = 0, hunger = 0;
    engine::Vector3 position;
    BigInteger price;
    std::vector<float> history;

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

/// Ten megabytes of them, and the same as plain bytes.
struct Load {
    ServiceContainer services;
    std::vector<Animal> animals;
    Bytes plain;

    Load() {
        for (int i = 0; i < 70000; ++i) {
            Animal animal{"Fish " + std::to_string(i),
                          i % 3 ? "species:guppy" : "species:tetra",
                          i % 400,
                          i % 50 == 0,
                          1 + i % 97 / 97.0,
                          1,
                          i % 13 / 13.0};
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
Load& TheLoad() {
    static Load load;
    return load;
}

using Buffer = std::unique_ptr<std::uint8_t[]>;

/// The library alone, into a buffer that is surely long enough.
std::size_t Deflate(const Bytes& from) {
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, 31, 8, Z_DEFAULT_STRATEGY);
    auto room = deflateBound(&stream, from.size());
    Buffer to(new std::uint8_t[room]);
    stream.next_in = const_cast<std::uint8_t*>(from.data());
    stream.avail_in = uInt(from.size());
    stream.next_out = to.get();
    stream.avail_out = uInt(room);
    deflate(&stream, Z_FINISH);
    deflateEnd(&stream);
    return stream.total_out;
}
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
    auto& load = TheLoad();
    state.counters["MB"] = double(load.plain.size()) / 1e6;
    MeasureBeside(
        state, "copying the bytes", [&] { benchmark::DoNotOptimize(load.Write(StreamMode::Plain)); },
        [&] { benchmark::DoNotOptimize(Bytes(load.plain)); });
}
void ReadPlain(benchmark::State& state) {
    auto& load = TheLoad();
    MeasureBeside(
        state, "copying the records", [&] { load.Read(load.plain, StreamMode::Plain); },
        [&] { benchmark::DoNotOptimize(std::vector<Animal>(load.animals)); });
}
BENCHMARK(WritePlain)->Unit(benchmark::kMillisecond);
BENCHMARK(ReadPlain)->Unit(benchmark::kMillisecond);

void Compress(benchmark::State& state) {
    auto& load = TheLoad();
    auto compress = [&] {
        Bytes target;
        codec::Compress(load.plain, target);
        benchmark::DoNotOptimize(target);
    };
    MeasureBeside(state, "zlib", compress, [&] { benchmark::DoNotOptimize(Deflate(load.plain)); });
}
void Decompress(benchmark::State& state) {
    auto& load = TheLoad();
    auto bytes = load.Write(StreamMode::Compressed);
    MeasureBeside(
        state, "zlib", [&] { benchmark::DoNotOptimize(codec::Decompress(bytes)); },
        [&] { benchmark::DoNotOptimize(Inflate(bytes, load.plain.size())); });
}
void Encipher(benchmark::State& state) {
    auto& load = TheLoad();
    auto encipher = [&] {
        Bytes data = load.plain;
        codec::Encipher(data, 0, DataCodecSettings::DefaultKey, {});
        benchmark::DoNotOptimize(data);
    };
    MeasureBeside(state, "OpenSSL", encipher, [&] { benchmark::DoNotOptimize(Cipher(load.plain.data(), load.plain.size(), true)); });
}
void Decipher(benchmark::State& state) {
    auto& load = TheLoad();
    Bytes bytes = load.plain;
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
