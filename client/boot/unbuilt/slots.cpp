#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/games_storage.h"

namespace qs::app {
namespace {

class EmptyGamesStorage final : public Object, public slots::IGamesStorage {
 public:
  const std::vector<std::shared_ptr<api::games::IGameData>>& Games() const override { return _games; }

 private:
  const std::vector<std::shared_ptr<api::games::IGameData>> _games;
};

class EmptyGameModel final : public Object, public slots::IGameModel {
 public:
  using Game = std::shared_ptr<api::init::IGameTileConfiguration>;

  std::vector<Game> Games() const override { return {}; }
  Game GetGame(int) const override { return nullptr; }
  Game GetGameConfigurationWithTileId(int) const override { return nullptr; }
};

// A test may bind its own games instead.
void BindSlotsStandIns(Container& container) {
  container.Bind<EmptyGamesStorage>().As<slots::IGamesStorage>().IfUnbound();
  container.Bind<EmptyGameModel>().As<slots::IGameModel>().IfUnbound();
}

const Unbuilt kSlots({
    .Bindings = {"ExitGameCommand", "GameModel", "GamesStorage", "CurrentGameSession",
                 "SlotGameModuleInitialiser", "GamesInfoApi", "SlotGameLoader", "SlotGameService",
                 "SlotGameServiceStart", "BetWarningModel", "BetUpModel", "PetMetaErrorHandler"},
    .LoadingSteps = {"SlotGameService"},
    .Views = {"GamePreloaderView", "GameView"},
    .StandIns = BindSlotsStandIns,
});

}  // namespace
}  // namespace qs::app
