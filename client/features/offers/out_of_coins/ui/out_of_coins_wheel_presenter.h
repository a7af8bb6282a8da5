#pragma once

#include <memory>

#include "base/task.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::audio {
class IAudioManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::slots {
class IGamesStorage;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::offers {

class IOutOfCoinsModel;

// Draws how many spins the player needs. The last one collects the bonus, and the wheel lands on what the backend gave.
class OutOfCoinsWheelPresenter final : public views::BasePresenter<OutOfCoinsWheelView> {
 public:
  static constexpr float TopChanceLimit = 100;
  static constexpr int JackpotIndex = 0;
  static constexpr int GameTokenIndex = 9;      // where the second wheel shows the game that the player has won
  static constexpr int WheelSegmentsCount = 9;  // the other games on that wheel

  void Initialize() override;
  void Dispose() override;

 private:
  int DrawNumberOfAttempts() const;
  void OnSpinRequested(int attempt);
  Task<> Spin(int attempt);
  Task<int> FindSegment(int attempt, CancellationToken closed);
  OutOfCoinsWheelView::GameList GamesWith(int gameId) const;

  void HandleOnCoinsAwarded();
  void HandleOnGameTokenAwarded();
  // Gives the player what the wheel has collected, if that was not done yet.
  void HandOver();
  void PlayAudio(std::shared_ptr<audio::AudioConfig> sound);

  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  audio::IAudioManager& _audio = Inject<audio::IAudioManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  slots::IGamesStorage& _games = Inject<slots::IGamesStorage>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  IOutOfCoinsModel& _outOfCoins = Inject<IOutOfCoinsModel>();

  int _targetAttempt = 1;
  bool _hasUnclaimedPrize = false;
  std::shared_ptr<void> _withheld;  // the counter leaves out the coins that the wheel has yet to show
};

}  // namespace qs::offers
