#include "client/features/crm/delivery/impl/crm_service.h"

#include <algorithm>
#include <string>
#include <utility>

#include "api/crm/records.h"
#include "base/log/log.h"
#include "client/core/account/user_service.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/network/data_router.h"
#include "client/core/network/push/push_event.h"
#include "client/core/utils/timing/time.h"
#include "client/features/crm/delivery/impl/crm_action_log.h"
#include "client/features/crm/delivery/impl/crm_board.h"
#include "client/features/crm/delivery/impl/crm_cache.h"
#include "client/features/crm/delivery/impl/crm_item.h"
#include "client/features/crm/delivery/impl/crm_queue.h"

namespace qs::crm {
namespace {

const network::push::PushEvent<api::crm::ICrm> kShowCrm(network::push::SupportedWebSocketEvents::ShowCrm);

TimeSpan SpanOf(int seconds) { return TimeSpan(seconds * TimeSpan::kTicksPerSecond); }

}  // namespace

CrmService::CrmService() {
  _dataRouter.Subscribe<api::crm::ICrm>({this, &CrmService::OnPush});
  _user.UserChanged += {this, &CrmService::OnUserChanged};
}

bool CrmService::Initialise(int queueLimit, int interval, std::optional<int> availableFor) {
  if (IsConfigured()) {
    Log::Debug(this, "CrmService already initialised");
    return true;
  }
  const char* fault = queueLimit < 1 ? "Crm queue limit should be greater than zero."
                      : interval < 0 ? "Crm queue interval time should not be less than zero."
                                     : nullptr;
  if (fault) {
    InvocationError(std::make_exception_ptr(ArgumentException(fault)));
    return false;
  }
  _queue = Make<CrmQueue>(queueLimit, SpanOf(interval), Timers);
  _banners = Make<CrmBoard>(CrmBoard::Kind::Banners, Timers);
  _tiles = Make<CrmBoard>(CrmBoard::Kind::Tiles, Timers);
  _isEnabled = true;
  if (availableFor) _longestWait = SpanOf(*availableFor);
  Restore();
  return true;
}

// The restored banners and tiles wait for their listeners, which cannot subscribe earlier.
void CrmService::Restore() {
  for (const auto& entry : _cache.Entries()) {
    if (entry.Crm->ExpiryInPerUser) Add(entry.Crm, false, true);
  }
}

void CrmService::OnPush(const std::shared_ptr<api::crm::ICrm>& crm) { Add(crm, false, true); }

// The former player's offers must neither show nor be reported for the next one.
void CrmService::OnUserChanged() {
  _cache.SetOwner(_user.GameAccountId());
  PlayerChanged();
  if (!IsConfigured()) return;
  _queue->Clear();
  _banners->Clear();
  _tiles->Clear();
}

void CrmService::Add(std::shared_ptr<api::crm::ICrm> crm, bool topPriority, bool areActionsLogged) {
  if (!crm) return;
  if (crm->ExpiryIn.value_or(0) < 0) {
    Log::Debug(this, "Received expired CRM with OfferID - {0}", crm->OfferId);
    return;
  }
  if (!IsConfigured()) return;
  const auto firstShown = _cache.FirstShown(crm->OfferId);
  const int period = crm->ExpiryInPerUser.value_or(0);  // 0 is for ever
  if (firstShown && period != 0 && Time.Time().Now() - *firstShown > SpanOf(period)) return;
  Create(std::move(crm), firstShown, topPriority, areActionsLogged);
}

void CrmService::Create(std::shared_ptr<api::crm::ICrm> crm, std::optional<DateTime> firstShown, bool topPriority,
                        bool areActionsLogged) {
  using enum CrmDeliveryKind;
  const auto method = crm->DeliveryMethod;
  const std::string name(method ? method->GetRecordType().Name : "none");
  const auto addTo = [&](CrmBoard& board) {
    board.Add(Make<CrmBoardItem>(
        CrmItem::Origin{.Service = *this, .Number = _nextNumber++, .Crm = crm, .FirstShown = firstShown}, board));
  };
  switch (KindOf(method)) {
    case ImagePopup:
    case DisplayInterstitialAd:
    case Dynamic:
    case Variable:
      _queue->Add(Make<CrmPopupItem>(CrmItem::Origin{.Service = *this,
                                                     .Number = _nextNumber++,
                                                     .Crm = crm,
                                                     .HasTopPriority = topPriority,
                                                     .AreActionsLogged = areActionsLogged},
                                     *_queue));
      break;
    case InLobbyImageSpecialOfferBanner:
    case InLobbyDirectSpecialOfferBanner:
    case BannerDynamic:
    case BannerVariable:
      addTo(*_banners);
      break;
    case TileDynamic:
    case ImageTile:
    case TileVariable:
      addTo(*_tiles);
      break;
    case RemoveBanner:
    case RemoveBannerAction:
    case RemoveImageTile:
      Obey(*crm);
      break;
    case None:
      Log::Warn(this, "Crm type {0} is not supported", name);
      return;
  }
  Log::Debug(this, "Received new Crm with type: {0}", name);
}

void CrmService::Obey(const api::crm::ICrm& order) {
  using namespace api::crm;
  Actions.LogEvent("crm_received", order.OfferId);
  // Ends the first offer that fits, with each copy that the backend has sent. Only one of them is reported.
  const auto withdraw = [](const CrmBoard& board, auto fits) {
    const auto items = board.Removable();
    const auto found = std::ranges::find_if(items, fits);
    if (found == items.end()) return;
    (*found)->ForceClose();
    for (const auto& each : items) {
      if (each->OfferId() == (*found)->OfferId()) each->Finish(CrmItem::End::Removed);
    }
  };
  const auto isOfferLike = [](const std::string& part) {
    return [&](const std::shared_ptr<CrmItem>& item) {
      return !part.empty() && item->OfferId().find(part) != std::string::npos;
    };
  };
  const auto* method = order.DeliveryMethod.get();
  if (const auto* banner = dynamic_cast<const CrmRemoveBannerDeliveryMethod*>(method)) {
    withdraw(*_banners, [&](const auto& item) { return item->DeliveryMethod()->Type == banner->BannerType; });
  } else if (const auto* action = dynamic_cast<const CrmRemoveBannerActionDeliveryMethod*>(method)) {
    withdraw(*_banners, isOfferLike(action->BannerActionId));
  } else if (const auto* tile = dynamic_cast<const CrmRemoveImageTileDeliveryMethod*>(method)) {
    withdraw(*_tiles, isOfferLike(tile->TileActionId));
  }
}

void CrmService::Subscribe(CrmDeliveryKind delivery, const CrmTargetKinds& targets, Listener listener) {
  if (!IsConfigured()) return;
  for (const CrmTargetKind target : targets) _listeners[{delivery, target}] += listener;
  _queue->ShowNext();
  _banners->OnListenerAdded();
  _tiles->OnListenerAdded();
}

void CrmService::Unsubscribe(CrmDeliveryKind delivery, const CrmTargetKinds& targets, const Listener& listener) {
  for (const CrmTargetKind target : targets) _listeners[{delivery, target}] -= listener;
}

void CrmService::SubscribeToRemoving(CrmDeliveryKind delivery, const CrmTargetKinds& targets, Listener listener) {
  if (!IsConfigured()) return;
  for (const CrmTargetKind target : targets) _removingListeners[{delivery, target}] += listener;
}

void CrmService::UnsubscribeFromRemoving(CrmDeliveryKind delivery, const CrmTargetKinds& targets,
                                         const Listener& listener) {
  for (const CrmTargetKind target : targets) _removingListeners[{delivery, target}] -= listener;
}

bool CrmService::HasListenersFor(const CrmItem& item) const {
  const auto found = _listeners.find({item.DeliveryKind, item.TargetKind});
  return found != _listeners.end() && !found->second.IsEmpty();
}

void CrmService::Release(const std::shared_ptr<CrmItem>& item, bool isRemembered) {
  if (isRemembered) _cache.Store(item->Crm(), _cache.FirstShown(item->OfferId()).value_or(Time.Time().Now()));
  Call(_listeners, item);
}

void CrmService::Withdraw(CrmItem& item) { Call(_removingListeners, Self(&item)); }

void CrmService::ForgetFirstShown(const CrmItem& item) { _cache.Remove(item.OfferId()); }

void CrmService::Call(const Listeners& listeners, const std::shared_ptr<CrmItem>& item) {
  const auto found = listeners.find({item->DeliveryKind, item->TargetKind});
  if (found == listeners.end()) return;
  std::exception_ptr failure;
  try {
    return found->second(item);
  } catch (...) {
    failure = std::current_exception();
  }
  InvocationError(failure);
}

void CrmService::SetIsEnabled(bool isEnabled) {
  if (!IsConfigured()) return;
  _isEnabled = isEnabled;
  // A listener that gets an item meanwhile may turn the service off again.
  _queue->SetIsEnabled(_isEnabled);
  _banners->SetIsEnabled(_isEnabled);
  _tiles->SetIsEnabled(_isEnabled);
}

void CrmService::ClearQueue() {
  if (IsConfigured()) _queue->Clear();
}

void CrmService::Retire(ICrmItem& item) { dynamic_cast<CrmBoardItem&>(item).Retire(); }

void CrmService::Postpone(const std::shared_ptr<ICrmItem>& item, Listener listener) {
  Timers.AddAlarm(SpanOf(1), {this, [item, listener = std::move(listener)] {
                                if (!dynamic_cast<CrmItem&>(*item).IsOver()) listener(item);
                              }});
}

}  // namespace qs::crm
