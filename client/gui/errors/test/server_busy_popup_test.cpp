/*
 * Tests the server busy popup with its real view, presenter and UI state model on a stage with a
 * fake platform. The fixture opens the view and then creates the presenter with an error as
 * payload, which starts the cooldown. The tests move the test clock and step a frame, because the
 * view switches between countdown and button only in its update. One test follows the cooldown to
 * the retry click, the other hides the popup behind the error state and brings it back.
 */
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/wiring/composition.h"
#include "client/gui/errors/ui/server_busy_presenter.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/scoped_stand_in.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::errors {
namespace {

// Keeps the last time that the view set, so that a test can read it.
struct Countdown final : widgets::BaseDisplayTimer {
  TimeSpan Shown;
  void SetTime(TimeSpan time) override { Shown = time; }
};

// An unexpected error report fails the test, and the second overload forwards to the first so that
// both do.
struct NoReporter final : IErrorReporter {
  void Report(const Error& error, Action) override { ADD_FAILURE() << error.Description; }
  void Report(const Error& error, const std::string&, ErrorSeverity, Action) override { Report(error, nullptr); }
  std::string ReportNewRelicHandledException(const Error&, ErrorSeverity) override { return {}; }
};

struct NoRestart final : app::IRestartManager {
  int RestartAttempts() const override { return 0; }
  void Setup(analytics::IInteractionAnalyticsModel&) override {}
  void Restart() override {}
  Action RestartAction() override { return nullptr; }
};

class ServerBusyPopup : public testing::Test {
 protected:
  ServerBusyPopup() {
    Container& container = _stage.Container();
    container.Bind<NoReporter>().As<IErrorReporter>();
    container.Bind<NoRestart>().As<app::IRestartManager>();
    // Takes only the UI state model from the client's own bindings, so that UpdateState reaches
    // the presenter through the real listener.
    for (const auto& slot : Composition::BindingOrder().Slots()) {
      if (slot.Name == "UIStateModel") slot.Value(container);
    }
    _stage.Platform().Device->Facts.ApplicationVersion = "5.1";
    // The presenter draws its cooldown from this list, so it lasts 12 seconds.
    _stage.Platform().Random->Integers = {12};

    _binder = container.Create<views::PresenterBinder>();
    _binder->Bind<ServerBusyView, ServerBusyPresenter>();
    _view = &_stage.Open<ServerBusyView>();
    _view->Initialize();
    _presenter = std::static_pointer_cast<ServerBusyPresenter>(_binder->CreatePresenter(
        *_view, views::Payload(Error("ERROR", "TITLE").CloneWithMetadata("", "uid", nullptr))));
  }

  void PassClock(double seconds) {
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    _stage.Step();
  }

  // Declared before the stage, so it is in place before the view is opened and is removed only
  // after the stage is gone.
  const ScopedStandIn<widgets::BaseDisplayTimer, Countdown> _countdown;
  Stage _stage;
  Handle<ServerBusyView> _view;
  std::shared_ptr<views::PresenterBinder> _binder;
  std::shared_ptr<ServerBusyPresenter> _presenter;
};

TEST_F(ServerBusyPopup, OffersAnotherTryAfterACountdown) {
  int closed = 0;
  _view->Transition().PlayOutCompleted += [&] { ++closed; };
  EXPECT_EQ(_stage.TextOf(_view->UserAndBuildInfo), "uid | 5.1");

  // 11 of the 12 seconds have passed, so at most one is left to show.
  PassClock(11);
  EXPECT_TRUE(_view->CountdownContainer->IsActive());
  EXPECT_FALSE(_view->ButtonContainer->IsActive());
  const TimeSpan shown = static_cast<Countdown&>(*_view->Timer).Shown;
  EXPECT_GT(shown, TimeSpan());
  EXPECT_LE(shown, TimeSpan::FromSeconds(1));

  PassClock(1);
  EXPECT_FALSE(_view->CountdownContainer->IsActive());
  EXPECT_TRUE(_view->ButtonContainer->IsActive());
  // The click travels through RetryClicked to the presenter's Dismiss, which closes the view.
  _view->RetryButton->Clicked();
  EXPECT_EQ(closed, 1);
}

TEST_F(ServerBusyPopup, MakesRoomForOtherErrors) {
  auto& state = _stage.Container().Get<app::IUIStateModel>();
  state.UpdateState(app::UIState::Error, true);
  EXPECT_FALSE(_view->Owner().IsActive());
  // Longer than the cooldown, which ends at a fixed time and so runs out while the view is hidden.
  PassClock(30);
  state.UpdateState(app::UIState::Error, false);
  EXPECT_TRUE(_view->Owner().IsActive());
  // Showing the view does not refresh it; the next update swaps the countdown for the button.
  _stage.Step();
  EXPECT_TRUE(_view->ButtonContainer->IsActive());
}

}  // namespace
}  // namespace qs::errors
