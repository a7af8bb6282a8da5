#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "client/features/collectables/reveal/ui/collectables_card_item_view.h"
#include "client/features/collectables/reveal/ui/reveal_top_bar_view.h"
#include "client/features/collectables/reveal/ui/trade_points_reveal_flow_view.h"
#include "client/gui/widgets/localizable.h"

namespace qs::collectables {

// The table with the face-down cards, one for each box, and what they have brought so far.
class RevealFlowView final : public views::BaseView {
 public:
  static constexpr int MaxCards = 5;

  Event<> CardClicked;

  Ref<GameObject> CardsContainer{"_cardsContainer"};
  TemplateRef<CollectablesCardItemView> CardTemplate{"_cardTemplate"};
  Ref<RevealTopBarView> TopBar{"_topBarView"};
  Ref<widgets::Localizable> CardsRevealCountText{"_cardsRevealCountText"};
  Ref<Animator> FlowAnimator{"_animator"};
  Setting<float> TimeOffsetMultiplier{"_timeOffsetMultiplier", 0.2f};  // so that the cards do not sway in step
  Ref<TradePointsRevealFlowView> TradePoints{"_tradePoints"};

  void FillCardsList(int unopenedBoxes);
  // Turns the card that was tapped first and is still face down. Null takes it off the table. Completes when that is
  // done.
  Task<> RevealNextCard(std::shared_ptr<const ItemStateUpdateWithAsset> card);
  bool AreAllCardsRevealed() const;
  void UpdateCardsCount(int current, int total);
  // The cards leave. Completes when the table is empty.
  Task<> PlayOutAnimation();

 private:
  void OnCardClicked(CollectablesCardItemView& card);

  std::vector<Handle<CollectablesCardItemView>> _cards;
  std::deque<Handle<CollectablesCardItemView>> _tappedCards;  // still face down
};

}  // namespace qs::collectables
