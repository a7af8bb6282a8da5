/*
 * Leads the player from the last season's results to the new season and claims his head start on
 * the way. Initialize starts PrepareHeadStart, which decides whether there are points to claim,
 * and shows the previous season if there is one. ShowNewSeason waits for that decision, fills the
 * page and starts the claim, which ends by reporting the popup as seen. The buttons depend on
 * flags that these tasks and the view's events change. LoadLogo, the claim and the report take a
 * cancellation token before they wait and test it before they touch the view again.
 */
#include "client/features/seasons/turnover/ui/new_season_presenter.h"

#include <exception>
#include <utility>

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/timing/time.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/seasons/season_model.h"
#include "client/features/seasons/turnover/impl/open_seasons_from_new_season_command.h"
#include "client/features/seasons/turnover/impl/season_end_rewards_model.h"
#include "client/features/seasons/turnover/season_change_uncollected_rewards.h"
#include "client/features/seasons/turnover/season_end_uncollected_rewards_model.h"
#include "client/features/seasons/turnover/ui/new_season_rules.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::seasons {

using effects::CollectionItemType;

namespace {

const TimeSpan kLongestWait = TimeSpan::FromSeconds(15);

}  // namespace

void NewSeasonPresenter::Initialize() {
  _extraTiers.ResetIntroAnimationViewed();
  _uiState.UpdateState(app::UIState::SeasonNew, true);
  _frames.TimeChanged += {this, [this](float) { ShowTimeLeft(); }};

  // Started before either page is shown, because ShowNewSeason awaits this task.
  _preparation = PrepareHeadStart();
  const auto season = _seasons.CurrentSeason().Value();
  if (season && season->PreviousSeasonInfo) {
    ShowPreviousSeason(season->PreviousSeasonInfo);
    View().ToggleAsyncRewardsMessage(_uncollectedRewards.IsSeasonEndRewardsDelayConfigured());
  } else {
    Spawn(ShowNewSeason());
  }
  UpdateButtons();
  View().UpdateSeasonEndTimer({});

  View().ContinueClicked += {this, &NewSeasonPresenter::OnContinued};
  View().CloseClicked += {this, &NewSeasonPresenter::OnContinued};
  View().MissionsClicked += {this, &NewSeasonPresenter::OnMissionsClicked};
  View().NextSeasonClicked += {this, [this] { Spawn(ShowNewSeason()); }};
  View().RequestCurrencyAnimation += {this, &NewSeasonPresenter::OnCurrencyAnimationRequested};
  View().RequestZarnelDisplayBalanceUpdate += {this, [this] { _points.SynchronizeDisplayBalance(); }};
  View().ZarnelResetAnimationStarted += {this, &NewSeasonPresenter::OnResetStarted};
  View().ZarnelResetAnimationEnded += {this, &NewSeasonPresenter::OnResetEnded};
  Spawn(LoadLogo());
}

// The tiers and milestones of the head start are not announced. Those that the player reaches from now on are.
void NewSeasonPresenter::Dispose() {
  _tiers.SetIsHeadStartInProgress(false);
  _uiState.UpdateState(app::UIState::SeasonNew, false);
}

void NewSeasonPresenter::ShowTimeLeft() {
  if (const auto season = _seasons.CurrentSeason().Value()) {
    View().UpdateSeasonEndTimer(season->EndOfSeasonTime - _serverTime.Time().Now());
  }
}

// The token is taken before the wait, since the screen may close while the logo loads. Without
// known tiers the logo is told 0.
Task<> NewSeasonPresenter::LoadLogo() {
  const CancellationToken closed = Token();
  const auto logo = co_await _seasonAssets.GetNewSeasonLogoTemplate();
  if (closed.IsCancelled() || !logo) co_return;
  const auto tiers = _tiers.RewardTiers().Value();
  View().InstantiateLogo(*logo, tiers ? static_cast<int>(tiers->size()) : 0);
}

// All three conditions must hold. After a claim the first is met before the popup is recorded as
// seen, so the buttons come on when SendPopupSeen has succeeded, at the earliest.
void NewSeasonPresenter::UpdateButtons() {
  View().UpdateButtonsInteractiveState(!_headStartBonusCollecting && _popupSeen && !_isAnimationPlaying);
}

