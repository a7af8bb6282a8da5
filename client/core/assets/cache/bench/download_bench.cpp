/*
 * Compares a 200 MB download through the web cache with the same download by the curl program.
 * Both fetch from a StreamingServer, which runs on its own thread in this process and repeats one
 * small piece. RealCache connects the cache to real network and disk and steps the engine until
 * the download ends. After each round CheckAndRemove verifies the size and deletes the file
 * outside the measured time, so the next round has to download again.
 */
#include <arpa/inet.h>
#include <benchmark/benchmark.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <thread>

#include "base/container.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/cache/impl/web_cache_bindings.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/core/assets/caching.h"
#include "client/core/network/web_request_connection_factory.h"
#include "engine/device/install.h"
#include "engine/engine.h"
#include "engine/files/folders.h"
#include "engine/net/curl_transport.h"
#include "engine/platform.h"

namespace qs::assets {
namespace {

constexpr std::size_t kPieceBytes = 1'000'000;
// The size must be a whole multiple of the piece, because Answer sends whole pieces until the
// announced length is reached.
constexpr std::size_t kFileBytes = 200 * kPieceBytes;

// Answers every request with 200 MB. The tests' server is of no use here, because it holds the whole body in memory.
class StreamingServer {
 public:
  StreamingServer() {
    // The port is left at zero, so the system picks a free one, and getsockname reads it back for
    // the URL.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t length = sizeof address;
    auto* any = reinterpret_cast<sockaddr*>(&address);
    if (bind(_socket, any, length) || listen(_socket, 1) || getsockname(_socket, any, &length)) {
      throw IoException("The benchmark's server cannot listen");
    }
    Url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/large";
    _thread = std::thread([this] {
      // Clients are served one after another until accept fails, which happens when the destructor
      // shuts the socket down.
      for (int client; (client = accept(_socket, nullptr, nullptr)) >= 0; close(client)) Answer(client);
    });
  }
  ~StreamingServer() {
    // The order matters: the shutdown wakes the thread from accept, the join waits for it, and
    // only then is the descriptor closed, so the thread never uses a closed or reused one.
    shutdown(_socket, SHUT_RDWR);
    _thread.join();
    close(_socket);
  }

  std::string Url;

 private:
  void Answer(int client) const {
    char request[4096];
    // The request's content is not looked at, since all get the same answer. A client that has
    // already gone gets none.
    if (recv(client, request, sizeof request, 0) <= 0) return;
    const std::string head =
        "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(kFileBytes) + "\r\n\r\n";
    // MSG_NOSIGNAL keeps a client that hangs up early from ending the whole process with SIGPIPE.
    send(client, head.data(), head.size(), MSG_NOSIGNAL);
    for (std::size_t sent = 0; sent < kFileBytes; sent += kPieceBytes) {
      send(client, _piece.data(), _piece.size(), MSG_NOSIGNAL);
    }
  }

  const int _socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const std::string _piece = std::string(kPieceBytes, 'x');
  std::thread _thread;
};

// The real cache, network and disk, with 60 frames a second.
class RealCache {
 public:
  RealCache() {
    using namespace network;
    InstallDevice(Folders::Below(Folder));
    Platform::Use<IWebTransport>(std::make_shared<CurlTransport>());
    // Transfers are polled at the beginning of each frame, so they depend on Download stepping the
    // engine.
    _engine->At(Moment::Begin) += [] { Platform::Get<IWebTransport>().Poll(); };
    _container->Instance(Make<EngineWebRequestConnectionFactory>(
        Make<EmptyRequestMonitor>(),
        [](const api::HttpRequest&) { return std::make_shared<TimeOutPolicy>(TimeSpan::FromSeconds(15)); },
        [](const api::HttpRequest&) { return Make<RetryPolicyBase>(1); }));
    BindWebCache(*_container);
  }
  ~RealCache() {
    // The platform's services are let go before the folder they work in is deleted.
    Platform::Clear();
    std::filesystem::remove_all(Folder);
  }

  // Returns the path of the file.
  std::string Download(const CacheEntry& entry) {
    const Task<> download = _container->Get<IWebCacheLoader>().Download(entry);
    while (!download.IsDone()) {
      // One frame lasts 16,666 microseconds. The end of a download is noticed only after a step,
      // so the measured time can include up to about one frame of waiting.
      std::this_thread::sleep_for(std::chrono::microseconds(1'000'000 / 60));
      _engine->Step(1.0f / 60);
    }
    // Throws if the download failed, before a path is returned for a file that may not exist.
    download.Result();
    return _container->Get<ICaching>().GetCachePath(entry);
  }

  // The process id keeps simultaneous runs out of each other's folders.
  const std::string Folder = std::filesystem::temp_directory_path() / ("download_bench_" + std::to_string(getpid()));

 private:
  const std::shared_ptr<Engine> _engine = Make<Engine>();
  const std::shared_ptr<Container> _container = Make<Container>();
};

double PeakMegabytes() {
  std::ifstream status("/proc/self/status");
  // Skips word by word to the peak resident memory, which Linux gives in units of 1024 bytes:
  // 102400 becomes 104.8576 MB. Without that entry the result is 0.
  for (std::string word; status >> word && word != "VmHWM:";) {
  }
  double kibibytes = 0;
  status >> kibibytes;
  return kibibytes * 1024 / 1'000'000;
}
// Writing 5 makes Linux lower the recorded peak to the present use. The temporary stream is closed
// at the end of the statement, so the reset has happened on return.
void ResetPeakMemory() { std::ofstream("/proc/self/clear_refs") << '5'; }

void CheckAndRemove(benchmark::State& state, const std::string& path) {
  state.PauseTiming();
  std::error_code ignored;
  // For a missing file file_size reports an error and returns the largest value, so that case
  // counts as incomplete too.
  if (std::filesystem::file_size(path, ignored) != kFileBytes) state.SkipWithError("The file is incomplete");
  std::filesystem::remove(path);
  state.ResumeTiming();
}

// The aim: at most 1.5 times the time of the curl program, and less than 20 MB of additional memory.
void Download200MegabytesToCache(benchmark::State& state) {
  const StreamingServer server;
  RealCache cache;
  // Server and cache exist before the reset, so their setup belongs to the baseline and the
  // counter shows what the downloads add.
  ResetPeakMemory();
  const double before = PeakMegabytes();
  for (auto _ : state) CheckAndRemove(state, cache.Download(CacheEntry(server.Url)));
  state.counters["memory_growth_MB"] = PeakMegabytes() - before;
}
// Real time is needed because the main thread mostly sleeps, and its processor time would leave
// out the waiting.
BENCHMARK(Download200MegabytesToCache)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

void Download200MegabytesWithCurl(benchmark::State& state) {
  const StreamingServer server;
  const std::string path = std::filesystem::temp_directory_path() / ("curl_bench_" + std::to_string(getpid()));
  // The proxy exception keeps proxy settings in the environment from diverting the request to the
  // local server.
  const std::string command = "curl --silent --noproxy '*' --output '" + path + "' " + server.Url;
  for (auto _ : state) {
    if (std::system(command.c_str()) != 0) return state.SkipWithError("curl failed");
    CheckAndRemove(state, path);
  }
}
BENCHMARK(Download200MegabytesWithCurl)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

}  // namespace
}  // namespace qs::assets
