#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kSlots({
    .Bindings = {"FreeSpinModel", "ExitGameCommand", "GameModel", "GamesStorage", "CurrentGameSession",
                 "SlotGameModuleInitialiser", "GamesInfoApi", "SlotGameLoader", "SlotGameService",
                 "SlotGameServiceStart", "BetWarningModel", "SlotMetaInstaller", "BetUpModel", "PetMetaErrorHandler"},
    .LoadingSteps = {"SlotGameService"},
    .Views = {"GamePreloaderView", "GameView"},
});

}  // namespace
}  // namespace qs::app
