/*
 * Connects the bar to the banks, the pending contributions, the UI state and the open command.
 * Contributions stay with the progress model until the bar is uncovered and not in its opening
 * delay. They are then fetched and passed to the view, either as they arrive or in a sweep after a
 * state change or an update of the banks.
 */
#include "client/features/piggybank/topbar/ui/piggy_bank_top_bar_widgets_presenter.h"

#include <algorithm>

#include "api/piggy_banks/records.h"
#include "client/core/app/topbar_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/piggybank/open_piggy_bank_command.h"
#include "client/features/piggybank/piggy_bank_contribution_progress_model.h"
#include "engine/waits.h"

namespace qs::piggybank {

using api::piggy_banks::ContributionType;

void PiggyBankTopBarWidgetsPresenter::Initialize() {
  _topbar.IsEnabled().AddListenerAndCallIt({this, [this](bool isEnabled) { View().SetWidgetStatus(isEnabled); }});
  _uiState.State().OnChange += {this, [this](const auto&) { ShowPendingProgress(); }};
  _progress.ProgressAdded += {this, &PiggyBankTopBarWidgetsPresenter::OnProgressAdded};
  View().WidgetButtonPressed += {this, [this] { _open.Execute(); }};

  IPiggyBanksReader& banks = _piggyBanks.PiggyBankData();
  // Sets the visibility at once, while the pictures of banks that are already there follow after
  // the delay.
  View().SetWidgetVisibility(!banks.SupportedContributionTypes().empty());
  banks.Initialised += {this, &PiggyBankTopBarWidgetsPresenter::UpdateWidgets};
  if (!banks.PiggyBanks().empty()) Spawn(UpdateWidgetsLater());
}

Task<> PiggyBankTopBarWidgetsPresenter::UpdateWidgetsLater() {
  // Set before the first suspension and cleared before the update, because UpdateWidgets ends in a
  // sweep that does nothing while the flag is set.
  _isUpdateDelayed = true;
  co_await Delay(TimeSpan::FromSeconds(UpdateWidgetsDelayAfterInitialise), Token());
  _isUpdateDelayed = false;
  UpdateWidgets();
}

void PiggyBankTopBarWidgetsPresenter::UpdateWidgets() {
  IPiggyBanksReader& banks = _piggyBanks.PiggyBankData();
  const bool hasBanks = !banks.SupportedContributionTypes().empty();
  // The bar has to be visible before the sweep below, since a hidden widget drops the contribution
  // it is given.
  View().SetWidgetVisibility(hasBanks);
  if (!hasBanks) return;
  View().SetPiggyBanks(banks.PiggyBanks());
  ShowPendingProgress();
}

bool PiggyBankTopBarWidgetsPresenter::CanShowProgress() const {
  const auto state = _uiState.State().Value();
  // A missing state counts as covered, so contributions wait until one is set.
  return !_isUpdateDelayed && state && state->Layer == app::UILayer::Root;
}

void PiggyBankTopBarWidgetsPresenter::ShowPendingProgress() {
  if (!CanShowProgress()) return;
  for (const ContributionType each : _piggyBanks.PiggyBankData().SupportedContributionTypes()) ShowProgressOf(each);
}

void PiggyBankTopBarWidgetsPresenter::OnProgressAdded(ContributionType type) {
  const auto& supported = _piggyBanks.PiggyBankData().SupportedContributionTypes();
  // A contribution to a bank the player does not have is left pending, so it can still be shown
  // once that bank is supported.
  if (CanShowProgress() && std::ranges::find(supported, type) != supported.end()) ShowProgressOf(type);
}

// Callers check CanShowProgress first, because fetching a contribution that cannot be shown would
// lose it. An empty result means nothing was waiting.
void PiggyBankTopBarWidgetsPresenter::ShowProgressOf(ContributionType type) {
  if (const auto progress = _progress.ProcessPendingProgress(type)) View().ShowProgress(*progress);
}

}  // namespace qs::piggybank
