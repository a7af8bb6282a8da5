/*
 * Keeps the latest hold-and-spin record of the bonus store in a bindable property and works out
 * from it what ending the wait costs. The store's update event fills the property, so the price,
 * the next step and the ready count change when new data arrives, not when it is requested.
 * Collecting and skipping go to the store directly, and a collected result is converted before the
 * caller gets it.
 */
#include "client/features/bonuses/hold_and_spin/impl/zarnel_bonus_service.h"

#include <algorithm>
#include <optional>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"
#include "client/features/bonuses/hold_and_spin/impl/zarnel_bonus_result_converter.h"

namespace qs::bonuses {
namespace {

using api::bonuses::IBonus;
using api::bonuses::IZarnelBonus;

// Null passes through as null; a record of another type throws.
std::shared_ptr<IZarnelBonus> AsZarnelBonus(const std::shared_ptr<IBonus>& bonus) {
  auto zarnelBonus = std::dynamic_pointer_cast<IZarnelBonus>(bonus);
  if (bonus && !zarnelBonus) throw InvalidCastException("This is no Zarnel bonus: " + bonus->Type);
  return zarnelBonus;
}

}  // namespace

ZarnelBonusService::ZarnelBonusService() {
  _bonuses.BonusDataUpdated += {this, &ZarnelBonusService::OnBonusDataUpdated};
}

void ZarnelBonusService::OnBonusDataUpdated() {
  _bonus.Set(AsZarnelBonus(_bonuses.GetBonus(BonusType::ZarnelBonus, BonusSubTypes::DefaultBonusSubType)));
}

void ZarnelBonusService::RefreshBonuses() { Spawn(_bonuses.RefreshBonuses()); }

Task<std::shared_ptr<const ZarnelBonusCollectionResult>> ZarnelBonusService::Collect() {
  const auto response = co_await _bonuses.CollectBonuses({BonusType::ZarnelBonus});
  if (!response || !response->Bonuses || response->Bonuses->empty()) throw Exception("No bonuses were collected!");
  const auto collected = AsZarnelBonus(response->Bonuses->front());
  try {
    co_return ZarnelBonusResultConverter::GetConvertedSpinResults(collected->ResultData);
  } catch (...) {
    // The cause travels inside, so callers meet one message whatever the converter threw.
    throw Exception("Failed to convert result data", std::current_exception());
  }
}

// The cheapest step that still covers the time left: with steps 3600 for 30, 1800 for 20 and 600
// for 10, 2000 seconds cost 30 and 1800 cost 20. Without such a step the result is 0.
std::int64_t ZarnelBonusService::GetUnlockBonusDiamondValue(int secondsLeft) const {
  std::optional<std::int64_t> price;
  if (const auto bonus = _bonus.Value()) {
    for (const auto& each : bonus->SkipCooldownCosts) {
      if (!each->Cost || each->TimeLeft < secondsLeft) continue;
      price = std::min(price.value_or(each->Cost->Amount), each->Cost->Amount);
    }
  }
  return price.value_or(0);
}

int ZarnelBonusService::GetTimeOfNextStep(double secondsLeft) const {
  int next = 0;
  if (const auto bonus = _bonus.Value()) {
    for (const auto& each : bonus->SkipCooldownCosts) {
      // Strictly below, so that at 1800 seconds the answer is the step at 600 and not the one just
      // reached.
      if (each->TimeLeft < secondsLeft) next = std::max(next, each->TimeLeft);
    }
  }
  return next;
}

int ZarnelBonusService::ReadyBonuses() const {
  const auto bonus = _bonus.Value();
  return bonus ? bonus->StackCount : 0;
}

Task<> ZarnelBonusService::SkipBonusCoolDownTime() {
  if (!_bonuses.IsUpToDate()) {
    // Read before the refresh, which may replace the record it is compared with.
    const int ready = ReadyBonuses();
    co_await _bonuses.RefreshBonuses();
    if (ReadyBonuses() > ready) co_return;  // the wait is over, perhaps by a skip whose response was lost
  }
  co_await _bonuses.SkipCooldown(BonusType::ZarnelBonus);
  const auto refresh = _bonuses.RefreshBonuses();
  refresh.Ignore();
  co_await refresh.Ended();  // the diamonds are spent, even if it fails
}

}  // namespace qs::bonuses
