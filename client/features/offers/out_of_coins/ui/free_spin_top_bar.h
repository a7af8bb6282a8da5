/*
 * Declares the free spin bar as a view that only drives its animator and timer, and a presenter
 * that reads the models and pushes results into it. The view never asks for data, so what it shows
 * is as fresh as the last event the presenter received.
 */
#pragma once

#include "base/container.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/motion/animator.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::offers {

class IOutOfCoinsModel;

// Shows the player's free spin in the top bar, how long it lasts, and in a game whether it pays the next spin.
class FreeSpinTopBarView final : public views::SubView {
 public:
  // Set as a trigger, whereas Active and Disabled are bools that hold their value until the next
  // refresh.
  static constexpr AnimatorHash NoGame = "NoGame";
  static constexpr AnimatorHash Active = "Active";
  static constexpr AnimatorHash Disabled = "Disabled";

  Ref<Animator> BarAnimator{"_animator"};
  Ref<widgets::VerboseTimer> Countdown{"_countdownVerboseTimer"};
  Ref<GameObject> TimerPanel{"_timerPanel"};

  void Initialize() override { TimerPanel->SetActive(true); }

  void UpdateCurrentTime(TimeSpan time) { Countdown->SetTime(time); }
  void RefreshVisibility(bool isActive, bool isCorrectGame, bool isEnabled);
};

class FreeSpinTopBarPresenter final : public views::BasePresenter<FreeSpinTopBarView> {
 public:
  void Initialize() override;

 private:
  void RefreshVisibility();
  // The argument of TimeChanged is unused, because the time left is computed from the expiry.
  void UpdateCountdown(float);

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  slots::IUnifiedPlayer& _slotPlayer = Inject<slots::IUnifiedPlayer>();
  IOutOfCoinsModel& _outOfCoins = Inject<IOutOfCoinsModel>();
};

}  // namespace qs::offers
