/*
 * Drives a GameStatusManager the way the page and the player would and compares what comes out.
 * Page reports enter as JSON through HandleGameStatusUpdate, round events through
 * HandleRoundLifeCycleEvents, and clicks through the two click methods. Messages to the page end
 * up in the recording connection, and events for subscribers in lists held by the fixture or the
 * test. Time moves only when a test steps or waits on the stage or sets its clock, so the order of
 * reports, steps and subscriptions is part of what each test checks.
 */
#include "client/features/script_rendering/button_deck/game_status_manager.h"

#include <gmock/gmock.h>

#include "base/exception.h"
#include "base/json.h"
#include "base/not_implemented_exception.h"
#include "client/features/script_rendering/bridge/pellacor_connection.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "engine/scene/scene.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Records what the page is told.
class RecordingConnection final : public Component, public IPellacorConnection {
 public:
  // Messages in the order they were sent. Tests empty it with Take, so that an expectation sees
  // only what came since the last one.
  std::vector<std::string> Sent;

  // Drops the scene's name up to the first dot: "ButtonDeckScene.SpinButton" with "Short" is kept
  // as "SpinButton Short". A name without a dot stays whole, because npos + 1 wraps to 0.
  void SendButtonEvent(const std::string& buttonName, const std::string& clickType) override {
    Sent.push_back(buttonName.substr(buttonName.find('.') + 1) + " " + clickType);
  }
  void SendAutoplayRequest(bool enable) override { Sent.push_back(enable ? "autoplay on" : "autoplay off"); }

  std::string MessageFromLobby(const std::string&, const std::string&) override { return {}; }
  void SetCallbackHandler(EventCallback) override {}
  void WatchdogStart() override {}
  void WatchdogKick() override {}
  void InformGameLoaded() override {}
  void ExternalHandleTouches(float, float, TouchPhase) override {}
  void SetRecordingMode(bool) override {}
  void SetExternalTouchEvents(bool) override {}
  void Dispose() override {}
  std::shared_ptr<CallbackInterface> GetCallbackInterface() const override { return nullptr; }
};

class GameStatusManagerTest : public testing::Test {
 protected:
  // Clicks reach the connection only while the object carries this tag: one test clears it and
  // then expects no message. The members below are built before this body runs.
  GameStatusManagerTest() {
    _root.SetTag(TessalineNativeFactory::kRootTag);
    _stage.Step();
  }

  // Wraps the data in the envelope that the page sends, with the type beside it. The data must be
  // valid JSON text, since it is parsed here.
  void Report(const char* type, const std::string& data) {
    _deck.HandleGameStatusUpdate(JsonObject{{"type", type}, {"data", Json::Parse(data)}});
  }
  // Sends one event per state, in the order given, because an event carries a single state. The
  // texts are a raw JSON fragment that must begin with a comma; they are repeated in each of the
  // events.
  void ReportButton(const std::string& name, const std::vector<std::string>& states, const std::string& texts = "") {
    for (const std::string& state : states) {
      Report("ButtonEvent", R"({"buttonName":")" + name + R"(","buttonState":")" + state + '"' + texts + "}");
    }
  }
  void ReportRound(RoundEvent event, const std::string& payload) {
    _deck.HandleRoundLifeCycleEvents(event, Json::Parse(payload));
  }
  void SubscribeToButtons() {
    _deck.SubscribeToButtonUpdates([this](const ButtonEvent& event) { _buttons.push_back(event.ToString()); });
  }
  void SubscribeToFrames() {
    _deck.SubscribeToFrameByFrameWinMeterUpdates([this](std::int64_t amount) { _amounts.push_back(amount); });
  }
  template <class T>
  static std::vector<T> Take(std::vector<T>& list) {
    // Returns the collected entries and leaves the list empty in one step.
    return std::exchange(list, {});
  }
  // Returns everything sent since the last Take, so messages left over from earlier in a test
  // would show up here too.
  std::vector<std::string> Clicked(ButtonId button, ClickType type = ClickType::Quick) {
    _deck.HandleButtonClick(button, type);
    return Take(_connection.Sent);
  }

