/*
 * Declares the parts of one pack's tile on the trade screen: the offer it stands for, its look,
 * and the button that shows a price or a countdown. SetupView hands over the offer, and
 * SetItemStatus follows whenever the balance, the next trade time or the end of a countdown calls
 * for a new state. Events go the other way: OnTrade carries the offer up to the screen, and
 * TradeAvailableReset asks it to work out the tiles again.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "base/event.h"
#include "base/time.h"
#include "client/features/collectables/trade/ui/collectables_trading_pack_item_view.h"
#include "client/gui/widgets/verbose_timer_format.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::app {
class IServerTimeProvider;
}

namespace qs::collectables {

class BoxTier;

struct CollectablesTradeOffer {
  int Price = 0;  // in trade points
  std::shared_ptr<BoxTier> Pack;
};

// The screen gives Enabled to a pack that can be paid and is on offer, Disabled only to the
// cheapest pack when none can be paid, and Default to the rest.
enum class CollectablesTradeItemViewState { Default, Disabled, Enabled };

// Shows the price, or a countdown to the time from which the player may trade again.
class CollectablesTradeItemButtonView final : public Component {
 public:
  Event<> Pressed;
  Event<> TradeAvailableReset;  // the countdown is over

  Ref<Button> TradeButton{"_button"};
  Ref<GameObject> AmountTextContainer{"_amountTextContainer"};
  Ref<GameObject> CooldownTextContainer{"_cooldownTextContainer"};
  Ref<Text> CooldownText{"_cooldownText"};
  Asset<widgets::VerboseTimerFormat> TimerFormat{"_timerFormat"};

  void SetupView(bool hasEnoughBalance, DateTime nextTradeTime);
  void SetTradeButtonVisibility(bool isVisible) { TradeButton->Owner().SetActive(isVisible); }

 private:
  void OnCreated() override { TradeButton->Clicked += {this, &CollectablesTradeItemButtonView::OnClicked}; }
  void OnUpdate(float) override;
  void OnClicked();
  void Synchronise();
  TimeSpan TimeLeft() const;

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  DateTime _nextTradeTime;
  bool _hasEnoughBalance = false;
  bool _isCountingDown = false;
};

struct CollectablesTradeItemViewStateObjects {
  Setting<CollectablesTradeItemViewState> State{"State"};
  RefList<GameObject> Objects{"Objects"};  // shown in this state only
};

// One pack on the trade screen.
class CollectablesTradeItemView final : public Component {
 public:
  Event<CollectablesTradeOffer> OnTrade;
  // The end of the cooldown can open several packs to choice, so the screen recomputes all tiles
  // with an offer and not just this one.
  Event<> TradeAvailableReset;

  Ref<GameObject> PackContainer{"_tradingPackItemViewContainer"};
  Ref<CollectablesTradeItemButtonView> TradeButton{"_tradeButton"};
  RefList<Text> TradeAmountTexts{"_tradeAmountTexts"};
  RecordList<CollectablesTradeItemViewStateObjects> ItemViewStateObjects{"_itemViewStateObjectsCollection"};
  Ref<ClipPlayer> EnabledAnimation{"_enabledAnimation"};

  void SetupView(CollectablesTradeOffer offer, const CollectablesTradingPackItemViewProvider& packs);
  void SetItemStatus(CollectablesTradeItemViewState state, bool hasEnoughBalance, DateTime nextTradeTime);

 private:
  void OnCreated() override;

  CollectablesTradeOffer _offer;
};

}  // namespace qs::collectables
