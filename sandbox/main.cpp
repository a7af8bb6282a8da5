#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <string>
#include <string_view>
#include <thread>

#include "base/exception.h"
#include "base/main_thread.h"
#include "base/task.h"
#include "client/app/application.h"
#include "engine/device/install.h"
#include "engine/device/preferences.h"
#include "engine/device/sdl_device.h"
#include "engine/engine.h"
#include "engine/files/folders.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/input/virtual_screen.h"
#include "engine/log/engine_log.h"
#include "engine/net/beast_socket_factory.h"
#include "engine/net/curl_transport.h"
#include "engine/net/network.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "sandbox/window/window.h"

namespace qs::sandbox {
namespace {

constexpr float kFrameSeconds = 1.0f / 60;

struct Options {
  bool IsHeadless = false;
  long Frames = 0;  // 0: until somebody quits
  std::string Screenshot;
  std::string Content = "sandbox/content";
};

int Usage() {
  std::puts(
      "Starts the client.\n"
      "  --headless          open no window\n"
      "  --frames N          end after N frames\n"
      "  --screenshot FILE   write what is seen at the end as a PNG\n"
      "  --content FOLDER    what came with the application, config.json included");
  return 2;
}

bool Read(int count, char** arguments, Options& options) {
  for (int i = 1; i < count; ++i) {
    const std::string_view argument = arguments[i];
    if (argument == "--headless") {
      options.IsHeadless = true;
      continue;
    }
    if (i + 1 == count) return false;
    const char* value = arguments[++i];
    if (argument == "--frames") {
      options.Frames = std::atol(value);
    } else if (argument == "--screenshot") {
      options.Screenshot = value;
    } else if (argument == "--content") {
      options.Content = value;
    } else {
      return false;
    }
  }
  return true;
}

volatile std::sig_atomic_t interrupted = 0;

// Whatever happens to the process after this, nothing that was set is lost.
void SavePreferences() { Platform::Get<IPreferences>().Save(); }

std::shared_ptr<Engine> StartEngine() {
  const auto engine = Make<Engine>();
  const auto log = [](const std::exception_ptr& failure) { Platform::Get<IEngineLog>().Failure(failure); };
  engine->Failed() += log;
  UnobservedTaskFailures() += log;
  UseNetwork(*engine, std::make_shared<CurlTransport>(), std::make_shared<BeastSocketFactory>());
  engine->Paused += [](bool isPaused) {
    if (isPaused) SavePreferences();
  };
  engine->Quitting += &SavePreferences;
  return engine;
}

void Run(Engine& engine, Window* window, long frames) {
  using Clock = std::chrono::steady_clock;
  auto before = Clock::now();
  for (long frame = 0; !engine.HasQuit() && !interrupted && (frames == 0 || frame < frames); ++frame) {
    std::this_thread::sleep_until(before + std::chrono::duration<float>(kFrameSeconds));
    const auto now = Clock::now();
    if (window) window->Poll(engine);
    engine.Step(std::chrono::duration<float>(now - before).count());
    if (window) window->Show(engine.GetScene());
    before = now;
  }
}

void Play(const Options& options) {
  InstallDevice(Folders::OfUser("quellstar", options.Content));
  const auto screen = std::make_shared<VirtualScreen>();
  Platform::Use<IScreen>(screen);
  Platform::Use<IOnScreenKeyboard>(std::make_shared<VirtualKeyboard>(false));
  const auto engine = StartEngine();
  const auto window = options.IsHeadless ? nullptr : Make<Window>(screen);

  const auto application = Make<app::Application>(*engine);
  application->Start();
  std::puts("The client runs.");
  Run(*engine, window.get(), options.Frames);
  if (!options.Screenshot.empty()) SaveScreenshot(engine->GetScene(), *screen, options.Screenshot);
  engine->Quit();
}

}  // namespace
}  // namespace qs::sandbox

int main(int count, char** arguments) {
  qs::MainThread::Record();
  qs::sandbox::Options options;
  if (!qs::sandbox::Read(count, arguments, options)) return qs::sandbox::Usage();
  for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { qs::sandbox::interrupted = 1; });
  try {
    qs::sandbox::Play(options);
  } catch (...) {
    std::fprintf(stderr, "%s\n", qs::FullTextOf(std::current_exception()).c_str());
    return 1;
  }
  return 0;
}
