/*
 * Reads the response of a trade from JSON into its record. The user and the trading status go
 * through the general reader, while each entry of "rewarded" first tries that reader and falls
 * back to picking out members one at a time. The fallback lets a reward whose item doesn't fit its
 * record still appear in the response with its basic data.
 */
#include "api/collectables/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"

namespace qs::api::collectables {
namespace {

using shared::UncollectedReward;

// A null member becomes T{}, such as 0, false or an empty string, so the fallback doesn't fail on
// a member that has no value.
template <class T>
T Get(const Json& json, const char* member) {
  return json[member].IsNull() ? T{} : *FromJson<T>(json[member], {.KnownTextsOnly = true});
}

std::shared_ptr<const shared::Reward> ReadItem(const Json& json) {
  const auto item = std::make_shared<shared::Reward>();
  item->Type = Get<shared::RewardType>(json, "type");
  item->Id = Get<int>(json, "id");
  // The amount may come under either name, and "quantity" wins. An item with only "value": 5 gets
  // Quantity 5.
  item->Quantity = Get<int>(json, json["quantity"].IsNull() ? "value" : "quantity");
  return item;
}

std::shared_ptr<const UncollectedReward> ReadByMember(const Json& json) {
  const auto reward = std::make_shared<UncollectedReward>();
  reward->Source = Get<shared::RewardSourceType>(json, "source");
  reward->UncollectedRewardId = Get<std::int64_t>(json, "uncollected_reward_id");
  reward->Collected = Get<bool>(json, "collected");
  reward->LinkedId = Get<std::string>(json, "linked_id");
  reward->CreationTimestamp = Get<DateTime>(json, "creation_timestamp");
  reward->ExpirationTimestamp = Get<DateTime>(json, "expiration_timestamp");
  reward->CollectionTimestamp = Get<DateTime>(json, "collection_timestamp");
  reward->Recurring = Get<bool>(json, "recurring");
  reward->RewardTierInternalName = Get<std::string>(json, "reward_tier_internal_name");
  reward->Item = ReadItem(json["item"]);
  return reward;
}

// Some items of a trade do not match the reward record of their type. For those, only the basic members are read.
std::shared_ptr<const UncollectedReward> ReadReward(const Json& json) {
  try {
    return FromJson<UncollectedReward>(json);
  } catch (const Exception&) {
    // An exception thrown in here isn't caught again and fails the whole response.
    return ReadByMember(json);
  }
}

}  // namespace

void ReadByHand(const Json& json, TradeResultResponse& response) {
  response.AlbumId = Get<int>(json, "album_id");
  response.User = FromJson<shared::Player>(json["user"]);
  response.TradingStatus = FromJson<TradingStatus>(json["trading_status"]);
  for (const Json& each : json["rewarded"].Items()) {
    // Null entries are dropped, so Rewarded can be shorter than the JSON list.
    if (!each.IsNull()) response.Rewarded.push_back(ReadReward(each));
  }
}

}  // namespace qs::api::collectables
