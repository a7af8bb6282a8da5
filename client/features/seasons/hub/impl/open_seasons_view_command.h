/*
 * Declares the command that opens the seasons screen. It keeps nothing between calls but its
 * injected services; the challenges and the hub decide which layout Execute asks the view manager
 * for.
 */
#pragma once

#include "base/container.h"
#include "client/features/seasons/open_seasons_view_command.h"

namespace qs::missions {
class IMissionsHubModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::seasons {

class ISeasonalChallengesModel;

class OpenSeasonsViewCommand final : public Object, public IOpenSeasonsViewCommand {
 public:
  void Execute(app::UIState state, bool closePopups, app::UIState fromState, std::string location) override;

 private:
  ISeasonalChallengesModel& _challenges = Inject<ISeasonalChallengesModel>();
  missions::IMissionsHubModel& _hub = Inject<missions::IMissionsHubModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::seasons
