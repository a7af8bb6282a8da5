#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::seasons {

class ISeasonEndUncollectedRewardsModel;

// Offers what the player left uncollected in the last season.
class SeasonEndUncollectedRewardsReadyHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  ISeasonEndUncollectedRewardsModel& _rewards = Inject<ISeasonEndUncollectedRewardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::seasons
