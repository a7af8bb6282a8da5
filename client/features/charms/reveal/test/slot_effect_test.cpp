/*
 * Checks two animations on a stage: a fragment that flies along a curve to its card, and a reel
 * whose tiles spin and then stop at a result. Random numbers are scripted and speeds are round
 * values, so positions can be worked out by hand. Both animations are also cut short, by hiding
 * the fragment or skipping the reel, to show that they do not go on.
 */
#include "client/features/charms/reveal/ui/slot_effect.h"

#include <gmock/gmock.h>

#include "client/features/charms/reveal/ui/flying_fragment.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/stage.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;

TEST(FlyingFragment, BendsToEitherSideOnItsWayToTheCard) {
  const struct {
    int Index;
    float Distance, Share;  // the share of the distance by which it bends
    float Seconds, Bend;
  } cases[] = {
      {0, 1000, 0.2f, 2, 200},
      {1, 1000, 0.2f, 2, -200},
      {2, 1000, 0.05f, 2, 100},  // at least 100 units
      {3, 250, 0.2f, 1, -100},   // at least a second
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Index);
    Stage stage;
    stage.Platform().Random->Reals = {each.Share, each.Share};
    auto& crystal = stage.Open<FlyingFragment>();
    // 1000 units take 2 seconds at this speed; 250 would take half a second, which the minimum
    // raises to 1.
    crystal.Speed = 500;
    crystal.MinAnimationDuration = 1;
    crystal.MinAnchorOffset = 100;
    // A range from 0 to 1 makes the scripted number the share itself: 0.2 of 1000 units is 200,
    // while 0.05 gives 50, which is raised to 100.
    crystal.AnchorOffsetPercentMin = 0;
    crystal.AnchorOffsetPercentMax = 1;
    crystal.EndScale = {3, 3, 3};
    crystal.AnimationEase = Easing::Linear;
    const Vector3 start = crystal.Rect().Position();
    crystal.Initialize(start + Vector3(each.Distance, 0), each.Index);
    EXPECT_FALSE(crystal.Crystal->IsActive());

    const auto flight = crystal.StartFlyingAnimation({});
    EXPECT_TRUE(crystal.Crystal->IsActive());
    stage.Step();
    const auto way = [&] { return crystal.Rect().Position() - start; };
    stage.Wait(each.Seconds / 4);
    // 0.28125 is 3t(1-t)(1-2t) at a quarter, the height of a cubic Bézier curve whose inner
    // control points lie at Bend and -Bend. At three quarters the sign turns.
    EXPECT_NEAR(way().Y, each.Bend * 0.28125f, 3);
    stage.Wait(each.Seconds / 2);
    EXPECT_NEAR(way().Y, each.Bend * -0.28125f, 3);
    EXPECT_FALSE(flight.IsDone());
    stage.Wait(each.Seconds / 4);
    EXPECT_EQ(way(), Vector3(each.Distance, 0));
    EXPECT_EQ(crystal.Rect().LocalScale(), Vector3(3, 3, 3));
    EXPECT_TRUE(flight.IsDone());
    EXPECT_FALSE(crystal.Crystal->IsActive());
  }
}

TEST(FlyingFragment, DoesNotArriveOnceItIsHidden) {
  Stage stage;
  auto& crystal = stage.Open<FlyingFragment>();
  crystal.Initialize({500, 0}, 0);
  const auto flight = crystal.StartFlyingAnimation({});
  stage.Step(2);
  crystal.Hide();
  stage.Wait(2);
  // The task stays pending, so code that awaits it does not go on as if the fragment had arrived.
  EXPECT_FALSE(flight.IsDone());
  EXPECT_FALSE(crystal.Crystal->IsActive());
}

// Two tiles of 100 units, which take four frames to move by half a tile.
class SlotEffectTest : public testing::Test {
 protected:
  SlotEffectTest() {
    // Half a tile is 50 units, so each frame moves the tiles by 12.5.
    _reel.Speed = 400;
    _reel.LockStartPercent = 0.25f;
    _reel.StartPositionErrorMargin = 5;
    _reel.LockAnimationStarted += [this] { _isStopping = true; };
    _reel.SetLockedTileIcon(_result, _colour);
  }

