/*
 * Covers whole layers with stretched images to check that highlighting a button lifts it above the
 * tutorial overlay, but not above the error layer, and that a reset takes this back.
 */
#include "client/features/tutorials/tutorial_subject.h"

#include "client/gui/views/main_scene.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::tutorials {
namespace {

using views::ViewLayerNames;

TEST(TutorialSubjectTest, CanBeTappedAboveTheOverlayButNotAboveAnError) {
  views::ViewStage stage;
  const auto cover = [&](const char* layer) -> GameObject& {
    GameObject& all = stage.Container().Get<app::MainScene>().Layer(layer).AddChild(std::string(layer) + "Cover");
    all.Rect().Stretch();
    return all.Add<Image>().Owner();
  };
  GameObject& button = cover(ViewLayerNames::Root).AddChild("SpinButton");
  button.Rect().SetSizeDelta({100, 100});
  button.Add<Image>();
  button.Add<Button>();
  auto& subject = button.Add<TutorialSubject>();
  cover(ViewLayerNames::LegacyTutorial);
  EXPECT_FALSE(stage.CanTap(button));

  subject.Highlight();
  EXPECT_EQ(stage.WhyNotTap(button), "");
  GameObject& error = cover(ViewLayerNames::Error);
  EXPECT_FALSE(stage.CanTap(button));
  // With the error cover still active the last check would pass whatever Reset did. Once it is
  // hidden, only the tutorial overlay can block the button.
  error.SetActive(false);

  subject.Reset();
  stage.Step();
  EXPECT_FALSE(stage.CanTap(button));
}

}  // namespace
}  // namespace qs::tutorials