  // The order of these members matters: the stage must exist before the object is created in its
  // scene, and the object before its components are added. The references stay usable because the
  // stage is destroyed last.
  Stage _stage;
  GameObject& _root = _stage.Engine().GetScene().Create("Pellacor");
  GameStatusManager& _deck = _root.Add<GameStatusManager>();
  RecordingConnection& _connection = _root.Add<RecordingConnection>();
  std::vector<std::string> _buttons;
  std::vector<std::int64_t> _amounts;
};

TEST_F(GameStatusManagerTest, ReportsAButtonOnceAFrameAndFoldsTheOthersIntoIt) {
  // Two states reported within one frame end up in a single event, enabled and visible, with both
  // texts.
  ReportButton("ButtonDeckScene.SpinButton", {"visible", "active"}, R"(,"msgLine1":"SPIN","msgLine2":"hold")");
  // A state that is not known is skipped without an error and leaves the earlier ones as they
  // were. The page's HomeButton comes out as ExitGame.
  ReportButton("UPIScene.HomeButton", {"visible", "deactive", "of another version"});
  // An unknown button name is skipped too: the expectation below lists two events only.
  ReportButton("ButtonDeckScene.NoSuchButton", {"visible"});
  _stage.Step();
  // The frame has passed before anybody subscribes, so the events must have been kept and are
  // handed over inside this call.
  SubscribeToButtons();
  EXPECT_THAT(
      Take(_buttons),
      ElementsAre("buttonId:Spin, msgLine1:SPIN, msgLine2:hold, autoplayActive:False, enabled:True, visible:True, "
                  "secondaryDisplayState:Spin",
                  "buttonId:ExitGame, msgLine1:, msgLine2:, autoplayActive:False, enabled:False, visible:True, "
                  "secondaryDisplayState:None"));

  // The stop button now speaks for Spin. It was never reported active, so the event says
  // enabled:False although the spin button was active, and its text "STOP" is not passed on. Three
  // steps give one event, as an unchanged button is not reported again.
  ReportButton("ButtonDeckScene.SpinButton", {"hidden"});
  ReportButton("ButtonDeckScene.StopButton", {"visible"}, R"(,"msgLine1":"STOP")");
  _stage.Step(3);
  EXPECT_THAT(Take(_buttons), ElementsAre("buttonId:Spin, msgLine1:, msgLine2:, autoplayActive:False, enabled:False, "
                                          "visible:True, secondaryDisplayState:Stop"));

  ReportButton("ButtonDeckScene.StopButton", {"hidden"});
  ReportButton("ButtonDeckScene.HelpExitSpinButton", {"active", "visible"});
  Report("BonusStateEvent", R"({"enabled":true})");
  _stage.Step();
  // A bonus report without the field "enabled" changes nothing, so the feature is still active
  // afterwards.
  Report("BonusStateEvent", "{}");
  EXPECT_TRUE(_deck.FeatureActive);
  EXPECT_THAT(Take(_buttons), ElementsAre("buttonId:Spin, msgLine1:, msgLine2:, autoplayActive:False, enabled:True, "
                                          "visible:True, secondaryDisplayState:Feature"));
}

TEST_F(GameStatusManagerTest, ClicksTheButtonThatIsInUse) {
  EXPECT_THAT(Clicked(ButtonId::Spin), ElementsAre("SpinButton Short")) << "the page has reported nothing yet";

  // The spin button is still the one that is shown.
  ReportButton("ButtonDeckScene.SpinButton", {"visible", "deactive"});
  // Both buttons are visible, but only this one is active, and it gets the click.
  ReportButton("ButtonDeckScene.FreeGameStopButton", {"visible", "active"});
  EXPECT_THAT(Clicked(ButtonId::Spin), ElementsAre("FreeGameStopButton Short"));
  // FreeGameStopButton is still visible and active at this point, yet the click goes to
  // StopButton.
  ReportButton("ButtonDeckScene.StopButton", {"visible", "active"});
  EXPECT_THAT(Clicked(ButtonId::Spin), ElementsAre("StopButton Short"));
  // The rules button has no long click: a long one is sent to the page as "Short".
  ReportButton("UPIScene.HelpNextGameRulesButton", {"visible", "active"});
  EXPECT_THAT(Clicked(ButtonId::GameRulesEnter, ClickType::Long), ElementsAre("HelpNextGameRulesButton Short"));

  // A direct click on an unknown button throws, while the start of a press on it is ignored.
  EXPECT_THROW(_deck.HandleButtonClick(ButtonId::Unknown, ClickType::Quick), KeyNotFoundException);
  _deck.HandleButtonClickWithPhase(ButtonId::Unknown, TouchPhase::Began);
  // Without the tag a click is dropped silently; it must not throw.
  _root.SetTag("");
  EXPECT_THAT(Clicked(ButtonId::Spin), IsEmpty());
}

