/*
 * Turns each reported moment of the two wheels into a named event with its details. Some moments
 * share a name and differ in the details or the location, so counting by name alone mixes them.
 * The methods keep no state and hand their values straight to LogEvent or LogEventWithLocation.
 */
#include "client/features/daily_spin/impl/daily_supreme_spin_analytics_model.h"

namespace qs::daily_spin {
namespace {

using analytics::EventDetails;

// Shared by free spins and respins, which add the type of the wheel, and by both endings of the
// supreme wheel, which add a location instead.
constexpr const char* kWheelCompleted = "daily_wheel_completed";
// Shared by the tutorial and both info buttons; the location tells which of them showed the page.
constexpr const char* kInfoDisplayed = "daily_wheel_tutorial_displayed";

// Success and failure use the same details, so both can be split into free spins and respins in
// the same way.
EventDetails WheelType(bool isRespin) {
  return {.ItemType = "daily_wheel_type", .ItemId = isRespin ? "respin" : "free"};
}
EventDetails InfoPage(int step) { return {.ItemType = "tutorial_tab", .ItemId = std::to_string(step)}; }

}  // namespace

// The two ways to open the popup differ by event name and not by a detail.
void DailySupremeSpinAnalyticsModel::LogDailySpinOpenedByHandler() { LogEvent("daily_wheel_shown_popup"); }
void DailySupremeSpinAnalyticsModel::LogDailySpinOpenedByWidget() { LogEvent("daily_wheel_shown_ui"); }
void DailySupremeSpinAnalyticsModel::LogDailySpinWheelSpin() { LogEvent("daily_wheel_clicked"); }
void DailySupremeSpinAnalyticsModel::LogDailySpinIncorrectData() { LogEvent("daily_wheel_shown_failed"); }

void DailySupremeSpinAnalyticsModel::LogDailySpinCollected(bool isRespin) {
  LogEvent(kWheelCompleted, WheelType(isRespin));
}

void DailySupremeSpinAnalyticsModel::LogDailySpinCollectFail(bool isRespin) {
  LogEvent("daily_wheel_reward_failed", WheelType(isRespin));
}

void DailySupremeSpinAnalyticsModel::LogDailySpinTutorialDisplayed(int step) {
  LogEventWithLocation(kInfoDisplayed, "daily_wheel", InfoPage(step));
}

// Has the same location and details as the event for displaying the tutorial, so the two can be
// matched by page.
void DailySupremeSpinAnalyticsModel::LogDailySpinTutorialClosed(int step) {
  LogEventWithLocation("daily_wheel_tutorial_closed", "daily_wheel", InfoPage(step));
}

void DailySupremeSpinAnalyticsModel::LogDailySpinInfoButtonDisplayed(int step) {
  LogEventWithLocation(kInfoDisplayed, "button_daily_wheel", InfoPage(step));
}

void DailySupremeSpinAnalyticsModel::LogSupremeSpinInfoButtonDisplayed(int step) {
  LogEventWithLocation(kInfoDisplayed, "button_supreme_wheel", InfoPage(step));
}

void DailySupremeSpinAnalyticsModel::LogSupremeSpinPopupTriggered() { LogEvent("supreme_wheel_pop_up_triggered"); }
void DailySupremeSpinAnalyticsModel::LogSupremeSpinPopupDisplayed() { LogEvent("supreme_wheel_pop_up_shown"); }

void DailySupremeSpinAnalyticsModel::LogSupremeSpinPaymentClicked(const std::string& productId) {
  LogEvent("supreme_wheel_payment_clicked", {.ItemType = "product_id", .ItemId = productId});
}

// Nothing is added up here: a player who had 1200 coins and receives 500 needs a call with 500 and
// 1700.
void DailySupremeSpinAnalyticsModel::LogSupremeSpinPaymentFinished(std::int64_t change, std::int64_t newBalance) {
  LogEvent("supreme_wheel_coins_received", {.ArgumentChange = change, .ArgumentNewValue = newBalance});
}

// The multiplier arrives as finished text. ArgumentType labels the number as a balance, since this
// event has no change to go with it.
void DailySupremeSpinAnalyticsModel::LogSupremeSpinOnSpinClicked(const std::string& multiplier, std::int64_t balance) {
  LogEvent("supreme_wheel_multiplier_clicked",
           {.ItemType = "multiplier", .ItemId = multiplier, .ArgumentType = "balance", .ArgumentNewValue = balance});
}

// Only the location tells these two apart.
void DailySupremeSpinAnalyticsModel::LogSupremeSpinFinished() {
  LogEventWithLocation(kWheelCompleted, "supreme_wheel");
}
void DailySupremeSpinAnalyticsModel::LogSupremeSpinFinishedNoPurchase() {
  LogEventWithLocation(kWheelCompleted, "supreme_wheel_no_purchase");
}

}  // namespace qs::daily_spin
