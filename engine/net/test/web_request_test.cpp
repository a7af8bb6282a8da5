/*
 * Runs the same expectations of WebRequest against two transports, ScriptedBackend in memory and
 * CurlTransport with a LoopbackServer, so that both are held to the same behavior. The fixture
 * picks the pair by the test's parameter and hides it behind Server, Url and Poll; either side is
 * scripted as an AnswerBook. A typical test scripts an answer, sends a request, lets frames pass
 * until it is done and compares the answer with the script or with what the server recorded.
 */
#include "engine/net/web_request.h"

#include <gmock/gmock.h>

#include <fstream>
#include <ostream>

#include "base/text.h"
#include "engine/files/archive_writer.h"
#include "engine/net/curl_transport.h"
#include "engine/net/test/both_servers.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs {

// Lets GoogleTest print names in place of numbers. It finds the function by the argument's
// namespace, so this must stay in qs and outside the unnamed namespace.
void PrintTo(WebRequestResult result, std::ostream* out) {
  // Indexed by the enum's value, so the names must keep the enum's order.
  constexpr const char* kNames[] = {"InProgress", "Success", "ConnectionError", "ProtocolError", "DataProcessingError"};
  *out << kNames[static_cast<int>(result)];
}

namespace {

using ::testing::AllOf;
using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::Pair;
using Result = WebRequestResult;

// Returns a marker for a missing file, because tests must tell it from an empty one.
std::string ContentOf(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  return file ? std::string(std::istreambuf_iterator<char>(file), {}) : "(no file)";
}

void Write(const std::string& path, const std::string& content) { std::ofstream(path, std::ios::binary) << content; }

class WebRequests : public BothServers {
 protected:
  WebRequests() {
    // The base class has already set _server from the test's parameter, so it tells which kind is
    // running.
    if (!_server) {
      const auto backend = std::make_shared<ScriptedBackend>();
      // The backend is transport and answer book in one. The plain pointer stays valid because
      // _transport shares ownership.
      _book = backend.get();
      _transport = backend;
      _root = "http://backend.test";
    } else {
      _book = _server.get();
      _transport = std::make_shared<CurlTransport>();
      _root = _server->Url();
    }
    // As a member, _platform exists before this body runs, so the transport is registered with the
    // fake platform.
    Platform::Use<IWebTransport>(_transport);
  }

  AnswerBook& Server() { return *_book; }
  std::string Url(const std::string& path) const { return _root + path; }
  std::string File(const std::string& name) const { return _platform.Root / name; }

  void Poll() override { _transport->Poll(); }
  // The result refers to the request's answer, so the request has to outlive it. If the frames run
  // out, the test is marked as failed but goes on with an unfinished answer.
  const WebAnswer& AnswerTo(WebRequest& request) {
    request.Send();
    EXPECT_TRUE(FramesUntil([&] { return request.IsDone(); }));
    return request.Answer();
  }

