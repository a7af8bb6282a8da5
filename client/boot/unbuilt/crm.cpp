#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/crm/crm_payload.h"
#include "client/features/crm/variable_crm_model.h"

namespace qs::app {
namespace {

class NoVariableCrms final : public Object, public crm::IVariableCrmModel {
 public:
  void ShowCrm(std::shared_ptr<crm::ICrmPayload> payload, Action onShow) override {
    payload->CloseCrm();
    onShow();
  }
};

void BindCrmStandIns(Container& container) { container.Bind<NoVariableCrms>().As<crm::IVariableCrmModel>(); }

// LobbyOffersInstaller already binds CrmInSlotModel and the presenters of the direct-offer button and the in-slot area.
const Unbuilt kCrm({
    .Bindings = {"VariableCrmInstaller"},
    .Views = {"VariableMultiTargetCrmView", "CatalogDynamicCrm", "UserDetailsCrmView", "ConnectToFacebookCrmView",
              "VariableCrmProductInformationView"},
    .StandIns = BindCrmStandIns,
});

}  // namespace
}  // namespace qs::app
