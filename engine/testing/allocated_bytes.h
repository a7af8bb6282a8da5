#pragma once

#include <malloc.h>

#include <cstddef>

#if __has_feature(address_sanitizer) || __has_feature(thread_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace qs {

#if __has_feature(address_sanitizer) || __has_feature(thread_sanitizer)
inline std::size_t AllocatedBytes() { return __sanitizer_get_current_allocated_bytes(); }
constexpr std::size_t kAllocationNoise = 0;
#else
inline std::size_t AllocatedBytes() { return mallinfo2().uordblks; }
constexpr std::size_t kAllocationNoise = 16'384;  // also counts freed blocks that are kept for reuse
#endif

}  // namespace qs
