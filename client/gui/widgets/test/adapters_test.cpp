/*
 * Tests the components that adapt to the screen's shape or to their children, and the text display
 * that puts symbols into texts. Each test builds a stage, sets the screen or the children, and
 * checks the result directly or after a step. Components that read their settings when enabled are
 * set up on an inactive object first.
 */
#include <gmock/gmock.h>

#include "base/log/logger.h"
#include "client/core/utils/log/console_log_target.h"
#include "client/gui/widgets/by_aspect_ratio.h"
#include "client/gui/widgets/canvas_scaler_controller.h"
#include "client/gui/widgets/scatter_symbol_text_display.h"
#include "client/gui/widgets/size_adapters.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/game_object.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/stage.h"

namespace qs::widgets {
namespace {

using testing::ElementsAre;

// Forwards the client's log to the stage's log.
class LoggingStage : public Stage {
 public:
  // The logger is one shared instance, so the target added here would outlive the stage if the
  // destructor did not clear it.
  LoggingStage() { Logger::Instance().AddLogTarget(std::make_shared<utils::SyncConsoleLogTarget>()); }
  ~LoggingStage() { Logger::Instance().ClearLogTargets(); }

  std::vector<std::string> Warnings() { return Platform().Log->Texts(LogKind::Warning); }
};

// Three values that can be told apart.
template <class Adapter>
void Mark(Adapter& adapter) {
  // Only X differs, so a single number tells which of the three settings was applied.
  adapter.IfGreater = {1, 0};
  adapter.IfEqual = {2, 0};
  adapter.IfLess = {3, 0};
}

// Runs all adapters on the same screens, because they do not agree on what counts as equal. 1921 x
// 1080 shows it: in whole per cent it still matches 16:9 and gives position 2, but its exact ratio
// is greater and gives size 1.
TEST(AspectRatioAdapters, ChooseByTheShapeOfTheScreen) {
  const struct {
    int Width;
    int Height;
    float Position;  // compares whole per cent, with special cases for 4:3 and ultra-wide
    float Size;      // compares the exact ratio
    float Anchor;
    bool IsEnabled;
  } cases[] = {
      {1920, 1080, 2, 2, 1, true},  {2400, 1080, 1, 1, 1, true},  {2560, 1080, 5, 1, 1, true},
      {2048, 1536, 4, 3, 3, false}, {1680, 1050, 3, 3, 3, false}, {1080, 2340, 1, 1, 1, true},
      {1921, 1080, 2, 1, 1, true},
  };
  for (const auto& each : cases) {
    // A new stage for each case keeps the components of one screen from affecting the next.
    Stage stage;
    stage.Screen().Resize(each.Width, each.Height);
    GameObject& object = stage.Canvas().AddChild("Panel");
    // The object stays inactive until every setting is made, so nothing is applied with default
    // values.
    object.SetActive(false);
    auto& position = object.Add<AnchoredPositionByAspectRatio>();
    Mark(position);
    // Both special cases need their switch as well as their value. 2048 x 1536 then gives 4
    // instead of 3, and 2560 x 1080 gives 5 instead of 1.
    position.CompensatesIPad = true;
    position.IfFourByThree = {4, 0};
    position.CompensatesUltraWide = true;
    position.IfUltraWide = {5, 0};
    Mark(object.Add<SizeDeltaByAspectRatio>());
    auto& anchors = object.Add<AnchorsByAspectRatio>();
    // There is no setting for an equal ratio here; 1920 x 1080 is expected to take the greater
    // one.
    anchors.MinAnchorsIfGreater = {1, 0};
    anchors.MinAnchorsIfLess = {3, 0};
    GameObject& part = object.AddChild("Part");
    part.Add<EnableByAspectRatio>().IfLess = false;

    object.SetActive(true);
    // The anchors must be right as soon as the object is active. The other adapters are checked
    // only after a step.
    EXPECT_EQ(object.Rect().AnchorMin().X, each.Anchor) << "before it starts";
    stage.Step();
    SCOPED_TRACE(testing::Message() << each.Width << " x " << each.Height);
    EXPECT_EQ(object.Rect().AnchoredPosition().X, each.Position);
    EXPECT_EQ(object.Rect().SizeDelta().X, each.Size);
    EXPECT_EQ(part.IsActive(), each.IsEnabled);
  }
}

// The panel fills half the screen: the left or right half is cut in landscape, the height in
// portrait. Only a step lies between the new shape and the new anchors.
TEST(AspectRatioAdapters, MoveTheAnchorsWhenTheWindowChangesItsShape) {
  Stage stage;
  GameObject& panel = stage.Canvas().AddChild("Panel");
  panel.SetActive(false);
  auto& anchors = panel.Add<AnchorsByAspectRatio>();
  anchors.MaxAnchorsIfGreater = {0.5f, 1};
  anchors.MaxAnchorsIfLess = {1, 0.5f};
  panel.SetActive(true);
  stage.Step();
  // Half of the width of 1920, at full height.
  EXPECT_EQ(panel.Rect().Size(), Vector2(960, 1080));
  stage.Screen().Reshape(1080, 1920);
  stage.Step();
  EXPECT_EQ(panel.Rect().Size(), Vector2(1080, 960));
}

// Without a screen size there is no ratio, and the adapters differ in what they do: position and
// the scaler of the object leave everything as it was, while the two on the part apply their
// IfLess setting.
TEST(AspectRatioAdapters, WarnWhileTheScreenHasNoSize) {
  LoggingStage stage;
  stage.Screen().Resize(0, 0);
  GameObject& object = stage.Canvas().AddChild("Panel");
  // The 7 differs from the scaler's setting of 3, so an unwanted change would show.
  object.Rect().SetLocalScale({7, 7, 7});
  Mark(object.Add<AnchoredPositionByAspectRatio>());
  object.Add<AspectRatioScaler>().IfLess = 3;
  GameObject& part = object.AddChild("Part");
  part.Add<ScaleByAspectRatio>().IfLess = 3;
  part.Add<EnableByAspectRatio>().IfLess = false;
  stage.Step();
  EXPECT_EQ(object.Rect().AnchoredPosition(), Vector2());
  EXPECT_EQ(object.Rect().LocalScale().X, 7);
  EXPECT_EQ(part.Rect().LocalScale(), (Vector3{3, 3, 1}));
  EXPECT_FALSE(part.IsActive());
  // Looks for one warning among all of them, so the other adapters may warn too.
  EXPECT_THAT(stage.Warnings(),
              testing::Contains(testing::HasSubstr("Unable to set enable by aspect ratio on : Part")));
}

TEST(CanvasScaling, FollowsHowTheDeviceIsHeld) {
  // The screen gets its size before the controller is added, since the match is checked without a
  // step.
  const auto open = [](Stage& stage, int width, int height) -> CanvasScalerController& {
    stage.Screen().Resize(width, height);
    return stage.Canvas().Add<CanvasScalerController>();
  };
  {
    Stage stage;
    // At 16:9 the canvas matches the width, which is 0; the wider screen below matches the height,
    // which is 1.
    EXPECT_EQ(*open(stage, 1920, 1080).Scaler->MatchWidthOrHeight, 0);
  }
  Stage stage;
  auto& controller = open(stage, 2340, 1080);
  EXPECT_EQ(*controller.Scaler->MatchWidthOrHeight, 1);
  // Portrait swaps the sides of the reference resolution and changes the match mode, so going back
  // to landscape must restore both.
  controller.SetToPortrait();
  EXPECT_EQ(*controller.Scaler->ReferenceResolution, (Vector2{1080, 1920}));
  EXPECT_EQ(*controller.Scaler->MatchMode, ScreenMatchMode::Expand);
  controller.SetToLandscape();
  EXPECT_EQ(*controller.Scaler->ReferenceResolution, (Vector2{1920, 1080}));
  EXPECT_EQ(*controller.Scaler->MatchMode, ScreenMatchMode::MatchWidthOrHeight);
}

TEST(CanvasScaling, FollowsAWindowThatChangesItsShape) {
  Stage stage;
  stage.Screen().Resize(1280, 720);
  const auto& controller = stage.Canvas().Add<CanvasScalerController>();
  controller.Scaler->ScaleMode = CanvasScaler::Mode::ScaleWithScreenSize;
  // One controller goes through all three shapes, so each result must replace the previous one.
  // Only the screen wider than 16:9 matches the height.
  for (const auto& [width, height, matched] : {std::tuple{2400, 1080, 1.0f}, {1280, 960, 0.0f}, {1080, 2400, 0.0f}}) {
    stage.Screen().Resize(width, height);
    stage.Step();
    EXPECT_EQ(*controller.Scaler->MatchWidthOrHeight, matched) << width;
  }
}

TEST(SizeAdapters, FitWhatTheyHold) {
  Stage stage;
  GameObject& object = stage.Canvas().AddChild("Panel");
  auto& scale = object.Add<ScaleByChildren>();
  auto& columns = object.Add<GridLayoutGroupSizeAdjuster>();
  EXPECT_EQ(object.Rect().LocalScale().X, 1) << "there is nothing to scale";
  // Four of the six children are active. The scale counts those four, but the grid counts all six
  // and keeps three columns.
  for (int i = 0; i < 6; ++i) object.AddChild("Child").SetActive(i < 4);
  scale.AdjustScale();
  columns.AdjustColumnCount();
  EXPECT_FLOAT_EQ(object.Rect().LocalScale().X, 1000.0f / 4 / 230);
  EXPECT_EQ(*columns.Grid->FixedCount, 3);
  // The seventh child is hidden: it brings the fourth column but leaves the scale at about 1.09,
  // which is then clamped to 1.
  object.AddChild("Child").SetActive(false);
  scale.ClampScale = true;
  scale.AdjustScale();
  columns.AdjustColumnCount();
  EXPECT_EQ(object.Rect().LocalScale().X, 1);
  EXPECT_EQ(*columns.Grid->FixedCount, 4);

  auto& list = stage.Open<ScaleDropDown>();
  list.OptionsContainer->SetSizeDelta({300, 40});
  // The drop-down copies the size during an update, so it needs a step.
  stage.Step();
  EXPECT_EQ(list.Rect().Size(), (Vector2{300, 40}));
}

// A token becomes a sprite tag only if the game has a mapping. A text for an unknown game keeps
// its token and logs a warning.
TEST(ScatterSymbols, StandInTextsAboutTheirGame) {
  LoggingStage stage;
  auto& display = stage.Open<ScatterSymbolTextDisplay>();
  display.SpriteMappings[0].TolvarGameName = "wild_west";
  display.SpriteMappings[0].SpriteAsset->Name = "WestSymbols";
  const auto shown = [&](const char* text, const char* game) {
    display.SetText(text, game);
    return display.Label->GetText();
  };
  EXPECT_EQ(shown("Land 3 [scatter_symbol] or 4 [scatter_symbol]", "wild_west"),
            R"(Land 3 <sprite="WestSymbols" name="scatter_symbol"> or 4 <sprite="WestSymbols" name="scatter_symbol">)");
  EXPECT_EQ(shown("Spin", "wild_west"), "Spin");
  EXPECT_EQ(shown("Land 3 [scatter_symbol]", "other"), "Land 3 [scatter_symbol]");
  // The list must match exactly, so the texts for the known game may not have logged anything.
  EXPECT_THAT(stage.Warnings(), ElementsAre(testing::HasSubstr("Token replacer failed to find key: other")));
}

}  // namespace
}  // namespace qs::widgets
