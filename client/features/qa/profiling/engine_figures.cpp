/*
 * Fills the memory figures from the device's two numbers, allocated and reserved: with 300 bytes
 * reserved and 200 allocated, the unused reserve is 100. TempAllocatorSize is not set and stays 0.
 * Also names the processor.
 */
#include "client/features/qa/profiling/engine_figures.h"

#include <sys/utsname.h>

#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::qa {

MemoryFigures HeapFigures::Memory() const {
  const MemoryUse use = Platform::Get<IDevice>().Memory();
  return {.UsedHeapSize = use.Allocated,
          .ManagedHeapSize = use.Reserved,
          .ManagedUsedSize = use.Allocated,
          .TotalAllocated = use.Allocated,
          .TotalReserved = use.Reserved,
          .TotalUnusedReserved = use.Reserved - use.Allocated};
}

std::string ProcessorType() {
  utsname system{};
  return uname(&system) == 0 ? system.machine : "";
}

}  // namespace qs::qa
