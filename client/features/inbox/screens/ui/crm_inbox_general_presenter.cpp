#include "client/features/inbox/screens/ui/crm_inbox_general_presenter.h"

#include "client/features/crm/crm_kinds.h"
#include "client/features/inbox/screens/ui/reaction_payloads.h"

namespace qs::inbox {
namespace {

using crm::CrmTargetKind;

bool GrantsInPlace(CrmTargetKind kind) {
  switch (kind) {
    case CrmTargetKind::Blank:
    case CrmTargetKind::Coins:
    case CrmTargetKind::Currency:
    case CrmTargetKind::RewardPack:
    case CrmTargetKind::Gems:
    case CrmTargetKind::AllocatedItem:
    case CrmTargetKind::ZarnelPoints:
      return true;
    default:
      return false;
  }
}

}  // namespace

void CrmInboxGeneralPresenter::ReactToClickResponse(const std::shared_ptr<ICrmInboxItem>& item) {
  const auto answered = item;  // the view may drop its copy meanwhile
  const auto target = TargetAt(*answered, answered->IsUserChoice() ? answered->UserChoiceIndex() : _targetIndex);
  const CrmTargetKind kind = crm::KindOf(target);
  // The reaction opens the screen to which the target leads, so the inbox must be gone by then.
  const bool opensScreen = kind == CrmTargetKind::GameUi;
  if (opensScreen) View().RequestCloseInboxView();
  if (target) CreateNewReaction(target, PayloadOf(View(), *answered, target));
  if (answered->NeedsToBeRemoved()) Inbox.RemoveCrmInboxItem(answered);
  const bool wasOutsideInbox = OutsideInbox.TryCrmCloseOutsideInbox();
  if (!opensScreen && (wasOutsideInbox || !GrantsInPlace(kind))) View().RequestCloseInboxView();
}

}  // namespace qs::inbox
