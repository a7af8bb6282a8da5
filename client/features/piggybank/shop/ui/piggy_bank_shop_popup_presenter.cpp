/*
 * Loads the shop's data, fills the popup with it and turns the popup's button events into opened
 * views or a payment. If a former purchase must be resumed, Initialize loads nothing and the popup
 * closes as soon as its opening transition ends. Otherwise Load awaits catalogs, banks, prices and
 * stamps in turn, then ShowBanks passes the result to the view and lifts the loading panel and the
 * block on the back button. A failure in any of these steps ends in OnLoadFailed.
 */
#include "client/features/piggybank/shop/ui/piggy_bank_shop_popup_presenter.h"

#include "base/promise_bridge.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/application_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/piggybank/piggy_bank_assets_model.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/piggy_bank_upgrade_notification_model.h"
#include "client/features/seasons/season_model.h"
#include "client/features/store/payment_error_helper.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::piggybank {

void PiggyBankShopPopupPresenter::Initialize() {
  View().CloseClicked += {this, &PiggyBankShopPopupPresenter::CloseView};
  View().PiggyBankInfoButtonPressed += {this, &PiggyBankShopPopupPresenter::ShowInfo};
  View().StampsRewardInfoButtonPressed += {this, &PiggyBankShopPopupPresenter::ShowOdds};
  View().PurchasePiggyBankItem += {this, &PiggyBankShopPopupPresenter::Purchase};
  _uiState.UpdateState(app::UIState::PiggyBankPopup, true);
  _interactions.StartRecording(monitoring::Interaction::PiggyBankShopV2);
  View().SetLoadingStatus(true);
  // Kept in a field because the purchase may end before OnTransitionInFinished runs, and by then
  // the store alone could not tell that the load was skipped.
  _waitsForPurchase = _store.IsResumptionRequired();
  if (_waitsForPurchase) return;
  // Set before the load starts, since ShowBanks clears it and a load that ran through at once
  // would otherwise leave it set.
  IgnoreBackButton = true;
  Spawn(Load(Token()));
}

// The player must finish the former purchase first. Closing the shop has him asked again. If the purchase has ended
// meanwhile, the shop has loaded nothing, so it closes too.
void PiggyBankShopPopupPresenter::OnTransitionInFinished() {
  if (!_waitsForPurchase && !_store.IsResumptionRequired()) return;
  _store.SetResumptionAttempted(false);
  CloseView();
}

void PiggyBankShopPopupPresenter::Dispose() {
  _interactions.StopRecording();
  _uiState.UpdateState(app::UIState::PiggyBankPopup, false);
}

Task<> PiggyBankShopPopupPresenter::Load(CancellationToken closed) {
  try {
    co_await ToTask(_store.ReloadAllCatalogs(), closed);
    // Looks at the types known before the refresh below, so an empty list ends the load without
    // asking for the banks.
    if (_piggyBanks.PiggyBankData().SupportedContributionTypes().empty()) throw Exception("No piggy bank available.");
    co_await ToTask(_piggyBanks.Refresh(), closed);
    co_await ToTask(_piggyBankStore.LoadStoreProducts(), closed);
    if (_stamps.IsAvailable()) co_await ToTask(_stamps.Refresh(), closed);
    ShowBanks();
  } catch (...) {
    OnLoadFailed(std::current_exception());
  }
}

void PiggyBankShopPopupPresenter::ShowBanks() {
  // Read before the upgrade is marked as seen further down, so the view still gets the state from
  // before this visit.
  const bool isUpgraded = _upgrades.IsCoinPiggyBankUpgraded();
  // SetView leaves the items' initialisation to the next frame, so the main panel must be switched
  // on within this same call.
  View().SetView({.PiggyBanks = _piggyBanks.PiggyBankData().PiggyBanks(),
                  .Products = _piggyBankStore.StoreProductMap(),
                  .IsCoinPiggyBankUpgraded = isUpgraded,
                  .EndOfSeason = _season.EndOfSeasonTime().Value(),
                  .Now = _application.ServerTime(),
                  .ZarnelCostume = _assets.ZarnelPiggyBankPopupCostumeTemplate()});
  _time.TimeChanged += {this, &PiggyBankShopPopupPresenter::OnTimeChanged};
  if (isUpgraded) _upgrades.SetCoinPiggyBankUpgradeSeen();
  View().SetStampsPanel(_stamps.IsAvailable() ? &_stamps.PiggyBankStampsData() : nullptr,
                        _stamps.IsStampsRewardCollected());
  View().SetLoadingStatus(false);
  // Cleared only after the stamps panel has received the flag. The other way round, the panel
  // would be told that no reward was collected.
  _stamps.SetStampsRewardCollectionStatus(false);
  IgnoreBackButton = false;
  _analytics.LogPiggyBankShown(_location);
}

void PiggyBankShopPopupPresenter::OnLoadFailed(std::exception_ptr failure) {
  // A player who has left gets no error report.
  if (HasPlayerLeft()) return;
  const auto storeError = store::PaymentErrorHelper::TryGetAppStoreError(failure);
  // A store error is reported as such. Another failure, such as the exception for missing banks,
  // travels inside the general catalog error.
  _errors.Report(storeError ? store::PaymentErrorHelper::ExtractError(storeError)
                            : errors::PaymentError::LoadCatalog().CloneWithException(failure),
                 _restarts.RestartAction());
}

// The tick is just a trigger: the items get the server's time, not a sum of elapsed seconds.
void PiggyBankShopPopupPresenter::OnTimeChanged(float) { View().SetCurrentTime(_application.ServerTime()); }

void PiggyBankShopPopupPresenter::ShowInfo() { _viewManager.OpenView(views::TutorialViewDefinitions::PiggyBank); }

void PiggyBankShopPopupPresenter::ShowOdds() {
  _viewManager.OpenView(views::ViewDefinitions::PiggyBankBonusOddsInfoPopup,
                        {.Payload = views::Payload(_stamps.PiggyBankStampsData().Rewards())});
}

void PiggyBankShopPopupPresenter::Purchase(PiggyBankType type) {
  // Asked before the payment starts, because the question concerns the stamp that this very
  // purchase may bring. If that stamp completes the card, the command gets false, otherwise true.
  const bool completesCard = _stamps.PiggyBankStampsData().IsNextStampGonnaCompleteAllNeededStamps();
  _processPayment.Execute(_piggyBankStore.GetStoreTransactionProcessor(PiggyBankExtensions::ToProductType(type)),
                          !completesCard);
}

}  // namespace qs::piggybank
