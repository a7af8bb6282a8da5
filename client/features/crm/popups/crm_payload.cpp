#include "client/features/crm/popups/crm_payload.h"

#include <utility>

#include "api/crm/records.h"
#include "client/features/crm/crm_model.h"

namespace qs::crm {

std::shared_ptr<IPromise<>> CrmPayload::ClickCrm(CrmClickData data, bool ignoreEndLocation) {
  auto report = _item->Clicked(std::move(data), CrmAction::Secondary);
  if (!ignoreEndLocation) {
    const auto target = _item->Target();
    _endLocation.SetEndLocation(target ? target->EndLocation : nullptr);
  }
  _texture = nullptr;
  return report;
}

void CrmPayload::CloseCrm() {
  _texture = nullptr;
  _item->Closed(CrmAction::Secondary);
  _crms.ClearCrm();
}

}  // namespace qs::crm
