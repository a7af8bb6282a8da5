/*
 * Drives the dial, its shader components, the reels of the deal button and the level meters on a
 * stage, and checks what their components then hold. DialTest builds a dial from products written
 * as JSON, with the second product as the default. LevelMeterTest inherits the stage from it and
 * puts up a meter with bars instead. The tests pass time through the stage, so an animation can be
 * looked at halfway.
 */
#include <gmock/gmock.h>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "base/format.h"
#include "client/features/offers/deal_button_reel_animation_view.h"
#include "client/features/offers/dial_a_deal/ui/deal_booster_segment_shader.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_console_view.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_dial_view.h"
#include "client/features/payments/store/store_product.h"
#include "engine/scene/game_object.h"
#include "engine/testing/stage.h"
#include "engine/ui/image.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;

class DialTest : public testing::Test {
 protected:
  // With an animation of half a second.
  DialADealDialView& OpenDial(const std::vector<const char*>& products) {
    std::vector<DialADealProduct> models;
    for (const char* each : products) {
      // The size before the insertion serves as the tier, so the products get the tiers 0, 1 and 2
      // in the order given.
      models.push_back(
          {Make<payments::StoreProduct>(api::Read<api::payments::Product>(each), ""), static_cast<int>(models.size())});
    }
    auto& dial = _stage.Open<DialADealDialView>();
    // The default index is 1, so a test needs at least two products.
    dial.Initialize(models, 1);
    return dial;
  }
  // The start and the sweep of each segment, in degrees.
  static std::vector<std::string> Angles(const DialADealDialView& dial) {
    std::vector<std::string> angles;
    for (const auto& each : dial.Segments()) {
      const auto& segment = *each->Animations->Segment;
      // A segment that starts at 60 degrees and spans 60 reads "60+60". Without decimals, tiny
      // rounding errors of the floats do not matter.
      angles.push_back(Format("{0:0}+{1:0}", segment.StartAngle(), segment.SweepAngle()));
    }
    return angles;
  }
  // The first segment stands for the others, because AnimateSegments unlocks them in one loop.
  static bool CanTapSegments(const DialADealDialView& dial) { return dial.Segments()[0]->SelectButton->Interactable; }

  Stage _stage;
};

TEST_F(DialTest, FillsFromTheMostExpensiveSegmentToTheCheapest) {
  auto& dial = OpenDial({"{}", "{}", "{}"});
  CancellationSource closed;
  const Task<> animation = dial.AnimateSegments(closed.Token());
  // The delays are 0 seconds for the last segment, 0.5 for the middle one and 1 for the first.
  // After 0.75 seconds the middle one is past its delay and the first still waits, so the dial
  // must be locked.
  _stage.Wait(0.75f);
  const auto& segments = dial.Segments();
  EXPECT_GT(segments[2]->Animations->Segment->StartAngle(), 0) << "its near edge is on its way";
  EXPECT_EQ(segments[1]->Animations->Segment->StartAngle(), 0);
  EXPECT_FALSE(CanTapSegments(dial));
  _stage.WaitUntil([&] { return animation.IsDone(); }, 2);
  // Three products share 180 degrees, so each spans 60 and starts at 60 times its position.
  EXPECT_THAT(Angles(dial), ElementsAre("0+60", "60+60", "120+60"));
  EXPECT_TRUE(CanTapSegments(dial));
  // Initialize only remembers the default index; the segment itself is selected at the end of the
  // animation.
  EXPECT_TRUE(segments[1]->IsSelected());
  EXPECT_EQ(segments[1]->Owner().SiblingIndex(), dial.SegmentsParent->ChildCount() - 1) << "drawn on top";
}

TEST_F(DialTest, StaysLockedWhenTheScreenClosesOrTheDealExpires) {
  for (const bool isExpired : {true, false}) {
    auto& dial = OpenDial({"{}", "{}", "{}"});
    CancellationSource closed;
    const Task<> animation = dial.AnimateSegments(closed.Token());
    _stage.Wait(0.6f);
    isExpired ? dial.DealExpired() : closed.Cancel();
    // This goes well past the last delay of 1 second, so that a late unlocking or selection would
    // show up.
    _stage.Wait(3);
    EXPECT_TRUE(animation.IsDone());
    EXPECT_FALSE(CanTapSegments(dial));
    EXPECT_FALSE(dial.Segments()[1]->IsSelected());
    animation.Ignore();
  }
}