 private:
  const FakePlatform _platform;
  std::shared_ptr<IWebTransport> _transport;
  AnswerBook* _book = nullptr;
  std::string _root;
};

INSTANTIATE_TEST_SUITE_P(Transports, WebRequests, WebRequests::Kinds(), WebRequests::NameOf);

TEST_P(WebRequests, TellHowTheyEnded) {
  // A 302 is reported and not followed. Whatever arrived before a failure is kept: half of
  // "halved" leaves status 200 and "hal", while Drop and Garbage strike before there is a status,
  // which leaves 0.
  const struct {
    ScriptedAnswer Script;
    WebRequestResult Result;
    std::int64_t Status;
    std::string Body;
  } cases[] = {
      {{.Body = "{}"}, Result::Success, 200, "{}"},
      {{.Status = 204}, Result::Success, 204, ""},
      {{.Body = "late", .Frames = 3, .Seconds = 0.01}, Result::Success, 200, "late"},
      {{.Body = "in three parts", .ChunkBytes = 5}, Result::Success, 200, "in three parts"},
      {{.Body = "of unknown length", .HidesLength = true}, Result::Success, 200, "of unknown length"},
      {{.Status = 404, .Body = "not here"}, Result::ProtocolError, 404, "not here"},
      {{.Status = 502, .Body = "<h1>Bad gateway</h1>"}, Result::ProtocolError, 502, "<h1>Bad gateway</h1>"},
      {{.Status = 302, .Headers = {{"Location", "/other"}}}, Result::ProtocolError, 302, ""},
      {{.Body = "halved", .Fault = Mishap::HalfBody}, Result::ConnectionError, 200, "hal"},
      {{.Fault = Mishap::Drop}, Result::ConnectionError, 0, ""},
      {{.Fault = Mishap::Garbage}, Result::ConnectionError, 0, ""},
  };
  for (const auto& [script, result, status, body] : cases) {
    SCOPED_TRACE(::testing::Message() << "status " << script.Status << ", body " << script.Body);
    // Scripted for one request, so each case uses up its own answer and leaves none for the next.
    Server().AnswerOnce("GET /thing", script);
    WebRequest request(Url("/thing"));
    const WebAnswer& answer = AnswerTo(request);
    EXPECT_EQ(answer.Result, result);
    EXPECT_EQ(answer.Status, status);
    EXPECT_EQ(answer.Body, body);
    // An error text is present exactly when the request did not succeed.
    EXPECT_EQ(answer.Error.empty(), result == Result::Success) << answer.Error;
    EXPECT_EQ(answer.DownloadedBytes, static_cast<std::int64_t>(body.size()));
    if (result == Result::Success) EXPECT_EQ(answer.Progress, 1);
  }
  EXPECT_EQ(Server().Unexpected(), "");
}

TEST_P(WebRequests, SendWhatTheyHold) {
  Server().Answer("POST /api/*", {.Status = 201, .Headers = {{"X-Part", "one"}, {"x-part", "two"}}});
  WebRequest request(Url("/api/spin?game=lucky+7&name=%C3%BC&flag"), "POST");
  request.Headers = {{"X-Twice", "1"}, {"Content-Type", "text/plain"}};
  // Add keeps the first X-Twice line and appends a second. Set replaces the existing line whatever
  // its case, and the new spelling of the name is what gets sent.
  request.Headers.Add("X-Twice", "2");
  request.Headers.Set("content-type", "application/json");
  // The length is given so that the zero byte and what follows it stay in the body.
  request.Body = std::string("{\"bytes\":\"\0\xFF\"}", 14);
  // Header names are compared without regard to case, and repeated lines are joined in their
  // order.
  EXPECT_EQ(*AnswerTo(request).Headers.Find("X-PART"), "one, two");

  const auto sent = Server().Sent("POST /api/spin");
  ASSERT_EQ(sent.size(), 1u);
  EXPECT_EQ(sent[0].Path, "/api/spin");
  // The server sees the query decoded: "+" is a space, and a name without "=" has an empty value.
  EXPECT_THAT(sent[0].Query, ElementsAre(Pair("game", "lucky 7"), Pair("name", "ü"), Pair("flag", "")));
  EXPECT_EQ(sent[0].Body, *request.Body);
  std::string lines;
  for (const auto& [name, value] : sent[0].Headers) {
    // Skips other headers, since a transport may add some of its own.
    if (name.starts_with("X-") || EqualsIgnoreCase(name, "Content-Type")) lines += name + '=' + value + ' ';
  }
  EXPECT_EQ(lines, "X-Twice=1 X-Twice=2 content-type=application/json ");
}

// By default libcurl labels a POST body as a URL-encoded form. The transport has to suppress that,
// or a server would see a type that the caller never set.
TEST_P(WebRequests, AddNothingToABodyWithoutType) {
  Server().Answer("* /empty", {});
  for (const char* method : {"POST", "PUT", "DELETE"}) {
    WebRequest request(Url("/empty"), method);
    EXPECT_EQ(AnswerTo(request).Result, Result::Success);
    const SentRequest sent = Server().Sent().back();
    EXPECT_EQ(sent.Method, method);
    EXPECT_EQ(sent.Headers.Find("Content-Type"), nullptr);
  }
}

TEST_P(WebRequests, RefuseHeadersThatWouldAddOthers) {
  WebRequest request(Url("/"));
  // The line break would end this header and smuggle in a second one. Send itself throws, so this
  // does not show up as a failed answer.
  request.Headers.Set("Authorization", "Bearer x\r\nX-Admin: 1");
  EXPECT_THROW(request.Send(), ArgumentException);
}

TEST_P(WebRequests, AreUnexpectedUnlessScripted) {
  WebRequest request(Url("/nobody?knows=1"));
  EXPECT_EQ(AnswerTo(request).Status, 404);
  // An unmatched request is answered with 404 and also recorded, with its full address and query.
  EXPECT_EQ(Server().Unexpected(), "GET " + Url("/nobody?knows=1") + "\n");
}

TEST_P(WebRequests, EndWhenAborted) {
  Server().Answer("GET /slow", {.Fault = Mishap::Stall});
  WebRequest request(Url("/slow"));
  request.Send();
  // Waits until the server has the request, so that Abort meets one that is truly under way.
  FramesUntil([&] { return !Server().Sent().empty(); });
  for (int frame = 0; frame < 5; ++frame) Frame();
  EXPECT_FALSE(request.IsDone());
  request.Abort();
  // Abort takes effect at once, without waiting for the next poll.
  EXPECT_TRUE(request.IsDone());
  EXPECT_EQ(request.Answer().Result, Result::ConnectionError);
  EXPECT_EQ(request.Answer().Error, "Request aborted");
}

TEST_P(WebRequests, ShowProgressFrameByFrame) {
  // A hundred chunks of 100 bytes, so that frames can show the download half done.
  Server().Answer("GET /large", {.Body = std::string(10'000, 'x'), .ChunkBytes = 100});
  WebRequest request(Url("/large"));
  request.Send();
  EXPECT_EQ(request.Answer().Progress, 0);
  ASSERT_TRUE(FramesUntil([&] { return request.Answer().DownloadedBytes >= 100; }));
  EXPECT_FALSE(request.IsDone());
  EXPECT_EQ(request.Answer().ContentLength, 10'000);
  // The received share of the announced length: 100 of 10,000 bytes give 0.01.
  EXPECT_EQ(request.Answer().Progress, static_cast<float>(request.Answer().DownloadedBytes) / 10'000);
}

TEST_P(WebRequests, WaitWhereNothingElseCanGoOn) {
  Server().Answer("GET /config", {.Body = "{}", .Frames = 2});
  WebRequest request(Url("/config"));
  request.Send();
  // No frame passes here, so the wait itself must drive the transport through the two frames of
  // delay.
  request.WaitUntilDone();
  EXPECT_EQ(request.Answer().Body, "{}");
}

TEST_P(WebRequests, ReadFiles) {
  Write(File("a b.txt"), "on the disk");
  ArchiveWriter package(File("base.zip"));
  package.Add("assets/config.json", "{\"packed\":true}");
  package.Finish();

  // Empty content stands for a failure: a missing file, a folder, a missing entry of the package,
  // and a scheme that is neither a server's nor a readable file's.
  const std::pair<std::string, std::string> cases[] = {
      {"file://" + File("a b.txt"), "on the disk"},
      {"jar:file://" + File("base.zip") + "!/assets/config.json", "{\"packed\":true}"},
      {"file://" + File("none.txt"), ""},
      {"file://" + File(""), ""},
      {"jar:file://" + File("base.zip") + "!/none.json", ""},
      {"ftp://127.0.0.1/file", ""},
  };
  for (const auto& [address, content] : cases) {
    SCOPED_TRACE(address);
    WebRequest request(address);
    const WebAnswer& answer = AnswerTo(request);
    EXPECT_EQ(answer.Result, content.empty() ? Result::ConnectionError : Result::Success);
    EXPECT_EQ(answer.Body, content);
  }
}

TEST_P(WebRequests, DownloadToFiles) {
  // An error page goes to the answer's body and not into the file. With Keep a 404 therefore
  // leaves an empty file, and with Remove none.
  const struct {
    ScriptedAnswer Script;
    Unfinished Leftover;
    std::string Content;
  } cases[] = {
      {{.Body = "whole"}, Unfinished::Remove, "whole"},
      {{.Body = ""}, Unfinished::Remove, ""},
      {{.Body = "halved", .Fault = Mishap::HalfBody}, Unfinished::Keep, "hal"},
      {{.Body = "halved", .Fault = Mishap::HalfBody}, Unfinished::Remove, "(no file)"},
      {{.Status = 404, .Body = "an error page"}, Unfinished::Keep, ""},
      {{.Status = 404, .Body = "an error page"}, Unfinished::Remove, "(no file)"},
  };
  for (const auto& [script, leftover, content] : cases) {
    SCOPED_TRACE(script.Body);
    Server().AnswerOnce("GET /file", script);
    // Old content of 20 bytes, longer than any that is expected, so a file that was not cut down
    // first would show its rest.
    Write(File("file"), "from an earlier time");
    WebRequest request(Url("/file"));
    request.Target = {.Path = File("file"), .Leftover = leftover};
    const WebAnswer& answer = AnswerTo(request);
    EXPECT_EQ(ContentOf(File("file")), content);
    EXPECT_EQ(answer.Body, script.Status == 404 ? script.Body : "");
  }

  WebRequest unwritable(Url("/file"));
  // This is the folder itself, which cannot be opened as a file. No script is left for the
  // address, so a transport that missed this would end with a 404 and ProtocolError.
  unwritable.Target.Path = File("");
  EXPECT_EQ(AnswerTo(unwritable).Result, Result::DataProcessingError);
}

TEST_P(WebRequests, LeaveTheFileAsAskedWhenAbortedHalfway) {
  Server().Answer("GET /file", {.Body = std::string(1000, 'x'), .ChunkBytes = 10});
  for (const Unfinished leftover : {Unfinished::Keep, Unfinished::Remove}) {
    WebRequest request(Url("/file"));
    // Neither folder exists in the first round, so the download has to create them. The second
    // round finds the file that the first one kept and must remove it.
    request.Target = {.Path = File("new/folder/file"), .Leftover = leftover};
    request.Send();
    ASSERT_TRUE(FramesUntil([&] { return request.Answer().DownloadedBytes >= 10; }));
    request.Abort();
    const std::string left = ContentOf(request.Target.Path);
    // More than the first chunk may have arrived, so only the beginning is compared. The marker
    // for a missing file is nine characters long and is not cut.
    EXPECT_EQ(left.substr(0, 10), leftover == Unfinished::Keep ? "xxxxxxxxxx" : "(no file)");
    // Data still on its way when the request was aborted must not change or recreate the file.
    for (int frame = 0; frame < 3; ++frame) Frame();
    EXPECT_EQ(ContentOf(request.Target.Path), left);
  }
}

TEST_P(WebRequests, ResumeFiles) {
  const std::string whole = "the first half and the second";
  Server().Answer("GET /file", [&](const SentRequest& request) {
    const std::string* range = request.Headers.Find("Range");
    if (!range) return ScriptedAnswer{.Body = whole};
    // Skips the six characters of "bytes=". Reading the number stops at the dash, so "bytes=14-"
    // gives 14 and the rest of the text from there.
    return ScriptedAnswer{.Status = 206, .Body = whole.substr(std::stoul(range->substr(6)))};
  });
  const auto resume = [&](const std::string& path) {
    // Exactly 14 bytes, which is where the Range header below asks the server to go on.
    Write(File("file"), "the first half");
    WebRequest request(Url(path));
    request.Target = {.Path = File("file"), .Mode = FileMode::Append, .Leftover = Unfinished::Keep};
    request.Headers.Set("Range", "bytes=14-");
    EXPECT_EQ(AnswerTo(request).Result, Result::Success);
    return request.Answer().Status;
  };
  EXPECT_EQ(resume("/file"), 206);
  EXPECT_EQ(ContentOf(File("file")), whole);

  // A server without range support sends the whole file, which must not be appended to the first half.
  Server().Answer("GET /simple", {.Body = whole});
  // The request still counts as a success, so the status of 200 in place of 206 is how a caller
  // learns that nothing was appended.
  EXPECT_EQ(resume("/simple"), 200);
  EXPECT_EQ(ContentOf(File("file")), "the first half");
}

// Writes down its calls as text, so one comparison checks their order and content: "7: abcdefg
// end" is a length of 7, the joined chunks and the completion.
class Sink final : public DownloadSink {
 public:
  std::string Log;
  std::size_t Limit = 1000;
  bool Breaks = false;

  void ReceiveContentLength(std::int64_t length) override { Log += std::to_string(length) + ": "; }
  bool ReceiveData(std::string_view chunk) override {
    Log += chunk;
    // A chunk that crosses the limit is still logged, and the result then asks to stop. With a
    // limit of 4, "3: abc" has six characters and ends the download.
    return Log.size() <= Limit;
  }
  void CompleteContent() override {
    if (Breaks) throw IoException("not a picture");
    Log += " end";
  }
  float GetProgress() const override { return 0.25f; }
};

TEST_P(WebRequests, FeedSinks) {
  // Without an announced length the sink is not told any, so its log starts with the data. An
  // error status keeps the page away from the sink altogether, while an exception on completion
  // becomes the answer's error.
  const struct {
    ScriptedAnswer Script;
    std::size_t Limit;
    bool Breaks;
    WebRequestResult Result;
    std::string Log, Error;
  } cases[] = {
      {{.Body = "abcdefg", .ChunkBytes = 3}, 1000, false, Result::Success, "7: abcdefg end", ""},
      {{.Body = "abc", .HidesLength = true}, 1000, false, Result::Success, "abc end", ""},
      {{.Body = "abc"}, 4, false, Result::DataProcessingError, "3: abc", "The receiver stopped the download"},
      {{.Body = "abc"}, 1000, true, Result::DataProcessingError, "3: abc", "not a picture"},
      {{.Status = 500, .Body = "oops"}, 1000, false, Result::ProtocolError, "", "HTTP error 500"},
  };
  for (const auto& [script, limit, breaks, result, log, error] : cases) {
    SCOPED_TRACE(log);
    Server().AnswerOnce("GET /picture", script);
    const auto sink = std::make_shared<Sink>();
    sink->Limit = limit;
    sink->Breaks = breaks;
    WebRequest request(Url("/picture"));
    request.Target.Sink = sink;
    const WebAnswer& answer = AnswerTo(request);
    EXPECT_EQ(answer.Result, result);
    EXPECT_EQ(sink->Log, log);
    EXPECT_EQ(answer.Error, error);
  }
}

TEST_P(WebRequests, HoldNoMoreInMemoryThanAllowed) {
  // With the limit set to 100 below, a file may be far larger since it is not held in memory.
  // Error pages count even when a file was the target, and so do bytes on their way to a sink,
  // although this Sink would itself take them.
  const struct {
    const char* Name;
    int Status;
    std::size_t Size;
    DownloadTarget Target;
    WebRequestResult Result;
  } cases[] = {
      {"at the limit", 200, 100, {}, Result::Success},
      {"above it", 200, 101, {}, Result::DataProcessingError},
      {"an error page", 500, 101, {}, Result::DataProcessingError},
      {"a file", 200, 100'000, {.Path = File("file")}, Result::Success},
      {"an error page in place of a file", 500, 101, {.Path = File("file")}, Result::DataProcessingError},
      {"waiting for a sink", 200, 101, {.Sink = std::make_shared<Sink>()}, Result::DataProcessingError},
  };
  for (const auto& [name, status, size, target, result] : cases) {
    SCOPED_TRACE(name);
    // The length is hidden, so the limit must be enforced by counting what arrives and not by
    // trusting a header.
    Server().AnswerOnce("GET /large", {.Status = status, .Body = std::string(size, 'x'), .HidesLength = true});
    WebRequest request(Url("/large"));
    request.Target = target;
    // Set after the copy, so that each case keeps its own path or sink.
    request.Target.MaxBytesInMemory = 100;
    request.Send();
    request.WaitUntilDone();
    EXPECT_EQ(request.Answer().Result, result);
    if (result == Result::Success) continue;
    EXPECT_EQ(request.Answer().Error, "The answer is too large");
    // The part that did fit is discarded, so nobody mistakes it for the whole answer.
    EXPECT_THAT(request.Answer().Body, IsEmpty());
  }
}

}  // namespace
}  // namespace qs
