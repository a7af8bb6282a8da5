/*
 * Keeps the card and letter views of a reveal list in step with the objects created from two
 * templates. Derived views feed it one update at a time, and Clean empties it for another round.
 */
#pragma once

#include <algorithm>
#include <vector>

#include "client/features/collectables/reveal/ui/collectables_jackpot_card_top_bar_view.h"
#include "client/features/collectables/revealed_card.h"

namespace qs::collectables {

// A list of what the player has won: one view for each card, however often he has won it, and one for each letter.
template <class TCardView>
class BaseJackpotCardRevealView : public Component {
 public:
  Ref<GameObject> CardsContainer{"_cardsContainer"};
  TemplateRef<TCardView> CardTemplate{"_cardTemplate"};
  Ref<GameObject> JackpotCardsContainer{"_jackpotCardsContainer"};
  TemplateRef<CollectablesJackpotCardTopBarView> JackpotCardTemplate{"_jackpotCardTemplate"};

  // The objects are destroyed first, because the handles that lead to them are gone once the lists
  // are cleared.
  void Clean() {
    for (const auto& each : CardViews) Destroy(each->Owner());
    for (const auto& each : JackpotCardViews) Destroy(each->Owner());
    CardViews.clear();
    JackpotCardViews.clear();
  }

 protected:
  // A card that is already listed gets its points added to the view it has: 5 points and later 3
  // for the same ItemId make one view, not two. The list keeps the order of first wins.
  void AddCard(const ItemStateUpdateWithAsset& card) {
    const auto shown = std::ranges::find(CardViews, card.ItemId, [](const auto& each) { return each->ItemId(); });
    if (shown != CardViews.end()) return (*shown)->AddPoints(card.AddedPoints);
    TCardView& view = CardTemplate.Create(CardsContainer.Get());
    view.Show();
    view.SetItem(card);
    CardViews.push_back(&view);
  }
  // Letters are not merged, so the same index twice gives two views.
  CollectablesJackpotCardTopBarView& AddLetter(const ItemStateUpdateWithAsset& card) {
    auto& view = JackpotCardTemplate.Create(JackpotCardsContainer.Get());
    view.Show();
    view.SetView(card.JackpotCardIndex);
    JackpotCardViews.push_back(&view);
    return view;
  }

  std::vector<Handle<TCardView>> CardViews;
  std::vector<Handle<CollectablesJackpotCardTopBarView>> JackpotCardViews;
};

}  // namespace qs::collectables
