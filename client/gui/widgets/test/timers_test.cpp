/*
 * Tests how time spans and dates become text and how countdowns drive the views that show them.
 * Formatting is checked through TimerExtensions and through the timer views, with short texts from
 * the fixture. The countdown tests add fake clocks: a view model computes the time left from the
 * stage's clock whenever a tick is raised, and the views listen to its events. The last test lets
 * animations write the times frame by frame.
 */
#include "client/core/app/server_time_provider.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/time_manager.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/timing/time.h"
#include "client/gui/widgets/expirable_timer_view.h"
#include "client/gui/widgets/timer_animations.h"
#include "client/gui/widgets/timer_extensions.h"
#include "client/gui/widgets/verbose_time_view.h"
#include "engine/scene/game_object.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::widgets {
namespace {

using enum TimerStyle;

// The cast makes the whole calculation 64 bits wide before the ticks are multiplied in. Time(1, 5,
// 2, 0) is 29 hours, then 1742 minutes, then 104520 seconds.
constexpr TimeSpan Time(int days, int hours, int minutes, int seconds) {
  return TimeSpan((((std::int64_t(days) * 24 + hours) * 60 + minutes) * 60 + seconds) * TimeSpan::kTicksPerSecond);
}

class TimersTest : public testing::Test {
 protected:
  // March is the only month with a text, so a date that is written in full has to fall in March.
  TimersTest() {
    utils::ApplicationFacade::Initialize(
        {.LocalizationManager = localisation::MakeTexts({{"W", "week"},
                                                         {"WS", "weeks"},
                                                         {"D", "day"},
                                                         {"DS", "days"},
                                                         {"H", "hour"},
                                                         {"HS", "hours"},
                                                         {"M", "minute"},
                                                         {"MS", "minutes"},
                                                         {"S", "second"},
                                                         {"SS", "seconds"},
                                                         {"PRE", "in"},
                                                         {"POST", "left"},
                                                         {"ENDS", "Ends in {0}!"},
                                                         {"COMPONENT:DATE_TODAY", "today"},
                                                         {"COMPONENT:DATE_YESTERDAY", "yesterday"},
                                                         {"COMPONENT:DATE_TOMORROW", "tomorrow"},
                                                         {"COMPONENT:MONTH_MARCH", "March"}})});
  }
  ~TimersTest() override { utils::ApplicationFacade::Clear(); }

  // Every unit has a key for one and a key for more, which is how "1 day" and "2 days" come from
  // different texts.
  static std::shared_ptr<VerboseTimerFormat> Format(TimerStyle style) {
    auto format = Make<VerboseTimerFormat>();
    format->TimerStyle = style;
    format->WeekLocaleKey = "W";
    format->WeeksLocaleKey = "WS";
    format->DayLocaleKey = "D";
    format->DaysLocaleKey = "DS";
    format->HourLocaleKey = "H";
    format->HoursLocaleKey = "HS";
    format->MinuteLocaleKey = "M";
    format->MinutesLocaleKey = "MS";
    format->SecondLocaleKey = "S";
    format->SecondsLocaleKey = "SS";
    return format;
  }
  static std::string Written(TimeSpan time, const VerboseTimerFormat& format) {
    // The old content shows that the formatter replaces the text and does not append to it.
    std::string text = "old";
    TimerExtensions::SetFormattedTimer(text, time, format);
    return text;
  }

