/*
 * Maps the player's variant of the win notification experiment to the places where banners may
 * appear.
 */
#include "client/features/jackpots/notifications/notification_ab_testing_mode.h"

#include "client/core/app/ab_test_model.h"

namespace qs::jackpots {

NotificationAbTestingMode AbTestingMode(const app::IABTestModel& abTests) {
  using Experiment = JackpotWinNotificationAbExperiment;
  const std::string variant =
      app::AbTestExtension::GetAbTestVariantByKey(abTests.ABTests(), Experiment::ExperimentName);
  if (variant == Experiment::DisplayNone) return NotificationAbTestingMode::None;
  if (variant == Experiment::DisplayLobbyOnly) return NotificationAbTestingMode::Lobby;
  // Any other text lands here, including an empty one, so only the two variants above restrict the
  // banners.
  return NotificationAbTestingMode::LobbyAndGame;
}

}  // namespace qs::jackpots
