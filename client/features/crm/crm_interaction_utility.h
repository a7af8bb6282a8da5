#pragma once

#include <string>

#include "api/crm/forward.h"

namespace qs::crm {

struct CrmInteractionUtility {
  // Returns the name under which monitoring records a CRM interaction: "QS_Crm_Shown offer-7 GameCrmTarget".
  static std::string CreateInteractionName(std::string baseName, const api::crm::ICrm& crm);
};

}  // namespace qs::crm
