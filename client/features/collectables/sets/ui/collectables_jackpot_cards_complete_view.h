/*
 * Declares the view for a complete jackpot set, which leaves the claim itself to its presenter and
 * reports just the click.
 */
#pragma once

#include "base/container.h"
#include "client/features/rewards/item_views/currency_reward_view.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;
class SpecialReward;

// Congratulates the player on the complete jackpot set.
class CollectablesJackpotCardsCompleteView final : public views::RootView {
 public:
  Event<Vector3> ClaimButtonClicked;  // the button's world position

  Ref<widgets::Localizable> Description{"_descriptionText"};
  Ref<rewards::CurrencyRewardView> Reward{"_currencyRewardView"};
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<GameObject> TopBar{"_topBar"};
  RefList<Image> JackpotLetters{"_jackpotLetters"};

  void Initialize() override;

  // Starts the waiting phase, so call it before EnableClaimAcknowledgement.
  void SetupView(const SpecialReward& reward);
  // Ends the waiting phase: swaps the loading panel for the button once the claim has succeeded.
  void EnableClaimAcknowledgement();
  // Initialize hides the bar; the presenter shows it for the flying coins and hides it again on
  // closing.
  void ToggleTopBar(bool isActive) { TopBar->SetActive(isActive); }

 private:
  void OnClaimClicked();

  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
};

}  // namespace qs::collectables
