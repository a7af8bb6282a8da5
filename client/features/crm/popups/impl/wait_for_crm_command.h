#pragma once

#include "client/core/app/disposable_command.h"
#include "client/features/crm/crm_click_result.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::rewards {
class IAllocatedItemsModel;
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::crm {

class IGameUiCrmCommand;

// The waiting popup replaces the popup that has started this command, so a running wait keeps the command alive.
class WaitForCrmCommand final : public app::DisposableCommand, public IWaitForCrmCommand {
 public:
  void Execute(CrmClickResult click) override { Spawn(Run(std::move(click))); }

 private:
  Task<> Run(CrmClickResult click);
  void ShowGrants(const CrmClickResult& click);

  IGameUiCrmCommand& _navigation = Inject<IGameUiCrmCommand>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  // Weak, because a wait that the client's shutdown ends must not keep it.
  const std::weak_ptr<views::IQuellstarViewManager> _viewManager = InjectShared<views::IQuellstarViewManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
};

}  // namespace qs::crm
