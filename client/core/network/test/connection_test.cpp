/*
 * Runs single connections against a scripted local server, and drives the timeout and retry
 * policies directly. The fixture's factory makes connections whose policies come from two
 * callbacks: 15 seconds without progress, and as many attempts as _attemptCount says. Downloads
 * are followed on disk through two paths: bytes are collected in the ".download" file, and the
 * final path changes once the download is whole. Time passes by calls to Pass, so the long waits
 * of the policies cost no real time.
 */
#include <gmock/gmock.h>

#include "client/core/network/impl/default_retry_policy.h"
#include "client/core/network/test/network_test.h"
#include "client/core/network/web_request_exceptions.h"
#include "engine/assets/bundle.h"
#include "engine/files/archive_writer.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/texture.h"

namespace qs::network {
namespace {

using testing::ElementsAre;

class Connections : public NetworkTest {
 protected:
  std::shared_ptr<api::HttpRequest> Request(const std::string& path) const {
    auto request = std::make_shared<api::HttpRequest>();
    request->Url = _server.Url(path);
    return request;
  }
  std::shared_ptr<api::DownloadRequest> Download() const {
    return std::make_shared<api::DownloadRequest>(_server.Url("/file"), _path);
  }
  std::string ContentOf(const std::string& path) const {
    // A missing file gets a text of its own, so that the tests can tell it from an empty file,
    // which reads as "".
    return _platform.Files->IsFile(path) ? _platform.Files->Read(path) : "(no file)";
  }

