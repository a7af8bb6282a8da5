#include "client/features/inbox/impl/crm_outside_inbox_model.h"

#include <algorithm>
#include <utility>

#include "api/crm/records.h"
#include "client/core/account/user_service.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_service.h"
#include "client/features/crm/crm_service_start.h"
#include "client/features/inbox/impl/crm_inbox_item.h"
#include "client/features/inbox/impl/crm_inbox_service.h"

namespace qs::inbox {
namespace {

using crm::CrmDeliveryKind;

const crm::CrmTargetKinds& ShownTargets() {
  using enum crm::CrmTargetKind;
  static const crm::CrmTargetKinds kinds{Blank,         Url,   Product,    Catalog,         Game,    GameCategory,
                                         AllocatedItem, Coins, Shop,       ZarnelPoints,    GameUi,  DisplayAd,
                                         Multiple,      Gems,  RewardPack, FacebookConnect, Currency};
  return kinds;
}

}  // namespace

void CrmOutsideInboxModel::Initialize() {
  _inbox.IsCrmInboxAvailableUpdated += {this, &CrmOutsideInboxModel::OnAvailabilityUpdated};
  _user.UserChanged += {this, &CrmOutsideInboxModel::OnUserChanged};
  _service.OnCrmLobbyItemReceived += {this, &CrmOutsideInboxModel::OnItemReceived};
  _inbox.InboxItemRemoved += {this, &CrmOutsideInboxModel::OnItemRemoved};
}

void CrmOutsideInboxModel::OnAvailabilityUpdated() {
  if (_inbox.IsCrmInboxAvailable()) _start.WhenConfigured({this, &CrmOutsideInboxModel::Start});
}

void CrmOutsideInboxModel::Start() {
  const crm::ICrmService::Listener listener{this, &CrmOutsideInboxModel::OnCrmReadyToBeShown};
  for (const CrmDeliveryKind each : {CrmDeliveryKind::ImagePopup, CrmDeliveryKind::Variable}) {
    _crms.Unsubscribe(each, ShownTargets(), listener);
    _crms.Subscribe(each, ShownTargets(), listener);
  }
  for (const auto& each : std::exchange(_waiting, {})) OnItemReceived(each);
}

// The CRM service drops the former player's CRMs itself.
void CrmOutsideInboxModel::OnUserChanged() {
  _offers.clear();
  _waiting.clear();
  _shownItem = nullptr;
}

void CrmOutsideInboxModel::OnItemReceived(const std::shared_ptr<CrmInboxItem>& item) {
  if (!_inbox.IsCrmInboxAvailable()) return _waiting.push_back(item);
  if (item->IsExpired()) return Remove(item->OfferId());
  // This model would never get it back from the queue, which would wait for its end for ever.
  if (!std::ranges::count(ShownTargets(), crm::KindOf(item->Target()))) return;
  Offer& offer = _offers[item->OfferId()];
  offer.InboxItem = item;
  // The queue would drop a second copy of a CRM that it has released. The first one shows the new item.
  if (offer.CrmItem) return;
  offer.IsQueued = true;
  _crms.Add(item->Data(), false, false);
}

void CrmOutsideInboxModel::OnItemRemoved(const ICrmInboxModel::Item& item) {
  std::erase_if(_waiting, [&](const auto& each) { return each->OfferId() == item->OfferId(); });
  Remove(item->OfferId());
}

void CrmOutsideInboxModel::OnCrmReadyToBeShown(const std::shared_ptr<crm::ICrmItem>& item) {
  auto found = _offers.find(item->OfferId());
  if (found == _offers.end()) return;
  Offer& offer = found.value();
  offer.CrmItem = item;
  offer.IsQueued = false;
  if (!offer.InboxItem) Remove(item->OfferId());
}

bool CrmOutsideInboxModel::TryShowCrmInLobby() {
  if (_shownItem) return false;
  const auto ready = std::ranges::find_if(_offers, [](const auto& each) { return each.second.CrmItem != nullptr; });
  if (ready == _offers.end()) return false;
  if (ready->second.InboxItem->IsExpired()) {
    Remove(ready->first);
    return TryShowCrmInLobby();
  }
  _shownItem = ready->second.CrmItem;
  _show.Execute(std::shared_ptr(ready->second.InboxItem));
  return true;
}

bool CrmOutsideInboxModel::IsCrmInboxItem(const std::string& offerId) const { return _offers.contains(offerId); }

bool CrmOutsideInboxModel::TryCrmCloseOutsideInbox() {
  const auto shown = std::exchange(_shownItem, nullptr);
  if (!shown) return false;
  auto offer = _offers.find(shown->OfferId());
  if (offer != _offers.end()) offer.value().CrmItem = nullptr;
  shown->Closed(crm::CrmAction::Primary);
  return true;
}

void CrmOutsideInboxModel::Remove(const std::string& offerId) {
  auto offer = _offers.find(offerId);
  if (offer == _offers.end()) return;
  if (offer->second.IsQueued) {
    // The queue still releases the CRM. If it were unknown by then, ICrmModel would show it.
    offer.value().InboxItem = nullptr;
    return;
  }
  const auto released = offer->second.CrmItem;
  _offers.erase(offer);
  // Otherwise the queue would wait for it for ever. The one on the screen is closed with its popup.
  if (released && released != _shownItem) released->Closed(crm::CrmAction::Primary);
}

}  // namespace qs::inbox
