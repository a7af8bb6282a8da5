#pragma once

#include <cstdint>

#include "client/features/topbar/single_currency_topbar_view.h"
#include "client/gui/views/closable_view.h"
#include "engine/ui/text.h"

namespace qs::wallet {

// Gives the player some diamonds, which fly to the counter.
class DiamondTradeTutorialIntroView final : public views::RootView {
 public:
  Event<Vector3> CollectButtonPressed;  // the button's world position

  Ref<topbar::DiamondsTopbarView> DiamondsCounter{"_diamondsTopbar"};
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<Text> QuantityText{"_quantityText"};  // in the template, a pattern for the amount: "+{0}"

  // Call it once.
  void ConfigureView(std::int64_t quantity);
};

// Explains what diamonds are for.
class DiamondTradeTutorialInfoView final : public views::BaseClosableView {};

}  // namespace qs::wallet
