#pragma once
#include <functional>
#include <utility>

namespace game {

/// A number that changes only to values which its validator accepts. The zero value of `Status` means accepted.
template <class Status> class ValidatedValue {
public:
    /// The initial value is not validated.
    explicit ValidatedValue(std::function<Status(int)> validator, int value = 0) : validator_(std::move(validator)), value_(value) {}

    int Value() const { return value_; }
    Status Check(int value) const { return validator_(value); }
    /// Bypasses the validator.
    void Set(int value) { value_ = value; }
    Status TrySet(int value) {
        auto status = Check(value);
        if (status == Status{}) value_ = value;
        return status;
    }

private:
    std::function<Status(int)> validator_;
    int value_;
};

}