TEST_F(DialTest, ShowsTheCoinsAndTheBonusOfEachProduct) {
  // The old amount has three cases: 900,000 is struck through, while 0 and a missing amount both
  // count as 0 and hide the text.
  auto& dial = OpenDial({R"({"game_amount": 1500000, "old_game_amount": 900000, "coin_bonus_amount_percent": 25})",
                         R"({"game_amount": 20, "old_game_amount": 0})", R"({"game_amount": 30})"});
  const DialADealCoinsView& coins = *dial.Coins;
  // Joins in the old amount only while its object is active, so a plain "20" also proves that it
  // is hidden.
  const auto shown = [&] {
    return coins.CoinValue->GetText() +
           (coins.StrikeThroughCoinValue->Owner().IsActive() ? " not " + coins.StrikeThroughCoinValue->GetText() : "");
  };
  // Initialize has already set up the coins for the default product, without an animation.
  EXPECT_EQ(shown(), "20");
  dial.SelectSegment(0);
  EXPECT_EQ(shown(), "1,500,000 not 900,000");
  EXPECT_EQ(coins.CoinRewardAnimator->GetInteger("Tier"), 0);
  dial.SelectSegment(2);
  EXPECT_EQ(shown(), "30");
  dial.DealExpired();
  // The tiers start at 0, so -1 cannot be mistaken for one.
  EXPECT_EQ(coins.CoinRewardAnimator->GetInteger("Tier"), -1);
  EXPECT_EQ(dial.Segments()[0]->SelectedDealBonus->GetText(), "+25%<sprite=0>");
  EXPECT_EQ(dial.Segments()[1]->DeselectedDealBonus->GetText(), "+%<sprite=0>");
}

// The shaders themselves run only on a device.
TEST_F(DialTest, HandsTheAnimatedValuesToTheShaders) {
  auto& object = _stage.Canvas().AddChild("Segment");
  auto& injection = object.Add<DealBoosterSegmentUIVertexInjection>();
  auto& segment = object.Add<effects::RadialSegment>();
  segment.Sprite = Sprite::Of(Make<Texture>(4, 4));
  auto& colors = object.Add<DealBoosterSetShaderProperties>();
  colors.Segment = &segment;
  // Both numbers differ from the zeros that the component has cached at the start; equal ones
  // would not be written.
  colors.ToIndex = 4;
  colors.FromIndex = 2;
  _stage.Step(2);
  EXPECT_EQ(segment.SharedMaterial()->GetInt("_ToIndex"), 4);
  EXPECT_EQ(segment.SharedMaterial()->GetInt("_FromIndex"), 2);
  // The segment must write to a material of its own, or its tiers would show up on other graphics
  // too.
  EXPECT_FALSE(Material::ForInterface()->Has("_ToIndex")) << "others share it";

  // The three injected properties start at 0, and so does the vertex data.
  EXPECT_EQ(segment.GetMesh().Vertices.at(0).Uv1, Vector4());
  // Each assignment marks the segment dirty, so its mesh has the new values without a step of the
  // stage in between.
  injection.FromIndex = 2;
  injection.ToIndex = 4;
  injection.Blend = 0.5f;
  EXPECT_EQ(segment.GetMesh().Vertices.at(0).Uv1, (Vector4{2, 4, 0.5f, 0}));
}

