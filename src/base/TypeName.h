#pragma once
#include <string>
#include <typeinfo>

namespace game {

/// The name of a type as the code writes it.
std::string TypeName(const std::type_info& type);
template <class T> std::string TypeName() { return TypeName(typeid(T)); }

}