  Stage _stage;
};

TEST_F(TimersTest, WritesATimeInItsStyle) {
  // Each case is written twice, first plainly and then with both extra flags. Padding touches
  // hours, minutes and seconds but not days or weeks, so 1 day 5 hours becomes "1 day" and "05
  // hours". The short styles ignore both flags, and the style with colons only pads its hours,
  // which also take in the days: 1 day 2 hours is 26. A value outside the enumeration, such as 9,
  // is written like TwoTimeUnits.
  const struct {
    TimerStyle Style;
    TimeSpan Left;
    std::string Plain;
    std::string WithZerosAndLines;
  } cases[] = {
      {OneNumberPerTimeUnitUnlessDays, Time(9, 4, 0, 0), "1 week 2 days", "1 week 2 days"},
      {OneNumberPerTimeUnitUnlessDays, Time(14, 4, 0, 0), "2 weeks", "2 weeks"},
      {OneNumberPerTimeUnitUnlessDays, Time(3, 4, 0, 0), "3 days", "3 days"},
      {OneNumberPerTimeUnitUnlessDays, Time(0, 0, 0, 59), "59 seconds", "59 seconds\n"},
      {OneNumberPerTimeUnitUnlessDays, Time(0, 0, 0, 0), "0 seconds", "00 seconds\n"},
      {TwoTimeUnits, Time(1, 5, 2, 0), "1 day 5 hours", "1 day\n05 hours\n"},
      {TwoTimeUnits, Time(3, 0, 2, 0), "3 days", "3 days\n"},
      {TwoTimeUnits, Time(8, 3, 2, 0), "1 week 1 day", "1 week\n1 day\n"},
      {TwoTimeUnits, Time(0, 0, 1, 1), "1 minute 1 second", "01 minute\n01 second\n"},
      {static_cast<TimerStyle>(9), Time(2, 1, 1, 0), "2 days 1 hour", "2 days\n01 hour\n"},
      {ThreeTimeUnitsNoLocale, Time(1, 2, 3, 4), "26:03:04", "26:03:04"},
      {ThreeTimeUnitsNoLocale, Time(0, 0, 5, 0), "0:05:00", "00:05:00"},
      {ShortTwoTimeUnitsWithSeparator, Time(9, 5, 0, 0), "9day 5hour", "9day 5hour"},
      {ShortTwoTimeUnitsWithSeparator, Time(2, 0, 5, 0), "2day", "2day"},
      {ShortTwoTimeUnitsWithSeparator, Time(0, 0, 10, 5), "10minute 5second", "10minute 5second"},
      {ShortTwoTimeUnitsWithSeparatorIncludingWeeks, Time(9, 5, 0, 0), "1week 2day", "1week 2day"},
      {OneTimeUnitNoWeeks, Time(9, 5, 0, 0), "9 days", "9 days"},
      {OneTimeUnitNoWeeks, Time(0, 5, 3, 0), "5 hours", "05 hours\n"},
  };
  for (const auto& each : cases) {
    const auto format = Format(each.Style);
    EXPECT_EQ(Written(each.Left, *format), each.Plain);
    // The flags are set on the same format after the plain check, so the order of the two checks
    // matters.
    format->HasExtraZeroIfLessThen10 = true;
    format->NewLinePerValue = true;
    EXPECT_EQ(Written(each.Left, *format), each.WithZerosAndLines);
  }
}

TEST_F(TimersTest, WritesMoreThanTheTime) {
  const auto format = Format(OneTimeUnitNoWeeks);
  EXPECT_EQ(Written(-Time(0, 0, 5, 0), *format), "0 seconds");
  // Without this flag a negative time is written as zero; with it the sign goes in front of the
  // largest unit.
  format->AllowNegativeValues = true;
  EXPECT_EQ(Written(-Time(0, 0, 5, 0), *format), "-5 minutes");
  format->HourLocaleKey = "";
  EXPECT_EQ(Written(Time(0, 1, 0, 0), *format), "1 []");

  auto& timer = _stage.Open<VerboseTimer>();
  // No format is set yet, so the timer falls back to hours, minutes and seconds with colons.
  timer.SetTime(Time(0, 1, 2, 3));
  EXPECT_EQ(timer.Label->GetText(), "01:02:03") << "digits need no content";
  timer.Format = Format(TwoTimeUnits);
  timer.PrefixTextKey = "PRE";
  timer.SuffixTextKey = "POST";
  // Two units are kept, so the 30 seconds are dropped, and the prefix and suffix are joined on
  // with spaces.
  timer.SetTime(Time(0, 1, 15, 30));
  EXPECT_EQ(timer.Label->GetText(), "in 1 hour 15 minutes left");
  timer.RoundUp = true;
  // The parameterised text takes the place of prefix and suffix. Rounding 1:15:30 up gives two
  // full hours, and the empty minutes are left out.
  timer.ParameterisedTextKey = "ENDS";
  timer.SetTime(Time(0, 1, 15, 30));
  EXPECT_EQ(timer.Label->GetText(), "Ends in 2 hours!");
}

TEST(TimerFigures, RoundUpAndShowProgress) {
  // Rounds up to the largest unit in use: 1:15:30 has minutes left over and becomes 2:00:00, and
  // 10:20 becomes 11:00.
  EXPECT_EQ(TimerExtensions::GetRoundedUpTimer(Time(0, 1, 15, 30)), Time(0, 2, 0, 0));
  EXPECT_EQ(TimerExtensions::GetRoundedUpTimer(Time(0, 0, 10, 20)), Time(0, 0, 11, 0));
  // Only the next smaller unit counts. In 3:00:10 the minutes are zero, so the ten seconds do not
  // add an hour; 45 seconds have no smaller unit to round.
  for (const TimeSpan each : {Time(0, 3, 0, 10), Time(0, 0, 0, 45)}) {
    EXPECT_EQ(TimerExtensions::GetRoundedUpTimer(each), each);
  }
  // Progress is the time left divided by the total, here 60 / 240. It is capped at 1, and a total
  // of zero gives 0 instead of a division by zero.
  EXPECT_EQ(TimerExtensions::GetProgress(Time(0, 0, 1, 0), Time(0, 0, 4, 0)), 0.25f);
  EXPECT_EQ(TimerExtensions::GetProgress(Time(0, 0, 5, 0), Time(0, 0, 4, 0)), 1);
  EXPECT_EQ(TimerExtensions::GetProgress(Time(0, 0, 5, 0), TimeSpan()), 0);
}

TEST_F(TimersTest, WritesDatesAroundTodayAsWords) {
  auto& view = _stage.Open<VerboseTimeView>();
  const DateTime now = DateTime::Now();  // in March
  const auto written = [&](DateTime time) {
    view.SetTime(time);
    return view.Label->GetText();
  };
  EXPECT_EQ(written(now.Date()), "today");
  EXPECT_EQ(written(now - Time(1, 0, 0, 0)), "yesterday");
  // This is the last minute of the next day, almost 48 hours after midnight: calendar days decide,
  // not the distance in hours.
  EXPECT_EQ(written(now.Date() + Time(1, 23, 59, 0)), "tomorrow");
  EXPECT_EQ(written(DateTime(2025, 3, 2)), "2 March 2025");
}

class CountdownTest : public TimersTest {
 protected:
  // The end is fixed as a moment on the stage's clock, so the time left shrinks as that clock
  // advances. The fake clocks serve as both time sources of the view model.
  std::shared_ptr<TimerViewModel> CountDown(TimeSpan left, TimeSpan total) {
    auto timer = Make<TimerViewModel>(*_clocks, *_clocks, _stage.Clock().UtcNow() + left, total);
    timer->SetTimerRunning(true);
    return timer;
  }
  // Both steps are needed, in this order: advancing the clock alone tells nobody, and a tick
  // before it would report the old time.
  void Pass(TimeSpan span) {
    _stage.Clock().Advance(span);
    _clocks->TimeChanged(0);
  }

