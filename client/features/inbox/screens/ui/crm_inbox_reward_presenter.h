/*
 * Carries a reward item from the accepted click to its removal. The response sets both _item and
 * _isUnfinished, and the flag tells Dispose whether the removal is still to be done.
 */
#pragma once

#include "base/task.h"
#include "client/features/inbox/screens/ui/crm_inbox_reward_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::inbox {

class ICrmInboxModel;
class ICrmOutsideInboxModel;
class ICrmReactionProvider;

// Gives the item's rewards one after another.
class CrmInboxRewardPresenter final : public views::BasePresenter<CrmInboxRewardView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnClickResponse(const std::shared_ptr<ICrmInboxItem>& item);
  Task<> GiveRewards(std::shared_ptr<ICrmInboxItem> item);
  void Finish();
  void RemoveUsedItem();

  ICrmReactionProvider& _reactions = Inject<ICrmReactionProvider>();
  ICrmInboxModel& _inbox = Inject<ICrmInboxModel>();
  ICrmOutsideInboxModel& _outsideInbox = Inject<ICrmOutsideInboxModel>();
  // Null until the first accepted click, and kept after Finish, which still reads it once the item
  // is removed.
  std::shared_ptr<ICrmInboxItem> _item;
  bool _isUnfinished = false;
};

}  // namespace qs::inbox
