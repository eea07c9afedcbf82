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

static ErrorKind OwnKindOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const Error& e) {
        return e.Kind();
    } catch (const std::system_error& e) {
        return KindOfCode(e.code());
    } catch (const std::bad_alloc&) {
        return ErrorKind::OutOfMemory;
    } catch (const std::logic_error&) {
        return ErrorKind::Programming;
    } catch (...) {
        return ErrorKind::Other;
    }
}

ErrorKind KindOf(std::exception_ptr error) {
    constexpr int MaxNestingDepth = 10;
    auto kind = ErrorKind::None;
    for (int i = 0; error && i <= MaxNestingDepth; ++i, error = CauseOf(error)) {
        kind = OwnKindOf(error);
        if (kind != ErrorKind::Other) break;
    }
    return kind;
}

std::exception_ptr CauseOf(const std::exception_ptr& error) {
    try {
        if (error) std::rethrow_exception(error);
    } catch (const std::nested_exception& e) {
        return e.nested_ptr();
    } catch (...) {
    }
    return {};
}

std::string MessageOf(const std::exception_ptr& error) {
    try {
        if (error) std::rethrow_exception(error);
    } catch (const std::exception& e) {
        return e.what();
    } catch (...) {
        return "An unknown error.";
    }
    return {};
}

}
