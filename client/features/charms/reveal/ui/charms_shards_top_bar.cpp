/*
 * Handles the two buttons of the shards top bar, choosing the way into the shop by the stage that
 * the owning screen has set on the view.
 */
#include "client/features/charms/reveal/ui/charms_shards_top_bar.h"

#include "client/features/charms/parts/show_charms_view_commands.h"

namespace qs::charms {

void CharmsShardsTopBarPresenter::OnShardsBuyClicked() {
  if (View().ShardsViewStage == ShardsViewStages::SUMMON_SUMMARY) {
    _shop.OpenFromCharmsSummary();
  } else {
    _shop.OpenFromCharms(false);
  }
}

void CharmsShardsTopBarPresenter::OnInfoButtonClicked() { _showDropRates.Execute(); }

}  // namespace qs::charms
