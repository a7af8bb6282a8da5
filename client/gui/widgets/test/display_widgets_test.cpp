/*
 * Exercises layout containers, progress bars, asset lookups and image effects by building small
 * scenes on a Stage and comparing positions, sizes, colours and texts. The fixture owns the stage
 * and sets up the application facade around a test; its helpers make plain rectangles and hand
 * them to a container. A test sets fields, then either steps the stage or reads the result at
 * once. Where no step is taken, the widget has to be up to date by the time it is read, so adding
 * a step there would weaken the check.
 */
#include <cmath>
#include <limits>

#include "client/core/utils/engine/application_facade.h"
#include "client/gui/widgets/asset_mapping_by_rank_generator.h"
#include "client/gui/widgets/asset_source.h"
#include "client/gui/widgets/base_container_item.h"
#include "client/gui/widgets/centered_content_layout.h"
#include "client/gui/widgets/circular_progress_bar.h"
#include "client/gui/widgets/coin_pile_picker.h"
#include "client/gui/widgets/progress_bar_trails_with_offsets.h"
#include "client/gui/widgets/progress_bar_with_fill.h"
#include "client/gui/widgets/progress_bar_with_text.h"
#include "client/gui/widgets/rect_transform_scale_to_fit.h"
#include "client/gui/widgets/rewards_container.h"
#include "client/gui/widgets/scroll_rect_container.h"
#include "client/gui/widgets/segment_progress_bar.h"
#include "client/gui/widgets/size_fitter.h"
#include "client/gui/widgets/skewed_image.h"
#include "client/gui/widgets/table_container.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/stage.h"

namespace qs::widgets {
namespace {

class DisplayWidgets : public testing::Test {
 protected:
  // The stage is a member, so it exists before Initialize runs, and the destructor body clears the
  // facade while the stage still stands. The facade is reached through static calls, so what one
  // test sets up must be cleared before the next.
  DisplayWidgets() { utils::ApplicationFacade::Initialize({}); }
  ~DisplayWidgets() override { utils::ApplicationFacade::Clear(); }

  GameObject& AddBox(Vector2 size, GameObject* parent = nullptr) {
    GameObject& box = (parent ? *parent : _stage.Canvas()).AddChild("Box");
    box.Rect().SetSizeDelta(size);
    return box;
  }
  // Works with any container that has PutItem. The boxes start out on the canvas and are returned
  // in the order of the sizes, so items[i] belongs to sizes[i].
  template <class Container>
  std::vector<GameObject*> Fill(Container& container, const std::vector<Vector2>& sizes) {
    std::vector<GameObject*> items;
    for (const Vector2 size : sizes) {
      items.push_back(&AddBox(size));
      container.PutItem(ContainerItem(*items.back()));
    }
    return items;
  }

