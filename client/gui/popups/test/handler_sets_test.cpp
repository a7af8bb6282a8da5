/*
 * Runs the lobby's handler set against real UI state and view layers and checks when popups open,
 * wait or give way to one another. Most tests set flags in the features, create and start the set,
 * move the UI state to Lobby and then step frames; news events are fired directly to see a popup
 * open without a frame. The fixture serves one plain popup for the requested bundles and notes
 * their locations in Opened. The allocation test instead steps the polling routine by hand.
 */
#include "client/gui/popups/handler_sets.h"

#include <gmock/gmock.h>

#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/core/utils/testing/test_routine_scheduler.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/slots/slot_analytics_model.h"
#include "client/gui/popups/test/features.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/testing/ui_state_bridge.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::popups {
namespace {

using app::UIState;
using views::ViewDefinitions;

// Stands in for every feature's popup.
class AnyPopupView final : public views::BaseClosableView {};

class AnyPopupPresenter final : public views::BaseClosablePresenter<AnyPopupView> {};

// Uses the client's real UI state and layers.
class HandlerSetTest : public testing::Test {
 protected:
  HandlerSetTest() {
    views::StartUiStateBridge(stage.Container());
    stage.Container()
        .Instance(Make<utils::RoutineRunner>(stage.Canvas().Add<utils::EngineHost>()))
        .As<utils::IRoutineRunner>();
    features.BindAll(stage.Container());
    stage.Presenters().Bind<AnyPopupView, AnyPopupPresenter>();
    stage.Bundles().Other = [this](const std::string& location) {
      // Noted before the template is made, so Opened counts requests for popups, not popups on
      // screen.
      Opened.push_back(location);
      return GrowTemplate<AnyPopupView>();
    };
  }

  app::IUIStateModel& UiState() { return stage.Container().Get<app::IUIStateModel>(); }
  bool IsOpen(const views::CataloguedView& view) { return stage.Views().IsViewOpen(*view); }
  void ClosePopup() {
    stage.PressBack();
    // Two frames let the popup go and the handlers poll again, so a waiting popup is already open
    // when this returns.
    stage.Step(2);
  }
  void EnterLobby() {
    handlers = stage.Container().Create<LobbyHandlers>();
    handlers->Start();
    UiState().ChangeState(UIState::Preloader, UIState::Lobby);
  }

  // Members are destroyed in reverse order: the handlers go first, then the stage whose bundle
  // callback writes to Opened, and the features last.
  Features features;
  std::vector<std::string> Opened;
  views::ViewStage stage{"UIStateModel"};
  std::shared_ptr<BaseHandlers> handlers;
};

TEST_F(HandlerSetTest, OpensWaitingPopupsOnlyWhileTheUiStateAllows) {
  features.Leaderboard->HasNewLeaderboard = features.IsPurchaseUnfinished = true;
  handlers = stage.Container().Create<LobbyHandlers>();
  handlers->Start();
  stage.Step(3);
  EXPECT_THAT(Opened, testing::IsEmpty());

  UiState().ChangeState(UIState::Preloader, UIState::Lobby);
  // No frame runs between clearing one state and setting the next, so each state has to hold the
  // popups back by itself and no poll sees a free moment.
  for (const UIState inTheWay : {UIState::Error, UIState::Tutorial, UIState::Notification, UIState::IsPlaying}) {
    UiState().UpdateState(inTheWay, true);
    stage.Step(3);
    UiState().UpdateState(inTheWay, false);
    EXPECT_THAT(Opened, testing::IsEmpty());
  }

  // The more urgent popup opens first and blocks the other.
  stage.Step(5);
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentResumptionRequired));
  EXPECT_EQ(Opened.size(), 1u);
  ClosePopup();
  EXPECT_TRUE(IsOpen(ViewDefinitions::LeaderboardStartedPopup));

  // Cleared before closing, because the poll that follows would still find a new leaderboard.
  features.Leaderboard->HasNewLeaderboard = false;
  ClosePopup();
  EXPECT_FALSE(stage.Views().HasViewOnLayer(views::ViewLayerNames::Popups));
}

TEST_F(HandlerSetTest, NewsOpenAPopupAtOnceButNeverOverAnother) {
  EnterLobby();
  stage.Step();
  features.IsResumptionRequiredChanged()(true);
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentResumptionRequired));

  features.Limit.Set(bonuses::ZarnelBonusModelStackLimitStatus::LimitJustReached);
  stage.Step(3);
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentResumptionRequired));
  // The news is kept, not used up, while another popup is in the way.
  EXPECT_EQ(features.Limit.Value(), bonuses::ZarnelBonusModelStackLimitStatus::LimitJustReached);
}

TEST_F(HandlerSetTest, ListensAlsoWhenPopupsWereAllowedFromItsStart) {
  // The set is created after the change to Lobby, so it gets no change event and must read the
  // current state to begin listening.
  UiState().ChangeState(UIState::Preloader, UIState::Lobby);
  handlers = stage.Container().Create<LobbyHandlers>();
  handlers->Start();
  stage.Step(2);
  features.IsResumptionRequiredChanged()(true);
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentResumptionRequired));
}

