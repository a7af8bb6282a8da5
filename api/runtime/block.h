#pragma once

#include <cstddef>
#include <memory>

namespace qs::api {

// Makes something in one block of memory with its reference count, as std::make_shared does. That would be compiled
// once a record, which used to take most of the time that the generated code needs to build; this is compiled once.
std::shared_ptr<void> MakeInBlock(std::size_t size, void (*construct)(void* place), void (*destroy)(void* place));

}  // namespace qs::api
