#pragma once
#include <string>

/// Services of the user's operating system.
namespace engine::Desktop {

/// Whether the computer has a route to the internet.
bool IsOnline();
/// Opens a web or mail address in the program that the user has for it.
void OpenAddress(const std::string& address);

}
