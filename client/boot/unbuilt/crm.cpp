#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_service.h"
#include "client/features/crm/crm_tile_clicked_command.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/crm/mobile_payload_service.h"

namespace qs::app {
namespace {

class NoCrms final : public Object, public crm::ICrmService, public crm::IMobilePayloadService {
 public:
  void ClearQueue() override {}
  Task<> SendMobilePayload(OrderedMap<std::string, std::string>, CancellationToken) override { co_return; }
};

class NoCrmTiles final : public Object, public crm::ICrmTileModel, public crm::ICrmTileClickedCommand {
 public:
  const std::map<std::string, crm::CrmTileDataList>& StoredCrms() const override { return _none; }
  bool ContainsAnyCrmForTile(const std::string&) const override { return false; }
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
  container.Bind<NoCrmTiles>().As<crm::ICrmTileModel, crm::ICrmTileDataReader, crm::ICrmTileClickedCommand>();
  container.Bind<NoCrmPlaces>().As<crm::IGameUiCrmCommand>();
  // The real class. It is not initialised, because nothing would end the interactions that it starts for CRMs.
  container.Bind<crm::CrmAnalyticsModel>();
}

// LobbyOffersInstaller already binds CrmInSlotModel and the presenters of the direct-offer button and the in-slot area.
const Unbuilt kCrm({
    .Bindings = {"CrmServiceInstaller", "RequestAppTrackingPermissionCommand", "CrmTargetValidityCheckerProvider",
                 "SendingDetailsCommand", "CrmTileClickedCommand", "CrmInstaller", "VariableCrmInstaller"},
    .Handlers = {"CrmItemHandler"},
    .Views = {"ClaimTopTierJackpotView", "MultiTargetCrmView", "CatalogCrmView", "CatalogCrmViewPortrait",
              "MultiTargetCrmViewPortrait", "VariableMultiTargetCrmView", "CatalogDynamicCrm", "UserDetailsCrmView",
              "ConnectToFacebookCrmView", "VariableCrmProductInformationView"},
    .StandIns = BindCrmStandIns,
});

}  // namespace
}  // namespace qs::app
