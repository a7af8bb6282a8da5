/*
 * Declares the presenter that stands between the popup's view and the models that finish a set and
 * keep its rewards. SetPayload has to bring the set before the popup has opened, because the later
 * steps use _set without a null check. The unclaimed rewards and the handles that hide them from
 * the counters are kept side by side, and both are given up by the claim or by Dispose.
 */
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "base/task.h"
#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/sets/ui/collectables_set_complete_popup_view.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
class RewardPacksPayload;
}  // namespace qs::rewards

namespace qs::collectables {

class CollectablesPrestigeFacade;
class ICollectablesAlbumCardsModel;
class ICollectablesAlbumUpgradeModel;
class ICollectablesModel;
class ICollectablesShowWalletCollectionCommand;
class ICollectablesTrophiesModel;

// Celebrates the current set once the player has all its cards. Meanwhile the backend pays the rewards and moves the
// player on to the next set. He can claim the rewards when it has answered.
class CollectablesSetCompletePopupPresenter final
    : public CollectablesSubStatePresenter<CollectablesSetCompletePopupView>,
      public views::IPayloadReceiver<std::shared_ptr<Set>> {
 public:
  // Shares ownership, so the set outlives a refresh that drops it from the album.
  void SetPayload(std::shared_ptr<Set> set) override { _set = std::move(set); }
  void Initialize() override;
  void Dispose() override;

 private:
  using WonRewards = std::vector<std::shared_ptr<api::shared::IUncollectedReward>>;

  void OnTransitionInFinished() override;
  Task<> MoveOn();
  Task<WonRewards> FinishSet();
  Task<> PlayPrestigeSetAgain();
  void SetupView();

  void OnClaimed(Vector3 buttonPosition);
  // Takes won by value: the coroutine runs on after its caller has returned, when a reference
  // could dangle.
  Task<> Collect(WonRewards won, Vector3 buttonPosition);
  void RecordTrophy(const std::vector<std::shared_ptr<TrophyData>>& trophies);
  void CountBoxesIn(const WonRewards& won);
  void CollectWithoutAnimation(const WonRewards& won);

  std::shared_ptr<Set> _set;
  // Stays None until Initialize has read it.
  CollectablesAlbumSetType _setType = CollectablesAlbumSetType::None;
  // An empty vector is not the same as no value: the backend has answered without naming rewards,
  // and the button must still record the trophy and close the popup.
  std::optional<WonRewards> _unclaimed;          // empty until the backend has paid them
  // Nothing is read from these handles. Their lifetime is what counts, and clearing the vector
  // ends the hold.
  std::vector<std::shared_ptr<void>> _withheld;  // the counters leave out what is unclaimed
  // Written by SetupView and read by RecordTrophy, so the view has to be set up before a claim.
  bool _isPrestigeReplay = false;

  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  ICollectablesAlbumCardsModel& _cards = Inject<ICollectablesAlbumCardsModel>();
  ICollectablesTrophiesModel& _trophies = Inject<ICollectablesTrophiesModel>();
  ICollectablesViewAssetsManager& _trophyPictures = Inject<ICollectablesViewAssetsManager>();
  CollectablesPrestigeFacade& _prestige = Inject<CollectablesPrestigeFacade>();
  ICollectablesShowWalletCollectionCommand& _walletCollection = Inject<ICollectablesShowWalletCollectionCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
};

}  // namespace qs::collectables
