/*
 * Checks how ReadTemplate turns JSON into game objects, and ReadData into data assets. The
 * component and asset classes at the top declare one field of nearly each kind, and TestAssets
 * answers the reader's lookups from a plain list. A test first fills Assets.Known where its JSON
 * names other assets, then calls Read and inspects the tree or the exception's message. The cases
 * cover copies of templates with changes on top, field values, the wording of faults and data
 * records.
 */
#include <gtest/gtest.h>

#include "base/json.h"
#include "engine/assets/asset_field.h"
#include "engine/assets/asset_finder.h"
#include "engine/assets/template_reader.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

class IRow {
 public:
  virtual ~IRow() = default;
};
class Row : public Component, public IRow {};

class Price : public DataAsset {
 public:
  Setting<int> Amount{"Amount", 5};
  Setting<std::vector<std::string>> Names{"Names"};
  int LoadedAmount = 0;
  // Records what Amount holds at the time of the call, so a test can tell that the fields were set
  // before OnLoaded ran.
  void OnLoaded() override { LoadedAmount = Amount; }
};

class Label : public Component {
 public:
  Setting<std::string> Words{"text"};
};

struct Segment {
  Ref<Label> Caption{"_caption"};
  Setting<Vector2> Offset{"_offset"};
};

class BoardView : public Component {
 public:
  Ref<Label> Title{"Title"};
  Ref<GameObject> Tooltip{"Tooltip", Presence::Optional};
  RefList<IRow> Rows{"_rows"};
  TemplateRef<Row> InnerRow{"_innerRow", Presence::Optional};
  FieldList<TemplateRef<IRow>> MoreRows{"_moreRows"};
  Asset<Price> Cost{"_cost", Presence::Optional};
  Record<Segment> First{"_first"};
  RecordList<Segment> Segments{"_segments"};
  Setting<std::vector<std::int64_t>> Tickers{"_tickers"};
  Setting<Color> Tint{"_tint"};
  Sibling<Row> Own;
};

}  // namespace

// An explicit instantiation has to stand in the namespace of its template, so the unnamed
// namespace is closed before this line and reopened after it.
template class KnownComponent<BoardView>;

namespace {

class TestAssets : public IAssetFinder {
 public:
  // Both name and type must match. An asset with the right name but another type is passed over,
  // and null is returned if nothing else fits.
  std::shared_ptr<Object> FindAsset(std::string_view name, const AssetType& type) override {
    for (const auto& [assetName, asset] : Known) {
      if (assetName == name && type.Fits(asset)) return asset;
    }
    return nullptr;
  }
  std::vector<std::pair<std::string, std::shared_ptr<Object>>> Known;
};

class TemplateTest : public testing::Test {
 protected:
  // Lookups happen while the JSON is read, so Known must be filled before this call.
  std::shared_ptr<GameObject> Read(std::string_view json) { return ReadTemplate(Json::Parse(json), Assets); }

  TestAssets Assets;
  std::shared_ptr<Engine> _engine = Make<Engine>();
};

// Object paths start at the root: "/" is Board itself and "/Panel/Row" a grandchild. The ticker is
// 2^53 + 1, the first whole number that a double cannot hold. Row is listed ahead of BoardView,
// whose Sibling field needs one.
constexpr auto kBoard = R"({
  "name": "Board", "tag": "Screen", "layer": 5,
  "components": [
    {"type": "Row", "enabled": false},
    {"type": "BoardView", "fields": {
      "Title": "/Panel/Title", "Tooltip": null, "_rows": ["/", "/Panel/Row"], "_innerRow": "/Panel/Row",
      "_moreRows": ["rows/Wide"], "_cost": "Cost",
      "_first": {"_caption": "/Panel/Title"},
      "_segments": [{"_caption": "/Panel/Title", "_offset": [1, 2]}],
      "_tickers": [9007199254740993], "_tint": [1, 0, 0, 0.5]}}],
  "children": [{"name": "Panel", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [-10, -20]}, "children": [
    {"name": "Title", "components": [{"type": "Label", "fields": {"text": "Best"}}]},
    {"name": "Row", "active": false, "components": [{"type": "Row"}]}]}]
})";

TEST_F(TemplateTest, AChildCanBeACopyOfAnotherTemplate) {
  const auto label = Read(R"({"name": "Original", "rect": {"size": [3, 4]}, "components": [{"type": "Label"}]})");
  Assets.Known = {{"Caption", label}};
  const auto board = Read(R"({"components": [{"type": "BoardView", "fields": {"Title": "/Title"}}],
                              "children": [{"name": "Title", "template": "Caption", "rect": {"position": [1, 2]}}]})");
  const Label& title = *board->Get<BoardView>()->Title;
  EXPECT_EQ(title.Owner().Parent(), board.get());
  // The size comes from the template and the position from the child's own rect; setting one
  // leaves the other alone.
  EXPECT_EQ(title.Rect().Size(), Vector2(3, 4));
  EXPECT_EQ(title.Rect().AnchoredPosition(), Vector2(1, 2));
  // The position was set on the copy, so the original keeps its zero position.
  EXPECT_EQ(label->Rect().AnchoredPosition(), Vector2());
  EXPECT_THROW(Read(R"({"children": [{"name": "Title", "template": "Missing"}]})"), TemplateException);
}

