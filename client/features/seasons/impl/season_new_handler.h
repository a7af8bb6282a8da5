#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::seasons {

class ISeasonEndUncollectedRewardsModel;
class ISeasonModel;

// Keeps triggering until the screen marks the season as seen.
class SeasonNewHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();
  ISeasonEndUncollectedRewardsModel& _leftRewards = Inject<ISeasonEndUncollectedRewardsModel>();
};

}  // namespace qs::seasons
