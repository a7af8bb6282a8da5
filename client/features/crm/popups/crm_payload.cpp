/*
 * Passes the player's decision on a CRM to its item. Both reports set _hasReported, so the
 * destructor adds a dismissal only if neither has run and the CRM was shown.
 */
#include "client/features/crm/popups/crm_payload.h"

#include <utility>

#include "api/crm/records.h"
#include "client/features/crm/crm_model.h"

namespace qs::crm {

CrmPayload::~CrmPayload() {
  if (!_hasReported && _item->IsShown() && !_crms.expired()) CloseCrm();
}

std::shared_ptr<IPromise<>> CrmPayload::ClickCrm(CrmClickData data, bool ignoreEndLocation) {
  _hasReported = true;
  auto report = _item->Clicked(std::move(data), CrmAction::Secondary);
  if (!ignoreEndLocation) {
    const auto target = _item->Target();
    // A missing target sets null, so the end location of an earlier CRM does not remain.
    _endLocation.SetEndLocation(target ? target->EndLocation : nullptr);
  }
  _texture = nullptr;
  return report;
}

void CrmPayload::CloseCrm() {
  _hasReported = true;
  _texture = nullptr;
  _item->Closed(CrmAction::Secondary);
  if (const auto crms = _crms.lock()) crms->ClearCrm();
}

}  // namespace qs::crm
