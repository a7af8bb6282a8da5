#pragma once

#include <cstddef>
#include <memory>

namespace qs::api {

// Allocates an object and its reference count in one block, like std::make_shared. That template is instantiated once
// per record, which took most of the generated code's build time; this function is compiled only once.
std::shared_ptr<void> MakeInBlock(std::size_t size, void (*construct)(void* place), void (*destroy)(void* place));

}  // namespace qs::api
