#pragma once

namespace qs::seasons {

// Leads from the new-season screen to the seasons screen.
class IOpenSeasonsFromNewSeasonCommand {
 public:
  virtual ~IOpenSeasonsFromNewSeasonCommand() = default;
  virtual void OpenRewards() = 0;
  virtual void OpenMissions() = 0;
};

}  // namespace qs::seasons