  const std::string _path = _platform.Root / "cache/file";
  const std::string _tempPath = _path + ".download";
  int _attemptCount = 1;
  // The callbacks are asked for policies later, and the second reads _attemptCount through this. A
  // test can therefore still change the number after the factory exists, as long as it does so
  // before the download starts.
  const std::shared_ptr<EngineWebRequestConnectionFactory> _factory = Make<EngineWebRequestConnectionFactory>(
      Make<EmptyRequestMonitor>(),
      [](const api::HttpRequest&) { return std::make_shared<TimeOutPolicy>(TimeSpan::FromSeconds(15)); },
      [this](const api::HttpRequest&) { return Make<DefaultRetryPolicy>(_attemptCount); });
};

TEST_F(Connections, RunOnce) {
  _server.Answer("GET /", {.Status = 201, .Body = "here", .Headers = {{"X-Kind", "plain"}}});
  const auto connection = _factory->CreateNormalConnection(Request("/"));
  std::vector<HttpRequestState> states;
  connection->StateChanged += [&] { states.push_back(connection->State()); };
  std::vector<float> progress;
  EXPECT_EQ(FailureOf(connection->Start([&](float share) { progress.push_back(share); })), nullptr);

  EXPECT_THAT(states, ElementsAre(HttpRequestState::InProgress, HttpRequestState::Complete));
  // The end of the transfer must be reported once, neither left out nor repeated.
  EXPECT_EQ(std::ranges::count(progress, 1.0f), 1);
  EXPECT_EQ(connection->Response()->StatusCode, 201);
  EXPECT_EQ(connection->Response()->TextBody, "here");
  // Sent as "X-Kind" but looked up in lower case, since header names do not depend on case.
  EXPECT_EQ(connection->Response()->Headers.at("x-kind"), "plain");
  // A connection serves for one run. A second Start fails through its task and leaves the outcome
  // of the first alone.
  const auto again = FailureOf(connection->Start());
  EXPECT_NE(As<HttpRequestInvalidStateException>(again), nullptr);
  EXPECT_EQ(MessageOf(again), "Invalid state of the HttpRequest: Complete");
}

TEST_F(Connections, SendOneKindOfBody) {
  _server.Answer("POST /", {});
  const auto send = [&](auto fill) {
    const auto request = Request("/");
    request->Method = "POST";
    fill(*request);
    _platform.Log->Clear();
    EXPECT_EQ(FailureOf(_factory->CreateNormalConnection(request)->Start()), nullptr);
    // The result is a copy, so it stays valid when later requests are added to the server's list.
    return _server.Sent().back();
  };
  // Form encoding turns the space into "+" and the "&" within the value into "%26", since a bare
  // "&" would begin another parameter.
  EXPECT_EQ(send([](auto& request) { request.AddFormParameter("a b", "1&2"); }).Body, "a+b=1%262");
  EXPECT_TRUE(_platform.Log->Texts(LogKind::Warning).empty());

  const SentRequest file = send([](auto& request) { request.AddFileParameter("photo", api::Bytes{'x', 'y'}); });
  EXPECT_THAT(*file.Headers.Find("Content-Type"), testing::StartsWith("multipart/form-data; boundary="));

  const auto fillAll = [](auto& request) {
    request.AddFormParameter("a", "1");
    request.Body = "text";
  };
  EXPECT_EQ(send(fillAll).Body, "text");
  EXPECT_THAT(_platform.Log->Texts(LogKind::Warning),
              ElementsAre("Request has FormParameters and Body. Only Body will be used in this case!"));
  // With all three kinds filled in, RawBody wins over Body, and Body over the form parameters. The
  // log was cleared before this request, so both warnings belong to it.
  EXPECT_EQ(send([&](auto& request) {
              fillAll(request);
              request.RawBody = api::Bytes{'r', 'a', 'w'};
            }).Body,
            "raw");
  EXPECT_EQ(_platform.Log->Texts(LogKind::Warning).size(), 2u);
}

TEST_F(Connections, BringAssets) {
  const std::string zip = _platform.Root / "bundle.zip";
  ArchiveWriter writer(zip);
  writer.Add("info.txt", "packed");
  writer.Finish();
  // Two pixels of four bytes each make the eight bytes that the decoded texture must have again.
  const auto png = Picture{.Width = 2, .Height = 1, .Pixels = std::vector<std::uint8_t>(8, 255)}.EncodePng();
  _server.Answer("GET /bundle", {.Body = _platform.Files->Read(zip)});
  _server.Answer("GET /picture", {.Body = std::string(png.begin(), png.end())});
  _server.Answer("GET /neither", {.Body = "no asset"});

  // The type_identity argument carries T, because a lambda's template parameter is awkward to name
  // in a call. The body is itself a shared pointer, hence the dereference: the outer pointer is to
  // the body, the inner one is the asset.
  const auto get = [&]<class T>(std::type_identity<T>, const char* path) {
    const auto connection = _factory->Create<std::shared_ptr<T>>(Request(path));
    EXPECT_EQ(FailureOf(connection->Start()), nullptr);
    return *BodyOf<std::shared_ptr<T>>(connection->Response().get());
  };
  const auto bundle = get(std::type_identity<Bundle>(), "/bundle");
  ASSERT_NE(bundle, nullptr);
  EXPECT_TRUE(bundle->Contains("info.txt"));
  const auto texture = get(std::type_identity<Texture>(), "/picture");
  ASSERT_NE(texture, nullptr);
  EXPECT_EQ(texture->Width(), 2);
  EXPECT_EQ(texture->Pixels().size(), 8u);
  // Content that is no asset does not fail the connection. The request succeeds, which get has
  // checked, and the asset is null, so callers must test for that.
  EXPECT_EQ(get(std::type_identity<Bundle>(), "/neither"), nullptr);
  EXPECT_EQ(get(std::type_identity<Texture>(), "/neither"), nullptr);
}

TEST_F(Connections, PutWholeDownloadsInPlace) {
  _platform.Files->Write(_path, "old");
  _platform.Files->Write(_tempPath, "left by an earlier one");
  // Half of the nine bytes of "cut short", rounded down, is "cut ". The temporary file holds just
  // these, so the older leftover was replaced and not appended to. The final file keeps its old
  // content, because it is touched only by a whole download.
  _server.AnswerOnce("GET /file", {.Body = "cut short", .Fault = Mishap::HalfBody});
  EXPECT_NE(As<WebRequestNetworkException>(FailureOf(_factory->Create(Download(), false)->Start())), nullptr);
  EXPECT_EQ(ContentOf(_path), "old");
  EXPECT_EQ(ContentOf(_tempPath), "cut ");

  // A download made from an ordinary request must take over its headers, or the server would
  // refuse protected files.
  const auto request = Request("/file");
  request->AddHeader("Authorization", "Bearer x");
  _server.AnswerOnce("GET /file", {.Body = "new"});
  EXPECT_EQ(FailureOf(_factory->CreateDownloadConnection(*request, _path)->Start()), nullptr);
  EXPECT_EQ(ContentOf(_path), "new");
  EXPECT_EQ(ContentOf(_tempPath), "(no file)");
  EXPECT_EQ(*_server.Sent().back().Headers.Find("Authorization"), "Bearer x");

  // An error page is a complete body too, but it must not replace the good file, nor remain as a
  // partial download to be resumed.
  _server.AnswerOnce("GET /file", {.Status = 404, .Body = "an error page"});
  EXPECT_NE(As<WebRequestProtocolException>(FailureOf(_factory->Create(Download(), false)->Start())), nullptr);
  EXPECT_EQ(ContentOf(_path), "new");
  EXPECT_EQ(ContentOf(_tempPath), "(no file)");

  const auto nowhere = std::make_shared<api::DownloadRequest>(_server.Url("/file"), "");
  EXPECT_EQ(MessageOf(FailureOf(_factory->Create(nowhere, false)->Start())), "PathOnDisk cannot be null or empty");
}

TEST_F(Connections, ResumeDownloadsWhereTheServerDoes) {
  _attemptCount = 2;
  const std::string whole = "a rather long file";
  const auto rangeOf = [](const SentRequest& request) {
    const std::string* range = request.Headers.Find("Range");
    return range ? *range : "";
  };
  // The first request has no range and gets 9 of the 18 bytes. The second attempt within the same
  // Start asks for "bytes=9-". Cutting off the six characters of "bytes=" leaves "9-", which stoul
  // reads as 9, and the answer is the rest, "long file".
  _server.Answer("GET /file", [&](const SentRequest& request) {
    const std::string range = rangeOf(request);
    if (range.empty()) return ScriptedAnswer{.Body = whole, .Fault = Mishap::HalfBody};
    return ScriptedAnswer{.Status = 206, .Body = whole.substr(std::stoul(range.substr(6)))};
  });
  EXPECT_EQ(FailureOf(_factory->Create(Download(), true)->Start()), nullptr);
  EXPECT_EQ(ContentOf(_path), whole);
  EXPECT_EQ(rangeOf(_server.Sent().back()), "bytes=9-");

  // A server that ignores the range and sends the whole file must not corrupt the download, and is not asked to resume
  // again.
  _server.Answer("GET /file", {.Body = whole});
  // Eight bytes are on disk, so the next request asks for a range. The final file is deleted to
  // show that the failure below creates none.
  _platform.Files->Write(_tempPath, "a rather");
  _platform.Files->Delete(_path);
  const auto failure = FailureOf(_factory->Create(Download(), true)->Start());
  EXPECT_NE(As<HttpResponseInvalidStatusCodeException>(failure), nullptr);
  EXPECT_EQ(MessageOf(failure), "Response code should be 206: PartialContent");
  // The temporary file exists but is empty. With nothing to resume, the following download sends
  // no range and accepts the whole file.
  EXPECT_EQ(ContentOf(_tempPath), "");
  EXPECT_EQ(ContentOf(_path), "(no file)");
  EXPECT_EQ(FailureOf(_factory->Create(Download(), true)->Start()), nullptr);
  EXPECT_EQ(rangeOf(_server.Sent().back()), "");
  EXPECT_EQ(ContentOf(_path), whole);
}

TEST_F(Connections, LeaveNothingOfCancelledDownloads) {
  // The body is large and comes in small chunks, so that the cancellation arrives in the middle of
  // it.
  _server.Answer("GET /file", {.Body = std::string(100'000, 'x'), .ChunkBytes = 10});
  const auto connection = _factory->Create(Download(), false);
  CancellationSource source;
  const auto download = connection->Start({}, source.Token());
  ASSERT_TRUE(Until([&] { return connection->DownloadedBytes() >= 10; }));
  source.Cancel();
  EXPECT_TRUE(IsCancellation(FailureOf(download)));
  EXPECT_EQ(connection->State(), HttpRequestState::Canceled);
  EXPECT_TRUE(IsCancellation(connection->Exception()));
  // Unlike after a lost connection, where the partial file stays, cancelling removes it.
  EXPECT_EQ(ContentOf(_tempPath), "(no file)");
}

TEST_F(Connections, StayOpenWhileBytesCome) {
  _server.Answer("GET /slow", {.Body = std::string(300, 'x'), .ChunkBytes = 10});
  const auto connection = _factory->CreateNormalConnection(Request("/slow"));
  const auto answer = connection->Start();
  int pauses = 0;
  // Each round waits for new bytes and then lets 10 seconds pass, less than the limit of 15. More
  // than two pauses make at least 30 seconds. Even if the last one came after the end, 20 seconds
  // would exceed the limit, so it must count from the latest progress and not from the start.
  for (std::int64_t seen = 0; !answer.IsDone(); seen = connection->DownloadedBytes(), ++pauses) {
    ASSERT_TRUE(Until([&] { return answer.IsDone() || connection->DownloadedBytes() > seen; }));
    Pass(10);
  }
  EXPECT_EQ(FailureOf(answer), nullptr);
  EXPECT_GT(pauses, 2);
  EXPECT_GT(connection->GetDownloadSpeedInMegabytesPerSecond(), 0);
}

struct FakeProgress final : IRequestProgressData {
  std::int64_t DownloadedBytes() const override { return Bytes; }
  float Progress() const override { return 0; }
  TimeSpan RequestDuration() const override { return {}; }
  std::int64_t Bytes = 0;
};

TEST_F(Connections, GiveEachAttemptItsWholeTime) {
  FakeProgress progress;
  TimeOutPolicy policy(TimeSpan::FromSeconds(15));
  const auto isOverAfter = [&](double seconds) {
    Pass(seconds);
    return policy.Update();
  };
  policy.RequestStarted(progress);
  progress.Bytes = 1000;
  // The bytes have risen to 1000, so these 20 seconds are forgiven and the wait starts afresh.
  // Without new bytes, 14 seconds are still allowed, and one more reaches 15, which already counts
  // as over.
  EXPECT_FALSE(isOverAfter(20));
  EXPECT_FALSE(isOverAfter(14));
  EXPECT_TRUE(isOverAfter(1));

  // The next attempt stays below the earlier byte count for a long time, but it still counts as making progress.
  policy.RequestStarted(progress);
  // Bytes still reads 1000 when the second attempt starts, and then falls to 0. A policy that kept
  // 1000 as its mark would see no progress at 10 and 20 bytes, and give up after 20 seconds. Here
  // the last progress is seen after 30 seconds, and the attempt ends at 45.
  for (const int bytes : {0, 10, 20}) {
    progress.Bytes = bytes;
    EXPECT_FALSE(isOverAfter(10));
  }
  EXPECT_TRUE(isOverAfter(15));
}

TEST_F(Connections, PauseBetweenAttemptsWhereAsked) {
  const auto failure = std::make_exception_ptr(WebRequestNetworkException("lost", 0));
  // The delay is 2 seconds and the limit 3 attempts. After 1.5 seconds the first wait is still
  // running, and at 2.25 it is over.
  const auto policy = Make<RetryPolicyWithDelay>(2, 3);
  const auto first = policy->TryRunningNextAttempt(failure, {});
  Pass(1.5);
  EXPECT_FALSE(first.IsDone());
  Pass(0.75);
  ASSERT_TRUE(first.IsDone());
  EXPECT_TRUE(first.Result());

  CancellationSource source;
  const auto second = policy->TryRunningNextAttempt(failure, source.Token());
  source.Cancel();
  // Cancelling ends the wait with a cancellation instead of true or false, so a caller cannot
  // mistake it for leave to go on.
  EXPECT_TRUE(IsCancellation(FailureOf(second)));
  // The cancelled wait has counted as well. This is the third failure, 3 is not less than 3, and
  // the answer comes at once, without a delay.
  EXPECT_FALSE(policy->TryRunningNextAttempt(failure, {}).Result());

  // One attempt is valid, so it is the delay of zero that is refused here, and the count of zero
  // below.
  EXPECT_THROW(RetryPolicyWithDelay(0, 1), ArgumentException);
  EXPECT_THROW(DefaultRetryPolicy(0), ArgumentException);
}

}  // namespace
}  // namespace qs::network