TEST_F(GameStatusManagerTest, LetsClicksOnSpinSwitchTheAutoPlay) {
  // Each row sets up the three switches and the one visible button, then clicks Spin once and
  // expects exactly one message.
  const struct {
    // When set, a quick click during auto-play sends "autoplay off" instead of going to SpinButton
    // or StopButton. HoldAndSpinButton is exempt, as the last row shows.
    bool AnyClickEndsAutoPlay;
    bool IsAutoPlay;
    // During a feature a long click on the spin button sends "autoplay off" even though auto-play
    // is not reported as on.
    bool IsFeature;
    const char* InUse;
    ClickType Type;
    const char* Sent;
  } cases[] = {
      {false, false, false, "SpinButton", ClickType::Quick, "SpinButton Short"},
      {false, false, false, "SpinButton", ClickType::Long, "autoplay on"},
      {false, false, true, "SpinButton", ClickType::Long, "autoplay off"},
      {false, true, false, "SpinButton", ClickType::Long, "SpinButton Long"},
      {false, true, false, "StopButton", ClickType::Quick, "StopButton Short"},
      {false, true, false, "StopButton", ClickType::Long, "autoplay off"},
      {true, false, false, "SpinButton", ClickType::Quick, "SpinButton Short"},
      {true, false, false, "SpinButton", ClickType::Long, "autoplay on"},
      {true, false, true, "SpinButton", ClickType::Long, "autoplay off"},
      {true, true, false, "SpinButton", ClickType::Long, "autoplay off"},
      {true, true, false, "SpinButton", ClickType::Quick, "autoplay off"},
      {true, true, false, "StopButton", ClickType::Quick, "autoplay off"},
      {true, false, false, "StopButton", ClickType::Long, "StopButton Short"},
      {true, true, false, "HoldAndSpinButton", ClickType::Quick, "HoldAndSpinButton Short"},
  };
  // Checks the default, so it has to come before the loop changes the setting.
  EXPECT_TRUE(_deck.ShortClickToDisableAutoplay());
  for (const auto& each : cases) {
    // The difference of the two addresses is the row's index, which a failure then prints.
    SCOPED_TRACE(&each - cases);
    _deck.SetShortClickToDisableAutoplay(each.AnyClickEndsAutoPlay);
    Report("AutoPlayEvent", each.IsAutoPlay ? R"({"enabled":true})" : "{}");
    // Off is spelled out here because an empty bonus report would leave the feature of the
    // previous row active.
    Report("BonusStateEvent", each.IsFeature ? R"({"enabled":true})" : R"({"enabled":false})");
    for (const char* name : {"SpinButton", "StopButton", "HoldAndSpinButton"}) {
      // Converting one side to a string compares the text; two plain pointers would be compared by
      // address.
      const bool isInUse = name == std::string(each.InUse);
      // All three buttons are active in every row, so visibility alone decides which one is in
      // use.
      ReportButton(std::string("ButtonDeckScene.") + name, {isInUse ? "visible" : "hidden", "active"});
    }
    EXPECT_THAT(Clicked(ButtonId::Spin, each.Type), ElementsAre(each.Sent));
  }
  // The stop button is visible and still active from the loop, but a click on InternalStop sends
  // nothing during auto-play.
  Report("AutoPlayEvent", R"({"enabled":true})");
  ReportButton("ButtonDeckScene.StopButton", {"visible"});
  EXPECT_THAT(Clicked(ButtonId::InternalStop), IsEmpty());
}

