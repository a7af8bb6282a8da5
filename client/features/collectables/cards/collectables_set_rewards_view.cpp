/*
 * Fills the header and the reward list for one album set. Setup first decides whether rewards are
 * shown, then fills the list with or without the base rewards, fits the widths, and translates the
 * header last. A set type without a header throws only at that last step, when the rewards have
 * already been changed.
 */
#include "client/features/collectables/cards/collectables_set_rewards_view.h"

#include "base/exception.h"
#include "client/features/rewards/item_views/reward_size_width_fitter.h"

namespace qs::collectables {
namespace {

// The key can't be built from the enum value: Prestige is 3 but takes the suffix 4. None, or a
// value cast from an index beyond Prestige, ends in the exception.
const char* HeaderKeyOf(CollectablesAlbumSetType setType) {
  switch (setType) {
    case CollectablesAlbumSetType::Bronze:
      return "VIEW:COLLECTABLESHOME_HEADER_0";
    case CollectablesAlbumSetType::Silver:
      return "VIEW:COLLECTABLESHOME_HEADER_1";
    case CollectablesAlbumSetType::Gold:
      return "VIEW:COLLECTABLESHOME_HEADER_2";
    case CollectablesAlbumSetType::Prestige:
      return "VIEW:COLLECTABLESHOME_HEADER_4";
    case CollectablesAlbumSetType::None:
      break;
  }
  throw ArgumentOutOfRangeException("albumSetType");
}

}  // namespace

void CollectablesSetRewardsView::Setup(const rewards::RewardSeq& rewards, CollectablesAlbumSetType setType,
                                       bool isSetCompleted,
                                       const std::vector<std::shared_ptr<api::shared::IBaseReward>>& baseRewards) {
  const bool hasRewards = setType != CollectablesAlbumSetType::Gold || !isSetCompleted;
  // For a completed Gold set the list keeps its former content and is only hidden with its
  // container.
  RewardsContainer->SetActive(hasRewards);
  if (hasRewards) {
    if (baseRewards.empty()) {
      RewardsList->SetRewards(rewards);
    } else {
      RewardsList->SetRewardsWithBaseRewards(rewards, baseRewards);
    }
    // The fitters are looked up after the rewards are set, because the search finds only what is
    // under the list at that moment.
    for (auto* const fitter : RewardsList->Owner().GetAllInChildren<rewards::RewardSizeWidthFitter>(Search::All)) {
      fitter->Fit();
    }
  }
  Header->Translate(HeaderKeyOf(setType));
}

}  // namespace qs::collectables
