#pragma once
#include <algorithm>
#include <initializer_list>
#include <type_traits>

namespace game {

template <class T> constexpr bool IsOneOf(T value, std::initializer_list<std::type_identity_t<T>> values) {
    return std::find(values.begin(), values.end(), value) != values.end();
}

}