  Stage _stage;
};

TEST_F(DisplayWidgets, RewardsFillTheirLastRow) {
  GameObject& grid = AddBox({1000, 10});
  auto& container = grid.Add<RewardsContainer>();
  container.ContainerTransform = &grid.Rect();
  // The boxes have no size of their own here. The numbers fit four to a row: 4 * 235 + 3 * 20 =
  // 1000, so the second begins at 235 + 20 = 255. The fifth is alone in the next row and gets the
  // full 1000. That row starts at 360 and is 340 high, which makes 700.
  const auto items = Fill(container, std::vector<Vector2>(5));
  _stage.Step();
  EXPECT_EQ(items[1]->Rect().AnchoredPosition(), Vector2(255, 0));
  EXPECT_EQ(items[1]->Rect().Size().X, 235);
  EXPECT_EQ(items[4]->Rect().AnchoredPosition(), Vector2(0, -360));
  EXPECT_EQ(items[4]->Rect().Size().X, 1000);
  EXPECT_EQ(container.ContentHeight, 700);
  EXPECT_EQ(grid.Rect().Size().Y, 700);
}

TEST_F(DisplayWidgets, TableRowsAreAsHighAsTheirHighestItem) {
  GameObject& table = AddBox({200, 10});
  auto& container = table.Add<TableContainer>();
  container.ContainerTransform = &table.Rect();
  container.AdjustWidth = true;
  // The two columns share the width as 99 + 2 + 99 = 200. The low box is stretched to the 80 of
  // its neighbour, although it carries a fitter whose target is only 10 high. The table's height
  // counts the gap after the row: 80 + 2 = 82.
  GameObject& low = AddBox({10, 50}, &table);
  auto& fitter = low.Add<SizeFitter>();
  fitter.Transform = &low.Rect();
  fitter.TargetTransform = &AddBox({10, 10}, &low).Rect();
  AddBox({10, 80}, &table);
  _stage.Step();
  EXPECT_EQ(low.Rect().Size(), Vector2(99, 80));
  EXPECT_EQ(table.Child(1).Rect().AnchoredPosition(), Vector2(101, 0));
  EXPECT_EQ(table.Rect().Size().Y, 82);

  // The third item opens a new row below the first 82, and the table grows to 82 + 30 + 2 = 114
  // without a step.
  const auto more = Fill(container, {{10, 30}});
  EXPECT_EQ(more[0]->Rect().AnchoredPosition(), Vector2(0, -82));
  EXPECT_EQ(table.Rect().Size().Y, 114);
}

TEST_F(DisplayWidgets, SizeFitterReachesDownToItsTarget) {
  GameObject& frame = AddBox({100, 50});
  // With the pivot on the top edge, the frame can only grow downwards. The text's centre lies 150
  // below that edge and the text is 300 high, so it ends 300 below; the vertical offset of 20
  // makes the frame 320 high. The width stays as it was.
  frame.Rect().SetPivot({0.5f, 1});
  GameObject& text = AddBox({100, 300}, &frame);
  text.Rect().SetPosition(frame.Rect().ToWorld({0, -150, 0}));
  auto& fitter = frame.Add<SizeFitter>();
  fitter.Transform = &frame.Rect();
  fitter.TargetTransform = &text.Rect();
  fitter.Offset = {0, 20};
  _stage.Step();
  EXPECT_EQ(frame.Rect().Size(), Vector2(100, 320));
}

class ScrollingList : public DisplayWidgets {
 protected:
  ScrollingList() {
    _view.Content = &AddBox({100, 10}, &_window).Rect();
    _view.VerticalScrollbar = &AddBox({10, 200}, &_window).Add<Scrollbar>();
    _list = &_window.Add<ScrollRectContainer>();
    _list->Axis = Axis::Vertical;
  }
  void UseSpaces() {
    _list->Space = 10;
    _list->HasSpaceAtStart = true;
    _list->HasSpaceAtEnd = true;
  }