TEST_F(HandlerSetTest, ASeasonEndsOnlyAfterTheStarMapWasIntroduced) {
  features.IsStarMapNew = true;
  EnterLobby();
  stage.Step();
  ASSERT_TRUE(IsOpen(ViewDefinitions::StarscapesOnBoadingIntro));
  features.AutoPlays = true;
  features.SeasonEnd.Set(features.Now);
  features.SeasonUpdated();
  // Season news that is acted on would stop automatic play, so the unchanged flag shows that the
  // open intro held it back.
  EXPECT_TRUE(features.AutoPlays);
  ClosePopup();
  EXPECT_TRUE(IsOpen(ViewDefinitions::SeasonEndPopup));
}

TEST_F(HandlerSetTest, PollsOnAfterAHandlerHasFailed) {
  features.IsLinkBroken = true;
  features.Leaderboard->HasNewLeaderboard = true;
  stage.ExpectError("bad link");
  EnterLobby();
  stage.Step();
  // The failing link handler comes before the leaderboard's, so its error ends this pass; the next
  // frame must poll afresh.
  EXPECT_THAT(Opened, testing::IsEmpty());
  features.IsLinkBroken = false;
  stage.Step();
  EXPECT_TRUE(IsOpen(ViewDefinitions::LeaderboardStartedPopup));
}

TEST_F(HandlerSetTest, LeavesOutAPopupThatCannotBeLoadedForFiveMinutes) {
  features.Leaderboard->HasNewLeaderboard = true;
  features.Limit.Set(bonuses::ZarnelBonusModelStackLimitStatus::LimitJustReached);
  stage.Bundles().Other = [this](const std::string& location) {
    Opened.push_back(location);
    return location == ViewDefinitions::LeaderboardStartedPopup->LandscapeAssetPath ? nullptr
                                                                                    : GrowTemplate<AnyPopupView>();
  };
  EnterLobby();
  stage.Step();
  EXPECT_EQ(Opened.size(), 1u);
  handlers->Dispose();

  EnterLobby();
  stage.Step(10);
  // One request failed under the first set. The second set adds two, one of them for the generic
  // popup, which loads and opens.
  EXPECT_EQ(Opened.size(), 3u);
  EXPECT_TRUE(IsOpen(ViewDefinitions::GenericPopup)) << "the next popup has its turn";
  ClosePopup();
  // The two waits lie on either side of five minutes: after 290 seconds nothing is requested
  // again, after 310 the leaderboard's popup gets a new try.
  stage.Wait(290);
  EXPECT_EQ(Opened.size(), 3u);
  stage.Wait(20);
  EXPECT_EQ(Opened.size(), 4u);
}

TEST_F(HandlerSetTest, NothingIsLeftOfASetThatAHandlerDisposes) {
  EnterLobby();
  stage.Step();
  const std::weak_ptr<BaseHandlers> set = handlers;
  // Opening the popup changes the UI state, so this runs in the middle of a handler's action. The
  // pointer is emptied before Dispose, which makes the temporary the fixture's last hold on the
  // set; later state changes find null and do nothing.
  UiState().State().OnChange += [this](auto) {
    if (handlers) std::exchange(handlers, nullptr)->Dispose();
  };
  features.Leaderboard->HasNewLeaderboard = true;
  stage.Step();
  EXPECT_TRUE(set.expired());

  ClosePopup();
  features.IsResumptionRequiredChanged()(true);
  EXPECT_EQ(Opened.size(), 1u);
}

#if __has_feature(address_sanitizer)
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, std::size_t),
                                                         void (*)(const volatile void*));

TEST(HandlerSets, PollWithoutAllocating) {
  // Stepped by hand, because the engine's loop over its routines allocates.
  struct Runner final : utils::IRoutineRunner {
    RoutineHandle StartRoutine(Routine routine) override {
      Poll = std::move(routine);
      Poll.Step();
      return nullptr;
    }
    void StopRoutine(const RoutineHandle&) override {}
    Routine Poll{nullptr};
  };
  // The hooks are plain function pointers and cannot capture, hence a static; being thread-local,
  // it leaves out what other threads allocate.
  static thread_local int allocations = 0;
  ASSERT_TRUE(__sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; },
                                                        [](const volatile void*) {}));

  Features features;
  Stage stage;
  const auto runner = std::make_shared<Runner>();
  BindScreenServices(stage.Container());
  features.BindAll(stage.Container());
  app::BindSlot(stage.Container(), "UIStateModel");
  stage.Container().Bind<views::RecordingViewManager>().As<views::IQuellstarViewManager>();
  stage.Container().Instance(runner).As<utils::IRoutineRunner>();
  stage.Container().Create<LobbyHandlers>()->Start();
  stage.Container().Get<app::IUIStateModel>().ChangeState(UIState::Preloader, UIState::Lobby);
  const auto allocationsOfPoll = [&] {
    // The stage steps before the counter is reset, so the engine's own allocations are not
    // counted.
    stage.Step();
    allocations = 0;
    runner->Poll.Step();
    return allocations;
  };
  allocationsOfPoll();                // the new screen's first frame
  EXPECT_GT(allocationsOfPoll(), 0);  // the handlers subscribe
  EXPECT_EQ(allocationsOfPoll(), 0);
  // Lets go of the routine while the features and the stage still exist.
  runner->Poll = Routine(nullptr);
}
#endif

}  // namespace
}  // namespace qs::popups