  const std::shared_ptr<app::FakeClocks> _clocks = Make<app::FakeClocks>();
};

TEST_F(CountdownTest, ExpiresOnce) {
  const auto timer = CountDown(Time(0, 0, 0, 10), Time(0, 0, 1, 0));
  std::vector<std::string> told;
  timer->TimeChanged += [&](TimeSpan left) { told.push_back(left.ToString()); };
  timer->TimerExpired += [&] {
    // Records whether the timer still counts as running while its listeners are told.
    told.push_back(timer->TimerRunning() ? "expired" : "stopped");
    // The exception leaves through Pass, and the timer must have stopped all the same; otherwise
    // the next tick would report the expiry again.
    throw Exception("a listener's fault");
  };
  Pass(Time(0, 0, 0, 4));
  EXPECT_THROW(Pass(Time(0, 0, 0, 6)), Exception);
  Pass(Time(0, 0, 0, 1));
  // Ten seconds minus four leaves 00:00:06. The tick that reaches zero adds only the expiry, and
  // the one after it adds nothing.
  EXPECT_EQ(told, (std::vector<std::string>{"00:00:06", "expired"}));
  EXPECT_FALSE(timer->TimerRunning());
  EXPECT_EQ(timer->RemainingTime(), TimeSpan());
}

TEST_F(CountdownTest, ShowsTheTimerForItsState) {
  auto& view = _stage.Open<ExpirableTimerView>();
  const auto shown = [&] {
    std::string names;
    // The names are joined without a separator, so two timers visible at once would make the
    // comparison fail.
    for (const auto* each : {&view.RunningTimer, &view.NotStartedTimer, &view.RunningOutTimer}) {
      if ((*each)->Owner().IsActive()) names += (*each)->Name() + " " + (*each)->Label->GetText();
    }
    return names;
  };
  // 12 of 100 minutes are left, or 12 percent, which still counts as running; two minutes later it
  // is 10 percent and the timer is running out.
  const auto timer = CountDown(Time(0, 0, 12, 0), Time(0, 1, 40, 0));
  view.Initialize(timer);
  EXPECT_EQ(shown(), "_runningTimer 00:12:00");
  Pass(Time(0, 0, 2, 0));
  EXPECT_EQ(shown(), "_runningOutTimer 00:10:00");
  // A stopped timer changes the view only with the next tick, and its remaining time goes on
  // falling, to nine minutes.
  timer->SetTimerRunning(false);
  Pass(Time(0, 0, 1, 0));
  EXPECT_EQ(shown(), "_notStartedTimer 00:09:00");

  // An inactive view must let go of the timer's event and take it up again when it is activated.
  view.Owner().SetActive(false);
  EXPECT_TRUE(timer->TimeChanged.IsEmpty());
  view.Owner().SetActive(true);
  const auto next = CountDown(Time(0, 1, 0, 0), Time(0, 1, 0, 0));
  view.Initialize(next);
  EXPECT_TRUE(timer->TimeChanged.IsEmpty()) << "it shows another one now";
  Pass(Time(0, 0, 1, 0));
  EXPECT_EQ(shown(), "_runningTimer 00:59:00");
  // The view model outlives the view, so a handler left behind would be called on a destroyed
  // object.
  DestroyNow(view.Owner());
  EXPECT_TRUE(next->TimeChanged.IsEmpty());
}

TEST_F(CountdownTest, ShowsEverythingOnTheOnlyTimer) {
  // The minimal template has just the running timer, which then also has to show a timer that was
  // not started.
  auto& view = _stage.Open<ExpirableTimerView>(Growth::Minimal);
  const auto timer = CountDown(Time(0, 0, 1, 0), Time(0, 1, 0, 0));
  timer->SetTimerRunning(false);
  view.Initialize(timer);
  EXPECT_EQ(view.RunningTimer->Label->GetText(), "00:01:00");
}

TEST_F(TimersTest, CountsFromOneTimeToAnother) {
  auto& animation = _stage.Open<TimerChangeAnimation>();
  // The cast relies on the grown template holding a VerboseTimer behind the more general Timer
  // reference.
  const auto& label = *static_cast<VerboseTimer&>(*animation.Timer).Label;
  int done = 0;
  animation.ChangeTimeOverTime(Time(0, 0, 0, 10), Time(0, 0, 0, 30), [&] { ++done; });
  // Just past the middle of the count: 10 plus half of the 20 seconds' difference shows 20. The
  // callback must wait for the end.
  _stage.Wait(1.01f);
  EXPECT_EQ(label.GetText(), "00:00:20");
  EXPECT_EQ(done, 0);
  _stage.Wait(1.1f);
  EXPECT_EQ(label.GetText(), "00:00:30");
  EXPECT_EQ(done, 1);

  auto& animator = _stage.Open<TimerAnimator>();
  // The animator has no setter to call: it picks the field up in the next frame, and 75 seconds
  // become 1:15.
  animator.Seconds = 75;
  _stage.Step();
  EXPECT_EQ(static_cast<VerboseTimer&>(*animator.Timer).Label->GetText(), "00:01:15");
}

}  // namespace
}  // namespace qs::widgets