  // These initialisers run after the base class is built, so AddBox already has its stage. Keep
  // the window above the view, because members are initialised in the order of declaration and the
  // view is added to the window.
  GameObject& _window = AddBox({100, 200});
  ScrollView& _view = _window.Add<ScrollView>();
  Handle<ScrollRectContainer> _list;
};

TEST_F(ScrollingList, AddsUpItsItemsAndSpaces) {
  UseSpaces();
  // The first item starts after the leading space, at 10, and the second after 10 + 100 + 10 =
  // 120. The whole is 10 + 100 + 10 + 50 + 10 = 180, while the content's size delta is one space
  // less.
  const auto items = Fill(*_list, {{10, 100}, {10, 50}});
  EXPECT_EQ(items[0]->Rect().AnchoredPosition(), Vector2(0, -10));
  EXPECT_EQ(items[1]->Rect().AnchoredPosition(), Vector2(0, -120));
  EXPECT_EQ(_list->ContentHeight(), 180);
  EXPECT_EQ(_view.Content->SizeDelta().Y, 170);
  // A fresh ContainerItem around the same object is enough to find the entry. One item leaves 10 +
  // 100 + 10 = 120, and removing it twice changes nothing more. An empty list measures 0, without
  // its start and end spaces.
  _list->RemoveItem(ContainerItem(*items[1]));
  _list->RemoveItem(ContainerItem(*items[1]));  // already removed
  EXPECT_EQ(_list->ContentHeight(), 120);
  _list->RemoveItem(ContainerItem(*items[0]));
  EXPECT_EQ(_list->ContentHeight(), 0);

  _list->Axis = Axis::Horizontal;
  // Horizontal positions grow to the right instead of downwards: 10 + 30 + 10 = 50 for the second
  // item.
  const auto across = Fill(*_list, {{30, 100}, {40, 50}});
  EXPECT_EQ(across[1]->Rect().AnchoredPosition(), Vector2(50, 0));
  EXPECT_EQ(_list->ContentHeight(), 100);
}

TEST_F(ScrollingList, ScrollsOnlyWhatDoesNotFit) {
  // Brings the height up to date before the scroll bar state that depends on it. It also checks
  // that the view holds its scrollbar exactly while it is enabled, so both have to be switched
  // together.
  const auto isScrolling = [&] {
    _list->UpdateContentHeight();
    _list->UpdateScrollBarState();
    EXPECT_EQ(static_cast<bool>(_view.VerticalScrollbar), _view.IsEnabled());
    return _view.IsEnabled();
  };
  const auto items = Fill(*_list, {{10, 100}});
  EXPECT_FALSE(isScrolling());
  const ContainerItem grown(*items[0]);
  // The window is 200 high, so 100 fits and 300 does not. Resizing the item behind the container's
  // back must be followed by SetContainerItemDirty, which brings the content height to 300 by
  // itself.
  grown.Transform().SetSize(Axis::Vertical, 300);
  _list->SetContainerItemDirty({&grown});
  EXPECT_EQ(_list->ContentHeight(), 300);
  EXPECT_TRUE(isScrolling());
  EXPECT_EQ(_view.Content->Size().Y, 300);
}

TEST_F(ScrollingList, FindsWhereToScroll) {
  // The content is 500 high in a window of 200, so scrolling ends at 300. Focusing the second item
  // gives its lower edge, 100 + 300 = 400. Centring takes the item's middle less half the window:
  // 50 - 100 is held to 0, 250 - 100 = 150, and 450 - 100 = 350 is held to 300. Placing the second
  // at the bottom gives 400 - 200 = 200. A null or unknown item gives 0.
  const auto items = Fill(*_list, {{10, 100}, {10, 300}, {10, 100}});
  const ContainerItem first(*items[0]), second(*items[1]), last(*items[2]), stranger(_window);
  EXPECT_EQ(_list->GetHeightToFocus(&second), 400);
  EXPECT_EQ(_list->GetHeightToFocus(&stranger), 0);
  EXPECT_EQ(_list->GetScrollPositionToItemAtCenter(&first), 0);
  EXPECT_EQ(_list->GetScrollPositionToItemAtCenter(&second), 150);
  EXPECT_EQ(_list->GetScrollPositionToItemAtCenter(&last), 300);
  EXPECT_EQ(_list->GetScrollPositionToItemAtCenter(nullptr), 0);
  EXPECT_EQ(_list->GetScrollPositionToItemAtBottom(&second), 200);

  // ScrollTo leaves the running velocity alone unless its second argument is true; otherwise the
  // view would glide on from the new position.
  _view.Velocity = {0, 500};
  _list->ScrollTo(150);
  EXPECT_EQ(_view.Velocity.Y, 500);
  _list->ScrollTo(160, true);
  EXPECT_EQ(_view.Velocity.Y, 0);
  EXPECT_EQ(_view.Content->AnchoredPosition().Y, 160);
}

TEST_F(DisplayWidgets, ContentStaysCentredWhileItsPartsComeAndGo) {
  GameObject& row = AddBox({10, 10});
  row.Add<CenteredContentLayout>();
  // The parts span -10 to 110 across, so their middle is (50, 30), and the row moves by the
  // opposite to bring it to the origin. With the second part hidden, only the middle of the first
  // counts.
  for (const float x : {0.0f, 100.0f}) {
    GameObject& part = AddBox({20, 40}, &row);
    part.Rect().SetLocalPosition({x, 30});
    part.Add<OptimisedLayoutElement>();
  }
  EXPECT_EQ(row.Rect().LocalPosition(), Vector3(-50, -30));
  row.Child(1).SetActive(false);
  EXPECT_EQ(row.Rect().LocalPosition(), Vector3(0, -30));
  // With its pivot on the left edge the part spans 0 to 60, so its middle is 30 and the row goes
  // to -30.
  row.Child(0).Rect().SetPivot({0, 0.5f});
  row.Child(0).Rect().SetSizeDelta({60, 40});
  EXPECT_EQ(row.Rect().LocalPosition(), Vector3(-30, -30));
  row.Child(0).SetActive(false);
  EXPECT_EQ(row.Rect().LocalPosition(), Vector3(-30, -30)) << "nothing is left to centre";
}

TEST_F(DisplayWidgets, BarsHoldTheirProgressToWhatTheyCanShow) {
  auto& bar = _stage.Open<ProgressBarWithText>();
  auto& filled = _stage.Open<ProgressBarWithFill>();
  auto& ring = _stage.Open<CircularProgressBar>();
  filled.FromMin = 0.2f;
  filled.FromMax = 0.7f;
  struct Case {
    float Given, Bar, Ring, Fill;
    const char* Percent;
  };
  // The plain bar holds its progress to 0..1. The ring limits only the top: it keeps -0.5 as its
  // progress but draws nothing. The filled bar maps 0..1 onto 0.2..0.7, so 0.5 gives 0.2 + 0.5 *
  // 0.5 = 0.45. The percentage is cut down, not rounded, so 0.999 reads 99%, yet 0.53, whose
  // nearest float lies slightly below it, must still read 53%.
  for (const Case& each : {Case{-0.5f, 0, -0.5f, 0.2f, "0%"}, Case{0.5f, 0.5f, 0.5f, 0.45f, "50%"},
                           Case{0.53f, 0.53f, 0.53f, 0.465f, "53%"}, Case{0.999f, 0.999f, 0.999f, 0.6995f, "99%"},
                           Case{1.7f, 1, 1, 0.7f, "100%"}}) {
    SCOPED_TRACE(each.Given);
    for (BaseProgressBar* any : {static_cast<BaseProgressBar*>(&bar), static_cast<BaseProgressBar*>(&filled),
                                 static_cast<BaseProgressBar*>(&ring)}) {
      any->SetProgress(each.Given);
    }
    EXPECT_EQ(bar.Progress(), each.Bar);
    EXPECT_EQ(bar.Bar->Owner().IsActive(), each.Bar > 0);
    EXPECT_EQ(bar.Bar->AnchorMax(), Vector2(each.Bar, 1));
    EXPECT_EQ(bar.PercentText->GetText(), each.Percent);
    EXPECT_FLOAT_EQ(filled.ImageToFill->FillAmount, each.Fill);
    EXPECT_EQ(ring.Progress(), each.Ring);
    EXPECT_EQ(ring.Bar->FillAmount, each.Bar);
  }
}

TEST_F(DisplayWidgets, CursorFollowsTheEndOfTheBar) {
  auto& bar = _stage.Open<ProgressBarWithCursor>();
  bar.Rect().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  bar.Rect().SetSizeDelta({400, 20});
  // Puts the edges of the inner bar exactly on its anchors, so that its right end lies at the
  // progress times the full width. Seen from the middle of a 400 wide bar, a quarter is -200 + 100
  // = -100; at 800 it is -400 + 200 = -200. The cursor keeps its own height of 7.
  bar.Bar->SetPivot({0, 0.5f});
  bar.Bar->SetAnchorMin({0, 0});
  bar.Bar->SetSizeDelta({});
  bar.Bar->SetAnchoredPosition({});
  bar.Cursor->SetLocalPosition({0, 7, 5});
  bar.SetProgress(0.25f);
  EXPECT_FLOAT_EQ(bar.Cursor->LocalPosition().X, -100);
  EXPECT_EQ(bar.Cursor->LocalPosition().Y, 7);
  bar.Rect().SetSizeDelta({800, 20});
  _stage.Step();
  EXPECT_FLOAT_EQ(bar.Cursor->LocalPosition().X, -200);
}

TEST_F(DisplayWidgets, RingHasEndsWhileItIsOpen) {
  auto& ring = _stage.Open<CircularProgressBarWithCaps>();
  struct Case {
    float Progress;
    bool HasEnds, IsFull;
  };
  // Both caps show only strictly between empty and full, and the full effect only at 1.
  for (const Case& each : {Case{-0.5f, false, false}, Case{0, false, false}, Case{0.25f, true, false},
                           Case{0.99f, true, false}, Case{1, false, true}}) {
    SCOPED_TRACE(each.Progress);
    ring.SetProgress(each.Progress);
    EXPECT_EQ(ring.CapHead->IsActive(), each.HasEnds);
    EXPECT_EQ(ring.CapTail->IsActive(), each.HasEnds);
    EXPECT_EQ(ring.FullEffect->IsActive(), each.IsFull);
  }
  ring.SetProgress(0.25f);
  // A quarter turn clockwise is -90 degrees, which reads back as 270.
  EXPECT_NEAR(ring.CapHead->Rect().LocalEuler().Z, 270, 0.001f);
}

TEST_F(DisplayWidgets, SegmentsLightUpToTheProgress) {
  auto& bar = _stage.Open<SegmentProgressBar>();
  bar.OverrideBarColor = true;
  while (bar.ProgressBarSegments.size() < 5) {
    bar.ProgressBarSegments.Add().SegmentImage = &AddBox({10, 10}).Add<Image>();
  }
  bar.ProgressBarSegments[2].ProgressBarColor = {1, 0, 0, 1};
  EXPECT_FALSE(bar.ProgressBarSegments[0].SegmentImage->Owner().IsActive());
  struct Case {
    float Progress;
    std::size_t Lit;
  };
  // Above zero, segment i of 5 is lit once the progress reaches i / 5: 0.01 lights one, 0.2
  // already two, 0.5 three. Zero and NaN light none. Going from 1 to 0 shows that lit segments go
  // out again. Keep 0.5 as the last case: it leaves the red third segment as the last one lit, and
  // the colour check below relies on that.
  for (const Case& each : {Case{1, 5}, Case{0, 0}, Case{0.01f, 1}, Case{0.2f, 2}, Case{0.99f, 5},
                           Case{std::numeric_limits<float>::quiet_NaN(), 0}, Case{0.5f, 3}}) {
    SCOPED_TRACE(each.Progress);
    bar.SetProgress(each.Progress);
    EXPECT_EQ(bar.ActiveProgressSegments.size(), each.Lit);
    for (std::size_t i = 0; i < 5; ++i) {
      EXPECT_EQ(bar.ProgressBarSegments[i].SegmentImage->Owner().IsActive(), i < each.Lit);
    }
  }
  EXPECT_EQ(*bar.ProgressBarSegments[0].SegmentImage->Tint, Color(1, 0, 0, 1));
}

TEST_F(DisplayWidgets, TrailsAreDrawnAlong) {
  auto& bar = _stage.Open<ProgressBarTrailsWithOffsets>();
  // A tail lies its offset behind the progress but not before the start: 0.1 - 0.2 is held to 0,
  // and 0.1 - 0.05 gives 0.05.
  bar.Offsets = {0.2f, 0.05f};
  bar.SetProgress(0.1f);
  EXPECT_EQ(bar.FullTrails[0]->OriginTime, 0.1f);
  EXPECT_EQ(bar.OffsetTrails[0]->OriginTime, 0.1f);
  EXPECT_EQ(bar.OffsetTrails[0]->TailTime, 0);
  EXPECT_FLOAT_EQ(bar.OffsetTrails[1]->TailTime, 0.05f);
}

TEST_F(DisplayWidgets, SumsAreSpelledOut) {
  auto& bar = _stage.Open<ProgressBarWithSumAmountText>();
  bar.SetProgressText(3, 10);
  EXPECT_EQ(bar.ProgressText->GetText(), "3 / 10");
  bar.SetProgressText("1.2K", "5K");
  EXPECT_EQ(bar.ProgressText->GetText(), "1.2K / 5K");
}

TEST(AssetMapping, SpreadsTheRanksOverTheAssets) {
  struct Case {
    std::vector<float> Values;
    int Assets;
    std::vector<int> Expected;
  };
  // Values are ranked in ascending order and the ranks spread evenly from the first asset to the
  // last. Four values on six assets land at 0, 1.67, 3.33 and 5, so 0, 2, 3, 5; a half such as 2.5
  // goes to 2. Equal values still get separate ranks in their given order. A single value gets
  // asset 0, as there is no range to spread over.
  const Case cases[] = {
      {{1.99f, 4.99f, 9.99f, 19.99f}, 6, {0, 2, 3, 5}},
      {{3, 1, 2}, 6, {5, 0, 2}},
      {{1, 2, 3, 4, 5, 6, 7}, 6, {0, 1, 2, 2, 3, 4, 5}},
      {{5, 5}, 3, {0, 2}},
      {{7}, 6, {0}},
      {{1, 2, 3}, 1, {0, 0, 0}},
  };
  for (const Case& each : cases) {
    std::vector<AssetMappingRankEntry<float>> entries;
    // The id is the entry's original place, so the expected indices can be listed in input order
    // although the generator ranks by value.
    for (const float value : each.Values) entries.push_back({std::to_string(entries.size()), value});
    const auto mapping = AssetMappingByRankGenerator::GenerateAssetMappingByRank(entries, each.Assets);
    ASSERT_EQ(mapping.size(), each.Expected.size());
    for (std::size_t i = 0; i < entries.size(); ++i) EXPECT_EQ(mapping.at(entries[i].Id), each.Expected[i]);
    EXPECT_TRUE(AssetMappingByRankGenerator::GenerateAssetMappingByRank(entries, 0).empty());
  }
  EXPECT_TRUE(AssetMappingByRankGenerator::GenerateAssetMappingByRank<float>({}, 3).empty());
}

class TestIcons final : public AssetSource<const Sprite> {};

TEST_F(DisplayWidgets, PicturesAreFoundByPlaceAndById) {
  auto& picker = _stage.Open<CoinPilePicker>();
  ASSERT_EQ(picker.CoinPilesCount(), 2);
  EXPECT_EQ(picker.GetCoinPile(1), picker.CoinPiles[1].Get());
  // Indices on either side of the list give the default pile instead of failing.
  EXPECT_EQ(picker.GetCoinPile(2), picker.DefaultCoinPile.Get());
  EXPECT_EQ(picker.GetCoinPile(-1), picker.DefaultCoinPile.Get());

  const auto icons = GrowData<TestIcons>();
  // With a duplicate id the first entry wins, and ids are compared with regard to case.
  icons->AssetConfigs[0].AssetId = "gold";
  icons->AssetConfigs[1].AssetId = "gold";
  ASSERT_TRUE(icons->GetAsset("gold"));
  EXPECT_EQ(icons->GetAssetConfig("gold"), &icons->AssetConfigs[0]);
  EXPECT_FALSE(icons->GetAsset("Gold"));
}

TEST_F(DisplayWidgets, WideScreensDrawEdgesIn) {
  constexpr auto kPanel = R"({"name": "Panel", "components": [{"type": "iPhoneXInset", "fields": {
      "_orientation": 1, "_rectTransformInsetData": [
        {"_rectTransforms": "/Bar", "_leftInset": 40, "_rightInset": 30, "_upInset": 2, "_downInset": 1},
        {"_rectTransforms": "/Notch", "IsVisibleOnIPhoneXOnly": true},
        {"_rectTransforms": null}]}}],
      "children": [{"name": "Bar", "rect": {"size": [500, 100]}}, {"name": "Notch"}]})";
  // The size is set before the panel opens, and a second panel is opened for the other size. On
  // the wide screen the bar's edges at -250, 250, -50 and 50 move inwards by 40, 30, 1 and 2. The
  // entry with a null transform must not keep the others from working.
  _stage.Screen().Resize(2340, 1080);
  GameObject& wide = _stage.Open(kPanel);
  EXPECT_EQ(wide.Child(0).Rect().OffsetMin(), Vector2(-210, -49));
  EXPECT_EQ(wide.Child(0).Rect().OffsetMax(), Vector2(220, 48));
  EXPECT_TRUE(wide.Child(1).IsActive());

  _stage.Screen().Resize(1920, 1080);
  GameObject& ordinary = _stage.Open(kPanel);
  EXPECT_EQ(ordinary.Child(0).Rect().Size(), Vector2(500, 100));
  EXPECT_FALSE(ordinary.Child(1).IsActive());
}

