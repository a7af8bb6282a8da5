/*
 * Declares the view of the collectables home with its scene references, its events and the routine
 * that plays progress. It makes no decisions about what comes next: it raises events, and the
 * presenter answers by calling its methods. Only one synchronisation is tracked at a time, through
 * a single handle, so callers check IsSynchronisingView before they start another.
 */
#pragma once

#include "client/features/collectables/home/ui/collectables_home_album_view.h"
#include "client/features/collectables/home/ui/collectables_home_wildcards_view.h"
#include "client/features/collectables/home/ui/collectables_seasonal_decorations_view.h"
#include "client/features/collectables/overdrive/lab_overdrive_collectables_subview.h"
#include "client/gui/views/closable_view.h"
#include "engine/ui/image.h"

namespace qs::collectables {

struct CollectablesHomeViewConfiguration;

// The album, and the ways to everything else about the cards.
class CollectablesHomeView final : public views::BaseClosableView {
 public:
  Event<> TradeButtonClicked;
  Event<> TrophiesButtonClicked;
  Event<> InfoButtonClicked;
  // Raised at the end of each synchronisation, also a skipped one, when IsSynchronisingView is
  // already false.
  Event<> SynchroniseViewCompleteReported;

  Ref<GameObject> MainLoadingSpinnerPanel{"_mainLoadingSpinnerPanel"};
  Ref<GameObject> MiniLoadingSpinnerPanel{"_miniLoadingSpinnerPanel"};
  Ref<GameObject> HomePanel{"_homePanel"};
  Ref<GameObject> InfoPanel{"_infoPanel"};
  Ref<GameObject> RewardGroup{"_rewardGroup"};
  RefList<GameObject> ActivateWhenUpdatingElements{"_activateWhenUpdatingElements"};
  // The counterpart of the list above: SetUpdatingElements hides these whenever it shows those,
  // and the other way round.
  RefList<GameObject> DeactivateWhenUpdatingElements{"_deactivateWhenUpdatingElements"};
  Ref<Button> TradeButton{"_tradeButton"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<Button> SkipButton{"_skipButton"};
  RefList<Button> TrophiesButtons{"_trophiesButtons"};
  Ref<CollectablesHomeAlbumView> AlbumView{"_albumView"};
  Ref<CollectablesSeasonalDecorationsView> SeasonalDecorationsView{"_seasonalDecorationsView"};
  Ref<CollectablesHomeWildcardsView> WildcardsView{"_wildcardsView"};
  Ref<Text> TradePointsText{"_tradePointsText"};
  Ref<GameObject> TrophiesNotificationBadge{"_trophiesNotificationBadge"};
  Ref<LabOverdriveCollectablesSubview> LabOverdriveView{"_labOverdriveCollectablesSubview"};
  // In seconds.
  Setting<float> ShowLevelUpgradeRewardsDelayPerItemUpgraded{"_showLevelUpgradeRewardsDelayPerItemUpgraded"};
  // Added once to the pause after a synchronisation, however many cards have changed, so it is the
  // whole pause when there are none.
  Setting<float> ShowLevelUpgradeRewardsAdditiveDelay{"_showLevelUpgradeRewardsAdditiveDelay"};
  RefList<Image> BackgroundScreens{"_backgroundScreens"};
  RefList<Image> JackpotLetters{"_jackpotLetters"};

  void Initialize() override;

  void SetLoading(bool isLoading);
  // While the backend raises the cards' levels.
  void SetUpgrading(bool isUpgrading) { MiniLoadingSpinnerPanel->SetActive(isUpgrading); }
  // Can be called again whenever the album has changed. It leaves the updating elements alone
  // while an upgrade is pending.
  void SetupView(const CollectablesHomeViewConfiguration& configuration);

  // Brings the album up to date, so that the player sees what has changed. He can skip that.
  void StartSynchronisingView();
  // True until SynchroniseViewCompleteReported is raised.
  bool IsSynchronisingView() const;

 private:
  void SetUpdatingElements(bool isUpdating);
  Routine SynchroniseView();
  void ShowSeason();

  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  // Set by StartSynchronisingView and cleared by the routine itself just before it reports its
  // end.
  RoutineHandle _synchronisation;
};

}  // namespace qs::collectables
