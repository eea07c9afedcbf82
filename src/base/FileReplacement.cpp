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
static void Check(int result) {
    if (result < 0) Throw(errno);
}

void RequireWritable(const std::filesystem::path& file) {
    struct stat info;
    if (stat(file.c_str(), &info) != 0) {
        if (errno == ENOENT) return;
        Throw(errno);
    }
    if (S_ISDIR(info.st_mode)) Throw(EISDIR);
    // access() lets an administrator write any file, so check the permission bits as well
    if (!(info.st_mode & (S_IWUSR | S_IWGRP | S_IWOTH)) || access(file.c_str(), W_OK) != 0) Throw(EACCES);
}

/// Opens the file and locks it against other writers.
static int OpenLocked(const std::filesystem::path& path) {
    for (;;) {
        auto file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0666);
        Check(file);
        // other errors mean that the file system has no locks; continue without one
        if (flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
            close(file);
            Throw(EBUSY);
        }
        // the previous lock holder may have renamed the file to its target meanwhile; if so, retry with a new file
        struct stat opened, named;
        if (fstat(file, &opened) == 0 && stat(path.c_str(), &named) == 0 && opened.st_ino == named.st_ino) return file;
        close(file);
    }
}

FileReplacement::FileReplacement(std::filesystem::path target) : target_(std::move(target)), temporary_(TemporaryPath(target_)) {
    if (target_.has_parent_path()) std::filesystem::create_directories(target_.parent_path());
    RequireWritable(target_);
    file_ = OpenLocked(temporary_);
    struct stat old;
    // keep the old file's permissions; a failure is ignored, since some file systems have none
    if (stat(target_.c_str(), &old) == 0) (void)!fchmod(file_, old.st_mode & 0777);
}

FileReplacement::~FileReplacement() {
    if (file_ < 0) return;
    unlink(temporary_.c_str());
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
    Check(ftruncate(file_, lseek(file_, 0, SEEK_CUR)));   // a crash may have left a longer temporary file
    Check(fsync(file_));
    Check(rename(temporary_.c_str(), target_.c_str()));
    close(std::exchange(file_, -1));

    // sync the directory to make the rename durable; not every file system supports this
    auto folder = open(target_.has_parent_path() ? target_.parent_path().c_str() : ".", O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    fsync(folder);
    close(folder);
}

}
