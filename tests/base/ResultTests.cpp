#include "base/Result.h"
#include <filesystem>
#include <gtest/gtest.h>
#include <vector>

using namespace game;

namespace {

template <class E> std::exception_ptr PointerTo(const E& error) { return std::make_exception_ptr(error); }

std::exception_ptr Wrapped(std::exception_ptr inner) {
    try {
        try {
            std::rethrow_exception(inner);
        } catch (...) {
            std::throw_with_nested(std::runtime_error("outer"));
        }
    } catch (...) {
        return std::current_exception();
    }
}

TEST(Outcome, ClassifiesErrors) {
    const std::pair<std::exception_ptr, ErrorKind> cases[] = {
        {nullptr, ErrorKind::None},
        {PointerTo(DataFormatException()), ErrorKind::UnreadableData},
        {PointerTo(MainThreadRequiredException()), ErrorKind::MainThreadRequired},
        {PointerTo(NullReferenceError("")), ErrorKind::Programming},
        {PointerTo(std::out_of_range("")), ErrorKind::Programming},
        {PointerTo(std::bad_alloc()), ErrorKind::OutOfMemory},
        {PointerTo(std::filesystem::filesystem_error("", std::make_error_code(std::errc::no_space_on_device))), ErrorKind::DiskFull},
        {PointerTo(std::system_error(std::make_error_code(std::errc::permission_denied))), ErrorKind::AccessDenied},
        {PointerTo(std::runtime_error("")), ErrorKind::Other},
        {PointerTo(7), ErrorKind::Other},
        {Wrapped(Wrapped(PointerTo(ResultException("", ErrorKind::Network)))), ErrorKind::Network},
    };
    for (auto& [error, kind] : cases) EXPECT_EQ(KindOf(error), kind) << Outcome(error, 2).Message();
}

TEST(Outcome, CarriesItsStatusAndError) {
    EXPECT_EQ(Outcome(nullptr, 9).Status(), Outcome::SuccessStatus);
    EXPECT_TRUE(Outcome::FromMessage("", 9).Succeeded());
    auto refused = Outcome::FromMessage("The tank is full.", 9);
    EXPECT_EQ(refused.Status(), 9);
    EXPECT_EQ(refused.Message(), "The tank is full.");
    EXPECT_THROW(refused.ThrowIfFailed(), ResultException);
}

TEST(Result, HoldsAValueOrAFailure) {
    auto good = AttemptValue(2, [] { return std::string("guppy"); });
    EXPECT_EQ(good.Value(), "guppy");
    const auto& kept = AttemptValue(2, [] { return std::string(100, 'a'); }).Value();
    EXPECT_EQ(kept.size(), 100);
    auto bad = AttemptValue(2, []() -> std::string { throw KeyNotFoundError("Nobody by that name."); });
    EXPECT_EQ(bad.GetOutcome().Status(), 2);
    EXPECT_EQ(bad.ValueOr("none"), "none");
    EXPECT_THROW(bad.Value(), KeyNotFoundError);
    EXPECT_THROW(Result<int>(Outcome::Success()).Value(), NullReferenceError);
}

}
