/*
 * Adds debug commands that move the end of the current season and open its screens. Describe
 * registers them under one group; the two that set the end share End, which edits the current
 * season and applies it to the model. The tab commands share OpenTab, which either switches the
 * screen that is already open or opens it through the usual command. Those for the challenges and
 * the piggy bank first check that the feature is available.
 */
#include "base/log/log.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/debug/debug_command.h"
#include "client/core/utils/timing/time.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"
#include "client/features/seasons/hub/ui/seasons_view.h"
#include "client/features/seasons/impl/season_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::seasons {
namespace {

using views::ViewDefinitions;

// Ends the season early, and shows the screens of the season.
class SeasonDebugCommand final : public debug::DebugCommand {
  using Self = SeasonDebugCommand;

  void Describe(debug::CommandList& commands) override {
    using debug::groups::kSeasons;
    const debug::DebugParameter secondsToEnd{"secondsToTheEndOfSeason", 30};
    commands.Add("SetSeasonEndTime", this, &Self::SetSeasonEndTime, {.Group = kSeasons, .Parameters = {secondsToEnd}});
    commands.Add("SetSeasonEndTimeAndSpinLock", this, &Self::SetSeasonEndTimeAndSpinLock,
                 {.Group = kSeasons, .Parameters = {secondsToEnd, {"spinLock", 60}}});
    const auto add = [&](const char* name, void (Self::*method)()) {
      commands.Add(name, this, method, {.Group = kSeasons});
    };
    add("ShowSeasonStart", &Self::ShowSeasonStart);
    add("OpenWidgetRewardsTab", &Self::OpenTab<SeasonsViewState::Rewards, app::UIState::Rewards>);
    add("OpenWidgetDailyTab", &Self::OpenTab<SeasonsViewState::Missions, app::UIState::Missions>);
    add("OpenWidgetSeasonalChallengesTab", &Self::OpenWidgetSeasonalChallengesTab);
    add("OpenWidgetLeaderboardTab", &Self::OpenTab<SeasonsViewState::Leaderboard, app::UIState::Leaderboard>);
    add("OpenPiggyBank", &Self::OpenPiggyBank);
  }

  void SetSeasonEndTime(std::int32_t secondsToTheEndOfSeason) {
    End(secondsToTheEndOfSeason, [](SeasonInfo&) {});
  }
  // The lock lasts as long as the season's end is away: `spinLock` only switches it on.
  void SetSeasonEndTimeAndSpinLock(std::int32_t secondsToTheEndOfSeason, std::int32_t spinLock) {
    // With the defaults 30 and 60 the season ends in 30 seconds and the lock is given 30 seconds
    // as well, not 60. A `spinLock` of 0 or less gives an unlocked season.
    End(secondsToTheEndOfSeason, [&](SeasonInfo& season) {
      season.IsSpinLocked = spinLock > 0;
      season.SpinLockedTimeLeft = TimeSpan::FromSeconds(secondsToTheEndOfSeason);
    });
  }
  template <class Change>
  void End(std::int32_t seconds, Change change) {
    const auto season = _seasons.CurrentSeason().Value();
    if (!season) throw InvalidOperationException("There is no season");
    // Counted from the server's time, not the device's clock; a negative number puts the end in
    // the past.
    season->EndOfSeasonTime = _serverTime.Time().Now() + TimeSpan::FromSeconds(seconds);
    // Runs before Apply, so the model receives the new end and the lock settings together.
    change(*season);
    _seasons.Apply(season);
  }

  void ShowSeasonStart() { _viewManager.OpenView(ViewDefinitions::NewSeasonView); }

  // The screen opens on the tab, or switches to it.
  template <SeasonsViewState kTab, app::UIState kState>
  void OpenTab() {
    // The cast gives null when another kind of view is on the layer, and a null view stays null,
    // so both cases lead to opening the screen.
    auto* open = dynamic_cast<SeasonsView*>(_layers.GetLayer(views::ViewLayerNames::Screen).CurrentView());
    if (open) return open->OpenState(kTab);
    Log::Warn(this, "Season View needs to be opened in order to execute this command. Opening...");
    // `kState` must name the same tab as `kTab`, since on this path the payload picks the tab.
    _openSeasons.Execute(kState, /*closePopups=*/false);
  }
  void OpenWidgetSeasonalChallengesTab() {
    // Checked here because OpenTab itself does not ask whether the tab is available.
    if (!_challenges.IsFeatureAvailable()) return Log::Warn(this, "Seasonal Challenges not available for the user");
    OpenTab<SeasonsViewState::SeasonalChallenges, app::UIState::SeasonalChallenges>();
  }

  void OpenPiggyBank() {
    if (!_piggyBanks.IsAvailable()) return Log::Warn(this, "PiggyBank is not available for the user");
    _viewManager.OpenView(ViewDefinitions::PiggyBankShopPopup);
  }

  IOpenSeasonsViewCommand& _openSeasons = Inject<IOpenSeasonsViewCommand>();
  ISeasonalChallengesModel& _challenges = Inject<ISeasonalChallengesModel>();
  SeasonModel& _seasons = Inject<SeasonModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  piggybank::IPiggyBankModel& _piggyBanks = Inject<piggybank::IPiggyBankModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  views::IViewManager& _layers = Inject<views::IViewManager>();
};

const debug::DebugCommandClass<SeasonDebugCommand> kSeasonCommands;

}  // namespace
}  // namespace qs::seasons