TEST_F(GameStatusManagerTest, TakesAPressOfASecondForALongClick) {
  _deck.HandleButtonClickWithPhase(ButtonId::Spin, TouchPhase::Began);
  // Half a second is below the limit, so the click is sent on release and counts as short.
  _stage.Wait(0.5f);
  _deck.HandleButtonClickWithPhase(ButtonId::Spin, TouchPhase::Ended);
  EXPECT_THAT(Take(_connection.Sent), ElementsAre("SpinButton Short"));

  _deck.HandleButtonClickWithPhase(ButtonId::Spin, TouchPhase::Began);
  // After exactly one second nothing has been sent yet. The next frame sends the long click while
  // the button is still held down.
  _stage.Wait(1);
  EXPECT_THAT(_connection.Sent, IsEmpty());
  _stage.Step();
  EXPECT_THAT(Take(_connection.Sent), ElementsAre("autoplay on"));
  // The press was used up by the long click, so neither its release nor a second, stray one sends
  // anything.
  _deck.HandleButtonClickWithPhase(ButtonId::Spin, TouchPhase::Ended);
  _deck.HandleButtonClickWithPhase(ButtonId::Spin, TouchPhase::Ended);
  EXPECT_THAT(_connection.Sent, IsEmpty());

  // A press that began on the stop button starts no auto-play.
  ReportButton("ButtonDeckScene.StopButton", {"visible", "active"});
  // What the press may do is fixed when it begins, but the button is chosen when the second is
  // over. By then the stop button is hidden, so the page gets "SpinButton Long" instead of the
  // "autoplay on" seen above.
  _deck.HandleButtonClickWithPhase(ButtonId::Spin, TouchPhase::Began);
  ReportButton("ButtonDeckScene.StopButton", {"hidden"});
  _stage.Wait(2);
  EXPECT_THAT(_connection.Sent, ElementsAre("SpinButton Long"));
}

TEST_F(GameStatusManagerTest, CountsUpAWin) {
  SubscribeToFrames();
  // A frame of the stage lasts 1/32 s, so 0.125 s takes four frames of 250 each. The starting
  // amount is reported at once, before any step, and the six steps left over after 1000 report
  // nothing.
  Report("MeterEvent", R"({"name":"WinMeter","initialValue":0,"targetValue":1000,"updateDuration":0.125})");
  EXPECT_THAT(_amounts, ElementsAre(0));
  _stage.Step(10);
  EXPECT_THAT(Take(_amounts), ElementsAre(0, 250, 500, 750, 1000));

  // In single precision, neighbouring amounts of this size are 1,024 apart.
  Report("MeterEvent",
         R"({"name":"WinMeter","initialValue":12345678901,"targetValue":12345679999,"updateDuration":9})");
  // Without a duration the target is reported once, straight away. It also replaces the long count
  // before it, which is why three further steps add nothing.
  Report("MeterEvent", R"({"name":"WinMeter","targetValue":7})");
  _stage.Step(3);
  EXPECT_THAT(Take(_amounts), ElementsAre(12345678848, 7));

  // The distance between these two amounts does not fit in 64 bits, and the first one rounds up to
  // 2^63 in single precision, one more than fits. The count must still begin and end exactly and
  // pass through 0 after the first of its two frames.
  Report("MeterEvent", R"({"name":"WinMeter","initialValue":9223372036854775807,"targetValue":-9223372036854775808,
                           "updateDuration":0.0625})");
  _stage.Step(3);
  EXPECT_THAT(_amounts, ElementsAre(INT64_MAX, 0, INT64_MIN));
}

