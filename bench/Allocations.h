#pragma once
#include <cstdlib>
#include <new>

// Replaces the global `operator new`, so only one file of a program may include this header.

/// The calls of `operator new` so far on this thread.
static thread_local long allocations = 0;

[[gnu::noinline]] void* operator new(std::size_t size) {
    ++allocations;
    if (auto* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
