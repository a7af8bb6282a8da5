#include <gmock/gmock.h>

#include "client/core/network/web_request_exceptions.h"
#include "client/features/crm/delivery/impl/crm_assets_downloader.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/stage.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;

TEST(CrmAssetsDownloader, DownloadsOneFileAtATimeAndGoesOnAfterAFailure) {
  Stage stage;
  stage.Backend().Answer("GET https://cdn.test/*", [](const SentRequest& request) {
    return ScriptedAnswer{.Status = request.Path == "/missing" ? 404 : 200, .Body = request.Path, .Seconds = 1};
  });
  const auto downloader = Make<CrmAssetsDownloader>();
  const auto broken = downloader->Download({"https://cdn.test/missing", "https://cdn.test/never"});
  const auto good = downloader->Download({"https://cdn.test/a", "https://cdn.test/b"});
  const auto last = downloader->Download({"https://cdn.test/c"});
  stage.Wait(0.5f);
  EXPECT_EQ(stage.Backend().Sent("*").size(), 1u);
  stage.WaitUntil([&] { return good.IsDone() && last.IsDone(); });
  EXPECT_THROW(broken.Result(), network::WebRequestProtocolException);
  EXPECT_THAT(good.Result(), ElementsAre(CrmAssets::value_type{'/', 'a'}, CrmAssets::value_type{'/', 'b'}));
  std::vector<std::string> paths;
  for (const SentRequest& each : stage.Backend().Sent("GET https://cdn.test/*")) paths.push_back(each.Path);
  EXPECT_THAT(paths, ElementsAre("/missing", "/a", "/c", "/b"));

  // A server that stops sending is given up.
  stage.Backend().Answer("GET https://cdn.test/*", {.Fault = Mishap::Stall});
  const auto stalled = downloader->Download({"https://cdn.test/a"});
  stage.Wait(19);
  EXPECT_FALSE(stalled.IsDone());
  stage.Wait(2);
  EXPECT_THROW(stalled.Result(), TimeoutException);
}

TEST(CrmAssetsDownloader, BeginsAgainIfTheConnectionBreaksWhileThePlayerIsAway) {
  Stage stage;
  stage.Backend().Answer("GET https://cdn.test/a", {.Body = "a"});
  stage.Backend().AnswerOnce("GET https://cdn.test/a", {.Fault = Mishap::Drop, .Seconds = 2});
  const auto download = Make<CrmAssetsDownloader>()->Download({"https://cdn.test/a"});
  stage.Wait(1);
  stage.Engine().Pause(true);
  stage.Engine().Pause(false);
  stage.WaitUntil([&] { return download.IsDone(); });
  EXPECT_THAT(download.Result(), ElementsAre(CrmAssets::value_type{'a'}));
}

}  // namespace
}  // namespace qs::crm
