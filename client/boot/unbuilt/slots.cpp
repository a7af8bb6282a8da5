#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/slots/bet_up_model.h"
#include "client/features/slots/games_storage.h"

namespace qs::app {
namespace {

class EmptyGamesStorage final : public Object, public slots::IGamesStorage {
 public:
  const std::vector<std::shared_ptr<api::games::IGameData>>& Games() const override { return _games; }
  collections::IBindableProperty<int>& RedirectGameId() override { throw Exception("No catalogue."); }
  std::int64_t CurrentMinBet() const override { throw Exception("No catalogue."); }
  std::int64_t CurrentMaxBet() const override { throw Exception("No catalogue."); }
  std::shared_ptr<api::games::IGameData> GetGameDataByGameId(int) const override { return nullptr; }
  std::shared_ptr<api::games::IGameData> GetGameDataByGameTileId(int) const override { return nullptr; }
  std::shared_ptr<const api::games::SubcategoryData> GetSubcategoryData(int) const override { return nullptr; }
  void StoreGames(std::shared_ptr<const api::games::GamesResponse>) override {}
  void SetRedirectGameId(int) override {}

 private:
  const std::vector<std::shared_ptr<api::games::IGameData>> _games;
};

class NoBetUpTiers final : public Object, public slots::IBetUpModel {
 public:
  const std::vector<std::shared_ptr<const api::event_tiers::TierItem>>& Tiers() const override { return _tiers; }
  std::shared_ptr<IPromise<>> RequestTiers() override { return FulfilledPromise(); }

 private:
  const std::vector<std::shared_ptr<const api::event_tiers::TierItem>> _tiers;
};

// A test may bind its own games instead.
void BindSlotsStandIns(Container& container) {
  container.Bind<EmptyGamesStorage>().As<slots::IGamesStorage>().IfUnbound();
  container.Bind<NoBetUpTiers>().As<slots::IBetUpModel>().IfUnbound();
}

const Unbuilt kSlots({
    .Bindings = {"FreeSpinModel", "ExitGameCommand", "GamesStorage", "CurrentGameSession",
                 "SlotGameModuleInitialiser", "SlotGameLoader", "SlotGameService",
                 "SlotGameServiceStart", "BetWarningModel", "SlotMetaInstaller", "BetUpModel", "PetMetaErrorHandler"},
    .LoadingSteps = {"SlotGameService"},
    .Views = {"GamePreloaderView", "GameView"},
    .StandIns = BindSlotsStandIns,
});

}  // namespace
}  // namespace qs::app
