/*
 * Declares the command that opens the invitation, and the payload that the command and the popup's
 * presenter share. The answer travels back through the payload's event.
 */
#pragma once

#include "base/container.h"
#include "base/event.h"
#include "client/features/collectables/prestige/open_collectables_prestige_on_boarding_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

// The invitation's payload.
struct PrestigeOnBoardingViewModel {
  // True if the player has moved up, false if he stays or the upgrade fails.
  Event<bool> OnBoardingResponseReceived;
};

class OpenCollectablesPrestigeOnBoardingCommand final : public Object,
                                                        public IOpenCollectablesPrestigeOnBoardingCommand {
 public:
  void Execute(Callback<bool> onAnswer) override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::collectables
