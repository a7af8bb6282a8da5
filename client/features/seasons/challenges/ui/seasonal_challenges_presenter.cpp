/*
 * Shows the seasonal challenges, the time left in the season and a claim button, and runs the
 * claim behind that button. A click looks up the uncollected rewards linked to the milestone and
 * starts a coroutine that collects them, waits for their flight and then refreshes the challenges.
 * `_claim` goes from None to Collecting to Flying and back to None; the click handler and the
 * animation handler both read it to decide whether a call concerns them.
 */
#include "client/features/seasons/challenges/ui/seasonal_challenges_presenter.h"

#include <utility>

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/application_model.h"
#include "client/core/app/time_manager.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/missions_hub_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"
#include "client/features/seasons/season_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

using rewards::UncollectedRewardSeq;

void SeasonalChallengesPresenter::Initialize() {
  // Set before the click handler is connected, because OnClaimClicked picks its rewards from this
  // helper's UncollectedRewards.
  _collection.SetFilteringBySourceType({rewards::RewardSourceType::SeasonalChallengeMissionObjective});
  View().InfoButtonClicked +=
      {this, [this] { _viewManager.OpenView(views::ViewDefinitions::SeasonalChallengesInfoPopup); }};
  View().ClaimRewardButtonClicked += {this, &SeasonalChallengesPresenter::OnClaimClicked};
  _animations.AllAnimationsCompleted += {this, &SeasonalChallengesPresenter::OnAnimationsCompleted};
  _challenges.SeasonalChallengesUpdated += {this, &SeasonalChallengesPresenter::ShowChallenges};
  _time.TimeChanged += {this, &SeasonalChallengesPresenter::ShowTimeLeft};
  _missions.ShouldShowLoader().AddListenerAndCallIt(
      {this, [this](bool isLoading) { View().SetLoadingInProgress(isLoading); }});
  ShowChallenges();
  ShowTimeLeft(0);
}

void SeasonalChallengesPresenter::ShowTimeLeft(float) {
  View().SetTimeLeft(_seasons.EndOfSeasonTime().Value() - _application.ServerTime());
}

void SeasonalChallengesPresenter::OnClaimClicked(SeasonalChallengeMilestone milestone, Vector3 buttonPosition) {
  if (_claim != ClaimState::None) return;
  _hubAnalytics.LogMissionsHubSeasonalChallengesCollected(_hub.IsFeatureEnabled() ? "mission_hub" : "topbar");
  const auto rewards = rewards::UncollectedRewardsUtilities::FilterByLinkedIds(_collection.UncollectedRewards(),
                                                                               {milestone->InstanceId()})
                           .ToVector();
  // With no linked reward nothing is started and `_claim` stays None, so a later click is still
  // accepted.
  if (!rewards.empty()) Spawn(Claim(UncollectedRewardSeq(rewards), buttonPosition));
}

Task<> SeasonalChallengesPresenter::Claim(UncollectedRewardSeq rewards, Vector3 buttonPosition) {
  // Taken before the wait, so that after it the coroutine can tell that the screen has closed and
  // stop before it touches the view or `_claim`.
  const CancellationToken closed = Token();
  _claim = ClaimState::Collecting;
  View().SetClaimButtonInteractability(false);
  const bool isCollected = co_await Collect(std::move(rewards), buttonPosition);
  if (closed.IsCancelled()) co_return;
  // Set even after a failure, because OnAnimationsCompleted does nothing in another state and the
  // button would stay disabled.
  _claim = ClaimState::Flying;
  // Some rewards don't fly.
  if (!isCollected || !_animations.HasActiveCollectionAnimation()) OnAnimationsCompleted();
}

Task<bool> SeasonalChallengesPresenter::Collect(UncollectedRewardSeq rewards, Vector3 buttonPosition) {
  try {
    const auto result = co_await ToTask(_collection.Collect(std::move(rewards), buttonPosition, false));
    // The player may leave while the request runs; the rewards then still count as collected, but
    // no reveal is opened.
    if (result.IsRewardPackPayloadAvailable() && !HasPlayerLeft()) {
      _orbs.ForceSynchroniseDisplayBalance();
      _reveal.Execute(result.Payload);
    }
    co_return true;
  } catch (...) {
    co_return false;  // the collection helper has shown the error
  }
}

// The rewards of other screens fly too, so this can be called at any time.
void SeasonalChallengesPresenter::OnAnimationsCompleted() {
  // While the state is Collecting, the flight that ended belongs to something else, and finishing
  // here would free the button before the request returns.
  if (_claim != ClaimState::Flying) return;
  _challenges.UpdateWithUncollectedRewards();
  _claim = ClaimState::None;
  View().SetClaimButtonInteractability(true);
}

}  // namespace qs::seasons
