/*
 * Builds store products and their awards for tests from JSON. The award helpers return fragments
 * that are nested into one another, and Product turns the finished object into text and reads it
 * back, so tests go through the same record reader as real data.
 */
#pragma once

#include <memory>
#include <string>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "base/json.h"
#include "client/features/payments/store/store_product.h"

namespace qs::shop {

// A product as the backend sends it. Its price text is its id in pounds.
inline std::shared_ptr<payments::StoreProduct> Product(const std::string& id, JsonArray awards = {},
                                                       JsonObject members = {}) {
  // Set after the caller's members, so an id or awards passed there are overwritten.
  members["product_id"] = id;
  members["awards"] = std::move(awards);
  const auto product = api::Read<api::payments::Product>(Json(std::move(members)).ToString());
  auto made = Make<payments::StoreProduct>(product, "catalog-7");
  made->Update("£" + id, "GBP", 1);
  return made;
}

inline Json Award(const std::string& type, JsonObject data) {
  return JsonObject{{"type", type}, {"award_data", std::move(data)}};
}
inline Json Coins(std::int64_t amount) { return Award("coins", {{"amount", amount}}); }
inline Json Gems(std::int64_t amount) { return Award("gems", {{"amount", amount}}); }
inline Json Currency(const std::string& type, int amount) {
  return Award("currency", {{"type", type}, {"value", amount}});
}
inline Json Orb() { return Award("reward_pack", {{"asset_id", "gold"}, {"amount", 1}}); }

// A package that brings coins at once and day by day.
inline Json DripPackage(JsonArray rewards, const std::string& unit, int period) {
  // The list takes one-time and recurring rewards alike, whatever its key says; the flag in each
  // DripReward tells them apart.
  return Award("drip_package",
               {{"recurring_rewards", std::move(rewards)}, {"expiration_type", unit}, {"expiration_period", period}});
}
inline Json DripReward(bool isRecurring, std::int64_t amount, const std::string& type = "coins") {
  return JsonObject{{"type", type}, {"recurring", isRecurring}, {"amount", amount}};
}

}  // namespace qs::shop
