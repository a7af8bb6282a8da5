#include "engine/testing/allocated_bytes.h"

#if __has_feature(address_sanitizer) || __has_feature(thread_sanitizer)

#include <sanitizer/allocator_interface.h>

std::size_t qs::AllocatedBytes() { return __sanitizer_get_current_allocated_bytes(); }

#else

#include <malloc.h>

#include <atomic>
#include <cstdlib>
#include <new>

// mallinfo2() would include the freed blocks that each thread keeps for reuse, which can be over 200 KB a thread.
static std::atomic<std::size_t> allocatedBytes = 0;

std::size_t qs::AllocatedBytes() { return allocatedBytes; }

// The standard library's other forms call these two, except those for over-aligned types.
void* operator new(std::size_t size) {
  void* memory = std::malloc(size ? size : 1);
  if (!memory) throw std::bad_alloc();
  allocatedBytes.fetch_add(malloc_usable_size(memory), std::memory_order_relaxed);
  return memory;
}

void operator delete(void* memory) noexcept {
  allocatedBytes.fetch_sub(malloc_usable_size(memory), std::memory_order_relaxed);
  std::free(memory);
}

#endif
