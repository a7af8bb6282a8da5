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

  // Both fail if the item's state does not allow the action, so a CRM that is already open is not logged twice.
  virtual std::shared_ptr<IPromise<>> Shown(CrmAction action) = 0;
  virtual std::shared_ptr<IPromise<>> Closed(CrmAction action) = 0;
};

}  // namespace qs::crm
