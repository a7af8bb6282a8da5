#pragma once

#include <exception>
#include <memory>
#include <optional>

#include "base/callback.h"
#include "base/event.h"
#include "client/features/crm/crm_kinds.h"

namespace qs::crm {

class ICrmItem;

// The offers and messages that the backend wants the player to see. Popups wait in a queue, which releases one at a
// time; banners and tiles are released as soon as they are due. Each goes to the listeners for its kinds:
//
//   _crms.Subscribe(CrmDeliveryKind::ImageTile, {CrmTargetKind::Game, CrmTargetKind::Url}, {this, &Tiles::OnCrm});
//
// Before Initialise has succeeded, the service accepts neither CRMs nor listeners.
class ICrmService {
 public:
  using Listener = Callback<const std::shared_ptr<ICrmItem>&>;

  virtual ~ICrmService() = default;

  // Carries what the player must not notice: the exception that a listener threw, the reason why an image is missing,
  // or why Initialise has refused its arguments.
  Event<std::exception_ptr> InvocationError;

  // Only the first successful call counts. Returns whether the service is configured. `interval` and `availableFor` are
  // in seconds.
  virtual bool Initialise(int queueLimit, int interval, std::optional<int> availableFor) = 0;

  virtual void Subscribe(CrmDeliveryKind delivery, const CrmTargetKinds& targets, Listener listener) = 0;
  virtual void Unsubscribe(CrmDeliveryKind delivery, const CrmTargetKinds& targets, const Listener& listener) = 0;
  // For CRMs that expire or are withdrawn.
  virtual void SubscribeToRemoving(CrmDeliveryKind delivery, const CrmTargetKinds& targets, Listener listener) = 0;
  virtual void UnsubscribeFromRemoving(CrmDeliveryKind delivery, const CrmTargetKinds& targets,
                                       const Listener& listener) = 0;

  // While it is off, nothing new is released.
  virtual bool IsEnabled() const = 0;
  virtual void SetIsEnabled(bool isEnabled) = 0;

  // A CRM that came another way than by push. One with top priority goes before all popups without it.
  virtual void Add(std::shared_ptr<api::crm::ICrm> crm, bool topPriority, bool areActionsLogged) = 0;
  // Drops the popups that are waiting to be shown, except those for which the player has tapped a link or a
  // notification.
  virtual void ClearQueue() = 0;
  // Ends a banner or tile whose click uses it up, as soon as the backend has the click.
  virtual void Retire(ICrmItem& item) = 0;
  // Calls back in a second, unless the item is over by then. For a banner or tile whose target is not available yet.
  virtual void Postpone(const std::shared_ptr<ICrmItem>& item, Listener listener) = 0;
};

}  // namespace qs::crm
