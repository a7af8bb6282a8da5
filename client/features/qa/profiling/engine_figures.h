#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace qs::qa {

// What the runtime knows about itself. Sizes are in bytes.
struct MemoryFigures {
  std::int64_t UsedHeapSize = 0;
  std::int64_t ManagedHeapSize = 0;
  std::int64_t ManagedUsedSize = 0;
  std::int64_t TempAllocatorSize = 0;
  std::int64_t TotalAllocated = 0;
  std::int64_t TotalReserved = 0;
  std::int64_t TotalUnusedReserved = 0;
};

struct FrameTimings {
  double CpuMilliseconds = 0;
  double GpuMilliseconds = 0;
  std::uint64_t CpuFrequency = 0;
  std::uint64_t GpuFrequency = 0;
};

class IEngineFigures {
 public:
  virtual ~IEngineFigures() = default;
  virtual MemoryFigures Memory() const = 0;
  virtual FrameTimings Timings() const = 0;
  // How often each generation of managed memory was collected.
  virtual std::vector<int> Collections() const = 0;
};

// This program's memory is one heap that nobody collects, and nothing times its drawing.
class HeapFigures final : public IEngineFigures {
 public:
  MemoryFigures Memory() const override;
  FrameTimings Timings() const override { return {}; }
  std::vector<int> Collections() const override { return {}; }
};

std::string ProcessorType();  // such as "aarch64"

}  // namespace qs::qa
