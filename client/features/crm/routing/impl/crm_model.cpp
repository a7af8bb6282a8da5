#include "client/features/crm/routing/impl/crm_model.h"

#include <utility>

#include "client/features/crm/crm_item.h"
#include "client/features/inbox/crm_outside_inbox_model.h"

namespace qs::crm {

void CrmModel::Reset() {
  const auto item = _crm.Value();
  if (!item || !item->IsShown()) return;
  item->Closed(CrmAction::Secondary);
  ClearCrm();
}

bool CrmModel::HasValidCrm() const {
  const auto item = _crm.Value();
  return item && item->Target();
}

void CrmModel::ShowBannerCrm(std::shared_ptr<ICrmItem> item) {
  ClearCrm();  // a banner that is opened again would not count as a change
  _crm.Set(std::move(item));
}

void CrmModel::SubscribeToCrms() {
  SetIsEnabled(false);  // until CrmItemHandler finds that popups can be shown
  for (const auto delivery : {CrmDeliveryKind::ImagePopup, CrmDeliveryKind::Variable}) {
    SubscribeToAll(delivery, {this, &CrmModel::OnCrm});
    // No popup shows this target, but the inbox listens to it, so the queue releases it. ShowCrmCommand then closes it;
    // otherwise, the queue would never go on.
    Service().Subscribe(delivery, {CrmTargetKind::Currency}, {this, &CrmModel::OnCrm});
  }
}

void CrmModel::OnCrm(const std::shared_ptr<ICrmItem>& item) {
  if (_inbox.IsCrmInboxItem(item->OfferId())) return;
  LogArrival(*item);
  _crm.Set(item);
}

}  // namespace qs::crm