TEST_F(GameStatusManagerTest, KeepsWhatTheMetersShowUntilSomebodySubscribes) {
  // The second bet lacks "sufficientBalance", which then counts as false, and a meter with another
  // name is ignored. Both bets are handed over in order on subscribing.
  for (const char* bet : {R"({"name":"TotalBetMeter","targetValue":100,"sufficientBalance":true})",
                          R"({"name":"TotalBetMeter","targetValue":200})", R"({"name":"OtherMeter"})"}) {
    Report("MeterEvent", bet);
  }
  std::vector<std::pair<std::int64_t, bool>> bets;
  const auto noteBet = [&](const TotalBetMeterEvent& bet) { bets.emplace_back(bet.BetValue, bet.SufficientBalance); };
  _deck.SubscribeToTotalBetMeterUpdates(noteBet);
  EXPECT_THAT(bets, ElementsAre(std::pair(100, true), std::pair(200, false)));

  // Both wins wait for a subscriber, who gets the starting amount of each.
  for (const char* win : {"10", "20"}) {
    Report("MeterEvent",
           std::string(R"({"name":"WinMeter","updateDuration":1,"targetValue":99,"initialValue":)") + win + "}");
  }
  SubscribeToFrames();
  EXPECT_THAT(Take(_amounts), ElementsAre(10, 20));
  // One frame is 1/32 of the second: 20 + 79 / 32 = 22.47, reported as 22. The win that began at
  // 10 has been replaced.
  _stage.Step();
  EXPECT_THAT(_amounts, ElementsAre(22)) << "only the last win goes on";

  ReportButton("UPIScene.HomeButton", {"visible"});
  _stage.Step();
  // A reset removes the subscribers and the events that wait for one, but not the last known
  // state. The home button is therefore missing on subscribing and appears once ReplayStoredEvents
  // is called.
  _deck.Reset();
  bets.clear();
  Report("MeterEvent", R"({"name":"TotalBetMeter","targetValue":300})");
  EXPECT_THAT(bets, IsEmpty());
  SubscribeToButtons();
  EXPECT_THAT(_buttons, IsEmpty());
  // The bet of 300 came after the reset and was kept, so it is heard here and a second time from
  // the replay.
  _deck.SubscribeToTotalBetMeterUpdates(noteBet);
  _deck.ReplayStoredEvents();
  EXPECT_EQ(_buttons.size(), 1u);
  EXPECT_THAT(bets, ElementsAre(std::pair(300, false), std::pair(300, false)));
}

TEST_F(GameStatusManagerTest, GivesWholeWinsToASubscriberThatCountsItself) {
  std::vector<std::string> wins;
  // This subscriber gets the start and the target together instead of one amount per frame, so no
  // step is needed. A replay repeats the same win.
  _deck.SubscribeToWinMeterUpdates([&](const WinMeterEvent& win) {
    wins.push_back(std::to_string(win.InitialValue) + " to " + std::to_string(win.TargetValue));
  });
  Report("MeterEvent", R"({"name":"WinMeter","initialValue":5,"targetValue":50,"updateDuration":1})");
  _deck.ReplayStoredEvents();
  EXPECT_THAT(wins, ElementsAre("5 to 50", "5 to 50"));
}

TEST_F(GameStatusManagerTest, TellsAtOnceWhenAutoPlayBegins) {
  SubscribeToButtons();
  // No button has been reported yet, so there is no event to send. The new state is carried by the
  // first button event that follows.
  Report("AutoPlayEvent", R"({"enabled":true})");
  EXPECT_THAT(_buttons, IsEmpty());
  ReportButton("ButtonDeckScene.SpinButton", {"visible"});
  _stage.Step();
  // No step follows: a change of auto-play repeats the known button at once.
  Report("AutoPlayEvent", R"({"enabled":false})");
  ASSERT_EQ(_buttons.size(), 2u);
  EXPECT_THAT(_buttons[0], testing::HasSubstr("autoplayActive:True"));
  EXPECT_THAT(_buttons[1], testing::HasSubstr("autoplayActive:False"));
}

TEST_F(GameStatusManagerTest, StopsTheReelsEarlyDuringAutoPlay) {
  // Reports only "active", since it is this report that sets off the automatic click.
  const auto activateStop = [&] { ReportButton("ButtonDeckScene.StopButton", {"active"}); };
  _deck.AutoFastReelStopDelayMilliseconds = 500;
  // Auto-play is off, so the stop button is left alone however long it stays active.
  ReportRound(RoundEvent::SpinStarted, "{}");
  activateStop();
  _stage.Wait(1);
  EXPECT_THAT(_connection.Sent, IsEmpty());

  Report("AutoPlayEvent", R"({"enabled":true})");
  // The second report, 0.3 s later, starts the delay again. At 0.6 s the first click would have
  // been due, but only 0.3 s of the new delay have passed; at 0.9 s it is over and a single click
  // is sent.
  activateStop();
  _stage.Wait(0.3f);
  activateStop();
  _stage.Wait(0.3f);
  EXPECT_THAT(_connection.Sent, IsEmpty()) << "the later click replaces the earlier one";
  _stage.Wait(0.3f);
  EXPECT_THAT(Take(_connection.Sent), ElementsAre("StopButton Short"));

  ReportRound(RoundEvent::SpinEnded, "{}");
  activateStop();
  EXPECT_THAT(_connection.Sent, IsEmpty());
  // Once the spin has ended, this delay applies instead of the one for the reels. Zero sends the
  // click within the report itself, with no frame in between.
  _deck.AutoFastWinSnapDelayMilliseconds = 0;
  activateStop();
  EXPECT_THAT(_connection.Sent, ElementsAre("StopButton Short"));
}

