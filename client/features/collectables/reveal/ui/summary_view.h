#pragma once

#include <memory>
#include <vector>

#include "client/features/collectables/cards/trade_points_summary_view.h"
#include "client/features/collectables/reveal/ui/base_jackpot_card_reveal_view.h"
#include "client/features/collectables/reveal/ui/revealed_item_view.h"
#include "client/gui/widgets/localizable.h"

namespace qs::collectables {

class CollectablesCardSummaryView final : public RevealedItemView {
 public:
  Setting<float> AnimationTime{"_animationTime", 0.8f};

  // Completes when the card is fully shown.
  Task<> PlayFadeInAnimation();

 private:
  std::string Describe(int collectedPoints, int requiredPoints) const override;
};

// Everything that the player has won: cards, letters and trade points, which appear one after another.
class SummaryView final : public BaseJackpotCardRevealView<CollectablesCardSummaryView> {
 public:
  Ref<TradePointsSummaryView> TradePoints{"_tradePoints"};
  Ref<GameObject> UpgradeTextContainer{"_upgradeTextContainer"};    // if one card can reach its next level
  Ref<GameObject> UpgradesTextContainer{"_upgradesTextContainer"};  // if several can
  Ref<widgets::Localizable> ClaimButtonText{"_claimButtonText"};

  void SetItems(std::vector<std::shared_ptr<const ItemStateUpdateWithAsset>> cards);
  // Completes when everything is shown.
  Task<> ShowCascade();

 private:
  void OnCreated() override;
  void ShowUpgrades();
};

}  // namespace qs::collectables
