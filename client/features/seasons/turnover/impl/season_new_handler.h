#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::seasons {

class ISeasonEndUncollectedRewardsModel;
class ISeasonModel;

// Introduces a new season, and does so again until the backend knows that the player has seen it.
class SeasonNewHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();
  ISeasonEndUncollectedRewardsModel& _uncollectedRewards = Inject<ISeasonEndUncollectedRewardsModel>();
};

}  // namespace qs::seasons
