#pragma once

#include <string>
#include <utility>
#include <vector>

#include "base/event.h"
#include "base/task.h"
#include "client/core/debug/debug_command.h"
#include "client/core/wiring/installer.h"

namespace qs {
class IDevice;
class IRandom;
class IScreen;
}  // namespace qs
namespace qs::app {
class IRestartManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::network::push {
class IMessagingModel;
}
namespace qs::slots {
class ICurrentGameSession;
class IGameModel;
class ISlotGameLoader;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::views {
class IViewManager;
}

// What a bot needs to play the client by itself. A build for the bot runs ZavuzAziInstaller; the client doesn't.
namespace qs::qa {

class ZavuzAziGameProvider final : public Object {
 public:
  ZavuzAziGameProvider();

  Event<bool> GameLoaded;     // false if loading failed
  Event<bool> GameDestroyed;  // always true
  Event<> GameRoundStarted;
  Event<> GameRoundEnded;

  bool HasGame() const { return _hasGame; }
  const std::string& InternalGameName() const;
  std::vector<std::string> GameInternalNames() const;

  bool CanSpin() const;
  void GameSpin();
  void BetUp();
  void BetDown();
  void BetMax();
  void TriggerFeature(int featureId);
  // Taps the game anywhere, and asks for a spin. Does nothing if no game is open.
  void ClickRandomXYGame();

 private:
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  slots::ISlotGameLoader& _loader = Inject<slots::ISlotGameLoader>();
  slots::IGameModel& _games = Inject<slots::IGameModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  IScreen& _screen = Inject<IScreen>();
  IRandom& _random = Inject<IRandom>();
  bool _hasGame = false;
};

class ZavuzAziLobbyStateProvider final : public Object {
 public:
  ZavuzAziLobbyStateProvider();

  Event<> Updated;  // a view has opened or closed

  // The id of the main view, or an empty text.
  std::string GetCurrentVisualState() const;
  const std::string& AppVersion() const;

 private:
  views::IViewManager& _viewManager = Inject<views::IViewManager>();
  IDevice& _device = Inject<IDevice>();
};

class ZavuzAziCustomCommands final : public Object {
 public:
  // Runs a command of the QA console, found by its shown name in any case. An exception from the command itself leaves
  // this method; the task fails only if there is no such command.
  Task<> Execute(const std::string& commandName, const std::string& argument);

 private:
  Container& _container = Inject<Container>();
};

// All that the bot works with.
class ZavuzAziController final : public debug::DebugCommand {
 public:
  explicit ZavuzAziController(std::string clientName) : ClientName(std::move(clientName)) {}

  void Describe(debug::CommandList&) override {}

  const std::string ClientName;
  ZavuzAziGameProvider& Game = Inject<ZavuzAziGameProvider>();
  network::push::IMessagingModel& Messaging = Inject<network::push::IMessagingModel>();
  ZavuzAziLobbyStateProvider& Lobby = Inject<ZavuzAziLobbyStateProvider>();
  ZavuzAziCustomCommands& Commands = Inject<ZavuzAziCustomCommands>();
};

// Adds the bot's controller to the QA console's classes, which keep it. Run it when all models are bound.
class ZavuzAziInstaller final : public Installer {
 private:
  void BindServices() override;
};

}  // namespace qs::qa
