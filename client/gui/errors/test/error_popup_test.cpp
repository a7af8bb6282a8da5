/*
 * Tests the popups that the player sees: the error popup, the network loss popup and the server
 * busy popup. Errors go in through the real reporter or service, the test taps buttons on the fake
 * stage, and callbacks leave a letter in _calls. The order of these letters shows which callbacks
 * ran and when. ServerBusyTest builds on the same fixture and adds the routine runner that the
 * timed retries need.
 */
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/server_busy_service.h"
#include "client/core/network/network_reachability.h"
#include "client/core/network/testing/fake_network_reachability.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/gui/errors/impl/network_loss_popup_manager.h"
#include "client/gui/errors/test/errors_test.h"
#include "client/gui/errors/ui/simplified_stack_trace.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/managed_view.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"

namespace qs::errors {
namespace {

using app::UIState;

class ErrorPopupTest : public ErrorsTest {
 protected:
  // Without a letter the error gets an empty Action, which counts as having no callback.
  void Report(const CataloguedError& error, const std::string& call = {}) {
    Reporter().Report(error(), call.empty() ? Action() : Action([this, call] { _calls += call; }));
  }

  std::string _calls;
};

TEST_F(ErrorPopupTest, TellsThePlayerWhatHappened) {
  Report(Error::GenericError, "a");
  EXPECT_TRUE(IsActive(UIState::Error));
  EXPECT_EQ(_stage.TextOf("ErrorView/_titleText"), "Oh no");
  EXPECT_EQ(_stage.TextOf("ErrorView/_messageText"), "Something broke");
  EXPECT_EQ(_stage.TextOf("ErrorView/_userAndBuildInfo"), Recorded("uid") + " | 1.0.0");
  EXPECT_EQ(_analytics->Shown, std::vector<std::string>{"ERROR_GENERIC"});
  // Equal to the error on screen, so it is dropped together with its callback "b", and a single
  // Dismiss closes everything.
  Report(Error::GenericError, "b");
  Dismiss();
  EXPECT_EQ(_calls, "a") << "an equal error is the same to the player";
  EXPECT_FALSE(IsActive(UIState::Error));
  EXPECT_FALSE(_stage.Shows("Something broke"));
}

// The first callback is bound to an object that is gone, so it cannot run. The popup therefore
// adopts "a" from the next equal error. By the time "b" arrives there is a callback that can run,
// so "b" is dropped.
TEST_F(ErrorPopupTest, TakesTheActionOfAnEqualErrorIfItHasNoneThatCanRun) {
  struct Popup : Object {};
  auto closed = Make<Popup>();
  Reporter().Report(Error::GenericError(), Action(closed.get(), [] {}));
  closed.reset();
  Report(Error::GenericError, "a");
  Report(Error::GenericError, "b");
  Dismiss();
  EXPECT_EQ(_calls, "a");
}

// The two errors differ but carry the same exception, so one Dismiss is enough to close the popup.
// Both callbacks still run, the later one first.
TEST_F(ErrorPopupTest, ShowsAFailureOnceThatTwoPlacesReport) {
  const auto failure = std::make_exception_ptr(Exception("refused"));
  const auto report = [&](const CataloguedError& error, const std::string& call) {
    Reporter().Report(error().CloneWithException(failure), [this, call] { _calls += call; });
  };
  report(Error::GenericError, "a");
  report(DiamondCurrencyErrors::BonusReady, "b");
  Dismiss();
  EXPECT_FALSE(IsActive(UIState::Error));
  EXPECT_EQ(_calls, "ba");
}

// The newest error is shown first and the older one after it. Callbacks wait until the last popup
// is closed and then run from newest to oldest, here "b" before "a".
TEST_F(ErrorPopupTest, GoesOnAfterTheLastError) {
  Report(Error::GenericError, "a");
  Report(DiamondCurrencyErrors::BonusReady, "b");
  Dismiss();
  EXPECT_TRUE(_stage.Shows("No bonus"));
  EXPECT_TRUE(IsActive(UIState::Error));
  EXPECT_EQ(_calls, "");
  Dismiss();
  EXPECT_EQ(_calls, "ba") << "what the first error needs must not be lost";
  // An error without a callback shows that the earlier callbacks are not run a second time.
  Report(DiamondCurrencyErrors::BonusReady);
  Dismiss();
  EXPECT_EQ(_calls, "ba");
}

// The action of the second error decides what becomes of "a", the callback of the first. If it
// reports a new error, "a" waits until that popup is closed, which gives "ca". If it restarts the
// client, "a" is dropped.
TEST_F(ErrorPopupTest, RunsNoOlderCallbackAfterARestartNorBelowANewError) {
  const auto reportTwo = [&](Action second) {
    _calls.clear();
    Report(Error::GenericError, "a");
    Reporter().Report(DiamondCurrencyErrors::BonusReady(), std::move(second));
    Dismiss();
    Dismiss();
  };
  reportTwo([&] { Report(DiamondCurrencyErrors::BonusReady, "c"); });
  EXPECT_EQ(_calls, "");
  Dismiss();
  EXPECT_EQ(_calls, "ca");
  reportTwo([&] { _stage.Restarts().Restart(); });
  EXPECT_EQ(_calls, "");
}

// Both errors end in a restart, so the second is not shown, and one Dismiss makes a single restart
// attempt.
TEST_F(ErrorPopupTest, TellsOnceWhyTheClientRestarts) {
  auto& restarts = _stage.Restarts();
  Reporter().Report(Error::GenericError(), restarts.RestartAction());
  Reporter().Report(DiamondCurrencyErrors::BonusReady(), restarts.RestartAction());
  EXPECT_EQ(_analytics->Shown, std::vector<std::string>{"ERROR_GENERIC"});
  const int before = restarts.RestartAttempts();
  Dismiss();
  EXPECT_EQ(restarts.RestartAttempts(), before + 1);
  EXPECT_FALSE(IsActive(UIState::Error));
}

TEST_F(ErrorPopupTest, ForgetsAllErrorsWhenTheClientRestarts) {
  Report(Error::GenericError, "a");
  Report(DiamondCurrencyErrors::BonusReady, "b");
  _stage.Restarts().Restart();
  _stage.Step(2);
  EXPECT_FALSE(IsActive(UIState::Error));
  EXPECT_FALSE(_stage.Shows("Something broke"));
  EXPECT_EQ(_calls, "");
  Report(Error::GenericError, "c");
  Dismiss();
  EXPECT_EQ(_calls, "c");

  _stage.Restarts().Restart();
  // Reported after the restart but before the composition is reset, so it still belongs to the run
  // that is ending.
  Report(Error::GenericError, "d");
  Composition::Reset(_stage.Container());
  _stage.Step(2);
  EXPECT_FALSE(_stage.Shows("Something broke")) << "a late error of the former run";
}

TEST_F(ErrorPopupTest, IsReadyForTheNextErrorWhenOneCannotBeShown) {
  // The popup cannot load now, so the UI state must be off again at once and "a" is not run.
  _stage.Bundles().Break("Popup_Error");
  Report(Error::GenericError, "a");
  EXPECT_FALSE(IsActive(UIState::Error));
  EXPECT_EQ(_calls, "");
  // With the bundle back, the next error must show as usual, without "a" returning.
  _stage.Bundles().Add("Popup_Error", _stage.Bundles().Other("Popup_Error"));
  Report(Error::GenericError, "b");
  Dismiss();
  EXPECT_EQ(_calls, "b");
}

// Keeps the last two parts of each name and ends each with a space: "A.B.Class.Method (x)" becomes
// "Class.Method ". Blank lines, a lone "at", "main" and "?" give nothing. C++ names lose their
// arguments, their "::" becomes a dot, and an anonymous namespace is skipped, so the last call
// becomes "shop.Count ".
TEST(SimplifiedStackTraceTest, NamesClassAndFunctionOfEachCall) {
  EXPECT_EQ(SimplifiedStackTrace("  \n\n   "), "");
  EXPECT_EQ(SimplifiedStackTrace("  at A.B.Class.Method (x)\nNs.Class:Method (x)\nat\nmain"),
            "Class.Method Ns.Class:Method ");
  EXPECT_EQ(SimplifiedStackTrace("  at qs::shop::ShopModel::Load(int, qs::Task<>)\n  at ?\n"
                                 "  at qs::shop::(anonymous namespace)::Count(std::string const&)"),
            "ShopModel.Load shop.Count ");
}

TEST_F(ErrorPopupTest, CoversTheClientWhileTheNetworkIsLost) {
  const auto network = Make<network::FakeNetworkReachability>();
  network->IsReachable = false;
  _stage.Container().Instance(network).As<network::INetworkReachability>();
  const auto manager = _stage.Container().Create<NetworkLossPopupManager>();
  const GameObject& layer = *_stage.Container().Get<app::MainScene>().NetworkStatusLayer;
  const auto popups = [&] {
    // Gives a popup time to load or to go before the views are counted.
    _stage.Step(2);
    return layer.GetAllInChildren<views::ManagedView>(Search::All).size();
  };

  // The popup is not open, so there is nothing to hide.
  network->ReachabilityChanged(true);
  EXPECT_EQ(popups(), 0u);
  network->ReachabilityChanged(false);
  // A repeated loss must not open a second popup.
  network->ReachabilityChanged(false);
  EXPECT_EQ(popups(), 1u);
  EXPECT_TRUE(IsActive(UIState::NetworkLoss));
  _stage.Restarts().Restart();
  EXPECT_EQ(popups(), 1u);
  network->ReachabilityChanged(true);
  EXPECT_EQ(popups(), 0u);
  EXPECT_FALSE(IsActive(UIState::NetworkLoss));
}

class ServerBusyTest : public ErrorPopupTest {
 protected:
  ServerBusyTest() {
    // The routine runner needs a component in the scene to run on.
    auto& host = _stage.Engine().GetScene().Create("Host").Add<utils::EngineHost>();
    _stage.Container().Instance(Make<utils::RoutineRunner>(host)).As<utils::IRoutineRunner>();
    _stage.Platform().Random->Integers = {10, 10};
  }

