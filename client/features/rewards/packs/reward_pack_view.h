#pragma once

#include <cstdint>
#include <string>

#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// Shows reward packs of one kind as their orb.
class RewardPackView : public Component {
 public:
  Asset<RewardPackIconSource> Icons{"_iconSource"};
  Ref<Image> Icon{"_icon"};
  Ref<Text> Amount{"_amount", Presence::Optional};
  Ref<Text> BaseAmount{"_baseAmount", Presence::Optional};  // the amount before a boost
  Ref<GameObject> BaseAmountContainer{"_baseAmountContainer", Presence::Optional};

  void SetReward(const std::string& assetId, int amount);
  // Does nothing if the template has no text for it.
  void SetBaseReward(std::int64_t amount);
  void SetTextActive(bool isActive);
  void SetShown(bool isShown) { Owner().SetActive(isShown); }
};

// Shows reward packs of one kind as their orb, with its name.
class RewardPackViewWithQuantity final : public Component {
 public:
  Asset<RewardPackIconSource> Icons{"_iconSource"};
  Ref<Image> Icon{"_icon"};
  Ref<Text> Quantity{"_quantity", Presence::Optional};
  Ref<Text> PackName{"_name", Presence::Optional};

  // The format has a placeholder for the amount, such as "x{0}".
  void SetReward(const std::string& assetId, const std::string& format, int amount, const std::string& name);
};

}  // namespace qs::rewards
