#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <string_view>
#include <thread>

#include "base/exception.h"
#include "base/main_thread.h"
#include "engine/engine.h"

namespace {

constexpr float kFrameSeconds = 1.0f / 60;

struct Options {
  long Frames = 0;  // 0: until somebody quits
};

int Usage() {
  std::puts(
      "Starts the client.\n"
      "  --headless   open no window\n"
      "  --frames N   end after N frames");
  return 2;
}

void Run(const Options& options) {
  using Clock = std::chrono::steady_clock;
  const auto engine = qs::Make<qs::Engine>();
  engine->Failed() += [](std::exception_ptr failure) { std::fprintf(stderr, "%s\n", qs::FullTextOf(failure).c_str()); };
  std::puts("The engine runs.");
  auto before = Clock::now();
  for (long frame = 0; !engine->HasQuit() && (options.Frames == 0 || frame < options.Frames); ++frame) {
    std::this_thread::sleep_until(before + std::chrono::duration<float>(kFrameSeconds));
    const auto now = Clock::now();
    engine->Step(std::chrono::duration<float>(now - before).count());
    before = now;
  }
  engine->Quit();
}

}  // namespace

int main(int count, char** arguments) {
  qs::MainThread::Record();
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string_view argument = arguments[i];
    if (argument == "--headless") continue;
    if (argument != "--frames" || i + 1 == count) return Usage();
    options.Frames = std::atol(arguments[++i]);
  }
  Run(options);
  return 0;
}
