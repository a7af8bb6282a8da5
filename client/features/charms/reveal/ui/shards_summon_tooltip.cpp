/*
 * Attaches the tooltip to a given button, selects its buy button, and hides it when that selection
 * is lost or the timer runs out, whichever comes first.
 */
#include "client/features/charms/reveal/ui/shards_summon_tooltip.h"

#include "engine/engine.h"
#include "engine/scene/game_object.h"

namespace qs::charms {

void ShardsSummonTooltip::OnCreated() {
  _selection = &BuyButton->Owner().GetOrAdd<widgets::SelectableObject>();
  _selection->Deselected += {this, &ShardsSummonTooltip::Hide};
}

void ShardsSummonTooltip::Show(GameObject& button) {
  Owner().SetParent(&button, Placement::Local);
  Owner().SetActive(true);
  _selection->SetAsSelected();
  // Without this, the timer of an earlier showing would cut the new one short.
  _hiding.Cancel();
  _hiding = Engine::Current().Get<Timers>().After(TooltipShowingDuration, {this, &ShardsSummonTooltip::Hide});
}

void ShardsSummonTooltip::Hide() {
  _hiding.Cancel();
  Owner().SetActive(false);
}

}  // namespace qs::charms
