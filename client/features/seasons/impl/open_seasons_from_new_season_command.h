/*
 * Declares a command with two ways into the seasons feature, one for rewards and one for missions.
 * Its three collaborators are held as references, taken when the object is constructed, so they
 * must outlive it.
 */
#pragma once

#include "base/container.h"
#include "client/features/seasons/open_seasons_from_new_season_command.h"

namespace qs::analytics {
class IQsAnalyticsModel;
}
namespace qs::marketing {
class IDeepLinkRedirectModel;
}

namespace qs::seasons {

class IOpenSeasonsViewCommand;

class OpenSeasonsFromNewSeasonCommand final : public Object, public IOpenSeasonsFromNewSeasonCommand {
 public:
  void OpenRewards() override;
  void OpenMissions() override;

 private:
  IOpenSeasonsViewCommand& _openSeasons = Inject<IOpenSeasonsViewCommand>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  marketing::IDeepLinkRedirectModel& _links = Inject<marketing::IDeepLinkRedirectModel>();
};

}  // namespace qs::seasons
