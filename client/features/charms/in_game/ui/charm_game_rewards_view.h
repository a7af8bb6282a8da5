/*
 * Declares the view that spaces out charm rewards and the settings that shape their flight.
 * Callers only add to its queue; the update decides when each reward starts, and the items travel
 * between flight and idle list.
 */
#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "client/features/charms/assets/charm_asset_provider.h"
#include "client/features/charms/in_game/ui/charm_game_reward.h"
#include "client/features/charms/trade/charm_boost_reward.h"
#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "client/gui/views/sub_view.h"
#include "engine/motion/curve.h"

namespace qs::charms {

// Links a reward type to its sprite, for rewards that are neither a jackpot nor a pack.
struct RewardIcon {
  Setting<rewards::RewardType> Type{"type"};
  Asset<const Sprite> Icon{"sprite"};
};

// Lets rewards float up, one after the other.
class CharmGameRewardsView final : public views::SubView {
 public:
  TemplateRef<CharmGameReward> RewardTemplate{"_rewardTemplate"};
  Ref<GameObject> RewardsParent{"_rewardsParent"};
  Asset<CharmsCategoryTextAssetProvider> CategoryTexts{"_charmsCategoryTextAssetProvider"};
  Asset<rewards::RewardPackIconSource> RewardPackIcons{"_rewardPackIconSource"};
  Asset<const Sprite> JackpotIcon{"_jackpotIcon"};
  RecordList<RewardIcon> RewardsIcons{"_rewardsIcons"};

  // They begin between these two points, a bit above the line.
  Ref<RectTransform> StartSpawnPosition{"_startSpawnPosition"};
  Ref<RectTransform> EndSpawnPosition{"_endSpawnPosition"};
  Setting<Curve> SpawnYOffset{"_spawnYOffset"};
  // Multiplies the offset curve, which is read at a random point: with 20, a curve value of 0.5
  // lifts the start by 10.
  Setting<float> SpawnYOffsetValue{"_spawnYOffsetValue", 20};

  // The flight. Its curves run from 0 to 1.
  Setting<float> SpawnDelay{"_spawnDelay", 0.3f};
  // Longer than the delay, so flights overlap: with 2 and 0.3 seconds, about seven items are in
  // the air at once.
  Setting<float> Duration{"_duration", 2};
  Setting<float> Distance{"_distance", 200};
  Setting<Curve> MoveCurve{"_moveCurve"};
  // The constant defaults of these curves leave an item at alpha 1, at scale 1 and without
  // sideways motion.
  Setting<Curve> AlphaCurve{"_alphaCurve", Curve::Constant(1)};
  Setting<Curve> ScaleCurve{"_scaleCurve", Curve::Constant(1)};
  Setting<Curve> HorizontalWiggleCurve{"_horizontalWiggleCurve", Curve::Constant(0)};
  Setting<float> HorizontalWiggleValue{"_horizontalWiggleValue"};

  // Appends to the queue, so rewards that still wait keep their turn.
  void ShowRewards(const CharmBoostRewardList& rewards);

 private:
  void OnUpdate(float seconds) override;
  void ShowReward(const CharmBoostReward& reward);
  CharmGameReward& TakeReward();
  std::shared_ptr<const Sprite> GetIcon(const CharmBoostReward& reward) const;
  Vector3 GetRewardStartPoint() const;
  void MoveReward(CharmGameReward& reward, Vector3 start, float progress);

  std::deque<CharmBoostReward> _rewardsToSpawn;
  // Items that have finished their flight and are switched off. A new one is created only when
  // this list is empty.
  std::vector<Handle<CharmGameReward>> _idleRewards;
  // Starts at 0, so the first reward doesn't wait for the delay.
  float _secondsUntilNextReward = 0;
};

}  // namespace qs::charms
