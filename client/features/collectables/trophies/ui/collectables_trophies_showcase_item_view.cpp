/*
 * Fills one page of the showcase with a trophy's picture and status, and plays its entrance and
 * exit. Both animations end with an event of the animator, so the caller can await one before
 * starting the other.
 */
#include "client/features/collectables/trophies/ui/collectables_trophies_showcase_item_view.h"

#include <utility>

#include "base/format.h"
#include "base/text.h"
#include "client/features/collectables/trophies/ui/trophy_item_view.h"
#include "client/features/collectables/trophy_data.h"

namespace qs::collectables {

void CollectablesTrophiesShowcaseItemView::SetupView(std::shared_ptr<TrophyData> trophy, bool isSeasonActive) {
  _trophy = std::move(trophy);
  TrophyItemView::Create(_trophy, *TrophyContainer, _pictures, PrestigeTrophyVariant::Showcase,
                         /*forceShowAchieved=*/false);
  // The season's state matters only for a trophy not yet achieved. An achieved trophy of rarity
  // "gold" gives the key TROPHIES:GOLD_SET_TROPHY_ACHIEVED.
  const char* const status = _trophy->IsAchieved ? "TROPHIES:{0}_SET_TROPHY_ACHIEVED"
                             : isSeasonActive    ? "TROPHIES:{0}_SET_TROPHY_UNACHIEVED_ACTIVE_SEASON"
                                                 : "TROPHIES:{0}_SET_TROPHY_UNACHIEVED_INACTIVE_SEASON";
  StatusText->Translate(Format(status, ToUpper(_trophy->Rarity)));
}

Task<> CollectablesTrophiesShowcaseItemView::PlayShowAnimation(bool isNext) {
  // The page must be active before the trigger is set, since an animator forgets its state while
  // hidden.
  Owner().SetActive(true);
  Animator->SetTrigger(isNext ? "InNext" : "InPrevious");
  return Animator->WaitForEventAsync("InFinish");
}

Task<> CollectablesTrophiesShowcaseItemView::PlayHideAnimation(bool isNext) {
  Animator->SetTrigger(isNext ? "OutPrevious" : "OutNext");
  // The page stays active until this event, because hiding it earlier would cut its exit short.
  co_await Animator->WaitForEventAsync("OutFinish");
  Owner().SetActive(false);
}

}  // namespace qs::collectables
