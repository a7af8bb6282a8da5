/*
 * Takes a player through the support chat and through web pages that open inside the client. The
 * tests act for the outside world through GetPhone(), as by answering in the chat or following a
 * link on a page, and then wait for what the client shows, because it reacts only after some time
 * on the stage.
 */
#include <utility>

#include "client/features/marketing/web_view_service.h"
#include "client/features/web/web_view_navigation_service.h"
#include "sandbox/phone/support_chat.h"
#include "sandbox/phone/web_pages.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class SupportJourney : public Journey {};

TEST_F(SupportJourney, ThePlayerReadsAndWritesInTheChat) {
  StartToLobby();
  Tap("SupportChatButton");
  EXPECT_TRUE(GetPhone().Chat->IsAsked());
  EXPECT_EQ(GetPhone().Chat->User(), GetPlayer().Get("game_account_id").As<std::string>());
  GetPhone().Chat->Answer(0);
  _stage.WaitUntil([&] { return !_stage.Find("SupportChatButton/Badge").IsActive(); }, 15);
  GetPhone().Chat->Write();
  // The badge went away above, so a count of 1 here comes from this one message alone.
  _stage.WaitUntil([&] { return _stage.Find("SupportChatButton/Badge").IsActive(); }, 15);
  EXPECT_EQ(_stage.TextOf("SupportChatButton/Badge"), "1");
}

TEST_F(SupportJourney, APageOpensInsideTheClientAndCloses) {
  StartToLobby();
  auto& navigation = _stage.Get<utils::IWebViewNavigationService>();
  std::string heard;
  auto& pages = _stage.Get<marketing::IWebViewService>();
  pages.OnWebViewCreated +=
      [&] { pages.Subscribe("quellstar:", [&](const std::string& path, const auto&) { heard = path; }); };
  // A name under .invalid never resolves, so the second round shows that links and the close
  // button work without a reachable site.
  for (const std::string address : {"https://quellstar.example/news", "https://nowhere.invalid/news"}) {
    navigation.OpenURL(address);
    WaitForWords(address);
    GetPhone().Pages->Follow("quellstar://hello");
    _stage.Step(2);
    // Emptying the word here keeps the second address from passing with what the first one left
    // behind.
    EXPECT_EQ(std::exchange(heard, ""), "hello");
    Tap("WebViewNavigationCloseView/Close");
    _stage.WaitUntil([&] { return IsInLobby() && !_stage.Shows(address); });
  }

  navigation.OpenURL("https://quellstar.example/news");
  WaitForWords("quellstar.example/news");
  // The page is still open at this point, and the restart must take it away.
  SoftRestart();
  EXPECT_FALSE(_stage.Shows("quellstar.example/news"));
}

// The page would cover the popup's button, and the popup the page's.
TEST_F(SupportJourney, APageMakesWayForAnError) {
  StartToLobby();
  _stage.Get<utils::IWebViewNavigationService>().OpenURL("https://quellstar.example/news");
  WaitForWords("quellstar.example/news");
  _stage.Wait(1);
  // The failure has to be in place before the client returns from the background, since that is
  // when it asks for these payments.
  FailOnce("GET /payments/unseen_payments");
  StayInBackground(60);
  WaitForWords("Your web store purchases could not be loaded.");
  FindBackToTheLobby();
}

}  // namespace
}  // namespace qs::sandbox