// The popup appears if rewards are left and the separate offer for them is switched off; otherwise
// the points are reset at once.
void NewSeasonPresenter::ShowPreviousSeason(const std::shared_ptr<const SeasonInfo>& previous) {
  View().SetPreviousSeasonInfo(*previous, [this](const std::string& url) { return _textures.GetCachedTexture(url); });
  if (!_seasons.HasUncollectedRewards() || _uncollectedRewards.AreUncollectedRewardsEnabled())
    return ResetPoints(*previous);

  SeasonChangeUncollectedRewardsViewModel credited;
  credited.SeasonName = previous->Name;
  credited.Rewards = *previous->AutocollectedRewards;
  // The rewards are claimed even if the screen has closed in the meantime; the reset needs the
  // view and is skipped then. Capturing the previous season keeps it alive until the popup closes.
  credited.OnPopupClosed = {this, [this, previous, closed = Token()] {
                              _seasonEndRewards.ClaimSeasonEndRewards();
                              if (!closed.IsCancelled()) ResetPoints(*previous);
                            }};
  _viewManager.OpenView(views::ViewDefinitions::SeasonChangeUncollectedRewardsPopup,
                        {.Payload = views::Payload(std::move(credited))});
}

void NewSeasonPresenter::ResetPoints(const SeasonInfo& previous) {
  const RectTransform* counter = _flights.GetTarget(CollectionItemType::Zarnel);
  View().PlayZarnelResetAnimation(previous, counter ? counter->Position() : View().Rect().Position());
}

void NewSeasonPresenter::OnResetStarted() {
  _isAnimationPlaying = true;
  UpdateButtons();
}

// The view also reports the end when the player has left the previous page before the strike, so
// the flag is cleared in that case too.
void NewSeasonPresenter::OnResetEnded() {
  if (const auto season = _seasons.CurrentSeason().Value()) season->OverrideZarnelBalance.Set(0);
  _isAnimationPlaying = false;
  UpdateButtons();
}

Task<> NewSeasonPresenter::ShowNewSeason() {
  if (!_preparation.IsDone()) {
    // Lives until the end of this block, so the loading state covers the wait and nothing after
    // it.
    const views::LoadingProcess loading(_interactions, false);
    co_await _preparation;
  }
  const auto season = _seasons.CurrentSeason().Value();
  // The amount is read after the wait, because the preparation fills it in. The view uses it to
  // pick the tier that the claim animates, so this call has to come before TryToClaimHeadStart.
  View().SetNewSeasonInfo(season ? season->SeasonData : nullptr, _challenges.UncollectedBonusReward(),
                          _challenges.IsFeatureAvailable(), _headStartReward);
  _points.SynchronizeDisplayBalance();  // the last season's points may not have left the counter yet
  TryToClaimHeadStart();
}

// Without the challenges, the player would lose the points that they have brought him.
Task<> NewSeasonPresenter::PrepareHeadStart() {
  if (!_challenges.AreLoaded()) {
    const DateTime end = _serverTime.Time().Now() + kLongestWait;
    co_await WaitUntil([this, end] { return _challenges.AreLoaded() || _serverTime.Time().Now() > end; }, Token());
  }
  const auto bonus = _headStartBonus.Value();
  // Either source is enough. With an open bonus of 250 the reward is 250; with challenge points
  // alone it is the amount of the bonus, even a collected one, or 0 without a bonus.
  if ((bonus && !bonus->Collected && bonus->Amount > 0) || HasChallengeHeadStart()) {
    _headStartReward = bonus ? bonus->Amount : 0;
    _headStartBonusCollecting = true;
    View().UpdateButtonsActiveState(true);
    ReceiveReachedRewards();
  } else {
    // Spawned rather than awaited, so the new season's page need not wait for the backend's
    // answer.
    Spawn(SendPopupSeen());
  }
}

bool NewSeasonPresenter::HasChallengeHeadStart() const {
  const auto reward = _challenges.UncollectedBonusReward();
  return _challenges.IsFeatureAvailable() && reward && reward->Item &&
         rewards::RewardExtensions::GetAmount(reward->Item) > 0;
}

