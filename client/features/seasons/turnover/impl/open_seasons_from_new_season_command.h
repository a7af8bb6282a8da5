/*
 * Declares a command that keeps no state between calls, just references to the services it drives,
 * which is why the installer can bind it as transient.
 */
#pragma once

#include "base/container.h"

namespace qs::analytics {
class IQsAnalyticsModel;
}
namespace qs::marketing {
class IDeepLinkRedirectModel;
}

namespace qs::seasons {

class IOpenSeasonsViewCommand;

// Leads from the new-season screen to the seasons screen.
class OpenSeasonsFromNewSeasonCommand final : public Object {
 public:
  void OpenRewards();
  void OpenMissions();

 private:
  // Resolved while the command is constructed, so the services have to be bound by then.
  IOpenSeasonsViewCommand& _openSeasons = Inject<IOpenSeasonsViewCommand>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  marketing::IDeepLinkRedirectModel& _links = Inject<marketing::IDeepLinkRedirectModel>();
};

}  // namespace qs::seasons
