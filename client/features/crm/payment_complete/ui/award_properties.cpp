/*
 * Switches all parts of an award together. The functions are not virtual, so a call through the
 * base type leaves the plus sign alone.
 */
#include "client/features/crm/payment_complete/ui/award_properties.h"

namespace qs::crm {

void TimeAwardProperties::SetVisibility(bool isVisible) {
  for (const auto& each : AwardElements) each->SetActive(isVisible);
}

void AwardProperties::SetVisibility(bool isVisible) {
  TimeAwardProperties::SetVisibility(isVisible);
  if (!AwardElements.empty()) PlusContainer->SetActive(isVisible);
}

}  // namespace qs::crm
