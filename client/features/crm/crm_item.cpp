/*
 * Derives an item's target and offer id from the accessors that implementations supply.
 */
#include "client/features/crm/crm_item.h"

#include "api/crm/records.h"

namespace qs::crm {

std::shared_ptr<api::crm::ICrmTarget> ICrmItem::Target() const {
  const auto method = DeliveryMethod();
  return method ? method->Target : nullptr;
}

// The reference points into the CRM, so it is valid only while that record lives.
const std::string& ICrmItem::OfferId() const { return Crm()->OfferId; }

}  // namespace qs::crm