TEST_F(DialTest, TurnsTheReelsOfTheDealButtonOnAndOff) {
  auto& image = _stage.Canvas().AddChild("Reels").Add<Image>();
  auto& reels = image.Owner().Add<DealButtonReelAnimationView>();
  // Reads the material and not the field, because the two differ while the reels are off: at the
  // end the field holds 3 and the shader still 2.
  const auto time = [&] { return image.SharedMaterial()->GetFloat("_ReelTime05"); };
  reels.ReelTime05 = 2;
  _stage.Step();
  EXPECT_EQ(time(), 0);
  reels.ToggleReelsAnimation(true);
  _stage.Step();
  EXPECT_EQ(time(), 2);
  reels.ToggleReelsAnimation(false);
  reels.ReelTime05 = 3;
  _stage.Step();
  EXPECT_EQ(time(), 2);
  reels.ReelTime = 1;
  // Switching the object off is expected to move ReelTime05 from 3 to 4 and to leave ReelTime at
  // 1.
  image.Owner().SetActive(false);
  EXPECT_EQ(*reels.ReelTime05, 4);
  EXPECT_EQ(*reels.ReelTime, 1);
}

class LevelMeterTest : public DialTest {
 protected:
  // Black does not occur between the red and the green of the gradient, so an unlit bar cannot
  // pass for a lit one.
  static constexpr Color kOff{0, 0, 0, 1};

  LevelMeterTest() {
    // With both anchors in one point, the size delta is the size itself, whatever the canvas
    // measures.
    _meter.Rect().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    _meter.Rect().SetSizeDelta({100, 65});
    _meter.Colors = Gradient({{0, {1, 0, 0, 1}}, {1, {0, 1, 0, 1}}});
    _meter.InactiveColor = kOff;
    const auto bar = GrowTemplate<DialADealSegmentIndex>();
    std::vector<Handle<DialADealSegmentIndex>> bars;
    // Six bars are more than the three that the tests ask for, so some must be hidden.
    for (int i = 0; i < 6; ++i) bars.emplace_back(Instantiate(*bar, &_meter.Owner()).Get<DialADealSegmentIndex>());
    _meter.Bars = bars;
  }

  // The stage belongs to the base class and is therefore constructed before this initializer uses
  // it.
  DialADealSegmentIndexDisplay& _meter = _stage.Open<DialADealSegmentIndexDisplay>();
};

TEST_F(LevelMeterTest, FillsFromTheBottomUpToTheSelectedProduct) {
  _meter.SetNumberOfSegments(3);
  // From the top, the bars stand for the levels 2, 1 and 0. Level 2 lies above the selected 1 and
  // stays off, level 1 is halfway along the gradient, and level 0 is at its red start.
  _meter.SetSegmentColoursByTier(1);
  const auto color = [&](int bar) { return *_meter.Bars[bar]->ColorImage->Tint; };
  EXPECT_EQ(color(0), kOff);
  EXPECT_EQ(color(1), (Color{0.5f, 0.5f, 0, 1}));
  EXPECT_EQ(color(2), (Color{1, 0, 0, 1}));
  EXPECT_TRUE(_meter.Bars[2]->Owner().IsActive());
  EXPECT_FALSE(_meter.Bars[3]->Owner().IsActive());
}

TEST_F(LevelMeterTest, StacksLeaningBars) {
  _meter.SetNumberOfSegments(3);
  _meter.Spacing = 10;
  _meter.Skew = 45;
  _meter.ScaleFalloff = 0.2f;
  // Reads the three settings above, so they must be set first. Two gaps of 10 leave 45 of the 65
  // for three bars, 15 each. The tangent of 45 degrees is 1, so the top bar moves 2 times 15 to
  // the right.
  _meter.ApplyLayout();
  _meter.ApplySkew();
  const auto at = [&](int bar) {
    const RectTransform& rect = _meter.Bars[bar]->Rect();
    return Format("{0:0}, {1:0}, {2:0} high, {3:0.0} wide", rect.AnchoredPosition().X, rect.AnchoredPosition().Y,
                  rect.Size().Y, rect.LocalScale().X);
  };
  EXPECT_EQ(at(0), "30, 0, 15 high, 0.8 wide");
  EXPECT_EQ(at(1), "15, -25, 15 high, 0.9 wide");
  EXPECT_EQ(at(2), "0, -50, 15 high, 1.0 wide");
  EXPECT_EQ(_meter.Bars[0]->ColorImage->SkewVector->X, 45);
}

}  // namespace
}  // namespace qs::offers
