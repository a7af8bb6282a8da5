#pragma once

#include <memory>
#include <string>

#include "api/crm/forward.h"
#include "base/event.h"
#include "base/task.h"
#include "engine/math.h"
#include "engine/scene/handle.h"

namespace qs {
class RectTransform;
}
namespace qs::crm {
struct CrmStoreProduct;
}

namespace qs::inbox {

struct CrmReactionPayload {
  std::shared_ptr<const crm::CrmStoreProduct> StoreProduct;  // that the player chose from a catalog
  Vector3 ButtonPosition;                                    // where flying rewards start
  Handle<RectTransform> DestinationTransform;                // where diamonds fly to
  std::string CrmOfferId;
  std::string PlacementName;  // of a rewarded ad
};

// Does what a target promises, once the backend has accepted a click in the inbox: flies the coins, opens the orbs,
// starts the purchase and so on. Each user gets its own instance.
class ICrmReactionProvider {
 public:
  virtual ~ICrmReactionProvider() = default;

  Event<> RedirectPerformed;  // the player was led to another place

  // Completes when the next reaction may begin.
  virtual Task<> ReactToClickResponse(std::shared_ptr<api::crm::ICrmTarget> target, CrmReactionPayload payload) = 0;
};

}  // namespace qs::inbox