TEST_F(TemplateTest, ACopyKeepsWhatItsTemplateDoesNotChange) {
  const auto original = Read(R"({"components": [{"type": "BoardView", "fields": {"Title": "/Title"}}],
    "children": [{"name": "Title", "components": [{"type": "Label", "fields": {"text": "Old"}}]}]})");
  Assets.Known = {{"Board", original}};
  // Entries are matched with what Board already has. BoardView and Title exist there, so they are
  // changed in place; Label and Hint do not, so they are added. That gives two children and still
  // a single BoardView.
  const auto page = Read(R"({"children": [{"name": "Top", "template": "Board", "active": false,
    "components": [{"type": "BoardView", "fields": {"Tooltip": "/Top/Hint"}}, {"type": "Label"}],
    "children": [
      {"name": "Title", "rect": {"size": [7, 8]}, "components": [{"type": "Label", "fields": {"text": "New"}}]},
      {"name": "Hint"}]}]})");
  const GameObject& top = *page->FindChild("Top");
  EXPECT_FALSE(top.IsActive());
  ASSERT_EQ(top.Children().size(), 2u);
  ASSERT_EQ(top.GetAll<BoardView>().size(), 1u);
  EXPECT_TRUE(top.Get<Label>());
  const BoardView& board = *top.Get<BoardView>();
  // Tooltip's path starts at the page that is being read, not at the copied Board, hence
  // "/Top/Hint".
  EXPECT_EQ(board.Tooltip.Get(), top.FindChild("Hint"));
  EXPECT_EQ(*board.Title->Words, "New");
  EXPECT_EQ(board.Title->Rect().Size(), Vector2(7, 8));
  EXPECT_EQ(*original->Get<BoardView>()->Title->Words, "Old");
  // A change may not clear a required reference that the template had filled.
  EXPECT_THROW(Read(R"({"children": [{"name": "Top", "template": "Board",
                        "components": [{"type": "BoardView", "fields": {"Title": null}}]}]})"),
               TemplateException);
}

TEST_F(TemplateTest, ATemplateCanChangeACopyOfAnother) {
  Assets.Known = {
      {"Board", Read(R"({"name": "Board", "components": [{"type": "BoardView", "fields": {"Title": "/Title"}}],
    "children": [{"name": "Title", "components": [{"type": "Label", "fields": {"text": "Old"}}]}]})")}};
  // Here the template is named at the root, so the copy is the page itself and the path to the
  // added child is just "/Hint".
  const auto page = Read(R"({"name": "Page", "template": "Board",
    "components": [{"type": "BoardView", "fields": {"Tooltip": "/Hint"}}],
    "children": [{"name": "Title", "components": [{"type": "Label", "fields": {"text": "New"}}]}, {"name": "Hint"}]})");
  EXPECT_EQ(page->Name(), "Page");
  ASSERT_EQ(page->GetAll<BoardView>().size(), 1u);
  const BoardView& board = *page->Get<BoardView>();
  EXPECT_EQ(board.Tooltip.Get(), page->FindChild("Hint"));
  EXPECT_EQ(*board.Title->Words, "New");
}

TEST_F(TemplateTest, GivesEveryFieldItsValue) {
  const auto wide = Make<GameObject>("Wide");
  wide->Add<Row>();
  // Price is made without any JSON, so its Amount keeps the default of 5 that is expected below.
  Assets.Known = {{"rows/Wide", wide}, {"Cost", DataType::Of<Price>().Make()}};

  const auto board = Read(kBoard);
  // The checks run on a copy of the board, so they also show that references into the tree now
  // lead to the copy's own objects.
  BoardView& view = Instantiate(*board->Get<BoardView>(), nullptr);
  GameObject& panel = view.Owner().Child(0);
  EXPECT_EQ(view.Owner().Tag(), "Screen");
  // Panel names no layer in the JSON; the 5 was given to its parent.
  EXPECT_EQ(panel.Layer(), 5);
  EXPECT_EQ(panel.Rect().SizeDelta(), Vector2(-10, -20));
  EXPECT_EQ(view.Title.Get(), panel.Child(0).Get<Label>());
  EXPECT_EQ(*view.Title->Words, "Best");
  EXPECT_FALSE(view.Tooltip);
  ASSERT_EQ(view.Rows.size(), 2u);
  EXPECT_EQ(view.Rows[1].Get(), panel.Child(1).Get<Row>());
  EXPECT_FALSE(panel.Child(1).IsActive());
  EXPECT_EQ(&view.InnerRow.Original(), panel.Child(1).Get<Row>());
  // This reference names an outside asset, so even in the copied view it still leads to the
  // original object.
  EXPECT_EQ(&view.MoreRows[0].Original(), wide->Get<IRow>());
  EXPECT_EQ(*view.Cost->Amount, 5);
  EXPECT_EQ(view.First->Caption, view.Title);
  EXPECT_EQ(*view.Segments[0].Offset, Vector2(1, 2));
  // Passing through a double would turn this number into 9007199254740992.
  EXPECT_EQ(view.Tickers->at(0), 9007199254740993);
  EXPECT_EQ(view.Tint->A, 0.5f);
  // The listed sibling is the one that the view requires.
  EXPECT_EQ(view.Owner().Components().size(), 2u);
  EXPECT_EQ(view.Own.Get(), view.Owner().Components()[0].get());
  EXPECT_FALSE(view.Own->IsEnabled());
}

