/*
 * Tests how a map section places its mission points and how objects are distributed along a
 * spline. The first test reuses one section with 1, 7 and 0 missions, so each count also has to
 * undo what the one before it left.
 */
#include <gtest/gtest.h>

#include "client/features/persistence_missions/space_map/ui/map_section.h"
#include "engine/scene/game_object.h"
#include "engine/testing/stage.h"

namespace qs::persistence_missions {
namespace {

// The skeleton's splines are straight lines from 1 to 100 in their own space.
TEST(MapSectionTest, SpreadsItsPointsAndDrawsTheWay) {
  Stage stage;
  auto& effect = stage.Open<PersistenceV4PathEffect>();
  auto& section = *effect.Section;
  section.SetNumberOfMissions(1);
  EXPECT_TRUE(section.MissionPoints[0]->Owner().IsActive());
  EXPECT_FALSE(section.MissionPoints[1]->Owner().IsActive());
  EXPECT_EQ(section.MissionPoints[0]->Position(), section.SmallSpline->GetNormalizedPoint(0.5f));
  section.SetNumberOfMissions(7);  // there are two points
  EXPECT_FALSE(section.MissionPoints[1]->Owner().IsActive());
  EXPECT_EQ(section.GetPositionOnCurve(0.3f), section.LargeSpline->GetNormalizedPoint(0.3f));
  // Going back from 7 to 0 also has to bring back the small spline, at whose end the particle is
  // expected below.
  section.SetNumberOfMissions(0);
  EXPECT_FALSE(section.MissionPoints[0]->Owner().IsActive());

  stage.Wait(1.1f);
  ASSERT_EQ(effect.Particles->ParticleCount(), 1);
  EXPECT_EQ(effect.Particles->Particles()[0].Position, section.SmallSpline->GetNormalizedPoint(1));
}

TEST(MapSectionTest, DistributesObjectsOnASpline) {
  Stage stage;
  auto& spline = stage.Open<utils::BezierSpline>();
  auto& group = stage.Open<DistributeOnSpline>();
  group.Spline = &spline;
  // The expected place is the middle of the first equal share: with three children there would be
  // four shares, and the first middle is at 0.125.
  stage.Step();
  // The object itself has the first place.
  EXPECT_EQ(group.Rect().Position(),
            spline.GetNormalizedPoint(0.5f / static_cast<float>(1 + group.Owner().Children().size())));
}

}  // namespace
}  // namespace qs::persistence_missions
