#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/slots/games_storage.h"

namespace qs::app {
namespace {

class EmptyGamesStorage final : public Object, public slots::IGamesStorage {
 public:
  const std::vector<std::shared_ptr<api::games::IGameData>>& Games() const override { return _games; }

 private:
  const std::vector<std::shared_ptr<api::games::IGameData>> _games;
};

// A test may bind its own games instead.
void BindSlotsStandIns(Container& container) {
  container.Bind<EmptyGamesStorage>().As<slots::IGamesStorage>().IfUnbound();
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