TEST_F(TemplateTest, NamesThePlaceOfAFault) {
  // A GameObject under the name Cost makes the name match while the type does not, which the
  // "_cost" case below relies on.
  Assets.Known = {{"Cost", Make<GameObject>("Cost")}};
  // Puts the components into a Panel below Board and returns the fault's message, or "none" if
  // reading succeeds. The second text lands right after the components list inside Panel, so it
  // has to begin with a comma.
  const auto failure = [&](const std::string& components, const std::string& more = "") {
    try {
      Read(R"({"name": "Board", "children": [{"name": "Panel", "components": [)" + components + "]" + more + "}]}");
    } catch (const TemplateException& caught) {
      return caught.Message();
    }
    return std::string("none");
  };
  // Supplies both required captions and the Label they point to, so that the added fields are the
  // only possible fault. Those fields also begin with a comma.
  const auto board = [&](const std::string& fields) {
    return failure(
        R"({"type": "BoardView", "fields": {"Title": "/Panel/T", "_first": {"_caption": "/Panel/T"})" + fields + "}}",
        R"(, "children": [{"name": "T", "components": [{"type": "Label"}]}])");
  };
  // Shows that the surrounding JSON is valid by itself; otherwise the messages below could come
  // from it.
  EXPECT_EQ(board(""), "none");
  // With an unknown class, the place is given by the component's index; once the class is known,
  // its name takes that position.
  EXPECT_EQ(failure(R"({"type": "Bord"})"), "/Panel: components: 0: there is no component class Bord");
  EXPECT_EQ(failure(R"({"type": "Component"})"), "/Panel: components: 0: there is no component class Component");
  EXPECT_EQ(failure(R"({"type": "BoardView"})"), "/Panel: BoardView: Title is required");
  EXPECT_EQ(failure(R"({"type": "Label", "fields": {"text": 5}})"),
            "/Panel: Label: text: Expected a text, found a number.");
  EXPECT_EQ(failure(R"({"type": "Label", "fields": 5})"),
            "/Panel: Label: expected an object with fields, got a number");
  EXPECT_EQ(failure("", R"(, "childern": [])"), "/Panel: unknown member childern");
  EXPECT_EQ(failure("", R"(, "children": [{}])"), "/Panel: children: 0: a child needs a name");
  EXPECT_EQ(failure("", R"(, "rect": {"size": [1]})"), "/Panel: rect: size: expected a list of 2 numbers, got [1]");
  EXPECT_EQ(board(R"(, "Colour": 1)"), "/Panel: BoardView: there is no field Colour");
  EXPECT_EQ(board(R"(, "Tooltip": "/Panel/X")"), "/Panel: BoardView: Tooltip: the template has no object /Panel/X");
  EXPECT_EQ(board(R"(, "_rows": ["/Panel/T"])"), "/Panel: BoardView: _rows: 0: T has no IRow");
  // The place grows by one part per level: object, component, field, list index, then the record's
  // field.
  EXPECT_EQ(board(R"(, "_segments": [{}])"), "/Panel: BoardView: _segments: 0: _caption is required");
  EXPECT_EQ(board(R"(, "_cost": "Cost")"), "/Panel: BoardView: _cost: there is no Price named Cost");
  EXPECT_EQ(board(R"(, "_tickers": 5)"), "/Panel: BoardView: _tickers: expected a list, got a number");
}

TEST_F(TemplateTest, ReadsRecords) {
  const auto price =
      AsAsset<Price>(ReadData(Json::Parse(R"({"type": "Price", "fields": {"Names": ["a", "b"]}})"), Assets));
  EXPECT_EQ(*price->Amount, 5);
  EXPECT_EQ(price->Names->size(), 2u);
  const auto copy = Copy(*price);
  // Edits the copy's list only; the original must still have both names.
  copy->Names.Edit().clear();
  EXPECT_EQ(price->Names->size(), 2u);
  // The 5 instead of the initial 0 shows that OnLoaded ran after Amount had its default.
  EXPECT_EQ(copy->LoadedAmount, 5);
  EXPECT_THROW(ReadData(Json::Parse(R"({"type": "Prize"})"), Assets), TemplateException);
}

}  // namespace
}  // namespace qs
