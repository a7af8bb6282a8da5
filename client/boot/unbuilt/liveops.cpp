#include "client/boot/unbuilt.h"
#include "client/core/wiring/installer.h"
#include "client/features/liveops/live_ops_model.h"

namespace qs::app {
namespace {

class NoLiveOpsEvents final : public Object, public liveops::ILiveOpsModel {
 public:
  const EventList* ActiveEvents() const override { return nullptr; }
  liveops::EventValidationType ValidateEvent(const std::string&) const override {
    return liveops::EventValidationType::EventNotFound;
  }
};

const Unbuilt kLiveops({
    .Bindings = {"FreeSpinsApi", "LiveOpsInstaller", "OpenLiveOpsCommand", "EventSettingsTooltipApi",
                 "LiveOpsServiceLogLevel"},
    .Views = {"LiveOpsRuntimeView"},
    .StandIns = BindSingle<liveops::ILiveOpsModel, NoLiveOpsEvents>,
});

}  // namespace
}  // namespace qs::app
