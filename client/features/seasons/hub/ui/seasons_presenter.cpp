/*
 * Drives the seasons screen: it feeds the view with the tier, time left, boost and reward marks,
 * and decides what opens when the player leaves. Initialize stores where the player came from,
 * fills the view and connects the events; the tabs follow in OnTransitionInFinished, which opens
 * the one named in the payload. The view reports tab changes, which are written to the season
 * model until Dispose resets it. On closing, the stored origin picks the next screen and whether
 * this one still has to be closed by the base class.
 */
#include "client/features/seasons/hub/ui/seasons_presenter.h"

#include "api/shared/records.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/application_model.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/time_manager.h"
#include "client/core/network/data_router.h"
#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/missions_hub_model.h"
#include "client/features/missions/screen/next_milestone_extension.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"
#include "client/features/seasons/hub/ui/seasons_screen_rules.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/seasons/season_model.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/models/starscapes_shop_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/features/starscapes/starscapes_previous_location_model.h"
#include "client/features/starscapes/starscapes_provider_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/frenzy/frenzy_mission_tutorial_manager.h"
#include "client/features/zarnel/open_zarnel_strikes_command.h"
#include "client/features/zarnel/tiers/zarnel_tiers_analytics_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

using app::UIState;
using views::ViewDefinitions;

namespace {

constexpr const char* kStarscapesSource = "Season";
constexpr const char* kHubLocation = "mission_hub";

}  // namespace

void SeasonsPresenter::Initialize() {
  _previousLocation.SetPreviousUIState(_payload.FromState);
  // Draws the current tier at once; the balance event below redraws it between tier changes.
  _tiers.CurrentTier().AddListenerAndCallIt({this, &SeasonsPresenter::ShowTier});
  _wallets.DisplayBalanceChanged += {this, &SeasonsPresenter::OnDisplayBalanceChanged};
  // Nothing else here counts the Zarnel of an event, although its milestones can be collected at once.
  _router.Subscribe<api::shared::IEventActionTriggered>({this, [this](const auto&) { _catchUp.ShowBalances(); }});
  _boosts.QueryZarnelBoosts();
  View().Configure(_seasons.CurrentSeason().Value().get(), _challenges.IsFeatureAvailable() || _hub.IsFeatureEnabled());
  ShowConstellation();
  ShowBoost();
  ShowUnclaimedMilestones();
  _boosts.OnBoostsUpdated += {this, &SeasonsPresenter::ShowBoost};
  _time.TimeChanged += {this, &SeasonsPresenter::ShowTimeLeft};
  _frenzyTutorial.TutorialStarted += {this, &SeasonsPresenter::OnFrenzyTutorialStarted};
  _challenges.SeasonalChallengesUpdated += {this, &SeasonsPresenter::ShowUnclaimedMilestones};
  ListenToView();
  // The marks are bound to reward states of the hub, so without the hub they stay unbound.
  if (_hub.IsFeatureEnabled()) ShowUncollectedRewards();
  _hubAnalytics.LogMissionsHubFeatureViewOpened(_payload.Location);
}

void SeasonsPresenter::ListenToView() {
  View().CloseClicked += {this, &SeasonsPresenter::CloseView};
  View().SubViewChanged += {this, [this](SeasonsViewState tab) { _seasons.SetCurrentState(tab); }};
  View().BoostInfoClicked += {this, &SeasonsPresenter::ShowBoostInfo};
  View().LeaderboardClicked +=
      {this,
       [this] { _tiersAnalytics.LogOpenLeaderboardsRequested(zarnel::LeaderboardNavigationSources::LeaderboardTab); }};
  View().InfoButtonClicked += {this, [this] { _viewManager.OpenView(ViewDefinitions::MissionHubInfoPopup); }};
}

void SeasonsPresenter::OnTransitionInFinished() {
  // The sub views are configured before a tab is opened; a payload that maps to None opens no tab
  // here.
  View().ConfigureSubViews();
  const auto tab = GetTab(_payload.State);
  if (tab != SeasonsViewState::None) View().OpenState(tab);
}

// The tutorial can start before the tabs are there.
void SeasonsPresenter::OnFrenzyTutorialStarted() {
  // Kept in the payload too, so that OnTransitionInFinished, if it is still to come, opens this
  // tab and not the one first asked for.
  _payload.State = UIState::SpecialMissions;
  View().OpenState(SeasonsViewState::SpecialMissions);
}

void SeasonsPresenter::ShowTier(std::shared_ptr<rewards::RewardTier> current) {
  if (!current) return;
  const auto badge = _assets.GetBadgeSprite(current);
  if (const auto next = missions::NextMilestoneExtension::GetNextRewardTier(_tiers)) {
    // Uses the displayed balance, so the bar moves with the amount the player sees and is redrawn
    // when that changes.
    const float progress = GetProgressToNextTier(*current, _wallets.DisplayBalance(wallet::CurrencyType::Zarnel));
    View().SetTierInProgressState(badge, _assets.GetBadgeSprite(next), progress);
  } else {
    View().SetLastTierState(badge);
  }
}

void SeasonsPresenter::OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t) {
  if (currency == wallet::CurrencyType::Zarnel) ShowTier(_tiers.CurrentTier().Value());
}

