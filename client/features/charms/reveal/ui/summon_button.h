/*
 * Binds widgets to one trade offer. The click handler is attached on creation and reads the stored
 * id at each click, so a repeated Initialize needs no new subscription.
 */
#pragma once

#include <memory>
#include <optional>

#include "client/features/charms/trade/trade_action_data.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::charms {

// Offers one summon.
class SummonButton final : public Component {
 public:
  // Translation key; Initialize passes the offer's display amount as its argument.
  static constexpr const char* SummonLabel = "CHARMS:VIEW_SHARDS_SUMMON_LABEL";

  Ref<widgets::Localizable> Label{"_label"};
  Ref<Text> Cost{"_cost"};
  Ref<Image> Icon{"_icon"};
  Ref<Button> Control{"_button"};
  Ref<GameObject> NotificationBadge{"_notificationBadge"};

  Event<int> ButtonClicked;  // carries the trade action's id

  void Initialize(const DisplayTradeActionData& offer, std::shared_ptr<const Sprite> icon);
  // Empty until Initialize has run.
  std::optional<int> TradeActionId() const { return _tradeActionId; }

 private:
  void OnCreated() override { Control->Clicked += {this, &SummonButton::OnClicked}; }
  void OnClicked();

  std::optional<int> _tradeActionId;
};

}  // namespace qs::charms
