/*
 * Builds the data for a reward animation from a view, an item and a target; the view type needs
 * the members FlyFrom and FlyTo.
 */
#pragma once

#include "api/crm/records.h"
#include "client/features/inbox/crm_inbox_item.h"
#include "client/features/inbox/crm_reaction_provider.h"

namespace qs::inbox {

// For a view that knows between which places rewards fly.
template <class TView>
CrmReactionPayload PayloadOf(const TView& view, const ICrmInboxItem& item,
                             const std::shared_ptr<api::crm::ICrmTarget>& target) {
  // Null for a target that is not a display ad, and for a null target, which leaves PlacementName
  // empty.
  const auto ad = std::dynamic_pointer_cast<api::crm::ICrmDisplayAdTarget>(target);
  return {.ButtonPosition = view.FlyFrom->Position(),
          .DestinationTransform = view.FlyTo,
          .CrmOfferId = item.OfferId(),
          .PlacementName = ad ? ad->PlacementName : ""};
}

}  // namespace qs::inbox
