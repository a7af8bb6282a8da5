#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

// How the awards look, as the content describes it.
namespace qs::store {

// One value on a reel.
class ReelSlotView final : public Component {
 public:
  Ref<Image> Picture{"_image"};
  Ref<Text> Label{"_text"};
  Ref<GameObject> TextContainer{"_textContainer"};

  void SetText(const std::string& text);
  // Without a picture, the slot is empty.
  void SetImage(std::shared_ptr<const Sprite> picture);
};

struct RewardReelSlotData {
  Setting<api::shared::AwardType> ReelAwardType{"ReelAwardType"};
  TemplateRef<ReelSlotView> BaseReelSlotView{"BaseReelSlotView"};  // while the reel spins
  TemplateRef<ReelSlotView> WonReelSlotView{"WonReelSlotView"};
  TemplateRef<ReelSlotView> LostReelSlotView{"LostReelSlotView"};
};

class UpsaleRewardReelSlotTemplateConfig final : public DataAsset {
 public:
  RecordList<RewardReelSlotData> RewardReelSlotDatas{"_rewardReelSlotDatas"};

  // Returns the first one for a type that has none of its own, and null if there are none at all.
  const RewardReelSlotData* GetSlotData(api::shared::AwardType type) const;
};

// The award above a reel.
class UpsaleReelRewardIcon final : public Component {
 public:
  Ref<Image> RewardImage{"_rewardImage"};
  Ref<Text> RewardAmount{"_rewardAmount"};
  Ref<Animator> RewardAnimator{"_animator"};

  void SetAmount(std::int64_t amount);
};

struct UpSaleRewardData {
  Setting<api::shared::AwardType> Type{"Type"};
  Setting<std::string> LocalizedTextKey{"LocalizedTextKey"};
  Asset<const Sprite> Icon{"Icon", Presence::Optional};
  Asset<const Sprite> MiniIcon{"MiniIcon", Presence::Optional};
  Asset<Font> FontPreset{"FontPreset", Presence::Optional};
  TemplateRef<UpsaleReelRewardIcon> RewardIconTemplate{"RewardIconTemplate"};
  TemplateRef<GameObject> ShowerEffect{"ShowerEffect", Presence::Optional};
};

class UpSaleRewardDataConfig final : public DataAsset {
 public:
  RecordList<UpSaleRewardData> RewardsData{"_rewardsData"};
  Asset<rewards::RewardPackIconSource> RewardPackIcons{"_rewardPackIconSource", Presence::Optional};

  // Returns null for a type that has none.
  const UpSaleRewardData* GetRewardData(api::shared::AwardType type) const;
  // An orb has the icon of its kind, if there is one.
  std::shared_ptr<const Sprite> GetIcon(const std::shared_ptr<api::shared::IAward>& award) const;
};

}  // namespace qs::store
