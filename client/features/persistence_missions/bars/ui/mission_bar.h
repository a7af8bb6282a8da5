#pragma once

#include <functional>
#include <memory>

#include "base/event.h"
#include "base/time.h"

namespace qs::missions {
struct Mission;
struct Objective;
}  // namespace qs::missions

namespace qs::persistence_missions {

// A bar in a game that shows the game's mission. Its presenter tells it what happens.
class IMissionBar {
 public:
  using MissionPtr = std::shared_ptr<missions::Mission>;
  using BetCheck = std::function<bool(const std::shared_ptr<missions::Objective>&)>;

  virtual ~IMissionBar() = default;

  Event<> CollectButtonClicked;

  // The check tells whether the player's bet counts for an objective.
  virtual void Configure(BetCheck doesQualifyForBet) = 0;
  virtual void Reset() = 0;
  // Shows a mission for the first time, or again in another form once its time is up. If it is over, the bar shows only
  // how many rewards wait, and hides without any.
  virtual void SetupInitialState(MissionPtr mission, int uncollectedRewards, TimeSpan timeLeft) = 0;
  // Takes the same mission, which may have new objectives.
  virtual void ProcessPersistenceMissionUpdate(MissionPtr mission) = 0;
  // Moves the fill to the mission's progress.
  virtual void OnProgressChanged() = 0;
  // An objective is completed, but not yet all. Its rewards are among the uncollected ones.
  virtual void CompleteObjective() = 0;
  virtual void CompleteMission() = 0;
  virtual void OnTotalBetChanged() = 0;
  virtual void OnUncollectedRewardsUpdated(int count) = 0;
  virtual void OnTimeLeftChanged(TimeSpan timeLeft) = 0;  // each frame
  virtual void OnCanOpenPopupChanged(bool canOpenPopup) = 0;
};

}  // namespace qs::persistence_missions
