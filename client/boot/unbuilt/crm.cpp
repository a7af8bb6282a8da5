#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/features/crm/crm_click_result.h"
#include "client/features/crm/crm_payload.h"
#include "client/features/crm/crm_service.h"
#include "client/features/crm/mobile_payload_service.h"
#include "client/features/crm/variable_crm_model.h"

namespace qs::marketing {
class DeepLinkRedirectModel;
}

namespace qs::app {
namespace {

class NoCrms final : public Object, public crm::ICrmService, public crm::IMobilePayloadService {
 public:
  bool Initialise(int, int, std::optional<int>) override { return true; }
  void Subscribe(crm::CrmDeliveryKind, const crm::CrmTargetKinds&, Listener) override {}
  void Unsubscribe(crm::CrmDeliveryKind, const crm::CrmTargetKinds&, const Listener&) override {}
  void SubscribeToRemoving(crm::CrmDeliveryKind, const crm::CrmTargetKinds&, Listener) override {}
  void UnsubscribeFromRemoving(crm::CrmDeliveryKind, const crm::CrmTargetKinds&, const Listener&) override {}
  bool IsEnabled() const override { return false; }
  void SetIsEnabled(bool) override {}
  void Add(std::shared_ptr<api::crm::ICrm>, bool, bool) override {}
  void ClearQueue() override {}
  Task<> SendMobilePayload(OrderedMap<std::string, std::string>, CancellationToken) override { co_return; }
};

// Given only to the links. Sends their payload, but shows no offer that the backend responds with.
class PayloadsOfLinks final : public Object, public crm::IMobilePayloadService {
 public:
  Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, CancellationToken token) override {
    return _analytics.SendMobilePayload(std::move(payload), {}, std::move(token));
  }

 private:
  analytics::IAnalyticsEventService& _analytics = Inject<analytics::IAnalyticsEventService>();
};

class NoCrmPopups final : public Object, public crm::IWaitForCrmCommand, public crm::ICrmProcessEndLocationCommand {
 public:
  void Execute(crm::CrmClickResult) override {}
  void Execute() override {}
};

class NoVariableCrms final : public Object, public crm::IVariableCrmModel {
 public:
  void ShowCrm(std::shared_ptr<crm::ICrmPayload> payload, Action onShow) override {
    payload->CloseCrm();
    onShow();
  }
};

void BindCrmStandIns(Container& container) {
  container.Bind<NoCrms>().As<crm::ICrmService, crm::IMobilePayloadService>();
  container.Bind<PayloadsOfLinks>().As<crm::IMobilePayloadService>().OnlyInto<marketing::DeepLinkRedirectModel>();
  container.Bind<NoCrmPopups>().As<crm::IWaitForCrmCommand, crm::ICrmProcessEndLocationCommand>();
  container.Bind<NoVariableCrms>().As<crm::IVariableCrmModel>();
}

// LobbyOffersInstaller already binds CrmInSlotModel and the presenters of the direct-offer button and the in-slot area.
const Unbuilt kCrm({
    .Bindings = {"CrmServiceInstaller", "VariableCrmInstaller"},
    .Views = {"MultiTargetCrmView", "CatalogCrmView", "CatalogCrmViewPortrait", "MultiTargetCrmViewPortrait",
              "VariableMultiTargetCrmView", "CatalogDynamicCrm", "UserDetailsCrmView", "ConnectToFacebookCrmView",
              "VariableCrmProductInformationView"},
    .StandIns = BindCrmStandIns,
});

}  // namespace
}  // namespace qs::app
