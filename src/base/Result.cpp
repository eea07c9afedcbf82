#include "base/Result.h"
#include <cerrno>
#include <new>
#include <system_error>

namespace game {

static ErrorKind KindOfCode(const std::error_code& code) {
    switch (code.value()) {
        case ENOENT: return ErrorKind::NotFound;
        case EACCES:
        case EPERM:
        case EROFS: return ErrorKind::AccessDenied;
        case ENAMETOOLONG:
        case ENOTDIR:
        case EISDIR:
        case EINVAL: return ErrorKind::InvalidPath;
        case EBUSY:
        case ETXTBSY:
        case EAGAIN: return ErrorKind::FileInUse;
        case ENOSPC:
        case EDQUOT:
        case EFBIG: return ErrorKind::DiskFull;
        case ETIMEDOUT: return ErrorKind::TimeOut;
        default: return ErrorKind::Other;
    }
}

static ErrorKind KindOf(const std::exception_ptr& error, int depth) {
    if (!error) return ErrorKind::None;
    auto own = ErrorKind::Other;
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& e) {
        if (auto known = dynamic_cast<const Error*>(&e)) own = known->Kind();
        else if (auto system = dynamic_cast<const std::system_error*>(&e)) own = KindOfCode(system->code());
        else if (dynamic_cast<const std::bad_alloc*>(&e)) own = ErrorKind::OutOfMemory;
        else if (dynamic_cast<const std::logic_error*>(&e)) own = ErrorKind::Programming;
        auto nested = dynamic_cast<const std::nested_exception*>(&e);
        if (own == ErrorKind::Other && nested && nested->nested_ptr() && depth < 10) own = KindOf(nested->nested_ptr(), depth + 1);
    } catch (...) {
    }
    return own;
}
ErrorKind KindOf(const std::exception_ptr& error) { return KindOf(error, 0); }

ErrorKind Outcome::Kind() const { return KindOf(error_); }

std::string Outcome::Message() const {
    if (!error_) return {};
    try {
        std::rethrow_exception(error_);
    } catch (const std::exception& e) {
        return e.what();
    } catch (...) {
        return "An unknown error.";
    }
}

}