void SeasonsPresenter::ShowTimeLeft(float) {
  const auto season = _seasons.CurrentSeason().Value();
  if (!season) return;
  // An empty result means that the spin lock is in force after the season's end, when no time is
  // shown.
  if (const auto left = GetTimeLeft(*season, _application.ServerTime())) {
    View().SetSeasonTimeLeft(*left);
  } else {
    View().SetSeasonTimeLocked();
  }
}

void SeasonsPresenter::ShowBoost() {
  if (const auto boost = _boosts.GetLongestBoost()) {
    View().ShowZarnelBoost(*boost);
  } else {
    View().HideZarnelBoost();
  }
}

void SeasonsPresenter::ShowBoostInfo() {
  const auto boost = _boosts.GetLongestBoost();
  if (!boost) return;
  // A boost without an expiry is shown with 0 seconds left.
  View().ShowBoostInfo(GetBoostPercentage(*boost), TimeSpan::FromSeconds(boost->GetSecondsToExpire().value_or(0)));
}

void SeasonsPresenter::ShowUnclaimedMilestones() {
  View().SetUnclaimedSeasonalChallengeMilestonesCount(_challenges.TotalUnclaimedMilestonesAmount());
}

void SeasonsPresenter::ShowConstellation() {
  // Returns before the click handler is added, so a locked button leads nowhere.
  if (!_starscapes.IsFeatureEnabled()) return View().LockConstellationButton(true);
  View().SeasonalConstellationClicked += {this, &SeasonsPresenter::OpenSeasonalConstellation};
  if (!_starMap.IsV2Available()) return;
  const auto constellation = _constellations.CurrentConstellation();
  View().ConfigureSeasonButton(constellation);
  // With no constellation there is nothing to buy, so the mark and its updates are left out.
  if (!constellation) return;
  // One callback serves both the first call and the event, so the mark starts with the present
  // state and then follows the gems.
  const Callback<bool> showMark(&View(), &SeasonsView::CanUserPurchaseAnyConstellationPlanetsChanged);
  showMark(_constellations.AreGemsSufficient());
  _constellations.GemsSufficientUpdated += showMark;
}

void SeasonsPresenter::ShowUncollectedRewards() {
  _hub.HasAnyExtraTiersUncollectedRewards().Bind({&View(), &SeasonsView::SetExtraTiersIndicator});
  _hub.HasAnySeasonalUncollectedRewards().Bind({&View(), &SeasonsView::SetSeasonalChallengesIndicator});
  _hub.HasAnyPersistenceUncollectedRewards().Bind({&View(), &SeasonsView::SetPersistenceMissionIndicator});
}

// Closes without CloseView, which would return to the previous screen as well.
void SeasonsPresenter::OpenSeasonalConstellation() {
  // Without the V2 map nothing opens and the screen just closes.
  if (_starMap.IsV2Available()) _showConstellation.Execute(nullptr, kStarscapesSource);
  BaseClosablePresenter::CloseView();
}

void SeasonsPresenter::CloseView() {
  // A further close after the player has left must not log or open anything again.
  if (HasPlayerLeft()) return;
  if (_hub.IsFeatureEnabled()) _hubAnalytics.LogMissionsHubFeatureViewClosed(kHubLocation);
  // True means that the branch has already closed or replaced this screen, so neither the close
  // event nor the base CloseView may follow.
  if (ReturnToPreviousScreen()) return;
  _analytics.LogSeasonCloseEvent();
  BaseClosablePresenter::CloseView();
}

// Opens the screen the player came from, if there is one to open. The result tells CloseView
// whether to skip its own closing steps, not whether a screen was opened: StarscapesHome opens one
// and returns false.
bool SeasonsPresenter::ReturnToPreviousScreen() {
  switch (_previousLocation.PreviousUIState()) {
    case UIState::SeasonalConstellation:
      OpenSeasonalConstellation();
      return true;
    case UIState::StarscapesHome:
      _viewManager.OpenView(ViewDefinitions::StarscapesHome);
      return false;
    case UIState::StarscapesSector:
      // With no current sector nothing opens, and the seasons screen still closes as usual.
      if (const auto& sector = _sectors.CurrentSector()) _openSector.Execute({sector}, /*logSectorViewed=*/true);
      return false;
    case UIState::StarscapesPlanetShop:
      if (const auto& star = _planetShop.CurrentStar()) _showPlanetShop.Execute(star, _planetShop.Type());
      return false;
    case UIState::StarscapesSeasonalConstellation:
      _showConstellation.Execute(nullptr, kStarscapesSource);
      return false;
    case UIState::ZarnelStrikes:
      // Unavailable strikes must give false, or the seasons screen would stay open with nothing in
      // its place.
      if (!_strikes.IsAvailable()) return false;
      _openStrikes.Execute();  // on the same layer
      return true;
    case UIState::UncollectedRewards:
      _viewManager.OpenView(ViewDefinitions::UncollectedOrbsView);
      return false;
    default:
      return false;
  }
}

// Leaves no tab marked as open in the season model once the screen is gone.
void SeasonsPresenter::Dispose() { _seasons.SetCurrentState(SeasonsViewState::None); }

}  // namespace qs::seasons
