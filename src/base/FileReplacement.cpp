#include "base/FileReplacement.h"
#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>
#include <utility>

namespace game {

[[noreturn]] static void Throw(int code) { throw std::system_error(code, std::generic_category()); }
static void Check(int answer) {
    if (answer < 0) Throw(errno);
}

void RequireWritable(const std::filesystem::path& file) {
    struct stat found;
    if (stat(file.c_str(), &found) != 0) {
        if (errno == ENOENT) return;
        Throw(errno);
    }
    if (S_ISDIR(found.st_mode)) Throw(EISDIR);
    // an administrator may write everything, so the answer of access alone is not enough
    if (!(found.st_mode & (S_IWUSR | S_IWGRP | S_IWOTH)) || access(file.c_str(), W_OK) != 0) Throw(EACCES);
}

/// Opens the file and locks it against other writers.
static int OpenLocked(const std::filesystem::path& path) {
    for (;;) {
        auto file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0666);
        Check(file);
        // a file system without locks refuses in another way, which is no harm
        if (flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
            close(file);
            Throw(EBUSY);
        }
        // whoever held it before may have moved it into its place since: then it is theirs, and there is room for ours
        struct stat opened, named;
        if (fstat(file, &opened) == 0 && stat(path.c_str(), &named) == 0 && opened.st_ino == named.st_ino) return file;
        close(file);
    }
}

FileReplacement::FileReplacement(std::filesystem::path target) : target_(std::move(target)), beside_(target_) {
    beside_ += ".new";
    if (target_.has_parent_path()) std::filesystem::create_directories(target_.parent_path());
    RequireWritable(target_);
    file_ = OpenLocked(beside_);
    struct stat old;
    // the rights stay what they were; a file system without rights refuses, which is no harm
    if (stat(target_.c_str(), &old) == 0) (void)!fchmod(file_, old.st_mode & 0777);
}

FileReplacement::~FileReplacement() {
    if (file_ < 0) return;
    unlink(beside_.c_str());
    close(file_);
}

void FileReplacement::Write(std::span<const std::uint8_t> bytes) {
    while (!bytes.empty()) {
        auto written = write(file_, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) Throw(errno);
        bytes = bytes.subspan(std::size_t(written));
    }
}

void FileReplacement::Commit() {
    Check(ftruncate(file_, lseek(file_, 0, SEEK_CUR)));   // a crash may have left a longer file there
    Check(fsync(file_));
    Check(rename(beside_.c_str(), target_.c_str()));
    close(std::exchange(file_, -1));

    // the new name has to reach the disk too; not every file system can be asked for that
    auto folder = open(target_.has_parent_path() ? target_.parent_path().c_str() : ".", O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    fsync(folder);
    close(folder);
}

}
