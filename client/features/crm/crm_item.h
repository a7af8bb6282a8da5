#pragma once

#include <memory>

#include "api/crm/forward.h"
#include "base/promise.h"
#include "base/time.h"

namespace qs::crm {

enum class CrmAction { Primary, Secondary };

// The time left of a CRM that has no expiry.
inline constexpr TimeSpan kNeverExpires = TimeSpan::kMax;

// A CRM that was received. It logs what the player does with it.
class ICrmItem {
 public:
  virtual ~ICrmItem() = default;

  virtual std::shared_ptr<api::crm::ICrm> Crm() const = 0;
  virtual std::shared_ptr<api::crm::ICrmDeliveryMethod> DeliveryMethod() const = 0;
  // Zero once the CRM has expired. May be kNeverExpires.
  virtual TimeSpan TimeLeft() const = 0;

  // The primary action fails for a CRM that is already open, so the CRM is logged as shown only once.
  virtual std::shared_ptr<IPromise<>> Shown(CrmAction action) = 0;
  // On a banner or a tile, the primary action changes nothing and the secondary one only logs.
  virtual std::shared_ptr<IPromise<>> Closed(CrmAction action) = 0;
};

}  // namespace qs::crm
