#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/inbox/crm_outside_inbox_model.h"

namespace qs::app {
namespace {

// Gives each item up at once, so that the next CRM can come.
class NoInboxPopup final : public Object, public inbox::IShowInboxCrmCommand {
 public:
  void Execute(std::shared_ptr<inbox::ICrmInboxItem>) override {
    _container.Get<inbox::ICrmOutsideInboxModel>().TryCrmCloseOutsideInbox();
  }

 private:
  Container& _container = Inject<Container>();
};

void BindInboxStandIns(Container& container) { container.Bind<NoInboxPopup>().As<inbox::IShowInboxCrmCommand>(); }

const Unbuilt kInbox({
    .Views = {"CrmInboxMenuView", "CrmPopupView"},
    .StandIns = BindInboxStandIns,
});

}  // namespace
}  // namespace qs::app
