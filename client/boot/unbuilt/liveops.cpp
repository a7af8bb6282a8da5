#include "client/boot/unbuilt.h"
#include "client/core/wiring/installer.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/live_ops_service.h"
#include "client/features/liveops/open_live_ops_command.h"

namespace qs::app {
namespace {

class NoLiveOpsEvents final : public Object, public liveops::ILiveOpsModel {
 public:
  const EventList* ActiveEvents() const override { return nullptr; }
  Task<> Refresh() override { co_return; }
  liveops::EventValidationType ValidateEvent(const std::string&) const override {
    return liveops::EventValidationType::EventNotFound;
  }
};

class NoLiveOpsChannel final : public Object, public liveops::ILiveOpsService {
 public:
  liveops::LogLevel LogLevel() const override { return liveops::LogLevel::Info; }
  void SetLogLevel(liveops::LogLevel) override {}
};

class NoLiveOpsScreen final : public Object, public liveops::IOpenLiveOpsCommand {
 public:
  void Execute(const std::string&, std::shared_ptr<const store::TransactionResult>) override {}
};

void BindLiveOpsStandIns(Container& container) {
  BindSingle<liveops::ILiveOpsModel, NoLiveOpsEvents>(container);
  BindSingle<liveops::ILiveOpsService, NoLiveOpsChannel>(container);
  BindSingle<liveops::IOpenLiveOpsCommand, NoLiveOpsScreen>(container);
}

const Unbuilt kLiveops({
    .Bindings = {"FreeSpinsApi", "LiveOpsInstaller", "OpenLiveOpsCommand", "EventSettingsTooltipApi",
                 "LiveOpsServiceLogLevel"},
    .Views = {"LiveOpsRuntimeView"},
    .StandIns = BindLiveOpsStandIns,
});

}  // namespace
}  // namespace qs::app
