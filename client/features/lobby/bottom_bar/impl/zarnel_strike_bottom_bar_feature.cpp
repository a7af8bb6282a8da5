/*
 * Keeps the Zarnel strikes button up to date: its active state, progress, badge and countdown.
 * Updates of the missions, the uncollected rewards or the strikes lead to RefreshAppearance. The
 * clock leads to RefreshCountdown alone, so a tick does not count rewards again.
 */
#include "client/features/lobby/bottom_bar/impl/zarnel_strike_bottom_bar_feature.h"

#include "api/missions/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/zarnel/zarnel_strikes_analytics_model.h"
#include "client/features/zarnel/zarnel_strikes_extensions.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::lobby {

using zarnel::ZarnelStrikesExtensions;

void ZarnelStrikeBottomBarFeature::Init() {
  _missions.MissionsUpdatedPostprocess += {this, &ZarnelStrikeBottomBarFeature::RefreshAppearance};
  _rewards.Updated += {this, &ZarnelStrikeBottomBarFeature::RefreshAppearance};
  _strikes.ZarnelStrikesUpdated += {this, &ZarnelStrikeBottomBarFeature::RefreshAppearance};
  _time.TimeChanged += {this, &ZarnelStrikeBottomBarFeature::OnTimeChanged};
}

bool ZarnelStrikeBottomBarFeature::GetButtonActiveState() const { return _strikes.IsAvailable(); }

void ZarnelStrikeBottomBarFeature::Click(const std::string& sourceLocation) {
  _analytics.LogZarnelStrikesButtonClicked(sourceLocation);
  _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesView, {.Payload = views::Payload(sourceLocation)});
}

void ZarnelStrikeBottomBarFeature::RefreshAppearance() {
  // An outdated active state is the only thing corrected in this call. The details below are for a
  // button whose state already agrees with the model.
  if (_strikes.IsAvailable() != IsActive()) return UpdateActiveState(_strikes.IsAvailable());
  auto* button = CurrentButton();
  if (!IsActive() || !button) return;

  const int withRewards =
      ZarnelStrikesExtensions::GetUncollectedObjectiveRewardsCount(_rewards.UncollectedRewards(), _strikes);
  button->SetProgress(Progress());
  const bool hasBegun = button->Progress() != 0;
  // Before any progress the badge is on and reads "!". After that it shows the number of
  // uncollected rewards: 2 gives "2", and 0 turns the badge off.
  button->SetBadgeActive(!hasBegun || withRewards > 0);
  button->SetBadgeText(hasBegun ? std::to_string(withRewards) : "!");
  RefreshCountdown();
}

float ZarnelStrikeBottomBarFeature::Progress() const {
  const auto mission = _strikes.ZarnelStrikesMission();
  const auto reward =
      mission ? ZarnelStrikesExtensions::TryGetZarnelStrikeMissionObjectiveCountReward(*mission) : nullptr;
  // Without a mission or a reward there is no progress, and a count of 0 must not become a
  // divisor.
  if (!reward || reward->Count <= 0) return 0;
  // With 3 objectives completed and a count of 5 this gives 0.6. Without the casts, integer
  // division would give 0.
  return static_cast<float>(mission->CompletedObjectiveCount()) / static_cast<float>(reward->Count);
}

void ZarnelStrikeBottomBarFeature::RefreshCountdown() {
  auto* button = CurrentButton();
  if (!button) return;
  const auto mission = _strikes.ZarnelStrikesMission();
  // Measured against the server's time: a mission that ends 90 minutes after it shows 90 minutes.
  // Without a mission the timer gets a default TimeSpan.
  button->SetTimer(mission ? mission->EndTime - _serverTime.Time().Now() : TimeSpan());
}

}  // namespace qs::lobby
