/*
 * Declares the row for a single rank and the rule that derives its status from two levels. The
 * owner supplies the level data, the badge and the rewards, listens for the claim click and
 * performs the claim itself. The row remembers its status and the uncollected rewards between
 * these calls. Parts that only some layouts have are optional references.
 */
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/core/utils/collection_item_type.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::seasons {
struct BattlePass;
struct BattlePassLevel;
}  // namespace qs::seasons

namespace qs::starscapes {

enum class StarscapesRankStatus { Complete, InProgress, Locked };
// Compares level numbers only. Whether the rewards of a complete rank have been claimed is a
// separate question.
StarscapesRankStatus StatusOfRank(int level, int currentLevel);

// A rank in the list, with the way to the next one and the rewards that wait there.
class StarscapesRankView final : public views::SubView {
 public:
  Event<> ClaimButtonClicked;
  Event<> ClaimRewardsCompleted;  // also if the claim has failed

  void Initialize() override;

  // Call it before SetUncollectedRewards, which reads the status that is set here. The next level
  // supplies the target amount.
  void ApplyBattlePassLevelData(const seasons::BattlePassLevel& level, const seasons::BattlePassLevel& next,
                                const seasons::BattlePass& pass);
  // Each call creates another instance under the badge transform.
  void SetBadgeAsset(const TemplateRef<GameObject>& badge) { badge.Create(&_badgeTransform->Owner()); }
  void SetRewards(const rewards::RewardSeq& rewards) { _rewardsListView->SetRewards(rewards); }
  // Offers to claim them.
  void SetUncollectedRewards(std::vector<std::shared_ptr<rewards::IUncollectedReward>> uncollected);
  // Returns a reference into the view. The next SetUncollectedRewards replaces the contents, so
  // copy the list if it must last longer.
  const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& UncollectedRewards() const {
    return _uncollectedRewards;
  }
  // From where each kind of reward flies to its counter.
  std::map<effects::CollectionItemType, Vector3> GetRewardPositions() const;
  // Does nothing in a layout without a claim button.
  void SetClaimButtonInteractable(bool isInteractable);

 private:
  Ref<RectTransform> _badgeTransform{"_badgeTransform"};
  Ref<GameObject> _claimButtonContainer{"_claimButtonContainer"};
  Ref<GameObject> _lockedPanel{"_lockedPanel"};
  Ref<GameObject> _claimedPanel{"_claimedPanel"};
  Ref<rewards::RewardsListView> _rewardsListView{"_rewardsListView"};
  // Filled only for the rank in progress, and only if _progressText is there too.
  Ref<widgets::BaseProgressBar> _progressBar{"_progressBar", Presence::Optional};
  Ref<Button> _claimButton{"_claimButton", Presence::Optional};
  Ref<Text> _nameText{"_nameText"};
  Ref<Text> _lockedText{"_lockedText"};
  Ref<Text> _claimedText{"_claimedText"};
  Ref<Text> _progressText{"_progressText", Presence::Optional};
  Ref<GameObject> _nextRankHeader{"_nextRankHeader", Presence::Optional};
  Ref<GameObject> _finalRankHeader{"_finalRankHeader", Presence::Optional};

  // Empty means that there is nothing to claim, which keeps the claim button hidden on a complete
  // rank.
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> _uncollectedRewards;
  // Set by ApplyBattlePassLevelData. Until then the rank is treated as complete.
  StarscapesRankStatus _status = StarscapesRankStatus::Complete;
};

}  // namespace qs::starscapes
