/*
 * Adds debug commands that open the tower or one of its popups on demand. Describe pairs each
 * command name with a member function. The tower goes through IOpenJackpotTowerCommand, while the
 * popups are opened straight from their definitions by the view manager, with no check of the
 * tower's status here.
 */
#include "client/core/debug/debug_command.h"
#include "client/features/jackpot_tower/open_jackpot_tower_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpot_tower {
namespace {

using views::ViewDefinitions;

class JackpotTowerDebugCommands final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    // Each command has to be a member function without parameters. That is why the popup is passed
    // to Show as a template argument: every definition yields its own function of this type.
    const auto add = [&](std::string name, void (JackpotTowerDebugCommands::*command)()) {
      commands.Add(std::move(name), this, command, {.Group = debug::groups::kJackpotTower});
    };
    add("ShowMockJackpotTower", &JackpotTowerDebugCommands::OpenTower);
    add("ShowJackpotTowerFreeEntryPopup",
        &JackpotTowerDebugCommands::Show<&ViewDefinitions::JackpotTowerFreeEntryPopup>);
    add("ShowJackpotTowerPaidEntryPopup",
        &JackpotTowerDebugCommands::Show<&ViewDefinitions::JackpotTowerPaidEntryPopup>);
    add("ShowJackpotTowerNoAccessPopup", &JackpotTowerDebugCommands::Show<&ViewDefinitions::JackpotTowerNoAccessPopup>);
    add("ShowJackpotTowerTutorialPopup",
        &JackpotTowerDebugCommands::Show<&ViewDefinitions::JackpotTowerTutorialInfoPopup>);
    add("ShowJackpotTowerWrongDoorPopup",
        &JackpotTowerDebugCommands::Show<&ViewDefinitions::JackpotTowerWrongDoorPopup>);
    add("ShowJackpotTowerEventEndConversionPopup",
        &JackpotTowerDebugCommands::Show<&ViewDefinitions::JackpotTowerEventEndConversionPopup>);
  }

 private:
  void OpenTower() { _open.Execute(); }
  // Takes the address of a definition, which is known at compile time. The definition itself is
  // read only when the command runs.
  template <auto* Definition>
  void Show() {
    _viewManager.OpenView(*Definition);
  }

  IOpenJackpotTowerCommand& _open = Inject<IOpenJackpotTowerCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Nothing refers to this constant by name, but it is what hands the class to the debug system.
const debug::DebugCommandClass<JackpotTowerDebugCommands> kTowerCommands;

}  // namespace
}  // namespace qs::jackpot_tower
