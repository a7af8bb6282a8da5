/*
 * Declares the presenter that carries out the target of an item once the backend has answered the
 * click.
 */
#pragma once

#include "client/features/inbox/screens/ui/crm_inbox_general_view.h"
#include "client/features/inbox/screens/ui/crm_inbox_multi_target_item_presenter.h"

namespace qs::inbox {

class CrmInboxGeneralPresenter final : public CrmInboxMultiTargetItemPresenter<CrmInboxGeneralView> {
 private:
  void ClickOption(int index) override { _targetIndex = index; }
  void ReactToClickResponse(const std::shared_ptr<ICrmInboxItem>& item) override;

  // Stays at the first target until an option is clicked. An item with a user choice uses its own
  // index instead.
  int _targetIndex = 0;
};

}  // namespace qs::inbox
