/*
 * Picks the view model for a batch of uncollected rewards and draws a fragment's charm on request.
 * One fragment among the rewards is enough to get the view model that carries the shared
 * FragmentPictures.
 */
#include "client/features/charms/impl/fragment_reward_view_model.h"

#include <algorithm>

#include "client/features/charms/assets/charm_fragment_builder.h"
#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/assets/charms_main_asset_download_manager.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::charms {

void FragmentPictures::Draw(const std::string& fragmentId, GameObject& parent) {
  const auto charm = _charms.GetCharmForFragment(fragmentId);
  const auto builder = _main.GetCharmFragmentBuilder();
  if (charm && builder) builder->BuildFragment(_icons, *charm, &parent);
}

std::shared_ptr<UncollectedRewardsViewModel> UncollectedRewardsViewModelFactory::CreateViewModel(
    rewards::RewardSeq rewards) const {
  // The check reads the rewards, so it has to come before both moves, which give their contents
  // away.
  if (rewards.First(rewards::RewardExtensions::IsCharmFragmentReward)) {
    return std::make_shared<FragmentRewardViewModel>(std::move(rewards), _pictures);
  }
  return std::make_shared<UncollectedRewardsViewModel>(std::move(rewards));
}

}  // namespace qs::charms
