/*
 * Hands out an item's rewards one at a time after an accepted click, then removes the item and may
 * close the inbox. OnClickResponse spawns GiveRewards, which ends in Finish, as does a performed
 * redirect. If the view goes first, Dispose removes the item instead.
 */
#include "client/features/inbox/screens/ui/crm_inbox_reward_presenter.h"

#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/inbox/crm_outside_inbox_model.h"
#include "client/features/inbox/screens/ui/reaction_payloads.h"

namespace qs::inbox {

void CrmInboxRewardPresenter::Initialize() {
  View().OnClickResponseReceived += {this, &CrmInboxRewardPresenter::OnClickResponse};
  _reactions.RedirectPerformed += {this, &CrmInboxRewardPresenter::Finish};
}

// The popup in which the player waits for an orb replaces the inbox's popup, so the rewards may outlast the view.
void CrmInboxRewardPresenter::Dispose() {
  // RemoveUsedItem clears the flag, so an item that Finish has dealt with isn't removed again
  // here.
  if (_isUnfinished) RemoveUsedItem();
}

void CrmInboxRewardPresenter::OnClickResponse(const std::shared_ptr<ICrmInboxItem>& item) {
  _item = item;
  _isUnfinished = true;
  View().CollectButton->Interactable = false;  // the loading panel may be gone before the rewards have arrived
  Spawn(GiveRewards(item));
}

Task<> CrmInboxRewardPresenter::GiveRewards(std::shared_ptr<ICrmInboxItem> item) {
  const CancellationToken viewClosed = Token();
  std::vector<std::pair<std::shared_ptr<api::crm::ICrmTarget>, CrmReactionPayload>> rewards;
  // PayloadOf reads the view, which may close between two rewards, so every payload is built
  // before the first await. With three targets, the third is ready even if the view closes during
  // the first.
  for (const auto& each : item->Targets()) rewards.emplace_back(each, PayloadOf(View(), *item, each));
  try {
    for (const auto& [target, payload] : rewards) co_await _reactions.ReactToClickResponse(target, payload);
  } catch (...) {
    if (!viewClosed.IsCancelled()) View().StopLoader();
    throw;
  }
  if (viewClosed.IsCancelled()) co_return;
  View().StopLoader();
  View().CollectButton->Interactable = true;
  Finish();
}

void CrmInboxRewardPresenter::Finish() {
  // A redirect can be performed before this view has had a click accepted, and then there is
  // nothing to finish.
  if (!_item) return;
  RemoveUsedItem();
  const bool wasOutsideInbox = _outsideInbox.TryCrmCloseOutsideInbox();
  if ((wasOutsideInbox || _item->HasGameUiTarget()) && HasView()) View().RequestCloseInboxView();
}

void CrmInboxRewardPresenter::RemoveUsedItem() {
  _isUnfinished = false;
  if (_item->NeedsToBeRemoved()) _inbox.RemoveCrmInboxItem(_item);
}

}  // namespace qs::inbox
