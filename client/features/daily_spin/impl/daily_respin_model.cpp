/*
 * Decides whether the player can get another spin of the daily wheel and announces the state to
 * show. Feature flags and the loaded catalogue switch the feature on, the bonus data supplies the
 * cost and the number of spins, and an unlocked respin is held in _isRespinReady and _respinData.
 * Each step that is reported to the model ends in SetStatus, which passes the state from Evaluate
 * to RespinUpdate.
 */
#include "client/features/daily_spin/impl/daily_respin_model.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/store/shop_currency.h"
#include "client/features/store/store_model.h"
#include "client/features/store/store_product_provider.h"

namespace qs::daily_spin {

using app::FeatureFlags;

// Flags and catalogues can arrive in either order, so both lead to the same evaluation, which
// needs both.
void DailyRespinModel::Initialize() {
  _bonusService.BonusDataUpdated += {this, &DailyRespinModel::OnBonusDataUpdated};
  _store.CatalogsLoaded += {this, &DailyRespinModel::SetFeatureAvailability};
  _featureFlags.AreFeatureFlagsAvailable().Bind(Action(this, &DailyRespinModel::SetFeatureAvailability));
}

void DailyRespinModel::Reset() {
  _isFeatureEnabled.Set(false);
  _unlockCurrency = nullptr;
  _isRespinReady = false;
  _respinData = nullptr;
}

void DailyRespinModel::SetFeatureAvailability() {
  _isFeatureEnabled.Set(_featureFlags.IsFeatureEnabled(FeatureFlags::ShowDailySupremeSpin) &&
                        _featureFlags.IsFeatureEnabled(FeatureFlags::ShowDiamonds) &&
                        _featureFlags.IsFeatureEnabled(FeatureFlags::ShowDailyDiamondRespin) &&
                        _store.ProductProvider().IsCatalogueForProductLoaded(store::ShopCurrency::Diamonds));
}

// Replaces the offer at each update. Without the bonus, the old cost and count are dropped, and
// RespinLeft falls to 0.
void DailyRespinModel::OnBonusDataUpdated() {
  const auto bonus =
      _bonusService.GetBonusWithType<api::bonuses::ISpinWheelBonus>(bonuses::BonusSubTypes::DefaultBonusSubType);
  _unlockCurrency = bonus ? bonus->UnlockCurrency : nullptr;
}

int DailyRespinModel::RespinLeft() const { return _unlockCurrency ? _unlockCurrency->AvailableSpins : 0; }

std::int64_t DailyRespinModel::RespinCost() const {
  return _unlockCurrency && _unlockCurrency->Cost ? _unlockCurrency->Cost->Amount : 0;
}

bool DailyRespinModel::HasRespin() const { return _isFeatureEnabled.Value() && RespinLeft() > 0; }

// While the free spin is still due, or an unlocked respin is waiting to be used, no further one is
// offered.
bool DailyRespinModel::IsRespinAvailable() const {
  return HasRespin() && _dailySpin.IsInCooldownPeriod() && !_isRespinReady;
}

// Everything is stored before SetStatus, because Evaluate reads the flag and the currency, and a
// listener may ask for RespinData.
void DailyRespinModel::RespinUnblocked(std::shared_ptr<api::bonuses::IUnlockCurrency> unlockCurrency,
                                       std::shared_ptr<const daily_spin::RespinData> data,
                                       bool needsToWaitForCollection) {
  _isRespinReady = true;
  _unlockCurrency = std::move(unlockCurrency);
  _respinData = std::move(data);
  SetStatus(needsToWaitForCollection ? Collection::IsPending : Collection::IsOver);
}

void DailyRespinModel::ShowRespinMultipliersIfEnabled(bool isEnabled) {
  _isRespinReady = isEnabled;
  SetStatus(Collection::IsOver, isEnabled);
}

// Clears the flag first, otherwise Evaluate would still announce a respin that is ready.
void DailyRespinModel::ShowRewardCollection() {
  _isRespinReady = false;
  SetStatus(Collection::IsPending);
}

void DailyRespinModel::SetStatus(Collection collection, bool isMultiplierEnabled) {
  RespinUpdate(Evaluate(collection, isMultiplierEnabled));
}

// The order of the tests matters: a pending collection is looked at before the multipliers, and a
// ready respin before an available one. With 2 spins left during the cooldown and none unlocked, a
// pending collection gives RespinAvailableWaitingForCollection, and once it is over,
// RespinAvailable.
DailyRespinState DailyRespinModel::Evaluate(Collection collection, bool isMultiplierEnabled) const {
  using enum DailyRespinState;
  if (collection == Collection::IsPending) {
    if (_isRespinReady) return RespinReadyWaitingForCollection;
    if (IsRespinAvailable()) return RespinAvailableWaitingForCollection;
    if (!HasRespin()) return NotAvailableWaitingForCollection;
  }
  if (isMultiplierEnabled) return RespinReadyMultiplierEnabled;
  if (_isRespinReady) return RespinReady;
  return IsRespinAvailable() ? RespinAvailable : NotAvailable;
}

// Searches the data that RespinUnblocked stored. Without data or for an unknown id the result is
// empty, so a caller can tell this from a multiplier of 0.
std::optional<std::int64_t> DailyRespinModel::TryGetMultiplierForId(int multiplierId) {
  if (!_respinData) return std::nullopt;
  const auto& multipliers = _respinData->Multipliers;
  const auto found = std::ranges::find(multipliers, multiplierId, [](const auto& each) { return each->Id; });
  return found == multipliers.end() ? std::nullopt : std::optional((*found)->Multiplier);
}

}  // namespace qs::daily_spin
