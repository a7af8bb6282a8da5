/*
 * Declares the presenter of the popup for a newly reached tier. The tier arrives as a payload,
 * Initialize fills the view from it, and CloseView applies the effects that are held back until
 * the player has seen it.
 */
#pragma once

#include <memory>

#include "client/features/zarnel/tiers/ui/tier_upgrade_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::bonuses {
class IZarnelBonusModel;
}
namespace qs::collectables {
class ICollectablesWildCardsRewardsModel;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::rewards {
class ITierRewardsModel;
}
namespace qs::seasons {
class ILeaderboardModel;
class ISeasonAssetsDownloadManager;
}  // namespace qs::seasons

namespace qs::zarnel {

class IExtraTiersV2Model;

// Gives the player what the new tier brings. The other screens show the new tier once the popup is closed.
class TierUpgradePresenter final : public views::BaseClosablePresenter<TierUpgradeView>,
                                   public views::IPayloadReceiver<std::shared_ptr<rewards::RewardTier>> {
 public:
  // Has to be called before Initialize, which dereferences the tier without a check. The presenter
  // shares ownership, so the tier lives at least as long as the popup needs it.
  void SetPayload(std::shared_ptr<rewards::RewardTier> tier) override { _tier = std::move(tier); }
  void Initialize() override;

 protected:
  void CloseView() override;

 private:
  void AddWildcards();

  std::shared_ptr<rewards::RewardTier> _tier;
  // Set by the first CloseView and not reset, so one presenter serves one showing of the popup.
  bool _isSeen = false;

  rewards::ITierRewardsModel& _tierRewards = Inject<rewards::ITierRewardsModel>();
  bonuses::IZarnelBonusModel& _bonus = Inject<bonuses::IZarnelBonusModel>();
  seasons::ISeasonAssetsDownloadManager& _seasonAssets = Inject<seasons::ISeasonAssetsDownloadManager>();
  seasons::ILeaderboardModel& _leaderboard = Inject<seasons::ILeaderboardModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  collectables::ICollectablesWildCardsRewardsModel& _wildcards =
      Inject<collectables::ICollectablesWildCardsRewardsModel>();
  IExtraTiersV2Model& _extraTiers = Inject<IExtraTiersV2Model>();
};

}  // namespace qs::zarnel
