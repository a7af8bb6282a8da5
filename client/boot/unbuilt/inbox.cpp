#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/inbox/crm_inbox_push_service.h"
#include "client/features/inbox/crm_outside_inbox_model.h"

namespace qs::app {
namespace {

class NoInboxChannel final : public Object, public inbox::ICrmInboxPushService {
 public:
  network::push::LogLevel LogLevel() const override { return network::push::LogLevel::Info; }
  // The level is dropped, so LogLevel keeps answering Info whatever was set.
  void SetLogLevel(network::push::LogLevel) override {}
  bool IsSubscribed() const override { return false; }
};

class NoInboxOffers final : public Object, public inbox::ICrmOutsideInboxModel {
 public:
  // False tells the caller that no offer was shown, so it need not wait for one to close.
  bool TryShowCrmInLobby() override { return false; }
  bool IsCrmInboxItem(const std::string&) const override { return false; }
  bool TryCrmCloseOutsideInbox() override { return false; }
};

void BindInboxStandIns(Container& container) {
  container.Bind<NoInboxChannel>().As<inbox::ICrmInboxPushService>();
  container.Bind<NoInboxOffers>().As<inbox::ICrmOutsideInboxModel>();
}

const Unbuilt kInbox({
    .Bindings = {"CrmInboxInstaller"},
    .Views = {"CrmInboxMenuView", "CrmPopupView"},
    .StandIns = BindInboxStandIns,
});

}  // namespace
}  // namespace qs::app
