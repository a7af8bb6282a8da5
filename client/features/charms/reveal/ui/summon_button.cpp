/*
 * Copies one trade offer into the widgets and reports a click as that offer's id.
 */
#include "client/features/charms/reveal/ui/summon_button.h"

#include <string>
#include <utility>

#include "engine/scene/game_object.h"

namespace qs::charms {

void SummonButton::Initialize(const DisplayTradeActionData& offer, std::shared_ptr<const Sprite> icon) {
  _tradeActionId = offer.TradeActionData.Id;
  Icon->SetSprite(std::move(icon));
  NotificationBadge->SetActive(offer.CanBePerformed);
  Label->Translate(SummonLabel, {offer.TradeActionData.DisplayAmount});
  Cost->SetText(std::to_string(offer.TradeActionData.Cost));
}

void SummonButton::OnClicked() {
  // Before Initialize has run there is no id, and the click raises nothing.
  if (_tradeActionId) ButtonClicked(*_tradeActionId);
}

}  // namespace qs::charms
