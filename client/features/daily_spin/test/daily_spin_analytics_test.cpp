/*
 * Checks the analytics model by the events that reach a recording fake. A table pairs each logging
 * call with the expected event, flattened to one line of text, and a loop makes the calls in turn
 * and compares the latest event. The shared location is set once at the start, so the rows also
 * show which events bring a location of their own.
 */
#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/test/daily_spin_fixture.h"

namespace qs::daily_spin {
namespace {

using IModel = IDailySupremeSpinAnalyticsModel;

class DailySpinAnalytics : public DailySpinFixture {};

TEST_F(DailySpinAnalytics, DescribesEachStepWithItsLocation) {
  _analytics->SetLocation("lobby");
  const struct {
    // Lambdas without captures convert to plain function pointers, so the rows need no wrapper.
    void (*Log)(IModel&);
    // A missing text prints as nothing but keeps its separators, so three empty fields leave four
    // spaces before the first number. The payment row uses amounts beyond 32 bits, which a
    // narrower type on the way would change.
    const char* Event;  // action, item type, item id, argument type, change, new value, location
  } cases[] = {
      {[](IModel& log) { log.LogDailySpinOpenedByWidget(); }, "daily_wheel_shown_ui    0 0 lobby"},
      {[](IModel& log) { log.LogDailySpinWheelSpin(); }, "daily_wheel_clicked    0 0 lobby"},
      {[](IModel& log) { log.LogDailySpinCollected(true); },
       "daily_wheel_completed daily_wheel_type respin  0 0 lobby"},
      {[](IModel& log) { log.LogDailySpinCollectFail(false); },
       "daily_wheel_reward_failed daily_wheel_type free  0 0 lobby"},
      {[](IModel& log) { log.LogDailySpinTutorialDisplayed(0); },
       "daily_wheel_tutorial_displayed tutorial_tab 0  0 0 daily_wheel"},
      {[](IModel& log) { log.LogDailySpinTutorialClosed(2); },
       "daily_wheel_tutorial_closed tutorial_tab 2  0 0 daily_wheel"},
      {[](IModel& log) { log.LogDailySpinInfoButtonDisplayed(1); },
       "daily_wheel_tutorial_displayed tutorial_tab 1  0 0 button_daily_wheel"},
      {[](IModel& log) { log.LogSupremeSpinInfoButtonDisplayed(1); },
       "daily_wheel_tutorial_displayed tutorial_tab 1  0 0 button_supreme_wheel"},
      {[](IModel& log) { log.LogSupremeSpinPopupTriggered(); }, "supreme_wheel_pop_up_triggered    0 0 lobby"},
      {[](IModel& log) { log.LogSupremeSpinPopupDisplayed(); }, "supreme_wheel_pop_up_shown    0 0 lobby"},
      {[](IModel& log) { log.LogSupremeSpinPaymentClicked("wheel_1"); },
       "supreme_wheel_payment_clicked product_id wheel_1  0 0 lobby"},
      {[](IModel& log) { log.LogSupremeSpinPaymentFinished(5'000'000'000, 6'000'000'000); },
       "supreme_wheel_coins_received    5000000000 6000000000 lobby"},
      {[](IModel& log) { log.LogSupremeSpinOnSpinClicked("10", 500); },
       "supreme_wheel_multiplier_clicked multiplier 10 balance 0 500 lobby"},
      {[](IModel& log) { log.LogSupremeSpinFinished(); }, "daily_wheel_completed    0 0 supreme_wheel"},
      {[](IModel& log) { log.LogSupremeSpinFinishedNoPurchase(); },
       "daily_wheel_completed    0 0 supreme_wheel_no_purchase"},
  };
  for (const auto& each : cases) {
    each.Log(Get<IModel>());
    const auto& event = _analytics->Events.back();
    EXPECT_EQ(Format("{0} {1} {2} {3} {4} {5} {6}", event.ActionType, event.ItemType.value_or(""),
                     event.ItemId.value_or(""), event.ArgumentType.value_or(""), event.ArgumentChange,
                     event.ArgumentNewValue, event.Location.value_or("")),
              each.Event);
    // An event with its own location, such as button_daily_wheel, must not overwrite the shared
    // one, or the rows after it would report the wrong place.
    EXPECT_EQ(_analytics->Location(), "lobby");
  }
}

}  // namespace
}  // namespace qs::daily_spin
