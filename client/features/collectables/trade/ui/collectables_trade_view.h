#pragma once

#include <cstdint>
#include <vector>

#include "client/features/collectables/trade/ui/collectables_segmented_progress_view.h"
#include "client/features/collectables/trade/ui/collectables_trade_item_view.h"
#include "client/gui/views/closable_view.h"

namespace qs::collectables {

class CollectablesTradeView final : public views::BaseClosableView {
 public:
  Event<CollectablesTradeOffer> OnTrade;
  Event<> InfoButtonClicked;

  Ref<Text> TradePointsText{"_tradePointsText"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<GameObject> InfoPanel{"_infoPanel"};
  Asset<CollectablesTradingPackItemViewProvider> PackViews{"_tradingPackItemViewProvider"};
  RefList<CollectablesTradeItemView> TradeItemViews{"_tradeItemViews"};  // the cheapest first
  Ref<CollectablesSegmentedProgressView> SegmentedProgress{"_segmentedProgressView"};
  Ref<GameObject> OverlaySpinnerPanel{"_overlaySpinnerPanel"};

  void Initialize() override;

  // The cheapest offer comes first. Those for which the template has no place are left out.
  void SetupView(std::vector<CollectablesTradeOffer> offers);
  // Lets the player choose among all packs that he can pay, or offers only the best one.
  void SynchroniseView(std::int64_t tradePoints, DateTime nextTradeTime, bool canChoose);
  void HideInfoPanel() { InfoPanel->SetActive(false); }

 private:
  void OnTradeClicked(const CollectablesTradeOffer& offer);
  void SynchroniseTradeItemViews();
  std::vector<float> SegmentProgress() const;

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  std::vector<CollectablesTradeOffer> _offers;
  std::int64_t _tradePoints = 0;
  DateTime _nextTradeTime;
  bool _canChoose = false;
};

}  // namespace qs::collectables
