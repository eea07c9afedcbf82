#pragma once

/// How the program's allocator deals with the operating system.
namespace engine::Memory {

/// Makes it keep most of what is freed. A game frees meshes and images all the time, and soon needs as much again; giving that memory
/// back each time costs more than filling it.
void KeepFreed();
/// Gives back what is free at this moment. Takes some milliseconds, so call it where the player waits anyway.
void ReturnFreed();

}
