#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/crm/forward.h"
#include "base/ordered_map.h"
#include "base/promise.h"
#include "base/time.h"

namespace qs::crm {

enum class CrmAction { Primary, Secondary };

// The time left of a CRM that has no expiry.
inline constexpr TimeSpan kNeverExpires = TimeSpan::kMax;

// The downloaded images of a CRM, as files.
using CrmAssets = std::vector<std::vector<std::uint8_t>>;

// What the player entered in the popup of a CRM, by name: {"phone", "12 34 56"}.
using CrmClickData = OrderedMap<std::string, std::string>;

// A CRM that was received. It logs what the player does with it.
class ICrmItem {
 public:
  virtual ~ICrmItem() = default;

  virtual std::shared_ptr<api::crm::ICrm> Crm() const = 0;
  virtual std::shared_ptr<api::crm::ICrmDeliveryMethod> DeliveryMethod() const = 0;
  // Null until they are downloaded.
  virtual std::shared_ptr<const CrmAssets> Assets() const = 0;
  // Zero once the CRM has expired. May be kNeverExpires.
  virtual TimeSpan TimeLeft() const = 0;
  virtual bool IsShown() const = 0;

  // Each of these succeeds once the backend has logged the action.

  // The primary action fails for a CRM that is already open, so the CRM is logged as shown only once.
  virtual std::shared_ptr<IPromise<>> Shown(CrmAction action) = 0;
  // A click closes a popup. A banner or a tile stays; there, the secondary action only logs.
  virtual std::shared_ptr<IPromise<>> Clicked(CrmClickData data, CrmAction action) = 0;
  // On a banner or a tile, the primary action changes nothing and the secondary one only logs.
  virtual std::shared_ptr<IPromise<>> Closed(CrmAction action) = 0;

  std::shared_ptr<api::crm::ICrmTarget> Target() const;  // may be null
  const std::string& OfferId() const;
};

}  // namespace qs::crm
