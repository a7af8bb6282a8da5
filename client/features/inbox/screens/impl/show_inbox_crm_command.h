/*
 * Declares the command that shows a single CRM item in a view of its own, using a view manager and
 * an analytics model from the container.
 */
#pragma once

#include "base/container.h"
#include "client/features/inbox/crm_inbox_model.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::inbox {

class CrmInboxAnalyticsModel;

class ShowInboxCrmCommand final : public Object, public IShowInboxCrmCommand {
 public:
  void Execute(std::shared_ptr<ICrmInboxItem> item) override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  CrmInboxAnalyticsModel& _analytics = Inject<CrmInboxAnalyticsModel>();
};

}  // namespace qs::inbox
