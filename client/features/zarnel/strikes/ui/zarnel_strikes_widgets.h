#pragma once

#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_data.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/text.h"

namespace qs::zarnel {

enum class ZarnelStrikesPortalState { Start, Progress, Completed };

// The portal around the day's reward, which charges while objectives are completed.
class ZarnelStrikesPortal final : public Component {
 public:
  Ref<GameObject> ProgressEffect{"_progressEffectContainer"};
  Ref<GameObject> CompletedEffect{"_completedEffectContainer"};
  Ref<GameObject> ProgressBar{"_progressBar"};

  void ApplyData(ZarnelStrikesPortalState state);
};

// Where a level stands compared with the player's own.
enum class ZarnelStrikesWeeklyRewardTileState { Previous, Current, Locked };

ZarnelStrikesWeeklyRewardTileState TileStateOf(int level, int currentLevel);

// The player's place on the way from the first of these levels to the last, from 0 to 1.
float ProgressOfLevels(int level, std::size_t count);

// The orbs of a level on the screen's track of the week.
class ZarnelStrikesWeeklyRewardView final : public Component {
 public:
  static constexpr float CompletedScale = 1.1f;

  Ref<rewards::RewardPacksRewardView> Orb{"_rewardPacksRewardView"};
  Ref<GameObject> CompletedPanel{"_completedPanel"};
  Ref<GameObject> LockedPanel{"_lockedPanel"};
  Ref<CanvasGroup> MainGroup{"_mainCanvasGroup"};
  Ref<GameObject> RegularBackground{"_regularBackground"};
  Ref<GameObject> CurrentBackground{"_currentBackground"};
  Ref<GameObject> JackpotCard{"_jackpotCard"};
  Ref<GameObject> OrbEffect{"_orbEffect"};
  Ref<Text> Amount{"_amountText"};

  void ApplyData(const WeeklyReward& weeklyReward, ZarnelStrikesWeeklyRewardTileState state);
};

// One reward in the middle, two side by side, more on a circle.
class CircularRewardsContainer final : public Component {
 public:
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Ref<RectTransform> Container{"_container"};
  Setting<float> TwoItemOffset{"_twoItemOffset", 0.27f};         // a share of the container's width
  Setting<float> RadiusCoefficient{"_radiusCoefficient", 0.7f};  // of half the width, for three or four
  TemplateRef<GameObject> BundleReward{"_bundleRewardTemplate"};

  void SetRewards(const rewards::RewardSeq& rewards);
  void Clear();

 private:
  Vector3 PositionOf(std::size_t index, std::size_t count) const;
  void Place(const std::shared_ptr<rewards::IReward>& reward, Vector3 position);

  std::vector<Handle<GameObject>> _children;
};

// Items in a row at equal distances. They shrink if there are many.
class LinearContainer final : public Component {
 public:
  Ref<RectTransform> Container{"_container"};

  void Clear(std::size_t capacity);
  void AddChild(GameObject& child);
  void AdjustScale();

 private:
  std::vector<Handle<GameObject>> _children;
  std::size_t _capacity = 0;
};

}  // namespace qs::zarnel
