/*
 * Shows hammer packs in the slots of the shop template and reports which one the player buys. A
 * click raises BuyButtonPressed and then hides the popup.
 */
#include "client/features/minigames/whack_a_mole/ui/hammer_shop_view.h"

#include "base/format.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {

void HammerShopView::OnCreated() {
  CloseButton->Clicked += {this, [this] { Hide(); }};
}

void HammerShopView::Show(const std::vector<ShopProduct>& packs) {
  for (std::size_t i = 0; i < Packs.size(); ++i) {
    const Pack& shown = Packs[i];
    // With 3 slots and 2 packs the third slot is hidden; with more packs than slots the surplus is
    // left out.
    shown.BuyButton->Owner().SetActive(i < packs.size());
    if (i >= packs.size()) continue;
    shown.Quantity->SetText(Format("X{0}", packs[i].Quantity));
    shown.Price->SetText("$" + packs[i].Price + " USD");
    // The id is copied because the list belongs to the caller and may be gone by the click.
    shown.BuyButton->Clicked += {this, [this, productId = packs[i].ProductId] {
                                   // Stops a further tap during the hiding animation from ordering
                                   // again.
                                   if (IsHiding()) return;
                                   BuyButtonPressed(productId);
                                   Hide();
                                 }};
  }
}

}  // namespace qs::whack_a_mole
