#include "engine/app/Allocator.h"

#include <malloc.h>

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
