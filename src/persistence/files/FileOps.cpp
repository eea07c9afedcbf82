#include "persistence/files/FileOps.h"
#include "base/FileReplacement.h"
#include "persistence/files/FileName.h"
#include <algorithm>
#include <array>
#include <cerrno>
#include <fstream>

namespace game::FileOps {

namespace fs = std::filesystem;

struct FailureText {
    ErrorKind kind;
    std::string_view before, after;
};
static constexpr std::array<FailureText, 6> FailureTexts = {{
    {ErrorKind::NotFound, "“", "” doesn't exist."},
    {ErrorKind::AccessDenied, "“", "” is write-protected, or you may not use it."},
    {ErrorKind::InvalidPath, "“", "” can't be the name of a file here."},
    {ErrorKind::FileInUse, "“", "” is being written by another program."},
    {ErrorKind::DiskFull, "The disk has no room left for “", "”."},
    {ErrorKind::Other, "“", "” can't be used."},
}};

/// Rethrows the current exception, nested in one whose message a player can understand. Call it only from a catch clause.
[[noreturn]] static void RethrowWithMessage(const fs::path& file) {
    auto kind = KindOf(std::current_exception());
    auto known = std::find_if(FailureTexts.begin(), FailureTexts.end() - 1, [&](auto& text) { return text.kind == kind; });
    auto name = file.has_filename() ? file.filename() : file;
    std::throw_with_nested(ResultException(std::string(known->before) + name.string() + std::string(known->after), kind));
}

/// Runs `body`, and gives a system error a message that names `file`.
template <class Body> static auto WithMessage(const fs::path& file, Body body) {
    try {
        return body();
    } catch (const std::system_error&) {
        RethrowWithMessage(file);
    }
}

Outcome Try(const fs::path& file, std::uint8_t status, const std::function<void()>& action) {
    return Attempt(status, [&] { WithMessage(file, action); });
}

static Bytes ReadAllBytes(const fs::path& file, std::size_t maxSize) {
    auto size = fs::file_size(file);   // throws for a directory
    if (size > maxSize) throw DataFormatException("“" + file.filename().string() + "” is too big.");
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::system_error(errno, std::generic_category());
    Bytes bytes(size);
    stream.read(reinterpret_cast<char*>(bytes.data()), std::streamsize(size));
    bytes.resize(std::size_t(stream.gcount()));
    if (stream.bad()) throw std::system_error(EIO, std::generic_category());
    return bytes;
}

Result<Bytes> ReadFile(const fs::path& file, std::uint8_t status, std::size_t maxSize) {
    return AttemptValue(status, [&] { return WithMessage(file, [&] { return ReadAllBytes(file, maxSize); }); });
}

Outcome WriteFile(const fs::path& file, std::span<const std::uint8_t> bytes, std::uint8_t status) {
    return Try(file, status, [&] {
        FileReplacement replacement(file);
        replacement.Write(bytes);
        replacement.Commit();
    });
}

Outcome CopyFile(const fs::path& source, const fs::path& destination, std::uint8_t status) {
    auto bytes = ReadFile(source, status);
    return bytes ? WriteFile(destination, bytes.Value(), status) : bytes.GetOutcome();
}

Outcome DeleteFile(const fs::path& file, std::uint8_t status) {
    return Try(file, status, [&] {
        RequireWritable(file);
        fs::remove(file);
    });
}

Outcome DeleteDirectory(const fs::path& directory, bool recursive, std::uint8_t status) {
    return Try(directory, status, [&] {
        if (!fs::is_directory(directory)) throw std::system_error(ENOENT, std::generic_category());
        if (recursive) fs::remove_all(directory);
        else fs::remove(directory);
    });
}

Result<bool> FileExists(const fs::path& file, std::uint8_t status) {
    return AttemptValue(status, [&] { return WithMessage(file, [&] { return fs::is_regular_file(file); }); });
}

template <class Iterator> static std::vector<fs::path> Find(const fs::path& directory, std::string_view pattern) {
    std::vector<fs::path> found;
    for (auto& entry : Iterator(directory))
        if (entry.is_regular_file() && (pattern.empty() || FileName::Matches(entry.path().filename().string(), pattern)))
            found.push_back(entry.path());
    std::sort(found.begin(), found.end());
    return found;
}
std::vector<fs::path> FindFiles(const fs::path& directory, std::string_view pattern, Depth depth) {
    return WithMessage(directory, [&] {
        return depth == Depth::Recursive ? Find<fs::recursive_directory_iterator>(directory, pattern)
                                         : Find<fs::directory_iterator>(directory, pattern);
    });
}

std::vector<fs::path> ListFiles(const fs::path& directory, std::string_view pattern) {
    return AttemptValue(FileStatus, [&] { return FindFiles(directory, pattern, Depth::ThisDirectory); }).ValueOr({});
}

}