// Adds the rewards reached with the server's balance to the recently received ones. The stack
// count rises even if no reward was reached, but not if the tiers or the current tier are unknown.
void NewSeasonPresenter::ReceiveReachedRewards() {
  const auto tiers = _tiers.RewardTiers().Value();
  const auto current = _tiers.CurrentServerTier().Value();
  if (!tiers || !current) return;
  const auto reached = HeadStartRewards(*tiers, *current, _points.ServerBalance().Value());
  if (!reached.empty()) {
    _milestones.ResetLastCompletedMilestone();
    _tiers.SetIsHeadStartInProgress(true);
    auto& received = _tiers.RecentlyReceivedRewards();
    received.insert(received.end(), reached.begin(), reached.end());
  }
  _zarnelBonus.IncrementStackCount(current->TierIndex);
}

// The exchange lets one claim run at a time. A failed claim clears the mark, so a later call can
// try again.
void NewSeasonPresenter::TryToClaimHeadStart() {
  if (!_headStartBonusCollecting) return View().OnHeadStartBonusCollected();
  if (!std::exchange(_isClaiming, true)) Spawn(ClaimHeadStart());
}

// Collects the bonus first, then the challenge points, then lets the view animate and reports the
// popup as seen. If collecting throws, the buttons stay off, because _headStartBonusCollecting is
// still set.
Task<> NewSeasonPresenter::ClaimHeadStart() {
  const CancellationToken closed = Token();
  _seasons.ShouldOverrideBalance().Set(false);
  try {
    if (const auto bonus = _headStartBonus.Value()) {
      const auto collect = _headStartBonus.Claimable()->Collect();
      collect.Ignore();
      // Waits for the end without judging the outcome; Result below raises a failure where it
      // matters.
      co_await collect.Ended();
      // A backend may refuse what an earlier visit has collected. The player would never get past this screen.
      if (!bonus->Collected || collect.IsCancelled()) collect.Result();
    }
    if (!closed.IsCancelled() && HasChallengeHeadStart()) {
      // They count when they have flown, like the others.
      co_await ToTask(_rewards.CollectReward(_challenges.UncollectedBonusReward()));
      if (!closed.IsCancelled()) View().OnSeasonalChallengeHeadStartCollected();
    }
  } catch (...) {
    _isClaiming = false;
    if (!closed.IsCancelled()) Report(std::current_exception());
    co_return;
  }
  // Nothing flies to the counter once the screen has closed.
  if (closed.IsCancelled()) co_return _points.SynchronizeDisplayBalance();

  View().OnHeadStartBonusCollected();
  _headStartBonusCollecting = false;
  _isClaiming = false;
  UpdateButtons();
  co_await SendPopupSeen();
}

// A failure leaves _popupSeen false, and with it the buttons off.
Task<> NewSeasonPresenter::SendPopupSeen() {
  const CancellationToken closed = Token();
  const auto season = _seasons.CurrentSeason().Value();
  try {
    if (_challenges.AreLoaded() || !season) {
      co_await _seasons.SendSetSeasonPopUpSeen();
    } else {
      season->IsPopUpSeen = true;  // only in this run, so that the next one offers what the challenges have brought
    }
  } catch (...) {
    if (!closed.IsCancelled()) Report(std::current_exception());
    co_return;
  }
  if (closed.IsCancelled()) co_return;
  _popupSeen = true;
  UpdateButtons();
}

void NewSeasonPresenter::Report(std::exception_ptr failure) {
  _errors.Report(errors::Error::InvalidBonus().CloneWithException(failure), _restarts.RestartAction());
}

void NewSeasonPresenter::OnCurrencyAnimationRequested(CollectionItemType type, Vector3 from) {
  const auto flight = std::make_shared<effects::CollectionAnimationPayload>();
  flight->From = from;
  flight->CollectionItemType = type;
  _flights.CreateCollectionAnimation(flight);
}

void NewSeasonPresenter::OnContinued() {
  StopOverridingPoints();
  _openSeasons.OpenRewards();
}

void NewSeasonPresenter::OnMissionsClicked() {
  StopOverridingPoints();
  _openSeasons.OpenMissions();
}

// Both ways out need this, since a visit without a head start never runs ClaimHeadStart, and one
// without a reset animation never reaches OnResetEnded.
void NewSeasonPresenter::StopOverridingPoints() {
  _seasons.ShouldOverrideBalance().Set(false);
  if (const auto season = _seasons.CurrentSeason().Value()) season->OverrideZarnelBalance.Set(0);
  _points.SynchronizeDisplayBalance();
}

}  // namespace qs::seasons
