/*
 * Builds payment transactions with fixed awards, so that the handling of a completed purchase can
 * be tried for different product types and award mixes. The public factories choose a product type
 * and a list of awards, and the caller supplies just the product id. Private helpers write each
 * award as JSON, and the API reader parses it into a record. Each call creates new objects, and
 * transaction fields other than id, type and awards keep their defaults.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"

namespace qs::store {

// Purchases that no backend has booked, one for each way to complete a purchase.
struct FakeCRMTransaction {
  using Award = std::shared_ptr<api::shared::IAward>;
  using Transaction = std::shared_ptr<api::payments::IPaymentTransaction>;

  // The multiplier has id 57, doubles the value and lasts 180 seconds, that is three minutes.
  static Transaction GetFakeCRMTransaction(std::string productId) {
    return Make(std::move(productId), "bundle", {Zarnel(57, 2, 180), Value("coins", 10'000), Value("gems", 100)});
  }
  static Transaction GetFakeCoinTransaction(std::string productId) {
    return Make(std::move(productId), "coins", {Value("coins", 10'000)});
  }
  // Has the same award as the plain coin purchase, so the two differ in product type alone.
  static Transaction GetFakeDripPackageCoinTransaction(std::string productId) {
    return Make(std::move(productId), "drip_package", {Value("coins", 10'000)});
  }
  // Unlike the first bundle, its multiplier has an internal name: a value of 1.5 for 600 seconds,
  // or ten minutes.
  static Transaction GetFakeAllocatedItemsTransaction(std::string productId) {
    return Make(std::move(productId), "bundle",
                {Value("coins", 10'000), Value("gems", 100), Zarnel(100, 1.5, 600, "50%_zarnel_boost_10min_id_100")});
  }
  static Transaction GetFakeBundledDiamondsTransaction(std::string productId) {
    return Make(std::move(productId), "bundle", {Value("coins", 10'000), Currency("diamonds", 25)});
  }
  // Diamonds as a product of their own, whereas the factory above puts the same 25 into a bundle
  // beside coins.
  static Transaction GetFakeDiamondsTransaction(std::string productId) {
    return Make(std::move(productId), "currency", {Currency("diamonds", 25)});
  }
  static Transaction GetFakeNormalShardsTransaction(std::string productId) {
    return Make(std::move(productId), "bundle", {Currency("normal_shards", 15)});
  }
  static Transaction GetFakeSpecialShardsTransaction(std::string productId) {
    return Make(std::move(productId), "bundle", {Currency("special_shards", 10)});
  }
  // Holds two currency awards and neither coins nor gems, for a bundle made up of fragments alone.
  static Transaction GetFakeCharmFragmentTransaction(std::string productId) {
    return Make(std::move(productId), "bundle",
                {Currency("gems_common_charm_9_fragment", 2), Currency("zarnel_uncommon_charm_13_fragment", 5)});
  }
  static Transaction GetFakeOrbsTransaction(std::string productId) {
    return Make(std::move(productId), "gems", {Value("gems", 100)});
  }
  static Transaction GetFakeBundleTransaction(std::string productId) {
    return Make(std::move(productId), "bundle",
                {Value("gems", 100), Pack("reward_pack_purple"), Pack("reward_pack_mythic")});
  }
  // Written out in full because this award is described by event and collectible names, which none
  // of the helpers below produce.
  static Transaction GetFakeCRMLiveopsTransaction(std::string productId) {
    return Make(std::move(productId), "liveops_collectible", {CreateFakeAward(R"({"type": "liveops_collectible",
        "award_data": {"event_internal_name": "h25_xmas", "collectible_internal_name": "h25_silver_ticket",
                       "quantity": 1}})")});
  }

  static Award CreateFakeAward(const std::string& json) { return api::Read<api::shared::Award>(json); }

 private:
  static Transaction Make(std::string productId, std::string productType, std::vector<Award> awards) {
    auto transaction = std::make_shared<api::payments::PaymentTransaction>();
    transaction->ProductId = std::move(productId);
    transaction->ProductType = std::move(productType);
    transaction->Awards = std::move(awards);
    return transaction;
  }

  // Coins and gems carry their number as "amount". The type is pasted into the JSON without
  // escaping, so it must not contain quotes or backslashes; the same holds for the strings in the
  // other helpers.
  static Award Value(const std::string& type, int amount) {
    return CreateFakeAward(R"({"type": ")" + type + R"(", "award_data": {"amount": )" + std::to_string(amount) + "}}");
  }
  // The outer type is "currency" for each of these; the inner type says which one, and the number
  // goes under "value" instead of "amount".
  static Award Currency(const std::string& type, int amount) {
    return CreateFakeAward(R"({"type": "currency", "award_data": {"type": ")" + type + R"(", "value": )" +
                           std::to_string(amount) + "}}");
  }
  static Award Pack(const std::string& assetId) {
    return CreateFakeAward(R"({"type": "reward_pack", "award_data": {"amount": 1, "asset_id": ")" + assetId + "\"}}");
  }
  // Multiplies what the player wins for some time.
  static Award Zarnel(int id, double value, int seconds, const std::string& name = "") {
    // Serves as both the remaining and the original duration, so the multiplier starts with its
    // full time left.
    const std::string time = std::to_string(seconds);
    // The id is quoted as a string while the value stays a number; std::to_string writes 1.5 as
    // 1.500000, which JSON accepts.
    return CreateFakeAward(R"({"type": "allocated_item", "award_data": {"item_type": "zarnel_multiplier",
        "active": true, "expiration_type": "within_period", "allocated_item_id": ")" +
                           std::to_string(id) + R"(", "internal_name": ")" + name + R"(", "value": )" +
                           std::to_string(value) + R"(, "seconds_to_expire": )" + time +
                           R"(, "original_expiration_in_seconds": )" + time + "}}");
  }
};

}  // namespace qs::store
