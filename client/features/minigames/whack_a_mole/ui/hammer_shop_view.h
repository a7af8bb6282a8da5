#pragma once

#include <vector>

#include "client/features/minigames/whack_a_mole/records.h"
#include "client/features/minigames/whack_a_mole/ui/event_popup.h"
#include "engine/ui/text.h"

namespace qs::whack_a_mole {

class HammerShopView final : public EventPopup {
 public:
  struct Pack {
    Ref<Button> BuyButton{"Button"};
    Ref<Text> Price{"Price"};
    Ref<Text> Quantity{"Quantity"};
  };

  Event<std::string> BuyButtonPressed;  // carries the product id

  Ref<Button> CloseButton{"_closeButton"};
  RecordList<Pack> Packs{"_shopLabels"};

  // Shows as many packs as the template has room for, and hides what it has no pack for.
  void Show(const std::vector<ShopProduct>& packs);

 private:
  void OnCreated() override;
};

}  // namespace qs::whack_a_mole
