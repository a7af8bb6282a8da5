#include <gmock/gmock.h>

#include "client/features/qa/overlay/impl/scene_details.h"
#include "client/features/qa/overlay/ui/scene_explorer_view.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"

namespace qs::qa {
namespace {

using testing::HasSubstr;

struct SceneExplorerTest : testing::Test, Stage {
  // The row of this object.
  static Handle<SceneLineView> RowOf(const SceneExplorerView& panel, const std::string& text) {
    for (const auto& rows : {panel.SceneObjects->Rows, panel.SceneComponents->Rows}) {
      for (const auto& each : rows) {
        if (each->NameText->GetText() == text) return each;
      }
    }
    throw KeyNotFoundException(text);
  }
};

TEST_F(SceneExplorerTest, ShowsTheNearestAncestorsAndTheChildren) {
  GameObject* deepest = &Engine().GetScene().Create("Level1");
  for (int level = 2; level <= 15; ++level) deepest = &deepest->AddChild("Level" + std::to_string(level));
  deepest->AddChild("Leaf");
  const auto lines = LinesAround(deepest, Canvas());
  ASSERT_EQ(lines.size(), 13u);
  EXPECT_EQ(lines[0].Text, "Scene");
  EXPECT_EQ(lines[1].Text, " Level5");
  EXPECT_EQ(lines[11].Text, std::string(9, ' ') + "Level15");
  EXPECT_EQ(lines[11].Relationship, SceneObjectHierarchyRelationship::CurrentObject);
  EXPECT_EQ(lines[12].Text, std::string(9, ' ') + "Leaf");
  EXPECT_EQ(LinesAround(deepest, *deepest).back().Text, ">> Cannot view Scene Explorer hierarchy <<");
}

TEST_F(SceneExplorerTest, LeadsToAComponent) {
  GameObject& subject = Engine().GetScene().Create("Subject");
  subject.Add<Text>().FontSize = 21;
  const SceneExplorerView& panel = Open<SceneExplorerView>();
  RowOf(panel, " Subject")->Press->Click();
  EXPECT_EQ(panel.SelectedSceneObjectNameText->GetText(), "Subject");
  RowOf(panel, "Text")->Press->Click();
  EXPECT_THAT(panel.SelectedComponentFields->GetText(), HasSubstr("FontSize (float) = 21\n"));
  EXPECT_THAT(panel.SelectedComponentFields->GetText(), HasSubstr("Font (Asset<Font>) = \n"));

  panel.CalculateMemoryUseButton->Click();
  EXPECT_THAT(panel.MemoryDisplayForSceneObject->GetText(), HasSubstr("\nqs::Text: "));
  panel.ToggleRendererButton->Click();
  EXPECT_FALSE(subject.Get<Text>()->IsEnabled());
  panel.ToggleEnabledButton->Click();
  EXPECT_FALSE(subject.IsActive());

  Destroy(subject);
  Step();
  panel.ToggleEnabledButton->Click();  // does nothing
  RowOf(panel, "Scene")->Press->Click();
  EXPECT_THROW(RowOf(panel, " Subject"), KeyNotFoundException);
}

}  // namespace
}  // namespace qs::qa
