/*
 * Lets a test bot play the client: it follows rounds and loading, reports which view is shown, and
 * runs debug commands by name. The game provider turns player and loader events into its own and
 * passes actions on to the player. The lobby provider watches the view layers, and the custom
 * commands search the commands found through the container. The installer binds these three and
 * registers the controller through which a harness reaches them.
 */
#include "client/features/qa/automation/test_bot.h"

#include <algorithm>

#include "api/init/records.h"
#include "base/text.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/debug/debug_command_finder.h"
#include "client/core/debug/debug_command_register.h"
#include "client/core/network/secret_mask.h"
#include "client/core/utils/string_extensions.h"
#include "client/features/qa/automation/player_bets.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/player/game_input_handler.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/device/device.h"
#include "engine/device/random.h"
#include "engine/input/screen.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs::qa {

ZavuzAziGameProvider::ZavuzAziGameProvider() {
  _player.SpinStarted += {this, [this](const slots::SpinStartedPayload&) { GameRoundStarted(); }};
  _player.SpinEnded += {this, [this](const slots::SpinEndedPayload&) { GameRoundEnded(); }};
  // Builds the handlers for success and failure. The flag is set before the event is raised, so a
  // listener that asks for HasGame gets the new state.
  const auto load = [this](bool isLoaded) {
    return [this, isLoaded] {
      _hasGame = isLoaded;
      GameLoaded(isLoaded);
    };
  };
  _loader.LoadingSuccessful += {this, load(true)};
  _loader.LoadingFailed += {this, load(false)};
  _loader.ExitFinished += {this, [this] {
                             _hasGame = false;
                             GameDestroyed(true);
                           }};
}

const std::string& ZavuzAziGameProvider::InternalGameName() const { return _session.GameName(); }

std::vector<std::string> ZavuzAziGameProvider::GameInternalNames() const {
  std::vector<std::string> names;
  for (const auto& each : _games.Games()) names.push_back(each->InternalName);
  return names;
}

bool ZavuzAziGameProvider::CanSpin() const {
  const auto state = _uiState.State().Value();
  // No spin is possible while the UI state is unknown or forbids popups, even if the player is
  // ready. GameSpin doesn't check this itself, so callers ask here first.
  return state && state->CanPopupsBeShown && !_player.IsPlaying() && _player.Interactable();
}

void ZavuzAziGameProvider::GameSpin() { _player.Spin(); }
void ZavuzAziGameProvider::BetUp() { UnifiedPlayerBetExtensions::BetUp(_player); }
void ZavuzAziGameProvider::BetDown() { UnifiedPlayerBetExtensions::BetDown(_player); }
void ZavuzAziGameProvider::BetMax() { UnifiedPlayerBetExtensions::MaxBet(_player); }
void ZavuzAziGameProvider::TriggerFeature(int featureId) { _player.TriggerFeature(featureId); }

void ZavuzAziGameProvider::ClickRandomXYGame() {
  if (!_hasGame) return;
  PointerEvent tap;
  // X is drawn before Y; scripted random numbers depend on this order.
  tap.Position.X = static_cast<float>(_random.Integer(0, _screen.Width()));
  tap.Position.Y = static_cast<float>(_random.Integer(0, _screen.Height()));
  const bool isNative = _session.GameProvider() == slots::ProviderEnum::Tolvar;
  // Only a native game is searched for an input handler. For other games, or if none is found, the
  // tap is skipped and only the spin below remains.
  auto* const input = isNative ? Engine::Current().GetScene().FindFirst<slots::GameInputHandler>() : nullptr;
  if (input) {
    tap.Hit = &input->Owner();  // released elsewhere, it would be no tap
    input->OnPointerDown(tap);
    input->OnPointerUp(tap);
  }
  _player.Spin();
}

ZavuzAziLobbyStateProvider::ZavuzAziLobbyStateProvider() {
  const auto update = [this](const std::shared_ptr<views::ViewData>&) { Updated(); };
  // Subscribes to the layers that exist now, so that Updated follows each view added to or removed
  // from them.
  for (views::IViewLayer* each : _viewManager.Layers()) {
    each->ViewAdded += {this, update};
    each->ViewRemoved += {this, update};
  }
}

std::string ZavuzAziLobbyStateProvider::GetCurrentVisualState() const {
  using Names = views::ViewLayerNames;
  constexpr std::string_view kMainLayers[] = {Names::Root, Names::Screen, Names::Popups, Names::PopupsUpper};
  for (const views::IViewLayer* each : _viewManager.Layers()) {
    const views::IManagedView* const view = each->CurrentView();
    const auto definition = view ? view->ViewDef() : nullptr;
    // The first main layer, in the view manager's order, whose view has a definition decides the
    // state. Layers outside the list, or without a view, are passed over, and with no match the
    // result is empty.
    if (definition && std::ranges::count(kMainLayers, each->LayerId()) > 0) return definition->ViewId;
  }
  return "";
}

const std::string& ZavuzAziLobbyStateProvider::AppVersion() const { return _device.Facts.ApplicationVersion; }

Task<> ZavuzAziCustomCommands::Execute(const std::string& commandName, const std::string& argument) {
  const auto groups = debug::DebugCommandFinder::Find(_container);
  // Testers mail the log. The names of commands with an argument end in "...".
  const bool isSecret = network::IsSecret(commandName.substr(0, commandName.find('.')));
  // The name is tested for secrecy up to its first dot, or whole if it has none. So
  // "setApiToken..." is tested as "setApiToken", and the mask is logged in place of its argument.
  Platform::Get<IEngineLog>().Info("Execute " + utils::StringExtensions::ToCamelCase(commandName) + ", args: $" +
                                   (isSecret ? network::kMask : argument));
  for (const debug::CommandGroup& group : groups) {
    for (const debug::CommandRunner& each : group.Commands) {
      // The first match ends the search; a later command of the same name is not run.
      if (!EqualsIgnoreCase(each.Name, commandName)) continue;
      KeepAlive(each.Instance);  // for what the command starts, such as an alarm
      // A command without parameters gets an empty list, even if the caller supplied an argument.
      each.Execute(each.Parameters.empty() ? std::vector<debug::DebugArgument>()
                                           : std::vector{debug::DebugArgument(argument)});
      return Task<>::FromResult();
    }
  }
  // An unknown name is reported through the returned task and not thrown from this call.
  return Task<>::FromFailure(std::make_exception_ptr(Exception("Can't find command with name $" + commandName)));
}

void ZavuzAziInstaller::BindServices() {
  Container& container = GetContainer();
  container.Bind<ZavuzAziGameProvider>();
  container.Bind<ZavuzAziLobbyStateProvider>();
  container.Bind<ZavuzAziCustomCommands>();
  // Comes after the bindings, because the controller is created right here and not on first use.
  debug::DebugCommandRegister::RegisterCommandsClass(container.Create<ZavuzAziController>("QS"));
}

}  // namespace qs::qa
