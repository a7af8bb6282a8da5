/*
 * Runs two parts of the inbox UI on a test stage and checks what the player would see. The first
 * test opens a lobby that holds the inbox widget, changes the fake inbox, top bar and screen by
 * hand, and reads the badge, the button and the views that open. The second builds a scrolling
 * column from JSON, fills it with items and compares positions with numbers worked out from the
 * layout. The steps within each test share state, so their order matters.
 */
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/device/orientation_manager.h"
#include "client/features/inbox/screens/test/inbox_screens_fixture.h"
#include "client/features/inbox/screens/ui/crm_inbox_widget_view.h"
#include "client/features/inbox/screens/ui/curve_scroll_container.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/root_view.h"

namespace qs::inbox {
namespace {

class Lobby final : public views::RootView {
 public:
  Ref<CrmInboxWidgetView> Widget{"_widget"};
};

// Each orientation request completes at once and leaves IsPortrait as it was, so a test turns the
// screen by setting the field.
struct FakeScreen final : Object, device::IOrientationManager {
  bool IsCurrentlyPortrait() const override { return IsPortrait; }
  Task<> ChangeOrientation(ScreenOrientation, CancellationToken) override { return Task<>::FromResult(); }
  Task<> EnableAutoRotate(CancellationToken) override { return Task<>::FromResult(); }
  Task<> RestoreLockedOrientation(CancellationToken) override { return Task<>::FromResult(); }
  bool IsPortrait = true;
};

class InboxWidget : public InboxScreensFixture {
 protected:
  InboxWidget() { _stage.Container().Instance(_screen).As<device::IOrientationManager>(); }
  bool IsOpen(const views::CataloguedView& view) {
    // Opening a view takes time, so a false result means that it was still not open after this
    // wait.
    _stage.Wait(1);
    return _stage.Views().IsViewOpen(*view);
  }

  const std::shared_ptr<FakeScreen> _screen = Make<FakeScreen>();
};

TEST_F(InboxWidget, CountsTheUnseenItemsAndOpensTheInbox) {
  _inbox->IsAvailable = false;
  const auto& lobby = views::ViewDefinitions::Lobby;
  _stage.Presenters().Bind<Lobby, views::BasePresenter<Lobby>>();
  // This lobby holds nothing but the widget. Its template goes under the path that the lobby's
  // definition names, where OpenView looks for it.
  _stage.Bundles().Add(lobby->LandscapeAssetPath, GrowTemplate<Lobby>());
  const CrmInboxWidgetView& widget = *_stage.OpenView<Lobby>(lobby).Widget;
  _inbox->Unseen.Set(1);
  // One item is unseen here, yet availability alone decides whether the widget shows.
  EXPECT_FALSE(widget.Owner().IsActive());
  _inbox->Unseen.Set(0);
  _inbox->IsAvailable = true;
  // IsAvailable is a plain flag that tells nobody about a change, so the event has to be raised by
  // hand.
  _inbox->IsCrmInboxAvailableUpdated();
  EXPECT_TRUE(widget.Owner().IsActive());
  EXPECT_FALSE(widget.UnreadMessageWarning->IsActive());
  EXPECT_EQ(widget.CountText->GetText(), "0");
  _inbox->Unseen.Set(3);
  EXPECT_TRUE(widget.UnreadMessageWarning->IsActive());
  EXPECT_EQ(widget.CountText->GetText(), "3");

  _neighbours->IsTopBarEnabled.Set(false);
  EXPECT_FALSE(widget.OpenButton->Interactable);
  _neighbours->IsTopBarEnabled.Set(true);
  widget.OpenButton->Click();
  EXPECT_TRUE(IsOpen(views::ViewDefinitions::OrientationChangeConfirmationPopup));
  EXPECT_FALSE(IsOpen(views::ViewDefinitions::CrmInboxMenuView));
  _screen->IsPortrait = false;
  widget.OpenButton->Click();
  EXPECT_TRUE(IsOpen(views::ViewDefinitions::CrmInboxMenuView));
}

// A viewport for four items of 100 units, on a curve that moves an item by its height on the screen.
constexpr const char* kColumn = R"({"name": "Column", "rect": {"size": [200, 410]}, "components": [
    {"type": "FastScrollRect", "fields": {"Content": "/Content", "Horizontal": false}},
    {"type": "CurveScrollContainer", "fields": {"_viewportTransform": "/", "_contentTransform": "/Content",
      "_swipeCurve": [[-10, -10], [10, 10]], "_curveMultiplier": 410, "_topOffset": 10, "_scrollLimit": 4,
      "_scrollRect": "/"}}],
  "children": [{"name": "Content", "rect": {"anchorMin": [0.5, 1], "anchorMax": [0.5, 1], "pivot": [0.5, 1],
                                            "size": [200, 0]}}]})";

TEST(CurveScrollContainerTest, BendsTheColumnAndScrollsToAnItem) {
  Stage stage;
  auto& column = *stage.Open(kColumn).Get<CurveScrollContainer>();
  const auto fill = [&](int count) {
    CurveScrollContainer::Items items;
    for (int i = 0; i < count; ++i) {
      auto& item = column.Content->Owner().AddChild("Item").Add<widgets::BaseContainerItem>();
      item.Rect().SetSizeDelta({200, 90});
      items.emplace_back(&item);
    }
    column.Initialize(items);
    return items;
  };

  const auto few = fill(3);
  column.SetItemFocus(2);
  // Three items fit into a viewport made for four, so focusing the last one scrolls nothing.
  EXPECT_EQ(column.Content->AnchoredPosition().Y, 0);

  const auto many = fill(10);
  EXPECT_FLOAT_EQ(column.Content->Size().Y, 1020);
  const struct {
    int Index;
    float Position;
  } cases[] = {{1, 0}, {2, 100}, {5, 400}, {7, 600}, {8, 600}, {9, 600}};
  for (const auto& each : cases) {
    column.SetItemFocus(each.Index);
    EXPECT_FLOAT_EQ(column.Content->AnchoredPosition().Y, each.Position) << each.Index;
  }
  // Item 3 lies 10 + 3 * 100 = 310 below the top of the content. The curve is a straight line
  // through equal values, so X is the scroll position minus 310: 290 here, and 190 after scrolling
  // to 500.
  EXPECT_NEAR(many[3]->Rect().AnchoredPosition().X, 600 - 310, 0.01);
  EXPECT_FLOAT_EQ(many[3]->Rect().AnchoredPosition().Y, -310);
  column.Scroll->FocusContent({0, 500});
  stage.Step();
  EXPECT_NEAR(many[3]->Rect().AnchoredPosition().X, 500 - 310, 0.01) << "the column is bent as it scrolls";
}

}  // namespace
}  // namespace qs::inbox
