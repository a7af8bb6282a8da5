/*
 * Checks the panel that counts uncollected card boxes and leads to the card collection. A single
 * fake plays the collection, the command that opens it and the question about rotating the screen.
 * A tap only asks the question; the cards open when the test runs the action that came with it.
 */
#include "client/features/persistence_missions/bars/ui/persistence_lab_overdrive.h"

#include <gtest/gtest.h>

#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/testing/fake_collectables.h"
#include "client/features/collectables/testing/sample_collectables.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::persistence_missions {
namespace {

// The cards, and the question whether to rotate the screen, which the test answers.
struct Cards final : Object,
                     collectables::FakeCollectablesModel,
                     collectables::IOpenCollectablesCommand,
                     views::IOpenViewBasedOnOrientationCommand {
  const collectables::CollectablesManager& Data() const override { return *Sample.Manager; }
  void Execute(bool, std::string) override { ++Openings; }
  void Execute(Action) override {}
  // Keeps the action instead of running it, so the test can look at the state between the tap and
  // the answer. The overload above ignores its action, so a call through it would leave no
  // question.
  void Execute(Action proceed, bool) override { Questions.push_back(std::move(proceed)); }

  collectables::SampleCollectables Sample;
  std::vector<Action> Questions;
  int Openings = 0;
};

TEST(LabOverdriveTest, CountsTheBoxesAndLeadsToTheCards) {
  views::ViewStage stage;
  const auto cards = Make<Cards>();
  stage.Container()
      .Instance(cards)
      .As<collectables::ICollectablesModel, collectables::IOpenCollectablesCommand,
          views::IOpenViewBasedOnOrientationCommand>();
  stage.Presenters().Bind<PersistenceLabOverdriveView, PersistenceLabOverdrivePresenter>();
  auto& view = stage.Open<PersistenceLabOverdriveView>();
  // The view is opened without a presenter, so both steps are done by hand, with the view
  // initialised before the presenter uses it.
  view.Initialize();
  stage.Presenters().CreatePresenter(view);
  EXPECT_FALSE(view.UncollectedCardsBadge->IsActive());
  // Boxes of 2 and 3 cards give 5. The text and the badge follow the change without another call
  // from the test.
  cards->Sample.SetBoxes({2, 3});
  EXPECT_EQ(view.UncollectedCardsCount->GetText(), "5");
  EXPECT_TRUE(view.UncollectedCardsBadge->IsActive());

  stage.Tap(view.LabButton);
  EXPECT_FALSE(stage.CanTap(view.LabButton)) << "only once";
  ASSERT_EQ(cards->Questions.size(), 1u);
  EXPECT_EQ(cards->Openings, 0);
  // Answering the question is what opens the cards; until then the counter stays at 0.
  cards->Questions[0]();
  EXPECT_EQ(cards->Openings, 1);
}

}  // namespace
}  // namespace qs::persistence_missions
