#include "base/container.h"
#include "base/exception.h"
#include "client/boot/unbuilt.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_tile_clicked_command.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"

namespace qs::jackpots {
class TopTierJackpotWinHandler;
}

namespace qs::app {
namespace {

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

// Given only to the handler that offers the player's win, because its popup is not built. The backend keeps the win.
class NoTopTierJackpot final : public Object, public jackpots::ITopTierJackpotModel {
 public:
  using TilePtr = std::shared_ptr<api::init::IGameTileConfiguration>;

  collections::IBindableProperty<std::shared_ptr<const jackpots::JackpotWin>>& LastJackpotWinData() override {
    return _win;
  }
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator() const override { return nullptr; }
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator(const TilePtr&) const override { return nullptr; }
  std::shared_ptr<jackpots::IJackpotGame> GetTopTierJackpotGameDecorator(const TilePtr&) const override {
    return nullptr;
  }
  bool IsTopTierJackpotWin(const std::shared_ptr<jackpots::IJackpotTier>&) const override { return false; }
  bool IsTopTierConfigured() const override { return false; }
  Task<> Collect(std::shared_ptr<const jackpots::JackpotWin>) override {
    throw InvalidOperationException("There is no jackpot win to collect");
  }

 private:
  collections::BindableProperty<std::shared_ptr<const jackpots::JackpotWin>> _win;
};

void BindCrmStandIns(Container& container) {
  container.Bind<NoCrmTiles>().As<crm::ICrmTileModel, crm::ICrmTileDataReader, crm::ICrmTileClickedCommand>();
  container.Bind<NoCrmPlaces>().As<crm::IGameUiCrmCommand>();
  container.Bind<NoTopTierJackpot>()
      .As<jackpots::ITopTierJackpotModel>()
      .OnlyInto<jackpots::TopTierJackpotWinHandler>();
  // The real class. It is not initialised, because nothing would end the interactions that it starts for CRMs.
  container.Bind<crm::CrmAnalyticsModel>();
}

// LobbyOffersInstaller already binds CrmInSlotModel and the presenters of the direct-offer button and the in-slot area.
const Unbuilt kCrm({
    .Bindings = {"RequestAppTrackingPermissionCommand", "CrmTargetValidityCheckerProvider", "SendingDetailsCommand",
                 "CrmTileClickedCommand", "CrmInstaller", "VariableCrmInstaller"},
    .Handlers = {"CrmItemHandler"},
    .Views = {"ClaimTopTierJackpotView", "MultiTargetCrmView", "CatalogCrmView", "CatalogCrmViewPortrait",
              "MultiTargetCrmViewPortrait", "VariableMultiTargetCrmView", "CatalogDynamicCrm", "UserDetailsCrmView",
              "ConnectToFacebookCrmView", "VariableCrmProductInformationView"},
    .StandIns = BindCrmStandIns,
});

}  // namespace
}  // namespace qs::app