TEST_F(GameStatusManagerTest, TellsWhenTheHelpPagesOpenAndClose) {
  std::vector<std::string> pages;
  _deck.SubscribeToHelpPageEvents([&](const HelpPageEvent& event) { pages.push_back(event.ToString()); });
  // The pages were closed, so the first "Moved" is told as Opened, with its page numbers.
  Report("HelpPageEvent", R"({"type":"Moved","currentPage":1,"pageCount":4})");
  Report("HelpPageEvent", R"({"type":"Moved","currentPage":2,"pageCount":4})");
  // Types are matched by exact case. The report throws and subscribers hear nothing of it.
  EXPECT_THROW(Report("HelpPageEvent", R"({"type":"moved"})"), ArgumentException);
  // The pages are already open, so this adds no event; the next line closes them with both numbers
  // at 0.
  _deck.HandleGameRulesActive(true);
  _deck.HandleGameRulesActive(false);
  Report("HelpPageEvent", R"({"type":"Moved"})");
  EXPECT_THAT(pages, ElementsAre("HelpPageEvent, Type: Opened, CurrentPage: 1, PageCount: 4",
                                 "HelpPageEvent, Type: Moved, CurrentPage: 2, PageCount: 4",
                                 "HelpPageEvent, Type: Closed, CurrentPage: 0, PageCount: 0",
                                 "HelpPageEvent, Type: Opened, CurrentPage: 0, PageCount: 0"));
}

TEST_F(GameStatusManagerTest, TellsWhenAutoPlayCanBegin) {
  std::vector<bool> changes;
  _deck.SubscribeToAutoplayAvailableEvents(
      [&](const AutoplayAvailableEvent& event) { changes.push_back(event.Available); });
  // Five round events give three reports, because only a change of availability is told.
  for (const RoundEvent each : {RoundEvent::Idle, RoundEvent::SpinStarted, RoundEvent::ServerResponse,
                                RoundEvent::SpinEnded, RoundEvent::SpinPresented}) {
    _deck.HandleRoundLifeCycleEvents(each);
  }
  EXPECT_TRUE(_deck.CanTriggerAutoplay());
  EXPECT_THAT(changes, ElementsAre(true, false, true));
}

TEST_F(GameStatusManagerTest, MayBeResetByItsSubscribers) {
  std::vector<std::string> heard;
  // Each callback resets the manager that is calling it, which removes its own subscription. The
  // text is read after that, so the manager must keep a running callback alive until it returns.
  const auto resetAnd = [&](const char* name) {
    return [this, &heard, text = std::string(name)](const auto&) {
      _deck.Reset();
      heard.push_back(text);
    };
  };
  _deck.SubscribeToAutoplayAvailableEvents(resetAnd("auto-play"));
  _deck.SubscribeToSpinProfileEvents(resetAnd("spin"));
  // The first callback already resets the manager, yet the spin subscriber still hears of the same
  // round event.
  ReportRound(RoundEvent::SpinPresented, "{}");
  // Subscribed after a reset, this one is never called, whereas the bet subscriber below is.
  _deck.SubscribeToHelpPageEvents(resetAnd("help"));
  Report("HelpPageEvent", R"({"type":"Opened"})");
  _deck.SubscribeToTotalBetMeterUpdates(resetAnd("bet"));
  Report("MeterEvent", R"({"name":"TotalBetMeter"})");
  EXPECT_THAT(heard, ElementsAre("auto-play", "spin", "bet")) << "a reset also ends the help events";
}

