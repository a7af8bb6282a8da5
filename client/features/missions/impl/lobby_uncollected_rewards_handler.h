#pragma once

#include "base/container.h"
#include "client/features/missions/mission_rewards_handler.h"

namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::payments {
class IPaymentReceiptModel;
}
namespace qs::persistence_missions {
class IPersistenceModel;
}

namespace qs::missions {

// Offers the rewards that have no screen of their own, or whose mission is over.
class LobbyUncollectedRewardsHandler final : public MissionRewardsHandler {
 public:
  bool TryExecuteAction() override;

 private:
  // Waits for its turn instead of acting at once: a receipt that has arrived with its rewards comes first.
  void Subscribe() override {}

  persistence_missions::IPersistenceModel& _persistence = Inject<persistence_missions::IPersistenceModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  payments::IPaymentReceiptModel& _receipts = Inject<payments::IPaymentReceiptModel>();
};

}  // namespace qs::missions
