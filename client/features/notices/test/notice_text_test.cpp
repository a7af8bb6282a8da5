/*
 * Tests the text of a notice from its raw form to the player's tap: finding links, turning them
 * into markup, and reporting the address of a tapped one. The fixture at the end then checks when
 * a popup with a long body lets the player answer.
 */
#include <gmock/gmock.h>

#include <regex>

#include "client/features/notices/ui/default_player_notices_view.h"
#include "client/features/notices/ui/hyperlinks.h"
#include "client/gui/views/testing/view_stage.h"
#include "engine/ui/fitters.h"

namespace qs::notices {
namespace {

TEST(NoticeText, TurnsLinksOfTheWebIntoMarkup) {
  // An empty expectation means that the text must come back unchanged; otherwise each converted
  // link is reduced to its label in braces. The second case shows that white space, even a
  // no-break space, may stand between label and address, and that an address ends at its first
  // closing parenthesis.
  const std::pair<std::string, std::string> cases[] = {
      {"see [terms](https://a.test/t) now", "see {terms} now"},
      {"[ü] \n\u00A0(httpss://a)[b](http://b))", "{ü}{b})"},
      {"[a] [[b](http://b)", "[a] {[b}"},
      {"[](http://)", "{}"},
      {"[a](ftp://a) [b](HTTP://b) [c]x(http://c) [d](http://d", ""},
      {"] [a](http", ""},
      {"[" + std::string(200'000, 'a'), ""},
  };
  const std::regex link(R"(<link="[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}"><style=url>([^<]*)</style></link>)");
  Stage stage;
  auto& body = stage.Open<TextWithHyperlinks>();
  for (const auto& [text, expected] : cases) {
    const std::string converted = body.GetTextWithHyperlinks(text);
    if (expected.empty()) {
      EXPECT_EQ(converted, text);
    } else {
      EXPECT_EQ(std::regex_replace(converted, link, "{$1}"), expected);
    }
  }
}

// The texts are so long that quadratic time would exceed the test's time limit.
TEST(NoticeText, SkipsUnclosedLinksInLinearTime) {
  std::string unclosed;
  // Each piece opens a link and never closes it. Searching to the end of the text from each of the
  // 200,000 openings would pass over the 100 MiB tail as often.
  for (int i = 0; i < 200'000; ++i) unclosed += "[](http://";
  EXPECT_FALSE(HyperlinkUtil::HasHyperlink(unclosed + std::string(100 << 20, 'x')));

  // The openings contain no closing parenthesis, so the last one in the first word is the one
  // after a. The search must still get past all of them to find b.
  const auto links = HyperlinkUtil::GetHyperlinks("[a](http://a)" + unclosed + " [b](http://b)",
                                                  HyperlinkUtil::AddressEnd::LastParenthesisOfWord);
  ASSERT_EQ(links.size(), 2u);
  EXPECT_EQ(links[0].Link + ' ' + links[1].Link, "http://a http://b");
}

TEST(NoticeText, TellsTheAddressOfTheLinkThatWasTapped) {
  Stage stage;
  auto& body = stage.Open<TextWithHyperlinks>();
  body.Label->TextAlignment = Alignment::MiddleCenter;
  body.Label->Wraps = false;
  std::vector<std::string> pressed;
  body.HyperlinkPressed += [&](const std::string& url) { pressed.push_back(url); };
  // Only the first text has a link under the tap. The second has a plain word there, and the third
  // has markup written by the notice itself, which must not act as a link.
  for (const char* text : {"[a](http://a)[middle](http://b)[a](http://c)", "[a](http://a) middle [a](http://c)",
                           "<link=\"file:///secret\">middle</link>"}) {
    body.SetText(text);
    stage.Tap(body);
  }
  EXPECT_THAT(pressed, testing::ElementsAre("http://b"));
}

// A popup whose body scrolls in a viewport of 100 units, as it does in a template.
class LongNotice : public testing::Test {
 protected:
  LongNotice() {
    view.BodyScrollRect->Viewport = &stage.Canvas().AddChild("Viewport").Rect();
    view.BodyScrollRect->Viewport->SetSizeDelta({100, 100});
    view.BodyScrollRect->Content = &view.Body->Rect();
    view.Body->Rect().SetPivot({0.5f, 1});
    view.Body->Rect().SetAnchoredPosition({2000, 0});
    view.Body->Owner().Add<ContentSizeFitter>().Vertical = ContentSizeFitter::Fit::PreferredSize;
    view.Initialize();
    view.ConfigureButton(0, "", "Fine", [] {});
  }
  // Steps the stage first, because the view needs to update before the button's state is current.
  bool CanAnswer() {
    stage.Step(2);
    return view.Buttons[0].Button->Interactable;
  }
  // Places the body so that this many units remain below the viewport. With a body of 500 units
  // and 1.5 hidden, it moves up by 398.5.
  void ScrollUntilHidden(float units) {
    view.Body->Rect().SetAnchoredPosition({2000, view.Body->Rect().Size().Y - 100 - units});
  }
  // Returns exactly this many characters, spread over ten lines to make the body tall. The count
  // must be at least 9, since the line breaks are part of it.
  static std::string Lines(int letters) { return std::string(9, '\n') + std::string(letters - 9, 'a'); }

  views::ViewStage stage;
  DefaultPlayerNoticesView& view = stage.Open<DefaultPlayerNoticesView>(Growth::Minimal);
};

TEST_F(LongNotice, BeginsAfter189Characters) {
  // One ü and 188 characters make 189, although they take 190 bytes in UTF-8. Characters are what
  // counts, so no scrolling is needed yet.
  view.ConfigureView("", "ü" + Lines(188));
  EXPECT_TRUE(CanAnswer());
}

TEST_F(LongNotice, CanBeAnsweredOnceItsEndWasSeen) {
  // 118 characters, 71 of markup and the label make 190, one more than can be answered without
  // scrolling.
  view.ConfigureView("", Lines(118) + "[a](http://a)");  // a link's markup counts as 71 characters
  EXPECT_FALSE(CanAnswer());
  ScrollUntilHidden(1.5f);
  EXPECT_FALSE(CanAnswer());
  ScrollUntilHidden(0.5f);
  EXPECT_TRUE(CanAnswer());
  // Scrolling back does not lock the button again: having seen the end once is enough.
  ScrollUntilHidden(50);
  EXPECT_TRUE(CanAnswer());

  view.StartWaitingForServerCall();
  EXPECT_FALSE(CanAnswer());
  // The end of the wait restores the earlier state, although 50 units are hidden again at this
  // point.
  view.EndWaitingForServerCall();
  EXPECT_TRUE(CanAnswer());
}

}  // namespace
}  // namespace qs::notices
