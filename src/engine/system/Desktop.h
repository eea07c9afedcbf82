#pragma once
#include <string>

/// What surrounds the program on the user's computer.
namespace engine::Desktop {

/// Whether the computer is in a network beyond itself.
bool IsOnline();
/// Opens a web or mail address in the program that the user has for it.
void OpenAddress(const std::string& address);

}
