#pragma once

#include <exception>
#include <memory>

#include "base/bindings/bindable_property.h"
#include "base/container.h"
#include "client/features/jackpots/jackpot_win.h"
#include "client/features/native_slots/bridge/tolvar_exception.h"

namespace qs::slots {
class IFreeSpinProvider;
}

namespace qs::native_slots {

class ITolvarEvents;
class ITolvarMethods;
class TolvarSpinHandler;
class TolvarSpinService;
struct CollectJackpotWinPayload;
struct FeatureTotalWinChangedPayload;
struct JackpotTriggeredPayload;
struct RoundEndedPayload;
struct RoundStartedPayload;

// The code of a TolvarMeridialException: what could not be reported to the backend.
namespace TolvarServerErrorCodes {
inline constexpr int TriggerJackpotFailed = 5013;
inline constexpr int CollectJackpotFailed = 5014;
inline constexpr int PlaceBetFailed = 5018;
inline constexpr int SettleBetFailed = 5019;
inline constexpr int FeatureTotalWinChangedFailed = 5020;
}  // namespace TolvarServerErrorCodes

class TolvarMeridialException : public ExceptionOf<TolvarMeridialException, TolvarException> {
  using ExceptionOf::ExceptionOf;
};

// Reports the rounds and jackpots to the backend. A spin ends when its round has been both shown and settled.
class TolvarSpinServerHandler final : public Object {
 public:
  TolvarSpinServerHandler(ITolvarEvents& events, std::shared_ptr<ITolvarMethods> methods,
                          std::shared_ptr<TolvarSpinService> spinService,
                          std::shared_ptr<TolvarSpinHandler> spinHandler);

  Event<> JackpotCollected;
  Event<> BalanceInsufficient;
  Event<std::exception_ptr> ErrorOccured;

  bindings::BindableProperty<bool> IsWaitingForSettleBetAfterRoundPresented;

  void Dispose();

 private:
  void OnRoundStarted(const RoundStartedPayload* round);
  void OnRoundEnded(const RoundEndedPayload* round);
  void OnRoundPresented();
  void OnJackpotTriggered(const JackpotTriggeredPayload* trigger);
  void OnCollectJackpotWin(const CollectJackpotWinPayload* win);
  void OnFeatureTotalWinChanged(const FeatureTotalWinChangedPayload* feature);

  void OnBetNotPlaced(std::exception_ptr failure);
  void OnBetSettled();
  void OnBetNotSettled(std::exception_ptr failure);
  void OnJackpotsWon(const jackpots::JackpotWinList& wins);

  void CountCallback();
  // Raises ErrorOccured with this code.
  Callback<std::exception_ptr> RaiseError(int code);

  const std::shared_ptr<ITolvarMethods> _methods;
  const std::shared_ptr<TolvarSpinService> _spinService;
  const std::shared_ptr<TolvarSpinHandler> _spinHandler;
  const std::shared_ptr<slots::IFreeSpinProvider> _freeSpins = InjectShared<slots::IFreeSpinProvider>();

  static constexpr int kSpinCallbacksCount = 2;  // the round has been shown; the bet is settled

  bool _isWaitingForSettleBet = false;
  int _callbacksRemaining = kSpinCallbacksCount;  // until the spin ends
};

}  // namespace qs::native_slots