TEST_F(GameStatusManagerTest, TimesTheSpins) {
  std::vector<SpinProfiling> spins;
  _deck.SubscribeToSpinProfileEvents([&](const SpinProfiling& spin) { spins.push_back(spin); });
  // Moves the clock only, by an exact amount.
  const auto pass = [&](double milliseconds) { _stage.Clock().Advance(TimeSpan::FromMilliseconds(milliseconds)); };
  // Builds a server's answer with the name of the call, the spin's id and the time that the server
  // states for it.
  const auto respond = [&](const std::string& api, const std::string& spinId, int totalTime) {
    ReportRound(RoundEvent::ServerResponse, R"({"api":")" + api + R"(","data":{"spinId":")" + spinId +
                                                R"(","totalTimeMs":)" + std::to_string(totalTime) + "}}");
  };

  // A spin that the player stops early.
  _stage.Clock().Set(DateTime::FromUnixSeconds(1'772'452'800));
  ReportRound(RoundEvent::SpinStarted, R"({"wager":100})");
  // The answer arrives 80 ms after the start and the spin is presented 920 ms later, 1000 ms in
  // total. NetworkTimeMs is the measured 80, not the 60 stated in the answer.
  pass(80);
  respond("process_spin", "a", 60);
  ReportButton("ButtonDeckScene.StopButton", {"visible", "active"});
  // This click goes to the stop button, which makes the end reason Slam.
  _deck.HandleButtonClick(ButtonId::Spin, ClickType::Quick);
  ReportRound(RoundEvent::SpinEnded, R"({"win":250})");
  pass(920);
  // A payload of null must be accepted as well.
  ReportRound(RoundEvent::SpinPresented, "null");
  ASSERT_EQ(spins.size(), 1u);
  EXPECT_EQ(spins[0].ToString(),
            "spinId: a StartTime: 1772452800000 \nPresentedTime: 1772452801000 SpinType: BaseGameRegular \n"
            "Win: 250 Wager: 100 NetworkTimeMs: 80 \nTotalSpinTimeMs: 1000 StartReason: Normal EndReason: Slam");

  // A spin that triggers a bonus, whose spins are presented with the server's answers.
  Report("AutoPlayEvent", R"({"enabled":true})");
  ReportRound(RoundEvent::SpinStarted, R"({"wager":100})");
  respond("place_bet", "b", 30);
  Report("MeterEvent", R"({"name":"WinMeter","targetValue":40})");
  respond("feature_win", "b", 31);
  Report("MeterEvent", R"({"name":"WinMeter","targetValue":100})");
  respond("feature_win", "c", 32);
  respond("settle_bet", "c", 33);
  ReportRound(RoundEvent::SpinEnded, R"({"win":100})");
  ReportRound(RoundEvent::SpinPresented, "{}");
  // An assertion that ends the test, since the lines below index the list.
  ASSERT_EQ(spins.size(), 4u);
  EXPECT_EQ(spins[1].SpinType, SpinType::BaseGameFeatureTrigger);
  EXPECT_EQ(spins[1].StartReason, SpinStartType::AutoPlay);
  EXPECT_EQ(spins[1].Win, 40);
  EXPECT_EQ(spins[2].SpinType, SpinType::FeatureRegular);
  // The meter stood at 100, of which 40 belong to the triggering spin, so 60 remain for this one.
  EXPECT_EQ(spins[2].Win, 60);
  // For the spins of a feature the time is the one stated in the answer; the clock has not moved
  // here.
  EXPECT_EQ(spins[2].NetworkTimeMs, 32);
  EXPECT_EQ(spins[3].SpinType, SpinType::FeatureFinal);
  EXPECT_EQ(spins[3].NetworkTimeMs, 33);
  EXPECT_EQ(spins[3].TotalSpinTimeMs, 0) << "the profile was presented before";

  // With the bonus settled, the next profile is an ordinary one again.
  ReportRound(RoundEvent::SpinPresented, "{}");
  EXPECT_EQ(spins[4].SpinType, SpinType::BaseGameRegular);
}

TEST_F(GameStatusManagerTest, RejectsWhatItDoesNotKnow) {
  const LogLines warnings(LogLevel::Warn);
  // An array carries no type. It is ignored without a warning, as the single line expected below
  // shows.
  _deck.HandleGameStatusUpdate(Json::Parse("[]"));
  Report("ReelEvent", "{}");
  EXPECT_THAT(warnings(), ElementsAre(testing::EndsWith("Unknown status update request: ReelEvent")));
  EXPECT_THROW(_deck.CurrentGameState(), NotImplementedException);
}

}  // namespace
}  // namespace qs::script_rendering
