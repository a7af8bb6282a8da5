/*
 * Creates objects of a size known only at run time, with construction and destruction passed in as
 * functions. The size picks an entry from a table of block templates, and objects too large for
 * the table get memory from a separate allocation.
 */
#include "api/runtime/block.h"

#include <array>
#include <utility>

namespace qs::api {
namespace {

// Block sizes are multiples of kStep, so that only a few templates are instantiated.
constexpr std::size_t kStep = 32;
constexpr std::size_t kSizes = 64;

using Make = std::shared_ptr<void> (*)(void (*construct)(void*), void (*destroy)(void*));

template <std::size_t kSize>
class Block {
 public:
  Block(void (*construct)(void*), void (*destroy)(void*)) : _destroy(destroy) { construct(_place); }
  ~Block() { _destroy(_place); }

  static std::shared_ptr<void> MakeOne(void (*construct)(void*), void (*destroy)(void*)) {
    auto block = std::make_shared<Block>(construct, destroy);
    // Taken before the move empties the pointer. The result points at the object but owns the
    // whole block.
    void* place = block->_place;
    return {std::move(block), place};
  }

 private:
  alignas(std::max_align_t) std::byte _place[kSize];
  void (*_destroy)(void*);
};

template <std::size_t... kIndices>
constexpr std::array<Make, kSizes> MakersOf(std::index_sequence<kIndices...>) {
  return {&Block<(kIndices + 1) * kStep>::MakeOne...};
}

}  // namespace

std::shared_ptr<void> MakeInBlock(std::size_t size, void (*construct)(void* place), void (*destroy)(void* place)) {
  static constexpr auto kMakers = MakersOf(std::make_index_sequence<kSizes>());
  // Sizes 1 to 32 give index 0, 33 gives 1 and 2048 gives 63, the last entry.
  const std::size_t index = (size - 1) / kStep;
  if (index < kSizes) return kMakers[index](construct, destroy);

  auto memory = std::make_unique<std::max_align_t[]>(size / sizeof(std::max_align_t) + 1);
  // If this throws, unique_ptr still frees the memory, and destroy isn't run.
  construct(memory.get());
  return std::shared_ptr<void>(memory.release(), [destroy](void* place) {
    destroy(place);
    delete[] static_cast<std::max_align_t*>(place);
  });
}

}  // namespace qs::api
