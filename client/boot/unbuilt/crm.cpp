#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_service.h"
#include "client/features/crm/crm_tile_clicked_command.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/crm/mobile_payload_service.h"

namespace qs::marketing {
class DeepLinkRedirectModel;
}

namespace qs::app {
namespace {

class NoCrms final : public Object, public crm::ICrmService, public crm::IMobilePayloadService {
 public:
  bool Initialise(int, int, std::optional<int>) override { return false; }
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

class NoCrmTiles final : public Object, public crm::ICrmTileModel, public crm::ICrmTileClickedCommand {
 public:
  const std::map<std::string, crm::CrmTileDataList>& StoredCrms() const override { return _none; }
  bool ContainsAnyCrmForTile(const std::string&) const override { return false; }
  bool CanShowCrmImagePopup(const std::shared_ptr<crm::ICrmItem>&) const override { return false; }
  void RemoveCrmTile(const crm::ICrmItem&) override {}
  void Execute(std::shared_ptr<crm::ICrmTileData>) override {}

 private:
  const std::map<std::string, crm::CrmTileDataList> _none;
};

class NoCrmPlaces final : public Object, public crm::IGameUiCrmCommand {
 public:
  void Execute(std::shared_ptr<api::crm::ICrmTarget>, std::string, std::string) override {}
};

void BindCrmStandIns(Container& container) {
  container.Bind<NoCrms>().As<crm::ICrmService, crm::IMobilePayloadService>();
  container.Bind<PayloadsOfLinks>().As<crm::IMobilePayloadService>().OnlyInto<marketing::DeepLinkRedirectModel>();
  container.Bind<NoCrmTiles>().As<crm::ICrmTileModel, crm::ICrmTileDataReader, crm::ICrmTileClickedCommand>();
  container.Bind<NoCrmPlaces>().As<crm::IGameUiCrmCommand>();
  // The real class. It is not initialised, because nothing would end the interactions that it starts for CRMs.
  container.Bind<crm::CrmAnalyticsModel>();
}

// LobbyOffersInstaller already binds CrmInSlotModel and the presenters of the direct-offer button and the in-slot area.
const Unbuilt kCrm({
    .Bindings = {"CrmServiceInstaller", "CrmTargetValidityCheckerProvider", "CrmTileClickedCommand", "CrmInstaller",
                 "VariableCrmInstaller"},
    .Handlers = {"CrmItemHandler"},
    .Views = {"MultiTargetCrmView", "CatalogCrmView", "CatalogCrmViewPortrait", "MultiTargetCrmViewPortrait",
              "VariableMultiTargetCrmView", "CatalogDynamicCrm", "VariableCrmProductInformationView"},
    .StandIns = BindCrmStandIns,
});

}  // namespace
}  // namespace qs::app
