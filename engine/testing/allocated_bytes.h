#pragma once

#include <cstddef>

namespace qs {

// The memory in use, without freed blocks that the allocator keeps for reuse. Only a sanitized build counts what C
// libraries allocate.
std::size_t AllocatedBytes();

}  // namespace qs
