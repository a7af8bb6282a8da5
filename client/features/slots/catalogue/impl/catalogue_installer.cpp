/*
 * Names the bindings of the game catalogue: GameModel is bound as a model, the client of the games
 * info API as a single.
 */
#include "api/games/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/slots/catalogue/impl/game_model.h"

namespace qs::slots {
namespace {

const CompositionStep kSteps[] = {
    {"GameModel", BindModel<IGameModel, GameModel>},
    {"GamesInfoApi", BindSingle<api::games::IGamesInfoApi, api::games::GamesInfoApi>},
};

}  // namespace
}  // namespace qs::slots
