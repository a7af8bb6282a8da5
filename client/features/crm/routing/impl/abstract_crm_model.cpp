/*
 * Gives models of CRM deliveries their common start and their subscriptions. `Initialize` ties the
 * two virtual methods of a derived model to a change of user and to the configured service. From
 * `SubscribeToCrms`, the model then calls the `SubscribeToAll` methods, which pass on one shared
 * set of target kinds.
 */
#include "client/features/crm/routing/abstract_crm_model.h"

#include <utility>

#include "client/core/account/user_service.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_interaction_utility.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_service_start.h"

namespace qs::crm {
namespace {

// A kind that is missing here is not part of these subscriptions, so a new kind must be added
// before the derived models can receive it. The set is built on the first call and then kept,
// which makes the returned reference valid for later calls.
const CrmTargetKinds& AllTargets() {
  using enum CrmTargetKind;
  static const CrmTargetKinds targets = {Blank,
                                         Url,
                                         Product,
                                         Catalog,
                                         Game,
                                         GameCategory,
                                         FacebookConnect,
                                         AllocatedItem,
                                         Coins,
                                         Badge,
                                         LoyaltyPoints,
                                         UserProvidedDetail,
                                         Shop,
                                         ZarnelPoints,
                                         GameUi,
                                         DisplayAd,
                                         Multiple,
                                         LiveOpsCollectible,
                                         Gems,
                                         AppTrackingPermission,
                                         RewardPack};
  return targets;
}

}  // namespace

void AbstractCrmModel::Initialize() {
  // Both methods are virtual, so the pointers lead to the overrides of the derived model. The
  // change of user is subscribed first, so it is already followed when the CRMs start to arrive.
  _user.UserChanged += {this, &AbstractCrmModel::ForgetCrms};
  _start.WhenConfigured({this, &AbstractCrmModel::SubscribeToCrms});
}

void AbstractCrmModel::SubscribeToAll(CrmDeliveryKind delivery, ICrmService::Listener listener) {
  _service.Subscribe(delivery, AllTargets(), std::move(listener));
}

void AbstractCrmModel::SubscribeToRemovingAll(CrmDeliveryKind delivery, ICrmService::Listener listener) {
  // Uses the same kinds as `SubscribeToAll`, so the removal of a CRM is announced for the same
  // targets as its arrival.
  _service.SubscribeToRemoving(delivery, AllTargets(), std::move(listener));
}

void AbstractCrmModel::LogArrival(const ICrmItem& item) {
  _analytics.LogCrmReadyInQueue();
  // Dereferences the record of the CRM, so the item must have one.
  _interactions.StartRecording(CrmInteractionUtility::CreateInteractionName("QS_Crm_Received_Vantor", *item.Crm()));
}

}  // namespace qs::crm
