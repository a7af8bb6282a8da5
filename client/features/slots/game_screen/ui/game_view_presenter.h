/*
 * Turns events of the player and the client into UI states, wallet calls and commands. Play and
 * spin are tracked apart: play events set IsPlaying, while spin events set Spinning and drive the
 * coin display from the withdrawal to the win. The home button and the back button leave through
 * the same command.
 */
#pragma once

#include <exception>
#include <memory>

#include "client/features/slots/game_screen/ui/game_view.h"
#include "client/features/slots/player/slot_player.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IQsAnalyticsModel;
}
namespace qs::app {
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::audio {
class IAudioManager;
}
namespace qs::crash {
class GamePlayerAudio;
}
namespace qs::popups {
class GameHandlers;
}
namespace qs::tutorials {
class ITutorialModel;
}
namespace qs::utils {
class IVirtualEngine;
}
namespace qs::wallet {
class ICoinWalletModel;
class IZarnelWalletModel;
}  // namespace qs::wallet

namespace qs::slots {

class ICurrentGameSession;
class IExitGameCommand;
class ISlotGameLoader;
class IUnifiedPlayer;
class PetMetaErrorHandler;

// Connects the open game to the client: UI states, the coin counter, sound, pause, popups, errors and the way out.
class GameViewPresenter final : public views::BasePresenter<GameView> {
 public:
  void Initialize() override;
  // Allows synchronization in both wallets before it asks for it, since a spin may have left the
  // coin display in the middle of a round.
  void Dispose() override;

 private:
  // The frame is fitted to the game's rectangle here, not in Initialize.
  void OnTransitionInFinished() override;

  void SubscribeToPlayer();
  void OnPlayStarted();
  void OnPlayEnded();
  // Closes the previous round and synchronizes first, so that the stake comes off a current
  // balance, and only then marks the new round.
  void OnSpinStarted(SpinStartedPayload spin);
  void OnSpinEnded(SpinEndedPayload spin);
  void OnGameRulesToggled(bool isActive);
  // The order of the tests decides: a pet meta reload error is reported even if it is also
  // non-fatal, and other non-fatal ones are ignored.
  void ReloadGameOrRestartApplication(std::exception_ptr failure);

  void OnMuteChanged(bool isMuted);
  void OnPause(bool isPaused);
  // A spin that began at 100 s and still plays at 161 s can be left even while popups are barred.
  void OnBackButtonPressed();
  void OnUiStateChanged(std::shared_ptr<const app::StateProperties> state);
  void LeaveGame();

  IUnifiedPlayer& _player = Inject<IUnifiedPlayer>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  ISlotGameLoader& _gameLoader = Inject<ISlotGameLoader>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  wallet::IZarnelWalletModel& _zarnel = Inject<wallet::IZarnelWalletModel>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  Container& _container = Inject<Container>();
  utils::IVirtualEngine& _engine = Inject<utils::IVirtualEngine>();
  ICurrentGameSession& _session = Inject<ICurrentGameSession>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  IExitGameCommand& _exitGameCommand = Inject<IExitGameCommand>();
  crash::GamePlayerAudio& _gameAudio = Inject<crash::GamePlayerAudio>();
  PetMetaErrorHandler& _petMetaErrors = Inject<PetMetaErrorHandler>();
  audio::IAudioManager& _audio = Inject<audio::IAudioManager>();
  // Null until Initialize has run, so Dispose tests it.
  std::shared_ptr<popups::GameHandlers> _gameHandlers;
  double _spinStart = 0;  // in seconds of game time
  bool _areRulesShown = false;
};

}  // namespace qs::slots
