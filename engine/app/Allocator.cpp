#include "engine/app/Allocator.h"

#include <cerrno>
#include <cstdint>

#include <malloc.h>
#include <sys/mman.h>

namespace engine {

void TuneAllocator() {
#ifdef __GLIBC__
    // Large blocks go back to the system when they are freed; what a frame needs again and again is kept. Without a
    // graphics card a frame takes and frees many megabytes: were those given back each time, it would take twice as
    // long.
    mallopt(M_MMAP_THRESHOLD, 2 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    mallopt(M_TOP_PAD, 16 << 20);
    // One heap for all threads, or each would keep as much as its largest job ever took.
    mallopt(M_ARENA_MAX, 1);
#endif
}

}  // namespace engine

#if defined(__GLIBC__) && !__has_feature(address_sanitizer)
/// Takes the place of the C library's `posix_memalign` in the whole program, and asks for large blocks in pages of two
/// megabytes. Without a graphics card the driver keeps its textures there, a hundred megabytes at the start: the system
/// hands out usual pages one by one, which can take longer than all else that a start does.
extern "C" int AllocateInLargePages(void** block, size_t alignment, size_t size) noexcept asm("posix_memalign");

int AllocateInLargePages(void** block, size_t alignment, size_t size) noexcept {
    constexpr uintptr_t Page = 4096, LargePage = 2 << 20;
    void* const found = memalign(alignment, size);
    if (!found)
        return ENOMEM;
    *block = found;
    if (size >= LargePage) {
        const uintptr_t first = (reinterpret_cast<uintptr_t>(found) + Page - 1) & -Page;
        const uintptr_t end = (reinterpret_cast<uintptr_t>(found) + size) & -Page;
        madvise(reinterpret_cast<void*>(first), end - first, MADV_HUGEPAGE);  // a system without them refuses
    }
    return 0;
}
#endif
