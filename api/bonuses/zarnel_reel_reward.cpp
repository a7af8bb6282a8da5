#include "api/bonuses/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"

namespace qs::api::bonuses {

// A reel reward either has a list of rewards or is itself a single reward.
void ReadByHand(const Json& json, ZarnelReelReward& reel) {
  if (!json["id"].IsNull()) reel.Id = *FromJson<int>(json["id"]);  // also accepts a string of digits
  reel.TriggersSideReels = json["triggers_side_reels"].Or(false);
  if (json["rewards"].IsArray()) {
    reel.Rewards = *FromJson<std::vector<std::shared_ptr<const shared::Reward>>>(json["rewards"]);
  } else {
    reel.Rewards = {FromJson<shared::Reward>(json)};
  }
}

}  // namespace qs::api::bonuses
