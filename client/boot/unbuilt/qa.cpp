#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/core/debug/wistle_model.h"

namespace qs::app {
namespace {

class NoMeasurements final : public Object, public debug::IWistleModel {
 public:
  void StartMeasurement(std::string_view) override {}
  void EndMeasurement() override {}
};

void BindQaStandIns(Container& container) { container.Bind<NoMeasurements>().As<debug::IWistleModel>(); }

const Unbuilt kQa({
    .Bindings = {"DebugConsoleLogListener", "DebugConsole", "WistleModel", "AutomationAndZavuzaziInstaller",
                 "CommandRegistryInstaller"},
    .StandIns = BindQaStandIns,
});

}  // namespace
}  // namespace qs::app
