#pragma once

#include "client/features/collectables/cards/collectables_jackpot_leaderboard_item_view.h"
#include "client/features/collectables/collectables_jackpot_leaderboard.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class ICollectablesModel;
class ICollectablesSeasonEndModel;
class ICollectablesSeasonalAssetsDownloadManager;

// Lists the winners of the jackpot set. It is part of the season's own panel.
class CollectablesSeasonEndJackpotLeaderboardView final : public Component {
 public:
  TemplateRef<CollectablesJackpotLeaderboardItemView> ItemTemplate{"_leaderboardItemTemplate"};
  Ref<GameObject> ItemsParent{"_leaderboardItemsParent"};

  void SetupView(const CollectablesJackpotLeaderboard& leaderboard);
};

class CollectablesSeasonEndedPopupView final : public views::BaseClosableView {
 public:
  Ref<GameObject> SeasonSpecificDetailContainer{"_seasonSpecificDetailContainer"};

  // Does nothing if there is a panel already.
  void ShowSeasonEndDetail(const GameObject& panel, const CollectablesJackpotLeaderboard& leaderboard);
};

// Tells the player that the season is over, with a panel from the season's bundle. Closing it leaves the cards.
class CollectablesSeasonEndedPopupPresenter final
    : public views::BaseClosablePresenter<CollectablesSeasonEndedPopupView> {
 public:
  static constexpr const char* DetailAssetName = "CollectablesSeasonEndDetail";
  static constexpr const char* DetailAssetWithLeaderboardName = "CollectablesSeasonJackpotsDetail";

  void Initialize() override;
  void Dispose() override;

 private:
  void ShowDetail();
  void OnCloseClicked();

  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesSeasonEndModel& _seasonEnd = Inject<ICollectablesSeasonEndModel>();
  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

}  // namespace qs::collectables
