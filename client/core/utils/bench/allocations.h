#pragma once

#include <cstdint>

namespace qs {

// How often this thread has allocated memory, in the benchmark or in the client's library.
std::int64_t Allocations();

}  // namespace qs
