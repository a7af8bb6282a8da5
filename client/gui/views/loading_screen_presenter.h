#pragma once

#include <exception>
#include <utility>

#include "base/task.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::views {

// The logic of a BaseLoadingScreenView. The payload's member `Loading` refers to what it waits for. If that fails, the
// player restarts the client. Closing the screen cancels it.
template <class TView, class TPayload>
class LoadingScreenPresenter : public BasePresenter<TView>, public IPayloadReceiver<TPayload> {
 public:
  void SetPayload(TPayload payload) override { _payload = std::move(payload); }
  void Initialize() override {
    this->View().OnSimulatedLoadingEnded += {this, &LoadingScreenPresenter::OpenNextScreen};
    _payload.Loading->Progress.Bind(Callback<float>(this, &LoadingScreenPresenter::ShowProgress));
    Spawn(WaitUntilLoaded());
  }
  void Dispose() override { _payload.Loading->CancellationTokenSource->Cancel(); }

 protected:
  // The next screen replaces this one. The back key does not close it, so if no screen opens, call CloseView.
  virtual void OpenNextScreen() = 0;
  virtual errors::Error ErrorFor(const std::exception_ptr&) const { return errors::Error::GenericError(); }

  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  TPayload _payload;

 private:
  static constexpr float kShareOfTheBar = 0.5f;  // simulated progress fills the rest

  void ShowProgress(float progress) { this->View().UpdateProgressBar(progress * kShareOfTheBar); }

  Task<> WaitUntilLoaded() {
    const CancellationToken closed = this->Token();
    try {
      co_await *_payload.Loading->Task;
    } catch (...) {
      const auto failure = std::current_exception();
      if (closed.IsCancelled()) co_return;
      _errors.Report(ErrorFor(failure).CloneWithException(failure), _restarts.RestartAction());
      co_return;
    }
    if (closed.IsCancelled()) co_return;
    ShowProgress(1);
    this->View().StartFakeLoading();
  }

  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
};

}  // namespace qs::views
