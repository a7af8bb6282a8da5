#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/container.h"
#include "base/ordered_map.h"
#include "client/core/wiring/model.h"
#include "client/features/inbox/crm_inbox_item.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/inbox/crm_outside_inbox_model.h"

namespace qs::account {
class IUserService;
}
namespace qs::crm {
class ICrmItem;
class ICrmService;
class ICrmServiceStart;
}  // namespace qs::crm

namespace qs::inbox {

class CrmInboxItem;
class CrmInboxService;

// Hands each new item's CRM to the CRM service, whose queue decides when the popup may open.
class CrmOutsideInboxModel final : public Model, public ICrmOutsideInboxModel {
 public:
  void Initialize() override;
  void Reset() override { TryCrmCloseOutsideInbox(); }  // the restart has removed the popup

  bool TryShowCrmInLobby() override;
  bool IsCrmInboxItem(const std::string& offerId) const override;
  bool TryCrmCloseOutsideInbox() override;

 private:
  struct Offer {
    std::shared_ptr<ICrmInboxItem> InboxItem;  // null if it has left the inbox before its turn came
    // From its release until it is closed. Meanwhile, the queue releases nothing else.
    std::shared_ptr<crm::ICrmItem> CrmItem;
    bool IsQueued = false;
  };

  void OnAvailabilityUpdated();
  void Start();
  void OnUserChanged();
  void OnItemReceived(const std::shared_ptr<CrmInboxItem>& item);
  void OnItemRemoved(const ICrmInboxModel::Item& item);
  void OnCrmReadyToBeShown(const std::shared_ptr<crm::ICrmItem>& item);
  void Remove(const std::string& offerId);

  crm::ICrmService& _crms = Inject<crm::ICrmService>();
  crm::ICrmServiceStart& _start = Inject<crm::ICrmServiceStart>();
  CrmInboxService& _service = Inject<CrmInboxService>();
  IShowInboxCrmCommand& _show = Inject<IShowInboxCrmCommand>();
  ICrmInboxModel& _inbox = Inject<ICrmInboxModel>();
  account::IUserService& _user = Inject<account::IUserService>();

  OrderedMap<std::string, Offer> _offers;               // by offer id
  std::vector<std::shared_ptr<CrmInboxItem>> _waiting;  // until the inbox is available again
  std::shared_ptr<crm::ICrmItem> _shownItem;
};

}  // namespace qs::inbox
