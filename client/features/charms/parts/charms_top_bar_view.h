/*
 * Holds the widgets of the shards bar without any logic; CharmsTopBarPresenter listens to the
 * buttons and drives the counters.
 */
#pragma once

#include <cstdint>

#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/incremental_currency_component.h"
#include "engine/ui/button.h"

namespace qs::charms {

// The player's shards, with ways to get more.
class CharmsTopBarView : public views::SubView {
 public:
  // Gets its first amount through InitializeWithFormat, and later ones through IncrementTo.
  Ref<widgets::IncrementalCurrencyComponent> NormalShardsAmount{"_normalShardsAmount"};
  Ref<widgets::IncrementalCurrencyComponent> SpecialShardsAmount{"_specialShardsAmount"};
  Ref<Button> BuyNormalShardsButton{"_buyNormalShardsButton"};
  Ref<Button> BuySpecialShardsButton{"_buySpecialShardsButton"};
  Ref<Button> InfoButton{"_infoButton"};
};

}  // namespace qs::charms
