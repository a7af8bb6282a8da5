#pragma once

#include "base/container.h"
#include "client/features/charms/uncollected_rewards_view_model.h"

namespace qs {
class GameObject;
}

namespace qs::charms {

class CharmsIconsDownloadManager;
class CharmsMainAssetDownloadManager;
class CharmsModel;

// Draws the fragments of charms.
class FragmentPictures final : public Object {
 public:
  // Adds the picture to the parent. Draws nothing if the catalogue lacks the charm, or if the art is not loaded.
  void Draw(const std::string& fragmentId, GameObject& parent);

 private:
  CharmsModel& _charms = Inject<CharmsModel>();
  CharmsMainAssetDownloadManager& _main = Inject<CharmsMainAssetDownloadManager>();
  CharmsIconsDownloadManager& _icons = Inject<CharmsIconsDownloadManager>();
};

// For rewards among which are fragments of charms.
class FragmentRewardViewModel final : public UncollectedRewardsViewModel {
 public:
  FragmentRewardViewModel(rewards::RewardSeq rewards, FragmentPictures& pictures)
      : UncollectedRewardsViewModel(std::move(rewards)), Pictures(pictures) {}

  FragmentPictures& Pictures;
};

class UncollectedRewardsViewModelFactory final : public Object, public IUncollectedRewardsViewModelFactory {
 public:
  std::shared_ptr<UncollectedRewardsViewModel> CreateViewModel(rewards::RewardSeq rewards) const override;

 private:
  FragmentPictures& _pictures = Inject<FragmentPictures>();
};

}  // namespace qs::charms
