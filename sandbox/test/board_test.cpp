#include "sandbox/window/board.h"

#include <gmock/gmock.h>

#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::sandbox {
namespace {

class CrowdedView final : public Component {
 public:
  Ref<Text> Message{"Message"};
  Ref<Button> First{"First"};
  Ref<Button> Second{"Second"};
};

class BoardTest : public testing::Test {
 protected:
  // Opens more views than fit on the screen.
  BoardTest() {
    for (int i = 0; i < 14; ++i) {
      _views.push_back(&_stage.Open<CrowdedView>());
      _views.back()->Message->SetText(
          "<b>Words</b> that are far too many for one line of a box, and go on for a while");
    }
  }

  Board LayOut() {
    return Board(ListDrawing(Scene()), Room(),
                 [](const std::string& text, float size) { return static_cast<float>(text.size()) * size / 2; });
  }
  qs::Scene& Scene() { return _stage.Engine().GetScene(); }
  Vector2 Room() { return _stage.Screen().Size(); }

  Stage _stage;
  std::vector<CrowdedView*> _views;
};

TEST_F(BoardTest, ShowsEveryPartInTheWindowAndCoversNone) {
  std::vector<Rectangle> areas;
  const Board board = LayOut();
  for (const Board::Panel& panel : board.Panels()) {
    for (const Board::Box& box : panel.Boxes) areas.push_back(box.Area);
  }
  ASSERT_EQ(areas.size(), 3 * _views.size());
  for (auto each = areas.begin(); each != areas.end(); ++each) {
    EXPECT_TRUE(each->XMax() <= Room().X && each->YMax() <= Room().Y);
    EXPECT_TRUE(std::none_of(areas.begin(), each, [&](const Rectangle& other) {
      return each->X < other.XMax() && other.X < each->XMax() && each->Y < other.YMax() && other.Y < each->YMax();
    }));
  }
  EXPECT_THAT(board.Panels()[0].Boxes[0].Lines,
              testing::ElementsAre("Words that are far too many for one line of a box,", "and go on for a while"));
}

TEST_F(BoardTest, LeadsAClickToThePartThatIsPaintedThere) {
  std::string clicked;
  for (CrowdedView* each : _views) {
    const std::string name = each == _views.back() ? "last" : "other";
    each->First->Clicked += [&clicked, name] { clicked += name + " first;"; };
    each->Second->Clicked += [&clicked, name] { clicked += name + " second;"; };
  }
  const Board board = LayOut();
  _stage.TapAt(board.ToScene(Scene(), board.Panels().back().Boxes[2].Area.Center()));
  EXPECT_EQ(clicked, "last second;");

  const Vector3 inScene = _views[0]->Second->Rect().Position();
  _stage.TapAt(board.ToScene(Scene(), {inScene.X, Room().Y - inScene.Y}));
  EXPECT_EQ(clicked, "last second;") << "nothing is painted where the scene has that button";
}

}  // namespace
}  // namespace qs::sandbox
