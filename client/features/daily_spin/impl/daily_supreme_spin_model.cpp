/*
 * Decides whether the free spin is on offer, takes it from the backend and prepares the supreme
 * wheel that may multiply its coins. CollectDailySpin creates the record of the spin, and the
 * refresh that follows brings the multipliers, from which the odds and the highest possible reward
 * are worked out. A purchase ends in TrySetMultiplier, which writes the multiplier to the model
 * and to the record.
 */
#include "client/features/daily_spin/impl/daily_supreme_spin_model.h"

#include <functional>
#include <map>
#include <utility>

#include "api/bonuses/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"
#include "client/features/daily_spin/daily_supreme_spin_return_bonus_model.h"
#include "client/features/daily_spin/daily_supreme_spin_store_model.h"
#include "client/features/daily_spin/impl/bonus_reading.h"
#include "client/features/daily_spin/impl/multiplied_reward.h"
#include "client/features/daily_spin/supreme_spin_tutorial_configuration.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::daily_spin {

using bonuses::BonusType;
using errors::DailySupremeSpinError;

namespace {

// Only a restart stops what waits for this fetch.
Task<> EvenIfItFails(Task<> fetch) {
  // Waits for the end of the fetch whatever its outcome, then passes on nothing but a
  // cancellation.
  fetch.Ignore();
  co_await fetch.Ended();
  if (fetch.IsCancelled()) throw OperationCancelledException();
}

}  // namespace

// Each of the four sources triggers the full evaluation, so it doesn't matter which of them
// arrives last.
void DailySupremeSpinModel::Initialize() {
  const Action evaluate(this, &DailySupremeSpinModel::SetFeatureAvailability);
  _abTests.ABTestsRefreshed += evaluate;
  _featureFlags.AreFeatureFlagsAvailable().Bind(evaluate);
  _returnBonus.DailySpinUpdated += evaluate;
  _wheelRewards.DailySpinUpdated += evaluate;
}

void DailySupremeSpinModel::Reset() {
  _viewHasBeenShown = false;
  _areMultipliersAvailable = false;
  _purchasedMultiplier = 0;
  _isDailySpinAvailable = false;
  _collectedReward = nullptr;
}

// Both bonuses have to be well configured, because CollectDailySpin collects them together and
// throws if one is missing.
void DailySupremeSpinModel::SetFeatureAvailability() {
  _isDailySpinAvailable = _abTests.IsExperimentEnabled("daily_wheel", "disabled") &&
                          _featureFlags.IsFeatureEnabled(app::FeatureFlags::ShowDailySupremeSpin) &&
                          _wheelRewards.IsWellConfigured() && _returnBonus.IsWellConfigured();
  DailySpinAvailableUpdated(_isDailySpinAvailable);
}

bool DailySupremeSpinModel::IsInCooldownPeriod() const { return _wheelRewards.IsInCooldownPeriod(); }

// One spin collects both bonuses, so neither may be in its cooldown.
bool DailySupremeSpinModel::IsSpinReady() const {
  return _isDailySpinAvailable && !_viewHasBeenShown && !IsInCooldownPeriod() && !_returnBonus.IsInCooldownPeriod();
}

bool DailySupremeSpinModel::IsMultiplierPurchaseAvailable() const {
  return app::DailySupremeSpinAbExperiment::IsMultiplierWheelEnabled(_abTests) && _store.CanPurchaseSupremeWheel() &&
         _areMultipliersAvailable;
}

void DailySupremeSpinModel::SetCollectedReward(std::shared_ptr<DailySupremeSpinCollectedReward> reward) {
  _collectedReward = std::move(reward);
}

bool DailySupremeSpinModel::CanShowReturnBonusReward() const {
  return _collectedReward && _collectedReward->CanShowReturnBonusReward();
}

// A wheel that was seen during the cooldown is offered again when the next spin is due.
void DailySupremeSpinModel::UpdateViewNeedsToShown(bool isShown) {
  _viewHasBeenShown = isShown && !IsInCooldownPeriod();
}

// Passes false because nothing has been collected yet: the multipliers are stored, but no odds are
// published.
void DailySupremeSpinModel::Startup() { Spawn(RefreshMultipliers(false)); }

Task<int> DailySupremeSpinModel::CollectDailySpin(Action onStepCollected) {
  // During the cooldown, the backend takes diamonds for a spin.
  if (!_bonusService.IsUpToDate()) {
    // Outdated data may still show the spin as due, so the cooldown is checked again after the
    // refresh. Without this check, the request below could cost the player diamonds.
    co_await _bonusService.RefreshBonuses();
    if (IsInCooldownPeriod()) throw InvalidOperationException("The free spin has already been taken");
  }
  const auto response = co_await _bonusService.CollectBonuses({BonusType::SpinWheelBonus, BonusType::DailyBonus});

  const auto returnBonus = FindCollected<api::bonuses::IDailyReturnBonus>(response);
  const auto wheel = FindCollected<api::bonuses::ISpinWheelBonus>(response);
  // Thrown before _collectedReward is replaced, so the record of the previous spin stays in place.
  if (!returnBonus || !wheel) throw Exception("No IDailyReturnBonus or ISpinWheelBonus found in the response");

  _collectedReward =
      std::make_shared<DailySupremeSpinCollectedReward>(*returnBonus, *wheel, std::move(onStepCollected));
  // Carries over the last purchased multiplier, which is 0 if there was none since Reset.
  _collectedReward->Multiplier = _purchasedMultiplier;
  // Done before the fetches below, so that the counters don't give away the win while the wheel is
  // still turning.
  _collectedReward->Withheld = _coins.Withhold(_collectedReward->CoinSpinReward);
  // Works with the multipliers already at hand, so the maximum doesn't depend on the success of
  // the refresh below.
  UpdateMaxMultipliedReward();
  // The backend has paid the spin, so the wheel lands in any case.
  co_await EvenIfItFails(RefreshMultipliers(true));
  co_await EvenIfItFails(ToTask(_uncollectedRewards.GetUncollectedRewards()));
  co_return wheel->SelectedPrizeIndex;
}

