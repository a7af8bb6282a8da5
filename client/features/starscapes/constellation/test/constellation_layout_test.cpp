/*
 * Checks how star layouts turn into objects and how a star's look follows its data. The first test
 * builds a preview from two stars and three lines, the second feeds a star through its API record
 * and then presses its view on a stage.
 */
#include <gtest/gtest.h>

#include "api/runtime/reader.h"
#include "api/starscapes/records.h"
#include "base/exception.h"
#include "client/features/starscapes/constellation/constellation_preview.h"
#include "client/features/starscapes/constellation/star_view.h"
#include "engine/assets/grown.h"
#include "engine/testing/stage.h"

namespace qs::starscapes {
namespace {

TEST(ConstellationPreview, JoinsTheStarsThatExist) {
  Stage stage;
  GameObject& star = stage.Canvas().AddChild("Star");
  GameObject& line = stage.Canvas().AddChild("Line");
  GameObject& picture = stage.Canvas().AddChild("Picture");
  const auto layout = GrowData<ConstellationConfiguration>();
  layout->LineDatas.Clear();
  // With two stars, the valid indices are 0 and 1. The ends 2 and -1 therefore test both sides of
  // the range, and only the middle line remains.
  for (const int end : {2, 1, -1}) layout->LineDatas.Add().StarBIndex = end;

  const ConstellationPreview preview({{10, 20, 0}, {40, 60, 0}}, layout->LineDatas, {star, picture}, {line, picture},
                                     "_");
  ASSERT_EQ(preview.Stars.size(), 2u);
  EXPECT_EQ(preview.Stars[1]->Name(), "Star_1");
  ASSERT_EQ(preview.Lines.size(), 1u);
  // The name keeps the line's index in the layout, although the line is the first in Lines.
  EXPECT_EQ(preview.Lines[0]->Name(), "Line_1");
  EXPECT_EQ(preview.Lines[0]->Rect().LocalPosition(), Vector3(10, 20, 0));
  // The stars are 30 apart across and 40 apart upwards, so the line is 50 long.
  EXPECT_FLOAT_EQ(preview.Lines[0]->Rect().Size().X, 50);
}

TEST(StarView, HasARingForEveryTwoPlanets) {
  Stage stage;
  auto& view = stage.Open<StarView>();
  const auto star = Make<Star>(4);
  // Each record holds a single planet with a new id. The star keeps the earlier one, so it has 1
  // planet in the first round and 2 in the second, and both counts round to one ring.
  for (const int planetId : {1, 2}) {
    const JsonObject planet{{"id", planetId}, {"status", "complete"}, {"rewards", JsonArray()}};
    star->Update(*api::FromJson<api::starscapes::Star>(
        JsonObject{{"type", "prize"}, {"status", "complete"}, {"planets", JsonArray{planet}}}));
    ASSERT_EQ(std::ssize(star->Planets()), planetId);
    view.SetStar(*star);
    EXPECT_TRUE(stage.Find({view, "_ringDisplays0"}).IsActive());
    EXPECT_FALSE(stage.Find({view, "_ringDisplays1"}).IsActive());
  }
  EXPECT_TRUE(stage.Find({view, "_activeRings0"}).IsActive() && stage.Find({view, "_starPrizeDisplay"}).IsActive());
  int clicked = 0;
  // Taken by reference, so the tap below can write the star's id, 4, into the local variable.
  view.StarClicked += [&](int id) { clicked = id; };
  stage.Tap({view, "_button"});
  EXPECT_EQ(clicked, 4);

  view.ShowLocked();
  // The star's status is still Completed here, which shows that the locked look alone turns off
  // the rings and the button.
  EXPECT_FALSE(stage.Find({view, "_activeRings0"}).IsActive() || stage.CanTap({view, "_button"}));
  EXPECT_THROW(view.UpdateStar(StarStatus::Finalized, StarType::Prize), ArgumentOutOfRangeException);
}

}  // namespace
}  // namespace qs::starscapes
