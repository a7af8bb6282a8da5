/*
 * Tests the slot check in three ways: on the client's real slots, on hand-made ones, and through a
 * start of the whole client. FaultsOf turns the check's exception into a list of lines, so an
 * empty list means that slots and declarations agree. Tests that pass no declarations compare
 * against all the live ones. An Unbuilt that a test creates joins these until its scope ends, so
 * it must exist before the stage starts.
 */
#include "client/boot/unbuilt.h"

#include <gmock/gmock.h>

#include "base/text.h"
#include "client/boot/impl/slot_check.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/loading_order.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/view_definitions.h"

namespace qs::app {
namespace {

// The lines of the error below its heading.
std::vector<std::string> FaultsOf(const std::vector<SlotState>& slots,
                                  const std::vector<Unbuilt::Declaration>& declarations = Unbuilt::All()) {
  try {
    // A normal return means that there is no fault. Only the check's own exception type is turned
    // into lines; anything else fails the test.
    CheckSlots(slots, declarations);
    return {};
  } catch (const InvalidOperationException& failure) {
    auto lines = Split(failure.Message(), '\n');
    lines.erase(lines.begin());
    return lines;
  }
}

TEST(UnbuiltTest, DeclaresExactlyTheClientsEmptySlots) { EXPECT_THAT(FaultsOf(ClientSlots()), testing::IsEmpty()); }

TEST(UnbuiltTest, NamesAnySlotOrViewClassThatIsLost) {
  int lost = 0;
  // Each call changes its own copy of the slots, so just one slot is lost at a time and the next
  // call starts from the real state.
  const auto lose = [&](SlotKind kind, const std::string& kindName, std::string_view name) {
    auto slots = ClientSlots();
    const auto slot = std::ranges::find_if(slots, [&](auto& each) { return each.Kind == kind && each.Name == name; });
    // ASSERT_TRUE returns only from this lambda, which must therefore return void. The loops below
    // go on with the next name.
    ASSERT_TRUE(slot != slots.end()) << name << " is not checked";
    // The exchange empties the slot and tells whether it was filled. A slot that was already empty
    // is a declared one, so emptying it would give no fault to look for.
    if (!std::exchange(slot->IsFilled, false)) return;
    ++lost;
    const std::string subject = "  " + kindName + " \"" + std::string(name) + '"';
    // The single matcher also demands that there is exactly one fault: losing a slot must not
    // upset the report on others.
    EXPECT_THAT(FaultsOf(slots), testing::ElementsAre(testing::StartsWith(subject)));
  };

  for (const auto* table : {&Composition::BindingOrder(), &Composition::DebugToolOrder(), &Composition::StartOrder()}) {
    for (const auto& each : table->Slots()) lose(SlotKind::Composition, "composition slot", each.Name);
  }
  // Without this count a loop would pass if its tables were empty or held only unbuilt slots. The
  // exchange resets it, so each kind must prove itself.
  EXPECT_GT(std::exchange(lost, 0), 0);
  for (const auto* table : preloader::LoadingOrder::OfAllFeatures().Tables()) {
    for (const auto& each : table->Slots()) lose(SlotKind::Loading, "loading slot", each.Name);
  }
  EXPECT_GT(std::exchange(lost, 0), 0);
  for (const auto* table : {&popups::HandlerSlot::LobbyOrder(), &popups::HandlerSlot::GameOrder()}) {
    for (const auto& each : table->Slots()) lose(SlotKind::Handler, "handler slot", each.Name);
  }
  EXPECT_GT(std::exchange(lost, 0), 0);
  for (const auto* each : views::ViewDefinitions::All()) {
    if (!each->ViewClass().empty()) lose(SlotKind::View, "view class", each->ViewClass());
  }
  EXPECT_GT(lost, 0);
}

TEST(UnbuiltTest, ListsAllFaultsInOneError) {
  // "Planned" appears as two kinds but is declared only as a binding, so the composition slot is
  // in order and the loading slot is a fault. "Built" is filled and undeclared, which is in order
  // too.
  const std::vector<SlotState> slots = {
      {SlotKind::Composition, "Built", true}, {SlotKind::Composition, "Planned", false},
      {SlotKind::Loading, "Planned", false},  {SlotKind::Handler, "Finished", true},
      {SlotKind::Handler, "Twice", false},    {SlotKind::View, "LostView", false},
      {SlotKind::View, "FinishedView", true},
  };
  // Place defaults to the spot where each declaration is written, so both name this file, and the
  // fault for "Twice" names it two times.
  const std::vector<Unbuilt::Declaration> declarations = {
      {.Bindings = {"Planned"}, .Handlers = {"Finished", "Twice"}, .Views = {"FinishedView"}},
      {.LoadingSteps = {"Misspelt"}, .Handlers = {"Twice"}},
  };
  // ElementsAre fixes the order as well: faults of known slots come in slot order, then the
  // declared names that match no slot.
  EXPECT_THAT(FaultsOf(slots, declarations),
              testing::ElementsAre(
                  R"(  loading slot "Planned" is empty and not declared)",
                  R"(  handler slot "Finished" is filled but still declared in unbuilt_test.cpp)",
                  R"(  handler slot "Twice" is declared more than once, in unbuilt_test.cpp and unbuilt_test.cpp)",
                  R"(  view class "LostView" is not registered and not declared)",
                  R"(  view class "FinishedView" is registered but still declared in unbuilt_test.cpp)",
                  R"(  loading slot "Misspelt" is unknown but declared in unbuilt_test.cpp)"));
}

TEST(UnbuiltTest, AFaultStopsTheStart) {
  // A name may be filled or declared once, so this extra declaration is a fault in either case.
  const Unbuilt wallet({.Bindings = {"WalletInstaller"}});
  ClientStage stage;
  EXPECT_THAT([&] { stage.Start(); },
              testing::ThrowsMessage<InvalidOperationException>(testing::HasSubstr("WalletInstaller")));
  // The scheduler is unbound after the failed start, so the check comes before the slots are
  // bound.
  EXPECT_FALSE(stage.Container().Find<IAlarmScheduler>());
}

struct LotteryStandIn : Object {};

TEST(UnbuiltTest, BindsStandInsBeforeTheSlots) {
  // StandIns is a plain function pointer, so this lambda cannot capture anything. Its expectation
  // runs inside Start.
  const Unbuilt lottery({.StandIns = [](Container& container) {
    EXPECT_FALSE(container.Find<IAlarmScheduler>());
    container.Bind<LotteryStandIn>();
  }});
  ClientStage stage;
  stage.Start();
  EXPECT_TRUE(stage.Container().Find<IAlarmScheduler>());
  EXPECT_TRUE(stage.Container().Find<LotteryStandIn>());
}

}  // namespace
}  // namespace qs::app
