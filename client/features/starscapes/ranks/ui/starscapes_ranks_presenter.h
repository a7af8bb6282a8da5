/*
 * Declares the two presenters behind the list of ranks: one fills the whole screen and loads the
 * badges, the other serves a single row and claims its rewards. They don't call each other. A
 * claim reaches the rest of the screen through the events of its row, to which the list's view
 * listens.
 */
#pragma once

#include <memory>

#include "base/task.h"
#include "client/features/starscapes/ranks/ui/starscapes_ranks_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::seasons {
class IBattlePassesModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::starscapes {

class StarscapesAssetDownloadManager;
class StarscapesHomeModel;

class StarscapesRanksPresenter final : public views::BaseClosablePresenter<StarscapesRanksView> {
 public:
  void Initialize() override;

 protected:
  void CloseView() override;
  void OnBackButtonPressed() override;

 private:
  // Started once for each level, so that a slow download holds up no other badge.
  Task<> ShowBadge(std::shared_ptr<seasons::BattlePassLevel> level);

  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  seasons::IBattlePassesModel& _battlePasses = Inject<seasons::IBattlePassesModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  StarscapesAssetDownloadManager& _assets = Inject<StarscapesAssetDownloadManager>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();

  // Shared by the ShowBadge coroutines of this screen and never reset.
  bool _hasBadgeFailed = false;
};

// Claims the rewards of one rank.
class StarscapesRankPresenter final : public views::BasePresenter<StarscapesRankView> {
 public:
  void Initialize() override {
    View().ClaimButtonClicked += {this, [this] { Spawn(Claim()); }};
  }

 private:
  // The list turns the claim buttons off on the same click that starts this, so no second claim
  // begins meanwhile.
  Task<> Claim();

  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::starscapes
