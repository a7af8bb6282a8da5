#pragma once

#include <string>

#include "client/features/minigames/whack_a_mole/ui/event_popup.h"
#include "engine/ui/text.h"

namespace qs::whack_a_mole {

// The player has hit the mole that takes a stage from him. He can buy the stage back.
class StageBackPopupView final : public EventPopup {
 public:
  Ref<Text> PriceText{"_priceText"};  // its text is the pattern for the price
  Ref<Button> GiveUpButton{"_buttonGiveUp"};
  Ref<Button> StopMoleButton{"_buttonStopMole"};

  // Without a price, the catalog lacks the product, and the player can only give up.
  void Show(const std::string& price);
  // The answer, when the popup is hidden.
  bool ShouldBuy() const { return _shouldBuy; }

 private:
  void OnCreated() override;

  bool _shouldBuy = false;
};

}  // namespace qs::whack_a_mole
