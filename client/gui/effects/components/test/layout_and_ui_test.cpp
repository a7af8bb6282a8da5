/*
 * Checks the helpers that place, size, flip, fill and fade interface elements, and the one that
 * keeps clicks from a parent. Where a component reads the screen only when it is created, the test
 * sets the screen first and opens a new object for each case. Where the work happens in updates or
 * routines, it steps the stage and then compares the state. Frames last 1/32 second here too,
 * which the fade and the typewriter tests rely on.
 */
#include "base/not_implemented_exception.h"
#include "client/gui/effects/components/input_blocker.h"
#include "client/gui/effects/components/layout_helpers.h"
#include "client/gui/effects/components/scalable_image_anchor.h"
#include "client/gui/effects/components/test/effect_test.h"
#include "client/gui/effects/components/text_mesh_extensions.h"
#include "client/gui/effects/components/text_type.h"
#include "client/gui/effects/components/ui_flip.h"
#include "client/gui/effects/components/ui_multi_fill.h"
#include "client/gui/effects/components/ui_multi_target_button.h"
#include "client/gui/effects/components/ui_tile_auto_sizer.h"
#include "engine/input/virtual_screen.h"
#include "engine/ui/canvas_scaler.h"

namespace qs::effects {

namespace {

using LayoutHelpers = EffectTest;
using UiExtensions = EffectTest;

TEST_F(LayoutHelpers, OnlyScreensSquarerThanSixteenToNineMoveTheObject) {
  // At a height of 1080, 16:9 is a width of exactly 1920. That width itself does not count as
  // squarer, but 1919 does.
  for (const auto& [width, y] : {std::pair{1440, 9.0f}, {1919, 9.0f}, {1920, 0.0f}, {2340, 0.0f}}) {
    _stage.Screen().Resize(width, 1080);
    EXPECT_EQ(Open<AspectRatioTransformController>(R"("Position": [0, 9])").Rect().AnchoredPosition().Y, y) << width;
  }
}

TEST_F(LayoutHelpers, TheBottomInsetCountsInCanvasUnits) {
  _stage.Canvas().Add<CanvasScaler>().Factor = 2;
  for (const float pixels : {0, 54}) {
    // The 30 belongs to another side and must not count, which the case with no bottom inset
    // shows. With a canvas factor of 2, 54 pixels become 27 units.
    _stage.Screen().SetInsets(0, pixels, 0, 30);
    EXPECT_FLOAT_EQ(_stage.Open<IPhoneXLayoutElementController>().LayoutElement->PreferredHeight, pixels / 2);
    EXPECT_EQ(Open<HoldAndSpinWidgetPivotAdjuster>(R"("Pivot": [1, 1])").Rect().Pivot().Y, pixels > 0 ? 1 : 0.5f);
  }
}

TEST_F(LayoutHelpers, ACopyFollowsItsReferenceWhileThatExists) {
  auto& copy = Open<CopyRectProperties>();
  GameObject& reference = _stage.Canvas().AddChild("Reference");
  copy.ReferenceRectTransform = &reference.Rect();
  reference.Rect().SetAnchors({0, 0}, {0.5f, 1});
  reference.Rect().SetAnchoredPosition({3, 4});
  reference.Rect().SetSizeDelta({-10, -20});
  // World corners cover anchors, position and size in one comparison. They are taken now because
  // the reference is gone by the time they are needed.
  const auto corners = reference.Rect().WorldCorners();
  _stage.Step();
  DestroyNow(reference);
  // A step without the reference must neither fail nor move the copy.
  _stage.Step();
  EXPECT_EQ(copy.Rect().WorldCorners(), corners);
}

TEST_F(LayoutHelpers, TilesAreSizedFromTheirParentsHeight) {
  using Size = UITileAutoSizer::TileSize;
  GameObject& row = _stage.Canvas().AddChild("Row");
  row.Rect().SetSizeDelta({2000, 600});
  auto& sizer = row.AddChild("Tile").Add<UITileAutoSizer>();
  // The tile has no layout element yet, and there is nothing to write the size to without one.
  EXPECT_THROW(sizer.Resize(Size::Tall), InvalidOperationException);
  const auto& element = sizer.Owner().Add<LayoutElement>();
  EXPECT_THROW(CallOperation(sizer.Owner(), "Resize", 5), ArgumentException);
  // The parent is 600 high: sizes 2 and 3 take all of it, sizes 1 and 4 take 270, which is 45
  // percent. The sizes are numbered from 1 to 4, so the 5 above is refused.
  const std::pair<int, Vector2> cases[] = {
      {1, {287.54f, 270}}, {2, {286.396f, 600}}, {3, {614.754f, 600}}, {4, {566.038f, 270}}};
  for (const auto& [size, expected] : cases) {
    CallOperation(sizer.Owner(), "Resize", size);
    EXPECT_TRUE(IsAt(Vector3(element.PreferredWidth, element.PreferredHeight), expected));
  }
}

TEST_F(LayoutHelpers, AnImageGrowsByItsBorderOnlyOnce) {
  auto& anchor = Open<ScalableImageAnchor>(R"("InsetMin": [1, 0], "InsetMax": [0, 2])");
  anchor.Rect().SetSizeDelta({100, 100});
  const auto sprite = Sprite::Of(Texture::White());
  sprite->Border = {10, 20, 30, 40};
  anchor.Owner().Get<Image>()->SetSprite(sprite);
  anchor.Rescale(false);
  // The second call must change nothing, or the border would be added twice.
  anchor.Rescale(false);
  // The rectangle runs from -50 to 50 on both axes. Its lower left moves out by the border's 10
  // and 20 and back in by InsetMin: -50 - 10 + 1 = -59 and -50 - 20 = -70. The upper right does
  // the same with 30, 40 and InsetMax: 50 + 30 = 80 and 50 + 40 - 2 = 88.
  EXPECT_EQ(anchor.Rect().OffsetMin(), (Vector2{-59, -70}));
  EXPECT_EQ(anchor.Rect().OffsetMax(), (Vector2{80, 88}));
  anchor.Rescale(true);
  EXPECT_EQ(anchor.Rect().LocalRectangle(), (Rectangle{-50, -50, 100, 100}));
}

TEST_F(UiExtensions, FlipsMirrorAboutTheRectangleNotThePivot) {
  auto& image = Open<Image>();
  // With the pivot in the corner, mirroring about it would leave this vertex at 0. Mirroring about
  // the centre, at x = 100, takes it to 200.
  image.Rect().SetPivot({0, 0});
  image.Rect().SetSizeDelta({200, 100});
  ASSERT_EQ(image.GetMesh().Vertices[0].Position, Vector3(0, 0));
  image.Owner().Add<UIFlipHorizontal>();
  EXPECT_EQ(image.GetMesh().Vertices[0].Position, Vector3(200, 0));
  // The flips add up: the vertical one works on the mesh that the horizontal one has already
  // changed.
  image.Owner().Add<UIFlipVertical>();
  EXPECT_EQ(image.GetMesh().Vertices[0].Position, Vector3(200, 100));
}

TEST_F(UiExtensions, SegmentsFillInTurnAndGlowWhenFull) {
  auto& bar = Open<UIMultiFill>(
      R"("Fills": ["/A", "/B", "/C"], "Glows": ["/Glow"])",
      Child("A", "Image") + "," + Child("B", "Image") + "," + Child("C", "Image") + "," + Child("Glow", "Image"));
  const struct {
    float Amount;
    Vector3 Fills;
    bool Glows;
  } cases[] = {{0.5f, {1, 0.5f, 0}, true}, {0.25f, {0.75f, 0, 0}, false}, {1, {1, 1, 1}, true}};
  for (const auto& each : cases) {
    bar.Fill(each.Amount);
    EXPECT_EQ(Vector3(bar.Fills[0]->FillAmount, bar.Fills[1]->FillAmount, bar.Fills[2]->FillAmount), each.Fills);
    EXPECT_EQ(bar.Glows[0]->IsActive(), each.Glows);
  }
}

TEST_F(UiExtensions, JackpotDigitsGetAFixedWidthButCommasDoNot) {
  auto& text = Open<Text>();
  EXPECT_EQ(TextMeshExtensions::SetJackpot(text, 1234567, false, "1").GetText(), "1,234,567");
  // The width goes into the tag as it is given, so units such as "0.6em" work. Each group of
  // digits gets its own pair of tags, which leaves the comma between them at its natural width.
  EXPECT_EQ(TextMeshExtensions::SetJackpot(text, 999, true, "1").GetText(), "<mspace=1>999</mspace>");
  EXPECT_EQ(TextMeshExtensions::SetJackpot(text, 1234, true, "0.6em").GetText(),
            "<mspace=0.6em>1</mspace>,<mspace=0.6em>234</mspace>");
}

TEST_F(UiExtensions, TheTypewriterRevealsACharacterASecondAndRepeats) {
  auto& text = Open<Text>();
  text.SetText("<b>ab</b>");
  text.Owner().Add<TextType>();
  // Half a second of offset puts each reading in the middle of a one-second interval, away from
  // the moment of change.
  _stage.Wait(0.5f);
  // The tags do not count as characters: after the two letters the text starts again from none.
  for (const int visible : {0, 1, 2, 0, 1}) {
    EXPECT_EQ(*text.MaxVisibleCharacters, visible);
    _stage.Wait(1);
  }
}

TEST_F(UiExtensions, TheBlockerMovesBehindItsSiblingsAndKeepsClicksFromItsParent) {
  auto& parent = _stage.Open<Button>();
  int clicks = 0;
  parent.Clicked += [&] { ++clicks; };
  parent.Owner().AddChild("Sibling");
  GameObject& blocker = parent.Owner().AddChild("Blocker");
  blocker.Rect().Stretch();
  blocker.Add<Image>();
  // Without the component, a click on the image goes on to the parent button. This proves that it
  // is the component, not the image, that stops the second tap.
  _stage.TapAt(blocker.Rect().Position().Flat());
  EXPECT_EQ(clicks, 1);
  blocker.Add<InputBlocker>();
  _stage.Step();
  EXPECT_EQ(blocker.SiblingIndex(), 0);
  _stage.TapAt(blocker.Rect().Position().Flat());
  EXPECT_EQ(clicks, 1);
}

TEST_F(UiExtensions, TheButtonFadesAllItsGraphicsEvenWhileTheGameIsPaused) {
  auto& button = Open<UIMultiTargetButton>(
      R"("TargetGraphic": "/Face", "Colors": {"Disabled": [0, 0, 0, 0], "Multiplier": 2, "FadeSeconds": 1})",
      Child("Face", "Image") + "," + Child("Label", "Text"));
  // A reference to the live tint, so the checks below see it change.
  const Color& label = button.Owner().GetInChildren<Text>()->StateTint;
  EXPECT_EQ(label, (Color{2, 2, 2, 2}));
  _stage.Engine().SetTimeScale(0);
  button.Interactable = false;
  // Half of the one-second fade: halfway from 2 to 0 is 1 in all four channels, which is the
  // default colour. The time scale is 0, so the fade cannot be running on game time.
  _stage.Step(16);
  EXPECT_EQ(label, Color());
  _stage.Step(16);
  EXPECT_EQ(label, (Color{0, 0, 0, 0}));
  EXPECT_EQ(button.TargetGraphic->StateTint, label);

  button.HowShown = Selectable::Transition::Animation;
  // Changing the state is what starts a transition, so the unsupported kind is reported here and
  // not when it is chosen.
  EXPECT_THROW(button.Interactable = true, NotImplementedException);
}

}  // namespace

}  // namespace qs::effects
