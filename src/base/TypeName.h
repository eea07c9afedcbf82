#pragma once
#include <string>
#include <typeinfo>

namespace game {

/// Returns the demangled name of a type.
std::string TypeName(const std::type_info& type);
template <class T> std::string TypeName() { return TypeName(typeid(T)); }

}
