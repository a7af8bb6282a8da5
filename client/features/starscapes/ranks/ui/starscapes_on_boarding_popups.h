/*
 * Declares an invitation to the star map and a reward popup, each as a view with its presenter.
 * The invitation only reacts to clicks. The reward presenter builds on the general popup for
 * uncollected rewards and overrides the collection step, so that it can handle rewards which the
 * backend has already granted. Its payload fills the shared state below, which initialisation and
 * collection then read.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/core/audio/audio_config.h"
#include "client/features/rewards/popups/uncollected_rewards_presenter.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"
#include "engine/ui/text.h"

namespace qs::audio {
class IAudioManager;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::starscapes {

class IOpenStarscapesHomeCommand;
class StarscapesHomeModel;

// Invites the player to the star map.
class StarscapesOnBoardingIntroView final : public views::BaseClosableView {
 public:
  Ref<Button> OnBoardingButton{"OnBoardingButton"};
};

// Closes itself before it opens the star map, so the map does not open underneath the invitation.
class StarscapesOnBoardingIntroPresenter final : public views::BaseClosablePresenter<StarscapesOnBoardingIntroView> {
 public:
  void Initialize() override;

 private:
  void OnOpenStarscapesClicked();

  IOpenStarscapesHomeCommand& _openHome = Inject<IOpenStarscapesHomeCommand>();
};

class StarscapesOnBoardingRewardView final : public rewards::UncollectedRewardsView {
 public:
  // Optional, so a prefab may leave the sound out.
  Asset<audio::AudioConfig> RewardSound{"RewardSound", Presence::Optional};

  // Welcomes the player, or welcomes him back.
  void SetStarLevel(int level);

 private:
  Ref<Text> _starLevel{"StarLevel"};
  // SetStarLevel shows one of these two texts and hides the other.
  Ref<Text> _subHeaderNewUser{"SubHeaderNewUser"};
  Ref<Text> _subHeaderOldUser{"SubHeaderOldUser"};
};

// Hands out the welcome rewards on the star map, and then explains the map.
class StarscapesOnBoardingRewardPresenter final
    : public rewards::UncollectedRewardsPresenter<StarscapesOnBoardingRewardView>,
      public views::IPayloadReceiver<std::vector<std::shared_ptr<rewards::IUncollectedReward>>> {
 public:
  // Must come before Initialize, which reads _areCollected and _items to decide whether the
  // counters are held back.
  void SetPayload(std::vector<std::shared_ptr<rewards::IUncollectedReward>> uncollected) override;
  void Initialize() override;

 private:
  using Packs = std::shared_ptr<const rewards::RewardPacksPayload>;

  // Chooses between the two methods below by _areCollected, then ends in the pack reveal or in the
  // info view.
  Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) override;
  // Asks the helper to collect and returns the packs from its result. The view may be gone when it
  // resumes.
  Task<Packs> CollectFromBackend(Vector3 claimButtonPosition);
  // Sends no collect request. Starts the flights for everything but the packs, and returns null if
  // there are no packs.
  Packs FlyCollected(Vector3 claimButtonPosition);
  // Gives up quietly if the player has moved on to another view in the meantime.
  Task<> ShowInfoAfterFlights();

  audio::IAudioManager& _audio = Inject<audio::IAudioManager>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();

  // The payload as it arrived. The backend route needs these entries, not just their items.
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> _uncollectedRewards;
  // The items of the entries above without the null ones, so positions in the two lists need not
  // match.
  rewards::RewardSeq _items;
  bool _areCollected = false;  // by the backend, but the counters don't show them yet
};

}  // namespace qs::starscapes
