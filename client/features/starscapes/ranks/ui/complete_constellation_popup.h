/*
 * Shows a finished constellation with its rewards and a claim button, split into a view that draws
 * and a presenter that decides. The presenter receives the constellation as its payload, keeps it,
 * and takes its services by injection. The view passes a completed constellation on to its loader
 * and reports the claim through an event. Disposal synchronises the rewards as well, so the
 * counters do not depend on the claim button alone.
 */
#pragma once

#include <memory>

#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/starscapes/constellation/starscapes_constellation_view.h"
#include "client/features/starscapes/ranks/ui/starscapes_rank_widget_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"

namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards
namespace qs::seasons {
class IBattlePassesModel;
}
namespace qs::wallet {
class IGemWalletModel;
}

namespace qs::starscapes {

// Forward declarations are enough here, because the presenter below holds these types by
// reference.
class OpenStarscapesSectorCommand;
class ShowStarscapesRankLevelUpPopupCommand;
class ShowTemporalConstellationCommand;
class StarscapesAssetDownloadManager;
class StarscapesCompleteConstellationModel;

// Celebrates a completed constellation.
class CompleteConstellationPopupView final : public views::RootView {
 public:
  Event<> ClaimRewardButtonClicked;  // once

  void Initialize() override;

  // Needs no drawing, unlike ShowCompletedConstellation, so it can be called while the drawing is
  // still on its way.
  void ShowConstellationLoadingState(const Constellation& constellation);
  void ShowCompletedConstellation(const Constellation& constellation,
                                  const std::shared_ptr<StarscapesConstellationConfiguration>& drawing) {
    // The status is fixed to Complete here and is not read from the constellation, so the caller
    // must be sure that it is finished.
    _constellationLoader->ShowConstellation(constellation, drawing, ConstellationItemStatus::Complete);
  }

 private:
  void OnClaimClicked();

  Ref<Button> _claimButton{"_claimButton"};
  Ref<StarscapesConstellationLoader> _constellationLoader{"_constellationLoader"};
  Ref<rewards::RewardsListView> _rewardsListView{"_rewardsListView"};
  TemplateRef<StarscapesRankWidgetView> _rankWidgetTemplate{"_rankWidgetTemplate"};
  Ref<RectTransform> _rankWidgetContainerTransform{"_rankWidgetContainerTransform"};
};

// The backend has paid the rewards with the last planet. The claim lets the counters follow, and leads back to the map.
class CompleteConstellationPopupPresenter final : public views::BasePresenter<CompleteConstellationPopupView>,
                                                  public views::IPayloadReceiver<std::shared_ptr<Constellation>> {
 public:
  // Only stores the pointer and draws nothing, so the order relative to the view's setup does not
  // matter here.
  void SetPayload(std::shared_ptr<Constellation> constellation) override { _constellation = std::move(constellation); }
  void Initialize() override;
  // Runs without asking whether the player has claimed, so SynchroniseRewards must cope with both
  // cases.
  void Dispose() override { SynchroniseRewards(); }

 private:
  Task<> ShowDrawing();
  Task<> Claim();
  void OpenNextView();
  void SynchroniseRewards();

  // These references are bound while the presenter is constructed, before SetPayload or Initialize
  // can run.
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshRewards =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  seasons::IBattlePassesModel& _battlePasses = Inject<seasons::IBattlePassesModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  OpenStarscapesSectorCommand& _openSector = Inject<OpenStarscapesSectorCommand>();
  ShowStarscapesRankLevelUpPopupCommand& _showLevelUp = Inject<ShowStarscapesRankLevelUpPopupCommand>();
  ShowTemporalConstellationCommand& _openConstellation = Inject<ShowTemporalConstellationCommand>();
  StarscapesAssetDownloadManager& _assets = Inject<StarscapesAssetDownloadManager>();
  StarscapesCompleteConstellationModel& _completion = Inject<StarscapesCompleteConstellationModel>();

  // Null until SetPayload has run. Ownership is shared with whoever supplied the payload.
  std::shared_ptr<Constellation> _constellation;
  bool _isRankLevelUp = false;
};

}  // namespace qs::starscapes
