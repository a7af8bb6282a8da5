#include "client/boot/unbuilt.h"
#include "client/core/wiring/installer.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/open_live_ops_command.h"

namespace qs::store {
class LiveOpsPaymentResumptionCompletePopUpPresenter;
}

namespace qs::app {
namespace {

class NoLiveOpsScreen final : public Object, public liveops::IOpenLiveOpsCommand {
 public:
  void Execute(const std::string&, std::shared_ptr<const store::TransactionResult>) override {}
};

// Given only to the popup for an item that the player has bought for an event. The popup leads to the event's screen
// and has no other exit while the event runs. Without an event, it closes.
class NoLiveOpsEvents final : public Object, public liveops::ILiveOpsModel {
 public:
  std::shared_ptr<const EventList> ActiveEvents() const override { return nullptr; }
  Task<> Refresh() override { co_return; }
  liveops::EventValidationType ValidateEvent(const std::string&) const override {
    return liveops::EventValidationType::EventNotFound;
  }
  void ReportEventLaunched(const std::string&) override {}
  void AddReward(std::shared_ptr<api::shared::IReward>) override {}
  void ExecutePendingRewardCallbacks() override {}
};

void BindLiveOpsStandIns(Container& container) {
  BindSingle<liveops::IOpenLiveOpsCommand, NoLiveOpsScreen>(container);
  container.Bind<NoLiveOpsEvents>()
      .As<liveops::ILiveOpsModel>()
      .OnlyInto<store::LiveOpsPaymentResumptionCompletePopUpPresenter>();
}

const Unbuilt kLiveops({
    .Bindings = {"OpenLiveOpsCommand"},
    .Views = {"LiveOpsRuntimeView"},
    .StandIns = BindLiveOpsStandIns,
});

}  // namespace
}  // namespace qs::app
