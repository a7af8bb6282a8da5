/*
 * Checks how a Board turns the drawn scene into panels of boxes, and how a point on it leads back
 * into the scene. The fixture steps the engine, rebuilds the board from the scene's drawing, and
 * taps the stage where the board says a point belongs. Handlers append names to one list, which
 * tells the tests which button was reached. A change to the scene counts for a click only after
 * another LayOut.
 */
#include "sandbox/window/board.h"

#include <gmock/gmock.h>

#include "client/gui/views/root_view.h"
#include "engine/assets/grown.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;

class QuestionView final : public Component {
 public:
  Ref<Text> Message{"Message"};
  Ref<Image> Picture{"Picture"};
  Ref<Button> First{"_firstButton"};
  Ref<Button> Second{"_secondButton"};
};

class LongView final : public Component {
 public:
  RefList<Button> Buttons{"Buttons"};
};
// Runs during static initialisation, so the list has its 150 buttons before a test opens the view.
const bool kIsLong = AmendSkeleton<LongView>("Buttons", {.Count = 150});

class BoardTest : public testing::Test {
 protected:
  // Text is measured as length times half the size, so 10 characters at size 20 are 100 wide and
  // line breaks need no real font. The old board is handed to the new one, which keeps the scroll
  // position across layouts.
  void LayOut() {
    _stage.Step();
    _board = Board(
        ListDrawing(Scene()), Room(),
        [](const std::string& text, float size) { return static_cast<float>(text.size()) * size / 2; }, &_board);
  }
  QuestionView& Open(const char* name) {
    auto& view = _stage.Open<QuestionView>();
    view.Owner().SetName(name);
    view.Message->SetText("Which one?");
    Note(*view.First, std::string(name) + " first");
    Note(*view.Second, std::string(name) + " second");
    return view;
  }
  // The handler holds its own copy of the name, because callers pass temporaries.
  void Note(Button& button, const std::string& name) {
    button.Clicked += [this, name] { _clicked.push_back(name); };
  }
  // Clicks where the window shows this.
  void Click(Vector2 point) { _stage.TapAt(_board.Find(Scene(), point).ToScene(point)); }

  qs::Scene& Scene() { return _stage.Engine().GetScene(); }
  Vector2 Room() { return _stage.Screen().Size(); }

  Stage _stage;
  Board _board;
  std::vector<std::string> _clicked;
};

TEST_F(BoardTest, ShowsAViewInTheMiddleWithItsWords) {
  for (const auto& [width, height] : {std::pair(1680, 1050), {1280, 720}, {1050, 1680}, {400, 300}}) {
    SCOPED_TRACE(width);
    _stage.Screen().Resize(width, height);
    QuestionView& view = Open("Question");
    view.Message->SetText(
        "<b>Words</b> that are far too many for one line of a box, and go on for quite a while yet, as texts of "
        "lawyers do");
    LayOut();
    ASSERT_EQ(_board.Panels().size(), 1u);
    const Board::Panel& panel = _board.Panels()[0];
    EXPECT_NEAR(panel.Area.Center().X, Room().X / 2, 1);
    EXPECT_NEAR(panel.Area.Center().Y, Room().Y / 2, 1);
    EXPECT_TRUE(panel.CoversScreen);
    ASSERT_EQ(panel.Boxes.size(), 4u);
    EXPECT_GT(panel.Boxes[0].Lines.size(), 1u);
    // A result of 0 means that the line begins with the word itself and the bold tag is gone.
    EXPECT_EQ(panel.Boxes[0].Lines[0].find("Words that are"), 0u);
    EXPECT_THAT(panel.Boxes[2].Lines, ElementsAre("First"));
    // Comparing each box with those before it covers every pair once. Areas that merely touch
    // pass: one ending at X 100 doesn't overlap one that starts there.
    for (auto each = panel.Boxes.begin(); each != panel.Boxes.end(); ++each) {
      EXPECT_TRUE(each->Area.X >= panel.Area.X && each->Area.XMax() <= panel.Area.XMax()) << each->Name;
      EXPECT_TRUE(std::none_of(panel.Boxes.begin(), each, [&](const Board::Box& other) {
        return each->Area.X < other.Area.XMax() && other.Area.X < each->Area.XMax() &&
               each->Area.Y < other.Area.YMax() && other.Area.Y < each->Area.YMax();
      })) << each->Name;
    }
    // A view left over would make two panels in the next pass, which asserts one.
    Destroy(view.Owner());
    _stage.Step();
  }
}

