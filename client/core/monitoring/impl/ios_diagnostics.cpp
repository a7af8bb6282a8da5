/*
 * Supplies an iOS diagnostics object that answers with constants and does not query the device.
 * Callers get 0, false or an empty string, so they must not read these values as measurements.
 */
#include "client/core/monitoring/ios_diagnostics.h"

namespace qs::monitoring {
namespace {

class IOSDiagnosticsStub final : public IIOSDiagnostics {
 public:
  std::int64_t TotalRam() override { return 0; }
  bool IsPowerSaveMode() override { return false; }
  std::string DeviceFamily() override { return {}; }
  std::string DeviceModel() override { return {}; }
  std::string OSName() override { return {}; }
  std::string OSVersion() override { return {}; }
  bool IsJailbroken() override { return false; }
  std::string GPUInfo() override { return {}; }
};

}  // namespace

std::shared_ptr<IIOSDiagnostics> IOSDiagnosticsFactory::Create() { return std::make_shared<IOSDiagnosticsStub>(); }

}  // namespace qs::monitoring