// A refresh that returns no status changes nothing: the earlier multipliers and their availability
// stay.
Task<> DailySupremeSpinModel::RefreshMultipliers(bool isCollected) {
  const auto status = co_await _bonusService.RefreshBonuses();
  if (status) OnBonusRefreshed(*status, isCollected);
}

void DailySupremeSpinModel::OnBonusRefreshed(api::bonuses::IBonusesStatusResponse& status, bool isCollected) {
  // Cleared first, so each early return up to the size check leaves the purchase switched off. The
  // multipliers from an earlier refresh remain stored.
  _areMultipliersAvailable = false;
  if (!app::DailySupremeSpinAbExperiment::IsMultiplierWheelEnabled(_abTests)) return;
  const auto wheel = status.PremiumWheel;
  if (!wheel) return LogError(DailySupremeSpinError::ErrorMissingPremiumWheel);
  if (!wheel->Multipliers) return LogError(DailySupremeSpinError::ErrorMissingMultipliers);
  // The wheel needs a multiplier for each segment, so a shorter list is refused, while a longer
  // one passes.
  if (wheel->Multipliers->size() < MultipliersSegments) {
    return LogError(DailySupremeSpinError::ErrorMisconfiguredMultipliers);
  }

  _areMultipliersAvailable = true;
  // Has to come before PublishOdds and UpdateMaxMultipliedReward, which read the multipliers back
  // from _wheelRewards.
  _wheelRewards.SetMultipliers(*wheel->Multipliers);
  _isTutorialSeen = wheel->PremiumWheelTutorialSeen;
  if (!isCollected || !_store.CanPurchaseSupremeWheel()) return;
  PublishOdds();
  UpdateMaxMultipliedReward();
}

// Adds up the segments that share a multiplier and lists the largest multiplier first. Segments of
// 10 with 0.1, 5 with 0.6 and 10 with 0.3 are published as 10 with 0.4 and 5 with 0.6.
void DailySupremeSpinModel::PublishOdds() {
  std::map<int, double, std::greater<>> probabilities;
  for (const auto& each : _wheelRewards.Multipliers()) probabilities[each->Multiplier] += each->Probability;
  SupremeSpinTutorialUpdated(
      {.IsTutorialSeen = _isTutorialSeen, .MultiplierProbabilities = {probabilities.begin(), probabilities.end()}});
}

void DailySupremeSpinModel::UpdateMaxMultipliedReward() {
  // There is no record before the first spin or after Reset.
  if (!_collectedReward) return;
  _collectedReward->MaxMultipliedReward =
      MaxMultipliedReward(_collectedReward->CoinSpinReward, _wheelRewards.Multipliers());
}

// The index is used on the list from Multipliers, so GetIndexOfMultiplier must count in the same
// order. An unknown id is reported and leaves the previous multiplier untouched.
bool DailySupremeSpinModel::TrySetMultiplier(int multiplierId) {
  const int index = _wheelRewards.GetIndexOfMultiplier(multiplierId);
  if (index < 0) {
    LogPurchaseErrorWithMetadata(multiplierId);
    return false;
  }
  _purchasedMultiplier = _wheelRewards.Multipliers()[index]->Multiplier;
  // Without a record the value is not lost, since CollectDailySpin copies it into the next one.
  if (_collectedReward) _collectedReward->Multiplier = _purchasedMultiplier;
  return true;
}

// Calling the catalogue entry yields the error, and its description also becomes the text of the
// attached exception.
void DailySupremeSpinModel::LogError(const errors::CataloguedError& error) {
  const auto exception = std::make_exception_ptr(Exception(error().Description));
  _errorReporter.ReportNewRelicHandledException(error().CloneWithException(exception), errors::ErrorSeverity::Silent);
}

// Puts the received id next to those on the wheel, so one message shows the mismatch. The doubled
// braces stand for single ones: an entry reads { Id = 7, Multiplier = 10 }.
void DailySupremeSpinModel::LogPurchaseErrorWithMetadata(int multiplierId) {
  std::vector<std::string> expected;
  for (const auto& each : _wheelRewards.Multipliers()) {
    expected.push_back(Format("{{ Id = {0}, Multiplier = {1} }}", each->Id, each->Multiplier));
  }
  const std::string message =
      Format("Purchase Multiplier received ID:{0} from product {1}.", multiplierId, _store.ItemId()) +
      Format(" Multipliers Expected ({0}), for spin wheel bonus {1}", Join(expected, ", "), _wheelRewards.BonusId());
  Log::Warn(this, message);
  _errorReporter.ReportNewRelicHandledException(
      DailySupremeSpinError::ErrorPurchasedMisconfiguredMultipliers().CloneWithException(
          std::make_exception_ptr(Exception(message))),
      errors::ErrorSeverity::Silent);
}

}  // namespace qs::daily_spin
