/*
 * Keeps the lobby widget in step with the missions, the uncollected rewards and the strikes. An
 * update of one of these models redraws the widget through UpdateViewAppearance, while a change of
 * time refreshes the countdown alone. No state is copied here, so each redraw reads the models
 * afresh.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_lobby_presenter.h"

#include <string>
#include <utility>

#include "api/missions/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_model.h"
#include "client/features/zarnel/zarnel_strikes_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

void ZarnelStrikesLobbyPresenter::Initialize() {
  _missions.MissionsUpdatedPostprocess += {this, &ZarnelStrikesLobbyPresenter::UpdateViewAppearance};
  _rewards.Updated += {this, &ZarnelStrikesLobbyPresenter::UpdateViewAppearance};
  _strikes.ZarnelStrikesUpdated += {this, &ZarnelStrikesLobbyPresenter::UpdateViewAppearance};
  _time.TimeChanged += {this, &ZarnelStrikesLobbyPresenter::OnTimeChanged};
  View().StrikesButton->Clicked += {this, &ZarnelStrikesLobbyPresenter::OpenStrikes};
  // The events report later changes, so the first drawing has to be asked for.
  UpdateViewAppearance();
}

void ZarnelStrikesLobbyPresenter::UpdateViewAppearance() {
  // Without data the padlock is locked and the rest of the widget stays as it was.
  if (!_strikes.ZarnelStrikesData()) return View().Padlock->Lock();
  View().MainPanel->SetActive(_strikes.IsAvailable());
  View().StrikesButton->Interactable = _strikes.IsAvailable();
  if (!_strikes.IsAvailable()) return;
  // The exchange clears the flag as it reads it, so later updates do not replay the animation.
  // While the strikes are unavailable the return above leaves the flag set.
  if (std::exchange(_strikes.ShouldShowZarnelStrikesUnlock, false)) View().Padlock->ShowUnlockAnimation(true);

  const int withRewards =
      ZarnelStrikesExtensions::GetUncollectedObjectiveRewardsCount(_rewards.UncollectedRewards(), _strikes);
  const float progress = Progress();
  View().ProgressBar->SetProgress(progress);
  // Zero progress shows "!" even if rewards wait. At 1 of 4 with two waiting the badge reads "2",
  // and with none waiting it is hidden.
  View().RewardReadyPanel->SetActive(progress == 0 || withRewards > 0);
  View().RewardsCount->SetText(progress == 0 ? "!" : std::to_string(withRewards));
  ShowTimeLeft();
}

float ZarnelStrikesLobbyPresenter::Progress() const {
  const auto mission = _strikes.ZarnelStrikesMission();
  const auto reward = ZarnelStrikesExtensions::TryGetZarnelStrikeMissionObjectiveCountReward(*mission);
  // Guards the division below. With a count of 4, two completed objectives give 0.5; a missing
  // reward gives 0, the same as no progress.
  if (!reward || reward->Count <= 0) return 0;
  return static_cast<float>(mission->CompletedObjectiveCount()) / static_cast<float>(reward->Count);
}

void ZarnelStrikesLobbyPresenter::ShowTimeLeft() {
  const auto mission = _strikes.ZarnelStrikesMission();
  // Time changes arrive whether or not there is a mission, so a missing one shows a default span.
  View().RewardTimer->SetTime(mission ? mission->EndTime - _serverTime.Time().Now() : TimeSpan());
}

void ZarnelStrikesLobbyPresenter::OpenStrikes() {
  // The button shows the state of the last update, so availability is asked again at the click.
  if (_strikes.IsAvailable()) _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesView);
}

}  // namespace qs::zarnel
