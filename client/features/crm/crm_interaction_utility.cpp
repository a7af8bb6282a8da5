/*
 * Builds a monitoring name from a base name, adding the offer id and the target's type as far as
 * the CRM has them.
 */
#include "client/features/crm/crm_interaction_utility.h"

#include "api/crm/records.h"
#include "api/runtime/printer.h"

namespace qs::crm {

std::string CrmInteractionUtility::CreateInteractionName(std::string baseName, const api::crm::ICrm& crm) {
  // Without a delivery method, even the offer id is left out.
  if (!crm.DeliveryMethod) return baseName;
  baseName += " " + crm.OfferId;
  const auto& target = crm.DeliveryMethod->Target;
  return target ? baseName + " " + api::Print(target->Type) : baseName;
}

}  // namespace qs::crm
