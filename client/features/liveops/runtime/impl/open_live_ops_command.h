/*
 * Declares the command that opens an event by its internal name, with the result of a purchase if
 * there is one. It looks the event up in the model and shows it through the view manager.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/features/liveops/open_live_ops_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::liveops {

class ILiveOpsModel;

class OpenLiveOpsCommand final : public Object, public IOpenLiveOpsCommand {
 public:
  void Execute(const std::string& eventInternalName,
               std::shared_ptr<const store::TransactionResult> transactionResult) override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ILiveOpsModel& _liveOps = Inject<ILiveOpsModel>();
};

}  // namespace qs::liveops
