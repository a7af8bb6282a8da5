/*
 * Offers debug commands for slot games in one command group. The panel and area commands change
 * flags in the shared debug model, while the speed command goes straight to the unified player. No
 * state is kept here, so the commands agree with whatever else changes the model.
 */
#include "base/log/log.h"
#include "client/core/debug/debug_command.h"
#include "client/features/slots/slot_game_debug_model.h"
#include "client/features/slots/unified_player.h"

namespace qs::slots {

// Shows the slot games' debug tools and changes the speed of the open game.
class SlotGameModuleDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    using Self = SlotGameModuleDebugCommand;
    using debug::groups::kGame;
    // The lambdas capture this, so the command object must outlive its entries. The state is read
    // from the model on each query and thus follows ToggleInGameDebugPanel too.
    commands.Add("InGameDebugPanel",
                 debug::DebugToggle{[this] { return _debugModel.IsDebugPanelEnabled().Value(); },
                                    [this] { _debugModel.SetDebugPanelEnabled(true); },
                                    [this] { _debugModel.SetDebugPanelEnabled(false); }},
                 {.Group = kGame});
    commands.Add("ToggleInGameDebugPanel", this, &Self::ToggleInGameDebugPanel, {.Group = kGame});
    commands.Add("ChangeGameSpeed", this, &Self::ChangeGameSpeed,
                 {.Group = kGame, .Description = "Set game speed modifier in game", .Parameters = {{"speed"}}});
    commands.Add("ToggleTolvarDebugAreas", this, &Self::ToggleTolvarDebugAreas,
                 {.Group = kGame, .Description = "Enable/Disable Tolvar debug areas"});
  }

 private:
  void ToggleInGameDebugPanel() {
    _debugModel.SetDebugPanelEnabled(!_debugModel.IsDebugPanelEnabled().Value());
    // Reads the model again, so the log shows the value after the change.
    Log::Info(this, "IsDebugPanelEnabled: {0}", _debugModel.IsDebugPanelEnabled().Value());
  }

  void ChangeGameSpeed(float speed) {
    // UnifiedPlayer throws InvalidOperationException when no game is open, and then the line below
    // logs nothing.
    _unifiedPlayer.SetSpeed(speed);
    Log::Info(this, "Game speed: {0}", speed);
  }

  void ToggleTolvarDebugAreas() {
    _debugModel.SetTolvarDebugAreasEnabled(!_debugModel.IsTolvarDebugAreasEnabled().Value());
  }

  IUnifiedPlayer& _unifiedPlayer = Inject<IUnifiedPlayer>();
  SlotGameDebugModel& _debugModel = Inject<SlotGameDebugModel>();
};

namespace {
const debug::DebugCommandClass<SlotGameModuleDebugCommand> kSlotGameCommands;
}

}  // namespace qs::slots
