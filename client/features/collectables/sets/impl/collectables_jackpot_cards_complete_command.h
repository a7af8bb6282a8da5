/*
 * Declares the command that shows the jackpot completion view for a set; the view manager is
 * injected on construction, so callers pass only the set.
 */
#pragma once

#include "base/container.h"
#include "client/features/collectables/collectables_jackpot_cards_complete_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class CollectablesJackpotCardsCompleteCommand final : public Object, public ICollectablesJackpotCardsCompleteCommand {
 public:
  void Execute(std::shared_ptr<Set> jackpotSet) override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::collectables