  std::vector<float> Heights() const {
    std::vector<float> heights;
    for (const auto& each : _reel.Tiles) heights.push_back(each->Rect().LocalPosition().Y);
    return heights;
  }
  void ExpectResultOn(const SlotEffectTile& tile) const {
    EXPECT_EQ(tile.Rect().LocalPosition(), Vector3());
    EXPECT_EQ(tile.Face->GetSprite(), _result);
    EXPECT_EQ(*tile.Background->Tint, _colour);
  }

  // Must stay declared before the reel, whose initializer opens it on this stage.
  Stage _stage;
  SlotEffect& _reel = _stage.Open<SlotEffect>();
  const std::shared_ptr<const Sprite> _result = std::make_shared<Sprite>();
  const Color _colour{0.2f, 0.4f, 0.6f};
  bool _isStopping = false;
};

TEST_F(SlotEffectTest, BringsTilesBackAboveTheOthers) {
  _reel.StartSpinAnimation();
  EXPECT_THAT(Heights(), ElementsAre(0, 100));
  _stage.Step(8);
  EXPECT_THAT(Heights(), ElementsAre(-100, 0)) << "the lowest is still at the window's edge";
  const auto& face = _reel.Tiles[0]->Face->GetSprite();
  // Scripts the draw of the other charm, so the returning tile has to change its face.
  _stage.Platform().Random->Integers = {face == _reel.SpinCharms[0].CharmFace.Get() ? 1 : 0};
  const auto before = face;
  _stage.Step();
  // Nine frames make 112.5 units. The first tile would be at -112.5 and comes back 200 units
  // higher, the height of both tiles.
  EXPECT_THAT(Heights(), ElementsAre(87.5f, -12.5f));
  EXPECT_NE(face, before);
}

TEST_F(SlotEffectTest, StopsAtTheResult) {
  // The curve overshoots midway: from 37.5, one and a half times the way to 0 ends at -18.75,
  // hence the lowest height below -10.
  _reel.LockPositionCurve = Curve::Line({{0, 0}, {0.5f, 1.5f}, {1, 1}});
  _reel.StartSpinAnimation();
  const auto stop = _reel.StartLockAnimation({});
  _stage.Step(4);
  EXPECT_FALSE(_isStopping) << "the top tile is not at half its height yet";
  EXPECT_THAT(Heights(), ElementsAre(-50, 50));
  _stage.Step();
  EXPECT_TRUE(_isStopping);
  float lowest = 0;
  for (int i = 0; i < 20; ++i) {
    _stage.Step();
    lowest = std::min(lowest, Heights()[1]);
  }
  EXPECT_LT(lowest, -10) << "it swings beyond its place";
  EXPECT_TRUE(stop.IsDone());
  EXPECT_THAT(Heights(), ElementsAre(-100, 0));
  ExpectResultOn(*_reel.Tiles[1]);
}

TEST_F(SlotEffectTest, StaysAtTheResultOnceItIsSkipped) {
  for (const bool isStopping : {false, true}) {
    SCOPED_TRACE(isStopping);
    auto& reel = _stage.Open<SlotEffect>();
    CancellationSource skip;
    // One reel is skipped before it has started, the other three frames into its spin with the
    // stop already requested.
    if (isStopping) {
      reel.StartSpinAnimation();
      reel.StartLockAnimation(skip.Token()).Ignore();
      _stage.Step(3);
    }
    skip.Cancel();
    reel.Skip();
    reel.SetLockedTileIcon(_result, _colour);
    // After a skip, neither new assets nor a new spin may replace the result or move its tile.
    reel.SetTileAssets();
    reel.StartSpinAnimation();
    _stage.Wait(2);
    const auto& shown = *reel.Tiles[isStopping ? 1 : 0];
    ExpectResultOn(shown);
    for (const auto& each : reel.Tiles) EXPECT_EQ(each->Owner().IsActive(), each == &shown);
  }
}

}  // namespace
}  // namespace qs::charms