TEST_F(BoardTest, LetsOnlyTheViewInFrontBeClicked) {
  Open("Behind");
  QuestionView& view = Open("Front");
  LayOut();
  const Vector2 second = _board.Panels()[1].Boxes[3].Area.Center();
  Click(second);
  EXPECT_THAT(_clicked, ElementsAre("Front second"));
  // The board shows the button elsewhere than the scene has it. Scene Y grows upwards and board Y
  // downwards, so in a room 1000 high a scene Y of 300 becomes 700.
  const Vector3 inScene = view.Second->Rect().Position();
  Click({inScene.X, Room().Y - inScene.Y});
  Click({5, 5});
  EXPECT_EQ(_clicked.size(), 1u) << "nothing is painted there";

  // A popup with a template covers the panels.
  auto& popup = _stage.Canvas().AddChild("Popup");
  popup.Rect().SetSizeDelta(Room());
  popup.Add<Image>();
  Note(popup.Add<Button>(), "popup");
  LayOut();
  Click(second);
  EXPECT_EQ(_clicked.back(), "popup");
}

TEST_F(BoardTest, ScrollsALongView) {
  auto& view = _stage.Open<LongView>();
  Note(*view.Buttons[149], "last");
  LayOut();
  const auto last = [&] { return _board.Panels()[0].Boxes.back().Area.Center(); };
  ASSERT_GT(last().Y, Room().Y);
  Click(last());
  EXPECT_THAT(_clicked, ElementsAre());

  EXPECT_FALSE(_board.Scroll({1, 1}, 100)) << "beside the panel";
  // Far more than the list is long, so scrolling has to stop at its end; otherwise the click below
  // would miss the last button.
  EXPECT_TRUE(_board.Scroll(Room() / 2, 1e6f));
  const Vector2 scrolled = last();
  EXPECT_LT(scrolled.Y, Room().Y);
  LayOut();
  EXPECT_EQ(last(), scrolled) << "the next frame jumped back";
  Click(last());
  EXPECT_THAT(_clicked, ElementsAre("last"));
}

TEST_F(BoardTest, PutsAPartOfAScreenInItsPlaceAndLeavesTheRestUsable) {
  auto& screen = _stage.Canvas().AddChild("Lobby");
  screen.Rect().SetSizeDelta(Room());
  screen.Add<views::RootView>();
  screen.Add<Image>();
  Note(screen.Add<Button>(), "lobby");
  auto& corner = screen.AddChild("Corner");
  // Moves the corner half a room left and down, by (-640, -360) in a room of 1280 by 720. The
  // panel must then touch the left and lower edges.
  corner.Rect().SetAnchoredPosition(Room() / -2);
  Note(*Instantiate(*GrowTemplate<QuestionView>(Growth::Full), &corner).Get<QuestionView>()->First, "part");
  LayOut();
  const Board::Panel& panel = _board.Panels().at(0);
  EXPECT_FALSE(panel.CoversScreen);
  EXPECT_EQ(panel.Area.X, 0);
  EXPECT_NEAR(panel.Area.YMax(), Room().Y, 1);
  // The first button is box 1 here, not 2 as in views from Open, which also sets the message.
  Click(panel.Boxes[1].Area.Center());
  // The middle lies beside the panel, so the lobby's own button must get this click.
  Click(Room() / 2);
  EXPECT_THAT(_clicked, ElementsAre("part", "lobby"));
}

}  // namespace
}  // namespace qs::sandbox
