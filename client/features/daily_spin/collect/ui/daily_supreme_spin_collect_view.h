#pragma once

#include <cstdint>

#include "client/features/daily_spin/respin/daily_respin_confirmation_subview.h"
#include "client/gui/views/root_view.h"

namespace qs::daily_spin {

// Shows the coins that a spin has won.
class DailySupremeSpinCollectView final : public views::RootView {
 public:
  // The button's world position, whether the supreme wheel was spun, and whether the player tapped the collect button.
  // The coins are also collected when a respin was bought here.
  Event<Vector3, bool, bool> CollectButtonPressed;

  Ref<Button> CollectButton{"_collectButton"};
  Ref<Text> Amount{"_amountText"};
  Ref<Text> SupremeAmount{"_supremeAmountText"};
  Ref<Text> MultiplierAmount{"_multiplierAmountText"};
  Ref<Text> TotalAmount{"_totalAmountText"};
  Ref<GameObject> DailySpinRewards{"_dailySpinRewardsContainer"};
  Ref<GameObject> SupremeSpinRewards{"_supremeSpinRewardsContainer"};
  Ref<DailyRespinConfirmationSubview> Respin{"_dailyRespinConfirmationSubview"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};

  void Initialize() override;

  void Configure(bool isSupremeSpin, std::int64_t amount, std::int64_t multiplier);

 private:
  void OnCollectClicked() { Collect(true); }
  void OnRespinConfirmed() { Collect(false); }
  void Collect(bool isClaimButton);
  void OnLoadingUpdated(bool isLoading);

  bool _isSupremeSpin = false;
  bool _isCollecting = false;
};

}  // namespace qs::daily_spin
