/*
 * Checks that a SubState makes its view from the template on the first opening and shows the same
 * view again later, and that two SubStates on one template have separate views.
 */
#include "client/features/seasons/hub/ui/sub_state.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"

namespace qs::seasons {
namespace {

using testing::ElementsAre;

class Tab final : public SeasonsSubView {};

TEST(SubState, MakesItsViewOnceAndShowsItEachTime) {
  Stage stage;
  std::vector<std::string> events;
  SeasonsSubView* made = nullptr;
  const auto created = [&](SeasonsSubView& view) {
    made = &view;
    events.push_back("created");
    view.TransitionInFinished += [&] { events.push_back("in"); };
    view.EnterFocus += [&] { events.push_back("focus"); };
  };
  const auto original = GrowTemplate<Tab>();
  // The pointer leads to the component but shares ownership of the grown object around it, so the
  // template lives as long as `tab`.
  const std::shared_ptr<const SeasonsSubView> tab{original, original->Get<Tab>()};
  SubState missions(tab, stage.Canvas(), created, [&] { events.push_back("close"); });
  // Nothing has been made yet, so hiding must have no effect.
  missions.HideState();
  missions.OpenState(SeasonsViewState::Missions);
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("created", "in", "focus"));
  SeasonsSubView* const first = made;

  missions.HideState();
  EXPECT_FALSE(first->Owner().IsActive());
  // The view keeps the state from its making: it stays on Missions though Rewards is asked for.
  missions.OpenState(SeasonsViewState::Rewards);
  EXPECT_TRUE(first->Owner().IsActive());
  EXPECT_EQ(first->SubViewState, SeasonsViewState::Missions);
  first->Close();
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("in", "focus", "close"));

  SubState special(tab, stage.Canvas(), created, nullptr);
  special.OpenState(SeasonsViewState::SpecialMissions);
  EXPECT_NE(made, first);
  EXPECT_EQ(made->SubViewState, SeasonsViewState::SpecialMissions);
}

}  // namespace
}  // namespace qs::seasons
