#pragma once

#include "base/format.h"
#include "client/features/collectables/reveal/ui/base_jackpot_card_reveal_view.h"
#include "client/features/collectables/reveal/ui/revealed_item_view.h"

namespace qs::collectables {

class CollectablesCardTopBarView final : public RevealedItemView {
  std::string Describe(int collectedPoints, int) const override { return Format("{0}", collectedPoints); }
};

// The strip of what the cards on the table have brought so far.
class RevealTopBarView final : public BaseJackpotCardRevealView<CollectablesCardTopBarView> {
 public:
  void HandleRevealed(const ItemStateUpdateWithAsset& card) {
    if (card.CollectablesCardType != CollectablesCardType::Jackpot) return AddCard(card);
    Spawn(AddLetter(card).PlayAnimation());
  }
};

}  // namespace qs::collectables
