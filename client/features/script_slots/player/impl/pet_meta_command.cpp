/*
 * Adds a debug command that hands the open script game's event handler a made-up error, as if the
 * game had sent it, so the client's reaction can be tried without a stuck game.
 */
#include "client/core/debug/debug_command.h"
#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/player/pellacor_player_factory.h"

namespace qs::script_slots {
namespace {

class PetMetaCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    commands.Add("ThrowPetMetaError", this, &PetMetaCommand::ThrowPetMetaError, {.Group = debug::groups::kPetMeta});
  }

  // Some games report this error when they are stuck. The client can then reload them.
  void ThrowPetMetaError() {
    const auto player = _players.CurrentPlayer();
    // The factory holds the player weakly, so null here means that no player is alive to take the
    // error.
    if (!player) throw InvalidOperationException("No script game is open");
    player->PellacorEvents()->EventCallbackHandler(
        "error",
        R"({"code": 1,"message": "PetLevelBannerScene.TimelineScenery: The following unloaded sceneries are holding )"
        R"(up loading: PetLevelBannerScene.TimelineScenery", "fatal": false})");
  }

  PellacorPlayerFactory& _players = Inject<PellacorPlayerFactory>();
};

const debug::DebugCommandClass<PetMetaCommand> kPetMetaCommands;

}  // namespace
}  // namespace qs::script_slots