TEST_F(DisplayWidgets, ScaleToFitInOrCover) {
  using Dimension = RectTransformScaleToFit::Dimension;
  GameObject& frame = AddBox({200, 200});
  GameObject& content = AddBox({100, 50}, &frame);
  auto& fitter = content.Add<RectTransformScaleToFit>();
  fitter.UpdateEveryFrame = true;
  const auto scaleFor = [&](Dimension dimension) {
    fitter.FittedDimension = dimension;
    _stage.Step();
    return content.Rect().LocalScale().X;
  };
  content.Rect().SetLocalScale({3, 3, 3});
  EXPECT_EQ(scaleFor(Dimension::Cover), 1) << "there is nothing to fit into";
  // The parent is 2 times as wide and 4 times as high as the content. Cover takes the larger
  // factor and FitInParent the smaller.
  fitter.ScaleToParent = true;
  EXPECT_EQ(scaleFor(Dimension::Cover), 4);
  EXPECT_EQ(scaleFor(Dimension::FitInParent), 2);
  EXPECT_EQ(scaleFor(Dimension::Height), 4);
  EXPECT_EQ(scaleFor(Dimension::Width), 2);

  auto& outer = frame.Add<RectTransformScaleToFit>();
  outer.ScaleChild = true;
  // Both fitters are off while the size changes, so the new scale can only come from enabling the
  // outer one. It scales its child by 200 / 400 = 0.5 and leaves its own object at 1.
  outer.SetEnabled(false);
  fitter.SetEnabled(false);
  content.Rect().SetSizeDelta({400, 50});
  outer.SetEnabled(true);
  EXPECT_EQ(content.Rect().LocalScale(), Vector3(0.5f, 0.5f, 1));
  EXPECT_EQ(frame.Rect().LocalScale(), Vector3(1, 1, 1));
}

