/*
 * Connects the season header view with the hub, tier and season models. Nothing is drawn or
 * subscribed unless Initialize finds the hub enabled, and from then on the player's tier drives
 * the updates.
 */
#pragma once

#include "client/features/missions/hub/ui/mission_hub_season_header_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::monitoring {
class INewRelicEvents;
}
namespace qs::rewards {
class ITierRewardsModel;
}
namespace qs::seasons {
class ISeasonAssetsDownloadManager;
}

namespace qs::missions {

class IMissionsHubModel;

class MissionHubSeasonHeaderPresenter final : public views::BasePresenter<MissionHubSeasonHeaderView> {
 public:
  void Initialize() override;

 private:
  // Serves as the handler for tier changes as well as for the first drawing, and accepts a null
  // tier.
  void Configure(std::shared_ptr<rewards::RewardTier> currentTier);
  void ConfigureTiers(const std::shared_ptr<rewards::RewardTier>& currentTier);
  void ConfigureLogo();

  IMissionsHubModel& _missionsHubModel = Inject<IMissionsHubModel>();
  seasons::ISeasonAssetsDownloadManager& _seasonAssets = Inject<seasons::ISeasonAssetsDownloadManager>();
  rewards::ITierRewardsModel& _tierRewardsModel = Inject<rewards::ITierRewardsModel>();
  monitoring::INewRelicEvents& _monitoring = Inject<monitoring::INewRelicEvents>();
};

}  // namespace qs::missions
