#pragma once

#include "client/core/app/disposable_command.h"
#include "client/features/collectables/prestige/open_collectables_prestige_on_boarding_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

// The invitation's payload. Raised once, with whether the player has moved up.
struct PrestigeOnBoardingViewModel {
  Event<bool> OnBoardingResponseReceived;
};

class OpenCollectablesPrestigeOnBoardingCommand final : public app::DisposableCommand,
                                                        public IOpenCollectablesPrestigeOnBoardingCommand {
 public:
  std::shared_ptr<IPromise<bool>> Execute() override;
  void Dispose() override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  std::shared_ptr<Promise<bool>> _response;
};

}  // namespace qs::collectables