TEST_F(DisplayWidgets, SkewedImagesLean) {
  auto& image = AddBox({200, 100}).Add<SkewedImage>();
  const float skew = std::tan(10 * 3.14159265f / 180) * 100;
  // How far the corners move sideways: bottom left, top left, top right, bottom right.
  const auto shifts = [&] {
    std::vector<float> found;
    const auto corners = image.Rect().LocalRectangle();
    for (const Vector2 corner : {corners.Min(), Vector2{corners.X, corners.YMax()},
                                 Vector2{corners.XMax(), corners.YMax()}, Vector2{corners.XMax(), corners.Y}}) {
      // A vertex belongs to a corner if it has the same height and lies within 50 sideways. The
      // lean is about 17.6 and the corners are 200 apart, so no vertex can match two of them.
      // Shifts are given in units of the full lean and rounded, which allows an exact comparison.
      for (const Vertex& each : image.GetMesh().Vertices) {
        if (each.Position.Y == corner.Y && std::abs(each.Position.X - corner.X) < 50) {
          found.push_back(std::round((each.Position.X - corner.X) / skew * 100) / 100);
        }
      }
    }
    return found;
  };
  // Plainly, the top edge moves right. Invert moves the bottom edge instead, MirrorDisplacement
  // sends the top corners towards each other, and Clamp moves only the top right corner, or with
  // InvertClamp only the top left.
  image.SkewVector = {10, 0};
  EXPECT_EQ(shifts(), (std::vector<float>{0, 1, 1, 0}));
  image.Invert = true;
  EXPECT_EQ(shifts(), (std::vector<float>{1, 0, 0, 1}));
  image.Invert = false;
  image.MirrorDisplacement = true;
  EXPECT_EQ(shifts(), (std::vector<float>{0, 1, -1, 0}));
  image.MirrorDisplacement = false;
  image.Clamp = true;
  EXPECT_EQ(shifts(), (std::vector<float>{0, 0, 1, 0}));
  image.InvertClamp = true;
  EXPECT_EQ(shifts(), (std::vector<float>{0, 1, 0, 0}));
}

TEST_F(DisplayWidgets, RandomRotationSwingsAboutItsStart) {
  // The numbers are used in pairs of angle and seconds: to 10 within 5 seconds, then to -10 within
  // 7. They must be in place before the logo opens. The checks at 4.9 and 11.9 seconds fall just
  // before the two ends.
  _stage.Platform().Random->Reals = {10, 5, -10, 7};
  GameObject& logo = _stage.Open(R"({"name": "Logo", "components": [{"type": "RandomRotationTween"}]})");
  // Folds the angle into -180..180, so that 350 reads as -10.
  const auto angle = [&] { return std::remainder(logo.Rect().LocalEuler().Z, 360.0f); };
  _stage.Wait(4.9f);
  EXPECT_NEAR(angle(), 10, 0.2f);
  _stage.Wait(7);
  EXPECT_NEAR(angle(), -10, 0.2f);
  for (int i = 0; i < 30; ++i) {
    _stage.Wait(1);
    EXPECT_LE(std::abs(angle()), 10.001f);
  }
}

}  // namespace
}  // namespace qs::widgets
