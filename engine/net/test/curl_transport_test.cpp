/*
 * Tests CurlTransport over real connections, for what depends on sockets, threads, certificates,
 * compression and limits. Install makes a new transport the platform's IWebTransport, through
 * which the WebRequests then run. LoopbackServer scripts the answers and records what reached it,
 * so a test can compare both ends. Requests advance by polling by hand or by WaitUntilDone.
 */
#include "engine/net/curl_transport.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <istream>
#include <thread>

#include "engine/files/archive_writer.h"
#include "engine/files/local_files.h"
#include "engine/net/web_request.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/held_resources.h"
#include "engine/testing/net/loopback_server.h"

namespace qs {
namespace {

using ::testing::HasSubstr;
using ::testing::IsEmpty;
using ::testing::IsSupersetOf;
using Result = WebRequestResult;

class CurlTransports : public ::testing::Test {
 protected:
  const FakePlatform Device;

  // Replaces the installed transport, so a test that calls this in a loop starts each round
  // without connections kept from the last one. The result is needed just for polling by hand.
  static std::shared_ptr<CurlTransport> Install(TrustedAuthorities authorities = {}) {
    const auto transport = std::make_shared<CurlTransport>(std::move(authorities));
    Platform::Use<IWebTransport>(transport);
    return transport;
  }
};

TEST_F(CurlTransports, ShowNothingNewWithinAFrame) {
  LoopbackServer server;
  server.Answer("GET /", {.Body = "here"});
  const auto transport = Install();
  WebRequest request(server.Url("/"));
  request.Send();
  while (server.Sent().empty()) std::this_thread::yield();
  // The server has the request by now, and the pause lets its answer arrive. What the checks below
  // see is thus held back by the missing poll and not by a slow answer.
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_FALSE(request.IsDone());
  EXPECT_EQ(request.Answer().Status, 0);
  while (!request.IsDone()) transport->Poll();
  EXPECT_EQ(request.Answer().Body, "here");
}

TEST_F(CurlTransports, TalkOnlyToServersThatProveWhoTheyAre) {
  const TestAuthority known;
  const TestAuthority unknown;
  // Each failing case differs from the right one in a single respect: the host, the validity or
  // the issuing authority.
  const struct {
    const char* Name;
    TestAuthority::Identity Identity;
    WebRequestResult Result;
  } cases[] = {
      {"right", known.Issue(), Result::Success},
      {"another host", known.Issue("elsewhere.test"), Result::ConnectionError},
      {"expired", known.Issue("127.0.0.1", TestAuthority::Validity::Expired), Result::ConnectionError},
      {"unknown authority", unknown.Issue(), Result::ConnectionError},
  };
  Install({known.Certificate()});
  for (const auto& [name, identity, result] : cases) {
    SCOPED_TRACE(name);
    LoopbackServer server(identity);
    server.Answer("POST /login", {.Body = "welcome"});
    WebRequest request(server.Url("/login"), "POST");
    request.Body = "secret";
    request.Send();
    request.WaitUntilDone();
    EXPECT_EQ(request.Answer().Result, result) << request.Answer().Error;
    // The connection must be refused before the request goes out. An error alone would not do if
    // the server had already received the body.
    EXPECT_EQ(server.Sent().size(), result == Result::Success ? 1u : 0u);
  }
}

TEST_F(CurlTransports, DecodeWhatGoesToMemoryOnly) {
  // The length is given because the bytes include zeros, at which a C string would end.
  const std::string zipped(
      "\x1f\x8b\x08\x00\x00\x00\x00\x00\x00\x03\xcb\x48\xcd\xc9\xc9\x07\x00\x86\xa6\x10\x36\x05\x00\x00\x00", 25);
  LoopbackServer server;
  // Compresses only for clients that offer gzip, so the answer also shows what the transport
  // offered.
  server.Answer("GET /", [&](const SentRequest& request) {
    const std::string* accepted = request.Headers.Find("Accept-Encoding");
    if (!accepted || accepted->find("gzip") == std::string::npos) return ScriptedAnswer{.Body = "plain"};
    return ScriptedAnswer{.Body = zipped, .Headers = {{"Content-Encoding", "gzip"}}};
  });
  Install();
  WebRequest toMemory(server.Url("/"));
  toMemory.Send();
  toMemory.WaitUntilDone();
  EXPECT_EQ(toMemory.Answer().Body, "hello");

  WebRequest toFile(server.Url("/"));
  toFile.Target.Path = Device.Root / "plain";
  toFile.Send();
  toFile.WaitUntilDone();
  // Five bytes rule out that the 25 compressed ones were stored as they came.
  EXPECT_EQ(std::filesystem::file_size(toFile.Target.Path), 5u);

  // A body that contradicts its Content-Encoding must fail and not be passed on undecoded.
  server.Answer("GET /", {.Body = "no gzip at all", .Headers = {{"Content-Encoding", "gzip"}}});
  WebRequest undecodable(server.Url("/"));
  undecodable.Send();
  undecodable.WaitUntilDone();
  EXPECT_EQ(undecodable.Answer().Result, Result::DataProcessingError);
}

TEST_F(CurlTransports, LimitABodyByItsDecodedSize) {
  const std::size_t limit = DownloadTarget().MaxBytesInMemory;
  ArchiveWriter writer(Device.Root / "bomb.tgz");
  const std::string megabyte(1 << 20, 'x');
  // The archive serves merely as a long gzip stream and is not unpacked. It decodes to at least 8
  // MiB more than the limit, while equal letters keep it small on the wire.
  for (std::size_t size = 0; size < limit + (8 << 20); size += megabyte.size()) writer.Add("part", megabyte);
  writer.Finish();
  LoopbackServer server;
  server.Answer("GET /",
                {.Body = LocalFiles().Read(Device.Root / "bomb.tgz"), .Headers = {{"Content-Encoding", "gzip"}}});
  Install();
  WebRequest request(server.Url("/"));
  request.Send();
  request.WaitUntilDone();
  EXPECT_EQ(request.Answer().Error, "The answer is too large");
  // The transfer stops less than 1 MiB past the limit, although far more was to come.
  EXPECT_LT(request.Answer().DownloadedBytes, static_cast<std::int64_t>(limit + megabyte.size()));
}

TEST_F(CurlTransports, LimitTheHeaders) {
  // Number and size are limited separately. 2000 one-letter lines take about 26,000 bytes, less
  // than the 100 lines of 1000 letters that pass, so their number is what fails them. The 28 long
  // lines fail by their 280,000 bytes.
  const struct {
    int Lines;
    std::size_t Length;
    std::string Error;
  } cases[] = {{100, 1000, ""},
               {2000, 1, "The answer's headers are too large"},
               {28, 10'000, "The answer's headers are too large"}};
  LoopbackServer server;
  Install();
  for (const auto& [lines, length, error] : cases) {
    ScriptedAnswer answer;
    for (int line = 0; line < lines; ++line) answer.Headers.Add("X-Filler", std::string(length, 'x'));
    server.AnswerOnce("GET /", answer);
    WebRequest request(server.Url("/"));
    request.Send();
    request.WaitUntilDone();
    EXPECT_EQ(request.Answer().Error, error) << lines;
  }
}

TEST_F(CurlTransports, FailOnlyTheRequestWhenStoringItsAnswerThrows) {
  // A stream that is its own buffer. Without exceptions(badbit) the stream would swallow what
  // xsputn throws and merely set a flag. seekoff succeeds, so that the failure comes from writing.
  struct ThrowingStream final : std::streambuf, std::iostream {
    ThrowingStream() : std::iostream(this) { exceptions(badbit); }
    std::streampos seekoff(std::streamoff, seekdir, openmode) override { return 0; }
    std::streamsize xsputn(const char*, std::streamsize) override { throw std::bad_alloc(); }
  };
  struct ThrowingFiles final : LocalFiles {
    std::unique_ptr<std::iostream> Open(const std::string&) override { return std::make_unique<ThrowingStream>(); }
  };
  LoopbackServer server;
  server.Answer("GET /", {.Body = "fine"});
  Install();
  Platform::Use<IFiles>(std::make_shared<ThrowingFiles>());
  WebRequest toFile(server.Url("/"));
  toFile.Target.Path = Device.Root / "file";
  toFile.Send();
  toFile.WaitUntilDone();
  EXPECT_EQ(toFile.Answer().Result, Result::DataProcessingError);
  EXPECT_THAT(toFile.Answer().Error, HasSubstr("bad_alloc"));

  // Uses the same transport again, to show that the exception did not stop it for later requests.
  WebRequest next(server.Url("/"));
  next.Send();
  next.WaitUntilDone();
  EXPECT_EQ(next.Answer().Body, "fine");
}

TEST_F(CurlTransports, NameWhatCannotBeReached) {
  Install();
  // A port where no server is expected, an address without a host and one without a scheme.
  for (const char* address : {"http://127.0.0.1:1/", "http://", "nonsense"}) {
    WebRequest request(address);
    request.Send();
    request.WaitUntilDone();
    EXPECT_EQ(request.Answer().Result, Result::ConnectionError) << address;
    EXPECT_NE(request.Answer().Error, "") << address;
  }
}

TEST_F(CurlTransports, RepeatOnlyWhatChangesNothingWhenAKeptConnectionDies) {
  for (const std::string method : {"GET", "POST", "PUT", "DELETE"}) {
    SCOPED_TRACE(method);
    LoopbackServer server;
    server.Answer("* /*", {.Body = "fine"});
    // Tried before the lasting answer and then used up. The drop hits the second request on the
    // connection that the first one left open, and a repeat would get "fine".
    server.AnswerOnce("* /second", {.Fault = Mishap::Drop});
    Install();
    WebRequest first(server.Url("/first"), method);
    first.Send();
    first.WaitUntilDone();
    EXPECT_EQ(first.Answer().Result, Result::Success);

    WebRequest second(server.Url("/second"), method);
    second.Send();
    second.WaitUntilDone();
    // GET reaches the server twice: dropped, then answered. The others must not be repeated, since
    // the server may have acted on them before the connection died. That includes PUT and DELETE,
    // though HTTP calls them idempotent.
    EXPECT_EQ(server.Sent("* /second").size(), method == "GET" ? 2u : 1u);
    EXPECT_EQ(second.Answer().Result, method == "GET" ? Result::Success : Result::ConnectionError);
  }
}

TEST_F(CurlTransports, LeaveNoThreadOrSocketBehind) {
  LoopbackServer server;
  server.Answer("GET /stall", {.Fault = Mishap::Stall});
  server.Answer("GET /", {.Body = "fine"});
  // Taken after the server has started, so that its own resources at this point do not count as
  // added.
  const HeldResources before;

  Install();
  WebRequest done(server.Url("/"));
  done.Send();
  done.WaitUntilDone();
  // Keeps a connection busy while the platform is cleared, which is harder to wind up than an idle
  // transport.
  WebRequest waiting(server.Url("/stall"));
  waiting.Send();
  while (server.Sent("GET /stall").empty()) std::this_thread::yield();
  EXPECT_THAT(before.Added(), IsSupersetOf({HasSubstr("thread"), HasSubstr("socket")}));
  // Install's result was not kept, so clearing the platform lets go of the transport. The waiting
  // request must end by that alone, without another poll.
  Platform::Clear();

  EXPECT_TRUE(waiting.IsDone());
  EXPECT_EQ(waiting.Answer().Result, Result::ConnectionError);
  EXPECT_THAT(before.LeftBehind(), IsEmpty());
}

}  // namespace
}  // namespace qs
