/*
 * Drives a paged view through its buttons and methods and checks which pages, dots and arrows are
 * visible and which page numbers are reported. The fixture trims a three-page template to the
 * wanted size, opens it and records the reports in _pages, which WaitForPage polls. A report comes
 * only when a turn has ended, so a test waits for it before it asks for the next turn.
 */
#include <gmock/gmock.h>

#include "client/gui/widgets/scrollable_pages_main_view.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/testing/stage.h"

namespace qs::widgets {
namespace {

using testing::ElementsAre;

// Three pages, of which the test may remove the last.
class TestPages final : public ScrollablePagesMainView {
 public:
  using ScrollablePagesMainView::DeleteLastPage;
};
// The constant exists only so that its initialiser registers the rule before any test grows a
// TestPages template.
[[maybe_unused]] const bool kHasThreePages = AmendSkeleton<TestPages>("pageViews", {.Count = 3});

class ScrollablePages : public testing::Test {
 protected:
  TestPages& Open(int pageCount) {
    auto original = GrowTemplate<TestPages>();
    // Pages are removed from the template, before the view is opened; Open(1) runs this for i = 3
    // and i = 2 and leaves one page.
    for (int i = 3; i > pageCount; --i) original->Get<TestPages>()->DeleteLastPage();
    // The copy has to start inactive so that the handler is attached before activation; otherwise
    // the first report, page 0, would be missed.
    original->SetActive(false);
    auto& view = *_stage.Open(*original).Get<TestPages>();
    view.CurrentPageChanged += [this](int page) { _pages.push_back(page); };
    view.Owner().SetActive(true);
    _stage.Step();
    return view;
  }
  static std::vector<bool> Shown(const TestPages& view) {
    std::vector<bool> shown;
    for (const auto& each : view.PageViews) shown.push_back(each->IsActive());
    return shown;
  }
  static std::vector<bool> Dots(const TestPages& view) {
    std::vector<bool> marked;
    for (const auto* each : view.IndicatorsContainer->GetAllInChildren<ScrollablePagesMainPageIndicatorView>()) {
      marked.push_back(each->Indicator->IsActive());
    }
    return marked;
  }
  void WaitForPage(int page) {
    // Looks only at the latest report, so it returns at once if the awaited page is already the
    // last one reported.
    _stage.WaitUntil([&] { return !_pages.empty() && _pages.back() == page; });
  }

  Stage _stage;
  std::vector<int> _pages;  // those that were reported
};

TEST_F(ScrollablePages, TurnForwardAndBack) {
  auto& view = Open(3);
  EXPECT_THAT(Shown(view), ElementsAre(true, false, false));
  EXPECT_THAT(Dots(view), ElementsAre(true, false, false));
  EXPECT_FALSE(view.PrevButton->Owner().IsActive());

  view.NextButton->Click();
  view.NextButton->Click();  // ignored while the page turns
  EXPECT_THAT(Dots(view), ElementsAre(false, true, false)) << "the dots do not wait for the pages";
  EXPECT_TRUE(view.PrevButton->Owner().IsActive());
  EXPECT_THAT(_pages, ElementsAre(0));
  WaitForPage(1);
  EXPECT_THAT(Shown(view), ElementsAre(false, true, false));

  view.NextButton->Click();
  WaitForPage(2);
  EXPECT_FALSE(view.NextButton->Owner().IsActive());
  // The methods wrap around where the hidden arrows cannot: next from page 2 leads to 0, and
  // previous from 0 leads to 2.
  view.MoveNext();
  WaitForPage(0);
  view.MovePrevious();
  WaitForPage(2);
  view.PrevButton->Click();
  WaitForPage(1);
  EXPECT_THAT(_pages, ElementsAre(0, 1, 2, 0, 2, 1));
}

TEST_F(ScrollablePages, MoveTheWayThatThePlayerTurns) {
  auto& view = Open(3);
  std::vector<std::string> moves;
  int page = 0;
  for (const auto& each : view.PageViews) {
    each->ViewAnimator->Owner().SetParent(&view.Owner());  // it goes on after the page is hidden
    for (const std::string move : {"InNext", "InPrevious", "OutNext", "OutPrevious"}) {
      // Makes the animator answer each trigger with an event of its own, so that the triggers can
      // be recorded in order.
      AnimatorScript::Add(AnimatorStimulus::Trigger(move), move + "Heard");
      each->ViewAnimator->AddListener(move + "Heard",
                                      [&moves, move, page] { moves.push_back(move + std::to_string(page)); });
    }
    ++page;
  }
  view.MoveNext();
  WaitForPage(1);
  view.MovePrevious();
  WaitForPage(0);
  // The leaving page is triggered before the entering one, and both get the direction of the turn.
  EXPECT_THAT(moves, ElementsAre("OutPrevious0", "InNext1", "OutNext1", "InPrevious0"));
}

TEST_F(ScrollablePages, NeedNeitherArrowsNorDotsForOne) {
  auto& view = Open(1);
  EXPECT_FALSE(view.NextButton->Owner().IsActive() || view.PrevButton->Owner().IsActive());
  EXPECT_THAT(Dots(view), testing::IsEmpty());
  EXPECT_THAT(_pages, ElementsAre(0));
}

TEST_F(ScrollablePages, MayCloseWhileOneTurns) {
  auto& view = Open(2);
  view.MoveNext();
  Destroy(view.Owner());
  _stage.Wait(1);
  // Destroying the view in the middle of a turn also ends the turn, so page 1 is never reported.
  EXPECT_THAT(_pages, ElementsAre(0));
}

}  // namespace
}  // namespace qs::widgets
