#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/event.h"

namespace qs::monitoring {

// Device data of an iPhone.
class IIOSDiagnostics {
 public:
  virtual ~IIOSDiagnostics() = default;

  Event<bool> PowerSaveModeChanged;

  virtual std::int64_t TotalRam() = 0;
  virtual bool IsPowerSaveMode() = 0;
  virtual std::string DeviceFamily() = 0;
  virtual std::string DeviceModel() = 0;
  virtual std::string OSName() = 0;
  virtual std::string OSVersion() = 0;
  virtual bool IsJailbroken() = 0;
  virtual std::string GPUInfo() = 0;
};

struct IOSDiagnosticsFactory {
  // This build has no native layer for iPhones: every method returns 0, false or an empty value.
  static std::shared_ptr<IIOSDiagnostics> Create();
};

}  // namespace qs::monitoring