  void Fail(const std::string& request) {
    _stage.Container().Get<IServerBusyService>().ReportServerIsDown(std::make_exception_ptr(Exception("503")),
                                                                    [this, request] { _calls += request; });
  }
  // Waits just past the ten-second countdown, because the buttons stay hidden until it ends.
  void Retry() {
    _stage.Wait(10.1f);
    EXPECT_TRUE(_stage.Find("ServerBusyView/_buttonContainer").IsActive());
    _stage.Tap("ServerBusyView/_retryButton");
  }
};

// Three failures share one popup and one monitoring record. The first Retry runs "a" at once, and
// "b" follows a second later. Then "d" fails, which stops the timer for "c" and opens the popup
// again. The second Retry runs "c" at once and "d" a second later, so three seconds are enough for
// "abcd".
TEST_F(ServerBusyTest, LetsTheRequestsGoOneByOne) {
  for (const char* each : {"a", "b", "c"}) Fail(each);
  EXPECT_EQ(_monitoring->Exceptions.size(), 1u);
  EXPECT_EQ(Recorded("source") + " " + Recorded("severity"), "ERROR_SERVER_IS_BUSY Minor");
  EXPECT_EQ(_stage.TextOf("ServerBusyView/_userAndBuildInfo"), Recorded("uid") + " | 1.0.0");
  EXPECT_TRUE(IsActive(UIState::ServerBusy));
  _stage.Step();
  EXPECT_FALSE(_stage.Find("ServerBusyView/_buttonContainer").IsActive());
  EXPECT_EQ(_stage.TextOf("ServerBusyView/_timer"), "00:00:09");

  Retry();
  EXPECT_EQ(_calls, "a");
  EXPECT_FALSE(IsActive(UIState::ServerBusy));
  EXPECT_EQ(_analytics->Stops, 1);
  _stage.Wait(1.1f);
  EXPECT_EQ(_calls, "ab");

  Fail("d");
  _stage.Wait(2);
  EXPECT_EQ(_calls, "ab") << "the server is busy again";
  Retry();
  _stage.Wait(3);
  EXPECT_EQ(_calls, "abcd");
}

// The busy popup is hidden while an error is on screen and comes back after it, without losing its
// place.
TEST_F(ServerBusyTest, MakesRoomForErrors) {
  Fail("a");
  Report(Error::GenericError);
  EXPECT_FALSE(_stage.Find("ServerBusyView").IsActive());
  Dismiss();
  EXPECT_TRUE(_stage.Find("ServerBusyView").IsActive());
}

// The failed load leads straight to Hide, so "a" runs inside the call to Fail.
TEST_F(ServerBusyTest, KeepsNoRequestWaitingForAPopupThatCannotBeShown) {
  _stage.Bundles().Break("Popup_ServerBusy");
  Fail("a");
  EXPECT_EQ(_calls, "a");
  EXPECT_FALSE(IsActive(UIState::ServerBusy));
}

}  // namespace
}  // namespace qs::errors
