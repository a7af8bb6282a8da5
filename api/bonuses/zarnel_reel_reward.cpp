#include "api/bonuses/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"

namespace qs::api::bonuses {

// A reel reward lists its rewards, or is itself the one that it grants.
void ReadByHand(const Json& json, ZarnelReelReward& reel) {
  if (!json["id"].IsNull()) reel.Id = *FromJson<int>(json["id"]);  // a text of digits will do
  reel.TriggersSideReels = json["triggers_side_reels"].Or(false);
  if (json["rewards"].IsArray()) {
    reel.Rewards = *FromJson<std::vector<std::shared_ptr<const shared::Reward>>>(json["rewards"]);
  } else {
    reel.Rewards = {FromJson<shared::Reward>(json)};
  }
}

}  // namespace qs::api::bonuses
