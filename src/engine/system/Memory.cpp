#include "engine/system/Memory.h"
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine::Memory {

void KeepFreed() {
#ifdef __GLIBC__
    // The limits that the allocator reaches by itself once it has freed an image of 2048² pixels.
    constexpr int LargeImage = 16 << 20;
    mallopt(M_MMAP_THRESHOLD, LargeImage);
    mallopt(M_TRIM_THRESHOLD, 2 * LargeImage);
    mallopt(M_ARENA_MAX, 2);   // each thread's own heap would keep what it frees
#endif
}

void ReturnFreed() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

}
