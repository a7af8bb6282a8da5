/*
 * Converts the backend's ticker values of either API version into one JackpotTickerUpdate, so that
 * templates need not know the record types.
 */
#include "client/features/jackpots/impl/ticker_update.h"

#include "api/jackpots/records.h"
#include "base/format.h"
#include "client/features/jackpots/impl/required.h"

namespace qs::jackpots {

JackpotTickerUpdate JackpotTickerUpdate::From(api::jackpots::IJackpotTemplateValuesV1& values) {
  JackpotTickerUpdate update{values.TemplateId};
  auto& instances = update.Brackets[0];
  // A lone value becomes one instance at position 0, and Instances is then not read. Without it,
  // Instances must be present, though it may be empty.
  if (values.Value) {
    instances.push_back({0, *values.Value, values.StartingFund});
    return update;
  }
  for (const auto& each : Required(values.Instances, "value or instances")) {
    const auto& instance = Required(each, "instance");
    instances.push_back({instance.TierPosition, instance.Value, instance.StartingFund});
  }
  return update;
}

JackpotTickerUpdate JackpotTickerUpdate::From(api::jackpots::IJackpotTemplateValuesV2& values) {
  JackpotTickerUpdate update{values.TemplateId};
  for (const auto& eachBracket : values.Brackets) {
    const auto& bracket = Required(eachBracket, "bracket");
    // A repeated position would mix the values of two brackets, so it throws instead.
    const auto [entry, isNew] = update.Brackets.try_emplace(bracket.Position);
    if (!isNew) {
      throw ArgumentException(
          Format("The values of template {0} repeat bracket {1}", values.TemplateId, bracket.Position));
    }
    for (const auto& each : bracket.Instances) {
      const auto& instance = Required(each, "instance");
      // No starting fund is passed on here, so the tier keeps the one it has.
      entry->second.push_back({instance.TierPosition, instance.Value});
    }
  }
  return update;
}

}  // namespace qs::jackpots
