/*
 * Checks that a missing slot or view class is reported by kind and name, and that a complete
 * client yields no report. The tests pass lists of slot states to CheckSlots and compare the lines
 * of the error it throws. The lists come from ClientSlots(), at times with one entry emptied, or
 * are written by hand.
 */
#include "client/boot/impl/slot_check.h"

#include <gmock/gmock.h>

#include "base/exception.h"
#include "base/text.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/loading_order.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/view_definitions.h"

namespace qs::app {
namespace {

// The lines of the error below its heading.
std::vector<std::string> FaultsOf(const std::vector<SlotState>& slots) {
  try {
    CheckSlots(slots);
    // No exception means no faults. An exception of another type is not caught here and fails the
    // test.
    return {};
  } catch (const InvalidOperationException& failure) {
    auto lines = Split(failure.Message(), '\n');
    lines.erase(lines.begin());
    return lines;
  }
}

TEST(SlotCheckTest, FindsEverySlotOfTheClientFilled) { EXPECT_THAT(FaultsOf(ClientSlots()), testing::IsEmpty()); }

TEST(SlotCheckTest, NamesAnySlotOrViewClassThatIsLost) {
  // Each call empties one slot in a list of its own, so that exactly one fault line is expected
  // and no loss carries over to the next name.
  const auto lose = [](SlotKind kind, const std::string& fault, std::string_view name) {
    auto slots = ClientSlots();
    const auto slot = std::ranges::find_if(slots, [&](auto& each) { return each.Kind == kind && each.Name == name; });
    // This leaves only the lambda, so the loops below go on with the next name.
    ASSERT_TRUE(slot != slots.end()) << name << " is not checked";
    slot->IsFilled = false;
    const std::string line = "  " + ReplaceAll(fault, "NAME", '"' + std::string(name) + '"');
    EXPECT_THAT(FaultsOf(slots), testing::ElementsAre(line));
  };

  for (const auto* table : {&Composition::BindingOrder(), &Composition::DebugToolOrder(), &Composition::StartOrder()}) {
    for (const auto& each : table->Slots()) lose(SlotKind::Composition, "composition slot NAME is empty", each.Name);
  }
  for (const auto* table : preloader::LoadingOrder::OfAllFeatures().Tables()) {
    for (const auto& each : table->Slots()) lose(SlotKind::Loading, "loading slot NAME is empty", each.Name);
  }
  for (const auto* table : {&popups::HandlerSlot::LobbyOrder(), &popups::HandlerSlot::GameOrder()}) {
    for (const auto& each : table->Slots()) lose(SlotKind::Handler, "handler slot NAME is empty", each.Name);
  }
  for (const auto* each : views::ViewDefinitions::All()) {
    // A view without a class name has no registration to lose.
    if (each->ViewClass().empty()) continue;
    lose(SlotKind::View, "view class NAME is not registered", each->ViewClass());
  }
}

TEST(SlotCheckTest, ListsAllFaultsInOneError) {
  // Faults keep the order of the list, and the filled slot between them adds no line.
  EXPECT_THAT(FaultsOf({{SlotKind::Composition, "WalletInstaller", false},
                        {SlotKind::Handler, "Filled", true},
                        {SlotKind::View, "LostView", false}}),
              testing::ElementsAre(R"(  composition slot "WalletInstaller" is empty)",
                                   R"(  view class "LostView" is not registered)"));
}

}  // namespace
}  // namespace qs::app
